/*
 * Checks how an entry is sorted into its kind and when it is refused. The first table pairs
 * accepted entries with the kind returned. The second pairs faulty ones with a piece of the error
 * message, which is enough because `toThrow` looks for a string anywhere in the message.
 */
import { expect, test } from 'vitest';
import { transformRecordKind } from './transform-input.ts';

const frame = { x: 0, y: 0, width: 10, height: 10 };

test.each([
  [{ frame, rotation: 5 }, 'frame'],
  [{ frame: { x: 0, y: 0, width: 10 } }, 'frame'],
  [{ start: { x: 0, y: 0 } }, 'line'],
  [{ iconPosition: { x: 0, y: 0 } }, 'iconPosition'],
  [{ space: { rotation: { x: 1, y: 2, z: 3 } } }, 'space'],
  [{ scale: { x: 2 } }, 'scale'],
])('%j is a change of kind %s', (change, kind) => {
  expect(transformRecordKind({ objectId: 'a', ...change }, ['transforms', 0])).toBe(kind);
});

test.each([
  [{ frame, start: { x: 0, y: 0 } }, 'must be one complete framed record'],
  [{ rotation: 5 }, 'frame'],
  [{ frame, scaleLengths: false }, 'scaleLengths must be true when present'],
  [{ space: {} }, 'must change something'],
  [{ space: { rotation: { x: 1 } } }, 'rotation must be whole'],
  [{ space: { position: { q: 1 } } }, 'position.q is unknown'],
])('%j is refused', (change, message) => {
  expect(() => transformRecordKind({ objectId: 'a', ...change }, ['transforms', 0])).toThrow(message);
});
