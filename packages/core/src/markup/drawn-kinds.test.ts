/*
 * Checks the HTML that single scene nodes turn into: shapes, paths, lines, icons, media and
 * tables. Most tests spread changes over a constant node, pass it through a scene that holds
 * nothing else, and compare the printed string or pick pieces out of it with regular expressions.
 * Media tests also hand in resource records, whose status decides between a picture, an empty box
 * and a placeholder. Many expected numbers follow from the frame and the stroke weight of the
 * node, so changing a shared constant changes the results of several tests.
 */
import { expect, test } from 'vitest';
import { ICON_NAMES } from '../base/icon-names.ts';
import { drained } from '../base/resumable.ts';
import type { PreparedResource } from '../render/prepared-resources.ts';
import type { ImageNode, LineNode, PathNode, SceneNode, ShapeText, TableNode, VideoNode } from '../scene/node-types.ts';
import { iconDrawing } from './icon-set.ts';
import { iconSvg } from './icons.ts';
import { MADE_BASE, MADE_STYLE, madeOptions, madeScene, madeShape, madeText } from './made-scenes.ts';
import { sceneMarkup } from './slide.ts';
import type { SceneMarkupOptions } from './types.ts';
import { printMarkup } from './write.ts';

/**
 * Runs the resumable rendering to its end and takes the first part, which is enough because the
 * scene has one node.
 */
function written(node: SceneNode, options: Partial<SceneMarkupOptions> = {}) {
  const { parts, issues } = drained(sceneMarkup(madeScene([node]), madeOptions(options)));
  return { html: parts[0]!.html, issues };
}

/**
 * Replaces the records alone and keeps the other default resources. Keys are built from kind,
 * scope and path, as in image:presentation:a.png; those of movie frames have the time in second
 * place.
 */
function withFiles(records: Readonly<Record<string, PreparedResource>>): Partial<SceneMarkupOptions> {
  return { resources: { ...madeOptions().resources, records } };
}

// Shapes

const BOX =
  '<div data-vq-object="box" data-vq-type="shape" data-vq-locked="false" data-vq-visible="true" data-vq-frame="100 80 400 200" data-vq-rotation="0" class="vq-scene-object vq-shape-filled" style="translate:100px 80px;width:400px;height:200px;transform-origin:200px 100px;transform:rotate(0deg);opacity:1;background-color:#E85D3F;background-image:none;border-width:2px;border-style:solid;border-top-color:#111111;border-right-color:#111111;border-bottom-color:#111111;border-left-color:#111111;border-radius:0px"></div>';
/**
 * The hit area reaches 42 pixels beyond the box on each side, so 400 becomes 484 and 200 becomes
 * 284. Its left is -44 rather than -42 because offsets count from inside the 2 pixel border. The
 * line to hit runs along the middle of that border, hence x 1 and width 398.
 */
const HITS =
  '<svg class="vq-shape-hit" viewBox="-42 -42 484 284" style="left:-44px;top:-44px;width:484px;height:284px" aria-hidden="true"><rect class="vq-shape-hit-body" width="400" height="200" rx="0"/><rect class="vq-shape-hit-line" x="1" y="1" width="398" height="198" rx="0" style="--vq-hit-stroke:2px"/></svg>';

test('a box is its own element, and the editor lays what the pointer finds into it', () => {
  expect(written(madeShape()).html).toBe(BOX);
  // Deriving the editor's markup from BOX makes sure that the surfaces differ in nothing but one
  // class and the hit drawing.
  const editor = BOX.replace('vq-shape-filled', 'vq-shape-filled vq-shape-hits').replace('></div>', `>${HITS}</div>`);
  expect(written(madeShape(), { surface: 'editor' }).html).toBe(editor);
});

const WORDS: ShapeText = { content: 'Words', empty: false, inset: 8, style: MADE_STYLE, marks: {} };

