/**
 * Which folders are presentations. It is told by the names in a folder alone, so a folder with a damaged presentation
 * still counts as one.
 */
import type { Dirent } from 'node:fs';
import { readdir } from 'node:fs/promises';
import { basename, dirname, resolve } from 'node:path';
import { materializedNameForICloudPlaceholder } from '@velmora/core/base/names/file-names';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { discoverPresentationFolder, type FolderMembers } from '@velmora/core/presentation/file/folder-members';
import { retryTransientIo } from '../files/retry.ts';

/**
 * The presentation's two files in a folder, or what is wrong with their names.
 *
 * @param beside entries that are neither, whatever they are called
 */
export async function presentationFolderState(
  root: string,
  beside: (name: string) => boolean = () => false,
): Promise<FolderMembers> {
  const entries = await retryTransientIo(() => readdir(root, { withFileTypes: true }));
  const folders = new Set(entries.filter((entry) => entry.isDirectory()).map(({ name }) => name));
  return discoverPresentationFolder(
    entries.map(({ name }) => name),
    (name) => folders.has(name) || beside(name),
  );
}

/** The nearest presentation that the folder is or lies in. */
export async function containingPresentation(folder: string): Promise<string | undefined> {
  for (let each = resolve(folder); ; each = dirname(each)) {
    if (await isPresentationFolder(each)) return each;
    if (each === dirname(each)) return undefined;
  }
}

/** A folder that can't be listed, or isn't there, is none. */
export async function isPresentationFolder(folder: string): Promise<boolean> {
  return isPresentation(await readdir(folder, { withFileTypes: true }).catch(() => []));
}

/** Whether these are the entries of a presentation. With a second copy of a file beside it, it still is one. */
export function isPresentation(entries: readonly Dirent[]): boolean {
  const fileName = ({ name }: Dirent) => materializedNameForICloudPlaceholder(name) ?? name;
  return entries.some((entry) => !entry.isDirectory() && fileName(entry).toLowerCase() === PRESENTATION_FILE);
}

/** The folder holds no whole presentation: a file is missing, or the names don't tell which two files it is. */
export class PairDiscoveryError extends AuthorError {
  readonly root: string;
  readonly state: FolderMembers;

  constructor(root: string, state: FolderMembers) {
    super(discoveryMessage(root, state));
    this.root = root;
    this.state = state;
  }
}

function discoveryMessage(root: string, state: FolderMembers): AuthorMessage {
  const missing = (file: string): AuthorMessage => ({
    code: 'file.pair-file-missing',
    values: { folder: basename(root) || root, file },
  });
  switch (state.kind) {
    case 'missing':
      return missing(PRESENTATION_FILE);
    case 'pair':
      return missing(PRESENTATION_MARKDOWN_FILE);
    case 'many':
      return { code: 'file.duplicates', values: { files: state.names, name: state.expected } };
    case 'renamed':
      return { code: 'file.presentation-renamed', values: { file: state.name, name: state.expected } };
  }
}
