/** How a window changes its presentation: operations of gestures and commands, what is typed, undo and redo. */
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { PresentationIdEffects, SkippedItem } from '@velmora/core/edits/operation-results';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import type { SlideTextSizes } from '@velmora/core/scene/measure/measured-slide';
import type { StepKind, TextStep } from '../history-step-names.ts';
import { invoke } from './contract.ts';

// Operations

export interface OperationRequest {
  readonly sessionId: string;
  readonly operation: OperationRecord;
  /** Successive edits with the same key are one step of the history. */
  readonly coalesceKey?: string;
  /** The ordinal at which each slide last changed, as the window knows it. Another one makes the edit stale. */
  readonly expectSlides?: Readonly<Record<string, number>>;
  /** Slides that may not have changed since the revision, but for words that the operation isn't made from. */
  readonly unchangedSince?: { readonly revision: string; readonly slides: readonly string[] };
  readonly expectTheme?: string;
  /** What kind of step it is. `stepName` names it outright. */
  readonly step?: StepKind;
  readonly stepName?: string;
  readonly keepsSelection?: true;
  /** Names the edit for `runtimeCancelEdit`. */
  readonly edit?: string;
  readonly outlineSelections?: OutlineSelections;
  /** What the window measured of texts and tables, by slide and object. */
  readonly textSizes?: Readonly<Record<string, SlideTextSizes>>;
}

export interface FieldSelection {
  readonly start: number;
  readonly end: number;
  readonly direction: 'forward' | 'backward' | 'none';
}

/** Where the caret of the outline stood before and after the edit. */
export interface OutlineSelections {
  readonly slideId: string;
  readonly objectId: string;
  readonly before: FieldSelection;
  readonly beforeText: string;
  /** Where it stood before, when a step of several edits began in another object. */
  readonly beforeObjectId?: string;
  readonly after: FieldSelection;
  readonly afterText: string;
}

/**
 * How an edit went. `sequence` is the number of the publication that shows its outcome; the publication may arrive
 * before or after the answer.
 */
export type CommandResult = AppliedCommand | NoChange | StaleCommand | RefusedCommand;

export interface AppliedCommand {
  readonly status: 'applied';
  readonly sequence: number;
  /** The ordinal that the document has now. */
  readonly ordinal: number;
  readonly ids: PresentationIdEffects;
  readonly skipped: readonly SkippedItem[];
  /** Names the step of the history that holds the edit. */
  readonly step?: string;
  /** `joined`: it became a part of the step before it. `removed`: the step ended empty. */
  readonly historyChange?: 'pushed' | 'joined' | 'removed';
}

export interface NoChange {
  readonly status: 'no-change';
  readonly sequence: number;
  readonly skipped: readonly SkippedItem[];
}

/** What the edit was planned on isn't there any more. Nothing was changed. */
export interface StaleCommand {
  readonly status: 'stale';
  readonly sequence: number;
}

export interface RefusedCommand {
  readonly status: 'refused';
  readonly sequence: number;
  /** The English sentence; `authorMessage` says the same for the interface's language. */
  readonly message: string;
  readonly authorMessage?: AuthorMessage;
}

// Typing

/** What the window typed into its copy of the shared document. */
export interface DocumentUpdate {
  readonly sessionId: string;
  /** The number of the document that the window has a copy of. */
  readonly document: number;
  /** Counts the updates of the window from 1, for each document anew. */
  readonly sequence: number;
  readonly update: Uint8Array;
  /** The number of the theme's document, for what was typed into that one. */
  readonly theme?: number;
  readonly coalesceKey?: string;
  readonly textStep?: TextStep;
  readonly words?: WordsPlace;
}

export interface WordsPlace {
  readonly slideId: string;
  readonly objectId: string;
}

/** Without an object the notes of the slide are meant. */
export interface TextPlace {
  readonly slideId: string;
  readonly objectId?: string | undefined;
}

export interface UpdateAcknowledgement {
  readonly sessionId: string;
  /** The last update that the host has dealt with. One that it doesn't admit counts, too: `replaced` follows. */
  readonly appliedSequence: number;
}

// History

export interface HistoryRequest {
  readonly sessionId: string;
  /** The newest stamp of the history that the author saw. What other programs did since isn't meant. */
  readonly shownStamp?: number;
  /** The caret is in these words. What was typed there is meant first, and nothing that others did elsewhere. */
  readonly words?: TextPlace;
  /** This step is meant, whatever was done since. */
  readonly step?: string;
}

export type HistoryAnswer =
  | {
      readonly status: 'applied';
      readonly sequence: number;
      readonly outlineSelection?: WordsPlace & { readonly selection: FieldSelection };
    }
  | { readonly status: 'skipped' | 'empty' | 'stale'; readonly sequence: number }
  | RefusedCommand;

export interface CancelEditRequest {
  readonly sessionId: string;
  readonly edit: string;
}

/** Words that were open in the window when somebody else deleted their slide or object. */
export interface LostWords extends TextPlace {
  /** With the last letters, which may not have been anywhere else. */
  readonly markdown?: string | undefined;
}

export interface LostWordsRequest {
  readonly sessionId: string;
  readonly words: LostWords;
}

export interface LostWordsAnswer {
  /** What undoes it. Absent when it was nobody else. */
  readonly step?: string;
  /** The number of the version that has the words. */
  readonly version?: number;
  /** The slide went with them. */
  readonly isSlide?: boolean;
}

export const runtimeEditsContract = {
  runtimeMutate: invoke<(request: OperationRequest) => CommandResult>('runtime-mutate'),
  /** Fails only when the host can't tell whether it has the update: it is sent again then. */
  runtimeDocumentUpdate: invoke<(update: DocumentUpdate) => UpdateAcknowledgement>('runtime-document-update'),
  runtimeUndo: invoke<(request: HistoryRequest) => HistoryAnswer>('runtime-undo'),
  runtimeRedo: invoke<(request: HistoryRequest) => HistoryAnswer>('runtime-redo'),
  runtimeCancelEdit: invoke<(request: CancelEditRequest) => HistoryAnswer>('runtime-cancel-edit'),
  /** Keeps words that somebody else has taken away. */
  runtimeLostWords: invoke<(request: LostWordsRequest) => LostWordsAnswer>('runtime-lost-words'),
};
