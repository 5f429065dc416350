/**
 * What is animated: how targets are named, ordered and found in files.
 *
 * A point can be moved as a whole or by its axes, and the axes are parameters of their own. The table here is the only
 * place that spells them; `position.xyz` is what files call `position`.
 */
import { compareText } from '../base/data/lists.ts';
import { ownEntry } from '../base/data/plain-data.ts';
import { kebabCaseKey } from '../base/text/keys.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { Axis } from '../objects/records/property-values.ts';
import type { AnimationTarget, PresentationStep, StepEffect } from './records.ts';

// Points and their axes

export type PointParameter = 'frame.position' | 'translation' | 'position.xyz';

export interface PointComponent {
  readonly axis: Axis;
  readonly parameter: string;
}

interface PointNames {
  readonly sourceName: string;
  readonly components: readonly PointComponent[];
}

const POINTS: Readonly<Record<PointParameter, PointNames>> = {
  'frame.position': { sourceName: 'frame.position', components: axes('frame', 'x', 'y') },
  translation: { sourceName: 'translation', components: axes('translation', 'x', 'y') },
  'position.xyz': { sourceName: 'position', components: axes('position', 'x', 'y', 'z') },
};

const POINT_PARAMETERS = Object.keys(POINTS) as readonly PointParameter[];

const POINT_OF_AXIS: ReadonlyMap<string, PointParameter> = new Map(
  POINT_PARAMETERS.flatMap((point) => POINTS[point].components.map(({ parameter }) => [parameter, point] as const)),
);

function axes(record: string, ...names: Axis[]): PointComponent[] {
  return names.map((axis) => ({ axis, parameter: `${record}.${axis}` }));
}

export function isPresentationPointParameter(parameter: string): parameter is PointParameter {
  return Object.hasOwn(POINTS, parameter);
}

/** The parameters of a point's axes, in the order x, y, z; none for what is no point. */
export function presentationPointComponents(parameter: string): readonly PointComponent[] {
  return ownEntry<PointNames>(POINTS, parameter)?.components ?? NO_COMPONENTS;
}

const NO_COMPONENTS: readonly PointComponent[] = [];

/** The whole point that a parameter is one axis of. */
export function joinedPointParameter(parameter: string): PointParameter | undefined {
  return POINT_OF_AXIS.get(parameter);
}

// Names

/** Equal for equal targets, and for no others: ids hold no full stops. */
export function presentationAnimationTargetKey({ objectId, parameter }: AnimationTarget): string {
  return `${objectId}.${parameter}`;
}

/** What files call the target's curve: `card.wipe.progress`. */
export function animationCurveName({ objectId, parameter }: AnimationTarget): string {
  return `${objectId}.${animationParameterToSource(parameter)}`;
}

export function animationParameterToSource(parameter: string): string {
  return ownEntry<PointNames>(POINTS, parameter)?.sourceName ?? kebabCaseKey(parameter);
}

/** The point that files spell so; nothing for any other parameter. */
export function pointParameterOfSource(sourceName: string): PointParameter | undefined {
  return POINT_PARAMETERS.find((point) => POINTS[point].sourceName === sourceName);
}

/** The target on the object that takes the place of its own. */
export function renameAnimationTarget(target: AnimationTarget, newIds: ReadonlyMap<string, string>): AnimationTarget {
  const objectId = newIds.get(target.objectId);
  return objectId === undefined ? target : { ...target, objectId };
}

// Orders

/** The one order of initial values and curves. */
export function presentationTargetOrder(
  { target: a }: { readonly target: AnimationTarget },
  { target: b }: { readonly target: AnimationTarget },
): number {
  return compareText(a.objectId, b.objectId) || compareText(a.parameter, b.parameter);
}

/** The order of keyframes and cues. */
export function presentationAnimationKeyframeOrder(
  a: { readonly time: number; readonly id: string },
  b: { readonly time: number; readonly id: string },
): number {
  return a.time - b.time || compareText(a.id, b.id);
}

export function presentationEffectOrder(a: Pick<StepEffect, 'objectId'>, b: Pick<StepEffect, 'objectId'>): number {
  return compareText(a.objectId, b.objectId);
}

// Places in the record of a slide, where a step is found by its id

export function initialValuePlace(curveName: string): KeyPath {
  return ['initial', curveName];
}

export function stepPlace(stepId: string, ...keys: KeyPath): KeyPath {
  return ['steps', stepId, ...keys];
}

export function stepCurvePlace(stepId: string, curveName: string, keyframeId?: string): KeyPath {
  const curve = stepPlace(stepId, 'curves', curveName);
  return keyframeId === undefined ? curve : [...curve, 'keyframes', keyframeId];
}

/** Where files say that a step loops from `loopStart`. A loop from the beginning has no start of its own there. */
export function stepLoopPlace({ id, loopStart }: Pick<PresentationStep, 'id' | 'loopStart'>): KeyPath {
  return stepPlace(id, loopStart ? 'loop-start' : 'loop');
}

export function cuePlace(step: KeyPath, cueId: string): KeyPath {
  return [...step, 'cues', cueId];
}
