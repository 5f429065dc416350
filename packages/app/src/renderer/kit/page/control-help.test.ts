/*
 * Describes controls in a small page, then changes attributes and elements and looks again. The
 * steps share one page and build on each other, so their order matters.
 */
import { afterAll, afterEach, expect, test } from 'vitest';
import { afterPaint } from './after-paint.ts';
import { installControlHelp } from './control-help.ts';

const root = document.createElement('div');
document.body.append(root);
let remove: () => void;
afterEach(() => remove());
afterAll(() => root.remove());

/**
 * The observer hears of a change in a microtask, after the outer `afterPaint` here was requested.
 * Its own work therefore comes later than that one, and only the second is sure to follow it.
 */
const changed = () => new Promise<void>((settle) => afterPaint(() => afterPaint(settle)));
const said = (selector: string) => root.querySelector(selector)?.ariaDescription ?? null;

test('controls are described by their help, and by why they can not be used', async () => {
  root.innerHTML = `<div id="row" data-info="Size of it."><input id="size"></div>
    <div data-info="One of them."><div class="scene-segmented"><button id="a"></button><button id="b" disabled
    data-info-reason="Not now."></button></div></div>
    <button id="own" data-info="Ours." aria-description="The page’s own."></button>`;
  remove = installControlHelp(root);
  expect([said('#size'), said('#a'), said('#b'), said('#own')]).toEqual([
    'Size of it.',
    'One of them.',
    'Not now. One of them.',
    'The page’s own.',
  ]);

  // The refusal stands on the row, yet reaches the input, which is the row's first control.
  const row = root.querySelector('#row')!;
  row.setAttribute('data-info-refusal', 'Locked.');
  root.querySelector('input')!.disabled = true;
  root.insertAdjacentHTML('beforeend', '<p><button id="new" data-info="New."></button></p>');
  await changed();
  expect([said('#size'), said('#new')]).toEqual(['Locked. Size of it.', 'New.']);

  // Without help the description that was set goes back to null, while the page's own outlasts
  // even new help.
  row.removeAttribute('data-info');
  root.querySelector('#own')!.setAttribute('data-info', 'Changed.');
  await changed();
  expect([said('#size'), said('#own')]).toEqual([null, 'The page’s own.']);
});
