/**
 * Lines whose objects go away. An end that holds on to an object then becomes a place: the one where it met the object,
 * so that the line keeps its form.
 */
import { restingTextView } from '../animation/space/tilted-texts.ts';
import {
  freedLineEndPoint,
  heldAutoSides,
  isAttachedLineEnd,
  isLineEndTarget,
  placedLineEnds,
  type TiltView,
} from '../objects/geometry/line-ends.ts';
import { endsAcrossPlanes } from '../objects/geometry/standing-planes.ts';
import { ObjectHierarchy } from '../objects/hierarchy.ts';
import type { LineObject, ObjectRecord } from '../objects/records/object-record.ts';
import type { AttachedLineEnd, Frame, LineEnd, Point } from '../objects/records/property-values.ts';
import { sceneAtRest, type DrawnScene } from './drawn-scene.ts';

export type LineEndName = 'start' | 'end';
const LINE_END_NAMES: readonly LineEndName[] = ['start', 'end'];

/** Where the line meets its objects, in the form of its record. */
function meetingPoints(
  line: LineObject,
  scene: DrawnScene,
  planeOf: TiltView = () => undefined,
): Partial<Record<LineEndName, Point>> {
  const ends = placedLineEnds(line, scene.targets, planeOf);
  return Object.fromEntries(
    LINE_END_NAMES.flatMap((name) => {
      const point = isAttachedLineEnd(line[name]) && ends[name]?.point;
      return point ? [[name, scene.point(line.id, point)]] : [];
    }),
  );
}

// Freed ends

export type FreedEnds = Partial<Record<LineEndName, Point>>;

export interface EndFreeing {
  /** The objects that lines may go on holding. */
  readonly staying?: { has(id: string): boolean };
  /** Which of the others let go; all unless told. */
  readonly frees?: (line: LineObject, name: LineEndName) => boolean;
  /** Asked for the ends that the scene doesn't show. */
  readonly fallback?: DrawnScene;
  /** The planes of what is tilted. */
  readonly planeOf?: TiltView | undefined;
}

/** The new ends by the id of the line. An end that meets nothing anywhere stays as it is. */
export function freedLineEnds(
  lines: readonly LineObject[],
  scene: DrawnScene,
  { staying = new Set(), frees = () => true, fallback, planeOf }: EndFreeing = {},
): ReadonlyMap<string, FreedEnds> {
  const freed = new Map<string, FreedEnds>();
  for (const line of lines) {
    const leaving = attachedEnds(line).filter(
      ([name, { object }]) => !staying.has(object) && frees(line, name), //
    );
    if (leaving.length === 0) continue;
    const met = {
      ...(fallback && meetingPoints(line, fallback, planeOf)),
      ...meetingPoints(line, scene, planeOf),
    };
    const ends = leaving.flatMap(([name]) => (met[name] ? [[name, freedLineEndPoint(met[name])] as const] : []));
    if (ends.length > 0) freed.set(line.id, Object.fromEntries(ends));
  }
  return freed;
}

function attachedEnds(line: LineObject): (readonly [LineEndName, AttachedLineEnd])[] {
  return LINE_END_NAMES.flatMap((name) => {
    const end = line[name];
    return isAttachedLineEnd(end) ? [[name, end] as const] : [];
  });
}

/**
 * The ends that a change has left without anything to meet. The slide before it is asked for only if there are any.
 *
 * @param size of the slide
 */
export function endsFreedByChange(
  after: readonly ObjectRecord[],
  before: () => readonly ObjectRecord[],
  size: Pick<Frame, 'width' | 'height'>,
): ReadonlyMap<string, FreedEnds> {
  const stranded = strandedEnds(after);
  if (stranded.size === 0) return new Map();

  const objects = before();
  const byId = new Map(objects.map((object) => [object.id, object]));
  const strandedBefore = strandedEnds(objects);
  const lines = after.filter((object): object is LineObject => object.type === 'line' && stranded.has(object.id));
  const frees = (line: LineObject, name: LineEndName): boolean => {
    const [old, end] = [byId.get(line.id), line[name]];
    if (old?.type !== 'line' || !isAttachedLineEnd(end) || !stranded.get(line.id)?.has(name)) return false;
    const held = old[name];
    return isAttachedLineEnd(held) && held.object === end.object && !strandedBefore.get(line.id)?.has(name);
  };
  return freedLineEnds(lines, sceneAtRest(objects), {
    frees,
    fallback: sceneAtRest(after),
    planeOf: restingTextView(objects, size),
  });
}

/** The ends that hold on to nothing, or to something in another plane. */
function strandedEnds(objects: readonly ObjectRecord[]): ReadonlyMap<string, ReadonlySet<LineEndName>> {
  const lines = objects.filter((object): object is LineObject => object.type === 'line');
  const attached = lines.filter((line) => attachedEnds(line).length > 0);
  if (attached.length === 0) return new Map();
  const hierarchy = new ObjectHierarchy(objects);
  return new Map(
    attached.flatMap((line) => {
      const gone = attachedEnds(line).filter(([, { object }]) => !isLineEndTarget(hierarchy.get(object)));
      const ends = new Set([...gone.map(([name]) => name), ...endsAcrossPlanes(hierarchy, line)]);
      return ends.size > 0 ? [[line.id, ends] as const] : [];
    }),
  );
}

// Copies

export interface LineCopying {
  /** How far the copy is from its line, in the form of the line's record. */
  readonly offset: Point;
  /** The copies of objects that are copied together with the line. */
  readonly copiedIds?: ReadonlyMap<string, string>;
}

/** The ends of a line's copy. They hold on to copies, and stand free where the object itself wasn't copied. */
export function copiedLineEnds(
  line: LineObject,
  scene: DrawnScene,
  { offset, copiedIds = new Map() }: LineCopying,
): { readonly start: LineEnd; readonly end: LineEnd } {
  const left = attachedEnds(line).flatMap(([name, { object }]) => (copiedIds.has(object) ? [] : [name]));
  const met = left.length > 0 ? meetingPoints(line, scene) : {};
  const held = heldAutoSides(line, left, scene.targets, () => undefined);

  const copied = (name: LineEndName): LineEnd => {
    const end = line[name];
    const copy = isAttachedLineEnd(end) && copiedIds.get(end.object);
    if (copy) return { object: copy, side: held[name] ?? end.side };
    const point = isAttachedLineEnd(end) ? met[name] : end;
    if (!point) throw new TypeError('A line whose attached end meets no object cannot be copied without it');
    return freedLineEndPoint({ x: point.x + offset.x, y: point.y + offset.y });
  };
  return { start: copied('start'), end: copied('end') };
}
