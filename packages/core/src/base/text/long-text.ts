/**
 * A long text in pieces. To put megabytes together takes longer than to write, save or compare most of them, so it is
 * done only for who reads the text as one.
 */
import { lazily } from '../caches/carried.ts';

export class LongText {
  readonly pieces: readonly string[];
  readonly length: number;
  readonly #joined: () => string;

  constructor(pieces: readonly string[], join: () => string = () => pieces.join('')) {
    this.pieces = pieces;
    this.length = pieces.reduce((length, piece) => length + piece.length, 0);
    this.#joined = lazily(join);
  }

  toString(): string {
    return this.#joined();
  }

  equals(other: LongText): boolean {
    if (other === this) return true;
    if (other.length !== this.length) return false;
    const at = this.pieces.findIndex((piece, index) => piece !== other.pieces[index]);
    if (at < 0) return true;
    return this.pieces[at]!.length !== other.pieces[at]?.length && String(this) === String(other);
  }

  says(text: string): boolean {
    if (text.length !== this.length) return false;
    let at = 0;
    return this.pieces.every((piece) => {
      at += piece.length;
      return text.startsWith(piece, at - piece.length);
    });
  }
}

/** Two texts without the pieces that both begin or end with, but for some of these: so many lines of each stay. */
export function piecesApart(a: LongText, b: LongText, lines: number): readonly [string, string] {
  const most = Math.min(a.pieces.length, b.pieces.length);
  let start = 0;
  while (start < most && a.pieces[start] === b.pieces[start]) start += 1;
  let end = 0;
  while (end < most - start && a.pieces.at(-1 - end) === b.pieces.at(-1 - end)) end += 1;
  if (start + end === 0) return [String(a), String(b)];
  for (let left = lines; start > 0 && left > 0;) left -= lineBreaks(a.pieces[--start]!);
  for (let left = lines; end > 0 && left > 0;) left -= lineBreaks(a.pieces.at(-end--)!);
  return [a, b].map(({ pieces }) => pieces.slice(start, pieces.length - end).join('')) as [string, string];
}

const lineBreaks = (text: string): number => text.split('\n').length - 1;
