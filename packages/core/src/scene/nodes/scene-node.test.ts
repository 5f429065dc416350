/*
 * Checks which node comes out of a single object, and which issues and field bindings are left
 * behind on the way. The node tests go through `built`, which sets up a new frame for each call,
 * so that nothing carries over from one case to the next. They compare only the part of the node
 * that a case is about. The last test stands apart: it hands bare Markdown to `unsupportedKinds`
 * and needs no frame.
 */
import { expect, test } from 'vitest';
import type { SceneContext } from '../types.ts';
import type { NodeFrame, PlacedObject } from './node-input.ts';
import { sceneNodeOf } from './scene-node.ts';
import { unsupportedKinds } from './unsupported-markdown.ts';

/**
 * The tests of unknown roles rely on `brand` not being in here, and on `accent` being there.
 */
const COLORS = { background: '#FFFFFF', text: '#000000', muted: '#666666', accent: '#0A5CFF', separator: '#CCCCCC' };
/**
 * The case of the thick outline depends on this size: its weight of 300 comes out as 50, half of
 * the height of 100.
 */
const FRAME = { x: 10, y: 20, width: 200, height: 100 };

/**
 * The object is spread after the id and the frame, so a case can replace either. Its type is loose
 * and cast below, which lets cases leave out keys that real objects must have.
 */
function built(object: object, context: Partial<SceneContext> = {}) {
  const frame: NodeFrame = {
    context: {
      slideId: 'intro',
      fields: {},
      locale: 'en-US',
      colorRoles: COLORS,
      size: { width: 1920, height: 1080 },
      defaultScale: 1,
      motionParagraphs: [],
      ...context,
    },
    issues: [],
    bindings: new Map(),
    motionParagraphs: new Set(),
  };
  // The last argument is empty: no page has measured anything for these objects.
  const node = sceneNodeOf({ id: 'it', frame: FRAME, ...object } as PlacedObject, frame, {});
  // The codes have to be read after the node is made, since making it is what fills
  // `frame.issues`.
  return { node, ...frame, codes: frame.issues.map(({ code, property }) => [code, property]) };
}

// Each row has a title, the object and the part of the node to expect. An expected undefined means
// that the node must not have a value there.
test.each<[string, object, object]>([
  ['blur stays within what the slide allows', { type: 'icon', blur: 900 }, { blur: 480 }],
  [
    'a wipe that is done cuts nothing',
    { type: 'icon', wipe: { progress: 1, angle: 0, feather: 0 } },
    { wipe: undefined },
  ],
  [
    'a text with a dashed outline has its colour',
    { type: 'text', text: '', strokeStyle: 'dashed' },
    { stroke: 'text' },
  ],
  [
    'an outline is never thicker than its frame',
    { type: 'shape', shapeType: 'star', strokeWeight: 300 },
    { strokeWeight: 50 },
  ],
  ['only rectangles have corners', { type: 'shape', shapeType: 'ellipse', cornerRadius: 9 }, { cornerRadius: 0 }],
  [
    'words on a dark shape are light',
    { type: 'shape', shapeType: 'rectangle', text: 'a', fill: { type: 'solid', color: '#111111' } },
    { text: { style: { color: 'background' } } },
  ],
  ['a decorative picture says nothing', { type: 'image', file: 'a.png', alt: 'A', decorative: true }, { alt: '' }],
  [
    'a formula in the colour of its ink stays as it is',
    { type: 'image', file: 'a.SVG', source: { type: 'latex', code: 'x' } },
    { color: undefined, inks: { text: '#000000' }, alt: 'x' },
  ],
  [
    'the whole of a line needs no trim',
    { type: 'line', start: { x: 0, y: 0 }, end: { x: 1, y: 1 }, trim: { start: 0, end: 1 } },
    { trim: undefined, strokeWeight: 4 },
  ],
  [
    'the words of an unscaled text keep their ems',
    { type: 'text', text: 'a', fontSize: 50, textStrokeWeight: 0.1 },
    { style: { textStroke: { weight: 5 } } },
  ],
])('%s', (_, object, expected) => {
  // `toMatchObject` fails on a key that is missing, even if undefined is expected. So each
  // expected key starts as undefined and the node is spread over it: without a `wipe` the
  // undefined stays and matches, with one the node's value replaces it and the case fails.
  const absent = Object.fromEntries(Object.keys(expected).map((key) => [key, undefined]));
  expect({ ...absent, ...built(object).node }).toMatchObject(expected);
});

