/** What an editor of words is given by whoever opens it, and what it tells them. It knows nothing else of the window. */
import type { TextWeights } from '@velmora/core/edits/run-marks';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import type { MarkStyles, TableNode } from '@velmora/core/scene/node-types';
import type { FieldTexts } from '@velmora/core/words/rich-text/text-blocks';
import type { HistoryDirection, TextStep } from '../../shared/history-step-names.ts';
import type { SharedElement, SharedText } from '../../shared/document/crdt.ts';
import type { TypingPause } from './held-typing.ts';

export type EditorSchema = 'rich-text' | 'table';

export interface TextEditorOptions {
  /** Words of a text, a shape or notes, or the one table that an object is. */
  readonly schema: EditorSchema;
  /** The words, when they aren't shared. */
  readonly markdown?: string | undefined;
  /** The shared words, which the editor reads and writes. */
  readonly text?: SharedText | undefined;
  /** The same for a table. */
  readonly fragment?: SharedElement | undefined;
  /** How long the Markdown of shared words is, as it was drawn last: to write a long text takes a while. */
  readonly writtenLength?: number | undefined;
  /** The table as it is drawn; a table editor needs it. */
  readonly table?: TableLook | undefined;
  readonly objectId: string;
  /** What the object is called, for screen readers. */
  readonly objectLabel: string;
  readonly isReadOnly?: boolean;
  readonly fields?: FieldTexts | undefined;
  readonly look?: WordLook | undefined;
  /** Shown while there are no words. */
  readonly placeholder?: string | undefined;
  /** The window's copy of the document. */
  readonly mirror?: EditorMirror | undefined;
  /** Where the words belong, so that the editor follows them when they move to another shared text. */
  readonly boundAt?: EditedPlace | undefined;
  /** While it is on, nothing that is typed would reach the document. */
  readonly pause?: TypingPause | undefined;
  /** The words are gone from the document. */
  readonly onWordsGone?: () => void;
  /** Reading the Markdown takes time: ask for it when it is needed. `typingOnly`: a few more letters, nothing else. */
  readonly onWordsChange?: (kind: 'shared' | 'typed', readMarkdown: () => string, typingOnly: boolean) => void;
  readonly onSelectionChange?: () => void;
  readonly onBlur: () => void;
  readonly onEscape: () => void;
  /** Undo and redo are the owner's, as they are for shared words. */
  readonly onHistory?: (direction: HistoryDirection) => boolean;
  /** A step of the history ends, and the next one does this. */
  readonly onUndoBoundary?: (label?: TextStep) => void;
  /** The selection should be seen. `reveal` scrolls to it; call it once there is room. */
  readonly onRevealSelection?: (reveal: () => void) => void;
  /** A change is refused, and this is why. */
  readonly onRefusal?: (message: AuthorMessage) => void;
  readonly canvasPlacesVideoLinks?: boolean;
  /**
   * Each paragraph is read in its own direction, and this tells whether the language of the presentation is read from right
   * to left. Words on a slide are read as their object says.
   */
  readonly isRightToLeft?: boolean;
}

export interface TableLook extends Pick<
  TableNode,
  'columnWidths' | 'rowHeights' | 'strokeWeight' | 'strokeStyle' | 'gridlines' | 'headerRow' | 'headerColumn'
> {
  /** Its first column stands on the right. */
  readonly isRightToLeft?: boolean;
}

/** For tables that nobody sees while they are edited. */
export const BARE_TABLE: TableLook = {
  columnWidths: [],
  rowHeights: [],
  strokeWeight: 0,
  strokeStyle: 'solid',
  gridlines: 'none',
  headerRow: false,
  headerColumn: false,
};

/** How the object draws its words, as far as formatting depends on it. */
export interface WordLook {
  readonly weights: TextWeights;
  /** The text's style is italic. */
  readonly isItalic?: boolean;
  /** Colour roles that the scheme lacks. */
  readonly unknownRoles?: readonly string[] | undefined;
  /** The colour of plain words. */
  readonly color?: string | undefined;
  /** What the text's style sets for marks. */
  readonly marks?: MarkStyles | undefined;
  /** Lines begin on the right. */
  readonly isRightToLeft?: boolean;
  /** The words run along a path, where links show nothing. */
  readonly isOnPath?: boolean;
}

export interface EditedPlace {
  readonly slideId: string;
  readonly objectId?: string | undefined;
}

export interface EditorMirror {
  composing(isComposing: boolean): void;
  withLastChange(change: () => void): void;
  bind(words: BoundPlace): () => void;
}

export interface BoundPlace extends EditedPlace {
  readonly moved: (words: SharedText | SharedElement | undefined) => void;
  /** Others change the words next. */
  readonly read: () => void;
}

/** Where the editing begins, once the editor stands there. */
export type FocusRequest =
  | { readonly kind: 'start' | 'end' }
  | { readonly kind: 'caret' | 'word' | 'paragraph'; readonly clientX: number; readonly clientY: number }
  /** Of a table: what is typed takes the place of its words. */
  | { readonly kind: 'cell'; readonly row: number; readonly column: number }
  | SearchFocus
  | BehindWords;

/** The caret goes behind words that are known by their place in the Markdown. */
export interface BehindWords extends Pick<SearchFocus, 'before' | 'range'> {
  readonly kind: 'behind';
}

export interface SearchFocus {
  readonly kind: 'search';
  /** The Markdown that was searched. */
  readonly before: string;
  readonly range: FoundRange;
  /** The keyboard stays where it is: whoever searches goes on. */
  readonly keepsKeys?: boolean;
}

/** A stretch of a block's plain text. */
export interface FoundRange {
  readonly block: number;
  readonly start: number;
  readonly end: number;
}
