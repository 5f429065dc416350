/**
 * The schema document of a kind of file. Whatever several of its records have in common is defined once.
 */
import { compareText } from '../base/data/lists.ts';
import { recordKeysOf, recordsOf, type About, type RecordFormat, type ValueFormat } from './formats.ts';
import {
  describedSchema,
  fieldText,
  formatJsonSchema,
  NO_CONTEXT,
  type JsonSchema,
  type SchemaContext,
} from './json-schema.ts';

/** Texts for formats and their fields that don't hold them themselves. */
export type FormatDescriptions = ReadonlyMap<
  ValueFormat,
  { readonly text?: string; readonly keys?: Readonly<Record<string, About>> }
>;

/** `id` is the document's address. */
export function formatFileSchema(
  format: RecordFormat,
  id: string,
  descriptions: FormatDescriptions = new Map(),
): JsonSchema {
  // The order of these steps matters: the formats get their definition names first, the fields are
  // then compared in a context that has those names and texts, and only then is the context
  // completed with the field names that the schemas below are made with.
  const formats = everyFormat(format);
  const named = { ...textsOf(formats, descriptions), names: definitionNames(formats, format) };
  const fields = sharedFields(formats, named);
  const context: SchemaContext = { ...named, fieldNames: fields.names };

  const definitions = new Map<string, JsonSchema>();
  for (const [each, name] of context.names) {
    // A description belongs to the place that uses a format, so the shared definition is stored
    // without one. Like the root below, the format is also passed as its own last argument, since
    // a definition has to spell out its shape instead of pointing to itself.
    const { description: _, ...schema } = formatJsonSchema(each, true, context, each);
    definitions.set(name, schema);
  }
  // These can't overwrite a format's definition, because `sharedFields` avoids all names already
  // given to formats.
  for (const { name, value, text } of fields.definitions) definitions.set(name, describedSchema(value, text, context));
  // Sorting by name keeps the order of the definitions independent of the order in which the
  // formats are walked.
  const sorted = [...definitions].sort(([a], [b]) => compareText(a, b));
  return {
    $schema: 'http://json-schema.org/draft-07/schema#',
    $id: id,
    ...formatJsonSchema(format, true, context, format),
    ...(sorted.length > 0 && { definitions: Object.fromEntries(sorted) }),
  };
}

/** The format and all formats inside it, each once. */
function everyFormat(root: ValueFormat): ReadonlySet<ValueFormat> {
  const formats = new Set<ValueFormat>([root]);
  // Adding a format that is already in the set changes nothing, so a shared format is walked once
  // and even one that contains itself ends the loop. Formats are told apart by identity: two equal
  // objects both stay.
  for (const format of formats) for (const inner of innerFormats(format)) formats.add(inner); // a set grows while it is walked
  return formats;
}

/**
 * Goes one level down only; `everyFormat` does the rest. Formats in the conditions of `gives` are
 * not among the results.
 */
function innerFormats(format: ValueFormat): readonly ValueFormat[] {
  switch (format.kind) {
    case 'record':
      return [...Object.values(format.fields).map(({ value }) => value), ...(format.named ? [format.named.value] : [])];
    case 'one-of':
      return Object.values(format.records);
    case 'any-of':
      return format.of;
    case 'list':
      return [format.item];
    case 'map':
      return [format.value];
    default:
      return [];
  }
}

/**
 * Several format objects may carry the same name as long as their plain schemas are equal; a
 * different schema under a used name throws. The root gets no name, since it is the document
 * itself.
 */
function definitionNames(formats: ReadonlySet<ValueFormat>, root: ValueFormat): ReadonlyMap<ValueFormat, string> {
  const names = new Map<ValueFormat, string>();
  const defined = new Map<string, string>();
  for (const format of formats) {
    if (format === root || !('definition' in format) || format.definition === undefined) continue;
    // Made without the context, so texts told outside of the formats can't make two equal formats
    // differ.
    const fingerprint = JSON.stringify(formatJsonSchema(format));
    // The first format of a name has nothing to compare with and is measured against itself, which
    // passes.
    if ((defined.get(format.definition) ?? fingerprint) !== fingerprint) {
      throw new Error(`Two formats are defined as ${format.definition}`);
    }
    defined.set(format.definition, fingerprint);
    names.set(format, format.definition);
  }
  return names;
}

/**
 * The texts that are told outside of the formats. Of the records that one word chooses from, often only the first
 * says what a key is for; the others have its text then.
 */
function textsOf(formats: ReadonlySet<ValueFormat>, descriptions: FormatDescriptions): SchemaContext {
  const texts = new Map<ValueFormat, string>();
  const fieldTexts = new Map<RecordFormat, Map<string, string>>();
  for (const format of formats) {
    const { text, keys = {} } = descriptions.get(format) ?? {};
    if (text !== undefined) texts.set(format, text);
    if (format.kind === 'record')
      fieldTexts.set(format, new Map(Object.entries(keys).map(([key, about]) => [key, about.text])));
  }
  // The context holds the maps themselves, not copies, so texts filled in by the loop below are
  // seen by later `fieldText` calls.
  const context = { ...NO_CONTEXT, texts, fieldTexts };
  for (const format of formats) {
    if (format.kind !== 'one-of') continue;
    const records = recordsOf(format);
    for (const key of recordKeysOf(format)) {
      const text = records.map((record) => fieldText(record, key, context)).find((each) => each !== undefined);
      if (text === undefined) continue;
      // With records `move` and `turn`, where only `move` explains `kind`, `turn` gets that text
      // here. An outside text that a record already has stays. A record without the key gets an
      // entry too, but `sharedFields` asks only for a record's own fields.
      for (const record of records) if (!fieldTexts.get(record)?.has(key)) fieldTexts.get(record)?.set(key, text);
    }
  }
  return context;
}

interface FieldDefinition {
  readonly name: string;
  readonly value: ValueFormat;
  readonly text: string;
}

/** Fields that say and accept the same in several records are defined once, under their key. */
function sharedFields(
  formats: ReadonlySet<ValueFormat>,
  context: SchemaContext,
): { names: SchemaContext['fieldNames']; definitions: readonly FieldDefinition[] } {
  // Keyed by key, text and schema together, so a field `speed` in seconds and one in degrees are
  // separate uses. Fields without a text are passed over and stay where they are.
  const uses = new Map<string, { key: string; value: ValueFormat; text: string; records: RecordFormat[] }>();
  for (const record of formats) {
    if (record.kind !== 'record') continue;
    for (const [key, { value }] of Object.entries(record.fields)) {
      const text = fieldText(record, key, context);
      if (text === undefined) continue;
      const same = JSON.stringify([key, text, formatJsonSchema(value, true, context)]);
      const use = uses.get(same);
      if (use) use.records.push(record);
      else uses.set(same, { key, value, text, records: [record] });
    }
  }

  const names = new Map<RecordFormat, Map<string, string>>();
  // Format and field definitions end up in one object, so the names of formats count as taken from
  // the start.
  const taken = new Set(context.names.values());
  const definitions = [...uses.values()]
    .filter(({ records }) => records.length > 1)
    .map(({ key, value, text, records }) => {
      let name = key;
      // If `speed` is taken, the next field of that key becomes `speed-2`, then `speed-3`.
      for (let number = 2; taken.has(name); number++) name = `${key}-${number}`;
      taken.add(name);
      // The name is stored for each record, because the same key can lead to `speed` in one record
      // and `speed-2` in another.
      for (const record of records) names.set(record, (names.get(record) ?? new Map<string, string>()).set(key, name));
      return { name, value, text };
    });
  return { names, definitions };
}
