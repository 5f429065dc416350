/** Where a slide stands in a window: as large as it fits, on whole pixels of the display. */
import type { SlideSize } from '@velmora/core/themes/records';

export interface StageBox {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
  /** Of the slide. It covers the box, and may reach past it by a part of a pixel. */
  readonly scale: number;
  /** The size in pixels of the display, and how many of them one CSS pixel has. */
  readonly pixels: readonly [width: number, height: number];
  readonly ratio: number;
}

export function stageBox(slide: SlideSize, window: SlideSize, ratio: number): StageBox {
  const room = [Math.round(window.width * ratio), Math.round(window.height * ratio)] as const;
  const fitting = Math.min(room[0] / slide.width, room[1] / slide.height);
  const pixels = [Math.round(slide.width * fitting), Math.round(slide.height * fitting)] as const;
  return {
    left: Math.floor((room[0] - pixels[0]) / 2) / ratio,
    top: Math.floor((room[1] - pixels[1]) / 2) / ratio,
    width: pixels[0] / ratio,
    height: pixels[1] / ratio,
    scale: Math.max(pixels[0] / slide.width, pixels[1] / slide.height) / ratio,
    pixels,
    ratio,
  };
}
