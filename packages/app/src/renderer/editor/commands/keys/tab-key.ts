/** Tab on the canvas goes from object to object. */
import { editorUi } from '../../state/editor-ui-store.ts';
import { selectableObjects } from '../../state/shown-objects.ts';
import { selectionNow, selectObjects } from '../../state/selection.ts';

/** Selects the next object of the slide, or the one before, round and round: F6 is what leaves the canvas. */
export function selectNeighbour(backwards: boolean): boolean {
  if (editorUi().commentMode) return false; // it goes from pin to pin
  const ids = selectableObjects().map(({ id }) => id);
  const primary = selectionNow()?.primaryObjectId ?? null;
  const place = primary === null ? -1 : ids.indexOf(primary);
  const next = backwards ? ids.at(Math.max(place, 0) - 1) : ids[(place + 1) % ids.length];
  if (next === undefined) return false;
  void selectObjects([next]);
  return true;
}
