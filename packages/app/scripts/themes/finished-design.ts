/**
 * What a drawing leaves open, and all themes need alike: one name for what plays the same part on every layout, so that
 * words find their place when an author changes layout or theme; the footer; and decoration without words of its own.
 */
import type { Decoration, DrawnContent, DrawnLayout, DrawnText, ThemeDesign } from './design.ts';
import { layoutWithRoom, longNumberLayout, stylesWithRoom } from './room-for-words.ts';
import { wordShape } from './word-shapes.ts';

/** The first words of a slide are its title, those that say more its body. */
const ROLES: Readonly<Record<string, string>> = {
  statement: 'title',
  quote: 'title',
  question: 'title',
  term: 'title',
  name: 'title',
  thanks: 'title',
  event: 'title',
  support: 'body',
  'points-a': 'body',
  'points-b': 'body-2',
  takeaway: 'body',
  who: 'body',
  prompt: 'body',
  answer: 'body',
  meaning: 'body',
  bio: 'body',
  about: 'body',
  members: 'body',
  activity: 'body',
};

const roleOf = (id: string): string => ROLES[id] ?? id;

type Footer = Pick<DrawnText, 'frame' | 'verticalAlign' | 'size' | 'lineHeight' | 'style' | 'color'>;

/** Where the master shows the footer, beside the slide number if it has one. */
const FOOTERS: Readonly<Record<string, Footer>> = {
  basic: { frame: [232, 996, 712, 36], style: 'caption' },
  editorial: { frame: [212, 972, 280, 72], style: 'caption', verticalAlign: 'bottom' },
  stage: { frame: [96, 1032, 1728, 32], style: 'caption', size: 24, lineHeight: 1.3 },
  briefing: { frame: [152, 972, 200, 72], style: 'caption' },
  lesson: { frame: [96, 840, 228, 96], style: 'label', color: 'muted', verticalAlign: 'bottom' },
  gathering: { frame: [90, 1014, 1590, 36], style: 'caption' },
  album: { frame: [204, 78, 436, 36], style: 'caption' },
};

/**
 * An empty slide belongs to its author. Where the master's columns and lines would run through what is put there, only
 * the slide number stays, with the footer beside it.
 */
const EMPTY_SLIDE_FOOTERS: Readonly<Record<string, Footer>> = {
  briefing: { frame: [152, 972, 1680, 36], style: 'caption' },
  lesson: { frame: [212, 948, 1612, 36], style: 'label', color: 'muted', verticalAlign: 'bottom' },
};

/** Layouts whose signs are part of a picture, like the numbers of a ruler. */
const PICTURED: Readonly<Record<string, readonly string[]>> = { lesson: ['title', 'closing'] };

/** A line with more points has its values on top of each other. */
const MOST_POINTS = 8;

/** On the layout for tables, which every theme has. */
const MOST_ROWS = 6;

/** A first title for which every theme has room. */
const SHORTER_TITLES: ReadonlyMap<DrawnContent, string> = new Map([
  ['Come and sit down at the longest table in town', 'Come and sit down at the longest table'],
]);

/** The colours of a brand, which accents and links follow: one that reads on white, and one that reads on black. */
const BRANDED: ReadonlySet<string> = new Set(['basic']);

function brandOf(key: string, { schemes }: ThemeDesign): Pick<ThemeDesign, 'brand' | 'schemes'> {
  if (!BRANDED.has(key)) return { schemes };
  const linked = (scheme: 'light' | 'dark') => ({ ...schemes[scheme], link: schemes[scheme].accent! });
  return {
    brand: { brand: schemes.light.accent!, 'brand-on-dark': schemes.dark.accent! },
    schemes: { light: linked('light'), dark: linked('dark') },
  };
}

