/*
 * Checks the stops that gradients get in PowerPoint by printing the fill and reading positions,
 * colours and opacities back from the markup. Positions and opacities are in thousandths of a
 * percent, so 100000 is the whole. The cases cover transparent ends, lines that reach beyond the
 * box and mixing by opacity.
 */
import { parseHexColor } from '@velmora/core/base/colors/colors';
import type { LinearGradient } from '@velmora/core/objects/records/property-values';
import { expect, test } from 'vitest';
import { gradientFill, type GradientPlace } from './gradients.ts';
import { printElement } from './package/elements.ts';

const CLEAR = '#00000000';
const across = (colors: readonly string[], line?: LinearGradient['line']): LinearGradient => {
  return { type: 'linear', angle: 90, stops: colors.map((color) => ({ color })), ...(line && { line }) };
};
const printed = (gradient: LinearGradient, place?: GradientPlace) => {
  const fill = gradientFill(gradient, (color) => parseHexColor(color)!, place);
  return printElement(fill, { relation: String, shape: () => 0 });
};
const box = { width: 100, height: 100 };

test.each<[what: string, gradient: LinearGradient, place: GradientPlace, stops: readonly string[]]>([
  ['a veil in its own colour', across(['#FF0000CC', CLEAR]), {}, ['0 FF0000 80000', '100000 FF0000 0']],
  [
    'a gap between two colours',
    across(['#FF0000', CLEAR, '#0000FF']),
    {},
    ['0 FF0000', '50000 FF0000 0', '50000 0000FF 0', '100000 0000FF'],
  ],
  [
    'a gradient that begins outside of its box',
    across(['#000000', '#FFFFFF'], { x: 0.25, y: 0.5, length: Math.SQRT1_2 }),
    { box },
    ['0 404040', '75000 FFFFFF', '100000 FFFFFF'],
  ],
  [
    'the part of a table’s gradient in its last cell',
    across(['#000000', '#FFFFFF']),
    { box, frame: { x: -100, y: 0, width: 200, height: 100 } },
    ['0 808080', '100000 FFFFFF'],
  ],
])('PowerPoint gets %s', (_what, gradient, place, stops) => {
  // Opaque stops have no alpha element, so their third group is undefined and filtered out; an
  // alpha of "0" is a non-empty string and stays.
  const found = printed(gradient, place).matchAll(/pos="(\d+)"><a:srgbClr val="(\w+)"(?:><a:alpha val="(\d+)")?/g);
  expect(Array.from(found, ([, ...stop]) => stop.filter(Boolean).join(' '))).toEqual(stops);
});

test('colours that are seen differently well mix by that', () => {
  const fill = printed(across(['#FF0000', '#0000FF40']));
  // Halfway, the opacity is (1 + 0.251) / 2 = 0.6255. Red makes up 0.5 / 0.6255 = 0.8 of what is
  // seen, which is CC, and blue the remaining 0.2, which is 33.
  expect(fill).toContain('pos="50000"><a:srgbClr val="CC0033"><a:alpha val="62549"');
  expect(fill).toContain('<a:lin ang="0" scaled="0"/>');
  expect(printed(across(['#FF000080', '#FF000080']))).toMatch(/^<a:solidFill>/);
});
