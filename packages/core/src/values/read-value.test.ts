/*
 * Pins down what reading a value against a format gives back, and what a refusal says and where it
 * points. Most tests are tables of format, value and expected outcome, run through one of two
 * readers: a strict one, and one that reads as if the file came from a newer minor format.
 * Refusals are caught and cut down to message, path and unknown key, so they can be compared as
 * plain data. The small formats at the top are shared by the tests and are spread into new objects
 * where a test needs a variant.
 */
import { describe, expect, test } from 'vitest';
import { MAX_LAYOUT_LENGTH } from '../base/limits.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { refusal, type CodedError } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { readingNewerMinor } from './format-reading.ts';
import {
  FORMAT_BOOLEAN,
  FORMAT_NULL,
  formatNumber,
  formatRecord,
  formatWords,
  UUID_VALUE,
  type ListFormat,
  type OneOfFormat,
  type RecordFormat,
  type ValueFormat,
} from './formats.ts';
import { readFormatValue } from './read-value.ts';
import { refuseRecordKeys } from './record-keys.ts';

const FRACTION = formatNumber({ minimum: 0, maximum: 1 });
const LENGTH = formatNumber({ minimum: -MAX_LAYOUT_LENGTH, maximum: MAX_LAYOUT_LENGTH });
const WORDS = formatWords(['a', 'b']);
/**
 * The minimum of one matters for newer files: when the only item is left out, the list becomes too
 * short and has to go as a whole.
 */
const WORD_LIST: ListFormat = { kind: 'list', item: WORDS, minimum: 1 };
const SIZE = formatRecord({ width: { value: FRACTION, required: true }, height: { value: FRACTION, required: true } });
/**
 * Only style has a default, so reading a look without it still gives style a. That is why a weight
 * alone is refused as a key without another: the default doesn't count as given.
 */
const LOOK = formatRecord({
  'corner-radius': { value: FRACTION },
  style: { value: WORDS, default: 'a' },
  size: { value: SIZE },
  weight: { value: FRACTION, requires: ['style'] },
});
/**
 * The field type decides which record applies. Each record also lists type among its own fields,
 * because the picked record reads the whole value again, that key included.
 */
const PLACED: OneOfFormat = {
  kind: 'one-of',
  key: 'type',
  records: {
    dot: formatRecord({
      type: { value: formatWords(['dot']), required: true },
      x: { value: FRACTION, required: true },
    }),
    bar: formatRecord({ type: { value: formatWords(['bar']), required: true }, 'bar-width': { value: FRACTION } }),
  },
};

/** The refusal as the parts of the error that readers use. */
function refused(
  format: ValueFormat,
  value: unknown,
  read = readStrictly,
): { authorMessage: AuthorMessage; at: KeyPath | undefined; unknownKey?: string } {
  // Only the read stands inside the try. The throw after it is for a value that was read against
  // expectation; inside, it would be caught and compared as if it were a refusal.
  try {
    read(format, value);
  } catch (error) {
    const { authorMessage, at, unknownKey } = error as CodedError;
    return { authorMessage, at, ...(unknownKey !== undefined && { unknownKey }) };
  }
  throw new Error('The value was read');
}
/**
 * Starts at root, so expected paths show that the starting path is kept in front of the steps
 * below it.
 */
const readStrictly = (format: ValueFormat, value: unknown) => readFormatValue(format, value, ['root']);
/**
 * Gives the value together with kept, which tells whether something in it was left out as unknown.
 */
const readNewer = (format: ValueFormat, value: unknown) =>
  readingNewerMinor((reading) => readFormatValue(format, value, ['root'], reading));

describe('a value that fits', () => {
  test('comes back with rounded numbers and defaults, its fields in the order of the format', () => {
    const rounding = { rounded: false };
    const look = { size: { height: 0.1234567, width: 1 }, 'corner-radius': 0.5 };
    const value = readFormatValue(LOOK, look, [], { rounding });
    // Compared as JSON text because toEqual ignores the order of keys. The size was given height
    // first and comes back width first, 0.1234567 becomes 0.123457, and the missing style gets its
    // default.
    expect(JSON.stringify(value)).toBe('{"corner-radius":0.5,"style":"a","size":{"width":1,"height":0.123457}}');
    expect(rounding).toEqual({ rounded: true });
  });

  test('of an exact domain stays as written', () => {
    const exact = formatNumber({ exact: true });
    const rounding = { rounded: false };
    // The same number that is rounded to 0.123457 elsewhere must pass untouched here, and no
    // rounding may be noted.
    expect(readFormatValue(exact, 0.1234567, [], { rounding })).toBe(0.1234567);
    expect(rounding).toEqual({ rounded: false });
  });

  test('may use names that every object inherits', () => {
    const names: ValueFormat = { kind: 'map', key: /^/, describe: 'describe.stable-id', value: FRACTION };
    // JSON.parse makes __proto__ an ordinary key of the object, where an object literal would set
    // the prototype instead. The result must hold it as an entry as well.
    const read = readFormatValue(names, JSON.parse('{"__proto__":1,"constructor":0}'), []);
    expect(Object.entries(read as object)).toEqual([
      ['__proto__', 1],
      ['constructor', 0],
    ]);
    // Every object inherits a constructor, so a plain lookup among the records would find
    // something. The kind must still be refused as unknown.
    expect(refused(PLACED, { type: 'constructor' }).at).toEqual(['root', 'type']);
  });
});

