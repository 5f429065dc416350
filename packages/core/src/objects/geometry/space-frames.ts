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

/** As parents alone place them: neither constraints nor the nodes of models count. */
export function spaceFrames(objects: readonly ObjectRecord[]): SpaceFrames {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const frames = new Map<string, Matrix4 | undefined>();

  function frameOf(id: string): Matrix4 | undefined {
    if (frames.has(id)) return frames.get(id);
    const object = byId.get(id);
    const link = object && spaceParentLink(object, (other) => byId.get(other));
    if (!link || 'refused' in link) {
      frames.set(id, undefined);
      return undefined;
    }
    const parent = byId.get(link.parent) as ObjectOf<'model' | 'light'>;
    const { parentInverse } = object as ObjectOf<'model'>;
    const own = parent.type === 'light' ? lightLocalMatrix(parent) : spaceObjectMatrix(parent);
    const around = frameOf(parent.id);
    const world = around ? multiplyMatrix4(around, own) : own;
    const frame = parentInverse ? multiplyMatrix4(world, parentInverse as unknown as Matrix4) : world;
    frames.set(id, frame);
    return frame;
  }
  return frameOf;
}
