/**
 * Requests as the command-line tool and its MCP server take them: what the method takes, and for methods of a presentation
 * also which one is meant. They are checked before anything connects.
 */
import type { JsonSchema } from '../values/json-schema.ts';
import { toolNameOf } from './agent-method.ts';
import { type IsAbsolutePath, readAbsolutePath, readRecord } from './field-checks.ts';
import { checkedParams, METHODS, type MethodName } from './method-table.ts';
import { textSchema } from './schemas.ts';

export interface ToolRequest {
  readonly method: MethodName;
  readonly params: unknown;
  /** The folder of the open presentation that is meant. */
  readonly presentation?: string;
}

export function toolRequest(method: MethodName, request: unknown, isAbsolute: IsAbsolutePath): ToolRequest {
  const at = toolNameOf(method);
  if (METHODS[method].kind === 'application') return { method, params: checkedParams(method, request, isAbsolute) };
  const { presentation, ...own } = readRecord(request, at, 'takes a JSON object.');
  const params = checkedParams(method, own, isAbsolute);
  if (presentation === undefined) return { method, params };
  const words = 'must be the absolute path of an open presentation’s folder.';
  return { method, params, presentation: readAbsolutePath(presentation, `${at}.presentation`, isAbsolute, words) };
}

/** Whether an answer says which presentation was changed, where the request didn't say which one it meant. */
export function namesChanged(method: MethodName): boolean {
  const { kind, hints } = METHODS[method];
  return kind === 'presentation' && !hints.readOnlyHint;
}

export function toolResultSchema(method: MethodName): JsonSchema | undefined {
  const { resultSchema } = METHODS[method];
  if (!resultSchema || !namesChanged(method)) return resultSchema;
  const presentation = textSchema('The folder of the presentation that was meant, where the request named none.');
  const naming = (record: JsonSchema): JsonSchema => ({
    ...record,
    properties: { ...(record.properties as object), presentation },
  });
  const forms = resultSchema.anyOf as readonly JsonSchema[] | undefined;
  return forms ? { ...resultSchema, anyOf: forms.map(naming) } : naming(resultSchema);
}

export function toolRequestSchema(method: MethodName): JsonSchema {
  const { kind, inputSchema } = METHODS[method];
  if (kind === 'application') return inputSchema;
  const presentation = textSchema(
    'The folder of the open presentation that is meant, as an absolute path. Left out, it is the one in front, or the ' +
      'only one that is open.',
  );
  return { ...inputSchema, properties: { ...(inputSchema.properties as object), presentation } };
}
