/*
 * Runs the follower of the help on real elements and reads the outcome from the shared store.
 * Changes of attributes and removals reach it through mutation observers, which report later, so
 * those outcomes are polled; key events are handled at once and can be checked directly.
 */
import { expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { areHeld, describeAtFirst, described, followDescribed } from './described.ts';

test('the help follows the keys from entry to entry of a list that keeps the keyboard', async () => {
  const list = document.createElement('div');
  list.tabIndex = 0;
  list.innerHTML =
    '<p id="one" data-info-title="One" data-info="First."></p><p id="two" data-info-title="Two" data-info="Second."></p>';
  list.setAttribute('aria-activedescendant', 'one');
  list.addEventListener('keydown', () => list.setAttribute('aria-activedescendant', 'two'));
  document.body.append(list);
  const stop = followDescribed();
  onTestFinished(() => {
    stop();
    list.remove();
  });
  // Focus counts only in key mode, so some key has to be pressed before the list is focused.
  await userEvent.keyboard('{Home}');
  list.setAttribute('aria-activedescendant', 'one');
  list.focus();
  await expect.poll(() => described.getState().info?.title).toBe('One');
  // The focus stays on the list, so only the change of aria-activedescendant tells the follower to
  // look again.
  await userEvent.keyboard('{ArrowDown}');
  await expect.poll(() => described.getState().info?.title).toBe('Two');
});

test('when a dialog that was used by keys is gone, the help describes what it did at first', async () => {
  document.body.insertAdjacentHTML(
    'beforeend',
    '<main><p data-info-title="Slide" data-info="Drag it."></p><button>Canvas</button></main><input data-info-title="Name" data-info="Say it.">',
  );
  const [page, field] = [document.querySelector('main')!, document.querySelector('input')!];
  const stop = followDescribed();
  onTestFinished(() => {
    stop();
    page.remove();
  });
  // The store may still hold help from an earlier test; the call then looks again through the
  // follower just started, so it comes after followDescribed.
  describeAtFirst(() => page.querySelector('p'));
  await userEvent.keyboard('{Home}');
  field.focus();
  await expect.poll(() => described.getState().info?.title).toBe('Name');
  field.remove();
  await expect.poll(() => described.getState().info?.title).toBe('Slide');
});

test('a row with two modifiers is marked while both are held', () => {
  const stop = followDescribed();
  onTestFinished(stop);
  // Held becomes "control option", which is also what option and command give off the Mac, once
  // sorted.
  window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Control', altKey: true, ctrlKey: true }));
  expect(areHeld(['option', 'command'], described.getState().held, false)).toBe(true);
  window.dispatchEvent(new KeyboardEvent('keyup', { key: 'Control', altKey: true }));
  expect(areHeld(['option', 'command'], described.getState().held, false)).toBe(false);
});
