/**
 * The words of a diagram as outlines: a picture can't rely on the fonts of whoever shows it. Each line is set as text
 * of its size and style, in the order in which it is read from left to right.
 */
import { parsePathData } from '@velmora/core/values/path-data';
import type { PathContour, Point } from '@velmora/core/base/paths/contours';
import { mappedContours } from '@velmora/core/geometry/path-paint';
import type { Element } from '@xmldom/xmldom';
import bidiFactory from 'bidi-js';
import type { LabelFonts, LabelPiece, LetterStyle } from './label-fonts.ts';
import { inherited, isElement } from './svg-tree.ts';

export interface OutlinedLine {
  /** In the middle of its letters: what lies there decides which colour can be read. */
  readonly middle: Point;
  readonly runs: readonly OutlinedRun[];
}

/** Words that share their look. */
export interface OutlinedRun {
  /** Whose attributes colour it. */
  readonly element: Element;
  readonly contours: readonly PathContour[];
}

interface Run extends LetterStyle {
  readonly element: Element;
  readonly words: string;
  readonly size: number;
  /** How far it stands below its line, in pixels. */
  readonly shift: number;
}

/**
 * From 16 pixels, "larger" gives 19.2 and "smaller" about 13.3.
 */
const SMALLER = 1.2;
/**
 * Sideways shift for each unit of height: a point 500 units above the baseline moves 100 to the
 * right, and one on the baseline stays.
 */
const SLANT = 0.2;

const bidi = bidiFactory();

/** @param size of the words where the text doesn't say another one */
export function outlinedText(text: Element, fonts: LabelFonts, size: number): readonly OutlinedLine[] {
  return linesOf(text, size).flatMap((line) => outlinedLine(line, fonts));
}

interface Line extends Point {
  readonly anchor: string;
  readonly runs: readonly Run[];
}

/** A part that names a place begins a line. Others may go up or down from the one before. */
function linesOf(text: Element, size: number): readonly Line[] {
  const lines: (Line & { readonly runs: Run[] })[] = [];
  const isKept = text.getAttribute('xml:space') === 'preserve';
  let shift = 0;
  for (const child of Array.from(text.childNodes)) {
    const isPart = isElement(child);
    const words = (child.textContent ?? '').replace(/\s+/g, ' ');
    // Blank text between the parts is only the layout of the markup and must not become a run. A
    // blank tspan is kept, as it may separate words.
    if (isPart ? child.localName !== 'tspan' : words.trim() === '') continue;
    const element = isPart ? child : text;
    const style = styleOf(element, text, size);
    // A part may name just one of the two coordinates; the other is then looked up from the
    // elements around it, and is 0 when nobody names it.
    if (lines.length === 0 || element.hasAttribute('x') || element.hasAttribute('y')) {
      const [x, y] = ['x', 'y'].map((name) => Number.parseFloat(inherited(element, name, text) ?? '0'));
      lines.push({ x: x!, y: y!, anchor: inherited(element, 'text-anchor') ?? 'start', runs: [] });
      shift = 0;
    }
    // Shifts add up along a line: after a dy of 5, a part with −5 is back at the line's own
    // height. Each one is measured in the size of its own part.
    shift += lengthOf(element.getAttribute('dy'), style.size);
    lines.at(-1)!.runs.push({ element, words, shift, ...style });
  }
  return isKept ? lines : lines.map((line) => ({ ...line, runs: trimmed(line.runs) }));
}

/** Blanks at the ends of a line take no room. */
function trimmed(runs: readonly Run[]): readonly Run[] {
  // Only the outer ends are trimmed. A blank at the end of an inner run separates its words from
  // the next run's and has to stay; a single run is trimmed on both sides.
  return runs.map((run, index) => {
    const begun = index === 0 ? run.words.trimStart() : run.words;
    return { ...run, words: index === runs.length - 1 ? begun.trimEnd() : begun };
  });
}

/**
 * Any weight word other than "bold" becomes NaN, and a missing weight becomes 0; neither reaches
 * 600, so both count as not bold.
 */
