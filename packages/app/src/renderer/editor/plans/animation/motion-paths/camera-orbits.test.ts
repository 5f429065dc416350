/*
 * Drags a camera with the orbit tool on a step of one second and checks the way it takes between
 * its keyframes. Each test makes a slide, sends it through one or more drags, and samples the
 * resolved camera at several times. A drag returns a new slide, so nested calls are successive
 * edits, the innermost first. The distance from the middle of the slide is compared with that of
 * the untouched camera, within tolerances, since the way need not be an exact circle.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { cameraDirections, resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import type { CameraObject } from '@velmora/core/objects/records/object-record';
import type { SpacePoint } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { cameraFollow, heldCamera } from '../../../geometry/manipulator/camera-moves.ts';
import { spaceView } from '../../../geometry/manipulator/view.ts';
import { madeSlide } from '../../made-slide.ts';
import { cameraOperation } from '../../space-writes.ts';
import { edited } from '../recording/recorded-edits.ts';

const size = { width: 1920, height: 1080 };
/**
 * Half of the size, on the plane of the slide: the point that the camera is expected to go around.
 */
const center = { x: 960, y: 540, z: 0 };

const cameraAt = (slide: ResolvedSlide, time: number) => {
  const { parameterObjects } = heldSample(slide, { stepId: 'step', time }, { size });
  return resolveSlideCamera(size, parameterObjects.find(({ id }) => id === 'camera') as CameraObject);
};

/** Drags the tool by so many pixels, at the end of the step unless a time is given. */
function orbit(slide: ResolvedSlide, x: number, y: number, time?: number): ResolvedSlide {
  // The time is left out when absent, yet 0 must get through: it places a drag at the start of the
  // step.
  const scope = { kind: 'step', stepId: 'step', ...(time !== undefined && { time }) } as const;
  return edited(slide, scope, (seen) => {
    const camera = seen.objects.find(({ id }) => id === 'camera') as CameraObject;
    const drawn = resolveSlideCamera(size, camera);
    // The drag starts at the origin, so the point passed to follow is the whole distance dragged.
    const follow = cameraFollow('orbit', heldCamera(size, drawn, camera), spaceView(size, drawn, 1), { x: 0, y: 0 });
    return cameraOperation(seen, follow({ x, y }), size);
  }).slide;
}

test.each([
  ['that looks ahead', {}, 300],
  ['that is turned by a quaternion', { rotationMode: 'quaternion' }, 150],
  ['with a point of interest', { pointOfInterest: center }, 150],
])('a camera %s goes around what it looks at', (_, settings, further) => {
  const still = madeSlide(
    [{ id: 'camera', type: 'camera', ...settings }],
    [{ id: 'step', minDuration: 1, curves: [] }],
  );
  // The end is keyed before the start, and the last drag adds a place between them. That one must
  // not change where the camera arrives.
  const round = orbit(orbit(still, 250, 0), further, 0);
  const slide = orbit(round, 30, 20, 0.5);
  expect(cameraAt(slide, 1)).toEqual(cameraAt(round, 1));
  const distance = ({ x, y, z }: SpacePoint) => Math.hypot(x - center.x, y - center.y, z - center.z);
  const whole = distance(cameraAt(still, 0).position);
  for (const time of [0.2, 0.4, 0.5, 0.6, 0.8, 1]) {
    const { position, rotation, target } = cameraAt(slide, time);
    // One digit allows a deviation of less than 0.05, so five percent of the distance.
    expect(distance(position) / whole).toBeCloseTo(1, 1);
    // With a point of interest the view follows from the target, so the rotation isn't checked.
    if (target) continue;
    const { forward } = cameraDirections(rotation);
    // The way to the center measured along the view, on the ground only. It comes near the whole
    // distance only if the camera faces the center.
    const ahead = forward[0] * (center.x - position.x) + forward[2] * (center.z - position.z);
    expect(ahead / whole).toBeCloseTo(1, 1);
  }
});

