/*
 * Checks that two formulas, halfway from one slide to the other, are each scaled evenly, by
 * multiplying the returned frames with their scales.
 */
import { expect, test } from 'vitest';
import type { SamplingContext } from '../animation/sampling/sample-slide.ts';
import type { FramedObject, ObjectRecord } from '../objects/records/object-record.ts';
import type { Point } from '../objects/records/property-values.ts';
import { carriedRecords } from './carried-records.ts';

test('formulas keep their proportions on the way to one with others', () => {
  const context = { size: { width: 1600, height: 900 }, colorRoles: {} } as unknown as SamplingContext;
  const formula = (code: string, width: number, height: number) =>
    ({
      id: 'law',
      type: 'image',
      source: { type: 'latex', code },
      frame: { x: 100, y: 100, width, height },
    }) as unknown as ObjectRecord;
  const ends = [formula('L = W', 400, 100), formula('W', 200, 300)] as const;
  // Each frame keeps its own size and only the scale changes: the first takes the lesser of
  // 300/400 and 200/100, so 0.75, the second the lesser of 300/200 and 200/300, so two thirds.
  const sizes = carriedRecords(ends, [context, context])(0.5).map((object) => {
    const { frame, scale } = object as FramedObject & { readonly scale: Point };
    return [frame.width * scale.x, frame.height * scale.y].map(Math.round);
  });
  expect(sizes).toEqual([
    [300, 75],
    [133, 200],
  ]); // in a room of 300 by 200
});
