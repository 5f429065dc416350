/** Colours and fills in PowerPoint files: six digits, and beside them how opaque the colour is. */
import { colorHex, resolvedColor } from '@velmora/core/base/colors/colors';
import { COLOR_EPSILON, type RgbaColor } from '@velmora/core/base/colors/color-math';
import type { Gradient } from '@velmora/core/objects/records/property-values';
import { fillColor, TRANSPARENT } from '@velmora/core/scene/advice/backdrop/fill-colors';
import type { ColorRoles, CssPaint } from '@velmora/core/scene/node-types';
import { element, type XmlElement } from './package/elements.ts';
import { fractionUnits } from './units.ts';

export function colorElement(color: RgbaColor, opacity = 1): XmlElement {
  const alpha = color.a * opacity;
  const isOpaque = alpha >= 1 - COLOR_EPSILON;
  const val = colorHex(color).slice(1);
  return element('a:srgbClr', { val }, isOpaque ? undefined : element('a:alpha', { val: fractionUnits(alpha) }));
}

/** Without a colour nothing is filled. */
export function solidFill(color: RgbaColor | undefined, opacity = 1): XmlElement {
  return color ? element('a:solidFill', {}, colorElement(color, opacity)) : element('a:noFill');
}

/** The fill in a colour that stands as a role or in digits. */
export function namedFill(color: string, roles: ColorRoles, opacity = 1): XmlElement {
  return solidFill(resolvedColor(color, roles), opacity);
}

/** A colour as it is seen in an object. What the scheme lacks can't be seen. */
export function seenColor(color: string, roles: ColorRoles, opacity = 1): RgbaColor {
  const shown = resolvedColor(color, roles) ?? TRANSPARENT;
  return { ...shown, a: shown.a * opacity };
}

/** What is filled as nodes and backgrounds are. */
export interface FilledArea {
  readonly fill?: CssPaint;
  readonly gradient?: Gradient | undefined;
}

/** Nothing where nothing is filled, or with more than one colour. */
export function shownFillColor({ fill }: FilledArea, roles: ColorRoles): RgbaColor | undefined {
  return fill?.color === undefined ? undefined : fillColor(fill, roles);
}
