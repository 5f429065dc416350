import { expect, test } from 'vitest';
import { COLOR_VALUE, fillFromSource, OPAQUE_COLOR_VALUE, structuredColor, structuredFill } from './colors.ts';
import { readFormatValue } from './read-value.ts';

test('colours are kept in one spelling', () => {
  expect(readFormatValue(COLOR_VALUE, '#abcdefff', [])).toBe('#ABCDEF');
  expect(readFormatValue(COLOR_VALUE, 'accent-2', [])).toBe('accent-2');
  expect(readFormatValue(OPAQUE_COLOR_VALUE, '#e85', [])).toBe('#EE8855');
  expect(() => readFormatValue(OPAQUE_COLOR_VALUE, '#e85f', [])).toThrow('without alpha');
});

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

test('a request says which kind of colour it means', () => {
  const stops = [{ color: { hex: '#abc' }, position: 0 }, { color: { role: 'accent' } }];
  expect(structuredFill({ type: 'none' }, [])).toBe('none');
  expect(structuredFill({ type: 'solid', color: { hex: '#abc' } }, [])).toBe('#abc');
  expect(structuredFill({ type: 'linear', angle: 0, stops }, [])).toEqual({
    type: 'linear',
    angle: 0,
    stops: [{ color: '#abc', position: 0 }, { color: 'accent' }],
  });
});

test.each([
  ['accent', 'fill must be a { role } or { hex } color'],
  [{ role: 'Accent' }, 'fill.role must be a color role'],
  [{ hex: 'accent' }, 'fill.hex must be a hex color'],
  [{ hex: '#abc', role: 'accent' }, 'fill must have'],
])('the colour %j is refused', (color, sentence) => {
  expect(() => structuredColor(color, ['fill'])).toThrow(sentence);
});

test('no theme has a role "none"', () => {
  expect(() => structuredFill({ type: 'solid', color: { role: 'none' } }, ['fill'])).toThrow('which no theme has');
});
