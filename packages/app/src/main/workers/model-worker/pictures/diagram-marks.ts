/**
 * A diagram as a flat list of what it draws, from the bottom up: outlines in the coordinates of the picture, with the
 * colours that the diagram library gave them. Whatever else it wrote, such as links, pictures and scripts, is left out.
 */
import type { PathContour, Point, Rect } from '@velmora/core/base/paths/contours';
import { pathContoursBounds } from '@velmora/core/base/paths/contours';
import { frameCenter } from '@velmora/core/geometry/plane';
import { mappedContours } from '@velmora/core/geometry/path-paint';
import { parsePathData } from '@velmora/core/values/path-data';
import type { Element } from '@xmldom/xmldom';
import type { LabelFonts } from './label-fonts.ts';
import { LABEL_FORMULA } from './label-formulas.ts';
import { outlinedText } from './label-outlines.ts';
import { inherited, isElement } from './svg-tree.ts';

/** A colour as the library wrote it, and its name in the library's theme where it has one. */
export interface WrittenPaint {
  /**
   * Set when the value came by way of one of the library's theme variables; variablesOf in
   * diagram.ts takes it from the `--mermaid-` prefix. A colour written straight into an attribute
   * has none.
   */
  readonly name?: string | undefined;
  readonly value: string;
}

export interface DiagramMark {
  readonly contours: readonly PathContour[];
  /** Around its outline. */
  readonly bounds: Rect;
  /**
   * Undefined when the area isn't painted. markOf keeps no mark that lacks both this and a stroke.
   */
  readonly fill: WrittenPaint | undefined;
  /**
   * Already multiplied by the opacity of the element and of those around it, so nobody has to look
   * up the tree again.
   */
  readonly fillOpacity: number;
  readonly stroke: WrittenPaint | undefined;
  readonly strokeOpacity: number;
  /** As attributes. */
  readonly line: Readonly<Record<string, string>>;
  /**
   * In the coordinates of the picture, with the scale of the transforms applied.
   */
  readonly lineWidth: number;
  /** Of words: where the middle of their line lies. */
  readonly middle?: Point;
}

export interface MarkSources {
  readonly fonts: LabelFonts;
  /** What the variables of the drawing stand for. */
  readonly variables: ReadonlyMap<string, WrittenPaint>;
}

/** Takes points from the element's own coordinates to those of the picture. */
type Matrix = readonly [a: number, b: number, c: number, d: number, e: number, f: number];

const IDENTITY: Matrix = [1, 0, 0, 1, 0, 0];

/**
 * What an element hands down to its children besides its matrix.
 */
interface Around {
  readonly opacity: number;
  readonly isFormula: boolean;
}

/**
 * Walks the tree depth first and pushes marks in document order, which is the order of painting in
 * SVG. The layers take their stacking from the positions in this list, so it must not be sorted or
 * grouped.
 */
export function diagramMarks(svg: Element, sources: MarkSources): readonly DiagramMark[] {
  const marks: DiagramMark[] = [];
  const size = lengthOf(inherited(svg, 'font-size'), sources) || 16;
  const visit = (element: Element, matrix: Matrix, { opacity, isFormula }: Around): void => {
    if (element.localName === 'defs' || element.localName === 'title' || element.localName === 'desc') return;
    const own = multiplied(matrix, matrixOf(element.getAttribute('transform')));
    // Opacity has to be multiplied on the way down: 0.5 in a group of 0.5 is seen at 0.25.
    const seen = opacity * numberOf(element, 'opacity', 1);
    const place = { matrix: own, opacity: seen };
    if (element.localName === 'text') {
      // The sizes must be written out first, since the text is set by numbers. `size` is that of
      // the root, or 16 where it has none that can be read.
      for (const { middle, runs } of outlinedText(resolvedSizes(element, sources), sources.fonts, size)) {
        for (const run of runs) {
          marks.push(...markOf(run.element, run.contours, { ...place, middle: moved(own, middle) }, sources));
        }
      }
      // The runs stand for all that the text holds, so its children aren't visited.
      return;
    }
    // Groups have no contours and leave no mark, but their children are still visited below.
    const contours = shapeContours(element);
    // Shapes of a formula get a middle like words do, so the layers write them as letters, in inks
    // that suit the ground there, and not as areas that could hide something.
    const middle = isFormula && contours.length > 0 ? moved(own, frameCenter(pathContoursBounds(contours))) : undefined;
    marks.push(...markOf(element, contours, { ...place, ...(middle && { middle }) }, sources));
    // Takes effect from the children on; the element that bears the class isn't itself treated as
    // a letter.
    const isOfFormula = isFormula || element.getAttribute('class') === LABEL_FORMULA;
    for (const child of Array.from(element.childNodes)) {
      if (isElement(child)) visit(child, own, { opacity: seen, isFormula: isOfFormula });
    }
  };
  visit(svg, IDENTITY, { opacity: 1, isFormula: false });
  return marks;
}

