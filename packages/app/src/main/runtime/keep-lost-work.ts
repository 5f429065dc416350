/**
 * The last resort for a presentation whose window is gone and whose folder can't be written: a copy of it, as it stands,
 * among the author's documents.
 */
import { mkdir, mkdtemp, readdir, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { FolderNames, freeFileName } from '@velmora/core/base/names/file-names';
import { type CopySnapshot, publishSaveCopy, stageSaveCopy } from '../documents/save-copy.ts';
import type { DocumentHost } from '../documents/document-host.ts';

/** @returns the new folder */
export async function keepLostWork({ core, folder, pair }: DocumentHost, documents: string): Promise<string> {
  const sources = pair.sources(core.document);
  const temporary = await mkdtemp(join(tmpdir(), 'velmora-lost-'));
  let copy: CopySnapshot | undefined;
  try {
    copy = await stageSaveCopy({ pair: sources, root: await folder.availableRoot() }, temporary).catch(
      () => stageSaveCopy({ pair: sources, root: null }, temporary), // the words matter most
    );
    await mkdir(documents, { recursive: true });
    const name = freeFileName(new FolderNames(await readdir(documents)), folder.name);
    return await publishSaveCopy(join(documents, name), copy);
  } finally {
    await copy?.dispose();
    await rm(temporary, { recursive: true, force: true });
  }
}
