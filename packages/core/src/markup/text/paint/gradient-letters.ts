/**
 * Letters filled with a gradient. The words are drawn in black, and a filter puts a picture of the gradient in their
 * place: so it runs on from letter to letter, wherever the words break. An outline is drawn in red, for the filter to
 * know it by.
 */
import { parseHexColor } from '../../../base/colors/colors.ts';
import type { Rect } from '../../../base/paths/contours.ts';
import type { PaintedGradient, PaintedTextStyle } from '../../../scene/node-types.ts';
import type { SlideSize } from '../../../themes/records.ts';
import { gradientDefinition } from '../../gradients.ts';
import { READABLE_LETTERS_CLASS } from '../../vocabulary.ts';
import { element, numbers, printMarkup, type Markup, type MarkupElement } from '../../write.ts';
import { textContentBox } from '../content-box.ts';

/** The box is what the gradient spans, from its corner; the region is all that the letters may reach. */
export function gradientLettersFilter(
  id: string,
  fill: NonNullable<PaintedTextStyle['fill']>,
  box: SlideSize,
  region: Rect,
): MarkupElement {
  const { x, y, width, height } = region;
  const place = { x, y, width, height };
  return element(
    'filter',
    {
      id,
      filterUnits: 'userSpaceOnUse',
      primitiveUnits: 'userSpaceOnUse',
      ...place,
      'color-interpolation-filters': 'sRGB',
    },
    element('feImage', {
      href: gradientPicture(fill, box, region),
      ...place,
      preserveAspectRatio: 'none',
      result: 'paint',
    }),
    ...(fill.outline
      ? outlinedLetters(fill.outline)
      : [element('feComposite', { in: 'paint', in2: 'SourceAlpha', operator: 'in' })]),
  );
}

/**
 * What a filter paints is a picture, so on paper such words lie there once more, too faint to see, for whoever looks for
 * them or copies them.
 */
export function readableLetters(words: readonly Markup[], style: PaintedTextStyle, oneLine = false): MarkupElement {
  return element(
    'div',
    { class: READABLE_LETTERS_CLASS, 'aria-hidden': 'true', inert: true },
    textContentBox(words, style, { oneLine }),
  );
}

function outlinedLetters(outline: string): MarkupElement[] {
  const within = (input: string, mask: string, result: string) =>
    element('feComposite', { in: input, in2: mask, operator: 'in', result });
  const alpha = (input: string, values: string, result: string) =>
    element('feColorMatrix', { in: input, values: `0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 ${values}`, result });
  const { a = 1 } = parseHexColor(outline) ?? {};
  return [
    alpha('SourceGraphic', '1 0 0 0 0', 'red'),
    alpha('red', '0 0 0 -1 1', 'rest'),
    within('rest', 'SourceAlpha', 'inside'),
    within('paint', 'inside', 'filled'),
    within('red', 'SourceAlpha', 'line'),
    element('feFlood', { 'flood-color': outline.slice(0, 7), 'flood-opacity': a, result: 'ink' }),
    within('ink', 'line', 'drawn'),
    element('feComposite', { in: 'filled', in2: 'drawn', operator: 'arithmetic', k1: 0, k2: 1, k3: 1, k4: 0 }),
  ];
}

function gradientPicture(fill: PaintedGradient, box: SlideSize, { x, y, width, height }: Rect): string {
  const picture = element(
    'svg',
    { xmlns: 'http://www.w3.org/2000/svg', viewBox: numbers(x, y, width, height), preserveAspectRatio: 'none' },
    gradientDefinition('p', fill, box),
    element('rect', { x, y, width, height, fill: 'url(#p)' }),
  );
  return `data:image/svg+xml,${encodeURIComponent(printMarkup(picture))}`;
}
