/** What can be done with the words that are selected in an open editor. */
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import type { EditorSession } from '../../../kit/editor-sessions.ts';

/**
 * Asks the open editor session what its selected words allow, and answers with menu flags. Without
 * a session that has words, the answer is empty rather than a set of false flags.
 */
type WordStates = Pick<
  MenuState,
  | 'canFormatList'
  | 'canRemoveList'
  | 'canIndentList'
  | 'canOutdentList'
  | 'canClearStyle'
  | 'canInsertField'
  | 'selectionLinked'
  | 'canEditLink'
>;

export function wordStates(session: EditorSession | null): Partial<WordStates> {
  if (!session?.words) return {};
  const can = (command: 'bullet' | 'number' | 'none' | 'indent' | 'outdent') =>
    session.canFormatList?.(command) ?? false;
  // A session that lacks an optional method gets false for its flag. canEditLink is either false
  // or absent, never true.
  return {
    canFormatList: can('bullet') || can('number'),
    canRemoveList: can('none'),
    canIndentList: can('indent'),
    canOutdentList: can('outdent'),
    canClearStyle: session.styled?.() ?? false,
    canInsertField: session.canInsertField?.() ?? false,
    selectionLinked: session.linkState?.() === 'linked',
    ...(!session.linkState?.() && { canEditLink: false }),
  };
}
