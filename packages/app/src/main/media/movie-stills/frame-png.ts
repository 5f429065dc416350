/**
 * A decoded frame as a PNG. Node.js compresses in threads of its own; the rows are made ready a few at a time, so the
 * host goes on with everything else meanwhile.
 */
import { createDeflate } from 'node:zlib';
import { PNG_CHUNK_FRAME, PNG_SIGNATURE, writePngChunk } from '@velmora/core/media/pictures/headers/png';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import { brightRow } from './bright-colors.ts';
import type { DecodedFrame, FramePlan } from './decode-frame.ts';

const ROWS_AT_ONCE = 64;
const CHANNELS = 4;
/** Each byte is written as the difference to the same channel of the pixel before it. */
const SUB_FILTER = 1;
const FAST = 3;

/** As large as it is seen. */
function shownSize({ decoded: { width, height }, turns }: Pick<FramePlan, 'decoded' | 'turns'>): PictureSize {
  return turns % 2 === 0 ? { width, height } : { width: height, height: width };
}

export async function framePng(frame: DecodedFrame): Promise<Uint8Array> {
  const { width, height } = shownSize(frame.plan);
  const rowOf = pixelRows(frame, width);
  const chunks = [pngChunk('IHDR', header({ width, height }))];
  const deflate = createDeflate({ level: FAST });
  deflate.on('data', (data: Uint8Array) => chunks.push(pngChunk('IDAT', data)));
  const ended = new Promise((settle, fail) => deflate.once('end', settle).once('error', fail));
  const length = width * CHANNELS;
  for (let top = 0; top < height; top += ROWS_AT_ONCE) {
    const rows = new Uint8Array((length + 1) * Math.min(ROWS_AT_ONCE, height - top));
    for (let at = 0, y = top; at < rows.length; at += length + 1, y += 1) {
      const row = rowOf(y);
      rows[at] = SUB_FILTER;
      for (let x = 0; x < length; x += 1) rows[at + 1 + x] = row[x]! - (x < CHANNELS ? 0 : row[x - CHANNELS]!);
    }
    await new Promise((settle) => deflate.write(rows, settle));
  }
  deflate.end();
  await ended;
  return Buffer.concat([PNG_SIGNATURE, ...chunks, pngChunk('IEND', new Uint8Array())]);
}

function header({ width, height }: PictureSize): Uint8Array {
  const data = new Uint8Array([0, 0, 0, 0, 0, 0, 0, 0, 8, 6, 0, 0, 0]);
  const view = new DataView(data.buffer);
  view.setUint32(0, width);
  view.setUint32(4, height);
  return data;
}

function pngChunk(type: string, data: Uint8Array): Uint8Array {
  const chunk = new Uint8Array(PNG_CHUNK_FRAME + data.length);
  writePngChunk(chunk, 0, type, data);
  return chunk;
}

/** Gives the rows as they are seen: cameras store what they film in the way in which they were held. */
function pixelRows({ pixels, plan }: DecodedFrame, shownWidth: number): (y: number) => Uint8Array {
  const { decoded, turns, transfer } = plan;
  const { width, height } = decoded;
  const stored = transfer
    ? (y: number) => brightRow(pixels, decoded, transfer, y)
    : (y: number) => pixels.subarray(y * width * CHANNELS, (y + 1) * width * CHANNELS);
  if (turns === 0) return stored;
  // Every row is needed many times over.
  const rows = Array.from({ length: height }, (_, y) => stored(y));
  const turned = new Uint8Array(shownWidth * CHANNELS);
  return (y) => {
    for (let x = 0; x < shownWidth; x += 1) {
      const [column, row] = placeInFrame(x, y, turns, decoded);
      turned.set(rows[row]!.subarray(column * CHANNELS, (column + 1) * CHANNELS), x * CHANNELS);
    }
    return turned;
  };
}

function placeInFrame(x: number, y: number, turns: number, { width, height }: PictureSize): [x: number, y: number] {
  if (turns === 1) return [y, height - 1 - x];
  if (turns === 2) return [width - 1 - x, height - 1 - y];
  return [width - 1 - y, x];
}
