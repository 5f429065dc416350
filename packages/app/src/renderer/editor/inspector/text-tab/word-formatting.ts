/**
 * What the rows format: the words that are selected in an open editor, or else all words of the selected objects. Either
 * is one step of the history.
 */
import { type EditorSession, editorSessions } from '../../../kit/editor-sessions.ts';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { formatTextsOperation, type TextsRequest } from '../../commands/whole-texts.ts';
import { useInspector } from '../frame/context.ts';
import { useRowFactsNow } from '../moment/row-facts.ts';
import { type OpenWords, useOpenWords } from './open-words.ts';

export interface WordFormatting {
  /** Null while no text is open. */
  readonly words: OpenWords | null;
  readonly session: () => EditorSession | null;
  readonly formatTexts: (request: TextsRequest) => CommitAnswer;
}

export function useWordFormatting(): WordFormatting {
  const inspector = useInspector();
  const now = useRowFactsNow();
  return {
    words: useOpenWords(),
    session: () => editorSessions.session,
    formatTexts(request) {
      const { objects, style } = now();
      const ids = objects.map(({ id }) => id);
      return inspector.onEdit((slide) => formatTextsOperation(slide, ids, request, style), {
        stepName: STEP_NAMES[request.kind],
        drafted: request.kind === 'color' ? ['color'] : [],
      });
    },
  };
}

const STEP_NAMES = {
  mark: 'changeStyle',
  weight: 'fontWeight',
  color: 'color',
  list: 'changeList',
  code: 'changeStyle',
} as const;
