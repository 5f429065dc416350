/*
 * Checks the SVG drawn for a text that follows a path, by rendering a scene of one node to a
 * string and matching parts of it. The first tests cover lines at rest: where they are held, in
 * which direction they run and how they are painted. The later ones stop an entrance halfway and
 * check the piece on its way, before and after the places of its letters are known. Those places
 * outlive a render, so the test that keeps them must also forget them.
 */
import { expect, test } from 'vitest';
import { drained } from '../../../base/resumable.ts';
import type { EnterMotion } from '../../../objects/records/property-values.ts';
import type { PaintedTextStyle, TextNode } from '../../../scene/node-types.ts';
import { MADE_STYLE, madeOptions, madeScene, madeText } from '../../made-scenes.ts';
import { sceneMarkup } from '../../slide.ts';
import { forgetLaidLines, keepLaidLine } from './laid-lines.ts';

/**
 * OPEN runs level along the top of the frame, so the tests that turn a word can expect its middle
 * at height 0.
 */
const OPEN = 'M0 0 L1 0';
const CLOSED = 'M0 0 L1 0 L1 1 Z';

function html(
  geometry: string,
  offset: number,
  style: Partial<PaintedTextStyle> = {},
  changes: Partial<TextNode> = {},
) {
  // The changes are spread last, so a style given among them would replace the merged one.
  const node = madeText({ textPath: { geometry, offset }, style: { ...MADE_STYLE, ...style }, ...changes });
  return drained(sceneMarkup(madeScene([node]), madeOptions())).html;
}

/**
 * Hebrew letters make the line keep its rtl direction; without any, styleOfLine would switch it to
 * ltr and the anchors would change.
 */
const RIGHT_TO_LEFT = 'שלום (Hello)!';

// The anchor is relative to the reading direction: a line on the right side that is read from the
// right is held by its start, one on the left by its end. The closed path is written three times,
// so 50% of one round becomes (100 + 50) / 3 = 50% of the whole.
test.each<[string, string, number, Partial<PaintedTextStyle>, string, string, string?]>([
  ['at its start', OPEN, 0, {}, 'start', '0%'],
  ['about its middle, moved on', OPEN, 0.1, { align: 'center' }, 'middle', '60%'],
  ['at its end', OPEN, 0, { align: 'right' }, 'end', '100%'],
  ['from the right, at its end', OPEN, 0, { align: 'right', direction: 'rtl' }, 'start', '100%', RIGHT_TO_LEFT],
  ['from the right, at its start', OPEN, 0, { align: 'left', direction: 'rtl' }, 'end', '0%', RIGHT_TO_LEFT],
  ['in the second of three rounds', CLOSED, 0.5, {}, 'start', '50%'],
])('words are held %s', (_, geometry, offset, style, anchor, start, words = 'Hello') => {
  const line = html(geometry, offset, style, { content: words });
  expect(line).toContain(`text-anchor="${anchor}"`);
  expect(line).toContain(`startOffset="${start}">${words}</textPath>`);
  // The data begins with M, so the split gives an empty first part: two parts for one round, four
  // for three.
  expect(line.match(/ d="([^"]*)"/)![1]!.split('M')).toHaveLength(geometry === CLOSED ? 4 : 2);
});

