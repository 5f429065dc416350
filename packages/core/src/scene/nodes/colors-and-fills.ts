/**
 * Colours as nodes hold them. A node keeps the role's name, so that its markup follows the scheme; what has to be
 * painted at once, such as light or the stops of letters, gets the colour itself.
 *
 * A role that the scheme lacks is told and shows as the colour of words, which every scheme has.
 */
import { canonicalHexColor } from '../../base/colors/colors.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { gradientStopPositions, fillCss, type FillPlacement } from '../../objects/paint/fills.ts';
import type { ColorText, DropShadow, Fill, Gradient, Wipe } from '../../objects/records/property-values.ts';
import type { ColorRoles, CssPaint, DerivedFrom, PaintedGradient } from '../node-types.ts';
import { pushWarning, type NodeFrame } from './node-input.ts';

export type ColorFrame = Pick<NodeFrame, 'issues' | 'context'>;

/** Whose colour it is, and where files write it. */
export interface ColorUse {
  readonly object?: { readonly id: string } & DerivedFrom;
  readonly property: string;
}

export function shownColor(color: ColorText, frame: ColorFrame, { object, property }: ColorUse): ColorText {
  const known = knownColor(color, frame.context.colorRoles);
  if (known !== color) {
    const message = { code: 'scene.role-undeclared', values: { role: color } } as const;
    pushWarning(frame, 'unknown-color-role', message, { ...(object && { object }), property });
  }
  return known;
}

/** The same without a word. */
export function knownColor(color: ColorText, roles: ColorRoles): ColorText {
  return color.startsWith('#') || ownEntry(roles, color) !== undefined ? color : 'text';
}

export function paintedColor(color: ColorText, roles: ColorRoles): string {
  return canonicalHexColor(ownEntry(roles, color) ?? color);
}

export function shownFill<Shown extends Fill>(fill: Shown, frame: ColorFrame, use: ColorUse): Shown {
  return fillOfColors(fill, (color) => shownColor(color, frame, use));
}

export function fillOfColors<Shown extends Fill>(fill: Shown, colorOf: (color: ColorText) => ColorText): Shown {
  if (fill.type === 'none') return fill;
  if (fill.type === 'solid') return { ...fill, color: colorOf(fill.color) };
  return { ...fill, stops: fill.stops.map((stop) => ({ ...stop, color: colorOf(stop.color) })) };
}

export function isGradient(paint: unknown): paint is Gradient {
  return typeof paint === 'object' && paint !== null && 'stops' in paint;
}

/** A shown fill for CSS; a gradient stays beside it, since the box that is painted at last may be another. */
export function fillFields(
  fill: Fill,
  placement?: FillPlacement,
): { readonly fill: CssPaint; readonly gradient?: Gradient } {
  return { fill: fillCss(fill, placement), ...(isGradient(fill) && { gradient: fill }) };
}

/** A gradient in the scheme's own colours. */
export function gradientPaint(gradient: Gradient, frame: ColorFrame, use: ColorUse): PaintedGradient {
  const shown = shownFill(gradient, frame, use);
  const positions = gradientStopPositions(shown.stops);
  const stops = shown.stops.map(({ color }, index) => ({
    color: paintedColor(color, frame.context.colorRoles),
    position: positions[index]!,
  }));
  if (shown.type === 'linear') {
    const { angle, line } = shown;
    return { type: 'linear', angle, ...(line && { line: { ...line } }), stops };
  }
  const { center, shape } = shown;
  return { type: 'radial', center: { ...center }, ...(shape && { shape }), stops };
}

/** The shadow of an object, and whether its wipe has to cut the drawing and the shadow one by one. */
export function shadeFields(
  { dropShadow, wipe }: { readonly dropShadow?: DropShadow; readonly wipe?: Wipe },
  frame: ColorFrame,
  use: ColorUse,
): { readonly dropShadow?: DropShadow; readonly ownWipe?: true } {
  if (!dropShadow) return {};
  return {
    dropShadow: { ...dropShadow, color: shownColor(dropShadow.color, frame, use) },
    ...(wipe && wipe.progress < 1 && { ownWipe: true }),
  };
}
