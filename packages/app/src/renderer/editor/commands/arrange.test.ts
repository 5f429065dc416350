/*
 * Runs the align command on a copied object and then asks DuplicateOffsets where the next copy
 * would go. The session here plans an edit at once and passes the operation on to the same offsets
 * that arrange resets.
 */
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, onTestFinished, test } from 'vitest';
import { DuplicateOffsets } from '../../session/duplicate-offsets.ts';
import { type EditorPage, installEditorPageServices } from '../state/editor-page.ts';
import { arrange } from './arrange.ts';

test('the next copy of an object that was aligned is set as little apart as the first', async () => {
  const box = (id: string, x: number) => ({ id, type: 'shape', frame: { x, y: 0, width: 10, height: 10 } });
  const slideWith = (x: number) => ({ id: 'one', objects: [box('a', 300), box('b', x)] }) as unknown as ResolvedSlide;
  const slide = slideWith(320);
  const selection = { activeSlideId: 'one', objectIds: ['b'], primaryObjectId: 'b' };
  const snapshot = { document: { presentation: { slides: [slide] }, selection } };
  const offsets = new DuplicateOffsets();
  const submitEdit = async (plan: (now: object, seen: (shown: object) => object) => Promise<OperationRecord>) =>
    offsets.observeOperation(await plan(snapshot, (shown) => shown), slide);
  const session = { offsets, submitEdit, runtime: { getState: () => ({ snapshot }) } };
  onTestFinished(installEditorPageServices({ session } as unknown as EditorPage));

  // Makes b known as the copy of a, 20 to its right, before it is moved.
  offsets.finish(offsets.plan(slide, ['a'])!, ['b']);
  await arrange('align-left')({ command: 'align-left', holds: () => true });
  // Aligned, b is at 0 and a at 300. That way of 300 must not count as the distance between
  // copies, so 20 and 20 are expected.
  expect(offsets.plan(slideWith(0), ['b'])!.offset).toEqual({ x: 20, y: 20 });
});