interface Place {
  readonly matrix: Matrix;
  readonly opacity: number;
  readonly middle?: Point;
}

/** Nothing for what can't be seen. */
function markOf(
  element: Element,
  own: readonly PathContour[],
  { matrix, opacity, middle }: Place,
  sources: MarkSources,
): readonly DiagramMark[] {
  // A line encloses no area. Without this it would get the black fill that SVG gives by default.
  const fill = element.localName === 'line' ? null : paintOf(element, 'fill', sources);
  const stroke = paintOf(element, 'stroke', sources);
  // The root of the determinant is the mean scale of both axes: under scale(2, 8) it is √16 = 4,
  // so a width of 3 becomes 12. Turning and mirroring leave it as it is.
  const scale = Math.sqrt(Math.abs(matrix[0] * matrix[3] - matrix[1] * matrix[2]));
  const lineWidth = (lengthOf(inherited(element, 'stroke-width'), sources) || 1) * scale;
  if (own.length === 0 || (!fill && !stroke)) return [];
  const contours = mappedContours(own, (point) => moved(matrix, point));
  const line = Object.fromEntries(
    ['stroke-linecap', 'stroke-linejoin', 'stroke-dasharray'].flatMap((name) => {
      // drawnPart writes these values between quotes as they stand, so one with a quote or an
      // angle bracket is dropped here.
      const value = inherited(element, name);
      return value && value !== 'none' && /^[\w\s.,-]+$/.test(value) ? [[name, value]] : [];
    }),
  );
  return [
    {
      contours,
      bounds: pathContoursBounds(contours),
      fill: fill ?? undefined,
      fillOpacity: opacity * Number(inherited(element, 'fill-opacity') ?? 1),
      stroke: stroke ?? undefined,
      strokeOpacity: opacity * Number(inherited(element, 'stroke-opacity') ?? 1),
      line,
      lineWidth,
      ...(middle && { middle }),
    },
  ];
}

// Paints and lengths

const VARIABLE = /^var\((--[\w-]+)\)$/;

/**
 * Null means not painted. Without a value SVG fills in black and draws no stroke, hence the two
 * defaults. A variable that isn't known keeps its `var(…)` text as the value.
 */
function paintOf(element: Element, name: 'fill' | 'stroke', { variables }: MarkSources): WrittenPaint | null {
  const value = inherited(element, name) ?? (name === 'fill' ? '#000000' : 'none');
  if (value === 'none' || value === 'transparent') return null;
  const variable = VARIABLE.exec(value)?.[1];
  return variable === undefined ? { value } : (variables.get(variable) ?? { value });
}

/**
 * Units are dropped, so "16px" gives 16. Text that is missing or has no number gives NaN, which
 * callers replace by `||`.
 */
function lengthOf(text: string | null, { variables }: MarkSources): number {
  const variable = text && VARIABLE.exec(text)?.[1];
  return Number.parseFloat((variable ? variables.get(variable)?.value : text) ?? '');
}

/** Sizes that the theme names are written out: letters are set by numbers. */
function resolvedSizes(text: Element, sources: MarkSources): Element {
  // Changes the tree in place, for the text and its direct children.
  for (const each of [text, ...Array.from(text.childNodes).filter(isElement)]) {
    if (VARIABLE.test(each.getAttribute('font-size') ?? '')) {
      each.setAttribute('font-size', `${lengthOf(each.getAttribute('font-size'), sources) || 16}`);
    }
  }
  return text;
}

/**
 * A plain "0" needs its own check because zero is falsy: opacity="0" must give 0 and not the 1
 * that stands for a missing attribute.
 */
const numberOf = (element: Element, name: string, otherwise = 0): number =>
  Number.parseFloat(element.getAttribute(name) ?? '') || (element.getAttribute(name) === '0' ? 0 : otherwise);

// Shapes

function shapeContours(element: Element): readonly PathContour[] {
  const data = SHAPES[element.localName ?? '']?.((name) => numberOf(element, name), element);
  return data ? parsePathData(data).contours : [];
}

/**
 * Gives path data, or null where there is nothing to draw.
 */
type ShapeData = (number: (name: string) => number, element: Element) => string | null;

