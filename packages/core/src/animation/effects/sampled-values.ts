/**
 * What effects start from: the values that targets have at one moment, and which targets the steps before have decided
 * already. Each value is worked out once.
 */
import { Memo } from '../../base/caches/carried.ts';
import type { AuthoredSlide, AnimationTarget, AnimationValue, PresentationStep } from '../records.ts';
import { presentationAnimationTargetKey, presentationPointComponents } from '../targets.ts';
import { clearedValue, effectiveValue, type ValueContext } from '../values/object-values.ts';

/** The values of a slide's targets at some moment. */
export interface MomentValues {
  value(target: AnimationTarget): AnimationValue | undefined;
}

/** Where targets stood before their object left, by the key of the target. */
export type ExitRests = ReadonlyMap<string, ExitRest>;

export interface ExitRest {
  readonly target: AnimationTarget;
  readonly value: AnimationValue;
  /** The index of the step in which the object left. */
  readonly at: number;
}

export interface SampledValuesOptions {
  /** Gives values that count before all others. */
  readonly stated?: (target: AnimationTarget) => AnimationValue | undefined;
  /** By the id of the object that left. */
  readonly exits?: ReadonlyMap<string, ExitRests>;
  /** The keys of targets that steps have moved before: their initial values are no longer the object's look. */
  readonly moved?: ReadonlySet<string>;
  /** The values once all is over that still moves then. Absent where nothing does. */
  readonly settled?: (() => MomentValues | undefined) | undefined;
}

export class SampledValues {
  readonly slide: AuthoredSlide;
  readonly context: ValueContext;
  readonly exits: ReadonlyMap<string, ExitRests>;
  readonly #stated: SampledValuesOptions['stated'];
  readonly #settled: SampledValuesOptions['settled'];
  readonly #moved: ReadonlySet<string>;
  readonly #takeSample: () => MomentValues | undefined;
  readonly #values = new Map<string, AnimationValue | undefined>();
  readonly #authored = new Map<string, AnimationValue | undefined>();
  #sample: { readonly taken: MomentValues | undefined } | undefined;

  /** Without a sample all values are those of the slide's Start. The function is called when a value is first asked. */
  constructor(
    slide: AuthoredSlide,
    context: ValueContext,
    takeSample: () => MomentValues | undefined = () => undefined,
    { stated, exits = new Map(), moved = new Set(), settled }: SampledValuesOptions = {},
  ) {
    this.slide = slide;
    this.context = context;
    this.exits = exits;
    this.#stated = stated;
    this.#settled = settled;
    this.#moved = moved;
    this.#takeSample = takeSample;
  }

  get sample(): MomentValues | undefined {
    return (this.#sample ??= { taken: this.#takeSample() }).taken;
  }

  value(target: AnimationTarget): AnimationValue | undefined {
    const stated = this.#stated?.(target);
    if (stated !== undefined) return stated;
    const { sample } = this;
    return sample ? kept(this.#values, target, () => sample.value(target)) : this.authored(target);
  }

  /** The target's value at the slide's Start, and the object's own once steps have moved it. */
  authored(target: AnimationTarget): AnimationValue | undefined {
    return kept(this.#authored, target, () => {
      const { initial, objects } = indexes.get(this.slide, indexOf);
      const key = presentationAnimationTargetKey(target);
      const first = this.#moved.has(key) ? undefined : initial.get(key);
      if (first !== undefined) return first;
      const object = objects.get(target.objectId);
      return object && effectiveValue(object, target.parameter, this.context);
    });
  }

  number(target: AnimationTarget, fallback: number): number {
    return this.#asNumber(target, this.value(target)) ?? fallback;
  }

  /** What the target will hold where an earlier step of the click is still moving it. */
  standing(target: AnimationTarget): AnimationValue | undefined {
    return this.#stated?.(target) ?? this.#settled?.()?.value(target) ?? this.value(target);
  }

  standingNumber(target: AnimationTarget, fallback: number): number {
    return this.#asNumber(target, this.standing(target)) ?? fallback;
  }

  authoredNumber(target: AnimationTarget, fallback: number): number {
    return this.#asNumber(target, this.authored(target)) ?? fallback;
  }

  #asNumber(target: AnimationTarget, value: AnimationValue | undefined): number | undefined {
    const object = value === null ? indexes.get(this.slide, indexOf).objects.get(target.objectId) : undefined;
    const shown = object ? clearedValue(object, target.parameter, this.context) : value;
    return typeof shown === 'number' ? shown : undefined;
  }
}

/** Made once for all the moments of a slide. */
const indexes = new Memo<AuthoredSlide, ReturnType<typeof indexOf>>();

function indexOf({ objects, initial = [] }: AuthoredSlide) {
  return {
    objects: new Map(objects.map((object) => [object.id, object])),
    initial: new Map(initial.map(({ target, value }) => [presentationAnimationTargetKey(target), value])),
  };
}

function kept(
  values: Map<string, AnimationValue | undefined>,
  target: AnimationTarget,
  find: () => AnimationValue | undefined,
): AnimationValue | undefined {
  const key = presentationAnimationTargetKey(target);
  if (!values.has(key)) values.set(key, find());
  return values.get(key);
}

/** Parameters by which an object can be out of sight. */
export const HIDING_PARAMETERS: ReadonlySet<string> = new Set([
  'visible',
  'opacity',
  'trim.start',
  'trim.end',
  'wipe.progress',
  'enter.progress',
  'exit.progress',
]);

/**
 * What has been decided before a step. Whoever walks the steps adds each to the same record, so that many steps take no
 * longer than their curves.
 */
export class KeyedTargets {
  readonly #keyed = new Set<string>();
  readonly #shown = new Set<string>();

  constructor({ initial = [], steps }: Pick<AuthoredSlide, 'initial' | 'steps'>, stepIndex: number) {
    for (const { target } of initial) this.addTarget(target);
    for (const step of steps.slice(0, stepIndex)) this.addStep(step);
  }

  addTarget(target: AnimationTarget): void {
    const { objectId, parameter } = target;
    const components = presentationPointComponents(parameter);
    this.#keyed.add(presentationAnimationTargetKey(target));
    for (const each of components) this.#keyed.add(presentationAnimationTargetKey({ objectId, ...each }));
    if (HIDING_PARAMETERS.has(parameter)) this.#shown.add(objectId);
  }

  addStep({ curves, cues = [] }: Pick<PresentationStep, 'curves' | 'cues'>): void {
    for (const { target } of curves) this.addTarget(target);
    for (const { cue } of cues) if (cue.type === 'paragraph') this.#shown.add(cue.object);
  }

  /** Whether an entrance may decide how the target stands at first. */
  opens(target: AnimationTarget): boolean {
    return !this.#shown.has(target.objectId) && !this.#keyed.has(presentationAnimationTargetKey(target));
  }
}
