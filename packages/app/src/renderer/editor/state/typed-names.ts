/** Names that their author has typed and that the host may still refuse. No window closes before he could read why. */
import { editorSessions } from '../../kit/editor-sessions.ts';

const asked = new Set<Promise<boolean>>();

/** @param given whether something is called so now */
export function awaitName(given: Promise<boolean>): void {
  const answer = given.catch(() => false);
  asked.add(answer);
  void answer.then(() => asked.delete(answer));
}

/** Writes what is typed. False: it can't be written. */
export const finishEdits = async (): Promise<boolean> =>
  editorSessions.flushForPersistence() && (await Promise.all(asked)).every(Boolean);
