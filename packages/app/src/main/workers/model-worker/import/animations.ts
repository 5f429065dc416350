/** Animations that slides can play: their times are numbers, and each channel moves a node. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Accessor, Document } from '@gltf-transform/core';

export function mendAnimations(document: Document): string[] {
  const animations = document.getRoot().listAnimations();
  let removed = 0;
  for (const animation of animations) {
    for (const channel of animation.listChannels()) {
      // A channel without a node has nothing to move. Only these removals are counted and told.
      if (channel.getTargetNode()) continue;
      channel.dispose();
      removed++;
    }
    // Samplers are checked whether or not a channel still uses them. A missing input counts as no
    // times at all, but a single NaN or infinite time refuses the model.
    for (const sampler of animation.listSamplers()) {
      const [input, output] = [sampler.getInput(), sampler.getOutput()];
      const times: Iterable<number> = input?.getArray() ?? [];
      if (!Array.from(times).every(Number.isFinite)) {
        throw new AuthorError(text.modelImport.malformed);
      }
      for (const keys of [input, output]) if (keys) writeAsFloats(keys);
    }
  }
  if (removed === 0) return [];
  return [`Removed ${removed} animation ${removed === 1 ? 'channel that moves' : 'channels that move'} no node`];
}

/** Some programs keep keys as fractions in small integers, also where glTF doesn't. */
function writeAsFloats(keys: Accessor): void {
  const stored = keys.getArray();
  if (!stored || stored instanceof Float32Array) return;
  const size = keys.getElementSize();
  const floats = new Float32Array(stored.length);
  const element: number[] = [];
  // Each element is read with its normalization applied, so 16384 in a normalized 16-bit integer
  // becomes about 0.5.
  for (let index = 0; index < keys.getCount(); index++) floats.set(keys.getElement(index, element), index * size);
  // The flag goes together with the integers, since the floats are already the fractions.
  keys.setArray(floats).setNormalized(false);
}
