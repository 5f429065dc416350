/*
 * Small PNG files are put together chunk by chunk, and what pngPicture tells of them is checked:
 * size, orientation, motion and still. The chunks come from one tiny plain PNG, so a right still
 * equals that PNG byte for byte, with the animation's own chunks gone.
 */
import { expect, test } from 'vitest';
import { joinedBytes, viewOf } from '../bytes.ts';
import { readFromBytes } from '../part-readings.ts';
import { PNG_CHUNK_FRAME, PNG_SIGNATURE, pngChunks, withChunkAfterHeader, writePngChunk } from './headers/png.ts';
import { pngPicture } from './png-stills.ts';
import { orientationFacts, TINY_PICTURES } from './tiny-pictures.ts';

const { png } = TINY_PICTURES;
const [header, density, pixels, end] = pngChunks(png).map(({ type, data }) => chunk(type, data)) as Uint8Array[];
const pixelData = pngChunks(png)[2]!.data;
/**
 * Nine zero bytes instead of the real pixels, so a still that took this chunk would differ from
 * `png`.
 */
const otherPixels = chunk('IDAT', new Uint8Array(9));
const animation = chunk('acTL', new Uint8Array(8));
const wholeFrame = frameControl(40, 20, 0);
/**
 * The still must cut off the four bytes of sequence number to get the plain IDAT back.
 */
const laterFrame = chunk('fdAT', joinedBytes([new Uint8Array(4), pixelData]));

function chunk(type: string, data: Uint8Array): Uint8Array {
  const written = new Uint8Array(PNG_CHUNK_FRAME + data.length);
  writePngChunk(written, 0, type, data);
  return written;
}

function frameControl(width: number, height: number, left: number): Uint8Array {
  const data = new Uint8Array(26);
  // Width goes to byte 4, height to 8 and left to 12; top, at 16, stays 0. firstFramePieces
  // refuses an fcTL that isn't 26 bytes long.
  [width, height, left].forEach((value, index) => viewOf(data).setUint32(4 + 4 * index, value));
  return chunk('fcTL', data);
}

function pictureOf(...chunks: readonly (Uint8Array | undefined)[]) {
  const file = joinedBytes([PNG_SIGNATURE, ...chunks.filter((chunk) => chunk !== undefined)]);
  return readFromBytes(pngPicture(file.length), file);
}

test('a PNG that stands still has no still', () => {
  const picture = { size: { width: 40, height: 20 }, orientation: 1, animated: false };
  expect(pictureOf(header, density, pixels, end)).toEqual(picture);
  expect(pictureOf(header, density, pixels?.subarray(0, 20))).toEqual(picture);
});

// An fcTL before the IDAT makes the file's own pixels the first frame; without one they are
// skipped and the fdAT after the first fcTL is taken.
test.each([
  ['its pixels', [header, animation, density, wholeFrame, pixels, wholeFrame, otherPixels, end]],
  ['a frame of its own', [header, animation, density, otherPixels, wholeFrame, laterFrame, wholeFrame, end]],
])('the still of an animation that begins with %s is the plain PNG of that frame', (_name, chunks) => {
  expect(pictureOf(...chunks)).toMatchObject({ animated: true, frame: png });
});

// The last row holds about 1.2 MB of empty chunks, far below LARGEST_STILL, so it is the count
// against MOST_CHUNKS that ends the reading.
test.each([
  ['is smaller', [otherPixels, frameControl(39, 20, 0), laterFrame, end]],
  ['stands beside', [otherPixels, frameControl(40, 20, 1), laterFrame, end]],
  ['has no sequence number', [otherPixels, wholeFrame, chunk('fdAT', new Uint8Array(3)), end]],
  ['is cut short', [otherPixels, wholeFrame, laterFrame.subarray(0, 20)]],
  ['is missing', [otherPixels, end]],
  [
    'is in too many pieces',
    [wholeFrame, joinedBytes(Array(100_001).fill(chunk('IDAT', new Uint8Array()))), pixels, end],
  ],
])('no still is made when the first frame %s', (_name, chunks) => {
  const picture = pictureOf(header, animation, ...chunks);
  expect(picture?.animated).toBe(true);
  expect(picture?.frame).toBeUndefined();
});

test('a turned animation is measured as it is seen, and its still is turned too', () => {
  const file = withChunkAfterHeader(
    joinedBytes([PNG_SIGNATURE, header!, animation, density!, wholeFrame, pixels!, end!]),
    'eXIf',
    orientationFacts(6),
  );
  const picture = readFromBytes(pngPicture(file.length), file);
  expect(picture).toMatchObject({ size: { width: 20, height: 40 }, orientation: 6 });
  // The eXIf chunk stands before the pixels, so it is copied into the still like the header.
  expect(picture?.frame).toEqual(withChunkAfterHeader(png, 'eXIf', orientationFacts(6)));
});
