/**
 * Changing members so that between the last look at them and the last change there are only statuses and renames.
 *
 * New bytes are written and flushed beside their places first. A power cut then leaves each member whole, old or new;
 * a member whose bytes were flushed after its rename could come back empty.
 */
import type { BigIntStats } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { decodeUtf8 } from '@velmora/core/base/text/utf8';
import { errnoCode, errorMessage } from '@velmora/core/messages/caught-errors';
import type { FileBytes } from '../files/file-bytes.ts';
import { fileTimesSettleIn, nsFileFingerprint } from '../files/file-identity.ts';
import { unlessMissing, unlessMissingSync } from '../files/missing-files.ts';
import { retryRenameSync, retryTransientIo, transientRetryWait } from '../files/retry.ts';
import { stagedFileName } from '../files/staged-names.ts';
import { saveVersion } from '../versions/saved-versions.ts';
import { markedTime } from './save-marks.ts';
import type { HeldFile, MemberObservation, PresentationStorePaths, StoreContext, StoreFileSystem } from './types.ts';

export interface MemberChange {
  readonly path: string;
  /** Null removes the member. */
  readonly bytes: FileBytes | null;
  /** Permission bits. */
  readonly mode: number;
  /** Where the bytes wait for their rename. */
  readonly staged: string;
}

/** Permission bits of a member that is new. */
export const NEW_MEMBER_MODE = 0o644;

export function memberChange(path: string, bytes: FileBytes | null, mode: number): MemberChange {
  return { path, bytes, mode, staged: join(dirname(path), stagedFileName()) };
}

/** Every change that was given a name may have left a file, so a failure is followed by `dropStaged`. */
export async function writeStaged(fileSystem: StoreFileSystem, { bytes, mode, staged }: MemberChange): Promise<void> {
  if (bytes) await retryTransientIo(() => fileSystem.writeFileExclusive(staged, bytes, mode));
}

/** Tells those who have the folder open elsewhere that no other program wrote this. */
export async function markStaged(fileSystem: StoreFileSystem, { bytes, staged }: MemberChange): Promise<void> {
  if (!bytes) return;
  try {
    await fileSystem.setTime(staged, markedTime(await fileSystem.lstat(staged)));
  } catch {
    // the drive lets nobody set times
  }
}

export async function dropStaged(fileSystem: StoreFileSystem, changes: readonly MemberChange[]): Promise<void> {
  await sideBySide(changes, ({ staged }) => fileSystem.rm(staged, { force: true }).catch(() => {}));
}

/**
 * Makes the change, if the member still has the status that it was seen with, or is still missing; false when somebody
 * else has changed it. A program that rewrites a file in place keeps its identity, so size and times count too.
 */
export function placeChange(
  fileSystem: StoreFileSystem,
  { path, bytes, staged }: MemberChange,
  seen: BigIntStats | undefined,
): boolean {
  if (!seen && !claimName(fileSystem, path)) return false;
  return retryRenameSync(() => {
    if (seen) {
      const stats = unlessMissingSync(() => fileSystem.lstatSync(path));
      if (!stats || nsFileFingerprint(stats) !== nsFileFingerprint(seen)) return false;
    }
    if (bytes) fileSystem.renameSync(staged, path);
    else fileSystem.unlinkSync(path);
    return true;
  });
}

/** A rename alone would replace a file that somebody else makes just now. */
function claimName(fileSystem: StoreFileSystem, path: string): boolean {
  try {
    fileSystem.claimFileSync(path);
    return true;
  } catch (error) {
    if (errnoCode(error) === 'EEXIST') return false;
    throw error;
  }
}

/** A member that a save has changed. */
export interface ReplacedMember {
  readonly change: MemberChange;
  readonly before: MemberObservation;
  /** The file that stood there: other programs may have it open. */
  readonly held: HeldFile | undefined;
}

/**
 * A program that rewrites a member in place may have opened it just before it was replaced. What it writes then lands in
 * a file that has no name any more; so it is put where it was meant to go, as if it had come a moment later. When another
 * program was faster, it becomes a saved version.
 */
export async function keepLateWrites(
  { fileSystem, diagnose }: StoreContext,
  paths: PresentationStorePaths,
  replaced: readonly ReplacedMember[],
): Promise<void> {
  for (const member of replaced) {
    try {
      await keepLateWrite(fileSystem, paths, member);
    } catch (error) {
      diagnose('late-write', paths.root, { path: member.change.path, reason: errorMessage(error) });
    }
  }
}

async function keepLateWrite(
  fileSystem: StoreFileSystem,
  paths: PresentationStorePaths,
  { change, before, held }: ReplacedMember,
): Promise<void> {
  const bytes = before.status === 'present' && held ? await lateBytes(before.stats, held) : undefined;
  if (!bytes || !change.bytes) return;
  const late = memberChange(change.path, bytes, change.mode);
  try {
    await writeStaged(fileSystem, late);
    const now = fileSystem.lstatSync(change.path);
    const written = fileSystem.readFileSync(change.path);
    if (written.equals(bytes)) return;
    const isOurs = written.equals(change.bytes);
    if (!isOurs || !placeChange(fileSystem, late, now)) await keepAsVersion(fileSystem, paths, late);
  } finally {
    await dropStaged(fileSystem, [late]);
  }
}

/** Versions hold the pair alone. */
async function keepAsVersion(
  fileSystem: StoreFileSystem,
  { root, json, markdown }: PresentationStorePaths,
  { path, bytes }: MemberChange,
): Promise<void> {
  if (path !== json && path !== markdown) return;
  const textOf = (member: string) =>
    decodeUtf8((member === path ? bytes! : fileSystem.readFileSync(member)).whole, basename(member));
  await saveVersion(root, { presentation: textOf(json), slides: textOf(markdown) });
}

/** Eight pauses, a good second together. */
const LOOKS = 8;

/** What the file holds once its writer rests; nothing when nobody wrote it, or only emptied it. */
async function lateBytes(before: BigIntStats, held: HeldFile): Promise<FileBytes | undefined> {
  let seen = await held.stats();
  if (isUnwritten(before, seen)) return undefined;
  for (let look = 1; look <= LOOKS; look++) {
    await transientRetryWait(look);
    const now = await held.stats();
    if (now.size > 0n && isUnwritten(seen, now) && fileTimesSettleIn(now) === 0) return held.read();
    seen = now;
  }
  if (seen.size > 0n) throw new Error('Its writer never rested');
  return undefined;
}

/** The times of a file's names don't count: the save has just taken one. */
function isUnwritten(before: BigIntStats, after: BigIntStats): boolean {
  return after.mtimeNs === before.mtimeNs && after.size === before.size;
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
