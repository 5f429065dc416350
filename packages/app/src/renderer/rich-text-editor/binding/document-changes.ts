/**
 * What a batch of transactions changed, as stretches of the document before and after it. And the other way round: what
 * changed among the units of a shared text, as places of the editor.
 */
import type { Node } from '@tiptap/pm/model';
import type { Transaction } from '@tiptap/pm/state';
import { Mapping } from '@tiptap/pm/transform';
import type { DiffStep } from '../../../shared/document/words/sequence-diff.ts';
import { WordUnits } from './word-units.ts';

export interface ChangedRange {
  readonly oldStart: number;
  readonly oldEnd: number;
  readonly newStart: number;
  readonly newEnd: number;
}

export function mappingOf(transactions: readonly Transaction[]): Mapping {
  const mapping = new Mapping();
  for (const transaction of transactions) mapping.appendMapping(transaction.mapping);
  return mapping;
}

/** In order. Ranges that touch in one of the documents are one. */
export function changedRanges(mapping: Mapping): ChangedRange[] {
  const ranges: ChangedRange[] = [];
  for (const [index, map] of mapping.maps.entries()) {
    const before = mapping.slice(0, index).invert();
    const after = mapping.slice(index + 1);
    map.forEach((oldStart, oldEnd, newStart, newEnd) => {
      ranges.push({
        oldStart: before.map(oldStart, -1),
        oldEnd: before.map(oldEnd, 1),
        newStart: after.map(newStart, -1),
        newEnd: after.map(newEnd, 1),
      });
    });
  }
  return joinedRanges(ranges);
}

function joinedRanges(ranges: readonly ChangedRange[]): ChangedRange[] {
  const joined: ChangedRange[] = [];
  for (const range of ranges.toSorted((a, b) => a.oldStart - b.oldStart || a.newStart - b.newStart)) {
    const last = joined.at(-1);
    const touches =
      last &&
      (range.oldStart <= last.oldEnd ||
        range.newStart <= last.newEnd ||
        range.oldStart - last.oldEnd !== range.newStart - last.newEnd);
    if (touches) joined[joined.length - 1] = hull(last, range);
    else joined.push(range);
  }
  return joined;
}

export function hull(a: ChangedRange, b: ChangedRange): ChangedRange {
  return {
    oldStart: Math.min(a.oldStart, b.oldStart),
    oldEnd: Math.max(a.oldEnd, b.oldEnd),
    newStart: Math.min(a.newStart, b.newStart),
    newEnd: Math.max(a.newEnd, b.newEnd),
  };
}

/** The stretch outside of which both documents are the same, also in looks and attributes. */
export function differenceOf(before: Node, after: Node): ChangedRange | undefined {
  const start = before.content.findDiffStart(after.content);
  if (start === null) return undefined;
  const end = before.content.findDiffEnd(after.content)!;
  // What stands between equal letters may have been found from both ends.
  const overlap = Math.max(0, start - Math.min(end.a, end.b));
  return { oldStart: start, oldEnd: end.a + overlap, newStart: start, newEnd: end.b + overlap };
}

/**
 * How places of the old document lead to the new one, when these steps lead from the units of one to those of the other:
 * triples of a start, the size of what was there and of what is there now. None when the steps don't fit.
 */
export function placeRanges(before: Node, after: Node, steps: readonly DiffStep[]): number[] | undefined {
  const [old, next] = [new WordUnits(before), new WordUnits(after)];
  const growth = after.content.size - before.content.size;
  for (const splits of [false, true]) {
    const ranges = rangesBetween(old, next, splits ? splitAtOpeners(steps, old) : steps);
    if (ranges && growthOf(ranges) === growth) return ranges;
  }
  return undefined;
}

function growthOf(ranges: readonly number[]): number {
  let growth = 0;
  for (let index = 0; index < ranges.length; index += 3) growth += ranges[index + 2]! - ranges[index + 1]!;
  return growth;
}

/** Blocks that came into a quote or left it have other nodes around them, though every unit stayed. */
function splitAtOpeners(steps: readonly DiffStep[], old: WordUnits): DiffStep[] {
  let at = 0;
  return steps.flatMap((step) => {
    if (step.kind === 'add') return [step];
    const [start, end] = [at, (at += step.count)];
    if (step.kind === 'remove') return [step];
    const edges = [...new Set([start, ...old.openersIn({ start, end }), end])];
    return edges.slice(1).map((edge, index): DiffStep => ({ kind: 'keep', count: edge - edges[index]! }));
  });
}

function rangesBetween(old: WordUnits, next: WordUnits, steps: readonly DiffStep[]): number[] | undefined {
  const ranges: number[] = [];
  let [oldAt, newAt] = [0, 0];
  let [oldKept, newKept] = [0, 0];
  /** From behind the last unit that stayed to the next one that does. */
  const close = () => {
    const endOf = (units: WordUnits, unit: number) => (unit === 0 ? 0 : units.placeOf(unit - 1).end);
    const [oldStart, newStart] = [endOf(old, oldKept), endOf(next, newKept)];
    let [oldEnd, newEnd] = [
      oldAt > oldKept ? endOf(old, oldAt) : oldStart,
      newAt > newKept ? endOf(next, newAt) : newStart,
    ];
    const [oldNext, newNext] = [old.placeOf(oldAt).start, next.placeOf(newAt).start];
    if (oldNext - oldEnd !== newNext - newEnd) [oldEnd, newEnd] = [oldNext, newNext];
    if (oldEnd > oldStart || newEnd > newStart) ranges.push(oldStart, oldEnd - oldStart, newEnd - newStart);
  };
  for (const { kind, count } of steps) {
    if (kind === 'keep') {
      close();
      [oldAt, newAt] = [oldAt + count, newAt + count];
      [oldKept, newKept] = [oldAt, newAt];
    } else if (kind === 'remove') oldAt += count;
    else newAt += count;
  }
  close();
  return oldAt === old.length && newAt === next.length ? ranges : undefined;
}
