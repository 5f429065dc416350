import { text } from '@velmora/core/interface/text/current-text';
import { useRuntime } from '../../state/editor-page.ts';

/** Why theme and slide size can't change now: others work on the presentation, too. */
export function useThemeHeld(): string | undefined {
  const isTogether = useRuntime(({ folderEditing }) => folderEditing.mode === 'room-together');
  return isTogether ? text.folderEditing.themeHeld : undefined;
}
