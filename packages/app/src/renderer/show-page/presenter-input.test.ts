/*
 * Feeds made-up events to followPresenter and collects what it tells the voice. A plain element
 * takes the place of the window, as little more than its event listeners is needed. The tests
 * cover what reaches the host, when a focused control keeps its keys, and what is left to a
 * browser that isn't the show's own.
 */
import { expect, test } from 'vitest';
import type { ShowSignal } from '../../shared/show/show-keys.ts';
import type { ShowCommand } from '../../shared/show/show-state.ts';
import { followPresenter } from './presenter-input.ts';

test('keys, clicks and links reach the host, but not the click that brings the window forward', async () => {
  const told: (ShowSignal | ShowCommand)[] = [];
  const page = document.createElement('div');
  page.innerHTML =
    '<p></p><a href="#slide-two"><b></b></a><a href="https://example.org/"></a><i data-vq-link="slide:skipped"></i>';
  const voice = {
    signal: (signal: ShowSignal) => told.push(signal),
    command: (command: ShowCommand) => told.push(command),
  };
  followPresenter(page as unknown as Window, voice, () => [{ slideId: 'one' }, { slideId: 'two' }]);
  const press = (key: string, repeat = false) => page.dispatchEvent(new KeyboardEvent('keydown', { key, repeat }));
  // The press starts at 0 and the click lands at `moved`. A `detail` of 1 marks a click by
  // pointer; with 0 it would count as one by key, and the distance would not matter.
  const click = (selector: string, moved = 0): void => {
    for (const [type, clientX] of [['pointerdown', 0] as const, ['click', moved] as const]) {
      const press = { clientX, detail: 1, bubbles: true, cancelable: true };
      page.querySelector(selector)!.dispatchEvent(new MouseEvent(type, press));
    }
  };

  // The first round gives next and black, the second only next, because black doesn't go on while
  // its key is held. F5 tells nothing.
  for (const repeat of [false, true]) for (const key of ['ArrowRight', 'b', 'F5']) press(key, repeat);
  // The click right after this falls within the 100 ms in which a click only wakes the window; the
  // 120 ms of waiting then end that time.
  page.dispatchEvent(new FocusEvent('focus'));
  click('p');
  await new Promise((settle) => setTimeout(settle, 120));
  // 40 pixels are more than the 12 that a click may stray, so nothing is told.
  click('p', 40); // a line that is drawn with the laser
  // In turn: the next slide, the slide at index 1 through the link around `b`, the outer address,
  // and nothing for `i`, which has no href.
  for (const selector of ['p', 'b', '[href^=https]', 'i']) click(selector);
  expect(told).toEqual([
    { signal: 'next' },
    { signal: 'black' },
    { signal: 'next' },
    { signal: 'next' },
    { type: 'go-to', slide: 1 },
    { type: 'link', target: 'https://example.org/' },
  ]);
});

test('a control keeps the keys of who went there by keyboard, until they go on with the show or use the pointer', () => {
  const told: (string | undefined)[] = [];
  const page = document.body.appendChild(document.createElement('div'));
  // With a shadow root, the control is found only through the composed path, and its focus only by
  // going down from the document's active element.
  const root = page.appendChild(document.createElement('span')).attachShadow({ mode: 'open' });
  root.innerHTML = '<input type="range"><a href="#"></a><button></button>';
  const voice = { signal: ({ value, signal }: ShowSignal) => told.push(value ?? signal), command: () => undefined };
  followPresenter(page as unknown as Window, voice, () => []);
  const within = { bubbles: true, composed: true };
  for (const [selector, key, leaving] of [
    ['input', 'ArrowRight', new PointerEvent('pointerup', within)],
    ['a', 'Enter', new PointerEvent('pointerup', within)],
    ['button', 'Enter', new KeyboardEvent('keydown', { key: '7', ...within })],
  ] as const) {
    const control = root.querySelector<HTMLElement>(selector)!;
    control.focus();
    control.dispatchEvent(new KeyboardEvent('keydown', { key, ...within }));
    expect(root.activeElement).toBe(control);
    // Either a released pointer or a key of the show takes the focus away.
    control.dispatchEvent(leaving);
    expect(root.activeElement).toBeNull();
  }
  // ArrowRight and both Enters stayed with their controls.
  expect(told).toEqual(['7']);
  page.remove();
});

test('in somebody else’s browser only the keys of the show are taken', () => {
  const page = document.createElement('div');
  const voice = { signal: () => undefined, command: () => undefined };
  followPresenter(
    page as unknown as Window,
    voice,
    () => [],
    ({ signal }) => signal === 'next',
  );
  // dispatchEvent answers false once a listener has prevented the default, which works only for
  // cancelable events.
  const isTaken = (event: Event) => !page.dispatchEvent(event);
  const press = (key: string, ctrlKey = false) =>
    isTaken(new KeyboardEvent('keydown', { key, ctrlKey, cancelable: true }));
  expect([press('ArrowRight'), press('n'), press('F5'), press('+', true), press('f', true)]).toEqual([
    true,
    false,
    false,
    false,
    false,
  ]);
  // With `takes` given, no listener for the context menu is added at all.
  expect(isTaken(new MouseEvent('contextmenu', { cancelable: true }))).toBe(false);
});
