/** The slides as a list of them knows them: edits that stay inside of a slide leave it as it is. */
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

export type ListedSlide = Pick<ResolvedSlide, 'id' | 'section' | 'skipped'>;

/** The very same list until a slide of it comes, goes, moves or is skipped: what an edit changes inside is up to its row. */
export function keptListedSlides(): (slides: readonly ListedSlide[]) => readonly ListedSlide[] {
  let kept: readonly ListedSlide[] = [];
  return (slides) => {
    const isSame = (slide: ListedSlide, index: number): boolean => {
      const before = kept[index]!;
      return (
        slide === before ||
        (slide.id === before.id && slide.section === before.section && slide.skipped === before.skipped)
      );
    };
    if (slides.length !== kept.length || !slides.every(isSame)) kept = slides;
    return kept;
  };
}
