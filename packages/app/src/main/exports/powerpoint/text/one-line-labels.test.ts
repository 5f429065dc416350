/*
 * Pins which texts are kept from breaking, first for words on the slide itself, then for names and
 * values of charts, which follow other rules.
 */
import { madeText, MADE_STYLE } from '@velmora/core/scene/made-scenes';
import { expect, test } from 'vitest';
import { standsOnOneLine } from './one-line-labels.ts';

test.each([
  ['a figure that fills its room stays whole in a wider font', '+25%', true],
  ['a short word may get others beside it', 'no', false],
  ['several words break into lines', '+25 %', false],
  ['so do those without blanks between them', 'ขอบคุณผู้ฟัง', false],
])('%s', (_, content, expected) => {
  // Words without a place to break have to be wider than 0.6 × 3 = 1.8 font sizes.
  const frame = { x: 0, y: 0, width: 3 * MADE_STYLE.fontSize, height: 40 };
  expect(standsOnOneLine(madeText({ id: 'number', content, frame }))).toBe(expected);
});

test.each([
  ['社会主義左派党', false],
  ['사회주의좌파당', false],
  ['Social-Democrats', false],
  ['Conservatives', true],
  ['-1,234.5', true],
])('the name or value %s of a chart stays on one line: %s', (content, expected) => {
  // The frame given as `chartFrame` leads to the rules for charts.
  const frame = { x: 0, y: 0, width: 4 * MADE_STYLE.fontSize, height: 40 };
  expect(standsOnOneLine({ ...madeText({ id: 'name', content, frame }), chartFrame: frame })).toBe(expected);
});
