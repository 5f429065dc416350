/*
 * Checks how a table with many rows fits the room on its slide: smaller words, columns shared out
 * anew, and advice where it still covers words. The first and last tests resolve slides on a
 * layout made here, whose table starts at 300 above a text at 960. That leaves 660 pixels for the
 * rows.
 */
import { expect, test } from 'vitest';
import { parseThemeLayout } from '../../themes/layout-file.ts';
import { resolvedTheme } from '../../themes/records.ts';
import { tableRowsAdvice } from '../advice/table-rows.ts';
import { deckContext } from '../build/slide-context.ts';
import { bindSlideScene, buildSlideScene } from '../build/slide-scene.ts';
import { applyMeasures } from '../measure/measured-slide.ts';
import { resolved, theme } from '../made-slides.ts';
import { sumOfTracks } from '../../objects/tables/tracks.ts';
import { columnsForRows } from './table-room.ts';

const figures = {
  velmora: '1.0',
  type: 'layout',
  objects: [
    { id: 'grid', type: 'table', placeholder: true, frame: { x: 100, y: 300 }, 'font-size': 40, inset: 25 },
    { id: 'source', type: 'text', placeholder: true, frame: { x: 100, y: 960, width: 600, height: 40 } },
  ],
};
const given = resolvedTheme(
  theme.master,
  new Map([...theme.layouts, ['figures', parseThemeLayout(JSON.stringify(figures), 'figures')]]),
);
/**
 * The header counts as a row, so `rows(10)` has nine body rows.
 */
const rows = (count: number) => `| a | b |\n| --- | --- |\n${'| Town | 3 |\n'.repeat(count - 1)}`;
const slideWith = (count: number, more: object = {}, source = 'A survey') =>
  resolved({ layout: 'figures', ...more }, { grid: rows(count), source }, given);
const fontSize = (slide: ReturnType<typeof slideWith>) => (slide.object('grid') as { fontSize?: number }).fontSize;

test('a table with many rows is set smaller above the words below it, and keeps a size that its author chose', () => {
  expect([4, 10].map((count) => fontSize(slideWith(count)))).toEqual([40, 32]);
  expect(fontSize(slideWith(10, {}, ''))).toBe(36); // nothing stands below it
  expect(fontSize(slideWith(10, { overrides: { grid: { 'font-size': 38 } } }))).toBe(38);
  // Only 260 pixels are left above `source`, 65 for each of the four rows, yet the size stays
  // because the slide sets the frame itself.
  expect(fontSize(slideWith(4, { overrides: { grid: { frame: { y: 700 } } } }))).toBe(40); // moved by hand
});

test('where many rows make the words smaller, amounts leave more room to sentences', () => {
  const text = (count: number) =>
    `| a | b |\n| --- | --- |\n${'| 3,970,229 | Dry since Monday, with a cold wind from the north that went on for days |\n'.repeat(count)}`;
  // Both tables ask for size 40 and differ only in their number of rows, so any change in the
  // widths comes from that number.
  const widths = [3, 10].map((count) => {
    const table = { type: 'table', fontSize: 40, inset: 25, text: text(count) } as const;
    const place = { x: 100, y: 300, width: 900 };
    return columnsForRows(table, place, slideWith(4).slide, theme.master.size, { textStyles: {}, defaultScale: 1 });
  });
  expect(widths.map(sumOfTracks)).toEqual([900, 900]);
  expect(widths[1]![1]! - widths[0]![1]!).toBeGreaterThan(40);
});

test('it is told when a table still covers words', () => {
  const told = (height: number, source?: string) => {
    const { slide: before } = slideWith(10, {}, source);
    // Row heights are given outright in place of measured ones, so the outcome doesn't hang on
    // fonts.
    const slide = applyMeasures(before, ({ type }) => (type === 'table' ? Array<number>(10).fill(height) : undefined));
    const deck = deckContext({ slides: [{ id: 'one' }] });
    const bound = bindSlideScene(buildSlideScene(deck, slide, theme.master), deck, slide);
    if (bound.status === 'refused') throw new Error('refused');
    return tableRowsAdvice(slide, bound.scene).map(({ message }) => message);
  };
  // Ten rows of 66 end at 300 + 660 = 960, just where `source` begins, and touching isn't
  // covering. Rows of 80 reach 1100 and run over it.
  expect(told(66)).toEqual([]);
  expect(told(80)).toEqual([expect.stringMatching(/^"grid" has too many rows/)]);
  expect(told(80, '')).toEqual([]);
});
