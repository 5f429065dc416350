/** One slide of an open presentation, ready for the hidden pages that draw it for programs. */
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import type { CompositeRender, RenderableJoin } from '@velmora/core/render/join';
import { type ExportChoice, type ExportDocument, StaticExportRefusedError } from '../../output/export-document.ts';
import {
  type DocumentServices,
  exportDocumentOf,
  PIXELS_IN_FILES,
  type StagingOptions,
} from '../../output/staged-document.ts';
import type { WindowContext } from '../window-context.ts';
import { takeInFiles, unknownSlide } from './view.ts';

/**
 * What the work gets to measure one slide. The document may be used only until the work's promise
 * settles, because its files are cleaned up then.
 */
export interface SlideOutput {
  readonly document: ExportDocument;
  readonly joined: RenderableJoin;
  readonly signal: AbortSignal;
}

interface SlideChoice extends Pick<ExportChoice, 'state'>, Pick<StagingOptions, 'across'> {
  readonly slideId: string;
}

/** The slide as it stands now. Its files are given up when the work ends. */
export async function withSlideDocument<Result>(
  services: DocumentServices,
  { runtime, signal = new AbortController().signal }: WindowContext,
  { slideId, state, across = PIXELS_IN_FILES }: SlideChoice,
  work: (output: SlideOutput) => Promise<Result>,
): Promise<Result> {
  const { session, root, snapshot, textSizes } = runtime;
  await takeInFiles(session.host);
  // An id that the presentation lacks is told apart from a slide that exists but can't be drawn,
  // which is refused below with its issues.
  if (!session.presentation.slides.some(({ id }) => id === slideId)) throw unknownSlide(slideId);
  const joined = drawableJoin(await runtime.joinNow(signal));
  // Checked before the export, so no files are staged for a slide that can't be drawn.
  if (joined.readiness.undrawable.has(slideId)) throw refusedSlide(joined, slideId);
  const presentation = { joined, root, presentationName: snapshot.document.name, textSizes };
  // A skipped slide can be measured too when it is named.
  const choice = { slideIds: new Set([slideId]), includeSkipped: true, ...(state && { state }) };
  const document = await exportDocumentOf(presentation, services, choice, { across, signal });
  try {
    // The await matters: without it the cleanup would begin while the work was still using the
    // files.
    return await work({ document, joined, signal });
  } finally {
    await document.cleanup();
  }
}

/** Nothing can be measured on slides that can't be drawn. */
export function drawableJoin(joined: CompositeRender): RenderableJoin {
  // A refused join has no slides to offer. Past this line the type is narrowed, so callers needn't
  // check again.
  if (joined.status === 'refused') throw new StaticExportRefusedError(joined.readiness.issues);
  return joined;
}

export function joinedSlideOf(joined: RenderableJoin, slideId: string): JoinedSlide {
  const slide = joined.slides.find((each) => each.slideId === slideId);
  if (!slide) throw refusedSlide(joined, slideId);
  return slide;
}

/**
 * Only the issues of the slide that was asked for are told, not those of its neighbours.
 */
const refusedSlide = ({ readiness }: RenderableJoin, slideId: string): StaticExportRefusedError =>
  new StaticExportRefusedError(readiness.issues.filter((issue) => issue.slideId === slideId));
