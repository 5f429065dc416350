/**
 * 3D objects that are hung on models and lights, and taken off them. Either way they stay where they are drawn: what
 * hangs gets an inverse of its new parent's place, and what is freed a place of its own.
 */
import { IDENTITY_MATRIX4, invertMatrix4, multiplyMatrix4, type Matrix4 } from '../base/numbers/matrices.ts';
import {
  placedSpace,
  worldPlacement,
  type HangingObject,
  type PlacingContext,
  type WorldPlacement,
} from '../animation/space/world-placement.ts';
import { authored, coded, type AuthorMessage } from '../messages/author-message.ts';
import { spaceFrames, spaceInside, type NodeMatrices, type SpaceFrames } from '../objects/geometry/space-frames.ts';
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
  /** Models whose file is still on its way: nobody can tell where their nodes are. */
  readonly arriving?: (model: ObjectOf<'model'>) => boolean;
  /** The nodes of a model's file by name; nothing for a file that can't be read. */
  readonly nodesOf?: (modelId: string) => { has(node: string): boolean } | undefined;
  /** Aims that can't be kept, each as the ids of the model and of the constraint. */
  readonly aimsGivenUp?: (objects: readonly ObjectRecord[]) => readonly GivenUpAim[];
}

export interface GivenUpAim {
  readonly modelId: string;
  readonly constraintId: string;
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
  const waiting = objects.find((object) => object.type === 'model' && context.arriving?.(object));
  if (waiting) throw authored(new RangeError(), { code: 'parent.model-arriving', values: { id: waiting.id } });

  const placed = placedSpace(objects, context);
  const moving = ids.flatMap((id) => byId.get(id) ?? []).filter(isHanging);
  if (!target || parent === null) {
    const freed = moving.filter((object) => placed.frames(object.id) !== undefined || 'parent' in object);
    return new Map(freed.map((object) => [object.id, { parent: null, placement: worldPlacement(placed, object) }]));
  }

  const inverse = parentInverseBase(target, node, placed.frames(target.id), context);
  const relations = new Map(
    moving.map((object) => {
      const frame = placed.frames(object.id);
      const parentInverse = frame ? multiplyMatrix4(inverse, frame) : inverse;
      return [object.id, { parent, ...(node !== undefined && { parentNode: node }), parentInverse }] as const;
    }),
  );
  checkAimsKept(objects, relations, target, context);
  return relations;
}

function isHanging(object: ObjectRecord): object is HangingObject {
  return takesSpaceParent(object.type);
}

/** The model or light to hang the objects on; nothing when they are to be freed. */
export function checkSpaceTarget(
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
  target: ObjectOf<'model' | 'light'>,
  node: string | undefined,
  frame: Matrix4 | undefined,
  { nodesOf, nodeMatrix }: ReparentingContext,
): Matrix4 {
  const { id } = target;
  if (node !== undefined) {
    const nodes = nodesOf?.(id);
    if (!nodes) throw refused({ code: 'parent.rig-unreadable', values: { id } });
    if (!nodes.has(node)) throw refused({ code: 'parent.node-missing', values: { id, node } });
  }
  const inside = spaceInside(target, frame, node === undefined ? undefined : nodeMatrix?.(id, node));
  const inverse = invertMatrix4(inside);
  if (inverse.every((number) => number === 0)) {
    throw authored(new RangeError(), { code: 'parent.no-size', values: { parent: id } });
  }
  return inverse;
}

/** A model can't aim at what hangs on it. An aim that the change would break refuses it. */
function checkAimsKept(
  objects: readonly ObjectRecord[],
  relations: ReadonlyMap<string, SpaceRelation>,
  target: ObjectRecord,
  { aimsGivenUp }: ReparentingContext,
): void {
  if (!aimsGivenUp) return;
  const before = new Set(aimsGivenUp(objects).map(aimKey));
  const after = objects.map((object) => ({ ...object, ...relations.get(object.id) }) as ObjectRecord);
  const broken = aimsGivenUp(after).find((aim) => !before.has(aimKey(aim)));
  if (!broken) return;

  const byId = new Map(objects.map((object) => [object.id, object]));
  const model = byId.get(broken.modelId) as ObjectOf<'model'> | undefined;
  const aim = model?.constraints?.find(({ id }) => id === broken.constraintId);
  const met = new Set<string>();
  let id = aim && 'target' in aim ? aim.target : undefined;
  while (id !== undefined && !relations.has(id) && !met.has(id)) {
    met.add(id);
    const above = byId.get(id);
    id = above && parentOf(above);
  }
  const moved = id !== undefined && relations.has(id) ? id : [...relations.keys()][0]!;
  const values = { id: moved, parent: target.id, model: broken.modelId };
  throw authored(new RangeError(), { code: 'parent.aim', values });
}

function aimKey({ modelId, constraintId }: GivenUpAim): string {
  return `${modelId} ${constraintId}`;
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
  before: SpaceFrames,
  { size, nodeMatrix }: PlacingContext,
): ReadonlyMap<string, SpaceRelation> {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const frames = spaceFrames(objects, nodeMatrix, new Map(ids.map((id) => [id, before(id)])));
  const relations = new Map<string, SpaceRelation>();
  for (const id of ids) {
    const object = byId.get(id);
    if (!object || !isHanging(object)) continue;
    const frame = before(id);
    const { parentNode: node, parentInverse: known } = object as ObjectOf<'model'>;
    const inverse = inverseOfParent(object, byId, frames, nodeMatrix);
    if (!inverse) {
      if (frame) relations.set(id, { parent: null, placement: worldPlacement({ frames: before, size }, object) });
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
  frames: SpaceFrames,
  nodeMatrix: NodeMatrices | undefined,
): Matrix4 | undefined {
  const link = spaceParentLink(object, (id) => byId.get(id));
  if (!link || 'refused' in link) return undefined;
  const { parentNode } = object as ObjectOf<'model'>;
  const node = parentNode === undefined ? undefined : nodeMatrix?.(link.parent, parentNode);
  const inside = spaceInside(byId.get(link.parent) as ObjectOf<'model' | 'light'>, frames(link.parent), node);
  const inverse = invertMatrix4(inside);
  return inverse.every((number) => number === 0) ? undefined : inverse;
}

function sameMatrix(a: readonly number[], b: readonly number[]): boolean {
  return a.every((number, index) => Math.abs(number - b[index]!) <= 1e-6 * Math.max(1, Math.abs(number)));
}
