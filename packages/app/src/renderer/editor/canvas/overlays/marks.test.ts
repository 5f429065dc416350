/*
 * Checks what marks tell people: which of them a screen reader hears of, and what advice stands at
 * words that the slide cuts off. The first test needs real elements from showMarks, while the
 * second reads the plain records of overflowMarks.
 */
import { expect, test } from 'vitest';
import { showMarks } from './marks.ts';
import { overflowMarks, type OverflowView } from './overflow.ts';

test('who hears the page is told of what a click does, and not of handles that are dragged', () => {
  const parent = document.createElement('div');
  const help = (label: string) => ({ label, title: label });
  const handle = { key: 'handle', className: '', help: help('Resize'), onPress: () => undefined };
  const link = { key: 'link', className: '', help: help('Edit link'), onClick: () => undefined };
  showMarks(parent, [handle, link]);
  // Null means that the attribute isn't there at all, so the link is announced.
  expect([...parent.children].map(({ ariaHidden }) => ariaHidden)).toEqual(['true', null]);
});

// The slide is 1920 wide and the frame 1728. From 1500 it ends at 3228, so moving it helps; from
// 96 it ends at 1824, inside the slide, and only smaller words do.
test.each([
  ['Move it', 1500],
  ['smaller font size', 96],
])('words that the slide’s edge hides are told “%s” where their frame begins at %i', (advice, x) => {
  const number = { id: 'number', type: 'text', text: '€12.4M', frame: { x, y: 288, width: 1728, height: 588 } };
  const marks = overflowMarks({
    objects: { get: () => number, isVisible: () => true, hasFlag: () => false },
    overflowing: [{ id: 'number', hidden: 'slide' }],
    scale: 1,
    slideSize: { width: 1920, height: 1080 },
    readOnly: false,
    keptWordsIds: new Set(),
  } as unknown as OverflowView);
  expect(marks.map(({ help }) => help?.info)).toEqual([expect.stringContaining(advice)]);
});
