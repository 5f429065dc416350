/** "- " or "3. " at the start of a paragraph makes it an item of a list. */
import type { EditorState, Transaction } from '@tiptap/pm/state';
import { placesOf, listContainer, writePlaces } from './list-container.ts';
import { withNumbersKept } from './list-numbers.ts';

const MARKER = /^(?:([-+*•])|(\d{1,9})[.)])\s$/;

/**
 * The change that the marker before the caret makes, in a state that has the blank behind it.
 *
 * @param isTyped whether the author typed the character at a place: what was pasted is no marker
 */
export function typedListMarker(state: EditorState, isTyped: (place: number) => boolean): Transaction | undefined {
  const { $from, empty } = state.selection;
  const { parent: block } = $from;
  if (!empty || block.type.name !== 'paragraph' || !('list' in block.attrs) || block.attrs.list) return undefined;
  const words = block.firstChild;
  const [marker, bullet, number] = (words?.isText && MARKER.exec(words.text!.slice(0, $from.parentOffset))) || [];
  if (marker === undefined || marker.length !== $from.parentOffset || words!.marks.length > 0) return undefined;
  if (bullet === '*' && !isTyped($from.start())) return undefined;

  const transaction = state.tr.delete($from.start(), $from.pos);
  const $block = transaction.doc.resolve($from.start());
  const container = listContainer($block.node(-1), $block.start(-1));
  const index = $block.index(-1);
  const places = [...placesOf(container)];
  const start = number === undefined || Number(number) === 1 ? undefined : Number(number);
  places[index] = { kind: bullet ? 'bullet' : 'ordered', depth: 0, item: true, start };
  writePlaces(transaction, container, withNumbersKept(container, places, new Set([index])));
  return transaction;
}
