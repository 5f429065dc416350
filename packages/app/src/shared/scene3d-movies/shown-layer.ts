/** Which film of a slide's 3D layer shows at a time of a show, and which moment of it. */
import type { SlideSchedule } from '@velmora/core/animation/schedule/show-schedule';
import type { ShowState } from '../show/show-state.ts';
import { type LayerMotion, type Scene3dMovieManifest, stateAtStep } from './manifest.ts';

export type ShownLayer =
  /** It rests. */
  | { readonly state: number }
  /** Seconds into the film, which may lie beyond its end when it repeats. */
  | { readonly motion: number; readonly seconds: number };

/** @param seconds on the clock of the slide */
export function shownLayer(
  manifest: Scene3dMovieManifest,
  { steps }: SlideSchedule,
  { step, stepAt = 0, waited, shownAtEnd }: ShowState,
  seconds: number,
): ShownLayer {
  const started = manifest.stepMotions.slice(0, step + 1).findLastIndex((motion) => motion !== null);
  if (started < 0) return { state: stateAtStep(manifest, step) };
  const index = manifest.stepMotions[started]!;
  const motion = manifest.motions[index]!;
  if (shownAtEnd) return rest(motion, index, Math.max(0, seconds - stepAt));

  // A motion goes on through the clicks after it that have no part in the layer.
  const since = steps.slice(Math.max(0, started - 1), Math.max(0, step - 1));
  const passed = since.reduce((sum, { id, duration }) => sum + duration + (waited?.[id] ?? 0), 0);
  const begun = started === 0 ? 0 : stepAt - passed - (motion.click?.at ?? 0);
  if (seconds < begun) return { state: motion.from };
  const time = seconds - begun;
  return time < motion.seconds ? { motion: index, seconds: time } : rest(motion, index, time - motion.seconds);
}

/** @param seconds since the motion ended */
function rest({ tail, to, seconds: length }: LayerMotion, index: number, seconds: number): ShownLayer {
  return tail.kind === 'loop' ? { motion: index, seconds: length + seconds } : { state: to };
}

/** Whether it goes on moving. */
export const moves = (layer: ShownLayer): boolean => 'motion' in layer;
