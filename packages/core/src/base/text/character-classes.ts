/**
 * Pieces of regular expressions: classes of characters, and the rules that patterns of whole texts share.
 *
 * A class is the inside of a bracket expression, written in escapes, so that several can stand in one pair of
 * brackets. Patterns made of them are also published in JSON schemas and must mean the same in other languages.
 */

const DEL_AND_C1 = '\\u007f-\\u009f';

export const CONTROL_CHARACTERS = `\\u0000-\\u001f${DEL_AND_C1}`;

/** The controls that no text needs: all but tab, line feed and carriage return. */
export const STRAY_CONTROLS = `\\u0000-\\u0008\\u000b\\u000c\\u000e-\\u001f${DEL_AND_C1}`;

/** What a text of one line can't hold. */
export const LINE_BREAKS_AND_CONTROLS = `${CONTROL_CHARACTERS}\\u2028\\u2029`;

/** White space, everywhere in the system; JavaScript's `\s` and `trim` mean the same characters. */
export const WHITESPACE_CLASS =
  '\\u0009-\\u000d\\u0020\\u00a0\\u1680\\u2000-\\u200a\\u2028\\u2029\\u202f\\u205f\\u3000\\ufeff';

/** The very end of a text. `$` would let a last line break pass in other languages, and here with the flag `m`. */
export const PATTERN_END = '(?![\\s\\S])';

/** Pattern text that matches the text itself. It is meant for outside of brackets: hyphens stay as they are. */
export function literalPattern(text: string): string {
  return text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
}

/**
 * The pattern of a text that says something: not only white space, no refused character, and not only the word
 * (given as pattern text) with white space around it.
 */
export function nonblankPattern(refused = '', word = ''): RegExp {
  const space = `[${WHITESPACE_CLASS}]*`;
  const nothingSaid = word ? `${space}(?:(?:${word})${space})?` : space;
  const kept = refused ? `[^${refused}]` : '[\\s\\S]';
  return new RegExp(`^(?!${nothingSaid}${PATTERN_END})${kept}+${PATTERN_END}`, 'u');
}
