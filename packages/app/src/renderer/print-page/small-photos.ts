/**
 * Keeps pictures small in a PDF. The browser takes only JPEGs over as they are, and of these only the ones that stand
 * upright in their file, have the colours of a screen and no filter. It writes all others without loss, ten times as
 * large. And it writes every pixel of a photo, however small that stands on its slide, also those that its frame or
 * the edge of the slide cuts off: whoever gets the file could take them out of it.
 */
import { appendTo } from '@velmora/core/base/data/lists';
import { boxOfType } from '@velmora/core/media/boxes';
import { type PartReading, readFromBytes } from '@velmora/core/media/part-readings';
import { displayedSize, encodedPictureFacts } from '@velmora/core/media/pictures/encoded-pictures';
import { APP1, jpegSegments, startsFrame } from '@velmora/core/media/pictures/headers/jpeg';
import { pngChunks } from '@velmora/core/media/pictures/headers/png';
import { webpChunks } from '@velmora/core/media/pictures/headers/webp';
import { withMetadataOf } from '@velmora/core/media/pictures/metadata';
import type { PictureFacts, PictureSize } from '@velmora/core/media/pictures/types';
import { type TransformChain, transformChain } from '../slide-text/transform-chain.ts';
import { COLORING } from './inked-pictures.ts';
import { type ShownPart, shownParts } from './shown-parts.ts';

const PICTURE_TYPES = ['image/jpeg', 'image/png', 'image/webp', 'image/avif'];

/** Nobody sees a difference. */
const QUALITY = 0.92;

/** A picture that needs more of its pixels than this, across and down, keeps them all. */
const MOST_TO_SHRINK = 0.75;

/** @param sharpness pixels that a picture needs for one of the slide's */
export async function keepPhotosSmall(root: ParentNode, sharpness: number): Promise<void> {
  const looks = new Map<string, HTMLImageElement[]>();
  for (const picture of root.querySelectorAll<HTMLImageElement>('img[src]')) {
    const filter = filterOf(picture);
    if (picture.src.startsWith('data:') || COLORING.test(filter)) continue;
    const look = `${picture.src} ${filter}`;
    appendTo(looks, look, picture);
  }
  const chains = new Map<Element, TransformChain>();
  const needs = pixelNeeds([...looks.values()], sharpness, chains);
  const shown = [...looks.values()].map((pictures) => shownParts(pictures, chains));
  for (const [index, pictures] of [...looks.values()].entries()) {
    // One after the other: their pixels take more memory than anything else on the page.
    const address = await smallPicture(pictures[0]!, needs[index]!, shown[index]);
    if (address === undefined) continue;
    for (const picture of pictures) {
      picture.src = address;
      picture.style.filter = '';
    }
  }
}

const filterOf = ({ style }: HTMLImageElement): string => style.filter.replace('none', '');

/** What the largest of each picture's copies needs. */
function pixelNeeds(
  looks: readonly (readonly HTMLImageElement[])[],
  sharpness: number,
  chains: Map<Element, TransformChain>,
): PictureSize[] {
  return looks.map((pictures) => {
    const sizes = pictures.map((picture) => {
      const [a, b, c, d] = transformChain(picture, null, chains).linear;
      const pixels = sharpness * Math.max(Math.hypot(a, b), Math.hypot(c, d));
      return { width: pixels * picture.offsetWidth, height: pixels * picture.offsetHeight };
    });
    return {
      width: Math.max(...sizes.map(({ width }) => width)),
      height: Math.max(...sizes.map(({ height }) => height)),
    };
  });
}

/** Nothing for what the browser writes well enough. */
async function smallPicture(
  picture: HTMLImageElement,
  needed: PictureSize,
  shown: readonly ShownPart[] | undefined,
): Promise<string | undefined> {
  const file = await fetch(picture.src).then(
    (answer) => (answer.ok ? answer.blob() : undefined),
    () => undefined,
  );
  if (!file || !PICTURE_TYPES.includes(file.type)) return undefined;
  const bytes = new Uint8Array(await file.arrayBuffer());
  const facts = readFromBytes(encodedPictureFacts(bytes.length, file.type), bytes);
  if (!facts) return undefined;
  const { width, height } = displayedSize(facts);
  const share = Math.max(needed.width / width, needed.height / height);
  const isTooLarge = share > 0 && share < MOST_TO_SHRINK;
  const size = isTooLarge ? { width: Math.ceil(width * share), height: Math.ceil(height * share) } : { width, height };
  const filter = filterOf(picture);
  const look = { size, filter, shown };
  const isChanged = isTooLarge || shown !== undefined;
  if (!isPhoto(bytes, file.type)) return isChanged ? drawnPicture(file, look, 'image/png') : undefined;
  const isTaken = file.type === 'image/jpeg' && !filter && !isForPress(bytes);
  if (isChanged || !isTaken) return drawnPicture(file, look, 'image/jpeg');
  return facts.orientation === 1 ? undefined : turnedPhoto(bytes, facts);
}

/** Whether a JPEG holds four inks instead of the three colours of a screen. */
function isForPress(jpeg: Uint8Array): boolean {
  const frame = readFromBytes(jpegSegments(startsFrame), jpeg).at(-1);
  return frame !== undefined && jpeg[frame.data + 5] === 4;
}

