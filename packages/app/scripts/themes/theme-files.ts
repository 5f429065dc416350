/**
 * The files of a theme, made from its drawing: the master, and one layout each. What the drawing repeats on every
 * slide stands in the master once; a layout says how it differs.
 */
import { createHash } from 'node:crypto';
import { pathContoursBounds } from '@velmora/core/base/paths/contours';
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import { englishAuthorMessage } from '@velmora/core/messages/author-message';
import { readThemeLayout, writeThemeLayout } from '@velmora/core/themes/layout-file';
import { parseThemeMaster, writeThemeMaster } from '@velmora/core/themes/master-file';
import { layoutFileName } from '@velmora/core/themes/names';
import { FORMAT_VERSION } from '@velmora/core/values/format-version';
import { parsePathData } from '@velmora/core/values/path-data';
import type {
  Decoration,
  DrawnChart,
  DrawnFrame,
  DrawnLayout,
  DrawnPlaceholder,
  DrawnShape,
  DrawnTable,
  DrawnText,
  DrawnTextStyle,
  DrawnType,
  ThemeDesign,
} from './design.ts';
import { chartWords, columnWidths, paragraphs, tableWords } from './words.ts';

type Source = Readonly<Record<string, unknown>>;

/** An object of a theme file with its words. */
interface Piece {
  readonly id: string;
  readonly source: Source;
  /**
   * Missing for shapes and images. Words are kept apart from the source because a file lists them
   * in a map of their own, by id.
   */
  readonly text?: string;
}

/**
 * The pieces of the master are made once and handed to each layout, because a layout refers to
 * them by the same ids that the master file gives them.
 */
export function themeFiles(key: string, design: ThemeDesign): ReadonlyMap<string, string> {
  // The prefix keeps the master's ids apart from a layout's own: `base-rule` is inherited, `rule`
  // belongs to the layout.
  const base = pieces(design.master.decoration ?? [], design, 'base-');
  const files = new Map([['master.json', masterText(key, design, base)]]);
  for (const [layoutKey, layout] of Object.entries(design.layouts)) {
    files.set(layoutFileName(layoutKey), layoutText(layoutKey, layout, design, base));
  }
  return files;
}

/** The same id each time that the files are made. */
export function stableUuid(name: string): string {
  // Of the 64 digits the first 32 are used. The 13th and the 17th give way to a fixed 4 and a,
  // which mark version and variant of a UUID; the rest is dropped. Changing the prefix or the name
  // that is hashed changes the id of every theme.
  const digits = createHash('sha256').update(`velmora ${name}`).digest('hex');
  return digits.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*$/, '$1-$2-4$3-a$4-$5');
}

function masterText(key: string, design: ThemeDesign, base: readonly Piece[]): string {
  const [width, height] = design.size;
  const { columns, gutter, margin, baseline, start = 0 } = design.grid;
  const { textBox = 'body', animationDuration = 0.5 } = design.defaults ?? {};
  const source = {
    velmora: FORMAT_VERSION,
    type: 'master',
    id: stableUuid(`theme ${key}`),
    name: design.name,
    category: design.category,
    size: { width, height },
    fonts: design.fonts,
    ...(design.brand && { brand: { colors: design.brand } }),
    schemes: mapped(design.schemes, (colors, appearance) => ({ appearance, colors: followingBrand(colors, design) })),
    'text-styles': { ...mapped(design.textStyles, textStyle), ...contactStyle(design) },
    'default-text-box': { 'text-style': textBox },
    'default-animation-duration': animationDuration,
    grid: { columns: { count: columns, gutter, margin }, baseline: { start, increment: baseline } },
    guides: {
      'left-margin': { axis: 'x', offset: margin },
      'right-margin': { axis: 'x', offset: width - margin },
    },
    'layout-order': Object.keys(design.layouts),
    ...scene(base),
  };
  // The source goes through the parser before it is written, so a drawing that the format does not
  // accept fails here, while the files are made, and not when a theme is opened.
  const { record, warnings = [] } = parseThemeMaster(JSON.stringify(source), { themeKey: key, label: `${key}/master` });
  refuseWarnings(warnings);
  return writeThemeMaster(record);
}

