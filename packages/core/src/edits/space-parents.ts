/**
 * 3D objects that are hung on models and lights, and taken off them. Either way they stay where they are drawn: what
 * hangs gets an inverse of its new parent's place, and what is freed a place of its own.
 */
import type { ConstraintPair } from '../animation/space/dependency-cycles.ts';
import { modelFile } from '../animation/space/placing-records.ts';
import {
  placedSpace,
  worldPlacement,
  type HangingObject,
  type ObjectSpace,
  type PlacingContext,
  type WorldPlacement,
} from '../animation/space/world-placement.ts';
import type { ResourceReference } from '../base/names/resource-keys.ts';
import { IDENTITY_MATRIX4, invertMatrix4, multiplyMatrix4, type Matrix4 } from '../base/numbers/matrices.ts';
import { rigNode } from '../media/models/model-rig.ts';
import { authored, coded } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { takesSpaceParent } from '../objects/object-types.ts';
import { isSpaceParentType, spaceParentLink, spaceParentType } from '../objects/parents.ts';
import type { ObjectOf, ObjectRecord } from '../objects/records/object-record.ts';

export type SpaceRelation =
  | { readonly parent: string; readonly parentNode?: string; readonly parentInverse: readonly number[] }
  | { readonly parent: null; readonly placement: WorldPlacement };

export interface SpaceDestination {
  readonly ids: readonly string[];
  readonly parent: string | null;
  readonly node?: string | undefined;
}

export interface ReparentingContext extends PlacingContext {
  /** Files that are still on their way: nobody can tell where the nodes of such a model are. */
  readonly isArriving?: ((file: ResourceReference) => boolean) | undefined;
}

/** The new relation of each object that gets one, by its id. */
export function planReparenting(
  objects: readonly ObjectRecord[],
  destination: SpaceDestination,
  context: ReparentingContext,
): ReadonlyMap<string, SpaceRelation> {
  const { ids, parent, node } = destination;
  const byId = new Map(objects.map((object) => [object.id, object]));
  const target = checkSpaceTarget(byId, destination);
  for (const object of objects) {
    const file = object.type === 'model' ? modelFile(object) : undefined;
    if (file && context.isArriving?.(file)) {
      throw authored(new RangeError(), { code: 'parent.model-arriving', values: { id: object.id } });
    }
  }

  const space = placedSpace(objects, context);
  const { placed } = space;
  const moving = ids.flatMap((id) => byId.get(id) ?? []).filter(isHanging);
  if (!target || parent === null) {
    const free = moving.filter((object) => 'parent' in object);
    const together = new Set(ids);
    return new Map(
      free.map((object) => [object.id, { parent: null, placement: worldPlacement(space, object, together) }]),
    );
  }

  const inverse = parentInverseBase(space, target, node);
  const relations = new Map(
    moving.map((object) => {
      const frame = placed.frame(object.id);
      const parentInverse = frame ? multiplyMatrix4(inverse, frame) : inverse;
      return [object.id, { parent, ...(node !== undefined && { parentNode: node }), parentInverse }] as const;
    }),
  );
  const after = objects.map((object) => {
    const relation = relations.get(object.id);
    return relation ? ({ ...object, parentNode: undefined, ...relation } as ObjectRecord) : object;
  });
  checkAimsKept(byId, new Set(relations.keys()), target, {
    before: placed.aimsGivenUp,
    after: placedSpace(after, context).placed.aimsGivenUp,
  });
  return relations;
}

function isHanging(object: ObjectRecord): object is HangingObject {
  return takesSpaceParent(object.type);
}

/** The model or light to hang the objects on; nothing when they are to be freed. */
function checkSpaceTarget(
  byId: ReadonlyMap<string, ObjectRecord>,
  { ids, parent, node }: SpaceDestination,
): ObjectOf<'model' | 'light'> | undefined {
  const target = parent === null ? undefined : byId.get(parent);
  if (parent !== null && !isSpaceParentType(target?.type)) {
    throw refused({ code: 'parent.invalid-target', values: { id: parent } });
  }
  if (node !== undefined && target?.type !== 'model') throw refused({ code: 'parent.nodes-need-model' });
  const other = ids.find((id) => !takesSpaceParent(byId.get(id)?.type ?? 'text'));
  if (other !== undefined) throw refused({ code: 'parent.not-spatial', values: { id: other } });

  const moving = new Set(ids);
  const met = new Set<string>();
  for (let above = target; above && !met.has(above.id); above = byId.get(parentOf(above) ?? '')) {
    if (moving.has(above.id)) throw refused({ code: 'parent.cycle', values: { id: above.id, parent: parent! } });
    if (!isSpaceParentType(above.type)) break;
    met.add(above.id);
  }
  return target as ObjectOf<'model' | 'light'> | undefined;
}

function parentOf(object: ObjectRecord): string | undefined {
  return 'parent' in object ? object.parent : undefined;
}

