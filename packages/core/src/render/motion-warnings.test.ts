/*
 * Feeds `motionWarnings` slides with one robot model and reads from each issue its code, its
 * object and its place. `warned` builds just the parts of a slide and a scene that these cases
 * need and casts them to the full types. One test runs two loops side by side, the other lets a
 * camera trail the robot on a spring. Each has a counterpart in which nothing is told.
 */
import { expect, test } from 'vitest';
import { NO_ACTIONS } from '../animation/steps/action-lengths.ts';
import type { ResolvedSlide } from '../scene/resolution-types.ts';
import type { SlideScene } from '../scene/types.ts';
import { motionWarnings } from './motion-warnings.ts';

const position = { x: 0, y: 0, z: 0 };
/**
 * Two keyframes, from value 0 at the start to value 1 at `seconds`: with 50 they stand at times 0
 * and 50.
 */
const move = (objectId: string, parameter: string, seconds: number) => ({
  target: { objectId, parameter },
  keyframes: [0, 1].map((value) => ({ id: `k${value}`, time: value * seconds, value })),
});
const spring = { id: 'trail', type: 'position', target: 'robot', axes: ['x'], relativeToTarget: true, strength: 1 };
const camera = (response: number) => {
  return { id: 'camera', type: 'camera', constraints: [{ ...spring, spring: { dampingRatio: 1, response } }] };
};

/**
 * With `drawn` false the slide keeps its robot but the scene has no node for it, and warnings
 * depend on the scene.
 */
function warned(steps: readonly object[], more: readonly object[] = [], drawn = true) {
  const objects = [{ id: 'robot', type: 'model', position }, ...more];
  const provenance = { objects: { camera: { level: 'slide' } } };
  const slide = { id: 'one', objects, steps, provenance } as unknown as ResolvedSlide;
  const nodes = drawn ? [{ id: 'robot', type: 'model' }] : [];
  const scene = { nodes, lights: [], width: 1920, height: 1080 } as unknown as SlideScene;
  return motionWarnings(slide, scene, () => NO_ACTIONS).map(({ code, objectId, at }) => [
    code,
    objectId,
    at?.join('.'),
  ]);
}

test('loops that never line up are told at each step that loops', () => {
  const loop = (id: string, seconds: number, parameter: string, more: object = {}) => {
    return { id, minDuration: 0, loopStart: 0, curves: [move('robot', parameter, seconds)], ...more };
  };
  // Loops of 50 and 59 seconds are together at their starts only after 50 × 59 = 2950 seconds,
  // while those of 2 and 3 seconds further down meet every 6.
  const steps = [loop('a', 50, 'position.x'), loop('b', 59, 'position.y', { start: 'with-previous' })];
  expect(warned(steps)).toEqual([
    ['loops-misaligned', 'robot', 'slides.one.steps.a.loop'],
    ['loops-misaligned', 'robot', 'slides.one.steps.b.loop'],
  ]);
  expect(warned(steps, [], false)).toEqual([]);
  expect(warned([loop('a', 2, 'position.x'), loop('b', 3, 'position.y', { start: 'with-previous' })])).toEqual([]);
});

test('a camera whose spring is too slow is told at the spring', () => {
  const steps = [{ id: 'a', minDuration: 0, curves: [move('robot', 'position.x', 1)] }];
  // The trail is the camera's only constraint, hence the 0 in the expected place.
  expect(warned(steps, [camera(60)])).toEqual([
    ['camera-spring-unsettled', 'camera', 'slides.one.objects.camera.constraints.0.spring.response'],
  ]);
  expect(warned(steps, [camera(0.5)])).toEqual([]);
});