/** @param fonts the folder of the shipped fonts */
export async function finishedDesign(key: string, design: ThemeDesign, fonts: string): Promise<ThemeDesign> {
  const footer = FOOTERS[key];
  const layouts: Record<string, DrawnLayout> = {};
  for (const [layoutKey, drawn] of Object.entries(design.layouts)) {
    const emptyFooter = layoutKey === 'blank' ? EMPTY_SLIDE_FOOTERS[key] : undefined;
    const layout = emptyFooter ? { ...drawn, master: false, decoration: slideNumbers(design) } : drawn;
    const isPictured = PICTURED[key]?.includes(layoutKey) ?? false;
    const isSign = (piece: Decoration) => isPictured && piece.kind === 'text' && !piece.text.includes('{{');
    const decoration: Decoration[] = [];
    for (const piece of layout.decoration ?? []) {
      decoration.push(isSign(piece) ? await wordShape(piece as DrawnText, design, fonts) : piece);
    }
    const placeholders = layout.placeholders.map((each) => ({
      ...each,
      id: roleOf(each.id),
      ...besideFooter(key, each),
    }));
    layouts[layoutKey] = {
      ...layoutWithRoom(key, layoutKey, { ...layout, placeholders }),
      decoration: footer ? withFooter(decoration, emptyFooter ?? footer) : decoration,
    };
    if (layoutKey === 'number') layouts['long-number'] = longNumberLayout(key, layouts.number!);
  }
  const decoration = design.master.decoration ?? [];
  const shown = footer ? withFooter(decoration, footer) : decoration;
  const isShown = shown.length > decoration.length;
  return {
    ...design,
    ...brandOf(key, design),
    master: { ...design.master, decoration: isShown || !footer ? shown : [...shown, footerText(footer)] },
    layouts,
    ...stylesWithRoom(key, design),
    example: design.example.map((slide) => ({
      ...slide,
      words: Object.fromEntries(
        Object.entries(slide.words).map(([id, content]) => [
          roleOf(id),
          SHORTER_TITLES.get(content) ?? withFewerPoints(slide.layout === 'table' ? withFewerRows(content) : content),
        ]),
      ),
    })),
  };
}

const SLIDE_NUMBER = '{{slide-number}}';

const slideNumbers = ({ master }: ThemeDesign): readonly Decoration[] =>
  (master.decoration ?? []).filter((piece) => piece.kind === 'text' && piece.text === SLIDE_NUMBER);

const footerText = (footer: Footer): Decoration => ({ kind: 'text', ...footer, text: '{{footer}}' });

/** The footer stands wherever the slide number does, in its colour, unless a sign stands there. */
function withFooter(decoration: readonly Decoration[], footer: Footer): readonly Decoration[] {
  const [left, top, , high] = footer.frame;
  const isTaken = decoration.some(
    ({ frame: [x, y, width, height], ...piece }) =>
      piece.kind === 'text' &&
      piece.text !== SLIDE_NUMBER &&
      x <= left &&
      left < x + width &&
      y < top + high &&
      top < y + height,
  );
  if (isTaken) return decoration;
  return decoration.flatMap((piece) => {
    if (piece.kind !== 'text' || piece.text !== SLIDE_NUMBER) return [piece];
    const [x, y, width, height] = piece.frame;
    const isOneLine = y === top && x < left;
    const number = isOneLine ? { ...piece, frame: [x, y, Math.min(width, left - 16 - x), height] as const } : piece;
    const color = piece.style === footer.style ? piece.color : undefined;
    return [number, { ...footerText(footer), ...(color !== undefined && { color }) } as Decoration];
  });
}

/** Sources make room: on the line of the footer they begin in the next column, and above it a second line stands higher. */
function besideFooter(key: string, { id, frame }: DrawnLayout['placeholders'][number]) {
  const [x, y, width, height] = frame;
  if (id !== 'source') return {};
  if (key === 'stage') return { verticalAlign: 'bottom' };
  return key === 'editorial' && x < 540 ? { frame: [540, y, x + width - 540, height] as const } : {};
}

function withFewerRows(content: DrawnContent): DrawnContent {
  if (typeof content === 'string' || !('table' in content)) return content;
  return { ...content, table: content.table.slice(0, MOST_ROWS) };
}

function withFewerPoints(content: DrawnContent): DrawnContent {
  if (typeof content === 'string' || !('chart' in content)) return content;
  const { chart, categories, series } = content;
  if (chart !== 'line' || categories.length <= MOST_POINTS) return content;
  const everySecond = <Item>(items: readonly Item[]) => items.filter((_, index) => index % 2 === 1);
  return {
    ...content,
    categories: everySecond(categories),
    series: series.map((each) => ({ ...each, values: everySecond(each.values) })),
  };
}
