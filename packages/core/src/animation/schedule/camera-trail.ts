/**
 * A camera that follows something on a spring. It arrives later than what it follows: after a click that moves this, the
 * show waits until the camera has come to rest.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import { largest, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import { hasSpaceParent, isSpaceParentType } from '../../objects/parents.ts';
import type { ObjectOf, ObjectRecord } from '../../objects/records/object-record.ts';
import type { PositionConstraint } from '../../objects/records/property-values.ts';
import type { PlayedStep, PresentationAnimation, TimingInput, Waits } from '../records.ts';
import { effectivePresentationStepDuration } from '../steps/clicks.ts';
import type { CopyDelays } from '../steps/step-reach.ts';
import { presentationClickStillSeconds, presentationStepWaitLoopCurves } from '../steps/waiting-loops.ts';

export type SpringConstraint = PositionConstraint & { readonly spring: NonNullable<PositionConstraint['spring']> };

type TrailInput = Pick<TimingInput, 'animation' | 'objects' | 'size' | 'handedOver'>;

/** The springs of the slide's camera that pull at some time, in the order of its constraints. */
export function trailingConstraints(
  objects: readonly ObjectRecord[],
  animation: Pick<PresentationAnimation, 'initial' | 'steps'>,
): readonly SpringConstraint[] {
  const camera = slideCamera(objects);
  return (camera?.constraints ?? []).filter((constraint): constraint is SpringConstraint => {
    if (constraint.type !== 'position' || !constraint.spring) return false;
    const target = objects.find(({ id }) => id === constraint.target);
    return isSpaceParentType(target?.type) && pullsAtSomeTime(constraint, camera!.id, animation);
  });
}

export function slideCamera(objects: readonly ObjectRecord[]): ObjectOf<'camera'> | undefined {
  return objects.find((object) => object.type === 'camera');
}

function pullsAtSomeTime(
  { id, strength }: PositionConstraint,
  cameraId: string,
  { initial = [], steps }: Pick<PresentationAnimation, 'initial' | 'steps'>,
): boolean {
  const isStrength = ({ target }: { readonly target: { readonly objectId: string; readonly parameter: string } }) =>
    target.objectId === cameraId && target.parameter === `constraints.${id}`;
  const first = initial.find(isStrength);
  if (Number(first ? first.value : strength) > 0) return true;
  return steps.some(({ curves }) =>
    curves.some((curve) => isStrength(curve) && curve.keyframes.some(({ value }) => Number(value) > 0)),
  );
}

// Coming to rest

/** In canvas units: less than this nobody sees. */
export const CAMERA_REST_DISTANCE = 0.1;

/** Shows render the way of the camera ahead, and wait for no longer. */
const LONGEST_TRAIL = 30;

/** Until a camera that was as far off as the slide is wide has come to rest. */
function springSettleSeconds(
  { spring: { dampingRatio, response } }: SpringConstraint,
  { width, height }: NonNullable<TimingInput['size']>,
): number {
  const frequency = (2 * Math.PI) / response;
  const shrinks = Math.log(Math.max(2, Math.hypot(width, height) / CAMERA_REST_DISTANCE));
  let seconds = 0;
  // The farthest that the spring can still be off is (1 + frequency · t) · e^(−damping · frequency · t).
  for (let round = 0; round < 30; round += 1) {
    seconds = (shrinks + Math.log(1 + frequency * seconds)) / (dampingRatio * frequency);
  }
  return wholeMicroseconds(seconds);
}

/** How long a show waits for the camera. */
export function trailSeconds(springs: readonly SpringConstraint[], size: NonNullable<TimingInput['size']>): number {
  const slowest = largest(springs.map((spring) => springSettleSeconds(spring, size)));
  return Math.min(slowest, LONGEST_TRAIL);
}

/** The camera's springs that are too slow for a show to wait for. */
export function unsettledConstraints(
  objects: readonly ObjectRecord[],
  size: NonNullable<TimingInput['size']>,
  animation: PresentationAnimation,
): readonly SpringConstraint[] {
  return trailingConstraints(objects, animation).filter((each) => springSettleSeconds(each, size) > LONGEST_TRAIL);
}

