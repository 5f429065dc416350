/** The slides of the list, section by section, with their numbers. */
import type { SectionRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { ListedSlide } from '../../plans/listed-slides.ts';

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
