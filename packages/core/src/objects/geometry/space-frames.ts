/**
 * The spaces in which 3D objects stand. What hangs on a model or a light moves, turns and grows with it; its parent
 * inverse keeps it where it was drawn when it was hung there.
 */
import { multiplyMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { spaceParentLink } from '../parents.ts';
import type { ObjectOf, ObjectRecord } from '../records/object-record.ts';
import { lightLocalMatrix, spaceObjectMatrix } from './space-matrices.ts';

/** The spaces in which objects stand, by id; nothing for the space of the slide. */
export type SpaceFrames = (id: string) => Matrix4 | undefined;

/** Where a node of a model's file stands in the space of the model; nothing when that isn't known. */
export type NodeMatrices = (modelId: string, node: string) => Matrix4 | undefined;

/** At rest only parents place anything. The spaces of some objects may be `given`, whatever they hang on. */
export function spaceFrames(
  objects: readonly ObjectRecord[],
  nodeMatrix?: NodeMatrices,
  given?: ReadonlyMap<string, Matrix4 | undefined>,
): SpaceFrames {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const frames = new Map(given);

  function frameOf(id: string): Matrix4 | undefined {
    if (frames.has(id)) return frames.get(id);
    const object = byId.get(id);
    const link = object && spaceParentLink(object, (other) => byId.get(other));
    if (!link || 'refused' in link) {
      frames.set(id, undefined);
      return undefined;
    }
    const parent = byId.get(link.parent) as ObjectOf<'model' | 'light'>;
    const { parentInverse, parentNode } = object as ObjectOf<'model'>;
    const node = parentNode === undefined ? undefined : nodeMatrix?.(parent.id, parentNode);
    const world = spaceInside(parent, frameOf(parent.id), node);
    const frame = parentInverse ? multiplyMatrix4(world, parentInverse as unknown as Matrix4) : world;
    frames.set(id, frame);
    return frame;
  }
  return frameOf;
}

/** What a model or a light, or a node of the model, gives to objects that hang on it. */
export function spaceInside(
  parent: ObjectOf<'model' | 'light'>,
  frame: Matrix4 | undefined,
  node: Matrix4 | undefined,
): Matrix4 {
  const own = parent.type === 'light' ? lightLocalMatrix(parent) : spaceObjectMatrix(parent);
  const world = frame ? multiplyMatrix4(frame, own) : own;
  return node ? multiplyMatrix4(world, node) : world;
}