const SHAPES: Readonly<Record<string, ShapeData>> = {
  path: (_, element) => element.getAttribute('d'),
  line: (of) => `M${of('x1')} ${of('y1')} L${of('x2')} ${of('y2')}`,
  // Pairs that follow the first one after an M are read as lines, so the list of points serves as
  // path data as it is.
  polygon: (_, element) => (element.getAttribute('points') ? `M${element.getAttribute('points')}Z` : null),
  polyline: (_, element) => (element.getAttribute('points') ? `M${element.getAttribute('points')}` : null),
  circle: (of) => ellipse(of('cx'), of('cy'), of('r'), of('r')),
  ellipse: (of) => ellipse(of('cx'), of('cy'), of('rx'), of('ry')),
  rect: (of, element) => {
    const [x, y, width, height] = [of('x'), of('y'), of('width'), of('height')];
    if (!(width > 0 && height > 0)) return null;
    // A radius that isn't given follows the other one, and neither exceeds half its side. A box of
    // 100 by 20 with rx 30 gets rx 30 and ry 10, which leaves 40 straight across and 0 upright.
    const rx = Math.min(width / 2, element.hasAttribute('rx') ? of('rx') : of('ry'));
    const ry = Math.min(height / 2, element.hasAttribute('ry') ? of('ry') : rx);
    if (!(rx > 0 && ry > 0)) return `M${x} ${y}h${width}v${height}h${-width}Z`;
    const corner = (across: number, down: number) => `a${rx} ${ry} 0 0 1 ${across} ${down}`;
    const [straight, upright] = [width - 2 * rx, height - 2 * ry];
    // Clockwise from the end of the upper left corner.
    return (
      `M${x + rx} ${y}h${straight}${corner(rx, ry)}v${upright}${corner(-rx, ry)}` +
      `h${-straight}${corner(-rx, -ry)}v${-upright}${corner(rx, -ry)}Z`
    );
  },
};

/**
 * Two half arcs, since an arc that ends where it starts draws nothing. With x 50 and rx 10 it runs
 * from 40 to 60 and back.
 */
function ellipse(x: number, y: number, rx: number, ry: number): string | null {
  if (!(rx > 0 && ry > 0)) return null;
  const half = (across: number) => `a${rx} ${ry} 0 0 1 ${across} 0`;
  return `M${x - rx} ${y}${half(2 * rx)}${half(-2 * rx)}Z`;
}

// Transforms

function moved([a, b, c, d, e, f]: Matrix, { x, y }: Point): Point {
  return { x: a * x + c * y + e, y: b * x + d * y + f };
}

/**
 * The right one acts first, so a parent's matrix goes on the left. translate(10, 0) times scale(2)
 * takes x = 3 to 16; the other way round it would be 26.
 */
function multiplied([a, b, c, d, e, f]: Matrix, [g, h, i, j, k, l]: Matrix): Matrix {
  return [a * g + c * h, b * g + d * h, a * i + c * j, b * i + d * j, a * k + c * l + e, b * k + d * l + f];
}

/**
 * Steps are multiplied in the order they are written, so the last acts first on a point. Names
 * that TRANSFORMS lacks are passed over, and no text gives the identity.
 */
function matrixOf(text: string | null): Matrix {
  let matrix = IDENTITY;
  for (const [, name, given] of (text ?? '').matchAll(/(\w+)\(([^)]*)\)/g)) {
    const numbers = given!
      .trim()
      .split(/[\s,]+/)
      .map(Number);
    for (const step of TRANSFORMS[name!]?.(numbers) ?? []) matrix = multiplied(matrix, step);
  }
  return matrix;
}

const TRANSFORMS: Readonly<Record<string, (numbers: readonly number[]) => readonly Matrix[]>> = {
  // Needs all six numbers; unlike the others it has no defaults.
  matrix: (numbers) => [numbers as unknown as Matrix],
  translate: ([x = 0, y = 0]) => [[1, 0, 0, 1, x, y]],
  scale: ([x = 1, y = x]) => [[x, 0, 0, y, 0, 0]],
  // Moves the centre to the origin, turns, and moves back, read from the last matrix to the first.
  // rotate(90 10 0) takes (10, 5) to (0, 5), then (-5, 0), then (5, 0).
  rotate: ([degrees = 0, x = 0, y = 0]) => {
    const angle = (degrees * Math.PI) / 180;
    const [sine, cosine] = [Math.sin(angle), Math.cos(angle)];
    return [
      [1, 0, 0, 1, x, y],
      [cosine, sine, -sine, cosine, 0, 0],
      [1, 0, 0, 1, -x, -y],
    ];
  },
};
