/**
 * What a copied value is for another object. It moves and turns as far from where it rests as the first one did, and
 * grows in the same proportion; all else is taken as it is.
 */
import type { AnimationValue, Cue } from '@velmora/core/animation/records';
import { cueProblem } from '@velmora/core/animation/checks/fit-to-objects';
import { presentationPointComponents } from '@velmora/core/animation/targets';
import { effectiveValue } from '@velmora/core/animation/values/object-values';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import { type AnchoredObject, objectAnchorPoint } from '@velmora/core/objects/geometry/anchors';
import type { Axis, Quaternion } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { CopiedAnimation, CopiedCue, Growth, RestContext } from './copy.ts';
import { turnFrom } from './turns.ts';

export interface TellingTarget {
  readonly object: SlideObject;
  readonly context: RestContext;
}

/** @param growth how much larger the copied object was when it held the value */
export function tellValue(
  copy: Pick<CopiedAnimation, 'object' | 'context'>,
  target: TellingTarget,
  parameter: string,
  value: AnimationValue,
  growth?: Growth,
): AnimationValue {
  const components = presentationPointComponents(parameter);
  if (components.length > 0 && isRecord(value)) {
    const axes = components.map(({ axis, parameter: part }) => {
      return [axis, tellValue(copy, target, part, value[axis] as number, growth)] as const;
    });
    return Object.fromEntries(axes);
  }
  const rule = RULES[parameter] ?? RULES[parameter.split('.', 1)[0]!];
  if (!rule) return value;
  const source = effectiveValue(copy.object, parameter, copy.context);
  const rest = effectiveValue(target.object, parameter, target.context);
  if (isRecord(value) && isRecord(source) && isRecord(rest)) {
    return turnFrom(value as never, source as unknown as Quaternion, rest as unknown as Quaternion);
  }
  if (typeof value !== 'number' || typeof source !== 'number' || typeof rest !== 'number') return value;
  if (rule === 'grows') return source > 0 ? millionths((value * rest) / source) : value;
  return millionths(rest + value - source + (growth ? shiftOf(copy.object, target.object, parameter, growth) : 0));
}

/** By the parameter, or by the property that it is a part of. */
const RULES: Readonly<Record<string, 'moves' | 'grows'>> = {
  'frame.width': 'grows',
  'frame.height': 'grows',
  scale: 'grows',
  frame: 'moves',
  start: 'moves',
  end: 'moves',
  position: 'moves',
  pointOfInterest: 'moves',
  rotation: 'moves',
};

/** A frame is placed by its corner. Where objects grow unlike, their anchor points move alike, and not their corners. */
function shiftOf(source: SlideObject, target: SlideObject, parameter: string, growth: Growth): number {
  const axis = parameter === 'frame.x' ? 'x' : parameter === 'frame.y' ? 'y' : undefined;
  if (!axis) return 0;
  const [from, to] = [sideOf(source, axis), sideOf(target, axis)];
  const grown = from > 0 ? (growth[axis] * to) / from : growth[axis];
  return anchorOf(source, axis) * growth[axis] - anchorOf(target, axis) * grown;
}

const anchorOf = (object: SlideObject, axis: 'x' | 'y'): number => objectAnchorPoint(object as AnchoredObject)[axis];

function sideOf(object: SlideObject, axis: Extract<Axis, 'x' | 'y'>): number {
  return Number(effectiveValue(object, axis === 'x' ? 'frame.width' : 'frame.height')) || 0;
}

/** The cue for the other object, or nothing when that can't play it. */
export function copiedCue(
  { cue, paragraph }: Pick<CopiedCue, 'cue' | 'paragraph'>,
  object: SlideObject,
  paragraphs: readonly (string | undefined)[],
): Cue | undefined {
  if (cue.type === 'paragraph') {
    const id = paragraphs[paragraph ?? -1];
    return id === undefined ? undefined : { type: 'paragraph', object: object.id, paragraph: id };
  }
  const told = { ...cue, object: object.id };
  return cueProblem(told, object) ? undefined : told;
}
