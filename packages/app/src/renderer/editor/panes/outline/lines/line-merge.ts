/**
 * What somebody typed and what came in meanwhile, brought together line by line. Both edits stand where they touch
 * different places. Where they collide the typed words win, since their author sees them; only the numbers of a list,
 * which typing changes by the way, give in to whoever took the line out of that list.
 */
import { samePairs } from '../../../../../shared/document/words/sequence-diff.ts';

interface Hunk {
  /** Offsets in the base; the same for what is only inserted. */
  readonly from: number;
  readonly to: number;
  readonly insert: string;
  readonly typed: boolean;
  /** The start of a line of which it changes nothing but the number. */
  readonly renumbers?: number;
}

interface EditReading {
  readonly hunks: readonly Hunk[];
  /** The starts of numbered lines that the edit took out of their list. */
  readonly unlisted: ReadonlySet<number>;
}

/** The base with both edits. */
export function mergeLineEdits(base: string, typed: string, other: string): string {
  if (typed === other || other === base) return typed;
  if (typed === base) return other;
  // The last line is a line like all others.
  const merged = mergedLines(`${base}\n`, `${typed}\n`, `${other}\n`);
  return merged.endsWith('\n') ? merged.slice(0, -1) : merged;
}

function mergedLines(base: string, typed: string, other: string): string {
  const own = lineEditHunks(base, typed, true);
  const others = lineEditHunks(base, other, false);
  const groups = conflictGroups([...own.hunks, ...others.hunks], new Set([...lineOffsets(linesOf(base)), base.length]));
  let merged = '';
  let at = 0;
  for (const group of groups) {
    const isTyped = group.some(
      ({ typed: mine, renumbers }) => mine && (renumbers === undefined || !others.unlisted.has(renumbers)),
    );
    for (const { from, to, insert, typed: mine } of group) {
      if (mine !== isTyped) continue;
      merged += base.slice(at, from) + insert;
      at = to;
    }
  }
  return merged + base.slice(at);
}

function conflictGroups(hunks: readonly Hunk[], starts: ReadonlySet<number>): Hunk[][] {
  const sorted = hunks.toSorted((a, b) => a.from - b.from || a.to - b.to || Number(b.typed) - Number(a.typed));
  const groups: { to: number; readonly hunks: Hunk[] }[] = [];
  for (const hunk of sorted) {
    const last = groups.at(-1);
    // What begins behind everything in the group can't touch any of it.
    if (last && hunk.from <= last.to && last.hunks.some((each) => collide(each, hunk, starts))) {
      last.hunks.push(hunk);
      last.to = Math.max(last.to, hunk.to);
    } else groups.push({ to: hunk.to, hunks: [hunk] });
  }
  return groups.map((group) => group.hunks);
}

function collide(a: Hunk, b: Hunk, starts: ReadonlySet<number>): boolean {
  if (a.from < b.to && b.from < a.to) return true;
  if (a.from !== b.from) return false;
  if (a.to === b.to && a.insert === b.insert) return true;
  const [insertion, removal] = a.from === a.to ? [a, b] : [b, a];
  const takesLines = removal.from < removal.to && starts.has(removal.from) && starts.has(removal.to);
  return insertion.from === insertion.to && !insertion.insert.endsWith('\n') && takesLines;
}

// One edit

function lineEditHunks(base: string, edited: string, typed: boolean): EditReading {
  const hunks: Hunk[] = [];
  const unlisted = new Set<number>();
  if (base === edited) return { hunks, unlisted };
  const [old, next] = [linesOf(base), linesOf(edited)];
  const offsets = lineOffsets(old);
  const plain = { old: old.map(withoutNumber), next: next.map(withoutNumber) };
  const loose = { old: plain.old.map(unindented), next: plain.next.map(unindented) };

  const single = (line: number, newLine: number): void => {
    const [was, is] = [old[line]!, next[newLine]!];
    if (was === is) return;
    const at = offsets[line]!;
    const isRenumbered = isNumbered(was) && isNumbered(is) && plain.old[line] === plain.next[newLine];
    hunks.push(...pieceEditHunks(was, is, at, typed).map((hunk) => (isRenumbered ? { ...hunk, renumbers: at } : hunk)));
    if (isNumbered(was) && !isNumbered(is)) unlisted.add(at);
  };
  const region = (from: number, to: number, newFrom: number, newTo: number): void => {
    const [count, newCount] = [to - from, newTo - newFrom];
    if (count === newCount) {
      for (let index = 0; index < count; index++) single(from + index, newFrom + index);
      return;
    }
    const lines = next.slice(newFrom, newTo);
    addHunk(old.slice(from, to).join(''), lines.join(''), offsets[from] ?? base.length, typed, hunks);
    const numbers = new Set(lines.flatMap((line) => numberOf(line) ?? []));
    for (let line = from; line < to; line++) {
      const number = numberOf(old[line]!);
      if (number !== undefined && !numbers.has(number)) unlisted.add(offsets[line]!);
    }
  };

  let [at, newAt] = [0, 0];
  for (const [line, newLine] of samePlaces(plain, loose)) {
    region(at, line, newAt, newLine);
    single(line, newLine);
    [at, newAt] = [line + 1, newLine + 1];
  }
  region(at, old.length, newAt, next.length);
  return { hunks, unlisted };
}

