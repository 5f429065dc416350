/**
 * Numbers and byte strings as people in a room send them: the encoding of the shared document's library. Its own reader
 * isn't used for what others send, because it trusts a length and reads on into the memory behind a frame.
 */
import { joinedBytes } from '@velmora/core/media/bytes';

export class WireReader {
  readonly #bytes: Uint8Array;
  #at = 0;

  constructor(bytes: Uint8Array) {
    this.#bytes = bytes;
  }

  get isAtEnd(): boolean {
    return this.#at === this.#bytes.length;
  }

  /** Seven bits in each byte, the lowest first; the high bit says that more follow. */
  number(): number {
    let value = 0;
    for (let factor = 1; ; factor *= 0x80) {
      const byte = this.#bytes[this.#at++];
      if (byte === undefined) throw new RangeError('the bytes end early');
      value += (byte & 0x7f) * factor;
      if (value > Number.MAX_SAFE_INTEGER) throw new RangeError('a number is too large');
      if (byte < 0x80) return value;
    }
  }

  /** A byte string after its length, in memory of its own. */
  bytes(): Uint8Array {
    const length = this.number();
    if (length > this.#bytes.length - this.#at) throw new RangeError('the bytes end early');
    this.#at += length;
    return copiedBytes(this.#bytes, this.#at - length, this.#at);
  }

  /** All that is left. */
  rest(): Uint8Array {
    const from = this.#at;
    this.#at = this.#bytes.length;
    return copiedBytes(this.#bytes, from);
  }
}

/** Numbers and byte strings, one after another, as `WireReader` reads them. */
export function wireBytes(parts: Iterable<number | Uint8Array>): Uint8Array {
  const pieces: Uint8Array[] = [];
  for (const part of parts) {
    if (typeof part === 'number') pieces.push(wireNumber(part));
    else pieces.push(wireNumber(part.length), part);
  }
  return joinedBytes(pieces);
}

/** A copy, also of a `Buffer`, whose own `slice` would share its memory. */
export function copiedBytes(bytes: Uint8Array, from = 0, to = bytes.length): Uint8Array {
  return new Uint8Array(bytes.subarray(from, to));
}

export function areSameBytes(a: Uint8Array, b: Uint8Array): boolean {
  return a.length === b.length && a.every((byte, index) => byte === b[index]);
}

function wireNumber(value: number): Uint8Array {
  const bytes: number[] = [];
  let left = value;
  for (; left >= 0x80; left = Math.floor(left / 0x80)) bytes.push((left % 0x80) | 0x80);
  return Uint8Array.from([...bytes, left]);
}
