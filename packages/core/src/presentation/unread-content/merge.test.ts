/*
 * Plays through a save: a source with unknown parts is read by a small slide format, what was read
 * is changed, and the merge of all three is compared with what should be in the file. Later tests
 * call the merge directly with a read value made by hand. The last one does so with random values
 * and no format.
 */
import { assert, constantFrom, dictionary, integer, letrec, oneof, property, uniqueArray } from 'fast-check';
import { expect, test } from 'vitest';
import { isRecord } from '../../base/data/plain-data.ts';
import { STABLE_ID } from '../../base/text/stable-ids.ts';
import { readingNewerMinor } from '../../values/format-reading.ts';
import { FORMAT_BOOLEAN, formatNumber, formatRecord, formatWords, type ValueFormat } from '../../values/formats.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { mergeUnreadValue } from './merge.ts';

/**
 * The maximum makes 99 unreadable in the styles below, while 9 can be read.
 */
const length = formatNumber({ maximum: 10 });
const size: ValueFormat = formatRecord({ x: { value: length }, y: { value: length } });
/**
 * A required type with a single word marks the kind of a record for the merge: once it changes,
 * nothing unread is carried over.
 */
const object = (type: string) =>
  formatRecord({
    id: { value: { kind: 'text' }, required: true },
    type: { value: formatWords([type]), required: true },
    locked: { value: FORMAT_BOOLEAN },
    size: { value: size },
    align: { value: formatWords(['left', 'right']) },
  });
const slide = formatRecord({
  title: { value: { kind: 'text' } },
  objects: {
    value: {
      kind: 'list',
      item: {
        kind: 'any-of',
        of: [
          { kind: 'text' },
          { kind: 'one-of', key: 'type', records: { icon: object('icon'), line: object('line') } },
        ],
      },
    },
  },
  styles: {
    value: {
      kind: 'map',
      key: STABLE_ID,
      describe: 'describe.stable-id',
      value: formatRecord({ x: { value: length, required: true } }),
      independent: true,
    },
  },
});

/** What is saved when this version opens the file, changes what it read, and writes it. */
function saved(source: object, change: (read: never) => object): unknown {
  const { value: read } = readingNewerMinor((reading) => readFormatValue(slide, source, [], reading));
  // The change works on a clone, because the merge finds what the author did by comparing the
  // untouched read with the result.
  return mergeUnreadValue(source, read, change(structuredClone(read) as never), slide);
}

/**
 * The format has no word "middle" for align and no field z in size, so both are unread parts
 * inside a known object.
 */
const icon = { id: 'a', type: 'icon', align: 'middle', locked: true, size: { x: 1, z: 3 } };
const hologram = { id: 'b', type: 'hologram', depth: 5 };
const file = {
  glow: 3,
  title: 'Old',
  objects: [icon, hologram, 'c'],
  styles: { big: { x: 9 }, odd: { x: 99 } },
};

test('a file whose title changes keeps all that this version does not know, where it stood', () => {
  // Compared as text because toEqual ignores the order of keys, and glow must stay in front of
  // title.
  const text = JSON.stringify(saved(file, (read: typeof file) => ({ ...read, title: 'New' })));
  expect(text).toBe(JSON.stringify({ ...file, title: 'New' }));
});

// No kind is called hologram, so what is read of the objects is a and 'c', and others is just
// ['c']. When a is removed, no written item stands before the hologram any more, and it goes to
// the front.
test.each<[string, (read: { objects: Record<string, unknown>[]; styles?: object }) => object, object]>([
  [
    'a changed value wins inside a record that keeps its unknown parts',
    ({ objects: [a, ...others], ...read }) => ({ ...read, objects: [{ ...a, size: { x: 2 } }, ...others] }),
    { objects: [{ ...icon, size: { x: 2, z: 3 } }, hologram, 'c'] },
  ],
  [
    'what the author removed stays away, and the unknown object behind it moves up',
    ({ objects: [, ...others], ...read }) => ({ ...read, objects: others }),
    { objects: [hologram, 'c'] },
  ],
  [
    'an object of another kind keeps nothing of the old one',
    ({ objects: [, ...others], ...read }) => ({ ...read, objects: [{ id: 'a', type: 'line' }, ...others] }),
    { objects: [{ id: 'a', type: 'line' }, hologram, 'c'] },
  ],
  [
    'members that are no longer written leave behind what was unknown in them',
    ({ objects: _objects, styles: _styles, ...read }) => read,
    { objects: [hologram], styles: { odd: { x: 99 } } },
  ],
])('%s', (_, change, expected) => {
  expect(saved(file, change)).toEqual({ ...file, ...expected });
});

test('a value that could not be read gives way to a new one', () => {
  // With nothing read, y goes too because size has a field of that name; z has none and stays.
  expect(mergeUnreadValue({ x: 99, y: 4, z: 3 }, undefined, { x: 1 }, size)).toEqual({ x: 1, z: 3 });
});

test('an object that leaves its group keeps nothing of what undid the pose of the group', () => {
  const source = { parent: 'stage', 'parent-inverse': { x: 0, skew: 5 }, glow: 1 };
  // parent-inverse is absent from the read value and would stay whole as unread, were it not
  // dropped once parent changes.
  const format = formatRecord({ parent: { value: { kind: 'text' } }, 'parent-inverse': { value: size } });
  expect(mergeUnreadValue(source, { parent: 'stage' }, {}, format)).toEqual({ glow: 1 });
});

test('a key can have any name', () => {
  // JSON.parse makes __proto__ an own key, where an object literal would set the prototype.
  const source = JSON.parse('{"__proto__": {"a": 1}, "constructor": 2, "b": 3}') as object;
  const merged = mergeUnreadValue(source, { b: 3 }, { b: 4 });
  expect(JSON.stringify(merged)).toBe('{"__proto__":{"a":1},"constructor":2,"b":4}');
});

/**
 * Ids are unique within a list, since items are matched by them, but read and next can share them.
 */
const { value } = letrec<{ value: unknown; record: Record<string, unknown> }>((tie) => ({
  value: oneof(
    { maxDepth: 3 },
    integer({ min: 0, max: 3 }),
    tie('record'),
    uniqueArray(
      tie('record').chain((members) => constantFrom('x', 'y', 'z').map((id) => ({ ...members, id }))),
      { selector: ({ id }) => id, maxLength: 3 },
    ),
  ),
  record: dictionary(constantFrom('a', 'b', 'c'), tie('value'), { maxKeys: 3 }),
}));

/** The value with something unknown in each record. */
function withNews(known: unknown): unknown {
  if (Array.isArray(known)) return known.map(withNews);
  if (!isRecord(known)) return known;
  return { ...Object.fromEntries(Object.entries(known).map(([key, member]) => [key, withNews(member)])), news: 1 };
}

function withoutNews(merged: unknown): unknown {
  return JSON.parse(JSON.stringify(merged, (key, member: unknown) => (key === 'news' ? undefined : member)));
}

test('whatever is changed, this version finds again exactly what it wrote', () => {
  assert(
    property(value, value, (read, next) => {
      // read and next are drawn independently, so members and items appear, vanish and change type
      // between them.
      expect(withoutNews(mergeUnreadValue(withNews(read), read, next))).toEqual(next);
    }),
  );
});
