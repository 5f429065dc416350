/*
 * Runs `TimedWorker` against a real thread whose script is bundled once from `made-worker.ts`.
 * Each test makes its own worker, which is closed afterwards. Besides plain answers, the tests
 * cover what crosses between the threads and what becomes of the queue when a request fails.
 */
import { resolve } from 'node:path';
import { afterEach, beforeAll, expect, test } from 'vitest';
import { applyInterfaceLanguage } from '@velmora/core/interface/text/languages';
import { AuthorError } from '@velmora/core/messages/author-message';
import { bundleForNode } from '../../../../../scripts/build.mjs';
import type { MadeWork } from './made-worker.ts';
import { TimedWorker } from './timed-worker.ts';

const SCRIPT = resolve('.build/tests/made-worker.mjs');
let worker: TimedWorker<MadeWork>;

beforeAll(() => bundleForNode('packages/app/src/main/workers/made-worker.ts', '.build/tests/made-worker.mjs'));
afterEach(() => worker.close());

test('answers come to their requests, and bytes are handed over', async () => {
  worker = new TimedWorker(SCRIPT);
  const [given, kept] = [Uint8Array.of(1, 2), Uint8Array.of(3)];
  const answers = await Promise.all([worker.ask('double', given, { handOver: [given] }), worker.ask('double', kept)]);
  expect(answers).toEqual([Uint8Array.of(2, 4), Uint8Array.of(6)]);
  // The first array is empty here because its buffer moved to the worker; the second was copied
  // and keeps its byte.
  expect([given.length, kept.length]).toEqual([0, 1]);
});

test('a refusal comes as the author’s, with what it carries', async () => {
  worker = new TimedWorker(SCRIPT);
  const refused = await worker.ask('refuse', ['Ж']).catch((error: unknown) => error);
  expect(refused).toBeInstanceOf(AuthorError);
  expect(refused).toMatchObject({ authorMessage: { code: 'name.empty' }, letters: ['Ж'] });
});

test('a worker speaks the language of the interface', async () => {
  await applyInterfaceLanguage('de');
  worker = new TimedWorker(SCRIPT);
  const spoken = worker.ask('language', null);
  // The request has already started the thread with the language of that moment, so the change to
  // English doesn't reach it.
  await applyInterfaceLanguage('en').then(() => spoken);
  expect(await spoken).toBe('de');
});

test('an answer that came while the host was busy is in time', async () => {
  worker = new TimedWorker(SCRIPT);
  // Loads the worker first, so that the clock of the next request starts as soon as it is posted.
  await worker.ask('double', Uint8Array.of(1));
  const answer = new Promise((resolve) => {
    setImmediate(() => {
      resolve(worker.ask('double', Uint8Array.of(2), { seconds: 0.1 }));
      // Blocks the host for 500 ms, well past the 100 ms allowed. The timer is then overdue, but
      // the answer is read before the `setImmediate` that would end the worker.
      for (const start = Date.now(); Date.now() < start + 500;);
    });
  });
  expect(await answer).toEqual(Uint8Array.of(4));
});

test('work that doesn’t end, stops or is given up fails alone; the rest goes to another worker', async () => {
  worker = new TimedWorker(SCRIPT);
  const control = new AbortController();
  // Survives the three failures ahead of it: a buffer is transferred only when its request is
  // posted, not while it waits.
  const bytes = Uint8Array.of(4);
  const results = Promise.allSettled([
    worker.ask('spin', null, { seconds: 0.1 }),
    worker.ask('stop', null),
    worker.ask('spin', null, { signal: control.signal }),
    worker.ask('double', bytes, { handOver: [bytes] }),
  ]);
  setTimeout(() => control.abort('given up'), 1500);
  expect(await results).toMatchObject([
    { reason: { name: 'AuthorError', authorMessage: { code: 'work.too-much' } } },
    { reason: { message: 'The worker stopped (7)' } },
    { reason: 'given up' },
    { value: Uint8Array.of(8) },
  ]);
});
