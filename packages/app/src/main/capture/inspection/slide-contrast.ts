/** How the words of a slide read at moments of its motion, measured in one hidden page. */
import type { AnimationMoment } from '@velmora/core/animation/records';
import type { MomentContrast } from '@velmora/core/automation/measure-results';
import {
  INSPECTION_PAGE_FILE,
  INSPECTION_PAGE_SERVICE,
  type InspectedSlide,
  type InspectionPage,
} from '../../../shared/contracts/inspection-page.ts';
import { documentFileRoots, type ExportDocument } from '../../output/export-document.ts';
import { exportPixels } from '../capture-slides.ts';
import { type HiddenWork, withHiddenPage } from '../hidden-page.ts';

/** @param document holds the slide alone, as its author wrote it */
export async function measureSlideContrast(
  hidden: HiddenWork,
  document: ExportDocument,
  moments: readonly AnimationMoment[],
  { name, signal }: { readonly name: string; readonly signal: AbortSignal },
): Promise<readonly MomentContrast[]> {
  // The document must hold at least one slide, and only the first is read.
  const { slideId, animationScene: scene } = document.slides[0]!;
  // Checked before a page is opened, so a slide without a scene costs none.
  if (!scene) throw new Error(`Slide "${slideId}" can't play`);
  const { width, height } = document;
  // With factor 1 the page gets one pixel for each of the slide's own: 1600 by 900 stays 1600 by
  // 900 at scale 1, unless that exceeds the pixel limit.
  const size = exportPixels(document, 1);
  const fileKeys = documentFileRoots(document).map(({ key }) => key);
  return withHiddenPage(hidden, INSPECTION_PAGE_FILE, { size, fileKeys, name, signal }, async (page) => {
    const call = (method: keyof InspectionPage, given: unknown) =>
      page.call(INSPECTION_PAGE_SERVICE, method, [given], { signal });
    const slide: InspectedSlide = { style: document.page.style, scene, settings: { width, height }, size };
    // The slide is handed over once, before the first moment, since the later calls pass nothing
    // but the moment.
    await call('prepare', slide);
    const measured: MomentContrast[] = [];
    // Each call is awaited before the next begins, as they share one page; so the results stand in
    // the order of the moments, and no moments give an empty list.
    for (const moment of moments) measured.push((await call('contrastAt', moment)) as MomentContrast);
    return measured;
  });
}
