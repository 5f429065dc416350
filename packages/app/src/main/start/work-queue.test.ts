/*
 * Checks the order in which the queue does its work by letting a fake host write each event into
 * one list. The tests decide when the host becomes ready and when a request ends, then wait for
 * drain and compare the list.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { expect, test } from 'vitest';
import { AppWorkQueue } from './work-queue.ts';

/**
 * The queue comes back not yet started. The ready function is wrapped because the inner one does
 * nothing until start calls whenReady and replaces it, so a test must call start first.
 */
function startedQueue() {
  const done: string[] = [];
  let ready = () => {};
  const queue = new AppWorkQueue<string>({
    whenReady: () => new Promise((settle) => (ready = settle)),
    startupFailed: (error) => done.push(`failed: ${String(error)}`),
    reportExternalError: (error) => void done.push((error as Error).message),
    createInitialWindow: (options) => done.push(`window ${options ?? ''}`),
  });
  return { queue, done, ready: () => ready() };
}

test('requests that come early run after the start, one after the other, and the first window comes last', async () => {
  const { queue, done, ready } = startedQueue();
  let finish = () => {};
  queue.enqueueExternal(() => new Promise<void>((settle) => (finish = settle)).then(() => done.push('first')));
  queue.enqueueExternal(() => {
    throw new Error('second fails');
  });
  void queue.start(async () => void done.push('started'));
  expect(queue.initialWindowAwaitsExternal).toBe(true);
  ready();
  await expect.poll(() => done).toEqual(['started']);
  finish();
  await queue.drain();
  // The window entry ends in a space because the first window opens without options. The failed
  // second request was reported and did not keep the window from opening.
  expect(done).toEqual(['started', 'first', 'second fails', 'window ']);
  expect(queue.openInitialWindow('again')).toBe(false);
});

test('a sealed queue refuses new work, and draining waits for what is begun meanwhile', async () => {
  const { queue, done, ready } = startedQueue();
  queue.withoutFirstWindow();
  void queue.start(async () => undefined);
  ready();
  void queue.run(async () => {
    // This inner run joins the tracked work while drain is already waiting.
    await queue.run(() => new Promise((settle) => setTimeout(settle, 5)));
    done.push('inner work');
  });
  await queue.drain();
  expect(done).toEqual(['inner work']);
  queue.seal();
  await expect(queue.run(() => undefined)).rejects.toThrow(text.presentationFolder.paused);
  queue.enqueueExternal(() => done.push('never'));
  await queue.drain();
  // The refused request does not throw to its caller: it reaches the host as a reported error,
  // which drain also waits for.
  expect(done.at(-1)).toBe('The application is quitting and no longer accepts external intents');
});
