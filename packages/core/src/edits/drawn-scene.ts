/**
 * Objects where an author sees them, at rest or at some moment of the animation, and the way back from there to what
 * their records hold.
 */
import type { SlideSample } from '../animation/sampling/sample-slide.ts';
import { Carried } from '../base/caches/carried.ts';
import { turnedPoint } from '../geometry/plane.ts';
import { resolveCanvasObjects } from '../objects/geometry/canvas-objects.ts';
import { restPlacement } from '../objects/geometry/group-poses.ts';
import { isLineEndTarget, type LineEndTarget, type LineTargets } from '../objects/geometry/line-ends.ts';
import { chainedPose, groupTransformPoint, invertedPose, type Pose } from '../objects/geometry/poses.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import type { Point } from '../objects/records/property-values.ts';

export interface DrawnScene {
  /** What lines can meet. */
  readonly targets: LineTargets;
  /** A place on the slide as the record of the object holds it. */
  point(id: string, point: Point): Point;
  /** The same for a way on the slide. */
  vector(id: string, vector: Point): Point;
}

const restScenes = new Carried<readonly ObjectRecord[], DrawnScene>();

export function sceneAtRest(objects: readonly ObjectRecord[]): DrawnScene {
  let scene = restScenes.get(objects);
  if (!scene) {
    const placement = restPlacement(objects);
    scene = {
      targets: lineTargets(placement.records),
      point: (id, point) => placement.point(id, point, true),
      vector: (id, vector) => placement.vector(id, vector, true),
    };
    restScenes.set(objects, scene);
  }
  return scene;
}

/** Nothing can be placed in a group that is scaled to nothing at the moment: there the objects count as at rest. */
export function sceneAtMoment(
  objects: readonly ObjectRecord[],
  sample: Pick<SlideSample, 'objects' | 'groupPoses'>,
): DrawnScene {
  const rest = sceneAtRest(objects);
  const poseOf = (id: string): Pose | undefined => {
    const poses = sample.groupPoses.filter(({ members }) => members.has(id));
    return poses.some(({ k }) => k === 0) ? undefined : invertedPose(chainedPose(poses));
  };
  return {
    targets: lineTargets(sample.objects),
    point(id, point) {
      const pose = poseOf(id);
      return pose ? groupTransformPoint(pose, point) : rest.point(id, point);
    },
    vector(id, vector) {
      const pose = poseOf(id);
      return pose ? turnedPoint({ x: vector.x * pose.k, y: vector.y * pose.k }, pose.angle) : rest.vector(id, vector);
    },
  };
}

function lineTargets(drawn: readonly ObjectRecord[]): LineTargets {
  const targets = resolveCanvasObjects(drawn).filter((object): object is LineEndTarget =>
    isLineEndTarget(object as ObjectRecord),
  );
  return new Map(targets.map((target) => [target.id, target]));
}
