/** What the author does to lists: bullets or numbers on and off, and items one level in or out. */
import type { EditorState, Transaction } from '@tiptap/pm/state';
import { Memo } from '@velmora/core/base/caches/carried';
import type { ListKind } from '@velmora/core/words/markdown/block-separators';
import { MAX_MARKDOWN_NESTING } from '@velmora/core/words/markdown/limits';
import {
  type ListContainer,
  type ListPlace,
  type ListUnit,
  placesOf,
  type SelectedList,
  selectedLists,
  writePlaces,
} from './list-container.ts';
import { withNumbersKept } from './list-numbers.ts';

/**
 * Turns a list command into changed attributes on the selected blocks. Each command becomes one
 * edit function that works on a copy of a container's list places and answers with the indices it
 * changed; only then are the numbers settled and the places written to a transaction. The same
 * functions run on throwaway copies to tell which commands are possible, so that answer and the
 * real edit go by the same rules.
 */
const LIST_COMMANDS = ['bullet', 'number', 'none', 'indent', 'outdent'] as const;
export type ListCommand = (typeof LIST_COMMANDS)[number];

/** Nothing when the command has nothing to do. */
export function listEdit(state: EditorState, command: ListCommand): Transaction | undefined {
  const selected = selectedLists(state.doc, state.selection);
  // Chosen once for all the lists, since whether a kind is put on or taken off depends on the
  // whole selection.
  const edit = placesEdit(selected, command);
  const { tr: transaction } = state;
  for (const list of selected) {
    const places = [...placesOf(list.container)];
    const changed = edit(list, places);
    // The container still has the positions from before the edit, and the numbers are worked out
    // from these.
    if (changed.size > 0) writePlaces(transaction, list.container, withNumbersKept(list.container, places, changed));
  }
  // A step clears the stored marks, so those that the author had set for the next letters are put
  // back.
  return transaction.docChanged ? transaction.setStoredMarks(state.storedMarks) : undefined;
}

const possible = new Memo<EditorState, ReadonlySet<ListCommand>>();

/** The commands that have something to do. Menus and buttons ask with each key, so no edit is made for the answer. */
export const possibleListEdits = (state: EditorState): ReadonlySet<ListCommand> => possible.get(state, readPossible);

function readPossible({ doc, selection }: EditorState): ReadonlySet<ListCommand> {
  const selected = selectedLists(doc, selection).map((list) => ({ list, places: placesOf(list.container) }));
  const lists = selected.map(({ list }) => list);
  const isPossible = (command: ListCommand): boolean => {
    const edit = placesEdit(lists, command);
    // Each command gets a fresh copy, as the edits write into the array. The copy is shallow, so
    // an edit must replace a place and never alter it.
    return selected.some(({ list, places }) => edit(list, [...places]).size > 0);
  };
  return new Set(LIST_COMMANDS.filter(isPossible));
}

/** The kind of all selected blocks; nothing when they differ or none can be in a list. */
export function selectedListKind(state: EditorState): ListCommand | undefined {
  const kinds = new Set(
    selectedLists(state.doc, state.selection).flatMap(({ container, units }) =>
      units.map(({ first }) => container.positions[first]?.kind),
    ),
  );
  // Blocks outside of lists count as a kind of their own: all of them outside gives 'none', while
  // a bullet beside a plain paragraph gives nothing.
  if (kinds.size !== 1) return undefined;
  const [kind] = kinds;
  return kind === 'ordered' ? 'number' : (kind ?? 'none');
}

type PlacesEdit = (list: SelectedList, places: (ListPlace | undefined)[]) => ReadonlySet<number>;

function placesEdit(selected: readonly SelectedList[], command: ListCommand): PlacesEdit {
  if (command === 'indent') return movedIn;
  if (command === 'outdent') return movedOut;
  if (command === 'none') return removed;
  const kind: ListKind = command === 'number' ? 'ordered' : 'bullet';
  // A kind is taken off only when every selected unit has it. With two bullets and a paragraph,
  // the first 'bullet' adds the paragraph, and the second removes all three.
  const hasAll = selected.every(({ container, units }) =>
    units.every(({ first }) => container.positions[first]?.kind === kind),
  );
  return hasAll ? removed : (list, places) => made(list, places, kind);
}

