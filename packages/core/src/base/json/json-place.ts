/** Where values stand in a JSON text, found by the keys and places that lead to them. */
import { partitionPoint } from '../data/lists.ts';
import type { SourcePosition } from './json-faults.ts';
import { objectAt, recordListAt, whitespaceEnd } from './scan-json.ts';

type Step = string | number;

interface Entry {
  readonly start: number;
  readonly valueStart: number;
}

/**
 * Gives the place of a value's key; of an item of a list, where it begins. A text among the steps finds the record of that
 * id in a list. Where the way ends early, as at a key that is missing, the last place on it counts.
 *
 * Whoever asks has a thousand places to look up, so each object and list on the way is walked once.
 */
export function placesInJson(text: string): (path: readonly Step[]) => SourcePosition | undefined {
  const first = whitespaceEnd(text, text.startsWith('\uFEFF') ? 1 : 0);
  const lines = [0, ...Array.from(text.matchAll(/\r\n?|\n/g), ({ 0: feed, index }) => index + feed.length)];
  const known = new Map<number, ReadonlyMap<Step, Entry>>();
  const entriesAt = (offset: number) => {
    const entries = known.get(offset) ?? entriesOf(text, offset);
    known.set(offset, entries);
    return entries;
  };
  return (path) => {
    let value = first;
    let found: number | undefined;
    for (const step of path) {
      const entry = entriesAt(value).get(text[value] === '{' ? String(step) : step);
      if (!entry) break;
      found = entry.start;
      value = entry.valueStart;
    }
    return found === undefined ? undefined : positionIn(lines, found);
  };
}

/** The members of an object by their keys, or the items of a list by their numbers and ids. Of two the first counts. */
function entriesOf(text: string, offset: number): ReadonlyMap<Step, Entry> {
  const entries = new Map<Step, Entry>();
  const add = (step: Step, entry: Entry) => {
    if (!entries.has(step)) entries.set(step, entry);
  };
  for (const { id, start, valueStart } of objectAt(text, offset)?.members ?? []) add(id, { start, valueStart });
  for (const { id, index, start } of recordListAt(text, offset)?.records ?? []) {
    add(index, { start, valueStart: start });
    if (id !== undefined) add(id, { start, valueStart: start });
  }
  return entries;
}

/** @param lines where each line begins */
function positionIn(lines: readonly number[], offset: number): SourcePosition {
  const line = partitionPoint(0, lines.length, (index) => lines[index]! <= offset);
  return { line, column: offset - lines[line - 1]! + 1 };
}
