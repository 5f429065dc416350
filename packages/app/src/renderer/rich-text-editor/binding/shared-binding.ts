/**
 * Keeps an editor and shared words equal. What the author does is written in the same turn, as one transaction; what
 * arrives from elsewhere comes as one change that nobody writes back.
 */
import { Extension } from '@tiptap/core';
import { Fragment, type Node } from '@tiptap/pm/model';
import { type EditorState, Plugin, type Transaction } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import type { SharedType, Transaction as SharedTransaction } from '../../../shared/document/crdt.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { isTurning } from '../../kit/history-turn.ts';
import { readPage } from '../read-page.ts';

/** In the meta of a transaction: it came from the shared document. */
const FROM_SHARED = 'sharedDocument';

export function isFromShared(transaction: Transaction): boolean {
  return transaction.getMeta(FROM_SHARED) === true;
}

export interface IncomingChange<Event> {
  /** None when the whole words are taken anew. */
  readonly event?: Event | undefined;
  readonly origin?: unknown;
}

export abstract class SharedBinding<Words extends SharedType, Event> {
  /** Of what this editor writes. */
  readonly origin = { editor: 'words' };
  /** Last in every list: ids and typed marks are settled before anything is written. */
  readonly extension = Extension.create({
    name: 'textCollaboration',
    priority: 1,
    addProseMirrorPlugins: () => [this.#plugin()],
  });
  readonly #own = new WeakSet<SharedTransaction>();
  #words: Words;
  #view: EditorView | undefined;
  #isApplying = false;

  constructor(words: Words) {
    this.#words = words;
  }

  protected get words(): Words {
    return this.#words;
  }

  /** The words as the editor has them; nothing when there are none of this kind. */
  abstract document(): EditorNode | undefined;
  protected abstract observe(words: Words): void;
  protected abstract unobserve(words: Words): void;
  /** Runs inside a transaction of the shared document. */
  protected abstract write(transactions: readonly Transaction[], before: Node, after: Node): void;
  /** Adds the change that leads to the next document, with the selection where its words are. */
  protected abstract change(
    transaction: Transaction,
    state: EditorState,
    next: Node,
    change: IncomingChange<Event>,
  ): void;

  /** The words stand elsewhere from now on. */
  move(next: Words): void {
    if (next === this.#words) return;
    if (this.#view) this.unobserve(this.#words);
    this.#words = next;
    if (!this.#view) return;
    this.observe(next);
    this.#take(isTurning() ? { origin: ORIGINS.quiet } : {});
  }

  /** Takes in what came before the editor had a page. */
  catchUp(): void {
    if (this.#view) this.#take({});
  }

  /** Others change the words next: what their author did on the page comes first. */
  readPage(): void {
    if (this.#view) readPage(this.#view);
  }

  protected readonly changed = (event: Event, transaction: SharedTransaction): void => {
    if (!this.#own.has(transaction)) this.#take({ event, origin: transaction.origin });
  };

  #plugin(): Plugin {
    return new Plugin({
      view: (view) => {
        this.#view = view;
        this.observe(this.#words);
        return {
          destroy: () => {
            this.unobserve(this.#words);
            this.#view = undefined;
          },
        };
      },
      appendTransaction: (transactions, { doc: before }, { doc: after }) => {
        const isOurs = !this.#isApplying && transactions.some((each) => each.docChanged && !isFromShared(each));
        if (isOurs && !before.eq(after)) {
          this.#words.doc?.transact((transaction) => {
            this.#own.add(transaction);
            this.write(transactions, before, after);
          }, this.origin);
        }
        return null;
      },
    });
  }

  #take(change: IncomingChange<Event>): void {
    const view = this.#view!;
    const { state } = view;
    const document = this.document();
    const next = document && withKeptNodes(state.doc, state.schema.nodeFromJSON(document));
    if (!next || next === state.doc) return;
    const transaction = state.tr.setMeta(FROM_SHARED, true).setMeta('addToHistory', false);
    this.change(transaction, state, next, change);
    this.#isApplying = true;
    try {
      view.dispatch(transaction);
    } finally {
      this.#isApplying = false;
    }
  }
}

/** The next node with those parts of the old one that stayed the same: what compares them later is quick. */
function withKeptNodes(before: Node, next: Node): Node {
  if (before.eq(next)) return before;
  if (!before.sameMarkup(next) || before.isTextblock || before.isLeaf) return next;
  const most = Math.min(before.childCount, next.childCount);
  let [head, tail] = [0, 0];
  const fromEnd = (node: Node, index: number) => node.child(node.childCount - 1 - index);
  while (head < most && before.child(head).eq(next.child(head))) head++;
  while (tail < most - head && fromEnd(before, tail).eq(fromEnd(next, tail))) tail++;
  const blocks = Array.from({ length: next.childCount }, (_, index) => {
    if (index < head) return before.child(index);
    const behind = next.childCount - 1 - index;
    if (behind < tail) return fromEnd(before, behind);
    const isPaired = before.childCount === next.childCount;
    return isPaired ? withKeptNodes(before.child(index), next.child(index)) : next.child(index);
  });
  return next.copy(Fragment.from(blocks));
}
