/**
 * Selectors for what stands in an object's element. Shadows and wipes put layers between the two, so rules never say
 * `>` themselves.
 */
import { WIPE_PAINT_CLASS } from '../vocabulary.ts';

/** The layers that the writers of objects put around content. */
const LAYERS = '.vq-object-layer,.vq-object-paint';

/** The wrapper that holds an object's paint or layer when the object has a window of its own. */
export const OWN_WINDOW = '.vq-own-window';

/** The target as content of the root element, directly or through the object's layers and the wrappers of its wipe. */
export function inRoot(root: string, target: string): string {
  const inner = `${root}>:is(${LAYERS},${OWN_WINDOW})`;
  return `:is(${root},${inner},${inner}>:is(${LAYERS}),${root} .${WIPE_PAINT_CLASS})>${target}`;
}

/** One rule a line, without empty lines. */
export function rules(text: string): string {
  return text.replace(/\n\s*/g, '\n').trim();
}
