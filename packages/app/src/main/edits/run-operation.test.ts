/*
 * Runs operation records against small presentations and compares what is stored afterwards, or
 * the error that comes instead. Most refusals here arise while the operation is planned, when
 * nothing has been written yet. The last test lets the writing itself fail, so there the document
 * has to be restored. A batch is judged by its net result, and each of its operations is planned
 * on top of the earlier ones.
 */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import type { ObjectTransform, OperationRecord } from '@velmora/core/edits/operations';
import { expect, test } from 'vitest';
import { openPresentation } from './edits-fixture.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const box = { type: 'shape', 'shape-type': 'rectangle', frame };
/**
 * Only x differs from the shared `frame`, so moving a fresh box to 100 changes nothing.
 */
const move = (objectId: string, x: number): OperationRecord => ({
  type: 'transformObjects',
  slideId: 'one',
  transforms: [{ objectId, frame: { ...frame, x } } as ObjectTransform],
});

test('an object is moved', () => {
  const { run, slide } = openPresentation({ one: { objects: [{ id: 'card', ...box }] } });
  run(move('card', 300));
  expect(slide('one').objects.card).toMatchObject({ type: 'own', object: { frame: { ...frame, x: 300 } } });
});

test('an inherited object says only what differs from its layout', () => {
  const { run, slide } = openPresentation({ one: {} });
  run({
    type: 'transformObjects',
    slideId: 'one',
    transforms: [{ objectId: 'rule', frame: { x: 100, y: 150, width: 600, height: 200 } }],
  });
  // The x, width and height given above equal those of the layout, so only y is stored.
  expect(slide('one').objects.rule).toEqual({ type: 'override', properties: { frame: { y: 150 } } });
});

test('a refused edit leaves no trace, and one that comes to nothing is no change', () => {
  const { run, bytes } = openPresentation({
    one: {
      objects: [
        { id: 'card', ...box },
        { id: 'pin', ...box, locked: true },
      ],
    },
  });
  const before = bytes();
  expect(() => run({ type: 'batch', operations: [move('card', 300), move('nobody', 1)] })).toThrow('nobody');
  // Each move is a change by itself, from 100 to 300 and back, but together they stage nothing.
  expect(() => run({ type: 'batch', operations: [move('card', 300), move('card', 100)] })).toThrow(
    PresentationNoChangeError,
  );
  // A batch would pass over an error of this class and go on with its other operations.
  expect(() => run(move('pin', 300))).toThrow(PresentationNoChangeError);
  const text = { type: 'text', frame, text: 'Hello' } as const;
  const insert: OperationRecord = { type: 'insertObject', slideId: 'one', object: text };
  const lock: OperationRecord = { type: 'setObjectFlags', slideId: 'one', objectIds: ['camera'], locked: true };
  expect(() => run({ type: 'batch', operations: [insert, lock] })).toThrow(/camera can’t be hidden or locked/);
  expect(bytes()).toEqual(before);
});

test('each edit of a batch sees what those before it did', () => {
  const objects = ['card', 'pin'].map((id) => ({ id, ...box }));
  const fade = (objectId: string, value: number): OperationRecord => ({
    type: 'updateObjectProperties',
    slideId: 'one',
    objectId,
    changes: [{ property: 'opacity', value }],
  });
  const { run, slide } = openPresentation({ one: { objects } });
  run({ type: 'batch', operations: [fade('card', 0.5), fade('pin', 0.5), fade('card', 1)] });
  // Opacity 1 is the default, so the last fade removes the key instead of storing 1.
  expect(slide('one').objects.card).not.toHaveProperty('object.opacity');
  expect(slide('one').objects.pin).toHaveProperty('object.opacity', 0.5);
  const lock: OperationRecord = { type: 'setObjectFlags', slideId: 'one', objectIds: ['pin'], locked: true };
  // The lock is only staged when the last fade is planned. A view of the slide kept from the first
  // fade would miss it.
  expect(() => run({ type: 'batch', operations: [fade('card', 0.5), lock, fade('pin', 0.2)] })).toThrow(/locked/);
});

test('an error while writing takes back what was written', () => {
  const { run, read, handles } = openPresentation({
    one: {
      objects: [
        { id: 'card', ...box },
        { id: 'pin', ...box },
      ],
    },
  });
  const before = read();
  // Only the record of `pin` fails, so the move of `card` is there to be taken back.
  const record = handles.doc.getArray('element/one/own@pin');
  record.insert = record.push = () => {
    throw new Error('disk on fire');
  };
  expect(() => run({ type: 'batch', operations: [move('card', 300), move('pin', 300)] })).toThrow('disk on fire');
  // This compares content and not bytes, because undoing is a further change to the document.
  expect(read()).toEqual(before);
});
