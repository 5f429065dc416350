/** The slides of the list, section by section, with their numbers. */
import type { SectionRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

/** What the list itself knows of a slide. */
export type ListedSlide = Pick<ResolvedSlide, 'id' | 'section' | 'skipped'>;

export interface SectionGroup<Slide extends ListedSlide = ListedSlide> {
  /** Absent in presentations without sections. */
  readonly section?: SectionRecord;
  readonly slides: readonly Slide[];
  /** How many slides stand before it. */
  readonly from: number;
}

export function sectionGroups<Slide extends ListedSlide>(
  slides: readonly Slide[],
  sections: ResolvedPresentation['sections'] = [],
): readonly SectionGroup<Slide>[] {
  const first = sections[0]?.id;
  if (first === undefined) return [{ slides, from: 0 }];
  const members = new Map<string | undefined, Slide[]>(sections.map(({ id }) => [id, []]));
  for (const slide of slides) members.get(slide.section ?? first)?.push(slide);
  let from = 0;
  return sections.map((section) => {
    const group = { section, slides: members.get(section.id)!, from };
    from += group.slides.length;
    return group;
  });
}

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
