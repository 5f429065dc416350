/*
 * Lays small made slides over a shared theme and compares the objects, issues and file places that
 * come out. `resolved` takes the slide's record, its words by text block and, where a test needs
 * other layouts or a refused theme, a theme spread from the shared one. It gives back a lookup by
 * id, the ids in order, and `told`: the issues as code, place and file. `propertyPlace` then shows
 * which file a value would be edited in.
 */
import { expect, test } from 'vitest';
import { parseThemeLayout } from '../themes/layout-file.ts';
import { propertyPlace } from './inherit/provenance.ts';
import { frame, resolved, theme } from './made-slides.ts';

test('a slide shows what it inherits, its own words in the placeholders and its own objects in front', () => {
  const { object, ids, told, slide } = resolved(
    { scheme: 'dark', objects: [{ id: 'dot', type: 'shape', 'shape-type': 'ellipse', frame }] },
    { title: 'Hello' },
  );
  // From back to front: the slide's own `dot` comes last and so stands in front of all that is
  // inherited.
  expect(ids).toEqual(['camera', 'world', 'logo', 'rule', 'title', 'grid', 'film', 'dot']);
  expect(told).toEqual([]);
  expect(object('title')).toMatchObject({ text: 'Hello' });
  expect(object('logo')).toMatchObject({ file: 'night.png', scope: 'theme' });
  expect(object('film')).toMatchObject({ type: 'image' });

  const placeOf = (id: string, key: string) => {
    const { place } = propertyPlace(slide, object(id)!, key)!;
    return `${place.location.file}: ${place.at.join('.')}`;
  };
  // The nearest level that writes a key wins, key by key. The layout overrides only the fill of
  // `rule`, so its fill leads to `plain.json` while its frame still leads to `master.json`.
  expect([placeOf('dot', 'fill'), placeOf('rule', 'fill'), placeOf('rule', 'frame'), placeOf('grid', 'frame')]).toEqual(
    [
      'presentation.velc: slides.one.objects.dot.fill',
      'plain.json: overrides.rule.fill',
      'master.json: objects.rule.frame',
      'plain.json: objects.grid.frame',
    ],
  );
});

test('a placeholder takes a picture, or a table with as many columns and rows as its words', () => {
  const picture = resolved({ overrides: { grid: { file: 'media/a.png' } } });
  expect(picture.object('grid')).toEqual({
    id: 'grid',
    type: 'image',
    frame: { x: 0, y: 500, width: 600, height: 300 },
    file: 'media/a.png',
  });
  const table = resolved(
    { overrides: { grid: { type: 'table' } } },
    { grid: '| a | b | c |\n| --- | --- | --- |\n| d | e | f |' },
  );
  // The tracks share the frame of 600 by 300: three columns of 200 and two rows of 150. The line
  // of dashes is no row.
  expect(table.object('grid')).toMatchObject({ columnWidths: [200, 200, 200], minRowHeights: [150, 150] });
  const written = resolved({}, { grid: '| a | b | c | d |\n| --- | --- | --- | --- |' });
  expect(written.object('grid')).toMatchObject({ columnWidths: [150, 150, 150, 150], frame: { width: 600 } });
  // A text placeholder can't become a chart: the object keeps its type, and the override is
  // reported instead of dropped in silence.
  const text = resolved({ overrides: { title: { type: 'chart' } } });
  expect(text.object('title')).toMatchObject({ type: 'text' });
  expect(text.told).toEqual([['ignored-override', 'slides.one.overrides.title.type', undefined]]);
});

test('the place of a table can be clicked before there are words, whether or not its layout gives it rows', () => {
  const table = { id: 'grid', type: 'table', placeholder: true, frame: { x: 0, y: 500 }, 'column-widths': [600] };
  const bare = parseThemeLayout(JSON.stringify({ velmora: '1.0', type: 'layout', objects: [table] }), 'bare');
  const { object } = resolved({ layout: 'bare' }, {}, { ...theme, layouts: new Map([['bare', bare]]) });
  // This layout gives one column of 600 and no rows, so resolution puts in three equal ones: 3 ×
  // 64 = 192. The grid of the usual layout keeps its own height of 300.
  expect(object('grid')).toMatchObject({ frame: { width: 600, height: 192 } });
  expect(resolved({}).object('grid')).toMatchObject({ frame: { width: 600, height: 300 } });
});

