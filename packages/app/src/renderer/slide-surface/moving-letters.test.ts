/*
 * Checks that letters which move in one by one end up where the resting text has them. The same
 * markdown is laid out twice, once arrived and once halfway through a motion too slight to see,
 * and each letter's place and font settings are compared by index. A jump at the end of the motion
 * would show up as a distance between the two.
 */
import type { EnterMotion } from '@velmora/core/objects/records/property-values';
import { MATERIALIZED_SCENE_CSS } from '@velmora/core/markup/styles/stylesheet';
import { textContentMarkup } from '@velmora/core/markup/text/content';
import { printMarkup } from '@velmora/core/markup/write';
import { afterEach, expect, test } from 'vitest';

const STANDING = { offset: { x: 0, y: 0 }, scale: 1, rotation: 0, blur: 0, opacity: 1, wipe: 1 };

afterEach(() => document.body.replaceChildren());

/** Where each letter stands, and which size it is drawn for. Without a look the letters have arrived. */
function letters(markdown: string, from: Partial<typeof STANDING> | null, { style, columns }: Box) {
  // With a look the motion stands at its middle, and whatever the look leaves out keeps its
  // resting value. Without one, progress 1 means that it is over.
  const enter: EnterMotion = {
    basedOn: 'character',
    spread: 100,
    progress: from ? 0.5 : 1,
    interpolation: 'linear',
    from: { ...STANDING, ...from },
  };
  const moment = { fontSize: 20, cases: { text: 'none' }, locale: 'en', enter } as const;
  const host = document.createElement('div');
  host.style.all = 'initial'; // other tests leave the look of windows on the page
  const root = host.attachShadow({ mode: 'open' });
  const words = printMarkup(textContentMarkup(markdown, { moment }));
  root.innerHTML =
    `<style>${MATERIALIZED_SCENE_CSS}</style><section class="vq-scene-slide"><div style="font-size:20px;${style}">` +
    `<div class="vq-scene-text-content${columns ? ' vq-scene-columns' : ''}">${words}</div></div></section>`;
  document.body.replaceChildren(host);
  const places: { x: number; y: number; drawnFor: string }[] = [];
  const texts = document.createTreeWalker(root.querySelector('section')!, NodeFilter.SHOW_TEXT);
  for (let node = texts.nextNode(); node; node = texts.nextNode()) {
    const { parentElement, nodeValue } = node;
    // Text in these pieces is left out, since the remaining letters must match the resting ones
    // one to one.
    if (parentElement!.closest('.vq-piece-line,.vq-piece-unseen')) continue;
    // The index counts characters but serves as an offset in the text node, which holds as long as
    // each character is a single code unit, as in the words below.
    for (const [index, letter] of Array.from(nodeValue!).entries()) {
      if (letter === ' ') continue;
      const range = document.createRange();
      range.setStart(node, index);
      range.setEnd(node, index + 1);
      const { x, y } = range.getBoundingClientRect();
      places.push({ x, y, drawnFor: getComputedStyle(parentElement!).fontVariationSettings });
    }
  }
  return places;
}

interface Box {
  readonly style: string;
  readonly columns?: true;
}

test.each<[string, string, Box]>([
  ['in a heading', '# VA To', { style: 'width:90px' }],
  ['in lines that stand close', 'Two lines of words', { style: 'width:90px;line-height:1.05' }],
  [
    'at the edges of columns',
    '- one\n- two\n- three\n- four',
    { style: 'width:300px;height:48px;--vq-column-count:2;--vq-column-gutter:20px', columns: true },
  ],
])('letters arrive where they stay, %s', (_, markdown, box) => {
  const resting = letters(markdown, null, box);
  // Makes sure that the box really breaks the text, or the comparison would prove little. In the
  // columns, four items at two heights mean that the second column is in use.
  expect(new Set(resting.map(({ y }) => y)).size).toBe(2);
  // Both looks are almost the resting one: a scale of 0.99999 shifts a letter by at most 0.003
  // pixels over a width of 300, far below the tolerance. Any larger distance comes from the
  // layout.
  for (const look of [{ opacity: 0.99 }, { scale: 0.99999 }]) {
    const arriving = letters(markdown, look, box);
    expect(arriving).toHaveLength(resting.length);
    for (const [index, { x, y, drawnFor }] of arriving.entries()) {
      const there = resting[index]!;
      expect(drawnFor).toBe(there.drawnFor);
      expect(Math.hypot(x - there.x, y - there.y)).toBeLessThan(box.columns ? 1.1 : 0.2);
    }
  }
});
