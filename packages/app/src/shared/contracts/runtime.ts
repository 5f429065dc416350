/** How a window opens, follows, saves and closes its presentation. Edits are in `runtime-edits.ts`. */
import type { ObjectInput } from '@velmora/core/edits/operations';
import type { CompositeSelection } from '@velmora/core/edits/selection';
import type { TextNeed } from '@velmora/core/scene/resolution-types';
import type { FolderEditingState } from '../folder-editing-notice.ts';
import type { SnapshotWire } from '../publication/wire.ts';
import { event, invoke, port } from './contract.ts';
import type { RoomPeer, RoomPointer, SlidePointer } from './presence.ts';
import type { RuntimeSnapshot } from './runtime-snapshot.ts';

export interface SessionRequest {
  readonly sessionId: string;
}

export interface OpenAnswer {
  readonly snapshot: RuntimeSnapshot;
  /** Names the presentation's files in their addresses. */
  readonly fileKey: string;
  /** Absent where the folder can be edited freely. Changes follow as events. */
  readonly folderEditing?: FolderEditingState;
}

export interface CloseRequest extends SessionRequest {
  /** Closes even when something can't be saved. */
  readonly discard?: boolean;
}

export type CloseAnswer =
  | { readonly status: 'closed' }
  | {
      readonly status: 'blocked';
      /** `dirty`: an edit can't be finished or saved. `stalled`: the folder keeps changing or can't be reached. */
      readonly code: 'dirty' | 'stalled';
      readonly message: string;
      readonly sequence: number;
    };

export type SaveAnswer =
  | { readonly status: 'saved' | 'unchanged' | 'conflict'; readonly sequence: number }
  | { readonly status: 'error'; readonly message: string; readonly sequence: number }
  | { readonly status: 'deferred'; readonly message: string; readonly stalled?: true; readonly sequence: number };

export interface SelectRequest extends SessionRequest {
  readonly selection: CompositeSelection;
}

/** Snapshots from `sequence` on know of the request, also when it was refused. */
export type SelectAnswer =
  | { readonly status: 'selected'; readonly sequence: number }
  | { readonly status: 'refused'; readonly sequence: number; readonly message: string };

/** A shared document as a whole. */
export interface DocumentState {
  /** Another document has another number, and nothing in common with this one. */
  readonly document: number;
  readonly state: Uint8Array;
}

export interface DocumentStateAnswer extends DocumentState {
  /** The theme's document, while the theme is edited. */
  readonly theme?: DocumentState;
}

/** A change of a shared document, for the window's copy. */
export type DocumentPublication = SessionRequest & {
  /** Which document it belongs to: an answer with a newer one may have overtaken it. */
  readonly document: number;
  readonly theme?: true;
} & (
    | {
        readonly kind: 'update';
        readonly update: Uint8Array;
        /** `history` for undo and redo, `outside` for other programs and `words` for what may rewrite the typed word. */
        readonly from?: UpdateSource;
      }
    | { readonly kind: 'replaced'; readonly state: Uint8Array }
  );

export type UpdateSource = 'history' | 'outside' | 'words';

export interface RuntimeNotice extends SessionRequest {
  readonly message: string;
  readonly warning?: true;
  /** The saved version of which it tells. It stays until its author has read it. */
  readonly version?: string;
  /** What it said no longer holds. */
  readonly withdrawn?: true;
}

export interface TextMeasure {
  readonly signature: string;
  readonly measure: TextNeed;
}

/** What the window measured of the words that it shows, where the host has no size for them. */
export interface TextSizesReport extends SessionRequest {
  readonly measures: readonly TextMeasure[];
}

/** Words that are being typed, and the room that they take in the window. */
export interface HeldWords {
  readonly slideId: string;
  readonly objectId: string;
  readonly size: TextNeed;
}

export interface HeldWordsRequest extends SessionRequest {
  /** Null: nobody types any more. */
  readonly words: HeldWords | null;
}

/** A table that is about to be inserted. */
export interface TableRowsRequest extends SessionRequest {
  readonly slideId: string;
  readonly table: ObjectInput;
}

export interface PointerSample extends SessionRequest {
  /** Null when it is on no slide. */
  readonly pointer: SlidePointer | null;
}

export const runtimeContract = {
  /** @param root the folder of the presentation */
  runtimeOpen: invoke<(request: { readonly root: string }) => OpenAnswer>('runtime-open'),
  runtimeClose: invoke<(request: CloseRequest) => CloseAnswer>('runtime-close'),
  runtimeSave: invoke<(request: SessionRequest) => SaveAnswer>('runtime-save'),
  runtimeSelect: invoke<(request: SelectRequest) => SelectAnswer>('runtime-select'),
  runtimeDocumentState: invoke<(request: SessionRequest) => DocumentStateAnswer>('runtime-document-state'),
  /** A whole snapshot follows, with a new sequence. */
  runtimeRepublish: invoke<(request: SessionRequest) => void>('runtime-republish'),
  /** Answers the number of the publication that holds all that was typed. */
  runtimePublishTyping: invoke<(request: SessionRequest) => { readonly sequence: number }>('runtime-publish-typing'),

  runtimeTextSizes: invoke<(report: TextSizesReport) => void>('runtime-text-sizes'),
  /** How high its rows will be; null when nobody can tell. */
  runtimeTableRows: invoke<(request: TableRowsRequest) => readonly number[] | null>('runtime-table-rows'),
  runtimeHoldWords: invoke<(request: HeldWordsRequest) => void>('runtime-hold-words'),

  /** Where the author points, for the others who have the presentation open. */
  runtimePointer: port<[PointerSample]>('runtime-pointer'),

  /**
   * Comes ahead of the same answer where that takes a while: the session as it begins, with its first slide as it is, and
   * of the others only that they are there. The host knows the session only once it has answered.
   */
  onRuntimeOpening: event<OpenAnswer>('runtime-opening'),
  onRuntimeSnapshot: event<SnapshotWire>('runtime-snapshot'),
  onRuntimeDocument: event<DocumentPublication>('runtime-document'),
  onRuntimeNotice: event<RuntimeNotice>('runtime-notice'),
  onRuntimeFolderEditing: event<SessionRequest & { readonly state: FolderEditingState }>('runtime-folder-editing'),
  /** All of the others, each time. Pointers move so often that they come by themselves. */
  onRuntimePresence: event<SessionRequest & { readonly peers: readonly RoomPeer[] }>('runtime-presence'),
  onRuntimePointers: event<SessionRequest & { readonly pointers: readonly RoomPointer[] }>('runtime-pointers'),
};
