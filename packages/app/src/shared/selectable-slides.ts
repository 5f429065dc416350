/** The slides of a presentation as a selection counts them: with everything that they show, inherited objects too. */
import type { SelectableSlides } from '@velmora/core/edits/selection';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

const NO_ENTRIES = {};
const selectable = new WeakMap<ResolvedSlide, SelectableSlides['slides'][number]>();

export function selectableSlides(slides: readonly ResolvedSlide[]): SelectableSlides {
  return {
    slides: slides.map((slide) => {
      let known = selectable.get(slide);
      if (!known) {
        known = { id: slide.id, objects: NO_ENTRIES, objectIds: new Set(slide.objects.map(({ id }) => id)) };
        selectable.set(slide, known);
      }
      return known;
    }),
  };
}
