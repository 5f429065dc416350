/**
 * A model's paragraphs laid over the old ones. Only words change: where an answer would move a field, a line break or
 * Markdown that is kept as written, its paragraph stays as it was.
 */
import type { TextReplacement } from '../../words/rich-text/text-ranges.ts';
import { minimalReplacements, tokensOf } from './minimal-changes.ts';
import { type RevisableBlock, type RevisableText, revisedPart } from './revisable-texts.ts';
import { OBJECT_MARKER } from './revision-prompt.ts';
import { WORD_CHARACTER } from './word-range.ts';

export interface RevisionOutcome {
  /** In the order of their blocks. */
  readonly replacements: readonly TextReplacement[];
  /** The blocks that had to stay as they were. */
  readonly refused: readonly number[];
}

/** @param paragraphs one for each block; nothing where the block wasn't sent */
export function revisionReplacements(
  { blocks }: Pick<RevisableText, 'blocks'>,
  paragraphs: readonly (string | undefined)[],
): RevisionOutcome {
  const outcomes = blocks.map((block, index) => blockReplacements(block, paragraphs[index] ?? revisedPart(block)));
  return {
    replacements: outcomes.flatMap((outcome) => outcome ?? []),
    refused: blocks.flatMap(({ index }, at) => (outcomes[at] ? [] : [index])),
  };
}

/** Nothing when the changes have no safe place. */
function blockReplacements(block: RevisableBlock, answer: string): readonly TextReplacement[] | undefined {
  const old = revisedPart(block);
  const revised = old.includes('\n') ? answer : answer.replaceAll(/\s*\n\s*/g, ' ');
  if (block.code || revised === old) return [];
  if (markersOf(old) !== markersOf(revised)) return sameButBlanks(old, revised) ? [] : undefined;
  const [before, after] = [segmentsOf(old), segmentsOf(revised)];
  if (!hasPlaceForAll(before, after) || changeSides(old.split(OBJECT_MARKER), revised.split(OBJECT_MARKER)))
    return undefined;
  let offset = block.start;
  return before.flatMap((segment, index) => {
    const changes = segment === after[index] ? [] : minimalReplacements(block.index, offset, segment, after[index]!);
    offset += segment.length + 1;
    return changes;
  });
}

const SEPARATOR = new RegExp(`[\\n${OBJECT_MARKER}]`, 'g');
const segmentsOf = (text: string): string[] => text.split(SEPARATOR);

/** The line breaks and objects, in their order. */
const markersOf = (text: string): string => (text.match(SEPARATOR) ?? []).join('');

const sameButBlanks = (a: string, b: string): boolean => a.replaceAll(/\s/g, '') === b.replaceAll(/\s/g, '');

/** Between two objects that touch there is no text to replace, so a revision can put nothing there that matters. */
function hasPlaceForAll(before: readonly string[], after: readonly string[]): boolean {
  const lost = after.filter((segment, index) => before[index] === '' && segment !== '').join('');
  if (lost === '') return true;
  if (WORD_CHARACTER.test(lost)) return false;
  const others = after.filter((_, index) => before[index] !== '').join('');
  const old = before.join('');
  return [...new Set(lost)].every((character) => count(others, character) >= count(old, character));
}

const count = (text: string, character: string): number => text.split(character).length - 1;

/** A word that stood on one side of an object now stands on another one: the object has moved in its sentence. */
function changeSides(before: readonly string[], after: readonly string[]): boolean {
  const [old, now] = [before, after].map((sides) => sides.map(wordsOf)) as [Set<string>[], Set<string>[]];
  return old.some((words, side) =>
    [...words].some(
      (word) => !now[side]!.has(word) && now.some((others, other) => others.has(word) && !old[other]!.has(word)),
    ),
  );
}

const wordsOf = (text: string): Set<string> =>
  new Set(tokensOf(text.toLowerCase()).filter((token) => WORD_CHARACTER.test(token)));
