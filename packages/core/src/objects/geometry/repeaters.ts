/**
 * Repeaters: an object with copies of itself, each moved, turned and scaled further than the one before.
 *
 * Copies are ordinary records of their own. They repeat what the object does, a little later each: so a copy is made of
 * the object as it stood a while ago. A group is repeated with everything in it, also with copies that it holds.
 */
import { MAX_LAYOUT_LENGTH } from '../../base/limits.ts';
import { Carried } from '../../base/caches/carried.ts';
import { appendTo } from '../../base/data/lists.ts';
import {
  finiteNumber,
  LEAST_POSITIVE,
  millionths,
  RADIANS_PER_DEGREE,
  wholeMicroseconds,
} from '../../base/numbers/rounding.ts';
import { frameCenter, frameCorners, turnedPoint } from '../../geometry/plane.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { GroupPose } from '../../scene/types.ts';
import { copyId } from '../derived-ids.ts';
import type { ObjectHierarchy } from '../hierarchy.ts';
import { hasPresentationWords, type WordedObject } from '../object-words.ts';
import type { GroupObject, ObjectRecord } from '../records/object-record.ts';
import type { Frame, LineEnd, Repeater } from '../records/property-values.ts';
import { groupFrame, resolveCanvasObjects } from './canvas-objects.ts';
import { posedByOwnInverse, posedRecord, posedThrough, recordUnderPose } from './group-poses.ts';
import { isAttachedLineEnd } from './line-ends.ts';
import {
  chainedPose,
  composedPose,
  groupTransformPoint,
  IDENTITY_POSE,
  invertedPose,
  type ParentInverseEntry,
  type Pose,
} from './poses.ts';
import { scaledFrame, type DrawnBox } from './scaled-records.ts';

// What can be repeated

const REPEATED_TYPES: readonly string[] = ['path', 'shape', 'icon', 'image', 'group', 'chart'];

function canRepeat(object: WordedObject): boolean {
  return REPEATED_TYPES.includes(object.type) && !(object.type === 'shape' && hasPresentationWords(object));
}

/** Why a repeater can draw no copies of the object; nothing when it can. */
export function repeaterProblem(hierarchy: ObjectHierarchy, id: string): AuthorMessage | undefined {
  const object = hierarchy.get(id);
  if (!object) return { code: 'scene.not-on-slide', values: { id } };
  const { type } = object;
  if (!canRepeat(object)) {
    return type === 'shape'
      ? { code: 'repeater.shape-text', values: { id } }
      : { code: 'repeater.type', values: { id, type } };
  }
  if (type !== 'group') return undefined;
  const members = hierarchy.subtree(id);
  const inside = new Set(members.map((member) => member.id));
  for (const member of members) {
    if (member.type === 'line') {
      const ends = [member.start, member.end].filter(isAttachedLineEnd);
      const away = ends.find((end) => !inside.has(end.object) && hierarchy.get(end.object));
      if (away) return { code: 'repeater.line-outside', values: { id: member.id, target: away.object } };
    } else if (!canRepeat(member)) {
      return { code: 'repeater.member', values: { id: member.id, type: member.type } };
    }
  }
  return undefined;
}

export function repeaterOf(object: ObjectRecord): Repeater | undefined {
  return 'repeater' in object ? object.repeater : undefined;
}

/** The repeater that draws copies of the object. The withheld have to do without, so that their slide has room. */
export function activeRepeater(
  hierarchy: ObjectHierarchy,
  object: ObjectRecord,
  withheld?: ReadonlySet<string>,
): Repeater | undefined {
  const repeater = repeaterOf(object);
  const isActive =
    repeater && repeater.copies > 1 && !withheld?.has(object.id) && !repeaterProblem(hierarchy, object.id);
  return isActive ? repeater : undefined;
}

/** The longest that a copy waits before it does what its object does. */
export function longestCopyDelay({ copies, stagger, staggerRandomness }: Repeater): number {
  return (copies - 1) * stagger + staggerRandomness;
}

// Copies

type PoseEntry = GroupPose & Partial<ParentInverseEntry>;

/** Objects, and the poses that are still to be applied to them, from the innermost outwards. */
export interface StandingObjects {
  readonly records: readonly ObjectRecord[];
  readonly poses: readonly PoseEntry[];
}

