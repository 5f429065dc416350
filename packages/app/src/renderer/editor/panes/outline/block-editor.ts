/**
 * The editor behind one block of the outline. Its field holds the Markdown of the block; what is typed there is written
 * once the author pauses, and what changes elsewhere comes into the field without moving the caret.
 *
 * Words are never lost. They count as written only when the presentation has them: until then the block shows what was
 * typed, and opening it again goes on from there.
 */
import type { HistoryDirection, StepKind } from '../../../../shared/history-step-names.ts';
import type { CommandResult, FieldSelection } from '../../../../shared/contracts/runtime-edits.ts';
import {
  type EditorSession,
  editorSessions,
  type OutlineCaret,
  type WordsPlace,
} from '../../../kit/editor-sessions.ts';
import { type InputKind, kindOfInput } from '../../../rich-text-editor/history/typing-runs.ts';
import { windowSession, runtimeNow } from '../../state/editor-page.ts';
import { caretAt, mapSelectionThroughEdit, select, selectionOf } from './field-selection.ts';
import { ParagraphIdKeeper } from './kept-paragraph-ids.ts';
import { completeCodeFence } from './lines/code-fences.ts';
import type { KeyEdit } from './lines/line-edits.ts';
import { typedNumber } from './lines/typed-number.ts';
import { selectedSourceWords } from './selected-source.ts';
import {
  isComplete,
  isSameWritten,
  meaningOf,
  outlineObject,
  outlineText,
  outlineTextOperation,
} from './text-operation.ts';

/** Words are written once typing pauses for so long. */
const PAUSE_MS = 300;
/** And so long after the first of them when it never pauses: a crash takes no more of them. */
const LONGEST_WAIT_MS = 2000;

/** Where the caret goes as a block opens. */
export type OpenRequest =
  | { readonly kind: 'line'; readonly line: 'first' | 'last'; readonly x: number }
  | { readonly kind: 'all' }
  | { readonly kind: 'edge'; readonly edge: 'start' | 'end' }
  | { readonly kind: 'words'; readonly offset: number }
  | { readonly kind: 'selection'; readonly selection: FieldSelection };

/** What the row shows. */
export interface BlockView {
  /** The field is open, and begins with this text. */
  readonly editing: { readonly value: string; readonly request: OpenRequest; readonly typed: string | null } | null;
  /** What was typed, until the presentation has it. */
  readonly typed: string | null;
}

export interface OutlineEditorOptions extends WordsPlace {
  readonly field: { readonly current: HTMLTextAreaElement | null };
  readonly choose: () => void;
  /** Goes to words of another block that undo or redo has changed. */
  readonly goTo: (caret: OutlineCaret) => void;
  readonly show: (view: BlockView) => void;
}

interface TypedWords {
  typed: string;
  /** What was handed over last, or taken in. */
  written: string;
  /** What the presentation has of it, once all that was handed over is answered. */
  applied: Promise<string>;
  writes: number;
  readonly keeper: ParagraphIdKeeper;
  /** Before the first change that isn't written. */
  before: { readonly selection: FieldSelection; readonly text: string } | null;
}

/** One block is just taking over from another: the keyboard is on its way already. */
let isOpening = false;

export class OutlineEditor {
  readonly #options: OutlineEditorOptions;
  #words: TypedWords | null = null;
  #session: EditorSession | null = null;
  #timer = 0;
  /** When what is typed now is written at the latest. */
  #latest = 0;
  #isComposing = false;
  /** What is typed in one go, until the next line, is one step of the history. */
  #run: { readonly key: string; readonly kind: InputKind['kind']; readonly step?: StepKind; end: number } | null = null;
  /** The author types where a paragraph was just emptied. */
  #refills = false;
  /** The edit ended while the author was typing. */
  #endedAtKeys = false;

  constructor(options: OutlineEditorOptions) {
    this.#options = options;
  }

