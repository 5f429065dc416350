/**
 * What host and page say to each other over a page's socket. Each message is one short list in MessagePack, which
 * keeps bytes as bytes and leaves absent fields absent. Free of Node.js: both sides read and write with it.
 */
import { decode, encode, Encoder, ExtensionCodec } from '@msgpack/msgpack';

export const MESSAGE = { call: 0, answer: 1, failure: 2, notice: 3 } as const;

export type SocketMessage =
  | readonly [kind: typeof MESSAGE.call, id: number, channel: string, words: readonly unknown[]]
  | readonly [kind: typeof MESSAGE.answer, id: number, result: unknown]
  | readonly [kind: typeof MESSAGE.failure, id: number, error: SentError]
  | readonly [kind: typeof MESSAGE.notice, channel: string, words: readonly unknown[]];

/** An error on its way: its sentence and the plain data that stands on it, such as a code with its values. */
export interface SentError {
  readonly name: string;
  readonly message: string;
  readonly data?: Readonly<Record<string, unknown>>;
}

/** Deep enough for whatever an author nests; only data that contains itself is deeper. */
const DEEPEST = 1000;

/** @throws when the message holds what isn't plain data, a `Map`, a `Set` or a `Float32Array` */
export function packMessage(message: SocketMessage): Uint8Array<ArrayBuffer> {
  packer ??= new Encoder(optionsAround(0));
  const packed = packer.encode(message);
  if (packed.length > MOST_ROOM) packer = undefined;
  return packed;
}

/** Goes on with the room that messages before have needed: making that anew takes longer than packing. */
let packer: Encoder<Around> | undefined;

/** Bytes that may stay reserved for messages to come. */
const MOST_ROOM = 2 ** 24;

/** @throws when the bytes are no message of ours */
export function unpackMessage(bytes: Uint8Array | ArrayBuffer): SocketMessage {
  return unpackValue(bytes) as SocketMessage;
}

/** How many special values stand around the one that is packed now. */
type Around = number;

/** Each special value is packed apart and then copied into the one around it, so their nesting is bounded. */
const DEEPEST_SPECIAL = 100;

/** What the format has no place for. Anybody's files and clipboard may hold a key that it refuses. */
const specialValues = new ExtensionCodec<Around>();

addSpecialValue(
  0,
  (value) => (Object.hasOwn(value, '__proto__') ? definedEntries(value) : undefined),
  Object.fromEntries,
);
addSpecialValue(
  1,
  (value) => (value instanceof Map ? [...value] : undefined),
  (entries) => new Map(entries),
);
addSpecialValue(
  2,
  (value) => (value instanceof Set ? [...value] : undefined),
  (members) => new Set(members),
);

// Both sides run on one computer, so each reads the numbers as the other has them.
specialValues.register({
  type: 3,
  encode: (value) =>
    value instanceof Float32Array ? new Uint8Array(value.buffer, value.byteOffset, value.byteLength) : null,
  decode: (bytes) => new Float32Array(bytes.slice().buffer),
});

function addSpecialValue<Part>(
  type: number,
  partsOf: (value: object) => readonly Part[] | undefined,
  restore: (parts: readonly Part[]) => unknown,
): void {
  specialValues.register({
    type,
    encode: (value, around) => {
      const parts = partsOf(value as object);
      return parts ? packValue(parts, around + 1) : null;
    },
    decode: (bytes) => restore(unpackValue(bytes) as Part[]),
  });
}

function definedEntries(value: object): [string, unknown][] {
  return Object.entries(value).filter(([, each]) => each !== undefined);
}

function packValue(value: unknown, around: Around): Uint8Array<ArrayBuffer> {
  if (around > DEEPEST_SPECIAL) throw new Error('The message is nested too deeply.');
  return encode(value, optionsAround(around));
}

const optionsAround = (context: Around) => ({
  ignoreUndefined: true,
  maxDepth: DEEPEST,
  extensionCodec: specialValues,
  context,
});

function unpackValue(bytes: Uint8Array | ArrayBuffer): unknown {
  return decode(bytes, { extensionCodec: specialValues, context: 0 });
}

export function sentError(error: unknown): SentError {
  if (!(error instanceof Error)) return { name: 'Error', message: String(error) };
  const data = Object.fromEntries(Object.entries(error).filter(([, value]) => isPlain(value)));
  const sent = { name: error.name, message: error.message };
  return Object.keys(data).length > 0 ? { ...sent, data } : sent;
}

export function receivedError({ name, message, data = {} }: SentError): Error {
  const error = new Error(message);
  Object.defineProperty(error, 'name', { value: name, configurable: true, writable: true });
  for (const [key, value] of Object.entries(data)) {
    Object.defineProperty(error, key, { value, configurable: true, enumerable: true, writable: true });
  }
  return error;
}

function isPlain(value: unknown): boolean {
  if (value === null || ['string', 'number', 'boolean'].includes(typeof value)) return true;
  if (Array.isArray(value)) return value.every(isPlain);
  if (typeof value !== 'object') return false;
  const prototype = Object.getPrototypeOf(value);
  return (prototype === Object.prototype || prototype === null) && Object.values(value).every(isPlain);
}
