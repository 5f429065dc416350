/*
 * Resolves short lists of records and compares the frames, flags and record identities that come
 * back. Most group tests go through `frameOf`, which gives undefined when the group gets no
 * record. Results are remembered by input record, and `shape` and `group` build a new record on
 * each call, so the identity checks pass the same records in again.
 */
import { expect, test } from 'vitest';
import type { GroupObject, LineObject, ObjectRecord, ShapeObject, TextObject } from '../records/object-record.ts';
import { canvasObjectGeometry, resolveCanvasObjects, type CanvasGroup, type CanvasMemo } from './canvas-objects.ts';
import { storedFrame } from './scaled-records.ts';

const frame = { x: 0, y: 0, width: 100, height: 20 };
const shape = (id: string, rest: Partial<ShapeObject> = {}): ShapeObject => ({
  id,
  type: 'shape',
  shapeType: 'rectangle',
  parent: 'group',
  frame,
  ...rest,
});
const group = (rest: Partial<GroupObject> = {}): GroupObject => ({ id: 'group', type: 'group', ...rest });
const frameOf = (...objects: ObjectRecord[]) =>
  (resolveCanvasObjects(objects).find(({ id }) => id === 'group') as CanvasGroup | undefined)?.frame;

test('gives a group the box of its members along its own axes', () => {
  const turned = frameOf(group({ rotation: 90 }), shape('a'));
  // Along the group's turned axes the shape is 20 wide and 100 high. That box keeps the middle
  // (50, 10), hence x = 50 - 10 and y = 10 - 50.
  expect(turned).toEqual({ x: 40, y: -40, width: 20, height: 100 });
  expect(frameOf(group(), shape('a', { scale: { x: 2, y: 1 } }))).toEqual({ x: -50, y: 0, width: 200, height: 20 });
  // The flip takes the tail from 2 to -1 of the height, which is y = -20, so the box runs from -20
  // to 20.
  const bubble = shape('a', { shapeType: 'speech-bubble', tail: { x: 0.5, y: 2 }, flip: 'vertical' });
  expect(frameOf(group(), bubble)).toEqual({ x: 0, y: -20, width: 100, height: 40 });
  const dot: LineObject = { id: 'dot', type: 'line', parent: 'group', start: { x: 5, y: 5 }, end: { x: 5, y: 5 } };
  // A box without extent is widened to 1 about its middle.
  expect(frameOf(group(), dot)).toEqual({ x: 4.5, y: 4.5, width: 1, height: 1 });
  expect(frameOf(group(), group({ id: 'inner', parent: 'group' }))).toBeUndefined();
});

test('makes a group as large as its mask', () => {
  const mask = shape('mask', { useAsMask: true });
  const photo = shape('photo', { frame: { x: -500, y: -500, width: 2000, height: 2000 } });
  expect(frameOf(group(), mask, photo)).toEqual(frame);
  // A hidden mask clips nothing, so the photo counts again, and its frame already encloses the
  // mask's.
  expect(frameOf(group(), { ...mask, visible: false }, photo)).toEqual(photo.frame);
});

test('knows a group in which nothing is visible', () => {
  const [seen] = resolveCanvasObjects([group(), shape('a', { visible: false })]);
  expect(seen).toMatchObject({ unseen: true });
  // The flag is only for a group that is itself visible.
  expect(resolveCanvasObjects([group({ visible: false }), shape('a')])[0]).not.toHaveProperty('unseen');
});

test('moves a frame once, so that it turns about its middle', () => {
  const text: TextObject = { id: 'text', type: 'text', frame, autoSize: 'both', rotation: 90 };
  const [drawn] = resolveCanvasObjects([text]) as [TextObject];
  // The middle (50, 10) turns about (0, 0) to (-10, 50), and the frame is laid around that.
  expect(drawn.frame).toEqual({ x: -60, y: 40, width: 100, height: 20 }); // it turns about its top left corner
  expect(resolveCanvasObjects([drawn])[0]).toBe(drawn);
  expect(storedFrame(drawn, drawn.frame)).toEqual(frame);
});

test('gives unchanged records back, and new ones where a target moved', () => {
  const line: LineObject = { id: 'line', type: 'line', start: { object: 'a', side: 'right' }, end: { x: 300, y: 10 } };
  const lost: LineObject = { ...line, id: 'lost', end: { object: 'gone', side: 'auto' } };
  const objects = [group(), shape('a', { rotation: 10, anchorPoint: { x: 0, y: 0 } }), shape('b'), line, lost];
  const memo: CanvasMemo = {};
  const first = resolveCanvasObjects(objects, memo);
  expect(first.map(({ id }) => id)).toEqual(['group', 'a', 'b', 'line']);
  // A new array with the same records must still give identical results.
  const again = resolveCanvasObjects([...objects], memo);
  for (const [index, object] of first.entries()) expect(again[index]).toBe(object);

  // Only `a` is replaced. The line's own record stays the same, yet it needs a new result because
  // its target changed.
  const moved = objects.map((object) => (object.id === 'a' ? shape('a') : object));
  const [, , b, drawnLine] = resolveCanvasObjects(moved, memo);
  expect(b).toBe(first[2]);
  expect(drawnLine).toMatchObject({ start: { x: 100, y: 10 }, startAnchor: line.start, startHeading: 'right' });
});

test('holds the objects with their scale applied', () => {
  // The helper's parent is removed, as no group is in this list.
  const scaled = shape('a', { parent: undefined as never, scale: { x: 2, y: 2 }, strokeWeight: 3 });
  const { held } = canvasObjectGeometry([scaled]);
  expect(held.get('a')).toMatchObject({ frame: { x: -50, y: -10, width: 200, height: 40 }, strokeWeight: 6 });
  expect(held.get('a')).not.toHaveProperty('scale');
});
