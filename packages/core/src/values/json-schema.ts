/**
 * Value formats as JSON Schema (draft-07), for editors and other programs that check our files.
 *
 * Without descriptions the schema of a format is also its fingerprint: two formats that accept the same values have
 * schemas that are the same text.
 */
import { openBound } from '../messages/expected-value.ts';
import {
  formatKeys,
  formatRequiredKeys,
  unitWords,
  type DependentParts,
  type ListFormat,
  type MapFormat,
  type NamedKeys,
  type NumberDomain,
  type RecordFormat,
  type ValueFormat,
} from './formats.ts';
import { describedAs, fieldDescription } from './schema-descriptions.ts';

export type JsonSchema = Readonly<Record<string, unknown>>;

/**
 * The outer key is the record object itself, so fields of the same name in two records have
 * separate entries.
 */
type FieldTexts = ReadonlyMap<RecordFormat, ReadonlyMap<string, string>>;

/** What the schemas of one document share. */
export interface SchemaContext {
  /** Formats that are defined once and referred to by name. */
  readonly names: ReadonlyMap<ValueFormat, string>;
  /** Fields that several records have are defined once, too. */
  readonly fieldNames: FieldTexts;
  /** Texts of formats and fields that don't hold one themselves. */
  readonly texts: ReadonlyMap<ValueFormat, string>;
  readonly fieldTexts: FieldTexts;
}

export const NO_CONTEXT: SchemaContext = {
  names: new Map(),
  fieldNames: new Map(),
  texts: new Map(),
  fieldTexts: new Map(),
};

/** The schema of one format. `defining` is the format whose definition is being written, which can't refer to itself. */
export function formatJsonSchema(
  format: ValueFormat,
  described = false,
  context: SchemaContext = NO_CONTEXT,
  defining?: ValueFormat,
): JsonSchema {
  const name = format === defining ? undefined : context.names.get(format);
  const text = described ? textOf(format, context) : undefined;
  // Draft-07 validators ignore what stands beside a $ref, so the description tells readers
  // something and doesn't change which values are accepted.
  if (name !== undefined) return { $ref: `#/definitions/${name}`, ...(text && { description: text }) };

  const schemaOf = (each: ValueFormat) => formatJsonSchema(each, described, context, defining);
  switch (format.kind) {
    case 'number':
      return numberSchema(format.domain);
    case 'words':
      return format.words.length === 1 ? { const: format.words[0] } : { enum: format.words };
    case 'text':
      // Only the source of the expression is written: JSON Schema has no place for its flags.
      return {
        type: 'string',
        ...(format.pattern && { pattern: format.pattern.source }),
        ...(format.describe && { description: describedAs(format.describe) }),
      };
    case 'record':
      return { ...(text && { description: text }), ...recordSchema(format, described, context, schemaOf) };
    case 'list':
      return listJsonSchema(format, schemaOf);
    case 'one-of': {
      // Several keys may lead to the same record object: { a: R, b: S, c: R } gives two schemas, R
      // and S.
      const records = [...new Set(Object.values(format.records))];
      return { ...(text && { description: text }), anyOf: records.map(schemaOf) };
    }
    case 'any-of':
      return { anyOf: format.of.map(schemaOf) };
    case 'map':
      return mapSchema(format, schemaOf);
    case 'json':
      return { type: format.type };
    default:
      // The name of a kind that lands here is written as the type, so it must also be a type name
      // of JSON Schema.
      return { type: format.kind };
  }
}

/**
 * A format's own text wins over one from the context. The last case matters for references: a
 * named text format isn't written out where it is used, so its description has to come from here.
 */
function textOf(format: ValueFormat, { texts }: SchemaContext): string | undefined {
  if ('about' in format && format.about) return format.about.text;
  return texts.get(format) ?? (format.kind === 'text' && format.describe ? describedAs(format.describe) : undefined);
}

function numberSchema({ minimum, maximum, exact, integer, values, unit }: NumberDomain): JsonSchema {
  const above = minimum === undefined ? undefined : openBound(minimum, 'least', exact);
  const below = maximum === undefined ? undefined : openBound(maximum, 'most', exact);
  const words = unitWords(unit);
  // A missing or infinite bound is left out, as JSON can't hold Infinity. The tests ask for
  // undefined and finiteness, not for truth, so a bound of 0 stays: minimum 0 without an open
  // bound gives { minimum: 0 }. The unit's words are written even when no descriptions were asked
  // for.
  return {
    type: integer ? 'integer' : 'number',
    ...(above !== undefined ? { exclusiveMinimum: above } : Number.isFinite(minimum) && { minimum }),
    ...(below !== undefined ? { exclusiveMaximum: below } : Number.isFinite(maximum) && { maximum }),
    ...(values && { enum: values }),
    ...(words && { description: words }),
  };
}

