/** How a slide stands at moments of its motion: its words and its 3D models, measured in one hidden page. */
import type { AnimationMoment } from '@velmora/core/animation/records';
import type { MomentContrast } from '@velmora/core/automation/measure-results';
import {
  INSPECTION_PAGE_FILE,
  INSPECTION_PAGE_SERVICE,
  type InspectedSlide,
  type InspectionPage,
  type MomentModels,
} from '../../../shared/contracts/inspection-page.ts';
import { documentFileRoots, type ExportDocument } from '../../output/export-document.ts';
import { exportPixels } from '../capture-slides.ts';
import { type HiddenWork, withHiddenPage } from '../hidden-page.ts';

/**
 * The name appears in the error when the page goes away during the work. The signal ends both the
 * wait for the page's work and each call into it.
 */
interface MeasureOptions {
  readonly name: string;
  readonly signal: AbortSignal;
}

/** @param document holds the slide alone, as its author wrote it */
export function measureSlideContrast(
  hidden: HiddenWork,
  document: ExportDocument,
  moments: readonly AnimationMoment[],
  options: MeasureOptions,
): Promise<readonly MomentContrast[]> {
  return askedAtMoments(hidden, document, 'contrastAt', moments, options);
}

/** @param document holds the slide alone, as its author wrote it */
export function measureSlideModels(
  hidden: HiddenWork,
  document: ExportDocument,
  moments: readonly AnimationMoment[],
  options: MeasureOptions,
): Promise<readonly MomentModels[]> {
  return askedAtMoments(hidden, document, 'modelsAt', moments, options);
}

/**
 * Without 'prepare', the method passed below can only be one that is asked about a moment.
 */
type AtMoment = Omit<InspectionPage, 'prepare'>;

/**
 * Both measurements run through here and differ only in the method they ask for. Its name also
 * fixes the result type, so 'contrastAt' yields contrasts and 'modelsAt' yields models. Each call
 * opens a page of its own and closes it at the end, so measuring both for one slide prepares it
 * twice.
 */
function askedAtMoments<Method extends keyof AtMoment>(
  hidden: HiddenWork,
  document: ExportDocument,
  method: Method,
  moments: readonly AnimationMoment[],
  { name, signal }: MeasureOptions,
): Promise<readonly Awaited<ReturnType<AtMoment[Method]>>[]> {
  const { slideId, animationScene: scene } = document.slides[0]!;
  // Thrown before the hidden page is opened, so nothing has to be closed here.
  if (!scene) throw new Error(`Slide "${slideId}" can't play`);
  const { width, height } = document;
  const size = exportPixels(document, 1);
  const fileKeys = documentFileRoots(document).map(({ key }) => key);
  return withHiddenPage(hidden, INSPECTION_PAGE_FILE, { size, fileKeys, name, signal }, async (page) => {
    const call = (asked: keyof InspectionPage, given: unknown) =>
      page.call(INSPECTION_PAGE_SERVICE, asked, [given], { signal });
    const slide: InspectedSlide = { style: document.page.style, scene, settings: { width, height }, size };
    // Must be done before any moment is asked for: the calls in the loop carry no slide, only the
    // moment.
    await call('prepare', slide);
    const measured: Awaited<ReturnType<AtMoment[Method]>>[] = [];
    // One moment at a time, so the result at position 2 belongs to the moment at position 2. If a
    // call fails, the results so far are dropped and the whole measurement rejects.
    for (const moment of moments) measured.push((await call(method, moment)) as Awaited<ReturnType<AtMoment[Method]>>);
    return measured;
  });
}
