import { expect, test } from 'vitest';
import { readCompositePresentation } from '../presentation/file/read-pair.ts';
import { parseThemeLayout } from '../themes/layout-file.ts';
import { parseThemeMaster } from '../themes/master-file.ts';
import { resolvedTheme, type ResolvedTheme } from '../themes/records.ts';
import { propertyPlace } from './inherit/provenance.ts';
import type { HeldNames } from './resolution-types.ts';
import { resolveSlide } from './resolve-slide.ts';

const frame = { x: 100, y: 100, width: 600, height: 200 };
const colors = { background: '#fff', text: '#111', muted: '#666', accent: '#00f', separator: '#ddd' };
const { master } = parseThemeMaster(
  JSON.stringify({
    velmora: '1.0',
    type: 'master',
    id: '6a1f0a52-9f65-4c3e-8f3b-0c86cf4a1b11',
    name: 'Paper',
    schemes: { light: { appearance: 'light', colors }, dark: { appearance: 'dark', colors } },
    'text-styles': { body: { 'font-size': 30 } },
    'default-text-box': { 'text-style': 'body' },
    objects: [
      { id: 'logo', type: 'image', frame, file: { light: 'day.png', dark: 'night.png' } },
      { id: 'rule', type: 'shape', 'shape-type': 'rectangle', frame },
    ],
  }),
  { themeKey: 'paper' },
);
const layout = (key: string, content: object) =>
  [key, parseThemeLayout(JSON.stringify({ velmora: '1.0', type: 'layout', ...content }), key)] as const;
const theme = resolvedTheme(
  master,
  new Map([
    layout('plain', {
      overrides: { rule: { fill: '#ff0000' } },
      objects: [
        { id: 'title', type: 'text', placeholder: true, frame },
        {
          id: 'grid',
          type: 'table',
          placeholder: true,
          frame: { x: 0, y: 500 },
          'column-widths': [600],
          'min-row-heights': [300],
        },
        { id: 'film', type: 'video', placeholder: true, frame },
      ],
      text: { title: 'A title' },
    }),
    layout('quote', {
      scheme: 'dark',
      objects: [
        { id: 'quote', type: 'text', placeholder: true, frame: { ...frame, x: 900 } },
        { id: 'rule', type: 'shape', 'shape-type': 'ellipse', frame },
      ],
    }),
  ]),
);

function resolved(slide: object, words: Record<string, string> = {}, given: ResolvedTheme = theme, held?: HeldNames) {
  const jsonText = JSON.stringify({
    velmora: '1.0',
    type: 'presentation',
    id: '4d36292f-bf99-491a-aabe-defa1f9112dc',
    theme: 'paper',
    slides: { one: { layout: 'plain', ...slide } },
  });
  const blocks = Object.entries(words).map(([name, text]) => `<!-- text: ${name} -->\n\n${text}\n`);
  const markdownText = [
    '---',
    'velmora: "1.0"',
    'id: 4d36292f-bf99-491a-aabe-defa1f9112dc',
    '---',
    '',
    '<!-- slide: one -->',
    '',
    ...blocks,
  ].join('\n');
  const { record, issues } = readCompositePresentation({ root: '/deck', jsonText, markdownText });
  expect(issues).toEqual([]);
  const result = resolveSlide(record!, record!.slides[0]!, given, held);
  return {
    ...result,
    object: (id: string) => result.slide.objects.find((object) => object.id === id),
    ids: result.slide.objects.map(({ id }) => id),
    told: result.issues.map(({ code, at, location }) => [code, at?.join('.'), location?.file]),
  };
}

test('a slide shows what it inherits, its own words in the placeholders and its own objects in front', () => {
  const { object, ids, told, slide } = resolved(
    { scheme: 'dark', objects: [{ id: 'dot', type: 'shape', 'shape-type': 'ellipse', frame }] },
    { title: 'Hello' },
  );
  expect(ids).toEqual(['camera', 'world', 'logo', 'rule', 'title', 'grid', 'film', 'dot']);
  expect(told).toEqual([]);
  expect(object('title')).toMatchObject({ text: 'Hello' });
  expect(object('logo')).toMatchObject({ file: 'night.png', scope: 'theme' });
  expect(object('film')).toMatchObject({ type: 'image' });

  const placeOf = (id: string, key: string) => {
    const { place } = propertyPlace(slide, object(id)!, key)!;
    return `${place.location.file}: ${place.at.join('.')}`;
  };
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
  expect(table.object('grid')).toMatchObject({ columnWidths: [200, 200, 200], minRowHeights: [150, 150] });
  const text = resolved({ overrides: { title: { type: 'chart' } } });
  expect(text.object('title')).toMatchObject({ type: 'text' });
  expect(text.told).toEqual([['ignored-override', 'slides.one.overrides.title.type', undefined]]);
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
  const { told, ids } = resolved(own, { rule: 'Nobody shows this' });
  expect(ids.filter((id) => id === 'logo')).toHaveLength(1);
  expect(told).toEqual([
    ['missing-text-block', 'slides.one.objects.note', 'presentation.velc'],
    ['inherited-id-collision', 'slides.one.objects.logo', undefined],
  ]);
});
