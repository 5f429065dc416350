/** What can be done with the selected slides. */
import type { CompositeSelection } from '@velmora/core/edits/selection';
import type { MenuFlag } from '@velmora/core/interface/commands/menu-state';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { ListedSlide } from '../../plans/listed-slides.ts';
import { moveSlidesOperation } from '../slide-moves.ts';

/**
 * Works out menu flags from the listed slides, the active slide and the slide selection. The
 * selection is matched against the list first, so an id that isn't listed counts for nothing in
 * the flags about selected slides. The two move flags come from planning the move itself, one
 * place back or forward.
 */
export interface SlideStateInputs {
  readonly slides: readonly ListedSlide[];
  readonly sections: ResolvedPresentation['sections'];
  readonly activeSlideId: string | null;
  readonly selectedSlideIds: CompositeSelection['selectedSlideIds'];
}

export function slideCommandStates(inputs: SlideStateInputs): Readonly<Partial<Record<MenuFlag, boolean>>> {
  const { slides, activeSlideId, selectedSlideIds } = inputs;
  const chosen = new Set(selectedSlideIds);
  const selected = slides.filter(({ id }) => chosen.has(id));
  // With nothing selected, singleSlide is true, while slidesSkipped needs its length check because
  // every() holds for an empty list.
  return {
    hasSlide: activeSlideId !== null,
    hasSlides: slides.length > 0,
    singleSlide: selected.length < 2,
    slidesSkipped: selected.length > 0 && selected.every(({ skipped }) => skipped),
    canMoveSlideUp: moveSlidesOperation(inputs, selectedSlideIds, -1) !== null,
    canMoveSlideDown: moveSlidesOperation(inputs, selectedSlideIds, 1) !== null,
  };
}
