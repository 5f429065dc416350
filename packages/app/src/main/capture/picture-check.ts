/** Pictures that a page couldn't load. An output without them would be a wrong one, so it is refused. */
import { stat } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { presentationMediaTypeForPath } from '@velmora/core/base/names/member-paths';
import { AuthorError } from '@velmora/core/messages/author-message';
import { parseSchemeUrl } from '@velmora/shell/addresses';
import type { LostPicture } from '../../shared/contracts/slides-page.ts';
import { documentFileRoots, type ExportDocument } from '../output/export-document.ts';

/** A file that isn't there is no reason: the slide says so itself, and the author was told. */
export async function refuseUnloadedPictures(
  lost: readonly LostPicture[],
  document: Pick<ExportDocument, 'fileKey' | 'fileRoot' | 'auxiliaryFileRoots'>,
): Promise<void> {
  const roots = new Map(documentFileRoots(document).map(({ key, root }) => [key, root]));
  for (const { url } of lost) {
    const place = parseSchemeUrl(url, ['vq-file']);
    if (!place) continue;
    const path = basename(place.path);
    const isStill = url.includes('still=') && presentationMediaTypeForPath(place.path) === 'video';
    const root = roots.get(place.key);
    const isThere = root !== undefined && (await isFile(join(root, place.path)));
    if (!isStill && !isThere) continue;
    const kind = isStill ? 'poster-frame' : 'image';
    throw new AuthorError({ code: 'file.unavailable', values: { kind, path, state: 'unreadable' } });
  }
}

const isFile = (path: string): Promise<boolean> =>
  stat(path).then(
    (stats) => stats.isFile(),
    () => false,
  );
