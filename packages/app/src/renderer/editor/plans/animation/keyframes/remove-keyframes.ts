/**
 * Keyframes that are taken out. What was theirs alone goes with them; the wait before them, their easing and their route
 * pass to the keyframe behind, so that the rest of the motion stays as it was.
 */
import { joinedInterpolation } from '@velmora/core/animation/easing-edits';
import type { KeyframeChanges } from '@velmora/core/animation/edits/step-update';
import type {
  AnimationCurve,
  AnimationKeyframe,
  AnimationTarget,
  AnimationValue,
  InterruptedMove,
  PresentationStep,
} from '@velmora/core/animation/records';
import { isPresentationPointParameter } from '@velmora/core/animation/targets';
import { effectivePresentationAnimationKeyframes } from '@velmora/core/animation/values/curve-keyframes';
import { sameData } from '@velmora/core/base/data/plain-data';
import { pathContourLength } from '@velmora/core/geometry/path-lengths';
import type { Point } from '@velmora/core/objects/records/property-values';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import { joinMotionPaths } from '../motion-paths/join-paths.ts';
import { alongChord, pathPoint } from '../motion-paths/moves.ts';

/** What a target holds just before the step moves it. */
export type ValueBefore = (target: AnimationTarget) => AnimationValue | undefined;

/** @param step in the form in which it is edited */
export function removeKeyframes(
  { curves }: Pick<PresentationStep, 'curves'>,
  ids: ReadonlySet<string>,
  valueBefore: ValueBefore,
): KeyframeChanges {
  // Gives null for each keyframe taken out and a full entry for each one that took something over.
  // Curves that lose nothing don't appear.
  return Object.fromEntries(
    curves.flatMap((curve) => {
      const gone = curve.keyframes.filter(({ id }) => ids.has(id));
      if (gone.length === 0) return [];
      const { target } = curve;
      // A keyframe that took nothing over is still the same object, so comparing by identity finds
      // the changed ones.
      const changed = keyframesWithout(curve, ids, valueBefore(target)).filter(
        (keyframe) => !curve.keyframes.includes(keyframe),
      );
      return [
        ...gone.map(({ id }) => [id, null] as const),
        ...changed.map(({ id, ...keyframe }) => [id, { ...keyframe, target }] as const),
      ];
    }),
  );
}

/**
 * Takes keyframes out one after another. When a and b go from a, b, c, a passes its motion to b
 * and b passes the sum to c.
 */
function keyframesWithout(
  curve: AnimationCurve,
  ids: ReadonlySet<string>,
  before: AnimationValue | undefined,
): readonly AnimationKeyframe[] {
  let left = effectivePresentationAnimationKeyframes(curve);
  for (const { id } of left.filter((keyframe) => ids.has(keyframe.id))) {
    const place = left.findIndex((keyframe) => keyframe.id === id);
    // Read from the current list, not from the ids' first lookup, because the removed keyframe may
    // have taken over something in an earlier round.
    const [removed, next] = [left[place]!, left[place + 1]];
    const previous = left[place - 1];
    // The first keyframe has none before it: its move begins at time 0, from what the target held
    // before the step.
    const from = { time: previous?.time ?? 0, value: previous ? previous.value : before };
    const taken = next ? [takenOver(curve.target, from, removed, next)] : [];
    // Two keyframes give way to one. Behind the last keyframe there is nothing to take over, and
    // just that one goes.
    left = left.toSpliced(place, 2, ...taken);
  }
  return left;
}

interface MoveOrigin {
  readonly time: number;
  readonly value: AnimationValue | undefined;
}

