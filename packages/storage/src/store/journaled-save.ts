/**
 * Saving a presentation's members as one change that survives a crash at any point.
 *
 * First the old and the new bytes of all members are kept in the workspace. Then a journal that names them is put in
 * its place by a hard link: this commits the save, for whoever finds the journal can finish it. Only then the members
 * change. A save also changes nothing that its caller hasn't seen: the pair must have the expected token, and each
 * theme file the text that the caller read.
 */
import { randomUUID } from 'node:crypto';
import { basename, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { MAX_TEXT_FILE_BYTES } from '@velmora/core/base/limits';
import type { LongText } from '@velmora/core/base/text/long-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { JOURNAL_FILE, STAGING_MARKER } from '../constants.ts';
import { sha256 } from '../files/digests.ts';
import { FileBytes } from '../files/file-bytes.ts';
import { unlessMissingSync } from '../files/missing-files.ts';
import { PassingError } from '../files/read-errors.ts';
import { retryTransientIo, retryTransientIoSync } from '../files/retry.ts';
import { ownProcessStart } from './journal-owner.ts';
import {
  buildJournalRecord,
  isTouched,
  journalStands,
  journalTargets,
  resolveRecoveryPath,
  writeJournal,
  type PlannedMember,
  type PlannedMembers,
} from './journal-record.ts';
import {
  dropStaged,
  flushMemberFolders,
  keepLateWrites,
  markStaged,
  memberChange,
  NEW_MEMBER_MODE,
  placeChange,
  writeStaged,
  type MemberChange,
  type ReplacedMember,
} from './member-changes.ts';
import {
  digestedMember,
  knownBytes,
  lastKnown,
  memberDigest,
  membersByPath,
  memberTooLarge,
  missingMember,
  noteMemberText,
  pairSnapshot,
  readPairStably,
  readPairStablySync,
  statusOf,
} from './pair-reads.ts';
import { folderIdentityName, makeTransactionFolder, prepareWorkspace, transactionFolder } from './paths.ts';
import { finalizeTransaction, removeTransactionFolder } from './recover-transaction.ts';
import { watchSaves } from './recovery.ts';
import { takeBackRefusedSave } from './refused-saves.ts';
import { bindTransactionEndpoint } from './transaction-endpoints.ts';
import {
  PresentationBusyError,
  PresentationStoreError,
  SaveConflictError,
  type CompositeChanges,
  type JournalTarget,
  type KnownMember,
  type MemberObservation,
  type PairObservation,
  type PresentationStorePaths,
  type PublishedJournal,
  type SaveJournal,
  type SaveResult,
  type StoreCallOptions,
  type StoreContext,
  type StoreFileSystem,
  type ThemeChange,
  type TransactionEndpoint,
} from './types.ts';

export interface SaveRequest {
  readonly changes: CompositeChanges;
  readonly expectedToken: string;
  readonly options: StoreCallOptions;
}

/** What a save found, and what it makes of it. */
interface SavePlan {
  readonly current: PairObservation;
  readonly members: PlannedMembers;
}

/** No save deletes one of the pair's files. */
interface PlannedPairMember extends PlannedMember {
  readonly desired: FileBytes;
  readonly newSha256: string;
}

export async function saveComposite(
  context: StoreContext,
  paths: PresentationStorePaths,
  { changes: asked, expectedToken, options }: SaveRequest,
): Promise<SaveResult> {
  const { fileSystem, ownership } = context;
  const themes = (asked.themes ?? []).map(({ path }) => path);
  const saves = watchSaves(context, paths, options);
  const current = await readPairStably(fileSystem, paths, { ...options, themes }, saves);
  const plannedThemes = (asked.themes ?? []).map((change) => planTheme(change, current, options));
  if (current.token !== expectedToken) return { status: 'conflict', observation: current };

  const json = planPairMember(paths, paths.json, current.json, asked.jsonText, options);
  const markdown = planPairMember(paths, paths.markdown, current.markdown, asked.markdownText, options);
  const plan: SavePlan = { current, members: [json, markdown, ...plannedThemes] };
  const touched = plan.members.filter(isTouched);
  const snapshot = pairSnapshot(paths, bytesOf(json), bytesOf(markdown));
  if (touched.length === 0) return { status: 'saved', snapshot };

  const changes = touched.map((member) => changeOf(paths, member));
  await prepareWorkspace(context, paths);
  const id = randomUUID();
  try {
    const published = await publishJournal(context, plan, id, changes);
    const replacement = await replaceMembers(context, plan, published, changes);
    await endSave(context, paths, published, replacement, options);
    return replacement.newer ? { status: 'conflict', observation: replacement.newer } : { status: 'saved', snapshot };
  } finally {
    ownership.transactions.settle(paths.journal, id);
    await dropStaged(fileSystem, changes);
  }
}

// ——— Planning

function planTheme(
  { path, beforeText, text }: ThemeChange,
  { themes }: PairObservation,
  { memberBytes = MAX_TEXT_FILE_BYTES }: StoreCallOptions,
): PlannedMember {
  const current = themes.get(path) ?? MISSING;
  if (memberDigest(current) !== (beforeText === null ? null : sha256(beforeText))) throw new SaveConflictError();
  const desired = text === null ? null : FileBytes.ofText(text);
  if (desired && desired.length > memberBytes) throw new RangeError('Theme file exceeds the member byte limit');
  return { path, current, desired, newSha256: desired && desired.sha256 };
}

const MISSING: MemberObservation = { status: 'missing' };

function planPairMember(
  paths: PresentationStorePaths,
  path: string,
  current: MemberObservation,
  text: string | LongText | undefined,
  { memberBytes = MAX_TEXT_FILE_BYTES }: StoreCallOptions,
): PlannedPairMember {
  const member = { path: basename(path), current };
  if (text === undefined) {
    if (current.status === 'missing') throw missingMember(paths, path);
    return { ...member, desired: current.bytes, newSha256: current.sha256 };
  }
  const desired = FileBytes.ofText(text, lastKnown(path)?.bytes);
  if (desired.length > memberBytes) throw memberTooLarge(path, memberBytes);
  const { sha256: newSha256 } = digestedMember(path, desired); // it is read again as soon as it is saved
  if (desired.areWellFormed) noteMemberText(newSha256, text);
  return { ...member, desired, newSha256 };
}

function bytesOf({ desired, newSha256 }: PlannedPairMember): KnownMember {
  return { bytes: desired, sha256: newSha256 };
}

function changeOf({ root }: PresentationStorePaths, { path, current, desired }: PlannedMember): MemberChange {
  if (current.status === 'missing') return memberChange(join(root, path), desired, NEW_MEMBER_MODE);
  // The rename that replaces a file doesn't ask for the right to write it, but its author set it read-only.
  if ((current.mode & 0o222) === 0) throw new AuthorError({ code: 'file.read-only', values: { file: basename(path) } });
  return memberChange(join(root, path), desired, current.mode);
}

// ——— Committing

/** Keeps all that recovery needs, and then commits the save. Nothing stays of a save that isn't committed. */
async function publishJournal(
  context: StoreContext,
  { current, members }: SavePlan,
  id: string,
  changes: readonly MemberChange[],
): Promise<PublishedJournal> {
  const { fileSystem, ownership, marksSaves } = context;
  const { paths } = current;
  const endpoint = await bindTransactionEndpoint(context, paths, id);
  try {
    const folder = transactionFolder(paths, id);
    await makeTransactionFolder(fileSystem, folder);
    const ownerBorn = await ownProcessStart(ownership);
    const owner = { transaction: id, ownerId: id, ownerBorn, endpoint: endpoint.name };
    const journal = buildJournalRecord({ ...owner, paths, members });
    const bytes = writeJournal(journal);
    const staged = join(folder, JOURNAL_FILE);

    const kept = [
      ...journalTargets(journal).flatMap((target, index) => recoveryFiles(paths, journal, target, members[index]!)),
      { path: join(folder, STAGING_MARKER), content: new Uint8Array() },
      { path: staged, content: bytes },
    ];
    await sideBySide([...changes, ...kept], (file) =>
      'staged' in file
        ? writeStaged(fileSystem, file).then(() => (marksSaves ? markStaged(fileSystem, file) : undefined))
        : retryTransientIo(() => fileSystem.writeFileExclusive(file.path, file.content, 0o600)),
    );
    await retryTransientIo(() => fileSystem.fsyncDirectory(folder));

    const published = { journal, sha256: sha256(bytes), endpoint };
    linkJournal(context, paths, published, staged);
    return published;
  } catch (error) {
    await endpoint.close().catch(() => {});
    await removeTransactionFolder(context, paths, id).catch(() => {}); // the next recovery removes it
    throw error;
  }
}

function recoveryFiles(
  paths: PresentationStorePaths,
  journal: SaveJournal,
  { stage, backup }: JournalTarget,
  { current, desired }: PlannedMember,
): { readonly path: string; readonly content: FileBytes }[] {
  const file = (path: string | null, content: FileBytes | null) =>
    path !== null && content ? [{ path: resolveRecoveryPath(paths, journal, path), content }] : [];
  return [...file(stage, desired), ...file(backup, current.status === 'present' ? current.bytes : null)];
}

function linkJournal(
  { fileSystem, ownership, diagnose }: StoreContext,
  paths: PresentationStorePaths,
  published: PublishedJournal & { readonly endpoint: TransactionEndpoint },
  staged: string,
): void {
  const { transaction, ownerId } = published.journal;
  try {
    retryTransientIoSync(() => fileSystem.linkSync(staged, paths.journal));
  } catch (error) {
    // A network drive may make the link and report a failure.
    if (!journalStands(fileSystem, paths, published)) {
      if (errnoCode(error) !== 'EEXIST') throw error;
      diagnose('journal-in-flight', paths.root, { transaction });
      throw new PresentationBusyError(paths.root);
    }
  }
  ownership.transactions.claim(paths.journal, ownerId, published.endpoint);
}

// ——— Changing the members

/** How far a save came. */
interface Replacement {
  /** What it changed itself, in this order. */
  readonly replaced: readonly ReplacedMember[];
  /** What stopped it. */
  readonly failure?: unknown;
  /** The pair that somebody else has written meanwhile; then nothing is replaced. */
  readonly newer?: PairObservation;
}

async function replaceMembers(
  { fileSystem }: StoreContext,
  plan: SavePlan,
  published: PublishedJournal,
  changes: readonly MemberChange[],
): Promise<Replacement> {
  const { paths, token } = plan.current;
  const replaced: ReplacedMember[] = [];
  try {
    await retryTransientIo(() => fileSystem.fsyncDirectory(paths.workspace));

    // From here to the last change no other work of this process runs.
    const seen = lookAgain(fileSystem, plan, published);
    if (seen.token !== token) return { replaced, newer: seen };
    const members = membersByPath(seen);
    for (const change of changes) {
      const before = members.get(change.path)!;
      const held = heldFile(fileSystem, change, before);
      // From now on it counts as replaced: a network drive may rename a file and report a failure.
      replaced.push({ change, before, held });
      if (placeChange(fileSystem, change, statusOf(before))) continue;
      replaced.pop();
      held?.close();
      throw changedMeanwhile(paths, change.path);
    }
    await flushMemberFolders(fileSystem, changes);
    return { replaced };
  } catch (failure) {
    return { replaced, failure };
  }
}

/** The members right before they change. Theme files must be what they were, and the journal must still be ours. */
function lookAgain(fileSystem: StoreFileSystem, { current }: SavePlan, published: PublishedJournal): PairObservation {
  const { paths, themes, token } = current;
  const seen = readPairStablySync(fileSystem, paths, { known: knownBytes(current), themes: [...themes.keys()] });
  if (folderIdentityName(fileSystem.directoryIdentitySync(paths.root)) !== folderIdentityName(paths.identity)) {
    throw new PresentationStoreError('Presentation root changed identity during save');
  }
  for (const [path, member] of themes) {
    if (memberDigest(seen.themes.get(path)!) !== memberDigest(member)) throw new SaveConflictError();
  }
  if (seen.token === token && !journalStands(fileSystem, paths, published)) {
    throw new PresentationStoreError('Presentation journal was displaced during save');
  }
  return seen;
}

/** Windows replaces no file that is open, be it by us or by a program that writes it. */
function heldFile(fileSystem: StoreFileSystem, { path, bytes }: MemberChange, before: MemberObservation) {
  const isReplaced = before.status === 'present' && bytes !== null && process.platform !== 'win32';
  return isReplaced ? unlessMissingSync(() => fileSystem.holdFileSync(path)) : undefined;
}

/** Somebody else has written it in that very moment. Another attempt finds what he wrote. */
function changedMeanwhile({ json, markdown }: PresentationStorePaths, path: string): Error {
  return path === json || path === markdown
    ? new PassingError(`Presentation member changed identity during replacement: ${path}`)
    : new SaveConflictError();
}

/** Removes the journal, and first takes back what a save has changed that failed. */
async function endSave(
  context: StoreContext,
  paths: PresentationStorePaths,
  published: PublishedJournal,
  { replaced, failure }: Replacement,
  limits: StoreCallOptions,
): Promise<void> {
  try {
    if (failure !== undefined) {
      await takeBackRefusedSave(context, paths, published, replaced, limits);
      throw failure;
    }
    await keepLateWrites(context, paths, replaced);
    // A journal that stays finds all members on one side, and whoever comes next removes it.
    await finalizeTransaction(context, paths, published).catch(() => {});
  } finally {
    for (const { held } of replaced) held?.close();
  }
}
