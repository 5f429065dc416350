/*
 * Checks what is read of a slide and in which order: bare frames are sorted first, then objects of
 * resolved slides, then their words as plain text. The last test collects icons from objects and
 * animation curves alike. Slides come from `resolved`, which is given objects, words or steps, so
 * these tests cover resolution too.
 */
import { expect, test } from 'vitest';
import { frame, resolved } from '../made-slides.ts';
import { iconsUsed } from './icons.ts';
import { objectsInReadingOrder, plainWordsOf, slidePlainText, slideTitle } from './plain-text.ts';
import { readingOrderOf } from './reading-order.ts';

const item = (id: string, x: number, y: number, width = 100, height = 100) => ({ id, frame: { x, y, width, height } });
const order = (...items: ReturnType<typeof item>[]) => readingOrderOf(items).map(({ id }) => id);

test('columns are read from the top, the left one first', () => {
  // `c` is lowest but ends at x = 50, left of the others at 100, so its column comes first.
  expect(order(item('a', 100, 0), item('b', 100, 200), item('c', 0, 300, 50, 50))).toEqual(['c', 'a', 'b']);
  // Equal frames fall back to the ids compared as text: "10" stands before "9", whatever order
  // they came in.
  expect(order(item('9', 0, 0), item('10', 0, 0))).toEqual(['10', '9']);
  expect(order(item('b', 0, 0, 100, 0), item('a', 0, 0, 100, 0))).toEqual(['a', 'b']); // each waits for the other
});

test('a slide whose words begin on the right is read from there', () => {
  // With a direction given, only `a` and `c` get it, so two of three texts decide for the slide.
  // The filter keeps the ids of one letter, which are the three made here.
  const columns = (direction?: string) =>
    resolved({
      objects: ['a', 'b', 'c'].map((id, index) => ({
        id,
        type: 'text',
        frame: { x: 300 * index, y: 0, width: 200, height: 50 },
        ...(direction && id !== 'b' && { 'text-direction': direction }),
      })),
    }).slide.objects.filter(({ id }) => id.length === 1);
  const read = (direction?: string) => objectsInReadingOrder({ objects: columns(direction) }).map(({ id }) => id);
  expect([read(), read('rtl')]).toEqual([
    ['a', 'b', 'c'],
    ['c', 'b', 'a'],
  ]);
});

test('a slide says its own words with their fields, and none that are hidden', () => {
  const objects = [
    { id: 'note', type: 'text', frame: { ...frame, y: 800 } },
    { id: 'group', type: 'group', visible: false },
    { id: 'secret', type: 'text', frame, parent: 'group' },
  ];
  const words = {
    title: '# Slide {{slide-number}}',
    note: '10<sup>6</sup>\n\n- two',
    secret: 'Hush',
    grid: '| a | b |\n| --- | --- |\n| c |  |',
  };
  const { slide } = resolved({ objects }, words);
  const fields = { 'slide-number': '7' };
  // `secret` is left out because its parent is invisible, and the empty fourth cell leaves no
  // line.
  expect(slidePlainText(slide, fields)).toBe('Slide 7\na\nb\nc\n10⁶\ntwo');
  expect(slideTitle(slide, fields)?.id).toBe('title');
});

test('a line break is a blank, but not between signs that are written without any', () => {
  // Both the hard break and the empty line between paragraphs become a single blank.
  expect(plainWordsOf('One  \ntwo\n\nthree', {})).toBe('One two three');
  expect(plainWordsOf('日本\n語', {})).toBe('日本語');
  expect(plainWordsOf('CO<sub>2</sub>', {})).toBe('CO₂');
});

test('icons that the animation brings are among those of the slide', () => {
  const { slide } = resolved({
    objects: [{ id: 'sign', type: 'icon', icon: 'star', frame }],
    steps: [
      {
        id: 'a',
        curves: { 'sign.icon': { keyframes: { k: { time: 1, value: 'moon' }, l: { time: 2, value: 'star' } } } },
      },
    ],
  });
  // The curve returns to "star" at time 2, yet it is listed once.
  expect([...iconsUsed(slide)]).toEqual(['star', 'moon']);
});
