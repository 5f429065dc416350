/** Saving when the author asks for it, and what becomes of changes when the window or the application ends. */
import { text } from '@velmora/core/interface/text/current-text';
import type { UnsavedChoiceEvent } from '../../../shared/contracts/endings.ts';
import { showNotice } from '../../session/notices.ts';
import { editorBridge, windowSession } from '../state/editor-page.ts';

/** Most of it is saved by itself already. Whoever asks wants to hear so; of a failure the window tells anyway. */
export async function savePresentation(): Promise<void> {
  const answer = await windowSession().runtime.save();
  if (answer?.status === 'saved' || answer?.status === 'unchanged') showNotice(text.notices.allSaved);
}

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
