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
import { rememberedTheme } from '../documents/remembered-theme.ts';

/** @returns the new folder */
export async function keepLostWork(host: DocumentHost, documents: string): Promise<string> {
  const { core, folder, theme } = host;
  const sources = { pair: host.pair.sources(core.document), theme: rememberedTheme(theme) };
  const temporary = await mkdtemp(join(tmpdir(), 'velmora-lost-'));
  let copy: CopySnapshot | undefined;
  try {
    copy = await stageSaveCopy({ ...sources, root: await folder.availableRoot() }, temporary).catch(
      () => stageSaveCopy({ ...sources, root: null }, temporary), // the words matter most
    );
    await mkdir(documents, { recursive: true });
    const name = freeFileName(new FolderNames(await readdir(documents)), folder.name);
    return await publishSaveCopy(join(documents, name), copy);
  } finally {
    await copy?.dispose();
    await rm(temporary, { recursive: true, force: true });
  }
}
