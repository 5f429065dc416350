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

/** Words have the whole frame, and stand where their insets leave room. */
export function pathGeometry(size: PathSize, commands: readonly XmlElement[]): XmlElement {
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
