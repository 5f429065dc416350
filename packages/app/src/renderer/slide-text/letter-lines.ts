/** The lines that texts draw: below words and through them, beside quotes and between paragraphs. */
import type { LetterLine, LineKind, PlacedLetter } from '../../shared/letters/placed-letters.ts';
import { setFont, textRun } from './text-run.ts';

/** On the screen. */
export interface LaidLetter extends Omit<PlacedLetter, 'x' | 'y'> {
  readonly left: number;
  readonly right: number;
  readonly baseline: number;
}

export interface LaidLine extends Omit<LetterLine, 'x' | 'y' | 'width' | 'height'> {
  readonly left: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
}

const context = new OffscreenCanvas(1, 1).getContext('2d')!;

/** A line along words. */
interface Decoration extends Pick<LaidLine, 'color' | 'kind'> {
  /** How far above the baseline it begins, and how thick it is. */
  readonly rise: number;
  readonly thickness: number;
}

/** Below the letters of one line of a text, or through them. */
export function linesAlong(text: Text, letters: readonly LaidLetter[], scale: number): readonly LaidLine[] {
  return decorationsOf(text, scale).flatMap((decoration) => partsOf(letters, decoration));
}

/** As browsers place them where no style does. */
function decorationsOf(text: Text, scale: number): readonly Decoration[] {
  const decorations: Decoration[] = [];
  for (let element = text.parentElement!; ; element = element.parentElement!) {
    const style = getComputedStyle(element);
    if (!style.display.startsWith('inline')) return decorations;
    if (style.textDecorationLine === 'none') continue;
    const run = textRun(style);
    setFont(context, run);
    const thickness = Math.max(1, run.size / 10);
    const underline = -Math.max(1, Math.ceil(thickness / 2));
    const strike = context.measureText('x').fontBoundingBoxAscent / 3 + thickness / 2;
    const add = (kind: LineKind, rise: number) => {
      decorations.push({ kind, rise: rise * scale, thickness: thickness * scale, color: style.textDecorationColor });
    };
    if (style.textDecorationLine.includes('underline')) add('below', underline);
    if (style.textDecorationLine.includes('line-through')) add('through', strike);
  }
}

/** Each letter has its own part of the line, with the blanks that follow it. */
function partsOf(letters: readonly LaidLetter[], { rise, thickness, ...look }: Decoration): LaidLine[] {
  const lines: LaidLine[] = [];
  let blank: LaidLetter | undefined;
  for (const letter of letters) {
    const { text, baseline, characters } = letter;
    const last = lines.at(-1);
    if (text.trim() !== '') {
      const top = baseline - rise;
      lines.push({ ...look, opacity: 1, ...around(letter, blank), top, bottom: top + thickness, characters });
      blank = undefined;
    } else if (last) lines[lines.length - 1] = { ...last, ...around(last, letter) };
    else blank = letter;
  }
  return lines;
}

type Extent = Pick<LaidLine, 'left' | 'right'>;
const around = (a: Extent, b: Extent = a): Extent => ({
  left: Math.min(a.left, b.left),
  right: Math.max(a.right, b.right),
});

/** Lines beside quotes and between paragraphs. Each comes with the first letter of its quote, or the next one. */
export function rulesOf(
  object: Element,
  firstLetters: ReadonlyMap<Text, LaidLetter>,
  scale: number,
): readonly LaidLine[] {
  const texts = Array.from(firstLetters.keys());
  return Array.from(object.querySelectorAll('.vq-scene-text-content :is(blockquote,hr)')).flatMap((element) => {
    const next = texts.find((text) => element.compareDocumentPosition(text) & Node.DOCUMENT_POSITION_FOLLOWING);
    const letter = firstLetters.get(next ?? texts.at(-1)!);
    if (!letter) return [];
    const [block, start] = letter.characters;
    const style = getComputedStyle(element);
    const isQuote = element.matches('blockquote');
    const shown = isQuote ? style.borderInlineStartColor : style.borderTopColor;
    const opacity = Number(/\/ ([\d.]+)\)$/.exec(shown)?.[1] ?? 1);
    const look = { color: style.color, opacity, kind: 'beside', characters: [block, start, start] } as const;
    return Array.from(element.getClientRects(), ({ left, right, top, bottom }): LaidLine => {
      if (!isQuote) return { ...look, left, right, top, bottom: top + Number.parseFloat(style.borderTopWidth) * scale };
      const width = Number.parseFloat(style.borderInlineStartWidth) * scale;
      const begin = style.direction === 'rtl' ? right - width : left;
      return { ...look, left: begin, right: begin + width, top, bottom };
    });
  });
}
