/** New pictures, videos and sounds on a slide. */
import { clamp, positiveFinite } from '@velmora/core/base/numbers/rounding';
import type { ObjectInput, SlideSize } from '@velmora/core/edits/operations';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { insetArea, slideCenter, slideUnits } from './slide-units.ts';

export interface NewMedium {
  readonly type: 'image' | 'video' | 'audio';
  readonly file: string;
  /** In pixels; absent for files that don't tell. */
  readonly size?: SlideSize;
  /** The size to place it in, where that isn't its own. */
  readonly placementSize?: SlideSize;
}

export interface MediumPlace {
  readonly frame?: Frame;
  /** Its middle. */
  readonly point?: Point;
  /** Its top left corner. */
  readonly corner?: Point;
}

export function defaultMediaObject(
  medium: NewMedium,
  slide: SlideSize,
  { frame, point, corner }: MediumPlace = {},
): ObjectInput {
  const { type, file, size, placementSize = size } = medium;
  if (type === 'audio') return { type, file, iconPosition: corner ?? point ?? slideCenter(slide) };
  const placed = frame ?? mediaFrame(placementSize, point ?? slideCenter(slide), slide);
  const cornered = corner && !frame ? keptInside({ ...placed, x: corner.x, y: corner.y }, slide) : placed;
  return { type, file, scaleMode: 'fill', frame: cornered };
}

const WIDE = 16 / 9;

/** A picture as large as it is, if the slide has room for that. What doesn't tell its size is wide, as videos are. */
export function mediaFrame(size: SlideSize | undefined, center: Point, slide: SlideSize): Frame {
  if (size && positiveFinite(size.width) && positiveFinite(size.height)) {
    const scale = Math.min(1, slide.width / size.width, slide.height / size.height);
    const [width, height] = [wholeSide(size.width * scale), wholeSide(size.height * scale)];
    return keptInside(framed(center, width, height), slide);
  }
  const area = insetArea(slide);
  const { media, inset } = slideUnits(slide);
  const [most, high] = [Math.min(media.width, area.width), Math.min(media.height, area.height)];
  const isWide = WIDE >= most / high;
  const width = wholeSide(isWide ? most : high * WIDE);
  const height = wholeSide(isWide ? most / WIDE : high);
  const frame = framed(center, width, height);
  return {
    ...frame,
    x: clamp(frame.x, inset, Math.max(inset, slide.width - inset - width)),
    y: clamp(frame.y, inset, Math.max(inset, slide.height - inset - height)),
  };
}

function wholeSide(length: number): number {
  return Math.max(1, Math.round(length));
}

function framed({ x, y }: Point, width: number, height: number): Frame {
  return { x: Math.round(x - width / 2), y: Math.round(y - height / 2), width, height };
}

function keptInside(frame: Frame, slide: SlideSize): Frame {
  return {
    ...frame,
    x: clamp(Math.round(frame.x), 0, Math.max(0, slide.width - frame.width)),
    y: clamp(Math.round(frame.y), 0, Math.max(0, slide.height - frame.height)),
  };
}

/** Several media side by side around a place, as near to square as they come. */
export function mediaInRows(
  media: readonly NewMedium[],
  slide: SlideSize,
  center: Point = slideCenter(slide),
): readonly ObjectInput[] {
  if (media.length < 2) return media.map((medium) => defaultMediaObject(medium, slide, { point: center }));
  const columns = Math.ceil(Math.sqrt(media.length));
  const rows = Math.ceil(media.length / columns);
  const area = insetArea(slide);
  const gap = slideUnits(slide).inset / 4;
  const cell = { width: (area.width - gap * (columns - 1)) / columns, height: (area.height - gap * (rows - 1)) / rows };
  return media.map((medium, index) => {
    const [column, row] = [index % columns, Math.floor(index / columns)];
    const point = {
      x: Math.round(center.x + (column - (columns - 1) / 2) * (cell.width + gap)),
      y: Math.round(center.y + (row - (rows - 1) / 2) * (cell.height + gap)),
    };
    if (medium.type === 'audio') return defaultMediaObject(medium, slide, { point });
    const { width, height } = medium.placementSize ?? medium.size ?? { width: 16, height: 9 };
    const scale = Math.min(medium.size ? 1 : Infinity, cell.width / width, cell.height / height);
    const frame = framed(point, wholeSide(width * scale), wholeSide(height * scale));
    return defaultMediaObject(medium, slide, { frame: keptInside(frame, slide) });
  });
}
