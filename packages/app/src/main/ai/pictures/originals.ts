/**
 * Originals of pictures that are drawn anew. A digest proves that the provider gets the very picture that the author saw.
 * It is asked for after every edit, so a file that hasn't changed isn't read again.
 */
import { extname, join } from 'node:path';
import type { PictureData } from '@velmora/core/ai/chat-records';
import { LONGEST_PROVIDER_EDGE } from '@velmora/core/ai/picture-requests/openai-size';
import { text } from '@velmora/core/interface/text/current-text';
import { readFromBytes } from '@velmora/core/media/part-readings';
import { displayedSize, encodedPictureFacts } from '@velmora/core/media/pictures/encoded-pictures';
import { hasKeptMetadata } from '@velmora/core/media/pictures/metadata';
import type { PictureFacts } from '@velmora/core/media/pictures/types';
import { AuthorError } from '@velmora/core/messages/author-message';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import { sha256 } from '@velmora/storage/files/digests';
import { readStableFilePrefixSnapshot, readStableFileSnapshot } from '@velmora/storage/files/stable-reads';
import { nameByContent } from '../../media/file-kinds.ts';
import { pictureDrawnAlone } from '../../media/redraw-picture.ts';

const LARGEST = 20_000_000;
const LABEL = 'Original image';

/** What providers read. */
const SENT_AS_THEY_ARE = ['image/png', 'image/jpeg', 'image/webp'];

export interface OriginalImage {
  readonly sha256: string;
  readonly bytes: Uint8Array;
}

export class Originals {
  /** By the path of the file. */
  readonly #known = new Map<string, { readonly fingerprint: string; readonly sha256: string }>();

  async digest(root: string, file: string): Promise<string> {
    const path = join(root, file);
    const { size, fingerprint } = await readStableFilePrefixSnapshot(path, 0, LABEL, checksIn(root)).catch(
      tellMissing(file),
    );
    if (size > LARGEST) throw new AuthorError(text.images.original.tooLarge(Math.floor(LARGEST / 1e6)));
    const known = this.#known.get(path);
    return known?.fingerprint === fingerprint ? known.sha256 : (await this.read(root, file)).sha256;
  }

  /** @param expected the digest that the author has agreed to */
  async read(root: string, file: string, expected?: string): Promise<OriginalImage> {
    const path = join(root, file);
    const { bytes, fingerprint } = await readStableFileSnapshot(path, LARGEST, LABEL, checksIn(root)).catch(
      tellMissing(file),
    );
    const digest = sha256(bytes);
    this.#known.set(path, { fingerprint, sha256: digest });
    if (expected !== undefined && digest !== expected) throw new AuthorError(text.images.original.changed);
    return { sha256: digest, bytes };
  }
}

const checksIn = (containmentRoot: string) => ({ containmentRoot, requireNonEmpty: true });

const tellMissing = (path: string) => (cause: unknown) => {
  if (!isMissingPath(cause)) throw cause;
  throw new AuthorError({ code: 'file.unavailable', values: { state: 'missing', kind: 'image', path } }, { cause });
};

/** Upright, as large as providers take pictures, and without what it tells of its author, such as where it was taken. */
export async function originalForProvider(
  bytes: Uint8Array,
  file: string,
  hiddenPages: HiddenPages,
): Promise<PictureData> {
  const { mime, type } = nameByContent(`original${extname(file)}`, bytes.subarray(0, 16)).type;
  const facts = type === 'image' ? readFromBytes(encodedPictureFacts(bytes.length, mime), bytes) : undefined;
  if (!facts) throw new AuthorError(text.images.original.unsupported);
  const isKnown = SENT_AS_THEY_ARE.includes(mime);
  const size = sizeForProvider(facts, mime);
  const isReady = isKnown && facts.orientation === 1 && size.width === facts.width && !hasKeptMetadata({ bytes, mime });
  const sent = { mime: isKnown ? mime : 'image/png', bytes };
  if (!isReady) sent.bytes = await pictureDrawnAlone(hiddenPages, { bytes, mime, drawnMime: sent.mime }, size);
  return { mimeType: sent.mime, data: Buffer.from(sent.bytes).toString('base64') };
}

/** Drawings have no pixels of their own: half of the edge shows all that a model makes of them. */
function sizeForProvider(facts: PictureFacts, mime: string) {
  const seen = displayedSize(facts);
  const fits = LONGEST_PROVIDER_EDGE / Math.max(seen.width, seen.height);
  const scale = mime === 'image/svg+xml' ? fits / 2 : Math.min(1, fits);
  const side = (length: number) => Math.max(1, Math.round(length * scale));
  return { width: side(seen.width), height: side(seen.height) };
}
