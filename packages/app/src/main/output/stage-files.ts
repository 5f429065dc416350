/**
 * Copies of the files that an output shows. Its page reads these and never the author's own, so nothing changes under
 * it however long it works; and a presentation that changed while it was copied gives no output at all.
 */
import { mkdir, mkdtemp, rename, rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { AuthorError } from '@velmora/core/messages/author-message';
import {
  DependencyStaleError,
  type RenderDependencies,
  type RenderFiles,
  type ResourceRecord,
} from '@velmora/core/render/files';
import { copyContainedFile } from '@velmora/storage/files/copies';
import { pathExists } from '@velmora/storage/files/file-identity';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { stagedPath } from './file-addresses.ts';
import type { OutputHold } from './output-store.ts';

export interface StagingOptions {
  readonly files: Pick<RenderFiles, 'verifyRenderDependencies'>;
  readonly folder: string;
  /** Of the folder, for as long as the copies are needed. */
  readonly hold: Pick<OutputHold, 'claim'>;
  /** The records whose files the output shows. */
  readonly isShown: (record: ResourceRecord) => boolean;
  readonly signal?: AbortSignal | undefined;
}

/** Other outputs may use the folder meanwhile, so copies come to their places only once all of them are right. */
export async function stageOutputFiles(
  dependencies: RenderDependencies,
  { files, folder, hold, isShown, signal }: StagingOptions,
): Promise<void> {
  const incoming = await mkdtemp(join(folder, '.incoming-'));
  const seen = new Set<string>();
  const copies = new Map<string, string>();
  try {
    for (const record of dependencies.records) {
      signal?.throwIfAborted();
      const root = scopeRoot(record, dependencies);
      const staged = stagedPath(record);
      if (root === undefined || seen.has(staged) || !isShown(record)) continue;
      seen.add(staged);
      await hold.claim(dirname(staged));
      const path = join(folder, staged);
      if (await pathExists(path)) continue;
      const copy = join(incoming, String(copies.size));
      copies.set(path, copy);
      await copyContainedFile(record.absolutePath!, copy, root);
    }
    signal?.throwIfAborted();
    await files.verifyRenderDependencies(dependencies); // so the copies are of the files that were read
    for (const [path, copy] of copies) {
      await mkdir(dirname(path), { recursive: true });
      await rename(copy, path);
    }
  } catch (error) {
    const hasChanged = error instanceof DependencyStaleError || isRetryableRead(error);
    throw hasChanged ? new AuthorError({ code: 'output.files-changed' }, { cause: error }) : error;
  } finally {
    await rm(incoming, { recursive: true, force: true }).catch(() => undefined); // goes with the folder
  }
}

/** The folder that the file lies in. Nothing for what isn't copied: fonts are in the markup, shipped files are served. */
function scopeRoot(
  { kind, status, reference, absolutePath }: ResourceRecord,
  { presentationRoot, themeWorkspaceRoot, textModelsRoot }: RenderDependencies,
): string | undefined {
  if (status !== 'available' || kind === 'font' || absolutePath === undefined) return undefined;
  switch (reference.scope) {
    case 'presentation':
      return presentationRoot;
    case 'theme':
      return themeWorkspaceRoot;
    case 'cache':
      return textModelsRoot ?? undefined;
    default:
      return undefined;
  }
}
