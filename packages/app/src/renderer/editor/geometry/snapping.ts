/**
 * Pulling what is dragged onto guides.
 *
 * The dragged thing has probes: its edges and its middle, or one point. The slide has candidates: places that a probe can
 * be pulled to. Every pairing is a match, and one match for each axis is chosen. The gesture keeps it and hands it back
 * at the next move, so that a guide holds on a little and doesn't give way to one that is hardly nearer.
 */
import { finiteNumber } from '@velmora/core/base/numbers/rounding';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';

export type Axis = 'x' | 'y';

export interface Span {
  readonly start: number;
  readonly end: number;
}

export type GuideKind = 'canvas-center' | 'edge' | 'object' | 'static-guide' | 'spacing';
/** The edge of the moving thing that comes first on the axis, or last; its middle. */
export type SnapFeature = 'leading' | 'center' | 'trailing';

export interface SnapCandidate {
  /** `x`: an upright line at that x. */
  readonly axis: Axis;
  readonly position: number;
  readonly kind: GuideKind;
  /** How far it reaches along the other axis. */
  readonly span?: Span;
  /** A guide that is there again and again, until `end`. */
  readonly repeat?: { readonly step: number; readonly end: number };
  /** Of equal margins: the edge that they are for, the gap that is there, and the one that would be as wide. */
  readonly feature?: SnapFeature;
  readonly references?: readonly ReferenceGap[];
  readonly gaps?: readonly Span[];
}

export interface ReferenceGap {
  readonly axisStart: number;
  readonly axisEnd: number;
  /** Where it is drawn on the other axis. */
  readonly cross: number;
}

export interface SnapProbe {
  readonly position: number;
  readonly feature?: SnapFeature;
  /** How far the moving thing reaches along the other axis. */
  readonly band?: Span;
}

/** Whatever can be chosen among: guides, sizes, angles. */
export interface SnapChoice {
  /** The same from one move to the next. */
  readonly key: string;
  readonly distance: number;
  /** The lower one wins where two are as near. */
  readonly priority: number;
}

export interface SnapMatch extends SnapChoice {
  readonly position: number;
  readonly probe: SnapProbe;
  /** All candidates at that very place. */
  readonly agreeing: readonly SnapCandidate[];
  readonly guide: SnapCandidate;
  /** From the probe to the place. */
  readonly delta: number;
  readonly line: GuideLine;
}

/** Without a span it crosses the whole slide. */
export interface GuideLine {
  readonly position: number;
  readonly span?: Span;
}

/** In units of the slide, at the zoom of the gesture. */
export interface SnapTolerance {
  /** What is farther away doesn't pull. */
  readonly threshold: number;
  /** How much farther a guide holds on to what it has. */
  readonly release: number;
  /** How much nearer another one must be to take over. */
  readonly takeover: number;
}

/** What a gesture snaps to. It is made once, at the press. */
export interface SnapContext {
  /** The box of what moves, as it was at the press. */
  readonly bounds: Frame;
  readonly xCandidates: readonly SnapCandidate[];
  readonly yCandidates: readonly SnapCandidate[];
  readonly tolerance: SnapTolerance;
  /** The other objects, for equal sizes and angles. */
  readonly references?: readonly SnapReference[];
  /** The shortest side that a frame may get. */
  readonly minimumFrame?: number;
}

export interface SnapReference {
  readonly frame: Frame;
  readonly rotation: number;
}

export interface SizeMatch extends SnapChoice {
  readonly size: { readonly dimension: 'width' | 'height'; readonly value: number };
}

/** What was chosen at the move before. */
export interface GuideElection {
  readonly x?: SnapMatch | null;
  readonly y?: SnapMatch | null;
  readonly width?: SizeMatch | null;
  readonly height?: SizeMatch | null;
  /** In degrees. */
  readonly angle?: number | null;
}

/** What the canvas draws of it. */
export interface ChromeGuides {
  readonly x: GuideLine | null;
  readonly y: GuideLine | null;
  readonly marks: readonly GuideMark[];
}

export interface GuideMark {
  readonly kind: 'gap' | 'size' | 'angle' | 'pivot';
  readonly from: Point;
  readonly to: Point;
  readonly value?: number;
}

/** Nearer than this two distances are the same. */
export const SAME_DISTANCE = 0.0001;

const PRIORITIES: Readonly<Record<GuideKind, number>> = {
  'static-guide': 0,
  'canvas-center': 1,
  edge: 2,
  object: 3,
  spacing: 5,
};

// Choosing

export function chooseSnap<Match extends SnapChoice>(
  matches: readonly Match[],
  heldKey: string | null,
  { threshold, release, takeover }: SnapTolerance,
): Match | null {
  const held = heldKey === null ? undefined : matches.find(({ key }) => key === heldKey);
  let best: Match | null = null;
  for (const match of matches) {
    if (match === held || match.distance > threshold) continue;
    if (!best || beats(match, best)) best = match;
  }
  const holds = held !== undefined && held.distance <= threshold + release;
  return holds && (!best || held.distance - best.distance < takeover) ? held : best;
}

function beats(match: SnapChoice, best: SnapChoice): boolean {
  const nearer = best.distance - match.distance;
  return nearer > SAME_DISTANCE || (Math.abs(nearer) <= SAME_DISTANCE && match.priority < best.priority);
}

// Matching

