/*
 * Shows that the outline box counts from the corner of the frame: the frame stands at 500, 500,
 * but no expected box carries that offset.
 */
import { expect, test } from 'vitest';
import { objectOutlineBox } from './outline-box.ts';

const frame = { x: 500, y: 500, width: 100, height: 200 };

test('an outline may cover less than its frame, or more', () => {
  const path = { id: 'a', type: 'path', frame, geometry: 'M0.5 0.5 L1 1' } as const;
  expect(objectOutlineBox(path)).toEqual({ x: 50, y: 100, width: 50, height: 100 });
  // The tail ends at 1.5 of the height, 300.
  const bubble = { id: 'b', type: 'shape', shapeType: 'speech-bubble', tail: { x: 0.5, y: 1.5 }, frame } as const;
  expect(objectOutlineBox(bubble)).toEqual({ x: 0, y: 0, width: 100, height: 300 });
  expect(objectOutlineBox({ id: 'c', type: 'image', frame })).toEqual({ x: 0, y: 0, width: 100, height: 200 });
});
