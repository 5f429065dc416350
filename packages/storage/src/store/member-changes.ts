/**
 * Changing members so that between the last look at them and the last change there are only statuses and renames.
 *
 * New bytes are written and flushed beside their places first. A power cut then leaves each member whole, old or new;
 * a member whose bytes were flushed after its rename could come back empty.
 */
import type { BigIntStats } from 'node:fs';
import { dirname, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { nsFileFingerprint, settledFileStats } from '../files/file-identity.ts';
import { retryRenameSync, retryTransientIo } from '../files/retry.ts';
import { stagedFileName } from '../files/staged-names.ts';
import { unlessMissingSync, unlessMissing } from './missing-files.ts';
import type { HeldFile, StoreFileSystem } from './types.ts';

export interface MemberChange {
  readonly path: string;
  /** Null removes the member. */
  readonly bytes: Uint8Array | null;
  /** Permission bits. */
  readonly mode: number;
  /** Where the bytes wait for their rename. */
  readonly staged: string;
}

/** Permission bits of a member that is new. */
export const NEW_MEMBER_MODE = 0o644;

export function memberChange(path: string, bytes: Uint8Array | null, mode: number): MemberChange {
  return { path, bytes, mode, staged: join(dirname(path), stagedFileName()) };
}

/** Every change that was given a name may have left a file, so a failure is followed by `dropStaged`. */
export async function writeStaged(fileSystem: StoreFileSystem, { bytes, mode, staged }: MemberChange): Promise<void> {
  if (bytes) await retryTransientIo(() => fileSystem.writeFileExclusive(staged, bytes, mode));
}

export async function dropStaged(fileSystem: StoreFileSystem, changes: readonly MemberChange[]): Promise<void> {
  await sideBySide(changes, ({ staged }) => fileSystem.rm(staged, { force: true }).catch(() => {}));
}

/**
 * Makes the change, if the member still has the status that it was seen with, or is still missing. A program that rewrites a file in place keeps its identity,
 * so size and times count too.
 */
export function placeChange(
  fileSystem: StoreFileSystem,
  { path, bytes, staged }: MemberChange,
  seen: BigIntStats | undefined,
  changed: (path: string) => Error,
): void {
  if (!seen) claimName(fileSystem, path, changed);
  retryRenameSync(() => {
    if (seen) {
      const stats = unlessMissingSync(() => fileSystem.lstatSync(path));
      if (!stats || nsFileFingerprint(stats) !== nsFileFingerprint(seen)) throw changed(path);
    }
    if (bytes) fileSystem.renameSync(staged, path);
    else fileSystem.unlinkSync(path);
  });
}

/** A file that a change replaces, and that other programs may have open. */
export interface ReplacedFile {
  readonly change: MemberChange;
  readonly before: BigIntStats;
  readonly held: HeldFile;
}

/**
 * A program that rewrites a member in place may have opened it just before it was replaced. What it writes then lands in
 * a file that has no name any more; so it is put where it was meant to go, as if it had come a moment later.
 */
export async function keepLateWrites(fileSystem: StoreFileSystem, replaced: readonly ReplacedFile[]): Promise<void> {
  for (const { change, before, held } of replaced) {
    const stats = await held.stats();
    if (stats.mtimeNs === before.mtimeNs && stats.size === before.size) continue;
    await settledFileStats(stats, held.stats);
    const late = memberChange(change.path, await held.read(), change.mode);
    if (late.bytes?.length === 0) continue; // emptied, and nothing written
    try {
      await writeStaged(fileSystem, late);
      const now = fileSystem.lstatSync(change.path);
      const isOurs = Buffer.compare(fileSystem.readFileSync(change.path), change.bytes ?? NOTHING) === 0;
      if (isOurs) placeChange(fileSystem, late, now, () => new Error('Somebody else came later still'));
    } finally {
      await dropStaged(fileSystem, [late]);
    }
  }
}

const NOTHING = new Uint8Array();

/** A rename alone would replace a file that somebody else makes just now. */
function claimName(fileSystem: StoreFileSystem, path: string, changed: (path: string) => Error): void {
  try {
    fileSystem.claimFileSync(path);
  } catch (error) {
    throw errnoCode(error) === 'EEXIST' ? changed(path) : error;
  }
}

/** Makes the changed names survive a crash. */
export async function flushMemberFolders(
  fileSystem: StoreFileSystem,
  members: readonly { readonly path: string }[],
): Promise<void> {
  const folders = new Set(members.map(({ path }) => dirname(path)));
  // A theme's folder may have been removed since.
  await sideBySide([...folders], (folder) => unlessMissing(() => fileSystem.fsyncDirectory(folder)));
}
