/**
 * What of the application's settings the editor goes by. They are changed in another window, so they are read anew
 * whenever the author comes back from there.
 */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { AppSettings } from '../../../shared/app-settings.ts';
import { DEFAULT_APP_SETTINGS } from '../../../shared/app-settings.ts';
import { onWindowFocus } from '../../kit/dialogs/async-answer.ts';
import { editorBridge } from './editor-page.ts';

type EditorSettings = Pick<AppSettings, 'showAiTools'>;

export const editorSettings = createStore<EditorSettings>(() => ({ showAiTools: DEFAULT_APP_SETTINGS.showAiTools }));

export const useEditorSettings = <Answer>(read: (settings: EditorSettings) => Answer): Answer =>
  useStore(editorSettings, read);

export function followEditorSettings(): () => void {
  const read = async () => {
    const { showAiTools } = (await editorBridge().settingsSnapshot()).appSettings;
    if (showAiTools !== editorSettings.getState().showAiTools) editorSettings.setState({ showAiTools });
  };
  const readAgain = () => void read().catch(() => undefined); // what was read before stays
  readAgain();
  return onWindowFocus(readAgain);
}
