/** New pictures, videos and sounds on a slide. */
import { clamp, positiveFinite } from '@velmora/core/base/numbers/rounding';
import type { ObjectInput } from '@velmora/core/edits/operations';
import { frameCenter } from '@velmora/core/geometry/plane';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';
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

/**
 * Several media side by side, all as high as each other, in as many rows as leave them largest. None is higher than the
 * highest is by itself.
 *
 * @param room as much as they may take
 * @param near where their middle comes, as far as they stay in the room
 */
export function mediaInRows(
  media: readonly NewMedium[],
  slide: SlideSize,
  room: Frame = insetArea(slide),
  near: Point = frameCenter(room),
): readonly ObjectInput[] {
  if (media.length < 2) return media.map((medium) => defaultMediaObject(medium, slide, { point: near }));
  const gap = slideUnits(slide).inset / 4;
  const most = highestOf(media);
  const { rows, high } = media
    .map((_, index) => rowsIn(room, media, index + 1, gap))
    .map((each) => ({ ...each, high: Math.min(each.high, most) }))
    .reduce((best, each) => (each.high > best.high ? each : best));
  const widths = rows.map((row) => widthOf(row, high, gap));
  const [width, height] = [Math.max(...widths), rows.length * (high + gap) - gap];
  const center = {
    x: clamp(near.x, room.x + width / 2, room.x + room.width - width / 2),
    y: clamp(near.y, room.y + height / 2, room.y + room.height - height / 2),
  };
  return rows.flatMap((row, index) => {
    const y = center.y - height / 2 + index * (high + gap) + high / 2;
    let left = center.x - widths[index]! / 2;
    return row.map((medium) => {
      const wide = high * shapeOf(medium);
      const point = { x: left + wide / 2, y };
      left += wide + gap;
      if (medium.type === 'audio') return defaultMediaObject(medium, slide, { point });
      const scale = medium.size && !isDrawing(medium) ? Math.min(1, medium.size.height / high) : 1; // it stays sharp
      return defaultMediaObject(medium, slide, {
        frame: framed(point, wholeSide(wide * scale), wholeSide(high * scale)),
      });
    });
  });
}

interface Rows {
  readonly rows: readonly (readonly NewMedium[])[];
  /** How high each of them can be. */
  readonly high: number;
}

function rowsIn(room: Frame, media: readonly NewMedium[], count: number, gap: number): Rows {
  const most = Math.ceil(media.length / count);
  const rows = Array.from({ length: Math.ceil(media.length / most) }, (_, row) =>
    media.slice(row * most, (row + 1) * most),
  );
  const fits = rows.map((row) => (room.width - gap * (row.length - 1)) / widthOf(row, 1, 0));
  return { rows, high: Math.min((room.height - gap * (rows.length - 1)) / rows.length, ...fits) };
}

function widthOf(row: readonly NewMedium[], high: number, gap: number): number {
  return row.reduce((sum, medium) => sum + high * shapeOf(medium), gap * (row.length - 1));
}

/** As high as the files tell; sounds have no height. */
function highestOf(media: readonly NewMedium[]): number {
  const seen = media.filter(({ type }) => type !== 'audio');
  return seen.length === 0 ? Infinity : Math.max(...seen.map(({ size }) => size?.height ?? Infinity));
}

/** Drawings, such as most logos, are sharp in any size. */
const isDrawing = ({ file }: NewMedium): boolean => /\.svg$/i.test(file);

/** How much wider than high. */
function shapeOf({ size, placementSize = size }: NewMedium): number {
  return placementSize ? placementSize.width / placementSize.height : WIDE;
}