test('a camera that is dragged more than half way round goes that way, and not the shorter one', () => {
  const still = madeSlide([{ id: 'camera', type: 'camera' }], [{ id: 'step', minDuration: 1, curves: [] }]);
  // Halfway at -120 degrees means -240 in all, or -0.4 degrees per pixel. The shorter way would be
  // 120 degrees the other way and pass 60 here.
  const { position, rotation } = cameraAt(orbit(still, 600, 0), 0.5);
  expect(rotation!.y).toBeCloseTo(-120, 0);
  expect(Math.atan2(position.x - center.x, position.z) / (Math.PI / 180)).toBeCloseTo(-120, 0);
});

test('a camera that is turned on its way to where it stands goes around there and back', () => {
  const still = madeSlide([{ id: 'camera', type: 'camera' }], [{ id: 'step', minDuration: 1, curves: [] }]);
  // The first two drags cancel out but leave keyframes at the end, where the camera stands as at
  // the start. The third takes it 160 degrees round in between; a straight line there could come
  // as near as cos 80°, about 0.17 of the distance.
  const slide = orbit(orbit(orbit(still, 30, 0), -30, 0), 400, 0, 0.5);
  for (const time of [0.25, 0.75]) {
    const { x, z } = cameraAt(slide, time).position;
    // A precision of -1 allows less than 5 units of deviation.
    expect(Math.hypot(x - center.x, z)).toBeCloseTo(cameraAt(still, 0).position.z, -1);
  }
});

test.each([
  [0, 120],
  [0, 250], // over the top
  [100, 120],
  [60, -150],
])('a camera that is dragged up or down keeps its distance and looks there: %d, %d', (x, y) => {
  const still = madeSlide([{ id: 'camera', type: 'camera' }], [{ id: 'step', minDuration: 1, curves: [] }]);
  // The sideways drag goes first, so the vertical one starts from a camera already turned; both
  // write to the end of the step.
  const slide = orbit(orbit(still, x, 0), 0, y);
  const whole = cameraAt(still, 0).position.z;
  for (const time of [0.2, 0.35, 0.5, 0.65, 0.8, 1]) {
    const { position, rotation } = cameraAt(slide, time);
    const { forward } = cameraDirections(rotation);
    const way = [center.x - position.x, center.y - position.y, center.z - position.z];
    // Divided by the length of the way, this is the cosine of the angle between view and center:
    // above 0.995 means less than about 6 degrees off.
    const ahead = way.reduce((sum, part, at) => sum + part * forward[at]!, 0);
    expect(Math.abs(Math.hypot(...way) / whole - 1)).toBeLessThan(0.08);
    expect(ahead / Math.hypot(...way)).toBeGreaterThan(0.995);
  }
});

test('a camera goes around on its way to a place above, which its axes reach apart', () => {
  const still = madeSlide([{ id: 'camera', type: 'camera' }], [{ id: 'step', minDuration: 1, curves: [] }]);
  // The upward drag keys the end, the sideways one the middle, so the times below test the way on
  // both sides of 0.5.
  const slide = orbit(orbit(still, 0, 120), 200, 0, 0.5);
  const whole = cameraAt(still, 0).position.z;
  for (const time of [0.1, 0.25, 0.4, 0.6, 0.75, 0.9]) {
    const { x, y, z } = cameraAt(slide, time).position;
    expect(Math.abs(Math.hypot(x - center.x, y - center.y, z) / whole - 1), `${time}`).toBeLessThan(0.08);
  }
});

test('a camera that is dragged all the way round sees it from every side', () => {
  const still = madeSlide([{ id: 'camera', type: 'camera' }], [{ id: 'step', minDuration: 1, curves: [] }]);
  // At -0.4 degrees per pixel this is one full turn. Start and end are the same place, so only the
  // turned angle can tell that there is a way at all.
  const slide = orbit(still, 900, 0);
  const whole = cameraAt(still, 0).position.z;
  for (const time of [0.1, 0.3, 0.5, 0.7, 0.9]) {
    const { position, rotation } = cameraAt(slide, time);
    const { forward } = cameraDirections(rotation);
    // Going the whole distance along the view must lead back to the center, here to within 50
    // units.
    expect(position.x + forward[0] * whole, `${time}`).toBeCloseTo(center.x, -2);
    expect(position.z + forward[2] * whole, `${time}`).toBeCloseTo(center.z, -2);
  }
  // The full turn stays in the angle: reduced to 0, it would leave nothing to turn through.
  expect(cameraAt(slide, 1).rotation!.y).toBeCloseTo(-360, 3);
});
