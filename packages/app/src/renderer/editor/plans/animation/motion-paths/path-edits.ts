/** "Align to path" and "Make straight": what a step's ways along paths have in common. */
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type { AnimationCurve, AnimationKeyframe, PresentationStep } from '@velmora/core/animation/records';
import { presentationAnimationPathPlays } from '@velmora/core/animation/sampling/motion-paths';
import { keyframeMoveStart } from '@velmora/core/animation/values/curve-keyframes';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { StepAnswer } from '../steps/retime.ts';

/**
 * A keyframe that is reached along a path. `start` is when the move towards it begins, so the move
 * lasts from `start` to the keyframe's time.
 */
interface BentMove {
  readonly curve: AnimationCurve;
  readonly keyframe: AnimationKeyframe;
  readonly start: number;
}

/**
 * Every move returned has a path, which the callers rely on when they read it without a check.
 */
function bentMoves({ curves }: PresentationStep, objectIds: readonly string[]): readonly BentMove[] {
  return curves.flatMap((curve) => {
    if (!objectIds.includes(curve.target.objectId)) return [];
    return curve.keyframes.flatMap((keyframe, place) => {
      // The time before comes from the whole curve, including keyframes without a path; filtering
      // these out first would give a wrong neighbour. The first keyframe has none and takes 0.
      const start = keyframeMoveStart(keyframe, curve.keyframes[place - 1]?.time ?? 0);
      return keyframe.path ? [{ curve, keyframe, start }] : [];
    });
  });
}

/** Whether the objects turn along their ways; nothing when none of them goes along a path, `mixed` when only some do. */
export function pathAlignment(step: PresentationStep, objectIds: readonly string[]): boolean | 'mixed' | undefined {
  // A missing `orient` counts as not turning. An empty set yields undefined, a single answer
  // yields itself.
  const turns = new Set(bentMoves(step, objectIds).map(({ keyframe }) => keyframe.path!.orient === true));
  return turns.size > 1 ? 'mixed' : [...turns][0];
}

export function alignToPath(
  slide: ResolvedSlide,
  stepId: string,
  objectIds: readonly string[],
  orient: boolean,
): StepAnswer {
  return changedPaths(slide, stepId, objectIds, (move, moves) => {
    const { geometry } = move.keyframe.path!;
    // A carried move loses an orientation it already had, even when aligning is switched on.
    return orient && !isCarried(move, moves) ? { geometry, orient: true } : { geometry };
  });
}

export function straightenMoves(slide: ResolvedSlide, stepId: string, objectIds: readonly string[]): StepAnswer {
  return changedPaths(slide, stepId, objectIds, () => undefined);
}

/**
 * Builds the update for both edits: `pathOf` gives a move's new path, or undefined to remove it.
 * Unchanged moves are left out, and without changes the operation is null with no refusal, unlike
 * for a step that is gone.
 */
function changedPaths(
  slide: ResolvedSlide,
  stepId: string,
  objectIds: readonly string[],
  pathOf: (move: BentMove, moves: readonly BentMove[]) => AnimationKeyframe['path'],
): StepAnswer {
  const step = stepEditForm(slide, stepId);
  if (!step) return { operation: null, refusal: text.animation.refusals.stepRemovedBeforeTiming };
  const moves = bentMoves(step, objectIds);
  const changes = moves.flatMap((move) => {
    // The old path is split off so that it can't slip back in when the new one is undefined.
    const { id, path: before, ...keyframe } = move.keyframe;
    const path = pathOf(move, moves);
    if (path?.geometry === before!.geometry && path.orient === before!.orient) return [];
    return [[id, { ...keyframe, ...(path && { path }), target: move.curve.target }] as const];
  });
  if (changes.length === 0) return { operation: null };
  const keyframes = Object.fromEntries(changes);
  return { operation: { type: 'updateStep', slideId: slide.id, stepId, keyframes } };
}

/** Meanwhile the object's own place goes along a path, too, and only one of both can turn it. */
function isCarried({ curve, keyframe, start }: BentMove, moves: readonly BentMove[]): boolean {
  const { objectId, parameter } = curve.target;
  if (parameter !== 'translation' || !presentationAnimationPathPlays(keyframe)) return false;
  return moves.some(({ curve: other, keyframe: end, start: begins }) => {
    const isOwnPlace = other.target.objectId === objectId && other.target.parameter === 'frame.position';
    // Both comparisons are strict, so moves that merely touch don't count: a place moving from 0
    // to 1 leaves a translation from 1 to 2 free to turn, but not one from 0 to 2.
    return isOwnPlace && begins < keyframe.time && start < end.time;
  });
}
