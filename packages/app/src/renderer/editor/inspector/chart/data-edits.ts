/** The data of the selected chart, and how it changes. What is typed goes to the words of the chart as they are by then. */
import { localeNumberRule, type NumberRule } from '@velmora/core/base/locales/number-format';
import { text } from '@velmora/core/interface/text/current-text';
import { sparseTableWithout, type SparseTable } from '@velmora/core/words/rich-text/sparse-table';
import { serializeVelMoraSparseTable } from '@velmora/core/words/rich-text/write-table';
import { DEFAULT_LOCALE } from '@velmora/core/words/fields/dates';
import { useMemo } from 'react';
import type { TrackAxis } from '../../../../shared/document/layout.ts';
import type { StepKind } from '../../../../shared/history-step-names.ts';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { showNotice } from '../../../session/notices.ts';
import { trackOperation } from '../../plans/table-tracks.ts';
import { themeWordsReason } from '../../plans/text-facts.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { selectionNow } from '../../state/selection.ts';
import { trackIds } from '../../state/table-tracks.ts';
import { useInspector } from '../frame/context.ts';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import {
  type CellPlace,
  dataTableSize,
  placeNow,
  readDataTable,
  withCells,
  withoutEmptyColumn,
  withPasted,
} from '../../plans/chart-data.ts';

export interface ChartData {
  readonly id: string;
  /** Absent for words that are no table. */
  readonly table: SparseTable | undefined;
  readonly rule: NumberRule;
  /** Why it can't be changed: it is the theme's. */
  readonly reason: string | undefined;
  /** Takes words for cells, from one cell on to the right and down. */
  readonly write: (at: CellPlace, words: readonly (readonly string[])[], stepName?: StepKind) => CommitAnswer;
  /** A new series, or a new category. */
  readonly add: (axis: TrackAxis) => void;
  readonly remove: (axis: TrackAxis, index: number) => void;
}

export const usePresentationLocale = (): string =>
  useRuntime(({ snapshot }) => snapshot?.document.presentation.locale) ?? DEFAULT_LOCALE;

export function useChartData(): ChartData {
  const inspector = useInspector();
  const locale = usePresentationLocale();
  const { id, words, reason } = useRowFact(({ objects: [chart], slide }) => {
    if (chart?.type !== 'chart' || !slide) return NOT_SHOWN;
    return { id: chart.id, words: chart.text, reason: themeWordsReason(chart, slide, 'chart') };
  });
  return useMemo(() => {
    const rule = localeNumberRule(locale);
    const table = readDataTable(words);

    const change = (update: (table: SparseTable) => SparseTable | undefined, stepName?: StepKind): CommitAnswer =>
      inspector.onEdit(
        (slide) => {
          const chart = slide.objects.find((object) => object.id === id);
          const now = chart?.type === 'chart' ? readDataTable(chart.text) : undefined;
          const next = now && update(now);
          return next
            ? { type: 'setText', slideId: slide.id, objectId: id, value: serializeVelMoraSparseTable(next) }
            : null;
        },
        stepName === undefined ? {} : { stepName },
      );

    return {
      id,
      table,
      rule,
      reason,
      write(at, typed, stepName) {
        const put = stepName === 'paste' ? withPasted : withCells;
        return change((now) => {
          const place = table ? placeNow(table, now, at) : at;
          const isTable = trackIds({ slideId: selectionNow()?.activeSlideId ?? '', objectId: id }, 'column').length > 0;
          if (place && isTable) return put(now, place, typed, rule);
          if (place) return withoutEmptyColumn(put(now, place, typed, rule), place.column);
          showNotice(text.notices.tableTrackUnavailable);
          return undefined;
        }, stepName);
      },
      add(axis) {
        if (!editorSessions.prepareForChange()) return;
        const oneMore = (now: SparseTable): SparseTable => {
          const { rows, columns } = dataTableSize(now);
          const at = axis === 'row' ? { row: rows, column: 0 } : { row: 0, column: columns };
          const name = axis === 'row' ? text.chartData.newCategory(rows) : text.chartData.newSeries(columns);
          return withCells(now, at, [[name]], rule);
        };
        void change(oneMore, axis === 'row' ? 'addRow' : 'addColumn');
      },
      remove(axis, index) {
        // What is typed in a cell belongs to the row that stands there now.
        if (!editorSessions.prepareForChange()) return;
        const slideId = selectionNow()?.activeSlideId ?? '';
        const shown = trackIds({ slideId, objectId: id }, axis);
        // Figures that aren't a table yet become one without it.
        if (shown.length === 0) return void change((now) => sparseTableWithout(now, axis, index, 1));
        const track = shown[index];
        void inspector.onEdit((slide) => {
          // It is found by its identity: others may have put rows before it meanwhile.
          const on = { slideId: slide.id, objectId: id };
          const tracks = trackIds(on, axis);
          const at = track === undefined ? -1 : tracks.indexOf(track);
          if (at < 0) {
            showNotice(text.notices.tableTrackUnavailable);
            return null;
          }
          return tracks.length > FEWEST_TRACKS ? trackOperation(on, axis, at) : null;
        });
      },
    };
  }, [inspector, id, words, reason, locale]);
}

/** The names, and one row or column of numbers. */
export const FEWEST_TRACKS = 2;
