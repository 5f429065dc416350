/** The clip or the effect that was chosen in the timeline. The Animate tab shows its settings. */
import { createStore } from 'zustand/vanilla';
import { windowSession } from '../editor-page.ts';
import { showInspectorTab } from '../inspector-navigation.ts';
import { selectionNow, selectObjects } from '../selection.ts';
import { activeSlide } from '../shown-objects.ts';

export interface TimelineItem {
  readonly kind: 'clip' | 'effect';
  readonly slideId: string;
  readonly stepId: string;
  readonly objectId: string;
  /** Of a clip. */
  readonly cueId?: string;
}

export const chosenItem = createStore<{ readonly item: TimelineItem | null }>(() => ({ item: null }));

/** Null chooses nothing. */
export function chooseTimelineItem(item: TimelineItem | null): void {
  const slide = activeSlide();
  // An item of another slide than the shown one isn't kept: the choice is emptied, just as null
  // empties it. Nothing below runs then, so step, selection and tab stay as they are.
  chosenItem.setState({ item: slide?.id === item?.slideId ? item : null });
  if (!item || !slide || slide.id !== item.slideId) return;
  const { scopes } = windowSession();
  // Several chosen steps are narrowed to the item's own; a single one is left alone.
  if (scopes.getState().editing.steps.length > 1) scopes.choose(slide, { type: 'select', id: item.stepId });
  const selected = selectionNow()?.objectIds ?? [];
  // Skipped when the object is already the whole selection. Otherwise the tab opens without
  // waiting for it.
  if (selected.length !== 1 || selected[0] !== item.objectId) void selectObjects([item.objectId]);
  showInspectorTab('animate');
}
