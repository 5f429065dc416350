/** A move that is bent: what its author drags is the middle of its way. */
import { sameInterpolation } from '@velmora/core/animation/easing-edits';
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { objectCurves, stepCurve } from '@velmora/core/animation/edits/step-edit-form';
import type { AnimationKeyframe, AnimationTarget, MotionPath, PresentationStep } from '@velmora/core/animation/records';
import {
  isPresentationPointParameter,
  joinedPointParameter,
  presentationPointComponents,
} from '@velmora/core/animation/targets';
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Point } from '@velmora/core/objects/records/property-values';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { DrawnScene } from '../../../../session/submit-edit.ts';
import type { KeyframeUpdate } from '../keyframes/named-keyframes.ts';
import type { MotionPathHandle } from './handle.ts';
import { joinMoves } from './joined-keyframes.ts';
import { alongChord } from './moves.ts';
import { isDraggedOn, slideToPlane } from './path-plane.ts';

/** The path whose middle lies at the place on the slide; nothing for a move that leads nowhere. */
export function bendMotionPath(handle: MotionPathHandle, pointer: Point): string | undefined {
  // Both guards end in undefined: a plane on which nothing can be dragged, and a place that
  // alongChord can't tell.
  const place = isDraggedOn(handle.plane) ? slideToPlane(handle.plane, pointer) : undefined;
  const middle = place && alongChord(handle, place);
  if (!middle) return undefined;
  // The quadratic curve through the place, told as a cubic one.
  const control = { x: 2 * middle.x - 0.5, y: 2 * middle.y };
  // Each handle lies two thirds of the way from its end to the quadratic control point, which
  // keeps the curve the same. A middle of (0.5, 0.3) gives the control (0.5, 0.6) and the handles
  // (0.33, 0.4) and (0.67, 0.4); halfway the cubic is then at 3/8 * (0.4 + 0.4) = 0.3 again.
  const out = { x: (control.x * 2) / 3, y: (control.y * 2) / 3 };
  const into = { x: 1 + ((control.x - 1) * 2) / 3, y: (control.y * 2) / 3 };
  // The ends are fixed at 0 and 1 along the chord, so the path holds no slide coordinates. It must
  // stay one segment: motionPathMiddle reads its middle at 0.5, which is the place given here.
  const points = [
    { x: 0, y: 0, out },
    { x: 1, y: 0, in: into },
  ];
  return writePathData([{ closed: false, points }]);
}

export interface MotionPathEdit {
  readonly objectId: string;
  /** The one that ends the move. */
  readonly keyframeId: string;
  /** Null: straight on. */
  readonly path: MotionPath | null;
}

/** @param step in the form in which it is edited */
export function setMotionPath(
  slide: ResolvedSlide,
  step: PresentationStep,
  { objectId, keyframeId, path }: MotionPathEdit,
  scene: DrawnScene,
): KeyframeUpdate {
  // An axis curve or a joined one may hold the keyframe, so its id decides. Without a match the
  // time stays undefined, and the edit is refused below.
  const moves = objectCurves(step, objectId).find(({ keyframes }) => keyframes.some(({ id }) => id === keyframeId));
  const { parameter = '' } = moves?.target ?? {};
  // A path belongs to the whole point, so the parameter of a single axis is exchanged for that of
  // its point.
  const point = isPresentationPointParameter(parameter) ? parameter : joinedPointParameter(parameter);
  const time = moves?.keyframes.find(({ id }) => id === keyframeId)?.time;
  if (!point || time === undefined) throw new AuthorError(text.animation.refusals.keyframeChanged);
  // Zero is a found keyframe, hence the separate check: no move within the step leads to its very
  // start.
  if (time === 0) throw new AuthorError(text.animation.motionPath.noMove);

  const context = samplingContext(scene.context, scene.actions);
  const before = heldSample(slide, { stepId: step.id, time: 0 }, context);
  // The axes are aligned before they are joined, because one keyframe for the point has room for
  // only one start and one interpolation.
  const joined = joinMoves(slide, alignAxes(step, { objectId, parameter: point }, time), objectId, point, before.value);
  // The old path is dropped here, so that a null path leaves the move straight.
  const { id, path: _path, ...keyframe } = joined.curve.keyframes.find((each) => each.time === time)!;
  const bent = { ...keyframe, target: joined.curve.target, ...(path && { path }) };
  // The bent keyframe comes last and replaces what joining wrote under the same id; the other
  // changes from joining are kept.
  return { ...joined.update, keyframes: { ...joined.update.keyframes, [id]: bent } };
}

/** The axes arrive there in the same manner: as the first one does. */
function alignAxes(
  step: PresentationStep,
  { objectId, parameter: point }: AnimationTarget,
  time: number,
): PresentationStep {
  const axes = presentationPointComponents(point).flatMap(
    ({ parameter }) => stepCurve(step, { objectId, parameter }) ?? [],
  );
  // Times are compared exactly. An axis without a keyframe at this time has no say.
  const arriving = axes.flatMap((curve) => curve.keyframes.filter((keyframe) => keyframe.time === time));
  const [lead] = arriving;
  const others = new Set(
    arriving.filter(({ interpolation }) => !sameInterpolation(lead!.interpolation, interpolation)),
  );
  if (!lead || others.size === 0) return step;
  const { start, interpolation } = lead;
  // Both fields are taken out first: where the leading axis has none, the other must lose its own
  // instead of keeping it.
  const aligned = ({
    start: _start,
    interpolation: _interpolation,
    ...rest
  }: AnimationKeyframe): AnimationKeyframe => ({
    ...rest,
    ...(start !== undefined && { start }),
    ...(interpolation && { interpolation }),
  });
  // Curves and keyframes are recognized by identity, so this works only on the very objects that
  // stepCurve found in this step.
  const curves = step.curves.map((curve) =>
    axes.includes(curve)
      ? { ...curve, keyframes: curve.keyframes.map((each) => (others.has(each) ? aligned(each) : each)) }
      : curve,
  );
  return { ...step, curves };
}
