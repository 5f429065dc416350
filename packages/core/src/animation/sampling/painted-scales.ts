/**
 * Which groups move as pictures, and how large they are painted for it.
 *
 * A group that is moved, turned or scaled needn't be painted again for each frame: it is painted once, sharp enough for
 * its largest size, and then carried. That holds only while nothing in it depends on where it stands, and ends when its
 * last motion is over.
 */
import { Memo } from '../../base/caches/carried.ts';
import { finiteNumber, largest, smallest, upToMicrosecond } from '../../base/numbers/rounding.ts';
import { PASS_THROUGH } from '../../objects/catalogue/common.ts';
import { tilts } from '../../objects/catalogue/spatial-values.ts';
import { isAttachedLineEnd } from '../../objects/geometry/line-ends.ts';
import { isClipSource } from '../../objects/geometry/masks.ts';
import { parentInverseOf } from '../../objects/geometry/poses.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { PlayedCurve } from '../records.ts';
import { presentationClickStillSeconds, presentationStepWaitLoopCurves } from '../steps/waiting-loops.ts';
import { curveSampledValues } from '../values/curve-sampling.ts';
import { clearedValue, effectiveValue } from '../values/object-values.ts';
import { NO_CARRIED_SCALES, type CarriedScales } from './group-poses.ts';
import type { PlayedMoment, PlayedSlide } from './played-slide.ts';

interface ScalableGroups {
  /** The largest scale of each group. */
  readonly scales: CarriedScales;
  readonly settles: ReadonlyMap<string, SettlingGroup>;
}

interface SettlingGroup {
  /** The index of the last click that moves the group, or a carried group in it; -1 when none does. */
  readonly last: number;
  readonly posed: ReadonlySet<string>;
}

const POSING: ReadonlySet<string> = new Set(['translation.x', 'translation.y', 'rotation', 'scale']);

const scalable = new Memo<PlayedSlide, ScalableGroups>();

/** The groups that are carried at the moment, with their largest scales. A group at rest is painted as it is. */
export function carriedGroupScales(
  objects: readonly ObjectRecord[],
  played: PlayedSlide,
  moment: PlayedMoment,
): CarriedScales {
  const { scales, settles } = scalable.get(played, scalableGroups, objects);
  if (scales.size === 0) return NO_CARRIED_SCALES;

  const { click, step, time, settled } = moment;
  const stillFrom = step ? upToMicrosecond(presentationClickStillSeconds(step, played.copyDelays)) : 0;
  const isStill = settled || time >= stillFrom;
  const looping = step && isStill && !settled ? presentationStepWaitLoopCurves(step, played.copyDelays) : [];
  const rests = ({ last, posed }: SettlingGroup) =>
    last < click || (last === click && isStill && !looping.some((curve) => poses(curve, posed)));
  const moving = [...scales].filter(([id]) => !rests(settles.get(id)!));
  return moving.length === 0 ? NO_CARRIED_SCALES : new Map(moving);
}

function poses({ target }: PlayedCurve, ids: ReadonlySet<string>): boolean {
  return ids.has(target.objectId) && POSING.has(target.parameter);
}

function scalableGroups(played: PlayedSlide, objects: readonly ObjectRecord[]): ScalableGroups {
  const isPosed = ({ type, id }: ObjectRecord) =>
    type === 'group' && (played.parts.get(id)?.clicks ?? []).some(({ curves }) => curves.some(isMoving));
  const animated = objects.filter(isPosed);
  if (animated.length === 0) return { scales: NO_CARRIED_SCALES, settles: new Map() };

  const hierarchy = new ObjectHierarchy(objects);
  const posedIds = new Set(animated.map(({ id }) => id));
  const canBeCarried = carriedTest(objects, hierarchy, played);
  const scales = new Map<string, number>();
  const depth = ({ id }: ObjectRecord) => hierarchy.ancestorChain(id).length;
  for (const group of animated.toSorted((a, b) => depth(a) - depth(b))) {
    const around = hierarchy.ancestorChain(group.id).filter(({ id }) => posedIds.has(id));
    if (around.every(({ id }) => scales.has(id)) && canBeCarried(group)) {
      scales.set(group.id, largestScale(group, played));
    }
  }
  const settles = new Map(
    Array.from(scales.keys(), (id) => {
      const posed = new Set(hierarchy.subtree(id).flatMap((member) => (scales.has(member.id) ? [member.id] : [])));
      const clicks = Array.from(posed).flatMap((each) => played.parts.get(each)!.clicks);
      const moving = clicks.filter(({ curves }) => curves.some(isMoving)).map(({ click }) => click);
      return [id, { posed, last: largest(moving, -1) }] as const;
    }),
  );
  return { scales, settles };
}

