/**
 * A text of which a word was changed keeps the spelling of all its other lines. Whoever has the files under version
 * control sees the line that was edited, and two people who edit different lines have no conflict.
 *
 * Lines mean something together: a list goes on only with the same bullet. So what comes out is read again, and taken only
 * when it says what was meant.
 */
import { diffArrays } from 'diff';
import { normalizePresentationTextValue } from '../../words/rich-text/stored-words.ts';
import type { TextSchema } from '../../words/rich-text/semantic-tree.ts';
import { canonicalizeVelMora } from '../../words/rich-text/write-blocks.ts';
import type { MarkdownBlock } from './markdown-pages.ts';
import { payloadWords } from './markers.ts';

const SCHEMAS: readonly TextSchema[] = ['rich-text', 'inline', 'table'];
/** A text that differs in more lines was written anew. */
const MOST_CHANGED_LINES = 1000;

/**
 * @param disk the block as the file spells it
 * @param saved the same words in our own spelling
 * @param planned what is to be saved, in our own spelling
 */
export function withKeptLines(disk: MarkdownBlock, saved: MarkdownBlock, planned: MarkdownBlock): MarkdownBlock {
  const text = mergedLines(wordLines(disk.text), wordLines(saved.text), wordLines(planned.text));
  if (text === undefined || text === planned.text || wordsOf(disk.text) !== disk.value) return planned;
  const value = wordsOf(text);
  if (value === planned.value) return { ...planned, text, value }; // only the lines between the texts are spelled otherwise
  // Nobody tells here what kind of text it is. Whichever the two spellings agree in may be it.
  const possible = SCHEMAS.filter((schema) => isSameIn(schema, disk.value, saved.value));
  const isMeant = possible.length > 0 && possible.every((schema) => isSameIn(schema, value, planned.value));
  return isMeant ? { ...planned, text, value } : planned;
}

/** What stands behind the marker. */
function wordsOf(block: string): string {
  return normalizePresentationTextValue(payloadWords(block.slice(block.indexOf('\n') + 1)));
}

function isSameIn(schema: TextSchema, words: string, others: string): boolean {
  if (words === others && schema !== 'table') return true; // long texts take seconds to read
  try {
    return canonicalizeVelMora(words, schema) === canonicalizeVelMora(others, schema);
  } catch {
    return false; // no table
  }
}

interface WordLine {
  /** The empty lines in front of it. */
  readonly gap: string;
  readonly text: string;
}

function wordLines(text: string): readonly WordLine[] {
  const lines: WordLine[] = [];
  let gap = '';
  for (const line of text.split('\n')) {
    if (line.trim() === '') gap += `${line}\n`;
    else {
      lines.push({ gap, text: line });
      gap = '';
    }
  }
  return lines;
}

/** Nothing when the lines of the two spellings aren't the same ones. */
function mergedLines(
  disk: readonly WordLine[],
  saved: readonly WordLine[],
  planned: readonly WordLine[],
): string | undefined {
  if (disk.length !== saved.length) return undefined;
  const texts = (lines: readonly WordLine[]) => lines.map(({ text }) => text);
  const changes = diffArrays(texts(saved), texts(planned), { maxEditLength: MOST_CHANGED_LINES });
  if (!changes) return undefined;

  const merged: string[] = [];
  let [old, next] = [0, 0];
  let replaced = 0; // where the lines stood that the next new ones take the place of
  let follows = true; // whether the line before is the one that stood before
  for (const { added, removed, count } of changes) {
    if (removed) {
      replaced = old;
      old += count;
      follows = false;
    } else if (added) {
      for (const line of planned.slice(next, next + count)) {
        const like = Math.min(replaced, old - 1);
        const isSpaced = replaced < old && saved[like]!.gap === line.gap;
        merged.push(isSpaced ? disk[like]!.gap : line.gap, withMarkerOf(disk[like], saved[like], line.text), '\n');
        replaced += 1;
      }
      next += count;
      follows = false;
    } else {
      const end = old + count;
      for (; old < end; old += 1, next += 1) {
        merged.push((follows ? disk[old]! : planned[next]!).gap, disk[old]!.text, '\n');
        follows = true;
      }
      replaced = old;
    }
  }
  return merged.slice(0, -1).join('');
}

const LIST_MARKER = /^([ \t>]*\d*)([-*+.)])(?=[ \t])/;

/** A list goes on with the bullet that its author writes. */
function withMarkerOf(disk: WordLine | undefined, saved: WordLine | undefined, text: string): string {
  const [mark, ours, written] = [text, saved?.text ?? '', disk?.text ?? ''].map((line) => LIST_MARKER.exec(line)?.[2]);
  if (mark === undefined || mark !== ours || written === undefined) return text;
  return text.replace(LIST_MARKER, (_, before: string) => before + written);
}
