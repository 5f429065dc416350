/**
 * The last resort for a presentation whose window is gone and whose folder can't be written: everything that there is of
 * it goes to a new folder among the author's documents.
 */
import { cp, mkdir, readdir, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { FolderNames, freeFileName } from '@velmora/core/base/names/file-names';
import {
  PRESENTATION_FILE,
  PRESENTATION_FILE_DIRECTORIES,
  PRESENTATION_MARKDOWN_FILE,
  THEMES_FOLDER,
  VERSIONS_FOLDER,
} from '@velmora/core/base/names/member-paths';
import { syncTree } from '@velmora/storage/files/flushes';
import { renameDirectoryToNew } from '@velmora/storage/files/folder-moves';
import { stagedFolderName } from '@velmora/storage/files/staged-names';
import type { DocumentHost } from '../documents/document-host.ts';

/** @returns the new folder */
export async function keepLostWork({ core, folder, pair }: DocumentHost, documents: string): Promise<string> {
  const { jsonText, markdownText } = pair.sources(core.document);
  await mkdir(documents, { recursive: true });
  const staging = join(documents, stagedFolderName());
  await mkdir(staging);
  try {
    for (const name of [...PRESENTATION_FILE_DIRECTORIES, THEMES_FOLDER, VERSIONS_FOLDER]) {
      // The folder may be gone, or unreadable in part: the words matter most.
      await cp(join(folder.root, name), join(staging, name), { recursive: true }).catch(() => undefined);
    }
    await writeFile(join(staging, PRESENTATION_FILE), jsonText);
    await writeFile(join(staging, PRESENTATION_MARKDOWN_FILE), markdownText);
    await syncTree(staging);
    const target = join(documents, freeFileName(new FolderNames(await readdir(documents)), folder.name));
    await renameDirectoryToNew(staging, target);
    return target;
  } finally {
    await rm(staging, { recursive: true, force: true }).catch(() => undefined);
  }
}