/**
 * Replaces each colour that equals a brand colour by a reference to it, so that the scheme follows
 * when the brand changes. The strings must be the same to the letter. If two brand colours have
 * the same value, the later name is used.
 */
function followingBrand(colors: Readonly<Record<string, string>>, { brand = {} }: ThemeDesign) {
  const nameOf = new Map(Object.entries(brand).map(([name, color]) => [color, name]));
  return mapped(colors, (color) => (nameOf.has(color) ? `{brand.colors.${nameOf.get(color)}}` : color));
}

function layoutText(key: string, layout: DrawnLayout, design: ThemeDesign, base: readonly Piece[]): string {
  const own = pieces(layout.decoration ?? [], design);
  // Placeholders with an address switch to the contact style here; `contactStyle` adds that style
  // to the master under the same condition, so the two must go together.
  const placeholders = layout.placeholders.map((each) =>
    placeholder(isContact(layout, each) ? { ...each, style: CONTACT } : each, design),
  );
  // Only an explicit `false` replaces the master's decoration. A layout that says nothing about it
  // inherits all of it and adds its own.
  const { overrides, decoration } = overMaster(layout.master === false, own, base);
  const source = {
    velmora: FORMAT_VERSION,
    type: 'layout',
    name: layout.name,
    ...(layout.scheme && layout.scheme !== 'light' && { scheme: layout.scheme }),
    ...(layout.background && { background: { fill: layout.background } }),
    ...(Object.keys(overrides).length > 0 && { overrides }),
    ...scene([...decoration, ...placeholders]),
  };
  const { record, warnings } = readThemeLayout(JSON.stringify(source), key, `${design.name}/${key}`);
  refuseWarnings(warnings);
  return writeThemeLayout(record);
}

/**
 * Stops at any warning, with all messages in one error, so that no theme is written that its
 * reader would complain about.
 */
function refuseWarnings(warnings: readonly { readonly message: Parameters<typeof englishAuthorMessage>[0] }[]): void {
  if (warnings.length > 0) throw new Error(warnings.map(({ message }) => englishAuthorMessage(message)).join('\n'));
}

/** Pieces from back to front; a text stands for an inherited object. */
function scene(all: readonly (Piece | string)[]): Source {
  // An inherited object given by its id gets no entry here, so it keeps the words it has in the
  // master.
  const texts = all.flatMap((each) =>
    typeof each === 'object' && each.text !== undefined ? [[each.id, each.text]] : [],
  );
  return {
    ...(all.length > 0 && { objects: all.map((each) => (typeof each === 'string' ? each : each.source)) }),
    ...(texts.length > 0 && { text: Object.fromEntries(texts) }),
  };
}

/**
 * A layout that draws its decoration anew often repeats pieces of the master, or only paints them otherwise. Those
 * stay the master's, changed where they differ; the others are taken off.
 */
