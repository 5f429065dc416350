/*
 * Builds small GLB files from chunks, damages some of them, and passes them to both readers: the
 * one that asks for ranges and the one that has the entire file in memory. Both find the chunks
 * through the same generator, so they must refuse a file with the same message. Further cases
 * cover the limits on the JSON, the packing of kept buffer views, and the sentences that an author
 * gets to see.
 */
import { expect, test } from 'vitest';
import { latin1Bytes, viewOf } from '../bytes.ts';
import { compactGlbBuffers, readCheckedGlb, readGlb } from './glb.ts';
import { ModelLimitError, modelRefusal } from './model-refusal.ts';
import { glbOfChunks, jsonChunk, rangesOf, tinyGlb } from './tiny-models.ts';
import type { Chunk } from './tiny-models.ts';

const asset = { version: '2.0' };
const json = jsonChunk({ asset });
const bin: Chunk = ['BIN\0', Uint8Array.of(1, 2, 3, 4)];

/**
 * Works on a copy, since the chunks are shared between cases. GLB numbers are little-endian.
 */
function changed(bytes: Uint8Array, at: number, value: number): Uint8Array {
  const copy = bytes.slice();
  viewOf(copy).setUint32(at, value, true);
  return copy;
}

test('a file is read in parts, and its BIN chunk left alone', async () => {
  const glb = glbOfChunks(json, ['BIN\0', new Uint8Array(1_000_000)], ['MORE', new Uint8Array(8)]);
  let bytesRead = 0;
  const checked = await readCheckedGlb(async (offset, length) => {
    const bytes = glb.subarray(offset, offset + length);
    bytesRead += bytes.length;
    return bytes;
  }, glb.length);
  // The 28 bytes are the file header of 12 and two chunk headers of 8, one for JSON and one for
  // BIN.
  expect(checked).toEqual({ json: { asset }, bin: { start: 28 + json[1].length, length: 1_000_000 } });
  expect(bytesRead).toBeLessThan(10_000);
  expect(readGlb(glb).bin).toHaveLength(1_000_000);
});

// The JSON takes 27 bytes and is padded to 28, so a second chunk starts at 12 + 8 + 28 = 48. With
// four bytes of BIN the file has 60 bytes, which is also where a third chunk would start.
test.each<[string, Uint8Array, string]>([
  ['another file', latin1Bytes('glTG\x02\0\0\0\x0c\0\0\0'), 'Not a GLB file'],
  ['a file cut inside its header', glbOfChunks().subarray(0, 11), 'Not a GLB file'],
  ['version 1', changed(glbOfChunks(json), 4, 1), 'glTF binary version 1; only 2 is read'],
  ['a file cut short', glbOfChunks(json, bin).subarray(0, -1), 'The GLB header says 60 bytes, the file has 59'],
  ['no chunk', glbOfChunks(), 'A GLB without a JSON chunk'],
  [
    'a chunk that ends after the file',
    changed(glbOfChunks(json), 12, 4_000_000_000),
    'The GLB chunk at byte 12 is not',
  ],
  ['a chunk of odd length', glbOfChunks(json, ['BIN\0', new Uint8Array(5)]), 'The GLB chunk at byte 48 is not'],
  ['BIN before JSON', glbOfChunks(bin, json), "The GLB chunk at byte 12 is out of glTF's order"],
  ['a second JSON chunk', glbOfChunks(json, json), 'The GLB chunk at byte 48 is out of'],
  ['BIN as the third chunk', glbOfChunks(json, ['MORE', bin[1]], bin), 'The GLB chunk at byte 60 is out of'],
  [
    'half a chunk header',
    changed(new Uint8Array([...glbOfChunks(json), 0, 0]), 8, 50),
    'The GLB ends inside the chunk',
  ],
  ['what is no JSON', glbOfChunks(['JSON', latin1Bytes('{{{{')]), 'JSON'],
])('%s is refused', async (_name, bytes, message) => {
  await expect(readCheckedGlb(rangesOf(bytes), bytes.length)).rejects.toThrow(message);
  expect(() => readGlb(bytes)).toThrow(message);
});

// The first text passes the byte limit by its wrapping alone. The second has about 9 MB, well
// below that limit, but some six million separators against three million allowed.
test.each([
  ['bytes', `{"extras":"${'a'.repeat(64 * 2 ** 20)}"}`],
  ['values', `{"nodes":[{}${',{}'.repeat(3_000_000)}]}`],
])('a file whose JSON has too many %s is not parsed', async (_name, text) => {
  // Without the padding, a length that four doesn't divide would be refused first, with a plain
  // Error.
  const glb = glbOfChunks(['JSON', latin1Bytes(text.padEnd(Math.ceil(text.length / 4) * 4))]);
  await expect(readCheckedGlb(rangesOf(glb), glb.length)).rejects.toThrow(ModelLimitError);
  expect(() => readGlb(glb)).toThrow(ModelLimitError);
});

test('the data of some buffer views makes a smaller model', async () => {
  const view = (byteOffset: number, byteLength: number) => ({ buffer: 0, byteOffset, byteLength });
  const glb = tinyGlb(
    { asset, bufferViews: [view(0, 5), view(5, 7), view(12, 8)] },
    Uint8Array.from({ length: 20 }, (_, at) => at),
  );
  const checked = await readCheckedGlb(rangesOf(glb), glb.length);
  // Views are packed in the order of the set: view 2 takes bytes 0 to 7, then view 0 takes 5 bytes
  // from byte 8, padded to 16 in all. View 1 keeps its old offset, though its data is gone.
  const compact = await compactGlbBuffers(rangesOf(glb), checked.json, checked.bin!, new Set([2, 0]));
  expect(compact).toEqual({
    json: { asset, bufferViews: [view(8, 5), view(5, 7), view(0, 8)], buffers: [{ byteLength: 16 }] },
    bin: Uint8Array.of(12, 13, 14, 15, 16, 17, 18, 19, 0, 1, 2, 3, 4, 0, 0, 0),
  });
});

test.each([
  [new ModelLimitError('', { kind: 'too-large' }), '3D model “a.glb” is too large to show.'],
  [
    new ModelLimitError('', { kind: 'extension', extension: 'X_y' }),
    '3D model “a.glb” can’t be shown because it uses the glTF extension X_y. Export the model without it.',
  ],
  [new ModelLimitError('', { kind: 'version' }), '3D model “a.glb” isn’t a glTF 2 file. Export it as glTF 2.'],
  [new Error('Not a GLB file'), '3D model “a.glb” can’t be read.'],
])('the author is told: %s', (cause, message) => {
  expect(modelRefusal(cause, 'a.glb')).toMatchObject({ message, cause });
});
