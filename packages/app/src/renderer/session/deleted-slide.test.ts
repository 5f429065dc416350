/*
 * Runs a window session on a made host and waits for each deletion to reach the snapshot before
 * asking whether a press still belongs to the lost slide.
 */
import { expect, test, vi } from 'vitest';
import { DELETED, sequenceOf } from '../../shared/document/layout.ts';
import { writeSequenceValues } from '../../shared/document/entity-values.ts';
import { MadeHost } from './made-host.ts';
import { createWindowSession } from './window-session.ts';

test('a press is meant for the slide that a colleague has just deleted, for a moment', async () => {
  const host = new MadeHost({ one: {}, two: {}, three: {} });
  const { runtime, deletedSlide } = createWindowSession(host.port);
  await runtime.open('/deck');
  const shown = () => runtime.getState().snapshot!.document.selection.activeSlideId;
  const deletes = (id: string) =>
    host.change(({ slides }) => writeSequenceValues(sequenceOf(slides.get(id)!)!, [[DELETED, true]]));

  deletes('three');
  await vi.waitFor(() => expect(runtime.getState().snapshot!.document.presentation.slides).toHaveLength(2));
  // Another slide than this one was shown, so its loss starts no moment.
  expect(deletedSlide.isStillMeant()).toBe(false);
  deletes('one');
  await vi.waitFor(() => expect(shown()).toBe('two'));
  expect(deletedSlide.isStillMeant()).toBe(true);
  // The moment lasts 1000 ms by the real clock, so the wait needs a longer limit than that.
  await vi.waitFor(() => expect(deletedSlide.isStillMeant()).toBe(false), { timeout: 3000 });
});