function overMaster(
  replaces: boolean,
  own: readonly Piece[],
  base: readonly Piece[],
): { overrides: Record<string, Source | null>; decoration: (Piece | string)[] } {
  if (!replaces) return { overrides: {}, decoration: [...own] };
  // From a piece of the layout to the piece of the master that it repeats.
  const repeated = new Map<Piece, Piece>();
  for (const inherited of base) {
    // Shapes are the same only if nothing but the id differs. For texts the words decide: a
    // `{{footer}}` in another place or colour is still the master's footer, and what differs
    // becomes an override.
    const isSame = (each: Piece) =>
      inherited.text === undefined
        ? Object.keys(changes(inherited.source, each.source)).length === 0
        : each.text === inherited.text;
    const match = own.find(isSame);
    if (match) repeated.set(match, inherited);
  }
  const kept = new Map([...repeated].map(([piece, inherited]) => [inherited, changes(inherited.source, piece.source)]));
  // Three outcomes: a piece without a match is set to null, which takes it off; one that differs
  // lists its changed keys; one that is repeated exactly needs no entry, since it is inherited
  // anyway.
  const overrides = base.flatMap((inherited): [string, Source | null][] => {
    const changed = kept.get(inherited);
    if (!changed) return [[inherited.id, null]];
    return Object.keys(changed).length > 0 ? [[inherited.id, changed]] : [];
  });
  // Keeps the order in which the layout draws. A repeated piece stands there by its inherited id,
  // so it lies at the right depth among the new ones.
  return { overrides: Object.fromEntries(overrides), decoration: own.map((each) => repeated.get(each)?.id ?? each) };
}

/** The keys by which an object differs from another; null for one that it lacks. */
function changes(from: Source, to: Source): Source {
  // Keys of both sides are needed: one that only the master's object has, such as a colour, must
  // come out as null, or the layout would go on inheriting it.
  const keys = new Set([...Object.keys(from), ...Object.keys(to)]);
  keys.delete('id');
  // Compared as JSON, because frames are new objects each time and would never be identical.
  const differing = [...keys].filter((key) => JSON.stringify(from[key]) !== JSON.stringify(to[key]));
  return Object.fromEntries(differing.map((key) => [key, to[key] ?? null]));
}

// Pieces

/** They are locked on slides, so that Tab, a frame of selection and a careless drag only meet what is the author's. */
function pieces(decoration: readonly Decoration[], design: ThemeDesign, prefix = ''): Piece[] {
  const taken = new Set<string>();
  return decoration.map((each) => {
    const name = prefix + pieceName(each);
    // Names repeat, ids may not: three rules become `rule`, `rule-2` and `rule-3`. The numbers
    // follow the order of the drawing, so moving a piece can change ids.
    let id = name;
    for (let number = 2; taken.has(id); number++) id = `${name}-${number}`;
    taken.add(id);
    if (each.kind !== 'text') return { id, source: { id, ...shape(each), locked: true } };
    return { id, source: { id, ...textObject(each, design), locked: true }, text: paragraphs(each.text) };
  });
}

/**
 * A text that is a single field is named after it, `{{slide-number}}` becoming `slide-number`; any
 * other text is a sign. Of the rest, what is at most 12 on its shorter side is a rule: 400 by 2 is
 * one, 400 by 200 is a panel.
 */
function pieceName(piece: Decoration): string {
  if (piece.kind === 'text') return /^\{\{([a-z-]+)\}\}$/.exec(piece.text)?.[1] ?? 'sign';
  if (piece.kind === 'ellipse') return 'circle';
  if (piece.kind === 'path') return 'figure';
  const [, , width, height] = piece.frame;
  return Math.min(width, height) <= 12 ? 'rule' : 'panel';
}

function frame([x, y, width, height]: DrawnFrame): Source {
  return { x, y, width, height };
}

function shape({ kind, frame: place, fill, opacity, radius, stroke, width, d }: DrawnShape): Source {
  const unstroked = kind === 'path' ? 0 : undefined; // a path has a stroke unless its file says otherwise
  // A stroke without a width gets 2. Without a stroke, a path says 0 and the other kinds leave the
  // key out.
  const line = given({ stroke, 'stroke-weight': stroke ? (width ?? 2) : unstroked, opacity });
  const look = { ...line, decorative: true };
  if (fill !== undefined && typeof fill !== 'string') throw new Error('A theme has gradients in pictures only');
  if (kind === 'line') {
    // The last two numbers of a line's frame lead from its start to its end: [96, 100, 400, 0]
    // runs from 96, 100 to 496, 100.
    const [x, y, right, down] = place;
    return { type: 'line', start: { x, y }, end: { x: x + right, y: y + down }, ...line };
  }
  if (kind === 'path') return { type: 'path', ...pathInItsBox(d ?? '', place), ...(fill && { fill }), ...look };
  return {
    type: 'shape',
    ...(kind === 'ellipse' && { 'shape-type': 'ellipse' }),
    frame: frame(place),
    fill: fill ?? 'none',
    ...(radius && { 'corner-radius': radius }),
    ...look,
  };
}

