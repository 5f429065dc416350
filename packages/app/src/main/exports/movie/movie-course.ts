/** What the pages that film get: the slides, what plays on them when, and how large the picture is. */
import { inSlices } from '@velmora/core/base/resumable';
import type { SlideSize } from '@velmora/core/themes/records';
import type { FilmedMovie } from '../../../shared/contracts/movie-page.ts';
import { type MediaPlay, mediaPlays } from '../../../shared/movie/media-plays.ts';
import type { MovieTimeline } from '../../../shared/movie/movie-timeline.ts';
import type { ExportDocument } from '../../output/export-document.ts';

export async function filmedMovie(
  document: ExportDocument,
  { states, schedule, slides }: MovieTimeline,
  size: SlideSize,
  signal: AbortSignal,
): Promise<FilmedMovie> {
  // Only these three fields go to the pages; what else the timeline holds, such as its number of
  // frames, stays behind.
  const timeline = { states, schedule, slides };
  const plays: (readonly MediaPlay[])[] = [];
  // A span and its slide share an index, so the timeline must be made from this same document. The
  // lists are awaited one after the other, which keeps the plays in the order of the slides.
  for (const [place, span] of slides.entries()) {
    plays.push(await inSlices(mediaPlays(document.slides[place]!, timeline, span), signal));
  }
  return {
    settings: { width: document.width, height: document.height },
    style: document.page.style,
    slides: document.slides.map(({ animationScene, motion, media }) => ({
      ...(animationScene && { animationScene }),
      ...(motion?.transition && { motion: { transition: motion.transition } }),
      ...(media && { media }),
    })),
    timeline,
    plays,
    size,
  };
}
