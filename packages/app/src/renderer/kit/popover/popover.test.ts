/*
 * Checks the two halves of a popover apart from any component: where the panel is placed, which is
 * plain arithmetic on boxes, and which presses dismiss it, which needs real elements since the
 * watcher reads the path of an event. The elements live in one container that is emptied after
 * each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { watchOutsidePress } from './outside-press.ts';
import { placePopover } from './placement.ts';

const page = document.createElement('div');
document.body.append(page);
afterEach(() => page.replaceChildren());

const window1000 = { width: 1000, height: 800 };
/**
 * An anchor is 100 wide and 20 high, so a panel below one at 100 starts at 100 + 20 + 8 = 128.
 */
const anchor = (left: number, top: number, within?: Parameters<typeof placePopover>[0]['within']) => ({
  left,
  top,
  right: left + 100,
  bottom: top + 20,
  within,
});

test.each([
  ['below its anchor', anchor(50, 100), { left: 50, top: 128 }],
  ['above it at the foot of the window', anchor(50, 700), { left: 50, top: 492 }],
  ['inside of the window', anchor(950, 100), { left: 692, top: 128 }],
  [
    'inside of a pane that is wide enough',
    anchor(50, 100, { left: 0, top: 0, right: 340, bottom: 800 }),
    { left: 32, top: 128 },
  ],
  [
    'inside of the window when the pane is too narrow',
    anchor(50, 100, { left: 0, top: 0, right: 200, bottom: 800 }),
    { left: 50, top: 128 },
  ],
])('a panel lies %s', (_, at, expected) => {
  expect(placePopover(at, { width: 300, height: 200 }, window1000)).toEqual(expected);
});

test('a press elsewhere closes a panel, but none in its own layers', () => {
  page.innerHTML =
    '<div id="panel"></div><div data-floating><b id="menu"></b></div><i id="button"></i><p id="away"></p>';
  const element = (id: string) => page.querySelector(`#${id}`)!;
  const dismiss = vi.fn();
  const stop = watchOutsidePress({ panel: () => element('panel'), dismiss, exempt: '#button' });
  // The menu is spared through its parent's `data-floating` and the button through the selector;
  // only the last press dismisses.
  for (const id of ['panel', 'menu', 'button', 'away']) {
    element(id).dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  }
  expect(dismiss).toHaveBeenCalledTimes(1);
  // A detail of 1 marks the click that follows a pointer press, which has been counted already.
  element('away').dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  expect(dismiss).toHaveBeenCalledTimes(1);
  // Without a detail it is 0, as for a click made by keys, and counts by itself.
  element('away').dispatchEvent(new MouseEvent('click', { bubbles: true }));
  expect(dismiss).toHaveBeenCalledTimes(2);
  stop();
});