function styleOf(element: Element, text: Element, size: number): LetterStyle & Pick<Run, 'size'> {
  const weight = inherited(element, 'font-weight') ?? '';
  return {
    size: sizeOf(element, text, size),
    bold: weight === 'bold' || Number(weight) >= 600,
    italic: inherited(element, 'font-style') === 'italic',
  };
}

/**
 * Relative sizes build on those of the parents up to the text: "smaller" inside "2em" in a text of
 * 16 gives 32 / 1.2, about 26.7. The element must be the text or lie within it, or the climb finds
 * no end.
 */
function sizeOf(element: Element, text: Element, size: number): number {
  const given = element.getAttribute('font-size');
  const outer = element === text ? size : sizeOf(element.parentNode as Element, text, size);
  if (!given) return outer;
  if (given === 'smaller') return outer / SMALLER;
  if (given === 'larger') return outer * SMALLER;
  return lengthOf(given, outer);
}

/**
 * With an em of 16, "1.5em" is 24, "50%" is 8, and "12px" and "12" are both 12. A missing length
 * is 0; one that doesn't begin with a number throws.
 */
function lengthOf(text: string | null, em: number): number {
  if (!text) return 0;
  const number = Number.parseFloat(text);
  if (!Number.isFinite(number)) throw new Error(`A label has the length "${text}"`);
  if (text.endsWith('%')) return (number / 100) * em;
  return text.endsWith('em') ? number * em : number;
}

// Setting

interface SetPiece extends LabelPiece {
  readonly run: Run;
  readonly level: number;
  readonly width: number;
}

function outlinedLine({ x, y, anchor, runs }: Line, fonts: LabelFonts): readonly OutlinedLine[] {
  const [first] = runs;
  if (!first) return [];
  const pieces = inVisualOrder(setPieces(runs, fonts));
  const width = pieces.reduce((sum, piece) => sum + piece.width, 0);
  const baseline = y + baselineShift(first, fonts);
  // The anchor needs the width of the whole line, so every piece is measured before any is drawn.
  // With x at 100 and a width of 80, "middle" starts at 60 and "end" at 20.
  const start = x - (anchor === 'middle' ? width / 2 : anchor === 'end' ? width : 0);
  const outlines = new Map<Element, PathContour[]>();
  let pen = start;
  for (const piece of pieces) {
    const { element, shift } = piece.run;
    const contours = outlines.get(element) ?? [];
    contours.push(...pieceContours(piece, { x: pen, y: baseline + shift }));
    outlines.set(element, contours);
    pen += piece.width;
  }
  return [
    {
      middle: { x: start + width / 2, y: baseline - first.size / 3 },
      runs: Array.from(outlines, ([element, contours]) => ({ element, contours })),
    },
  ];
}

/** Where its line has its baseline, below the height that the text names. */
function baselineShift(run: Run, fonts: LabelFonts): number {
  // The theme's own font decides the height even where another font draws the letters, so lines
  // with borrowed letters stand level with the rest.
  const { font } = fonts.primary(run);
  const em = run.size / font.unitsPerEm;
  switch (inherited(run.element, 'dominant-baseline')) {
    case 'middle':
      return (font.xHeight / 2) * em;
    case 'central':
      return ((font.ascent + font.descent) / 2) * em;
    case 'hanging':
      return font.capHeight * em;
    case 'text-before-edge':
      return font.ascent * em;
    default:
      return 0;
  }
}