test('words cover the same part of a shape whether its stroke is a border or a drawing', () => {
  // Returns the left and the width of the words as they are written; slice drops the full match
  // and keeps the two groups.
  const place = (strokeStyle: 'solid' | 'dashed') => {
    const { html } = written(madeShape({ shape: 'ellipse', text: WORDS, strokeWeight: 40, strokeStyle }));
    return /vq-shape-text-body" style="position:absolute;left:([^;]*);top:[^;]*;width:([^;]*);/.exec(html)!.slice(1);
  };
  // The border takes 80 of 400 pixels away.
  const [left, width] = place('solid').map((text) => {
    // A border makes percentages refer to what is left inside it, so the place has to be a
    // percentage corrected by pixels.
    const [, percent, pixels] = /^calc\(([\d.]+)% \+ (-?[\d.]+)px\)$/.exec(text)!;
    // One percent of the remaining 320 pixels is 3.2.
    return Number(percent) * 3.2 + Number(pixels);
  });
  // A drawn stroke takes no room from the element, so one percent is 4 of the full 400 pixels;
  // parseFloat ignores the percent sign.
  const [drawnLeft, drawnWidth] = place('dashed').map((percent) => Number.parseFloat(percent) * 4);
  // The solid variant measures from the inner edge of its border, 40 pixels in, while the dashed
  // one measures from the frame. Widths need no such correction.
  expect(left! + 40).toBeCloseTo(drawnLeft!, 4);
  expect(width).toBeCloseTo(drawnWidth!, 4);
});

test('borders that fill a thin bar leave no gap, and don’t make it grow', () => {
  const frame = { x: 0, y: 0, width: 100, height: 3 };
  // Two borders of 1.5 fill the height of 3 exactly. Rounding both up would make 4 and both down
  // would leave a gap of 1, so one side gets 2 and the opposite one 1.
  expect(written(madeShape({ frame, strokeWeight: 1.5 })).html).toContain('border-width:2px 1px 1px 2px');
});

test('words that are read elsewhere aren’t read here', () => {
  const box = '<div class="vq-scene-text-content" aria-hidden="true"';
  // Shapes and text objects are both checked, as each has to pass the flag on to its words.
  expect(written(madeShape({ text: WORDS, unread: true })).html).toContain(box);
  expect(written(madeText({ unread: true })).html).toContain(box);
});

test('a flipped arrow points the other way, and its words go with it', () => {
  const { html } = written(madeShape({ shape: 'arrow', flip: 'horizontal', text: WORDS }));
  expect(html).toContain('clip-path:polygon(100% 25%');
  // The words reach from 20% to the right edge, the mirror image of 0% to 80%. The alternatives in
  // the pattern let floating point errors through, such as 19.99 for 20.
  expect(html).toMatch(/left:(20|19\.9+\d*|20\.0+\d*)%;top:25%;width:(80|79\.9+\d*|80\.0+\d*)%/);
});

// Lines and paths

const PATH: PathNode = {
  ...MADE_BASE,
  type: 'path',
  id: 'path',
  frame: { x: 0, y: 0, width: 100, height: 100 },
  geometry: 'M0 0 L1 1',
  fillRule: 'nonzero',
  fill: {},
  stroke: 'text',
  strokeWeight: 4,
  strokeStyle: 'solid',
  trim: { start: 0, end: 1 },
};

// The last two columns say whether a fill and a stroke element are expected. A closed path has its
// fill element even without a colour, where an open one has none; a stroke weight of 0 leaves the
// stroke out.
test.each([
  ['open and unfilled', {}, false, true],
  ['open and filled', { fill: { color: '#FF0000' } }, true, true],
  ['closed and unfilled', { geometry: 'M0 0 L1 1 L0 1 Z', strokeWeight: 0 }, true, false],
] as const)('a path that is %s', (_, changes, hasFill, hasStroke) => {
  const { html } = written({ ...PATH, ...changes });
  expect([html.includes('vq-path-fill'), html.includes('vq-path-stroke')]).toEqual([hasFill, hasStroke]);
});

