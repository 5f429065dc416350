/**
 * What targets hold as steps begin. Effects ask for it while they are being turned into curves, step by step, so each
 * step is played once and everything before it is taken as it was left.
 */
import { wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { EffectContext, StepSampler } from '../effects/expansion.ts';
import type { MomentValues } from '../effects/sampled-values.ts';
import type {
  AnimationTarget,
  AnimationValue,
  AuthoredSlide,
  ClickMember,
  PlayedCurve,
  PresentationAnimation,
  TimedStep,
} from '../records.ts';
import { NO_ACTIONS } from '../steps/action-lengths.ts';
import { effectivePresentationStepDuration, memberCurves, presentationStepJoinsClick } from '../steps/clicks.ts';
import { presentationStepByComponents } from '../steps/point-curves.ts';
import { presentationStepReach, stepSurroundings } from '../steps/step-reach.ts';
import { presentationPointComponents } from '../targets.ts';
import { ClickMotion, NO_STATES, objectMotion, type ObjectStates, type StateContext } from './play-steps.ts';
import { playedSlide } from './played-slide.ts';
import { stateValue, type SampledSlide, type SamplingContext } from './sample-slide.ts';

/** For `EffectContext`: the steps before the one that is asked about have all their curves by then. */
export function stepSampler(context: Omit<EffectContext, 'stepSampler'> & StateContext): EffectContext['stepSampler'] {
  return (slide) => new StepWalk(slide, context);
}

class StepWalk implements StepSampler {
  readonly #slide: AuthoredSlide;
  readonly #context: StateContext;
  readonly #objects: ReadonlyMap<string, ObjectRecord>;
  readonly #places: ReadonlyMap<string, number>;
  readonly #surroundings: ReturnType<typeof stepSurroundings>;
  /** As the click begins that has been reached. */
  readonly #states = new Map<string, ObjectStates>();
  /** How many steps have been played or taken into that click. */
  #reached = 0;
  #last: ClickMember | undefined;
  #end = 0;
  #curves = new Map<string, PlayedCurve[]>();

  constructor(slide: AuthoredSlide, context: Omit<EffectContext, 'stepSampler'> & StateContext) {
    const { objects, initial = [], steps } = slide;
    this.#slide = slide;
    this.#context = context;
    this.#objects = new Map(objects.map((object) => [object.id, object]));
    this.#places = new Map(steps.map(({ id }, index) => [id, index]));
    this.#surroundings = stepSurroundings(objects, initial, context.actions ?? NO_ACTIONS);
    for (const value of initial) {
      const { objectId, parameter } = value.target;
      this.#states.set(objectId, new Map([...(this.#states.get(objectId) ?? []), [parameter, value]]));
    }
  }

  sample(stepId: string): MomentValues | undefined {
    return this.inClick(stepId, 0);
  }

  inClick(stepId: string, seconds: number): MomentValues | undefined {
    const place = this.#places.get(stepId);
    if (place === undefined || place < this.#reached) return undefined;
    const { steps } = this.#slide;
    for (; this.#reached < place; this.#reached += 1) this.#take(this.#reached);

    const joins = presentationStepJoinsClick(steps, place);
    if (!joins) this.#finishClick();
    const time = wholeMicroseconds((joins ? this.#startOf(steps[place]!) : 0) + seconds);
    const [states, curves] = [new Map(this.#states), new Map(this.#curves)];
    return { value: (target) => this.#valueAt(target, time, states, curves) };
  }

  #startOf({ start }: Pick<TimedStep, 'start'>): number {
    if (!this.#last) return 0;
    return start === 'with-previous' ? this.#last.start : this.#last.end;
  }

  /** Adds the step to its click. */
  #take(index: number): void {
    const { steps } = this.#slide;
    const authored = presentationStepByComponents(steps[index]!);
    if (!presentationStepJoinsClick(steps, index)) this.#finishClick();
    const step = { ...authored, pass: presentationStepReach(authored, this.#surroundings) };
    const start = this.#startOf(step);
    const end = wholeMicroseconds(start + effectivePresentationStepDuration({ pass: step.pass }));
    this.#last = { step, start, end };
    this.#end = Math.max(this.#end, end);
    for (const curve of memberCurves(this.#last, Infinity, false)) {
      const { objectId } = curve.target;
      // Lists that were handed out stay as they are.
      this.#curves.set(objectId, [...(this.#curves.get(objectId) ?? []), curve]);
    }
  }

  #finishClick(): void {
    for (const [id, curves] of this.#curves) {
      const motion = this.#motion(id, curves, this.#states);
      if (motion) this.#states.set(id, motion.end);
    }
    this.#curves = new Map();
    this.#last = undefined;
    this.#end = 0;
  }

  #motion(id: string, curves: readonly PlayedCurve[], states: ReadonlyMap<string, ObjectStates>) {
    const object = this.#objects.get(id);
    const part = { click: 0, pass: this.#end, curves };
    return object && new ClickMotion(object, part, states.get(id) ?? NO_STATES, this.#context);
  }

  #valueAt(
    { objectId, parameter }: AnimationTarget,
    time: number,
    before: ReadonlyMap<string, ObjectStates>,
    curves: ReadonlyMap<string, readonly PlayedCurve[]>,
  ): AnimationValue | undefined {
    const object = this.#objects.get(objectId);
    if (!object) return undefined;
    const own = curves.get(objectId);
    const states = own ? this.#motion(objectId, own, before)!.at({ time }) : (before.get(objectId) ?? NO_STATES);
    return stateValue(object, states, parameter, this.#context);
  }
}

// Curves of a step

export interface CurvePrior {
  /** What the target holds when the curve begins to move it. */
  readonly prior: AnimationValue | undefined;
  /** Some of the curve's first keyframes only repeat that, and leave the target to an earlier step of the click. */
  readonly cuts: boolean;
}

/** For each target what the step's curve starts from; nothing where the step has no curve for it. */
export function curvePriorsInStep(
  { objects }: SampledSlide,
  animation: PresentationAnimation,
  stepId: string,
  targets: readonly AnimationTarget[],
  context: SamplingContext,
): (CurvePrior | undefined)[] {
  const { places, parts } = playedSlide(animation, objects, context.actions ?? NO_ACTIONS);
  const click = places.get(stepId)?.click;
  return targets.map(({ objectId, parameter }) => {
    const object = objects.find(({ id }) => id === objectId);
    const part = parts.get(objectId);
    if (click === undefined || !object || !part) return undefined;
    const motion = objectMotion(object, part, context).clickMotion(click);
    const axes = presentationPointComponents(parameter);
    if (axes.length === 0) return motion?.priorOf(stepId, parameter);

    const priors = axes.map((axis) => [axis.axis, motion?.priorOf(stepId, axis.parameter)] as const);
    if (priors.some(([, each]) => !each)) return undefined;
    return {
      prior: Object.fromEntries(priors.map(([axis, each]) => [axis, each!.prior])),
      cuts: priors.some(([, each]) => each!.cuts),
    };
  });
}
