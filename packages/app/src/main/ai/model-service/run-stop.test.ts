/*
 * Checks that a run's stop is shared by those who ask for it, starts afresh after 'continued', and
 * is final after 'stopped'.
 */
import { expect, test } from 'vitest';
import { RunStop } from './run-stop.ts';

test('those who stop a run together get one answer, and one that goes on can be stopped again', async () => {
  const run = new RunStop();
  const [first, second] = [async () => true, async () => false];
  let woken = 0;
  void run.woken.then(() => (woken += 1));
  const stops = [run.stop(first), run.stop(second)];
  expect(run.asked).toBe(first);
  run.settle('continued');
  expect(await Promise.all(stops)).toEqual(['continued', 'continued']);
  expect([woken, run.asked]).toEqual([1, undefined]);

  void run.woken.then(() => (woken += 1));
  const again = run.stop(second);
  // The first end counts: 'done' changes nothing, and a later stop still gets 'stopped'.
  run.settle('stopped');
  run.settle('done');
  expect([await again, await run.stop(first), woken]).toEqual(['stopped', 'stopped', 2]);
});
