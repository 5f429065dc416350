/**
 * Words along a path: one SVG text that lies over the object's frame. The object keeps its words in straight lines, too,
 * which show only while somebody types in them.
 */
import { pathLine, type PathLine } from '../../../animation/text-motion/path-line.ts';
import { pieceMotions } from '../../../animation/text-motion/text-pieces.ts';
import type { PathContour } from '../../../base/paths/contours.ts';
import { writePathData } from '../../../base/paths/write-path-data.ts';
import { holdsRightToLeftLetters } from '../../../base/text/writing-direction.ts';
import { pathContourLength } from '../../../geometry/path-lengths.ts';
import { pathContoursOnFrame } from '../../../geometry/path-paint.ts';
import { lineSide, pathLineHeld } from '../../../objects/paint/path-hold.ts';
import type { PaintedTextStyle, TextNode, TextPath } from '../../../scene/node-types.ts';
import type { SlideSize } from '../../../themes/records.ts';
import { pathGeometryContours } from '../../../values/path-data.ts';
import { gradientDefinition } from '../../gradients.ts';
import { blurFilter, idSeed } from '../../object-root.ts';
import type { NodeContext, PaintContext } from '../../types.ts';
import { LAID_LINE_ATTRIBUTE, PATH_COPY_CLASS, renderedName } from '../../vocabulary.ts';
import { element, numbers, svgNumber, type Declarations, type MarkupElement } from '../../write.ts';
import { letterOutline } from '../style.ts';
import { lineAtMoment } from './moving-line.ts';
import type { PathTextLayout } from './path-words.ts';

/** Nothing for a path without an outline. A shadow around the text blurs the line with everything else. */
export function textPathLine(
  node: TextNode & { readonly textPath: TextPath },
  { locale }: NodeContext,
  { scope, print }: PaintContext,
): MarkupElement | undefined {
  const { textPath, frame, marks, content, fields, unknownRoles, blur } = node;
  const { width, height } = frame;
  const [contour] = pathContoursOnFrame(pathGeometryContours(textPath.geometry), { ...frame, x: 0, y: 0 });
  const data = contour && pathData(contour);
  if (!data) return undefined;

  const line = pathLine(content, {
    ...(fields && { fields }),
    cases: { text: node.style.case, marks },
    locale,
    motions: pieceMotions(node),
  });
  const style = styleOfLine(node.style, line);
  const seed = idSeed(scope, node.id);
  const path = renderedName('text-path', `${seed}\0${data}`);
  const percent = startPercent(textPath, style, contour.closed);
  const gradient = renderedName('gradient', `${seed}\0line`);
  const layout: PathTextLayout = {
    line,
    style,
    unknownRoles,
    path,
    start: `${svgNumber(percent)}%`,
    held: (percent / 100) * pathContourLength(contour) * (contour.closed ? LAPS : 1),
    way: contour,
    laidKey: line.motions && laidKeyOf(line, style),
    paint: { fill: style.fill ? `url(#${gradient})` : 'currentColor', ...strokeOf(style) },
  };
  return element(
    'svg',
    {
      class: 'vq-path-text-line',
      viewBox: numbers(0, 0, width, height),
      width,
      height,
      [LAID_LINE_ATTRIBUTE]: layout.laidKey,
      style: { filter: style.dropShadow ? undefined : blurFilter(blur) },
    },
    element(
      'defs',
      {},
      element('path', { id: path, d: data }),
      style.fill && gradientDefinition(gradient, style.fill, frame),
    ),
    ...lineAtMoment(layout),
    print ? straightWords(line, frame) : undefined,
  );
}

/** As in straight lines, "(Hello), world!" keeps its order in a text that runs from the right. It stays on its side. */
function styleOfLine(style: PaintedTextStyle, { spans }: PathLine): PaintedTextStyle {
  if (style.direction !== 'rtl' || spans.some(({ text }) => holdsRightToLeftLetters(text))) return style;
  return { ...style, align: lineSide(style), direction: 'ltr' };
}

/**
 * Readers of a PDF see letters that stand askew as so many words. So the line lies there once more, straight and too
 * faint to see, for whoever looks for its words or copies them.
 */
function straightWords({ spans }: PathLine, { width, height }: SlideSize): MarkupElement {
  const place = { x: width / 2, y: height / 2, 'text-anchor': 'middle', 'aria-hidden': 'true' } as const;
  return element('text', { class: PATH_COPY_CLASS, ...place }, spans.map(({ text }) => text).join(''));
}

/** Letters that join, and lines that run from the right, aren't cut into pieces: the whole line holds each of them. */
const JOINING = /[\p{Script=Arabic}\p{Script=Syriac}\p{Script=Mongolian}\p{Script=Nko}]/u;

function laidKeyOf({ spans }: PathLine, style: PaintedTextStyle): string | undefined {
  if (style.direction === 'rtl' || spans.some(({ text }) => JOINING.test(text))) return undefined;
  const letters = spans.map(({ text, marks, weight, upright }) => [text, marks, weight, upright]);
  return renderedName('text-path', JSON.stringify([letters, style]));
}

/** The words can begin anywhere on a closed path and run past its end, so it is gone round three times. */
const LAPS = 3;

function pathData(contour: PathContour): string {
  const data = writePathData([contour], { precision: 3 });
  return contour.closed ? Array<string>(LAPS).fill(data).join(' ') : data;
}

/** The side that the line is aligned to lies at that end of the path, and the offset moves it on. */
function startPercent({ offset }: TextPath, style: PaintedTextStyle, isClosed: boolean): number {
  const percent = pathLineHeld(lineSide(style), offset);
  return isClosed ? (100 + percent) / LAPS : percent;
}

function strokeOf(style: PaintedTextStyle): Declarations {
  const outline = letterOutline(style);
  return outline ? { stroke: outline.color, 'stroke-width': outline.width, 'paint-order': outline.order } : {};
}
