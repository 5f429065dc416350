/**
 * How requests fail: each kind of failure has a code by which the one who asked can tell what to do. The sentences are
 * English and meant for those who write programs; what authors read comes as a message.
 */
import { authored, AuthorError, isAuthorError } from './author-message.ts';
import type { AuthorMessage } from './message-record.ts';
import { PresentationOperationRefusedError } from './refused-operation.ts';

export type RequestErrorCode =
  | 'validation-failed'
  | 'unknown-target'
  | 'busy'
  | 'conflict'
  | 'unavailable'
  | 'stalled'
  | 'refused'
  | 'internal';

/** A request to an open presentation that couldn't be met. */
export class PresentationRuntimeError extends Error {
  readonly code: RequestErrorCode;

  constructor(code: RequestErrorCode, message: string, options?: ErrorOptions) {
    super(message, options);
    this.name = 'PresentationRuntimeError';
    this.code = code;
  }
}

/** The request itself is wrong: a key that isn't known, a value of the wrong kind. */
export class RequestRefusedError extends Error {
  readonly code = 'refused';

  constructor(message: string) {
    super(message);
    this.name = 'RequestRefusedError';
  }
}

/** A failure of a window rather than of its presentation. */
export class WindowRuntimeError extends Error {
  readonly code: string;

  constructor(code: string, message: string) {
    super(message);
    this.name = 'WindowRuntimeError';
    this.code = code;
  }
}

/** Something that programs asked for and that can't be done, with what helps them to go on. */
export class AgentError extends Error {
  readonly code: string;
  readonly details: Readonly<Record<string, unknown>>;

  constructor(code: string, message: string, details: Readonly<Record<string, unknown>> = {}) {
    super(message);
    this.name = 'AgentError';
    this.code = code;
    this.details = details;
  }
}

/** A service, or a program beside this one, couldn't answer now. Its author reads the sentence and may try again. */
export class ProviderError extends AuthorError {
  readonly code = 'unavailable';
}

/** The failure of an operation, by its code. What nobody expected keeps its cause for the log. */
export function operationError(thrown: unknown): PresentationRuntimeError {
  if (thrown instanceof PresentationRuntimeError) return thrown;
  const failed = (code: RequestErrorCode, message: string) =>
    told(new PresentationRuntimeError(code, message, { cause: thrown }), thrown);
  if (thrown instanceof PresentationOperationRefusedError) return failed('validation-failed', thrown.message);
  if (thrown instanceof RangeError && /^Unknown\s/.test(thrown.message))
    return failed('unknown-target', thrown.message);
  if (thrown instanceof TypeError || thrown instanceof RangeError || isAuthorError(thrown)) {
    return failed('validation-failed', thrown.message);
  }
  return failed('internal', 'Presentation operation failed unexpectedly');
}

/** The message for authors goes along, where there is one. */
function told(error: PresentationRuntimeError, thrown: unknown): PresentationRuntimeError {
  const { authorMessage } = thrown instanceof Error ? (thrown as { authorMessage?: AuthorMessage }) : {};
  if (!authorMessage) return error;
  return isAuthorError(thrown)
    ? Object.assign(authored(error), { authorMessage })
    : Object.assign(error, { authorMessage });
}
