/** Words of a text or of notes, bound to the shared text that holds them. */
import type { Node } from '@tiptap/pm/model';
import type { EditorState, Transaction } from '@tiptap/pm/state';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import { firstItemOf, isOwnLetter, type SharedText } from '../../../shared/document/crdt.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { deltaOf, deltaToEditorDoc, editorDocToDelta, unitsOf } from '../../../shared/document/words/delta.ts';
import { idOfOpener } from '../../../shared/document/words/rewrite.ts';
import { type DiffStep, textSteps } from '../../../shared/document/words/sequence-diff.ts';
import { takeTurn } from '../../kit/history-turn.ts';
import { changedRanges, differenceOf, mappingOf, placeRanges } from './document-changes.ts';
import { goToChange, keepSelection, keepStoredMarks } from './kept-selection.ts';
import { type IncomingChange, SharedBinding } from './shared-binding.ts';
import { SharedChangeStep } from './shared-change-step.ts';
import { unitsIn, WordUnits } from './word-units.ts';
import { writeBack } from './write-back.ts';

/**
 * Taken from the signature of observe.
 */
export type TextEvent = Parameters<Parameters<SharedText['observe']>[0]>[0];

/**
 * Edits go to the shared text by writeBack. Changes of the text come back as one step that carries
 * the whole next document and the ranges that places are mapped by.
 */
export class TextBinding extends SharedBinding<SharedText, TextEvent> {
  document(): EditorNode {
    return deltaToEditorDoc(deltaOf(this.words));
  }

  protected observe(words: SharedText): void {
    words.observe(this.changed);
  }

  protected unobserve(words: SharedText): void {
    words.unobserve(this.changed);
  }

  protected write(transactions: readonly Transaction[], before: Node, after: Node): void {
    writeBack(this.words, before, after, changedRanges(mappingOf(transactions)));
  }

  protected change(
    transaction: Transaction,
    state: EditorState,
    next: Node,
    { event, origin }: IncomingChange<TextEvent>,
  ): void {
    // The two documents have to differ here. This one stretch is the span of the step, and its
    // range too when the steps can't be turned into places.
    const { oldStart, oldEnd, newEnd } = differenceOf(state.doc, next)!;
    const steps = (event && this.#stepsOf(event, state.doc)) ?? stepsBetween(state.doc, next);
    const ranges = placeRanges(state.doc, next, steps) ?? [oldStart, oldEnd - oldStart, newEnd - oldStart];
    transaction.step(new SharedChangeStep(next, ranges, { from: oldStart, to: oldEnd }));
    // A quiet change ends here, so stored marks aren't put back after it.
    if (origin === ORIGINS.quiet) return goToChange(transaction, state, takeTurn() === 'undo');
    // Asks about the unit just before the place.
    const isOwn = (place: number) => isOwnLetter(this.words, new WordUnits(next).unitAt(place) - 1);
    keepSelection(transaction, state, origin === ORIGINS.rewriting, isOwn);
    keepStoredMarks(transaction, state);
  }

  /** What the event says, when the editor had the very words that it begins with. */
  #stepsOf(event: TextEvent, document: Node): DiffStep[] | undefined {
    const steps = stepsOfEvent(event);
    const count = (kind: DiffStep['kind']) =>
      steps.reduce((sum, step) => sum + (step.kind === kind ? step.count : 0), 0);
    // The text already has the change in it, so it is counted back: 5 units now, with 2 added and
    // 1 removed, were 4.
    const before = this.words.length - count('add') + count('remove');
    // With another length the editor showed other words than the event begins with, and its steps
    // would point to wrong places. The documents are compared instead.
    if (before !== unitsIn(document)) return undefined;
    // stepsOfEvent leaves out the unchanged end, which is added again: of 4 units, with 1 kept and
    // 1 removed, 2 remain.
    return [...steps, { kind: 'keep', count: before - count('keep') - count('remove') }];
  }
}

/**
 * Which letters came and went. The event's own `delta` says so, too, and takes formats out of the text that say nothing:
 * that would be an edit of this page, right after an undo.
 */
export function stepsOfEvent(event: Pick<TextEvent, 'target' | 'adds' | 'deletes'>): DiffStep[] {
  const steps: DiffStep[] = [];
  // Items that were deleted are still in this chain, which is how removed letters can be counted
  // where they stood.
  for (let item = firstItemOf(event.target); item; item = item.right) {
    const [isNew, isGone] = [event.adds(item), event.deletes(item)];
    // Formats take no place, what came and went within the transaction was seen by nobody outside,
    // and what was gone before isn't part of the old words.
    if (!item.countable || (isNew && isGone) || (item.deleted && !isGone)) continue;
    const kind = isNew ? 'add' : isGone ? 'remove' : 'keep';
    const last = steps.at(-1);
    // Neighbours of one kind become one step, however the text is cut into items.
    if (last?.kind === kind) steps[steps.length - 1] = { kind, count: last.count + item.length };
    else steps.push({ kind, count: item.length });
  }
  // What stays unchanged behind the last change says nothing about places, so it is dropped.
  return steps.at(-1)?.kind === 'keep' ? steps.slice(0, -1) : steps;
}

/**
 * Works without an event: both documents are turned into units as the shared text would hold them,
 * and those are compared.
 */
function stepsBetween(before: Node, after: Node): DiffStep[] {
  const [old, next] = [before, after].map((document) => {
    const { content = [] } = document.toJSON() as EditorNode;
    return unitsOf(editorDocToDelta({ type: 'doc', content }));
  });
  return textSteps(old!, next!, idOfOpener);
}
