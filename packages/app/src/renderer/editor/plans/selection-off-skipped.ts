/** What is selected instead when skipped slides aren't shown. */
import type { CompositeSelection } from '@velmora/core/edits/selection';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

/** Null: nothing has to change. */
export function selectionOffSkipped(
  selection: CompositeSelection,
  slides: readonly Pick<ResolvedSlide, 'id' | 'skipped'>[],
): CompositeSelection | null {
  const shown = new Set(slides.flatMap(({ id, skipped }) => (skipped ? [] : [id])));
  const { activeSlideId, selectedSlideIds } = selection;
  const left = selectedSlideIds.filter((id) => shown.has(id));
  // While the active slide stays shown, only skipped slides drop out of the selection, and the
  // selected objects are kept.
  if (activeSlideId === null || shown.has(activeSlideId)) {
    return left.length === selectedSlideIds.length ? null : { ...selection, selectedSlideIds: left };
  }
  const place = slides.findIndex(({ id }) => id === activeSlideId);
  const isShown = ({ id }: { readonly id: string }): boolean => shown.has(id);
  // Prefers a slide that is still selected, then the nearest shown one after the active slide,
  // then the nearest before it. With slides 1 to 3 and the last two skipped, slide 3 gives way to
  // 1.
  const next = left[0] ?? (slides.slice(place + 1).find(isShown) ?? slides.slice(0, place).findLast(isShown))?.id;
  const selected = next === undefined || left.includes(next) ? left : [next];
  return { activeSlideId: next ?? null, selectedSlideIds: selected, objectIds: [], primaryObjectId: null };
}
