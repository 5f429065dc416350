/**
 * Files of what was copied in another presentation. Anybody may have written the clipboard, any web page too, so what it
 * says of folders is only a claim: files come out of presentations that the author has open or opened lately, without a
 * link on the way, and only media.
 */
import { join } from 'node:path';
import { isHiddenPath, isNormalizedFilePath } from '@velmora/core/base/names/file-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { isWithinFolder, posixRelativePath } from '@velmora/storage/files/folder-paths';
import { spelledOnDisk } from '@velmora/storage/files/folder-walks';
import { unlessMissing } from '@velmora/storage/files/missing-files';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { folderIdentityName } from '@velmora/storage/store/paths';
import type { CopySource } from '../../shared/contracts/media.ts';

export interface ReadablePresentations {
  /** Those that windows show, by their folders' identity names. */
  readonly open: () => readonly { readonly key: string; readonly root: string }[];
  /** The folders that were opened lately. */
  readonly recent: () => Promise<readonly string[]>;
}

export interface PastedFile {
  readonly path: string;
  /** The folder in which the copy names it. */
  readonly root: string;
  /** The folder out of which no link may lead. */
  readonly containmentRoot: string;
}

export async function pastedFile(
  { folder, presentation, root }: CopySource,
  file: string,
  readable: ReadablePresentations,
): Promise<PastedFile> {
  const place = await placeNow(folder, presentation, readable);
  if (place === undefined) throw new AuthorError(text.presentationRuntime.slidePaste.notChosen);
  const isInside = root === presentation || isWithinFolder(presentation, root);
  if (!isInside || !isNormalizedFilePath(file) || isHiddenPath(file)) throw new AuthorError(text.files.notInside);
  const below = root === presentation ? '' : posixRelativePath(presentation, root);
  const rootNow = join(place, below);
  return { path: join(rootNow, await spelledOnDisk(rootNow, file)), root: rootNow, containmentRoot: place };
}

/** Where the presentation lies now: its folder may have been moved, and another one may stand in its place. */
async function placeNow(
  folder: string,
  presentation: string,
  { open, recent }: ReadablePresentations,
): Promise<string | undefined> {
  const shown = open().find(({ key }) => key === folder);
  if (shown) return shown.root;
  if (!(await recent()).includes(presentation)) return undefined;
  const identity = await unlessMissing(async () => storeFileSystem.directoryIdentitySync(presentation));
  return identity && folderIdentityName(identity) === folder ? presentation : undefined;
}
