/** Words on a path as SVG text, with the marks that they have. */
import type { PathLine, PathSpan } from '../../../animation/text-motion/path-line.ts';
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
  readonly paint: Declarations;
}

/** A text on the path. `declarations` are those of the whole line. */
export function pathWords(
  { path, start, style, paint }: PathTextLayout,
  words: readonly Markup[],
  { hidden, ...declarations }: Declarations & { readonly hidden?: true } = {},
): MarkupElement {
  const { direction } = style;
  const side = lineSide(style);
  const anchor = side === 'center' ? 'middle' : (side === 'right') !== (direction === 'rtl') ? 'end' : 'start';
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