/** A drawing places its paths on the whole slide; a file holds them in a box of their own. */
function pathInItsBox(d: string, [left, top]: DrawnFrame): Source {
  const { contours } = parsePathData(d);
  const box = pathContoursBounds(contours);
  const round = (value: number) => Math.round(value * 100) / 100;
  const x = round(box.x);
  const y = round(box.y);
  const width = round(box.width);
  const height = round(box.height);
  // Points become fractions of the box: in a box from 100 with width 200, a point at 150 lies at
  // 0.25. The rounded box is used, the same that is written as the frame, so both together give
  // the drawn place again. The path must extend in both directions, because its width and height
  // are divisors.
  const transform = (point: { x: number; y: number }) => ({ x: (point.x - x) / width, y: (point.y - y) / height });
  return {
    frame: { x: round(left + x), y: round(top + y), width, height },
    geometry: writePathData(contours, { transform }),
  };
}

/**
 * Left and top alignment are not written out, which keeps the files short and lets `changes` see
 * no difference between a drawing that names them and one that does not.
 */
function textObject(text: DrawnText, { grid }: ThemeDesign): Source {
  const { frame: place, style, align, verticalAlign, columns } = text;
  return {
    type: 'text',
    frame: frame(place),
    'text-style': style,
    ...typeChanges(text),
    ...(align && align !== 'left' && { align }),
    ...(verticalAlign && verticalAlign !== 'top' && { 'vertical-align': verticalAlign }),
    ...(columns && { 'column-count': columns, 'column-gutter': grid.gutter }),
  };
}

/**
 * Only what the drawing sets is written; for the rest the text style holds. `textStyle` uses the
 * same names for the styles themselves.
 */
function typeChanges({ size, weight, lineHeight, tracking, color, paragraphSpacing }: DrawnType): Source {
  return given({
    'font-size': size,
    'font-weight': weight,
    'line-height': lineHeight,
    tracking,
    color,
    'paragraph-spacing': paragraphSpacing,
  });
}

function textStyle({ font, listIndent, italic, case: letters, ...type }: DrawnTextStyle): Source {
  return given({
    'font-family': font,
    ...typeChanges(type),
    'list-indent': listIndent,
    'font-style': italic ? 'italic' : undefined,
    case: letters,
  });
}

// Addresses

/** Links have a colour of their own, which can't be read on a coloured slide. There they look like the words around them. */
const CONTACT = 'contact';

type TextPlaceholder = Extract<DrawnPlaceholder, { readonly type: 'text' }>;

/**
 * The sample words decide: a coloured text with an @ on a layout with a background of its own.
 */
function isContact({ background }: DrawnLayout, drawn: DrawnPlaceholder): drawn is TextPlaceholder {
  return background !== undefined && drawn.type === 'text' && drawn.color !== undefined && drawn.text.includes('@');
}

/** Only for themes that show an address on such a slide. */
function contactStyle({ layouts, textStyles }: ThemeDesign): Source {
  // The first such placeholder stands for all: its style and colour make the one contact style of
  // the theme.
  const [drawn] = Object.values(layouts).flatMap((layout) =>
    layout.placeholders.filter((each) => isContact(layout, each)),
  );
  if (drawn?.type !== 'text') return {};
  const { style, color } = drawn;
  // The colour comes after the copied style and replaces that style's own; links get the same one.
  return { [CONTACT]: { ...textStyle(textStyles[style]!), color, marks: { link: { color } } } };
}

