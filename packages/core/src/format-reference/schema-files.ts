/**
 * JSON Schemas of the files, with the words of the reference: editors and agents can check a file by them before VelMora
 * reads it.
 */
import { isRecord } from '../base/data/plain-data.ts';
import { capitalize } from '../messages/english/words.ts';
import { type FormatDescriptions, formatFileSchema } from '../values/file-schema.ts';
import { type About, recordsOf, unitFollowsNumber, type ValueFormat } from '../values/formats.ts';
import type { JsonSchema } from '../values/json-schema.ts';
import { type DescribedEntry, describedEntries, fileGrammars, fileTypeOf } from './entries.ts';

export interface SchemaFile {
  readonly file: string;
  readonly schema: JsonSchema;
}

/** Names the schemas. Nothing stands there to be fetched. */
const ADDRESS = 'urn:velmora:schema:';

/**
 * The index of words is built once for all grammars. Finishing comes last, because it reads the
 * `type` that stands beside a description in the built schema. The layout's schema is called
 * `layout.schema.json` and gets the address `urn:velmora:schema:layout.schema.json`.
 */
export function formatSchemaFiles(): readonly SchemaFile[] {
  const descriptions = referenceGrammarIndex();
  return fileGrammars().map((grammar) => {
    const file = `${fileTypeOf(grammar)}.schema.json`;
    return { file, schema: finishSchemaDescriptions(formatFileSchema(grammar, ADDRESS + file, descriptions)) };
  });
}

/**
 * A record without `id` and `text` lends a node only the words for its keys.
 */
interface IndexRecord {
  readonly id?: string;
  readonly text?: string;
  readonly keys: Readonly<Record<string, About>>;
  /** The entry that gave it. */
  readonly from: string;
}

/** The words of the reference by what they belong to in the grammar. */
export function referenceGrammarIndex(
  entries: Iterable<DescribedEntry> = describedEntries().values(),
): ReadonlyMap<ValueFormat, IndexRecord> & FormatDescriptions {
  // Nodes are found by identity: two grammars of the same shape, built separately, are two
  // entries.
  const index = new Map<ValueFormat, IndexRecord>();
  const set = (node: ValueFormat, record: IndexRecord) => {
    const held = index.get(node);
    // `keys` isn't compared. The same entry may reach a node twice with the same id and text, and
    // the first record stays. A node can't stand both in `keysFor` and in `described`, as one
    // record lacks the id that the other has.
    if (held && (held.from !== record.from || held.id !== record.id || held.text !== record.text)) {
      throw new Error(`The reference's ${record.from} and ${held.from} describe one grammar`);
    }
    if (!held) index.set(node, record);
  };
  for (const { id, text, keys: facts, described, definitions = {}, keysFor = [] } of entries) {
    const keys = Object.fromEntries(Array.from(facts, ([key, { text: words }]) => [key, { text: words }]));
    const keysAlone = { keys, from: id };
    const whole = { id, text, ...keysAlone };
    // Turned round, from node to name, so that a member with a definition of its own is indexed
    // under that name and not under the entry's id.
    const names = new Map(Object.entries(definitions).map(([name, node]) => [node, name]));
    // Comes before the check of `described`, so that an entry that describes no node can still
    // lend its keys.
    for (const node of keysFor) set(node, keysAlone);
    if (!described) continue;
    const members = described.kind === 'any-of' ? described.of : [described];
    if (described.kind === 'any-of') set(described, { id, text, keys: {}, from: id });
    for (const member of members) {
      set(member, { ...whole, id: names.get(member) ?? id });
      // The alternatives get the keys without id and text, which belong to the choice as a whole.
      if (member.kind === 'one-of') for (const record of recordsOf(member)) set(record, keysAlone);
    }
  }
  return index;
}

/** Makes sentences of the descriptions that are only phrases. */
export function finishSchemaDescriptions<Schema>(schema: Schema): Schema {
  if (Array.isArray(schema)) return schema.map(finishSchemaDescriptions) as Schema;
  if (!isRecord(schema)) return schema;
  const finished = Object.fromEntries(
    Object.entries(schema).map(([key, value]) => [
      key,
      key === 'description' ? value : finishSchemaDescriptions(value),
    ]),
  );
  const { description, type } = finished;
  if (typeof description !== 'string' || description.endsWith('.')) return finished as Schema;
  return {
    ...finished,
    description: finishedDescription(description, type === 'number' || type === 'integer'),
  } as Schema;
}

function finishedDescription(description: string, isNumber: boolean): string {
  if (isNumber) return unitFollowsNumber(description) ? description : `A number in ${description}.`;
  // Needs a lower-case word with a space or an apostrophe after it: "the slide’s id" becomes "The
  // slide’s id.", while a single word such as "seconds" stays as it is.
  return /^[a-z]+[\s’']/.test(description) ? `${capitalize(description)}.` : description;
}
