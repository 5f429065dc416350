/** Words on a path as SVG text, with the marks that they have. */
import type { PathLine, PathSpan } from '../../../animation/text-motion/path-line.ts';
import type { PathContour } from '../../../base/paths/contours.ts';
import { lineSide } from '../../../objects/paint/path-hold.ts';
import type { PaintedTextStyle } from '../../../scene/node-types.ts';
import { markNesting, nestingRank, type MarkNesting } from '../../../words/rich-text/marks.ts';
import { PATH_SLANT_CLASS } from '../../vocabulary.ts';
import { classes, element, type Declarations, type Markup, type MarkupElement } from '../../write.ts';
import { wordColorCss } from '../inline-runs.ts';

export interface PathTextLayout {
  readonly line: PathLine;
  readonly style: PaintedTextStyle;
  readonly unknownRoles: readonly string[] | undefined;
  /** The id of the path. */
  readonly path: string;
  /** Where on the path the line is held. */
  readonly start: string;
  /** The same as a length. */
  readonly held: number;
  /** The path once round. */
  readonly way: PathContour;
  /** By which the page tells where the letters lie; absent where no piece could be drawn alone. */
  readonly laidKey?: string | undefined;
  readonly paint: Declarations;
}

/** A text on the path. `declarations` are those of the whole line. */
export function pathWords(
  { path, start, style, paint }: PathTextLayout,
  words: readonly Markup[],
  {
    hidden,
    anchor = pathAnchor(style),
    ...declarations
  }: Declarations & { readonly hidden?: true; readonly anchor?: PathAnchor } = {},
): MarkupElement {
  const { direction } = style;
  return element(
    'text',
    {
      class: classes('vq-path-text-words', style.fill ? 'is-filled' : undefined),
      'text-anchor': anchor,
      'aria-hidden': hidden && 'true',
      style: { direction, ...paint, ...declarations },
    },
    element('textPath', { href: `#${path}`, startOffset: start }, ...words),
  );
}

type PathAnchor = 'start' | 'middle' | 'end';

/** The part of the line that lies where it is held. */
export function pathAnchor(style: PaintedTextStyle): PathAnchor {
  const side = lineSide(style);
  if (side === 'center') return 'middle';
  return (side === 'right') !== (style.direction === 'rtl') ? 'end' : 'start';
}

/** The words of a span with an element for each of its marks. Letters in a gradient have no other colour. */
export function pathSpanMarkup({ style, unknownRoles }: PathTextLayout, span: PathSpan, text = span.text): Markup {
  const { marks, color, weight, upright } = span;
  const looks: [MarkNesting, MarkupElement][] = marks.map((mark) => [
    markNesting(mark),
    element('tspan', { class: `vq-path-${mark}` }),
  ]);
  if (color !== undefined && !style.fill) {
    const fill = wordColorCss(color, unknownRoles);
    looks.push(['color', element('tspan', { class: 'vq-path-color', style: { fill } })]);
  }
  if (upright) looks.push(['slant', element('tspan', { class: PATH_SLANT_CLASS })]);
  if (weight !== undefined) {
    looks.push(['weight', element('tspan', { class: 'vq-path-weight', style: { '--vq-word-weight': weight } })]);
  }
  return looks
    .toSorted(([a], [b]) => nestingRank(a) - nestingRank(b))
    .reduceRight<Markup>((inner, [, wrapper]) => ({ ...wrapper, children: [inner] }), text);
}