test('lines that a layout sets for capitals stand apart for Thai words, unless the slide says how far', () => {
  const title = { id: 'title', type: 'text', placeholder: true, frame, 'line-height': 0.9 };
  const tight = parseThemeLayout(JSON.stringify({ velmora: '1.0', type: 'layout', objects: [title] }), 'tight');
  const lineHeight = (words: string, overrides = {}) => {
    const slide = resolved(
      { layout: 'tight', overrides },
      { title: words },
      { ...theme, layouts: new Map([['tight', tight]]) },
    );
    return slide.object('title');
  };
  expect(lineHeight('Hello')).toMatchObject({ lineHeight: 0.9 });
  // The same layout value of 0.9 grows for these words only. A value that the slide itself sets
  // stays, even when it is as tight as 1.
  expect(lineHeight('ผู้ซื้อ')).toMatchObject({ lineHeight: 1.32 });
  expect(lineHeight('ผู้ซื้อ', { title: { 'line-height': 1 } })).toMatchObject({ lineHeight: 1 });
});

test('words of an earlier layout stay as they looked there, and what names them follows', () => {
  const { object, slide, told } = resolved(
    {
      layout: 'quote',
      overrides: { title: { 'placeholder-layout': 'plain', color: '#ff0000' } },
      steps: [{ id: 'show', effects: { title: { type: 'enter', effect: 'fade', duration: 1 } } }],
    },
    { quote: 'To be', title: 'Hello', logo: 'Lost' },
  );
  expect(object('title')).toMatchObject({ text: 'Hello', frame, color: '#FF0000' });
  // The id `logo` is taken by an inherited object, so the words left under that name show as a new
  // text with a free id. It has no look of its own and takes its style from the default text box.
  expect(object('logo-2')).toMatchObject({ type: 'text', text: 'Lost', textStyle: 'body' });
  expect(slide.provenance.objects.title).toMatchObject({ level: 'layout', kept: { words: 'title', layout: 'plain' } });
  expect(propertyPlace(slide, object('title')!, 'color')?.place.at).toEqual([
    'slides',
    'one',
    'overrides',
    'title',
    'color',
  ]);
  expect(propertyPlace(slide, object('logo-2')!, 'text-style')?.place.at).toEqual(['default-text-box', 'text-style']);
  expect(told).toEqual([['inherited-id-collision', 'objects.rule', 'quote.json']]);
});

test('changes that wait for another layout are neither applied nor reported', () => {
  // `quote` names the layout it waits for, so neither its override nor the effect on it is
  // reported. Removing an unknown object with null is quiet too; only real changes to an unknown
  // id are told.
  const { told, ids } = resolved({
    overrides: { quote: { 'placeholder-layout': 'quote', color: '#ff0000' }, gone: null, nobody: { opacity: 1 } },
    steps: [{ id: 'show', effects: { quote: { type: 'enter', effect: 'fade', duration: 1 } } }],
  });
  expect(ids).not.toContain('quote');
  expect(told).toEqual([['unknown-object', 'slides.one.overrides.nobody', undefined]]);
});

test('without its layout a slide stands alone, and a scheme that is gone shows as another', () => {
  const missing = resolved({ layout: 'nowhere' }, { title: 'Hello' });
  expect(missing).toMatchObject({ isFallback: true, slide: { id: 'one', objects: [] } });
  expect(missing.told).toEqual([['unknown-layout', 'slides.one.layout', 'presentation.velc']]);
  expect(missing.issues[0]?.disposition).toBe('refuse-slide');

  const stale = resolved({ scheme: 'dusk' });
  expect(stale.slide.scheme).toBe('light');
  expect(stale.told).toEqual([['unknown-scheme', 'slides.one.scheme', 'presentation.velc']]);
  // A theme that is itself refused gives the fallback without any issue of the slide's own.
  const refused = { ...theme, refusal: { code: 'theme.layout-missing', values: { layout: 'x' } } } as const;
  expect(resolved({}, {}, refused)).toMatchObject({ isFallback: true, issues: [] });
});

test('the words of an own object are looked for where they belong', () => {
  const own = {
    objects: [
      { id: 'note', type: 'text', frame },
      { id: 'logo', type: 'icon', icon: 'star', frame },
    ],
  };
  // `note` has no words and is reported at the object. The own `logo` meets an inherited id, and
  // just one object keeps it.
  const { told, ids } = resolved(own, { rule: 'Nobody shows this' });
  expect(ids.filter((id) => id === 'logo')).toHaveLength(1);
  expect(told).toEqual([
    ['missing-text-block', 'slides.one.objects.note', 'presentation.velc'],
    ['inherited-id-collision', 'slides.one.objects.logo', undefined],
  ]);
});
