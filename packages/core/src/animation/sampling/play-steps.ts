/**
 * What an animation makes of one object: the state of each of its targets at any moment.
 *
 * A curve starts from what its target holds when its motion begins. That is what the clicks before have left, or, where
 * several steps of one click move the same target, what the earlier one has made of it by then. All of that stays the
 * same for every moment of a click, so it is worked out once.
 */
import { Carried } from '../../base/caches/carried.ts';
import { appendTo } from '../../base/data/lists.ts';
import { smallest } from '../../base/numbers/rounding.ts';
import { isPresentationSpaceObject } from '../../objects/object-types.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { Point } from '../../objects/records/property-values.ts';
import type { ColorRoles } from '../../scene/node-types.ts';
import type { AnimationValue, PlayedCurve } from '../records.ts';
import { playedCurveTime } from '../steps/waiting-loops.ts';
import {
  effectivePresentationAnimationKeyframes,
  keyframeMoveStart,
  presentationAnimationLoopTime,
} from '../values/curve-keyframes.ts';
import { samplePresentationAnimationCurve, type CurveSampling } from '../values/curve-sampling.ts';
import {
  clearedValue,
  effectiveValue,
  writeValue,
  type TargetValue,
  type ValueContext,
} from '../values/object-values.ts';
import { samePresentationAnimationValue } from '../effects/presets.ts';
import {
  headingDegrees,
  laterFacing,
  pathFacing,
  pathIntervals,
  pathPairPoint,
  presentationPathPair,
  SPACE_PATH_PAIR,
  type Facing,
  type PathInterval,
  type PathPair,
} from './motion-paths.ts';
import type { ClickPart, ClickTime, ObjectPart } from './played-slide.ts';

export interface TargetState extends TargetValue {
  /** On the first axis of a pair whose path turns the object. */
  readonly facing?: Facing | undefined;
}

/** By parameter. */
export type ObjectStates = ReadonlyMap<string, TargetState>;

export const NO_STATES: ObjectStates = new Map();

export interface StateContext extends ValueContext {
  readonly colorRoles?: ColorRoles | undefined;
}

// All clicks

/** One object from the slide's Start to its last click. */
class ObjectMotion {
  readonly #object: ObjectRecord;
  readonly #part: ObjectPart;
  readonly #context: StateContext;
  readonly #clicks: ClickMotion[] = [];
  readonly #start: ObjectStates;

  constructor(object: ObjectRecord, part: ObjectPart, context: StateContext) {
    this.#object = object;
    this.#part = part;
    this.#context = context;
    this.#start = part.initial.length > 0 ? initialStates(part.initial) : NO_STATES;
  }

  /** As the click begins; for -1 at the slide's Start. */
  before(click: number): ObjectStates {
    const { clicks } = this.#part;
    let reached = 0;
    while (reached < clicks.length && clicks[reached]!.click < click) reached += 1;
    return reached === 0 ? this.#start : this.#clickAt(reached - 1).end;
  }

  at(click: number, time: ClickTime): ObjectStates {
    return this.clickMotion(click)?.at(time) ?? this.before(click);
  }

  /** Nothing when the click doesn't move the object. */
  clickMotion(click: number): ClickMotion | undefined {
    const place = this.#part.clicks.findIndex((each) => each.click === click);
    return place < 0 ? undefined : this.#clickAt(place);
  }

  #clickAt(place: number): ClickMotion {
    for (let made = this.#clicks.length; made <= place; made += 1) {
      const before = made === 0 ? this.#start : this.#clicks[made - 1]!.end;
      this.#clicks.push(new ClickMotion(this.#object, this.#part.clicks[made]!, before, this.#context));
    }
    return this.#clicks[place]!;
  }
}

function initialStates(values: readonly TargetValue[]): ObjectStates {
  return new Map(values.map((value) => [value.target.parameter, value]));
}

