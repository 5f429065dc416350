/** The schemas of requests and results: closed records. */
import type { JsonSchema } from '../values/json-schema.ts';

const DRAFT = 'http://json-schema.org/draft-07/schema#';

type Properties = Readonly<Record<string, JsonSchema>>;

export function requestSchema(properties: Properties, required: readonly string[] = []): JsonSchema {
  return { type: 'object', properties, required, additionalProperties: false };
}

/** A result that always has all these fields, but for the optional ones. */
export function resultSchema(
  description: string,
  properties: Properties,
  optional: readonly string[] = [],
  definitions: Properties = {},
): JsonSchema {
  return {
    $schema: DRAFT,
    description,
    ...requestSchema(
      properties,
      Object.keys(properties).filter((key) => !optional.includes(key)),
    ),
    definitions,
  };
}

export function textSchema(description: string): JsonSchema {
  return { type: 'string', description };
}

export function numberSchema(description: string): JsonSchema {
  return { type: 'number', description };
}

export function listSchema(description: string, items: JsonSchema): JsonSchema {
  return { type: 'array', description, items };
}

/** What stands under the name among the definitions of the whole schema. */
export function definedSchema(name: string): JsonSchema {
  return { $ref: `#/definitions/${name}` };
}

/** A result of one of several forms. */
export function unionSchema(
  description: string,
  forms: readonly {
    readonly description: string;
    readonly properties: Properties;
    readonly optional?: readonly string[];
  }[],
  definitions: Properties = {},
): JsonSchema {
  const records = forms.map((form) => ({
    description: form.description,
    ...requestSchema(
      form.properties,
      Object.keys(form.properties).filter((key) => !form.optional?.includes(key)),
    ),
  }));
  return { $schema: DRAFT, description, type: 'object', anyOf: records, definitions };
}
