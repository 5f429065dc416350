/** Finds a file that the presentation has already, by what is in it. */
import { lstat } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { compareText } from '@velmora/core/base/data/lists';
import { numberedFileName } from '@velmora/core/base/names/file-names';
import { isMediaListPath, mediaFileType } from '@velmora/core/base/names/member-paths';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { nsFileFingerprint } from '@velmora/storage/files/file-identity';
import { digestStableFile } from '@velmora/storage/files/stable-reads';
import { mediaEntries } from './media-folders.ts';
import { nameWithDigest } from './names-apart.ts';

/** What a file holds. */
export interface ContentBinding {
  readonly sha256: string;
  readonly bytes: number;
}

/** Digests of files, good for as long as their fingerprints are the same. */
export interface FileDigests {
  get(path: string, fingerprint: string): string | undefined;
  set(path: string, fingerprint: string, sha256: string): void;
}

export interface SameFileSearch {
  /** The presentation's folder, and the folder in it whose files count. */
  readonly root: string;
  readonly directory: string;
  readonly wanted: string;
  /** Only files that carry the wanted name count. */
  readonly sameNameOnly: boolean;
  /** Deleted files that undo can bring back, by caseless key. */
  readonly retired: ReadonlySet<string>;
  readonly digests?: FileDigests | undefined;
  readonly sizes?: FileSizes | undefined;
}

/** How long files are, by their paths: whoever brings thousands of files doesn't look at all others for each of them. */
export type FileSizes = Map<string, number>;

/** The file at the wanted path comes first, then all others by their paths. */
export async function findSameMediaFile(
  { sha256, bytes }: ContentBinding,
  { root, directory, wanted, sameNameOnly, retired, digests, sizes = new Map() }: SameFileSearch,
): Promise<string | undefined> {
  const type = mediaFileType(wanted)?.type;
  const names = [basename(wanted), nameWithDigest(basename(wanted), sha256)];
  const paths: string[] = [];
  for await (const { path, kind } of mediaEntries(root, directory)) {
    const isCandidate =
      kind === 'file' &&
      isMediaListPath(path) &&
      mediaFileType(path)?.type === type &&
      (!sameNameOnly || names.some((name) => carriesName(basename(path), name))) &&
      !isRetired(path, retired);
    if (isCandidate) paths.push(path);
  }
  const unseen = paths.filter((path) => !sizes.has(path));
  await sideBySide(unseen, async (path) => {
    const stats = await lstat(join(root, path)).catch(() => undefined);
    if (stats) sizes.set(path, stats.size);
  });
  const isWanted = (path: string) => caselessKey(path) === caselessKey(wanted);
  const alike = paths
    .filter((path) => sizes.get(path) === bytes)
    .sort((a, b) => Number(isWanted(b)) - Number(isWanted(a)) || compareText(a, b));
  for (const path of alike) if ((await stableFileSha256(join(root, path), bytes, digests)) === sha256) return path;
  return undefined;
}

/** The name itself, or one that a file of this name got because the name was taken. */
function carriesName(name: string, wanted: string): boolean {
  const number = Number(/-([1-9]\d{0,8})(?:\.[^.]*)?$/.exec(name)?.[1] ?? 1);
  return [wanted, numberedFileName(wanted, number)].some((each) => caselessKey(each) === caselessKey(name));
}

function isRetired(path: string, retired: ReadonlySet<string>): boolean {
  if (retired.size === 0) return false;
  const segments = caselessKey(path).split('/');
  return segments.some((_, index) => retired.has(segments.slice(0, index + 1).join('/')));
}

/** The digest of a file of this size; nothing for any other file, and for one that changes while it is read. */
async function stableFileSha256(path: string, bytes: number, digests?: FileDigests): Promise<string | undefined> {
  const stats = await lstat(path, { bigint: true }).catch(() => undefined);
  if (!stats?.isFile() || stats.size !== BigInt(bytes)) return undefined;
  const known = digests?.get(path, nsFileFingerprint(stats));
  if (known !== undefined) return known;
  const read = await digestStableFile(path, 'Media file').catch(() => undefined);
  if (!read || read.size !== bytes) return undefined;
  digests?.set(path, read.fingerprint, read.sha256);
  return read.sha256;
}
