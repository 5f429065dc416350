/**
 * What there is to say about one method by which programs work with the application. The application, the command-line
 * tool, its MCP server and the chat all read it here, so none of them can tell something else than the others.
 */
import type { JsonSchema } from '../values/json-schema.ts';
import type { IsAbsolutePath } from './field-checks.ts';

export interface AgentMethod<Params = unknown> {
  /** Those of a presentation work on one that is open in a window. */
  readonly kind: 'application' | 'presentation';
  /** Its work goes to a service outside, which an organization may forbid. */
  readonly ai?: true;
  /** What it takes of the allowance that an author gives the chat. */
  readonly cost?: 'credits' | 'images';
  readonly title: string;
  /** For agents, who read nothing else before they call it. */
  readonly description: string;
  readonly hints: ToolHints;
  /** Never with `anyOf`, `oneOf` or `allOf` at its top: providers of models refuse every tool of a request then. */
  readonly inputSchema: JsonSchema;
  readonly resultSchema?: JsonSchema;
  /** The field of the result that holds a picture, as `mimeType` and `data` in base64. */
  readonly pictureField?: string;
  /** What help says of the running application, where it isn't simply needed. */
  readonly appNote?: string;
  /** The tool waits for its answer however long that takes. */
  readonly unhurried?: true;
  /** What may have become of a request whose answer never came, where more is known than of any other. */
  readonly afterLostAnswer?: string;
  /** Gives what passes it again, or a refusal that names the field. */
  readonly check: (params: unknown, place: RequestPlace) => Params;
}

export interface RequestPlace {
  /** The method as its fields are named: `slides_render`. */
  readonly at: string;
  readonly isAbsolute: IsAbsolutePath;
}

/** What programs may expect of a tool before they call it. */
export interface ToolHints {
  readonly readOnlyHint: boolean;
  readonly destructiveHint: boolean;
  readonly idempotentHint: boolean;
  readonly openWorldHint: boolean;
}

export function toolHints(writes: boolean, destructive: boolean, idempotent: boolean, openWorld: boolean): ToolHints {
  return {
    readOnlyHint: !writes,
    destructiveHint: destructive,
    idempotentHint: idempotent,
    openWorldHint: openWorld,
  };
}

/** The method's name as a tool: `slides.measure3D` is `slides_measure_3d`. */
export function toolNameOf(method: string): string {
  return method
    .replaceAll('.', '_')
    .replaceAll(/(?<=[a-z])(?=[A-Z\d])/g, '_')
    .toLowerCase();
}
