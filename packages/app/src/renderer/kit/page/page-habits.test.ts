/*
 * Tries three habits of a page in the browser: the ring on focus given by code, Return that
 * arrives as text, and cleaned copies. Each test puts its remover in a shared list; after each one
 * the list is run and emptied and the shared element cleared, so that no habit reaches the next
 * test.
 */
import { valueInSentence } from '@velmora/core/interface/text/phrases';
import { afterEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { installCopyCleaning } from './copy-cleaning.ts';
import { installFocusVisibility } from './focus-visibility.ts';
import { installReturnKeyText } from './return-key-text.ts';

const removals: (() => void)[] = [];
const page = document.createElement('div');
page.style.userSelect = 'text'; // the interface's styles may be there already
document.body.append(page);
afterEach(() => {
  for (const remove of removals.splice(0)) remove();
  page.replaceChildren();
});

test('a button that gets the focus by code shows its ring only to those who use keys', async () => {
  const original = HTMLElement.prototype.focus;
  removals.push(installFocusVisibility(window));
  page.innerHTML = '<button>A</button><input>';
  const [button, input] = [page.querySelector('button')!, page.querySelector('input')!];
  // The press makes the pointer the last thing used, so the focus that follows by code hides the
  // ring.
  await userEvent.click(page);
  button.focus();
  expect(button.matches(':focus-visible')).toBe(false);
  input.focus();
  expect(input.matches(':focus-visible')).toBe(true);
  await userEvent.keyboard('a');
  button.focus();
  expect(button.matches(':focus-visible')).toBe(true);
  // Taken out of the list, so that it doesn't run a second time afterwards.
  removals.pop()!();
  expect(HTMLElement.prototype.focus).toBe(original);
});

test('a typed Return begins a line in an area and sends the form of a field', () => {
  removals.push(installReturnKeyText(window));
  page.innerHTML = '<form><input><button type="submit"></button></form><textarea>a</textarea>';
  let sent = 0;
  page.querySelector('form')!.addEventListener('submit', (event) => {
    // A form really sent would navigate the test page away.
    event.preventDefault();
    sent += 1;
  });
  const type = (selector: string) => {
    const field = page.querySelector<HTMLInputElement>(selector)!;
    field.focus();
    const init = { inputType: 'insertText', data: '\r', bubbles: true, cancelable: true };
    // False once a listener has cancelled the event: two of them below mean that both Returns were
    // taken over.
    return field.dispatchEvent(new InputEvent('beforeinput', init));
  };
  expect([type('input'), type('textarea'), sent]).toEqual([false, false, 1]);
  // Where the new line lands depends on the caret, so only its presence is checked.
  expect(page.querySelector('textarea')!.value).toContain('\n');
});

test('copied sentences lose their invisible marks, and only they', () => {
  removals.push(installCopyCleaning(window));
  const copied = (sentence: string) => {
    page.textContent = sentence;
    getSelection()!.selectAllChildren(page);
    // An event made by code copies nothing itself, so this holds only what the listener wrote.
    const clipboardData = new DataTransfer();
    page.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true, cancelable: true }));
    return clipboardData.getData('text/plain');
  };
  expect(copied(`Couldn’t read ${valueInSentence('a.png')}.`)).toBe('Couldn’t read a.png.');
  expect(copied('Plain words.')).toBe(''); // the browser copies them itself, with their look
});
