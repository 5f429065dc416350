import { readFileSync } from 'node:fs';
import { Ajv } from 'ajv';
import { expect, test } from 'vitest';
import { formatRecord } from '../values/formats.ts';
import { finishSchemaDescriptions, formatSchemaFiles, referenceGrammarIndex } from './schema-files.ts';

const read = (path: string): unknown =>
  JSON.parse(readFileSync(new URL(`../../../../${path}`, import.meta.url), 'utf8'));

test.each([
  ['presentation', 'fixtures/gallery/presentation.velc'],
  ['master', 'packages/app/bundled/themes/basic/master.json'],
  ['layout', 'packages/app/bundled/themes/basic/title.json'],
])('the schema of a %s takes a real one, and refuses a slip in it', (type, path) => {
  const { schema } = formatSchemaFiles().find(({ file }) => file === `${type}.schema.json`)!;
  const matches = new Ajv({ strict: false }).compile(schema);
  const file = read(path) as object;
  expect(matches(file), JSON.stringify(matches.errors)).toBe(true);
  expect(matches({ ...file, slip: 1 })).toBe(false);
});

test('descriptions become sentences', () => {
  const finished = finishSchemaDescriptions({
    properties: {
      time: { type: 'number', description: 'seconds' },
      share: { type: 'number', description: "% of the slide's width" },
      id: { type: 'string', description: 'the slide’s id' },
      other: { type: 'string', description: 'Seconds' },
    },
  });
  expect(Object.values(finished.properties).map(({ description }) => description)).toEqual([
    'A number in seconds.',
    "% of the slide's width",
    'The slide’s id.',
    'Seconds',
  ]);
});

test('no two entries describe one record', () => {
  const described = formatRecord({});
  const entry = { id: 'a', text: 'A.', keys: new Map(), described };
  expect(referenceGrammarIndex([{ ...entry, keysFor: [] }]).get(described)).toMatchObject({ id: 'a' });
  expect(() => referenceGrammarIndex([entry, { ...entry, id: 'b' }])).toThrow(
    "The reference's b and a describe one grammar",
  );
});
