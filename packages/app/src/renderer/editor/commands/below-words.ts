/** Where something large goes that nobody has placed: below the words of the slide, when they leave room for it. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { holdsWords } from '@velmora/core/objects/object-words';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide, TextNeeds } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { shownHeight } from '../plans/free-room.ts';
import { slideCenter } from '../plans/slide-units.ts';

/** Parts of the slide's height: what stands lower is a footer, and less room is too little for a picture. */
const [FOOTER, LEAST_ROOM] = [0.8, 0.3];

/** @param needs the room that the words take, which mostly is less than their boxes have */
export function middleBelowWords(
  { objects }: Pick<ResolvedSlide, 'objects'>,
  needs: TextNeeds,
  size: SlideSize,
): Point {
  const center = slideCenter(size);
  const ends = objects.flatMap((object) => {
    if (object.type !== 'text' || !holdsWords(object.text) || object.frame.y > size.height * FOOTER) return [];
    return [object.frame.y + shownHeight(object, object.frame, ownEntry(needs, object.id))];
  });
  const [top, bottom] = [Math.max(0, ...ends), size.height * (1 - (1 - FOOTER) / 2)];
  return bottom - top < size.height * LEAST_ROOM ? center : { ...center, y: Math.max(center.y, (top + bottom) / 2) };
}