  get #field(): HTMLTextAreaElement | null {
    return this.#options.field.current;
  }

  #object() {
    const { snapshot } = runtimeNow();
    return snapshot ? outlineObject(snapshot.document, this.#options.slideId, this.#options.objectId) : undefined;
  }

  // Opening and closing

  /** @param typed the key that opened the block @returns false when it can't be opened */
  open(request: OpenRequest, typed: string | null = null): boolean {
    const object = this.#object();
    if (!object || this.#session) return false;
    this.#options.choose();
    const session = this.#newSession();
    isOpening = true;
    const isPublished = editorSessions.publish(session);
    isOpening = false;
    if (!isPublished) return false;
    this.#session = session;
    if (!this.#words) {
      const value = outlineText(object);
      const applied = Promise.resolve(value);
      this.#words = { typed: value, written: value, applied, writes: 0, keeper: new ParagraphIdKeeper(), before: null };
    }
    this.#run = null;
    this.#refills = this.#endedAtKeys = false;
    this.#options.show({ editing: { value: this.#words.typed, request, typed }, typed: null });
    return true;
  }

  /** Writes what is typed and shows the block as it will be. */
  readonly close = (): void => {
    const session = this.#session;
    if (!session) return;
    this.#write();
    this.#end(session);
  };

  #end(session: EditorSession): void {
    clearTimeout(this.#timer);
    this.#timer = 0;
    this.#endedAtKeys = !isOpening && this.#field !== null && document.activeElement === this.#field;
    this.#session = null;
    this.#isComposing = false;
    this.#settle();
    editorSessions.publish(null, session);
  }

  /** Whether the author was typing here when the edit ended. True only once. */
  takeKeys(): boolean {
    const endedAtKeys = this.#endedAtKeys;
    this.#endedAtKeys = false;
    return endedAtKeys;
  }

  #newSession(): EditorSession {
    const { slideId, objectId } = this.#options;
    const isDirty = (): boolean => this.#hasNews();
    return {
      get dirty() {
        return isDirty();
      },
      nativeEditMenu: true,
      words: { slideId, objectId },
      commit: () => {
        this.close();
        return true;
      },
      flush: () => {
        this.#write();
        return true;
      },
      cancel: () => this.#abandon(),
      discard: () => this.#abandon(),
      focus: () => this.#field?.focus({ preventScroll: true }),
      selectAll: () => {
        this.#field?.select();
        return this.#field !== null;
      },
      history: (direction) => this.#history(direction),
      canHistory: (direction) =>
        direction === 'undo' && this.#words !== null && this.#words.typed !== this.#words.written,
      handedOff: () => this.#write(),
      land: (caret) => {
        const isHere = caret.slideId === slideId && caret.objectId === objectId;
        if (isHere && this.#session) this.#land(caret.selection);
        else this.#options.goTo(caret);
      },
      toggleFormat: () => false,
      selectedWords: () => {
        const [field, object] = [this.#field, this.#object()];
        return field && object ? selectedSourceWords(field.value, selectionOf(field), object.type) : null;
      },
      selectionBox: () => this.#field?.getBoundingClientRect() ?? null,
    };
  }

  #abandon(): void {
    if (this.#words) this.#words.typed = this.#words.written;
    if (this.#session) this.#end(this.#session);
  }

  // Typing

  /** Tells what is about to be typed, so that another kind of typing begins another step. */
  beforeInput(field: HTMLTextAreaElement, inputType: string): void {
    const words = this.#words;
    if (!words || this.#isComposing) return;
    const { kind, begins, label } = kindOfInput(inputType);
    const goesOn = !begins && this.#run?.kind === kind && field.selectionStart === this.#run.end;
    if (!goesOn) {
      this.#write();
      this.#run = { key: `outline-${crypto.randomUUID()}`, kind, end: 0, ...(label === 'paste' && { step: 'paste' }) };
    }
    words.before ??= { selection: selectionOf(field), text: field.value };
  }

  input(field: HTMLTextAreaElement, { inputType, data }: InputEvent): void {
    const words = this.#words;
    if (!words) return;
    const before = words.typed;
    words.typed = field.value;
    if (this.#run) this.#run.end = field.selectionStart;
    if (inputType.startsWith('delete')) this.#refills = true;
    if (!this.#isComposing && inputType === 'insertText' && data) this.#complete(field, before, data);
    this.#writeSoon();
    editorSessions.historyChanged();
  }

  #complete(field: HTMLTextAreaElement, before: string, typed: string): void {
    const { selectionEnd: caret } = field;
    const number = typed === ' ' ? typedNumber(field.value, caret) : null;
    if (number) this.#replace(field, number);
    const fence = completeCodeFence(before, field.value, caret, typed);
    if (fence) this.#replace(field, { ...fence, insert: fence.text, selectionStart: caret, selectionEnd: caret });
  }

  /**
   * What a key or a paste makes of the lines.
   *
   * @param inputType what kind of typing it is
   * @param step edits of several blocks that have the same one are undone together
   */
  keyEdit(
    field: HTMLTextAreaElement,
    edit: KeyEdit,
    inputType: 'insertParagraph' | 'formatIndent' | 'insertFromPaste',
    step?: string,
  ): void {
    if (edit.from === edit.to && edit.insert === '') return;
    this.beforeInput(field, inputType);
    if (this.#run && step !== undefined) this.#run = { ...this.#run, key: step };
    this.#refills = false;
    this.#replace(field, edit);
  }

  /** By the browser's own command: whatever listens to the field hears of it. */
  #replace(field: HTMLTextAreaElement, { from, to, insert, selectionStart, selectionEnd }: KeyEdit): void {
    const { selectionDirection } = field;
    field.setSelectionRange(from, to);
    document.execCommand(insert === '' ? 'delete' : 'insertText', false, insert);
    field.setSelectionRange(selectionStart, selectionEnd, selectionDirection);
    if (this.#run) this.#run.end = selectionStart;
  }

  composing(isComposing: boolean): void {
    this.#isComposing = isComposing;
    if (!isComposing) this.#writeSoon();
  }

  // Writing

  #hasNews(): boolean {
    return this.#words !== null && !isSameWritten(this.#words.typed, this.#words.written);
  }

  #writeSoon(): void {
    if (this.#timer === 0) this.#latest = performance.now() + LONGEST_WAIT_MS;
    clearTimeout(this.#timer);
    const pause = Math.min(PAUSE_MS, this.#latest - performance.now());
    this.#timer = window.setTimeout(() => {
      this.#timer = 0;
      const type = this.#object()?.type;
      const isReady = type && this.#words && isComplete(this.#words.typed, type);
      if (isReady && !this.#isComposing) this.#write();
    }, pause);
  }

  #write(): void {
    clearTimeout(this.#timer);
    this.#timer = 0;
    const words = this.#words;
    const sessionId = runtimeNow().snapshot?.sessionId;
    if (!words || sessionId === undefined || !this.#hasNews()) return;
    const { slideId, objectId } = this.#options;
    const { typed, applied: before, keeper } = words;
    const place = { slideId, objectId };
    const refills = this.#refills;
    const field = this.#field;
    const after = field ? selectionOf(field) : caretAt(typed.length);
    const from = words.before ?? { selection: after, text: typed };
    let isThere = false;
    const answer = windowSession().submitEdit(
      async ({ document }) => {
        // Edits have their turn one after the other, so the one before is answered by now.
        const operation = outlineTextOperation(document, { ...place, base: await before, typed, refills }, keeper);
        isThere = operation === null;
        return operation;
      },
      this.#run?.key,
      { sessionId, slideId, scope: { kind: 'base' }, geometrySpace: 'parameter' },
      {
        keepsSelection: true,
        outlineSelections: { ...place, before: from.selection, beforeText: from.text, after, afterText: typed },
        ...(this.#run?.step && { step: this.#run.step }),
      },
    );
    words.written = typed;
    words.before = null;
    words.writes += 1;
    words.applied = answer.then((result) => (isThere || isApplied(result) ? typed : before));
    void words.applied.then((applied) => {
      words.writes -= 1;
      if (words.writes > 0) return;
      // A refused text is still to be written.
      words.written = applied;
      if (words === this.#words) this.#settle();
    });
  }

  /** Shows what the row has to show now, and takes in what came meanwhile. */
  #settle(): void {
    if (this.#session) {
      this.takeIn();
      return;
    }
    const isOpen = this.#words !== null && (this.#words.writes > 0 || this.#hasNews());
    if (!isOpen) this.#words = null;
    this.#options.show({ editing: null, typed: this.#words?.typed ?? null });
  }

  // What changes elsewhere

  /**
   * Brings the words of the presentation into the field, unless the author has others that aren't written.
   *
   * @returns whether the words are gone while the author was in them
   */
  takeIn(object = this.#object()): boolean {
    const [words, field, session] = [this.#words, this.#field, this.#session];
    if (!words || !session) return false;
    if (!object) {
      this.close();
      return this.takeKeys();
    }
    if (!field || words.writes > 0 || this.#isComposing || this.#timer !== 0 || this.#hasNews()) return false;
    const next = outlineText(object);
    if (next === words.written || meaningOf(next, object.type) === meaningOf(words.written, object.type)) return false;
    this.#replaceAll(field, next, mapSelectionThroughEdit(words.typed, next, selectionOf(field)));
    words.written = next;
    words.applied = Promise.resolve(next);
    return false;
  }

  #replaceAll(field: HTMLTextAreaElement, value: string, selection: FieldSelection): void {
    this.#words!.typed = field.value = value;
    this.#run = null;
    select(field, selection);
  }

  // History

  #history(direction: HistoryDirection): boolean {
    const [words, field] = [this.#words, this.#field];
    if (!words || !field || this.#isComposing) return this.#session !== null;
    if (words.typed !== words.written) {
      if (direction === 'redo') return true;
      if (!this.#hasNews()) {
        const { selection, text } = words.before ?? { selection: selectionOf(field), text: words.typed };
        this.#replaceAll(field, words.written, mapSelectionThroughEdit(text, words.written, selection));
        words.before = null;
        return true;
      }
    }
    this.#run = null;
    return false;
  }

  /** Where the caret stood when the presentation was as it is again. */
  #land(selection: FieldSelection): void {
    const field = this.#field;
    if (field && this.#session && !this.#hasNews()) select(field, selection);
  }
}

const isApplied = (result: CommandResult | null): boolean =>
  result?.status === 'applied' || result?.status === 'no-change';
