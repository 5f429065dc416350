/**
 * The line ends of a file. Nearly all files have one kind. Where programs of several systems took turns there are more,
 * and then each line that stays keeps its own: otherwise one changed word would change every line.
 */
import { diffArrays } from 'diff';

/** Files that differ in more lines get one kind of line end throughout. */
const MOST_CHANGED_LINES = 2000;

/** A text of ours, with line feeds, as new lines of the file are written: they end like its first one. */
export function withUsualLineEnds(file: string, text: string): string {
  return usualLineEnd(file) === '\n' ? text : text.replaceAll('\n', '\r\n');
}

function usualLineEnd(file: string): string {
  return /\r?\n/.exec(file)?.[0] ?? '\n';
}

/** The whole of what the file is to say, given with line feeds. */
export function withLineEndsOf(file: string, text: string): string {
  if (!file.includes('\r')) return text;
  const usual = usualLineEnd(file);
  const isMixed = usual === '\n' || /(?<!\r)\n|\r(?!\n)/.test(file);
  return (isMixed ? withEachLineEnd(file, text, usual) : undefined) ?? withUsualLineEnds(file, text);
}

function withEachLineEnd(file: string, text: string, usual: string): string | undefined {
  const ends = file.match(/\r\n?|\n/g) ?? [];
  const changes = diffArrays(file.split(/\r\n?|\n/), text.split('\n'), { maxEditLength: MOST_CHANGED_LINES });
  if (!changes) return undefined;
  const pieces: string[] = [];
  let at = 0;
  for (const { added, removed, value } of changes) {
    if (!removed) for (const [index, line] of value.entries()) pieces.push(line, (!added && ends[at + index]) || usual);
    if (!added) at += value.length;
  }
  return pieces.slice(0, -1).join(''); // the last line has no end
}
