/**
 * Words in 3D whose model was built by code. Once they are written anew, or in another font, the model shows something
 * else, and only the agent can build the next one.
 */
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';

export function hasStaleModel(object: ObjectRecord, { context }: Pick<AnimationScene, 'context'>): boolean {
  return object.type === 'text' && object.model?.type === 'file' && !context.textModels?.includes(object.id);
}
