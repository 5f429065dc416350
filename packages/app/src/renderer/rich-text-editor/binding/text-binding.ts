/**
 * Keeps an editor and a shared text equal. What the author does is written in the same turn, as one transaction; what
 * arrives from elsewhere comes as one change that nobody writes back.
 */
import { Extension } from '@tiptap/core';
import { Fragment, type Node } from '@tiptap/pm/model';
import { Plugin, type Transaction } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-document';
import { ORIGINS } from '../../../shared/document/origins.ts';
import type { SharedText, Transaction as SharedTransaction } from '../../../shared/document/crdt.ts';
import { deltaOf, deltaToEditorDoc, editorDocToDelta, unitsOf } from '../../../shared/document/words/delta.ts';
import { idOfOpener } from '../../../shared/document/words/rewrite.ts';
import { type DiffStep, textSteps } from '../../../shared/document/words/sequence-diff.ts';
import { changedRanges, differenceOf, mappingOf, placeRanges } from './document-changes.ts';
import { keepSelection, keepStoredMarks } from './kept-selection.ts';
import { SharedChangeStep } from './shared-change-step.ts';
import { unitsIn } from './word-units.ts';
import { writeBack } from './write-back.ts';

/** In the meta of a transaction: it came from the shared document. */
export const FROM_SHARED = 'sharedDocument';

export function isFromShared(transaction: Transaction): boolean {
  return transaction.getMeta(FROM_SHARED) === true;
}

type TextEvent = Parameters<Parameters<SharedText['observe']>[0]>[0];

export class TextBinding {
  /** Of what this editor writes. */
  readonly origin = { editor: 'words' };
  /** Last in every list: ids and typed marks are settled before anything is written. */
  readonly extension = Extension.create({
    name: 'textCollaboration',
    priority: 1,
    addProseMirrorPlugins: () => [this.#plugin()],
  });
  readonly #own = new WeakSet<SharedTransaction>();
  #text: SharedText;
  #view: EditorView | undefined;
  #isApplying = false;

  constructor(text: SharedText) {
    this.#text = text;
  }

  document(): EditorNode {
    return deltaToEditorDoc(deltaOf(this.#text));
  }

  /** The words stand in another shared text from now on. */
  move(next: SharedText): void {
    if (next === this.#text) return;
    this.#text.unobserve(this.#changed);
    this.#text = next;
    if (!this.#view) return;
    next.observe(this.#changed);
    this.#replace();
  }

  /** Takes in what came before the editor had a page. */
  catchUp(): void {
    if (this.#view) this.#replace();
  }

  #plugin(): Plugin {
    return new Plugin({
      view: (view) => {
        this.#view = view;
        this.#text.observe(this.#changed);
        return {
          destroy: () => {
            this.#text.unobserve(this.#changed);
            this.#view = undefined;
          },
        };
      },
      appendTransaction: (transactions, before, after) => {
        if (!this.#isApplying && transactions.some((each) => each.docChanged && !isFromShared(each))) {
          this.#write(transactions, before.doc, after.doc);
        }
        return null;
      },
    });
  }

  #write(transactions: readonly Transaction[], before: Node, after: Node): void {
    if (before.eq(after)) return;
    const ranges = changedRanges(mappingOf(transactions));
    this.#text.doc?.transact((transaction) => {
      this.#own.add(transaction);
      writeBack(this.#text, before, after, ranges);
    }, this.origin);
  }

  readonly #changed = (event: TextEvent, transaction: SharedTransaction): void => {
    if (!this.#own.has(transaction)) this.#replace(event, transaction.origin);
  };

  #replace(event?: TextEvent, origin?: unknown): void {
    const view = this.#view!;
    const { state } = view;
    const next = withKeptNodes(state.doc, state.schema.nodeFromJSON(this.document()));
    const difference = next && differenceOf(state.doc, next);
    if (!difference) return;
    const steps = (event && this.#stepsOf(event, state.doc)) ?? stepsBetween(state.doc, next);
    const ranges = placeRanges(state.doc, next, steps) ?? [
      difference.oldStart,
      difference.oldEnd - difference.oldStart,
      difference.newEnd - difference.newStart,
    ];
    const transaction = state.tr.setMeta(FROM_SHARED, true).setMeta('addToHistory', false);
    transaction.step(new SharedChangeStep(next, ranges, { from: difference.oldStart, to: difference.oldEnd }));
    if (origin !== ORIGINS.quiet) {
      keepSelection(transaction, state, origin === ORIGINS.rewriting);
      keepStoredMarks(transaction, state);
    }
    this.#isApplying = true;
    try {
      view.dispatch(transaction);
    } finally {
      this.#isApplying = false;
    }
  }

  /** What the event says, when the editor had the very words that it begins with. */
  #stepsOf({ delta }: TextEvent, document: Node): DiffStep[] | undefined {
    const steps = delta.map(({ insert, delete: removed, retain = 0 }): DiffStep => {
      if (insert !== undefined) return { kind: 'add', count: typeof insert === 'string' ? insert.length : 1 };
      return removed === undefined ? { kind: 'keep', count: retain } : { kind: 'remove', count: removed };
    });
    const count = (kind: DiffStep['kind']) =>
      steps.reduce((sum, step) => sum + (step.kind === kind ? step.count : 0), 0);
    const before = this.#text.length - count('add') + count('remove');
    if (before !== unitsIn(document)) return undefined;
    return [...steps, { kind: 'keep', count: before - count('keep') - count('remove') }];
  }
}

function stepsBetween(before: Node, after: Node): DiffStep[] {
  const [old, next] = [before, after].map((document) => {
    const { content = [] } = document.toJSON() as EditorNode;
    return unitsOf(editorDocToDelta({ type: 'doc', content }));
  });
  return textSteps(old!, next!, idOfOpener);
}

/** The next document with those blocks of the old one that stayed the same: what compares them later is quick. */
function withKeptNodes(before: Node, next: Node): Node | undefined {
  const most = Math.min(before.childCount, next.childCount);
  let [head, tail] = [0, 0];
  while (head < most && before.child(head).eq(next.child(head))) head++;
  if (head === before.childCount && head === next.childCount) return undefined;
  while (tail < most - head && before.child(before.childCount - 1 - tail).eq(next.child(next.childCount - 1 - tail)))
    tail++;
  const content = next.content;
  const blocks = Array.from({ length: next.childCount }, (_, index) => {
    if (index < head) return before.child(index);
    const fromEnd = next.childCount - 1 - index;
    return fromEnd < tail ? before.child(before.childCount - 1 - fromEnd) : content.child(index);
  });
  return next.copy(Fragment.from(blocks));
}
