/*
 * Sends synthetic key, pointer and blur events through the page and checks which reports of
 * activity come out, and in what order.
 */
import { expect, onTestFinished, test } from 'vitest';
import { followActivity } from './author-activity.ts';

test('keys are told once in a while, and a press until it ends', async () => {
  const told: string[] = [];
  onTestFinished(followActivity(window, (activity) => void told.push(activity)));
  for (const key of 'abc') document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  document.body.dispatchEvent(new FocusEvent('blur')); // a field loses the focus, not the window
  window.dispatchEvent(new FocusEvent('blur'));
  // Polled, since reports wait for a timer; three keys at once give one 'input'.
  await expect.poll(() => told).toEqual(['input', 'press', 'release']);
});
