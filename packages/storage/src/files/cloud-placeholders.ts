/**
 * Files that iCloud Drive keeps only by name. In the file's folder a hidden entry stands in for it until the system
 * has downloaded it. A file that is still away is told apart from one that is missing: the first comes back by itself.
 */
import type { Stats } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { iCloudPlaceholderName, materializedNameForICloudPlaceholder } from '@velmora/core/base/names/file-names';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { pathExists } from './file-identity.ts';
import { ICloudFileUnavailableError } from './read-errors.ts';

/** Asks the system to fetch files. It is done once it has asked, not once they are here. */
export type DownloadRequest = (paths: readonly string[]) => Promise<void>;

let requestDownloads: DownloadRequest = async () => {}; // no cloud drive: the files wait for the author

export function setICloudDownloadRequest(request: DownloadRequest): void {
  requestDownloads = request;
}

export function requestICloudDownload(path: string): Promise<void> {
  return requestDownloads([path]);
}

export function requestICloudDownloads(paths: readonly string[]): Promise<void> {
  return requestDownloads(paths);
}

export function iCloudPlaceholderPath(path: string): string {
  return join(dirname(path), iCloudPlaceholderName(basename(path)));
}

/** Refuses to go on with a file that is away, after asking for it. */
export async function requireDownloaded(path: string): Promise<void> {
  if (!(await placeholderStands(path))) return;
  await requestICloudDownload(path);
  throw new ICloudFileUnavailableError(path);
}

/** The files that are away, by the entries of their folder. */
function iCloudPlaceholderFiles(
  entries: Iterable<string>,
  folder: string,
  counts: (name: string) => boolean = () => true,
): string[] {
  return Array.from(entries, materializedNameForICloudPlaceholder)
    .filter((name) => name !== undefined && counts(name))
    .map((name) => join(folder, name!));
}

/** Refuses to go on with a folder that lacks files which are away, after asking for all of them. */
export async function throwForICloudPlaceholders(
  entries: Iterable<string>,
  folder: string,
  counts?: (name: string) => boolean,
): Promise<void> {
  const away = iCloudPlaceholderFiles(entries, folder, counts);
  if (away[0] === undefined) return;
  await requestICloudDownloads(away);
  throw new ICloudFileUnavailableError(away[0]);
}

/**
 * Whether the file's content is with a cloud drive although the file itself stands there. macOS shows such a file with
 * its full size and no blocks; on other systems small files can look the same.
 */
export function isDatalessStats(
  { size, blocks }: Pick<Stats, 'size' | 'blocks'> | { readonly size: bigint; readonly blocks: bigint },
  platform: NodeJS.Platform = process.platform,
): boolean {
  return platform === 'darwin' && size > 0 && Number(blocks) === 0;
}

async function placeholderStands(path: string): Promise<boolean> {
  try {
    return await pathExists(iCloudPlaceholderPath(path));
  } catch (error) {
    if (errnoCode(error) === 'ENAMETOOLONG') return false; // a name too long for a placeholder has none
    throw error;
  }
}
