/*
 * Runs two pending edits through `DrawnState` on a small slide with a group and two shapes, to
 * check that an edit which can't be applied ahead is passed over without stopping the one after
 * it.
 */
import type { OperationRecord } from '@velmora/core/edits/operations';
import { expect, test } from 'vitest';
import type { PendingWrite } from '../../../session/pending-writes.ts';
import { madePlan, madeSlide, SLIDE_ID } from '../../plans/made-slide.ts';
import { DrawnState } from './drawn-state.ts';

test('a group that was scaled by the time its edit is answered stays as it is, and later edits are shown', () => {
  const box = { type: 'shape', shapeType: 'rectangle', parent: 'g', frame: { x: 0, y: 0, width: 100, height: 50 } };
  const base = madePlan(
    madeSlide([
      { id: 'g', type: 'group' },
      { ...box, id: 'a' },
      { ...box, id: 'b' },
    ]),
  );
  const edit = (objectId: string, frame: object, scaleLengths = {}): PendingWrite => {
    const transforms = [{ objectId, frame, rotation: 0, ...scaleLengths }];
    const operation = { type: 'transformObjects', slideId: SLIDE_ID, transforms } as unknown as OperationRecord;
    return { slideId: SLIDE_ID, operation } as PendingWrite;
  };
  // The width stays at 100 while the height goes from 50 to 49, so the two sides scale by 1 and
  // 0.98.
  const uneven = edit('g', { x: 0, y: 0, width: 100, height: 49 }, { scaleLengths: true });
  const moved = { ...box.frame, x: 30 };
  const { plan } = new DrawnState().of(base, SLIDE_ID, [uneven, edit('b', moved)]);
  // The group has no frame of its own and gives false, `a` keeps its box, and only `b` has moved.
  expect(plan.objects.map((object) => 'frame' in object && object.frame)).toEqual([false, box.frame, moved]);
});
