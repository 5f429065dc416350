/**
 * Pictures that are larger than any slide needs become smaller while they come in: each window that shows them holds all
 * their pixels in memory. A hidden page draws them, and what they tell about themselves comes along.
 */
import { constants } from 'node:fs';
import { open, stat } from 'node:fs/promises';
import { text } from '@velmora/core/interface/text/current-text';
import { viewOf } from '@velmora/core/media/bytes';
import { readFromBytes } from '@velmora/core/media/part-readings';
import { displayedSize, encodedPictureFacts } from '@velmora/core/media/pictures/encoded-pictures';
import { pngChunks, withChunkAfterHeader } from '@velmora/core/media/pictures/headers/png';
import { webpChunks } from '@velmora/core/media/pictures/headers/webp';
import { type EncodedPicture, withMetadataOf } from '@velmora/core/media/pictures/metadata';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import { sha256 } from '@velmora/storage/files/digests';
import { writeFully } from '@velmora/storage/files/durable-writes';
import { readStableFileSnapshot } from '@velmora/storage/files/stable-reads';
import { SLIDES_PAGE_FILE, type PictureToDraw, type SlidesPage } from '../../shared/contracts/slides-page.ts';
import { slidesPageOf } from '../capture/hidden-page.ts';
import type { ContentBinding } from './same-files.ts';

/** Long pictures, such as those of whole web pages, stay readable. */
const LONGEST_SIDE = 16384;
/** More than the cameras of phones take. */
const MOST_PIXELS = 8192 * 8192;

/** Held three times while it is drawn: here, on its way and in the page. */
export const LARGEST_DRAWN_FILE = 400_000_000;

/** Formats that a page can write as well as read. */
export const DRAWN_FORMATS: ReadonlySet<string> = new Set(['image/png', 'image/jpeg', 'image/webp']);

export function isTooLargeForSlides(size: PictureSize, mime: string): boolean {
  return DRAWN_FORMATS.has(mime) && scaleForSlides(size) < 1;
}

export function scaleForSlides({ width, height }: PictureSize): number {
  return Math.min(1, LONGEST_SIDE / Math.max(width, height), Math.sqrt(MOST_PIXELS / (width * height)));
}

export interface ReducedPicture {
  readonly binding: ContentBinding;
  readonly size: PictureSize;
}

/**
 * Draws the picture anew within its file: upright, and as large as slides need it. One that moves stays as it is, since
 * drawing would stop it, and so does one whose file is too large to be drawn.
 */
export async function reduceStagedPicture(
  hiddenPages: HiddenPages,
  path: string,
  mime: string,
): Promise<ReducedPicture | undefined> {
  if ((await stat(path)).size > LARGEST_DRAWN_FILE) return undefined;
  const source = { bytes: (await readStableFileSnapshot(path, LARGEST_DRAWN_FILE, 'Image')).bytes, mime };
  const facts = readFromBytes(encodedPictureFacts(source.bytes.length, mime), source.bytes);
  if (!facts || moves(source)) return undefined;

  const seen = displayedSize(facts);
  const size = sizeForSlides(seen);
  const drawn = withDensityOf(source, await pictureDrawnAlone(hiddenPages, source, size), size.width / seen.width);
  const bytes = withMetadataOf(source, { bytes: drawn, mime }, size, facts.orientation !== 1);
  await rewrite(path, bytes);
  return { binding: { sha256: sha256(bytes), bytes: bytes.length }, size };
}

/**
 * A copy that takes less memory to show. Nothing for a picture that moves, or whose file is too large to be drawn.
 *
 * @param size as the picture is seen, which may lie turned in its file
 */
export async function smallerPicture(
  hiddenPages: HiddenPages,
  path: string,
  mime: string,
  size: PictureSize,
): Promise<Uint8Array | undefined> {
  if ((await stat(path)).size > LARGEST_DRAWN_FILE) return undefined;
  const source = { bytes: (await readStableFileSnapshot(path, LARGEST_DRAWN_FILE, 'Image')).bytes, mime };
  return moves(source) ? undefined : pictureDrawnAlone(hiddenPages, source, size);
}

/** No slide shows a BMP, whose pixels take more room than any other picture's. As a PNG they stay the same. */
export async function bitmapAsPng(hiddenPages: HiddenPages, bytes: Uint8Array, size: PictureSize): Promise<Uint8Array> {
  if (bytes.length > LARGEST_DRAWN_FILE) {
    throw new AuthorError(text.images.tooLargeToDraw(Math.floor(LARGEST_DRAWN_FILE / 1_000_000)));
  }
  return pictureDrawnAlone(hiddenPages, { bytes, mime: 'image/bmp', drawnMime: 'image/png' }, sizeForSlides(size));
}

function sizeForSlides(size: PictureSize): PictureSize {
  const scale = scaleForSlides(size);
  const scaled = (side: number) => Math.max(1, Math.floor(side * scale));
  return { width: scaled(size.width), height: scaled(size.height) };
}

/** A page for one picture. Whoever draws many opens it once. */
export async function pictureDrawnAlone(
  hiddenPages: HiddenPages,
  source: Omit<PictureToDraw, 'size'>,
  size: PictureSize,
): Promise<Uint8Array> {
  const page = await hiddenPages.open({ size: { width: 64, height: 64 }, source: { file: SLIDES_PAGE_FILE } });
  try {
    return await drawnPicture(slidesPageOf(page), source, size);
  } finally {
    await page.close();
  }
}

export async function drawnPicture(
  page: Pick<SlidesPage, 'drawPicture'>,
  source: Omit<PictureToDraw, 'size'>,
  size: PictureSize,
): Promise<Uint8Array> {
  const drawn = await page.drawPicture({ ...source, size }).catch((cause: unknown) => {
    // What ends such a page is the memory that it would need.
    throw new AuthorError(text.images.exceedsSize, { cause });
  });
  if ('error' in drawn) throw new AuthorError(REFUSALS[drawn.error]());
  return drawn.bytes;
}

const REFUSALS = {
  size: () => text.images.exceedsSize,
  encode: () => text.images.notEncoded,
  decode: () => text.images.convertToRead,
};

function moves({ bytes, mime }: EncodedPicture): boolean {
  if (mime === 'image/png') return pngChunks(bytes).some(({ type }) => type === 'acTL');
  const chunks = webpChunks(bytes.length, (type) => type === 'ANIM');
  return mime === 'image/webp' && readFromBytes(chunks, bytes).at(-1)?.type === 'ANIM';
}

/** With fewer pixels a PNG is as large as before, wherever its size on paper or on a sharp display counts. */
function withDensityOf({ bytes, mime }: EncodedPicture, drawn: Uint8Array, scale: number): Uint8Array {
  const chunk = mime === 'image/png' && pngChunks(bytes).find(({ type, data }) => type === 'pHYs' && data.length === 9);
  if (!chunk) return drawn;
  const density = chunk.data.slice();
  const view = viewOf(density);
  for (const at of [0, 4]) view.setUint32(at, Math.round(view.getUint32(at) * scale));
  return withChunkAfterHeader(drawn, 'pHYs', density);
}

async function rewrite(path: string, bytes: Uint8Array): Promise<void> {
  const file = await open(path, constants.O_WRONLY | (constants.O_NOFOLLOW ?? 0));
  try {
    await writeFully(file, bytes, 0);
    await file.truncate(bytes.length);
    await file.sync();
  } finally {
    await file.close();
  }
}
