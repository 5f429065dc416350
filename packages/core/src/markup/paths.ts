/** Paths: a fill that is cut to the outline, and a stroke that runs along it, half on each side. */
import { colorCss } from '../base/colors/color-css.ts';
import { pathPaint, strokePattern, type PathPaint } from '../geometry/path-paint.ts';
import { grownRegion } from '../geometry/plane.ts';
import type { PathNode } from '../scene/node-types.ts';
import { objectAttributes } from './attributes.ts';
import { fittedPatternPath } from './dashes/dashed-path.ts';
import { pathPattern } from './dashes/outlines.ts';
import { gradientDefinition } from './gradients.ts';
import { blurFilter, objectRoot } from './object-root.ts';
import { boxDeclarations } from './shapes.ts';
import { paintDeclarations, patternEndsOf } from './strokes.ts';
import type { ElementResult, ObjectDrawing } from './types.ts';
import { element, numbers, type MarkupElement } from './write.ts';

/**
 * The geometry is worked out once, and fill and stroke both take their box from that result, so
 * they line up. The fill stands first in the content, so the stroke paints over it.
 */
export function pathElement(node: PathNode, drawing: ObjectDrawing): ElementResult {
  const paint = pathPaint(node.geometry, node.frame, node.trim, node.strokeStyle);
  const fill = pathFill(node, paint);
  const content = [fill, pathStroke(node, paint, drawing)];
  // The stroke reaches past the outline, so the region told to a layer is the box grown by the
  // stroke weight.
  const extent = grownRegion(paint.box, node.strokeWeight);
  const root = objectRoot({ ...objectAttributes(node), class: 'vq-scene-object vq-scene-path' }, node);
  // A layer gets the root function along with the content and puts the element together itself;
  // the node's blur is then not applied here.
  if (drawing.layer) return drawing.layer(root, { declarations: {}, content, extent });
  return {
    element: root(content, { filter: blurFilter(node.blur) ?? 'none' }),
  };
}

/** Closed paths can be grabbed inside, filled or not. */
function pathFill(node: PathNode, { box, outline, fill, closed }: PathPaint): MarkupElement | undefined {
  // An open path still gets its fill when it has a colour or an image.
  if (!closed && node.fill.color === undefined && node.fill.image === undefined) return undefined;
  const { width, height } = node.frame;
  // The paint is placed from the corner of the box, so the frame is shifted against it: a box at x
  // -10 puts the frame at x 10.
  const placement = { box, region: outline, frame: { x: -box.x, y: -box.y, width, height } };
  return element('div', {
    class: 'vq-path-fill',
    style: {
      ...boxDeclarations(box),
      'clip-path': `path(${node.fillRule === 'evenodd' ? 'evenodd,' : ''}'${fill}')`,
      ...paintDeclarations(node, placement),
    },
  });
}

function pathStroke(
  node: PathNode,
  { box, stroke }: PathPaint,
  { context, gradientNames }: ObjectDrawing,
): MarkupElement | undefined {
  const { strokeWeight, strokeStyle, strokeFill, frame } = node;
  // Written as a negation, so that a weight that is NaN draws nothing either.
  if (!stroke || !(strokeWeight > 0)) return undefined;
  // The cast checks nothing: callers must hand over at least one name. The stroke's url and the
  // definition in defs have to use the same one.
  const [name] = gradientNames as readonly [string];
  const paint = {
    fill: 'none',
    stroke: strokeFill ? `url(#${name})` : colorCss(node.stroke),
    'stroke-width': strokeWeight,
    'stroke-linecap': 'round',
    'stroke-linejoin': 'round',
  };
  const outline = pathPattern(strokeWeight, stroke);
  const pattern = strokePattern(strokeStyle);
  // A fitted pattern needs both an outline and a pattern. Otherwise the plain path data is drawn,
  // and a stroke without data leaves no svg at all.
  const line =
    outline && pattern
      ? fittedPatternPath(outline, pattern, paint, patternEndsOf(context.options, node.id))
      : 'data' in stroke && element('path', { d: stroke.data, ...paint, ...drawnStretch(stroke.dash) });
  if (!line) return undefined;
  // The view box has the size of the box, and visible overflow keeps the part of the stroke that
  // lies outside it.
  return element(
    'svg',
    {
      class: 'vq-path-stroke',
      viewBox: numbers(0, 0, box.width, box.height),
      'aria-hidden': 'true',
      style: { ...boxDeclarations(box), overflow: 'visible' },
    },
    strokeFill && element('defs', {}, gradientDefinition(name, strokeFill, frame, { x: -box.x, y: -box.y })),
    line,
  );
}

interface Stretch {
  readonly start: number;
  readonly end: number;
  readonly length: number;
}

/** A trimmed line is drawn whole, as one dash that begins where the trim does. */
function drawnStretch(stretch: Stretch | undefined) {
  if (!stretch) return {};
  const { start, end, length } = stretch;
  // A stretch from 20 to 50 on a line of 100 gives a dash of 30, a gap of 100 and an offset of
  // -20. The gap is as long as the line, so no second dash shows.
  return { 'stroke-dasharray': numbers(end - start, length), 'stroke-dashoffset': -start };
}
