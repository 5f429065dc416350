/*
 * Checks which words textContrastAdvice tells, and before which background. The helper found puts
 * made nodes into a scene and returns only the details of the advice, so an empty list means
 * either enough contrast or no verdict. The tables of cases write that as null. Most cases use one
 * grey text and change a single thing about it or about what lies behind it.
 */
import { expect, test } from 'vitest';
import { MADE_BASE, MADE_STYLE, madeScene, madeShape, madeText } from '../made-scenes.ts';
import type { PaintedTextStyle, SceneNode, TableNode, TextNode } from '../node-types.ts';
import type { SlideScene } from '../types.ts';
import { textContrastAdvice } from './text-contrast.ts';

/**
 * This grey has a ratio of about 4.47 on white, just under the 4.5 that small letters need and
 * well over the 3 for large ones. A change of size or weight alone can therefore turn the verdict.
 */
const grey = (changes: Partial<PaintedTextStyle> = {}, text: Partial<TextNode> = {}) =>
  madeText({ style: { ...MADE_STYLE, color: '#777777', fontSize: 20, ...changes }, ...text });
const gradient = { image: 'linear-gradient(90deg,red,blue)' };
const picture = {
  target: { scope: 'presentation', path: 'a.png' },
  opacity: 1,
  crop: { scale: 1, focalPoint: { x: 0.5, y: 0.5 } },
} as const;
/** Behind the whole text. */
const behind = { frame: { x: 80, y: 300, width: 440, height: 100 }, strokeWeight: 0 };

const path = (offset: number) => ({ geometry: 'M0 0.5 L1 0.5', offset });

/**
 * Without a status the lookup finds no record at all; with one, every resource has that status. At
 * most one id counts as unsettled.
 */
const found = (
  nodes: readonly SceneNode[],
  scene: Partial<SlideScene> = {},
  { status, unsettled }: { readonly status?: string; readonly unsettled?: string } = {},
) =>
  textContrastAdvice(
    'intro',
    madeScene(nodes, scene),
    () => (status ? ({ status } as never) : undefined),
    ({ id }) => id === unsettled,
  ).map(({ details }) => details as { ratio: number; requiredRatio: number; foreground: string; background: string });

test('words need less contrast the larger and the heavier they are', () => {
  // Size counts as drawn: 30 at a vertical scale of 0.5 is 15, so 4.5 is needed. Half opacity
  // turns the grey on white into about #BBBBBB, which fails even the 3 for large letters. An
  // unknown colour in one run silences the whole text, although its other words would fail. An
  // outline that reads well is enough for pale letters.
  const cases: readonly (readonly [Partial<PaintedTextStyle>, Partial<TextNode>, number | null])[] = [
    [{ color: 'text' }, {}, null],
    [{}, {}, 4.5],
    [{ fontSize: 24 }, {}, null],
    [{ fontSize: 19, fontWeight: 700 }, {}, null],
    [{ fontSize: 30 }, { scale: { x: 1, y: 0.5 } }, 4.5],
    [{ fontSize: 13 }, { content: '# Heading' }, null],
    [{ fontSize: 30 }, { opacity: 0.5 }, 3],
    [{ color: 'text' }, { content: 'One [pale]{color="#bbb"} word' }, 4.5],
    [{}, { content: 'One [unknown]{color="nobody"} word' }, null],
    [{ textStroke: { color: 'text', weight: 1 } }, {}, null],
  ];
  for (const [style, text, required] of cases) {
    const told = found([grey(style, text)]).map(({ requiredRatio }) => requiredRatio);
    expect(told, JSON.stringify([style, text])).toEqual(required === null ? [] : [required]);
  }
  expect(found([grey()])).toMatchObject([{ ratio: 4.47, foreground: '#777777', background: '#FFFFFF' }]);
});

test('links are seen wherever the words around them are', () => {
  // A link in the accent colour itself would have a ratio of 1 here, so an empty result shows that
  // it is drawn otherwise.
  const onAccent = { background: { fill: { color: 'var(--color-accent)' } } };
  const link = { content: 'See [port](https://port.example.org)' };
  expect(found([grey({ color: 'background' }, link)], onAccent)).toEqual([]);
});

