/**
 * The sequence parameter sets of H.264: what a decoder must know before the first picture. Encoders leave out that their
 * pictures come in order, and players then hold pictures back; so each set is written anew with it.
 */

/** The parameter sets as MP4 files keep them, an avcC record, with each sequence parameter set rewritten. */
export function rewriteParameterSets(record: Uint8Array, rewrite: (unit: Uint8Array) => Uint8Array): Uint8Array {
  const parts = [record.subarray(0, HEADER)];
  const view = new DataView(record.buffer, record.byteOffset, record.byteLength);
  let at = HEADER;
  for (let left = (record[HEADER - 1] ?? 0) & 0x1f; left > 0; left -= 1) {
    const length = view.getUint16(at);
    const unit = escaped(rewrite(unescaped(record.subarray(at + 2, at + 2 + length))));
    parts.push(Uint8Array.of(unit.length >> 8, unit.length & 0xff), unit);
    at += 2 + length;
  }
  return Buffer.concat([...parts, record.subarray(at)]);
}

const HEADER = 6;

/** No three bytes in a unit may look like the beginning of another one: a 3 keeps them apart. */
function unescaped(unit: Uint8Array): Uint8Array {
  return unit.filter((byte, at) => !(byte === 3 && at >= 2 && unit[at - 1] === 0 && unit[at - 2] === 0));
}

function escaped(unit: Uint8Array): Uint8Array {
  const bytes: number[] = [];
  for (const byte of unit) {
    if (byte <= 3 && bytes.at(-1) === 0 && bytes.at(-2) === 0) bytes.push(3);
    bytes.push(byte);
  }
  return Uint8Array.from(bytes);
}

/** Profiles whose sets tell how colours are sampled. */
const WITH_CHROMA: ReadonlySet<number> = new Set([100, 110, 122, 244, 44, 83, 86, 118, 128, 138, 139, 134, 135]);

export interface SequenceParameterSet {
  /** How many pictures others are predicted from, at most. */
  readonly references: number;
  /** Where it says, in bits, whether video usability information follows. That stands at the end. */
  readonly vui: number;
}

/** @param unit without the bytes that keep its zeros apart */
export function readSequenceParameterSet(unit: Uint8Array): SequenceParameterSet {
  const reader = new H264BitReader(unit);
  reader.bits(8);
  const profile = reader.bits(8);
  reader.bits(16); // constraints and level
  reader.ue();
  if (WITH_CHROMA.has(profile)) skipChroma(reader);
  reader.ue();
  const orderType = reader.ue();
  if (orderType === 0) reader.ue();
  if (orderType === 1) {
    reader.bit();
    reader.se();
    reader.se();
    for (let left = reader.ue(); left > 0; left -= 1) reader.se();
  }
  const references = reader.ue();
  reader.bit();
  reader.ue();
  reader.ue();
  if (reader.bit() === 0) reader.bit();
  reader.bit();
  if (reader.bit() === 1) for (let side = 0; side < 4; side += 1) reader.ue();
  return { references, vui: reader.at };
}

function skipChroma(reader: H264BitReader): void {
  const format = reader.ue();
  if (format === 3) reader.bit();
  reader.ue();
  reader.ue();
  reader.bit();
  if (reader.bit() === 0) return;
  for (let list = 0; list < (format === 3 ? 12 : 8); list += 1) {
    if (reader.bit() === 1) skipScalingList(reader, list < 6 ? 16 : 64);
  }
}

function skipScalingList(reader: H264BitReader, length: number): void {
  let scale = 8;
  for (let entry = 0; entry < length; entry += 1) {
    const next = (scale + reader.se() + 256) % 256;
    if (next === 0) return;
    scale = next;
  }
}

/** Reads from the most significant bit on. */
class H264BitReader {
  readonly #bytes: Uint8Array;
  at = 0;

  constructor(bytes: Uint8Array) {
    this.#bytes = bytes;
  }

  bit(): number {
    const byte = this.#bytes[this.at >> 3];
    if (byte === undefined) throw new Error('The H.264 sequence parameter set ended early');
    const bit = (byte >> (7 - (this.at & 7))) & 1;
    this.at += 1;
    return bit;
  }

  bits(count: number): number {
    let value = 0;
    for (let left = count; left > 0; left -= 1) value = value * 2 + this.bit();
    return value;
  }

  /** An Exp-Golomb code. */
  ue(): number {
    let zeros = 0;
    while (this.bit() === 0) zeros += 1;
    return 2 ** zeros - 1 + this.bits(zeros);
  }

  se(): number {
    const code = this.ue();
    return code % 2 === 1 ? (code + 1) / 2 : -code / 2;
  }
}

// What is written

/** BT.709 with the transfer of sRGB, in full range: as pages draw, and as browsers encode it. */
export const MOVIE_COLORS = {
  primaries: 'bt709',
  transfer: 'iec61966-2-1',
  matrix: 'bt709',
  fullRange: true,
} as const;

/** The numbers that the standard has for them. */
const [BT709, SRGB] = [1, 13];

/** The set with its colours, and with the promise that pictures are shown in the order in which they are decoded. */
export function withOrderedPictures(unit: Uint8Array): Uint8Array {
  const { references, vui } = readSequenceParameterSet(unit);
  const bits: number[] = [];
  const reader = new H264BitReader(unit);
  while (reader.at < vui) bits.push(reader.bit());
  const write = (value: number, count: number) => {
    for (let left = count - 1; left >= 0; left -= 1) bits.push((value >> left) & 1);
  };
  const ue = (value: number) => {
    const length = 32 - Math.clz32(value + 1);
    write(0, length - 1);
    write(value + 1, length);
  };
  write(1, 1);
  write(0, 2); // neither an aspect ratio nor overscan
  write(1, 1);
  write(5, 3); // no certain source of the video
  write(3, 2); // full range, and the colours follow
  for (const number of [BT709, SRGB, BT709]) write(number, 8);
  write(0, 5); // nothing of chroma places, timing, buffers and picture structure
  write(1, 1);
  write(1, 1); // motion may lead out of the picture
  for (const value of [0, 0, LONGEST_MOTION, LONGEST_MOTION, 0, references]) ue(value);
  write(1, 1);
  while (bits.length % 8 !== 0) bits.push(0);
  return Uint8Array.from({ length: bits.length / 8 }, (_, at) => {
    return bits.slice(at * 8, at * 8 + 8).reduce((byte, bit) => byte * 2 + bit, 0);
  });
}

/** In powers of two, as the standard takes it when nothing is said. */
const LONGEST_MOTION = 16;
