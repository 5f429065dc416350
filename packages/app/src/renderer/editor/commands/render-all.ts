/** Has all 3D objects filmed now, so that the next show begins at once. The list of slides tells which are still missing. */
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import { presentingBridge, runtimeNow, windowSession } from '../state/editor-page.ts';

export async function renderAll(): Promise<void> {
  await windowSession().runtime.settle(); // all that was typed goes along
  const { snapshot } = runtimeNow();
  if (!snapshot) return;
  try {
    await presentingBridge().runtimeRenderAll({ sessionId: snapshot.sessionId });
  } catch (error) {
    showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
  }
}
