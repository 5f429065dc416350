/*
 * Checks what becomes of line ends that are attached to objects: they turn into fixed points when
 * their object leaves, and move over to the copies when a line is copied along with its objects.
 * The cases share two boxes and a line between them, and compare exact points wherever the
 * geometry is flat.
 */
import { expect, test } from 'vitest';
import type { LineObject, ObjectRecord } from '../objects/records/object-record.ts';
import { sceneAtRest } from './drawn-scene.ts';
import { copiedLineEnds, endsFreedByChange, freedLineEnds } from './line-ends.ts';

/**
 * `more` is spread last, so it can replace the type as well as add fields.
 */
function box(id: string, x: number, more: object = {}): ObjectRecord {
  return { id, type: 'shape', shapeType: 'rectangle', frame: { x, y: 0, width: 100, height: 100 }, ...more };
}
const line: LineObject = {
  id: 'line',
  type: 'line',
  start: { object: 'a', side: 'auto' },
  end: { object: 'b', side: 'auto' },
};
/**
 * The boxes span x 0 to 100 and 300 to 400, so the line runs from (100, 50) to (300, 50).
 */
const slide = [box('a', 0), box('b', 300), line];
const size = { width: 1920, height: 1080 };

test('only the end lets go whose object leaves', () => {
  const staying = new Set(['a', 'line']);
  expect([...freedLineEnds([line], sceneAtRest(slide), { staying })]).toEqual([['line', { end: { x: 300, y: 50 } }]]);
  expect([...endsFreedByChange([slide[0]!, line], () => slide, size)]).toEqual([['line', { end: { x: 300, y: 50 } }]]);
  // When no line loses an end, the earlier objects must not even be asked for; the callback would
  // fail the test.
  expect(endsFreedByChange(slide, () => expect.unreachable(), size).size).toBe(0);
});

test('a line that has lost a tilted 3D text ends where its letters were seen', () => {
  const letters = { model: { type: 'extrusion', depth: 0.2, bevel: 0 }, tilt: { x: 0, y: 60 } };
  const text = box('b', 300, { type: 'text', ...letters });
  // Flat, the box would give 300. Turned by 60 degrees, its half width of 50 shrinks to about 25,
  // which puts the edge near 350 − 25 = 325.
  const { end } = endsFreedByChange([slide[0]!, line], () => [slide[0]!, text, line], size).get('line')!;
  expect(end!.x).toBeGreaterThan(310);
  expect(end!.x).toBeLessThan(340);
});

test('the freed place is one of the line’s own record', () => {
  const group: ObjectRecord[] = [
    { id: 'o', type: 'group' },
    { id: 'g', type: 'group', parent: 'o' },
  ];
  // Takes (300, 50) in the scene to ((300 − 50) / 2, 50 / 2) = (125, 25) in the line's own record.
  const inverse = { x: 50, y: 0, rotation: 0, scale: 2 };
  const posed = [...group, slide[0]!, slide[1]!, { ...line, parent: 'g', parentInverse: inverse }];
  const lines = posed.filter((object) => object.type === 'line');
  const freed = freedLineEnds(lines, sceneAtRest(posed), { staying: new Set(['a']) });
  expect(freed.get('line')).toEqual({ end: { x: 125, y: 25 } });
});

test('a line is copied onto the copies, or away from what stays', () => {
  const offset = { x: 10, y: 20 };
  const copy = (...ids: string[]) => {
    const copiedIds = new Map(ids.map((id) => [id, `${id}-2`]));
    return copiedLineEnds(line, sceneAtRest(slide), { offset, copiedIds });
  };
  expect(copy('a', 'b')).toEqual({ start: { object: 'a-2', side: 'auto' }, end: { object: 'b-2', side: 'auto' } });
  // With no copies to attach to, both ends become points moved by the offset: (100 + 10, 50 + 20)
  // and (300 + 10, 50 + 20).
  expect(copy()).toEqual({ start: { x: 110, y: 70 }, end: { x: 310, y: 70 } });
  const lost = { ...line, end: { object: 'gone', side: 'auto' as const } };
  // An end whose object isn't in the scene has no place to fall back on, so copying throws.
  expect(() => copiedLineEnds(lost, sceneAtRest(slide), { offset })).toThrow('meets no object');
});
