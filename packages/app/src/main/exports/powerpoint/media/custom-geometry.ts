/** Outlines that PowerPoint has no name for, as its own path commands. */
import { type PathContour, pathContourSegments, type Point } from '@velmora/core/base/paths/contours';
import { element, type XmlElement } from '../package/elements.ts';

/** Turns a place in the shape into the path's own whole numbers. */
export type ToPathPoint = (point: Point) => Point;

export interface PathSize {
  readonly w: number;
  readonly h: number;
}

export function contoursGeometry(contours: readonly PathContour[], size: PathSize, toPath: ToPathPoint): XmlElement {
  const at = (point: Point) => {
    const { x, y } = toPath(point);
    return element('a:pt', { x: Math.round(x), y: Math.round(y) });
  };
  const commands = contours.flatMap((contour) => {
    const first = contour.points[0];
    if (!first) return [];
    return [
      element('a:moveTo', {}, at(first)),
      ...pathContourSegments(contour).map(({ c1, c2, to, straight }) =>
        straight ? element('a:lnTo', {}, at(to)) : element('a:cubicBezTo', {}, [c1, c2, to].map(at)),
      ),
      ...(contour.closed ? [element('a:close')] : []),
    ];
  });
  return pathGeometry(size, commands);
}

/** A box whose corners are quarters of an ellipse; one whose corners meet is an ellipse itself. */
export function roundedGeometry(
  { width, height }: { readonly width: number; readonly height: number },
  radii: Point,
  emu: (length: number) => number,
): XmlElement {
  const [w, h, wR, hR] = [width, height, radii.x, radii.y].map(emu) as [number, number, number, number];
  const at = (x: number, y: number) => element('a:pt', { x, y });
  const quarter = (stAng: number) => element('a:arcTo', { wR, hR, stAng, swAng: QUARTER });
  return pathGeometry({ w, h }, [
    element('a:moveTo', {}, at(wR, 0)),
    element('a:lnTo', {}, at(w - wR, 0)),
    quarter(3 * QUARTER),
    element('a:lnTo', {}, at(w, h - hR)),
    quarter(0),
    element('a:lnTo', {}, at(wR, h)),
    quarter(QUARTER),
    element('a:lnTo', {}, at(0, hR)),
    quarter(2 * QUARTER),
    element('a:close'),
  ]);
}

/** Of a turn, in the format's units. */
const QUARTER = 90 * 60_000;

/** Words have the whole frame, and stand where their insets leave room. */
function pathGeometry(size: PathSize, commands: readonly XmlElement[]): XmlElement {
  return element(
    'a:custGeom',
    {},
    element('a:avLst'),
    element('a:gdLst'),
    element('a:ahLst'),
    element('a:cxnLst'),
    element('a:rect', { l: 0, t: 0, r: 'r', b: 'b' }),
    element('a:pathLst', {}, element('a:path', { ...size }, commands)),
  );
}

/** @param adjustments by name, as `a:gd` have them */
export function presetGeometry(prst: string, adjustments: Readonly<Record<string, number>> = {}): XmlElement {
  const values = Object.entries(adjustments).map(([name, value]) => element('a:gd', { name, fmla: `val ${value}` }));
  return element('a:prstGeom', { prst }, element('a:avLst', {}, values));
}
