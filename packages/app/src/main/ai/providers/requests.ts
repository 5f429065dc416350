/** What all requests to services with models share: they may take minutes, and are asked again after a passing refusal. */
import { setTimeout as pause } from 'node:timers/promises';
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { detailOf, Refusal, type RefusalFacts } from './failures.ts';

type Dispatcher = NonNullable<RequestInit['dispatcher']>;

let patient: Promise<Dispatcher> | undefined;

/**
 * Node.js gives up after five minutes without a byte. Models that think, draw or read long texts take longer. What it
 * takes is loaded with the first request: the application starts without it.
 */
export function patientDispatcher(): Promise<Dispatcher> {
  patient ??= import('undici').then(
    ({ Agent }) => new Agent({ headersTimeout: 0, bodyTimeout: 0 }) as unknown as Dispatcher,
  );
  return patient;
}

export async function patientFetch(address: string, options: RequestInit): Promise<Response> {
  return fetch(address, { dispatcher: await patientDispatcher(), ...options });
}

/** For services on the internet. Another host would get the key and the author's words, so nothing leads there. */
export async function cloudFetch(address: string, options: RequestInit): Promise<Response> {
  for (const value of Object.values(options.headers ?? {})) requireSendable(String(value));
  return patientFetch(address, { ...options, redirect: 'error' });
}

/** Copied where a site shows only the ends of a key, it has an ellipsis in it: no request can carry that. */
export function requireSendable(key: string): void {
  if (/[^\x20-\xFF]/.test(key)) throw new Refusal({ status: 401 });
}

export const jsonRequest = (body: unknown, headers: Readonly<Record<string, string>> = {}) => ({
  method: 'POST',
  headers: { 'content-type': 'application/json', ...headers },
  body: JSON.stringify(body),
});

/**
 * An answer whose status is good. The abort wins over everything that it caused.
 *
 * @param facts what else the answer's body says of a refusal
 */
export async function goodResponse(
  asked: Promise<Response>,
  signal: AbortSignal | undefined,
  facts: (status: number, body: unknown) => RefusalFacts = () => ({}),
): Promise<Response> {
  let response: Response;
  try {
    response = await asked;
  } catch (cause) {
    signal?.throwIfAborted();
    throw isAuthorError(cause) || cause instanceof Refusal ? cause : new Refusal({ cause });
  }
  if (response.ok) return response;
  const body = await readJson(response);
  signal?.throwIfAborted();
  const { status, headers } = response;
  throw new Refusal({ status, detail: detailOf(body), retryAfter: retryAfter(headers), ...facts(status, body) });
}

/** More than any service answers with, also when it draws or tells each token by itself. In bytes. */
export const LONGEST_ANSWER = 128 * 1024 * 1024;

/** Nothing for what isn't a record of JSON. An answer that doesn't end is left: the host would stand still over it. */
export async function readJson(response: Response): Promise<PlainRecord | undefined> {
  const decoder = new TextDecoder();
  let json = '';
  let length = 0;
  try {
    for await (const chunk of response.body ?? []) {
      length += chunk.length;
      if (length > LONGEST_ANSWER) return undefined;
      json += decoder.decode(chunk, { stream: true });
    }
    const body: unknown = JSON.parse(json + decoder.decode());
    return isRecord(body) ? body : undefined;
  } catch {
    return undefined;
  }
}

/** In seconds, or a date. */
export function retryAfter(headers: Headers | undefined): number | undefined {
  const value = headers?.get('retry-after');
  if (!value) return undefined;
  const seconds = Number(value);
  if (Number.isFinite(seconds)) return Math.max(0, seconds);
  const date = Date.parse(value);
  return Number.isNaN(date) ? undefined : Math.max(0, (date - Date.now()) / 1000);
}

const PASSING: readonly (number | undefined)[] = [429, 503, 529];
/** Seconds before the second and the third request, when the service names none. */
const PAUSES = [1, 4];
const LONGEST_PAUSE = 60;

/** Never for what is paid by the piece: a lost answer may have cost already. */
export interface Repeats {
  readonly signal: AbortSignal | undefined;
  /** Whether something has come that the author saw. */
  readonly hasBegun?: () => boolean;
}

/** Asks once more when the service refused for the moment, at most twice. */
export async function askedAgain<Answer>(ask: () => Promise<Answer>, { signal, hasBegun }: Repeats): Promise<Answer> {
  for (const usual of PAUSES) {
    try {
      return await ask();
    } catch (error) {
      signal?.throwIfAborted();
      if (!(error instanceof Refusal) || error.limitReached || !PASSING.includes(error.status)) throw error;
      const wait = error.retryAfter ?? usual;
      if (wait > LONGEST_PAUSE || hasBegun?.()) throw error;
      await pause(wait * 1000, undefined, signal && { signal }).catch(() => signal?.throwIfAborted());
    }
  }
  return ask();
}
