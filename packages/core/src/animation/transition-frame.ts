/** How two slides stand at a moment of the transition between them. */
import { clamp } from '../base/numbers/rounding.ts';
import {
  TRANSITION_DEFAULTS,
  type ControlPoints,
  type Easing,
  type TransitionType,
} from '../objects/motion-defaults.ts';
import { presentationAnimationBezierProgress, presentationAnimationInterpolated } from './easing.ts';

/** What isn't given is as if there were no transition. */
export interface TransitionLayer {
  /** In widths and heights of the slide. */
  readonly translate?: readonly [x: number, y: number];
  readonly opacity?: number;
  readonly scale?: number;
  /** What is cut off at each side, as fractions. */
  readonly clip?: readonly [top: number, right: number, bottom: number, left: number];
}

export interface TransitionFrame {
  readonly from: TransitionLayer;
  readonly to: TransitionLayer;
  /** The layer that lies above the other. */
  readonly over: 'from' | 'to';
  /** How much of the transition's colour shows behind both. */
  readonly backdrop?: 1;
}

type Direction = 'left' | 'right' | 'up' | 'down';

export interface FramedTransition {
  readonly type: Exclude<TransitionType, 'none'>;
  readonly direction?: Direction | undefined;
  readonly interpolation?: Easing | undefined;
}

/** The way that the old slide leaves. */
const VECTORS: Readonly<Record<Direction, readonly [number, number]>> = {
  left: [-1, 0],
  right: [1, 0],
  up: [0, -1],
  down: [0, 1],
};

/** Both slides together look as bright in the middle as at the ends. */
const DISSOLVE: ControlPoints = [0.4, 0, 0.6, 1];

const AS_IT_IS: TransitionLayer = {};

export function transitionFrame(transition: FramedTransition, progress: number): TransitionFrame {
  const { direction = TRANSITION_DEFAULTS.direction, interpolation = TRANSITION_DEFAULTS.interpolation } = transition;
  const time = clamp(progress, 0, 1);
  const eased = presentationAnimationInterpolated(time, 'ease-in-out');
  const [dx, dy] = VECTORS[direction];
  const away = (way: number): TransitionLayer => ({ translate: [dx * way + 0, dy * way + 0] });

  switch (transition.type) {
    case 'push':
      return { from: away(eased), to: away(eased - 1), over: 'to' };
    case 'scroll': {
      const way = presentationAnimationInterpolated(time, interpolation);
      return { from: away(way), to: away(way - 1), over: 'to' };
    }
    case 'move-in':
      return { from: AS_IT_IS, to: away(eased - 1), over: 'to' };
    case 'reveal':
      return { from: away(eased), to: AS_IT_IS, over: 'from' };
    case 'wipe': {
      const hidden = 1 - eased;
      const clip = [dy < 0 ? hidden : 0, dx > 0 ? hidden : 0, dy > 0 ? hidden : 0, dx < 0 ? hidden : 0] as const;
      return { from: AS_IT_IS, to: { clip }, over: 'to' };
    }
    case 'zoom':
      return { from: { opacity: 1 - eased }, to: { opacity: eased, scale: 0.25 + 0.75 * eased }, over: 'to' };
    case 'fade-through-color':
      return {
        from: { opacity: Math.max(0, 1 - 2 * eased) },
        to: { opacity: Math.max(0, 2 * eased - 1) },
        over: 'to',
        backdrop: 1,
      };
    case 'cross-dissolve':
    case 'carry-over':
      return { from: AS_IT_IS, to: { opacity: presentationAnimationBezierProgress(time, DISSOLVE) }, over: 'to' };
  }
}
