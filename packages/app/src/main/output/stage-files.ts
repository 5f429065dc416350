/**
 * Copies of the files that an output shows. Its page reads these and never the author's own, so nothing changes under
 * it however long it works; and a presentation that changed while it was copied gives no output at all.
 */
import { mkdir, rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { AuthorError } from '@velmora/core/messages/author-message';
import {
  DependencyStaleError,
  type RenderDependencies,
  type RenderFiles,
  type ResourceRecord,
} from '@velmora/core/render/files';
import { copyContainedFile } from '@velmora/storage/files/copies';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { stagedPath } from './file-addresses.ts';

export interface StagingOptions {
  readonly files: Pick<RenderFiles, 'verifyRenderDependencies'>;
  /** A new folder, which is gone when staging fails. */
  readonly folder: string;
  /** The records whose files the output shows. */
  readonly isShown: (record: ResourceRecord) => boolean;
  readonly signal?: AbortSignal | undefined;
}

export async function stageOutputFiles(
  dependencies: RenderDependencies,
  { files, folder, isShown, signal }: StagingOptions,
): Promise<void> {
  const staged = new Set<string>();
  try {
    for (const record of dependencies.records) {
      signal?.throwIfAborted();
      const root = scopeRoot(record, dependencies);
      const path = join(folder, stagedPath(record));
      if (root === undefined || staged.has(path) || !isShown(record)) continue;
      staged.add(path);
      await mkdir(dirname(path), { recursive: true });
      await copyContainedFile(record.absolutePath!, path, root);
    }
    signal?.throwIfAborted();
    await files.verifyRenderDependencies(dependencies); // so the copies are of the files that were read
  } catch (error) {
    await rm(folder, { recursive: true, force: true }).catch(() => undefined);
    const hasChanged = error instanceof DependencyStaleError || isRetryableRead(error);
    throw hasChanged ? new AuthorError({ code: 'output.files-changed' }, { cause: error }) : error;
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