// What is followed

/** The objects whose motion moves a followed place, and those among them whose Actions do so, too. */
export interface FollowedObjects {
  readonly movers: ReadonlySet<string>;
  readonly posed: ReadonlySet<string>;
}

const NOTHING: FollowedObjects = { movers: new Set(), posed: new Set() };

/** A followed object moves with what it hangs on and with what it follows or aims at itself. */
export function followedMovers(
  objects: readonly ObjectRecord[],
  springs: readonly SpringConstraint[],
): FollowedObjects {
  if (springs.length === 0) return NOTHING;
  const byId = new Map(objects.map((object) => [object.id, object]));
  const movers = new Set<string>();
  const posed = new Set<string>();
  const open: { readonly id: string; readonly node?: string | undefined }[] = springs.map(({ target, targetNode }) => {
    return { id: target, node: targetNode };
  });
  for (let next = open.pop(); next; next = open.pop()) {
    const object = byId.get(next.id);
    if (!object || object.type === 'camera') continue;
    if (next.node !== undefined) posed.add(next.id);
    if (movers.has(next.id)) continue;
    movers.add(next.id);
    if (hasSpaceParent(object)) open.push({ id: object.parent, node: (object as ObjectOf<'model'>).parentNode });
    for (const constraint of object.type === 'model' ? (object.constraints ?? []) : []) {
      if ('target' in constraint) open.push({ id: constraint.target, node: constraint.targetNode });
    }
  }
  return { movers, posed };
}

/** The click with only what moves the camera. */
export function followedPart(click: PlayedStep, { movers, posed }: FollowedObjects): PlayedStep {
  const cues = (click.cues ?? []).filter(({ cue }) => cue.type === 'clip' && posed.has(cue.object));
  return { ...click, curves: click.curves.filter(({ target }) => movers.has(target.objectId)), cues };
}

/** When what is followed has come to rest on the clock of its click; never where it moves on while the show waits. */
export function followedMotionSeconds(part: PlayedStep, delays: CopyDelays): number {
  const goesOn = (part.cues ?? []).length > 0 || presentationStepWaitLoopCurves(part, delays).length > 0;
  return goesOn ? Infinity : presentationClickStillSeconds(part, delays);
}

// The clicks of a slide

export interface CameraTrail {
  readonly followed: FollowedObjects;
  /** The camera comes to rest after each click. */
  readonly settles: boolean;
  /**
   * The seconds that the camera adds to a click. The clicks are asked for in their order, with the waits of those before.
   */
  readonly secondsAfter: (index: number, waits: Waits) => number;
}

export function cameraTrailSeconds(
  clicks: readonly PlayedStep[],
  { animation, objects, size, handedOver }: TrailInput,
  delays: CopyDelays,
): CameraTrail {
  const springs = size ? trailingConstraints(objects, animation) : [];
  if (!size || springs.length === 0) return { followed: NOTHING, settles: true, secondsAfter: () => 0 };

  const followed = followedMovers(objects, springs);
  const tail = trailSeconds(springs, size);
  let next = 0;
  let start = 0;
  let restsFrom = handedOver ? tail : 0;
  const trails = (part: PlayedStep) => part.curves.length > 0 || part.cues!.length > 0 || restsFrom > start + 0.000001;

  return {
    followed,
    settles: springs.every((spring) => springSettleSeconds(spring, size) <= LONGEST_TRAIL),
    secondsAfter(index, waits) {
      for (; next < index; next += 1) {
        const click = clicks[next]!;
        const part = followedPart(click, followed);
        const end = start + effectivePresentationStepDuration(click) + (ownEntry(waits, click.id) ?? 0);
        if (trails(part)) {
          const moved = Math.min(end, start + followedMotionSeconds(part, delays));
          restsFrom = Math.max(restsFrom, moved + tail);
        }
        start = end;
      }
      return trails(followedPart(clicks[index]!, followed)) ? tail : 0;
    },
  };
}
