/*
 * Checks which entries of a property sequence still stand after changes by one writer, by two
 * copies that exchange their updates, and by the build. The helpers append a change, read the
 * living entries and bring the copies together. Stored elements that can't be read, and changes
 * that don't cover what they append, are tested as well.
 */
import { expect, test } from 'vitest';
import {
  applyCheckedUpdate,
  BUILD_WRITER,
  encodeDocument,
  newSharedDocument,
  type SharedDocument,
  transactAs,
} from './crdt.ts';
import {
  appendSequenceChange,
  liveEntriesOf,
  type PropertySequence,
  readPropertySequence,
  readSequenceEntry,
} from './property-sequence.ts';

const sequenceOf = (doc: SharedDocument): PropertySequence => doc.getArray('sequence');

function set(doc: SharedDocument, key: string, ...value: [] | [unknown]): void {
  const appended = value.length > 0 ? [{ key, value: value[0] }] : [];
  doc.transact(() => {
    // Each change needs a fresh read, since it deletes by the indexes found there. Without a value
    // it only takes, which removes the key.
    appendSequenceChange(readPropertySequence(sequenceOf(doc)), { appended, takes: [{ key }] });
  });
}

function read(doc: SharedDocument, key: string): unknown[] {
  const values = readPropertySequence(sequenceOf(doc)).entries.filter((entry) => entry.key === key);
  // The full read and the read by key find living entries in separate ways and must agree.
  expect(liveEntriesOf(sequenceOf(doc), new Set([key]))).toEqual(values);
  return values.map(({ value }) => value);
}

function meet(...docs: readonly SharedDocument[]): void {
  const updates = docs.map((doc) => encodeDocument(doc));
  for (const doc of docs) for (const update of updates) applyCheckedUpdate(doc, update, 'meet');
}

test("this writer's older entries go, and those of others are hidden up to what it has seen", () => {
  const [a, b] = [newSharedDocument(), newSharedDocument()];
  set(b, 'color', 'red');
  meet(a, b);
  set(a, 'color', 'green');
  set(a, 'color', 'blue');
  expect(read(a, 'color')).toEqual(['blue']);
  // The two are the hidden red, which belongs to the other writer, and blue. Green was deleted,
  // and its bound on red passed to blue, or red would show again.
  expect(sequenceOf(a).length).toBe(2);

  set(b, 'color', 'pink'); // at the same time, having seen only its own red
  meet(a, b);
  // The bound that blue carries ends at what this copy had seen of the other writer, so the later
  // pink stands.
  expect(read(a, 'color').sort()).toEqual(['blue', 'pink']);
  expect(read(b, 'color')).toEqual(read(a, 'color'));

  set(b, 'color');
  meet(a, b);
  expect([read(a, 'color'), read(b, 'color')]).toEqual([[], []]);
});

test('what the build wrote is superseded on every copy, whatever the clock', () => {
  const [a, b] = [newSharedDocument(), newSharedDocument()];
  for (const doc of [a, b]) transactAs(doc, BUILD_WRITER, 'build', () => set(doc, 'color', 'red'));
  set(a, 'color', 'green');
  // The red is deleted here, and the third slot, true, hides all that the build wrote under this
  // key.
  expect(sequenceOf(a).toJSON()).toEqual([['color', 'green', true]]);
  meet(a, b);
  expect(read(b, 'color')).toEqual(['green']);
});

test('a take of a mark covers the parts under that mark, and a loose one also those without', () => {
  const doc = newSharedDocument();
  const parts = ['old', 'new', undefined].map((mark) => ({
    key: 'frame.x',
    value: { x: 1, ...(mark && { '@': mark }) },
  }));
  const change = (isLoose: boolean): number => {
    const before = readPropertySequence(sequenceOf(doc));
    // This take has no mark, so it clears what the previous call left and each call starts from
    // three parts.
    appendSequenceChange(before, { appended: parts, takes: [{ key: 'frame.x' }] });
    const takes = [{ key: 'frame.x', mark: { mark: 'new', isLoose } }];
    appendSequenceChange(readPropertySequence(sequenceOf(doc)), { appended: [], takes });
    return read(doc, 'frame.x').length;
  };
  // The strict take removes only the new part; the loose one also removes the part without a mark,
  // leaving the old one.
  expect([change(false), change(true)]).toEqual([2, 1]);
});

test.each([
  [[]],
  [['key', 1, undefined, undefined, undefined]],
  [['']],
  [[undefined, undefined, undefined, undefined, [['', [1, 2]]]]],
  [['key', 1, 0]],
  [['key', 1, undefined, [1]]],
  [[1, 2, 3, 4, 5, 6, 7]],
  ['key'],
])('%j is no entry', (element) => {
  expect(readSequenceEntry(element)).toBeUndefined();
  const doc = newSharedDocument();
  sequenceOf(doc).push([element, ['key', 1]]);
  expect(() => readPropertySequence(sequenceOf(doc))).toThrow('Shared property sequence entries must hold a key');
  // A lenient read skips the bad element. The fields that the entry holds as undefined don't count
  // in this comparison.
  expect(readPropertySequence(sequenceOf(doc), false).entries).toEqual([{ key: 'key', value: 1 }]);
});

test('a change covers what it appends', () => {
  const sequence = readPropertySequence(sequenceOf(newSharedDocument()));
  // The check comes before any write, so no transaction is needed here.
  expect(() => appendSequenceChange(sequence, { appended: [{ key: 'a' }], takes: [{ key: 'b' }] })).toThrow(
    "A change's takes leave out what it appends: a",
  );
});
