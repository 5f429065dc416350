/*
 * Checks single settings of a master and of a layout, each applied through the whole way of edit,
 * write and read back. The fixtures are parsed from file text too, so expected values are in the
 * reader's form and not always in the spelling of the operation. The master's tests cover what it
 * takes and what it refuses by message code; the layout's cover defaults that go unwritten and ids
 * that change with the placeholder role. The fixtures are shared, and each edit gives a new
 * record, so the order of the tests doesn't matter.
 */
import { expect, test } from 'vitest';
import { parseThemeLayout } from '../../themes/layout-file.ts';
import { parseThemeMaster } from '../../themes/master-file.ts';
import { masterView } from '../../themes/views.ts';
import type { LayoutSetting, MasterOperation } from './operations.ts';
import { applyLayoutSetting, applyMasterSetting } from './settings.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
const colors = { background: '#ffffff', text: '#000000', muted: '#666666', accent: '#0055ff', separator: '#cccccc' };
const { record: master } = parseThemeMaster(
  JSON.stringify({
    velmora: '1.0',
    type: 'master',
    id: '3a9f6c1e-0b1d-4a53-9f6e-000000000001',
    fonts: { display: 'Inter', body: 'Inter', mono: 'Source Code Pro' },
    schemes: { light: { appearance: 'light', colors }, dark: { appearance: 'dark', colors } },
    'text-styles': { body: { 'font-size': 32, marks: { link: { color: 'accent' } } } },
    'text-style-order': ['body'],
    objects: [{ id: 'logo', type: 'image', frame, file: 'logo.png' }],
  }),
  { themeKey: 'plain' },
);
/**
 * `pointer` starts at `title` and the text is kept under the same id, so a rename that misses
 * either of them shows. `photo` has a file for each scheme, of which a placeholder keeps one.
 */
const layout = parseThemeLayout(
  JSON.stringify({
    velmora: '1.0',
    type: 'layout',
    objects: [
      { id: 'title', type: 'text', frame, placeholder: true },
      { id: 'photo', type: 'image', frame, file: { light: 'day.png', dark: 'night.png' } },
      { id: 'pointer', type: 'line', start: { object: 'title', side: 'right' }, end: { x: 500, y: 500 } },
    ],
    text: { title: 'Title' },
  }),
  'two-columns',
);

test('a shipped theme that gets another name is another theme', () => {
  const shipped = { ...master, id: '0268b327-5671-49bc-a6d3-f749db79aadf', name: 'Basic' };
  const idAs = (name: string, record = shipped) => applyMasterSetting(record, { type: 'setName', name }).record.id;
  // The same name leaves the id alone, even for a shipped theme. The last case shows that a theme
  // with an id of its own keeps it under a new name.
  expect(idAs('Basic')).toBe(shipped.id);
  expect(idAs('Harbour')).not.toBe(shipped.id);
  expect(idAs('Harbour', { ...shipped, id: master.id })).toBe(master.id);
});

// Each row names just the parts that matter, as `toMatchObject` ignores the rest. The colour comes
// back in capitals from the reader, `quote` is created by its first property and joins the order,
// and the logo's single file stays for the light scheme.
test.each<[MasterOperation, object]>([
  [{ type: 'setName', name: ' Deep\nblue ' }, { name: 'Deep blue' }],
  [{ type: 'setLayoutOrder', keys: ['b', 'a', 'b'] }, { layoutOrder: ['b', 'a'] }],
  [{ type: 'setSchemeColor', scheme: 'dark', role: 'accent', color: '#ff0000' }, { dark: { accent: '#FF0000' } }],
  [{ type: 'setFontFamily', role: 'body', family: 'Fraunces' }, { fonts: { body: { family: 'Fraunces' } } }],
  [
    { type: 'setTextStyleProperty', name: 'quote', property: 'marks.bold.color', value: 'muted' },
    { textStyles: { quote: { marks: { bold: { color: 'muted' } } } }, textStyleOrder: ['body', 'quote'] },
  ],
  [{ type: 'setGuides', guides: [{ id: 'mid', axis: 'x', offset: 960 }] }, { guides: [{ id: 'mid', offset: 960 }] }],
  [
    { type: 'setSchemeFile', objectId: 'logo', scheme: 'dark', file: 'white.png' },
    { scene: { objects: { logo: { file: { light: 'logo.png', dark: 'white.png' } } } } },
  ],
])('the master takes %o', (operation, expected) => {
  expect(applyMasterSetting(master, operation).master).toMatchObject(expected);
});