/** However far an easing swings over. */
function largestScale(group: ObjectRecord, { parts }: PlayedSlide): number {
  const numberOf = (value: unknown) => (finiteNumber(value) ? value : 1);
  const part = parts.get(group.id);
  // The least and the greatest that it reaches, and the least above 0: a zoom starts from any of them.
  let extent = [numberOf(effectiveValue(group, 'scale'))];
  const widen = (values: readonly unknown[]) => {
    const all = [...extent, ...values.map(numberOf)];
    const positive = all.filter((value) => value > 0);
    extent = [smallest(all), largest(all), ...(positive.length > 0 ? [smallest(positive)] : [])];
  };
  for (const { target, value } of part?.initial ?? []) if (target.parameter === 'scale') widen([value]);
  for (const { curves } of part?.clicks ?? []) {
    for (const curve of curves) {
      if (curve.target.parameter !== 'scale') continue;
      const resetValue = clearedValue(group, 'scale');
      widen(curveSampledValues(curve, extent, { objectType: group.type, resetValue }));
    }
  }
  return largest(extent.map(Math.abs));
}

/** A curve that only sets a value as its step begins moves nothing. */
function isMoving({ target, keyframes, loop, from = 0 }: PlayedCurve): boolean {
  return POSING.has(target.parameter) && (loop !== undefined || keyframes.some(({ time }) => time > from));
}

/** What may change on members of a group that is carried: nothing that is laid out or painted by its place. */
const CARRIED_CHANGES: ReadonlySet<string> = new Set([
  ...POSING,
  'visible',
  'opacity',
  'frame.x',
  'frame.y',
  'scale.x',
  'scale.y',
  'color',
  'fill',
  'stroke',
  'trim.start',
  'trim.end',
]);

function carriedTest(
  objects: readonly ObjectRecord[],
  hierarchy: ObjectHierarchy,
  { parts }: PlayedSlide,
): (group: ObjectRecord) => boolean {
  const curvesOf = (id: string) => (parts.get(id)?.clicks ?? []).flatMap(({ curves }) => curves);
  const changes = (id: string, allowed: ReadonlySet<string>) =>
    [...(parts.get(id)?.initial ?? []), ...curvesOf(id)].some(({ target }) => !allowed.has(target.parameter));
  const turns = ({ id }: ObjectRecord) => curvesOf(id).some(({ target }) => target.parameter === 'rotation');
  const masked = new Set(objects.flatMap((object) => (isClipSource(object) ? [parentOf(object)] : [])));
  const stands = (object: ObjectRecord) => {
    const { blendMode, wipe, tilt, repeater, model } = object as unknown as Readonly<Record<string, unknown>>;
    const isBlended = blendMode !== undefined && blendMode !== 'normal' && blendMode !== PASS_THROUGH;
    return !isBlended && !wipe && !repeater && !model && !tilts(tilt as { x: number; y: number } | undefined);
  };

  return (group) => {
    const ancestors = hierarchy.ancestorChain(group.id);
    const members = hierarchy.subtree(group.id);
    const inside = new Set(members.map(({ id }) => id));
    if (ancestors.some((each) => masked.has(each.id) || !stands(each) || changes(each.id, CARRIED_CHANGES))) {
      return false;
    }
    const isTurned = [group, ...ancestors].some((each) => turns(each) || parentInverseOf(each)?.rotation);
    return members.every((member) => {
      if (!stands(member) || changes(member.id, CARRIED_CHANGES)) return false;
      if (member.type !== 'line') return true;
      const reaches = [member.start, member.end].map((end) => !isAttachedLineEnd(end) || inside.has(end.object));
      const isAngled = member.connection === 'elbow' && isTurned;
      return !member.blur && !member.dropShadow && !reaches.includes(false) && !isAngled;
    });
  };
}

function parentOf(object: ObjectRecord): string | undefined {
  return 'parent' in object ? object.parent : undefined;
}
