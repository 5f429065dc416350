/**
 * Easings, text motions and transitions: their words, their ranges, and what holds where an author says nothing.
 *
 * Files leave defaults out. So a default that changes after a release changes presentations that people have shown.
 */
import { MAX_PRESENTATION_ANIMATION_TIME } from '../base/limits.ts';
import { ownEntry } from '../base/data/plain-data.ts';
import { LEAST_POSITIVE } from '../base/numbers/rounding.ts';
import type { Point } from '../base/paths/contours.ts';
import { COLOR_VALUE } from '../values/colors.ts';
import {
  formatKeys,
  formatNumber,
  formatRecord,
  formatWords,
  type AnyOfFormat,
  type NumberDomain,
  type OneOfFormat,
  type RecordField,
  type RecordFields,
  type RecordFormat,
} from '../values/formats.ts';
import { degrees, ems, fraction, seconds, seed } from './catalogue/number-domains.ts';
import { dottedRecordFields, numbers } from './catalogue/number-records.ts';

/** How a piece of text looks before it has come in, or after it has gone. */
export interface TextMotionLook {
  readonly offset: Point;
  readonly scale: number;
  readonly rotation: number;
  readonly blur: number;
  readonly opacity: number;
  readonly wipe: number;
}

/** How long a new step and a transition take, in seconds. */
export const standardAnimationDuration = 0.5;

/** Frames a second, wherever a motion has to be cut into frames. */
export const ANIMATION_FRAME_RATE = 60;

// Easings

/** The names of all interpolations, in the order in which they are offered. */
export const PRESENTATION_ANIMATION_INTERPOLATIONS = [
  'hold',
  'linear',
  'ease-in',
  'ease-out',
  'ease-in-out',
  'smooth',
  'anticipate',
  'overshoot',
  'anticipate-overshoot',
  'bounce',
  'elastic',
] as const;

export type EasingName = (typeof PRESENTATION_ANIMATION_INTERPOLATIONS)[number];
export type BackEasingType = 'anticipate' | 'overshoot' | 'anticipate-overshoot';

/** The two control points x1, y1, x2, y2 of a cubic Bézier curve from 0, 0 to 1, 1. */
export type ControlPoints = readonly [x1: number, y1: number, x2: number, y2: number];

/** How a value moves between two moments. A record keeps its file spelling in memory. */
export type Easing =
  | EasingName
  | {
      readonly type: 'cubic-bezier';
      readonly x1: number;
      readonly y1: number;
      readonly x2: number;
      readonly y2: number;
    }
  | { readonly type: BackEasingType; readonly back: number }
  | { readonly type: 'elastic'; readonly amplitude?: number; readonly period?: number }
  | { readonly type: 'bounce'; readonly bounciness: number }
  | { readonly type: 'spring'; readonly 'damping-ratio': number; readonly response?: number };

/** How far the plain back curves pull back, or go past: by a tenth of the way. */
export const DEFAULT_BACK = 1.70158;
export const MAX_BACK = 100;
export const BACK_DRAG_MAX = 10;

/** Each bounce rises to this part of the one before. */
export const DEFAULT_BOUNCINESS = 0.25;

export const DEFAULT_DAMPING_RATIO = 0.5;
export const MIN_DAMPING_RATIO = 0.05;
export const RESPONSE_DRAG_RANGE = { minimum: 0.05, maximum: 2 } as const;

/**
 * The names that stand for a Bézier curve and nothing else: a curve with exactly these numbers is written as its
 * name. The back curves are the exact cubics t²((1 + back)t − back) and their mirror image.
 */
const NAMED_CURVES = {
  linear: [0, 0, 1, 1],
  'ease-in': [0.42, 0, 1, 1],
  'ease-out': [0, 0, 0.58, 1],
  'ease-in-out': [0.42, 0, 0.58, 1],
  smooth: [1 / 3, 0, 2 / 3, 1],
  anticipate: presentationAnimationBackBezier('anticipate'),
  overshoot: presentationAnimationBackBezier('overshoot'),
} as const satisfies Partial<Record<EasingName, ControlPoints>>;

export const EASING_PRESETS = Object.keys(NAMED_CURVES) as (keyof typeof NAMED_CURVES)[];

/** Curves that are polynomials of the time itself, from the constant term upwards: quicker than solving the Bézier. */
export const EASING_POLYNOMIALS: Partial<Record<EasingName, readonly number[]>> = {
  linear: [0, 1],
  smooth: [0, 0, 3, -2],
};

export function presentationAnimationBackBezier(type: 'anticipate' | 'overshoot', back = DEFAULT_BACK): ControlPoints {
  return type === 'anticipate' ? [1 / 3, 0, 2 / 3, -back / 3] : [1 / 3, 1 + back / 3, 2 / 3, 1];
}

