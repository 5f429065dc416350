/**
 * 3D texts that are tilted out of the slide. The camera sees them elsewhere than their frames, and lines that hold on to
 * them end where they are seen.
 */
import { Carried } from '../../base/caches/carried.ts';
import { composeMatrix4, multiplyMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { multiplyQuaternions } from '../../base/numbers/quaternions.ts';
import { quaternionOfRotation } from '../../geometry/rotations.ts';
import {
  cameraPerspectiveOrigin,
  defaultCameraDistance,
  lensShiftSlope,
  resolveSlideCamera,
} from '../../objects/geometry/camera.ts';
import type { CanvasLine, CanvasObject } from '../../objects/geometry/canvas-objects.ts';
import {
  isLineEndTarget,
  lineEndsOnPlanes,
  sameLineEnds,
  type LineEndTarget,
  type TiltView,
} from '../../objects/geometry/line-ends.ts';
import { textTiltOf } from '../../objects/geometry/scaled-records.ts';
import type { TiltedPlane } from '../../objects/geometry/tilted-planes.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { Frame, Point } from '../../objects/records/property-values.ts';
import type { SceneCamera } from '../../scene/types.ts';
import { cameraViewMatrix, placedCamera, placeSpaceWithCamera } from './placed-camera.ts';
import { spacePlacing } from './placing-records.ts';

type Size = Pick<Frame, 'width' | 'height'>;

/** From a point of the slide to the one at which a tilt has it. A tilt turns as `rotateX() rotateY()` of CSS does. */
export function textTiltMatrix({ x, y, about }: NonNullable<ReturnType<typeof textTiltOf>>): Matrix4 {
  const turn = multiplyQuaternions(quaternionOfRotation({ x, y: 0, z: 0 }), quaternionOfRotation({ x: 0, y, z: 0 }));
  const around = composeMatrix4([about.x, about.y, 0], turn, [1, 1, 1]);
  return multiplyMatrix4(around, composeMatrix4([-about.x, -about.y, 0], [0, 0, 0, 1], [1, 1, 1]));
}

/** The planes of tilted 3D texts as the camera sees them. */
export function tiltedTextView(size: Size, camera: SceneCamera): TiltView {
  const { focalLength, lensShift } = camera;
  const view = cameraViewMatrix(camera, lensShiftSlope(size, focalLength, lensShift));
  const lens = { focal: defaultCameraDistance(size, focalLength), center: cameraPerspectiveOrigin(size, lensShift) };
  return (target) => {
    const tilt = target.type === 'text' ? textTiltOf(target) : undefined;
    if (!tilt || target.type !== 'text') return undefined;
    const inSpace = composeMatrix4([0, size.height, target.z ?? 0], [0, 0, 0, 1], [1, -1, 1]);
    return seenPlane(multiplyMatrix4(view, multiplyMatrix4(inSpace, textTiltMatrix(tilt))), lens);
  };
}

/** The same for the slide as it stands without its animation. */
export function restingTextView(objects: readonly ObjectRecord[], size: Size): TiltView {
  const record = objects.find((object) => object.type === 'camera');
  const camera = resolveSlideCamera(size, record);
  const solution = placeSpaceWithCamera(spacePlacing(objects).placing, size, camera, { record });
  return tiltedTextView(size, placedCamera(size, camera, solution));
}

/** @param toCamera from the plane, where z is 0, to a camera that looks along the negative z axis */
function seenPlane(
  toCamera: Matrix4,
  { focal, center }: { readonly focal: number; readonly center: Point },
): TiltedPlane {
  const [ax, ay, az, , bx, by, bz, , , , , , cx, cy, cz] = toCamera;
  return {
    picture({ x, y }) {
      const size = focal / -(az * x + bz * y + cz);
      if (!(size > 0 && Number.isFinite(size))) return undefined;
      return { x: center.x + (ax * x + bx * y + cx) * size, y: center.y - (ay * x + by * y + cy) * size };
    },
    under(point) {
      // The two equations of `picture`, solved for x and y.
      const [right, up] = [(point.x - center.x) / focal, (center.y - point.y) / focal];
      const [a, b, c] = [ax + right * az, bx + right * bz, cx + right * cz];
      const [d, e, f] = [ay + up * az, by + up * bz, cy + up * cz];
      const determinant = a * e - b * d;
      const [x, y] = [(b * f - c * e) / determinant, (c * d - a * f) / determinant];
      return Number.isFinite(x) && Number.isFinite(y) && az * x + bz * y + cz < 0 ? { x, y } : undefined;
    },
  };
}

const seenLines = new Carried<CanvasLine, CanvasLine>();

/**
 * The very same list when no line holds on to such a text.
 *
 * @param viewOf asked only for a slide that has one
 */
export function linesOnTiltedTexts<Item extends CanvasObject>(
  objects: readonly Item[],
  viewOf: () => TiltView,
): readonly Item[] {
  const isTilted = (object: CanvasObject) => object.type === 'text' && textTiltOf(object) !== undefined;
  const tilted = new Set(objects.flatMap((object) => (isTilted(object) ? [object.id] : [])));
  const holds = ({ startAnchor, endAnchor }: CanvasLine) =>
    [startAnchor, endAnchor].some((anchor) => anchor && tilted.has(anchor.object));
  if (tilted.size === 0 || !objects.some((object) => object.type === 'line' && holds(object))) return objects;

  const planeOf = viewOf();
  const targets = objects.filter((object): object is Item & LineEndTarget => isLineEndTarget(object as ObjectRecord));
  const byId = new Map(targets.map((target) => [target.id, target]));
  return objects.map((object) => {
    if (object.type !== 'line' || !holds(object)) return object;
    const line: CanvasLine = { ...object, ...lineEndsOnPlanes(object, object, byId, planeOf) };
    const last = seenLines.get(object);
    if (last && sameLineEnds(last, line)) return last as Item;
    seenLines.set(object, line);
    return line as Item;
  });
}
