/**
 * Where Undo and Redo lead for a change that another program made: to a slide that it changed, since its author may never
 * have seen it. Whoever is on such a slide stays there.
 */
import type { CompositeSelection } from '@velmora/core/edits/selection';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';

export function selectionsAround(
  selection: CompositeSelection,
  before: PresentationRecord,
  after: PresentationRecord,
): { readonly before: CompositeSelection; readonly after: CompositeSelection } {
  return { before: onChangedSlide(selection, before, after), after: onChangedSlide(selection, after, before) };
}

function onChangedSlide(
  selection: CompositeSelection,
  { slides }: PresentationRecord,
  other: PresentationRecord,
): CompositeSelection {
  const same = new Set(other.slides);
  const changed = slides.filter((slide) => !same.has(slide)).map(({ id }) => id);
  const [first] = changed;
  if (first === undefined || changed.includes(selection.activeSlideId ?? '')) return selection;
  return { activeSlideId: first, selectedSlideIds: [first], objectIds: [], primaryObjectId: null };
}
