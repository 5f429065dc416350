/** Icons: drawings of lines on a grid of 24, stretched over the frame of their object and painted in one colour. */
import { colorCss } from '../base/colors/color-css.ts';
import { colorHex, parseHexColor } from '../base/colors/colors.ts';
import { ownEntry } from '../base/data/plain-data.ts';
import { clamp, positiveFinite } from '../base/numbers/rounding.ts';
import { descriptorDefault } from '../objects/catalogue/defaults.ts';
import { flatLook } from '../objects/catalogue/flat-look.ts';
import type { IconDrawing } from '../render/prepared-resources.ts';
import type { AudioNode, IconNode } from '../scene/node-types.ts';
import { objectAttributes } from './attributes.ts';
import { blurFilter, objectRoot } from './object-root.ts';
import type { ElementResult, ObjectDrawing } from './types.ts';
import type { SceneTag } from './vocabulary.ts';
import { element, pixels, svgNumber, withDeclarations, type MarkupElement } from './write.ts';

/**
 * iconSvg throws outside these limits, while iconElement clamps to them first.
 */
const { minimum: MIN_ICON_STROKE_WEIGHT, maximum: MAX_ICON_STROKE_WEIGHT } = flatLook.strokeWeight.numericByType.icon;
const DEFAULT_ICON_STROKE_WEIGHT = descriptorDefault('icon', 'strokeWeight') as number;

export interface IconLook {
  readonly width: number;
  readonly height: number;
  readonly color: string;
  /** In units of the grid. */
  readonly strokeWeight?: number | undefined;
}

/** A drawing that stands alone as well: as a file, it needs nothing around it. */
export function iconSvg(
  drawing: IconDrawing,
  { width, height, color, strokeWeight = DEFAULT_ICON_STROKE_WEIGHT }: IconLook,
): MarkupElement {
  if (!positiveFinite(width) || !positiveFinite(height)) throw new TypeError('Icon size must be positive and finite');
  // Written as a negated range so that NaN, which fails both comparisons, is refused too. The
  // limits themselves are allowed.
  if (!(strokeWeight >= MIN_ICON_STROKE_WEIGHT && strokeWeight <= MAX_ICON_STROKE_WEIGHT)) {
    const range = `${MIN_ICON_STROKE_WEIGHT} and ${MAX_ICON_STROKE_WEIGHT}`;
    throw new TypeError(`Icon stroke weight must be between ${range}`);
  }
  const { ink, opacity } = inkOf(color);
  // The grid stretches to the given size without keeping its proportions, and the strokes with it:
  // at 48 by 24 with a weight of 2, upright lines come out 4 wide and level ones 2.
  return element(
    'svg',
    {
      xmlns: 'http://www.w3.org/2000/svg',
      width: String(width),
      height: String(height),
      viewBox: '0 0 24 24',
      preserveAspectRatio: 'none',
      fill: 'none',
      color: ink,
      stroke: 'currentColor',
      'stroke-width': String(strokeWeight),
      'stroke-linecap': 'round',
      'stroke-linejoin': 'round',
      'stroke-opacity': opacity,
      'fill-opacity': opacity,
    },
    ...drawing.map(([tag, attributes]): MarkupElement => ({ tag: tag as SceneTag, attributes, children: [] })),
  );
}

/** Not every program that opens a drawing reads colours with alpha. */
function inkOf(color: string): { readonly ink: string; readonly opacity?: number } {
  // Only forms with alpha are taken apart, those with four or eight digits: #00000080 gives an
  // opacity of about 0.5. Shorter hex forms and names pass through as written, and so does a value
  // that doesn't parse; the opacity then stays unset.
  const channels = /^#(?:.{4}|.{8})$/.test(color) ? parseHexColor(color) : undefined;
  return channels ? { ink: colorHex(channels), opacity: channels.a } : { ink: color };
}

export function iconElement(node: IconNode, { context, layer }: ObjectDrawing): ElementResult {
  const { icon, frame, color, strokeWeight = DEFAULT_ICON_STROKE_WEIGHT, flip } = node;
  const drawing = icon === undefined ? undefined : ownEntry(context.options.resources.icons, icon);
  const { width, height } = frame;
  const content: MarkupElement[] = [];
  // The root is made even with nothing to draw: an icon without a name, with a name missing from
  // the prepared resources, or with a frame of no width or height becomes an empty element, not an
  // error.
  if (drawing && width > 0 && height > 0) {
    // iconSvg would throw on a weight out of range, and one such object would stop the drawing.
    const weight = clamp(strokeWeight, MIN_ICON_STROKE_WEIGHT, MAX_ICON_STROKE_WEIGHT);
    const svg = iconSvg(drawing, { width, height, color: colorCss(color), strokeWeight: weight });
    content.push(withDeclarations(svg, { transform: flipTransform(flip) }));
  }
  const root = objectRoot({ ...objectAttributes(node), class: 'vq-scene-object vq-scene-icon' }, node);
  // A layer receives the root as a function still to be called, with the content beside it, and
  // decides on the result. The blur below is set only where there is no layer.
  if (layer) return layer(root, { declarations: {}, content });
  return { element: root(content, { filter: blurFilter(node.blur) }) };
}

/** About the middle of what is flipped. */
export function flipTransform(flip: IconNode['flip']): string | undefined {
  if (!flip) return undefined;
  // The axis that isn't flipped keeps 1: horizontal gives scale(-1, 1), vertical scale(1, -1), and
  // any other value that is set mirrors both.
  return `scale(${flip === 'vertical' ? 1 : -1}, ${flip === 'horizontal' ? 1 : -1})`;
}

/** A loudspeaker. */
export const SPEAKER_GLYPH: IconDrawing = [
  ['path', { d: 'M3 9v6h4l5 4V5L7 9z' }],
  ['path', { d: 'M16 9a5 5 0 0 1 0 6' }],
  ['path', { d: 'M19 6a9 9 0 0 1 0 12' }],
];

/** Sounds have no picture. Authors see a sign in their place, as large on the screen at any zoom. */
export function audioElement(node: AudioNode, { context: { options } }: ObjectDrawing): ElementResult {
  if (options.surface !== 'editor') return { element: undefined };
  const { iconPosition, opacity, visible } = node;
  // Nothing clamps this weight, so it must stay within the catalogue's limits for icons, or
  // iconSvg throws.
  const glyph = iconSvg(SPEAKER_GLYPH, { width: 24, height: 24, color: '#fff', strokeWeight: 1.8 });
  return {
    element: element(
      'div',
      {
        ...objectAttributes(node),
        class: 'vq-scene-object vq-scene-audio',
        role: 'img',
        'aria-label': options.placeholders?.audio.title,
        style: {
          translate: pixels(iconPosition.x, iconPosition.y),
          opacity: svgNumber(opacity),
          display: visible ? undefined : 'none',
        },
      },
      glyph,
    ),
  };
}
