/** The widths of the editor's panes, in whole pixels. They are remembered once a drag is over. */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { clamp } from '@velmora/core/base/numbers/rounding';
import { keptSetting, rememberKeptSetting } from './stored-settings.ts';

export const PANE_WIDTH_LIMITS = {
  left: { min: 240, max: 420, initial: 240, key: 'velmora.panes.slideListWidth' },
  right: { min: 308, max: 480, initial: 308, key: 'velmora.panes.inspectorWidth' },
  layers: { min: 220, max: 400, initial: 220, key: 'velmora.panes.layersWidth' },
  media: { min: 240, max: Infinity, initial: 240, key: 'velmora.panes.mediaWidth' },
} as const;

export type Pane = keyof typeof PANE_WIDTH_LIMITS;
export type PaneWidths = Readonly<Record<Pane, number>>;

/** `dragging` is there while the pointer still moves. */
export type PaneWidthChange =
  | { readonly size: number; readonly dragging?: unknown }
  | { readonly reset: true; readonly dragging?: undefined };

const store = createStore<PaneWidths>(() => everyPane((pane) => PANE_WIDTH_LIMITS[pane].initial));

export function loadPaneWidths(): void {
  store.setState(everyPane(storedWidth), true);
}

export const getPaneWidths = (): PaneWidths => store.getState();
export function usePaneWidth<Answer>(read: (widths: PaneWidths) => Answer): Answer {
  return useStore(store, read);
}

export function setPaneWidth(pane: Pane, change: PaneWidthChange): void {
  const width = 'size' in change ? clampPaneWidth(pane, change.size) : PANE_WIDTH_LIMITS[pane].initial;
  if (!('dragging' in change)) rememberKeptSetting(PANE_WIDTH_LIMITS[pane].key, String(width));
  if (store.getState()[pane] !== width) store.setState({ [pane]: width });
}

/**
 * Both side panes as wide as the author wants them, or as much narrower as they have to be to take no more than this
 * together: the sidebar first, then the inspector.
 */
export function narrowSidePanes(most: number): void {
  const [left, right] = [storedWidth('left'), storedWidth('right')];
  const narrowed = clampPaneWidth('left', Math.min(left, most - right));
  setPaneWidth('left', { size: narrowed, dragging: true });
  setPaneWidth('right', { size: Math.min(right, most - narrowed), dragging: true });
}

function clampPaneWidth(pane: Pane, width: number): number {
  const { min, max } = PANE_WIDTH_LIMITS[pane];
  return Math.round(clamp(width, min, max));
}

function storedWidth(pane: Pane): number {
  const width = Number(keptSetting(PANE_WIDTH_LIMITS[pane].key) ?? NaN);
  return Number.isFinite(width) && width > 0 ? clampPaneWidth(pane, width) : PANE_WIDTH_LIMITS[pane].initial;
}

function everyPane(width: (pane: Pane) => number): PaneWidths {
  return { left: width('left'), right: width('right'), layers: width('layers'), media: width('media') };
}
