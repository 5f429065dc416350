/** The effects of PowerPoint that come nearest to ours. */
import { presentationAnimationInterpolated } from '@velmora/core/animation/easing';
import {
  BOUNCE_HEIGHT,
  DRAW_EASE,
  FADE_IN_EASE,
  PULSE_FACTOR,
  RISE_DISTANCE,
  SCALE_FACTOR,
  WIPE_EASE,
} from '@velmora/core/animation/effects/presets';
import { turnedPoint } from '@velmora/core/geometry/plane';
import { DEFAULT_WIPE } from '@velmora/core/objects/catalogue/common';
import { TEXT_MOTION_DEFAULTS, type Easing } from '@velmora/core/objects/motion-defaults';
import type { EnterMotion, ExitMotion, Point } from '@velmora/core/objects/records/property-values';
import type { SceneNode } from '@velmora/core/scene/node-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { motionLook } from './build-checks.ts';
import type { BuildRecord } from './build-record.ts';

/**
 * Maps the effect of a build, or the motion of a piece of text, to one of a few animation forms
 * together with an easing. Whole objects go through effectForm and pieces of text through
 * pieceForm; both measure distances in fractions of the slide. The easing then goes to
 * nearestEase, which searches for the closest pair of acceleration and deceleration and remembers
 * it in a cache that lives as long as the module.
 */
export type Edge = 'left' | 'right' | 'top' | 'bottom';

export type AnimationForm =
  | { readonly name: 'appear' | 'fade' | 'blink' | 'spin' }
  /** From or to a place beside its own, in fractions of the slide. */
  | { readonly name: 'float'; readonly x: number; readonly y: number; readonly fades?: true }
  | { readonly name: 'zoom'; readonly scale: number; readonly fades?: true }
  /** Begins at the edge. */
  | { readonly name: 'wipe'; readonly edge: Edge }
  | { readonly name: 'grow-shrink'; readonly scale: number }
  /** There and back, in fractions of the slide's height. */
  | { readonly name: 'up'; readonly y: number };

export interface EasedForm {
  readonly form: AnimationForm;
  readonly easing: Easing;
}

export function effectForm(
  { effect, kind }: BuildRecord,
  object: SlideObject,
  node: SceneNode | undefined,
  { height }: SlideSize,
): EasedForm {
  // What leaves gets faster, what enters comes to rest. Emphasis is treated like entering.
  const easing = kind === 'exit' ? 'ease-in' : 'ease-out';
  switch (effect) {
    case 'appear':
    case 'disappear':
      return { form: { name: 'appear' }, easing: 'linear' };
    case 'fade':
      return { form: { name: 'fade' }, easing: kind === 'enter' ? FADE_IN_EASE : easing };
    case 'rise':
    case 'sink':
      return { form: { name: 'float', x: 0, y: RISE_DISTANCE / height }, easing };
    case 'scale':
      return { form: { name: 'zoom', scale: SCALE_FACTOR }, easing };
    case 'wipe':
      return { form: { name: 'wipe', edge: wipeEdge(object) }, easing: WIPE_EASE };
    case 'draw':
      return { form: { name: 'wipe', edge: drawingEdge(node) }, easing: DRAW_EASE };
    case 'grow': {
      // Lying bars grow out of the left side, and other charts out of the bottom.
      const isLying = object.type === 'chart' && ['bar', 'stacked-bar'].includes(object.chartType);
      return { form: { name: 'wipe', edge: isLying ? 'left' : 'bottom' }, easing };
    }
    case 'pulse':
      return { form: { name: 'grow-shrink', scale: PULSE_FACTOR }, easing };
    case 'bounce':
      return { form: { name: 'up', y: BOUNCE_HEIGHT / height }, easing };
    case 'blink':
      return { form: { name: 'blink' }, easing: 'linear' };
    case 'spin':
      return { form: { name: 'spin' }, easing: 'ease-in-out' };
    default:
      // Effects without a form of their own, such as blur, become a fade.
      return { form: { name: 'fade' }, easing };
  }
}

/** Clockwise from where a wipe towards the top begins. */
const EDGES: readonly Edge[] = ['bottom', 'left', 'top', 'right'];

function wipeEdge(object: SlideObject): Edge {
  const { angle } = ('wipe' in object ? object.wipe : undefined) ?? DEFAULT_WIPE;
  const turn = 'rotation' in object && typeof object.rotation === 'number' ? object.rotation : 0;
  // An angle of 90 without a turn gives place 1, the left edge; 350 rounds to 4 and wraps to 0,
  // the bottom. A negative sum works too, as at() counts from the end: -90 gives -1, the right
  // edge.
  return EDGES.at(Math.round((angle + turn) / 90) % 4)!;
}

