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

/** Writes what is typed, and brings in what is on its way when the window closes. False: it can't be written yet. */
export const finishEdits = async (closes: boolean): Promise<CommitOutcome> => {
  const isWritten = editorSessions.flushForPersistence() && (await Promise.all(asked)).every(Boolean);
  return isWritten && closes && !(await allArrived()) ? 'arriving' : isWritten;
};
