/*
 * Checks what carriedLayout changes when a layout moves from one theme's home to another. Homes
 * and layouts are built as JSON and go through the real parsers, so the records have the shape
 * that files give. The cases cover inherited objects that cross the layout's words, font sizes
 * that must be pinned, and the colour scheme.
 */
import { expect, test } from 'vitest';
import { parseThemeLayout } from '../../themes/layout-file.ts';
import { parseThemeMaster } from '../../themes/master-file.ts';
import { carriedLayout, type LayoutHome } from './carried-layout.ts';

const colors = { background: '#fff', text: '#111', muted: '#666', accent: '#00f', separator: '#ddd' };

/**
 * Each entry of schemes adds one layout, and undefined leaves its scheme out, which counts as
 * light.
 */
function home(heading: number, objects: readonly object[], schemes: readonly (string | undefined)[]): LayoutHome {
  const source = {
    velmora: '1.0',
    type: 'master',
    id: '6a1f0a52-9f65-4c3e-8f3b-0c86cf4a1b11',
    name: 'Paper',
    schemes: { light: { appearance: 'light', colors }, dark: { appearance: 'dark', colors } },
    'text-styles': { heading: { 'font-size': heading } },
    objects,
  };
  const { master } = parseThemeMaster(JSON.stringify(source), { themeKey: 'paper' });
  return { master, layouts: schemes.map((scheme, index) => layout({ scheme }, `other-${index}`)) };
}
const layout = (content: object, key = 'places') =>
  parseThemeLayout(JSON.stringify({ velmora: '1.0', type: 'layout', ...content }), key);

const title = { id: 'title', type: 'text', placeholder: true, 'text-style': 'heading' };
const places = layout({ objects: [{ ...title, frame: { x: 100, y: 100, width: 900, height: 200 } }] });
/**
 * Has no width, yet counts as crossing: it runs through the title's whole height, and a shared
 * width of 0 meets a third of 0.
 */
const rule = { id: 'rule', type: 'line', start: { x: 344, y: 0 }, end: { x: 344, y: 1080 } };
const logo = { id: 'logo', type: 'shape', frame: { x: 1700, y: 60, width: 120, height: 60 } };
/**
 * Shares only 60 of its 240 units of width with the title, less than the third (80) that counts as
 * crossing.
 */
const touching = { id: 'mark', type: 'shape', frame: { x: 940, y: 40, width: 240, height: 80 } };
const ground = { id: 'ground', type: 'shape', frame: { x: 0, y: 0, width: 1920, height: 1080 } };

test('a layout comes without what the new master would draw through its words', () => {
  const to = home(40, [ground, rule, logo, touching], []);
  expect(carriedLayout(places, { from: home(40, [], []), to }).scene.objects).toMatchObject({
    title: { type: 'own' },
    rule: { type: 'removal' },
  });
  expect(Object.keys(carriedLayout(places, { from: home(40, [], []), to }).scene.objects)).toEqual(['title', 'rule']);
});

// A size is written out only where the new style exceeds the old one times the factor: 30 × 1.5 =
// 45 is below 60, so 45 stays.
test.each([
  [30, 60, 1, 30],
  [30, 60, 1.5, 45],
  [60, 30, 1, undefined],
  [40, 40, 1, undefined],
])('type of %d where the theme has %d and slides are %d times as large: %s', (was, is, factor, fontSize) => {
  const { title: entry } = carriedLayout(places, { from: home(was, [], []), to: home(is, [], []), factor }).scene
    .objects;
  expect(entry).toMatchObject({ object: { textStyle: 'heading' } });
  expect((entry as { object: { fontSize?: number } }).object.fontSize).toBe(fontSize);
});

test('a layout that looked like the others of its theme does so again', () => {
  // The usual scheme is light in the first home and dark in the second, by two layouts to one.
  const [light, dark] = [home(40, [], [undefined, undefined, 'dark']), home(40, [], ['dark', 'dark', undefined])];
  const schemeOf = (scheme: string | undefined, from: LayoutHome, to: LayoutHome) =>
    carriedLayout({ ...places, ...(scheme !== undefined && { scheme }) }, { from, to }).scheme;
  expect(schemeOf(undefined, light, dark)).toBe('dark');
  // Light is expressed by leaving the scheme out.
  expect(schemeOf('dark', dark, light)).toBeUndefined();
  expect(schemeOf('dark', light, dark)).toBe('dark');
  expect(schemeOf('dark', light, light)).toBe('dark');
  expect(schemeOf('dark', dark, { ...light, layouts: [] })).toBe('dark'); // a new theme
});
