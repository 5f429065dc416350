/**
 * What of the application's settings the editor goes by. They are changed in another window, so they are read anew
 * whenever the author comes back from there.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { AppSettings } from '../../../shared/app-settings.ts';
import { DEFAULT_APP_SETTINGS } from '../../../shared/app-settings.ts';
import { onWindowFocus } from '../../kit/dialogs/async-answer.ts';
import { editorBridge } from './editor-page.ts';

type EditorSettings = Pick<AppSettings, 'showAiTools' | 'showFirstParagraphWithTextBox'>;

export const editorSettings = createStore<EditorSettings>(() => followed(DEFAULT_APP_SETTINGS));

function followed({ showAiTools, showFirstParagraphWithTextBox }: AppSettings): EditorSettings {
  return { showAiTools, showFirstParagraphWithTextBox };
}

export const useEditorSettings = <Answer>(read: (settings: EditorSettings) => Answer): Answer =>
  useStore(editorSettings, read);

export function followEditorSettings(): () => void {
  const read = async () => {
    const next = followed((await editorBridge().settingsSnapshot()).appSettings);
    if (!sameData(next, editorSettings.getState())) editorSettings.setState(next);
  };
  const readAgain = () => void read().catch(() => undefined); // what was read before stays
  readAgain();
  return onWindowFocus(readAgain);
}