test('a mark without keys, and marks without any, leave the text style', () => {
  // Taking away `color` empties `link`, which empties `marks`, so both go and only `font-size` is
  // left.
  const operation = { type: 'setTextStyleProperty', name: 'body', property: 'marks.link.color', value: null } as const;
  const { record } = applyMasterSetting(master, operation);
  expect(record.settings['text-styles']).toEqual({ body: { 'font-size': 32 } });
});

// `b0ld` has a digit, so the path isn't read as a mark at all and is refused as an unknown
// property of the style. The two guides differ in axis and offset, yet the shared id alone is
// enough to refuse them.
test.each<[MasterOperation, string]>([
  [{ type: 'setFontFamily', role: 'body', family: 'Mine' }, 'theme.font-files-required'],
  [{ type: 'setSchemeColor', scheme: 'sepia', role: 'text', color: '#000000' }, 'theme.master-scheme-missing'],
  [
    { type: 'setTextStyleProperty', name: 'a', property: 'marks.b0ld.color', value: 1 },
    'theme.invalid-text-style-property',
  ],
  [{ type: 'setDefaultTextStyle', defaultTextStyle: { textStyle: 'gone' } }, 'scene.text-style-undeclared'],
  [{ type: 'setSchemeFile', objectId: 'logo', scheme: 'dark', file: '../logo.png' }, 'theme.picture-location'],
  [
    {
      type: 'setGuides',
      guides: [
        { id: 'a', axis: 'x', offset: 1 },
        { id: 'a', axis: 'y', offset: 2 },
      ],
    },
    'edit.id-taken',
  ],
])('the master refuses %o', (operation, code) => {
  // The code is compared and not the sentence, which sits with it in the error's `authorMessage`.
  expect(() => applyMasterSetting(master, operation)).toThrow(
    expect.objectContaining({ authorMessage: expect.objectContaining({ code }) }),
  );
});

test('a layout is renamed, recoloured, and says nothing that it would be anyway', () => {
  const apply = (setting: LayoutSetting) => applyLayoutSetting(layout, setting, master);
  expect(apply({ type: 'setName', name: 'Pair' }).name).toBe('Pair');
  // `Two columns` is what the key `two-columns` reads as, so writing it would add nothing. The
  // same holds for `light` below.
  expect(apply({ type: 'setName', name: 'Two columns' })).not.toHaveProperty('name');
  expect(apply({ type: 'setScheme', scheme: 'dark' }).scheme).toBe('dark');
  expect(apply({ type: 'setScheme', scheme: 'light' })).not.toHaveProperty('scheme');
});

test('an object that is no placeholder any more gets a new id, which everything follows', () => {
  const { scene } = applyLayoutSetting(
    layout,
    { type: 'setPlaceholder', objectId: 'title', placeholder: false },
    master,
  );
  // The renamed object keeps its place, so it is still the first key.
  const id = Object.keys(scene.objects)[0]!;
  expect(id).toMatch(/^text-/);
  expect(scene.text).toEqual({ [id]: 'Title' });
  expect(scene.objects.pointer).toMatchObject({ object: { start: { object: id } } });
  const { scene: filled } = applyLayoutSetting(
    layout,
    { type: 'setPlaceholder', objectId: 'photo', placeholder: true },
    master,
  );
  // `photo` is a plain id that somebody chose, so it stays, and of the two files the light one is
  // kept.
  expect(filled.objects.photo).toMatchObject({ placeholder: true, file: 'day.png' });
  // Starts from the scene with the minted id. That id gives way to `body`, because the text has no
  // `title` style.
  const back = applyLayoutSetting(
    { ...layout, scene },
    { type: 'setPlaceholder', objectId: id, placeholder: true },
    master,
  );
  expect(Object.keys(back.scene.text)).toEqual(['body']); // as other layouts call it, whose slides may get this one
});

test('an editor sees the master in the spelling that its edits change', () => {
  // The master has no brand yet, so the first colour has to create it. The view takes the whole
  // reading, not just its record.
  const view = masterView(applyMasterSetting(master, { type: 'setBrandColor', name: 'sea', color: '#003366' }));
  expect(view).toMatchObject({
    brand: { colors: { sea: '#003366' } },
    schemes: [{ name: 'light' }, { name: 'dark' }],
    textStyles: [{ name: 'body', properties: { 'font-size': 32 }, marks: { link: { color: 'accent' } } }],
    files: ['logo.png'],
  });
});
