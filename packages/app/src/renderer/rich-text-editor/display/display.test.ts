/*
 * Checks that words stand at the same places in the editor as on the slide. Each case draws one
 * text as slide markup in a shared host, notes where its words are, then empties the content
 * element and mounts an editor with the same Markdown there. Both lists of places come from the
 * same function and must agree in words, order and whole pixels. The places are measured, so the
 * host has to be in the document and the page needs real layout.
 */
import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText, MADE_STYLE } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import { afterEach, expect, test } from 'vitest';
import { SlideTextEditor } from '../slide-text-editor.ts';

const host = document.createElement('div');
let open: SlideTextEditor | undefined;
// The editor is kept outside of the test, so it is also destroyed when an expectation fails.
afterEach(() => {
  open?.destroy();
  host.remove();
});

/** Where each word stands. */
function wordPlaces(root: Element): string[] {
  const places: string[] = [];
  const walker = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  const origin = root.getBoundingClientRect();
  while (walker.nextNode()) {
    const node = walker.currentNode as Text;
    if (node.parentElement!.closest('.vq-code-line-number')) continue; // the slide's styles write them
    // Only ASCII letters, digits and underscores make a word here. The Arabic word of the last
    // case gets no entry, but its width still moves its neighbours.
    for (const { 0: word, index } of node.data.matchAll(/\w+/g)) {
      const range = document.createRange();
      range.setStart(node, index);
      range.setEnd(node, index + word.length);
      const { left, top } = range.getBoundingClientRect();
      places.push(`${word} ${Math.round(left - origin.left)} ${Math.round(top - origin.top)}`);
    }
  }
  return places;
}

// The long numbered list goes up to 12, so its gutter has to hold two digits.
test.each([
  ['words and headings', 'one **two**\n\n# three\n\nfour `five`\\\nsix', {}],
  ['bullets', '- one\n- two\n  - three\n  - four\n- five\n\nsix', {}],
  [
    'numbers',
    `one\n\n${Array.from({ length: 12 }, (_, index) => `${index + 1}. n${index}`).join('\n')}\n\n- two\n  1. three`,
    {},
  ],
  ['blocks in items', '- one\n\n  two\n- # three\n- > four\n\nfive', {}],
  ['quotes', 'one\n\n> two\n>\n> - three\n\nfour', {}],
  ['code and rules', 'one\n\n```js {lines:true}\nlet two = 3\nlet four\n```\n\n---\n\nfive', {}],
  ['centred lines', 'one\n\n- two\n  - three\n\nfour', { align: 'center' }],
  ['columns', 'one\n\ntwo\n\nthree\n\nfour', { columnCount: 2 }],
  ['words from the right', '(one).\n\n- (two) كلمة\n- (three) four!', { align: 'right', direction: 'rtl' }],
] as const)('%s stand where the slide has them', (_, content, style) => {
  const text = madeText({
    id: 'words',
    content,
    style: { ...MADE_STYLE, ...style },
    frame: { x: 0, y: 0, width: 600, height: 700 },
  });
  const { html, css } = drained(sceneMarkup(madeScene([text]), madeOptions()));
  host.innerHTML = `<style>${css}</style>${html}`;
  document.body.append(host);
  const words = host.querySelector('.vq-scene-text-content')!;
  const drawn = wordPlaces(words);
  // Only the words go: the element stays with the slide's styles on it. Their places must have
  // been read by now.
  words.replaceChildren();
  open = new SlideTextEditor({
    schema: 'rich-text',
    markdown: content,
    objectId: 'words',
    objectLabel: 'Words',
    look: { weights: { text: 400, bold: undefined }, isRightToLeft: 'direction' in style },
    onBlur: () => undefined,
    onEscape: () => undefined,
  });
  open.mount(words as HTMLElement);
  expect(wordPlaces(words)).toEqual(drawn);
});
