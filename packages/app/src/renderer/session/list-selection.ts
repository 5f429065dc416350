/** How rows are selected in every list of the editor: with the pointer, with Shift and with the arrow keys. */

export interface ListSelection {
  readonly selected: ReadonlySet<string>;
  /** The row from which the keys go on. */
  readonly cursor: string | null;
}

export type ListAction =
  | { readonly type: 'select' | 'toggle' | 'range' | 'step'; readonly id: string }
  | { readonly type: 'all' };

export const NO_ROWS: ListSelection = { selected: new Set(), cursor: null };

/** The same selection when nothing changes. */
export function reduceListSelection(
  order: readonly string[],
  selection: ListSelection,
  action: ListAction,
): ListSelection {
  if (action.type === 'all') {
    // An empty list has no row for the cursor to stand on.
    if (order.length === 0) return selection;
    const { cursor } = selection;
    return ifChanged(selection, order, cursor !== null && order.includes(cursor) ? cursor : order[0]!);
  }
  const { type, id } = action;
  if (type === 'select') return ifChanged(selection, [id], id);
  if (type === 'toggle') return toggled(order, selection, id);
  const from = selection.cursor === null ? -1 : order.indexOf(selection.cursor);
  const to = order.indexOf(id);
  // Without a cursor in the list there is nothing to extend from: a range then selects just its
  // row, and a step does nothing.
  if (from < 0 || to < 0) return type === 'range' ? ifChanged(selection, [id], id) : selection;
  return type === 'range' ? ranged(order, selection, from, to) : stepped(order, selection, from, to);
}

function toggled(order: readonly string[], selection: ListSelection, id: string): ListSelection {
  const { selected, cursor } = selection;
  if (!selected.has(id)) return { selected: new Set([...selected, id]), cursor: id };
  // The last selected row can't be toggled off, so toggling never empties a selection.
  if (selected.size === 1) return selection;
  const left = new Set([...selected].filter((each) => each !== id));
  return { selected: left, cursor: cursor === id ? (order.find((each) => left.has(each)) ?? null) : cursor };
}

/**
 * The run of selected rows that ends at the cursor is drawn out, or back, to the row. Rows beyond an unselected one
 * stay selected.
 */
function ranged(order: readonly string[], selection: ListSelection, from: number, to: number): ListSelection {
  const isSelected = (index: number): boolean => selection.selected.has(order[index] ?? '');
  // Walks up and down from the cursor to both ends of its selected run. With b, c and d selected
  // and the cursor on d, the ends are b and d; b is the fixed end, so a range to e gives b to e,
  // and one to c gives b to c. From the middle of a run, the upper end stays fixed.
  const ends = [-1, 1].map((way) => {
    let end = from;
    while (isSelected(end + way)) end += way;
    return end;
  });
  const start = ends.find((end) => end !== from) ?? from;
  const run = new Set(between(order, Math.min(...ends), Math.max(...ends)));
  const kept = [...selection.selected].filter((id) => !run.has(id));
  return ifChanged(selection, [...kept, ...between(order, start, to)], order[to]!);
}

function stepped(order: readonly string[], selection: ListSelection, from: number, to: number): ListSelection {
  if (from === to) return selection;
  const { selected } = selection;
  const way = to > from ? 1 : -1;
  // Stepping onto a selected row shrinks the selection: with b and c selected and the cursor on c,
  // a step to b drops c.
  if (selected.has(order[from]!) && selected.has(order[to]!)) {
    const left = new Set(between(order, from, to - way));
    return { selected: new Set([...selected].filter((id) => !left.has(id))), cursor: order[to]! };
  }
  const grown = new Set([...selected, ...between(order, from + way, to)]);
  // The cursor skips rows that were already selected, so the next step adds a new one: with b and
  // d selected, a step from b to c leaves it on d.
  let cursor = to;
  while (selected.has(order[cursor + way] ?? '')) cursor += way;
  return { selected: grown, cursor: order[cursor]! };
}

function between(order: readonly string[], a: number, b: number): readonly string[] {
  return order.slice(Math.min(a, b), Math.max(a, b) + 1);
}

/**
 * Hands back the same object when nothing differs, because callers such as scopeIfChanged compare
 * by identity. The ids may repeat, as the set folds duplicates before sizes are compared.
 */
function ifChanged(selection: ListSelection, ids: readonly string[], cursor: string): ListSelection {
  const selected = new Set(ids);
  const isSame =
    cursor === selection.cursor &&
    selected.size === selection.selected.size &&
    ids.every((id) => selection.selected.has(id));
  return isSame ? selection : { selected, cursor };
}
