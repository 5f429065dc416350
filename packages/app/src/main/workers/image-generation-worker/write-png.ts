/** Writes pixels as a PNG: colours alone when nothing shines through. */
import { deflateSync } from 'node:zlib';
import { joinedBytes, viewOf } from '@velmora/core/media/bytes';
import { PNG_CHUNK_FRAME, PNG_SIGNATURE, writePngChunk } from '@velmora/core/media/pictures/headers/png';
import { predicted } from './pixels.ts';

/**
 * Each number is also the place of that filter's buffer in `tries`.
 */
const FILTERS = [0, 1, 2, 3, 4];

/** @param pixels 8-bit RGBA, row after row */
export function writtenPng({ width, height }: { readonly width: number; readonly height: number }, pixels: Uint8Array) {
  let isOpaque = true;
  // Stops at the first pixel that isn't fully opaque, since one is enough to need the alpha
  // channel.
  for (let at = 3; at < pixels.length && isOpaque; at += 4) isOpaque = pixels[at] === 255;
  const header = new Uint8Array(13);
  viewOf(header).setUint32(0, width);
  viewOf(header).setUint32(4, height);
  // The last three bytes stay 0: compression, filter method and no interlacing.
  header.set([8, isOpaque ? 2 : 6], 8);
  const rows = filteredRows(pixels, width, height, isOpaque ? 3 : 4);
  return joinedBytes([
    PNG_SIGNATURE,
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', new Uint8Array()),
  ]);
}

function chunk(type: string, data: Uint8Array): Uint8Array {
  const written = new Uint8Array(PNG_CHUNK_FRAME + data.length);
  writePngChunk(written, 0, type, data);
  return written;
}

/** Each row with the filter that leaves the smallest numbers: those compress best. */
function filteredRows(pixels: Uint8Array, width: number, height: number, channels: number): Uint8Array {
  const length = width * channels;
  const rows = new Uint8Array((length + 1) * height);
  const tries = FILTERS.map(() => new Uint8Array(length));
  let [row, above] = [new Uint8Array(length), new Uint8Array(length)];
  for (let line = 0; line < height; line++) {
    // `from` moves on by 4 even when only 3 channels are taken, which leaves out the alpha.
    for (let at = 0, from = line * width * 4; at < length; from += 4) {
      for (let channel = 0; channel < channels; channel++) row[at++] = pixels[from + channel]!;
    }
    let [best, least] = [0, Infinity];
    for (const filter of FILTERS) {
      // Each filter writes to its own buffer, so the best row is copied below and not worked out
      // again.
      const sum = filtered(filter, row, above, channels, tries[filter]!);
      // On a tie the lower filter number stays.
      if (sum < least) [best, least] = [filter, sum];
    }
    rows[line * (length + 1)] = best;
    rows.set(tries[best]!, line * (length + 1) + 1);
    // The raw row, not the filtered one, becomes the row above, as the reader will have restored
    // it by then. The older buffer is overwritten in full by the next line.
    [row, above] = [above, row];
  }
  return rows;
}

/** @returns how far the numbers are from zero, all together */
function filtered(filter: number, row: Uint8Array, above: Uint8Array, step: number, into: Uint8Array): number {
  let sum = 0;
  for (let at = 0; at < row.length; at++) {
    const left = at < step ? 0 : row[at - step]!;
    const corner = at < step ? 0 : above[at - step]!;
    // The reader adds the same prediction back. 10 - 20 is stored as 246.
    const value = (row[at]! - predicted(filter, left, above[at]!, corner)) & 255;
    into[at] = value;
    // Bytes from 128 up count as negative, so 246 adds 10 to the sum and not 246.
    sum += value < 128 ? value : 256 - value;
  }
  return sum;
}
