/** Charts that leave values out, since their labels have no room. Whoever only changes numbers or sizes doesn't see it. */
import { Memo } from '../../base/caches/carried.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { leavesOutValues } from '../../objects/charts/draw.ts';
import type { WordedChart } from '../../objects/charts/values.ts';
import type { ResolvedSlide } from '../resolution-types.ts';
import type { SlideScene } from '../types.ts';
import { inAdviceOrder, layoutAdvice, type LayoutAdvice } from './advice-record.ts';
import { shownObjectsPredicate } from './shown-objects.ts';

/** Worked out once for each record of a chart. */
const crowded = new Memo<WordedChart, boolean>();

export function chartValuesAdvice(slide: ResolvedSlide, { locale }: Pick<SlideScene, 'locale'>): LayoutAdvice[] {
  const charts = slide.objects.filter(
    (object) =>
      object.type === 'chart' && crowded.get(object, leavesOutValues, locale, ownEntry(slide.textNeeds, object.id)),
  );
  if (charts.length === 0) return [];
  const isShown = shownObjectsPredicate(slide);
  const advice = charts
    .filter(({ id }) => isShown(id))
    .map(({ id }) => {
      const message = { code: 'layout.values-without-room', values: { id } } as const;
      return layoutAdvice('values-without-room', { slideId: slide.id, objectId: id }, message, {});
    });
  return inAdviceOrder(advice);
}
