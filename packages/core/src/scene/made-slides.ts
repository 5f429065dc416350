/** A small theme and presentations of one slide, for tests of what becomes of a slide. */
import { readCompositePresentation } from '../presentation/file/read-pair.ts';
import { parseThemeLayout } from '../themes/layout-file.ts';
import { parseThemeMaster } from '../themes/master-file.ts';
import { resolvedTheme, type ResolvedTheme } from '../themes/records.ts';
import type { HeldNames } from './resolution-types.ts';
import { resolveSlide } from './resolve-slide.ts';

export const frame = { x: 100, y: 100, width: 600, height: 200 };
/**
 * Light and dark share these colours, so in the master below only the appearance and the logo's
 * image tell the schemes apart.
 */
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
/**
 * Gives the pair of key and parsed layout that the Map below takes. Without the const assertion
 * the pair would be typed as a plain array, which the Map constructor refuses.
 */
const layout = (key: string, content: object) =>
  [key, parseThemeLayout(JSON.stringify({ velmora: '1.0', type: 'layout', ...content }), key)] as const;
/**
 * Both layouts touch the master's rule in their own way: plain overrides its fill, while quote
 * brings an ellipse under the same id. Quote also asks for the dark scheme.
 */
export const theme = resolvedTheme(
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

/**
 * Writes a presentation as JSON and Markdown, reads the pair back and resolves its one slide, so
 * tests go through the real reader. Words are keyed by object id. The slide is spread over the
 * plain layout, so passing a layout of 'quote' picks the other one.
 */
export function resolved(
  slide: object,
  words: Record<string, string> = {},
  given: ResolvedTheme = theme,
  held?: HeldNames,
) {
  // The id and the slide key one stand again in the Markdown below, so a change here has to be
  // made there too.
  const jsonText = JSON.stringify({
    velmora: '1.0',
    type: 'presentation',
    id: '4d36292f-bf99-491a-aabe-defa1f9112dc',
    theme: 'paper',
    slides: { one: { layout: 'plain', ...slide } },
  });
  // A words entry such as note: 'Hi' becomes a text marker named note, a blank line and then Hi.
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
  // Reading issues stop the test here with their messages. Issues from resolving are returned
  // instead, so that tests can check them.
  if (issues.length > 0) throw new Error(issues.map(({ message }) => message).join('\n'));
  if (!record) throw new Error('The presentation has no record');
  const result = resolveSlide(record, record.slides[0]!, given, held);
  // Issues are cut down to code, dotted path and file for short comparisons; a missing path or
  // place gives undefined. Looking up an id that the slide lacks gives undefined as well.
  return {
    ...result,
    record,
    object: (id: string) => result.slide.objects.find((object) => object.id === id),
    ids: result.slide.objects.map(({ id }) => id),
    told: result.issues.map(({ code, at, location }) => [code, at?.join('.'), location?.file]),
  };
}
