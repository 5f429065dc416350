/** Where on a picture a blurred object shows, and how its blur looks from there. */
import { Vector3, Vector4, type Camera } from 'three';
import type { DrawPart } from '../../models/draw-parts.ts';
import type { PixelSize } from '../../targets.ts';
import { boxAround, clippedCorners, clippedPoint, clipMatrix } from '../extents.ts';
import { SEEN_DEVIATIONS, strokesOf, type Spread, type Stroke } from './strokes.ts';

/** In pixels of the picture, counted from its lower left corner. */
export interface BlurredArea extends PixelSize {
  readonly x: number;
  readonly y: number;
  /** So many pixels of the picture are one of the layer: what is blurred needs few. */
  readonly scale: number;
  /** In pixels of the layer. */
  readonly strokes: readonly Stroke[];
}

/**
 * @param blur the standard deviation, on the plane of the object and in its own units
 * @param longest side that a layer may have
 */
export function blurredArea(
  { holder, roots }: Pick<DrawPart, 'holder' | 'roots'>,
  blur: number,
  camera: Camera,
  { width, height }: PixelSize,
  longest: number,
): BlurredArea | null {
  const box = boxAround(roots);
  if (box.isEmpty()) return null;
  const toClip = clipMatrix(camera);
  const half = { x: width / 2, y: height / 2 };
  const middle = clippedPoint(box.getCenter(new Vector3()), toClip);
  if (middle.w <= 0) return null;

  const [across, up] = [0, 1].map((axis) => {
    const way = new Vector3().setFromMatrixColumn(holder.matrixWorld, axis).multiplyScalar(blur);
    const moved = new Vector4(way.x, way.y, way.z, 0).applyMatrix4(toClip);
    const seen = (at: 'x' | 'y') => (half[at] * (moved[at] - (middle[at] / middle.w) * moved.w)) / middle.w;
    return { x: seen('x'), y: seen('y') };
  }) as [Way, Way];
  const spread: Spread = {
    xx: across.x ** 2 + up.x ** 2,
    xy: across.x * across.y + up.x * up.y,
    yy: across.y ** 2 + up.y ** 2,
  };
  const strokes = strokesOf(spread);

  // What lies beside the picture is blurred into it.
  const margin = { x: SEEN_DEVIATIONS * Math.sqrt(spread.xx) + 1, y: SEEN_DEVIATIONS * Math.sqrt(spread.yy) + 1 };
  const corners = clippedCorners(box, toClip);
  const isNear = corners.some(({ w }) => w <= 0);
  const range = (at: 'x' | 'y', length: number): readonly [number, number] => {
    const places = isNear ? [0, length] : corners.map((corner) => half[at] * (1 + corner[at] / corner.w));
    const least = Math.max(Math.min(...places), -margin[at]) - margin[at];
    return [least, Math.min(Math.max(...places), length + margin[at]) + margin[at]];
  };
  const [[left, right], [bottom, top]] = [range('x', width), range('y', height)];
  if (right <= 0 || top <= 0 || left >= width || bottom >= height) return null;

  const scale = layerScale(strokes[1].deviation, Math.max(right - left, top - bottom) / (longest - 2));
  // The layer's pixels go along with the object: as it moves, its blur doesn't flicker.
  const first = (at: 'x' | 'y', least: number) => {
    const anchor = half[at] * (1 + middle[at] / middle.w);
    return anchor - Math.ceil((anchor - least) / scale) * scale;
  };
  const [x, y] = [first('x', left), first('y', bottom)];
  return {
    x,
    y,
    width: Math.ceil((right - x) / scale) * scale,
    height: Math.ceil((top - y) / scale) * scale,
    scale,
    strokes: strokes.map((stroke) => ({ ...stroke, deviation: stroke.deviation / scale })),
  };
}

interface Way {
  readonly x: number;
  readonly y: number;
}

/** A power of two, so that it seldom changes while a blur grows. */
function layerScale(deviation: number, least: number): number {
  const enough = Math.max(1, deviation / SMOOTH);
  return Math.max(2 ** Math.floor(Math.log2(enough)), 2 ** Math.ceil(Math.log2(Math.max(1, least))));
}

/** A blur of so many pixels shows none of them. */
const SMOOTH = 2;
