/*
 * Runs repeaters on small slides, mostly through restingObjects, and compares the ids, places and
 * opacities of the copies that come out. The later tests ask beforehand: repeaterProblem tells why
 * an object can't be repeated, and slideRepeaters which repeaters have to go without copies
 * because the slide is full.
 */
import { expect, test } from 'vitest';
import { authoredId } from '../derived-ids.ts';
import { ObjectHierarchy } from '../hierarchy.ts';
import type { ObjectRecord } from '../records/object-record.ts';
import type { Frame, Repeater } from '../records/property-values.ts';
import { slideRepeaters } from './derived-limit.ts';
import { repeaterProblem } from './repeaters.ts';
import { restingObjects } from './resting-objects.ts';

/**
 * With these defaults each copy lies exactly on its object, so a test names only the settings
 * whose effect it measures. The number of copies includes the object itself.
 */
const repeater = (more: Partial<Repeater>): Repeater => ({
  copies: 3,
  position: { x: 0, y: 0 },
  rotation: 0,
  scale: 1,
  anchorPoint: { x: 0.5, y: 0.5 },
  stagger: 0,
  staggerRandomness: 0,
  endOpacity: 1,
  positionRandomness: 0,
  rotationRandomness: 0,
  scaleRandomness: 0,
  seed: 0,
  ...more,
});

type Made = ObjectRecord & {
  readonly frame: Frame;
  readonly rotation?: number;
  readonly opacity?: number;
  readonly original?: string;
  readonly text?: string;
};
const shape = (id: string, more: object = {}) =>
  ({ id, type: 'shape', shapeType: 'rectangle', frame: { x: 0, y: 0, width: 100, height: 50 }, ...more }) as Made;
const group = (id: string, more: object = {}) => ({ id, type: 'group', ...more }) as Made;
const atRest = (...objects: Made[]) => restingObjects(objects) as Made[];

test('copies stand further and further, and fade towards the last', () => {
  // Opacity falls evenly over the two further copies: 1 - 1/2 = 0.5, then 1 - 2/2 = 0. The object
  // itself keeps its record, without any opacity.
  const objects = [shape('bar', { repeater: repeater({ position: { x: 120, y: 0 }, endOpacity: 0 }) }), shape('other')];
  const copies = atRest(...objects);
  expect(copies.map(({ id, frame, opacity }) => [id, frame.x, opacity])).toEqual([
    ['bar', 0, undefined],
    ['bar~1', 120, 0.5],
    ['bar~2', 240, 0],
    ['other', 0, undefined],
  ]);
  expect(copies[2]).toMatchObject({ original: 'bar' });
  expect(copies[2]).not.toHaveProperty('repeater');
});

test('copies turn about the anchor point, which may lie far outside', () => {
  // The anchor lies at 0.5 * 100 = 50 and 2 * 50 = 100, which is 75 below the middle of the petal.
  // The middles therefore go round 50, 100 at that distance.
  const ring = repeater({ copies: 4, rotation: 90, anchorPoint: { x: 0.5, y: 2 } });
  // Compares middles, since the frame itself isn't turned, and rounds away what sine and cosine
  // leave over.
  const places = atRest(shape('petal', { repeater: ring })).map(({ frame, rotation = 0 }) => [
    Math.round(frame.x + 50),
    Math.round(frame.y + 25),
    rotation,
  ]);
  expect(places).toEqual([
    [50, 25, 0],
    [125, 100, 90],
    [50, 175, 180],
    [-25, 100, 270],
  ]);
});

