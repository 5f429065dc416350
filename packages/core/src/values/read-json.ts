/**
 * Reads the text of a JSON file. More is refused than the standard parser refuses, since a save must give back what
 * the author wrote: a key written twice, a number that isn't finite, values nested too deep. Each refusal says where.
 */
import {
  firstMergeConflict,
  jsonKeyCount,
  jsonPosition,
  jsonSyntaxErrorOffset,
  jsonValueFacts,
  repeatedJsonKey,
  type SourcePosition,
} from '../base/json/json-faults.ts';
import { withoutByteOrderMark } from '../base/text/utf8.ts';
import { englishAuthorMessage, type CodedError } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';

/** How many records and lists may stand inside each other. */
export const MAX_JSON_DEPTH = 1000;

export class JsonReadError extends Error implements CodedError {
  override readonly name = 'JsonReadError';
  readonly authorMessage: AuthorMessage;
  /** Counted in the text without its byte order mark. A merge conflict has a line only. */
  readonly position?: { readonly line: number; readonly column?: number };
  /** The key that was written twice. */
  readonly key?: string;

  constructor(authorMessage: AuthorMessage, details: Pick<JsonReadError, 'position' | 'key'> = {}) {
    super(englishAuthorMessage(authorMessage));
    this.authorMessage = authorMessage;
    Object.assign(this, details);
  }
}

/** `file` names the file in what is said about it. */
export function parseJsonFile(text: string, file: string): unknown {
  const steps = parseJsonFileSteps(text, file);
  let step = steps.next();
  while (!step.done) step = steps.next();
  return step.value;
}

/** The same in three pieces of work, for who has other things to do between them. */
export function* parseJsonFileSteps(text: string, file: string): Generator<undefined, unknown> {
  const source = withoutByteOrderMark(text);
  const value = parsedJson(source, file);
  yield;
  const { members, depth, notFinite } = jsonValueFacts(value);
  if (depth > MAX_JSON_DEPTH)
    throw new JsonReadError({ code: 'json.too-deep', values: { file, levels: MAX_JSON_DEPTH } });
  if (notFinite) throw new JsonReadError({ code: 'json.not-finite', values: { file, at: notFinite } });
  yield;
  const repeated = jsonKeyCount(source) > members ? repeatedJsonKey(source) : undefined;
  if (repeated) {
    const { path, key, offset } = repeated;
    const position = jsonPosition(source, offset);
    throw new JsonReadError({ code: 'json.key-twice', values: { file, at: path } }, { position, key });
  }
  return value;
}

function parsedJson(text: string, file: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    const conflict = firstMergeConflict(text);
    if (conflict !== undefined) {
      const { line } = jsonPosition(text, conflict);
      throw new JsonReadError({ code: 'json.merge-conflict', values: { file, line } }, { position: { line } });
    }
    const position: SourcePosition = jsonPosition(text, jsonSyntaxErrorOffset(text));
    throw new JsonReadError({ code: 'json.syntax', values: { file, ...position } }, { position });
  }
}
