/**
 * Wipes as masks. A mask cuts off whatever leaves its element, so it never lies on the object itself: it is as large
 * as the slide, or as everything that the object paints.
 */
import { hundredths, RADIANS_PER_DEGREE } from '../base/numbers/rounding.ts';
import type { Point, Rect } from '../base/paths/contours.ts';
import { WHOLE_FLAT_SCALE } from '../objects/catalogue/spatial-values.ts';
import { hidesAll, wipeGeometry } from '../objects/paint/wipe-geometry.ts';
import type { Wipe } from '../objects/records/property-values.ts';
import type { FlatNode, Placed } from '../scene/node-types.ts';
import type { SlideSize } from '../themes/records.ts';
import type { Wrapper } from './types.ts';
import { WIPE_HOLD_CLASS, WIPE_PAINT_CLASS, WIPE_REGION_CLASS } from './vocabulary.ts';
import {
  element,
  printAttributes,
  printMarkup,
  px,
  type Declarations,
  type Markup,
  type MarkupElement,
} from './write.ts';

/** The element around an object that is wiped, with how it blends: inside a mask it would blend with nothing. */
export function objectWipeWrapper(node: FlatNode, slide: SlideSize, print: boolean): Wrapper | undefined {
  if (!node.wipe || !('frame' in node) || ('ownWipe' in node && node.ownWipe)) return undefined;
  const mask = wipePaint(node.wipe, node, slide, print);
  if (!mask) return undefined;
  const style = { ...slideSized(slide), ...mask, 'mix-blend-mode': node.blendMode };
  return {
    open: `<div${printAttributes({ class: 'vq-scene-wipe', 'data-vq-wipe': node.id, style })}>`,
    close: '</div>',
  };
}

export function slideSized({ width, height }: SlideSize): Declarations {
  return { width: px(width), height: px(height) };
}

/** Content that is wiped inside of its object, within the region that it paints, measured from the frame's corner. */
export function wipedContent(
  content: readonly Markup[],
  wipe: Wipe,
  { width, height }: SlideSize,
  region: Rect,
  print: boolean,
  declarations: Declarations = {},
): MarkupElement {
  const frame = { x: -region.x, y: -region.y, width, height };
  const mask = wipePaint(wipe, { frame, rotation: 0 }, region, print);
  const place = { left: px(region.x), top: px(region.y), ...slideSized(region) };
  const back = { left: px(-region.x), top: px(-region.y), width: px(width), height: px(height) };
  return element(
    'div',
    { class: WIPE_REGION_CLASS, style: { ...place, ...mask } },
    element(
      'div',
      { class: WIPE_HOLD_CLASS, style: back },
      element('div', { class: WIPE_PAINT_CLASS, style: declarations }, ...content),
    ),
  );
}

/**
 * What hides the part of a box that its wipe hasn't reached, for an element of the area's size. Nothing when all of it
 * shows. On paper a hard edge is a clip, which stays sharp; a soft one needs the mask.
 */
export function wipePaint(wipe: Wipe, placed: Placed, area: SlideSize, print: boolean): Declarations | undefined {
  const { frame, rotation, scale = WHOLE_FLAT_SCALE } = placed;
  if (wipe.progress >= 1 || frame.width <= 0 || frame.height <= 0) return undefined;
  const geometry = wipeGeometry(wipe, frame);
  const { direction, start, edge, feather } = geometry;
  // Distances on the slide count along this vector, which is longer the smaller the box is drawn.
  const along = turned({ x: direction.x / scale.x, y: direction.y / scale.y }, rotation);
  const length = Math.hypot(along.x, along.y);
  if (hidesAll(geometry) || !Number.isFinite(length)) return { 'clip-path': 'inset(100%)' };

  const [halfWidth, halfHeight] = [frame.width / 2, frame.height / 2];
  const passed = (halfWidth - start.x) * direction.x + (halfHeight - start.y) * direction.y;
  const unit = { x: along.x / length, y: along.y / length };
  // A CSS gradient begins where a line through the middle of the area leaves its farthest corner behind.
  const half = (Math.abs(area.width * unit.x) + Math.abs(area.height * unit.y)) / 2;
  const begin = { x: area.width / 2 - half * unit.x, y: area.height / 2 - half * unit.y };
  const before = (begin.x - frame.x - halfWidth) * along.x + (begin.y - frame.y - halfHeight) * along.y + passed;
  const at = (distance: number) => hundredths((distance - before) / length);

  const [solid, clear] = [at(edge - feather), at(edge)];
  if (!print) {
    const angle = hundredths(Math.atan2(unit.x, -unit.y) / RADIANS_PER_DEGREE);
    return { 'mask-image': `linear-gradient(${angle}deg,#000 ${solid}px,transparent ${clear}px)` };
  }
  const place = (offset: number): Point => ({ x: begin.x + offset * unit.x, y: begin.y + offset * unit.y });
  return {
    ...(feather > 0 && { 'mask-image': `url("${fadingPicture(place(solid), place(clear), area)}")` }),
    'clip-path': keptPolygon(begin, unit, clear, area),
  };
}

/**
 * A picture that fades from one point to the other. Readers of PDFs draw a gradient in 256 steps, however long it is: one
 * that begins and ends with the slide would fade in bars.
 */
function fadingPicture(from: Point, to: Point, { width, height }: SlideSize): string {
  const ends = { x1: from.x, y1: from.y, x2: to.x, y2: to.y };
  const picture = element(
    'svg',
    { xmlns: 'http://www.w3.org/2000/svg', width, height },
    element(
      'linearGradient',
      { id: 'p', gradientUnits: 'userSpaceOnUse', ...ends },
      element('stop', {}),
      element('stop', { offset: 1, 'stop-opacity': 0 }),
    ),
    element('rect', { width, height, fill: 'url(#p)' }),
  );
  return `data:image/svg+xml,${encodeURIComponent(printMarkup(picture))}`;
}

function turned({ x, y }: Point, degrees: number): Point {
  const [sine, cosine] = [Math.sin(degrees * RADIANS_PER_DEGREE), Math.cos(degrees * RADIANS_PER_DEGREE)];
  return { x: x * cosine - y * sine, y: x * sine + y * cosine };
}

/** Everything behind the edge, as far as the area reaches. */
function keptPolygon(begin: Point, unit: Point, offset: number, { width, height }: SlideSize): string {
  const across = width + height;
  const back = across + Math.max(offset, 0);
  const edge = { x: begin.x + offset * unit.x, y: begin.y + offset * unit.y };
  const corners = [
    [across, 0],
    [-across, 0],
    [-across, back],
    [across, back],
  ].map(([side = 0, behind = 0]) => {
    const x = edge.x - side * unit.y - behind * unit.x;
    const y = edge.y + side * unit.x - behind * unit.y;
    return `${hundredths(x)}px ${hundredths(y)}px`;
  });
  return `polygon(${corners.join(',')})`;
}
