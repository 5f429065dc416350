import { text } from '@velmora/core/interface/text/current-text';
import { formatAuthorMessage } from '@velmora/core/messages/format-message';
import { isThemeAwaited } from '../../../session/runtime-state.ts';
import { useRuntime } from '../../state/editor-page.ts';

/** Why theme and slide size can't change now: others work on the presentation, too, or the theme isn't here yet. */
export function useThemeHeld(): string | undefined {
  const isTogether = useRuntime(({ folderEditing }) => folderEditing.mode === 'room-together');
  const isAwaited = useRuntime(isThemeAwaited);
  if (isAwaited) return formatAuthorMessage(text.authorMessages, { code: 'themes.arriving' });
  return isTogether ? text.folderEditing.themeHeld : undefined;
}
