/** How a published slide plays: how it gives way to the next one, and what is heard and moves on it. */
import { shownObjectsPredicate } from '@velmora/core/scene/advice/shown-objects';
import type { PublishedMedium, PublishedSlide } from '../../shared/web-publication/page-record.ts';
import type { ExportSlide } from '../output/export-document.ts';
import type { AddressOf } from './publish-scene.ts';
import type { PublishedNames } from './published-names.ts';

/**
 * Copies just the two transition fields, so whatever else motion holds stays out of the published
 * page. A slide without motion gives an empty object, and a field that isn't set gets no key.
 */
export function publishedMotion({ motion }: Pick<ExportSlide, 'motion'>): PublishedSlide['motion'] {
  const { transition, automaticTransition } = motion ?? {};
  return { ...(transition && { transition }), ...(automaticTransition && { automaticTransition }) };
}

/** Without what nobody sees at any time of the slide. A sound needn't be seen. */
export async function publishedMedia(
  { media = [], webVideos = [], animationScene }: Pick<ExportSlide, 'media' | 'webVideos' | 'animationScene'>,
  names: PublishedNames,
  addressOf: AddressOf,
): Promise<readonly PublishedMedium[]> {
  const { objects = [], animation } = animationScene ?? {};
  // The animation is spread last so that its own steps replace the empty list, which only serves a
  // slide without a scene.
  const shows = shownObjectsPredicate({ objects, steps: [], ...animation });
  const played: PublishedMedium[] = [];
  for (const medium of media) {
    if (medium.kind === 'gif') {
      const { target } = medium;
      // A GIF in the background belongs to no object, so there is nothing to ask shows about and
      // no id to rename.
      const isBehind = 'background' in target;
      if (!isBehind && !shows(target.objectId)) continue;
      const src = await addressOf(medium.src);
      played.push({ kind: 'gif', target: isBehind ? target : { objectId: names.object(target.objectId) }, src });
    } else if (shows(medium.objectId)) {
      // The new id and address have to follow the spread, or the author's own would overwrite
      // them.
      played.push({ ...medium, objectId: names.object(medium.objectId), src: await addressOf(medium.src) });
    }
  }
  // Web videos keep their url as it is. Only GIFs and the other media go through addressOf.
  const watched = webVideos.filter(({ objectId }) => shows(objectId));
  return [
    ...played,
    ...watched.map(({ objectId, url, autoplay, startsHidden }): PublishedMedium => {
      return {
        kind: 'web-video',
        objectId: names.object(objectId),
        url,
        autoplay,
        ...(startsHidden && { startsHidden }),
      };
    }),
  ];
}
