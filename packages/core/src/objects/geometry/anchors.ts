/**
 * The points of a box that stay where they are: the one that an object turns and scales about, and the one that a
 * text keeps in place while its box grows with its words. Both are fractions of the box.
 *
 * They belong together. Unless its author moved the anchor, a growing text turns about the point that its growth
 * keeps, so that typing into a turned text doesn't carry it across the slide.
 */
import { DEFAULT_OBJECT_ANCHOR } from '../catalogue/flat-look.ts';
import { grownSides } from '../catalogue/grown-sides.ts';
import { frameCenter, turnedPoint } from '../../geometry/plane.ts';
import type { TextObject } from '../records/object-record.ts';
import type { Frame, Point } from '../records/property-values.ts';

/** What decides how a text grows. Whoever knows the text's style gives the style's `align` where it has none. */
export type GrowingText = Pick<
  TextObject,
  'autoSize' | 'textPath' | 'columnCount' | 'align' | 'textDirection' | 'verticalAlign'
>;

export type AnchoredObject = { readonly type: string; readonly anchorPoint?: Point } & GrowingText;

const HELD_ACROSS = { left: 0, center: 0.5, right: 1 } as const;
const HELD_DOWN = { top: 0, center: 0.5, bottom: 1 } as const;

/** Where words that are added push the box away from. A side that doesn't grow is held at its middle. */
export function textGrowthPoint(text: GrowingText): Point {
  const { align, textDirection, verticalAlign = 'top' } = text;
  const { width, height } = grownSides(text);
  const start = textDirection === 'rtl' ? 'right' : 'left';
  const side = align === undefined || align === 'justify' ? start : align;
  return { x: width ? HELD_ACROSS[side] : 0.5, y: height ? HELD_DOWN[verticalAlign] : 0.5 };
}

/** The anchor of an object that sets none. */
function defaultObjectAnchor(object: AnchoredObject): Point {
  return object.type === 'text' ? textGrowthPoint(object) : DEFAULT_OBJECT_ANCHOR;
}

export function objectAnchorPoint(object: AnchoredObject): Point {
  return object.anchorPoint ?? defaultObjectAnchor(object);
}

/** Where the anchor point of a group lies on the slide. The box of a group turns about its own middle. */
export function groupAnchorOnSlide(group: AnchoredObject & { readonly rotation?: number }, frame: Frame): Point {
  const anchor = objectAnchorPoint(group);
  const point = { x: frame.x + anchor.x * frame.width, y: frame.y + anchor.y * frame.height };
  return turnedPoint(point, group.rotation ?? 0, frameCenter(frame));
}
