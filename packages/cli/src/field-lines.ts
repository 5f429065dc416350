/** The fields of a request as help lists them, made from the schema by which requests are described everywhere. */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { JsonSchema } from '@velmora/core/values/json-schema';

/**
 * Turns a JSON Schema into indented help lines in two steps. The schema is first reduced to field
 * descriptions, where a field that holds records carries their fields in turn, and these are then
 * printed level by level. Both steps recurse, so the schema must be finite and written out in
 * place: references are not followed. Parts of an unexpected form are mostly treated as absent
 * instead of raising an error.
 */
export interface FieldDescription {
  readonly name: string;
  /** What JSON calls its values, with "|" between several kinds. */
  readonly type: string;
  /** All that it may be, when the schema lists them. */
  readonly values?: readonly unknown[];
  readonly required: boolean;
  readonly description?: string;
  /** The records that it holds. */
  readonly shapes: readonly FieldShape[];
}

interface FieldShape {
  readonly description?: string;
  readonly fields: readonly FieldDescription[];
}

export function schemaFields(schema: JsonSchema): readonly FieldDescription[] {
  const required = listOf(schema.required);
  const properties = isRecord(schema.properties) ? schema.properties : {};
  return Object.entries(properties).map(([name, value]) => {
    const property = isRecord(value) ? value : {};
    const values = valuesOf(property);
    return {
      name,
      type: typeText(property),
      ...(values && { values }),
      required: required.includes(name),
      ...described(property),
      shapes: shapesOf(property, false),
    };
  });
}

const NESTED = 4;

/**
 * Each level adds four spaces: fields at indent 2 have their descriptions and inner fields at 6.
 */
export function fieldLines(fields: readonly FieldDescription[], indent: number): string[] {
  const [outer, inner] = [' '.repeat(indent), ' '.repeat(indent + NESTED)];
  return fields.flatMap(({ name, type, values, required, description, shapes }) => {
    const allowed = values ? `, one of ${values.map((each) => JSON.stringify(each)).join(', ')}` : '';
    return [
      `${outer}${name}  ${type}${required ? ', required' : ''}${allowed}`,
      ...(description === undefined ? [] : [inner + description]),
      ...shapes.flatMap((shape, index) => {
        // A single shape needs no lead word. With several, the first reads "Either:" and the
        // others "Or:", followed by their description if they have one.
        const words = [shapes.length > 1 ? (index === 0 ? 'Either:' : 'Or:') : undefined, shape.description];
        const heading = words.filter((each) => each !== undefined).join(' ');
        return [...(heading === '' ? [] : [inner + heading]), ...fieldLines(shape.fields, indent + NESTED)];
      }),
    ];
  });
}

function typeText(schema: PlainRecord): string {
  const { anyOf, items, type } = schema;
  // The values "small", "large" and null give string, string and null, which shorten to
  // "string|null".
  if (Array.isArray(schema.enum)) return distinct(schema.enum.map((each) => (each === null ? 'null' : typeof each)));
  // Splitting first lets alternatives overlap: "string|null" beside "string" stays "string|null".
  if (Array.isArray(anyOf)) return distinct(records(anyOf).flatMap((each) => typeText(each).split('|')));
  if (type === 'array' && isRecord(items)) return `${typeText(items)}[]`;
  if (Array.isArray(type)) return type.join('|');
  if (typeof type === 'string') return type;
  return schema.properties === undefined ? 'any' : 'object';
}

function valuesOf(schema: PlainRecord): readonly unknown[] | undefined {
  if (Array.isArray(schema.enum)) return schema.enum;
  if (!Array.isArray(schema.anyOf)) return undefined;
  const members = records(schema.anyOf).map(valuesOf);
  // One alternative without a list leaves the field open, so a partial list would mislead and none
  // is given.
  return members.every((each) => each !== undefined) ? members.flat() : undefined;
}

/**
 * Looks through arrays and alternatives for the records inside. A record that is the field's own
 * value leaves out its description, because the field already shows it; nested ones keep theirs.
 */
function shapesOf(schema: PlainRecord, isNested: boolean): readonly FieldShape[] {
  if (isRecord(schema.properties)) return [{ ...(isNested && described(schema)), fields: schemaFields(schema) }];
  if (isRecord(schema.items)) return shapesOf(schema.items, true);
  return Array.isArray(schema.anyOf) ? records(schema.anyOf).flatMap((each) => shapesOf(each, true)) : [];
}

const described = ({ description }: PlainRecord) => (typeof description === 'string' ? { description } : {});
const distinct = (words: readonly string[]) => [...new Set(words)].join('|');
const listOf = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);
const records = (values: readonly unknown[]) => values.filter(isRecord);
