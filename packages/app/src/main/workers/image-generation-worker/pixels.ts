/** The pixels of a part of a PNG, as 8-bit RGBA. */
import { viewOf } from '@velmora/core/media/bytes';
import { type DecodedPng, PALETTE } from './strict-png.ts';

export interface PixelArea {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** The largest part with these proportions, from the middle. */
export function cropRectangle(width: number, height: number, aspect: number): PixelArea {
  const isSize = Number.isSafeInteger(width) && Number.isSafeInteger(height) && width > 0 && height > 0;
  // Written as a negation so that an aspect of NaN is refused as well.
  if (!isSize || !(aspect > 0 && aspect < Infinity)) {
    throw new RangeError('Image size and target aspect must be positive');
  }
  if (width / height > aspect) {
    // Too wide, so the height stays whole: 1000 by 500 at 1 keeps 500 columns from x 250. When an
    // odd number is left over, the right side loses one more.
    const cut = Math.max(1, Math.floor(height * aspect));
    return { x: Math.floor((width - cut) / 2), y: 0, width: cut, height };
  }
  const cut = Math.max(1, Math.floor(width / aspect));
  return { x: 0, y: Math.floor((height - cut) / 2), width, height: cut };
}

/**
 * Restores the rows inside `png.rows` itself, so a decoded PNG is good for one call: a second
 * would undo the filters twice.
 */
export function pixelsIn(png: DecodedPng, area: PixelArea): Uint8Array {
  const pixels = new Uint8Array(area.width * area.height * 4);
  const paint = painterOf(png);
  // Filters look back by whole bytes. With less than 8 bits per pixel, that is one byte and not
  // one pixel.
  const step = Math.max(1, Math.ceil(png.bitsPerPixel / 8));
  let at = 0;
  for (const { x, dx, y, dy, width, height, bytes } of png.passes) {
    // Each pass starts afresh, with zeros above its first row.
    let before: Uint8Array = new Uint8Array(bytes);
    // Columns count within the pass. With x 4, dx 8 and an area from 6 to 16, `first` is 1 and
    // `end` is 2, which leaves the pixel at 12.
    const first = Math.max(0, Math.ceil((area.x - x) / dx));
    const end = Math.min(width, Math.ceil((area.x + area.width - x) / dx));
    for (let index = 0; index < height; index++, at += bytes + 1) {
      const row = png.rows.subarray(at + 1, at + 1 + bytes);
      // Rows outside the area are restored too, because the next row may be predicted from them.
      unfilter(png.rows[at]!, row, before, step);
      before = row;
      const line = y + index * dy - area.y;
      if (line < 0 || line >= area.height) continue;
      for (let column = first; column < end; column++) {
        paint(row, column, pixels, (line * area.width + x + column * dx - area.x) * 4);
      }
    }
  }
  return pixels;
}

/** Undoes in place what makes rows easier to compress. */
function unfilter(filter: number, row: Uint8Array, above: Uint8Array, step: number): void {
  if (filter === 0) return;
  for (let at = 0; at < row.length; at++) {
    const left = at < step ? 0 : row[at - step]!;
    const up = above[at]!;
    const corner = at < step ? 0 : above[at - step]!;
    // The byte array keeps the sum modulo 256, as the filters need: 200 + 100 becomes 44. Going
    // from left to right, `left` is already restored.
    row[at]! += predicted(filter, left, up, corner);
  }
}

export function predicted(filter: number, left: number, up: number, corner: number): number {
  if (filter === 1) return left;
  if (filter === 2) return up;
  if (filter === 3) return (left + up) >> 1;
  if (filter === 0) return 0;
  // Distances from left + up - corner to each neighbour. For left 10, up 20, corner 12 the
  // estimate is 18 and the distances are 8, 2 and 6, so up is chosen. The order on a tie is part
  // of the format.
  const [toLeft, toUp, toCorner] = [Math.abs(up - corner), Math.abs(left - corner), Math.abs(left + up - 2 * corner)];
  if (toLeft <= toUp && toLeft <= toCorner) return left;
  return toUp <= toCorner ? up : corner;
}

type Painter = (row: Uint8Array, column: number, pixels: Uint8Array, at: number) => void;

function painterOf({ colorType, bitDepth, palette, transparency }: DecodedPng): Painter {
  const sample = sampleReader(bitDepth);
  const most = 2 ** bitDepth - 1;
  // Stretches the range to 0 to 255: a 4-bit 7 becomes 7 * 255 / 15 = 119.
  const scaled = (value: number) => (bitDepth === 8 ? value : Math.round((value * 255) / most));
  const clear = transparency && viewOf(transparency);
  if (colorType === PALETTE) {
    return (row, column, pixels, at) => {
      const index = sample(row, column);
      if (index * 3 >= palette!.length) throw new TypeError('The provider PNG references a missing palette entry');
      for (let channel = 0; channel < 3; channel++) pixels[at + channel] = palette![index * 3 + channel]!;
      // The list of alphas may be shorter than the palette; entries past its end are opaque.
      pixels[at + 3] = transparency?.[index] ?? 255;
    };
  }
  const colors = colorType === 0 || colorType === 4 ? 1 : 3;
  const hasAlpha = colorType === 4 || colorType === 6;
  const channels = colors + (hasAlpha ? 1 : 0);
  // A clear colour has two bytes per sample, 2 for gray and 6 for RGB, and can't stand beside an
  // alpha channel.
  if (clear && (hasAlpha || clear.byteLength !== colors * 2)) throw new TypeError("The PNG's transparency is invalid");
  return (row, column, pixels, at) => {
    let isClear = clear !== null;
    for (let channel = 0; channel < 3; channel++) {
      const source = colors === 1 ? 0 : channel;
      const value = sample(row, column * channels + source);
      // Compares the stored sample, before scaling: two 16-bit values may become the same 8-bit
      // one. A single differing channel makes the pixel opaque.
      if (isClear && value !== clear!.getUint16(source * 2)) isClear = false;
      pixels[at + channel] = scaled(value);
    }
    pixels[at + 3] = hasAlpha ? scaled(sample(row, column * channels + colors)) : isClear ? 0 : 255;
  };
}

function sampleReader(bitDepth: number): (row: Uint8Array, index: number) => number {
  if (bitDepth === 8) return (row, index) => row[index]!;
  if (bitDepth === 16) return (row, index) => (row[index * 2]! << 8) | row[index * 2 + 1]!;
  const most = 2 ** bitDepth - 1;
  return (row, index) => {
    const bit = index * bitDepth;
    // The first sample sits in the highest bits. At depth 2, sample 5 starts at bit 10: byte 1,
    // shifted right by 4.
    return (row[bit >> 3]! >> (8 - bitDepth - (bit & 7))) & most;
  };
}
