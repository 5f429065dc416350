/** What each service of the stand-in is made of: what it is asked, what it answers, and what it refuses. */
import type { IncomingMessage } from 'node:http';

export type JsonRecord = Readonly<Record<string, unknown>>;

export interface Asked {
  readonly service: string;
  readonly method: string;
  /** Below the service's own, with the query. */
  readonly path: string;
  readonly headers: IncomingMessage['headers'];
  /** What the request's JSON says. An empty record when there is none. */
  readonly body: JsonRecord;
  /** As it came: forms with files are no JSON. */
  readonly bytes: Uint8Array;
  /** Settles when the connection has closed before the answer was whole. */
  readonly left: Promise<void>;
}

/** The connection breaks here. */
export const RESET = Symbol('reset');

/** Text is sent in a piece of its own, a promise is waited for. */
export type Step = string | Uint8Array | Promise<unknown> | typeof RESET;

export interface Answer {
  /** Only to requests whose path begins so. */
  readonly to?: string;
  readonly status?: number;
  readonly headers?: Readonly<Record<string, string>>;
  /** Steps, a text, or what becomes JSON. */
  readonly body: readonly Step[] | string | JsonRecord;
}

export interface Maker {
  /** The key that it takes. None for a program on the author's computer. */
  readonly key?: string;
  /** What it says to a request that it doesn't take. */
  readonly refusal: (asked: Asked) => Answer | null;
  /** What it says when the test has no answer in store. */
  readonly usual?: (asked: Asked) => Answer | null;
}

/** Server-sent events, as services stream them. */
export const events = (list: readonly JsonRecord[], end = '\n'): string =>
  list.map((event) => `event: ${String(event.type)}${end}data: ${JSON.stringify(event)}${end}${end}`).join('');

/** The first key of a record that isn't among the known ones. */
export const unknownKey = (record: JsonRecord, known: readonly string[]): string | undefined =>
  Object.keys(record).find((key) => !known.includes(key));

/** The members of a list that are records. */
export const recordsOf = (value: unknown): readonly JsonRecord[] =>
  Array.isArray(value) ? value.filter((each): each is JsonRecord => typeof each === 'object' && each !== null) : [];

/** A text as it comes in two pieces. */
export const halves = (text: string): readonly string[] => {
  const middle = Math.ceil(text.length / 2);
  return [text.slice(0, middle), text.slice(middle)].filter(Boolean);
};
