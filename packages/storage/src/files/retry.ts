/**
 * File operations that fail only for a moment are tried again: a network drive is busy, the process has too many files
 * open, or on Windows an indexer or a virus scanner looks at a file that was just written.
 *
 * That a path is missing is an answer, not a failure that passes. Who waits for a file to appear says so by `retryWhen`.
 */
import { setTimeout as delay } from 'node:timers/promises';
import { errnoCode } from '@velmora/core/messages/caught-errors';

export interface RetryOptions {
  readonly attempts?: number;
  /** Which failures pass. */
  readonly retryWhen?: (error: unknown) => boolean;
}

const ATTEMPTS = 8;
/** Renaming meets files that others hold more often than any other operation, and it ends a longer work. */
const RENAME_ATTEMPTS = 12;
const FIRST_WAIT = 10;
const LONGEST_WAIT = 320;

const TRANSIENT_CODES = new Set(['EBUSY', 'EAGAIN', 'EINTR', 'EMFILE', 'ENFILE', 'ETIMEDOUT']);
const TRANSIENT_CODES_ON_WINDOWS = new Set([...TRANSIENT_CODES, 'EPERM', 'EACCES']);

export function isTransientError(error: unknown, platform: NodeJS.Platform = process.platform): boolean {
  const code = errnoCode(error);
  return code !== undefined && (platform === 'win32' ? TRANSIENT_CODES_ON_WINDOWS : TRANSIENT_CODES).has(code);
}

/** Runs the operation until it succeeds, its failure is not one that passes, or the attempts are spent. */
export async function retryTransientIo<Result>(
  operation: () => Promise<Result> | Result,
  { attempts = ATTEMPTS, retryWhen = isTransientError }: RetryOptions = {},
): Promise<Result> {
  for (let attempt = 1; ; attempt++) {
    try {
      return await operation();
    } catch (error) {
      if (attempt >= attempts || !retryWhen(error)) throw error;
      await transientRetryWait(attempt);
    }
  }
}

/** The same for the few steps that nothing may come between. The whole process waits. */
export function retryTransientIoSync<Result>(
  operation: () => Result,
  { attempts = ATTEMPTS, retryWhen = isTransientError }: RetryOptions = {},
): Result {
  for (let attempt = 1; ; attempt++) {
    try {
      return operation();
    } catch (error) {
      if (attempt >= attempts || !retryWhen(error)) throw error;
      transientRetryWaitSync(attempt);
    }
  }
}

export function retryRename<Result>(rename: () => Promise<Result>): Promise<Result> {
  return retryTransientIo(rename, { attempts: RENAME_ATTEMPTS });
}

export function retryRenameSync<Result>(rename: () => Result): Result {
  return retryTransientIoSync(rename, { attempts: RENAME_ATTEMPTS });
}

/** The pause after an attempt, counted from 1: each is twice as long as the one before, up to a third of a second. */
export function transientRetryWait(attempt: number): Promise<void> {
  return delay(retryPause(attempt));
}

export function transientRetryWaitSync(attempt: number): void {
  Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, retryPause(attempt));
}

function retryPause(attempt: number): number {
  return Math.min(FIRST_WAIT * 2 ** (attempt - 1), LONGEST_WAIT);
}
