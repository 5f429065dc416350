/**
 * What copied objects say of one another, once some of them stay behind: the others close ranks, so every place in the
 * list that they name becomes another one. A line that loses its object ends where the two met.
 */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { ClipboardObject } from './clipboard-object.ts';
import type { ObjectPayload } from './object-payload.ts';

/** @param carried the objects of the payload in their order, without those that stay behind; nothing when all do */
export function closedRanks(
  payload: ObjectPayload,
  carried: readonly (ClipboardObject | undefined)[],
): ObjectPayload | undefined {
  const present = carried.filter((object) => object !== undefined);
  if (present.length === 0) return undefined;
  const places = new Map<unknown, number>();
  for (const [index, object] of carried.entries()) if (object) places.set(index, places.size);
  const { initial = [], steps = [] } = payload;
  const isThere = (item: unknown): boolean => isRecord(item) && places.has(indexOf(item));
  return {
    ...payload,
    objects: present.map((object) => renumbered(object, places)),
    initial: initial.filter(isThere).map((item) => renamedItem(item, places)),
    steps: steps.flatMap((step) => {
      const items = (key: string) =>
        Array.isArray(step[key]) ? step[key].filter(isThere).map((item) => renamedItem(item, places)) : [];
      const [curves, cues, effects] = ['curves', 'cues', 'effects'].map(items) as [unknown[], unknown[], unknown[]];
      if (curves.length + cues.length + effects.length === 0) return [];
      const { cues: _cues, effects: _effects, ...rest } = step;
      return [{ ...rest, curves, ...(cues.length > 0 && { cues }), ...(effects.length > 0 && { effects }) }];
    }),
  };
}

/** Curves and values name their object in their target, cues in their cue, effects themselves. */
const HOLDERS = ['target', 'cue'] as const;

function indexOf(item: PlainRecord): unknown {
  const holder = HOLDERS.map((key) => item[key]).find(isRecord) ?? item;
  return holder.objectIndex;
}

function renamedItem<Item>(item: Item, places: ReadonlyMap<unknown, number>): Item {
  const record = item as PlainRecord;
  const key = HOLDERS.find((each) => isRecord(record[each]));
  const objectIndex = places.get(indexOf(record));
  return (
    key ? { ...record, [key]: { ...(record[key] as PlainRecord), objectIndex } } : { ...record, objectIndex }
  ) as Item;
}

function renumbered(object: ClipboardObject, places: ReadonlyMap<unknown, number>): ClipboardObject {
  const { parentIndex, constraints, start, end, ...rest } = object as ClipboardObject & PlainRecord;
  const parent = places.get(parentIndex);
  if (parentIndex !== undefined && parent === undefined)
    throw new Error('A clipboard group parent could not be copied');
  const aims = Array.isArray(constraints)
    ? constraints.flatMap((each: unknown) => {
        if (!isRecord(each) || each.targetIndex === undefined) return [each];
        const targetIndex = places.get(each.targetIndex);
        return targetIndex === undefined ? [] : [{ ...each, targetIndex }];
      })
    : [];
  return {
    ...rest,
    ...(parent !== undefined && { parentIndex: parent }),
    ...(aims.length > 0 && { constraints: aims }),
    ...(start !== undefined && { start: heldEnd(start, places) }),
    ...(end !== undefined && { end: heldEnd(end, places) }),
  };
}

/** Where the two met is only of interest when the line comes alone. */
function heldEnd(end: unknown, places: ReadonlyMap<unknown, number>): unknown {
  if (!isRecord(end) || end.objectIndex === undefined) return end;
  const { at, ...held } = end;
  const objectIndex = places.get(end.objectIndex);
  return objectIndex === undefined ? at : { ...held, objectIndex };
}
