/** The slides of the list, section by section, with their numbers. */
import type { SectionRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

export interface SectionGroup {
  /** Absent in presentations without sections. */
  readonly section?: SectionRecord;
  readonly slides: readonly ResolvedSlide[];
  /** How many slides stand before it. */
  readonly from: number;
}

export function sectionGroups(
  slides: readonly ResolvedSlide[],
  sections: ResolvedPresentation['sections'] = [],
): readonly SectionGroup[] {
  const first = sections[0]?.id;
  if (first === undefined) return [{ slides, from: 0 }];
  const members = new Map<string | undefined, ResolvedSlide[]>(sections.map(({ id }) => [id, []]));
  for (const slide of slides) members.get(slide.section ?? first)?.push(slide);
  let from = 0;
  return sections.map((section) => {
    const group = { section, slides: members.get(section.id)!, from };
    from += group.slides.length;
    return group;
  });
}
