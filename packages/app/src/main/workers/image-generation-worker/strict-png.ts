/**
 * Reads a PNG as the standard has it, or not at all. Browsers show half a picture without a word; nobody should find out
 * on the day of the talk.
 */
import { crc32, inflateSync } from 'node:zlib';
import { latin1, viewOf } from '@velmora/core/media/bytes';
import { PNG_CHUNK_FRAME, PNG_SIGNATURE } from '@velmora/core/media/pictures/headers/png';
import { isUsableSize } from '@velmora/storage/resources/picture-files';

export interface DecodedPng {
  readonly width: number;
  readonly height: number;
  readonly bitDepth: number;
  readonly colorType: ColorType;
  readonly palette: Uint8Array | null;
  readonly transparency: Uint8Array | null;
  readonly bitsPerPixel: number;
  readonly passes: readonly PngPass[];
  /** Pass after pass, row after row: a filter byte, then the row. */
  readonly rows: Uint8Array;
}

/** The pixels that come together: all of them, or every few of an interlaced picture. */
export interface PngPass {
  readonly x: number;
  readonly dx: number;
  readonly y: number;
  readonly dy: number;
  readonly width: number;
  readonly height: number;
  /** Of a row, without its filter byte. */
  readonly bytes: number;
}

/** How many samples a pixel has, and how many bits a sample may have. */
const COLOR_TYPES = {
  0: { channels: 1, depths: [1, 2, 4, 8, 16] },
  2: { channels: 3, depths: [8, 16] },
  3: { channels: 1, depths: [1, 2, 4, 8] },
  4: { channels: 2, depths: [8, 16] },
  6: { channels: 4, depths: [8, 16] },
} as const;

export type ColorType = keyof typeof COLOR_TYPES;
export const PALETTE = 3;

/** The signature, a header, one chunk of pixels and the end. */
const FEWEST_BYTES = 57;
const HEADER_BYTES = 13;
const LAST_FILTER = 4;

interface Header extends Pick<DecodedPng, 'width' | 'height' | 'bitDepth' | 'colorType'> {
  readonly interlaced: boolean;
}

export function readStrictPng(bytes: Uint8Array): DecodedPng {
  if (bytes.length < FEWEST_BYTES || PNG_SIGNATURE.some((byte, at) => bytes[at] !== byte)) {
    throw new TypeError('The bytes are not a PNG');
  }
  const { header, palette, transparency, data } = readChunks(bytes);
  const { colorType, bitDepth, interlaced, ...size } = header;
  const bitsPerPixel = COLOR_TYPES[colorType].channels * bitDepth;
  const passes = passesOf(size, bitsPerPixel, interlaced);
  const rows = inflated(data, passes);
  return { ...size, colorType, bitDepth, palette, transparency, bitsPerPixel, passes, rows };
}

/** The chunks that make the picture. Others may stand between them, but not among the pixels. */
function readChunks(bytes: Uint8Array) {
  let header: Header | undefined;
  let palette: Uint8Array | null = null;
  let transparency: Uint8Array | null = null;
  let isEnded = false;
  let isClosed = false;
  const data: Uint8Array[] = [];
  const refuse = (words: string): never => {
    throw new TypeError(words);
  };
  for (let at = PNG_SIGNATURE.length; at < bytes.length;) {
    const { type, content, next } = chunkAt(bytes, at);
    if (!header && type !== 'IHDR') refuse("The PNG doesn't begin with its header");
    switch (type) {
      case 'IHDR':
        if (header || content.length !== HEADER_BYTES) refuse("The PNG's header is invalid");
        header = readHeader(content);
        break;
      case 'PLTE':
        if (palette || data.length > 0 || content.length % 3 !== 0 || content.length > 768 || content.length === 0) {
          refuse("The PNG's palette is invalid");
        }
        palette = content;
        break;
      case 'tRNS':
        if (transparency || data.length > 0) refuse("The PNG's transparency is invalid");
        transparency = content;
        break;
      case 'IDAT':
        if (isClosed || content.length === 0 || (header!.colorType === PALETTE && !palette)) {
          refuse("The PNG's image data is out of place");
        }
        data.push(content);
        break;
      case 'IEND':
        if (data.length === 0 || content.length > 0 || next !== bytes.length) refuse("The PNG's end is out of place");
        isEnded = true;
        break;
      default:
        if (/^[A-Z]/.test(type)) refuse(`The PNG holds a critical chunk no reader knows, ${type}`);
    }
    isClosed = data.length > 0 && type !== 'IDAT';
    at = next;
  }
  if (!header || !isEnded) return refuse('The PNG is incomplete');
  return { header, palette, transparency, data };
}