test('a line without a letter that is read from the right keeps its order in a text that is, on the same side', () => {
  const line = html(OPEN, 0, { align: 'justify', direction: 'rtl' }, { content: '(Hello), world!' });
  expect(line).toMatch(/text-anchor="end" style="direction:ltr;[^>]*><textPath [^>]*startOffset="100%">/);
});

test('a gradient paints all letters of a line, whatever colour they have', () => {
  const fill = { type: 'linear', angle: 90, stops: [{ color: '#000000', position: 0 }] } as const;
  const words = { content: '[red]{color=#FF0000} **b**' };
  expect(html(OPEN, 0, {}, words)).toContain('<tspan class="vq-path-color" style="fill:#FF0000">red</tspan>');
  const line = html(OPEN, 0, { fill }, words);
  expect(line).toMatch(/fill:url\(#(vq-gradient-\w+)\).*">red <tspan class="vq-path-bold">b<\/tspan>/);
});

test('a piece on its way is a text of its own, in which only it shows', () => {
  const from = { offset: { x: 0, y: 1 }, scale: 1, rotation: 0, blur: 0, opacity: 0, wipe: 1 };
  // With a spread of 1 the words come one after another, so at 0.5 the first rests, the second is
  // halfway and the third is still unseen.
  const enter: EnterMotion = { basedOn: 'word', spread: 1, progress: 0.5, interpolation: 'linear', from };
  const line = html(OPEN, 0, {}, { content: 'One two three', enter: { ...enter, locale: 'en' } });
  const [resting, moving] = [...line.matchAll(/startOffset="0%">(.*?)<\/textPath>/g)].map(([, words]) => words);
  const hidden = (words: string) => `<tspan style="visibility:hidden">${words}</tspan>`;
  expect(resting).toBe(`One ${hidden('two')} ${hidden('three')}`);
  // Half a letter size is 16 here. The following tspan takes the same 16 back, so the rest of the
  // line keeps its height.
  expect(moving).toBe(`${hidden('One ')}<tspan dy="16">two</tspan><tspan dy="-16">${hidden(' three')}</tspan>`);
});

test.each(['ltr', 'rtl'] as const)('a word turns as a whole also before that is known, written %s', (direction) => {
  const from = { offset: { x: 0, y: 0 }, scale: 1, rotation: 90, blur: 0, opacity: 1, wipe: 1 };
  const enter: EnterMotion = { basedOn: 'word', spread: 1, progress: 0.5, interpolation: 'linear', from };
  // The word needs more than one letter: a single letter is turned by the rotate attribute instead
  // of a group.
  const word = direction === 'rtl' ? 'שלום' : 'nnnn';
  const line = html(OPEN, 0, { direction }, { content: `${word} ${word} ${word}`, enter: { ...enter, locale: 'en' } });
  expect(line).not.toContain('rotate=');
  const [first] = [...line.matchAll(/<g transform="matrix\(([^)]*)\)">/g)].map(([, matrix]) =>
    matrix!.split(' ').map(Number),
  );
  const [a, b, c, , e, f] = first as [number, number, number, number, number, number];
  // What doesn't move is the middle of the word, on the path.
  const middle = (e * (1 - a) + c * f) / ((1 - a) ** 2 + b ** 2);
  expect([a * middle + e, b * middle + f].map(Math.round)).toEqual([Math.round(middle), 0]);
  // A turn about the start of the path would pass the check above as well, with a middle of 0.
  expect(middle).toBeGreaterThan(0);
});

test('once a page has told where the letters lie, a piece is drawn alone and turns as a whole', () => {
  const from = { offset: { x: 0, y: 1 }, scale: 1, rotation: 90, blur: 0, opacity: 0, wipe: 0 };
  const enter: EnterMotion = { basedOn: 'word', spread: 1, progress: 0.5, interpolation: 'linear', from };
  const changes = { content: 'One two three', enter: { ...enter, locale: 'en' } };
  // The key is made from the letters and the style, so the second render with the same changes
  // finds what is kept under it.
  const key = / data-vq-laid-line="([^"]*)"/.exec(html(OPEN, 0, {}, changes))![1]!;
  keepLaidLine(
    key,
    Array.from({ length: 14 }, (_, place) => place * 10),
  );
  const line = html(OPEN, 0, {}, changes);
  // Comes before the expectations, so that one that fails leaves no places behind for other tests.
  forgetLaidLines();
  const [, matrix, wiped] = /<g transform="matrix\(([^)]*)\)"><clipPath id="[^"]*"><path d="([^"]*)"/.exec(line)!;
  const [a, b, c, d, e, f] = matrix!.split(' ').map(Number) as [number, number, number, number, number, number];
  expect(a).toBeCloseTo(Math.SQRT1_2, 4);
  // The middle of the word sinks by half a letter and stays where it is otherwise.
  expect([a * 55 + e, b * 55 + f].map(Math.round)).toEqual([55, 16]);
  expect([c, d]).toEqual([-b, a]);
  expect(wiped).toMatch(/^M32 /);
  expect(line).toMatch(/startOffset="40">two<\/textPath>/);
});

test('on paper the words lie there once more in a straight line, where they can be found', () => {
  const node = madeText({ content: 'Go **round**', textPath: { geometry: OPEN, offset: 0 } });
  const line = drained(sceneMarkup(madeScene([node]), madeOptions({ print: true }))).html;
  // The straight copy joins the texts of all spans without their marks, and it is the last child
  // of the SVG.
  expect(line).toContain('aria-hidden="true">Go round</text></svg>');
});
