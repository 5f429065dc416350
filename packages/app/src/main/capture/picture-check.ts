/** Pictures that a page couldn't load. An output without them would be a wrong one, so it is refused. */
import { stat } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { presentationMediaTypeForPath } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { formatAuthorMessage } from '@velmora/core/messages/format-message';
import { parseSchemeUrl } from '@velmora/shell/addresses';
import type { LostPicture } from '../../shared/contracts/slides-page.ts';
import { documentFileRoots, type ExportDocument } from '../output/export-document.ts';
import { WEB_VIDEO_POSTER } from '../output/file-addresses.ts';

/** A file that isn't there is no reason: the slide says so itself, and the author was told. */
export async function refuseUnloadedPictures(
  lost: readonly LostPicture[],
  document: Pick<ExportDocument, 'fileKey' | 'fileRoot' | 'auxiliaryFileRoots' | 'slides'>,
): Promise<void> {
  // Leads from the key in a picture's address to the folder on disk that it stands for.
  const roots = new Map(documentFileRoots(document).map(({ key, root }) => [key, root]));
  for (const { slide, url, alt } of lost) {
    const place = parseSchemeUrl(url, ['vq-file']);
    const root = place && roots.get(place.key);
    // An address of another scheme, or with a key this document doesn't have, is passed over
    // without a refusal.
    if (!place || root === undefined) continue;
    const refusal = await refusalOf(place.path, join(root, place.path), { alt, isStill: url.includes('still=') });
    if (!refusal) continue;
    const values = { ...refusal, state: 'unreadable' } as const;
    const sentence = formatAuthorMessage(text.authorMessages, { code: 'file.unavailable', values });
    // The first picture that is refused ends the loop, so later ones stay unnamed. The lost
    // picture gives its slide as a position in the document, while the author reads that slide's
    // index: position 0 may be slide 3.
    throw new AuthorError(text.export.onSlide(document.slides[slide]!.index, sentence));
  }
}

/**
 * Posters and poster frames are refused without a look at the disk. Only for other pictures does
 * the file decide: one that exists but wasn't loaded is refused, one that is missing gives
 * undefined and is let through.
 */
async function refusalOf(
  path: string,
  file: string,
  { alt, isStill }: { readonly alt: string; readonly isStill: boolean },
): Promise<{ readonly kind: 'poster' | 'poster-frame' | 'image'; readonly path: string } | undefined> {
  // This poster is named by its alt text, the others by their file name.
  if (path === WEB_VIDEO_POSTER) return { kind: 'poster', path: alt };
  if (isStill && presentationMediaTypeForPath(path) === 'video') return { kind: 'poster-frame', path: basename(path) };
  return (await isFile(file)) ? { kind: 'image', path: basename(path) } : undefined;
}

/**
 * Any failure of stat counts as no file, and so does a folder.
 */
const isFile = (path: string): Promise<boolean> =>
  stat(path).then(
    (stats) => stats.isFile(),
    () => false,
  );
