/*
 * Compiles the generated JSON Schemas with Ajv and holds files against them: a gallery
 * presentation and the bundled themes have to pass, while copies with one planted mistake have to
 * fail. The matchers are built while the module loads, so a schema that is absent or doesn't
 * compile stops the tests before the first one runs. The last two tests call the helpers behind
 * the schemas directly, on small made-up inputs.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { Ajv } from 'ajv';
import { expect, test } from 'vitest';
import { formatRecord } from '../values/formats.ts';
import { finishSchemaDescriptions, formatSchemaFiles, referenceGrammarIndex } from './schema-files.ts';

type Matcher = (file: unknown) => string;

const FRAME = { x: 0, y: 0, width: 100, height: 100 };
/**
 * Four levels up from this folder is the root of the repository. The closing slash matters:
 * without it, URL resolution would drop the last segment.
 */
const ROOT = new URL('../../../../', import.meta.url);
const read = (path: string) => JSON.parse(readFileSync(new URL(path, ROOT), 'utf8'));

/** They say what is wrong, or "right". */
const [presentation, master, layout] = ['presentation', 'master', 'layout'].map((type) => {
  const { schema } = formatSchemaFiles().find(({ file }) => file === `${type}.schema.json`)!;
  // Ajv's strict mode throws on keywords that it doesn't know; with it off they are ignored.
  const matches = new Ajv({ strict: false }).compile(schema);
  return (file: unknown) => (matches(file) ? 'right' : JSON.stringify(matches.errors));
}) as [Matcher, Matcher, Matcher];

test('the schema of a presentation takes a real one, and refuses a slip in it', () => {
  const file = read('fixtures/gallery/presentation.velc');
  expect(presentation(file)).toBe('right');
  expect(presentation({ ...file, slip: 1 })).not.toBe('right');
});

test('the schemas of masters and layouts take all themes that come with VelMora', () => {
  const matchers = { master, layout };
  const themes = 'packages/app/bundled/themes/';
  const files = readdirSync(new URL(themes, ROOT), { recursive: true, encoding: 'utf8' })
    .filter((path) => path.endsWith('.json'))
    .map((path) => ({ path, file: read(themes + path) }))
    .filter(({ file }) => file.type in matchers);
  // Without a lower bound, an empty or moved folder would leave the loop below with nothing to
  // check, and the test would pass.
  expect(files.length).toBeGreaterThan(50);
  for (const { path, file } of files) expect(matchers[file.type as 'layout'](file), path).toBe('right');
});

test.each([
  ['an unknown key of an object', { objects: [{ id: 'a', type: 'text', frame: FRAME, slip: 1 }] }],
  ['a placeholder that can’t be one', { objects: [{ id: 'a', type: 'shape', frame: FRAME, placeholder: true }] }],
  ['a camera of its own', { objects: [{ id: 'camera', type: 'camera' }] }],
  ['an unknown key of a change', { overrides: { logo: { slip: 1 } } }],
  ['words that are none', { text: { a: 1 } }],
])('the schema of a layout refuses %s', (_, members) => {
  const file = {
    velmora: '1.0',
    type: 'layout',
    objects: [{ id: 'a', type: 'text', frame: FRAME, placeholder: true }],
  };
  // Shows that the base file is right, so that the refusal below can come only from `members`,
  // whose `objects` replace the base's whole list.
  expect(layout(file)).toBe('right');
  expect(layout({ ...file, ...members })).not.toBe('right');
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
  // Both entries hold the same node object. The later entry is named first in the message, hence
  // "b and a".
  expect(() => referenceGrammarIndex([entry, { ...entry, id: 'b' }])).toThrow(
    "The reference's b and a describe one grammar",
  );
});
