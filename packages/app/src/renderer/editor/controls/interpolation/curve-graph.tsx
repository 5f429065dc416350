/** The way of a move over its time, drawn into a square. Moves that swing past their ends still fit. */
import './interpolation.css';
import { presentationAnimationInterpolated } from '@velmora/core/animation/easing';
import type { Easing } from '@velmora/core/objects/motion-defaults';
import type { ReactNode, Ref, SVGProps } from 'react';

/** In units of the graph, which grows with its box. */
export const GRAPH_SIZE = 138;
const LEFT = 20;
const MARGIN = 10;
const WIDTH = GRAPH_SIZE - LEFT - MARGIN;
const HEIGHT = GRAPH_SIZE - 2 * MARGIN;
const SAMPLES = 192;

/** The least and the greatest height that the graph has room for. */
export type CurveRange = readonly [lowest: number, highest: number];

/** Room for both ends of the way, for all that lies between them, and for what else is to be seen. */
export function curveRange(interpolation: Easing, others: readonly number[] = [], span?: number): CurveRange {
  const heights = [0, 1, ...sampled(interpolation, span), ...others];
  return [Math.min(...heights), Math.max(...heights)];
}

export const graphX = (time: number): number => LEFT + time * WIDTH;
export const graphY = (height: number, [lowest, highest]: CurveRange): number =>
  MARGIN + ((highest - height) / (highest - lowest)) * HEIGHT;

/** What a way across the graph means. */
export const timeAcross = (width: number): number => width / WIDTH;
export const heightAcross = (height: number, [lowest, highest]: CurveRange): number =>
  (height / HEIGHT) * (highest - lowest);

export interface InterpolationCurveGraphProps {
  readonly interpolation: Easing;
  /** The seconds of the move, where they are known: springs and swings can have a time of their own. */
  readonly span?: number | undefined;
  readonly infoTitle: string;
  readonly info: string;
}

export function InterpolationCurveGraph({ interpolation, span, infoTitle, info }: InterpolationCurveGraphProps) {
  return (
    <div data-info-title={infoTitle} data-info={info}>
      <CurveDrawing interpolation={interpolation} span={span} range={curveRange(interpolation, [], span)} aria-hidden />
    </div>
  );
}

interface CurveDrawingProps extends SVGProps<SVGSVGElement> {
  readonly interpolation: Easing;
  readonly span?: number | undefined;
  readonly range: CurveRange;
  readonly ref?: Ref<SVGSVGElement>;
  readonly children?: ReactNode;
}

export function CurveDrawing({ interpolation, span, range, children, ...attributes }: CurveDrawingProps) {
  const way = sampled(interpolation, span).map(
    (height, index) => `${graphX(index / SAMPLES).toFixed(2)} ${graphY(height, range).toFixed(2)}`,
  );
  return (
    <svg className="scene-curve" viewBox={`0 0 ${GRAPH_SIZE} ${GRAPH_SIZE}`} {...attributes}>
      <rect className="ground" x={0.5} y={0.5} width={GRAPH_SIZE - 1} height={GRAPH_SIZE - 1} rx={4} />
      {[0, 1].map((level) => (
        <g key={level} className="level">
          <line x1={graphX(0)} x2={graphX(1)} y1={graphY(level, range)} y2={graphY(level, range)} />
          <text x={graphX(0) - 9} y={graphY(level, range)}>
            {level}
          </text>
        </g>
      ))}
      <path className="way" d={`M${way.join('L')}`} />
      {children}
    </svg>
  );
}

function sampled(interpolation: Easing, span?: number): readonly number[] {
  return Array.from({ length: SAMPLES + 1 }, (_, index) =>
    presentationAnimationInterpolated(index / SAMPLES, interpolation, span),
  );
}
