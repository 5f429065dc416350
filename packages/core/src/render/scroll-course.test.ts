/*
 * Runs `scrollCourse` on pairs of slides whose cameras trail an object on a spring, and looks at
 * how much of the way is gone at given times. `slide` builds a scene with one click, and
 * `courseTo` always leaves the default one, so a test varies the next slide, the moment of leaving
 * or the transition.
 */
import { expect, test } from 'vitest';
import { NO_ACTIONS } from '../animation/steps/action-lengths.ts';
import type { AnimationScene } from './animation-scene.ts';
import { scrollCourse } from './scroll-course.ts';

const size = { width: 1920, height: 1080 };
const START = { stepId: null, time: 0 };
const scroll = { duration: 2, interpolation: 'linear' } as const;

/** A car drives 1000 to the right within a second, and the camera trails it. */
function slide({ target = 'car', axes = ['x'], response = 0.5 } = {}): AnimationScene {
  const follow = { id: 'follow', type: 'position', target, axes, relativeToTarget: true, strength: 1 };
  const curve = {
    target: { objectId: 'car', parameter: 'position.x' },
    keyframes: [{ id: 'k', time: 1, value: 1960 }],
  };
  return {
    objects: [
      ...['car', 'boat'].map((id) => ({ id, type: 'model', file: 'a.glb', position: { x: 960, y: 540, z: 0 } })),
      { id: 'camera', type: 'camera', constraints: [{ ...follow, spring: { dampingRatio: 0.5, response } }] },
    ],
    animation: { steps: [{ id: 'go', minDuration: 0, curves: [curve] }] },
    actions: NO_ACTIONS,
    context: { size, motionParagraphs: [] },
  } as unknown as AnimationScene;
}

const courseTo = (next: AnimationScene, moment: object = START, more: object = {}) =>
  scrollCourse({ ...scroll, ...more }, size, { scene: slide(), moment: { ...START, ...moment } }, next);

test('slides move with the camera where both cameras follow the same thing that way', () => {
  const { follows, partAt } = courseTo(slide());
  expect(follows).toBe(true);
  expect(partAt(0)).toBe(0);
  expect(partAt(0.25)).toBeGreaterThan(0.95);
  // Another target, another axis, and a scroll along y while the cameras trail along x: in none of
  // them is a spring shared. The course falls back to the linear interpolation, hence 0.25 at
  // 0.25.
  const others = [
    courseTo(slide({ target: 'boat' })),
    courseTo(slide({ axes: ['y'] })),
    courseTo(slide(), {}, { direction: 'up' }),
  ];
  for (const other of others) expect([other.follows, other.partAt(0.25)]).toEqual([false, 0.25]);
});

test('the slides are in their places at the end, however slow the spring is, and never go beyond', () => {
  // A response of 20 is cut to 2 × 0.53 = 1.06 seconds, while 0.1 and 1 stay as they are. The last
  // part is exactly 1 because `partAt` returns that from a progress of 1 on.
  for (const response of [0.1, 1, 20]) {
    const { partAt } = courseTo(slide({ response }), { stepId: 'go', time: 0.5, running: true });
    const parts = Array.from({ length: 101 }, (_, index) => partAt(index / 100));
    expect(parts).toEqual(parts.toSorted((a, b) => a - b));
    expect(parts[99]).toBeGreaterThan(0.999);
    expect(parts[100]).toBe(1);
  }
});

test('a camera that is left while it drives goes on as fast, unless it drives the other way', () => {
  const drives = { stepId: 'go', time: 0.8, running: true };
  // Only 0.002 of the 2 seconds have passed here, so the speed at the start decides how far the
  // slides are.
  const early = (...course: Parameters<typeof courseTo>) => courseTo(...course).partAt(0.001);
  const [rests, goesOn] = [early(slide()), early(slide(), drives)];
  expect(goesOn).toBeGreaterThan(rests * 2);
  // Scrolling against the drive makes the speed along the way negative. It is clamped to 0, the
  // same start as from rest.
  expect(early(slide(), drives, { direction: 'right' })).toBe(rests);
});
