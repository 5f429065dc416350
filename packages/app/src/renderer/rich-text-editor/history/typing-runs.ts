/**
 * The words of a paragraph are one step of the history, with the break before them, and so is what is deleted in one go,
 * until the author does something else or goes elsewhere. A paste, a cut or a drop is a step of its own.
 */
import { Extension } from '@tiptap/core';
import { type EditorState, Plugin, type Transaction } from '@tiptap/pm/state';
import { ReplaceStep } from '@tiptap/pm/transform';
import type { EditorView } from '@tiptap/pm/view';
import type { TextStep } from '../../../shared/history-step-names.ts';
import type { UndoBoundary } from './undo-boundary.ts';

/** `own`: a step by itself. */
type RunKind = 'typing' | 'deleting' | 'own';

export interface InputKind {
  readonly kind: RunKind;
  /** A new step begins with it, whatever came before. */
  readonly begins?: boolean;
  readonly label?: TextStep;
}

const TYPING: InputKind = { kind: 'typing' };
const BREAK: InputKind = { kind: 'typing', begins: true };
const DELETING: InputKind = { kind: 'deleting' };
const OWN: InputKind = { kind: 'own', begins: true };
const PASTE: InputKind = { kind: 'own', begins: true, label: 'paste' };

/** An input method may still change the words shortly after it ended. */
const COMPOSITION_MS = 500;

export function kindOfInput(inputType: string): InputKind {
  if (inputType === 'insertFromPaste') return PASTE;
  if (inputType === 'deleteByCut' || inputType.startsWith('insertFrom')) return OWN;
  if (inputType.startsWith('delete')) return DELETING;
  if (inputType === 'insertParagraph' || inputType === 'insertLineBreak') return BREAK;
  return inputType === 'insertReplacementText' || inputType.startsWith('format') ? OWN : TYPING;
}

const KEYS: Readonly<Record<string, InputKind>> = { Enter: BREAK, Backspace: DELETING, Delete: DELETING, Tab: OWN };

export class TypingRuns {
  readonly extension = Extension.create({
    name: 'inputRuns',
    priority: 101,
    addProseMirrorPlugins: () => [this.#plugin()],
  });
  readonly #boundary: UndoBoundary;
  #run: RunKind | undefined;
  #hasMoved = false;
  /** What the next change will be. */
  #pending: InputKind | undefined;
  /** The page told of the change before it came, and it is counted. */
  #isCounted = false;
  #composedAt = -Infinity;

  constructor(boundary: UndoBoundary) {
    this.#boundary = boundary;
  }

  /** A program pastes. */
  pasting(): void {
    this.#expect(PASTE);
  }

  /** Also told of keys that no page has seen. */
  pressed({ composing }: EditorView, { key }: KeyboardEvent): void {
    this.#isCounted = false;
    this.#pending = composing ? undefined : KEYS[key];
    if (!composing) this.#composedAt = -Infinity;
  }

  ended(): void {
    this.#run = undefined;
  }

  #plugin(): Plugin {
    const watch = (note: (view: EditorView, event: Event) => void) => (view: EditorView, event: Event) => {
      note(view, event);
      return false;
    };
    return new Plugin({
      props: {
        handleDOMEvents: {
          keydown: watch((view, event) => this.pressed(view, event as KeyboardEvent)),
          mousedown: watch(() => void (this.#composedAt = -Infinity)),
          beforeinput: watch((_, event) => this.#announced(event as InputEvent)),
          compositionend: watch((_, event) => void (this.#composedAt = event.timeStamp)),
          paste: watch(() => this.#expect(PASTE)),
          cut: watch(() => this.#expect(OWN)),
          drop: watch(() => this.#expect(OWN)),
        },
      },
      view: (view) => {
        this.#composing = () => view.composing;
        return {};
      },
      appendTransaction: (transactions, before, after) => {
        const own = transactions.find(
          (each) => !each.getMeta('appendedTransaction') && each.getMeta('addToHistory') !== false,
        );
        if (own) this.#changed(own, before, after);
        return null;
      },
    });
  }

  #composing: () => boolean = () => false;

  #expect(kind: InputKind): void {
    this.#pending = kind;
    queueMicrotask(() => {
      if (this.#pending === kind) this.#pending = undefined;
    });
  }

  #announced(event: InputEvent): void {
    const kind = kindOfInput(event.inputType);
    const targets = event.getTargetRanges();
    if (kind === DELETING && targets.length > 0 && targets.every((range) => range.collapsed)) return;
    this.#count(kind);
    this.#isCounted = true;
  }

  #changed(transaction: Transaction, before: EditorState, after: EditorState): void {
    const isComposed = this.#composing() || performance.now() - this.#composedAt < COMPOSITION_MS;
    if (!transaction.docChanged) {
      if (this.#run && !isComposed && !before.selection.eq(after.selection)) this.#hasMoved = true;
      return;
    }
    const [isCounted, pending] = [this.#isCounted, this.#pending];
    this.#isCounted = false;
    this.#pending = undefined;
    if (isCounted) return;
    if (isComposed && !pending) this.#count(TYPING);
    else this.#count(pending ?? (onlyDeletes(transaction) ? DELETING : TYPING));
  }

  #count({ kind, begins, label }: InputKind): void {
    const isOther = this.#run !== undefined && (kind !== this.#run || begins || this.#hasMoved);
    if (label || isOther) this.#boundary(label);
    this.#run = kind;
    this.#hasMoved = false;
  }
}

function onlyDeletes({ steps }: Transaction): boolean {
  return steps.every((step) => step instanceof ReplaceStep && step.slice.size === 0);
}

/** Characters that can mean something in Markdown, alone or with others. */
const MAY_MEAN_SOMETHING = /[^\p{L}\p{N} ,;?'"’“”]/u;

/** Whether nothing happened but a few more letters, none of which changes what the text is. */
export function isPlainTyping({ steps }: Transaction): boolean {
  return (
    steps.length > 0 &&
    steps.every((step) => {
      if (!(step instanceof ReplaceStep) || step.from !== step.to || step.slice.openStart + step.slice.openEnd > 0) {
        return false;
      }
      const { content } = step.slice;
      return (
        content.childCount === 1 &&
        Boolean(content.firstChild?.isText) &&
        !MAY_MEAN_SOMETHING.test(content.firstChild!.text!)
      );
    })
  );
}