/** Undoes the place of what the objects are hung on. */
function parentInverseBase(
  { placed, rigs }: ObjectSpace,
  { id }: ObjectOf<'model' | 'light'>,
  node: string | undefined,
): Matrix4 {
  if (node !== undefined) {
    const rig = rigs.get(id);
    if (!rig) throw refused({ code: 'parent.rig-unreadable', values: { id } });
    if (rigNode(rig, node) === undefined) throw refused({ code: 'parent.node-missing', values: { id, node } });
  }
  const inverse = inverseOf((node === undefined ? undefined : placed.node(id, node)) ?? placed.final(id)!);
  if (!inverse) throw authored(new RangeError(), { code: 'parent.no-size', values: { parent: id } });
  return inverse;
}

/** Nothing for a matrix that leaves no room. */
function inverseOf(matrix: Matrix4): Matrix4 | undefined {
  const inverse = invertMatrix4(matrix);
  return inverse.every((number) => number === 0) ? undefined : inverse;
}

/** A model can't aim at what hangs on it. An aim that the change would break refuses it. */
function checkAimsKept(
  byId: ReadonlyMap<string, ObjectRecord>,
  moving: ReadonlySet<string>,
  target: ObjectRecord,
  givenUp: Readonly<Record<'before' | 'after', readonly ConstraintPair[]>>,
): void {
  const before = new Set(givenUp.before.map(aimKey));
  const broken = givenUp.after.find((aim) => !before.has(aimKey(aim)));
  if (!broken) return;

  const model = byId.get(broken.objectId) as ObjectOf<'model'> | undefined;
  const aim = model?.constraints?.find(({ id }) => id === broken.constraintId);
  const met = new Set<string>();
  let id = aim && 'target' in aim ? aim.target : undefined;
  while (id !== undefined && !moving.has(id) && !met.has(id)) {
    met.add(id);
    const above = byId.get(id);
    id = above && parentOf(above);
  }
  const [first] = moving;
  const moved = id !== undefined && moving.has(id) ? id : first!;
  const values = { id: moved, parent: target.id, model: broken.objectId };
  throw authored(new RangeError(), { code: 'parent.aim', values });
}

function aimKey({ objectId, constraintId }: ConstraintPair): string {
  return `${objectId} ${constraintId}`;
}

function refused(message: AuthorMessage): Error {
  return coded(new TypeError(), message);
}

/**
 * Objects whose model or light is gone after a change, with the places that keep them where they were drawn. Without
 * one they would jump to where their record would have them on the slide.
 */
export function strandedSpaceChildren(
  before: readonly ObjectRecord[],
  after: readonly ObjectRecord[],
  context: PlacingContext,
): ReadonlyMap<string, SpaceRelation> {
  const [was, is] = [before, after].map((objects) => new Map(objects.map((object) => [object.id, object])));
  const stranded = before.filter((object) => {
    const left = is!.get(object.id);
    return (
      left !== undefined &&
      isHanging(left) &&
      spaceParentType(object, (id) => was!.get(id)?.type) !== undefined &&
      spaceParentType(left, (id) => is!.get(id)?.type) === undefined
    );
  });
  if (stranded.length === 0) return new Map();
  return planReparenting(before, { ids: stranded.map(({ id }) => id), parent: null }, context);
}

/**
 * The relations that keep objects in the spaces they had `before`, for objects whose models and lights another theme has
 * put elsewhere. What has nothing to hang on any more gets a place of its own.
 */
export function relationsKeepingSpaces(
  objects: readonly ObjectRecord[],
  ids: readonly string[],
  before: (id: string) => Matrix4 | undefined,
  context: PlacingContext,
): ReadonlyMap<string, SpaceRelation> {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const space = placedSpace(objects, context, new Map(ids.map((id) => [id, before(id)])));
  const relations = new Map<string, SpaceRelation>();
  for (const id of ids) {
    const object = byId.get(id);
    if (!object || !isHanging(object)) continue;
    const frame = before(id);
    const { parentNode: node, parentInverse: known } = object as ObjectOf<'model'>;
    const inverse = inverseOfParent(object, byId, space);
    if (!inverse) {
      if (frame) relations.set(id, { parent: null, placement: worldPlacement(space, object) });
      continue;
    }
    const parentInverse = frame ? multiplyMatrix4(inverse, frame) : inverse;
    if (sameMatrix(parentInverse, known ?? IDENTITY_MATRIX4)) continue;
    relations.set(id, { parent: object.parent!, ...(node !== undefined && { parentNode: node }), parentInverse });
  }
  return relations;
}

/** Nothing for an object that hangs on nothing, or on something without any size. */
function inverseOfParent(
  object: HangingObject,
  byId: ReadonlyMap<string, ObjectRecord>,
  { placed }: ObjectSpace,
): Matrix4 | undefined {
  const link = spaceParentLink(object, (id) => byId.get(id));
  if (!link || 'refused' in link) return undefined;
  const { parentNode } = object as ObjectOf<'model'>;
  const node = parentNode === undefined ? undefined : placed.node(link.parent, parentNode);
  return inverseOf(node ?? placed.final(link.parent)!);
}

function sameMatrix(a: readonly number[], b: readonly number[]): boolean {
  return a.every((number, index) => Math.abs(number - b[index]!) <= 1e-6 * Math.max(1, Math.abs(number)));
}
