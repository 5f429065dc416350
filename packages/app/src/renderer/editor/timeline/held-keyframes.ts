/**
 * Keyframes that are being dragged, or are on their way to the host. The timeline shows them at once where they are held,
 * also while two of them meet on one time and the canvas has nothing to paint.
 */
import type { AnimationCurve, AnimationKeyframe, PresentationStep } from '@velmora/core/animation/records';
import {
  joinedPointParameter,
  presentationAnimationKeyframeOrder,
  presentationPointComponents,
} from '@velmora/core/animation/targets';
import { Memo } from '@velmora/core/base/caches/carried';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { createStore } from 'zustand/vanilla';
import type { CommandResult } from '../../../shared/contracts/runtime-edits.ts';
import type { EditAim } from '../../session/submit-edit.ts';
import type { TimelineEdit } from '../plans/animation/keyframes/timeline-edit.ts';
import { commitTimelineEdit, holdTimelineEdit } from '../state/animation/timeline-edits.ts';
import { windowSession } from '../state/editor-page.ts';

interface HeldKeyframe extends Partial<Pick<AnimationKeyframe, 'time' | 'start' | 'value' | 'interpolation'>> {
  /** The axis whose value it is, of a point that is keyed as a whole. */
  readonly axis?: string;
}
export type HeldKeyframes = ReadonlyMap<string, HeldKeyframe>;

const NONE: HeldKeyframes = new Map();

export const heldKeyframes = createStore<{
  readonly held: HeldKeyframes;
  /** They are tried out in a field, which must not take its own typing for the presentation's value. */
  readonly typed: boolean;
}>(() => ({ held: NONE, typed: false }));

/** Shows the edit in the timeline and on the canvas; null takes it back. */
export function tryTimelineEdit(aim: EditAim, edit: TimelineEdit | null, { typed = false } = {}): void {
  heldKeyframes.setState({ held: edit ? heldBy(edit) : NONE, typed });
  holdTimelineEdit(aim, edit);
}

export interface WriteOptions {
  /** The playhead goes on standing where it stands beside it, unless its author has moved it before the edit lands. */
  readonly followed?: Pick<AnimationKeyframe, 'id' | 'time'> | undefined;
  /** Edits with the same one are one step of the history. */
  readonly coalesceKey?: string;
}

export async function writeTimelineEdit(
  aim: EditAim,
  edit: TimelineEdit,
  { followed, coalesceKey }: WriteOptions = {},
): Promise<CommandResult | null> {
  const held = heldBy(edit);
  heldKeyframes.setState({ held, typed: false });
  const { scopes } = windowSession();
  const { editing } = scopes.getState();
  const result = await commitTimelineEdit(aim, edit, coalesceKey);
  if (heldKeyframes.getState().held === held) heldKeyframes.setState({ held: NONE });
  const landed = followed && held.get(followed.id)?.time;
  const { scope } = aim;
  if (result?.status === 'applied' && landed !== undefined && scope.kind === 'step') {
    if (scopes.getState().editing === editing) {
      scopes.retime(aim.slideId, scope.stepId, (time) => Math.max(0, time + landed - followed!.time));
    }
  }
  return result;
}

function heldBy(edit: TimelineEdit): HeldKeyframes {
  if (edit.kind === 'interpolation' && typeof edit.interpolation !== 'function') {
    const { interpolation } = edit;
    return new Map(edit.keyframes.map(({ keyframeId }) => [keyframeId, { interpolation }]));
  }
  if (edit.kind !== 'move' && edit.kind !== 'values') return NONE;
  return new Map(
    edit.keyframes.map((each) => {
      const { target, keyframeId, ...changes } = each;
      const point = presentationPointComponents(joinedPointParameter(target.parameter) ?? '');
      const axis = point.find(({ parameter }) => parameter === target.parameter)?.axis;
      return [keyframeId, { ...changes, ...(axis && { axis }) }];
    }),
  );
}

/** Curves of which nothing is held stay the very same. */
export function withHeldKeyframes<Step extends Pick<PresentationStep, 'curves'>>(
  step: Step,
  held: HeldKeyframes,
): Step {
  if (held.size === 0) return step;
  return { ...step, curves: step.curves.map((curve) => heldCurves.get(curve, heldCurve, held)) };
}

const heldCurves = new Memo<AnimationCurve, AnimationCurve>();

function heldCurve(curve: AnimationCurve, held: HeldKeyframes): AnimationCurve {
  if (!curve.keyframes.some(({ id }) => held.has(id))) return curve;
  const keyframes = curve.keyframes.map((keyframe): AnimationKeyframe => {
    const { axis, ...changes } = held.get(keyframe.id) ?? {};
    const isPart = axis !== undefined && changes.value !== undefined && isRecord(keyframe.value);
    return { ...keyframe, ...changes, ...(isPart && { value: { ...keyframe.value, [axis]: changes.value } as never }) };
  });
  return { ...curve, keyframes: keyframes.sort(presentationAnimationKeyframeOrder) };
}
