/*
 * Pins where a line meets a 3D text that is tilted out of the slide. One case compares the line's
 * moved end with a plane from another function, the other sends a point through `picture` and back
 * through `under` of one plane. Both share the slide size and the text.
 */
import { expect, test } from 'vitest';
import { resolveSlideCamera } from '../../objects/geometry/camera.ts';
import { resolveCanvasObjects } from '../../objects/geometry/canvas-objects.ts';
import { connectionPoint, type LineEndTarget } from '../../objects/geometry/line-ends.ts';
import { tiltedPlane } from '../../objects/geometry/tilted-planes.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import { linesOnTiltedTexts, tiltedTextView } from './tilted-texts.ts';

const size = { width: 1920, height: 1080 };
/**
 * The frame is centred at 660 + 600 / 2 = 960 and 390 + 300 / 2 = 540, the middle of the slide,
 * which the plane in the first test relies on.
 */
const text = {
  id: 'title',
  type: 'text',
  frame: { x: 660, y: 390, width: 600, height: 300 },
  model: { type: 'extrusion', depth: 0.2, bevel: 0 },
  tilt: { x: 20, y: 50 },
} as unknown as LineEndTarget;

test('lines end where the letters of a tilted text are seen', () => {
  const line = { id: 'line', type: 'line', start: { object: 'title', side: 'right' }, end: { x: 1800, y: 540 } };
  const objects = resolveCanvasObjects([text, line] as unknown as ObjectRecord[]);
  const camera = resolveSlideCamera(size);
  const [, seen] = linesOnTiltedTexts(objects, () => tiltedTextView(size, camera));
  // In the middle of the slide the camera sees it as a style sheet would tilt it.
  const plane = tiltedPlane({ origin: { x: 960, y: 540 }, rotationX: 20, rotationY: 50 }, camera.position.z);
  const { x, y } = plane.picture(connectionPoint(text, 'right'))!;
  // Without the tilt the right side would be at 660 + 600 = 1260, so this bound fails if the tilt
  // is ignored.
  expect(x).toBeLessThan(1200);
  expect(seen).toMatchObject({ start: { x: expect.closeTo(x), y: expect.closeTo(y) }, end: { x: 1800, y: 540 } });
});

test('what is seen at a place of a tilted text is found again, also by a camera that was moved', () => {
  const camera = resolveSlideCamera(size, {
    position: { x: 300, y: 900, z: 2000 },
    rotation: { x: -10, y: -20, z: 5 },
  });
  // The `z` of 200 takes the plane off the slide, so depth has to survive the round trip too.
  const plane = tiltedTextView(size, camera)({ ...text, z: 200 } as LineEndTarget)!;
  const { x, y } = plane.under(plane.picture({ x: 700, y: 400 })!)!;
  expect([x, y]).toEqual([expect.closeTo(700), expect.closeTo(400)]);
});
