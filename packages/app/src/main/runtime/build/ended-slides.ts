/**
 * Slides as their last click leaves them: what went away in a step covers nothing in their small pictures. They are
 * written when such a picture is painted, since to build them takes as long as the slide itself did.
 */
import { Carried } from '@velmora/core/base/caches/carried';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { type DrawnDeck, sectionOf, type SlideSectionOptions } from '@velmora/core/render/slide-sections';
import type { ProjectionSlide } from '../../../shared/contracts/runtime-snapshot.ts';

const endings = new Carried<ProjectionSlide, () => Promise<string>>();

/** @param resources of the deck that the slide was drawn with: the deck itself would stay for as long as the slide */
export function rememberEnding(
  drawn: ProjectionSlide,
  slide: JoinedSlide,
  { resources }: Pick<DrawnDeck, 'resources'>,
  { surface, placeholders }: Pick<SlideSectionOptions, 'surface' | 'placeholders'>,
): void {
  endings.set(drawn, async () => {
    const options = { surface, placeholders, state: 'final', includeFontFaces: false } as const;
    return (await sectionOf(slide, { resources }, new Set(), options)).html;
  });
}

/** Nothing for a slide without animation. */
export function endedSlideHtml(slide: ProjectionSlide): Promise<string | undefined> {
  return endings.get(slide)?.() ?? Promise.resolve(undefined);
}
