/**
 * Where the letters of lines lie along their paths. Only a page that has drawn a line knows that: it tells it here, and
 * then each piece on its way can be drawn alone, and move as a whole.
 */
import { BoundedCache } from '../../../base/caches/bounded-cache.ts';

/** How far from the start of the line each letter begins, by its place in the text, and where the last one ends. */
export type LaidLine = readonly number[];

const MOST_LINES = 64;
let lines = new BoundedCache<string, LaidLine>(MOST_LINES);

/** @param key of everything on which the places of the letters depend */
export function laidLine(key: string): LaidLine | undefined {
  return lines.peek(key);
}

export function keepLaidLine(key: string, line: LaidLine): void {
  lines.set(key, line);
}

/** Other fonts have arrived. */
export function forgetLaidLines(): void {
  lines = new BoundedCache(MOST_LINES);
}
