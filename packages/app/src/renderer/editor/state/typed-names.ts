/** Names that their author has typed and that the host may still refuse. No window closes before he could read why. */
import { editorSessions } from '../../kit/editor-sessions.ts';
import type { CommitOutcome } from '../../session/flush-responder.ts';
import { allArrived } from './arrivals.ts';

const asked = new Set<Promise<boolean>>();

/** @param given whether something is called so now */
export function awaitName(given: Promise<boolean>): void {
  const answer = given.catch(() => false);
  asked.add(answer);
  void answer.then(() => asked.delete(answer));
}

/** Settles once everything is called as its author has typed until now. */
export const namesGiven = (): Promise<unknown> => Promise.all(asked);

/**
 * Writes what is typed; when the window closes, also names and what is on its way. False: it can't be written yet.
 * Otherwise nobody waits for a name, which the host takes when it has done what it needs this window's edits for.
 */
export const finishEdits = async (closes: boolean): Promise<CommitOutcome> => {
  if (!editorSessions.flushForPersistence(closes)) return false;
  if (!closes) return true;
  if (!(await Promise.all(asked)).every(Boolean)) return false;
  return (await allArrived()) || 'arriving';
};
