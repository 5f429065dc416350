/** How the selection moves through the library, by the pointer and by the keys. */
import { nextNamed } from '../../../kit/focus/typed-start.ts';
import { type ListAction, type ListSelection, reduceListSelection } from '../../../session/list-selection.ts';
import type { MediaListView } from '../../plans/media-rows.ts';

/**
 * A movement says what was asked for, not which rows it ends at. Select, toggle and range name
 * their row by key, while the others are worked out from the cursor and the order of the view.
 */
export type MediaMovement =
  | { readonly kind: 'select' | 'toggle' | 'range'; readonly key: string }
  | { readonly kind: 'move' | 'step'; readonly toward: 'up' | 'down' }
  | { readonly kind: 'end'; readonly toward: 'up' | 'down'; readonly extend: boolean }
  | { readonly kind: 'all' }
  /** To the next row that begins with what is typed. */
  | { readonly kind: 'type'; readonly text: string };

/** Null when nothing changes. */
export function mediaListMove(view: MediaListView, movement: MediaMovement): ListSelection | null {
  // Without an action next is null too, and so is the answer. Otherwise the comparison is by
  // identity, so the reducer signals that nothing changed by handing back the very selection it
  // was given.
  const action = listAction(view, movement);
  const next = action && reduceListSelection(view.order, view.selection, action);
  return next === view.selection ? null : next;
}

function listAction({ rows, order, cursor }: MediaListView, movement: MediaMovement): ListAction | null {
  // A row that doesn't exist becomes no action, so the cases below may index past either end of
  // the order.
  const to = (type: 'select' | 'range' | 'step', id: string | undefined) => (id === undefined ? null : { type, id });
  switch (movement.kind) {
    case 'all':
      return { type: 'all' };
    case 'end':
      return to(movement.extend ? 'range' : 'select', movement.toward === 'up' ? order[0] : order.at(-1));
    case 'move':
    case 'step': {
      if (!cursor) return to('select', order[0]);
      // With the cursor on the last of five rows, index 4, down reads order[5], which is
      // undefined, and the selection stays as it is.
      const next = order[order.indexOf(cursor.key) + (movement.toward === 'up' ? -1 : 1)];
      return to(movement.kind === 'move' ? 'select' : 'step', next);
    }
    case 'type':
      // The index comes from order but is used on rows, so both must list the same rows in the
      // same sequence. Without a cursor the search starts from -1, ahead of the first row.
      return to('select', nextNamed(rows, cursor ? order.indexOf(cursor.key) : -1, movement.text)?.key);
    default:
      return { type: movement.kind, id: movement.key };
  }
}