describe('a refusal names what is wrong and the innermost place', () => {
  // The place is expected twice, once among the values of the message and once on the error
  // itself.
  const mustBe = (at: (string | number)[], expected: unknown) => ({
    authorMessage: { code: 'format.must-be', values: { at: ['root', ...at], expected } },
    at: ['root', ...at],
  });
  const unknownKey = (key: string, message: unknown) => ({ authorMessage: message, at: ['root'], unknownKey: key });

  // The two places in a refusal can differ: for a missing key the message names the record, while
  // the error points at the absent field. A repeated item is placed at its list, not at either of
  // the items. For a length the message gives just the bound that was passed, and no bound at all
  // when the value isn't a number.
  test.each<[string, ValueFormat, unknown, unknown]>([
    ['number', FRACTION, 2, mustBe([], { kind: 'number', minimum: 0, maximum: 1 })],
    ['words for a length', LENGTH, 'x', mustBe([], { kind: 'number' })],
    ['length past the layout', LENGTH, 1e9, mustBe([], { kind: 'number', maximum: MAX_LAYOUT_LENGTH })],
    ['fraction for a count', formatNumber({ integer: true }), 0.5, mustBe([], { kind: 'number', whole: true })],
    ['number not listed', formatNumber({ values: [1, 2] }), 3, mustBe([], { kind: 'words', words: ['1', '2'] })],
    ['text', UUID_VALUE, 'x', { authorMessage: { code: 'file.uuid', values: { at: ['root'] } }, at: ['root'] }],
    ['kind of value', SIZE, [], mustBe([], { kind: 'record', keys: ['width', 'height'] })],
    [
      'nested value',
      LOOK,
      { size: { width: 1, height: 'x' } },
      mustBe(['size', 'height'], { kind: 'number', minimum: 0, maximum: 1 }),
    ],
    [
      'misspelt key',
      LOOK,
      { cornerRadius: 1 },
      unknownKey('cornerRadius', {
        code: 'file.spelled',
        values: { at: ['root', 'cornerRadius'], spelling: 'corner-radius' },
      }),
    ],
    [
      'unknown key',
      LOOK,
      { colour: 1 },
      unknownKey('colour', { code: 'format.unknown-key', values: { key: 'colour', at: ['root'] } }),
    ],
    [
      'missing key',
      SIZE,
      { width: 1 },
      {
        authorMessage: { code: 'format.missing-key', values: { key: 'height', at: ['root'] } },
        at: ['root', 'height'],
      },
    ],
    [
      'key without another',
      LOOK,
      { weight: 1 },
      {
        authorMessage: { code: 'format.requires-key', values: { at: ['root'], key: 'weight', needs: 'style' } },
        at: ['root', 'style'],
      },
    ],
    ['kind of record', PLACED, { type: 'x' }, mustBe(['type'], { kind: 'words', words: ['dot', 'bar'] })],
    ['short list', WORD_LIST, [], mustBe([], { kind: 'list', minimum: 1 })],
    [
      'repeated item',
      { ...WORD_LIST, unique: true },
      ['a', 'b', 'a'],
      { authorMessage: { code: 'format.repeated', values: { at: ['root'], value: 'a' } }, at: ['root'] },
    ],
    [
      'fixed item',
      { kind: 'list', item: formatNumber({}), fixed: { 1: 0 } },
      [5, 1],
      mustBe([1], { kind: 'number', minimum: 0, maximum: 0 }),
    ],
    [
      'key of a map',
      { kind: 'map', key: /^a/, describe: 'describe.stable-id', value: FRACTION },
      { b: 1 },
      {
        authorMessage: {
          code: 'format.map-key',
          values: { key: 'b', describe: 'describe.stable-id', at: ['root'] },
        },
        at: ['root', 'b'],
      },
    ],
  ])('%s', (_, format, value, expected) => {
    expect(refused(format, value)).toEqual(expected);
  });

  test('from a check of the format itself, too', () => {
    const format: ValueFormat = {
      kind: 'text',
      // Declares the second parameter, so readText hands it the written-out path.
      check: (_, at) => {
        throw refusal(TypeError, [...at, 'part'], { kind: 'boolean' });
      },
    };
    // The message keeps the deeper place that the check wrote, but the error is placed at the text
    // itself.
    expect(refused(format, 'x')).toEqual({ ...mustBe(['part'], { kind: 'boolean' }), at: ['root'] });
  });
});

