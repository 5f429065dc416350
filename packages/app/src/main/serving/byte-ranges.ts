/** The part of a file that a `Range` header asks for: media elements seek with it. */

/** Both ends are part of the range. */
export interface ByteRange {
  readonly start: number;
  readonly end: number;
}

/** Nothing without a header: the whole file is meant. One range in bytes is understood, as browsers send it. */
export function parseByteRange(header: string | null, size: number): ByteRange | undefined {
  if (header === null) return undefined;
  if (!Number.isSafeInteger(size) || size < 0) throw new RangeError('Invalid file size');
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header.trim()) ?? [];
  const range = first === '' ? lastBytes(Number(last), size) : bytesFrom(Number(first), last, size);
  const { start, end } = range;
  if (!Number.isSafeInteger(start) || !Number.isSafeInteger(end) || start >= size || end < start) {
    throw new RangeError('Unsatisfiable byte range');
  }
  return { start, end: Math.min(end, size - 1) };
}

function lastBytes(count: number, size: number): ByteRange {
  return { start: Number.isSafeInteger(count) ? Math.max(0, size - count) : NaN, end: size - 1 };
}

function bytesFrom(start: number, last: string | undefined, size: number): ByteRange {
  return { start, end: last === '' ? size - 1 : Number(last) };
}
