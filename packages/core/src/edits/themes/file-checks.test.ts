import { expect, test } from 'vitest';
import { parseThemeMaster } from '../../themes/master-file.ts';
import { mergeThemeEdits, readLayoutFile, themeFilesCheck, type ThemeFiles } from './file-checks.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
const masterText = (more: object = {}) =>
  JSON.stringify({ velmora: '1.0', type: 'master', id: '3a9f6c1e-0b1d-4a53-9f6e-000000000001', ...more });
const layoutText = (...objects: object[]) => JSON.stringify({ velmora: '1.0', type: 'layout', objects });
const box = (id: string, more: object = {}) => ({ id, type: 'shape', frame, ...more });

const text = masterText({ 'layout-order': ['gone', 'title'], objects: [box('band')] });
const theme: ThemeFiles = {
  masterText: text,
  parsed: parseThemeMaster(text, { themeKey: 'plain' }),
  layouts: new Map([
    ['title', readLayoutFile(layoutText(box('stripe')), 'title')],
    ['broken', readLayoutFile('{', 'broken')],
  ]),
};

test.each([
  ['the same files', 'master.json', text, undefined],
  ['another id', 'master.json', text.replace('001', '002'), { code: 'id-mismatch', at: ['id'] }],
  [
    'an order with a layout that is not there',
    'master.json',
    masterText({ 'layout-order': ['gone', 'other'] }),
    { code: 'unknown-layout', file: 'master.json' },
  ],
  [
    'an object with the id of one of the master',
    'title.json',
    layoutText(box('stripe'), box('band')),
    { code: 'inherited-id-collision', file: 'title.json', at: ['objects', 'band'] },
  ],
  ['a new layout', 'other.json', layoutText(box('stripe')), undefined],
])('%s', (_, file, edited, problem) => {
  const found = themeFilesCheck(theme, mergeThemeEdits(theme, [{ file, text: edited }]));
  if (problem) expect(found).toMatchObject(problem);
  else expect(found).toBeUndefined();
});

test('a layout that can’t be read stays one, but no edit may make one', () => {
  expect(theme.layouts.get('broken')?.unread).toBeDefined();
  expect(() => mergeThemeEdits(theme, [{ file: 'title.json', text: '{' }])).toThrow();
});
