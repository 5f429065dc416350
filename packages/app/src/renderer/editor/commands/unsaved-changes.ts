/** What becomes of changes that aren't saved when the window or the application ends. */
import type { UnsavedChoiceEvent } from '../../../shared/contracts/endings.ts';
import { editorBridge, windowSession } from '../state/editor-page.ts';

/** Fails when the presentation still isn't saved. */
export async function saveAgain(): Promise<void> {
  const answer = await windowSession().runtime.save();
  if (answer?.status === 'error' || answer?.status === 'deferred') throw new Error(answer.message);
}

/** False: the presentation stays open. */
async function discardChanges(): Promise<boolean> {
  const answer = await windowSession().runtime.close(true);
  return answer === null || answer.status === 'closed';
}

export async function discardAndClose(): Promise<void> {
  if (await discardChanges()) editorBridge().closeWindow();
}

/** The author was asked when something was about to end. A save that fails leaves everything as it is. */
export function followUnsavedChoice(): () => void {
  const answer = async ({ choice, ending }: UnsavedChoiceEvent): Promise<void> => {
    const saved = () => saveAgain().then(() => true);
    // The host publishes why a save failed, and the window shows it.
    const mayEnd = await (choice === 'save' ? saved() : discardChanges()).catch(() => false);
    const { quit, giveUpQuit, closeWindow } = editorBridge();
    if (ending === 'quit') (mayEnd ? quit : giveUpQuit)();
    else if (mayEnd) closeWindow();
  };
  return editorBridge().onUnsavedChoice((choice) => void answer(choice));
}
