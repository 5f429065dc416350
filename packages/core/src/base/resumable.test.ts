/*
 * Checks that draining a generator and running it in slices give the same result, and that an
 * abort closes it. A small counting generator plays the work, and its log tells whether its
 * `finally` ran.
 */
import { expect, test } from 'vitest';
import { drained, inSlices } from './resumable.ts';

function* counting(pauses: number, log: string[] = [], work = () => {}): Generator<undefined, number> {
  try {
    for (let done = 0; done < pauses; done++) {
      work();
      yield;
    }
    return pauses;
  } finally {
    log.push('tidied');
  }
}

function busyFor(milliseconds: number): void {
  for (const end = Date.now() + milliseconds; Date.now() < end;);
}

test('both ways of running give the result, and short work never waits', async () => {
  let turns = 0;
  const giveWay = async () => turns++;
  expect(drained(counting(1000))).toBe(1000);
  expect(await inSlices(counting(3), undefined, giveWay)).toBe(3);
  // Three pauses without work end well within one slice.
  expect(turns).toBe(0);
  expect(
    await inSlices(
      counting(3, [], () => busyFor(10)),
      undefined,
      giveWay,
    ),
  ).toBe(3);
  // 10 ms outlast the slice of 8, so each of the three pauses gives way.
  expect(turns).toBe(3);
});

test('an abort ends the work at its next pause and lets it tidy up', async () => {
  const [log, controller] = [[] as string[], new AbortController()];
  // The signal is looked at only after a slice has run out, so the step has to be this long for
  // the first pause to notice the abort.
  const work = counting(1000, log, () => {
    busyFor(10);
    controller.abort(new Error('closed'));
  });
  await expect(inSlices(work, controller.signal)).rejects.toThrow('closed');
  expect(log).toEqual(['tidied']);
  await expect(inSlices(counting(1, log), controller.signal)).rejects.toThrow('closed');
});
