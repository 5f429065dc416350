/**
 * Drop shadows. What casts one is painted on a layer of its own, and a filter draws the shadow of whatever that holds: a
 * fill, a stroke, letters, all at once.
 */
import { colorCss } from '../base/colors/color-css.ts';
import type { Rect } from '../base/paths/contours.ts';
import type { DropShadow } from '../objects/records/property-values.ts';
import { blurFilter, filterDefinitions, filters, idSeed } from './object-root.ts';
import { passesPixelBudget } from './raster-layers.ts';
import { roundGrowth } from './round-growth.ts';
import type { ElementResult, ObjectBody, PaintContext, RootWriter } from './types.ts';
import { LAYER_ATTRIBUTE, RASTER_LAYER_CLASS, renderedName, SHADOW_COPY } from './vocabulary.ts';
import { wipedContent } from './wipes.ts';
import { classes, element, type Declarations, type Markup, type MarkupElement } from './write.ts';

/** An object whose body casts a shadow. Its element only says where it stands. */
export function shadowCastingObject(
  root: RootWriter,
  paint: PaintContext,
  body: ObjectBody,
  shadow: DropShadow,
): ElementResult {
  const region = shadowRegion(body.extent ?? { ...paint.frame, x: 0, y: 0 }, shadow, paint.blur);
  const { content, declarations, filter } = body;
  const { wipe, frame, print } = paint;
  const layer = wipe
    ? shadowLayer([wipedContent(content, wipe, frame, region, print, declarations)], paint, shadow, region, filter)
    : shadowLayer(content, paint, shadow, region, filter, declarations);
  return { element: root(layer) };
}

/**
 * The content, and the shadow that falls from it. One filter draws both, so that the shadow follows what is typed. But
 * whatever a filter draws is a picture, and on paper words should stay words: there the shadow falls from a copy that
 * lies beneath. So does one that takes long to paint, on a layer of its own.
 */
export function shadowLayer(
  content: readonly Markup[],
  { scope, id, blur, print, shown }: PaintContext,
  shadow: DropShadow,
  region: Rect,
  ownFilter?: string,
  declarations: Declarations = {},
): MarkupElement[] {
  const name = renderedName('filter', `${idSeed(scope, id)}\0shadow`);
  const cast = `url(#${name})`;
  const own = filters(ownFilter, blurFilter(blur));
  const isLarge = shown !== undefined && passesPixelBudget(region, shadowReach(shadow, blur), shown);
  if (!isLarge && !print) {
    return [
      element('div', { class: PAINT_CLASS, style: { ...declarations, filter: filters(own, cast) } }, ...content),
      filterDefinitions(shadowFilter(name, shadow, region, WITH_ITS_SOURCE)),
    ];
  }
  const copy = element(
    'div',
    {
      class: classes(PAINT_CLASS, isLarge && RASTER_LAYER_CLASS),
      [LAYER_ATTRIBUTE]: SHADOW_COPY,
      'aria-hidden': 'true',
      inert: true,
      style: { ...declarations, filter: filters(own, cast) },
    },
    ...content.map(looksOnly),
  );
  return [
    element(
      'div',
      { class: 'vq-object-layer' },
      element('div', { class: PAINT_CLASS, style: { ...declarations, filter: own } }, ...content),
      filterDefinitions(shadowFilter(name, shadow, region)),
      copy,
    ),
  ];
}

const PAINT_CLASS = 'vq-object-paint';

const WITH_ITS_SOURCE = element(
  'feMerge',
  {},
  element('feMergeNode', { in: 'shadow' }),
  element('feMergeNode', { in: 'SourceGraphic' }),
);

/** What looks the same beside the first: that one has the ids, the definitions and the links. */
function looksOnly(markup: Markup): Markup {
  if (markup === undefined || typeof markup === 'string' || 'html' in markup) return markup;
  const { tag, attributes, children } = markup;
  if (tag === 'defs' || tag === 'filter') return undefined;
  const looks = children.map(looksOnly);
  if (tag !== 'a') return { tag, attributes: { ...attributes, id: undefined }, children: looks };
  return { tag: 'span', attributes: { class: attributes.class, style: attributes.style }, children: looks };
}

/**
 * How far a shadow stays solid beyond what casts it, and the blur of the rest. Together they reach as far as its size.
 */
export function shadowBlur({ size, spread }: DropShadow): { readonly growth: number; readonly deviation: number } {
  const growth = size * spread;
  return { growth, deviation: (size - growth) / 2 };
}

/** A blur fades to nothing at three deviations, and a size is two of them. */
function shadowReach({ size }: DropShadow, blur = 0): number {
  return size * 1.5 + blur * 3;
}

/** Everything that the shadow of the box can touch, with the box. */
export function shadowRegion(box: Rect, shadow: DropShadow, blur?: number): Rect {
  const { offset } = shadow;
  const reach = shadowReach(shadow, blur);
  const [left, right] = [Math.min(0, offset.x) - reach, Math.max(0, offset.x) + reach];
  const [top, bottom] = [Math.min(0, offset.y) - reach, Math.max(0, offset.y) + reach];
  return { x: box.x + left, y: box.y + top, width: box.width + right - left, height: box.height + bottom - top };
}

function shadowFilter(
  id: string,
  shadow: DropShadow,
  { x, y, width, height }: Rect,
  ...further: readonly MarkupElement[]
): MarkupElement {
  const { growth, deviation } = shadowBlur(shadow);
  const { offset, color, opacity } = shadow;
  const steps: MarkupElement[] = [];
  let last = 'SourceAlpha';
  const add = (step: (input: string) => MarkupElement, result: string) => {
    steps.push(step(last));
    last = result;
  };
  if (growth > 0) {
    steps.push(...roundGrowth(last, growth, 'grown'));
    last = 'grown';
  }
  if (deviation > 0) {
    add((input) => element('feGaussianBlur', { in: input, stdDeviation: deviation, result: 'soft' }), 'soft');
  }
  if (offset.x !== 0 || offset.y !== 0) {
    add((input) => element('feOffset', { in: input, dx: offset.x, dy: offset.y, result: 'fallen' }), 'fallen');
  }
  return element(
    'filter',
    {
      id,
      filterUnits: 'userSpaceOnUse',
      primitiveUnits: 'userSpaceOnUse',
      x,
      y,
      width,
      height,
      'color-interpolation-filters': 'sRGB',
    },
    ...steps,
    element('feFlood', { 'flood-opacity': opacity, style: { 'flood-color': colorCss(color) } }),
    element('feComposite', { in2: last, operator: 'in', result: 'shadow' }),
    ...further,
  );
}