function chunkAt(bytes: Uint8Array, start: number) {
  if (bytes.length - start < PNG_CHUNK_FRAME) throw new TypeError('The PNG ends with bytes that are no chunk');
  const view = viewOf(bytes);
  const data = start + 8;
  const end = data + view.getUint32(start);
  if (end + 4 > bytes.length) throw new TypeError('The PNG is cut short');
  const type = latin1(bytes, start + 4, data);
  const isIntact = /^[A-Za-z]{4}$/.test(type) && crc32(bytes.subarray(start + 4, end)) === view.getUint32(end);
  if (!isIntact) throw new TypeError('The PNG holds a damaged chunk');
  return { type, content: bytes.subarray(data, end), next: end + 4 };
}

function readHeader(content: Uint8Array): Header {
  const view = viewOf(content);
  const [width, height] = [view.getUint32(0), view.getUint32(4)];
  const [bitDepth = 0, colorType = 0, compression, filter, interlace = 0] = content.subarray(8);
  const known = Object.entries(COLOR_TYPES).find(([type]) => Number(type) === colorType)?.[1];
  const isKnown = known?.depths.some((depth) => depth === bitDepth) && compression === 0 && filter === 0;
  if (!isKnown || interlace > 1) throw new TypeError("The PNG's encoding is one its reader doesn't take");
  if (!(width > 0 && height > 0) || !isUsableSize({ width, height }, 'image/png')) {
    throw new RangeError('The PNG has too many pixels, or none');
  }
  return { width, height, bitDepth, colorType: colorType as ColorType, interlaced: interlace === 1 };
}

/** Where the pixels of each pass of an interlaced picture begin, and how far apart they are: x, y, dx, dy. */
const INTERLACED = [
  [0, 0, 8, 8],
  [4, 0, 8, 8],
  [0, 4, 4, 8],
  [2, 0, 4, 4],
  [0, 2, 2, 4],
  [1, 0, 2, 2],
  [0, 1, 1, 2],
] as const;

function passesOf(size: Pick<DecodedPng, 'width' | 'height'>, bitsPerPixel: number, interlaced: boolean): PngPass[] {
  const grids = interlaced ? INTERLACED : ([[0, 0, 1, 1]] as const);
  return grids.flatMap(([x, y, dx, dy]): PngPass[] => {
    const [width, height] = [Math.ceil((size.width - x) / dx), Math.ceil((size.height - y) / dy)];
    if (width <= 0 || height <= 0) return [];
    return [{ x, dx, y, dy, width, height, bytes: Math.ceil((width * bitsPerPixel) / 8) }];
  });
}

/** A small file can't fill the memory: it gets the room that its size needs, and a byte to tell that there is more. */
function inflated(data: readonly Uint8Array[], passes: readonly PngPass[]): Uint8Array {
  const length = passes.reduce((sum, { height, bytes }) => sum + height * (bytes + 1), 0);
  let rows: Uint8Array;
  try {
    rows = inflateSync(Buffer.concat(data), { maxOutputLength: length + 1 });
  } catch (cause) {
    throw new TypeError('The PNG holds invalid image data', { cause });
  }
  if (rows.length !== length) throw new TypeError("The PNG's image data holds more or fewer rows than its size");
  let at = 0;
  for (const { height, bytes } of passes) {
    for (let row = 0; row < height; row++, at += bytes + 1) {
      if (rows[at]! > LAST_FILTER) throw new TypeError("A row of the PNG has a filter PNG doesn't define");
    }
  }
  return rows;
}
