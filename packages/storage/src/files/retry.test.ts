/*
 * Drives the retry loops with operations that fail in a planned order, and reads from what is left
 * or counted how many attempts were made. The pauses between attempts are real but short.
 */
import { expect, test } from 'vitest';
import { isTransientError, retryTransientIo, retryTransientIoSync } from './retry.ts';

const failure = (code: string) => Object.assign(new Error(code), { code });

test('a failure that passes is tried again, in both ways; any other ends the work at once', async () => {
  const failures = ['EBUSY', 'EMFILE'];
  const operation = () => {
    const code = failures.pop();
    if (code) throw failure(code);
    return 'done';
  };
  expect(await retryTransientIo(operation)).toBe('done');
  // `pop` takes from the end: the last EBUSY is retried, then ENOENT ends the work.
  failures.push('EBUSY', 'ENOENT', 'EBUSY');
  expect(() => retryTransientIoSync(operation)).toThrow('ENOENT');
  // The EBUSY left over shows that nothing ran after ENOENT.
  expect(failures).toEqual(['EBUSY']);
});

test('the last failure is told when the attempts are spent', async () => {
  let calls = 0;
  // The number in the message tells which attempt's failure came out.
  const missing = () => Promise.reject(failure(`ENOENT ${++calls}`));
  await expect(retryTransientIo(missing, { attempts: 3, retryWhen: () => true })).rejects.toThrow('ENOENT 3');
});

test('only Windows refuses a right for a moment', () => {
  expect([isTransientError(failure('EPERM'), 'win32'), isTransientError(failure('EPERM'), 'linux')]).toEqual([
    true,
    false,
  ]);
});
