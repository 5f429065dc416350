/*
 * Pins down the CSS that hides what a wipe hasn't reached. Single boxes go through one helper with
 * a fixed frame and area, so expected pixels can be worked out by hand; groups are matched by
 * pattern, on screen and on paper.
 */
import { expect, test } from 'vitest';
import type { Wipe } from '../objects/records/property-values.ts';
import { groupWrapper } from './groups.ts';
import { madeScene } from './made-scenes.ts';
import { wipePaint } from './wipes.ts';

const AREA = { width: 1000, height: 500 };
/**
 * Spans x 100 to 300 around the centre (200, 150), so a hard edge halfway across lies at 200px.
 */
const FRAME = { x: 100, y: 100, width: 200, height: 100 };
const painted = (wipe: Partial<Wipe>, print = false, placed = {}) =>
  wipePaint({ progress: 0.5, angle: 90, feather: 0, ...wipe }, { frame: FRAME, rotation: 0, ...placed }, AREA, print);

// Stops count from where the gradient line enters the area, not from the box. Doubled about its
// centre, the box spans 0 to 400: a quarter ends at 100px. Turned by 180 degrees, the line begins
// at x 1000, so the edge at 200 reads 800px.
test.each([
  ['from left to right', painted({}), { 'mask-image': 'linear-gradient(90deg,#000 200px,transparent 200px)' }],
  [
    'the feather passes through whole',
    painted({ feather: 40 }),
    { 'mask-image': 'linear-gradient(90deg,#000 180px,transparent 220px)' },
  ],
  [
    'an object drawn twice as large',
    painted({ progress: 0.25 }, false, { scale: { x: 2, y: 2 } }),
    { 'mask-image': 'linear-gradient(90deg,#000 100px,transparent 100px)' },
  ],
  [
    'an object that is turned',
    painted({}, false, { rotation: 180 }),
    { 'mask-image': 'linear-gradient(-90deg,#000 800px,transparent 800px)' },
  ],
  ['nothing shows yet', painted({ progress: 0 }), { 'clip-path': 'inset(100%)' }],
  ['everything shows', painted({ progress: 1 }), undefined],
  [
    'a hard edge on paper',
    painted({}, true),
    { 'clip-path': 'polygon(200px 1750px,200px -1250px,-1500px -1250px,-1500px 1750px)' },
  ],
])('%s', (_, declarations, expected) => {
  expect(declarations).toEqual(expected);
});

test('on paper a soft edge is a gradient of its own length, which readers draw in enough steps', () => {
  const mask = decodeURIComponent(String(painted({ feather: 40 }, true)!['mask-image']));
  expect(mask).toMatch(/<linearGradient [^>]*x1="180" y1="250" x2="220" y2="250"/);
});

// The outline takes the `clip-path`, so the edge is expected as a gradient mask even on paper.
test.each([
  [0, /clip-path:inset\(100%\)/],
  [0.5, /clip-path:path\(.*mask-image:linear-gradient/],
])('a group with an outline of its own is wiped within it, here to %d', (progress, expected) => {
  const clip = [{ closed: true, points: [] }] as never;
  const wipe = { wipe: { progress, angle: 90, feather: 0 }, box: FRAME };
  for (const print of [false, true]) {
    expect(groupWrapper({ id: 'group', opacity: 1, clip, wipe }, madeScene([]), print).open).toMatch(expected);
  }
});
