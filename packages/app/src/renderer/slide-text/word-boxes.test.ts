/*
 * Checks where the words, list markers and painted parts of an object are, by rendering it into a
 * real page and asking the box functions. The page shows everything at half its size, so a mix-up
 * of screen pixels and the object's own pixels shows in the numbers. Text scenes go through
 * `shown`, while the last two tests write plain elements into the same host. Each new content
 * replaces the one before, so boxes to compare with are read first.
 */
import { drained } from '@velmora/core/base/resumable';
import { MADE_STYLE, madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import type { TextNode } from '@velmora/core/scene/node-types';
import { afterEach, expect, test } from 'vitest';
import { listMarkerBoxes } from './list-markers.ts';
import { paintsSomething, visibleBox } from './painted-boxes.ts';
import { shownTextPieces } from './shown-pieces.ts';
import { objectInkBox, objectWordRects } from './word-boxes.ts';

const SCALE = 0.5;
const host = document.createElement('div');
// The host sits in the corner of the page and shrinks towards it, so that a place on the screen is
// exactly half the place in the host.
host.style.cssText = `position:absolute;left:0;top:0;transform:scale(${SCALE});transform-origin:0 0`;
afterEach(() => host.remove());

const FRAME = { x: 100, y: 100, width: 400, height: 200 };
/**
 * Returns the object, not the host. An object from an earlier call is no longer on the page and
 * has no boxes.
 */
function shown(changes: Partial<TextNode>): HTMLElement {
  const { html, css } = drained(sceneMarkup(madeScene([madeText({ frame: FRAME, ...changes })]), madeOptions()));
  host.innerHTML = `<style>${css}</style>${html}`;
  document.body.append(host);
  return host.querySelector<HTMLElement>('[data-vq-object]')!;
}
const look = { offset: { x: 0, y: 2 }, scale: 2, rotation: 0, blur: 0, opacity: 0, wipe: 1 };
/**
 * Linear, and with a fixed start, so that a given progress always shows the same state.
 */
const enter = (basedOn: 'word' | 'character', progress: number): Partial<TextNode> => ({
  enter: { basedOn, spread: 1, progress, interpolation: 'linear', from: look, locale: 'en' },
});

// The two numbers are the boxes by line and by word. Words with different marks are texts of their
// own, so one line with a bold word in the middle already has three boxes. A path counts as a
// single box, however many words it has.
test.each<[string, Partial<TextNode>, number, number]>([
  ['two lines', { content: 'One two  \nthree' }, 2, 3],
  ['marks', { content: 'One **two** three' }, 3, 3],
  ['columns', { content: 'One\n\ntwo', style: { ...MADE_STYLE, columnCount: 2 } }, 2, 2],
  ['a path', { content: 'One two', textPath: { geometry: 'M0 0 L1 1', offset: 0 } }, 1, 1],
  ['rolling digits', { content: '42', wheels: [{ position: 4.5 }, { position: 2.5 }] }, 2, 2],
  ['no words', { content: '' }, 0, 0],
])('a text with %s has a box for each of them', (_, changes, lines, words) => {
  const object = shown(changes);
  expect(objectWordRects(object)).toHaveLength(lines);
  // With `false` as its second argument the function gives a box for each word instead of each
  // line.
  expect(objectWordRects(object, false)).toHaveLength(words);
});

test.each(['word', 'character'] as const)('pieces that come in by %s are where they are seen', (basedOn) => {
  const content = 'One two three';
  // Read before the next `shown` takes this object off the page.
  const resting = objectWordRects(shown({ content }));
  const object = shown({ content, ...enter(basedOn, 0.4) });
  const pieces = [...shownTextPieces(object)].flatMap(([own, parts]) =>
    parts.map(({ from, to, text, at, unseen }) => {
      // Wherever a piece is seen, it has to hold the same letters as its range in the object's own
      // text. Otherwise a range of words would be looked up at the wrong place.
      expect(text.data.slice(at, at + to - from)).toBe(own.data.slice(from, to));
      return { isCopy: text !== own, unseen };
    }),
  );
  // At this progress there have to be both pieces seen as copies and pieces not seen yet, or the
  // check of the letters above would prove little.
  expect(pieces.some(({ isCopy }) => isCopy)).toBe(true);
  expect(pieces.some(({ unseen }) => unseen)).toBe(true);
  const lowest = (rects: readonly DOMRect[]) => Math.max(...rects.map(({ bottom }) => bottom));
  // The pieces come from below, so their lowest edge has to lie deeper than that of the resting
  // text, by more than 5 pixels on the screen.
  expect(lowest(objectWordRects(object))).toBeGreaterThan(lowest(resting) + 5);
});

test.each(['ltr', 'rtl'] as const)('bullets stand where reading begins, %s', (direction) => {
  const side = direction === 'rtl' ? 'right' : 'left';
  for (const align of [side, 'center'] as const) {
    const object = shown({ content: '- One\n- two', style: { ...MADE_STYLE, direction, align } });
    // The second argument is the inverse of the scale, here 2: pixels of the object for each pixel
    // of the screen.
    const [first, ...rest] = listMarkerBoxes(object, 1 / SCALE);
    const [word] = objectWordRects(object);
    expect(rest).toHaveLength(1);
    expect(first!.right - first!.left).toBeGreaterThan(3);
    if (direction === 'rtl') expect(first!.left).toBeGreaterThanOrEqual(word!.right);
    else expect(first!.right).toBeLessThanOrEqual(word!.left);
  }
  // The host still holds the last list shown. Without a bullet its items have to give no boxes at
  // all, not empty ones.
  for (const item of host.querySelectorAll<HTMLElement>('ul')) item.style.setProperty('--vq-list-bullet', 'none');
  expect(listMarkerBoxes(host, 1 / SCALE)).toEqual([]);
});

test('the ink of an object holds its words, markers and lines, and on demand its box', () => {
  const words = objectInkBox(shown({ content: 'One' }), SCALE)!;
  // The ink begins at the object's left edge and covers the word alone, not the 400 pixels of the
  // frame.
  expect(words).toMatchObject({ x: 0 });
  expect(words.width).toBeLessThan(100);
  expect(objectInkBox(shown({ content: '> One' }), SCALE)!.x).toBe(0);
  const dropShadow = { offset: { x: 9, y: 9 }, size: 9, spread: 0, color: '#000000', opacity: 1 };
  const filled = shown({ content: 'One', fill: { color: '#FF0000' }, style: { ...MADE_STYLE, dropShadow } });
  // With the box asked for, the result is the whole frame in the object's own pixels, 400 × 200
  // and not the 200 × 100 on the screen. The shadow doesn't make it larger.
  expect(objectInkBox(filled, SCALE, true)).toEqual({ ...FRAME, x: 0, y: 0 });
  expect(objectInkBox(shown({ content: '' }), SCALE)).toBeNull();
});

// Words alone don't count as painting, only what the element's own box shows. A border has to be
// visible on just one side.
test.each<[string, string, boolean]>([
  ['words', '', false],
  ['a border', 'border-left:2px solid red', true],
  ['a hidden border', 'border:2px hidden red', false],
  ['a colour', 'background:rgb(0 0 0)', true],
  ['a colour that is clear', 'background:rgb(0 0 0/0)', false],
  ['a gradient', 'background:linear-gradient(red,blue)', true],
])('an element with %s paints something or not', (_, style, paints) => {
  host.innerHTML = `<p style="${style}">words</p>`;
  document.body.append(host);
  expect(paintsSomething(host.firstElementChild!)).toBe(paints);
});

// The element is 200 × 100 and shows as 100 × 50. Cutting 10% off each side takes 20 and 10, on
// the screen 10 and 5, and leaves 80 × 40. Round corners change nothing, and a box that is cut
// away entirely gives zeros for its place too.
test.each<[string, number[]]>([
  ['inset(10%)', [10, 5, 80, 40]],
  ['inset(10px 20px round 5px)', [10, 5, 80, 40]],
  ['inset(100%)', [0, 0, 0, 0]],
  ['none', [0, 0, 100, 50]],
])('%s leaves a part of a box', (clip, expected) => {
  host.innerHTML = `<div style="width:200px;height:100px;clip-path:${clip}"></div>`;
  document.body.append(host);
  const { x, y, width, height } = visibleBox(host.firstElementChild as HTMLElement);
  expect([x, y, width, height]).toEqual(expected);
});