/** The Bézier curve that the easing is; nothing for those that are no such curve. */
export function easingControlPoints(easing: Easing): ControlPoints | undefined {
  if (typeof easing === 'string') return ownEntry<ControlPoints>(NAMED_CURVES, easing);
  if (easing.type === 'cubic-bezier') return [easing.x1, easing.y1, easing.x2, easing.y2];
  if (easing.type === 'anticipate' || easing.type === 'overshoot') {
    return presentationAnimationBackBezier(easing.type, easing.back);
  }
  return undefined;
}

const back: NumberDomain = { minimum: 0, maximum: MAX_BACK };
/** Rounded, the numbers of a named curve would no longer be known as its own. */
const curveTime: NumberDomain = { ...fraction, exact: true };
const curveHeight: NumberDomain = { minimum: -1000, maximum: 1000, exact: true };

export const INTERPOLATION_VALUE: AnyOfFormat = {
  kind: 'any-of',
  of: [
    formatWords(PRESENTATION_ANIMATION_INTERPOLATIONS),
    {
      kind: 'one-of',
      key: 'type',
      records: {
        'cubic-bezier': easingFormat('cubic-bezier', {
          x1: curveTime,
          y1: curveHeight,
          x2: curveTime,
          y2: curveHeight,
        }),
        anticipate: easingFormat('anticipate', { back }),
        overshoot: easingFormat('overshoot', { back }),
        'anticipate-overshoot': easingFormat('anticipate-overshoot', { back }),
        elastic: easingFormat('elastic', { amplitude: { minimum: 0 }, period: seconds(LEAST_POSITIVE) }, []),
        bounce: easingFormat('bounce', { bounciness: fraction }),
        spring: easingFormat(
          'spring',
          {
            dampingRatio: { minimum: MIN_DAMPING_RATIO, maximum: 1, unit: 'ratio' },
            response: seconds(LEAST_POSITIVE),
          },
          ['dampingRatio'],
        ),
      },
    },
  ],
};

function easingFormat(
  type: string,
  ranges: Readonly<Record<string, NumberDomain>>,
  required: readonly string[] = Object.keys(ranges),
): RecordFormat {
  return formatRecord({
    type: { value: formatWords([type]), required: true },
    ...dottedRecordFields(ranges, required),
  });
}

// Text motions: how words come in and go out, piece by piece

/** What holds for both kinds of motion. */
export const TEXT_MOTION_DEFAULTS = {
  interpolation: 'ease-out',
  fade: 1,
  order: 'forward',
  seed: 0,
  pause: 0,
  duration: standardAnimationDuration,
} as const;

/** A piece that only fades. */
const FADED: TextMotionLook = { offset: { x: 0, y: 0 }, scale: 1, rotation: 0, blur: 0, opacity: 0, wipe: 1 };

const look = numbers({
  'offset.x': [ems(-100, 100), FADED.offset.x],
  'offset.y': [ems(-100, 100), FADED.offset.y],
  scale: [{ minimum: 0, maximum: 100, unit: 'ratio' }, FADED.scale],
  rotation: [degrees, FADED.rotation],
  blur: [ems(0, 100), FADED.blur],
  opacity: [fraction, FADED.opacity],
  wipe: [fraction, FADED.wipe],
});

/** The range of each number of a look. */
export const TEXT_MOTION_LOOK_RANGES = look.numericComponents;

/** What differs between the two kinds: an entrance begins at its look, an exit ends there. */
const ENTER_DEFAULTS = { look: FADED, spread: 3, progress: 1 };
const EXIT_DEFAULTS = { look: FADED, spread: 3, progress: 0 };

const BASED_ON: RecordField = {
  value: formatWords(['paragraph', 'word', 'character', 'character-and-space']),
  required: true,
};

export const ENTER_MOTION_VALUE = formatRecord({
  'based-on': BASED_ON,
  delivery: { value: formatWords(['by-paragraph']) },
  duration: { value: formatNumber(seconds()) },
  from: { value: look.value, default: ENTER_DEFAULTS.look },
  ...turnFields(ENTER_DEFAULTS),
});

export const EXIT_MOTION_VALUE = formatRecord({
  'based-on': BASED_ON,
  to: { value: look.value, default: EXIT_DEFAULTS.look },
  ...turnFields(EXIT_DEFAULTS),
});

