/**
 * The one open field or text of a window. Whatever changes the presentation asks it to commit first, and undo, the
 * Edit menu and saving go through it. A page has one registry, `editorSessions`.
 */
import type { SelectedWords } from '@velmora/core/ai/text-revision/revisable-texts';
import { useSyncExternalStore } from 'react';
import type { FieldSelection } from '../../shared/contracts/runtime-edits.ts';
import type { HistoryDirection } from '../../shared/history-step-names.ts';
import type { WordColors } from '../rich-text-editor/formatting/word-colors.ts';
import type { LinkSession } from '../rich-text-editor/link-session.ts';
import type { ListCommand } from '../rich-text-editor/lists/list-commands.ts';
import type { Box } from './popover/placement.ts';

/** Words on a slide, by the ids of their slide and object. */
export interface WordsPlace {
  readonly slideId: string;
  readonly objectId: string;
}

export interface OutlineCaret extends WordsPlace {
  readonly selection: FieldSelection;
}

/** What an open editor of words answers beside that. Everything acts on the selected words. */
export interface WordsSession {
  clearStyle(): boolean;
  /** Whether there is a style to clear. */
  styled(): boolean;
  /** By the name of the format. */
  formatState(): Readonly<Record<string, boolean>> | null;
  wordColor(): WordColors | null;
  setWordColor(color: string | null): boolean;
  previewWordColor(color: string | null): boolean;
  /** Null when the words differ. */
  wordWeight(): number | null;
  setWordWeight(weight: number): boolean;
  canFormatList(command: ListCommand): boolean;
  formatList(command: ListCommand): boolean;
  listKind(): ListCommand | undefined;
  /** Null without words that may get a link. */
  editLink(): LinkSession | null;
  /** Whether they have one. Null without such words. */
  linkState(): 'linked' | 'free' | null;
  canInsertField(): boolean;
  /** By the name of the field. False where none can be. */
  insertField(name: string): boolean;
  /** As if it were typed there key by key. */
  insertText(typed: string): void;
  tableCell(): { readonly row: number; readonly column: number } | undefined;
  /** Null without a selection: then all words are meant. */
  selectedWords(): SelectedWords | null;
  /** Where the selection is, in pixels of the window. */
  selectionBox(): Box | null;
}

/** What every open edit answers. */
export interface EditorSession extends Partial<WordsSession> {
  /** Whether something is typed that the presentation doesn't hold yet. */
  readonly dirty: boolean;
  /** Writes what is typed and ends the edit. False: it can't be written, and the edit stays. */
  commit(): boolean;
  /** Writes what is typed and goes on, if the window doesn't close after it. */
  flush(closes?: boolean): boolean;
  /** Ends the edit and takes back what it wrote. */
  cancel(): void;
  /** Ends the edit without writing what is typed. */
  discard?(): void;
  /** Undoes or redoes inside of the edit. False: the presentation's own history is next. */
  history(direction: HistoryDirection): boolean;
  canHistory(direction: HistoryDirection): boolean;
  /** What the menu calls the next step. */
  historyName?(direction: HistoryDirection): string;
  /** Undo goes to the edit alone, never on to the presentation's history. */
  readonly ownsHistory?: boolean;
  /** Called when the edit had nothing to undo and the presentation's history took over. */
  handedOff?(direction: HistoryDirection): void;
  /** Undo or redo has brought back what was typed here in the outline. The edit may have ended by it. */
  land?(caret: OutlineCaret): void;
  /** The table or chart in one of whose cells something is typed, until its author goes on from there. */
  readonly openCell?: WordsPlace | undefined;
  /** The Edit menu acts on the browser's own field. */
  readonly nativeEditMenu?: boolean;
  /** An edit of something else than words, such as a crop. */
  readonly holdsNoWords?: boolean;
  /** Pressing a control of the inspector doesn't end the edit. */
  readonly controlsInInspector?: boolean;
  /** The words being edited on the slide. `textTarget` is also set for notes, which belong to no object. */
  readonly words?: WordsPlace | null;
  readonly textTarget?: { readonly slideId: string; readonly objectId: string | null } | null;
  focus?(): void;
  selectAll?(): boolean;
  delete?(): boolean;
  /** False: this edit knows no such format. */
  toggleFormat(format: string): boolean;
}

/**
 * How a field tells the page of its session: with a session when editing begins, with none and the former one when it
 * ends. `leaves` says that the author is done with the field. False refuses the session.
 */
export type EditorSessionChange = (session: EditorSession | null, former?: EditorSession, leaves?: boolean) => boolean;

export class EditorSessions {
  #session: EditorSession | null = null;
  #version = 0;
  readonly #listeners = new Set<() => void>();

  get session(): EditorSession | null {
    return this.#session;
  }

  /** Grows with every change of the session, of its history or of its selection. */
  get version(): number {
    return this.#version;
  }

  /**
   * Makes a session the current one. The one before must commit first: when it won't, the answer is false. Without a
   * session, `former` is withdrawn, unless another one has taken its place.
   */
  readonly publish: EditorSessionChange = (session, former) => {
    if (!session) {
      if (former && this.#session === former) this.#set(null);
      return true;
    }
    if (this.#session === session) return true;
    if (this.#session && !this.#session.commit()) return false;
    this.#set(session);
    return true;
  };

  /** Ends the open edit before something else changes the presentation. False: it can't end, so nothing may start. */
  readonly prepareForChange = (): boolean => {
    const open = this.#session;
    if (!open) return true;
    if (!open.commit()) return false;
    if (this.#session === open) this.#set(null);
    return true;
  };

  /** Asked before another part of the inspector shows. What its controls act on stays open. */
  readonly prepareForPanelChange = (): boolean =>
    this.#session?.controlsInInspector === true || this.prepareForChange();

  /** Writes what is typed, so that a save holds it. False: it can't be written. */
  readonly flushForPersistence = (closes = false): boolean => this.#session?.flush(closes) ?? true;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  /** A session calls these when what it answers has changed. */
  readonly historyChanged = (): void => this.#tell();
  readonly selectionChanged = (): void => this.#tell();

  #set(session: EditorSession | null): void {
    this.#session = session;
    this.#tell();
  }

  #tell(): void {
    this.#version += 1;
    for (const listener of this.#listeners) listener();
  }
}

export const editorSessions = new EditorSessions();

/** Something read from the open session, such as `(session) => session?.words ?? null`: a primitive or a kept object. */
export function useEditorSession<Answer>(read: (session: EditorSession | null) => Answer): Answer {
  return useSyncExternalStore(editorSessions.subscribe, () => read(editorSessions.session));
}
