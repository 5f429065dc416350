/** The colours of a chart's series, and of its categories where each is a slice or a bar. */
import { text } from '@velmora/core/interface/text/current-text';
import { chartColors } from '@velmora/core/objects/charts/colors';
import { CHART_KINDS, chartData } from '@velmora/core/objects/charts/values';
import type { ColorText } from '@velmora/core/objects/records/property-values';
import { paintOf } from '../../../kit/color/color-choice.ts';
import { ColorRow } from '../../../kit/color/color-row.tsx';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { useInspector } from '../frame/context.ts';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import { useColors } from '../rows/paint.tsx';
import { useRowEdits } from '../rows/row-edits.ts';

type Colors = readonly (ColorText | null)[];

/** Nobody tells more colours apart, and a long table has thousands of names. */
const MOST_ROWS = 60;

export function ChartColorRows() {
  return (
    <>
      <ColorsOf property="seriesColors" />
      <ColorsOf property="categoryColors" />
    </>
  );
}

function ColorsOf({ property }: { readonly property: 'seriesColors' | 'categoryColors' }) {
  const { onPreparePanelChange } = useInspector();
  const { id, names, own, defaults, isHelped } = useRowFact(({ objects: [chart], style }) => {
    if (chart?.type !== 'chart') return NOT_SHOWN;
    const data = chartData(chart.text);
    const { draws } = CHART_KINDS[chart.chartType];
    const [ofCategories, hasSlices] = [property === 'categoryColors', draws === 'slice'];
    // Where all bars are of one series, one of them can stand out.
    const isShown = ofCategories ? hasSlices || (draws === 'bar' && data.series.length === 1) : !hasSlices;
    const { series, category, bar } = chartColors({ ...chart, [property]: undefined }, data, style.colorValues);
    const shown = isShown ? (ofCategories ? data.categories : data.series).slice(0, MOST_ROWS) : [];
    // The series may get another colour while a bar keeps this one: so the default isn't one of the theme's.
    const barDefault = (at: number) => paintOf(bar(at, 0), style.colorValues);
    return {
      id: chart.id,
      names: shown.map(({ words }) => words),
      own: chart[property] ?? [],
      defaults: shown.map((_name, at) => (ofCategories ? (hasSlices ? category(at) : barDefault(at)) : series(at))),
      /** What the help says is about slices. */
      isHelped: !ofCategories || hasSlices,
    };
  });
  const edits = useRowEdits(property, [id]);
  const colors = useColors();
  const { title, info, unnamed } = text.inspector.chart[property];
  if (names.length === 0) return null;
  return (
    <InspectorSection title={title} onPrepare={onPreparePanelChange}>
      <AnimatedPropertyRow property={property} label={title}>
        <div className="scene-inspector-stack">
          {names.map((name, index) => (
            <ColorRow
              key={`${id} ${property} ${index}`}
              {...colors}
              label={name || unnamed(index + 1)}
              authored={name !== ''}
              info={isHelped ? info : undefined}
              value={own[index] ?? ''}
              defaultValue={defaults[index]}
              onPreview={(color) => edits.preview(color ? withColor(index, color) : null)}
              onCommit={(color) => void edits.update(withColor(index, color || null))}
            />
          ))}
        </div>
      </AnimatedPropertyRow>
    </InspectorSection>
  );
}

/** What stands behind the last chosen colour needs no place in the list. */
const withColor =
  (index: number, color: ColorText | null) =>
  (shown: unknown): Colors | null => {
    const before = (shown as Colors | undefined) ?? [];
    const length = Math.max(before.length, index + 1);
    const next = Array.from({ length }, (_, place) => (place === index ? color : (before[place] ?? null)));
    const last = next.findLastIndex((each) => each !== null);
    return last < 0 ? null : next.slice(0, last + 1);
  };
