/** The keyframes that are selected in the timeline. Those that are gone by now don't count. */
import type { AnimationCurve, AnimationKeyframe, PresentationStep } from '@velmora/core/animation/records';
import { joinedPointParameter, presentationPointComponents } from '@velmora/core/animation/targets';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { createStore } from 'zustand/vanilla';
import type { KeyframeReference } from '../plans/animation/keyframes/named-keyframes.ts';
import type { PastedKeyframe } from '../plans/animation/keyframes/paste-keyframes.ts';
import { chosenItem } from '../state/animation/chosen-item.ts';

export interface ChosenKeyframes {
  /** In the order in which they were chosen; the last one is drawn above the others. */
  readonly entries: readonly KeyframeReference[];
  readonly ids: ReadonlySet<string>;
}

const NONE: ChosenKeyframes = { entries: [], ids: new Set() };

export const chosenKeyframes = createStore<ChosenKeyframes>(() => NONE);

export function chooseKeyframes(entries: readonly KeyframeReference[]): void {
  if (entries.length === 0 && chosenKeyframes.getState().entries.length === 0) return;
  const ids = new Set(entries.map(({ keyframeId }) => keyframeId));
  if (entries.length > 0) chosenItem.setState({ item: null });
  chosenKeyframes.setState(entries.length === 0 ? NONE : { entries, ids }, true);
}

export function toggleKeyframe(entry: KeyframeReference): void {
  const { entries, ids } = chosenKeyframes.getState();
  const isChosen = ids.has(entry.keyframeId);
  chooseKeyframes(isChosen ? entries.filter((each) => each.keyframeId !== entry.keyframeId) : [...entries, entry]);
}

export interface ResolvedKeyframe {
  readonly entry: KeyframeReference;
  readonly curve: AnimationCurve;
  readonly keyframe: AnimationKeyframe;
}

const NOTHING: readonly ResolvedKeyframe[] = [];

/** A curve can have been joined with another one since: its keyframes are found by their ids. */
export function resolveKeyframeEntries(
  entries: readonly KeyframeReference[],
  { curves }: Pick<PresentationStep, 'curves'>,
): readonly ResolvedKeyframe[] {
  if (entries.length === 0) return NOTHING;
  const wanted = new Map(entries.map((entry) => [entry.keyframeId, entry]));
  const found = new Map<string, ResolvedKeyframe>();
  for (const curve of curves) {
    for (const keyframe of curve.keyframes) {
      const entry = wanted.get(keyframe.id);
      if (entry) found.set(keyframe.id, { entry, curve, keyframe });
    }
  }
  return entries.flatMap(({ keyframeId }) => found.get(keyframeId) ?? []);
}

/**
 * What pasted keyframes have become. One that stood at the same time keeps its id, and a point is keyed as the step does it:
 * as a whole or by its axes.
 */
export function landedKeyframes(
  pasted: readonly PastedKeyframe[],
  { curves }: Pick<PresentationStep, 'curves'>,
): readonly KeyframeReference[] {
  const placeOf = (objectId: string, parameter: string, time: number): string =>
    `${objectId} ${parameter} ${wholeMicroseconds(time)}`;
  const places = new Set(
    pasted.flatMap(({ target: { objectId, parameter }, keyframe: { time } }) => {
      const axes = presentationPointComponents(parameter).map((axis) => axis.parameter);
      const standing = [parameter, joinedPointParameter(parameter) ?? parameter, ...axes];
      return standing.map((each) => placeOf(objectId, each, time));
    }),
  );
  return curves.flatMap((curve) =>
    curve.keyframes
      .filter(({ time }) => places.has(placeOf(curve.target.objectId, curve.target.parameter, time)))
      .map((keyframe) => referenceTo({ curve, keyframe })),
  );
}

export const referenceTo = ({ curve, keyframe }: Omit<ResolvedKeyframe, 'entry'>): KeyframeReference => ({
  target: curve.target,
  keyframeId: keyframe.id,
});
