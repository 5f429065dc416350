/*
 * Tests the reference at two levels. The first test builds the real document, so it walks the real
 * grammars and fails when a record or a key has no words. The others give small made-up guides,
 * ranges and grammars to the helpers that split, phrase and collect, where the expected result can
 * be worked out by hand.
 */
import { expect, test } from 'vitest';
import { OBJECT_VALUE } from '../objects/records/slide-object-formats.ts';
import { formatNumber, formatRecord, formatWords, recordsOf, type RecordFormat } from '../values/formats.ts';
import { formatReference } from './document.ts';
import { collectReferenceEntries } from './entries.ts';
import { describedKeys, referenceKeyTable } from './key-table.ts';
import { formsByObjectType } from './object-properties.ts';
import { animatesWords, referenceRangeWords, valueWords } from './phrases.ts';
import { type ReferenceAnswer, referenceDocument, referenceSections } from './sections.ts';

test('the reference tells every key of objects, and reads by headings', () => {
  const reference = formatReference();
  const keys = new Set(recordsOf(OBJECT_VALUE).flatMap(({ fields }) => Object.keys(fields)));
  // Compares with an empty list rather than a flag, so that a failure prints the missing keys. The
  // line break and the dash make sure that the key has its own list item and isn't just mentioned.
  expect([...keys].filter((key) => !reference.includes(`\n- \`${key}\``))).toEqual([]);
  // `undefined` and `[object` are what a template string prints for a missing value or a plain
  // object.
  expect(reference).not.toMatch(/33554431|undefined|\[object/);
  const { headings } = referenceDocument({}, {}) as Extract<ReferenceAnswer, { headings: unknown }>;
  expect(headings[0]).toEqual({ heading: 'VelMora presentations', level: 1 });
  // Sections are asked for by heading, so two equal ones couldn't be told apart.
  expect(new Set(headings.map(({ heading }) => heading)).size).toBe(headings.length);
  // The line break right after the sentence shows that no "Takes" follows it.
  expect(referenceDocument({ heading: 'Keyframe' }, {})).toMatchObject({
    text: expect.stringContaining('`value` (required): The value, written as the object would hold it.\n'),
  });
});

test('a section goes from its heading to the next one, and code has no headings', () => {
  // Up to three spaces before the hashes still make a heading. Four spaces, seven hashes, a
  // missing space or a code fence don't. What stands before the first heading belongs to no
  // section, and blank lines at the end are cut off.
  const guide =
    'before\n   # Title <a id="x"></a>\r\none\n```\n# code\n```\n#NoSpace\n    # four\n####### Seven\n## Next\n\n';
  expect(referenceSections(guide)).toEqual([
    {
      heading: 'Title',
      level: 1,
      text: '   # Title <a id="x"></a>\r\none\n```\n# code\n```\n#NoSpace\n    # four\n####### Seven',
    },
    { heading: 'Next', level: 2, text: '## Next' },
  ]);
  // A wrong heading in a guide that exists throws; a guide that wasn't handed in gives undefined
  // instead.
  const message = 'The motion guide has no heading "Last". Without a heading, reference lists them.';
  expect(() => referenceDocument({ doc: 'motion', heading: 'Last' }, { motion: guide })).toThrow(message);
  expect(referenceDocument({ doc: '3d' }, { motion: guide })).toBeUndefined();
});

// A tiny minimum reads as "more than 0", and bounds as wide as 2 ** 33 on both sides read as no
// bounds. Fractions and listed values go without their unit.
test.each([
  [{ minimum: 1, integer: true } as const, 'whole numbers, 1 or more'],
  [{ minimum: 0, maximum: 1, unit: 'fraction' } as const, '0 to 1'],
  [{ minimum: 0.000001, maximum: 180, unit: 'degrees' } as const, 'more than 0 and at most 180 degrees'],
  [{ minimum: -(2 ** 33), maximum: 2 ** 33, unit: 'degrees' } as const, 'any number of degrees'],
  [{ maximum: 5 }, 'at most 5'],
  [{ values: [100, 200], unit: 'font weight' } as const, '100, 200'],
])('a range is told as %j', (domain, words) => {
  expect(referenceRangeWords(domain)).toBe(words);
});

test('values and what is animated are told in few words', () => {
  expect(valueWords({ focalPoint: { x: 0.5 }, list: ['a', 1] })).toBe('focal-point x 0.5, list a, 1');
  expect(valueWords({ type: 'solid', color: 'accent' })).toBe('accent');
  const animated = new Map([
    ['image', ['opacity']],
    ['line', []],
    ['shape', ['x', 'y']],
    ['icon', ['opacity']],
    ['chart', []],
    ['video', ['opacity']],
  ]);
  // Opacity fits three of the six types and leads without naming them. Shape differs and is named,
  // and the types with nothing to animate are gathered at the end.
  expect(animatesWords(animated)).toBe('opacity; x and y on shape; none on line or chart');
});

const word = (type: string, more: Parameters<typeof formatRecord>[0] = {}) =>
  formatRecord({ type: { value: formatWords([type]), required: true }, ...more });

// Text has type, words, size and line has type, turn, size. Merged, `turn` must come before
// `size`, although `size` was met first.
test('keys stand in the order of their records, with when they are needed', () => {
  const count = { value: formatNumber({ minimum: 0, maximum: 4 }) };
  const records = {
    text: word('text', { words: count, size: { ...count, required: true } }),
    line: word('line', { turn: count, size: count }),
    chart: word('chart', { size: { value: formatNumber({ minimum: 2, maximum: 9 }), required: true } }),
  };
  const table = referenceKeyTable({ kind: 'one-of', key: 'type', records }, (key) => `The ${key}.`);
  expect([...table.keys()]).toEqual(['type', 'words', 'turn', 'size']);
  // The range spans all records: 0 to 4 and 2 to 9 give 0 to 9. Line can do without a size, so the
  // types that need one are listed.
  expect(table.get('size')).toEqual({
    text: 'The size.',
    range: { minimum: 0, maximum: 9 },
    required: 'with type text and chart',
  });
  expect(() => describedKeys(records.line, { type: { text: '' } })).toThrow(
    'The reference describes type, the grammar holds type, turn, size',
  );
});

test('a record is told once, and no two have one name', () => {
  const about = { id: 'spot', file: 'a.json', at: 'spot', text: 'A spot.' };
  // The words belong to this very object. The walk knows a record by identity, not by its content.
  const spot: RecordFormat = { ...formatRecord({ x: { value: formatNumber({}), about: { text: 'Where.' } } }), about };
  const both = (other: RecordFormat) => formatRecord({ a: { value: spot }, b: { value: other } });
  expect(collectReferenceEntries(both(spot))).toHaveLength(1);
  // The copy is a new object with the same id, so it counts as a second record of that name.
  expect(() => collectReferenceEntries(both({ ...spot }))).toThrow(
    "Two of the grammar's records are the reference's spot",
  );
  // Key `x` has no words of its own, and those of the record it holds don't stand in for them.
  const silent = { ...formatRecord({ x: { value: spot } }), about: { ...about, id: 'silent' } };
  expect(() => collectReferenceEntries(silent)).toThrow('The grammar of silent says nothing of its key x');
});

test('what most kinds take comes first', () => {
  const side = (words: readonly string[]) => [formatRecord({ side: { value: formatWords(words) } })];
  // Line comes first in the map but is alone with "left". Two types take "top", so that becomes
  // the common form and line the exception.
  const records = new Map([
    ['line', side(['left'])],
    ['text', side(['top'])],
    ['shape', side(['top'])],
  ] as const);
  expect(formsByObjectType('side', records, ({ fields }) => fields.side)).toEqual({
    values: ['top'],
    formsByType: [{ types: ['line'], values: ['left'] }],
  });
});
