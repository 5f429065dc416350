/** What is asked before a layout loses a place that slides fill. */
import { cp, mkdtemp, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openQuietly } from '../runtime/open-quietly.ts';
import { lossQuestion } from './placeholder-losses.ts';

/**
 * Copied for the test, which changes the presentation.
 */
const GALLERY = resolve(import.meta.dirname, '../../../../../fixtures/gallery');

test('only placeholders that slides fill are asked about', async () => {
  // The system's temporary folder can be a link, as on macOS, so its real path is taken.
  const home = await realpath(await mkdtemp(join(tmpdir(), 'losses-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  const runtime = await openQuietly(join(home, 'talk'));
  // The runtime closes before its folder is removed, and drops the test's edits instead of saving
  // them.
  onTestFinished(async () => {
    await runtime.close({ discard: true });
    await rm(home, { recursive: true, force: true });
  });
  const { host } = runtime.session;
  const ask = (loss: 'delete' | 'stop', ...ids: string[]) => {
    const placeholders = ids.map((id) => ({ id, name: `The ${id}` }));
    return lossQuestion(host, { sessionId: '', layout: 'body', loss, placeholders });
  };
  // A new slide uses the layout but has filled nothing yet, so there is nothing to ask.
  await runtime.mutate({ operation: { type: 'insertSlide', slideId: 'new', layout: 'body' } });
  expect(ask('delete', 'title', 'body')).toBeUndefined();
  await runtime.mutate({ operation: { type: 'setText', slideId: 'new', objectId: 'body', value: 'Words' } });
  // The slide now fills `body`, which doesn't matter while `title` alone is deleted.
  expect(ask('delete', 'title')).toBeUndefined();
  // The message counts both placeholders that go, the detail speaks of the filled one.
  expect(ask('delete', 'title', 'body')).toMatchObject({
    message: 'Delete 2 placeholders?',
    detail: 'The slide that fills “The body” still has its words.',
  });
  expect(ask('stop', 'body')).toMatchObject({ message: 'Stop using “The body” as a placeholder?' });
});
