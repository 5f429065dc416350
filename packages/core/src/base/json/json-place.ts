/** Where a value stands in a JSON text, found by the keys and places that lead to it. */
import { jsonPosition, type SourcePosition } from './json-faults.ts';
import { objectAt, recordListAt, whitespaceEnd } from './scan-json.ts';

/**
 * The place of its key; of an item of a list, where it begins. A text among the steps finds the record of that id in a
 * list. Where the way ends early, as at a key that is missing, the last place on it counts.
 */
export function placeInJson(text: string, path: readonly (string | number)[]): SourcePosition | undefined {
  let value = whitespaceEnd(text, text.startsWith('\uFEFF') ? 1 : 0);
  let found: number | undefined;
  for (const step of path) {
    const member = objectAt(text, value)?.members.find(({ id }) => id === String(step));
    const item = recordListAt(text, value)?.records.find(
      ({ id, index }) => (typeof step === 'number' ? index : id) === step,
    );
    const start = (member ?? item)?.start;
    if (start === undefined) break;
    found = start;
    value = member?.valueStart ?? start;
  }
  return found === undefined ? undefined : jsonPosition(text, found);
}
