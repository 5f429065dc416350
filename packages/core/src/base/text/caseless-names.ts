/**
 * Names compared without regard to letter case, as file systems of authors do: file names, media paths and font
 * families. Unicode's simple folding, one character for one, so that "ß" and "ss" stay two names; the table is
 * our own because a host and a page may know different Unicode versions.
 */
import { CASE_FOLDING_RUNS } from './generated/case-folding.ts';

/** The form in which two texts are equal when they are one name. */
export function caselessKey(text: string): string {
  if (/^[\0-\x7f]*$/.test(text)) return text.toLowerCase();
  let key = '';
  for (const character of text.normalize('NFC')) key += FOLDINGS.get(character) ?? character;
  return key.normalize('NFC'); // some letters are one character only when they are small: ΐ
}

const FOLDINGS = new Map<string, string>();
for (let at = 0; at < CASE_FOLDING_RUNS.length; at += 4) {
  const [start, count, step, distance] = CASE_FOLDING_RUNS.slice(at, at + 4) as [number, number, number, number];
  for (let code = start; code < start + count * step; code += step) {
    FOLDINGS.set(String.fromCodePoint(code), String.fromCodePoint(code + distance));
  }
}