/** The next keyframe with what it takes over from the removed one. */
function takenOver(
  { parameter }: AnimationTarget,
  from: MoveOrigin,
  removed: AnimationKeyframe,
  behind: AnimationKeyframe,
): AnimationKeyframe {
  const { start, time, value, interrupted, interpolation, path } = removed;
  const { start: ownStart = time, ...next } = behind;
  // The next move begins later than the removed keyframe, so it has a wait of its own and takes
  // nothing over.
  if (ownStart > time) return behind;
  // The removed keyframe only held a value in place. With 100 before the step, 100 at 1 and 500 at
  // 2, the last keyframe gets start 1 and the wait survives.
  const endsWait = !interrupted && time > 0 && sameData(value, from.value) && !sameData(next.value, value);
  if (endsWait) return { ...next, start: time };
  // The next keyframe now begins where the removed one began, or right after the previous
  // keyframe.
  const waiting = start === undefined ? next : { ...next, start };
  const heading = headingOf(next);
  // If the cut-off move was heading for the same value and end as the next keyframe, that one
  // finishes the same move and gets its easing and path whole.
  if (interrupted) return sameData(interrupted, heading) ? withMotion(waiting, { interpolation, path }) : waiting;
  // An even zoom and a plain change of scale follow different courses, so their easings aren't
  // joined.
  if (removed.exponentialScale !== next.exponentialScale) return waiting;

  const via = isPresentationPointParameter(parameter) && placeBetween(parameter, from.value, value, heading.value);
  const joined = via && isGradual(removed) && isGradual(next) && joinMotionPaths(path, next.path, via);
  const begin = start ?? from.time;
  // The share of the time that had passed: from a start of 0.5 to an end at 2, a keyframe at 0.9
  // gives 0.4 / 1.5, about 0.27.
  const passed = (time - begin) / (heading.end - begin);
  const reached = via ? reachedOnWay(via, removed, next) : reachedValue(from.value, removed, heading.value);
  const easings = [interpolation, next.interpolation, passed] as const;
  // The easings are first joined by time alone, then with the share of the way as a further hint.
  // If both fail, the next keyframe keeps its own easing.
  const easing = joinedInterpolation(...easings) ?? (reached && joinedInterpolation(...easings, reached));
  return withMotion(waiting, { interpolation: easing || next.interpolation, path: joined || next.path });
}

const headingOf = ({ interrupted, value, time }: AnimationKeyframe): InterruptedMove =>
  interrupted ?? { value, end: time };

const isGradual = ({ interpolation }: AnimationKeyframe): boolean => interpolation !== 'hold';

/**
 * The keyframe's own easing and path go first, so an undefined one clears them. A linear easing is
 * written by leaving it out.
 */
function withMotion(
  { interpolation: _interpolation, path: _path, ...rest }: AnimationKeyframe,
  { interpolation, path }: { readonly [Key in 'interpolation' | 'path']: AnimationKeyframe[Key] | undefined },
): AnimationKeyframe {
  return { ...rest, ...(interpolation && interpolation !== 'linear' && { interpolation }), ...(path && { path }) };
}

// How far the removed keyframe was on the way

function placeBetween(parameter: string, ...values: readonly (AnimationValue | undefined)[]): Point | undefined {
  const [from, via, to] = values.map((value) => pathPoint(parameter, value));
  return from && via && to && alongChord({ from, to }, via);
}

/** By the length of the route; nothing for a place beside a straight way. */
function reachedOnWay(via: Point, removed: AnimationKeyframe, next: AnimationKeyframe): number | undefined {
  // Two straight moves make one straight way only if the place lies on the chord; a corner has no
  // share on it.
  if (!removed.path && !next.path) return Math.abs(via.y) < 1e-4 ? via.x : undefined;
  // Each part of the chord is stretched by the bend of its path. At 0.5, 0 with a first path 1.5
  // chords long and a straight second one, 0.75 / (0.75 + 0.5) gives 0.6.
  const before = Math.hypot(via.x, via.y) * bentLength(removed);
  const after = Math.hypot(1 - via.x, via.y) * bentLength(next);
  return before / (before + after);
}

/** In lengths of the chord. */
function bentLength({ path }: AnimationKeyframe): number {
  const [contour] = path ? pathGeometryContours(path.geometry) : [];
  return contour ? pathContourLength(contour) : 1;
}

function reachedValue(
  from: AnimationValue | undefined,
  { value, exponentialScale }: AnimationKeyframe,
  to: AnimationValue,
): number | undefined {
  // Equal ends would divide by zero, and values that aren't numbers have no share.
  if (typeof from !== 'number' || typeof value !== 'number' || typeof to !== 'number' || from === to) return undefined;
  const isZoom = exponentialScale && from > 0 && value > 0 && to > 0;
  // An even zoom is measured in logarithms: from 1 to 8, the value 2 is a third of the way,
  // whereas plainly counted it is a seventh. Logarithms need all three values above zero.
  return isZoom ? Math.log(value / from) / Math.log(to / from) : (value - from) / (to - from);
}
