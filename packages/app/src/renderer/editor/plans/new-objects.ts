/** New objects as tools and commands make them: what they are, how large, and where they stand. */
import { isRightToLeftLocale } from '@velmora/core/base/locales/locale-tags';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { ObjectInput } from '@velmora/core/edits/operations';
import { largestFreeRectangle } from '@velmora/core/geometry/free-rectangle';
import { chartBands } from '@velmora/core/objects/charts/layout';
import { chartData, labelFace } from '@velmora/core/objects/charts/values';
import { isAttachedLineEnd, isLineEndTarget } from '@velmora/core/objects/geometry/line-ends';
import { standingPlane } from '@velmora/core/objects/geometry/standing-planes';
import type { LineEnd, Frame, Point } from '@velmora/core/objects/records/property-values';
import { DEFAULT_TABLE_MARKDOWN, tableShape } from '@velmora/core/objects/tables/table-words';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import type { Placed } from '../canvas/ports.ts';
import type { PlacedShape, PlacementTool } from '../state/editor-ui-store.ts';
import { insetArea, slideCenter, slideUnits, wholeFrameAround } from './slide-units.ts';

const SHAPES: Readonly<Record<PlacedShape, Readonly<Record<string, unknown>>>> = {
  rectangle: { type: 'shape', shapeType: 'rectangle' },
  ellipse: { type: 'shape', shapeType: 'ellipse' },
  triangle: { type: 'shape', shapeType: 'triangle' },
  diamond: { type: 'shape', shapeType: 'diamond' },
  hexagon: { type: 'shape', shapeType: 'hexagon' },
  chevron: { type: 'shape', shapeType: 'chevron' },
  arrow: { type: 'shape', shapeType: 'arrow' },
  'arrow-down': { type: 'shape', shapeType: 'arrow', direction: 'down' },
  'arrow-left': { type: 'shape', shapeType: 'arrow', direction: 'left' },
  'arrow-up': { type: 'shape', shapeType: 'arrow', direction: 'up' },
  'double-arrow': { type: 'shape', shapeType: 'double-arrow' },
  star: { type: 'shape', shapeType: 'star' },
  'speech-bubble': { type: 'shape', shapeType: 'speech-bubble' },
  line: { type: 'line' },
  'curved-line': { type: 'line', connection: 'curved' },
  'bent-line': { type: 'line', connection: 'elbow' },
};

/** Words that are typed into a shape name it. */
const LABEL = { align: 'center', verticalAlign: 'center' } as const;

export interface NewObjectPlace {
  readonly size: SlideSize;
  /** Of the presentation. */
  readonly locale: string | undefined;
  /** What lines may hold on to. */
  readonly objects: ResolvedSlide['objects'];
}

/** @param placed where the author clicked or drew; without it the object stands in the middle of the slide */
export function newToolObject(
  tool: PlacementTool,
  placed: Placed | undefined,
  place: NewObjectPlace,
  text?: string,
): ObjectInput {
  if (tool === 'text') return newText(placed, place, text);
  const units = slideUnits(place.size);
  if (typeof tool === 'object') {
    return {
      type: 'icon',
      icon: tool.icon,
      frame: frameOf(placed, place.size, { width: units.shape, height: units.shape }),
    };
  }
  const { type, ...shape } = SHAPES[tool];
  if (type === 'line') return { type: 'line', ...shape, ...lineEnds(tool, placed, place) };
  const frame = frameOf(placed, place.size, { width: units.shape, height: units.shape });
  return { type: 'shape', ...shape, frame, ...LABEL, ...directionOf(place.locale) };
}

function frameOf(placed: Placed | undefined, size: SlideSize, usual: SlideSize): Frame {
  if (placed && 'frame' in placed) return placed.frame;
  const center = placed && 'at' in placed ? placed.at : slideCenter(size);
  return wholeFrameAround(center, usual.width, usual.height);
}

