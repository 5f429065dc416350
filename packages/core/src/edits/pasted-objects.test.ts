/*
 * Pastes small lists of objects through convertPastedObjects and checks the ids, parents and
 * positions that come out, and the messages for refused input. The last case goes on to the
 * animation: it is read with the ids of the pasted objects and then shifted by the moves recorded
 * with them.
 */
import { expect, test } from 'vitest';
import { convertPastedObjects, movedPasteAnimation, readPastedAnimation } from './pasted-objects.ts';

const shape = (x: number, more: object = {}) => ({
  type: 'shape',
  shapeType: 'rectangle',
  frame: { x, y: 0, width: 100, height: 100 },
  ...more,
});
/**
 * Errors begin with this path, written as pasteObjects.objects.
 */
const at = ['pasteObjects', 'objects'];
/**
 * The id shape is already taken. Objects on the slide move 10 to the right, objects in space 7
 * along y.
 */
const paste = (...items: object[]) =>
  convertPastedObjects(items, at, new Set(['shape']), { offset: { x: 10, y: 0 }, spaceOffset: { x: 0, y: 7, z: 0 } });

// The line comes first and names objects 2 and 3, which works because ids are minted before any
// object is read.
test('objects find one another under their new ids', () => {
  const [line, group, left, right] = paste(
    { type: 'line', start: { objectIndex: 2, side: 'right' }, end: { objectIndex: 3, side: 'left' } },
    { type: 'group', idPrefix: 'pair' },
    shape(0, { parentIndex: 1 }),
    shape(300, { parentIndex: 1, idPrefix: 'shape' }),
  ).map(({ object }) => object as typeof object & { parent?: string });
  expect(line).toMatchObject({ start: { object: left!.id, side: 'right' }, end: { object: right!.id, side: 'left' } });
  expect([left!.parent, right!.parent]).toEqual([group!.id, group!.id]);
  expect(group!.id).toMatch(/^pair-/);
  // Three distinct entries show that the shapes differ from one another and from the id already in
  // use.
  expect(new Set([left!.id, right!.id, 'shape']).size).toBe(3);
  expect(left).toMatchObject({ frame: { x: 10 } });
});

// The body moves from y 2 to 9. The hat keeps its position, since its parent's move already
// carries it; moving both would shift it twice.
test('what hangs on a pasted model moves once, with its inverse as it was', () => {
  const parentInverse = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 5, 5, 5, 1];
  const position = { x: 1, y: 2, z: 3 };
  const model = { type: 'model', file: 'media/a.glb', position };
  const [body, hat] = paste(model, { ...model, parentIndex: 0, parentInverse });
  expect(body!.object).toMatchObject({ position: { x: 1, y: 9, z: 3 } });
  expect(hat!.object).toMatchObject({ position, parentInverse, parent: body!.object.id });
});

// Each message is a part of the expected error text, not necessarily the whole.
test.each([
  [[], 'pasteObjects.objects must contain at least one object'],
  [
    [{ type: 'line', start: { objectIndex: 0, side: 'left' }, end: { x: 0, y: 0 } }],
    'pasteObjects.objects[0].start.objectIndex must name another object in the paste',
  ],
  [[shape(0, { parent: 'g' })], 'pasteObjects.objects[0] must use parentIndex'],
  [
    [
      {
        type: 'model',
        file: 'media/a.glb',
        position: { x: 0, y: 0, z: 0 },
        constraints: [{ id: 'aim', type: 'aim', targetIndex: 1 }],
      },
      shape(0),
    ],
    'names a shape, which an Aim cannot aim at',
  ],
])('%j is refused', (items, message) => {
  expect(() => paste(...items)).toThrow(message);
});

// The shape moved 10 to the right, so its values for frame.x become 15 from 5 and 60 from 50.
test('pasted animation follows its objects', () => {
  const objects = paste(shape(0));
  const { id } = objects[0]!.object;
  const target = { objectIndex: 0, parameter: 'frame.x' };
  const step = { minDuration: 1, curves: [{ target, keyframes: [{ id: 'k', time: 1, value: 50 }] }] };
  const read = readPastedAnimation({ initial: [{ target, value: 5 }], steps: [step] }, [id], ['pasteObjects']);
  const moved = movedPasteAnimation(read, objects);
  expect(moved.initial).toEqual([{ target: { objectId: id, parameter: 'frame.x' }, value: 15 }]);
  expect(moved.steps[0]!.curves[0]!.keyframes[0]).toMatchObject({ value: 60 });
  expect(() => readPastedAnimation({ steps: [{ ...step, id: 'x' }] }, [id], ['pasteObjects'])).toThrow(
    'pasteObjects.steps[0].id is minted by the paste',
  );
});
