/*
 * Holds the JSON schemas made from formats against the reader of values. The first test compiles
 * each schema with Ajv and compares its verdicts with those of `fitsFormat`; the others check
 * whole documents with their shared definitions and texts. The constants at the top are sample
 * formats used by several cases.
 */
import { Ajv } from 'ajv';
import { expect, test } from 'vitest';
import { OPAQUE_COLOR_VALUE } from './colors.ts';
import { formatFileSchema } from './file-schema.ts';
import {
  aboutText,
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
import { formatJsonSchema } from './json-schema.ts';
import { fitsFormat } from './read-value.ts';

/**
 * The smallest number allowed is one millionth, the step to which numbers are rounded. The
 * published schema says this as `exclusiveMinimum: 0`, as the document test below expects.
 */
const POSITIVE = formatNumber({ minimum: 0.000001, maximum: 10, unit: 'seconds' });
/**
 * `y` asks for `z` beside it, so `{ x: 1, y: 1 }` lacks something while `{ x: 1, y: 1, z: null }`
 * is complete.
 */
const SIZE = formatRecord({
  x: { value: POSITIVE, required: true },
  y: { value: POSITIVE, requires: ['z'] },
  z: { value: FORMAT_NULL },
});
/**
 * The `width` of `frame` must be absent while `grows` is `both` and there is no `path`, and
 * present otherwise. So with `both` an empty frame is right and `{ width: 1 }` is wrong; with
 * `none`, or without `grows`, it is the other way round.
 */
const TEXT: RecordFormat = {
  ...formatRecord({
    type: { value: formatWords(['text']), required: true },
    grows: { value: formatWords(['both', 'none']) },
    frame: { value: formatRecord({ width: { value: POSITIVE } }), required: true },
  }),
  gives: {
    key: 'frame',
    parts: { width: { holds: { grows: { value: formatWords(['both']), required: true } }, lacks: ['path'] } },
  },
};
const OBJECT: OneOfFormat = {
  kind: 'one-of',
  key: 'type',
  records: { text: TEXT, dot: formatRecord({ type: { value: formatWords(['dot']), required: true } }) },
};
/**
 * Exactly two whole numbers, the first of which must be 1: `[1, 5]` fits, `[2, 5]` breaks the
 * fixed entry and `[1]` is too short.
 */
const PAIR: ListFormat = {
  kind: 'list',
  item: formatNumber({ integer: true }),
  minimum: 2,
  maximum: 2,
  fixed: { 0: 1 },
};

// The rows hold fitting and unfitting values without saying which is which, since only the
// agreement of schema and reader is tested. A new kind of format needs values of both sorts to be
// covered.
test.each<[string, ValueFormat, unknown[]]>([
  ['a number', POSITIVE, [0, 0.5, 10, 11, 'x']],
  ['allowed numbers', formatNumber({ values: [1, 2] }), [1, 3]],
  ['words', formatWords(['a', 'b']), ['a', 'c']],
  ['a text', UUID_VALUE, ['00000000-0000-4000-8000-000000000000', 'x']],
  ['a record', SIZE, [{ x: 1 }, {}, { x: 1, y: 1 }, { x: 1, y: 1, z: null }, { x: 1, w: 1 }]],
  [
    'named keys',
    { ...SIZE, named: { key: /^n-/, value: FORMAT_BOOLEAN } },
    [
      { x: 1, 'n-a': true },
      { x: 1, a: true },
      { x: 1, 'n-a': 1 },
    ],
  ],
  [
    'a map',
    { kind: 'map', key: /^[a-z]+$/, describe: 'describe.stable-id', value: POSITIVE },
    [{}, { a: 1 }, { A: 1 }, { a: 0 }],
  ],
  ['a list', { kind: 'list', item: formatWords(['a', 'b']), minimum: 1, unique: true }, [[], ['a'], ['a', 'a'], ['c']]],
  ['fixed entries', PAIR, [[1, 5], [2, 5], [1]]],
  ['alternatives', { kind: 'any-of', of: [FORMAT_NULL, SIZE] }, [null, { x: 1 }, false]],
  [
    'records with parts that depend on others',
    OBJECT,
    [
      { type: 'dot' },
      { type: 'dot', frame: {} },
      { type: 'text', frame: { width: 1 } },
      { type: 'text', frame: {} },
      { type: 'text', grows: 'both', frame: {} },
      { type: 'text', grows: 'both', frame: { width: 1 } },
      { type: 'text', grows: 'none', frame: {} },
    ],
  ],
])('the schema of %s accepts what the reader accepts', (_, format, values) => {
  // The two options keep Ajv's strict mode from complaining about schemas that leave a type or the
  // length of a tuple implied.
  const validate = new Ajv({ strictTypes: false, strictTuples: false }).compile(formatJsonSchema(format));
  expect(values.map((value) => validate(value))).toEqual(values.map((value) => fitsFormat(format, value)));
});

test('a document defines once what several records share, and says what each field is for', () => {
  // Both records use this field with the same text and schema, so it is defined once as `speed`.
  // Their `kind` fields share a text but not a word, so those stay in place.
  const speed = { value: POSITIVE, about: aboutText('How long it takes.') };
  const move = formatRecord({ kind: { value: formatWords(['move']), about: aboutText('What happens.') }, speed });
  // `kind` has no text here and gets the one from `move`. `id` has none either, so it isn't a
  // shared field; it is defined through the name of its format, `uuid`.
  const turn = formatRecord({ kind: { value: formatWords(['turn']) }, speed, id: { value: UUID_VALUE } });
  const file: RecordFormat = {
    ...formatRecord({
      color: { value: OPAQUE_COLOR_VALUE, about: aboutText('What shines.') },
      action: { value: { kind: 'one-of', key: 'kind', records: { move, turn } } },
    }),
    about: { id: 'file', file: 'a.json', at: '', text: 'A file.' },
  };
  const schema = formatFileSchema(file, 'a:b', new Map([[turn, { text: 'A turn.' }]]));
  expect(schema).toEqual({
    $schema: 'http://json-schema.org/draft-07/schema#',
    $id: 'a:b',
    description: 'A file.',
    type: 'object',
    properties: {
      color: expect.objectContaining({
        description: 'What shines. It is a color role or a hex color without alpha, such as "#000000".',
      }),
      action: {
        anyOf: [
          {
            type: 'object',
            properties: {
              kind: { const: 'move', description: 'What happens.' },
              speed: { $ref: '#/definitions/speed' },
            },
            additionalProperties: false,
          },
          {
            description: 'A turn.',
            type: 'object',
            properties: {
              kind: { const: 'turn', description: 'What happens.' },
              speed: { $ref: '#/definitions/speed' },
              id: { $ref: '#/definitions/uuid' },
            },
            additionalProperties: false,
          },
        ],
      },
    },
    additionalProperties: false,
    definitions: {
      speed: {
        type: 'number',
        exclusiveMinimum: 0,
        maximum: 10,
        description: 'How long it takes. It is in seconds.',
      },
      uuid: { type: 'string', pattern: expect.any(String) },
    },
  });
  // `toEqual` ignores the order of keys, so the sorting of the definitions is checked separately.
  expect(Object.keys(schema.definitions as object)).toEqual(['speed', 'uuid']);
  // Compiling the whole document also proves that its references lead to definitions.
  expect(new Ajv().compile(schema)({ action: { kind: 'turn', speed: 1 } })).toBe(true);
});

test('two formats can’t be defined under one name', () => {
  // The copy keeps the definition name `uuid` but has another pattern, so the two schemas under
  // that name differ.
  const other = { ...UUID_VALUE, pattern: /^x$/ };
  const format = formatRecord({ a: { value: UUID_VALUE }, b: { value: other } });
  expect(() => formatFileSchema(format, 'a:b')).toThrow('Two formats are defined as uuid');
});
