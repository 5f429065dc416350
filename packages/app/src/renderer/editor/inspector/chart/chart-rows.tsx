/** Charts: what kind it is, its numbers, what is written beside them, how it grows, and its colours and letters. */
import { text } from '@velmora/core/interface/text/current-text';
import { CHART_KINDS, chartData, type WordedChart } from '@velmora/core/objects/charts/values';
import { ALargeSmall, MoveHorizontal, TextAlignCenter, TextAlignEnd, TextAlignStart } from 'lucide';
import { InspectorSection, SectionMore } from '../../../kit/controls/section.tsx';
import { TextRow } from '../../../kit/fields/text-row.tsx';
import { shownValue } from '../../plans/object-values.ts';
import { useInspector } from '../frame/context.ts';
import { useRowWarning } from '../frame/issues.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { SelectionPaintRow } from '../rows/paint.tsx';
import { RowGroup } from '../rows/row-group.tsx';
import {
  SegmentedPropertyRow,
  SelectionChoiceRow,
  SelectionNumberRow,
  SelectionSwitchRow,
} from '../rows/selection-rows.tsx';
import { FontFamilyRow } from '../text-tab/font-family.tsx';
import { TextStrokeRows } from '../text-tab/text-stroke.tsx';
import { weightOptions } from '../text-tab/type.tsx';
import { ChartColorRows } from './colors.tsx';
import { useChartData } from './data-edits.ts';
import { DataGrid } from './data-grid.tsx';
import { shownCell } from '../../plans/chart-data.ts';

/**
 * Lays out the rows for selected charts, which it divides into counters and all others. A
 * selection of one sort gets the rows of that sort, while a mixed one keeps just the chart type
 * and the text section. Data is edited for one chart at a time, in a grid or, for a counter, in a
 * single field; both read and write through useChartData. Most other rows name a property and
 * leave reading and writing it to the shared selection rows. Choosing another chart type can
 * therefore exchange the rows below it.
 */
export function ChartRows() {
  const { isOne, areCharts, areCounters } = useRowFact(({ objects }) => {
    const counters = objects.filter((object) => object.type === 'chart' && object.chartType === 'counter').length;
    // areCharts means that no counter is among them. With one counter and two pies, 0 === 1 and 1
    // === 3 both fail, so neither sort's rows appear. With a single object exactly one of the two
    // is true, which the choice between grid and number field relies on.
    return { isOne: objects.length === 1, areCharts: counters === 0, areCounters: counters === objects.length };
  });
  return (
    <>
      <RowGroup>
        <ChartTypeRow />
        {isOne && (areCharts ? <DataRows /> : <CounterNumberRow />)}
      </RowGroup>
      {areCharts && <LabelRows />}
      {areCounters && <CounterRows />}
      {isOne && areCharts && <ChartColorRows />}
      <ChartTextSection isCounter={areCounters} />
    </>
  );
}

/**
 * The value 'counter' is the one ChartRows tests for. The chart type is also the key by which
 * growingElements looks up CHART_KINDS, so a new option needs an entry there.
 */
function ChartTypeRow() {
  const { label, chartType } = text.inspector.chart;
  return (
    <SelectionChoiceRow
      property="chartType"
      words={{ label, info: chartType.info }}
      always
      options={[
        { value: 'column', label: chartType.column },
        { value: 'stacked-column', label: chartType.stackedColumn },
        { value: 'bar', label: chartType.bar },
        { value: 'stacked-bar', label: chartType.stackedBar },
        { value: 'line', label: chartType.line },
        { value: 'stacked-area', label: chartType.stackedArea },
        { value: 'pie', label: chartType.pie },
        { value: 'donut', label: chartType.donut },
        { value: 'counter', label: chartType.counter },
      ]}
    />
  );
}

function DataRows() {
  const data = useChartData();
  const { table } = data;
  // The key makes a new grid for another chart, so that state kept inside it doesn't pass from one
  // chart to the next. The table is given again after the check because that tells TypeScript it
  // isn't null, which the spread data alone would not.
  return table && <DataGrid key={data.id} data={{ ...data, table }} />;
}

/**
 * Where a counter's number stands in its table. Reading and writing share this place, and the
 * warning key 'cell 1 1' spells it out once more, so the two must change together.
 */
const COUNTED = { row: 1, column: 1 };

function CounterNumberRow() {
  // The table is written in blocks, as rows of cells, so the one number goes in as [[typed]]. It
  // is passed on as text; this row doesn't parse it.
  const { id, table, rule, reason, write } = useChartData();
  const { label, info } = text.chartData.number;
  const warning = useRowWarning('cell 1 1');
  // Examples in the help use the decimal sign of the rule: where that is a comma, 4.2 reads 4,2. A
  // number's text has one point at most, so replacing the first is enough.
  const example = (number: number) => String(number).replace('.', rule.decimal);
  // Placed after useRowWarning, so that the same hooks run with and without a table.
  if (!table) return null;
  return (
    <TextRow
      key={id}
      label={label}
      info={info(example(4.2), example(98.6))}
      warning={warning}
      reason={reason}
      value={shownCell(table, COUNTED, rule)}
      clean={(typed) => typed.trim()}
      onCommit={(typed) => write(COUNTED, [[typed]])}
    />
  );
}

