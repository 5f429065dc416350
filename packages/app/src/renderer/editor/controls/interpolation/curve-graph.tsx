/** The way of a move over its time, drawn into a square. Moves that swing past their ends still fit. */
import './interpolation.css';
import { presentationAnimationInterpolated } from '@velmora/core/animation/easing';
import type { Easing } from '@velmora/core/objects/motion-defaults';

/** In units of the graph, which grows with its box. */
const SIZE = 138;
const LEFT = 20;
const MARGIN = 10;
const SAMPLES = 192;

export interface InterpolationCurveGraphProps {
  readonly interpolation: Easing;
  readonly infoTitle: string;
  readonly info: string;
}

export function InterpolationCurveGraph({ interpolation, infoTitle, info }: InterpolationCurveGraphProps) {
  const heights = Array.from({ length: SAMPLES + 1 }, (_, index) =>
    presentationAnimationInterpolated(index / SAMPLES, interpolation),
  );
  const lowest = Math.min(0, ...heights);
  const highest = Math.max(1, ...heights);
  const x = (time: number) => LEFT + time * (SIZE - LEFT - MARGIN);
  const y = (height: number) => MARGIN + ((highest - height) / (highest - lowest)) * (SIZE - 2 * MARGIN);
  const way = heights.map((height, index) => `${x(index / SAMPLES).toFixed(2)} ${y(height).toFixed(2)}`);
  return (
    <div data-info-title={infoTitle} data-info={info}>
      <svg className="scene-curve" viewBox={`0 0 ${SIZE} ${SIZE}`} aria-hidden>
        <rect className="ground" x={0.5} y={0.5} width={SIZE - 1} height={SIZE - 1} rx={4} />
        {[0, 1].map((level) => (
          <line key={level} className="level" x1={x(0)} x2={x(1)} y1={y(level)} y2={y(level)} />
        ))}
        {[0, 1].map((level) => (
          <text key={level} x={x(0) - 6} y={y(level)}>
            {level}
          </text>
        ))}
        <path className="way" d={`M${way.join('L')}`} />
      </svg>
    </div>
  );
}
