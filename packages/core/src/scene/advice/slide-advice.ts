/** Everything that reads badly on one slide. */
import type { ResolvedSlide } from '../resolution-types.ts';
import type { SlideScene } from '../types.ts';
import type { LayoutAdvice, ResourceLookup } from './advice-record.ts';
import { missingAltAdvice } from './alt-text.ts';
import { chartValuesAdvice } from './chart-values.ts';
import { imageEnlargedAdvice } from './enlarged-pictures.ts';
import { tableRowsAdvice } from './table-rows.ts';
import { textContrastAdvice } from './text-contrast.ts';
import { rightToLeftOnPathAdvice, textDirectionAdvice, textPathFacts } from './text-directions.ts';
import { unsettledNodes } from './unsettled.ts';

/** @param scene the slide at rest */
export function slideAdvice(slide: ResolvedSlide, scene: SlideScene, resourceOf: ResourceLookup): LayoutAdvice[] {
  const { id } = slide;
  // Contrast and both direction checks ask this same predicate, so they agree on which nodes are
  // unsettled.
  const isUnsettled = unsettledNodes(slide);
  const facts = textPathFacts(slide);
  // The joined list isn't sorted again, so the order of these calls is the order of the kinds in
  // the result, which slide-advice.test.ts relies on. Chart and table checks take the whole slide
  // because they need more of it than its id.
  return [
    ...missingAltAdvice(id, scene),
    ...textContrastAdvice(id, scene, resourceOf, isUnsettled),
    ...imageEnlargedAdvice(id, scene, resourceOf),
    ...chartValuesAdvice(slide, scene),
    ...tableRowsAdvice(slide, scene),
    ...rightToLeftOnPathAdvice(id, scene, facts, isUnsettled),
    ...textDirectionAdvice(id, scene, facts, isUnsettled),
  ];
}
