/**
 * Which steps bring an object into sight and which take it out, and what follows from it: an object can't leave in the
 * same breath in which it comes, and what kept it out of sight goes with its last entrance.
 */
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type {
  AnimationCurve,
  AnimationIssue,
  AnimationTarget,
  AnimationValue,
  AuthoredSlide,
  InitialValue,
  PresentationStep,
} from '../records.ts';
import { presentationStepJoinsClick } from '../steps/clicks.ts';
import { presentationStepByComponents } from '../steps/point-curves.ts';
import { deliveryOnPath } from '../steps/step-reach.ts';
import { animatesPresentationParameter } from '../target-values.ts';
import { presentationAnimationTargetKey, stepPlace } from '../targets.ts';
import { effectivePresentationAnimationKeyframes } from '../values/curve-keyframes.ts';
import { effectiveValue, type ValueContext } from '../values/object-values.ts';
import { HIDING_PARAMETERS } from './sampled-values.ts';

type ValueOf = (target: AnimationTarget) => AnimationValue | undefined;

/** Whether an object with this value is out of sight. The two ends of a trim are judged together. */
export function valueHidesObject(
  target: AnimationTarget,
  value: AnimationValue | undefined,
  valueOf: ValueOf,
): boolean {
  const { objectId, parameter } = target;
  switch (parameter) {
    case 'visible':
      return value === false;
    case 'opacity':
    case 'wipe.progress':
    case 'enter.progress':
      return value === 0;
    case 'exit.progress':
      return value === 1;
    case 'trim.start':
      return Number(value) >= Number(valueOf({ objectId, parameter: 'trim.end' }) ?? 1);
    case 'trim.end':
      return Number(value) <= Number(valueOf({ objectId, parameter: 'trim.start' }) ?? 0);
    default:
      return false;
  }
}

/** What targets hold while the steps are walked one after the other. */
class TrackedValues {
  readonly #values = new Map<string, AnimationValue>();
  readonly #objects: ReadonlyMap<string, ObjectRecord>;
  readonly #context: ValueContext;

  constructor({ objects, initial = [] }: Omit<AuthoredSlide, 'steps'>, context: ValueContext = {}) {
    this.#objects = new Map(objects.map((object) => [object.id, object]));
    this.#context = context;
    for (const { target, value } of initial) this.#values.set(presentationAnimationTargetKey(target), value);
  }