test('what lacks its file or its words is left out, and says so', () => {
  // The issue names the missing key as its property. Words that are missing, further down, have no
  // property to name.
  expect(built({ type: 'audio', iconPosition: { x: 0, y: 0 } })).toMatchObject({
    node: undefined,
    codes: [['missing-key', 'file']],
  });
  expect(built({ type: 'web-video' })).toMatchObject({ node: undefined, codes: [['missing-key', 'url']] });
  expect(built({ type: 'text' })).toMatchObject({ node: undefined, codes: [['missing-text', undefined]] });
  // A chart without data is a placeholder. One with data gives no node either, but also no issue,
  // because nothing is wrong with it.
  expect(built({ type: 'chart' }).node).toMatchObject({ type: 'placeholder', kind: 'chart' });
  expect(built({ type: 'chart', text: '| a |\n| - |' })).toMatchObject({ node: undefined, codes: [] });
});

test('a role that the scheme lacks shows as the colour of words', () => {
  // The node gets the name of the role `text`, not its hex value.
  const { node, codes } = built({ type: 'shape', shapeType: 'rectangle', stroke: 'brand', strokeWeight: 1 });
  expect(node).toMatchObject({ stroke: 'text' });
  expect(codes).toEqual([['unknown-color-role', 'stroke']]);
});

test.each([
  ['text', '[a]{color=brand} [b]{color=accent}'],
  ['table', '| [a]{color=brand} |\n| - |'],
])('a role that the words of a %s are coloured with and the scheme lacks is told', (type, text) => {
  const { node, issues } = built({ type, text });
  // Only `brand` is listed; `accent` in the same text is declared. The list of issues must match
  // in length too, so the role is told once.
  expect(node).toMatchObject({ unknownRoles: ['brand'] });
  expect(issues).toMatchObject([{ code: 'unknown-color-role', source: 'md', words: true }]);
});

test('a table has a column for each column of its words', () => {
  const text = '| a | b |\n| - | -: |\n| {{date}} | 2 |';
  // The words have two columns and two rows, the header included. The third width is dropped with
  // a warning, while the single row height is fine and the second row gets 0.
  const { node, codes, bindings } = built({ type: 'table', text, columnWidths: [100, 50, 70], minRowHeights: [40] });
  expect(node).toMatchObject({
    columnWidths: [100, 50],
    rowHeights: [40, 0],
    cells: [[{ align: 'left' }, { align: 'right' }], {}],
  });
  expect(codes).toEqual([['extra-table-lengths', 'column-widths']]);
  // `issueAt` is 0 although there is a warning in the end: the binding is noted before the lengths
  // are checked.
  expect(bindings.get('it')).toMatchObject({ names: ['date'], issueAt: 0 });
});

// The last two rows guard against false finds: dollar signs that stand for prices, and a formula
// inside of code, are no math.
test.each([
  ['| a | b |\n| - | - |\n| 1 | 2 |', ['table']],
  ['- [ ] buy milk', ['task-list']],
  ['the mass $m$ in $E = mc^2$', ['math']],
  ['So:\n$$\na = b + c\n$$', ['math']],
  ['$$ \\frac{a}{b} $$', ['math']],
  ['$ = cheap, $$ = fair, $$$ = dear', []],
  ['from $5 to $10, or `$x^2$`', []],
])('%s', (text, kinds) => {
  expect(unsupportedKinds(text)).toEqual(kinds);
});