function setPieces(runs: readonly Run[], fonts: LabelFonts): readonly SetPiece[] {
  const line = runs.map(({ words }) => words).join('');
  // Levels are worked out for the whole line, since the direction of a blank or a bracket depends
  // on its neighbours, which may be in another run.
  const { levels } = bidi.getEmbeddingLevels(line, 'auto'); // begins where its first letter does
  let at = 0;
  return runs.flatMap((run) =>
    fonts.pieces(run.words, run).flatMap((piece) => {
      const parts: SetPiece[] = [];
      for (const { words, level } of sameLevels(piece.words, levels, at)) {
        // Brackets in right-to-left words are swapped here, once. pieceContours lays out these
        // same words in the same direction, so its letters fill the width measured here.
        const shown = level % 2 === 1 ? mirrored(words) : words;
        const { advanceWidth } = piece.font.layout(shown, undefined, undefined, undefined, directionOf(level));
        parts.push({ ...piece, words: shown, run, level, width: (advanceWidth / piece.font.unitsPerEm) * run.size });
      }
      at += piece.words.length;
      return parts;
    }),
  );
}

const directionOf = (level: number) => (level % 2 === 1 ? 'rtl' : 'ltr');

/**
 * Levels 0, 0, 1, 1, 0 give three parts, each of which can be laid out in one direction.
 */
function sameLevels(words: string, levels: Uint8Array, start: number): { words: string; level: number }[] {
  const parts: { words: string; level: number }[] = [];
  for (let index = 0; index < words.length; index++) {
    const level = levels[start + index] ?? 0;
    const last = parts.at(-1);
    if (last?.level === level) last.words += words[index];
    else parts.push({ words: words[index]!, level });
  }
  return parts;
}

const mirrored = (words: string): string =>
  Array.from(words, (character) => bidi.getMirroredCharacter(character) ?? character).join('');

/** From the highest level down, what stands at it or above is turned around. */
function inVisualOrder(pieces: readonly SetPiece[]): readonly SetPiece[] {
  const ordered = [...pieces];
  const highest = Math.max(0, ...pieces.map(({ level }) => level));
  // Pieces A, B, C, D with levels 0, 1, 2, 2 become A, B, D, C at level 2 and A, C, D, B at level
  // 1: C and D, turned twice, read forwards again.
  for (let level = highest; level > 0; level--) {
    for (let start = 0; start < ordered.length; start++) {
      let end = start;
      while (end < ordered.length && ordered[end]!.level >= level) end++;
      if (end > start) ordered.splice(start, end - start, ...ordered.slice(start, end).reverse());
      // The piece at the end is below this level, so the loop's own step may pass over it.
      start = end;
    }
  }
  return ordered;
}

function pieceContours({ words, font, oblique, run, level }: SetPiece, start: Point): readonly PathContour[] {
  const em = run.size / font.unitsPerEm;
  const { glyphs, positions } = font.layout(words, undefined, undefined, undefined, directionOf(level));
  let pen = start.x;
  const letters = glyphs.flatMap(({ path }, index) => {
    const { xAdvance, xOffset, yOffset } = positions[index]!;
    // Fonts measure upwards and pictures downwards, hence the minus on each height.
    const origin = { x: pen + xOffset * em, y: start.y - yOffset * em };
    // Has to come before the check for an empty outline: a blank draws nothing but still moves the
    // pen.
    pen += xAdvance * em;
    const outline = path.toSVG();
    if (outline === '') return [];
    return mappedContours(parsePathData(outline).contours, ({ x, y }) => ({
      x: origin.x + (x + (oblique ? y * SLANT : 0)) * em,
      y: origin.y - y * em,
    }));
  });
  const decoration = inherited(run.element, 'text-decoration') ?? '';
  const thickness = Math.max(1, font.underlineThickness) * em;
  // Reaches from the start to the pen, so it is right only after all letters have been set.
  const line = (top: number): PathContour => ({
    closed: true,
    points: [
      { x: start.x, y: top },
      { x: pen, y: top },
      { x: pen, y: top + thickness },
      { x: start.x, y: top + thickness },
    ],
  });
  // Lines are contours like the letters and take the same colour. At size 16 the strike stands 4.8
  // pixels above the baseline.
  return [
    ...letters,
    ...(decoration.includes('underline') ? [line(start.y - font.underlinePosition * em)] : []),
    ...(decoration.includes('line-through') ? [line(start.y - 0.3 * run.size)] : []),
  ];
}
