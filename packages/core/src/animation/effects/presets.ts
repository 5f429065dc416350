/**
 * Effects as motions: what each of them moves on an object, from where it stands when the effect starts.
 *
 * An entrance leads to the object's own look, an exit away from it, and an emphasis out and back. Whatever starts or ends
 * out of sight without being transparent also switches `visible`.
 */
import { sameData } from '../../base/data/plain-data.ts';
import { millionths, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import { objectBlurLimit } from '../../objects/catalogue/common.ts';
import { presentationAnimationParameters } from '../../objects/catalogue/animation-parameters.ts';
import type { Easing } from '../../objects/motion-defaults.ts';
import { isPresentationSpaceObject } from '../../objects/object-types.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { AnimationKeyframe, AnimationTarget, AnimationValue, EffectKind, StepEffect } from '../records.ts';
import { presentationAnimationTargetKey } from '../targets.ts';
import type { SampledValues } from './sampled-values.ts';

export const FADE_IN_EASE: Easing = 'ease-out';
export const DRAW_EASE: Easing = 'ease-in-out';
export const WIPE_EASE: Easing = 'ease-in-out';
/** How far an object rises and sinks, in canvas units. */
export const RISE_DISTANCE = 60;
export const BOUNCE_HEIGHT = 24;
/** What part of its size an object comes in with, and leaves with. */
export const SCALE_FACTOR = 0.8;
/** More would push a wide heading into the margins of its slide. */
export const PULSE_FACTOR = 1.08;
/** In degrees. */
const SPIN = 360;
const BLUR = 24;

/** The move of one target within an effect. */
export interface EffectCurve {
  readonly target: AnimationTarget;
  readonly from: AnimationValue;
  readonly to: AnimationValue;
  /** `hold` for a jump. */
  readonly interpolation: Easing;
  /** Reached halfway. */
  readonly mid?: { readonly value: AnimationValue; readonly interpolation: Easing };
  /** The end is where the target stood, or what the object itself sets. */
  readonly ends?: 'standing' | 'authored';
  /** Which ends are the effect's own values and not the object's. */
  readonly fixed?: 'both' | 'from' | 'to';
  /** A jump at the end of the effect. */
  readonly at?: 'end';
}

/** What the effect moves. Nothing for an effect that this version doesn't know. */
export function effectCurves(
  values: SampledValues,
  object: ObjectRecord,
  { kind, effect }: Pick<StepEffect, 'kind' | 'effect'>,
): readonly EffectCurve[] {
  const preset: Preset | undefined = Object.hasOwn(PRESETS[kind], effect) ? PRESETS[kind][effect] : undefined;
  const curves = preset?.(values, object) ?? [];
  return kind === 'enter' ? [...curves, ...putBack(values, object, curves)] : curves;
}

type Preset = (values: SampledValues, object: ObjectRecord) => EffectCurve[];

const PRESETS: Readonly<Record<EffectKind, Readonly<Record<string, Preset>>>> = {
  enter: {
    appear: (_, object) => [shows(object)],
    fade: (values, object) => [
      {
        target: on(object, 'opacity'),
        from: 0,
        to: visibleOpacity(values, object),
        interpolation: FADE_IN_EASE,
        ends: 'standing',
        fixed: 'from',
      },
    ],
    rise: (values, object) => [shows(object), lifted(values, object, 'enter')],
    scale: (values, object) => [shows(object), ...scaleCurves(values, object, SCALE_FACTOR, 'enter')],
    blur: (values, object) => [shows(object), blurCurve(values, object, true)],
    draw: drawn,
    wipe: (_, object) => [
      { target: on(object, 'wipe.progress'), from: 0, to: 1, interpolation: WIPE_EASE, fixed: 'both' },
    ],
    grow: grown,
    pieces: (_, object) => [
      { target: on(object, 'enter.progress'), from: 0, to: 1, interpolation: 'linear', fixed: 'both' },
    ],
  },
  exit: {
    disappear: (_, object) => [hides(object)],
    fade: (values, object) => [
      {
        target: on(object, 'opacity'),
        from: values.number(on(object, 'opacity'), 1),
        to: 0,
        interpolation: 'ease-in',
        fixed: 'to',
      },
    ],
    sink: (values, object) => [lifted(values, object, 'exit'), hides(object)],
    scale: (values, object) => [...scaleCurves(values, object, SCALE_FACTOR, 'exit'), hides(object)],
    blur: (values, object) => [blurCurve(values, object, false), hides(object)],
    pieces: (_, object) => [
      { target: on(object, 'exit.progress'), from: 0, to: 1, interpolation: 'linear', fixed: 'both' },
    ],
  },
  emphasis: {
    pulse: (values, object) => scaleCurves(values, object, PULSE_FACTOR, 'pulse'),
    bounce: (values, object) => [bounced(values, object)],
    blink: (values, object) => {
      const target = on(object, 'opacity');
      const authored = values.authoredNumber(target, 1);
      const mid = { value: 0, interpolation: 'ease-in' } as const;
      return [{ target, ...standing(values, target, authored), interpolation: 'ease-out', mid, ends: 'standing' }];
    },
    spin: (values, object) => {
      const inSpace = isPresentationSpaceObject(object);
      const target = on(object, inSpace ? 'rotation.z' : 'rotation');
      const { from, to: upright } = standing(values, target, 0);
      const to = millionths(upright + (inSpace ? -SPIN : SPIN)); // in space, angles run the other way
      return [{ target, from, to, interpolation: 'ease-in-out', ends: 'standing' }];
    },
  },
};

function on({ id }: ObjectRecord, parameter: string): AnimationTarget {
  return { objectId: id, parameter };
}

// Coming into sight and leaving it

function shows(object: ObjectRecord): EffectCurve {
  return { target: on(object, 'visible'), from: false, to: true, interpolation: 'hold', fixed: 'both' };
}

function hides(object: ObjectRecord): EffectCurve {
  return { target: on(object, 'visible'), from: true, to: false, interpolation: 'hold', fixed: 'both', at: 'end' };
}

/** The opacity that a fade leads to: never the 0 that it is there to end. */
function visibleOpacity(values: SampledValues, object: ObjectRecord): number {
  const target = on(object, 'opacity');
  const candidates = [entered(values, target, 0), values.authoredNumber(target, 0)];
  return candidates.find((opacity) => opacity > 0) ?? ('opacity' in object && object.opacity ? object.opacity : 1);
}

/** The number that an object comes back to: where it stood before it left, else where it stands. */
function entered(values: SampledValues, target: AnimationTarget, fallback: number): number {
  const rest = values.exits.get(target.objectId)?.get(presentationAnimationTargetKey(target))?.value;
  return typeof rest === 'number' ? rest : values.standingNumber(target, fallback);
}

/** From where the target is to where it will stand: an object that is still coming in mustn't stay halfway. */
function standing(values: SampledValues, target: AnimationTarget, fallback: number) {
  return { from: values.number(target, fallback), to: values.standingNumber(target, fallback) };
}

/** An object that sank out and fades in again must not fade in too low: what its exit moved jumps back. */
function putBack(values: SampledValues, object: ObjectRecord, curves: readonly EffectCurve[]): EffectCurve[] {
  const rests = values.exits.get(object.id);
  if (!rests) return [];
  const moved = new Set(curves.map(({ target }) => presentationAnimationTargetKey(target)));
  return [...rests]
    .filter(([key]) => !moved.has(key))
    .map(([, { target, value }]) => ({ target, from: value, to: value, interpolation: 'hold', ends: 'standing' }));
}

// Motions

/** Up is towards lower numbers on the slide and towards higher ones in space. */
function heightOf(object: ObjectRecord): { readonly target: AnimationTarget; readonly up: 1 | -1 } {
  if (isPresentationSpaceObject(object)) return { target: on(object, 'position.y'), up: 1 };
  const moves = presentationAnimationParameters(object).includes('translation.y');
  return { target: on(object, moves ? 'translation.y' : 'frame.y'), up: -1 };
}

function lifted(values: SampledValues, object: ObjectRecord, kind: 'enter' | 'exit'): EffectCurve {
  const { target, up } = heightOf(object);
  const place = kind === 'enter' ? entered(values, target, 0) : values.number(target, 0);
  const below = millionths(place - up * RISE_DISTANCE);
  return kind === 'enter'
    ? { target, from: below, to: place, interpolation: 'ease-out', ends: 'standing' }
    : { target, from: place, to: below, interpolation: 'ease-in' };
}

function bounced(values: SampledValues, object: ObjectRecord): EffectCurve {
  const { target, up } = heightOf(object);
  const { from, to } = standing(values, target, 0);
  const mid = { value: millionths(to + up * BOUNCE_HEIGHT), interpolation: 'ease-out' } as const;
  return { target, from, to, interpolation: 'ease-in', mid, ends: 'standing' };
}

function scaleCurves(
  values: SampledValues,
  object: ObjectRecord,
  factor: number,
  use: 'enter' | 'exit' | 'pulse',
): EffectCurve[] {
  return scaledParts(object).map(({ parameter, rest, scaled = (value) => value * factor }) => {
    const target = on(object, parameter);
    const now = values.number(target, rest);
    const whole =
      use === 'exit' ? now : use === 'enter' ? entered(values, target, rest) : values.standingNumber(target, rest);
    const part = millionths(scaled(whole, factor));
    switch (use) {
      case 'enter':
        return { target, from: part, to: whole, interpolation: 'ease-out', ends: 'standing' };
      case 'exit':
        return { target, from: whole, to: part, interpolation: 'ease-in' };
      case 'pulse': {
        const mid = { value: part, interpolation: 'ease-out' } as const;
        return { target, from: now, to: whole, interpolation: 'ease-in', mid, ends: 'standing' };
      }
    }
  });
}

interface ScaledPart {
  readonly parameter: string;
  readonly rest: number;
  readonly scaled?: (value: number, factor: number) => number;
}

/** The numbers that make an object larger. One without a scale grows about the middle of its frame. */
function scaledParts(object: ObjectRecord): ScaledPart[] {
  const animated = presentationAnimationParameters(object);
  const axes = ['scale.x', 'scale.y', 'scale.z'].filter((parameter) => animated.includes(parameter));
  if (axes.length > 0) return axes.map((parameter) => ({ parameter, rest: 1 }));
  if (object.type === 'shadow-catcher') {
    return [
      { parameter: 'width', rest: object.width },
      { parameter: 'height', rest: object.height },
    ];
  }
  if (animated.includes('scale') || !('frame' in object)) return [{ parameter: 'scale', rest: 1 }];
  const { x, y, width, height } = object.frame;
  return [
    { parameter: 'frame.x', rest: x, scaled: (value, factor) => value + (width * (1 - factor)) / 2 },
    { parameter: 'frame.y', rest: y, scaled: (value, factor) => value + (height * (1 - factor)) / 2 },
    { parameter: 'frame.width', rest: width },
    { parameter: 'frame.height', rest: height },
  ];
}

function blurCurve(values: SampledValues, object: ObjectRecord, enters: boolean): EffectCurve {
  const target = on(object, 'blur');
  const authored = values.authoredNumber(target, 0);
  const most = objectBlurLimit(values.context.size);
  const blurred = (blur: number) => Math.min(most, millionths(blur + BLUR));
  if (enters) {
    return { target, from: blurred(authored), to: authored, interpolation: 'ease-out', ends: 'authored' };
  }
  const blur = values.number(target, authored);
  return { target, from: blur, to: blurred(blur), interpolation: 'ease-in' };
}

/** A path that shows a part of itself is drawn as far as that; one that shows nothing is drawn whole. */
function drawn(values: SampledValues, object: ObjectRecord): EffectCurve[] {
  const target = on(object, 'trim.end');
  const start = values.number(on(object, 'trim.start'), 0);
  const end = values.authoredNumber(target, 1);
  if (start < end) return [{ target, from: start, to: end, interpolation: DRAW_EASE, ends: 'authored' }];
  const whole: EffectCurve = { target, from: 0, to: 1, interpolation: DRAW_EASE, fixed: 'both' };
  if (start === 0) return [whole];
  return [whole, { target: on(object, 'trim.start'), from: 0, to: 0, interpolation: 'hold', fixed: 'both' }];
}

function grown(values: SampledValues, object: ObjectRecord): EffectCurve[] {
  const target = on(object, 'progress');
  const progress = values.authoredNumber(target, 1);
  return progress > 0
    ? [{ target, from: 0, to: progress, interpolation: 'ease-out', fixed: 'from', ends: 'authored' }]
    : [{ target, from: 0, to: 1, interpolation: 'ease-out', fixed: 'both' }];
}

// Keyframes

export interface EffectPlacement {
  readonly start: number;
  readonly duration: number;
  readonly entering: boolean;
  /** The effect decides how the target stands before it. */
  readonly opens: boolean;
}

export function effectKeyframes(
  curve: EffectCurve,
  { start, duration, entering, opens }: EffectPlacement,
  values: SampledValues,
  nextId: () => string,
): AnimationKeyframe[] {
  const { target, from, to, interpolation, mid, at } = curve;
  const end = wholeMicroseconds(start + duration);
  if (interpolation === 'hold') {
    const jump = { id: nextId(), time: at === 'end' ? end : start, value: to };
    return [typeof to === 'number' ? { ...jump, interpolation } : jump];
  }

  const needsJump =
    (start > 0 || (entering && !opens)) && !samePresentationAnimationValue(opens ? from : values.value(target), from);
  const leading: AnimationKeyframe[] = needsJump
    ? [{ id: nextId(), time: start, value: from, interpolation: 'hold' }]
    : [];
  const begins = start > 0 && !needsJump ? { start } : {};
  if (!mid) return [...leading, { id: nextId(), ...begins, time: end, value: to, interpolation }];
  const half = wholeMicroseconds(start + duration / 2);
  return [
    ...leading,
    { id: nextId(), ...begins, time: half, value: mid.value, interpolation: mid.interpolation },
    { id: nextId(), time: end, value: to, interpolation },
  ];
}

export function samePresentationAnimationValue(a: AnimationValue | undefined, b: AnimationValue | undefined): boolean {
  return sameData(a, b);
}