export interface RepeatedSlide {
  readonly hierarchy: ObjectHierarchy;
  /** Those that draw copies, by the id of their object. */
  readonly repeaters: ReadonlyMap<string, Repeater>;
  readonly defaultScale?: number | undefined;
  /** How the objects stood so many seconds ago: all of them, or one with everything in it. */
  standing(behind: number, id?: string): StandingObjects;
}

/** The objects with all copies. What poses lie around repeated objects is left to the caller, and reaches the copies. */
export function expandRepeaters(slide: RepeatedSlide): StandingObjects {
  return new Repetition(slide).within(slide.standing(0), undefined, 0);
}

/** One object with everything in it. */
export function standingSubtree(
  { records, poses }: StandingObjects,
  hierarchy: ObjectHierarchy,
  id: string,
): StandingObjects {
  const inside = new Set([id, ...hierarchy.subtree(id).map(idOf)]);
  const isInside = (each: { readonly id: string }) => inside.has(each.id);
  return { records: records.filter(isInside), poses: poses.filter(isInside) };
}

class Repetition {
  readonly #slide: RepeatedSlide;
  /** By the id of a copy, that of the object it goes back to. */
  readonly #sources = new Map<string, string>();

  constructor(slide: RepeatedSlide) {
    this.#slide = slide;
  }

  /** @param around the repeated object that is being copied, whose own repeater isn't asked again */
  within({ records, poses }: StandingObjects, around: string | undefined, behind: number): StandingObjects {
    const repeated = new Map<string, ObjectRecord[]>();
    const rootOf = (id: string) => this.#outermostRepeated(this.#sources.get(id) ?? id, around);
    for (const record of records) {
      const root = rootOf(record.id);
      if (root !== undefined) appendTo(repeated, root, record);
    }
    if (repeated.size === 0) return { records, poses };

    const inner = new Map<string, PoseEntry[]>();
    const outer: PoseEntry[] = [];
    for (const pose of poses) {
      const root = rootOf(pose.id);
      if (root === undefined) outer.push(pose);
      else appendTo(inner, root, pose);
    }
    const done = new Set<string>();
    const result = records.flatMap((record) => {
      const root = rootOf(record.id);
      if (root === undefined) return [record];
      if (done.has(root)) return [];
      done.add(root);
      return this.#withCopies(root, { records: repeated.get(root)!, poses: inner.get(root) ?? [] }, behind);
    });
    return { records: result, poses: this.#reachingCopies(outer, result) };
  }

  #outermostRepeated(id: string, around: string | undefined): string | undefined {
    const { hierarchy, repeaters } = this.#slide;
    if (id === around) return undefined;
    const chain = [id, ...hierarchy.ancestorChain(id).map((group) => group.id)];
    const end = around === undefined ? -1 : chain.indexOf(around);
    return (end < 0 ? chain : chain.slice(0, end)).findLast((each) => repeaters.has(each));
  }

