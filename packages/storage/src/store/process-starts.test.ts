/*
 * Checks how the output of ps and PowerShell is parsed, what a real child process reports, and how
 * long the cache keeps an answer. The parsers get fixed text, so both are tested on every
 * platform; only the test that spawns `sleep` is skipped on Windows. The cache gets its reader,
 * liveness and clock from the test, so no real time has to pass.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { expect, test, vi } from 'vitest';
import { cachedProcessStart, processStartTimePosix, startFromFileTime, startFromPs } from './process-starts.ts';

test.each([
  ['Ss   Wed Dec 30 05:43:09 2026\n', Date.UTC(2026, 11, 30, 5, 43, 9)],
  ['S+   Mon Feb  2 00:00:00 2026', Date.UTC(2026, 1, 2)],
  ['Z    Mon Feb  2 00:00:00 2026', null], // killed, and not yet asked for
])('ps tells %j', (line, start) => {
  expect(startFromPs(line)).toBe(start);
});

test('answers in another form are not guessed at', () => {
  expect(() => startFromPs(' Ss lun. 2 févr. 2026 ')).toThrow('ps reported an unreadable start: Ss lun. 2 févr. 2026');
  expect(() => startFromFileTime('soon')).toThrow('Windows reported an unreadable start: soon');
  expect(['116444736000000000\r\n', '116444736000010000', ' \r\n'].map(startFromFileTime)).toEqual([0, 1, null]);
});

test.skipIf(process.platform === 'win32')('a process has a start as long as it lives', async () => {
  const child = spawn('sleep', ['9']);
  const start = await processStartTimePosix(child.pid!);
  expect(Math.abs(start! - Date.now())).toBeLessThan(5000);
  child.kill();
  await once(child, 'exit');
  expect(await processStartTimePosix(child.pid!)).toBeNull();
});

test('the system is asked again after growing waits, and a process that ended is forgotten', async () => {
  const read = vi.fn<(pid: number) => Promise<number | null>>().mockRejectedValueOnce(new Error('no ps'));
  read.mockResolvedValue(5);
  let [now, runs] = [0, true];
  const start = cachedProcessStart(
    read,
    () => runs,
    () => now,
  );
  const answers = [];
  // The loop sets the `now` that the clock returns. The failure at 0 is kept for 1000 ms, so 999
  // reuses it and 1000 reads again; that answer is kept for 2000 ms, so 2999 reuses it and 3000
  // makes the third read.
  for (now of [0, 999, 1000, 2999, 3000]) answers.push(await start(1));
  expect(answers).toEqual(['indeterminate', 'indeterminate', 5, 5, 5]);
  expect(read).toHaveBeenCalledTimes(3);
  runs = false;
  expect(await start(1)).toBeNull();
});
