/** Gradients as SVG paint servers, for what CSS can't paint: letters and the strokes of paths. */
import { parseHexColor } from '../base/colors/colors.ts';
import { RADIANS_PER_DEGREE } from '../base/numbers/rounding.ts';
import type { Point } from '../base/paths/contours.ts';
import type { PaintedGradient } from '../scene/node-types.ts';
import { element, svgNumber, type MarkupElement } from './write.ts';

interface Size {
  readonly width: number;
  readonly height: number;
}

/** A gradient as an SVG paint server, in the pixels of the box, whose corner may lie elsewhere than at the origin. */
export function gradientDefinition(
  id: string,
  fill: PaintedGradient,
  box: Size,
  corner: Point = { x: 0, y: 0 },
): MarkupElement {
  const stops = fill.stops.map(({ color, position }) => {
    const { a = 1 } = parseHexColor(color) ?? {};
    return element('stop', {
      offset: position,
      'stop-color': color.slice(0, 7),
      'stop-opacity': a < 1 ? a : undefined,
    });
  });
  const units = { id, gradientUnits: 'userSpaceOnUse' };
  return fill.type === 'linear'
    ? element('linearGradient', { ...units, ...linearVector(fill, box, corner) }, ...stops)
    : element('radialGradient', { ...units, ...radialVector(fill, box, corner) }, ...stops);
}

function linearVector(
  { angle, line }: Extract<PaintedGradient, { type: 'linear' }>,
  { width, height }: Size,
  { x, y }: Point,
) {
  const [sine, cosine] = [Math.sin(angle * RADIANS_PER_DEGREE), -Math.cos(angle * RADIANS_PER_DEGREE)];
  const center = { x: x + (line?.x ?? 0.5) * width, y: y + (line?.y ?? 0.5) * height };
  const length = line ? line.length * Math.hypot(width, height) : Math.abs(width * sine) + Math.abs(height * cosine);
  const [across, down] = [(sine * length) / 2, (cosine * length) / 2];
  return { x1: center.x - across, y1: center.y - down, x2: center.x + across, y2: center.y + down };
}

/** As CSS draws it: the last stop reaches the farthest corner. */
function radialVector(
  { center, shape }: Extract<PaintedGradient, { type: 'radial' }>,
  { width, height }: Size,
  { x, y }: Point,
) {
  const at = { x: center.x * width, y: center.y * height };
  const far = { x: Math.max(at.x, width - at.x), y: Math.max(at.y, height - at.y) };
  const radius = Math.hypot(far.x, far.y);
  const [across, down] = shape === 'circle' ? [radius, radius] : [far.x * Math.SQRT2, far.y * Math.SQRT2];
  const matrix = [across, 0, 0, down, x + at.x, y + at.y].map(svgNumber).join(' ');
  return { cx: 0, cy: 0, r: 1, gradientTransform: `matrix(${matrix})` };
}
