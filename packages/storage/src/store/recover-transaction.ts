/**
 * Finishing or undoing one save whose journal stands.
 *
 * All members are brought to one side, the new one where possible, and only then the journal is removed. No bytes are
 * written over that the journal doesn't know: where somebody wrote a member since, either nothing is left to do, or
 * everything stays as it is.
 */
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import { DISCARDED_MARKER, STAGING_MARKER, TORN_WRITE_BLOCK } from '../constants.ts';
import type { FileBytes } from '../files/file-bytes.ts';
import { retryTransientIo, retryTransientIoSync } from '../files/retry.ts';
import {
  boundedMemberRead,
  journalStands,
  resolveRecoveryPath,
  touchedMembers,
  touchedThemes,
  type SeenMember,
  type TargetMember,
} from './journal-record.ts';
import {
  dropStaged,
  flushMemberFolders,
  memberChange,
  NEW_MEMBER_MODE,
  placeChange,
  writeStaged,
  type MemberChange,
} from './member-changes.ts';
import {
  knownBytes,
  memberDigest,
  membersByPath,
  readPairStably,
  readPairStablySync,
  statusOf,
  type PairReadOptions,
} from './pair-reads.ts';
import { folderIdentityName, transactionFolder } from './paths.ts';
import { removeLeftEndpoint } from './transaction-endpoints.ts';
import {
  PresentationStoreError,
  type JournalTarget,
  type PresentationStorePaths,
  type PublishedJournal,
  type RecoveryAnswer,
  type SaveJournal,
  type StoreCallOptions,
  type StoreContext,
} from './types.ts';

type Side = 'old' | 'new';

/** "overtaken": somebody has written a member before the save's first change or after its last one. */
export async function recoverTransaction(
  context: StoreContext,
  paths: PresentationStorePaths,
  transaction: PublishedJournal,
  limits: Pick<StoreCallOptions, 'memberBytes'> = {},
): Promise<RecoveryAnswer | 'overtaken'> {
  const { journal } = transaction;
  const reading = { ...limits, themes: touchedThemes(journal) };
  const seen = await readPairStably(context.fileSystem, paths, reading).catch((error: unknown) => {
    const message = `Presentation pair cannot be inspected safely: ${errorMessage(error)}`;
    throw new PresentationStoreError(message, { cause: error });
  });
  const members = touchedMembers(journal, seen);
  const isDiscarded = await wasDiscarded(context, paths, journal);
  const common = commonSide(members);
  if (common === 'old' || (common === 'new' && !isDiscarded)) {
    await flushMemberFolders(context.fileSystem, members);
    await finalizeTransaction(context, paths, transaction);
    return common === 'new' ? 'finalized' : 'aborted';
  }

  const found = await sideBySide(members, (member) => withBothSides(context, paths, journal, member));
  const foreign = found.find(({ isForeign }) => isForeign);
  if (foreign) {
    if (commonSide(found.filter(({ isForeign }) => !isForeign))) return 'overtaken';
    throw new PresentationStoreError(`Presentation member ${foreign.target.path} has an unknown hash`);
  }
  const side = reachableSide(found, isDiscarded);
  const changes = found
    .filter((each) => !isOn(each, side))
    .map((each) => memberChange(each.path, each[side] ?? null, each.target.oldMode ?? NEW_MEMBER_MODE));
  if (side === 'old') changes.reverse();
  const known = { ...reading, known: knownBytes(seen) };
  if (!(await changeSeenMembers(context, paths, transaction, known, found, changes))) return 'none';
  return side === 'new' ? 'rolled-forward' : 'rolled-back';
}

/** The side that all these members stand on. */
function commonSide(members: readonly TargetMember[]): Side | undefined {
  return (['old', 'new'] as const).find((side) => members.every((member) => isOn(member, side)));
}

function isOn({ target, member }: TargetMember, side: Side): boolean {
  return memberDigest(member) === digestOn(target, side);
}

function digestOn({ oldSha256, newSha256 }: JournalTarget, side: Side): string | null {
  return side === 'new' ? newSha256 : oldSha256;
}

// ——— Bringing all members to one side

/** A member with its bytes on either side: null where it has no file, undefined where they are lost. */
interface FoundMember extends TargetMember {
  readonly old: FileBytes | null | undefined;
  readonly new: FileBytes | null | undefined;
  /** It holds neither, nor what an interrupted write leaves of both. */
  readonly isForeign: boolean;
}

async function withBothSides(
  { fileSystem }: StoreContext,
  paths: PresentationStorePaths,
  journal: SaveJournal,
  found: TargetMember,
): Promise<FoundMember> {
  const { target, member } = found;
  const bytesOn = async (side: Side, kept: string | null) => {
    if (digestOn(target, side) === null) return null;
    if (member.status === 'present' && isOn(found, side)) return member.bytes;
    const bytes = kept ? await boundedMemberRead(fileSystem, resolveRecoveryPath(paths, journal, kept)) : undefined;
    return bytes?.sha256 === digestOn(target, side) ? bytes : undefined;
  };
  const sides = { old: await bytesOn('old', target.backup), new: await bytesOn('new', target.stage) };
  const isForeign = !isOn(found, 'old') && !isOn(found, 'new') && !isTornBetween(member, sides.old, sides.new);
  return { ...found, ...sides, isForeign };
}

function reachableSide(found: readonly FoundMember[], isDiscarded: boolean): Side {
  if (!isDiscarded && found.every((each) => each.new !== undefined)) return 'new';
  if (found.every((each) => each.old !== undefined)) return 'old';
  throw new PresentationStoreError(
    isDiscarded
      ? 'A discarded presentation transaction has no complete old pair'
      : 'Presentation transaction has neither a complete new pair nor a complete old pair',
  );
}