test('a gradient on a stroke lies on the frame, although the drawing reaches out of it', () => {
  const stops = [
    { color: '#FF0000', position: 0 },
    { color: '#0000FF', position: 1 },
  ];
  const strokeFill = { type: 'linear', angle: 90, stops } as const;
  // Geometry is in fractions of the frame, so -0.5 reaches 50 pixels out to the left. The frame
  // then covers 50 to 150 within the drawing, and these have to be the ends of the gradient.
  const { html } = written({ ...PATH, geometry: 'M-0.5 0 L1 1', strokeFill });
  // The id is read from the gradient itself, so the test holds for whatever id is made and still
  // proves that the stroke refers to it.
  const [, id] = /<linearGradient id="([^"]+)"[^>]* x1="50" y1="50" x2="150" y2="50"/.exec(html)!;
  expect(html).toContain(`stroke="url(#${id})"`);
});

test('a line stands on the box that it paints', () => {
  const line: LineNode = {
    type: 'line',
    id: 'line',
    opacity: 1,
    locked: false,
    visible: true,
    start: { x: 100, y: 50 },
    end: { x: 200, y: 50 },
    stroke: 'accent',
    strokeWeight: 4,
    strokeStyle: 'solid',
  };
  // Half the weight of 4 is added around the line from 100 to 200: the box begins at 98 and 48 and
  // measures 104 by 4, and inside it the line runs from 2 to 102.
  expect(written(line).html).toBe(
    '<div data-vq-object="line" data-vq-type="line" data-vq-locked="false" data-vq-visible="true" data-vq-start="100 50" data-vq-end="200 50" class="vq-scene-object vq-scene-line-object" style="translate:98px 48px;width:104px;height:4px;opacity:1"><svg class="vq-scene-line" viewBox="0 0 104 4" aria-hidden="true"><line x1="2" y1="2" x2="102" y2="2" stroke="var(--color-accent)" stroke-width="4" stroke-linejoin="round"/></svg></div>',
  );
  const curved = written({ ...line, connection: 'curved', bend: 0.5, capEnd: 'arrow' }).html;
  expect(curved).toContain('data-vq-line-bend="0.5"');
  expect(curved).toContain('<polygon points="');
});

// Icons

test('every icon name has a drawing', () => {
  // A name whose drawing is empty fails just like one without a drawing, and the failure lists the
  // names.
  expect(ICON_NAMES.filter((name) => !iconDrawing(name)?.length)).toEqual([]);
  // Every plain object inherits a property of this name, so a careless lookup would return a
  // function here.
  expect(iconDrawing('constructor')).toBeUndefined();
});

test('an icon’s colour is written without alpha, which is an opacity', () => {
  const svg = (color: string) => printMarkup(iconSvg([['path', { d: 'M0 0' }]], { width: 1 / 3, height: 2, color }));
  // The alpha 80 is 128 of 255, about 0.50196, and is expected as an opacity. The width of a third
  // has to come out unrounded.
  expect(svg('#ff000080')).toMatch(
    /width="0\.3333333333333333".* color="#FF0000" .*stroke-opacity="0\.50196\d*" fill-opac/,
  );
  // Without alpha the colour keeps its spelling, and no opacity may stand between the line join
  // and the end of the tag.
  expect(svg('#ff0000')).toMatch(/ color="#ff0000" .*stroke-linejoin="round"><path d="M0 0"\/><\/svg>$/);
  const look = { width: 1, height: 1, color: 'red' };
  expect(() => iconSvg([], { ...look, width: 0 })).toThrow('Icon size must be positive and finite');
  expect(() => iconSvg([], { ...look, strokeWeight: 4 })).toThrow('Icon stroke weight must be between 1 and 3');
});

// Media

const IMAGE: ImageNode = {
  ...MADE_BASE,
  type: 'image',
  id: 'photo',
  frame: { x: 0, y: 0, width: 100, height: 100 },
  target: { scope: 'presentation', path: 'a.png' },
  empty: false,
  scaleMode: 'fill',
  crop: { scale: 1, focalPoint: { x: 0.5, y: 0.5 } },
  grayscale: 0,
  cornerRadius: 0,
  alt: 'A "lake"',
  decorative: false,
  transparent: false,
};
const PICTURE = { url: 'vq-file:a', size: { width: 40, height: 20 } };

