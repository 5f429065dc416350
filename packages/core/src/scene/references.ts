/**
 * What objects and steps say about other objects, by id. When ids change, what names them follows.
 *
 * The entries of a slide keep their keys here: words that an earlier layout left behind are shown under a new id, while
 * the file goes on calling them by the name of their text block.
 */
import { isRecord, namedRecord, type PlainRecord } from '../base/data/plain-data.ts';
import type { InitialValue, PresentationStep } from '../animation/records.ts';
import { renameAnimationTarget } from '../animation/targets.ts';
import type { ObjectEntry } from '../objects/records/object-record.ts';
import type { SlideRecord } from '../presentation/file/records.ts';

/** New ids by the old ones. An id that isn't in the map stays. */
export type IdMap = ReadonlyMap<string, string>;

export function renameSlideObjects(slide: SlideRecord, newIds: IdMap): SlideRecord {
  if (newIds.size === 0) return slide;
  const rename = (id: string) => newIds.get(id) ?? id;
  const { objects, order, initial, steps } = slide;
  return {
    ...slide,
    objects: namedRecord(Object.entries(objects).map(([id, entry]) => [id, entryWithLineEnds(entry, rename)])),
    ...(order && { order: order.map(rename) }),
    ...(initial && { initial: initial.map((value) => renamedTarget(value, newIds)) }),
    ...(steps && { steps: steps.map((step) => renameStepReferences(step, newIds)) }),
  };
}

function entryWithLineEnds(entry: ObjectEntry, rename: (id: string) => string): ObjectEntry {
  switch (entry.type) {
    case 'own':
      return { ...entry, object: renameLineEnds(entry.object, rename) };
    case 'override':
      return { type: entry.type, properties: renameLineEnds(entry.properties, rename) };
    case 'removal':
      return entry;
  }
}

function renamedTarget<Item extends Pick<InitialValue, 'target'>>(item: Item, newIds: IdMap): Item {
  return newIds.has(item.target.objectId) ? { ...item, target: renameAnimationTarget(item.target, newIds) } : item;
}

export function renameStepReferences(step: PresentationStep, newIds: IdMap): PresentationStep {
  const { curves, cues, effects } = step;
  return {
    ...step,
    curves: curves.map((curve) => renamedTarget(curve, newIds)),
    ...(cues && {
      cues: cues.map((item) => {
        const object = newIds.get(item.cue.object);
        return object === undefined ? item : { ...item, cue: { ...item.cue, object } };
      }),
    }),
    ...(effects && {
      effects: effects.map((effect) => {
        const objectId = newIds.get(effect.objectId);
        return objectId === undefined ? effect : { ...effect, objectId };
      }),
    }),
  };
}

/** All that an object, or an override in file spelling, says about others. */
export function renameObjectReferences<Source extends object>(
  source: Source,
  renameId: (id: string) => string,
  renameLink: (link: string) => string,
): Source {
  const { link, parent, constraints } = source as PlainRecord;
  return {
    ...renameLineEnds(source, renameId),
    ...(typeof link === 'string' && { link: renameLink(link) }),
    ...(typeof parent === 'string' && { parent: renameId(parent) }),
    ...(Array.isArray(constraints) && { constraints: constraints.map((each) => renamedConstraint(each, renameId)) }),
  };
}

function renamedConstraint(constraint: unknown, renameId: (id: string) => string): unknown {
  if (!isRecord(constraint) || typeof constraint.target !== 'string') return constraint;
  const follows = constraint.type === 'aim' || constraint.type === 'position';
  return follows ? { ...constraint, target: renameId(constraint.target) } : constraint;
}

/** The same object where no end is attached to an object with a new id. */
function renameLineEnds<Source extends object>(source: Source, renameId: (id: string) => string): Source {
  const ends = (['start', 'end'] as const).flatMap((side) => {
    const end = (source as PlainRecord)[side];
    if (!isRecord(end) || typeof end.object !== 'string') return [];
    const object = renameId(end.object);
    return object === end.object ? [] : [[side, { ...end, object }] as const];
  });
  return ends.length > 0 ? { ...source, ...Object.fromEntries(ends) } : source;
}
