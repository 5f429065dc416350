/** The keyframes that are selected in the timeline. Those that are gone by now don't count. */
import type { AnimationCurve, AnimationKeyframe, PresentationStep } from '@velmora/core/animation/records';
import { createStore } from 'zustand/vanilla';
import type { KeyframeReference } from '../plans/animation/keyframes/named-keyframes.ts';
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

export const referenceTo = ({ curve, keyframe }: Omit<ResolvedKeyframe, 'entry'>): KeyframeReference => ({
  target: curve.target,
  keyframeId: keyframe.id,
});
