/** The models of a slide whose files have been read: how they are posed, and how long their Actions last. */
import type { ActionLengths } from '../animation/records.ts';
import { modelFile, type RigTable } from '../animation/space/placing-records.ts';
import { modelActionDurations } from '../animation/steps/action-lengths.ts';
import { Carried, Memo } from '../base/caches/carried.ts';
import { namedRecord, ownEntry } from '../base/data/plain-data.ts';
import { preparedResourceKey } from '../base/names/resource-keys.ts';
import { rigFacts } from '../media/models/model-rig.ts';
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

/** What pages get of the rigs. They time Actions, and don't pose any model themselves. */
export function timedRigs({ rigs }: RigBinding): RigBinding['rigs'] {
  return namedRecord(Object.entries(rigs).map(([key, rig]) => [key, 'names' in rig ? rigFacts(rig) : rig]));
}