/**
 * Neither property is a boolean: the switches change between the two words given in values, such
 * as 'top' and 'none' for the legend.
 */
function LabelRows() {
  const { valueLabels, legend } = text.inspector.chart;
  return (
    <RowGroup>
      <SelectionSwitchRow
        property="valueLabels"
        words={valueLabels}
        values={['auto', 'none']}
        warning={useRowWarning('valueLabels')}
      />
      <SelectionSwitchRow property="legend" words={legend} values={['top', 'none']} />
      <GrowthRows />
    </RowGroup>
  );
}

function GrowthRows() {
  const { delivery, progress } = text.inspector.chart;
  // The spread is offered only if every selected chart shows 'by-element'; one that grows all at
  // once hides it. The count is the largest among them, so charts with 3 and 7 growing elements
  // give a slider that reaches 7.
  const { isSpread, elements } = useRowFact(({ objects, style }) => ({
    isSpread: objects.every((chart) => shownValue(chart, 'delivery', style) === 'by-element'),
    elements: Math.max(...objects.map((chart) => (chart.type === 'chart' ? growingElements(chart) : 0))),
  }));
  // The slider's upper end is never below 2. A chart with a single element would otherwise have a
  // range from 1 to 1, with nothing to slide.
  return (
    <>
      <SelectionChoiceRow
        property="delivery"
        words={delivery}
        always
        options={[
          { value: 'all-at-once', label: delivery.allAtOnce },
          { value: 'by-element', label: delivery.byElement },
        ]}
      />
      {isSpread && (
        <SelectionNumberRow
          property="spread"
          words={delivery.spread}
          slider
          span={{ min: 1, max: Math.max(2, elements) }}
        />
      )}
      <SelectionNumberRow property="progress" words={progress} slider />
    </>
  );
}

/** Lines and areas grow as a whole, everything else by its categories. */
function growingElements(chart: WordedChart): number {
  const { categories, series } = chartData(chart.text);
  const { draws } = CHART_KINDS[chart.chartType];
  // With 2 series and 12 categories, a chart drawn as lines or areas gives 2 and any other gives
  // 12. Asking how the kind draws, not which kind it is, spares a list of the stacked forms.
  return draws === 'line' || draws === 'area' ? series.length : categories.length;
}

function CounterRows() {
  const { digits, leadingZeros } = text.inspector.chart;
  // One counter that doesn't roll hides the row for leading zeros. This reads the chart's own
  // record, so a counter without a value for digits counts as not rolling.
  const rolls = useRowFact(({ objects }) =>
    objects.every((chart) => chart.type === 'chart' && chart.digits === 'roll'),
  );
  return (
    <RowGroup>
      <SelectionChoiceRow
        property="digits"
        words={digits}
        always
        options={[
          { value: 'change', label: digits.change },
          { value: 'roll', label: digits.roll },
        ]}
      />
      {rolls && <SelectionNumberRow property="leadingZeroOpacity" words={leadingZeros} slider />}
      <SelectionNumberRow property="progress" words={text.inspector.chart.progress} slider />
    </RowGroup>
  );
}

/**
 * A mixed selection arrives with isCounter false, so colour, stroke and alignment appear only when
 * all are counters. Weight, size, tracking, font and italic are there for both sorts.
 */
function ChartTextSection({ isCounter }: { readonly isCounter: boolean }) {
  const { onPreparePanelChange } = useInspector();
  const { rows, textMoreInfo } = text.inspector.style;
  const { italicInfo, sizeInfo, counterColorInfo, counterAlignInfo } = text.inspector.chart;
  const title = text.inspector.sections.text;
  // For anything but counters the size gets its own help text. It is put into a copy, because rows
  // belongs to the shared interface texts and changing it would show elsewhere.
  const size = isCounter ? rows.size : { ...rows.size, info: sizeInfo };
  return (
    <InspectorSection title={title} onPrepare={onPreparePanelChange}>
      <SelectionChoiceRow property="fontWeight" words={rows.weight} options={weightOptions()} numeric />
      <div className="scene-pair">
        <SelectionNumberRow property="fontSize" words={size} icon={ALargeSmall} />
        <SelectionNumberRow property="tracking" words={rows.tracking} icon={MoveHorizontal} />
      </div>
      {isCounter && (
        <>
          <SelectionPaintRow property="color" words={{ ...rows.color, info: counterColorInfo }} />
          <TextStrokeRows />
          <SegmentedPropertyRow
            property="align"
            words={{ ...rows.align, info: counterAlignInfo }}
            iconOnly
            options={[
              { value: 'left', label: rows.align.left, icon: TextAlignStart },
              { value: 'center', label: rows.align.center, icon: TextAlignCenter },
              { value: 'right', label: rows.align.right, icon: TextAlignEnd },
            ]}
          />
        </>
      )}
      <SectionMore
        title={title}
        info={textMoreInfo([rows.font.label, rows.italic.label])}
        onPrepare={onPreparePanelChange}
      >
        <FontFamilyRow />
        <SelectionSwitchRow
          property="fontStyle"
          words={{ label: rows.italic.label, info: italicInfo }}
          values={['italic', 'normal']}
        />
      </SectionMore>
    </InspectorSection>
  );
}