/** A drawn text is as wide as it was drawn. One that was clicked begins there and grows with its words. */
function newText(placed: Placed | undefined, { size, locale }: NewObjectPlace, text: string | undefined): ObjectInput {
  const isDrawn = placed !== undefined && 'frame' in placed;
  const isRightToLeft = isRightToLeftLocale(locale);
  const { text: usual } = slideUnits(size);
  const frame = frameOf(placed, size, usual);
  const shift = placed && 'at' in placed ? ((isRightToLeft ? -1 : 1) * usual.width) / 2 : 0;
  return {
    type: 'text',
    frame: { ...frame, x: frame.x + Math.round(shift) },
    autoSize: isDrawn ? 'height' : 'both',
    ...directionOf(locale),
    ...(text !== undefined && { text }),
  };
}

/** Words begin where those of the presentation do. */
const directionOf = (locale: string | undefined): { readonly textDirection?: 'rtl' } =>
  isRightToLeftLocale(locale) ? { textDirection: 'rtl' } : {};

function lineEnds(
  tool: PlacedShape,
  placed: Placed | undefined,
  { size, objects }: NewObjectPlace,
): { readonly start: LineEnd; readonly end: LineEnd } {
  const { lineLength } = slideUnits(size);
  const height = tool === 'line' ? 0 : Math.round(lineLength / 3);
  const center = placed && 'at' in placed ? placed.at : slideCenter(size);
  const box = placed && 'frame' in placed ? placed.frame : wholeFrameAround(center, lineLength, height);
  const corners: { start: Point; end: Point } = {
    start: { x: box.x, y: box.y + (tool === 'line' ? 0 : box.height) },
    end: { x: box.x + box.width, y: box.y },
  };
  if (!placed || !('start' in placed)) return corners;
  // An object may be gone by the time that the line is inserted.
  const isThere = (end: LineEnd) => !isAttachedLineEnd(end) || objects.some(({ id }) => id === end.object);
  return isThere(placed.start) && isThere(placed.end) ? placed : corners;
}

/**
 * Where a line goes that joins two objects: to whichever sides face each other. Nothing for other objects than two, or
 * when one of them takes no line.
 */
export function joinedEnds(
  slide: Pick<ResolvedSlide, 'objects'>,
  objectIds: readonly string[],
  takesNothing: ReadonlySet<string>,
): { readonly start: LineEnd; readonly end: LineEnd } | undefined {
  const isOpen = holdsLines(slide, takesNothing);
  const [start, end, another] = objectIds;
  if (start === undefined || end === undefined || another !== undefined || !objectIds.every(isOpen)) return undefined;
  return { start: { object: start, side: 'auto' }, end: { object: end, side: 'auto' } };
}

/** Tells the objects that a line may hold on to without a pointer: those that are seen, and flat. */
export function holdsLines(slide: Pick<ResolvedSlide, 'objects'>, takesNothing: ReadonlySet<string>) {
  const hierarchy = slideHierarchy(slide);
  return (id: string): boolean =>
    isLineEndTarget(hierarchy.byId.get(id)) &&
    hierarchy.isVisible(id) &&
    !takesNothing.has(id) &&
    standingPlane(hierarchy, id) === undefined;
}

// Tables and charts

/** @param locale of the presentation: it tells on which side the first column stands */
export function newTable(frame: Frame, locale?: string): ObjectInput {
  const { columns = 1 } = tableShape(DEFAULT_TABLE_MARKDOWN);
  const columnWidths = Array.from({ length: columns }, () => Math.round(frame.width / columns));
  const place = { x: frame.x, y: frame.y };
  return { type: 'table', frame: place, columnWidths, ...directionOf(locale), text: DEFAULT_TABLE_MARKDOWN };
}

/** Its words grow with its frame. In a small one they get a size of their own, at which they can be read. */
export function newChart(frame: Frame, size: SlideSize): ObjectInput {
  const chart = { type: 'chart', chartType: 'column', frame } as const;
  const { label } = slideUnits(size);
  const drawn = { ...chart, id: 'chart' };
  const { labelSize } = chartBands({ chart: drawn, data: chartData(), face: labelFace(drawn) });
  return labelSize < label ? { ...chart, fontSize: label } : chart;
}

