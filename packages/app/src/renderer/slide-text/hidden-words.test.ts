/*
 * Checks which texts and tables count as holding words that can't be read whole. Each case is a
 * scene of one node, rendered to markup, put into the page and measured there, so the answers rest
 * on real layout. Texts are asked only for yes or no, tables also for what hides the words.
 */
import { drained } from '@velmora/core/base/resumable';
import { MADE_BASE, MADE_STYLE, madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import type { SceneNode, TableNode, TextNode } from '@velmora/core/scene/node-types';
import { afterEach, expect, test } from 'vitest';
import { hidesWords, wordsHider } from './hidden-words.ts';

const host = document.createElement('div');
// Shown at 0.3 of its size, the slide has measured boxes smaller than its own pixels, and the
// tolerance of one pixel shrinks to 0.3.
host.style.cssText = 'position:absolute;transform:scale(0.3)';
afterEach(() => host.remove());

const at = (x: number, y: number) => ({ frame: { x, y, width: 400, height: 60 } });

// Lines are higher than letters: at -6 the line leaves the slide but the ink doesn't, at -12 the
// ink does too. At -500 a box 400 wide ends at -100, so no line meets the slide and the text
// counts as hidden on purpose.
test.each<[string, Partial<TextNode>, boolean]>([
  ['stands on the slide', at(100, 100), false],
  ['ends with the slide', at(0, 0), false],
  ['begins beside the slide', at(-30, 100), true],
  ['stands higher than the slide with the upper part of its line', at(100, -6), false],
  ['stands higher than the slide with its letters', at(100, -12), true],
  ['ends with blanks beside the slide', { ...at(1860, 100), content: 'I\u2003\u2003\u2003\u2003' }, false],
  ['leaves the slide only with the corner of its box', { ...at(0, 0), content: 'o', rotation: 45 }, false],
  ['runs off the slide', { ...at(100, 1000), content: 'Many words '.repeat(20) }, true],
  ['is one word that hardly ends', { ...at(100, 100), content: 'x'.repeat(100_000) }, true],
  ['lies beside the slide as a whole', at(-500, 100), false],
  ['fits on its path', { textPath: { geometry: 'M0 0 L1 0', offset: 0 } }, false],
  [
    'runs off the slide on its path',
    { ...at(1800, 100), textPath: { geometry: 'M0 0 L1 0', offset: 0 }, content: 'Many words here' },
    true,
  ],
  ['begins before its path', { textPath: { geometry: 'M0 0 L1 0', offset: -0.1 } }, true],
  [
    'is longer than its path',
    { content: 'Many words '.repeat(9), textPath: { geometry: 'M0 0 L1 0 L1 1 Z', offset: 0 } },
    true,
  ],
  ['is invisible', { ...at(-30, 100), opacity: 0 }, false],
])('a text that %s', (_, changes, hidden) => {
  expect(hidesWords(shown(madeText(changes)))).toBe(hidden);
});

const table = (y: number, columnWidth: number, ...words: readonly string[]): TableNode => ({
  ...MADE_BASE,
  id: 'sums',
  type: 'table',
  frame: { x: 100, y, width: columnWidth, height: 100 * words.length },
  cells: words.map((text) => [{ align: 'left', content: text === '' ? [] : [{ type: 'text', text }] }]),
  columnWidths: [columnWidth],
  rowHeights: words.map(() => 100),
  headerRow: false,
  headerColumn: false,
  alternatingRows: false,
  gridlines: 'none',
  fill: {},
  stroke: '#111111',
  strokeWeight: 0,
  strokeStyle: 'solid',
  inset: 10,
  style: MADE_STYLE,
  marks: {},
});

// Rows are 100 high: a table at 900 has its third row at 1100, beyond the slide on which it
// begins. At 875 that row starts at 1075, still on the slide, but the inset of 10 puts its words
// past the edge. A blank joins digits only before exactly three of them, so 3 970 229 is one
// number and 13 2026 are two.
test.each<[string, TableNode, ReturnType<typeof wordsHider>]>([
  ['stands on the slide', table(100, 300, 'Paid', '3,970,229'), undefined],
  ['has rows below the slide', table(900, 300, 'a', 'b', 'c'), 'slide'],
  ['has a row that begins above the slide’s edge, and its words below', table(875, 300, 'a', 'b', 'c'), 'slide'],
  ['has only empty rows below the slide', table(900, 300, 'a', '', ''), undefined],
  ['lies below the slide as a whole', table(1100, 300, 'a', 'b'), undefined],
  ['breaks an amount', table(100, 130, '3,970,229'), 'column'],
  ['breaks an amount between its thousands', table(100, 130, '3 970 229'), 'column'],
  ['breaks a name', table(100, 130, 'Netherlands'), 'column'],
  ['breaks a line of a language without blanks', table(100, 130, 'ネットワーク'), undefined],
  ['breaks a line between a month and its year', table(100, 130, 'Week 13 2026'), undefined],
])('a table that %s', (_, node, hider) => {
  const slide = shown(node);
  expect(wordsHider(slide, slide)).toBe(hider);
});

/**
 * The host must be in the document: without layout the slide has no width, and wordsHider answers
 * undefined.
 */
function shown(node: SceneNode): HTMLElement {
  const { html, css } = drained(sceneMarkup(madeScene([node]), madeOptions()));
  host.innerHTML = `<style>${css}</style>${html}`;
  document.body.append(host);
  return host.querySelector('section')!;
}