// Placeholders

const SAMPLE_CHART: DrawnChart = {
  chart: 'column',
  categories: ['A', 'B', 'C', 'D', 'E'],
  series: [{ name: 'Value', values: [32, 46, 41, 58, 74] }],
};
const SAMPLE_TABLE: DrawnTable = {
  table: [
    ['Item', 'First', 'Second', 'Third'],
    ['One', '12', '18', '24'],
    ['Two', '8', '11', '16'],
    ['Three', '21', '25', '31'],
    ['Four', '5', '9', '10'],
  ],
  align: ['left', 'right', 'right', 'right'],
};

function placeholder(drawn: DrawnPlaceholder, design: ThemeDesign): Piece {
  const { id } = drawn;
  const marked = (source: Source): Source => ({ id, placeholder: true, ...source });
  switch (drawn.type) {
    case 'text':
      return { id, source: marked(textObject(drawn, design)), text: paragraphs(drawn.text) };
    case 'image': {
      const radius = drawn.radius ? { 'corner-radius': drawn.radius } : {};
      return { id, source: marked({ type: 'image', frame: frame(drawn.frame), ...radius }) };
    }
    case 'chart':
      return {
        id,
        source: marked({ type: 'chart', frame: frame(drawn.frame), ...chartLook(design) }),
        text: chartWords(SAMPLE_CHART),
      };
    case 'table': {
      // The drawn height is not written: the file gets the place of the table and the widths of
      // its columns, which share out the drawn width.
      const [x, y, width] = drawn.frame;
      const widths = columnWidths(SAMPLE_TABLE, width);
      const look = { ...tableLook(design), 'column-widths': widths };
      return { id, source: marked({ type: 'table', frame: { x, y }, ...look }), text: tableWords(SAMPLE_TABLE) };
    }
  }
}

/** Of the names in a chart. Its figures are smaller, and are read from the back of the room at this size. */
const LEAST_CHART_WORDS = 37;

/** The colour of fine rules, which drawings give to a third series, can hardly be seen there. */
function chartLook({ chart = {}, textStyles }: ThemeDesign): Source {
  const { font, size, weight } = textStyles[chart.style ?? 'caption']!;
  // Some colours are drawn as a list, of which a chart takes the first.
  const colors = (chart.colors ?? ['accent', 'muted', 'text']).map((color) => (color === 'separator' ? 'text' : color));
  // A caption of 24 is raised to 37, and one of 40 stays.
  return given({
    'font-family': font,
    'font-size': Math.max(size ?? 0, LEAST_CHART_WORDS),
    'font-weight': weight,
    color: 'text',
    'series-colors': colors.map((color) => (typeof color === 'string' ? color : color[0])),
  });
}

/** Fonts that would set commas as wide as digits, too: a number then looks like several. */
const WIDE_MARKS: ReadonlySet<string> = new Set(['Schibsted Grotesk']);

function tableLook({ table = {}, fonts }: ThemeDesign): Source {
  return given({
    'text-style': table.style ?? 'body',
    'font-size': table.size,
    'number-spacing': WIDE_MARKS.has(fonts.body) ? undefined : 'tabular', // digits stand below each other
    color: 'text',
    gridlines: 'horizontal',
    stroke: table.rule ?? 'separator',
    'stroke-weight': 2,
    inset: table.padding ?? 20,
    'paragraph-spacing': 0,
  });
}

/**
 * Drops only what is undefined. A zero stays, as the stroke weight of a path and the paragraph
 * spacing of tables need it.
 */
function given(source: Source): Source {
  return Object.fromEntries(Object.entries(source).filter(([, value]) => value !== undefined));
}

function mapped<Value, Result>(
  record: Readonly<Record<string, Value>>,
  change: (value: Value, key: string) => Result,
): Record<string, Result> {
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [key, change(value, key)]));
}
