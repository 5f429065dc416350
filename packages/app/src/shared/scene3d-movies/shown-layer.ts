/** Which film of a slide's 3D layer shows at a time of a show, and which moment of it. */
import type { ShowSchedule, SlideSchedule } from '@velmora/core/animation/schedule/show-schedule';
import type { ShownShow } from '../show/running-show.ts';
import type { ShowState } from '../show/show-state.ts';
import {
  type LayerMotion,
  type LayerTransition,
  type MovieManifests,
  type Scene3dMovieManifest,
  stateAtStep,
  type VideoMovie,
} from './manifest.ts';

export type ShownLayer = OwnLayer | PassingLayer;

/** It goes over to that of the next slide, or comes from the one before, and is its own again after that. */
export interface PassingLayer {
  readonly passage: VideoMovie;
  readonly seconds: number;
  readonly after: OwnLayer;
  /** It was left while it moved, and the film may begin with another picture. */
  readonly wasMoving?: true;
}

export type OwnLayer =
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
): OwnLayer {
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
function rest({ tail, to, seconds: length }: LayerMotion, index: number, seconds: number): OwnLayer {
  return tail.kind === 'loop' ? { motion: index, seconds: length + seconds } : { state: to };
}

/** Whether it goes on moving. */
export const moves = (layer: ShownLayer): boolean => !('state' in layer);

// Transitions

/** The one that leads from a layer to that of the next slide. */
export function transitionBetween(
  left: Scene3dMovieManifest | undefined,
  next: Scene3dMovieManifest | undefined,
): LayerTransition | undefined {
  return left?.transitions.find(({ slide }) => slide === next?.slide);
}

export interface Passage extends Pick<LayerTransition, 'kind'> {
  readonly layers: readonly [left: ShownLayer, next: ShownLayer];
}

/**
 * How both layers show while the one goes over to the other. Nothing when there is no film of it, or when the first one was
 * left before it had come to rest: then each goes along with its slide.
 *
 * @param deck what the slides of the show play, and when
 */
export function shownPassage(
  deck: { readonly movies: MovieManifests; readonly schedule: ShowSchedule },
  { state, left }: ShownShow,
  seconds: number,
): Passage | undefined {
  const { slide, shownAt = 0, leftAt = 0 } = state;
  if (!left || seconds >= shownAt) return undefined;
  const [from, to] = [deck.movies[left.slide], deck.movies[slide]];
  const transition = transitionBetween(from, to);
  if (!transition) return undefined;
  const departure = shownLayer(from!, deck.schedule[left.slide]!, left, leftAt);
  if (!setsOutFrom(departure, from!, transition)) return undefined;
  const { videos, kind } = transition;
  const after = shownLayer(to!, deck.schedule[slide]!, state, shownAt);
  return {
    kind,
    layers: [
      { passage: videos.leaving, seconds, after: departure, ...(moves(departure) && { wasMoving: true }) },
      { passage: videos.arriving, seconds, after },
    ],
  };
}

function setsOutFrom(
  layer: OwnLayer,
  { motions }: Scene3dMovieManifest,
  { leaving, setsOutMoving }: LayerTransition,
): boolean {
  if ('state' in layer) return layer.state === leaving;
  const { to, seconds, video } = motions[layer.motion]!;
  const lastFrame = seconds - 1 / video.rendition.fps;
  return to === leaving && (setsOutMoving === true || layer.seconds >= lastFrame);
}
