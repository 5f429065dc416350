/**
 * A place in a slide's animation where effects are tried: a new step, or one whose effects are exchanged. It knows what
 * the objects look like there, and what other steps have decided about them.
 *
 * Only the objects in question are played, with the groups around them: a menu of effects asks for all of them at once.
 */
import { heldTiming } from '@velmora/core/animation/edits/held-samples';
import { authoredAnimation, effectRests, playableAnimation } from '@velmora/core/animation/effects/expansion';
import { firstPassages } from '@velmora/core/animation/effects/later-entrances';
import {
  type ExitRests,
  KeyedTargets,
  type MomentValues,
  SampledValues,
} from '@velmora/core/animation/effects/sampled-values';
import type { AnimationTarget, AuthoredSlide, PlayableSlide, PresentationStep } from '@velmora/core/animation/records';
import type { SamplingContext } from '@velmora/core/animation/sampling/sample-slide';
import { stepSampler } from '@velmora/core/animation/sampling/step-values';
import { presentationAnimationTargetKey, presentationPointComponents } from '@velmora/core/animation/targets';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import type { BuildingSlide } from './builders.ts';

export type AnimatedSlide = Pick<
  ResolvedSlide,
  'id' | 'objects' | 'initial' | 'steps' | 'heldAnimation' | 'stepDuration' | 'provenance'
>;

/** When an object's effect plays within its step. */
export interface EffectTime {
  readonly start: number;
  readonly duration: number;
}

export interface PlacementOptions {
  readonly slide: AnimatedSlide;
  readonly objects: readonly SlideObject[];
  readonly context: SamplingContext;
}

/** In a step of its own, at this place among those of the slide. */
export function placeInNewStep(options: PlacementOptions, at: number): EffectPlacement {
  const alone = playedAlone(options);
  const steps = alone.steps.toSpliced(at, 0, { id: NEW_STEP, minDuration: 0, curves: [] });
  const time = { start: 0, duration: options.slide.stepDuration };
  return new EffectPlacement(options, { ...alone, steps }, at, () => time);
}

/** In a step that has effects on all the objects already, as if these weren't there. */
export function placeInStep(
  options: PlacementOptions,
  at: number,
  timeOf: (objectId: string) => EffectTime,
): EffectPlacement {
  const alone = playedAlone(options);
  const ids = new Set(options.objects.map(({ id }) => id));
  const { effects = [], ...step } = alone.steps[at]!;
  const others = effects.filter(({ objectId }) => !ids.has(objectId));
  // What they moved stays decided from here on: otherwise a later entrance would decide it.
  const known = new Set(step.curves.map(({ target }) => presentationAnimationTargetKey(target)));
  const played = options.slide.steps[at]!.curves.filter(
    ({ effect, target }) => effect !== undefined && !known.has(presentationAnimationTargetKey(target)),
  );
  const emptied = played.flatMap(({ target }) => (ids.has(target.objectId) ? [{ target, keyframes: [] }] : []));
  const left = { ...step, curves: [...step.curves, ...emptied], ...(others.length > 0 && { effects: others }) };
  const steps = alone.steps.with(at, left);
  return new EffectPlacement(options, { ...alone, steps }, at, timeOf);
}

const NEW_STEP = 'effect-step';
const AFTERWARDS = 'effect-step-end';

export class EffectPlacement {
  readonly building: BuildingSlide;
  readonly at: number;
  readonly #authored: AuthoredSlide;
  readonly #playing: PlayableSlide;
  readonly #context: SamplingContext;
  readonly #timeOf: (objectId: string) => EffectTime;
  readonly #before: KeyedTargets;
  readonly #given: KeyedTargets;
  readonly #start: SampledValues;
  readonly #exits: ReadonlyMap<string, ExitRests>;
  readonly #sampled = new Map<string, MomentValues | undefined>();

  constructor(
    { slide, context }: PlacementOptions,
    authored: AuthoredSlide,
    at: number,
    timeOf: (objectId: string) => EffectTime,
  ) {
    const effects = { ...context, stepSampler: stepSampler(context) };
    const { issues: _issues, ...playing } = playableAnimation(authored, effects);
    this.at = at;
    this.building = { id: slide.id, steps: playing.steps, named: slide.steps };
    this.#authored = authored;
    this.#playing = { ...playing, objects: authored.objects };
    this.#context = context;
    this.#timeOf = timeOf;
    this.#before = new KeyedTargets({ ...authored, steps: playing.steps }, at);
    this.#given = new KeyedTargets(authored, at);
    this.#start = new SampledValues(authored, context);
    this.#exits = effectRests(this.#playing, effects).exits[at] ?? new Map();
  }

  /** Whether an entrance here decides how the target stands at first. */
  opens(target: AnimationTarget): boolean {
    return this.#before.opens(target);
  }

