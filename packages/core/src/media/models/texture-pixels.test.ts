/*
 * Builds small GLB files in memory and checks which pictures readCheckedGlb lets in. A helper
 * packs byte arrays into the binary chunk and keeps strings as URLs, so a case is just textures
 * and pictures. A PNG that claims the whole pixel budget shows what counts once and what twice.
 */
import { expect, test } from 'vitest';
import { joinedBytes, latin1, latin1Bytes, viewOf } from '../bytes.ts';
import { TINY_PICTURES } from '../pictures/tiny-pictures.ts';
import { readCheckedGlb } from './glb.ts';
import { rangesOf, tinyGlb } from './tiny-models.ts';

const { png, jpeg, lossyWebp } = TINY_PICTURES;
const PNG_URL = `data:image/png;base64,${btoa(latin1(png))}`;

/** It claims as many pixels as all textures of a file may have. */
const hugePng = png.slice();
// 16384 × 16384 is 268435456, exactly the limit, so this picture passes alone and one more pixel
// is refused. PNG sizes are big-endian, the default of setUint32.
viewOf(hugePng).setUint32(16, 16384);
viewOf(hugePng).setUint32(20, 16384);

function readModel(textures: readonly object[], pictures: readonly (Uint8Array | string)[]) {
  const inside = pictures.filter((picture) => typeof picture !== 'string');
  // Running totals: pictures of 10 and 30 bytes end at 10 and 40, so their views start at 0 and
  // 10.
  const ends = inside.map((_, index) => joinedBytes(inside.slice(0, index + 1)).length);
  const bufferViews = inside.map(({ length: byteLength }, index) => {
    return { buffer: 0, byteOffset: ends[index]! - byteLength, byteLength };
  });
  const images = pictures.map((picture) => {
    // indexOf compares by identity, so an array given twice shares the first one's view and counts
    // once.
    return typeof picture === 'string' ? { uri: picture } : { bufferView: inside.indexOf(picture) };
  });
  const glb = tinyGlb({ asset: { version: '2.0' }, bufferViews, images, textures }, joinedBytes(inside));
  return readCheckedGlb(rangesOf(glb), glb.length);
}

const first = { source: 0 };
const second = { source: 1 };

test.each<[string, object[], (Uint8Array | string)[]]>([
  ['of every format', [first, second, { extensions: { EXT_texture_webp: { source: 2 } } }], [png, jpeg, lossyWebp]],
  ['in data URLs', [first, second], [PNG_URL, `data:image/jpeg,${percentEncoded(jpeg)}`]],
  ['used twice alike', [first, first, second], [hugePng, hugePng]],
  ['that no texture uses', [], [latin1Bytes('GIF89a\x28\0\x14\0')]],
])('pictures %s are let in', async (_name, textures, pictures) => {
  await expect(readModel(textures, pictures)).resolves.toBeDefined();
});

const TOO_MANY = "The file's pictures decode to more than 268435456 pixels";

// The cut picture keeps its width but loses its height, which reading past the view would take
// from the PNG behind it.
test.each<[string, object[], (Uint8Array | string)[], string]>([
  ['too many pixels', [first, second], [hugePng, PNG_URL], TOO_MANY],
  ['too many pixels for a second sampler', [first, { source: 0, sampler: 1 }], [hugePng], TOO_MANY],
  ['a missing picture', [second], [png], 'Image 1 does not exist'],
  ['another format', [first], [latin1Bytes('GIF89a\x28\0\x14\0')], 'Image 0 is not a PNG, JPEG or WebP picture'],
  ['a picture that ends before its size', [first], [png.subarray(0, 20), png], "Image 0's header gives no size"],
])('%s is refused', async (_name, textures, pictures, message) => {
  await expect(readModel(textures, pictures)).rejects.toThrow(message);
});

test('pictures of two names are decoded twice, even from the same data', async () => {
  // The differing URLs make two names, each counted in full, though both images share one view.
  const images = ['data:,a', 'data:,b'].map((uri) => ({ uri, bufferView: 0 }));
  const bufferViews = [{ buffer: 0, byteLength: hugePng.length }];
  const glb = tinyGlb({ asset: { version: '2.0' }, bufferViews, images, textures: [first, second] }, hugePng);
  await expect(readCheckedGlb(rangesOf(glb), glb.length)).rejects.toThrow(TOO_MANY);
});

function percentEncoded(bytes: Uint8Array): string {
  // Two digits are needed because the decoder skips exactly two: 10 becomes %0a.
  return Array.from(bytes, (byte) => `%${byte.toString(16).padStart(2, '0')}`).join('');
}
