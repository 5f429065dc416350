/**
 * Files that an author drops on the media library or pastes there, and whole folders of them. A folder keeps together
 * what is in it: it never mingles with another one of its name.
 */
import { basename, dirname, join } from 'node:path';
import { compareText } from '@velmora/core/base/data/lists';
import { FolderNames, freeFileName, portableNameFrom } from '@velmora/core/base/names/file-names';
import { PRESENTATION_MEDIA_DIRECTORY } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { entryAt } from '@velmora/storage/files/file-identity';
import { folderEntries } from '@velmora/storage/files/folder-paths';
import { unlessMissing } from '@velmora/storage/files/missing-files';
import type { DroppedMedia } from '../../shared/contracts/media-library.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import type { EditingSession } from '../runtime/editing-session/session.ts';
import { failureSentence } from '../windows/failure-words.ts';
import { retireMedia } from './file-changes.ts';
import { importFile, type ImportTools } from './imports.ts';
import { forgetInventory } from './inventory.ts';
import type { FileSizes } from './same-files.ts';

export interface CopyOptions {
  readonly folder?: string | undefined;
  /** The folder out of which no link may lead. */
  readonly containmentRoot?: string | undefined;
  readonly tools?: ImportTools | undefined;
}

/** One step for all of them. A file that can't be used leaves the others alone. */
export async function copyIntoMedia(
  session: EditingSession,
  paths: readonly string[],
  { folder = PRESENTATION_MEDIA_DIRECTORY, containmentRoot, tools }: CopyOptions = {},
): Promise<DroppedMedia> {
  const { host } = session;
  const files: string[] = [];
  const made: string[] = [];
  const refused: string[] = [];
  const sizes: FileSizes = new Map();
  for (const { path, inside } of await droppedFiles(paths, await takenNames(host, folder))) {
    const place = [...folder.split('/').slice(1), ...inside].join('/');
    try {
      const { file, created } = await importFile(host, path, {
        folder: place,
        reuse: place === '' ? 'anywhere' : 'never',
        sizes,
        ...(containmentRoot !== undefined && { containmentRoot }),
        ...tools,
      });
      files.push(file);
      if (created) made.push(...foldersBetween(folder, file), file);
    } catch (error) {
      refused.push(failureSentence(error));
    }
  }
  if (made.length > 0) {
    await session.changeFiles(async () => ({
      name: text.mediaFiles.steps.copy,
      files: await retireMedia(host, [...new Set(made)], { isThere: true }),
    }));
  }
  forgetInventory(host);
  return { files, refused };
}

/** The names that nothing new may have in a folder of the library. Undo can bring back what was deleted there. */
export async function takenNames({ folder, retired }: DocumentHost, inside: string): Promise<FolderNames> {
  const entries = await unlessMissing(() => folderEntries(join(folder.root, inside)));
  const gone = retired.paths.filter((path) => dirname(path) === inside).map((path) => basename(path));
  return new FolderNames([...(entries ?? []), ...gone]);
}

/** The folders that came with a file. */
function foldersBetween(folder: string, file: string): string[] {
  const segments = dirname(file).split('/');
  const depth = folder.split('/').length;
  return segments.slice(depth).map((_, index) => segments.slice(0, depth + index + 1).join('/'));
}

interface DroppedFile {
  readonly path: string;
  /** The folders that it was dropped in. */
  readonly inside: readonly string[];
}

/** As many as anybody drops on purpose; a whole disk is none. */
const MOST_DROPPED = 5000;

async function droppedFiles(paths: readonly string[], names: FolderNames): Promise<readonly DroppedFile[]> {
  const found: DroppedFile[] = [];
  const open: DroppedFile[] = paths.map((path) => ({ path, inside: [] }));
  for (const { path, inside } of open) {
    const entry = await entryAt(path);
    if (!entry?.isDirectory()) {
      found.push({ path, inside });
    } else {
      const wanted = portableNameFrom(basename(path), { fallback: text.mediaFiles.untitledFolder });
      const name = inside.length === 0 ? freeFileName(names, wanted) : wanted;
      if (inside.length === 0) names.add(name);
      const entries = (await folderEntries(path)).filter((each) => !each.startsWith('.')).sort(compareText);
      open.push(...entries.map((each) => ({ path: join(path, each), inside: [...inside, name] })));
    }
    if (open.length > MOST_DROPPED) throw new AuthorError(text.mediaFiles.tooMany);
  }
  return found;
}
