/**
 * Looking for saves that were interrupted, before anybody reads or writes a presentation.
 *
 * A journal in the presentation's workspace tells of one. Where there is none, killed saves may still have left the
 * folders that they were filling; those are removed once it is certain that nobody fills them any more.
 */
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { JOURNAL_ASIDE_PREFIX, JOURNAL_FILE, TRANSACTION_FOLDER_PREFIX } from '../constants.ts';
import { unlessMissing } from '../files/missing-files.ts';
import { transientRetryWait } from '../files/retry.ts';
import { probeJournalOwner, quarantineJournal } from './journal-owner.ts';
import { readJournalFile } from './journal-record.ts';
import type { SaveWatch } from './pair-reads.ts';
import { earlierWorkspaces, namesIn, workspacePaths } from './paths.ts';
import { recoverTransaction, removeTransactionFolder } from './recover-transaction.ts';
import { removeLeftEndpoint, transactionEndpointName } from './transaction-endpoints.ts';
import {
  PresentationBusyError,
  type PresentationStorePaths,
  type PublishedJournal,
  type RecoveryAnswer,
  type StoreCallOptions,
  type StoreContext,
} from './types.ts';

/** Seven pauses, nearly a second together. */
const ATTEMPTS = 8;

type Limits = Pick<StoreCallOptions, 'memberBytes'>;

/**
 * Finishes or undoes the save whose journal stands. Two processes may do so at once, or another save may be running:
 * so whatever fails is begun anew a few times before it is refused.
 */
export async function recoverPresentation(
  context: StoreContext,
  paths: PresentationStorePaths,
  limits: Limits = {},
): Promise<RecoveryAnswer> {
  for (let attempt = 1; ; attempt++) {
    const isLast = attempt === ATTEMPTS;
    try {
      const found = await interruptedSave(context, paths);
      if (!found) return 'none';
      const answer = await recoverTransaction(context, found.place, found.transaction, limits);
      if (answer !== 'overtaken') return answer;
      // There is nothing left to finish, so the journal must not stop the next save.
      if (isLast) return await quarantineJournal(context, found.place, found.transaction);
    } catch (error) {
      if (isLast) throw error;
    }
    await transientRetryWait(attempt);
  }
}

/** Lets readers see whole saves only. */
export function watchSaves(context: StoreContext, paths: PresentationStorePaths, limits: Limits): SaveWatch {
  return {
    recover: () => recoverPresentation(context, paths, limits),
    isSaving: async () => (await unlessMissing(() => context.fileSystem.lstat(paths.journal))) !== undefined,
  };
}

/** The save whose journal stands, if its owner has died. Where there is none, the workspace is tidied up. */
async function interruptedSave(
  context: StoreContext,
  paths: PresentationStorePaths,
): Promise<{ readonly place: PresentationStorePaths; readonly transaction: PublishedJournal } | undefined> {
  const own = await readJournalFile(context, paths);
  const found = own ? { ...own, place: paths } : await earlierJournal(context, paths);
  if (!found) {
    await releaseEndedSave(context, paths);
    await removeAbandonedTransactions(context, paths);
    return undefined;
  }
  const { place, journal, sha256 } = found;
  const endpoint = await probeJournalOwner(context, place, journal);
  return { place, transaction: { journal, sha256, endpoint } };
}

/** The journal of this very folder from before its drive got another number. */
async function earlierJournal(context: StoreContext, paths: PresentationStorePaths) {
  for (const workspace of await earlierWorkspaces(paths)) {
    const place = { ...paths, ...workspacePaths(workspace) };
    const found = await readJournalFile(context, place);
    if (found?.journal.root === paths.root) return { ...found, place };
  }
  return undefined;
}

/** Lets go of a save of this process that couldn't remove its journal, when somebody else has done so. */
async function releaseEndedSave({ ownership }: StoreContext, { journal, root }: PresentationStorePaths): Promise<void> {
  const own = ownership.transactions.get(journal);
  if (!own) return;
  if (own.active) throw new PresentationBusyError(root);
  await own.endpoint.close().catch(() => {});
  ownership.transactions.release(journal, own.ownerId);
}

/**
 * Removes what killed saves have left that had no journal yet. A living save opens its endpoint before it makes its
 * folder. It may also have put its journal there meanwhile and died then, so the journal is looked for last.
 */
export async function removeAbandonedTransactions(
  context: Pick<StoreContext, 'fileSystem' | 'ownership'>,
  paths: Pick<PresentationStorePaths, 'workspace' | 'workspaceKey'>,
): Promise<void> {
  const names = await namesIn(paths.workspace);
  const transactions = names
    .filter((name) => name.startsWith(TRANSACTION_FOLDER_PREFIX))
    .map((name) => name.slice(TRANSACTION_FOLDER_PREFIX.length))
    .filter((transaction) => !names.includes(JOURNAL_ASIDE_PREFIX + transaction));
  await sideBySide(transactions, async (transaction) => {
    const probe = await context.ownership.probe(transactionEndpointName(paths, transaction));
    if (probe !== 'dead' || (await namesIn(paths.workspace)).includes(JOURNAL_FILE)) return;
    await removeLeftEndpoint(context, paths, transaction);
    await removeTransactionFolder(context, paths, transaction);
  });
}

/** A journal that was set aside is kept for a month, with the texts that it names: somebody may miss one. */
const ASIDE_DAYS = 30;

/** Removes what was set aside long ago. For presentations that were just read whole: nothing of them is missing. */
export async function removeOldAsides(
  { fileSystem }: Pick<StoreContext, 'fileSystem'>,
  paths: Pick<PresentationStorePaths, 'workspace' | 'workspaceKey'>,
): Promise<void> {
  const asides = (await namesIn(paths.workspace)).filter((name) => name.startsWith(JOURNAL_ASIDE_PREFIX));
  for (const name of asides) {
    const path = join(paths.workspace, name);
    const stats = await unlessMissing(() => fileSystem.lstat(path));
    if (!stats || Date.now() - Number(stats.ctimeMs) < ASIDE_DAYS * 86_400_000) continue;
    const transaction = name.slice(JOURNAL_ASIDE_PREFIX.length);
    await removeLeftEndpoint({ fileSystem }, paths, transaction);
    await removeTransactionFolder({ fileSystem }, paths, transaction);
    await fileSystem.rm(path, { force: true });
  }
}