function drawingEdge(node: SceneNode | undefined): Edge {
  if (node?.type !== 'line') return 'left';
  const [dx, dy] = [node.end.x - node.start.x, node.end.y - node.start.y];
  // The longer direction decides, and a tie counts as horizontal. A line from (10, 50) to (40, 10)
  // has dx 30 and dy -40, so it is drawn upwards from the bottom.
  if (Math.abs(dx) >= Math.abs(dy)) return dx < 0 ? 'right' : 'left';
  return dy < 0 ? 'bottom' : 'top';
}

/**
 * How one piece of a text comes or goes.
 *
 * @param letterSize which the look's lengths count in
 */
export function pieceForm(
  motion: EnterMotion | ExitMotion,
  object: SlideObject,
  letterSize: number,
  rotation: number,
  slide: SlideSize,
): EasedForm {
  const { interpolation = TEXT_MOTION_DEFAULTS.interpolation } = motion;
  const { offset, scale, opacity, wipe } = motionLook(motion);
  const fades = opacity < 1 ? ({ fades: true } as const) : {};
  // A held motion jumps, so its offset, scale and wipe don't matter.
  if (interpolation === 'hold') return { form: { name: 'appear' }, easing: 'linear' };
  // A form shows only one kind of change, so the order of these checks is a ranking: an offset
  // wins over a scale, and a scale over a wipe.
  if (offset.x !== 0 || offset.y !== 0) {
    const away: Point = turnedPoint(offset, rotation);
    // Offsets count in letter sizes. Unturned, an offset of 0.5 with letters of 40 on a slide 1000
    // high gives 20 / 1000 = 0.02.
    const [x, y] = [(away.x * letterSize) / slide.width, (away.y * letterSize) / slide.height];
    return { form: { name: 'float', x, y, ...fades }, easing: interpolation };
  }
  if (scale !== 1) return { form: { name: 'zoom', scale, ...fades }, easing: interpolation };
  if (wipe < 1) return { form: { name: 'wipe', edge: wipeEdge(object) }, easing: interpolation };
  return { form: { name: 'fade' }, easing: interpolation };
}

// Easings

/** Which parts of its time a motion takes to get fast and to come to rest, in thousandths of a percent. */
export interface Ease {
  readonly accel: number;
  readonly decel: number;
}

export const EVEN: Ease = { accel: 0, decel: 0 };

const TIMES = Array.from({ length: 101 }, (_, index) => index / 100);
/** Both parts are tried in steps of so much of the whole. */
const EASE_STEPS = 20;

/** PowerPoint's motions speed up evenly, then go on, then slow down evenly. These parts come nearest to the easing. */
export function nearestEase(easing: Easing): Ease {
  // An easing can be more than a plain name, so its JSON text serves as the key.
  const key = JSON.stringify(easing);
  let best = eases.get(key);
  if (best) return best;
  const wanted = TIMES.map((time) => presentationAnimationInterpolated(time, easing));
  let least = Infinity;
  for (let accel = 0; accel <= EASE_STEPS; accel += 1) {
    // Both parts together may not exceed the whole time, which leaves 231 pairs to try.
    for (let decel = 0; accel + decel <= EASE_STEPS; decel += 1) {
      const progress = easedProgress(accel / EASE_STEPS, decel / EASE_STEPS);
      // The error of a pair is its largest gap at any of the 101 times, not the average.
      const error = TIMES.reduce((most, time, index) => Math.max(most, Math.abs(progress(time) - wanted[index]!)), 0);
      // The small margin keeps rounding noise from replacing an equally good earlier pair, so ties
      // go to the shorter acceleration.
      if (error >= least - 1e-9) continue;
      least = error;
      // A step of 10 out of 20 becomes 50000, half of the time.
      best = { accel: (accel * 100_000) / EASE_STEPS, decel: (decel * 100_000) / EASE_STEPS };
    }
  }
  // A full cache is emptied as a whole; the results are simply worked out again.
  if (eases.size >= MOST_EASES) eases.clear();
  eases.set(key, best!);
  return best!;
}

const eases = new Map<string, Ease>();
const MOST_EASES = 100;

function easedProgress(accel: number, decel: number): (time: number) => number {
  // The top speed that makes the motion arrive at exactly 1. With accel 0.5 and decel 0 it is 1 /
  // 0.75 = 1.33, and both formulas below give 0.33 at time 0.5.
  const speed = 1 / (1 - accel / 2 - decel / 2);
  return (time) => {
    // With accel 0 this branch is never taken for times from 0, so nothing is divided by zero. The
    // same holds for decel 0 and the last branch, up to time 1.
    if (time < accel) return (speed * time * time) / (2 * accel);
    if (time <= 1 - decel) return speed * (time - accel / 2);
    return 1 - (speed * (1 - time) ** 2) / (2 * decel);
  };
}
