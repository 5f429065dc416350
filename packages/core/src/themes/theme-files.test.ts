/*
 * Checks that theme files are read into finished values, written back without needless changes,
 * and refused with a code and a place. Two sample files, a master and a layout, serve most tests:
 * `master` and `layout` replace some of their top-level members, turn the result into JSON and
 * parse it. `refusalOf` catches what a faulty file throws, so that its parts can be compared. The
 * last tests need no sample, since they judge names alone.
 */
import { expect, test } from 'vitest';
import { englishAuthorMessage } from '../messages/author-message.ts';
import { NewerFormatError, themeFileRefusalPlace } from './file-refusals.ts';
import { parseThemeLayout, readThemeLayout, writeThemeLayout } from './layout-file.ts';
import { parseThemeMaster, writeThemeMaster } from './master-file.ts';
import { copiedThemeFile, themeJsonName } from './names.ts';
import type { LayoutRecord, MasterRecord } from './records.ts';

/**
 * The accent refers to a brand color, so a master that uses these colors also needs `coral` in its
 * `brand`. The short hex forms show that reading expands them, `#fff` to `#FFFFFF`.
 */
const COLORS = {
  background: '#fff',
  text: '#101114',
  muted: '#666',
  accent: '{brand.colors.coral}',
  separator: '#ddd',
};
/**
 * The family in `font-files` is spelled in other letter case than in `fonts`, and still has to
 * match. No `mono` font, no slide size and no camera are given, so that the tests see what reading
 * fills in.
 */
const MASTER = {
  velmora: '1.0',
  type: 'master',
  id: '6a1f0a52-9f65-4c3e-8f3b-0c86cf4a1b11',
  name: 'Paper',
  fonts: { display: 'fraunces', body: 'Nowhere Sans' },
  'font-files': { 'NOWHERE sans': ['fonts/nowhere.eot'] },
  brand: { colors: { coral: '#e85d3f' } },
  schemes: {
    light: { appearance: 'light', colors: { ...COLORS, link: '#00f' } },
    dark: { appearance: 'dark', colors: COLORS },
    dusk: { appearance: 'dark', colors: COLORS },
  },
  'text-styles': { title: { 'font-family': 'display', 'font-size': 80, marks: { bold: { color: 'accent' } } } },
  'default-text-box': { 'text-style': 'title' },
  grid: { columns: { count: 12 } },
  guides: { 'left-edge': { axis: 'x', offset: 112 } },
  objects: [{ id: 'rule', type: 'shape', 'shape-type': 'rectangle', frame: { x: 0, y: 0, width: 1920, height: 8 } }],
};
const LAYOUT = {
  velmora: '1.0',
  type: 'layout',
  name: 'Quote',
  scheme: 'dusk',
  overrides: { rule: null },
  objects: [{ id: 'quote', type: 'text', placeholder: true, frame: { x: 100, y: 100, width: 900, height: 400 } }],
  text: { quote: 'Somebody said this.' },
};

/**
 * The changes replace whole top-level members, so a changed `schemes` must name all that it needs.
 * A member set to `undefined` is left out by `JSON.stringify`, which is how a missing key is
 * tested.
 */
const master = (changes: object = {}) =>
  parseThemeMaster(JSON.stringify({ ...MASTER, ...changes }), { themeKey: 'paper' });
const layout = (changes: object = {}) => parseThemeLayout(JSON.stringify({ ...LAYOUT, ...changes }), 'quote');

test('a master gives its slides finished colours, fonts and styles', () => {
  const { master: read, record, warnings } = master();
  expect(warnings).toBeUndefined();
  expect(read).toMatchObject({
    name: 'Paper',
    size: { width: 1920, height: 1080 },
    fonts: {
      display: { family: 'Fraunces', files: [] },
      body: { family: 'Nowhere Sans', files: ['fonts/nowhere.eot'], filesKey: 'NOWHERE sans' },
      mono: { family: 'Source Code Pro', files: [] },
    },
    light: { accent: '#E85D3F', background: '#FFFFFF', custom: { link: '#0000FF' } },
    schemes: { dusk: { appearance: 'dark' } },
    textStyles: {
      title: { properties: { fontFamily: 'display', fontSize: 80 }, marks: { bold: { color: 'accent' } } },
    },
    defaultTextBox: { textStyle: 'title' },
    grid: { columns: { count: 12, gutter: 0, margin: 0 } },
    guides: [{ id: 'left-edge', axis: 'x', offset: 112 }],
  });
  // The file lists `rule` alone; the other two are added in reading and stand before it.
  expect(Object.keys(read.scene!.objects)).toEqual(['camera', 'world', 'rule']);
  // The record keeps the reference as the file spells it, while the master above has the color it
  // leads to.
  expect(record.settings).toMatchObject({ schemes: { light: { colors: { accent: '{brand.colors.coral}' } } } });
});

