/**
 * Keeps photos as small in a PDF as in their files. The browser takes only JPEGs over as they are, and of these only the
 * ones that stand upright in their file and have no filter. It writes all others without loss, ten times as large.
 */
import { boxOfType } from '@velmora/core/media/boxes';
import { type PartReading, readFromBytes } from '@velmora/core/media/part-readings';
import { displayedSize } from '@velmora/core/media/pictures/encoded-pictures';
import { APP1, jpegFacts, jpegSegments } from '@velmora/core/media/pictures/headers/jpeg';
import { webpChunks } from '@velmora/core/media/pictures/headers/webp';
import type { PictureFacts } from '@velmora/core/media/pictures/types';
import { COLORING } from './inked-pictures.ts';

const PHOTO_TYPES = ['image/jpeg', 'image/webp', 'image/avif'];

/** Nobody sees a difference. */
const QUALITY = 0.92;

export async function keepPhotosSmall(root: ParentNode): Promise<void> {
  const addresses = new Map<string, string | undefined>();
  for (const picture of root.querySelectorAll<HTMLImageElement>('img[src]')) {
    const filter = picture.style.filter.replace('none', '');
    if (picture.src.startsWith('data:') || COLORING.test(filter)) continue;
    const look = `${picture.src} ${filter}`;
    // One after the other: their pixels take more memory than anything else on the page.
    if (!addresses.has(look)) addresses.set(look, await smallPhoto(picture, filter));
    const address = addresses.get(look);
    if (address === undefined) continue;
    picture.src = address;
    picture.style.filter = '';
  }
}

/** Nothing for what the browser writes well enough, and for drawings, screenshots and whatever is transparent. */
async function smallPhoto(picture: HTMLImageElement, filter: string): Promise<string | undefined> {
  const file = await fetch(picture.src).then(
    (answer) => (answer.ok ? answer.blob() : undefined),
    () => undefined,
  );
  if (!file || !PHOTO_TYPES.includes(file.type)) return undefined;
  const bytes = new Uint8Array(await file.arrayBuffer());
  if (file.type === 'image/webp') return isOpaqueWebp(bytes) ? drawnPhoto(picture, filter) : undefined;
  if (file.type === 'image/avif') {
    return readFromBytes(isOpaqueAvif(bytes.length), bytes) ? drawnPhoto(picture, filter) : undefined;
  }
  if (filter) return drawnPhoto(picture, filter);
  const facts = readFromBytes(jpegFacts(), bytes);
  return facts && facts.orientation !== 1 ? turnedPhoto(bytes, facts) : undefined;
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

async function drawnPhoto(picture: HTMLImageElement, filter: string): Promise<string | undefined> {
  const isLoaded = await picture.decode().then(
    () => true,
    () => false,
  );
  if (!isLoaded) return undefined;
  const canvas = document.createElement('canvas'); // others don't find the filters of the page
  canvas.width = picture.naturalWidth;
  canvas.height = picture.naturalHeight;
  const drawing = canvas.getContext('2d');
  if (!drawing) return undefined;
  drawing.filter = filter || 'none';
  drawing.drawImage(picture, 0, 0, canvas.width, canvas.height);
  const drawn = await new Promise<Blob | null>((settle) => canvas.toBlob(settle, 'image/jpeg', QUALITY));
  canvas.width = 0; // frees its pixels
  return drawn ? URL.createObjectURL(drawn) : undefined;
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
