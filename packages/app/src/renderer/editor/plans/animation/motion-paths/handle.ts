/** The way that a move takes over the slide, as the canvas shows it and lets it be bent. */
import { heldSample, type HeldSlide } from '@velmora/core/animation/edits/held-samples';
import { keyTimeInStep } from '@velmora/core/animation/edits/keyframe-placing';
import { placeAtMoment } from '@velmora/core/animation/edits/posed-objects';
import { stepCurve, stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type { AnimationKeyframe } from '@velmora/core/animation/records';
import { presentationAnimationPathPlays } from '@velmora/core/animation/sampling/motion-paths';
import type { SlideSample } from '@velmora/core/animation/sampling/sample-slide';
import {
  effectivePresentationAnimationKeyframes,
  keyframeMoveStart,
} from '@velmora/core/animation/values/curve-keyframes';
import { isRecord } from '@velmora/core/base/data/plain-data';
import type { PathContour } from '@velmora/core/base/paths/contours';
import { mappedContours } from '@velmora/core/geometry/path-paint';
import { objectAnchorPoint } from '@velmora/core/objects/geometry/anchors';
import { chainedPose, groupTransformPoint, IDENTITY_POSE, type Pose } from '@velmora/core/objects/geometry/poses';
import { isAxisScaledObjectType } from '@velmora/core/objects/object-types';
import type { FramedObject } from '@velmora/core/objects/records/object-record';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { onChord } from './moves.ts';

export interface MotionPathHandle {
  readonly objectId: string;
  /** The one that ends the move. */
  readonly keyframeId: string;
  /** Where the anchor point starts and ends, before anything carries the object along. */
  readonly from: Point;
  readonly to: Point;
  /** Null for a straight move. */
  readonly geometry: string | null;
  readonly orient: boolean;
  /** What puts those places on the slide. */
  readonly carried: Pose;
}

/**
 * The move that the playhead is on, or the last one before it. Nothing for an object that the step doesn't move, or that
 * jumps there.
 *
 * @param playhead absent for the end of the step
 */
export function motionPathHandle(
  plan: AnimationScene,
  stepId: string,
  playhead: number | undefined,
  objectId: string,
): MotionPathHandle | undefined {
  const { context, actions } = plan;
  const slide = heldTogether(plan, objectId);
  const moment = keyTimeInStep(slide, stepId, playhead, actions);
  const move = moment && moveAt({ ...plan.animation, objects: plan.objects }, stepId, moment.time, objectId);
  if (!move) return undefined;
  const values = samplingContext(context, actions);
  const sampleAt = (time: number) => heldSample(slide, { stepId, time }, values);
  const [start, end] = [sampleAt(move.start), sampleAt(move.time)];
  const [from, reached] = [anchorOf(start, objectId), anchorOf(end, objectId)];
  const place = placeAtMoment(sampleAt(moment.scope.time), objectId);
  if (!from || !reached || !place) return undefined;

  const position = { x: move.to.x ?? reached.corner.x, y: move.to.y ?? reached.corner.y };
  const to = { x: position.x + reached.offset.x, y: position.y + reached.offset.y };
  const { path } = move;
  return {
    objectId,
    keyframeId: move.keyframeId,
    from: { x: from.corner.x + from.offset.x, y: from.corner.y + from.offset.y },
    to,
    geometry: path?.geometry ?? null,
    orient: path?.orient ?? false,
    carried: chainedPose([{ ...IDENTITY_POSE, ...place.translation }, ...place.carrying]),
  };
}

/** The way on the slide, as contours. */
export function motionPathOnSlide({ from, to, carried, geometry }: MotionPathHandle): readonly PathContour[] {
  const contours = pathGeometryContours(geometry ?? STRAIGHT);
  return mappedContours(contours, (point) => groupTransformPoint(carried, onChord({ from, to }, point)));
}

const STRAIGHT = 'M0 0 L1 0';

/** The object with all that its groups are as large as: nothing else matters for its place, and slides are large. */
function heldTogether({ objects, animation }: AnimationScene, objectId: string): HeldSlide {
  const hierarchy = slideHierarchy({ objects });
  const top = hierarchy.ancestorChain(objectId).at(-1)?.id ?? objectId;
  const members = new Set([top, ...hierarchy.subtree(top).map(({ id }) => id)]);
  const { steps, initial } = animation;
  return {
    objects: objects.filter(({ id }) => members.has(id)),
    steps: steps.map(({ cues: _cues, effects: _effects, ...step }) => {
      return { ...step, curves: step.curves.filter(({ target }) => members.has(target.objectId)) };
    }),
    ...(initial && { initial }),
  };
}

interface Move {
  readonly keyframeId: string;
  readonly start: number;
  readonly time: number;
  /** Without an axis that stands still. */
  readonly to: { readonly x: number | undefined; readonly y: number | undefined };
  readonly path?: AnimationKeyframe['path'];
}

function moveAt(
  slide: Parameters<typeof stepEditForm>[0],
  stepId: string,
  playhead: number,
  objectId: string,
): Move | undefined {
  const step = stepEditForm(slide, stepId);
  const curveOf = (parameter: string) => step && stepCurve(step, { objectId, parameter });
  const point = curveOf('frame.position');
  const curves = point ? [point] : [curveOf('frame.x'), curveOf('frame.y')].filter((curve) => curve !== undefined);
  const ends = curves.map(effectivePresentationAnimationKeyframes);
  const times = [...new Set(ends.flat().map(({ time }) => time))].filter((time) => time > 0).sort((a, b) => a - b);
  const time = times.find((each) => each >= playhead) ?? times.at(-1);
  if (time === undefined) return undefined;

  const moves = ends.map((keyframes) => {
    const place = keyframes.findIndex((keyframe) => keyframe.time === time);
    const keyframe = keyframes[place];
    return keyframe && { keyframe, start: keyframeMoveStart(keyframe, keyframes[place - 1]?.time ?? 0) };
  });
  const [lead] = moves.filter((move) => move !== undefined);
  if (!lead || lead.keyframe.interpolation === 'hold') return undefined;
  const headingOf = ({ interrupted, value }: AnimationKeyframe) => (interrupted ?? { value }).value;
  const heading = headingOf(lead.keyframe);
  const axisAt = (place: number) => {
    const move = moves[curves.findIndex(({ target }) => target.parameter === `frame.${'xy'[place]}`)];
    return move && (headingOf(move.keyframe) as number);
  };
  const to = isRecord(heading) ? (heading as unknown as Point) : { x: axisAt(0), y: axisAt(1) };
  const { id: keyframeId, path } = lead.keyframe;
  return { keyframeId, start: lead.start, time, to, ...(presentationAnimationPathPlays(lead.keyframe) && { path }) };
}

/** The corner of the object's frame, and from there its anchor point. Lines and groups have none. */
function anchorOf(
  { parameterObjects }: SlideSample,
  objectId: string,
): { readonly corner: Point; readonly offset: Point } | undefined {
  const object = parameterObjects.find(({ id }) => id === objectId);
  if (!object || !isAxisScaledObjectType(object.type)) return undefined;
  const { frame } = object as FramedObject;
  const anchor = objectAnchorPoint(object as FramedObject);
  return { corner: frame, offset: { x: anchor.x * frame.width, y: anchor.y * frame.height } };
}
