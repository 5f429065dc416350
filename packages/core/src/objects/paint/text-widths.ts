/**
 * How much room words take, as far as that can be told without a page and its fonts. Every program has to place the labels
 * of charts and divide tables alike, so all of them take these numbers.
 */
import { largest } from '../../base/numbers/rounding.ts';
import { segmenter } from '../../base/text/segmenter.ts';

/** Of the font size, for the letters of a common sans serif. */
const WIDTHS: readonly (readonly [characters: string, width: number])[] = [
  ["ijl'’|", 0.25],
  [' \u00a0\u202f\u2009.,:;!I', 0.28],
  ['()[]{}frt-/\\"*', 0.37],
  ['ckJsvxyz', 0.52],
  ['abdeghnopqu0123456789$€£¥+=<>?_~^#FEL', 0.58],
  ['ABCKPRSTVXYZ&', 0.64],
  ['wDGHNOQU', 0.73],
  ['mM%@', 0.87],
  ['W', 0.95],
];

const WIDTH_OF: ReadonlyMap<string, number> = new Map(
  WIDTHS.flatMap(([characters, width]) => Array.from(characters, (character) => [character, width] as const)),
);

const WIDE =
  /[\u1100-\u115f\u2e80-\ua4cf\uac00-\ud7a3\uf900-\ufaff\ufe30-\ufe4f\uff00-\uff60\uffe0-\uffe6]|\p{Emoji_Presentation}/u;
/** Joined letters are narrower than those that stand apart. */
const JOINED = /\p{Script=Arabic}/u;
const WITHOUT_WIDTH = /\p{M}|[\u200b-\u200f]/u;

/** Where lines break: not at the blanks between thousands. */
const BETWEEN_WORDS = /[^\S\u00a0\u2007\u202f]+/;

const UNSPACED = String.raw`[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]`;
/** Lines also break behind hyphens, and beside any letter of a script that writes without blanks. */
const WITHIN_WORDS = new RegExp(
  String.raw`(?<=\p{L}[-\u2010])(?=\p{L})|(?<=${UNSPACED}ー?)(?=[\p{L}\p{N}])(?!ー)|(?<=[\p{L}\p{N}])(?=${UNSPACED})`,
  'u',
);
const THAI = /\p{Script=Thai}/u;
/** So wide is at least what stands together, in ems, where a line has the choice. */
const LEAST_LINE = 4;

/** The height of a line, of the font size. */
export const LABEL_LINE_HEIGHT = 1.2;

export interface LabelFace {
  readonly weight: number;
  /** In ems. */
  readonly tracking: number;
}

/** The width of one line, for a font size of 1. */
export function estimatedWidth(words: string, { weight, tracking }: LabelFace): number {
  let width = 0;
  for (const character of words) {
    if (WITHOUT_WIDTH.test(character)) continue;
    width += (WIDTH_OF.get(character) ?? widthByScript(character)) + tracking;
  }
  return Math.abs(width) * (weight >= 600 ? 1.06 : 1);
}

function widthByScript(character: string): number {
  if (JOINED.test(character)) return 0.5;
  return WIDE.test(character) ? 1 : 0.6;
}

/** The same for the longest word, which can't break. */
export function estimatedWordWidth(words: string, face: LabelFace): number {
  const widths = words.split(BETWEEN_WORDS).map((word) => {
    const pieces = piecesOf(word).map((piece) => estimatedWidth(piece, face));
    return pieces.length === 1 ? pieces[0]! : largest(pieces, Math.min(estimatedWidth(word, face), LEAST_LINE));
  });
  return largest(widths, 0);
}

/** The room of paragraphs that break into lines no longer than `most`, for a font size of 1. */
export function estimatedBox(paragraphs: readonly string[], face: LabelFace, most: number) {
  const space = estimatedWidth(' ', face);
  let [width, lines] = [0, 0];
  for (const words of paragraphs) {
    let line = 0;
    lines += 1;
    for (const word of words.split(BETWEEN_WORDS)) {
      let gap = space;
      for (const piece of piecesOf(word)) {
        const own = estimatedWidth(piece, face);
        const isNew = line > 0 && line + gap + own > most;
        if (isNew) lines += 1;
        line = line > 0 && !isNew ? line + gap + own : own;
        width = Math.max(width, line);
        gap = 0;
      }
    }
  }
  return { width, height: lines * LABEL_LINE_HEIGHT };
}

/** What stays together in a line. Thai has words that no blank and no letter tells. */
function piecesOf(word: string): readonly string[] {
  if (THAI.test(word)) return Array.from(segmenter('th', 'word').segment(word), ({ segment }) => segment);
  return word.split(WITHIN_WORDS);
}
