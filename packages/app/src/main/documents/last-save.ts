/**
 * The save before a presentation closes. The files are always looked at first: what they say now may be what blocked, or
 * what would be written over.
 */
import type { DiskObserver } from './disk-observer.ts';
import type { PairWriter } from './pair-writer.ts';
import type { Persistence } from './save-state.ts';

export interface BlockedClosing {
  readonly status: 'blocked';
  /** "dirty": the save failed. "stalled": the folder keeps changing, can't be read or is gone. */
  readonly code: 'dirty' | 'stalled';
  readonly message: string;
  readonly folderMissing?: true;
}

/** Answers why the presentation can't close yet, if anything is in the way. */
export async function saveLast(
  persistence: Persistence,
  observer: DiskObserver,
  writer: PairWriter,
): Promise<BlockedClosing | undefined> {
  await observer.look(0);
  const { stall } = persistence;
  if (stall && (persistence.localChanges || stall.folderMissing)) return blocked('stalled', stall);
  if (!persistence.localChanges) {
    await observer.keepWhatIsNowhereElse();
    return undefined;
  }
  const saved = await writer.save();
  if (saved.status === 'deferred') return blocked('stalled', saved);
  return saved.status === 'error' ? blocked('dirty', saved) : undefined;
}

export function blocked(
  code: BlockedClosing['code'],
  { message, folderMissing }: Pick<BlockedClosing, 'message' | 'folderMissing'>,
): BlockedClosing {
  return { status: 'blocked', code, message, ...(folderMissing && { folderMissing }) };
}