interface KeptMotion {
  readonly part: ObjectPart;
  readonly context: StateContext;
  readonly motion: ObjectMotion;
}

const motions = new Carried<ObjectRecord, KeptMotion>();

/** The same one for as long as the object and what is done with it are the same. */
export function objectMotion(object: ObjectRecord, part: ObjectPart, context: StateContext): ObjectMotion {
  const last = motions.get(object);
  if (last?.part === part && sameContext(last.context, context)) return last.motion;
  const motion = new ObjectMotion(object, part, context);
  motions.set(object, { part, context, motion });
  return motion;
}

function sameContext(a: StateContext, b: StateContext): boolean {
  return (
    a === b ||
    (a.defaultScale === b.defaultScale &&
      a.textStyles === b.textStyles &&
      a.colorRoles === b.colorRoles &&
      a.cameraPosition === b.cameraPosition &&
      a.size === b.size)
  );
}

// One click

/** How a curve starts. */
interface CurveStart {
  /** Infinite for a curve that only repeats what an earlier step of its click does. */
  readonly begins: number;
  readonly prior: AnimationValue | undefined;
  readonly previous: TargetState | undefined;
  /** Without the keyframes that only repeat what the target held before. */
  readonly curve: PlayedCurve;
}

/** Where a path has brought an object. */
interface PathState {
  readonly point?: Point | undefined;
  readonly facing?: Facing | undefined;
}

/** What one click does with one object. */
export class ClickMotion {
  readonly #object: ObjectRecord;
  readonly #part: ClickPart;
  readonly #before: ObjectStates;
  readonly #context: StateContext;
  /** By parameter, in the order of their steps: the later ones take over from those before. */
  readonly #chains = new Map<string, PlayedCurve[]>();
  readonly #starts = new Map<PlayedCurve, CurveStart>();
  #end: ObjectStates | undefined;

