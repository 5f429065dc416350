/**
 * Where the springs of a camera stand at a moment. That depends on all that their targets did before, so the clicks of the
 * slide are run through from its start. What was worked out for a click holds for as long as the clicks before it last as
 * long as they did.
 *
 * A spring whose target stands still has a formula for any time. Only while the target moves does it go frame by frame.
 */
import { namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { lerp } from '../../base/numbers/rounding.ts';
import { ANIMATION_FRAME_RATE } from '../../objects/motion-defaults.ts';
import type { SpacePoint } from '../../objects/records/property-values.ts';
import type { AnimationMoment, PlayedAnimation, TimingClick, TimingInput, Waits } from '../records.ts';
import { playedSlide } from '../sampling/played-slide.ts';
import {
  CAMERA_REST_DISTANCE,
  followedMotionSeconds,
  followedMovers,
  followedPart,
  trailingConstraints,
  trailSeconds,
  type SpringConstraint,
} from './camera-trail.ts';
import { scene3dPart } from './scene3d-clicks.ts';
import { advancedSpring, type SpringState } from './spring-motion.ts';
import { positionInStep, slideTimingPlan } from './timing-plan.ts';

/** In the order of the springs; nothing for one without a target. */
export type SpringStates = readonly (SpringState | undefined)[];
export type SpringTargets = readonly (SpacePoint | undefined)[];

/** The places that the springs follow. */
export type TargetsAt = (moment: AnimationMoment, springs: readonly SpringConstraint[]) => SpringTargets;

export interface SpringClick extends TimingClick {
  /** Until when what is followed moves, on the clock of the click. */
  readonly movesUntil: number;
  /** From when the show keeps its 3D still, and the camera with it. */
  readonly heldFrom: number;
  /** Until everything in the 3D layer has settled. */
  readonly seconds: number;
}

export interface SpringSlide {
  readonly springs: readonly SpringConstraint[];
  readonly clicks: readonly SpringClick[];
  /** Until the slowest spring has come to rest: less than a chapter. */
  readonly settleSeconds: number;
  readonly targetsAt: TargetsAt;
}

/** Nothing for a slide whose camera follows nothing on a spring. */
export function springSlide(input: TimingInput, targetsAt: TargetsAt): SpringSlide | undefined {
  const { animation, objects, actions, size } = input;
  const springs = size ? trailingConstraints(objects, animation) : [];
  if (!size || springs.length === 0) return undefined;
  const { played, copyDelays } = playedSlide(animation, objects, actions);
  const followed = followedMovers(objects, springs);
  const items = slideTimingPlan(scene3dPartOf(input, played)).filter(({ click }) => click);
  const clicks = items.map(({ click, tail, seconds }, index): SpringClick => {
    const isHeld = tail.kind === 'still' && tail.hold !== undefined;
    return {
      ...click!,
      movesUntil: followedMotionSeconds(followedPart(played.steps[index]!, followed), copyDelays),
      heldFrom: isHeld ? seconds - click!.at : Infinity,
      seconds: seconds - click!.at,
    };
  });
  const settleSeconds = trailSeconds(springs, size);
  return { springs, clicks, settleSeconds, targetsAt };
}

/** Whether a show keeps the camera still is decided by what goes on in the 3D layer alone. */
function scene3dPartOf(input: TimingInput, { steps, ...rest }: PlayedAnimation): TimingInput {
  const { scene3d } = input;
  if (!scene3d) return input;
  return { ...input, animation: { ...rest, steps: steps.map((step) => scene3dPart(step, scene3d)) }, layer3d: true };
}

export class CameraSprings {
  /** By the id of each click, until the springs are at rest. */
  readonly clickSeconds: Waits;
  readonly #slide: SpringSlide;
  readonly #start: SpringStates;
  readonly #runs: ClickRun[] = [];

  constructor(slide: SpringSlide) {
    this.#slide = slide;
    this.clickSeconds = namedRecord(slide.clicks.map(({ id, seconds }) => [id, seconds] as const));
    this.#start = atRest(slide.targetsAt({ stepId: null, time: 0 }, slide.springs));
  }

  /** By the id of the constraint, as 3D objects are placed with them. */
  placesAt(moment: AnimationMoment): Readonly<Record<string, SpringState>> {
    const states = this.at(moment);
    return namedRecord(this.#slide.springs.flatMap(({ id }, index) => (states[index] ? [[id, states[index]]] : [])));
  }

  /** The same for the same moment, in whatever order they are asked for. */
  at({ stepId, time, waited = {} }: AnimationMoment): SpringStates {
    let states = this.#start;
    if (stepId === null) return states;
    for (const [index, { id, length }] of this.#slide.clicks.entries()) {
      const wait = ownEntry(waited, id) ?? 0;
      if (this.#runs[index]?.from !== states) {
        this.#runs[index] = new ClickRun(this.#slide, index, states, waited, this.#runs[index - 1]);
      }
      const run = this.#runs[index]!;
      if (id === stepId) return run.after(time + wait);
      states = run.after(length + wait);
    }
    return states;
  }
}

function atRest(targets: SpringTargets): SpringStates {
  return targets.map((at) => at && { at, speed: { x: 0, y: 0, z: 0 } });
}

// One click

const FRAME = 1 / ANIMATION_FRAME_RATE;

/** Frames between two states that are kept. */
const BLOCK = 32;

/**
 * Frames that are run through in one go, more than half a minute. Later in a loop no spring knows any more how the click
 * began: those frames start over, early enough to have settled in between.
 */
const CHAPTER = 60 * BLOCK;

class ClickRun {
  readonly from: SpringStates;
  readonly #slide: SpringSlide;
  readonly #click: SpringClick;
  readonly #waited: Waits;
  /** By chapter: the states at the start of each block. */
  readonly #kept = new Map<number, SpringStates[]>();
  #last: { readonly seconds: number; readonly states: SpringStates } | undefined;
  #block: { readonly index: number; readonly targets: readonly SpringTargets[] } | undefined;
  #rest: SpringTargets | undefined;

  constructor(slide: SpringSlide, index: number, from: SpringStates, waited: Waits, before?: ClickRun) {
    this.#slide = slide;
    this.#click = slide.clicks[index]!;
    this.from = from;
    this.#waited = waited;
    // Where nothing moves, the targets stay where they were.
    if (before && before.#click.movesUntil === 0 && this.#click.movesUntil === 0) this.#rest = before.#rest;
  }

  after(seconds: number): SpringStates {
    if (this.#last?.seconds !== seconds) this.#last = { seconds, states: this.#statesAfter(seconds) };
    return this.#last.states;
  }

  #statesAfter(seconds: number): SpringStates {
    const { movesUntil, heldFrom } = this.#click;
    const time = Math.min(seconds, heldFrom);
    const moving = Math.min(time, movesUntil);
    const frames = Math.floor(moving * ANIMATION_FRAME_RATE + 1e-6);
    const states = this.#atFrame(frames);
    const targets = moving < movesUntil ? this.#targetsAt(moving) : (this.#rest ??= this.#targetsAt(movesUntil));
    return this.#advanced(states, targets, Math.max(0, time - frames * FRAME));
  }

  #atFrame(frame: number): SpringStates {
    const chapter = Math.floor(frame / CHAPTER);
    const first = chapter * CHAPTER;
    let kept = this.#kept.get(chapter);
    if (!kept) {
      const lead = first - Math.ceil((this.#slide.settleSeconds * ANIMATION_FRAME_RATE) / BLOCK) * BLOCK;
      const start = chapter === 0 ? this.from : this.#ran(atRest(this.#targetsAt(lead * FRAME)), lead, first);
      this.#kept.set(chapter, (kept = [start]));
    }
    while (kept.length <= Math.floor((frame - first) / BLOCK)) {
      const start = first + (kept.length - 1) * BLOCK;
      kept.push(this.#ran(kept.at(-1)!, start, start + BLOCK));
    }
    const block = Math.floor((frame - first) / BLOCK);
    return this.#ran(kept[block]!, first + block * BLOCK, frame);
  }

  #ran(states: SpringStates, from: number, to: number): SpringStates {
    let ran = states;
    for (let frame = from + 1; frame <= to; frame += 1) ran = this.#advanced(ran, this.#frameTargets(frame), FRAME);
    return ran;
  }

  #advanced(states: SpringStates, targets: SpringTargets, seconds: number): SpringStates {
    if (seconds <= 0) return states;
    return this.#slide.springs.map(({ spring }, index) => {
      const [state, target] = [states[index], targets[index]];
      return state && target ? advancedSpring(state, target, spring, seconds) : state;
    });
  }

  #targetsAt(seconds: number): SpringTargets {
    const { targetsAt, springs } = this.#slide;
    return targetsAt(positionInStep(this.#click, seconds, this.#waited), springs);
  }

  /** Sampling a slide is dear, and most ways are straight: a block is sampled only where it bends. */
  #frameTargets(frame: number): SpringTargets {
    const index = Math.floor(frame / BLOCK);
    if (this.#block?.index !== index) {
      const targets: SpringTargets[] = [];
      const sample = (at: number) => (targets[at] ??= this.#targetsAt((index * BLOCK + at) * FRAME));
      const fill = (from: number, to: number) => {
        if (to - from < 2) return;
        const middle = (from + to) >> 1;
        const isStraight = sameTargets(
          sample(middle),
          between(sample(from), sample(to), (middle - from) / (to - from)),
        );
        if (!isStraight) {
          fill(from, middle);
          fill(middle, to);
          return;
        }
        for (let at = from + 1; at < to; at += 1) {
          targets[at] = between(sample(from), sample(to), (at - from) / (to - from));
        }
      };
      sample(0);
      sample(BLOCK);
      fill(0, BLOCK);
      this.#block = { index, targets };
    }
    return this.#block!.targets[frame % BLOCK]!;
  }
}

function between(from: SpringTargets, to: SpringTargets, t: number): SpringTargets {
  return from.map((a, index) => {
    const b = to[index];
    return a && b && { x: lerp(a.x, b.x, t), y: lerp(a.y, b.y, t), z: lerp(a.z, b.z, t) };
  });
}

function sameTargets(a: SpringTargets, b: SpringTargets): boolean {
  return a.every((one, index) => {
    const other = b[index];
    if (!one || !other) return one === other;
    return Math.hypot(one.x - other.x, one.y - other.y, one.z - other.z) < CAMERA_REST_DISTANCE / 10;
  });
}
