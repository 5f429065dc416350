/** Pictures that a page couldn't load. An output without them would be a wrong one, so it is refused. */
import { stat } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { presentationMediaTypeForPath } from '@velmora/core/base/names/member-paths';
import { AuthorError } from '@velmora/core/messages/author-message';
import { parseSchemeUrl } from '@velmora/shell/addresses';
import type { LostPicture } from '../../shared/contracts/slides-page.ts';
import type { ExportDocument } from '../output/export-document.ts';

/** A file that isn't there is no reason: the slide says so itself, and the author was told. */
export async function refuseUnloadedPictures(
  lost: readonly LostPicture[],
  { fileRoot }: Pick<ExportDocument, 'fileRoot'>,
): Promise<void> {
  for (const { url } of lost) {
    const place = parseSchemeUrl(url, ['vq-file']);
    if (!place) continue;
    const path = basename(place.path);
    const isStill = url.includes('still=') && presentationMediaTypeForPath(place.path) === 'video';
    const isThere = await stat(join(fileRoot, place.path)).then(
      (stats) => stats.isFile(),
      () => false,
    );
    if (!isStill && !isThere) continue;
    const kind = isStill ? 'poster-frame' : 'image';
    throw new AuthorError({ code: 'file.unavailable', values: { kind, path, state: 'unreadable' } });
  }
}
