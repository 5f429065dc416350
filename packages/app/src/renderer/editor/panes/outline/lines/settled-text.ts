/**
 * The author's lines as they are meant. An outline is typed line by line, and Markdown isn't read like that: a hyphen
 * below a line of words, where a list is about to begin, makes a heading of that line, and "2." goes on with it. The
 * settled text says the same in a way that Markdown reads as it is meant. The author's own lines stay as they are.
 */
import { closeOpenMarkdown } from '@velmora/core/words/markdown/fence-scanner';
import { type MarkdownPlaces, readMarkdownPlaces } from '@velmora/core/words/rich-text/block-places';

export interface SettledText {
  readonly text: string;
  readonly places: MarkdownPlaces;
  /** The author's line of each line. A line that was added counts to the one below it. */
  readonly authorLines: readonly number[];
}

/** Each round settles what stands in the lists of the round before. Nobody types deeper ones at once. */
const MOST_ROUNDS = 20;
/** A line break is words, so the item before it isn't empty, and nothing is shown of it. */
const HELD = '<br>';
const ONLY_MARKERS = /^[ \t>]*(?:(?:[-+*]|\d{1,9}[.)])[ \t]*)+$/;
const ITEM = /^([ \t]*)(?:[-+*]|\d{1,9}[.)])(?:[ \t]+(.*))?$/;

export function settleOutlineText(text: string): SettledText {
  let lines = text.split('\n');
  let authorLines = lines.map((_, index) => index);
  let places = readMarkdownPlaces(text);
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const changes = unsettledItems(lines, places);
    if (changes.size === 0) break;
    const source = lines;
    authorLines = authorLines.flatMap((line, index) =>
      changes.get(index)?.apart === undefined ? [line] : [line, line],
    );
    lines = source.flatMap((line, index) => {
      const { held = line, apart } = changes.get(index) ?? {};
      return apart === undefined ? [held] : [apart, held];
    });
    places = readMarkdownPlaces(lines.join('\n'));
  }
  const open = lines.join('\n');
  const closed = closeOpenMarkdown(open);
  if (closed === open) return { text: open, places, authorLines };
  const added = closed.split('\n').length - lines.length;
  const last = authorLines.at(-1)!;
  return {
    text: closed,
    places: readMarkdownPlaces(closed),
    authorLines: [...authorLines, ...Array.from({ length: added }, () => last)],
  };
}

/** The lines without what only holds empty items: the author sees a bare marker. */
export const withoutHeldItems = (text: string): string => text.replace(/^([ \t>]*(?:[-+*]|\d{1,9}[.)]) )<br>$/gm, '$1');

interface SettledLine {
  /** The line with words in its empty item. */
  readonly held?: string;
  /** A blank line to put before it. */
  readonly apart?: string;
}

/** By line. */
function unsettledItems(lines: readonly string[], { blocks }: MarkdownPlaces): Map<number, SettledLine> {
  const changes = new Map<number, SettledLine>();
  const lastWords = lines.findLastIndex((line) => !isBlank(line));
  for (const block of blocks) {
    const { line: first } = block.rows[0]!;
    // Words after a blank line belong to an item only when it has some itself.
    const isEmpty = block.kind === 'emptyItem' && ONLY_MARKERS.test(lines[first]!); // no list begins in the same line
    const isLeftEmpty = isEmpty && first + 1 < lastWords && isBlank(lines[first + 1]!);
    if (isLeftEmpty) changes.set(first, { held: holding(lines[first]!) });
    if (block.kind !== 'paragraph' && block.kind !== 'heading') continue;
    for (const { line, words, quote } of block.rows.slice(1)) {
      const source = lines[line]!;
      const item = ITEM.exec(source.slice(words));
      // Deeper in, the line would become code.
      if (!item || item[1]!.replaceAll('\t', '    ').length > 3) continue;
      const { 2: rest = '' } = item;
      if (rest === '') changes.set(line, { held: holding(source) });
      else if (rest === HELD || block.item) {
        changes.set(line, { apart: source.slice(0, quote).trimEnd() });
        break; // the lines below it are read anew
      }
    }
  }
  return changes;
}

const holding = (line: string): string => (/[ \t]$/.test(line) ? line + HELD : `${line} ${HELD}`);

const isBlank = (line: string): boolean => !/[^ \t>]/.test(line);