  /** The poses with the copies of their members among these. */
  #reachingCopies(poses: readonly PoseEntry[], records: readonly ObjectRecord[]): readonly PoseEntry[] {
    const copies = records.filter(({ id }) => this.#sources.has(id));
    if (copies.length === 0) return poses;
    return poses.map((pose) => {
      const reached = copies.filter(({ id }) => pose.members.has(this.#sources.get(id)!));
      return reached.length === 0 ? pose : { ...pose, members: new Set([...pose.members, ...reached.map(idOf)]) };
    });
  }

  #withCopies(root: string, standing: StandingObjects, behind: number): readonly ObjectRecord[] {
    const source = this.#source(root, standing, behind);
    const object = source.records.find(({ id }) => id === root);
    const repeater = object && (repeaterOf(object) ?? this.#slide.repeaters.get(root));
    const originals = this.#posed(source.records, source.poses);
    const box = object && placementBox(source.records, object);
    if (!repeater || !box) return originals;

    const step = stepPose(repeater, box);
    const copies: ObjectRecord[][] = [];
    let pose: Pose = IDENTITY_POSE;
    for (let copy = 1; copy < repeater.copies; copy++) {
      pose = composedPose(pose, step);
      if (![pose.x, pose.y, pose.k, pose.angle].every(finiteNumber)) break;
      const { placing, delay, opacity } = scatteredCopy(repeater, copy, pose, box);
      if (!fits(box.frame, placing)) continue;
      const then = delay > 0 ? this.#source(root, this.#slide.standing(behind + delay, root), behind + delay) : source;
      copies.push(this.#copied(then, { root, copy, placing, opacity }));
    }
    return [originals, ...copies].flat();
  }

  /** The object with everything in it, under all poses but its own. */
  #source(root: string, { records, poses }: StandingObjects, behind: number): StandingObjects {
    const isOwn = ({ id }: PoseEntry) => id === root;
    const inside = this.within({ records, poses: poses.filter((pose) => !isOwn(pose)) }, root, behind);
    const own = this.#reachingCopies(poses.filter(isOwn), inside.records);
    return { records: this.#posed(inside.records, inside.poses), poses: own };
  }

  #posed(records: readonly ObjectRecord[], poses: readonly PoseEntry[]): readonly ObjectRecord[] {
    const { defaultScale } = this.#slide;
    return posedThrough(records, poses, (record, pose) =>
      posedByOwnInverse(posedRecord(record, pose, defaultScale), pose),
    );
  }

  #copied({ records, poses }: StandingObjects, copy: CopyPlacing): ObjectRecord[] {
    const { placing } = copy;
    const pose = chainedPose([placing, ...poses.map((own) => poseOfCopy(own, placing))]);
    const inside = new Set(records.map(idOf));
    return records.map((record) => {
      const made = copyOf(record, { ...copy, pose, inside, defaultScale: this.#slide.defaultScale ?? 1 });
      this.#sources.set(made.id, this.#sources.get(record.id) ?? record.id);
      return made;
    });
  }
}

const idOf = ({ id }: ObjectRecord) => id;

// Places

/** The box of what is repeated, along the axes of the object. */
type PlacementBox = Required<Pick<DrawnBox, 'frame' | 'rotation'>>;

function placementBox(records: readonly ObjectRecord[], object: ObjectRecord): PlacementBox | undefined {
  const { rotation = 0 } = object as GroupObject;
  const canvas = resolveCanvasObjects(records);
  const drawn = canvas.find(({ id }) => id === object.id);
  if (drawn?.type === 'group') return { frame: groupFrame(canvas, object.id)!, rotation };
  if (!drawn || !('frame' in drawn)) return undefined;
  const { scale } = drawn as DrawnBox;
  return { frame: scale ? scaledFrame(drawn.frame, scale) : drawn.frame, rotation };
}

/** From one copy to the next. */
function stepPose({ position, rotation, scale, anchorPoint }: Repeater, box: PlacementBox): Pose {
  const { x, y, width, height } = box.frame;
  const anchor = { x: x + anchorPoint.x * width, y: y + anchorPoint.y * height };
  const center = turnedPoint(anchor, box.rotation, frameCenter(box.frame));
  return { center, ...turnedPoint(position, box.rotation), angle: rotation, k: scale };
}

interface CopyPlacing {
  readonly root: string;
  readonly copy: number;
  readonly placing: Pose;
  /** Of the copy beside its object. */
  readonly opacity: number;
}

/** A copy stands where its pose puts it, or by chance somewhere around there. */
function scatteredCopy(repeater: Repeater, copy: number, pose: Pose, { frame, rotation }: PlacementBox) {
  const { seed, positionRandomness, rotationRandomness, scaleRandomness, staggerRandomness } = repeater;
  const chance = (channel: number) => seededFraction(seed, copy, channel);
  const direction = 2 * Math.PI * chance(0) + rotation * RADIANS_PER_DEGREE;
  const distance = positionRandomness * Math.sqrt(chance(1));
  const scattering: Pose = {
    center: groupTransformPoint(pose, frameCenter(frame)),
    x: distance * Math.cos(direction),
    y: distance * Math.sin(direction),
    angle: (2 * chance(2) - 1) * rotationRandomness,
    k: Math.max(0.01, 1 + (2 * chance(3) - 1) * scaleRandomness),
  };
  const isScattered = positionRandomness > 0 || rotationRandomness > 0 || scaleRandomness > 0;
  return {
    placing: isScattered ? composedPose(pose, scattering) : pose,
    delay: wholeMicroseconds(copy * repeater.stagger + chance(4) * staggerRandomness),
    opacity: 1 + ((repeater.endOpacity - 1) * copy) / Math.max(1, repeater.copies - 1),
  };
}

/** From 0 to 1, without 1: the same number for the same seed in every program. */
function seededFraction(seed: number, copy: number, channel: number): number {
  let state = Math.imul(seed + 1, 0x9e3779b1) ^ Math.imul(copy, 0x85ebca6b) ^ Math.imul(channel + 1, 0xc2b2ae35);
  state = Math.imul(state ^ (state >>> 16), 0x7feb352d);
  state = Math.imul(state ^ (state >>> 15), 0x846ca68b);
  return ((state ^ (state >>> 16)) >>> 0) / 2 ** 32;
}

/** Whether the copy has a size that can be drawn, in a place that a slide can have. */
function fits(frame: Frame, pose: Pose): boolean {
  const [least, most] = [Math.min(frame.width, frame.height), Math.max(frame.width, frame.height)];
  if (least * pose.k < LEAST_POSITIVE || most * pose.k > MAX_LAYOUT_LENGTH) return false;
  return frameCorners(frame).every((corner) => {
    const { x, y } = groupTransformPoint(pose, corner);
    return Math.abs(x) <= MAX_LAYOUT_LENGTH && Math.abs(y) <= MAX_LAYOUT_LENGTH;
  });
}

/**
 * What moves the object itself, for its copy: a copy turns about its own middle and flies the same way as the object. A
 * parent inverse belongs to the group around, and carries the copy's place along.
 */
function poseOfCopy(own: PoseEntry, placing: Pose): Pose {
  if (own.inverseOf !== undefined) return composedPose(composedPose(invertedPose(placing), own), placing);
  const { x, y, angle, k } = own;
  return { center: groupTransformPoint(placing, own.center), x, y, angle, k };
}

// Records

interface CopyForm extends CopyPlacing {
  readonly pose: Pose;
  /** The ids of all that is copied together. */
  readonly inside: ReadonlySet<string>;
  readonly defaultScale: number;
}

const madeCopies = new Carried<
  ObjectRecord,
  Map<string, { readonly form: readonly number[]; readonly copy: ObjectRecord }>
>();

/** The very same copy each time, as long as it stands the same. */
function copyOf(record: ObjectRecord, form: CopyForm): ObjectRecord {
  const { root, copy, pose, defaultScale, opacity } = form;
  const id = copyId(record.id, root, copy);
  const { x, y } = groupTransformPoint(pose, IDENTITY_POSE.center);
  const numbers = [x, y, pose.angle, pose.k, defaultScale, record.id === root ? opacity : 1];
  const made = madeCopies.get(record) ?? new Map<string, { form: readonly number[]; copy: ObjectRecord }>();
  madeCopies.set(record, made);
  const last = made.get(id);
  if (last && numbers.every((number, index) => number === last.form[index])) return last.copy;
  const renamed = newCopy(recordUnderPose(record, pose, defaultScale), id, form);
  made.set(id, { form: numbers, copy: renamed });
  return renamed;
}

function newCopy(posed: ObjectRecord, id: string, { root, copy, opacity, inside }: CopyForm): ObjectRecord {
  type Copied = GroupObject & { readonly original?: string };
  const { repeater: _repeater, parentInverse: _inverse, ...record } = posed as Copied;
  const renamed = (other: string) => (inside.has(other) ? copyId(other, root, copy) : other);
  const end = (lineEnd: LineEnd) =>
    isAttachedLineEnd(lineEnd) ? { ...lineEnd, object: renamed(lineEnd.object) } : lineEnd;
  const made = {
    ...record,
    id,
    original: record.original ?? record.id,
    ...(record.parent !== undefined && { parent: renamed(record.parent) }),
    ...(posed.type === 'line' && { start: end(posed.start), end: end(posed.end) }),
    ...(record.id === root && opacity !== 1 && { opacity: millionths((record.opacity ?? 1) * opacity) }),
  };
  return made as ObjectRecord;
}
