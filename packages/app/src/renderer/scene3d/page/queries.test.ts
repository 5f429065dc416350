/*
 * Puts SceneQueries to work without drawing anything: each test hands it a bare record of a frame,
 * a camera and one three.js object, with a stub for the renderer. As nothing renders, the world
 * matrices of what was moved or turned are brought up to date by hand before the questions are
 * asked.
 */
import type { Rect } from '@velmora/core/base/paths/contours';
import { Group, Mesh, PerspectiveCamera, SphereGeometry, Vector3 } from 'three';
import { expect, test } from 'vitest';
import type { PlacedScene } from '../scene/placer.ts';
import { SceneQueries } from './queries.ts';

test('the edges of what is round are looked for in a region that holds all of it', () => {
  const frame = { width: 480, height: 270 };
  const camera = new PerspectiveCamera(40, frame.width / frame.height);
  camera.position.z = 5;
  camera.updateMatrixWorld();
  const object = new Mesh(new SphereGeometry(1, 14, 10));
  const placed = { frame, camera, objects: [{ node: { id: 'ball', type: 'model' }, object }] };
  const regions: Rect[] = [];
  // What counts is the region that edgesOf asks for, so the mask handed back holds no pixels.
  const maskOf = (_placed: unknown, _object: unknown, region: Rect) => {
    regions.push(region);
    return { width: 0, height: 0, covered: new Uint8Array() };
  };
  new SceneQueries(() => placed as unknown as PlacedScene, { maskOf }).edgesOf('ball');
  const corners = object.geometry.getAttribute('position');
  const across = Array.from({ length: corners.count }, (_, at) => {
    const { x } = new Vector3().fromBufferAttribute(corners, at).project(camera);
    return ((x + 1) / 2) * frame.width;
  });
  const [{ x, width }] = regions as [Rect];
  expect(Math.min(...across)).toBeGreaterThan(x);
  expect(Math.max(...across)).toBeLessThan(x + width);
});

test('a 3D text that is turned away from the camera is nearer on one side', () => {
  const frame = { width: 200, height: 200 };
  const camera = new PerspectiveCamera(90, 1);
  camera.position.z = 4;
  camera.updateMatrixWorld();
  const object = new Group();
  object.rotation.y = Math.PI / 4;
  object.updateMatrixWorld();
  const placed = { frame, camera, objects: [{ node: { id: 'word', type: 'text-model' }, object }] };
  const queries = new SceneQueries(() => placed as unknown as PlacedScene, { maskOf: () => null! });
  // After the turn the plane is x + z = 0. At x = 60 the ray runs along (-0.4, 0, -1) and meets it
  // after about 3.1; at 140 it takes about 7.2.
  const [left = 0, middle = 0, right = 0] = [60, 100, 140].map((x) => queries.textDistance('word', { x, y: 100 }));
  expect(middle).toBeCloseTo(4);
  expect(left).toBeLessThan(middle);
  expect(right).toBeGreaterThan(middle);
});