/** Drawings, screenshots and whatever is transparent are none. */
function isPhoto(bytes: Uint8Array, mime: string): boolean {
  if (mime === 'image/webp') return isOpaqueWebp(bytes);
  if (mime === 'image/avif') return readFromBytes(isOpaqueAvif(bytes.length), bytes);
  return mime === 'image/jpeg';
}

/** Pictures without loss and those that move are kept in other chunks. */
function isOpaqueWebp(webp: Uint8Array): boolean {
  const chunks = readFromBytes(
    webpChunks(webp.length, () => false),
    webp,
  );
  const types = new Set(chunks.map(({ type }) => type));
  return types.has('VP8 ') && !types.has('ALPH');
}

/** How transparent a picture is stands in a second one, of whose kind a property tells. */
function* isOpaqueAvif(fileSize: number): PartReading<boolean> {
  const meta = yield* boxOfType('meta', 0, fileSize);
  const properties = meta && (yield* boxOfType('iprp', meta.body + 4, meta.end)); // behind its version and flags
  const kept = properties && (yield* boxOfType('ipco', properties.body, properties.end));
  return kept !== undefined && !(yield* boxOfType('auxC', kept.body, kept.end));
}

interface DrawnLook {
  readonly size: PictureSize;
  readonly filter: string;
  /** The rest stays empty. */
  readonly shown: readonly ShownPart[] | undefined;
}

/** Around what is shown, in pixels: the edge of a frame must not take its colour from what is empty beside it. */
const MARGIN = 16;

async function drawnPicture(file: Blob, look: DrawnLook, mime: string): Promise<string | undefined> {
  const { size, filter, shown } = look;
  const { width, height } = size;
  const resized = { resizeWidth: width, resizeHeight: height, resizeQuality: 'high' } as const;
  const pixels = await createImageBitmap(file, resized).catch(() => undefined);
  if (!pixels) return undefined;
  const canvas = document.createElement('canvas'); // others don't find the filters of the page
  canvas.width = width;
  canvas.height = height;
  const bytes = new Uint8Array(await file.arrayBuffer());
  // A PDF has a second picture for what is transparent in the first.
  const drawing = canvas.getContext('2d', { alpha: mime === 'image/png' && !isOpaquePng(bytes, file.type) });
  if (!drawing) return undefined;
  for (const { left, top, right, bottom } of shown ?? []) {
    const [x, y] = [left * width - MARGIN, top * height - MARGIN];
    drawing.rect(x, y, right * width + MARGIN - x, bottom * height + MARGIN - y);
  }
  if (shown) drawing.clip();
  drawing.filter = filter || 'none';
  drawing.drawImage(pixels, 0, 0);
  pixels.close();
  const drawn = await new Promise<Blob | null>((settle) => canvas.toBlob(settle, mime, QUALITY));
  canvas.width = 0; // frees its pixels
  if (!drawn) return undefined;
  const picture = { bytes: new Uint8Array(await drawn.arrayBuffer()), mime };
  const told = withMetadataOf({ bytes, mime: file.type }, picture, size, true);
  return URL.createObjectURL(new Blob([new Uint8Array(told)], { type: mime }));
}

/** By its kind of colours, and by whether one of them is named as transparent. */
function isOpaquePng(bytes: Uint8Array, mime: string): boolean {
  if (mime !== 'image/png') return false;
  const chunks = pngChunks(bytes);
  const colors = chunks[0]?.data[9];
  return colors !== undefined && colors < 4 && !chunks.some(({ type }) => type === 'tRNS');
}

/** For each orientation how the stored picture is laid onto the upright one. */
const TURNS: Readonly<Record<number, (size: PictureFacts) => readonly number[]>> = {
  2: ({ width }) => [-1, 0, 0, 1, width, 0],
  3: ({ width, height }) => [-1, 0, 0, -1, width, height],
  4: ({ height }) => [1, 0, 0, -1, 0, height],
  5: () => [0, 1, 1, 0, 0, 0],
  6: ({ height }) => [0, 1, -1, 0, height, 0],
  7: ({ width, height }) => [0, -1, -1, 0, height, width],
  8: ({ width }) => [0, -1, 1, 0, 0, width],
};

/** The photo itself without a word of its orientation, turned by a drawing around it. */
function turnedPhoto(jpeg: Uint8Array<ArrayBuffer>, facts: PictureFacts): string | undefined {
  const segments = readFromBytes(
    jpegSegments(() => false),
    jpeg,
  );
  for (const { marker, data, end } of segments) if (marker === APP1) jpeg.fill(0, data, end);
  const { width, height } = displayedSize(facts);
  const turn = TURNS[facts.orientation]?.(facts);
  const svg = [
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"`,
    ` preserveAspectRatio="none"><image width="${facts.width}" height="${facts.height}"`,
    ` transform="matrix(${turn?.join(' ')})" href="data:image/jpeg;base64,${jpeg.toBase64()}"/></svg>`,
  ];
  return URL.createObjectURL(new Blob(svg, { type: 'image/svg+xml' }));
}
