/**
 * How many pixels a model's textures decode to. A picture of a few kilobytes can claim any size, so the headers are
 * read before the pictures are.
 */
import { MAX_DECODED_IMAGE_PIXELS } from '../../base/limits.ts';
import { latin1, latin1Bytes } from '../bytes.ts';
import { part, readFromBytes, type ByteRange, type PartReading } from '../part-readings.ts';
import { encodedPictureFacts } from '../pictures/encoded-pictures.ts';
import { existing } from './gltf.ts';
import type { Gltf, GltfImage, GltfTexture } from './gltf.ts';
import { ModelLimitError } from './model-refusal.ts';

/** A range of bytes inside a buffer view. */
export interface ViewRange extends ByteRange {
  readonly view: number;
}

export type ViewReading<Result> = Generator<ViewRange, Result, Uint8Array>;

/**
 * Refuses a model whose textures are too large together. Pictures of one name are drawn from one copy for each
 * sampler; where a file gives them different data all the same, the largest counts.
 */
export function* texturePixelBudget(gltf: Gltf): ViewReading<void> {
  const names = firstsOfTheSame(gltf, ({ uri, bufferView }) => uri || bufferView);
  const places = firstsOfTheSame(gltf, ({ uri, bufferView }) => bufferView ?? uri);
  const pixels = new Map<number, number>();
  const counted = new Map<string, number>();
  let total = 0;
  for (const texture of gltf.textures ?? []) {
    for (const image of imagesOf(texture)) {
      const place = existing(places, image, 'Image');
      if (!pixels.has(place)) pixels.set(place, yield* imagePixels(gltf, place));
      const copy = `${names[image]}:${texture.sampler}`;
      const before = counted.get(copy) ?? 0;
      const now = Math.max(before, pixels.get(place)!);
      counted.set(copy, now);
      total += now - before;
      if (total > MAX_DECODED_IMAGE_PIXELS) {
        const message = `The file's pictures decode to more than ${MAX_DECODED_IMAGE_PIXELS} pixels`;
        throw new ModelLimitError(message, { kind: 'too-large' });
      }
    }
  }
}

/** For each image the first one for which the function gives the same. */
function firstsOfTheSame({ images = [] }: Gltf, keyOf: (image: GltfImage) => unknown): number[] {
  const firsts = new Map<unknown, number>();
  return images.map((image, index) => {
    const first = firsts.get(keyOf(image)) ?? index;
    firsts.set(keyOf(image), first);
    return first;
  });
}

function imagesOf({ source, extensions }: GltfTexture): number[] {
  return [source, extensions?.EXT_texture_webp?.source].filter((image) => image !== undefined);
}

function* imagePixels(gltf: Gltf, image: number): ViewReading<number> {
  const { bufferView, uri } = gltf.images![image]!;
  if (bufferView !== undefined) {
    const { byteLength } = existing(gltf.bufferViews, bufferView, 'Buffer view');
    return yield* readInView(picturePixels(image, byteLength), bufferView, byteLength);
  }
  const bytes = dataUrlBytes(uri ?? '');
  return readFromBytes(picturePixels(image, bytes.length), bytes);
}

/** Nothing is asked for past the view's end, where other data stands. */
function* readInView<Result>(reading: PartReading<Result>, view: number, viewLength: number): ViewReading<Result> {
  let step = reading.next();
  while (!step.done) {
    const { offset } = step.value;
    const length = Math.min(step.value.length, viewLength - offset);
    step = reading.next(length > 0 ? yield { view, offset, length } : new Uint8Array());
  }
  return step.value;
}

function* picturePixels(image: number, fileSize: number): PartReading<number> {
  const mime = pictureType(latin1(yield* part(0, 12)));
  if (!mime) throw new Error(`Image ${image} is not a PNG, JPEG or WebP picture`);
  const facts = yield* encodedPictureFacts(fileSize, mime);
  if (!facts) throw new Error(`Image ${image}'s header gives no size`);
  return facts.width * facts.height;
}

function pictureType(start: string): string | undefined {
  if (start.startsWith('\x89PNG\r\n\x1a\n')) return 'image/png';
  if (start.startsWith('\xff\xd8\xff')) return 'image/jpeg';
  return start.startsWith('RIFF') && start.startsWith('WEBP', 8) ? 'image/webp' : undefined;
}

function dataUrlBytes(url: string): Uint8Array {
  const comma = url.indexOf(',');
  const bytes = percentDecoded(url.slice(comma + 1));
  const isBase64 = /;base64$/i.test(url.slice(0, Math.max(0, comma)));
  return isBase64 ? latin1Bytes(atob(new TextDecoder().decode(bytes))) : bytes;
}

/** Its bytes, some of which are written like "%89". */
function percentDecoded(text: string): Uint8Array {
  const bytes = latin1Bytes(text);
  let length = 0;
  for (let at = 0; at < bytes.length; at++) {
    const byte = text[at] === '%' ? Number(`0x${text.slice(at + 1, at + 3)}`) : Number.NaN;
    const isWritten = byte >= 0;
    bytes[length++] = isWritten ? byte : bytes[at]!;
    if (isWritten) at += 2;
  }
  return bytes.subarray(0, length);
}