/** How the pieces take their turns. */
function turnFields(defaults: { readonly spread: number; readonly progress: number }): RecordFields {
  return {
    interpolation: { value: INTERPOLATION_VALUE, default: TEXT_MOTION_DEFAULTS.interpolation },
    fade: { value: formatNumber(fraction), default: TEXT_MOTION_DEFAULTS.fade },
    order: {
      value: formatWords(['forward', 'backward', 'center-to-ends', 'ends-to-center', 'random']),
      default: TEXT_MOTION_DEFAULTS.order,
    },
    seed: { value: formatNumber(seed) },
    spread: { value: formatNumber({ minimum: 1, maximum: 65_535, unit: 'intervals' }), default: defaults.spread },
    pause: {
      value: formatNumber({ minimum: 0, maximum: 65_535, unit: 'intervals' }),
      default: TEXT_MOTION_DEFAULTS.pause,
    },
    progress: { value: formatNumber(fraction), default: defaults.progress },
  };
}

const LOOK_MEMBERS = Object.keys(FADED) as readonly (keyof TextMotionLook)[];

/** Each kind: the key of its look and the look's members, the keys of its file form, and its own defaults. */
export const TEXT_MOTION_LOOKS = {
  enter: { look: 'from', members: LOOK_MEMBERS, keys: formatKeys(ENTER_MOTION_VALUE), defaults: ENTER_DEFAULTS },
  exit: { look: 'to', members: LOOK_MEMBERS, keys: formatKeys(EXIT_MOTION_VALUE), defaults: EXIT_DEFAULTS },
} as const;

// Transitions: how one slide gives way to the next

export const TRANSITION_TYPES = [
  'none',
  'cross-dissolve',
  'carry-over',
  'push',
  'scroll',
  'move-in',
  'reveal',
  'wipe',
  'zoom',
  'fade-through-color',
] as const;

export type TransitionType = (typeof TRANSITION_TYPES)[number];

export const TRANSITION_DEFAULTS = {
  start: 'on-click',
  delay: 0,
  interpolation: 'ease-in-out',
  match: 'object',
  direction: 'left',
  color: '#000000',
} as const;

/** What a presentation shows between its slides until it says otherwise. */
export const defaultTransition = { type: 'none' } as const satisfies { type: TransitionType };

/** The most seconds that a slide, a click or a transition can be told to wait: a day. */
export const LONGEST_DELAY = 86_400;

const PLAYING = TRANSITION_TYPES.filter((type) => type !== 'none');

/** The keys that only some transitions take. Every transition has "start" and "delay". */
export const TRANSITION_KEY_KINDS = {
  duration: PLAYING,
  interpolation: ['carry-over', 'scroll'],
  match: ['carry-over'],
  direction: ['push', 'scroll', 'move-in', 'reveal', 'wipe'],
  color: ['fade-through-color'],
} as const satisfies Record<string, readonly TransitionType[]>;

const TRANSITION_KEYS: Readonly<Record<keyof typeof TRANSITION_KEY_KINDS, RecordField>> = {
  duration: { value: formatNumber(seconds()), default: standardAnimationDuration },
  interpolation: {
    value: formatWords(['linear', 'ease-in', 'ease-out', 'ease-in-out']),
    default: TRANSITION_DEFAULTS.interpolation,
  },
  match: { value: formatWords(['object', 'word', 'character']), default: TRANSITION_DEFAULTS.match },
  direction: { value: formatWords(['left', 'right', 'up', 'down']), default: TRANSITION_DEFAULTS.direction },
  color: { value: COLOR_VALUE, default: TRANSITION_DEFAULTS.color },
};

export const TRANSITION_VALUE: OneOfFormat = {
  kind: 'one-of',
  key: 'type',
  records: Object.fromEntries(TRANSITION_TYPES.map((type) => [type, transitionFormat(type)])),
};

function transitionFormat(type: TransitionType): RecordFormat {
  const taken = Object.entries(TRANSITION_KEYS).filter(([key]) => {
    const types: readonly TransitionType[] = TRANSITION_KEY_KINDS[key as keyof typeof TRANSITION_KEY_KINDS];
    return types.includes(type);
  });
  return formatRecord({
    type: { value: formatWords([type]), required: true },
    ...Object.fromEntries(taken),
    start: { value: formatWords(['on-click', 'automatically']), default: TRANSITION_DEFAULTS.start },
    delay: { value: formatNumber(seconds(0, LONGEST_DELAY)) },
  });
}

// Steps

export const DEFAULT_STEP_DURATION = standardAnimationDuration;
export const MIN_STEP_DURATION = 0;
export const MAX_STEP_DURATION = MAX_PRESENTATION_ANIMATION_TIME;

/** How long a new step takes in a presentation whose master may set it. */
export function resolveStepDuration(masterDefault: number | undefined): number {
  return masterDefault ?? DEFAULT_STEP_DURATION;
}
