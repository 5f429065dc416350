/** The fill of a slide as the background of a card or a small preview. */
import { colorHex, resolvedColor } from '@velmora/core/base/colors/colors';
import { fillCss, type FillPlacement } from '@velmora/core/objects/paint/fills';
import type { Background } from '@velmora/core/objects/records/backgrounds';
import type { Fill } from '@velmora/core/objects/records/property-values';
import type { ColorRoles } from '@velmora/core/scene/node-types';
import { fillOfColors } from '@velmora/core/scene/nodes/colors-and-fills';

export interface FillBackgroundOptions {
  readonly colorRoles?: ColorRoles;
  /** What lies below the fill, and stands for colours that the scheme lacks. */
  readonly background?: string;
}

export function slideFillBackground(
  background: Background | undefined,
  { colorRoles = {}, background: base = '#ffffff' }: FillBackgroundOptions = {},
  box?: FillPlacement['box'],
): string {
  const fill = background?.fill;
  if (!fill || fill.type === 'none') return base;
  const { image, color = base } = fillCss(fillInColors(fill, colorRoles, base), box ? { box } : {});
  return `${image ?? `linear-gradient(${color},${color})`}, ${base}`;
}

/** The fill with what the scheme's colours look like in place of their names. */
export function fillInColors<Each extends Fill>(fill: Each, colorRoles: ColorRoles, missing = '#ffffff'): Each {
  return fillOfColors(fill, (color) => {
    const resolved = resolvedColor(color, colorRoles);
    return resolved ? colorHex(resolved) : missing;
  });
}
