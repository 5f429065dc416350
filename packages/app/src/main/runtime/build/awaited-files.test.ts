/*
 * Follows one drawing past the time within which its files may still arrive, and compares the
 * issues told before and after.
 */
import type { Issue } from '@velmora/core/issues/issue';
import { expect, test, vi } from 'vitest';
import type { DrawnSurface } from '../../../shared/contracts/runtime-snapshot.ts';
import { AwaitedFiles } from './awaited-files.ts';

test('a photo that may still come is told to be missing when its time is up', async () => {
  const issue = (state: string) => ({ authorMessage: { code: 'file.unavailable', values: { state } } }) as Issue;
  const [missing, broken] = [issue('missing'), issue('invalid')];
  const drawn = { projection: { issues: [missing, broken] } } as unknown as DrawnSurface;
  const end = performance.now() + 50;
  const lookAgain = vi.fn();
  const files = new AwaitedFiles(async () => end - performance.now(), lookAgain);
  expect((await files.leftOut(drawn)).projection.issues).toEqual([broken]);
  await vi.waitFor(() => expect(lookAgain).toHaveBeenCalledOnce());
  // Asked repeatedly, since the timer may fire slightly before the 50 ms are over by
  // `performance.now`; until then the missing photo stays left out.
  await vi.waitFor(async () => expect((await files.leftOut(drawn)).projection.issues).toEqual([missing, broken]));
  files.stop();
});