test('what was read and written reads as the same, and adds nothing to the file', () => {
  const { record } = master();
  const text = writeThemeMaster(record);
  expect(parseThemeMaster(text, { themeKey: 'paper' }).record).toEqual(record);
  // Comparing the lists of keys also compares their order, so writing may neither add, drop nor
  // move a top-level member.
  expect(Object.keys(JSON.parse(text) as object)).toEqual(Object.keys(MASTER));
  expect(text).not.toContain('camera');

  const read = layout();
  expect(read).toMatchObject({ key: 'quote', scheme: 'dusk', scene: { text: { quote: 'Somebody said this.' } } });
  expect(parseThemeLayout(writeThemeLayout(read), 'quote')).toEqual(read);
});

test('a changed value changes its own place in the file', () => {
  // `replace` with a string changes the first match only, so the text color differs in the light
  // scheme and stays the same in the other two.
  const text = JSON.stringify(MASTER, null, 4).replace('"#101114"', '"#0F0F0F"');
  const { record } = parseThemeMaster(text, { themeKey: 'paper' });
  // With the earlier text as second argument, an unchanged record must give that text back to the
  // character, indentation and short hex forms included.
  expect(writeThemeMaster(record, text)).toBe(text);
  const renamed: MasterRecord = { ...record, name: 'Stone' };
  expect(writeThemeMaster(renamed, text)).toBe(text.replace('"Paper"', '"Stone"'));

  // Tabs and the blank lines around the JSON must outlast a changed value too.
  const layoutText = `\n${JSON.stringify(LAYOUT, null, '\t')}\n\n`;
  const wide: LayoutRecord = { ...parseThemeLayout(layoutText, 'quote'), scheme: 'light' };
  expect(writeThemeLayout(wide, layoutText)).toBe(layoutText.replace('"dusk"', '"light"'));
});

test('a file of a newer minor format keeps what this version does not know', () => {
  const newer = { ...LAYOUT, velmora: '1.7', weather: { rain: true } };
  const { record, warnings } = readThemeLayout(JSON.stringify(newer), 'quote');
  expect(warnings.map(({ code }) => code)).toEqual(['newer-minor-content']);
  // No earlier text is passed here, so `weather` can only come from the record itself.
  const written = JSON.parse(writeThemeLayout({ ...record, name: 'Said' })) as object;
  expect(written).toEqual({ ...newer, name: 'Said' });
});

test('names that lead to nothing are told, and the master is read all the same', () => {
  const { master: read, warnings } = master({
    category: 'cooking',
    'font-files': { 'Nowhere Sans': ['a.eot'], Other: ['b.eot'] },
    'default-text-box': { 'text-style': 'gone', color: '#fff' },
    'scheme-order': ['dusk', 'noon'],
  });
  // One warning for each change, though not in the order of the changes: `Other` is no family in
  // use, `gone` no text style, `cooking` no category and `noon` no scheme.
  expect(warnings?.map(({ code }) => code)).toEqual([
    'ignored-key',
    'unknown-text-style',
    'unknown-category',
    'unknown-scheme',
  ]);
  // Only the style that doesn't exist is dropped; the color beside it is kept.
  expect(read.defaultTextBox).toEqual({ color: '#FFFFFF' });
});