/** A frame that waits for a picture to be generated. */
export function newImageFrame(size: SlideSize): ObjectInput {
  const side = (length: number) => Math.max(1, Math.round(length * 0.4));
  return { type: 'image', prompt: '', frame: wholeFrameAround(slideCenter(size), side(size.width), side(size.height)) };
}

/** Layouts call the places of their titles so. */
export const isTitlePlace = (objectId: string): boolean => objectId.includes('title');

/** Where a table or a chart has room: in the largest text of the layout, or below its title. */
export function insertFrame(
  { objects, provenance }: Pick<ResolvedSlide, 'objects' | 'provenance'>,
  size: SlideSize,
  isTitle: (objectId: string) => boolean = isTitlePlace,
): Frame {
  const area = insetArea(size);
  const placeholders = objects.flatMap((object) => {
    const isPlaceholder = ownEntry(provenance.objects, object.id)?.placeholder === true;
    const frame = object.type === 'text' && isPlaceholder ? overlap(object.frame, area) : undefined;
    return frame ? [{ frame, title: isTitle(object.id) }] : [];
  });
  const titles = placeholders.filter(({ title }) => title).map(({ frame }) => frame);
  const [largest] = placeholders
    .filter(({ title }) => !title)
    .map(({ frame }) => frame)
    .filter((frame) => !isNarrow(frame, size))
    .sort((a, b) => areaOf(b) - areaOf(a));
  if (largest && titles.every((title) => areaOf(largest) >= areaOf(title))) return largest;

  const { media } = slideUnits(size);
  const usual = wholeFrameAround(
    slideCenter(size),
    Math.min(media.width, area.width),
    Math.min(media.height, area.height),
  );
  return besideAll(usual, titles, size) ?? besideAll(area, titles, size) ?? usual;
}

// Placeholders of layouts

export type PlaceholderKind = 'title' | 'body' | 'image';

/**
 * Titles stand at the top, everything else below them, pictures at the end of the line. A box never covers another one.
 *
 * @param margin between the columns of the theme's grid and the edge, if it has one
 */
export function placeholderFrame(
  kind: PlaceholderKind,
  { size, margin, objects }: Pick<NewObjectPlace, 'size' | 'objects'> & { readonly margin?: number | undefined },
): Frame {
  const inset = insetArea(size);
  const area = margin === undefined ? inset : { ...inset, x: margin, width: Math.max(1, size.width - 2 * margin) };
  const part = (length: number, share: number): number => Math.max(1, Math.round(length * share));
  const width = kind === 'image' ? part(area.width, 0.5) : area.width;
  const height = kind === 'title' ? Math.min(area.height, part(size.height, 0.13)) : part(area.height, 0.55);
  const x = area.x + area.width - width;
  const lowest = area.y + area.height - height;
  const isTaken = (y: number): boolean =>
    objects.some((object) => 'frame' in object && object.frame.x === x && object.frame.y === y);
  let y = kind === 'title' ? area.y : Math.round((area.y + lowest) / 2);
  const step = part(size.height, 0.04);
  while (isTaken(y) && y + step <= lowest) y += step;
  return { x, y, width, height };
}

export function areaOf({ width, height }: Frame): number {
  return width * height;
}

export function overlap(a: Frame, b: Frame): Frame | undefined {
  const [x, y] = [Math.max(a.x, b.x), Math.max(a.y, b.y)];
  const width = Math.min(a.x + a.width, b.x + b.width) - x;
  const height = Math.min(a.y + a.height, b.y + b.height) - y;
  return width > 0 && height > 0 ? { x, y, width, height } : undefined;
}

/** The most room that the frame has beside them. Nothing when too little is left. */
export function besideAll(frame: Frame, taken: readonly Frame[], size: SlideSize): Frame | undefined {
  const room = largestFreeRectangle(frame, taken);
  return room && areaOf(room) >= areaOf(frame) / 4 && !isNarrow(room, size) ? room : undefined;
}

/** Whatever stood there would be a dot or a stripe: rather it lies on something, and its author moves it. */
export const isNarrow = ({ width, height }: Frame, size: SlideSize): boolean =>
  Math.min(width, height) < Math.min(size.width, size.height) / 6;