  readonly valueOf: ValueOf = (target) => {
    const value = this.#values.get(presentationAnimationTargetKey(target));
    if (value !== undefined) return value;
    const object = this.#objects.get(target.objectId);
    return object && effectiveValue(object, target.parameter, this.#context);
  };

  hides(target: AnimationTarget, value = this.valueOf(target)): boolean {
    return valueHidesObject(target, value, this.valueOf);
  }

  play({ curves }: Pick<PresentationStep, 'curves'>): void {
    for (const curve of curves) {
      const last = effectivePresentationAnimationKeyframes(curve).at(-1);
      if (last) this.#values.set(presentationAnimationTargetKey(curve.target), last.value);
    }
  }
}

/** The objects that the step brings in and takes out. */
function movesThroughSight(step: PresentationStep, values: TrackedValues) {
  const entering = new Set<string>();
  const leaving = new Set<string>();
  for (const { target, keyframes } of step.curves) {
    const played = effectivePresentationAnimationKeyframes({ keyframes });
    const first = played[0];
    if (!first) continue;
    const before = [values.valueOf(target), ...(first.time === 0 ? [first.value] : [])];
    const after = played.at(-1)!.value;
    if (target.parameter === 'progress') {
      if (before.includes(0) && typeof after === 'number' && after > 0) entering.add(target.objectId);
    } else if (HIDING_PARAMETERS.has(target.parameter)) {
      const hides = values.hides(target, after);
      const changes = before.some((value) => values.hides(target, value) !== hides);
      if (changes) (hides ? leaving : entering).add(target.objectId);
    }
  }
  for (const { cue } of step.cues ?? []) if (cue.type === 'paragraph') entering.add(cue.object);
  return { entering, leaving };
}

// Exits that start with their entrance

export interface ExitJoinsEntrance {
  readonly issue: AnimationIssue;
  /** The ids of the steps in which the object, or something around or inside it, came in. */
  readonly entrances: readonly string[];
}

/** Exits in steps that start together with an entrance of the same object. The slide's effects are curves already. */
export function exitJoinsEntranceFindings(slide: AuthoredSlide): ExitJoinsEntrance[] {
  const hierarchy = new ObjectHierarchy(slide.objects);
  const values = new TrackedValues(slide);
  const findings: ExitJoinsEntrance[] = [];
  let chain: { readonly objectId: string; readonly stepId: string }[] = [];
  for (const [index, step] of slide.steps.entries()) {
    const { entering, leaving } = movesThroughSight(step, values);
    values.play(step);
    const continues = presentationStepJoinsClick(slide.steps, index) && step.start === 'with-previous';
    if (!continues) chain = [];
    for (const id of chain.length > 0 ? leaving : []) {
      const related = new Set([id, ...hierarchy.ancestors(id).map(idOf), ...hierarchy.descendants(id).map(idOf)]);
      const entrances = new Set(chain.filter(({ objectId }) => related.has(objectId)).map(({ stepId }) => stepId));
      if (entrances.size > 0) findings.push({ issue: exitIssue(step.id, id), entrances: [...entrances] });
    }
    chain.push(...[...entering].map((objectId) => ({ objectId, stepId: step.id })));
  }
  return findings;
}

function idOf({ id }: ObjectRecord): string {
  return id;
}

function exitIssue(stepId: string, objectId: string): AnimationIssue {
  const message = { code: 'animation.exit-joins-entrance', values: { step: stepId, id: objectId } } as const;
  return { code: 'exit-joins-entrance', stepId, objectId, at: stepPlace(stepId, 'start'), message };
}

/** The steps that an edit must let start after the one before, so that nothing leaves as it comes that didn't before. */
export function stepsLiftedAfterPrevious(
  before: Omit<AuthoredSlide, 'objects'>,
  after: Omit<AuthoredSlide, 'objects'>,
  objects: readonly ObjectRecord[],
): string[] {
  const pairsOf = ({ issue, entrances }: ExitJoinsEntrance) =>
    entrances.map((entrance) => `${issue.stepId} ${issue.objectId} ${entrance}`);
  const known = new Set(exitJoinsEntranceFindings({ ...before, objects }).flatMap(pairsOf));
  const lifted = new Set<string>();
  for (;;) {
    const steps = after.steps.map((step) =>
      lifted.has(step.id) ? { ...step, start: 'after-previous' as const } : step,
    );
    const clashing = exitJoinsEntranceFindings({ ...after, steps, objects })
      .filter((finding) => pairsOf(finding).some((pair) => !known.has(pair)))
      .map(({ issue }) => issue.stepId!);
    if (clashing.length === 0) return [...lifted];
    lifted.add(clashing[0]!);
  }
}

// What a step brings in

/** The curves by which the step brings the object into sight; none when it stays hidden all the same. */
export function stepEntranceCurves(
  slide: AuthoredSlide,
  step: PresentationStep,
  objectId: string,
  context?: ValueContext,
): readonly AnimationCurve[] {
  const hierarchy = new ObjectHierarchy(slide.objects);
  const object = hierarchy.get(objectId);
  if (!object) return [];
  const line = [object, ...hierarchy.ancestors(objectId)];
  const ids = new Set(line.map(idOf));
  const candidates = step.curves.filter(
    ({ target, keyframes }) =>
      keyframes.length > 0 && ids.has(target.objectId) && HIDING_PARAMETERS.has(target.parameter),
  );
  if (candidates.length === 0) return [];

  const values = new TrackedValues(slide, context);
  for (const each of slide.steps) {
    if (each.id === step.id) break;
    values.play(each);
  }
  const hidden = candidates.filter(({ target }) => values.hides(target));
  values.play(step);
  const shown = hidden.filter(({ target }) => !values.hides(target));
  const staysHidden = line.some((each) =>
    [...HIDING_PARAMETERS].some(
      (parameter) => animatesPresentationParameter(each, parameter) && values.hides({ objectId: each.id, parameter }),
    ),
  );
  return staysHidden ? [] : shown;
}

// Initial values that nobody needs any more

/** The initial values that go together with steps: those that only these steps had a use for. */
export function initialValuesTakenWithSteps(
  slide: Omit<AuthoredSlide, 'steps' | 'initial'>,
  initial: readonly InitialValue[],
  removed: readonly PresentationStep[],
  remaining: readonly PresentationStep[],
): readonly InitialValue[] {
  const gone = curvesByTarget(removed);
  const left = curvesByTarget(remaining);
  const objects = new Map(slide.objects.map((object) => [object.id, object]));
  const values = new TrackedValues({ ...slide, initial });
  return initial.filter((each) => {
    const { target, value } = each;
    const key = presentationAnimationTargetKey(target);
    if (!gone.has(key)) return false;
    const object = target.parameter === 'textPath' ? objects.get(target.objectId) : undefined;
    const others = object ? initial.filter((other) => other !== each) : [];
    if (object && !deliveryOnPath(object, initial) && deliveryOnPath(object, others)) return false;

    const kept = (left.get(key) ?? []).flatMap(({ keyframes }) =>
      keyframes.flatMap((keyframe) => [keyframe.value, ...(keyframe.interrupted ? [keyframe.interrupted.value] : [])]),
    );
    return kept.length === 0 || [value, ...kept].every((held) => values.hides(target, held));
  });
}

function curvesByTarget(steps: readonly PresentationStep[]): ReadonlyMap<string, readonly AnimationCurve[]> {
  const curves = new Map<string, AnimationCurve[]>();
  for (const curve of steps.flatMap((step) => presentationStepByComponents(step).curves)) {
    const key = presentationAnimationTargetKey(curve.target);
    curves.set(key, [...(curves.get(key) ?? []), curve]);
  }
  return curves;
}