  constructor(object: ObjectRecord, part: ClickPart, before: ObjectStates, context: StateContext) {
    this.#object = object;
    this.#part = part;
    this.#before = before;
    this.#context = context;
    for (const curve of part.curves) appendTo(this.#chains, curve.target.parameter, curve);
  }

  /** As the click leaves the object after one play. */
  get end(): ObjectStates {
    return (this.#end ??= this.at({ time: this.#part.pass, settled: true }));
  }

  at(time: ClickTime): ObjectStates {
    const states = new Map(this.#before);
    for (const parameter of this.#chains.keys()) {
      const state = this.#stateAt(parameter, time);
      if (state) states.set(parameter, state);
    }
    return states;
  }

  /** Whether a path turns an object of the 3D scene at the time. */
  orientsAt(time: ClickTime): boolean {
    const chain = this.#chains.get(SPACE_PATH_PAIR.x);
    if (!chain) return false;
    const { curve } = this.#startOf(chain, this.#playing(chain, time));
    return this.#pathIntervalAt(curve, SPACE_PATH_PAIR, time)?.x.path?.orient === true;
  }

  /** What the curve of a step starts from, and whether some of its keyframes then have nothing to do. */
  priorOf(
    stepId: string,
    parameter: string,
  ): { readonly prior: AnimationValue | undefined; readonly cuts: boolean } | undefined {
    const chain = this.#chains.get(parameter) ?? [];
    const place = chain.findIndex(({ member = stepId }) => member === stepId);
    if (place < 0) return undefined;
    const { prior, curve } = this.#startOf(chain, place);
    return { prior, cuts: curve !== chain[place] && curve.keyframes.length < chain[place]!.keyframes.length };
  }

  // Targets

  /** With `upTo`, only the first so many curves of the target count. */
  #stateAt(parameter: string, clock: ClickTime, upTo = Infinity): TargetState | undefined {
    const chain = this.#chains.get(parameter);
    const place = chain ? this.#playing(chain, clock, upTo) : -1;
    if (!chain || place < 0) return this.#before.get(parameter);

    const { curve, begins, previous, prior } = this.#startOf(chain, place);
    if (!hasBegun(curve, begins, clock)) return previous;
    const at = playedCurveTime(curve, clock.time, clock.settled);
    const sampled = samplePresentationAnimationCurve(curve, prior, at, this.#samplingOf(curve));
    if (sampled === undefined) return previous;

    const pair = presentationPathPair(parameter);
    const path = pair && this.#pathState(pair, curve, clock);
    const { point, facing = previous?.facing && { ...previous.facing, running: false } } = path ?? {};
    const value = point ? point[pair!.x === parameter ? 'x' : 'y'] : sampled;
    return { target: curve.target, value, ...(facing && pair?.x === parameter && { facing }) };
  }

  /** The latest curve of the target that has begun. The first one always counts. */
  #playing(chain: readonly PlayedCurve[], clock: ClickTime, upTo = Infinity): number {
    let place = Math.min(chain.length, upTo) - 1;
    while (place > 0 && !hasBegun(chain[place]!, this.#startOf(chain, place).begins, clock)) place -= 1;
    return place;
  }

  #startOf(chain: readonly PlayedCurve[], place: number): CurveStart {
    const curve = chain[place]!;
    let start = this.#starts.get(curve);
    if (!start)
      this.#starts.set(curve, (start = place === 0 ? this.#firstStart(curve) : this.#laterStart(curve, place)));
    return start;
  }

  #firstStart(curve: PlayedCurve): CurveStart {
    const { target, from = 0 } = curve;
    const previous = this.#before.get(target.parameter);
    return { begins: from, previous, prior: this.#held(target.parameter, previous, from), curve };
  }

  /** An earlier step of the click moves the same target, and goes on doing so until this curve changes something. */
  #laterStart(curve: PlayedCurve, place: number): CurveStart {
    const { target, from = 0 } = curve;
    const skipped = smallest(this.#axesOf(curve).map((axis) => this.#repeatedKeyframes(axis)));
    const keyframes = effectivePresentationAnimationKeyframes(curve);
    const next = keyframes[skipped];
    if (!next) return { begins: Infinity, previous: undefined, prior: undefined, curve };

    const begins = keyframeMoveStart(next, keyframes[skipped - 1]?.time ?? from);
    const previous = this.#stateAt(target.parameter, { time: begins }, place);
    const prior = this.#held(target.parameter, previous, begins);
    return { begins, previous, prior, curve: { ...curve, from: begins, keyframes: keyframes.slice(skipped) } };
  }

  /** The curves that move the same point in the same step. They start together. */
  #axesOf(curve: PlayedCurve): readonly PlayedCurve[] {
    const { point, member } = curve;
    if (point === undefined) return [curve];
    return this.#part.curves.filter((other) => other.point === point && other.member === member);
  }

  /** How many keyframes at the beginning say nothing but what the target holds already. */
  #repeatedKeyframes(curve: PlayedCurve): number {
    const { target, from = 0, loop } = curve;
    const { parameter } = target;
    const upTo = this.#chains.get(parameter)!.indexOf(curve);
    const keyframes = effectivePresentationAnimationKeyframes(curve);
    const first = keyframes.findIndex((keyframe, index) => {
      if (keyframe.id === loop?.loopKeyframe) return true;
      const time = keyframeMoveStart(keyframe, keyframes[index - 1]?.time ?? from);
      const value = this.#held(parameter, this.#stateAt(parameter, { time }, upTo), time);
      return !samePresentationAnimationValue(keyframe.value, value);
    });
    return first < 0 ? keyframes.length : first;
  }

  /** What the state stands for: a cleared target, and one that nothing has touched, have a value too. */
  #held(parameter: string, state: TargetState | undefined, time: number): AnimationValue | undefined {
    if (state && state.value !== null) return state.value;
    const object = DECIDING.includes(parameter) ? this.#object : this.#styledObject(time);
    return (state ? clearedValue : effectiveValue)(object, parameter, this.#context);
  }

  /** The object with the values from which others take their defaults. */
  #styledObject(time: number): ObjectRecord {
    return DECIDING.reduce((object, parameter) => {
      const state = this.#stateAt(parameter, { time });
      return state ? writeValue(object, parameter, state.value, this.#context) : object;
    }, this.#object);
  }

  #samplingOf(curve: PlayedCurve): CurveSampling {
    const { colorRoles: roles } = this.#context;
    const clears = curve.keyframes.some(({ value, interrupted }) => value === null || interrupted?.value === null);
    return {
      roles,
      objectType: this.#object.type,
      ...(clears && { resetValue: clearedValue(this.#object, curve.target.parameter, this.#context) }),
    };
  }

  // Paths

  #pathState(pair: PathPair, curve: PlayedCurve, clock: ClickTime): PathState | undefined {
    const x = this.#axisOf(pair.x, curve);
    const paths = x ? this.#pathsOf(x, pair) : [];
    if (!x || paths.length === 0) return undefined;

    const { type } = this.#object;
    const prior = (parameter: string) => {
      const chain = this.#chains.get(parameter)!;
      return this.#startOf(
        chain,
        chain.findIndex(({ member }) => member === x.member),
      ).prior;
    };
    const { time, wrapped, settled } = clock;
    const at = playedCurveTime(x, time, settled);
    const interval = this.#pathIntervalAt(x, pair, clock);
    const point = interval && pathPairPoint(interval, type, prior, presentationAnimationLoopTime(x, at));
    if (isPresentationSpaceObject(this.#object) || pair.x !== curve.target.parameter) return { point };

    const { click } = this.#part;
    const shift = wrapped?.shift ?? 0;
    const { playedLoop, until = Infinity } = x;
    const heading = interval?.x.path?.orient && point ? headingDegrees(point.heading) : undefined;
    if (heading !== undefined) {
      const isOver = (settled || !playedLoop) && time > until;
      return { point, facing: { degrees: heading, running: !isOver, click, since: (isOver ? at : time) + shift } };
    }
    const loopsItself = playedLoop !== undefined && !settled && time > playedLoop.end;
    const offset = (loopsItself ? time - at : 0) + shift;
    const left = pathFacing(x, paths, type, prior, at, offset, loopsItself ? playedLoop : wrapped);
    return { point, ...(left && { facing: { degrees: left.facing, running: false, click, since: left.ended } }) };
  }

  /** The curve of the same step for another axis, as it is played. */
  #axisOf(parameter: string, { member }: PlayedCurve): PlayedCurve | undefined {
    const chain = this.#chains.get(parameter) ?? [];
    const place = chain.findIndex((other) => other.member === member);
    return place < 0 ? undefined : this.#startOf(chain, place).curve;
  }

  #pathsOf(x: PlayedCurve, pair: PathPair): readonly PathInterval[] {
    return pathIntervals(x, this.#axisOf(pair.y, x));
  }

  #pathIntervalAt(x: PlayedCurve, pair: PathPair, { time, settled }: ClickTime): PathInterval | undefined {
    const at = presentationAnimationLoopTime(x, playedCurveTime(x, time, settled));
    return this.#pathsOf(x, pair).find((interval) => interval.start <= at && at < interval.x.time);
  }
}

function hasBegun(curve: PlayedCurve, begins: number, { time, settled, ahead }: ClickTime): boolean {
  return playedCurveTime(curve, time, settled) >= begins && !(curve.member && ahead?.has(curve.member));
}

/** Other properties take their defaults from these. */
const DECIDING: readonly string[] = ['textStyle', 'coneAngle'];

// Facing

/** The way that paths have turned the object; nothing when none has. */
export function facingOf(states: ObjectStates): number | undefined {
  if (states.size === 0) return undefined;
  return laterFacing(states.get('frame.x')?.facing, states.get('translation.x')?.facing)?.degrees;
}
