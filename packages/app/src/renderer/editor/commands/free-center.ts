/** Where something new goes that nobody has placed, so that it doesn't hide what was inserted before it. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { SlideSize } from '@velmora/core/edits/operations';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { COPY_OFFSET } from '../../session/duplicate-offsets.ts';
import { slideCenter } from '../plans/slide-units.ts';

/** The middle of the slide. While an object of its own has its middle there, it is as far off as a pasted copy. */
export function freeCenter({ objects, provenance }: ResolvedSlide, size: SlideSize): Point {
  const taken = new Set(
    objects.flatMap((object) => {
      if (!('frame' in object) || !object.frame || ownEntry(provenance.objects, object.id)?.level !== 'slide')
        return [];
      const { x, y, width = 0, height = 0 } = object.frame as Partial<SlideSize> & Point;
      const isBackground = width >= size.width && height >= size.height;
      return isBackground ? [] : [placeKey({ x: x + width / 2, y: y + height / 2 })];
    }),
  );
  let center = slideCenter(size);
  while (taken.has(placeKey(center))) center = { x: center.x + COPY_OFFSET.x, y: center.y + COPY_OFFSET.y };
  return center;
}

/** Frames are whole units, so middles may be half of one apart. */
const placeKey = ({ x, y }: Point): string => `${Math.floor(x)},${Math.floor(y)}`;
