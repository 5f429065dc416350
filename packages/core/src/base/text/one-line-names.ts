/** Names as people give them to versions, layouts, themes and accounts: one line, however they were typed. */
import { LINE_BREAKS_AND_CONTROLS } from './character-classes.ts';

const CONTROL_RUNS = new RegExp(`[${LINE_BREAKS_AND_CONTROLS}]+`, 'gu');

/** Runs of controls and line breaks become one space where they held white space, and nothing elsewhere. */
export function withoutControlCharacters(text: string): string {
  return text.replace(CONTROL_RUNS, (run) => (/\s/.test(run) ? ' ' : ''));
}

/** The text as a name of one line; it may come out empty. */
export function oneLineName(text: string): string {
  return withoutControlCharacters(text).trim().replace(/\s+/g, ' ').normalize('NFC');
}

/** A name made of words that may be many, for menus and lists. No character is cut in half: files can't hold one. */
export function shortName(text: string, longest = 60): string {
  const line = oneLineName(text);
  if (line.length <= longest) return line;
  const start = line.slice(0, longest).replace(/[\ud800-\udbff]$/, '');
  return `${start.trimEnd()}…`;
}