/** @param limit how far off repeating guides are still of interest; they offer more of their lines then */
export function snapMatches(
  axis: Axis,
  probes: readonly SnapProbe[],
  candidates: readonly SnapCandidate[],
  held: SnapMatch | null,
  limit?: number,
): readonly SnapMatch[] {
  return probes.flatMap((probe) => {
    if (!finiteNumber(probe.position)) return [];
    const heldPosition = held && held.probe.feature === probe.feature ? held.guide.position : undefined;
    const near = limit === undefined ? [] : nearPositions(axis, probe, candidates, limit);
    const places = new Map<number, SnapCandidate[]>();
    for (const candidate of candidates) {
      if (!applies(candidate, axis, probe)) continue;
      for (const instance of repeatInstances(candidate, probe.position, heldPosition, limit, near)) {
        const agreeing = places.get(instance.position);
        if (agreeing) agreeing.push(instance);
        else places.set(instance.position, [instance]);
      }
    }
    return Array.from(places, ([position, agreeing]) => newMatch(position, probe, agreeing));
  });
}

function nearPositions(axis: Axis, probe: SnapProbe, candidates: readonly SnapCandidate[], limit: number): number[] {
  return candidates.flatMap((candidate) => {
    const isNear = Math.abs(candidate.position - probe.position) <= limit;
    return candidate.axis === axis && !candidate.repeat && isNear ? [candidate.position] : [];
  });
}

function applies({ axis, position, feature }: SnapCandidate, on: Axis, probe: SnapProbe): boolean {
  return axis === on && finiteNumber(position) && (feature === undefined || feature === probe.feature);
}

function newMatch(position: number, probe: SnapProbe, agreeing: readonly SnapCandidate[]): SnapMatch {
  const guide = agreeing.reduce((best, each) => (PRIORITIES[each.kind] < PRIORITIES[best.kind] ? each : best));
  const delta = position - probe.position;
  return {
    key: `${probe.feature ?? 'point'}:${position}`,
    priority: PRIORITIES[guide.kind],
    distance: Math.abs(delta),
    position,
    probe,
    agreeing,
    guide,
    delta,
    line: guideLine({ position, agreeing }, probe.band),
  };
}

/** From the farthest of the agreeing objects to the moving one. A line of the slide itself crosses it. */
export function guideLine({ position, agreeing }: Pick<SnapMatch, 'position' | 'agreeing'>, band?: Span): GuideLine {
  const spans = agreeing.map(({ span }) => span);
  if (!spans.every((span) => span !== undefined)) return { position };
  const all = band ? [...spans, band] : spans;
  return {
    position,
    span: { start: Math.min(...all.map(({ start }) => start)), end: Math.max(...all.map(({ end }) => end)) },
  };
}

/** The lines of a repeating guide that matter for a probe; any other candidate as it is. */
export function repeatInstances(
  candidate: SnapCandidate,
  probe: number,
  held: number | undefined,
  limit: number | undefined,
  near: readonly number[],
): readonly SnapCandidate[] {
  const { repeat, position, ...rest } = candidate;
  if (!repeat) return [candidate];
  const last = Math.floor((repeat.end - position) / repeat.step);
  const indexOf = (at: number) => (at - position) / repeat.step;
  const placeOf = (index: number) => position + index * repeat.step;
  const within = (index: number) => Math.min(Math.max(index, 0), last);

  const chosen = new Set([within(nearest(indexOf(probe)))]);
  if (finiteNumber(limit)) {
    chosen.add(within(Math.floor(indexOf(probe)))).add(within(Math.ceil(indexOf(probe))));
    for (const at of near) {
      const index = nearest(indexOf(at));
      if (index >= 0 && index <= last && placeOf(index) === at) chosen.add(index);
    }
  }
  if (finiteNumber(held)) {
    const index = within(nearest(indexOf(held)));
    if (placeOf(index) === held) chosen.add(index);
  }
  return Array.from(chosen, (index) => ({ ...rest, position: placeOf(index) }));
}

function nearest(value: number): number {
  return Math.floor(value + 0.5);
}

// Axes

/** The match of a box that stands where it was dragged to. */
export function snapAxis(
  axis: Axis,
  bounds: Frame,
  candidates: readonly SnapCandidate[],
  held: SnapMatch | null | undefined,
  tolerance: SnapTolerance,
): SnapMatch | null {
  return chosenMatch(axis, boundsProbes(axis, bounds), candidates, held, tolerance);
}

export function snapPointAxis(
  axis: Axis,
  position: number,
  candidates: readonly SnapCandidate[],
  held: SnapMatch | null | undefined,
  tolerance: SnapTolerance,
): SnapMatch | null {
  return chosenMatch(axis, [{ position }], candidates, held, tolerance);
}

function chosenMatch(
  axis: Axis,
  probes: readonly SnapProbe[],
  candidates: readonly SnapCandidate[],
  held: SnapMatch | null = null,
  tolerance: SnapTolerance,
): SnapMatch | null {
  return chooseSnap(snapMatches(axis, probes, candidates, held), held?.key ?? null, tolerance);
}

export function boundsProbes(axis: Axis, bounds: Frame): readonly SnapProbe[] {
  const { start, end } = extentOf(bounds, axis);
  const band = extentOf(bounds, axis === 'x' ? 'y' : 'x');
  return [
    { position: start, feature: 'leading', band },
    { position: (start + end) / 2, feature: 'center', band },
    { position: end, feature: 'trailing', band },
  ];
}

export function extentOf({ x, y, width, height }: Frame, axis: Axis): Span {
  return axis === 'x' ? { start: x, end: x + width } : { start: y, end: y + height };
}
