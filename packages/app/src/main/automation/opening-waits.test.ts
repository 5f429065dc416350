/*
 * Drives OpeningWaits with one window record, a root and a quitting flag that the tests change by
 * hand. Changing them settles nothing by itself: a wait looks at them when it is added, and again
 * on changed or cancelAll.
 */
import { expect, test } from 'vitest';
import type { EditorWindowRecord } from '../windows/window-records.ts';
import { OpeningWaits } from './opening-waits.ts';

/** A window that is opening a presentation, and what may become of it. */
function opening() {
  // Even an empty claim counts as one, so the window is still opening.
  const records = new Map([[1, { claim: {}, refusedOpen: null } as EditorWindowRecord]]);
  const state = { root: null as string | null, isQuitting: false };
  const waits = new OpeningWaits({
    records,
    presentations: { rootIn: () => state.root },
    isQuitting: () => state.isQuitting,
  });
  return { records, record: records.get(1)!, state, waits };
}

test('everybody who waits for a window hears when its presentation stands', async () => {
  const { record, state, waits } = opening();
  const asked = [waits.waitUntilReady(1), waits.waitUntilReady(1)];
  // The claim still stands, so both requests go on waiting.
  waits.changed(1);
  record.claim = null;
  state.root = '/moved';
  // News of another window doesn't settle them either.
  waits.changed(2);
  waits.changed(1);
  expect(await Promise.all([...asked, waits.waitUntilReady(1)])).toEqual(['/moved', '/moved', '/moved']);
});

test.each<[string, string, (window: ReturnType<typeof opening>) => unknown]>([
  ['unknown-target', 'closed before it finished opening', ({ records }) => records.delete(1)],
  ['unknown-target', 'no longer open in this window', ({ record }) => (record.claim = null)],
  ['refused', 'Broken', ({ record }) => Object.assign(record, { claim: null, refusedOpen: { message: 'Broken' } })],
  ['unavailable', 'quitting', ({ state }) => (state.isQuitting = true)],
])('whoever waits in vain is told why: %s, %s', async (code, message, happen) => {
  const window = opening();
  const asked = window.waits.waitUntilReady(1);
  happen(window);
  // Makes the waits look again; the error comes from the state that was set before.
  window.waits.cancelAll();
  await expect(asked).rejects.toMatchObject({ code, message: expect.stringContaining(message) });
});
