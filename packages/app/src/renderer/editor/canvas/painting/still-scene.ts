/** A slide as its author left it, drawn in the page: what the host draws of it comes out the same. */
import { Carried } from '@velmora/core/base/caches/carried';
import type { AnimationScene } from '@velmora/core/render/animation-scene';

const still = new Carried<AnimationScene, AnimationScene>();

/** Nothing plays in it, and nothing stands as it begins. */
export function stillScene(scene: AnimationScene): AnimationScene {
  let copy = still.get(scene);
  if (!copy) still.set(scene, (copy = { ...scene, animation: { steps: [] } }));
  return copy;
}
