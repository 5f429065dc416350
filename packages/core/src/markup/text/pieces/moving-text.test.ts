/*
 * Checks the markup of a text caught in the middle of its motions. A Markdown string and a moment
 * go through the same writer that text objects use, and the printed result is compared as a
 * string. The table compares whole markup, so a change in attribute order or spacing fails it too.
 * The two tests after it pull out only the pieces they ask about, because there the cutting
 * matters and not the styling.
 */
import { expect, test } from 'vitest';
import type { EnterMotion, ExitMotion } from '../../../objects/records/property-values.ts';
import { printMarkup } from '../../write.ts';
import { textContentMarkup } from '../content.ts';
import type { TextMoment } from './moving-words.ts';

/**
 * A look at rest in everything but opacity. A case that overrides one value therefore moves that
 * value alone, and stays see-through unless it sets opacity to 1 as well.
 */
const faded = { offset: { x: 0, y: 0 }, scale: 1, rotation: 0, blur: 0, opacity: 0, wipe: 1 };
/**
 * With a spread of 1 the pieces go one after another, so a piece's own progress is progress times
 * the count, less its index, kept within 0 and 1. Three words at 0.5 give 1.5: the first has
 * arrived, the second is halfway, the third has not begun.
 */
const entering = (by: EnterMotion['basedOn'], from: Partial<typeof faded> = {}, progress = 0.5): EnterMotion => ({
  basedOn: by,
  spread: 1,
  progress,
  interpolation: 'linear',
  from: { ...faded, ...from },
});

/**
 * The changes are spread last, so a case can replace the cases or the locale as well as add
 * motions.
 */
function html(markdown: string, changes: Partial<TextMoment>): string {
  const moment = { fontSize: 40, cases: { text: 'none' }, locale: 'en', ...changes } as const;
  return printMarkup(textContentMarkup(markdown, { moment }));
}

/**
 * A copy repeats words that already stand in the line, so it is expected to be hidden from screen
 * readers and inert. Its number must match that of its place.
 */
const copy = (anchor: number, style: string, words: string) =>
  `<span class="vq-piece-copy" aria-hidden="true" inert style="position-anchor:--vq-piece-${anchor};${style}">${words}</span>`;
const place = (anchor: number, words: string) =>
  `<span class="vq-piece-line" style="anchor-name:--vq-piece-${anchor}">${words}</span>`;
const unseen = (words: string) => `<span class="vq-piece-unseen">${words}</span>`;

// Each row holds a title, the Markdown, the changes to the moment and the expected markup. In the
// turning case two words at 0.25 give 0.5, so the first stands at 45 of its 90 degrees and the
// second still at 90.
test.each<[string, string, Partial<TextMoment>, string]>([
  [
    'words that shift stay in their line, with the blanks behind them',
    'One two three',
    { enter: entering('word', { offset: { x: 0, y: 1 } }) },
    `<p>One <span class="vq-piece" style="position:relative;top:0.5em;opacity:0.5">two </span>${unseen('three')}</p>`,
  ],
  [
    'a word that turns is drawn apart, over its place in the line',
    '**On**e two',
    { enter: entering('word', { rotation: 90, opacity: 1 }, 0.25) },
    `<p class="vq-piece-block">${place(1, '<strong>On</strong>e')}${unseen(' ')}${place(2, 'two')}` +
      `${copy(1, 'transform:rotate(45deg)', '<strong>On</strong>e')}${copy(2, 'transform:rotate(90deg)', 'two')}</p>`,
  ],
  [
    'where a line may break, what is drawn apart does, too',
    '今日',
    { enter: entering('word', { scale: 3, opacity: 1 }) },
    `<p class="vq-piece-block">${place(1, '今')}${place(2, '日')}` +
      `${copy(1, 'transform:scale(2)', '今')}${copy(2, 'transform:scale(2)', '日')}</p>`,
  ],
  [
    'words that are drawn apart keep their case',
    'ab cd',
    { enter: entering('word', { scale: 3, opacity: 1 }, 0.25), cases: { text: 'capitalize' } },
    `<p class="vq-piece-block">${place(1, 'ab')}${unseen(' ')}${place(2, 'cd')}` +
      `${copy(1, 'transform:scale(2)', 'Ab')}${copy(2, 'transform:scale(3)', 'Cd')}</p>`,
  ],
  [
    'letters of a word move in a copy of it, where they stand together as they do at rest',
    'ab c',
    { enter: entering('character', {}, 0.25) },
    `<p class="vq-piece-block">${place(1, 'ab')}${unseen(' c')}` +
      `<span class="vq-piece-copy" aria-hidden="true" inert style="position-anchor:--vq-piece-1">` +
      `<span class="vq-piece" style="opacity:0.75">a</span>${unseen('b')}</span></p>`,
  ],
  [
    'a marker comes with the first words of its item, and code with the whole',
    '- One\n- two\n\n```\nx\n```',
    { enter: entering('word') },
    `<ul role="list" style="--vq-list-bullet:var(--vq-bullet-0,var(--vq-bullet-last))"><li style="--vq-marker-opacity:1"><p>One</p></li>` +
      `<li style="--vq-marker-opacity:0"><p>${unseen('two')}</p></li></ul><pre style="opacity:0.5"><code>x</code></pre>`,
  ],
  [
    'paragraphs move as they are, and those that wait are hidden',
    'One\n\ntwo\n\nthree',
    {
      paragraphEnters: [
        { paragraph: 2, from: { ...faded, offset: { x: 2, y: 0 } }, interpolation: 'linear', progress: 0.5 },
      ],
      paragraphsAhead: [3],
    },
    '<p>One</p><p style="transform:translate(1em,0em);opacity:0.5">two</p><p style="visibility:hidden">three</p>',
  ],
  [
    'a motion that is over leaves no trace',
    'One two',
    { enter: entering('word', {}, 1), exit: { ...entering('word', {}, 0), to: faded } as unknown as ExitMotion },
    '<p>One two</p>',
  ],
])('%s', (_, markdown, moment, markup) => {
  expect(html(markdown, moment)).toBe(markup);
});

test.each([
  ['Thai', 'สวัสดีครับทุกคน', ['สวัสดี', 'ครับ', 'ทุก', 'คน']],
  ['Khmer', 'ខ្ញុំស្រលាញ់អ្នក', ['ខ្ញុំ', 'ស្រលាញ់', 'អ្នក']],
])('lines of moving words in %s break as they do at rest', (_, words, parts) => {
  // At progress 0 with full opacity every word is turned and none is hidden, so each part gets a
  // place in the line.
  const turning = html(words, { enter: entering('word', { rotation: 90, opacity: 1 }, 0) });
  // Only places carry anchor-name, while copies carry position-anchor, so no part is counted
  // twice.
  const placed = [...turning.matchAll(/anchor-name[^>]+>([^<]+)</g)].map(([, part]) => part);
  expect(placed).toEqual(parts);
});

test('letters of joining scripts are held in their form', () => {
  const letters = html('بات', { enter: entering('character', { scale: 3, opacity: 1 }, 0) });
  const joined = [...letters.matchAll(/scale\(3\)">([^<]+)</g)].map(([, letter]) => letter);
  // The first two letters join, so each keeps a zero-width joiner on the side where its neighbour
  // was. Alef does not join the letter after it, so the last one stands bare.
  expect(joined).toEqual(['ب\u200d', '\u200dا', 'ت']);
});
