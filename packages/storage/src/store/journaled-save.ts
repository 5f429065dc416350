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
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { JOURNAL_FILE, STAGING_MARKER } from '../constants.ts';
import { sha256 } from '../files/digests.ts';
import { unlessMissingSync } from '../files/missing-files.ts';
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
  memberChange,
  NEW_MEMBER_MODE,
  placeChange,
  writeStaged,
  type MemberChange,
  type ReplacedFile,
} from './member-changes.ts';
import {
  knownBytes,
  memberDigest,
  membersByPath,
  memberTooLarge,
  missingMember,
  pairSnapshot,
  readPairStably,
  readPairStablySync,
  statusOf,
} from './pair-reads.ts';
import { folderIdentityName, makeTransactionFolder, prepareWorkspace, transactionFolder } from './paths.ts';
import { finalizeTransaction } from './recover-transaction.ts';
import { watchSaves } from './recovery.ts';
import { takeBackRefusedSave, type SaveTransaction } from './refused-saves.ts';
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
  readonly desired: Uint8Array;
  readonly newSha256: string;
}

export async function saveComposite(
  context: StoreContext,
  paths: PresentationStorePaths,
  { changes, expectedToken, options }: SaveRequest,
): Promise<SaveResult> {
  const { fileSystem, ownership } = context;
  const themes = (changes.themes ?? []).map(({ path }) => path);
  const saves = watchSaves(context, paths, options);
  const current = await readPairStably(fileSystem, paths, { ...options, themes }, saves);
  const plannedThemes = (changes.themes ?? []).map((change) => planTheme(change, current, options));
  if (current.token !== expectedToken) return { status: 'conflict', observation: current };

  const json = planPairMember(paths, paths.json, current.json, changes.jsonText, options);
  const markdown = planPairMember(paths, paths.markdown, current.markdown, changes.markdownText, options);
  const plan: SavePlan = { current, members: [json, markdown, ...plannedThemes] };
  const touched = plan.members.filter(isTouched);
  const snapshot = pairSnapshot(paths, bytesOf(json), bytesOf(markdown));
  if (touched.length === 0) return { status: 'saved', snapshot };

  const changed = touched.map((member) => changeOf(paths, member));
  await prepareWorkspace(context, paths);
  const id = randomUUID();
  const replaced: ReplacedFile[] = [];
  const save: SaveTransaction = { id, endpoint: await bindTransactionEndpoint(context, paths, id) };
  try {
    const published = await publishJournal(context, plan, save, changed);
    save.published = published;
    await retryTransientIo(() => fileSystem.fsyncDirectory(paths.workspace));
    const newer = replaceMembers(context, plan, published, changed, replaced);
    if (!newer) await flushMemberFolders(fileSystem, changed);
    await keepLateWrites(context, paths.root, replaced);
    // A journal that stays finds all members on one side, and whoever comes next removes it.
    await finalizeTransaction(context, paths, published).catch(() => {});
    return newer ? { status: 'conflict', observation: newer } : { status: 'saved', snapshot };
  } catch (error) {
    await takeBackRefusedSave(context, paths, save);
    throw error;
  } finally {
    ownership.transactions.settle(paths.journal, save.id);
    await dropStaged(fileSystem, changed);
    for (const { held } of replaced) await held.close();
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
  const desired = text === null ? null : Buffer.from(text);
  if (desired && desired.length > memberBytes) throw new RangeError('Theme file exceeds the member byte limit');
  return { path, current, desired, newSha256: desired && sha256(desired) };
}

const MISSING: MemberObservation = { status: 'missing' };

function planPairMember(
  paths: PresentationStorePaths,
  path: string,
  current: MemberObservation,
  text: string | undefined,
  { memberBytes = MAX_TEXT_FILE_BYTES }: StoreCallOptions,
): PlannedPairMember {
  const member = { path: basename(path), current };
  if (text === undefined) {
    if (current.status === 'missing') throw missingMember(paths, path);
    return { ...member, desired: current.bytes, newSha256: current.sha256 };
  }
  const desired = Buffer.from(text);
  if (desired.length > memberBytes) throw memberTooLarge(path, memberBytes);
  return { ...member, desired, newSha256: sha256(desired) };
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

/** Keeps all that recovery needs, and then commits the save. */
async function publishJournal(
  context: StoreContext,
  { current, members }: SavePlan,
  { id, endpoint }: SaveTransaction,
  changed: readonly MemberChange[],
): Promise<PublishedJournal> {
  const { fileSystem, ownership } = context;
  const { paths } = current;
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
  await sideBySide([...changed, ...kept], (file) =>
    'staged' in file
      ? writeStaged(fileSystem, file)
      : retryTransientIo(() => fileSystem.writeFileExclusive(file.path, file.content, 0o600)),
  );
  await retryTransientIo(() => fileSystem.fsyncDirectory(folder));

  const published = { journal, sha256: sha256(bytes), endpoint };
  linkJournal(context, paths, published, staged);
  return published;
}

function recoveryFiles(
  paths: PresentationStorePaths,
  journal: SaveJournal,
  { stage, backup }: JournalTarget,
  { current, desired }: PlannedMember,
): { readonly path: string; readonly content: Uint8Array }[] {
  const file = (path: string | null, content: Uint8Array | null) =>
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

/**
 * Changes the members, or gives the newer pair that somebody has written meanwhile. Nothing yields here: between the
 * last look at the members and the last change no other work of this process runs.
 */
function replaceMembers(
  { fileSystem }: StoreContext,
  { current }: SavePlan,
  published: PublishedJournal,
  changed: readonly MemberChange[],
  replaced: ReplacedFile[],
): PairObservation | undefined {
  const { paths, themes } = current;
  const seen = readPairStablySync(fileSystem, paths, { known: knownBytes(current), themes: [...themes.keys()] });
  if (folderIdentityName(fileSystem.directoryIdentitySync(paths.root)) !== folderIdentityName(paths.identity)) {
    throw new PresentationStoreError('Presentation root changed identity during save');
  }
  for (const [path, member] of themes) {
    if (memberDigest(seen.themes.get(path)!) !== memberDigest(member)) throw new SaveConflictError();
  }
  if (seen.token !== current.token) return seen;
  if (!journalStands(fileSystem, paths, published)) {
    throw new PresentationStoreError('Presentation journal was displaced during save');
  }
  const members = membersByPath(seen);
  const isPair = (path: string) => path === paths.json || path === paths.markdown;
  for (const change of changed) {
    const before = statusOf(members.get(change.path));
    // Windows replaces no file that is open, be it by us or by a program that writes it.
    const { bytes } = change;
    if (before && bytes && process.platform !== 'win32') {
      const held = unlessMissingSync(() => fileSystem.holdFileSync(change.path));
      if (held) replaced.push({ change: { ...change, bytes }, before, held });
    }
    placeChange(fileSystem, change, before, (path) =>
      isPair(path)
        ? new PresentationStoreError(`Presentation member changed identity during replacement: ${path}`)
        : new SaveConflictError(),
    );
  }
  return undefined;
}
