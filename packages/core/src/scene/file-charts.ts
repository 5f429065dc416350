/**
 * Slides with the numbers of their charts as files hold them. An author may type them otherwise; so two records are
 * compared in this form, or they would differ in what both would write alike.
 */
import { namedRecord, ownEntry } from '../base/data/plain-data.ts';
import { fileChartTable } from '../objects/charts/cell-numbers.ts';
import type { PresentationRecord, SlideRecord } from '../presentation/file/records.ts';
import type { ResolvedTheme } from '../themes/records.ts';
import { filledPlaceholderKind } from './word-objects.ts';

type Layouts = Pick<ResolvedTheme, 'layouts'>;

/** The very same slide when its charts are in that form. */
function fileSlideCharts(slide: SlideRecord, theme: Layouts): SlideRecord {
  const changed = Object.entries(slide.text).flatMap(([id, words]) => {
    const table = isChart(slide, id, theme) ? fileChartTable(words) : words;
    return table === words ? [] : [[id, table] as const];
  });
  return changed.length === 0 ? slide : { ...slide, text: namedRecord([...Object.entries(slide.text), ...changed]) };
}

export function fileRecordCharts(record: PresentationRecord, theme: Layouts): PresentationRecord {
  const slides = record.slides.map((slide) => fileSlideCharts(slide, theme));
  return slides.every((slide, index) => slide === record.slides[index]) ? record : { ...record, slides };
}

function isChart({ objects, layout = '' }: SlideRecord, id: string, { layouts }: Layouts): boolean {
  const own = ownEntry(objects, id);
  if (own?.type === 'own') return own.object.type === 'chart';
  const placeholder = ownEntry(layouts.get(layout)?.scene.objects ?? {}, id);
  if (placeholder?.type !== 'own' || placeholder.placeholder !== true || own?.type === 'removal') return false;
  return filledPlaceholderKind(placeholder.object.type, own?.properties) === 'chart';
}
