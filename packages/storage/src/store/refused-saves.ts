/** What becomes of a save that fails on its way: the members hold what they held before, and nothing is left of it. */
import { discardTransaction, recoverTransaction, removeTransactionFolder } from './recover-transaction.ts';
import type { PresentationStorePaths, PublishedJournal, StoreContext, TransactionEndpoint } from './types.ts';

/** A save that has begun to write. */
export interface SaveTransaction {
  readonly id: string;
  readonly endpoint: TransactionEndpoint;
  /** Once the journal stands. */
  published?: PublishedJournal;
}

/**
 * Takes the save back. It never fails: the author is told why the save did, and a journal that stays behind is taken
 * up by the next who opens the presentation.
 */
export async function takeBackRefusedSave(
  context: StoreContext,
  paths: PresentationStorePaths,
  { id, endpoint, published }: SaveTransaction,
): Promise<void> {
  try {
    if (published) {
      // Should this process die now, nobody must finish a save that its author saw fail.
      await discardTransaction(context, paths, published.journal).catch(() => {});
      await recoverTransaction(context, paths, published, { takesBack: true });
      return;
    }
    await endpoint.close();
    await removeTransactionFolder(context, paths, id);
  } catch {
    // The next recovery finds what is left.
  }
}
