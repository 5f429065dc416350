/**
 * How places of a table lead to those of the next one: by the ids of rows and columns, and inside of a cell by what was
 * typed there.
 */
import type { Node } from '@tiptap/pm/model';
import type { DiffStep } from '../../../shared/document/words/sequence-diff.ts';
import { differenceOf } from './document-changes.ts';

/** What is known of the change of a cell's words. */
export type CellSteps = (row: string, column: string) => readonly DiffStep[] | undefined;

/** Triples of a start, the size of what was there and of what is there now; none when tracks have another order. */
export function tableRanges(before: Node, after: Node, stepsOf: CellSteps): number[] | undefined {
  const ranges: number[] = [];
  const [old, next] = [before.firstChild!, after.firstChild!];
  const isWhole = eachTrack(old, next, 'rowId', 1, ranges, (oldRow, newRow, at) => {
    if (oldRow === newRow) return true;
    return eachTrack(oldRow, newRow, 'columnId', at + 1, ranges, (oldCell, newCell, cellAt) => {
      const [words, changed] = [oldCell.firstChild!, newCell.firstChild!];
      if (words.eq(changed)) return true;
      const steps = stepsOf(String(oldRow.attrs.rowId), String(oldCell.attrs.columnId));
      const inCell = (steps && wordRanges(steps, words, changed)) ?? wholeRange(words, changed);
      for (let index = 0; index < inCell.length; index += 3) {
        ranges.push(cellAt + 2 + inCell[index]!, inCell[index + 1]!, inCell[index + 2]!);
      }
      return true;
    });
  });
  return isWhole ? joined(ranges) : undefined;
}

/** Goes through the rows of a table, or the cells of a row. False when those of both stand in another order. */
function eachTrack(
  old: Node,
  next: Node,
  idName: string,
  start: number,
  ranges: number[],
  each: (old: Node, next: Node, at: number) => boolean,
): boolean {
  const idsOf = (node: Node) =>
    new Set(Array.from({ length: node.childCount }, (_, index) => node.child(index).attrs[idName]));
  const [oldIds, newIds] = [idsOf(old), idsOf(next)];
  let [oldIndex, newIndex, at] = [0, 0, start];
  while (oldIndex < old.childCount || newIndex < next.childCount) {
    const [from, to] = [old.maybeChild(oldIndex), next.maybeChild(newIndex)];
    if (from && !newIds.has(from.attrs[idName])) {
      ranges.push(at, from.nodeSize, 0);
      at += from.nodeSize;
      oldIndex++;
    } else if (to && !oldIds.has(to.attrs[idName])) {
      ranges.push(at, 0, to.nodeSize);
      newIndex++;
    } else {
      if (!from || !to || from.attrs[idName] !== to.attrs[idName] || !each(from, to, at)) return false;
      at += from.nodeSize;
      oldIndex++;
      newIndex++;
    }
  }
  return true;
}

function wordRanges(steps: readonly DiffStep[], old: Node, next: Node): number[] | undefined {
  const ranges: number[] = [];
  let [at, growth] = [0, 0];
  for (const { kind, count } of steps) {
    if (kind === 'add') ranges.push(at, 0, count);
    if (kind === 'remove') ranges.push(at, count, 0);
    if (kind !== 'keep') growth += kind === 'add' ? count : -count;
    if (kind !== 'add') at += count;
  }
  return at <= old.content.size && growth === next.content.size - old.content.size ? ranges : undefined;
}

function wholeRange(old: Node, next: Node): number[] {
  const difference = differenceOf(old, next);
  if (!difference) return [];
  const { oldStart, oldEnd, newEnd } = difference;
  return [oldStart, oldEnd - oldStart, newEnd - oldStart];
}

/** Ranges that touch are one: a place can't lead to two. */
function joined(ranges: readonly number[]): number[] {
  const all: number[] = [];
  for (let index = 0; index < ranges.length; index += 3) {
    const [start, removed, added] = [ranges[index]!, ranges[index + 1]!, ranges[index + 2]!];
    const last = all.length - 3;
    const end = last < 0 ? -1 : all[last]! + all[last + 1]!;
    if (end === start) {
      all[last + 1]! += removed;
      all[last + 2]! += added;
    } else all.push(start, removed, added);
  }
  return all;
}