  /**
   * The author has decided that with initial values, keyframes or paragraphs, and no effect may say otherwise. What has
   * come or gone by an effect before comes back as it was left.
   */
  isGiven(target: AnimationTarget): boolean {
    const passage = firstPassages(this.#authored.steps).get(target.objectId);
    const hasPassed = this.#authored.steps.slice(0, this.at).some(({ id }) => id === passage);
    return !hasPassed && !this.#given.opens(target);
  }

  /** What effects start from. An entrance starts from what it decides itself. */
  from({ id }: SlideObject, isEntering: boolean): SampledValues {
    const stated = (target: AnimationTarget) => (this.opens(target) ? this.#start.value(target) : undefined);
    return new SampledValues(this.#authored, this.#context, () => this.#sampleAt('start', id), {
      exits: this.#exits,
      ...(isEntering && { stated }),
    });
  }

  /** The moments at which the object may be in sight: as its effect starts, and as it ends. */
  moments({ id }: SlideObject): readonly (MomentValues | undefined)[] {
    return [this.#sampleAt('start', id), this.#sampleAt('end', id)];
  }

  #sampleAt(moment: 'start' | 'end', id: string): MomentValues | undefined {
    const { start, duration } = this.#timeOf(id);
    const key = `${moment} ${start} ${duration}`;
    if (!this.#sampled.has(key)) this.#sampled.set(key, this.#newSample(moment, { start, duration }));
    return this.#sampled.get(key);
  }

  #newSample(moment: 'start' | 'end', { start, duration }: EffectTime): MomentValues | undefined {
    const { steps } = this.#playing;
    const sampler = (slide: AuthoredSlide) => stepSampler(this.#context)(slide);
    if (moment === 'start') return sampler(this.#playing).inClick(steps[this.at]!.id, start);
    // A step that starts with this one sees what else moves in it meanwhile.
    const probe: PresentationStep = { id: AFTERWARDS, start: 'with-previous', minDuration: 0, curves: [] };
    const probed = { ...this.#playing, steps: steps.toSpliced(this.at + 1, 0, probe) };
    return sampler(probed).inClick(AFTERWARDS, start + duration);
  }

  /** The targets that later steps key, or that the next entrance of their object moves. */
  get keyedLater(): ReadonlySet<string> {
    return (this.#keyedLater ??= this.keyedLaterBeside(new Set()));
  }
  #keyedLater: ReadonlySet<string> | undefined;

  /** Without what the given steps do. */
  keyedLaterBeside(stepIds: ReadonlySet<string>): ReadonlySet<string> {
    const keyed = new Set<string>();
    const passed = new Set<string>();
    for (const { curves, effects = [] } of this.#playing.steps
      .slice(this.at + 1)
      .filter(({ id }) => !stepIds.has(id))) {
      const entering = new Set(
        effects.flatMap(({ kind, objectId }) => (kind === 'enter' && !passed.has(objectId) ? [objectId] : [])),
      );
      for (const { effect, target, keyframes } of curves) {
        const counts = effect === undefined ? keyframes.length > 0 : entering.has(effect);
        if (counts) for (const key of keysOf(target)) keyed.add(key);
      }
      // Once it has left, it comes back as a matter of course.
      for (const { kind, objectId } of effects) if (kind !== 'emphasis') passed.add(objectId);
    }
    return keyed;
  }
}

function keysOf({ objectId, parameter }: AnimationTarget): readonly string[] {
  const parameters = [parameter, ...presentationPointComponents(parameter).map((each) => each.parameter)];
  return parameters.map((each) => presentationAnimationTargetKey({ objectId, parameter: each }));
}

/** As its author wrote it. All steps are there, each as long as on the slide. */
function playedAlone({ slide, objects, context }: PlacementOptions): AuthoredSlide {
  const hierarchy = slideHierarchy(slide);
  const ids = new Set(objects.flatMap(({ id }) => [id, ...hierarchy.ancestorChain(id).map((group) => group.id)]));
  const { initial, steps } = authoredAnimation(slide);
  const { timed } = heldTiming(slide, context.actions);
  const isKept = ({ target }: { readonly target: AnimationTarget }) => ids.has(target.objectId);
  return {
    objects: slide.objects.filter(({ id, type }) => ids.has(id) || isFixedObjectType(type)),
    initial: initial.filter(isKept),
    steps: steps.map(({ cues = [], effects = [], curves, ...step }, index) => {
      const own = effects.filter(({ objectId }) => ids.has(objectId));
      const paragraphs = cues.filter(({ cue }) => cue.type === 'paragraph' && ids.has(cue.object));
      return {
        ...step,
        minDuration: timed.steps[index]!.pass,
        curves: curves.filter(isKept),
        ...(own.length > 0 && { effects: own }),
        ...(paragraphs.length > 0 && { cues: paragraphs }),
      };
    }),
  };
}