test('a text is only judged before one certain colour', () => {
  const box = (changes: object = {}) => madeShape({ ...behind, fill: { color: '#808080' }, ...changes });
  // Reaches from x 80 to 280 and so ends among the words, which leaves two colours behind them.
  const half = { ...behind.frame, width: 200 };
  const text = grey();
  const opacity = 0.5;
  // The last entry is the background expected in the finding. The grey fails on each colour named
  // here, so null stands for a text without a verdict, not for one that reads well. The half
  // transparent shape mixes #808080 evenly with white, which gives #C0C0C0. On a path the offset
  // matters: from 0.5 on the letters start beyond the half box, from 0 they start on it.
  const cases: readonly (readonly [string, readonly SceneNode[], Partial<SlideScene>, string | null])[] = [
    ['the slide', [text], {}, '#FFFFFF'],
    ['a gradient', [text], { background: { fill: gradient } }, null],
    ['a picture', [text], { background: { fill: {}, image: picture } }, null],
    ['an opaque shape over a gradient', [box(), text], { background: { fill: gradient } }, '#808080'],
    ['a half transparent shape', [box({ opacity }), text], {}, '#C0C0C0'],
    ['the edge of a shape', [box({ frame: half }), text], {}, null],
    ['a shape that stands in front', [text, box({ frame: half })], {}, '#FFFFFF'],
    [
      'a frame around it',
      [box({ fill: {}, strokeWeight: 4, shape: 'ellipse', frame: { x: 0, y: 0, width: 1400, height: 800 } }), text],
      {},
      '#FFFFFF',
    ],
    ['a shape whose corners cut the words', [box({ cornerRadius: 50, frame: text.frame }), text], {}, null],
    ['the edge of the slide', [grey({}, { frame: { ...text.frame, x: -10 } })], {}, null],
    [
      'its own box',
      [grey({}, { fill: { color: 'var(--color-accent)' } })],
      { background: { fill: gradient } },
      '#0A5CFF',
    ],
    [
      'a part of its path that it can’t reach',
      [box({ frame: half }), grey({}, { textPath: path(0.5) })],
      {},
      '#FFFFFF',
    ],
    ['the beginning of its path', [box({ frame: half }), grey({}, { textPath: path(0) })], {}, null],
    ['a shape that blends', [box({ blendMode: 'multiply' }), text], {}, null],
    [
      'a mask that ends among the words',
      [
        box({
          clip: [
            {
              closed: true,
              points: [
                { x: 0, y: 0 },
                { x: 300, y: 0 },
                { x: 300, y: 900 },
                { x: 0, y: 900 },
              ],
            },
          ],
        }),
        text,
      ],
      {},
      null,
    ],
  ];
  for (const [name, nodes, scene, background] of cases) {
    expect(
      found(nodes, scene).map((each) => each.background),
      name,
    ).toEqual(background === null ? [] : [background]);
  }
  // The box covers all the words with one colour, yet a shape that is unsettled makes that colour
  // uncertain.
  expect(found([box(), text], {}, { unsettled: 'box' })).toEqual([]);
  // The same scene has no verdict above, where the lookup knows nothing of the picture. Once the
  // picture is known to be missing, the text is judged again.
  expect(found([text], { background: { fill: {}, image: picture } }, { status: 'missing' })).toHaveLength(1);
});

test('the words of a shape stand on its fill, and those of a table on the tint of their row', () => {
  const words = { content: 'Go', empty: false, inset: 16, marks: {}, style: { ...MADE_STYLE, color: '#FFFFFF' } };
  expect(found([madeShape({ text: words, fill: { color: '#DDDDDD' } })])).toMatchObject([{ background: '#DDDDDD' }]);

  const cell = (text: string) => ({ align: 'left' as const, content: [{ type: 'text' as const, text }] });
  // Each cell gives one run, and only the worst is told. The grey on #F1F1F1 has a ratio of about
  // 3.96, less than its 4.47 on white, so the head at index 0 wins over the body.
  const table: TableNode = {
    ...MADE_BASE,
    type: 'table',
    id: 'prices',
    frame: { x: 0, y: 0, width: 400, height: 200 },
    cells: [[cell('Head')], [cell('Body')]],
    columnWidths: [400],
    rowHeights: [100, 100],
    headerRow: true,
    headerColumn: false,
    alternatingRows: true,
    gridlines: 'all',
    fill: {},
    stroke: 'text',
    strokeWeight: 1,
    strokeStyle: 'solid',
    inset: 8,
    style: { ...MADE_STYLE, color: '#777777', fontSize: 16 },
    marks: {},
  };
  // The header is bold but too small for that to count, and its tint is the darkest.
  expect(found([table])).toMatchObject([{ run: { index: 0 }, background: '#F1F1F1', requiredRatio: 4.5 }]);
});
