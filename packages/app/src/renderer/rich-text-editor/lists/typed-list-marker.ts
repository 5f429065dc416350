/**
 * "- " or "3. " at the start of a paragraph makes it an item of a list. In a numbered item it is the number that its author
 * wants: behind "12. September" he writes "14. September", where 13 has come by itself.
 */
import type { EditorState, Transaction } from '@tiptap/pm/state';
import { type ListContainer, listContainer, type ListPlaces, placesOf, writePlaces } from './list-container.ts';
import { withNumbersKept, withStart } from './list-numbers.ts';

const MARKER = /^(?:([-+*•])|(\d{1,9})[.)])\s$/;

/**
 * The change that the marker before the caret makes, in a state that has the blank behind it.
 *
 * @param isTyped whether the author typed the character at a place: what was pasted is no marker
 */
export function typedListMarker(state: EditorState, isTyped: (place: number) => boolean): Transaction | undefined {
  const { $from, empty } = state.selection;
  const { parent: block } = $from;
  if (!empty || block.type.name !== 'paragraph' || !('list' in block.attrs)) return undefined;
  const words = block.firstChild;
  const [marker, bullet, number] = (words?.isText && MARKER.exec(words.text!.slice(0, $from.parentOffset))) || [];
  if (marker === undefined || marker.length !== $from.parentOffset || words!.marks.length > 0) return undefined;
  if (bullet === '*' && !isTyped($from.start())) return undefined;

  const transaction = state.tr.delete($from.start(), $from.pos);
  const $block = transaction.doc.resolve($from.start());
  const container = listContainer($block.node(-1), $block.start(-1));
  const places = markedPlaces(container, $block.index(-1), number === undefined ? undefined : Number(number));
  if (!places) return undefined;
  writePlaces(transaction, container, places);
  return transaction;
}

/** @param number of an ordered item */
function markedPlaces(container: ListContainer, index: number, number: number | undefined): ListPlaces | undefined {
  const places = [...placesOf(container)];
  const [place, position] = [places[index], container.positions[index]];
  if (place) {
    if (number === undefined || position?.number === undefined) return undefined;
    if (number !== position.number) places[index] = withStart(place, number, index, container.positions);
    return places;
  }
  const start = number === 1 ? undefined : number;
  places[index] = { kind: number === undefined ? 'bullet' : 'ordered', depth: 0, item: true, start };
  return withNumbersKept(container, places, new Set([index]));
}