test('a repeated group holds the copies of what is in it, and lines stay with their copies', () => {
  const line = {
    id: 'line',
    type: 'line',
    parent: 'row',
    start: { object: 'dot', side: 'auto' },
    end: { x: 9, y: 9 },
  } as Made;
  const copies = atRest(
    group('row', { repeater: repeater({ copies: 2, position: { x: 0, y: 100 } }) }),
    shape('dot', { parent: 'row', repeater: repeater({ copies: 2, position: { x: 200, y: 0 } }) }),
    line,
  );
  // The inner repeater is done first, then the group is copied whole. So a copy of a copy carries
  // both suffixes, the inner one in front.
  expect(copies.map(({ id }) => id)).toEqual([
    'row',
    'dot',
    'dot~1',
    'line',
    'row~1',
    'dot~row~1',
    'dot~1~row~1',
    'line~row~1',
  ]);
  // The inner step gives x = 200 and the outer one y = 100. The original is still the authored
  // dot, not dot~1.
  expect(copies[6]).toMatchObject({ parent: 'row~1', original: 'dot', frame: { x: 200, y: 100 } });
  // An attached end follows the renamed dot of its own copy, while a free end is moved by the step
  // of the group.
  expect(copies[7]).toMatchObject({ start: { object: 'dot~row~1' }, end: { x: 9, y: 109 } });
  expect(copies.map(authoredId)).toEqual(['row', 'dot', 'dot', 'line', 'row', 'dot', 'dot', 'line']);
});

test('copies too small to be drawn are left out', () => {
  // The shorter side of 50 shrinks tenfold each time. The seventh copy is still 0.000005 high, the
  // next falls below the least size, and the object itself makes eight.
  expect(atRest(shape('bar', { repeater: repeater({ copies: 100, scale: 0.1 }) }))).toHaveLength(8);
});

test('the same seed scatters copies alike', () => {
  const scattered = (seed: number) =>
    atRest(shape('bar', { repeater: repeater({ positionRandomness: 50, seed }) })).map(({ frame }) => frame.x);
  expect(scattered(1)).toEqual(scattered(1));
  expect(scattered(1)).not.toEqual(scattered(2));
  // The distance is 50 times the root of a fraction below 1, so no copy gets further than 50 from
  // x = 0.
  expect(scattered(1).every((x) => Math.abs(x) <= 50)).toBe(true);
});

test.each([
  ['lost', 'scene.not-on-slide'],
  ['label', 'repeater.shape-text'],
  ['title', 'repeater.type'],
  ['tied', 'repeater.line-outside'],
  ['worded', 'repeater.member'],
  ['row', undefined],
])('%s can be repeated, or it is told why not', (id, code) => {
  const line = (name: string, parent: string, object: string) =>
    ({ id: name, type: 'line', parent, start: { object, side: 'auto' }, end: { x: 0, y: 0 } }) as Made;
  // Nothing here is called lost. Line a hangs on label, outside its group, while line b stays with
  // dot inside row.
  const objects = [
    shape('label', { text: 'Words' }),
    { ...shape('title'), type: 'text', text: 'Words' } as Made,
    group('tied'),
    line('a', 'tied', 'label'),
    group('worded'),
    shape('inside', { parent: 'worded', text: 'Words' }),
    group('row'),
    shape('dot', { parent: 'row' }),
    line('b', 'row', 'dot'),
  ];
  expect(repeaterProblem(new ObjectHierarchy(objects), id)?.code).toBe(code);
});

test('a slide has room for so many copies, and small repeaters still get what is left', () => {
  const copies = (count: number) => ({ repeater: repeater({ copies: count }) });
  const text = '| | a |\n|-|-|\n| x | 1 |'; // a bar, its value and its name
  const chart = {
    ...shape('chart'),
    type: 'chart',
    chartType: 'column',
    legend: 'none',
    parent: 'charts',
    text,
  } as Made;
  const objects = [shape('a', copies(501)), shape('b', copies(21)), shape('c', copies(11))];
  // Further copies are what counts: 500 for a and 20 for b are too many together, but 500 and the
  // 10 of c fit. A repeater is left out whole, never cut short.
  expect(slideRepeaters(objects)).toMatchObject({ leftOut: [{ id: 'b' }], withheld: new Set(['b']) });
  expect(restingObjects(objects)).toHaveLength(3 + 500 + 10);
  // 511 and 1 further copies make 512, which still fits.
  expect(slideRepeaters([shape('a', copies(512)), shape('b', copies(2))]).leftOut).toHaveLength(0);
  // Each further copy of the group adds five objects.
  expect(slideRepeaters([group('charts', copies(103)), chart]).leftOut).toHaveLength(0);
  // One copy more makes 103 * 5 = 515 further objects instead of 510, and that is over the limit.
  expect(slideRepeaters([group('charts', copies(104)), chart]).leftOut).toHaveLength(1);
});
