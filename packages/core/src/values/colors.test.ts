/*
 * Checks the single spelling in which colors are kept, and how a fill moves from its form in a
 * file to that in memory.
 */
import { expect, test } from 'vitest';
import { COLOR_VALUE, fillFromSource, OPAQUE_COLOR_VALUE } from './colors.ts';
import { readFormatValue } from './read-value.ts';

test('colours are kept in one spelling', () => {
  // An alpha of `ff` changes nothing, so it is dropped along with the lower case.
  expect(readFormatValue(COLOR_VALUE, '#abcdefff', [])).toBe('#ABCDEF');
  expect(readFormatValue(COLOR_VALUE, 'accent-2', [])).toBe('accent-2');
  expect(readFormatValue(OPAQUE_COLOR_VALUE, '#e85', [])).toBe('#EE8855');
  // The fourth digit is an alpha, and it is refused even though `f` is fully opaque.
  expect(() => readFormatValue(OPAQUE_COLOR_VALUE, '#e85f', [])).toThrow('without alpha');
});

// What is no color, such as `Accent` or the stop `3`, passes unchanged, since the property's own
// format judges it later.
test.each([
  ['none', { type: 'none' }],
  ['#e85d3f', { type: 'solid', color: '#E85D3F' }],
  ['accent', { type: 'solid', color: 'accent' }],
  ['Accent', 'Accent'],
  [null, null],
  [
    { type: 'linear', angle: 90, stops: [{ color: '#fff' }, { color: 'accent', position: 1 }, { color: 'X' }, 3] },
    { type: 'linear', angle: 90, stops: [{ color: '#FFFFFF' }, { color: 'accent', position: 1 }, { color: 'X' }, 3] },
  ],
])('the fill %j of a file', (source, fill) => {
  expect(fillFromSource(source, ['fill'])).toEqual(fill);
});

test.each([
  { type: 'solid', color: 'accent' },
  { type: 'none' },
  { type: 'linear' },
  { type: 'linear', stops: [{ color: 1 }] },
])('%j is not how files spell a fill', (source) => {
  expect(() => fillFromSource(source, ['fill'])).toThrow(
    expect.objectContaining({ authorMessage: { code: 'file.fill-spelling', values: { at: ['fill'] } } }),
  );
});