describe('of several alternatives', () => {
  const anyOf = (...of: ValueFormat[]): ValueFormat => ({ kind: 'any-of', of });

  test('the only one of the value’s type speaks for itself', () => {
    // A string leaves just the words as a candidate, so the fraction isn't mentioned in the
    // refusal.
    expect(refused(anyOf(FRACTION, WORDS), 'x').authorMessage).toMatchObject({
      values: { expected: { kind: 'words' } },
    });
  });

  test('the record that shares most keys speaks for all', () => {
    const other = formatRecord({ width: { value: FRACTION }, depth: { value: FRACTION } });
    // The value shares width and height with SIZE but only width with the other record. SIZE
    // therefore explains the refusal, and its complaint is the height of 2, which is above 1.
    expect(refused(anyOf(SIZE, other), { width: 1, height: 2 }).at).toEqual(['root', 'height']);
  });

  test('all are told when each is as likely', () => {
    // A number suits neither alternative by type, so both stay candidates and the message lists
    // what each expects.
    expect(refused(anyOf(FORMAT_BOOLEAN, FORMAT_NULL), 1).authorMessage).toMatchObject({
      code: 'format.must-be',
      values: { expected: { kind: 'any-of', of: [{ kind: 'boolean' }, { kind: 'null' }] } },
    });
    const lists: ValueFormat[] = [FRACTION, FORMAT_BOOLEAN].map((item) => ({ kind: 'list', item }));
    // Both alternatives are lists and both fail at item 0, so neither is likelier and the reasons
    // are given side by side.
    expect(refused(anyOf(...lists), ['x']).authorMessage).toMatchObject({
      code: 'format.any-of',
      values: { reasons: [{ values: { at: ['root', 0] } }, { values: { at: ['root', 0] } }] },
    });
  });

  test('a refused one leaves no note of what it rounded or left out', () => {
    const rounding = anyOf(
      { kind: 'list', item: FRACTION, maximum: 2 },
      { kind: 'list', item: formatNumber({ exact: true }) },
    );
    const noted = { rounded: false };
    // The first list rounds 0.1234567 and then refuses the 2, which is above its maximum of 1. The
    // second reads both numbers exactly, so the note from the first attempt has to be gone.
    readFormatValue(rounding, [0.1234567, 2], [], { rounding: noted });
    expect(noted.rounded).toBe(false);
    const keeping = anyOf(formatRecord({ a: { value: FORMAT_NULL } }), { kind: 'json', type: 'object' });
    // The plain JSON alternative takes the object whole, so nothing counts as left out although
    // the record knows no key called more.
    expect(readNewer(keeping, { a: 1, more: 1 })).toEqual({ value: { a: 1, more: 1 }, kept: false });
  });

  test('the one that knows most of a newer record reads it', () => {
    const flat = formatRecord({ x: { value: FRACTION }, y: { value: FRACTION } });
    const scale = anyOf(flat, formatRecord({ ...flat.fields, z: { value: FRACTION } }));
    const value = { x: 1, y: 1, z: 1 };
    // Read in order, flat would accept this by leaving out z. The second record takes the whole
    // value and has to win.
    expect(readNewer(scale, value)).toEqual({ value, kept: false });
    // No alternative knows w, so the one with three known keys is chosen over the one with two,
    // and only w is lost.
    expect(readNewer(scale, { ...value, w: 1 })).toEqual({ value, kept: true });
  });
});

