/**
 * Who a journal belongs to. Nobody touches the journal of a process that may still be saving; the journal of one that
 * died is everybody's to finish.
 */
import { join } from 'node:path';
import { JOURNAL_ASIDE_PREFIX } from '../constants.ts';
import { retryRenameSync, retryTransientIo } from '../files/retry.ts';
import { journalStands } from './journal-record.ts';
import {
  cachedProcessStart,
  processStartTimePosix,
  processStartTimeWindows,
  type ProcessStart,
} from './process-starts.ts';
import { openEndpoint, probeEndpoint } from './transaction-endpoints.ts';
import {
  PresentationBusyError,
  PresentationStoreError,
  type DurableAnchors,
  type OwnedTransaction,
  type PresentationStorePaths,
  type PublishedJournal,
  type SaveJournal,
  type StoreContext,
  type TransactionEndpoint,
  type TransactionOwnership,
  type TransactionRegistry,
} from './types.ts';

export function createTransactionOwnership(): TransactionOwnership {
  return {
    transactions: transactionRegistry(),
    anchors: durableAnchors(),
    bind: openEndpoint,
    probe: probeEndpoint,
    processStart: cachedProcessStart(process.platform === 'win32' ? processStartTimeWindows : processStartTimePosix),
  };
}

/** What all stores of this process share. */
export const processOwnership = createTransactionOwnership();

function transactionRegistry(): TransactionRegistry {
  const owned = new Map<string, OwnedTransaction>();
  const ownedBy = (journal: string, ownerId: string) => {
    const transaction = owned.get(journal);
    return transaction?.ownerId === ownerId ? transaction : undefined;
  };
  return {
    get: (journal) => owned.get(journal),
    claim: (journal, ownerId, endpoint) => void owned.set(journal, { ownerId, endpoint, active: true }),
    settle(journal, ownerId) {
      const transaction = ownedBy(journal, ownerId);
      if (transaction) owned.set(journal, { ...transaction, active: false });
    },
    release(journal, ownerId) {
      if (ownedBy(journal, ownerId)) owned.delete(journal);
    },
  };
}

function durableAnchors(): DurableAnchors {
  const stateFolders = new Map<string, Promise<string>>();
  const workspaces = new Map<string, string>();
  return {
    stateDirectory(configured, prepare) {
      let folder = stateFolders.get(configured);
      if (!folder) {
        folder = prepare();
        stateFolders.set(configured, folder);
        folder.catch(() => stateFolders.delete(configured));
      }
      return folder;
    },
    anchoredWorkspace: (workspace, key) => workspaces.get(workspace) === key,
    anchorWorkspace: (workspace, key) => void workspaces.set(workspace, key),
  };
}

// ——— The owner's start

let ownStart: Promise<number> | undefined;

/** When this process started, as others will read it: the system's two clocks differ by up to seconds. */
export function ownProcessStart({ processStart }: TransactionOwnership): Promise<number> {
  ownStart ??= processStart(process.pid).then((start) =>
    typeof start === 'number' ? start : Math.round(performance.timeOrigin),
  );
  return ownStart;
}

/** The system tells whole seconds, worked out anew each time, and can be off by one. */
const START_TOLERANCE = 2000;

/** False only when the process that wrote the journal is gone; null when nobody can tell. */
function isOwnerAlive(start: ProcessStart, ownerBorn: number): boolean | null {
  if (start === 'indeterminate') return null;
  return start !== null && Math.abs(start - ownerBorn) <= START_TOLERANCE;
}

// ——— Journals that are found

/** The endpoint that this process holds for the journal, or null when its owner died. Others are left alone. */
export async function probeJournalOwner(
  { ownership, diagnose }: StoreContext,
  paths: PresentationStorePaths,
  { transaction, pid, ownerBorn, endpoint, ownerId }: SaveJournal,
): Promise<TransactionEndpoint | null> {
  const own = ownership.transactions.get(paths.journal);
  if (own?.ownerId === ownerId) {
    if (own.active) throw new PresentationBusyError(paths.root);
    return own.endpoint;
  }

  const probe = await ownership.probe(endpoint);
  const holderBorn = probe === 'dead' ? await ownership.processStart(pid) : null;
  const processAlive = probe === 'dead' ? isOwnerAlive(holderBorn, ownerBorn) : null;
  diagnose('ownership', paths.root, { transaction, pid, ownerBorn, probe, holderBorn, processAlive });
  if (probe === 'accepts') throw new PresentationBusyError(paths.root);
  if (probe === 'indeterminate') {
    throw new PresentationStoreError(
      'Another VelMora process may be saving this presentation; ownership could not be determined',
    );
  }
  if (processAlive !== false) {
    throw new PresentationStoreError(
      'Another VelMora process may be saving this presentation; its transaction endpoint is gone but the process appears alive',
    );
  }
  return null;
}

/** Puts a journal out of the way that tells nothing about the members any more. Its stages stay beside it. */
export async function quarantineJournal(
  { fileSystem, ownership, diagnose }: StoreContext,
  paths: PresentationStorePaths,
  published: PublishedJournal,
): Promise<'quarantined' | 'none'> {
  const { transaction, root: journalRoot, ownerId } = published.journal;
  const quarantined = join(paths.workspace, JOURNAL_ASIDE_PREFIX + transaction);
  if (!journalStands(fileSystem, paths, published)) return 'none';
  retryRenameSync(() => fileSystem.renameSync(paths.journal, quarantined));
  await retryTransientIo(() => fileSystem.fsyncDirectory(paths.workspace));
  await published.endpoint?.close().catch(() => {});
  ownership.transactions.release(paths.journal, ownerId);
  diagnose('quarantine', paths.root, { transaction, journalRoot, quarantined });
  return 'quarantined';
}
