/*
 * Compares what changesSince gives for two earlier records against one later record.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { changesSince } from './changes-since.ts';

test('who deletes a shape has changed less than who writes a value that he hasn’t read', () => {
  const deck = (ids: string, countdown: number): PresentationRecord => {
    const shape = { type: 'shape', shapeType: 'rectangle', frame: { x: 0, y: 0, width: 9, height: 9 } } as const;
    const objects = Object.fromEntries([...ids].map((id) => [id, { type: 'own', object: { ...shape, id } } as const]));
    const slides = [{ id: 'one', layout: 'plain', skipped: false, objects, text: {} }];
    return { format: '1.0', type: 'presentation', id: '', theme: '', countdown, slides };
  };
  // Against the first record, the countdown went from 1 to 2. Against the second, shape b is gone
  // and the countdown is the same, so this one must come out smaller.
  const [old, newest] = changesSince([deck('a', 1), deck('ab', 2)], deck('a', 2), 'json');
  expect(newest).toBeLessThan(old!);
});
