/** Draws the 3D layers of the slides on a stage as its transition wants them. */
import { atBoth } from '@velmora/core/render/carried-records';
import type { ShownMoment } from '../../../shared/show/shown-moment.ts';
import type { SlideStage } from '../slide-stage.ts';
import type { FilmedSpace } from './filmed-space.ts';

/**
 * Answers whether any of them looks different from before.
 *
 * @param moment what the stage shows
 * @param only the place of the slide whose layer is wanted, if not all that show
 */
export async function drawSpace(
  stage: SlideStage,
  space: FilmedSpace,
  { slide, transition }: ShownMoment,
  only?: number,
): Promise<boolean> {
  const places = transition ? [transition.departure.slide, slide] : [slide];
  const drawn = places.filter((place) => only === undefined || place === only);
  const scroll = stage.scroll();
  const ends = [places[0]!, slide] as const;
  const slides = atBoth(ends, (place) => stage.painted(place)!);
  const isOneSpace = scroll !== undefined && space.hasBoth(ends, slides);
  stage.showOneSpace(isOneSpace);
  let isChanged = false;
  for (const place of drawn) {
    const end = place === slide ? 1 : 0;
    const drawing = isOneSpace
      ? space.scroll(end, { ...scroll, places: ends, slides })
      : space.show(place, slides[end], stage.sceneIn3d(place));
    isChanged = (await drawing) || isChanged;
  }
  return isChanged;
}