/**
 * Changes members as they were seen, and ends the transaction. False when another process has ended it before.
 *
 * @param seen the members that must not have changed since
 */
export async function changeSeenMembers(
  context: StoreContext,
  paths: PresentationStorePaths,
  transaction: PublishedJournal,
  reading: PairReadOptions,
  seen: readonly SeenMember[],
  changes: readonly MemberChange[],
): Promise<boolean> {
  const { fileSystem } = context;
  try {
    await sideBySide(changes, (change) => writeStaged(fileSystem, change));

    // From here to the last change nothing yields.
    const members = membersByPath(readPairStablySync(fileSystem, paths, reading));
    if (folderIdentityName(fileSystem.directoryIdentitySync(paths.root)) !== folderIdentityName(paths.identity)) {
      throw new PresentationStoreError('Presentation root changed identity during recovery');
    }
    if (!journalStands(fileSystem, paths, transaction)) return false;
    for (const { path, member } of seen) {
      if (memberDigest(members.get(path)!) !== memberDigest(member)) throw changedDuringRecovery(path);
    }
    for (const change of changes) {
      const isPlaced = placeChange(fileSystem, change, statusOf(members.get(change.path)));
      if (!isPlaced) throw changedDuringRecovery(change.path);
    }
  } finally {
    await dropStaged(fileSystem, changes);
  }
  await flushMemberFolders(fileSystem, seen);
  await finalizeTransaction(context, paths, transaction);
  return true;
}

function changedDuringRecovery(path: string): Error {
  return new PresentationStoreError(`Presentation member ${path} changed during recovery`);
}

// ——— Torn writes

const NOTHING = new Uint8Array();

/** Whether an interrupted write explains what the member holds. A save tears no file, but cloud drives do. */
function isTornBetween(
  member: TargetMember['member'],
  before: FileBytes | null | undefined,
  after: FileBytes | null | undefined,
): boolean {
  if (member.status === 'missing' || before === undefined || after === undefined) return false;
  const [old, next, now] = [before?.whole ?? NOTHING, after?.whole ?? NOTHING, member.bytes.whole];
  return isTornWrite(now, next, old) || isTornWrite(now, old, next);
}

/**
 * Whether the bytes are a mix of two versions as a disk leaves it: whole blocks of either, and at most one block that
 * begins as the first and ends as the second. What the second version lacks at its end reads as zeros.
 */
export function isTornWrite(current: Uint8Array, first: Uint8Array, second: Uint8Array): boolean {
  if (current.length < Math.min(first.length, second.length)) return false;
  if (current.length > Math.max(first.length, second.length)) return false;
  let splitBlocks = 0;
  for (let start = 0; start < current.length; start += TORN_WRITE_BLOCK) {
    const end = Math.min(start + TORN_WRITE_BLOCK, current.length);
    let firstEnds = start;
    while (firstEnds < end && current[firstEnds] === first[firstEnds]) firstEnds++;
    let secondBegins = end;
    while (secondBegins > start && current[secondBegins - 1] === (second[secondBegins - 1] ?? 0)) secondBegins--;
    if (secondBegins > firstEnds) return false;
    if (firstEnds < end && secondBegins > start) splitBlocks++;
  }
  return splitBlocks <= 1;
}

// ——— The end of a transaction

/** Notes that a save was refused after it had begun to change members, so that nobody finishes it. */
export async function discardTransaction(
  { fileSystem }: StoreContext,
  paths: PresentationStorePaths,
  { transaction }: SaveJournal,
): Promise<void> {
  const folder = transactionFolder(paths, transaction);
  retryTransientIoSync(() => fileSystem.renameSync(join(folder, STAGING_MARKER), join(folder, DISCARDED_MARKER)));
  await retryTransientIo(() => fileSystem.fsyncDirectory(folder));
}

async function wasDiscarded(
  { fileSystem }: StoreContext,
  paths: PresentationStorePaths,
  { transaction }: SaveJournal,
): Promise<boolean> {
  const mark = join(transactionFolder(paths, transaction), DISCARDED_MARKER);
  return (await boundedMemberRead(fileSystem, mark)) !== undefined;
}

/**
 * Removes the journal, and then what it told of. A journal that is gone was removed by another process; the next one
 * at its path may be that of a living save, so it is looked at right before it is removed.
 */
export async function finalizeTransaction(
  context: StoreContext,
  paths: PresentationStorePaths,
  transaction: PublishedJournal,
): Promise<void> {
  const { fileSystem, ownership } = context;
  const { journal, endpoint } = transaction;
  if (journalStands(fileSystem, paths, transaction)) fileSystem.unlinkSync(paths.journal);
  await retryTransientIo(() => fileSystem.fsyncDirectory(paths.workspace));
  // A folder without a journal is removed by whoever finds it, so its owner needn't answer any more.
  if (endpoint) await endpoint.close().catch(() => {});
  else await removeLeftEndpoint(context, paths, journal.transaction);
  ownership.transactions.release(paths.journal, journal.ownerId);
  await removeTransactionFolder(context, paths, journal.transaction);
}

export async function removeTransactionFolder(
  { fileSystem }: Pick<StoreContext, 'fileSystem'>,
  paths: Pick<PresentationStorePaths, 'workspace'>,
  transaction: string,
): Promise<void> {
  const folder = transactionFolder(paths, transaction);
  await retryTransientIo(() => fileSystem.rm(folder, { recursive: true, force: true }));
}
