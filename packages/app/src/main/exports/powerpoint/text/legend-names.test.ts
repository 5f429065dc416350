/*
 * Pins when a legend name is written whole and when it is cut to end in dots.
 */
import { madeText, MADE_STYLE } from '@velmora/core/scene/made-scenes';
import { expect, test } from 'vitest';
import { shownLegendName } from './legend-names.ts';

test.each([
  ['a name that was measured for its room stays whole', '3rd quarter', '3rd quarter'],
  ['joined letters take less room than others', 'الربع الثالث', 'الربع الثالث'],
  ['a longer one ends in dots', 'The third quarter of the year', 'The third…'],
])('%s', (_, content, shown) => {
  // Room for 4.9 font sizes: a name stays whole up to 4.9 × 1.25 = 6.125.
  const frame = { x: 0, y: 0, width: 4.9 * MADE_STYLE.fontSize, height: 40 };
  expect(shownLegendName(madeText({ id: 'label', content, frame }))).toBe(shown);
});
