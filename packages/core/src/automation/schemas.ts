/** The schemas of requests and results: closed records. */
import type { JsonSchema } from '../values/json-schema.ts';

type Properties = Readonly<Record<string, JsonSchema>>;

export function requestSchema(properties: Properties, required: readonly string[] = []): JsonSchema {
  return { type: 'object', properties, required, additionalProperties: false };
}

/** A result that always has all these fields, but for the optional ones. */
export function resultSchema(
  description: string,
  properties: Properties,
  optional: readonly string[] = [],
): JsonSchema {
  return {
    $schema: 'http://json-schema.org/draft-07/schema#',
    description,
    ...requestSchema(
      properties,
      Object.keys(properties).filter((key) => !optional.includes(key)),
    ),
    definitions: {},
  };
}

export function textSchema(description: string): JsonSchema {
  return { type: 'string', description };
}
