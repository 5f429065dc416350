/*
 * Places lights before a default camera on a 1920 by 1080 slide and checks where their icons and
 * outlines come out. Points in space count y upward and points on the slide downward, so a height
 * of 200 is expected at 880.
 */
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import type { LightRecord } from '@velmora/core/scene/types';
import { expect, test } from 'vitest';
import { lightIconPlacements } from './light-icons.ts';
import { lightOutlines } from './light-outlines.ts';
import { spaceView } from './manipulator/view.ts';

const SIZE = { width: 1920, height: 1080 };
const view = spaceView(SIZE, resolveSlideCamera(SIZE), 1);
const light = (
  lightType: LightRecord['lightType'],
  x: number,
  y: number,
  z: number,
  more: Partial<LightRecord> = {},
) => {
  const position = { x, y, z };
  return { id: 'sun', lightType, color: '#fff', intensity: 1, castShadow: false, radius: 0, position, ...more };
};

test('a light in sight has its icon there, others wait at the edge', () => {
  const target = { x: 300, y: 200, z: 0 };
  const placed = (one: LightRecord) => lightIconPlacements([one], view, 20)[0]!;
  expect(placed(light('spot', 960, 540, 0, { target }))).toMatchObject({
    at: { x: 960, y: 540 },
    aimTo: { x: 300, y: 880 },
  });
  // The target is straight behind the light as the camera sees it, so both fall on one point.
  const itself = placed(light('spot', 960, 540, 0, { target: { x: 960, y: 540, z: -100 } }));
  expect(itself.aimTo).toBeUndefined();
  expect(placed(light('point', 960, 5000, 0))).toMatchObject({ at: { x: 960, y: 20 }, pinned: { behind: false } });
  // Far behind the camera there is no projection; the sideways share alone sends the icon right,
  // to 1920 - 20.
  expect(placed(light('point', 5000, 540, 9e4))).toMatchObject({ at: { x: 1900, y: 540 }, pinned: { behind: true } });
});

test('the reach of a spot light never runs through the camera, and has an inner ring only with a soft edge', () => {
  const cone = (falloffAngle: number, z: number) =>
    lightOutlines(light('spot', 960, 540, 0, { coneAngle: 90, falloffAngle, target: { x: 3000, y: 540, z } }), view)!;
  // Half of 90 is 45, so the inner angles are 45, 0 and 35, and just the last makes a ring of its
  // own.
  expect([cone(0, 0), cone(45, 0), cone(10, 0)].map(({ dashed }) => dashed.length)).toEqual([0, 0, 1]);
  const [whole] = cone(0, 0).outlines;
  expect(whole!.at(-1)).toEqual(whole![0]);
  // With the target at the camera's depth, part of the base is behind it. What remains is one open
  // run, whose ends differ.
  const cut = cone(0, view.eye[2]).outlines;
  expect(cut.length).toBe(1);
  expect(cut[0]!.at(-1)).not.toEqual(cut[0]![0]);
  expect(lightOutlines(light('point', 0, 0, 0), view)).toBeUndefined();
});
