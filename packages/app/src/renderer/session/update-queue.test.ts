/*
 * Runs the queue against a fake host whose acknowledgements each test chooses, and records the
 * sequence numbers that were sent. Typing queues updates at once, but sending happens in later
 * jobs, so the tests settle the queue or poll before they look. Together they cover
 * acknowledgement, retry, restart and the order of jobs in the lane.
 */
import { expect, test } from 'vitest';
import { createStore } from 'zustand/vanilla';
import type { FlushRequest } from '../../shared/contracts/flush.ts';
import type { DocumentUpdate } from '../../shared/contracts/runtime-edits.ts';
import { FlushResponder } from './flush-responder.ts';
import { CLOSED_STATE, type RuntimeState } from './runtime-state.ts';
import { DocumentUpdateQueue } from './update-queue.ts';

const INVALID = 'The document authority returned an invalid update acknowledgment';

function queueWith(applied: (update: DocumentUpdate) => number | Promise<number>) {
  const sent: number[] = [];
  const published: number[] = [];
  // The session id is the only part of the snapshot that the queue reads; without it, `showTyping`
  // would return before publishing.
  const store = createStore<RuntimeState>(() => ({ ...CLOSED_STATE, snapshot: { sessionId: 'one' } as never }));
  const queue = new DocumentUpdateQueue(
    {
      runtimeDocumentUpdate: async (update) => {
        sent.push(update.sequence);
        return { sessionId: 'one', appliedSequence: await applied(update) };
      },
      // `push` returns the new length, so publications are numbered 1, 2 and so on.
      runtimePublishTyping: async () => ({ sequence: published.push(1) }),
    },
    store,
    async () => true,
  );
  const type = () => queue.send({ sessionId: 'one', document: 1, update: new Uint8Array(1) });
  return { queue, store, sent, published, type };
}

test('one answer can cover several updates', async () => {
  const { queue, sent, published, type } = queueWith(() => 3);
  for (let count = 0; count < 3; count++) type();
  expect(queue.commandsWaiting).toBe(true);
  await queue.settle();
  // The first job sends update 1, and the answer 3 clears all three from the pending list. The
  // other jobs find their targets, 2 and 3, already acknowledged and send nothing.
  expect([sent, queue.updates().sequence]).toEqual([[1], 3]);
  await queue.enqueueFenced(() => 'read', { readsDocument: true });
  await queue.enqueueFenced(() => 'read', { readsDocument: true });
  // The first read raises the shown count to 3, so the second has nothing left to publish.
  expect(published).toHaveLength(1);
});

test('a seal is answered once the last letter typed before it has arrived', async () => {
  const held = new Map<number, () => void>();
  const { queue, store, type } = queueWith(async ({ sequence }) => {
    if (sequence === 6) await new Promise<void>((resolve) => held.set(sequence, resolve));
    return sequence;
  });
  for (let count = 0; count < 6; count++) type();
  const answers: unknown[] = [];
  let ask!: (request: FlushRequest) => void;
  const port = {
    onFlush: (listener: typeof ask) => ((ask = listener), () => undefined),
    runtimeFlushed: async (answer: unknown) => void answers.push(answer),
  };
  const responder = new FlushResponder({ port, store, queue, document: () => 1 });
  responder.bind(() => true);
  responder.bind(() => false)(); // who finishes edits for a while hands that back
  ask({ kind: 'seal', requestId: 'a', reason: 'Saving' });
  // Update 6 has reached the host but has no answer yet, so the seal must still be open.
  await expect.poll(() => held.size).toBe(1);
  expect(answers).toEqual([]);
  held.get(6)!();
  const answer = { requestId: 'a', committed: true, document: 1, throughSequence: 6 };
  await expect.poll(() => answers).toEqual([answer]);
});

test('an update that fails stays, and is sent again with the next job', async () => {
  let answer = 0;
  const { queue, sent, type } = queueWith(() => answer);
  type();
  await expect(queue.settle()).rejects.toThrow(INVALID);
  answer = 1;
  await queue.settle();
  // Update 1 goes out three times: for the job of `type`, for the failed `settle` and for this
  // one. The answer 0 is below sequence 1 and is rejected, which keeps the update pending.
  expect([sent, queue.commandsWaiting]).toEqual([[1, 1, 1], true]); // the window hasn't been shown it yet
  await queue.showTyping();
  expect(queue.commandsWaiting).toBe(false);
});

test('what was meant for the old document doesn’t touch the new one', async () => {
  let letGo = (_sequence: number) => {};
  const { queue, sent, type } = queueWith(({ sequence }) =>
    sent.length === 1 ? new Promise<number>((resolve) => (letGo = resolve)) : sequence,
  );
  type();
  const skipped = queue.enqueueFenced(() => 'too late');
  // The old update must be on its way before the restart. Otherwise its job would be skipped, and
  // the new update would be the one held, with nobody left to release it.
  await expect.poll(() => sent).toEqual([1]);
  queue.restart();
  type();
  letGo(1);
  expect(await skipped).toBe(null);
  await queue.settle();
  // Numbering starts again after a restart, so the second 1 belongs to the new document.
  expect([sent, queue.updates().sequence]).toEqual([[1, 1], 1]);
});

test('a held write runs before whatever is asked for next', async () => {
  const { queue, store, sent, type } = queueWith(({ sequence }) => sequence);
  queue.holdWrite(type);
  expect(store.getState().writeHeld).toBe(true);
  // The held write runs before the fence is captured, so the fence covers its update and the job
  // finds it sent.
  await queue.enqueueFenced(() => expect(sent).toEqual([1]));
  expect(store.getState().writeHeld).toBe(false);
});
