/*
 * Runs `salvage` on a real runtime over a copied fixture folder, with the dialogs, the window and
 * the closing faked. The fakes write to `events`, which gives the order of sealing, closing and
 * opening, and the folders on disk show what the copy holds and what is left behind.
 */
import { cp, mkdtemp, readdir, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import type { Page } from '@velmora/shell/desktop-shell';
import { expect, onTestFinished, test } from 'vitest';
import { openQuietly } from '../runtime/open-quietly.ts';
import { presentationCopies } from './presentation-copies.ts';

test('a presentation goes on in its copy, also when the application has no room for it, and no word is typed between', async () => {
  const home = await mkdtemp(join(tmpdir(), 'copies-'));
  await cp(resolve('fixtures/gallery'), join(home, 'talk'), { recursive: true });
  const events: string[] = [];
  const runtime = await openQuietly(join(home, 'talk'), {
    seal: async () => {
      events.push('no input');
      return { document: 0, throughSequence: 0, resume: () => void events.push('input') };
    },
  });
  onTestFinished(async () => {
    await runtime.close({ discard: true });
    await rm(home, { recursive: true });
  });
  // An edit made just before, so that the copy can be told from the fixture.
  await runtime.mutate({ operation: { type: 'deleteObjects', slideId: 'shapes', objectIds: ['star'] } });
  const place = join(home, 'copy');
  // A failure while copying would end in `ask`, which fails the test here; a quiet `ask` would let
  // the loop offer the same place again without end.
  const copies = presentationCopies({
    questions: { saveDialog: async () => place, ask: (_, { message }) => expect.unreachable(message) },
    presentations: {
      runtimeIn: () => runtime,
      close: async () => (events.push('close'), { status: 'closed' }),
    },
    pageOf: () => ({}) as Page,
    isOpenElsewhere: async () => false,
    documents: () => undefined,
    temporary: async () => {
      // ENOSPC is the one code that makes the gathering move to the folder beside the target.
      throw Object.assign(new Error('no space left on device'), { code: 'ENOSPC' });
    },
    open: async (root) => void events.push(`open ${root}`),
  });
  expect(await copies.salvage(1)).toBe(true);
  expect(events).toEqual(['no input', 'close', 'input', `open ${place}`]);
  expect(await readFile(join(place, 'presentation.velc'), 'utf8')).not.toContain('"id":"star"');
  // The staging folder was made in `home` too, so this also shows that it was removed.
  expect((await readdir(home)).toSorted()).toEqual(['copy', 'talk']);
});
