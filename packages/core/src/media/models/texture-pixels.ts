/**
 * How many pixels a model's textures decode to. A picture of a few kilobytes can claim any size, so the headers are
 * read before the pictures are.
 */
import { MAX_DECODED_IMAGE_PIXELS } from '../../base/limits.ts';
import { encodedPictureFacts } from '../pictures/encoded-pictures.ts';
import { latin1, latin1Bytes } from '../pictures/headers/bytes.ts';
import { part, readFromBytes } from '../pictures/part-readings.ts';
import type { ByteRange, PartReading } from '../pictures/types.ts';
import type { Gltf, GltfTexture } from './gltf.ts';
import { existing } from './gltf.ts';
import { ModelLimitError } from './model-refusal.ts';

/** A range of bytes inside a buffer view. */
export interface ViewRange extends ByteRange {
  readonly view: number;
}

export type ViewReading<Result> = Generator<ViewRange, Result, Uint8Array>;

/** Refuses a model whose textures are too large together. A picture counts once for each sampler it is read with. */
export function* texturePixelBudget(gltf: Gltf): ViewReading<void> {
  const firsts = firstsOfTheSame(gltf);
  const pixels = new Map<number, number>();
  const counted = new Set<string>();
  let total = 0;
  for (const texture of gltf.textures ?? []) {
    for (const image of imagesOf(texture)) {
      const first = existing(firsts, image, 'Image');
      if (!pixels.has(first)) pixels.set(first, yield* imagePixels(gltf, first));
      const key = `${first}:${texture.sampler}`;
      if (counted.has(key)) continue;
      counted.add(key);
      total += pixels.get(first)!;
      if (total > MAX_DECODED_IMAGE_PIXELS) {
        const message = `The file's pictures decode to more than ${MAX_DECODED_IMAGE_PIXELS} pixels`;
        throw new ModelLimitError(message, { kind: 'too-large' });
      }
    }
  }
}

/** For each image the first one that has the same bytes: they are decoded once. */
function firstsOfTheSame({ images = [] }: Gltf): number[] {
  const firsts = new Map<unknown, number>();
  return images.map(({ bufferView, uri }, index) => {
    const place = bufferView ?? uri;
    const first = firsts.get(place) ?? index;
    firsts.set(place, first);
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
  const escape = /%([0-9a-f]{2})/gi;
  const text = url
    .slice(comma + 1)
    .replace(escape, (_, code: string) => String.fromCharCode(Number.parseInt(code, 16)));
  return latin1Bytes(/;base64$/i.test(url.slice(0, Math.max(0, comma))) ? atob(text) : text);
}
