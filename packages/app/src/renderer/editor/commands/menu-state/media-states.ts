/** What can be done with the files of the presentation. */
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import type { RuntimeState } from '../../../session/runtime-state.ts';
import type { EditorUiState } from '../../state/editor-ui-store.ts';
import { mediaLibraryNow } from '../../state/media-library.ts';
import { canEditMedia, revealableFile } from '../media-library.ts';

/**
 * The library and its selection come from their own store and not from the arguments, so the
 * answer can change while both arguments stay the same.
 */
export function mediaStates(
  runtime: RuntimeState,
  ui: Pick<EditorUiState, 'commentMode'>,
): Pick<MenuState, 'canCleanUpMedia' | 'canDeleteMedia' | 'canRevealInMedia'> {
  const { library, selection } = mediaLibraryNow();
  const mayEdit = canEditMedia(runtime, ui);
  // A missing file is nothing to clean up: if the only unused file is missing, the flag is false.
  // Revealing doesn't depend on mayEdit.
  return {
    canCleanUpMedia: mayEdit && (library?.files.some(({ used, missing }) => !used && !missing) ?? false),
    canDeleteMedia: mayEdit && selection.selected.size > 0,
    canRevealInMedia: revealableFile() !== undefined,
  };
}