const { light } = MASTER.schemes;
// Each row gives changes to the sample master, then the code, the path from the root of the file
// and a part of the message. An unknown key is placed at the record that holds it, hence the empty
// path for `colour`, and a list item by its index.
test.each<[changes: object, code: string, at: readonly (string | number)[], message: string]>([
  [{ velmora: '01.0' }, 'invalid-format-version', ['velmora'], '"velmora" must be a version'],
  [{ type: 'layout' }, 'invalid-type', ['type'], '"type" must be "master"'],
  [{ id: undefined }, 'missing-key', ['id'], '"id"'],
  [{ id: 'ABC' }, 'invalid-uuid', ['id'], 'lowercase UUID'],
  [{ colour: 1 }, 'unknown-key', [], 'colour'],
  [{ schemes: { light } }, 'missing-key', ['schemes', 'dark'], '"schemes.dark" is missing'],
  [
    { schemes: { light: { ...light, appearance: 'dark' }, dark: light } },
    'invalid-value',
    ['schemes', 'light', 'appearance'],
    '"light"',
  ],
  [{ brand: {} }, 'unknown-brand-color', ['schemes', 'light', 'colors', 'accent'], 'no brand color "coral"'],
  [
    { 'font-files': { Inter: ['a.eot'], INTER: ['b.eot'] } },
    'invalid-value',
    ['font-files'],
    'count as one font family',
  ],
  [{ 'font-files': { Inter: ['../a.eot'] } }, 'invalid-value', ['font-files', 'Inter', 0], '.eot'],
  [{ 'layout-order': ['a', 'a'] }, 'invalid-value', ['layout-order'], 'listed twice'],
  [{ name: 'half \ud800' }, 'invalid-value', ['name'], 'master.json'],
  [{ objects: ['rule'] }, 'invalid-objects', ['objects', 0], 'rule'],
  [{ text: { rule: 5 } }, 'invalid-value', ['text', 'rule'], 'must be words'],
  [{ text: { nobody: 'x' } }, 'invalid-value', ['text', 'nobody'], 'names no text'],
])('a master is refused with its reason and place: %j', (changes, code, at, message) => {
  const error = refusalOf(() => master(changes));
  expect(themeFileRefusalPlace(error)).toEqual({ code, place: { at } });
  expect((error as Error).message).toContain(message);
});

test('a layout has no camera, no World and no impossible name; a newer major format is told apart', () => {
  // Without its text object, the layout must lose the words for `quote` as well, or they would be
  // a second fault.
  const camera = refusalOf(() => layout({ objects: [{ id: 'camera', type: 'camera' }], text: {} }));
  expect(themeFileRefusalPlace(camera)).toMatchObject({ code: 'camera-outside-master' });
  expect(refusalOf(() => parseThemeLayout('{}', 'two words'))).toMatchObject({ issueCode: 'invalid-layout' });
  // The type is wrong too, but the version must be judged first: a newer major format may have
  // other rules for everything else.
  const newer = refusalOf(() => layout({ velmora: '2.0', type: 5 }));
  expect(newer).toBeInstanceOf(NewerFormatError);
  expect(englishAuthorMessage((newer as NewerFormatError).authorMessage)).toContain('layout uses format "2.0"');
});

test('a theme is called by one line that fits into a sentence', () => {
  // Runs of white space become one space, and a blank name or a number gives way to the fallback.
  // The last name has 201 characters; 199 letters and the ellipsis make 200, and no emoji is cut
  // in half.
  const names = [' Deep\n\nblue ', ' \n', 7, `${'a'.repeat(199)}🌊🌊`].map((name) => themeJsonName(name, 'Theme'));
  expect(names).toEqual(['Deep blue', 'Theme', 'Theme', `${'a'.repeat(199)}…`]);
});

function refusalOf(read: () => unknown): unknown {
  try {
    read();
  } catch (error) {
    return error;
  }
  // Stands outside the `try`, so that a reading that wrongly succeeds fails the test instead of
  // being returned as its refusal.
  throw new Error('It was read');
}

// Only the mark of the copy is taken off, so `two-columns-2` keeps its own number. A year in the
// name, a remark in brackets without a date, or a file that isn't JSON gives `undefined`.
test.each([
  ['title (Ada’s conflicted copy 2027-01-03).json', 'title.json'],
  ['master (Konfliktkopie von Ada 2027-01-03).json', 'master.json'],
  ['two-columns-2-DESKTOP-4F2K.json', 'two-columns-2.json'],
  ['sales-2027.json', undefined],
  ['title (before the talk).json', undefined],
  ['logo (Ada’s conflicted copy 2027-01-03).png', undefined],
])('a cloud drive’s copy of a theme file is told by its name: %s', (name, file) => {
  expect(copiedThemeFile(name)).toBe(file);
});
