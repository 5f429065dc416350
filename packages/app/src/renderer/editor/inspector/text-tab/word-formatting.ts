/**
 * What the rows format: the words that are selected in an open editor, or else all words of the selected objects. Either
 * is one step of the history.
 */
import { batchMembers, joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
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
  /** Shows all words in a colour, also those that have one of their own. Null ends that. */
  readonly previewColor: (color: string | null) => void;
}

/** The words without their colours are the same ones for every colour that is tried out. */
const UNCOLORED: TextsRequest = { kind: 'color', color: null };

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
    previewColor(color) {
      const { objects, style } = now();
      const objectIds = objects.map(({ id }) => id);
      const plan = (slide: ResolvedSlide) => {
        const plain = formatTextsOperation(slide, objectIds, UNCOLORED, style);
        return plain && joinOperations(batchMembers(plain).map((member) => inColor(member, color)));
      };
      inspector.onStylePreview({ objectIds, property: 'color', value: color, plan });
    },
  };
}

const inColor = (member: OperationRecord, color: string | null): OperationRecord =>
  member.type === 'updateObjectProperties' ? { ...member, changes: [{ property: 'color', value: color }] } : member;

const STEP_NAMES = {
  mark: 'changeStyle',
  plain: 'changeStyle',
  weight: 'fontWeight',
  color: 'color',
  list: 'changeList',
  code: 'changeStyle',
} as const;
