/**
 * One editing of a field, from the first typed character to the last write. Everything written meanwhile counts as one
 * edit, which Escape takes back and one undo undoes.
 *
 * A field is *idle*, *editing* or *retained*. Retained means that the page committed it because a command ran: the
 * author may type on, and then the same edit continues.
 */
import { text } from '@velmora/core/interface/text/current-text';
import type { HistoryDirection } from '../../../shared/history-step-names.ts';
import type { EditorHost } from '../editor-host.ts';
import type { EditorSession, EditorSessionChange, WordsPlace } from '../editor-sessions.ts';
import { deepActiveElement } from '../focus/elements.ts';
import { SESSION_HISTORY } from '../focus/focus-kind.ts';

export type TextInput = HTMLInputElement | HTMLTextAreaElement;

export interface FieldSessionOptions {
  /** The editor as it is now: its functions may change between two renderings. */
  readonly host: () => Pick<EditorHost, 'editTarget' | 'withEditOwner' | 'cancelEdit' | 'documentUndo'>;
  readonly onEditorSessionChange: EditorSessionChange;
  /** Shows the presentation's value again. */
  readonly cancelDraft: () => void;
  /** Writes what is typed. `final`: the author is done with it. False: it can't be written. */
  readonly commitDraft: (final: boolean) => boolean;
  /** Writes what is typed so far. What must be whole can wait, unless the window closes. */
  readonly flushDraft: (closes: boolean) => boolean;
  /** Whether the text differs from the presentation's value. */
  readonly dirty: () => boolean;
  /** The table or chart of which this is a cell. */
  readonly cellOf?: () => WordsPlace | undefined;
}

export type Leaves = boolean | (() => boolean);

export interface FieldSession {
  /** What the field edited is no longer what it would edit now. */
  readonly strayed: boolean;
  readonly active: boolean;
  /** Something is typed that isn't written. */
  readonly dirty: boolean;
  /** False: the page refuses, since another edit can't end. */
  begin(input?: TextInput | null): boolean;
  /** @param leaves whether the keyboard goes back to where the page keeps it */
  commit(leaves?: Leaves): boolean;
  /** Writes what is typed and goes on editing. */
  write(): boolean;
  /** Writes something else than what is typed, as a part of the same edit. */
  writeAsOwn(write: () => boolean): boolean;
  blur(): void;
  cancel(leaves?: Leaves): void;
  discard(): void;
  /** Ends the session and leaves the text as it is. */
  release(): void;
  unmount(): void;
}

interface EditRecord {
  readonly id: string;
  readonly target: unknown;
  wrote: boolean;
  /** What an undo inside of the field took away. */
  undone: string | null;
}

export function createFieldSession(options: FieldSessionOptions): FieldSession {
  let state: 'idle' | 'editing' | 'retained' = 'idle';
  let record: EditRecord | null = null;
  let input: TextInput | null = null;
  let committing = false;
  let flushing = false;

  const editorSession: EditorSession = {
    nativeEditMenu: true,
    get dirty() {
      return options.dirty();
    },
    get openCell() {
      return options.dirty() ? options.cellOf?.() : undefined;
    },
    commit: () => settle(false),
    flush,
    cancel,
    discard,
    history,
    canHistory,
    historyName: () => text.historySteps.typing,
    toggleFormat: () => false,
  };

  function leaveEditing(next: 'idle' | 'retained'): void {
    const wasEditing = state === 'editing';
    state = next;
    if (next === 'idle') record = null;
    if (wasEditing) options.onEditorSessionChange(null, editorSession);
  }

  function begin(element?: TextInput | null): boolean {
    if (element) input = element;
    if (state === 'editing') return true;
    const before = state;
    state = 'editing';
    if (!options.onEditorSessionChange(editorSession)) {
      state = before;
      return false;
    }
    if (before === 'idle') {
      record = { id: crypto.randomUUID(), target: options.host().editTarget(), wrote: false, undone: null };
    }
    return true;
  }

  const strayed = () => record !== null && options.host().editTarget() !== record.target;

  /** What is written inside belongs to this edit. */
  function asOwner(write: () => boolean): boolean {
    record!.wrote = true;
    return options.host().withEditOwner(record!.id, write);
  }

  function settle(final: boolean): boolean {
    if (state !== 'editing') {
      if (final && state === 'retained') discard();
      return true;
    }
    if (committing) return true;
    if (strayed()) {
      discard();
      return true;
    }
    committing = true;
    try {
      if (!asOwner(() => options.commitDraft(final))) return false;
    } finally {
      committing = false;
    }
    leaveEditing(final ? 'idle' : 'retained');
    return true;
  }

  function flush(closes = false): boolean {
    if (state !== 'editing' || committing || flushing) return true;
    if (strayed()) {
      discard();
      return true;
    }
    flushing = true;
    try {
      return asOwner(() => options.flushDraft(closes));
    } finally {
      flushing = false;
    }
  }

  function discard(): void {
    if (state === 'idle') return;
    options.cancelDraft();
    leaveEditing('idle');
  }

  function cancel(): void {
    const ended = record;
    discard();
    if (ended?.wrote) options.host().cancelEdit(ended.id);
  }

  const hasHistory = () =>
    state === 'editing' &&
    record !== null &&
    input !== null &&
    input.hasAttribute(SESSION_HISTORY) &&
    deepActiveElement() === input;

  function history(direction: HistoryDirection): boolean {
    if (!hasHistory()) return false;
    const isDirty = options.dirty();
    if (isDirty && direction === 'undo') {
      record!.undone = input!.value;
      options.cancelDraft();
    } else if (!isDirty && direction === 'redo' && record!.undone !== null) {
      typeOver(input!, record!.undone);
      record!.undone = null;
    } else if (!isDirty) {
      record!.undone = null;
      options.cancelDraft();
      options.host().documentUndo(direction);
    }
    return true;
  }

  function canHistory(direction: HistoryDirection): boolean {
    if (!hasHistory()) return false;
    return direction === 'undo' ? options.dirty() : record!.undone !== null && !options.dirty();
  }

  const tellLeft = (leaves: Leaves = false) => {
    if (typeof leaves === 'function' ? leaves() : leaves) options.onEditorSessionChange(null, editorSession, true);
  };

  return {
    get strayed() {
      return state !== 'idle' && strayed();
    },
    get active() {
      return state === 'editing';
    },
    get dirty() {
      return state === 'editing' && options.dirty();
    },
    begin,
    commit(leaves) {
      if (!settle(true)) return false;
      tellLeft(leaves);
      return true;
    },
    write: flush,
    writeAsOwn: (write) => state === 'editing' && !strayed() && asOwner(write),
    blur() {
      if (!settle(true)) discard();
    },
    cancel(leaves) {
      cancel();
      tellLeft(leaves);
    },
    discard,
    release: () => leaveEditing('idle'),
    unmount() {
      if (state !== 'editing') return;
      if (options.dirty()) settle(false);
      leaveEditing('idle');
    },
  };
}

/** Puts a text into a field as if it was typed, so that the field's own history knows of it. */
function typeOver(input: TextInput, typed: string): void {
  input.select();
  document.execCommand('insertText', false, typed);
}