function recordSchema(
  format: RecordFormat,
  described: boolean,
  context: SchemaContext,
  schemaOf: (format: ValueFormat) => JsonSchema,
): JsonSchema {
  const { named, gives } = format;
  const fields = Object.entries(format.fields);
  const required = formatRequiredKeys(format);
  // In draft-07 an entry takes effect only while its key is present, so an optional field can ask
  // for others without making them required everywhere.
  const dependencies = fields.flatMap(([key, { requires }]) => (requires ? [[key, requires]] : []));
  const properties = fields.map(([key, { value }]) => {
    const name = described ? context.fieldNames.get(format)?.get(key) : undefined;
    if (name !== undefined) return [key, { $ref: `#/definitions/${name}` }];
    const text = described ? fieldText(format, key, context) : undefined;
    return [key, text === undefined ? schemaOf(value) : describedSchema(value, text, context)];
  });
  // Without named keys additionalProperties comes out as false, which refuses keys that aren't
  // listed.
  return {
    type: 'object',
    properties: Object.fromEntries(properties),
    ...(required.length > 0 && { required }),
    ...(dependencies.length > 0 && { dependencies: Object.fromEntries(dependencies) }),
    ...(named && { propertyNames: allowedKeys(formatKeys(format), named) }),
    additionalProperties:
      described && named?.about
        ? describedSchema(named.value, named.about.text, context)
        : named !== undefined && schemaOf(named.value),
    ...(gives && { allOf: partsJsonSchema(gives, schemaOf) }),
  };
}

/**
 * The listed fields are tested against propertyNames too, so they must be allowed beside the
 * pattern. A field a and the pattern ^x give anyOf with the enum [a] and that pattern; with the
 * pattern alone, a would be refused.
 */
function allowedKeys(keys: readonly string[], { key }: NamedKeys): JsonSchema {
  const named = { pattern: key.source };
  return keys.length > 0 ? { anyOf: [{ enum: keys }, named] } : named;
}

export function fieldText(record: RecordFormat, key: string, { fieldTexts }: SchemaContext): string | undefined {
  return record.fields[key]?.about?.text ?? fieldTexts.get(record)?.get(key);
}

/** The schema of a field's value, with what is told about the field. */
export function describedSchema(value: ValueFormat, text: string, context: SchemaContext): JsonSchema {
  // The value's own description is handed on to fieldDescription, since the new description
  // replaces it in the result.
  const schema = formatJsonSchema(value, true, context);
  return { ...schema, description: fieldDescription(text, value, schema.description as string | undefined) };
}

/** One rule for each part: it must be absent while its condition holds, and present otherwise. */
function partsJsonSchema({ key, parts }: DependentParts, schemaOf: (format: ValueFormat) => JsonSchema): JsonSchema[] {
  return Object.entries(parts).map(([part, { holds, lacks }]) => {
    const held = Object.entries(holds);
    // An absent key passes a check by properties, so a key that has to be there for the condition
    // to hold is listed as required as well.
    const required = held.filter(([, { required }]) => required).map(([each]) => each);
    const properties = {
      ...Object.fromEntries(held.map(([each, { value }]) => [each, schemaOf(value)])),
      ...Object.fromEntries(lacks.map((each) => [each, false])),
    };
    // Say mode must be present and fit, size must be absent, key is frame and the part is width.
    // With mode and no size, frame.width is refused; once size is added, the else branch demands
    // frame.width. Neither branch demands frame itself.
    return {
      if: { properties, ...(required.length > 0 && { required }) },
      // oxlint-disable-next-line unicorn/no-thenable -- the schema's own word
      then: { properties: { [key]: { type: 'object', properties: { [part]: false } } } },
      else: { properties: { [key]: { type: 'object', properties: { [part]: true }, required: [part] } } },
    };
  });
}

function listJsonSchema(
  { item, minimum = 0, maximum = Infinity, unique, fixed }: ListFormat,
  schemaOf: (format: ValueFormat) => JsonSchema,
): JsonSchema {
  if (fixed && minimum !== maximum) throw new Error('A list of fixed entries has one length');
  // An array of items is matched place by place: length 3 with 0 fixed at index 1 gives the item's
  // schema, { const: 0 }, and the item's schema again. Testing with "in" lets a fixed 0 or null
  // count.
  const items = fixed
    ? Array.from({ length: maximum }, (_, index) => (index in fixed ? { const: fixed[index] } : schemaOf(item)))
    : schemaOf(item);
  // A minimum of 0 says nothing and is left out; a maximum of 0 is written, as it allows only the
  // empty list.
  return {
    type: 'array',
    items,
    ...(minimum > 0 && { minItems: minimum }),
    ...(maximum < Infinity && { maxItems: maximum }),
    ...(unique && { uniqueItems: true }),
  };
}

function mapSchema({ key, describe, value, minimum }: MapFormat, schemaOf: (format: ValueFormat) => JsonSchema) {
  return {
    type: 'object',
    propertyNames: { pattern: key.source, description: describedAs(describe) },
    ...(minimum && { minProperties: minimum.count }),
    additionalProperties: schemaOf(value),
  };
}
