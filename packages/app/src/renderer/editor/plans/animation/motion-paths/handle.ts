/** The way that a move takes over the slide, as the canvas shows it and lets it be bent. */
import { heldSample, type HeldSlide } from '@velmora/core/animation/edits/held-samples';
import { keyTimeInStep } from '@velmora/core/animation/edits/keyframe-placing';
import { placeAtMoment } from '@velmora/core/animation/edits/posed-objects';
import { stepCurve, stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type { AnimationKeyframe, AnimationTarget, PresentationStep } from '@velmora/core/animation/records';
import { presentationAnimationPathPlays } from '@velmora/core/animation/sampling/motion-paths';
import type { SlideSample } from '@velmora/core/animation/sampling/sample-slide';
import { type PointParameter, presentationPointComponents } from '@velmora/core/animation/targets';
import {
  effectivePresentationAnimationKeyframes,
  keyframeMoveStart,
} from '@velmora/core/animation/values/curve-keyframes';
import { pathContourSegments, type PathContour } from '@velmora/core/base/paths/contours';
import { pathContourPointAt, segmentPoint } from '@velmora/core/geometry/path-lengths';
import { objectAnchorPoint } from '@velmora/core/objects/geometry/anchors';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import { chainedPose, IDENTITY_POSE } from '@velmora/core/objects/geometry/poses';
import { CAMERA_ID, isAxisScaledObjectType } from '@velmora/core/objects/object-types';
import type { CameraObject, FramedObject } from '@velmora/core/objects/records/object-record';
import type { Axis, Point, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { SlideSize } from '@velmora/core/themes/records';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { spaceView } from '../../../geometry/manipulator/view.ts';
import { onChord } from './moves.ts';
import { contoursOnSlide, isDraggedOn, type PathPlane, planeToSlide } from './path-plane.ts';

export interface MotionPathHandle {
  readonly objectId: string;
  /** The one that ends the move. */
  readonly keyframeId: string;
  /** Where the object starts and ends, on the plane in which it moves. */
  readonly from: Point;
  readonly to: Point;
  /** Null for a straight move. */
  readonly geometry: string | null;
  readonly orient: boolean;
  /** What puts those places on the slide. */
  readonly plane: PathPlane;
}

/** Each can have paths. Where several move the object, the first one is shown. */
const MOVED_POINTS: readonly PointParameter[] = ['frame.position', 'translation', 'position.xyz'];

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
  const step = moment && stepEditForm({ ...plan.animation, objects: plan.objects }, stepId);
  if (!step) return undefined;
  const values = samplingContext(context, actions);
  const sampleAt = (time: number) => heldSample(slide, { stepId, time, ended: true }, values);
  for (const parameter of MOVED_POINTS) {
    const move = moveAt(step, moment.time, { objectId, parameter });
    const way = move && wayOf(move, [sampleAt(move.start), sampleAt(move.time)], { objectId, parameter });
    const plane = way && planeOf(way, sampleAt(moment.scope.time), { objectId, parameter }, context.size);
    if (!plane) continue;
    const { keyframeId, path } = move!;
    const [from, to] = way.map((place) => (parameter === 'position.xyz' ? { x: place.x, y: -place.z! } : flat(place)));
    if (Math.hypot(to!.x - from!.x, to!.y - from!.y) < LEAST_WAY) continue;
    return {
      objectId,
      keyframeId,
      from: from!,
      to: to!,
      geometry: path?.geometry ?? null,
      orient: path?.orient ?? false,
      plane,
    };
  }
  return undefined;
}

/** In units of the slide. An object that stays where it is has no way that could be bent. */
const LEAST_WAY = 1e-3;

const flat = ({ x, y }: Point): Point => ({ x, y });

/** The way on the slide, as contours. */
export function motionPathOnSlide(handle: MotionPathHandle): readonly PathContour[] {
  return contoursOnSlide(handle.plane, pathGeometryContours(handle.geometry ?? STRAIGHT), (point) =>
    onChord(handle, point),
  );
}

/** Of a single curve the place by which it was bent, which then stays below the pointer. Nothing where nobody could drag it. */
export function motionPathMiddle(handle: MotionPathHandle): Point | undefined {
  const [contour] = pathGeometryContours(handle.geometry ?? STRAIGHT);
  if (!contour || !isDraggedOn(handle.plane)) return undefined;
  const [only, another] = pathContourSegments(contour);
  const middle = only && !another ? segmentPoint(only, 0.5) : pathContourPointAt(contour, 0.5)?.point;
  return middle && planeToSlide(handle.plane, onChord(handle, middle), 0.5);
}

const STRAIGHT = 'M0 0 L1 0';

/** The object with all that its groups are as large as: nothing else matters for its place, and slides are large. */
function heldTogether({ objects, animation }: AnimationScene, objectId: string): HeldSlide {
  const hierarchy = slideHierarchy({ objects });
  const top = hierarchy.ancestorChain(objectId).at(-1)?.id ?? objectId;
  // What stands in space is seen through the camera.
  const members = new Set([top, ...hierarchy.subtree(top).map(({ id }) => id), CAMERA_ID]);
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
  readonly to: Partial<Readonly<Record<Axis, number>>>;
  readonly path?: AnimationKeyframe['path'];
}

interface MovedPoint extends AnimationTarget {
  readonly parameter: PointParameter;
}

function moveAt(step: PresentationStep, playhead: number, { objectId, parameter }: MovedPoint): Move | undefined {
  const point = stepCurve(step, { objectId, parameter });
  const axes = presentationPointComponents(parameter);
  const curves = point
    ? [point]
    : axes.flatMap((component) => stepCurve(step, { objectId, parameter: component.parameter }) ?? []);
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
  const to = point
    ? (headingOf(lead.keyframe) as unknown as Move['to'])
    : Object.fromEntries(
        curves.flatMap(({ target }, place) => {
          const { axis } = axes.find((component) => component.parameter === target.parameter)!;
          const move = moves[place];
          return move ? [[axis, headingOf(move.keyframe)]] : [];
        }),
      );
  const { id: keyframeId, path } = lead.keyframe;
  return { keyframeId, start: lead.start, time, to, ...(presentationAnimationPathPlays(lead.keyframe) && { path }) };
}

type Place = Point & Partial<SpacePoint>;

/** Where the object starts and ends, before anything carries it along. */
function wayOf(
  { to }: Move,
  [start, end]: readonly [SlideSample, SlideSample],
  { objectId, parameter }: MovedPoint,
): readonly [Place, Place] | undefined {
  const placeIn = (sample: SlideSample, heading: Move['to']): Place | undefined => {
    const base = baseOf(sample, objectId, parameter);
    return (
      base &&
      (Object.fromEntries(
        presentationPointComponents(parameter).map((component) => {
          const value = heading[component.axis] ?? sample.value({ objectId, parameter: component.parameter });
          return [component.axis, (base[component.axis] ?? 0) + (typeof value === 'number' ? value : 0)];
        }),
      ) as unknown as Place)
    );
  };
  const [from, reached] = [placeIn(start, {}), placeIn(end, to)];
  return from && reached && [from, reached];
}

/** What lies between the values of the point and the place of the object's anchor point. Nothing where it has none. */
function baseOf(sample: SlideSample, objectId: string, parameter: PointParameter): Partial<SpacePoint> | undefined {
  const object = sample.parameterObjects.find(({ id }) => id === objectId);
  if (parameter === 'position.xyz') return object && object.type !== 'camera' ? {} : undefined;
  if (object?.type === 'group') {
    return parameter === 'translation' ? sample.groupPoses.find(({ id }) => id === objectId)?.center : undefined;
  }
  if (!object || !isAxisScaledObjectType(object.type)) return undefined;
  const { frame } = object as FramedObject;
  const anchor = objectAnchorPoint(object as FramedObject);
  const offset = { x: anchor.x * frame.width, y: anchor.y * frame.height };
  return parameter === 'frame.position' ? offset : { x: frame.x + offset.x, y: frame.y + offset.y };
}

function planeOf(
  [from, to]: readonly [Place, Place],
  sample: SlideSample,
  { objectId, parameter }: MovedPoint,
  size: SlideSize,
): PathPlane | undefined {
  const place = placeAtMoment(sample, objectId);
  if (!place) return undefined;
  if (parameter === 'position.xyz') {
    // Whoever follows another object isn't where its own values say.
    if ('parent' in place.own && place.own.parent !== undefined) return undefined;
    const camera = sample.parameterObjects.find(({ type }) => type === 'camera') as CameraObject | undefined;
    return { view: spaceView(size, resolveSlideCamera(size, camera), 1), heights: [from.y, to.y] };
  }
  // A group carries everything in it, and here itself.
  const around = place.carrying.filter((pose) => !('id' in pose) || pose.id !== objectId || 'inverseOf' in pose);
  const moved = parameter === 'frame.position' ? [{ ...IDENTITY_POSE, ...place.translation }] : [];
  return { carried: chainedPose([...moved, ...around]) };
}
