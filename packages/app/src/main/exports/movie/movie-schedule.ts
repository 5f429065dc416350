/** How the slides of an open presentation would play in a movie: its author sees how long it will be before it is made. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { ScheduledSlide } from '../../../shared/contracts/exports.ts';
import { scheduleSlides } from '../../../shared/show/schedule-slides.ts';
import { openPresentation } from '../../output/open-presentations.ts';
import { showAddressing } from '../../output/show-addressing.ts';
import { type DocumentServices, exportDocumentOf } from '../../output/staged-document.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import { mediaLengths } from '../../show/show-document.ts';

/**
 * Builds the presentation's export document only to time it: the media lengths are read from that
 * document, scheduleSlides turns them into timings, and the document is removed again before the
 * caller gets the result.
 */
export async function movieScheduleOf(
  page: Page,
  runtime: PresentationRuntime,
  services: DocumentServices,
  signal: AbortSignal,
): Promise<readonly ScheduledSlide[]> {
  const presentation = await openPresentation(page, runtime, services, signal);
  const addressing = showAddressing({ key: runtime.fileKey, root: runtime.root });
  const document = await exportDocumentOf(presentation, services, { state: 'authored' }, { addressing, signal });
  try {
    const schedule = scheduleSlides(document.slides, await mediaLengths(document, signal));
    // Schedules are matched by place in the list, so scheduleSlides has to return one for each
    // slide in the same order; the number reported is the slide's own index.
    return document.slides.map(({ index }, place) => ({ number: index, schedule: schedule[place]! }));
  } finally {
    // Runs after a failure or an abort too, so no staged document outlives the call.
    await document.cleanup();
  }
}
