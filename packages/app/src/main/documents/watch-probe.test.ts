/*
 * Runs the probe against a real folder first, then with a watch that never reports and a schedule
 * run by hand, and expects a single look from the watcher both times.
 */
import { mkdtemp, readdir, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { FolderWatchProbe } from './watch-probe.ts';

test('watchers look once when the reports arrive, and also when they never do', async () => {
  const home = await mkdtemp(join(tmpdir(), 'probe-'));
  const folder = join(home, 'probe');
  const onError = vi.fn();
  const watcher = { acceptUnnamedChange: vi.fn() };
  const probe = new FolderWatchProbe({ folder, onError });
  await probe.start();
  expect(await readdir(folder)).toEqual([]);
  probe.watching(watcher);
  // By default waitFor gives up after a second, before the delays of 1920 ms run out, so a report
  // must have come.
  await vi.waitFor(() => expect(watcher.acceptUnnamedChange).toHaveBeenCalledOnce());
  probe.close();

  const steps: (() => void)[] = [];
  const deaf = new FolderWatchProbe({
    folder,
    onError,
    watch: () => () => undefined,
    schedule: (work) => {
      steps.push(work);
      return () => undefined;
    },
  });
  const late = { acceptUnnamedChange: vi.fn() };
  deaf.watching(late);
  await deaf.start();
  // Each step adds the next one while the loop runs, and for-of visits those too; the sixth finds
  // no delay left and settles.
  for (const step of steps) step();
  expect(late.acceptUnnamedChange).toHaveBeenCalledOnce();
  deaf.close();
  expect(onError).not.toHaveBeenCalled();
  await rm(home, { recursive: true, force: true });
});
