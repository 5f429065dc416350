/**
 * What the host and a worker say to each other. Each worker lists its work as functions, as `update-trial/work.ts`
 * does; host and worker then agree on requests and answers by type.
 */
import { AuthorError } from '@velmora/core/messages/author-message';

/** A worker's work by name: from a request to its answer. Both are plain records that a message can hold. */
export type WorkerWork<Work> = { readonly [Name in keyof Work]: (request: never) => unknown };

export type RequestOf<Work, Name extends keyof Work> = Work[Name] extends (request: infer Request) => unknown
  ? Request
  : never;

export type AnswerOf<Work, Name extends keyof Work> = Work[Name] extends (request: never) => infer Answer
  ? Answer
  : never;

export interface WorkerRequest {
  readonly id: number;
  readonly name: string;
  readonly request: unknown;
}

/** What a worker can't do itself, in the middle of its work: only the host has pages. */
export interface WorkerQuestion {
  readonly question: number;
  readonly name: string;
  readonly given: Uint8Array;
}

export type HostAnswer = { readonly question: number } & (
  | { readonly answer: Uint8Array }
  | { readonly failure: WorkerFailure }
);

/** The worker has loaded, asks something, or has done a request. */
export type WorkerReply =
  | 'ready'
  | WorkerQuestion
  | { readonly id: number; readonly answer: unknown }
  | { readonly id: number; readonly failure: WorkerFailure };

/** An error on its way. A message would keep its text, but neither its name nor what it carries. */
export interface WorkerFailure {
  readonly message: string;
  readonly stack: string | undefined;
  /** `name`, `authorMessage`, and whatever else the error was given, such as `letters`. */
  readonly carried: Readonly<Record<string, unknown>>;
}

export function failureOf(thrown: unknown): WorkerFailure {
  if (!(thrown instanceof Error)) return { message: String(thrown), stack: undefined, carried: {} };
  return {
    message: thrown.message,
    stack: thrown.stack,
    carried: Object.fromEntries([['name', thrown.name], ...Object.entries(thrown)]),
  };
}

export function errorOf({ message, stack, carried }: WorkerFailure): Error {
  const error = carried.name === 'AuthorError' ? new AuthorError(message) : new Error(message);
  return Object.assign(error, carried, { stack });
}

/** Bytes that fill their buffer can be handed over. Of others a message holds a copy. */
export function wholeBuffers(views: readonly Uint8Array[]): ArrayBuffer[] {
  const whole = views.filter(({ byteLength, buffer }) => byteLength === buffer.byteLength).map(({ buffer }) => buffer);
  return [...new Set(whole)].filter((buffer) => buffer instanceof ArrayBuffer);
}
