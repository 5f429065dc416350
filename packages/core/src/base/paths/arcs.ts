import type { Point } from './contours.ts';

/** A cubic Bézier curve that goes on from where the last one ended. */
export interface CubicStep {
  readonly c1: Point;
  readonly c2: Point;
  readonly to: Point;
}

/** An arc of an ellipse as SVG path data names it: by its ends, and by which of the four arcs between them it is. */
export interface ArcShape {
  readonly radiusX: number;
  readonly radiusY: number;
  /** How far the ellipse is turned, in degrees. */
  readonly rotation: number;
  /** The way round that takes more than half of the ellipse. */
  readonly largeArc: boolean;
  /** The way round on which angles grow: clockwise on the screen. */
  readonly sweep: boolean;
}

/**
 * The arc as curves of at most a quarter turn, which stray from the ellipse by less than 0.03% of its radius.
 *
 * Everything is worked out on the unit circle that the ellipse becomes when it is turned back and evened out. There
 * half the chord between the ends is the sine of half the angle, which stays exact for a short arc of a huge ellipse.
 */
export function arcCubics(from: Point, to: Point, arc: ArcShape): CubicStep[] {
  if (from.x === to.x && from.y === to.y) return [];
  let radiusX = Math.abs(arc.radiusX);
  let radiusY = Math.abs(arc.radiusY);
  if (radiusX === 0 || radiusY === 0) return [{ c1: from, c2: to, to }];

  const turn = (arc.rotation * Math.PI) / 180;
  const cos = Math.cos(turn);
  const sin = Math.sin(turn);
  const halfX = (from.x - to.x) / 2;
  const halfY = (from.y - to.y) / 2;
  let u = (cos * halfX + sin * halfY) / radiusX;
  let v = (cos * halfY - sin * halfX) / radiusY;
  let halfChord = Math.hypot(u, v);
  if (halfChord > 1) {
    // The ellipse is too small to reach both ends, and grows until it just does.
    radiusX *= halfChord;
    radiusY *= halfChord;
    u /= halfChord;
    v /= halfChord;
    halfChord = 1;
  }

  const toCenter = (Math.sqrt(1 - halfChord * halfChord) / halfChord) * (arc.largeArc === arc.sweep ? -1 : 1);
  const center = { u: toCenter * v, v: -toCenter * u };
  const shorter = 2 * Math.asin(halfChord);
  const angle = (arc.largeArc ? 2 * Math.PI - shorter : shorter) * (arc.sweep ? 1 : -1);
  const start = Math.atan2(v - center.v, u - center.u);

  const onEllipse = (origin: Point, u: number, v: number): Point => ({
    x: origin.x + cos * radiusX * u - sin * radiusY * v,
    y: origin.y + sin * radiusX * u + cos * radiusY * v,
  });
  const middle = onEllipse({ x: (from.x + to.x) / 2, y: (from.y + to.y) / 2 }, center.u, center.v);

  const count = Math.ceil(Math.abs(angle) / (Math.PI / 2) - 1e-9) || 1; // at least one, to pass on what isn't finite
  const step = angle / count;
  const handle = (4 / 3) * Math.tan(step / 4);
  const steps: CubicStep[] = [];
  let at = from;
  for (let index = 1; index <= count; index++) {
    const a = start + (index - 1) * step;
    const b = start + index * step;
    const end = index === count ? to : onEllipse(middle, Math.cos(b), Math.sin(b));
    steps.push({
      c1: onEllipse(at, -handle * Math.sin(a), handle * Math.cos(a)),
      c2: onEllipse(end, handle * Math.sin(b), -handle * Math.cos(b)),
      to: end,
    });
    at = end;
  }
  return steps;
}
