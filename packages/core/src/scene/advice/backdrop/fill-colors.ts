/** The colours of fills, read back from the style texts that nodes hold. */
import { colorOfCss } from '../../../base/colors/color-css.ts';
import { COLOR_EPSILON, compositeColor, type RgbaColor } from '../../../base/colors/color-math.ts';
import { resolvedColor } from '../../../base/colors/colors.ts';
import type { ColorRoles, CssPaint } from '../../node-types.ts';

export const TRANSPARENT: RgbaColor = { r: 0, g: 0, b: 0, a: 0 };

/** Transparent without a fill; nothing where it isn't one colour. */
export function fillColor(fill: CssPaint | undefined, roles: ColorRoles): RgbaColor | undefined {
  const { color, image } = fill ?? {};
  if (image !== undefined) return undefined;
  return color === undefined ? TRANSPARENT : resolvedColor(colorOfCss(color) ?? color, roles);
}

/** A fill whose colour nobody knows counts as painted. */
export function fillPaints(fill: CssPaint | undefined, roles: ColorRoles): boolean {
  return fillColor(fill, roles)?.a !== 0;
}

export function isOpaque(color: RgbaColor | undefined): color is RgbaColor {
  return color !== undefined && color.a >= 1 - COLOR_EPSILON;
}

/** The colour at the opacity over another one. An opaque colour needs none below it. */
export function withOpacityOver(
  color: RgbaColor | undefined,
  opacity: number,
  under: RgbaColor = TRANSPARENT,
): RgbaColor | undefined {
  return color && compositeColor({ ...color, a: color.a * opacity }, under);
}
