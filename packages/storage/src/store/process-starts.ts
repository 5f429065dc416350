/**
 * When a process started. A process id alone names nobody: the system gives it out again. Together with the start time
 * it tells whether the process that began a save is still there.
 */
import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { errnoCode } from '@velmora/core/messages/caught-errors';

/** Milliseconds since 1970; null when no such process runs. */
export type StartReader = (pid: number) => Promise<number | null>;
export type ProcessStart = number | null | 'indeterminate';

const TIMEOUT = 5000;
const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

export async function processStartTimePosix(pid: number): Promise<number | null> {
  try {
    const { stdout } = await promisify(execFile)('/bin/ps', ['-o', 'stat=', '-o', 'lstart=', '-p', String(pid)], {
      encoding: 'utf8',
      env: { LC_ALL: 'C', TZ: 'UTC' },
      timeout: TIMEOUT,
    });
    return startFromPs(stdout);
  } catch (error) {
    if (isRecord(error) && error.code === 1 && String(error.stdout).trim() === '') return null;
    throw error;
  }
}

/** The state of a process and its start: "Ss   Mon Jan  5 09:08:07 2026". */
const PS_LINE = /^(\S+) +[A-Z][a-z]{2} ([A-Z][a-z]{2}) +(\d{1,2}) (\d{2}):(\d{2}):(\d{2}) (\d{4})$/;

export function startFromPs(output: string): number | null {
  const line = output.trim();
  const [, state, month = '', ...numbers] = PS_LINE.exec(line) ?? [];
  const monthIndex = MONTHS.indexOf(month);
  if (state === undefined || monthIndex < 0) throw new Error(`ps reported an unreadable start: ${line}`);
  if (state.startsWith('Z')) return null; // killed, and only its parent hasn't asked how it ended
  const [day, hours, minutes, seconds, year] = numbers.map(Number) as [number, number, number, number, number];
  return Date.UTC(year, monthIndex, day, hours, minutes, seconds);
}

export async function processStartTimeWindows(pid: number): Promise<number | null> {
  const command =
    `$ErrorActionPreference = 'Stop'; $p = Get-CimInstance -ClassName Win32_Process -Filter 'ProcessId=${pid}'; ` +
    'if ($p) { $p.CreationDate.ToFileTimeUtc() }';
  const { stdout } = await promisify(execFile)(
    'powershell.exe',
    ['-NoProfile', '-NonInteractive', '-Command', command],
    {
      encoding: 'utf8',
      timeout: TIMEOUT,
      windowsHide: true,
    },
  );
  return startFromFileTime(stdout);
}

/** Windows counts tenths of microseconds since 1601. */
export function startFromFileTime(output: string): number | null {
  const ticks = output.trim();
  if (ticks === '') return null;
  if (!/^\d+$/.test(ticks)) throw new Error(`Windows reported an unreadable start: ${output}`);
  return Number((BigInt(ticks) - 116_444_736_000_000_000n) / 10_000n);
}

const FIRST_WAIT = 1000;
const LONGEST_WAIT = 60_000;
const CACHED_PROCESSES = 64;

/**
 * Asking the system starts a program, which is slow. So an answer is kept for a while, and each time it is asked for
 * again it is kept twice as long. That a process is gone is told by `runs`, at once.
 */
export function cachedProcessStart(
  read: StartReader,
  runs: (pid: number) => boolean = isRunning,
  now: () => number = () => performance.now(),
): (pid: number) => Promise<ProcessStart> {
  const answers = new BoundedCache<number, { start: Exclude<ProcessStart, null>; at: number; wait: number }>(
    CACHED_PROCESSES,
  );
  return async (pid) => {
    const known = answers.peek(pid);
    if (known && runs(pid) && now() - known.at < known.wait) return known.start;
    const start = runs(pid) ? await read(pid).catch(() => 'indeterminate' as const) : null;
    if (start === null) {
      answers.delete(pid);
      return null;
    }
    const wait = known ? Math.min(2 * known.wait, LONGEST_WAIT) : FIRST_WAIT;
    return answers.set(pid, { start, at: now(), wait }).start;
  };
}

function isRunning(pid: number): boolean {
  try {
    process.kill(pid, 0); // sends nothing
    return true;
  } catch (error) {
    return errnoCode(error) !== 'ESRCH'; // one that belongs to somebody else runs too
  }
}
