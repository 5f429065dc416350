/** The models of a slide whose files have been read: how they are posed, and how long their Actions last. */
import type { ActionLengths } from '../animation/records.ts';
import { modelFile, type RigTable } from '../animation/space/placing-records.ts';
import { modelActionDurations } from '../animation/steps/action-lengths.ts';
import { Carried, Memo } from '../base/caches/carried.ts';
import { namedRecord, ownEntry } from '../base/data/plain-data.ts';
import { preparedResourceKey } from '../base/names/resource-keys.ts';
import { posable, rigFacts } from '../media/models/model-rig.ts';
import { hasSpaceParent } from '../objects/parents.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import type { ResolvedSlide, SlideObject } from '../scene/resolution-types.ts';
import type { ResourceRecord } from './files.ts';

/** The bones and Actions of a slide's models. */
export interface RigBinding {
  readonly rigs: RigTable;
  /** Changes with them. */
  readonly revision: string;
}

type Records = ReadonlyMap<string, Pick<ResourceRecord, 'rig' | 'revision'>>;

/** Nothing for a slide that shows no model, or none that could be read. */
export function slideRigs({ objects }: Pick<ResolvedSlide, 'objects'>, records: Records): RigBinding | undefined {
  const known = rigKeys(objects).flatMap((key) => {
    const { rig, revision } = records.get(key) ?? {};
    return rig ? [{ key, rig, revision }] : [];
  });
  if (known.length === 0) return undefined;
  return {
    rigs: namedRecord(known.map(({ key, rig }) => [key, rig])),
    revision: known.map(({ key, revision }) => `${key} ${revision}`).join('\0'),
  };
}

const keysOfObjects = new Carried<readonly SlideObject[], readonly string[]>();

function rigKeys(objects: readonly SlideObject[]): readonly string[] {
  let keys = keysOfObjects.get(objects);
  if (!keys) keysOfObjects.set(objects, (keys = [...new Set(objects.flatMap((object) => rigKey(object) ?? []))]));
  return keys;
}

function rigKey(object: SlideObject): string | undefined {
  const file = modelFile(object);
  return file && preparedResourceKey(file, 'model');
}

const actions = new Memo<readonly SlideObject[], ActionLengths>();

/** The very same record for the same objects and the same files. */
export function slideActions(
  { objects }: Pick<ResolvedSlide, 'objects'>,
  { rigs, revision }: RigBinding,
): ActionLengths {
  const actionsOf = (object: ObjectRecord) => ownEntry(rigs, rigKey(object) ?? '')?.actions;
  return actions.get<[string]>(objects, () => modelActionDurations(objects, actionsOf), revision);
}

/**
 * What pages get of the rigs. Most models only have their Actions timed there; a model is posed where something needs to
 * know how its parts stand.
 */
export function pageRigs({ rigs }: RigBinding, { objects }: Pick<ResolvedSlide, 'objects'>): RigTable {
  const posed = posedModels(objects);
  const whole = new Set(objects.flatMap((object) => (posed.has(object.id) ? (rigKey(object) ?? []) : [])));
  return namedRecord(
    Object.entries(rigs).map(([key, rig]) => [key, posable(rig) && !whole.has(key) ? rigFacts(rig) : rig]),
  );
}

/** Whether any of the models is made of glass, which shows what is flat behind it. */
export function hasGlass({ rigs }: RigBinding): boolean {
  return Object.values(rigs).some((rig) => posable(rig) && rig.glass === true);
}

/** The models by whose parts something is placed, that turn a part of their own, or whose letters carry links away. */
function posedModels(objects: readonly SlideObject[]): ReadonlySet<string> {
  const posed = new Set<string>();
  for (const object of objects) {
    if (object.type === 'text' && object.model) posed.add(object.id);
    if (hasSpaceParent(object) && 'parentNode' in object) posed.add(object.parent);
    for (const constraint of ('constraints' in object && object.constraints) || []) {
      if (constraint.type === 'squash-and-stretch') continue;
      if (constraint.targetNode !== undefined) posed.add(constraint.target);
      if (constraint.type === 'aim' && constraint.node !== undefined) posed.add(object.id);
    }
  }
  return posed;
}
