/*
 * Renders made-up scenes into a real page and compares what `measureTextObjects` reports with
 * heights worked out from one line of text, or with bounds where the width depends on the font.
 * Every scene goes through `shown`, which puts it into one shared, scaled-down host, so a second
 * call replaces the first scene. A test that compares two scenes therefore has to measure the
 * first before it shows the next.
 */
import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeShape, madeText, MADE_BASE, MADE_STYLE } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import type { SceneNode, TableCell, TableNode, TextNode } from '@velmora/core/scene/node-types';
import { afterEach, expect, test } from 'vitest';
import { measureTextObjects } from './text-sizes.ts';

const host = document.createElement('div');
// However large the page shows a slide, its sizes are its own.
host.style.cssText = 'position:absolute;transform:scale(0.3)';
// Only takes the host off the page. Its content stays until `shown` overwrites it.
afterEach(() => host.remove());

/**
 * Returns the host itself, not a new element: roots from earlier calls are the same one and hold
 * the latest scene.
 */
function shown(...nodes: SceneNode[]): HTMLElement {
  const { html, css } = drained(sceneMarkup(madeScene(nodes), madeOptions()));
  host.innerHTML = `<style>${css}</style>${html}`;
  document.body.append(host);
  return host;
}

const LINE = 38.4; // 32 × 1.2
/**
 * Turned by 30 degrees, so that a size taken from the box on the screen would come out wrong.
 */
const grown = (changes: Partial<TextNode>) => madeText({ fitsHeight: {}, rotation: 30, ...changes });

// The paddings add 5 + 7 and the inset 3 on both sides, 18 in all, so 38.4 + 18 = 56.4. In two
// columns the paragraphs stand side by side and need one line.
test.each([
  ['one line', { content: 'Hello' }, LINE],
  ['no words', { content: '' }, LINE],
  ['two paragraphs', { content: 'One\n\nTwo' }, 2 * LINE + 16],
  ['paddings', { content: 'One', style: { ...MADE_STYLE, paddingTop: 5, paddingBottom: 7 }, inset: 3 }, LINE + 18],
  ['columns', { content: 'One\n\nTwo', style: { ...MADE_STYLE, columnCount: 2, paragraphSpacing: 0 } }, LINE],
] as const)('a text with %s is as high as they are', (_, changes, height) => {
  const root = shown(grown({ id: 'note', ...changes }));
  const before = root.innerHTML;
  const { note } = measureTextObjects(root);
  // One digit allows a difference below 0.05, which leaves room for sizes being rounded up to a
  // hundredth.
  expect((note as { height: number }).height).toBeCloseTo(height, 1);
  // Measuring sets styles for a moment. The markup has to be the very same text afterwards, not
  // just look alike.
  expect(root.innerHTML).toBe(before);
});

test('a text is as wide as its longest line, or as the word that doesn’t fit', () => {
  const wide = madeText({ id: 'wide', content: 'A line that never breaks, however long it is', fitsWidth: true });
  const word = grown({ id: 'word', content: 'Incomprehensibilities' });
  // The word can't break in a box 50 wide, so its width has to come from how far it reaches out.
  const narrow = { ...word, frame: { ...word.frame, width: 50 } };
  const sizes = measureTextObjects(shown(wide, narrow, madeShape()), new Set(['wide', 'word'])) as Record<
    string,
    { width: number; height: number }
  >;
  // The shape is on the page too, but not among the ids. The keys follow the order on the page.
  expect(Object.keys(sizes)).toEqual(['wide', 'word']);
  expect(sizes.wide!.width).toBeGreaterThan(500);
  expect(sizes.wide!.height).toBeCloseTo(LINE, 1);
  expect(sizes.word!.width).toBeGreaterThan(200);
});

test.each(['word', 'character', 'paragraph'] as const)('a text that comes in by %s needs no more room', (basedOn) => {
  const from = { offset: { x: 20, y: 9 }, rotation: 0, blur: 0, opacity: 1, wipe: 1 };
  const note = (scale: number, progress: number) => {
    const enter = { basedOn, from: { ...from, scale }, spread: 9, progress, locale: 'en' } as const;
    return grown({ id: 'note', content: 'Some words on their way', enter });
  };
  // The finished state, measured at once because the next `shown` replaces it. The pieces on their
  // way, also those three times as large, have to give equal sizes.
  const still = measureTextObjects(shown(note(1, 1)));
  expect(measureTextObjects(shown(note(1, 0.2)))).toEqual(still);
  expect(measureTextObjects(shown(note(3, 0.2)))).toEqual(still);
});

test('a table tells what each row needs, without the heights that it has', () => {
  const cell = (content: string): TableCell => ({ align: 'left', content: [{ type: 'text', text: content }] });
  const table: TableNode = {
    ...MADE_BASE,
    type: 'table',
    id: 'grid',
    frame: { x: 0, y: 0, width: 400, height: 400 },
    cells: [
      [cell('a'), cell('two words that break '.repeat(3))],
      [cell('a'), cell('b')],
    ],
    columnWidths: [100, 300],
    rowHeights: [300, 100],
    headerRow: false,
    headerColumn: false,
    alternatingRows: false,
    gridlines: 'all',
    stroke: 'text',
    strokeWeight: 2,
    strokeStyle: 'solid',
    inset: 10,
    style: MADE_STYLE,
    marks: {},
    fill: {},
  };
  const [first, second] = measureTextObjects(shown(table)).grid as readonly number[];
  // One line and the inset above and below: 38.4 + 2 × 10 = 58.4, though the row is given 100.
  expect(second).toBeCloseTo(LINE + 20, 1);
  expect(first).toBeGreaterThan(2 * LINE);
  // Below the 300 that the row is given, so the answer comes from the words and not from the row.
  expect(first).toBeLessThan(300);
});

test('the names of a chart are as wide as they would be in one line', () => {
  // The part of the id after the first `~` names the chart, here `sales`. The frame is only 30
  // wide, so a width kept from it would fail the bounds below.
  const name = (id: string, content: string, chartName: string) =>
    madeText({ id, content, chartName, frame: { x: 0, y: 0, width: 30, height: 20 } });
  const root = shown(
    name('label-3~sales', 'First of all series', 'legend 7'),
    name('label-0~sales', 'North', 'column 8'),
    name('label-0~sales~1', 'North', 'column 8'),
  );
  const sizes = measureTextObjects(root, new Set(['sales']));
  expect(sizes.sales).toEqual([7, 8, 32, expect.any(Number), expect.any(Number)]);
  // The widths come after the three known numbers. Both columns are called `North` and share one
  // width.
  const [series, category] = (sizes.sales as number[]).slice(3);
  expect(category).toBeGreaterThan(60);
  expect(series).toBeGreaterThan(2 * category!);
});