test('a picture that is on its way is neither shown nor missing', () => {
  const at = (status: PreparedResource['status']) =>
    written(IMAGE, withFiles({ 'image:presentation:a.png': { status, image: PICTURE } }));
  // To fill 100 by 100, a picture of 40 by 20 is scaled by 5 to 200 by 100; the focal point in the
  // middle leaves 50 pixels over on the left. The quotes in the description must be escaped.
  expect(at('available').html).toContain(
    '<div class="vq-media-mask" style="clip-path:none;display:contents"><img src="vq-file:a" alt="A &quot;lake&quot;" style="left:-50px;top:0px;width:200px;height:100px">',
  );
  // The pattern is anchored at the end to prove that the media element is empty, and toEqual that
  // no issue is reported.
  expect(at('arriving')).toEqual({ html: expect.stringMatching(/vq-scene-media" style="[^"]*"><\/div>$/), issues: [] });
  expect(at('missing')).toEqual({
    html: expect.stringContaining('data-vq-placeholder="image"'),
    issues: [{ code: 'missing-media', file: 'a.png', objectId: 'photo' }],
  });
});

test('only the themed part of a diagram takes the inks, and only it is read', () => {
  const inks = { text: '#000000', accent: '#FF0000', background: '#FFFFFF' };
  const files = withFiles({
    'image:presentation:a.png': { status: 'available', image: { ...PICTURE, layered: true } },
  });
  const { html } = written({ ...IMAGE, inks }, files);
  // Both layers come from one file, told apart by the fragment of the address. The author's layer
  // comes first, with an empty alt, so that the description isn't read twice.
  const [author, themed] = html.match(/<img[^>]*>/g)!;
  expect(author).toMatch(/src="vq-file:a#author" alt="" .*aria-hidden="true"/);
  expect(author).not.toContain('filter');
  expect(themed).toMatch(/src="vq-file:a#themed" alt="A .*filter:url\(#/);
});

test('a movie shows a still, its poster, or that it can’t be played', () => {
  const video: VideoNode = { ...IMAGE, type: 'video', autoplay: false, loop: false, volume: 1 };
  const movie = { 'video:presentation:a.png': { status: 'arriving' } } as const;
  // The record stands for one frame of the movie at the given time; the movie itself stays on its
  // way in all these cases.
  const still = (record: PreparedResource, time = 0) =>
    withFiles({ ...movie, [`frame:${time}:presentation:a.png`]: record });
  expect(written(video, withFiles(movie)).html).not.toContain('<svg');
  expect(written(video, still({ status: 'available', image: PICTURE })).html).toContain('data-vq-movie-still');
  // With a poster time of 2 the frame is looked up under that time, and a chosen poster isn't
  // marked as a still.
  const chosen = written({ ...video, posterTime: 2 }, still({ status: 'available', image: PICTURE }, 2)).html;
  expect(chosen).toContain('<img');
  expect(chosen).not.toContain('data-vq-movie-still');
  const broken = written(video, still({ status: 'invalid' })).html;
  expect(broken).toContain(' data-vq-unplayable class=');
  expect(broken).toContain('data-vq-placeholder="video-unavailable"');
  const silent = still({ status: 'available', image: PICTURE, unplayable: true });
  // A movie that has a picture but can't be played shows that picture, and only the editor puts a
  // sign on it.
  const isSigned = (surface: 'editor' | 'static') =>
    written(video, { ...silent, surface }).html.includes('vq-scene-unplayable');
  expect([isSigned('editor'), isSigned('static')]).toEqual([true, false]);
});

// Tables

const TABLE: TableNode = {
  ...MADE_BASE,
  type: 'table',
  id: 'table',
  frame: { x: 0, y: 0, width: 200, height: 80 },
  fill: {},
  style: MADE_STYLE,
  marks: {},
  stroke: 'separator',
  strokeWeight: 0.5,
  strokeStyle: 'solid',
  gridlines: 'all',
  headerRow: true,
  headerColumn: true,
  alternatingRows: false,
  inset: 8,
  columnWidths: [100, 100],
  rowHeights: [40, 40],
  cells: ['ab', 'c '].map((row) =>
    [...row].map((text) => ({ align: 'left', content: text === ' ' ? [] : [{ type: 'text', text }] })),
  ),
};

test('a table has header cells, and room for a line where there are no words', () => {
  const { html } = written(TABLE);
  // The cell at the corner belongs to both headers and gets the scope of its column.
  expect(html.match(/<t[hd][^>]*>/g)).toEqual([
    '<th data-vq-cell-row="0" data-vq-cell-column="0" scope="col" style="text-align:left">',
    '<th data-vq-cell-row="0" data-vq-cell-column="1" scope="col" style="text-align:left">',
    '<th data-vq-cell-row="1" data-vq-cell-column="0" scope="row" style="text-align:left">',
    '<td data-vq-cell-row="1" data-vq-cell-column="1" style="text-align:left">',
  ]);
  expect(html).toContain('<span class="vq-table-cell-text"><br></span>');
  // The weight of 0.5 is written as a whole pixel.
  expect(html).toContain('--vq-table-stroke-weight:1px');
  expect(html).not.toContain('data-grid-pattern');
});

test('a cell is read in its own direction', () => {
  const cells = [['Python لغة سهلة!', '+25%'].map((text) => ({ align: 'left', content: [{ type: 'text', text }] }))];
  const turned = (direction: 'ltr' | 'rtl') => {
    const { html } = written({ ...TABLE, cells, style: { ...MADE_STYLE, direction } } as typeof TABLE);
    // The lookbehind finds only cells whose text has a style of its own. A cell that agrees with
    // the table's direction writes none, which is why one of the two turns up each time.
    return html.match(/(?<=vq-table-cell-text" style=")[^"]*">[^<]*/g);
  };
  // The first word is Latin, yet the cell runs from right to left, so the first letter alone must
  // not decide. Digits and signs count as left to right.
  expect(turned('ltr')).toEqual(['direction:rtl">Python لغة سهلة!']);
  expect(turned('rtl')).toEqual(['direction:ltr">+25%']);
});

test('the words of a table run the way that their author says', () => {
  const style = { ...MADE_STYLE, direction: 'rtl' } as const;
  expect(written({ ...TABLE, style }).html).toContain('--vq-table-direction:rtl');
});

test('the words of a table cast their shadow', () => {
  const dropShadow = { size: 10, spread: 0.2, offset: { x: 1, y: 2 }, color: 'accent', opacity: 0.5 };
  const { html } = written({ ...TABLE, style: { ...TABLE.style, dropShadow } });
  // The spread of 0.2 takes its share from the size of 10, which leaves a blur of 8.
  expect(html).toContain('text-shadow:1px 2px 8px color-mix(in srgb,var(--color-accent) 50%,transparent)');
});

test('dashed lines of a table are drawn in its cells, with one dash over each crossing', () => {
  const { html } = written({ ...TABLE, strokeWeight: 2, strokeStyle: 'dashed' });
  expect(html).toContain('data-grid-pattern="dashed"');
  const cells = html.match(/<svg class="vq-table-lines".*?<\/svg><div/g)!;
  expect(cells).toHaveLength(4);
  // Only crossings have a path with no attribute but d, since the dashes between them carry a dash
  // array. Two columns and two rows have 3 by 3 crossings.
  const crossings = html.match(/<path d="[^"]*"\/>/g)!;
  expect(crossings).toHaveLength(9);
  // Above the first row and in it nothing comes from above; at the corner the dash bends.
  expect(crossings[0]).toMatch(/^<path d="M[\d.]+ 1 L1 1 L1 [\d.]+"\/>$/);
  // Two moves mean two separate strokes. The four corners bend in a single one, which leaves the
  // four crossings at the sides and the one in the middle.
  expect(crossings.filter((crossing) => crossing.split('M').length === 3)).toHaveLength(5);

  const horizontal = written({ ...TABLE, strokeWeight: 2, strokeStyle: 'dashed', gridlines: 'horizontal' }).html;
  // Without lines down, a crossing is drawn only at the two ends of each of the three lines
  // across.
  expect(horizontal.match(/<path d="[^"]*"\/>/g)).toHaveLength(6);
});