/** The blocks of an item without the lists in it. */
function ownBlocks({ positions }: ListContainer, { first, end }: ListUnit): number[] {
  // Read from the positions before the edit, so changes already made to the places don't matter.
  // Depths 0, 0, 1 from index 3 give 3 and 4; a block outside of lists gives itself.
  const depth = positions[first]?.depth;
  return Array.from({ length: end - first }, (_, index) => first + index).filter(
    (index) => positions[index]?.depth === depth,
  );
}

function made({ container, units }: SelectedList, places: (ListPlace | undefined)[], kind: ListKind): Set<number> {
  const changed = new Set<number>();
  for (const unit of units) {
    if (places[unit.first]?.kind === kind) continue;
    for (const index of ownBlocks(container, unit)) {
      const place = places[index];
      // A block that is in a list keeps its depth and only changes its kind, without its old
      // start. Others become items at the outermost level.
      places[index] = place ? { ...place, kind, start: undefined } : { kind, depth: 0, item: true };
      changed.add(index);
    }
  }
  return changed;
}

function removed({ container, units }: SelectedList, places: (ListPlace | undefined)[]): Set<number> {
  const changed = new Set<number>();
  for (const unit of units) {
    if (!places[unit.first]) continue;
    const own = new Set(ownBlocks(container, unit));
    for (let index = unit.first; index < unit.end; index++) {
      const place = places[index];
      // What was in the item comes one level out with it.
      places[index] = own.has(index) ? undefined : place && { ...place, depth: Math.max(0, place.depth - 1) };
      changed.add(index);
    }
  }
  return changed;
}

/** Those that aren't in another selected item: these move along with it. */
function outermost(units: readonly ListUnit[]): ListUnit[] {
  // For units 2–6, 3–4 and 6–7 this keeps the first and the last. Otherwise 3–4 would be moved
  // twice, once with its parent and once by itself.
  let end = 0;
  return units
    .toSorted((a, b) => a.first - b.first)
    .filter((unit) => {
      const isOuter = unit.first >= end;
      if (isOuter) ({ end } = unit);
      return isOuter;
    });
}

function movedIn({ container, units }: SelectedList, places: (ListPlace | undefined)[]): Set<number> {
  const changed = new Set<number>();
  for (const { first, end } of outermost(units)) {
    const place = places[first];
    // Read from the places as edited so far, so an item can follow the one above it that has just
    // moved in.
    const above = places[first - 1];
    const inside = places.slice(first, end).map((each) => each?.depth ?? 0);
    // Depth counts from 0, so the deepest block is in depth + 1 lists, and the move adds one. With
    // nesting 1 and a deepest depth of 2, that makes 5.
    const isTooDeep =
      container.nesting + inside.reduce((most, depth) => Math.max(most, depth), 0) + 2 > MAX_MARKDOWN_NESTING;
    // An item can go at most one level deeper than the block above it, so the first of a list
    // stays where it is.
    if (!place || !above || above.depth < place.depth || isTooDeep) continue;
    shift(places, { first, end }, 1, changed);
  }
  return changed;
}

function movedOut({ units }: SelectedList, places: (ListPlace | undefined)[]): Set<number> {
  const changed = new Set<number>();
  for (const unit of outermost(units)) {
    const place = places[unit.first];
    if (!place) continue;
    if (place.depth > 0) {
      shift(places, unit, -1, changed);
      continue;
    }
    // At the outermost level the item's own blocks leave the list and the rest moves up: depths 0,
    // 1, 2 become none, 0, 1.
    for (let index = unit.first; index < unit.end; index++) {
      const inside = places[index]!;
      places[index] = inside.depth === 0 ? undefined : { ...inside, depth: inside.depth - 1 };
      changed.add(index);
    }
  }
  return changed;
}

/**
 * Every place in the unit must be in a list, which the callers make sure of by skipping units
 * whose first block has no place.
 */
function shift(places: (ListPlace | undefined)[], { first, end }: ListUnit, by: number, changed: Set<number>): void {
  for (let index = first; index < end; index++) {
    places[index] = { ...places[index]!, depth: places[index]!.depth + by };
    changed.add(index);
  }
}
