/** The media files of one presentation: found on the disk as it is now, and described. */
import { lstat } from 'node:fs/promises';
import { basename } from 'node:path';
import { isNormalizedFilePath } from '@velmora/core/base/names/file-paths';
import { isMediaListPath, presentationMediaTypeForPath } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { readFromFile } from '@velmora/core/media/part-readings';
import { displayedSize } from '@velmora/core/media/pictures/encoded-pictures';
import { pngPixelsPerPoint } from '@velmora/core/media/pictures/png-density';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { requireDownloaded } from '@velmora/storage/files/cloud-placeholders';
import { walkContainedPath } from '@velmora/storage/files/folder-walks';
import { ICloudFileUnavailableError } from '@velmora/storage/files/read-errors';
import { readStableFileParts } from '@velmora/storage/files/stable-reads';
import { imageFileSize } from '@velmora/storage/resources/picture-files';

/** The absolute path of a file in the presentation. Without a link on its way: a link could lead anywhere. */
export async function containedMediaFile(root: string, path: string): Promise<string> {
  if (!isNormalizedFilePath(path)) throw new AuthorError(text.files.notInside);
  const walk = await walkContainedPath(root, path, (each) => lstat(each, { bigint: true }));
  if ('error' in walk) {
    if (errnoCode(walk.error) !== 'ENOENT') throw walk.error;
    await requireDownloaded(walk.path);
    throw new AuthorError(text.files.fileMissing);
  }
  if (!walk.leaf) {
    throw new AuthorError(walk.stats.isSymbolicLink() ? text.files.linkOnTheWay : text.files.fileMissing);
  }
  if (!walk.stats.isFile()) throw new AuthorError(text.files.notAFile);
  return walk.path;
}

export interface MediaDescription {
  readonly file: string;
  /** Whether the file is new in the presentation. */
  readonly created: boolean;
  readonly type: 'image' | 'video' | 'audio';
  /** Of a picture, in pixels and as it is seen. */
  readonly size?: PictureSize;
  /** How large the picture wants to be, where that isn't its size. */
  readonly placementSize?: PictureSize;
}

export async function describeMedia(root: string, path: string): Promise<MediaDescription> {
  const file = path.normalize('NFC');
  const type = presentationMediaTypeForPath(file);
  if (!type || !isMediaListPath(file)) throw new Error('Not a media file of the presentation');
  const found = await containedMediaFile(root, path).catch((error: unknown) => {
    if (error instanceof ICloudFileUnavailableError) throw error;
    throw new AuthorError(text.images.import.missing(basename(file)), { cause: error });
  });
  const description = { file, created: false, type };
  if (type !== 'image') return description;
  try {
    const size = displayedSize(await imageFileSize(found));
    const placementSize = await pngPlacementSize(found, size);
    return { ...description, size, ...(placementSize && { placementSize }) };
  } catch {
    return description; // a damaged picture is still a file that can be placed, replaced and deleted
  }
}

async function pngPlacementSize(path: string, { width, height }: PictureSize): Promise<PictureSize | undefined> {
  if (!/\.png$/i.test(path)) return undefined;
  const { value } = await readStableFileParts(path, 'Image', (range) => readFromFile(pngPixelsPerPoint(), range));
  return value === undefined ? undefined : { width: width / value, height: height / value };
}
