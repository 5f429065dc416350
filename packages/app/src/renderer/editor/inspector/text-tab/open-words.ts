/** The words that are selected in an open editor, while it edits the selected object: rows then act on these alone. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { type EditorSession, editorSessions, useEditorSession } from '../../../kit/editor-sessions.ts';
import type { WordColors } from '../../../rich-text-editor/formatting/word-colors.ts';
import { useRowFact } from '../moment/row-facts.ts';
import type { TextList } from '../../plans/text-facts.ts';

export interface OpenWords {
  readonly formats: Readonly<Record<string, boolean>>;
  /** Null where words have no colour of their own. */
  readonly color: WordColors | null;
  /** Null when they differ. */
  readonly weight: number | null;
  readonly list: TextList | undefined;
  readonly indents: boolean;
  readonly outdents: boolean;
}

interface Known {
  readonly version: number;
  readonly objectId: string;
  readonly words: OpenWords;
}

let known: Known | null = null;

/** Read once for all rows, and the very same record while nothing in it changes: each key that is typed asks. */
function textFormatSnapshot(session: EditorSession | null, objectId: string | null): OpenWords | null {
  if (objectId === null || session?.words?.objectId !== objectId) return null;
  const { version } = editorSessions;
  if (known?.version === version && known.objectId === objectId) return known.words;
  const now: OpenWords = {
    formats: session.formatState?.() ?? {},
    color: session.wordColor?.() ?? null,
    weight: session.wordWeight?.() ?? null,
    list: session.listKind?.() as TextList | undefined,
    indents: session.canFormatList?.('indent') ?? false,
    outdents: session.canFormatList?.('outdent') ?? false,
  };
  known = { version, objectId, words: known && sameData(now, known.words) ? known.words : now };
  return known.words;
}

export function useOpenWords(): OpenWords | null {
  const objectId = useRowFact(({ selection }) => (selection.length === 1 ? selection[0]!.id : null));
  return useEditorSession((session) => textFormatSnapshot(session, objectId));
}
