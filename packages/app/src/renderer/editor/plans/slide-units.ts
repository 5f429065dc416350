/** The sizes of new things on a slide, which grow with it. They are told for one that is 1080 high. */
import { frameAround } from '@velmora/core/geometry/plane';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';

const TOLD_FOR = 1080;

export interface SlideUnits {
  readonly text: SlideSize;
  /** The side of a new shape or icon. */
  readonly shape: number;
  readonly lineLength: number;
  readonly media: SlideSize;
  /** The least size of names in a chart. Its figures are smaller, and are read from the back of a room at this one. */
  readonly label: number;
  /** How far from the edges new things stay. */
  readonly inset: number;
}

export function slideUnits({ height }: SlideSize): SlideUnits {
  const unit = (length: number) => Math.max(1, Math.round((length * height) / TOLD_FOR));
  return {
    text: { width: unit(480), height: unit(80) },
    shape: unit(240),
    lineLength: unit(360),
    media: { width: unit(960), height: unit(540) },
    label: unit(37),
    inset: unit(80),
  };
}

export function slideCenter({ width, height }: SlideSize): Point {
  return { x: width / 2, y: height / 2 };
}

/** What is left of the slide inside its inset. */
export function insetArea(size: SlideSize): Frame {
  const { inset } = slideUnits(size);
  const least = (length: number) => Math.max(1, length - 2 * inset);
  return { ...frameAround(slideCenter(size), least(size.width), least(size.height)) };
}

export function wholeFrameAround(center: Point, width: number, height: number): Frame {
  const { x, y } = frameAround(center, width, height);
  return { x: Math.round(x), y: Math.round(y), width, height };
}
