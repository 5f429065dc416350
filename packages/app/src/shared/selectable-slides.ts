/** The slides of a presentation as a selection counts them: with everything that they show, inherited objects too. */
import type { SelectableSlides } from '@velmora/core/edits/selection';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

const NO_ENTRIES = {};
const selectable = new WeakMap<ResolvedSlide, SelectableSlides['slides'][number]>();
const lists = new WeakMap<readonly ResolvedSlide[], SelectableSlides>();

export function selectableSlides(slides: readonly ResolvedSlide[]): SelectableSlides {
  let list = lists.get(slides);
  if (!list) lists.set(slides, (list = { slides: slides.map(selectableSlide) }));
  return list;
}

function selectableSlide(slide: ResolvedSlide): SelectableSlides['slides'][number] {
  let known = selectable.get(slide);
  if (!known) {
    known = { id: slide.id, objects: NO_ENTRIES, objectIds: new Set(slide.objects.map(({ id }) => id)) };
    selectable.set(slide, known);
  }
  return known;
}