interface TwoTexts {
  readonly old: readonly string[];
  readonly next: readonly string[];
}

/** Lines that are the same are found first, and then between them those that are only indented differently. */
function samePlaces(plain: TwoTexts, loose: TwoTexts): [line: number, newLine: number][] {
  const same = samePairs(plain.old, plain.next);
  const places: [number, number][] = [];
  let [at, newAt] = [0, 0];
  for (const [line, newLine] of [...same, [plain.old.length, plain.next.length] as const]) {
    if (at < line && newAt < newLine) {
      const between = samePairs(loose.old.slice(at, line), loose.next.slice(newAt, newLine));
      for (const [index, newIndex] of between) places.push([at + index, newAt + newIndex]);
    }
    places.push([line, newLine]);
    [at, newAt] = [line + 1, newLine + 1];
  }
  return places.slice(0, -1);
}

function pieceEditHunks(old: string, next: string, at: number, typed: boolean): Hunk[] {
  const hunks: Hunk[] = [];
  const pieces = { old: piecesOf(old), next: piecesOf(next) };
  let offset = at;
  let [row, column] = [0, 0];
  const end = [pieces.old.length, pieces.next.length] as const;
  for (const [nextRow, nextColumn] of [...samePairs(pieces.old, pieces.next), end]) {
    const was = pieces.old.slice(row, nextRow).join('');
    addHunk(was, pieces.next.slice(column, nextColumn).join(''), offset, typed, hunks);
    offset += was.length + (pieces.old[nextRow]?.length ?? 0);
    [row, column] = [nextRow + 1, nextColumn + 1];
  }
  return hunks;
}

function addHunk(old: string, next: string, at: number, typed: boolean, hunks: Hunk[]): void {
  if (old !== next) hunks.push({ from: at, to: at + old.length, insert: next, typed });
}

// Carets

/**
 * Where a caret stands once the text is another one: with the words that it stood in, else behind the last ones before
 * it that are still there.
 *
 * @param bias whether it stays with the words before it or with those after it
 */
export function mapCaretThroughPieces(
  old: string,
  next: string,
  caret: number,
  bias: 'before' | 'after' = 'before',
): number {
  if (old === next) return caret;
  const [pieces, newPieces] = [piecesOf(old), piecesOf(next)];
  const [offsets, newOffsets] = [lineOffsets(pieces), lineOffsets(newPieces)];
  let last = 0;
  for (const [row, column] of samePairs(pieces, newPieces)) {
    const from = offsets[row]!;
    const to = from + pieces[row]!.length;
    if (from > caret) break;
    if (caret < to || (caret === to && bias === 'before')) return newOffsets[column]! + caret - from;
    last = newOffsets[column]! + pieces[row]!.length;
  }
  return last;
}

// Lines and pieces

/** Each with its line feed. */
const linesOf = (text: string): string[] => text.match(/[^\n]*\n|[^\n]+$/g) ?? [];

const piecesOf = (text: string): string[] => text.match(/[\p{L}\p{M}\p{N}]+|[ \t]+|[^]/gu) ?? [];

function lineOffsets(pieces: readonly string[]): number[] {
  let offset = 0;
  return pieces.map(({ length }) => {
    const own = offset;
    offset += length;
    return own;
  });
}

const NUMBERED = /^([ \t>]*)(\d{1,9})(?=[.)](?:\s|$))/;

const numberOf = (line: string): string | undefined => NUMBERED.exec(line)?.[2];
const isNumbered = (line: string): boolean => NUMBERED.test(line);
const withoutNumber = (line: string): string => line.replace(NUMBERED, '$1');
const unindented = (line: string): string => line.replace(/^[ \t]+/, '');
