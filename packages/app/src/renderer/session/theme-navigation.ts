/**
 * Which page of a theme is shown while the theme is edited, and which layouts are selected beside it. The master stands
 * first, and the layouts follow in their order.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { type ListSelection, reduceListSelection } from './list-selection.ts';

export type ThemeTarget = { readonly kind: 'master' } | { readonly kind: 'layout'; readonly key: string };

export interface ThemeView {
  readonly target: ThemeTarget;
  /** The colour scheme that the page shows. */
  readonly scheme?: string | undefined;
}

export interface ThemeEditing {
  readonly view: ThemeView;
  /** The selected layouts, and all of them, in their order. */
  readonly layouts: readonly string[];
  readonly order: readonly string[];
}

export type ThemeNavigation =
  | { readonly type: 'master' | 'all' }
  | { readonly type: 'walk' | 'step'; readonly toward: 'up' | 'down' }
  | { readonly type: 'edge'; readonly toward: 'first' | 'last' }
  | { readonly type: 'select' | 'toggle' | 'range'; readonly key: string };

export interface ShownTheme {
  readonly themeKey: string;
  /** The keys of its layouts as they are now. */
  readonly layouts: readonly string[];
}

export interface ThemeStep {
  readonly editing: ThemeEditing;
  /** The page to open; null when only the selection changes. */
  readonly view: ThemeView | null;
}

const MASTER: ThemeTarget = { kind: 'master' };

/**
 * Null when there is nothing to do.
 *
 * @param themeKey the theme that the action was meant for
 */
export function navigateTheme(
  editing: ThemeEditing | null,
  { themeKey: shownKey, layouts: order }: ShownTheme,
  themeKey: string,
  action: ThemeNavigation,
  scheme?: string,
): ThemeStep | null {
  if (!editing || shownKey !== themeKey) return null;
  const here = layoutSelection(editing, order);
  const next = chosenLayouts(order, here, action);
  if (!next) return null;
  const target: ThemeTarget = next.cursor === null ? MASTER : { kind: 'layout', key: next.cursor };
  const layouts = order.filter((key) => next.selected.has(key));
  const isShown = sameData(target, editing.view.target);
  if (isShown)
    return sameData(layouts, editing.layouts) ? null : { editing: { ...editing, layouts, order }, view: null };
  const view: ThemeView = { target, scheme };
  return { editing: { view, layouts, order }, view };
}

/** What is selected among the layouts as they are now. The place of a layout that went is taken by its neighbour. */
function layoutSelection({ view, layouts, order: before }: ThemeEditing, order: readonly string[]): ListSelection {
  if (view.target.kind === 'master') return { selected: new Set(), cursor: null };
  const { key } = view.target;
  const shown = order.includes(key) ? key : neighbourOf(key, before, order);
  if (shown === null) return { selected: new Set(), cursor: null };
  const kept = layouts.filter((each) => order.includes(each));
  return { selected: new Set(kept.includes(shown) ? kept : [shown]), cursor: shown };
}

function neighbourOf(key: string, before: readonly string[], order: readonly string[]): string | null {
  const place = before.indexOf(key);
  const behind = before.slice(place + 1).find((each) => order.includes(each));
  return behind ?? before.slice(0, Math.max(place, 0)).findLast((each) => order.includes(each)) ?? null;
}

function chosenLayouts(
  order: readonly string[],
  here: ListSelection,
  action: ThemeNavigation,
): ListSelection | undefined {
  const place = here.cursor === null ? 0 : order.indexOf(here.cursor) + 1;
  const reduced = (type: 'select' | 'toggle' | 'range' | 'step', id: string | undefined): ListSelection | undefined =>
    id === undefined || !order.includes(id) ? undefined : reduceListSelection(order, here, { type, id });
  switch (action.type) {
    case 'master':
      return { selected: new Set(), cursor: null };
    case 'all':
      return reduceListSelection(order, here, { type: 'all' });
    case 'edge':
      return reduced('range', action.toward === 'first' ? order[0] : order.at(-1));
    case 'walk':
    case 'step': {
      const next = Math.min(Math.max(place + (action.toward === 'down' ? 1 : -1), 0), order.length);
      if (action.type === 'step' && here.cursor !== null)
        return next === 0 ? undefined : reduced('step', order[next - 1]);
      if (next === place) return undefined;
      return next === 0 ? { selected: new Set(), cursor: null } : reduced('select', order[next - 1]);
    }
    default:
      return reduced(action.type, action.key);
  }
}
