/**
 * Copies of the files that an output shows. Its page reads these and never the author's own, so nothing changes under
 * it however long it works; and a presentation that changed while it was copied gives no output at all.
 */
import { mkdir, mkdtemp, rename, rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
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
import { filesChanged } from './files-changed.ts';
import type { KeptCopies } from './kept-copies.ts';
import type { OutputHold } from './output-store.ts';
import { sameFileBytes } from './same-bytes.ts';

export interface FileStagingOptions {
  readonly files: Pick<RenderFiles, 'verifyRenderDependencies'>;
  readonly folder: string;
  /** Of the folder, for as long as the copies are needed. */
  readonly hold: Pick<OutputHold, 'claim'>;
  /** The records whose files the output shows. */
  readonly isShown: (record: ResourceRecord) => boolean;
  /** What earlier outputs left. */
  readonly kept?: KeptCopies | undefined;
  readonly signal?: AbortSignal | undefined;
}

interface Copy {
  readonly record: ResourceRecord;
  readonly root: string;
  /** Where it is while nobody may see it. */
  readonly incoming: string;
  readonly path: string;
}

/** Other outputs may use the folder meanwhile, so copies come to their places only once all of them are right. */
export async function stageOutputFiles(dependencies: RenderDependencies, options: FileStagingOptions): Promise<void> {
  const { files, folder, kept, signal } = options;
  const incoming = await mkdtemp(join(folder, '.incoming-'));
  try {
    const copies = await copiesOf(dependencies, incoming, options);
    for (const { record, incoming: copy, root } of copies) {
      if (!(await sameFileBytes(record.absolutePath!, copy, { root, signal }))) throw filesChanged();
    }
    signal?.throwIfAborted();
    await files.verifyRenderDependencies(dependencies); // so the copies are of the files that were read
    for (const { record, incoming: copy, path } of copies) {
      await mkdir(dirname(path), { recursive: true });
      await rename(copy, path);
      if (record.verification.state === 'file') await kept?.offer(nameOf(record), path);
    }
    await kept?.keepOnly(new Set(dependencies.records.map(nameOf)));
  } catch (error) {
    const hasChanged = error instanceof DependencyStaleError || isRetryableRead(error);
    throw hasChanged ? filesChanged(error) : error;
  } finally {
    await rm(incoming, { recursive: true, force: true }).catch(() => undefined); // goes with the folder
  }
}

/** Copies what isn't there yet. */
async function copiesOf(
  dependencies: RenderDependencies,
  incoming: string,
  { folder, hold, isShown, kept, signal }: FileStagingOptions,
): Promise<readonly Copy[]> {
  const seen = new Set<string>();
  const copies: Copy[] = [];
  for (const record of dependencies.records) {
    signal?.throwIfAborted();
    const root = scopeRoot(record, dependencies);
    const name = nameOf(record);
    if (root === undefined || seen.has(name) || !isShown(record)) continue;
    seen.add(name);
    await hold.claim(name);
    const path = join(folder, stagedPath(record));
    if (await pathExists(path)) continue;
    if (record.verification.state === 'file' && (await kept?.place(name, path))) continue;
    const copy = join(incoming, String(copies.length));
    await copyContainedFile(record.absolutePath!, copy, root);
    copies.push({ record, root, incoming: copy, path });
  }
  return copies;
}

/** Differs for every state of every file. */
const nameOf = (record: ResourceRecord): string => dirname(stagedPath(record));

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
