/**
 * Request envelopes: one JSON object a line, by which programs ask the running application for something. The one who
 * asks checks them by the same rules as the one who answers.
 */
import { isPlainRecord } from '../base/data/plain-data.ts';
import { RequestRefusedError } from '../messages/request-errors.ts';
import type { IsAbsolutePath } from './field-checks.ts';

/** The most bytes of one line. Reading a longer one would hold up the application; larger files are named by path. */
export const ENVELOPE_MAX_BYTES = 32 << 20;

export interface RequestEnvelope {
  readonly id: string | number;
  readonly method: string;
  readonly params?: unknown;
  /** The folder of the open presentation that is meant. */
  readonly presentation?: string;
}

/** Why a request failed, with whatever helps to go on. */
export interface WireError {
  readonly code: string;
  readonly message: string;
  readonly [detail: string]: unknown;
}

export type RequestOutcome = { readonly result: unknown } | { readonly error: WireError };

export type RequestAnswer = { readonly id: string | number } & RequestOutcome;

const KEYS = ['id', 'method', 'params', 'presentation'];

export function requestEnvelope(value: unknown, isAbsolute: IsAbsolutePath): RequestEnvelope {
  if (!isPlainRecord(value)) throw new RequestRefusedError('A request envelope must be a JSON object.');
  const extra = Object.keys(value).find((key) => !KEYS.includes(key));
  if (extra !== undefined) throw new RequestRefusedError(`"${extra}" isn’t a key of a request envelope.`);
  const { id, method, params, presentation } = value;
  if (!isId(id)) {
    throw new RequestRefusedError('The envelope’s "id" must be a string that isn’t empty, or an integer.');
  }
  if (typeof method !== 'string' || method === '') {
    throw new RequestRefusedError('The envelope’s "method" must be a method’s name.');
  }
  if (!Object.hasOwn(value, 'presentation')) return { id, method, ...given(value, params) };
  if (typeof presentation !== 'string' || presentation.includes('\0') || !isAbsolute(presentation)) {
    throw new RequestRefusedError('The envelope’s "presentation" must be an absolute path.');
  }
  return { id, method, ...given(value, params), presentation };
}

/** Under which id a line is answered that may be no envelope. */
export function answeredId(value: unknown): string | number {
  const id = isPlainRecord(value) ? value.id : undefined;
  return typeof id === 'string' || typeof id === 'number' ? id : 0;
}

const isId = (id: unknown): id is string | number => (typeof id === 'string' ? id !== '' : Number.isSafeInteger(id));

const given = (envelope: object, params: unknown) => (Object.hasOwn(envelope, 'params') ? { params } : {});
