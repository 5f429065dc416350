/**
 * The save before a presentation closes.
 *
 * Nobody merges anything afterwards. A program that is in the middle of writing, or has read the files before this save,
 * would write them without the last words. So closing waits for a program that is at work just now, and saves again.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { type DiskObserver, SOON } from './disk-observer.ts';
import type { KeptWords } from './kept-words.ts';
import type { PairWriter } from './pair-writer.ts';
import type { Persistence } from './save-state.ts';

export interface BlockedClosing {
  readonly status: 'blocked';
  /** "dirty": the save failed. "stalled": the folder keeps changing, can't be read or is gone. */
  readonly code: 'dirty' | 'stalled';
  readonly message: string;
  readonly folderMissing?: true;
}

/** How long closing waits for another program, in milliseconds. */
const PATIENCE = 2000;
const LOOK_AGAIN = 20;

/** The same for a colleague's window to tell what he had read: without it, his words and those from here may go wrong. */
const READING_PATIENCE = 5000;

export interface LastFiles {
  readonly persistence: Persistence;
  readonly kept: KeptWords;
  readonly observer: DiskObserver;
  readonly writer: PairWriter;
}

/** Answers why the presentation can't close yet, if anything is in the way. */
export async function saveLast(files: LastFiles): Promise<BlockedClosing | undefined> {
  const { kept, observer } = files;
  const start = performance.now();
  for (;;) {
    await observer.look();
    if (observer.awaitsReading && performance.now() - start < READING_PATIENCE) {
      await pause(SOON);
      continue;
    }
    if (!observer.awaitsRest) {
      const refusal = await saved(files);
      const isAtWork = observer.awaitsRest || observer.mayBeOverwritten;
      if (!isAtWork || performance.now() - start > PATIENCE) {
        if (refusal) return refusal;
        await kept.saved().catch(reportUnexpectedError);
        await observer.keepWhatIsNowhereElse();
        return undefined;
      }
    }
    await pause(LOOK_AGAIN);
  }
}

async function saved({ persistence, observer, writer }: LastFiles): Promise<BlockedClosing | undefined> {
  if (persistence.stall || observer.awaitsHalves) await observer.look(true); // nobody is writing what is missing
  const { stall } = persistence;
  if (stall && (persistence.localChanges || stall.folderMissing)) return blocked('stalled', stall);
  if (!persistence.localChanges) return undefined;
  const answer = await writer.save();
  if (answer.status === 'deferred') return blocked('stalled', answer);
  return answer.status === 'error' ? blocked('dirty', answer) : undefined;
}

export function blocked(
  code: BlockedClosing['code'],
  { message, folderMissing }: Pick<BlockedClosing, 'message' | 'folderMissing'>,
): BlockedClosing {
  return { status: 'blocked', code, message, ...(folderMissing && { folderMissing }) };
}
