/*
 * Checks in a real browser who has the keyboard after a press, a key or a closing pane, and which
 * keys a control keeps for itself. The tests share one `page` element, which is emptied after
 * each; the first renders its own React tree and hides it at the end.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { createElement } from 'react';
import { show } from '../testing/show.ts';
import { focusKind } from './focus-kind.ts';
import { usePressHandling } from './press-handling.ts';
import { radioArrowTarget } from './radio-arrows.ts';
import { returnFocus, ReturnFocusContext } from './return-focus.ts';

const page = document.createElement('div');
document.body.append(page);
afterEach(() => page.replaceChildren());

test('a press gives the keyboard back once its work is done, a key keeps it', async () => {
  // Answers false and moves no focus, so the button still has the keyboard when Space is pressed
  // below.
  const giveBack = vi.fn(() => false);
  const work = vi.fn();
  function Pane() {
    const button = createElement('button', { onClick: work }, 'Bold');
    return createElement('div', usePressHandling(), button, createElement('input'));
  }
  const shown = show(createElement(ReturnFocusContext, { value: giveBack }, createElement(Pane)));
  await userEvent.click(shown.find('button'));
  // The keyboard is given back from a timer after the click, so the call has to be waited for.
  await expect.poll(() => giveBack.mock.calls.length).toBe(1);
  expect(work.mock.invocationCallOrder[0]).toBeLessThan(giveBack.mock.invocationCallOrder[0]!);

  await userEvent.keyboard(' ');
  await userEvent.click(shown.find('input'));
  // Leaves time for a timer that should not have been set; without the wait, a wrong second call
  // would go unseen.
  await new Promise((settle) => setTimeout(settle, 20));
  expect([work.mock.calls.length, giveBack.mock.calls.length]).toEqual([2, 1]);
  shown.hide();
});

test('the keyboard comes back from a pane, but not from where the author took it', () => {
  page.innerHTML = '<button id="home"></button><div id="pane"><button id="inside"></button></div><input id="away">';
  const element = (id: string) => page.querySelector<HTMLElement>(`#${id}`)!;
  const back = (from: string) => {
    element(from).focus();
    return [returnFocus(element('home'), element('pane')), document.activeElement?.id];
  };
  // From `away`, outside the pane, the focus stays put, and the answer is still true.
  expect([back('inside'), back('away')]).toEqual([
    [true, 'home'],
    [true, 'away'],
  ]);
  // A button that was never put into the document cannot take the keyboard back.
  expect(returnFocus(document.createElement('button'), page)).toBe(false);
});

test('arrow keys go round among radio buttons, and other keys go nowhere', () => {
  // From index 2 of 3, forward wraps to 0 and backward gives 1.
  const targets = ['ArrowRight', 'ArrowDown', 'ArrowLeft', 'ArrowUp'].map((key) => radioArrowTarget(key, 2, 3));
  expect(targets).toEqual([0, 0, 1, 1]);
  expect([radioArrowTarget('a', 0, 3), radioArrowTarget('ArrowUp', 0, 0)]).toEqual([undefined, undefined]);
});

test('a list of choices has its letters, also in a pane whose keys are commands', () => {
  page.innerHTML = '<div data-focus-scope="timing"><select></select></div>';
  const kind = (selector: string) => focusKind(page.querySelector(selector));
  // The select stands inside the `timing` scope, yet reports none, so its letters are not taken
  // for that pane's commands.
  expect(kind('select')).toMatchObject({ keepsKeys: true, scope: null });
  expect(kind('div')).toMatchObject({ keepsKeys: false, scope: 'timing' });
});
