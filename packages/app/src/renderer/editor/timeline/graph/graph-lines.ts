/** The lines of the graph. One is worked out again only when its curve changes, or what the graph shows of it. */
import type { AnimationCurve } from '@velmora/core/animation/records';
import { presentationStepByComponents } from '@velmora/core/animation/steps/point-curves';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { useMemo, useState } from 'react';
import { valuesBefore } from '../../plans/animation/steps/spans.ts';
import type { ShownStep } from '../shown-step.ts';
import type { ObjectRows } from '../step-rows.ts';
import { type GraphMode, type GraphPlot, plotGraphCurve, type PlotOptions } from './plot.ts';

export interface GraphLine {
  /**
   * Made from the target alone, so a line keeps its key while its keyframes are edited.
   */
  readonly key: string;
  readonly object: SlideObject;
  /** Of a point that is keyed as a whole one axis, where values are shown. */
  readonly curve: AnimationCurve;
  readonly plot: GraphPlot;
  readonly color: string;
}

/**
 * The seventh line gets the first colour again.
 */
const COLORS = 6;

/**
 * Colours are given last and by place, outside the cache, because the same curve can come to stand
 * elsewhere in the list.
 */
export function useGraphLines(
  shown: ShownStep,
  rows: readonly ObjectRows[],
  seconds: number,
  mode: GraphMode,
): readonly GraphLine[] {
  const { slide, step, scene } = shown;
  // Keyed by the identity of the curve, so an edit must bring a new curve object rather than
  // change the old one. Entries go when their curve is no longer held elsewhere.
  const [cache] = useState(() => new WeakMap<AnimationCurve, { readonly of: string; readonly lines: PlottedLines }>());
  return useMemo(() => {
    const before = valuesBefore(slide, step.id, scene);
    const of = `${mode} ${seconds}`;
    return rows
      .flatMap(({ object, curves }) => curves.map((curve) => ({ object, curve })))
      .flatMap(({ object, curve }): Omit<GraphLine, 'color'>[] => {
        let known = cache.get(curve);
        // Also true when nothing is known yet. A curve has one entry, so going to the other mode
        // and back plots it twice.
        if (known?.of !== of) {
          known = { of, lines: plottedLines(curve, { before, shown: seconds, mode, type: object.type }) };
          cache.set(curve, known);
        }
        return known.lines.map((line) => ({ key: presentationAnimationTargetKey(line.curve.target), object, ...line }));
      })
      .map((line, place) => ({ ...line, color: `var(--series-${(place % COLORS) + 1})` }));
  }, [slide, step.id, scene, rows, seconds, mode, cache]);
}

type PlottedLines = readonly Pick<GraphLine, 'curve' | 'plot'>[];

function plottedLines(whole: AnimationCurve, options: PlotOptions): PlottedLines {
  // Speed is that of the whole point, so there the curve isn't split into its axes.
  const curves = options.mode === 'value' ? presentationStepByComponents({ curves: [whole] }).curves : [whole];
  return curves.flatMap((curve) => {
    // The whole curve goes along because an axis by itself lacks the path on which the point
    // travels. Curves without a plot, such as those of colours, give no line.
    const plot = plotGraphCurve(curve, options, whole);
    return plot ? [{ curve, plot }] : [];
  });
}
