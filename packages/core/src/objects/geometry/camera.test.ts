/*
 * Checks where the slide's camera stands, what point it looks at, and how a partial change to an
 * inherited 3D object is completed or refused. The expected numbers follow from film 36 long laid
 * along the longer side of the slide.
 */
import { expect, test } from 'vitest';
import { cameraTarget, resolveSlideCamera, spaceOverrideChanges, type SpaceObject } from './camera.ts';

const size = { width: 1920, height: 1080 };

test('stands where the slide fills the picture', () => {
  expect(resolveSlideCamera(size).position).toEqual({ x: 960, y: 540, z: (1920 * 50) / 36 });
  expect(resolveSlideCamera(size, { position: { z: 99 } }).position).toEqual({ x: 960, y: 540, z: 99 });
  // The longer side is now the height, so the distance is 1920 * 36 / 36 = 1920. The shift lowers
  // the camera from 960 to 860.
  const portrait = resolveSlideCamera({ width: 1080, height: 1920 }, { focalLength: 36, lensShift: 100 });
  expect(portrait.position).toEqual({ x: 540, y: 860, z: 1920 });
});

test('looks at the middle of the slide, with any lens', () => {
  for (const camera of [{}, { focalLength: 20, lensShift: 200 }]) {
    const { x, y, z } = cameraTarget(size, camera);
    // Adding 0 turns -0 into 0, which `toEqual` tells apart.
    expect([x, y, z].map((each) => Math.round(each * 1e6) / 1e6 + 0)).toEqual([960, 540, 0]);
  }
  const pointOfInterest = { x: 1, y: 2, z: 3 };
  expect(cameraTarget(size, { pointOfInterest, rotation: { x: 0, y: 90, z: 0 } })).toEqual(pointOfInterest);
  // Turned to look along -x, the camera takes its own distance from the slide, 100, as its reach.
  const aside = cameraTarget(size, { position: { x: 0, y: 0, z: 100 }, rotation: { x: 0, y: 90, z: 0 } });
  expect(aside.x).toBeCloseTo(-100); // it never meets the slide
});

test('completes what a slide changes of an inherited object', () => {
  const model: SpaceObject = { id: 'm', type: 'model', position: { x: 1, y: 2, z: 3 }, scale: { x: 2, y: 1, z: 1 } };
  const change = (object: SpaceObject, override: object) =>
    spaceOverrideChanges(object, override as Record<string, unknown>, ['overrides', object.id]);
  // `{ x: 1 }` joins the inherited y and z of 1 to a whole scale, which becomes null.
  expect(change(model, { position: { y: 5 }, rotation: { x: 0, y: 0, z: 0 }, scale: { x: 1 } })).toEqual({
    position: { x: 1, y: 5, z: 3 },
    rotation: null,
    scale: null,
  });
  const floor: SpaceObject = { id: 'f', type: 'floor', position: { y: 0 } };
  expect(change(floor, { position: { y: -4 } })).toEqual({ position: { y: -4 } });
  expect(() => change(floor, { rotation: { x: 1, y: 0, z: 0 } })).toThrow('a floor moves only up and down');
  const catcher: SpaceObject = { id: 'c', type: 'shadow-catcher', position: { x: 0, y: 0, z: 0 }, width: 1, height: 1 };
  // A scale on a shadow catcher is dropped without an error.
  expect(change(catcher, { width: 50, scale: { x: 2 } })).toEqual({ width: 50 });
  expect(() => change(catcher, { height: -1 })).toThrow();
});
