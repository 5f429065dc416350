/**
 * How much room the words of a table take in each column, as far as that can be told without a page and its fonts: every
 * program divides a table alike.
 *
 * Where there isn't room for all, lines break first, then words, and numbers last: half a number reads as another one. What
 * numbers have only to spare is given up before a word breaks.
 */
import { Memo } from '../../base/caches/carried.ts';
import { largest } from '../../base/numbers/rounding.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { sharedTable } from '../../words/rich-text/semantic-tree.ts';
import { semanticPlainText } from '../../words/rich-text/text-blocks.ts';
import { estimatedWidth, type LabelFace } from '../paint/text-widths.ts';
import { sumOfTracks } from './tracks.ts';

/** How the words of a table are set. */
export interface TableType {
  readonly fontSize: number;
  /** In ems. */
  readonly tracking: number;
  /** Beside the words, on either side. */
  readonly inset: number;
  readonly headerColumn?: boolean | undefined;
}

/** What each column needs of a width that it shares with the others. Together they never need more. */
export function columnNeeds(words: string, type: TableType, width: number): readonly number[] {
  const steps = neededWidths(words, type);
  const sums = steps.map(sumOfTracks);
  const next = sums.findIndex((sum) => sum > width);
  if (next < 0) return steps.at(-1) ?? [];
  if (next === 0) return steps.at(-2)!.map((each) => (each * width) / sums.at(-2)!); // all lack alike
  const [low, high] = [steps[next - 1]!, steps[next]!];
  const share = (width - sums[next - 1]!) / (sums[next]! - sums[next - 1]!);
  return low.map((each, column) => each + (high[column]! - each) * share);
}

/** The width at which no line breaks. */
export function unbrokenWidth(words: string, type: TableType): number {
  return sumOfTracks(neededWidths(words, type).at(-1) ?? []);
}

/** The widths below which a word or a number breaks. */
export function longestWordWidths(words: string, type: TableType): readonly number[] {
  return neededWidths(words, type).at(-2) ?? [];
}

function neededWidths(words: string, { fontSize, tracking, inset, headerColumn = false }: TableType) {
  const { table } = sharedTable(words);
  const steps = table ? roomsOfTables.get(table, tableRooms, tracking, headerColumn) : [];
  return steps.map((ems) => ems.map((each) => each * fontSize + 2 * inset));
}

/** For a font size of 1: the longest number, the longest word, the same with room to spare, the longest line. */
type Rooms = readonly [number: number, word: number, roomy: number, line: number];

const roomsOfTables = new Memo<RichTextNode, readonly (readonly number[])[]>();
/** While somebody types in a large table, the cells of all rows but one stay the same. */
const roomsOfCells = new Memo<RichTextNode, Rooms>();

/** Those of each column, one list after the other. */
function tableRooms({ content: rows = [] }: RichTextNode, tracking: number, headerColumn: boolean) {
  const columns = rows[0]?.content?.length ?? 0;
  const widest = Array.from({ length: 4 }, () => Array<number>(columns).fill(1));
  for (const [row, { content: cells = [] }] of rows.entries()) {
    for (const [column, cell] of cells.entries()) {
      const isHead = row === 0 || (headerColumn && column === 0);
      const rooms = roomsOfCells.get(cell, cellRooms, tracking, isHead);
      for (const [kind, list] of widest.entries()) list[column] = Math.max(list[column]!, rooms[kind]!);
    }
  }
  return widest;
}

function cellRooms(cell: RichTextNode, tracking: number, isHead: boolean): Rooms {
  const face = { weight: isHead || holdsBold(cell) ? 700 : 400, tracking };
  const longest = (pieces: readonly string[]) => largest(pieces.map((piece) => roomOf(piece, face)));
  const text = semanticPlainText(cell.content ?? []);
  const words = text.split(BREAKS);
  const number = longest(words.filter((word) => /\d/.test(word))) - SPARE;
  const word = longest(words.filter((each) => !/\d/.test(each)));
  return [number, Math.max(number, word), longest(words), longest(text.split('\n'))];
}

/**
 * Between words, but neither inside a number nor before its unit: "12 500 €". Addresses break behind their marks as well,
 * and languages without blanks anywhere, except in what is short enough for a name.
 */
const BREAKS =
  /(?<!\d)\s+|\s+(?![\d%\p{Sc}])|(?<=[-/.@?&=_])(?=\p{L})|(?<=[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Thai}ー]{8})/u;

/** Some fonts are wider than the common ones. */
const SPARE = 0.15;

/** In many fonts digits are wider than in a common one, and a hyphen between them is as wide. */
const roomOf = (words: string, face: LabelFace): number =>
  SPARE + estimatedWidth(words.replaceAll(/[\d-]/g, 'A'), face);

const holdsBold = ({ marks = [], content = [] }: RichTextNode): boolean =>
  marks.includes('bold') || content.some(holdsBold);
