/** Whoever types the marks that open code gets those that close it, on a line below. */
import { type PlacedBlock, readMarkdownPlaces } from '@velmora/core/words/rich-text/block-places';
import { lineAt, lineStarts } from './line-edits.ts';

export interface FenceInsertion {
  readonly from: number;
  readonly to: number;
  readonly text: string;
}

/**
 * @param caret behind what was typed
 * @returns nothing to add unless the typing has opened the code
 */
export function completeCodeFence(before: string, after: string, caret: number, typed: string): FenceInsertion | null {
  if (!typed.includes('`')) return null;
  const lines = after.split('\n');
  const starts = lineStarts(lines);
  const line = lineAt(starts, caret);
  const [known, blocks] = [readMarkdownPlaces(before).blocks, readMarkdownPlaces(after).blocks];
  const opened = fencedBlockAt(blocks, line);
  const fence = opened?.code?.fence;
  if (!fence?.run.startsWith('`')) return null;
  const more = openFences(blocks) - openFences(known);
  if (more < 0 || (more === 0 && fencedBlockAt(known, line))) return null;

  const { words } = opened!.rows[0]!;
  const marks = lines[line]!.slice(0, words).replace(/[^ \t>]/g, ' ');
  const closer = marks + ' '.repeat(fence.indent) + fence.run;
  const end = starts[line]! + lines[line]!.length;
  if (fence.run.length === 3) return { from: end, to: end, text: `\n${closer}` };
  // The fence has become longer than the one that closed it.
  const next = lines[line + 1];
  const run = next?.startsWith(marks) ? /^ {0,3}(`{3,})[ \t]*$/.exec(next.slice(marks.length))?.[1] : undefined;
  const isOutgrown = run && run.length < fence.run.length && run.length >= fence.run.length - countOf(typed);
  return isOutgrown ? { from: end + 1, to: end + 1 + next!.length, text: closer } : null;
}

const fencedBlockAt = (blocks: readonly PlacedBlock[], line: number): PlacedBlock | undefined =>
  blocks.find(({ code, rows }) => code?.fence && rows[0]!.line === line);

const openFences = (blocks: readonly PlacedBlock[]): number =>
  blocks.filter(({ code }) => code?.openTo !== undefined).length;

const countOf = (typed: string): number => typed.split('`').length - 1;