describe('a file of a newer minor format', () => {
  // Leaving out order takes seed along, while a given delay makes order impossible to leave out.
  // The next two tables use one case each.
  const needing = formatRecord({
    delay: { value: FRACTION, requires: ['order'] },
    order: { value: WORDS, leavesOut: ['seed'] },
    seed: { value: FRACTION },
  });

  // Omission spreads upward where it must: with zz gone from the list its minimum of one is
  // broken, so the field holding the list goes too. Where the field has a default, the default
  // takes its place.
  test.each<[string, ValueFormat, unknown, unknown]>([
    ['an unknown key', LOOK, { glow: 1 }, { style: 'a' }],
    ['an unknown word, for its default', LOOK, { style: 'zz' }, { style: 'a' }],
    ['a number out of range', LOOK, { 'corner-radius': 2 }, { style: 'a' }],
    ['an item', WORD_LIST, ['a', 'zz'], ['a']],
    ['a list that got too short', formatRecord({ list: { value: WORD_LIST } }), { list: ['zz'] }, {}],
    ['a record of an unknown kind', { kind: 'list', item: PLACED }, [{ type: 'newkind', x: 'y' }], []],
    ['what hangs on it', needing, { order: 'zz', seed: 1 }, {}],
  ])('is read without %s', (_, format, value, read) => {
    expect(readNewer(format, value)).toEqual({ value: read, kept: true });
    // The same value must fail a strict read, which shows that the leniency comes from the newer
    // reading alone.
    expect(() => readStrictly(format, value)).toThrow();
  });

  // Leniency ends where a value looks like a mistake and not like an addition, or where leaving it
  // out would damage what remains. A key with a capital letter counts as misspelt, and a
  // positional list can't lose an item without moving the others.
  test.each<[string, ValueFormat, unknown, (string | number)[]]>([
    ['a capital letter in a key', LOOK, { glowColor: 1 }, ['root']],
    ['the wrong kind of value', LOOK, { style: 1 }, ['root', 'style']],
    ['a number that isn’t finite', LOOK, { 'corner-radius': Infinity }, ['root', 'corner-radius']],
    ['a number in a list', { kind: 'list', item: FRACTION }, [0, 2], ['root', 1]],
    ['an item of a list that hangs together', { ...WORD_LIST, positional: true }, ['a', 'zz'], ['root', 1]],
    ['a required field', SIZE, { width: 1, height: 2 }, ['root', 'height']],
    ['a field that another needs', needing, { delay: 1, order: 'zz' }, ['root', 'order']],
    ['a misspelt key beside an unknown kind', PLACED, { type: 'newkind', strokeWidth: 1 }, ['root']],
  ])('is refused for %s', (_, format, value, at) => {
    expect(refused(format, value, readNewer).at).toEqual(at);
  });
});

describe('parts that depend on other fields', () => {
  // The height of the frame depends on grows: with grows set to height the frame must not give
  // one, and in all other cases it must.
  const TEXT: RecordFormat = {
    ...formatRecord({
      grows: { value: formatWords(['height', 'none']) },
      frame: { value: formatRecord({ width: { value: FRACTION }, height: { value: FRACTION } }), required: true },
    }),
    gives: {
      key: 'frame',
      parts: { height: { holds: { grows: { value: formatWords(['height']), required: true } }, lacks: [] } },
    },
  };

  test.each([
    [{ grows: 'height', frame: { width: 1 } }, undefined],
    [{ frame: { width: 1, height: 1 } }, undefined],
    [{ grows: 'height', frame: { width: 1, height: 1 } }, 'format.unknown-key'],
    [{ grows: 'none', frame: { width: 1 } }, 'format.missing-key'],
  ])('%j: %s', (value, code) => {
    // An undefined code stands for a value that fits, which must come back unchanged.
    if (code) expect(refused(TEXT, value).authorMessage.code).toBe(code);
    else expect(readStrictly(TEXT, value)).toEqual(value);
  });

  test('are left out of a newer file that gives them all the same', () => {
    const value = { grows: 'height', frame: { width: 1, height: 1 } };
    // The surplus height disappears from the frame only, and its loss is reported through kept.
    expect(readNewer(TEXT, value)).toEqual({ value: { grows: 'height', frame: { width: 1 } }, kept: true });
  });
});

test('every problem of a record’s keys can be told at once', () => {
  // Collects each problem through the callback instead of stopping at the first. An unknown key is
  // told by its name, and a missing one by the last step of its path.
  const told = (format: RecordFormat | OneOfFormat, value: Record<string, unknown>) => {
    const keys: unknown[] = [];
    refuseRecordKeys(format, value, [], undefined, ({ unknownKey, at }) => keys.push(unknownKey ?? at?.at(-1)));
    return keys;
  };
  // The reserved key is told along with the unknown one, and the missing height comes after both.
  expect(told({ ...SIZE, reserved: ['depth'] }, { depth: 1, colour: 1, width: 1 })).toEqual([
    'depth',
    'colour',
    'height',
  ]);
  expect(told(PLACED, { type: 'dot', y: 1 })).toEqual(['y', 'x']);
  // Without a type no record is picked, yet y is still told. The x, which the dot knows, is not.
  expect(told(PLACED, { y: 1, x: 1 })).toEqual(['type', 'y']);
});
