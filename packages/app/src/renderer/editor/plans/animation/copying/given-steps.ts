/** What the steps of a copied animation are for the objects that get it, as operations. */
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { initialValuesTakenWithSteps } from '@velmora/core/animation/effects/entrances';
import type {
  AnimationCurve,
  AnimationKeyframe,
  AnimationValue,
  CurveLoop,
  PresentationStep,
  StepCue,
  StepEffect,
} from '@velmora/core/animation/records';
import type { SamplingContext } from '@velmora/core/animation/sampling/sample-slide';
import { keptStep } from '@velmora/core/animation/steps/loop-starts';
import { presentationStepByComponents } from '@velmora/core/animation/steps/point-curves';
import { stepSurroundings } from '@velmora/core/animation/steps/step-reach';
import {
  joinedPointParameter,
  presentationAnimationTargetKey,
  presentationPointComponents,
} from '@velmora/core/animation/targets';
import { effectiveValue } from '@velmora/core/animation/values/object-values';
import { sameData } from '@velmora/core/base/data/plain-data';
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { OperationOf, OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { identifyTextParagraphs } from '../../identify-paragraphs.ts';
import { copiedMotions } from './compatibility.ts';
import type { CopiedAnimation, CopiedCurve, CopiedStep, RestContext } from './copy.ts';
import { copiedCue, tellValue } from './tell-values.ts';

/**
 * Everything that is the same for all objects of one paste. It is passed along unchanged while the
 * set of objects shrinks, so an attempt with fewer objects starts from the same slide and copy.
 */
export interface Giving {
  /** With the curves of its effects. */
  readonly slide: ResolvedSlide;
  readonly copy: CopiedAnimation;
  /** The copy is from another slide. */
  readonly isElsewhere: boolean;
  readonly context: SamplingContext;
  readonly rest: RestContext;
}

export interface GivenAnimation {
  /**
   * Preparations come first, since later operations may refer to what they set up, such as the
   * paragraph ids that cues call.
   */
  readonly operations: readonly OperationRecord[];
  /** For each copied step the one that plays it; nothing where it has nothing for any of the objects. */
  readonly stepIds: readonly (string | undefined)[];
}

type InitialChange = OperationOf<'updateInitial'>['values'][number];

/** What a copied step does with the objects. */
interface GivenStep {
  readonly curves: readonly AnimationCurve[];
  readonly cues: readonly StepCue[];
  readonly effects: readonly StepEffect[];
}

/**
 * Each target gets its own version of every copied step, then the versions are merged step by
 * step, so that several objects still play in one step. Only the last part differs by place: new
 * steps elsewhere, updates of existing steps on the copy's own slide.
 */
export function givenAnimation(giving: Giving, targets: readonly SlideObject[]): GivenAnimation {
  const { slide, copy, isElsewhere } = giving;
  // One set serves all targets and steps, so two objects can't be given the same new id within one
  // paste.
  const taken = new Set<string>();
  const newId = (prefix: string): string => {
    const id = mintId(prefix, taken);
    taken.add(id);
    return id;
  };
  const given = targets.map((target) => givenTo(giving, target, newId));
  // The steps of each target have the same length and order as those of the copy, even where one
  // is empty. The index pairs them, so an empty step must not be filtered out before this.
  const steps = copy.steps.map((_, order): GivenStep => {
    const all = given.map((each) => each.steps[order]!);
    return {
      curves: all.flatMap(({ curves }) => curves),
      cues: all.flatMap(({ cues }) => cues),
      effects: all.flatMap(({ effects }) => effects),
    };
  });
  const ids = new Set(targets.map(({ id }) => id));
  // The order matters: the map keeps the last entry for a target. Where an old value would be
  // removed and the copy brings one for the same parameter, the copied value wins over the null.
  const values = [...(isElsewhere ? [] : unneededValues(giving, ids)), ...given.flatMap(({ initial }) => initial)];
  const byTarget = new Map(values.map((each) => [presentationAnimationTargetKey(each.target), each]));
  const preparations = [
    ...given.flatMap(({ prepare }) => prepare),
    ...(byTarget.size > 0
      ? [{ type: 'updateInitial', slideId: slide.id, values: [...byTarget.values()] } as const]
      : []),
  ];
  const played = isElsewhere ? newSteps(giving, steps, newId) : changedSteps(giving, steps, ids, newId);
  return { ...played, operations: [...preparations, ...played.operations] };
}

// For one object

function givenTo(giving: Giving, object: SlideObject, newId: (prefix: string) => string) {
  // Translates the copy for one object without touching the slide: values are told relative to
  // this object, cues and effects point at it, and what must be set up beforehand is returned
  // separately.
  const { slide, copy, isElsewhere, rest } = giving;
  const { id: objectId } = object;
  const target = { object, context: rest };
  const words = identifyTextParagraphs(slide, objectId);
  const steps = copy.steps.map(({ curves, cues, effect }): GivenStep => ({
    curves: curves.map((curve) => toldCurve(copy, curve, target, newId)),
    cues: cues.flatMap((each) => {
      // A cue can have no counterpart here, as when the third paragraph is called and this text
      // has only two. It is then dropped, and its step may end up empty.
      const cue = copiedCue(each, object, words?.ids ?? []);
      return cue ? [{ id: newId('cue'), time: each.time, cue }] : [];
    }),
    effects: effect ? [{ ...effect, objectId }] : [],
  }));
  const told = copy.initial.map(({ target: { parameter }, value, growth }) => ({
    target: { objectId, parameter },
    value: tellValue(copy, target, parameter, value, growth),
  }));
  // What earlier steps move stays as it is for them: the copy begins with its own first step there.
  const moved = isElsewhere && copy.steps.length > 0 ? movedParameters(slide, objectId) : new Set<string>();
  // The values before the first step are split in two: those of parameters that the object's
  // existing steps move become jumps in the first pasted step, the rest become initial values of
  // the slide.
  const cuts = told.filter((each) => moved.has(each.target.parameter));
  // A told value of null is marked with clear, unlike the plain null that unneededValues gives.
  const initial = told
    .filter((each) => !moved.has(each.target.parameter))
    .map((each): InitialChange => ({ ...each, ...(each.value === null && { clear: true }) }));
  // Paragraphs are given ids only if a cue that was kept calls one, so a text that gets just
  // movement isn't changed for it.
  const calls = steps.some(({ cues }) => cues.some(({ cue }) => cue.type === 'paragraph'));
  // A motion that the object already has in the same form is left out, so no property change is
  // written for it.
  const motions = Object.entries(copiedMotions(copy, object)).filter(
    ([kind, motion]) => !sameData((object as unknown as Record<string, unknown>)[kind], motion),
  );
  const prepare: OperationRecord[] = [
    ...(calls && words?.identify ? [words.identify] : []),
    ...(motions.length > 0
      ? [
          {
            type: 'updateObjectProperties',
            slideId: slide.id,
            objectId,
            changes: motions.map(([property, value]) => ({ property, value })),
          } as OperationRecord,
        ]
      : []),
  ];
  const [first, ...others] = steps;
  // Jumps are only written into a first step without an effect. With one, the curves stay as they
  // were told.
  const begun =
    first && first.effects.length === 0 ? { ...first, curves: begunCurves(first, object, rest, cuts, newId) } : first;
  return { prepare, initial, steps: begun ? [begun, ...others] : steps };
}

function toldCurve(
  copy: CopiedAnimation,
  { target: { parameter }, keyframes, loop }: CopiedCurve,
  target: { readonly object: SlideObject; readonly context: RestContext },
  newId: (prefix: string) => string,
): AnimationCurve {
  // Keyframes get new ids, and the loop refers to one of them by id, so the old ids are mapped to
  // the new ones before the curve is put together.
  const ids = new Map(keyframes.map(({ id }) => [id, newId('keyframe')]));
  return {
    target: { objectId: target.object.id, parameter },
    keyframes: keyframes.map(({ growth, interrupted, ...keyframe }): AnimationKeyframe => {
      // The value at an interruption is told with the same growth as the keyframe it belongs to,
      // so both are in the terms of the new object.
      const tell = (value: AnimationValue) => tellValue(copy, target, parameter, value, growth);
      return {
        ...keyframe,
        id: ids.get(keyframe.id)!,
        value: tell(keyframe.value),
        ...(interrupted && { interrupted: { ...interrupted, value: tell(interrupted.value) } }),
      };
    }),
    ...withLoop(loop, ids),
  };
}

function withLoop(loop: CurveLoop | undefined, ids: ReadonlyMap<string, string>): { readonly loop?: CurveLoop } {
  // A loop is kept only if the keyframe it names is among those mapped; otherwise the curve comes
  // without a loop and not with a dangling id.
  const loopKeyframe = loop && ids.get(loop.loopKeyframe);
  return loopKeyframe === undefined ? {} : { loop: { ...loop!, loopKeyframe } };
}

function movedParameters({ steps }: ResolvedSlide, objectId: string): ReadonlySet<string> {
  // A curve that moves a whole point counts for its axes too: one on frame.position also reports
  // frame.x and frame.y. The slide holds the curves of its effects, so what an effect moves is
  // included.
  const own = steps.flatMap(({ curves }) => curves.filter(({ target }) => target.objectId === objectId));
  return new Set(
    own.flatMap(({ target: { parameter } }) => [
      parameter,
      ...presentationPointComponents(parameter).map((axis) => axis.parameter),
    ]),
  );
}

/** The first step jumps to what the copied object held before it. */
function begunCurves(
  { curves }: GivenStep,
  object: SlideObject,
  rest: RestContext,
  cuts: readonly Pick<InitialChange, 'target' | 'value'>[],
  newId: (prefix: string) => string,
): readonly AnimationCurve[] {
  // Works as a list of what is still to be placed: each curve that takes a value removes it, and
  // what is left at the end gets curves of its own.
  const values = new Map(cuts.map(({ target, value }) => [target.parameter, value]));
  const jump = (value: AnimationValue): AnimationKeyframe => ({
    id: newId('keyframe'),
    time: 0,
    value,
    interpolation: 'hold',
  });
  const begun = curves.map((curve) => {
    const { parameter } = curve.target;
    const axes = presentationPointComponents(parameter);
    // A curve of a whole point can take values that were held for its single axes.
    const held = [parameter, ...axes.map((axis) => axis.parameter)].filter((each) => values.has(each));
    if (held.length === 0) return curve;
    // An axis without a held value falls back to what the object has at rest. If only frame.x is
    // held at 400 and the object rests at y 300, a curve on frame.position begins at x 400 and y
    // 300.
    const at = (each: string) => values.get(each) ?? effectiveValue(object, each, rest) ?? null;
    const value =
      axes.length > 0 ? Object.fromEntries(axes.map((axis) => [axis.axis, at(axis.parameter)])) : at(parameter);
    // These are removed even if no jump is added below, or the parameter would get a second curve
    // in the same step.
    for (const each of held) values.delete(each);
    const [first] = curve.keyframes;
    // A plain keyframe at time 0 already sets where the curve begins, so it needs no jump. An
    // interrupted one still gets the jump in front of it.
    const startsThere = first?.time === 0 && !first.interrupted;
    return startsThere ? curve : { ...curve, keyframes: [jump(value), ...curve.keyframes] };
  });
  // What the copied object held but doesn't move in its first step still has to be set there, so
  // it gets a curve with nothing but the jump.
  const alone = Array.from(values, ([parameter, value]): AnimationCurve => ({
    target: { objectId: object.id, parameter },
    keyframes: [jump(value)],
  }));
  return [...begun, ...alone];
}

// Elsewhere

function newSteps(
  { slide, copy }: Giving,
  given: readonly GivenStep[],
  newId: (prefix: string) => string,
): GivenAnimation {
  const surroundings = stepSurroundings(slide.objects, slide.initial ?? []);
  // A step that has no curve, cue or effect for any target gets no id, and that marks it as left
  // out both here and for whoever reads the step ids.
  const stepIds = given.map(({ curves, cues, effects }) =>
    curves.length + cues.length + effects.length > 0 ? newId('step') : undefined,
  );
  const steps = given.flatMap(({ curves, cues, effects }, order): PresentationStep[] => {
    const id = stepIds[order];
    if (id === undefined) return [];
    // The start is kept only if the copied step just before is pasted too. The first one has none
    // before it and the step after a gap has lost its own, so neither gets tied to a step it
    // didn't follow in the copy.
    const { start, minDuration, repeatCount, loopStart } = copy.steps[order]!;
    const step: PresentationStep = {
      id,
      ...(start && stepIds[order - 1] !== undefined && { start }),
      minDuration,
      ...(repeatCount !== undefined && { repeatCount }),
      ...(loopStart !== undefined && { loopStart }),
      curves,
      ...(cues.length > 0 && { cues }),
      ...(effects.length > 0 && { effects }),
    };
    return [keptStep(step, surroundings)];
  });
  // Without steps there is no operation at all, instead of an insertion of nothing.
  return { stepIds, operations: steps.length > 0 ? [{ type: 'insertSteps', slideId: slide.id, steps }] : [] };
}

// In the slide's own steps

function changedSteps(
  { slide, copy }: Giving,
  given: readonly GivenStep[],
  ids: ReadonlySet<string>,
  newId: (prefix: string) => string,
): GivenAnimation {
  // Updates are worked out against the authored steps and not those of the given slide, which also
  // hold the curves that effects expand to.
  const steps = new Map(authoredAnimation(slide).steps.map((step) => [step.id, step]));
  const operations = copy.steps.flatMap((copied, order) => {
    // The step must exist: pasteAnimationOperation refuses the paste beforehand if a copied step
    // is gone. A step with nothing to change adds no operation.
    return stepUpdate(slide.id, steps.get(copied.stepId)!, copied, given[order]!, ids, newId) ?? [];
  });
  return { stepIds: copy.steps.map(({ stepId }) => stepId), operations };
}

function stepUpdate(
  slideId: string,
  step: PresentationStep,
  copied: CopiedStep,
  { curves, cues, effects }: GivenStep,
  ids: ReadonlySet<string>,
  newId: (prefix: string) => string,
): OperationRecord | null {
  // Only curves of the objects that get the copy can be replaced; those of others in the same step
  // aren't looked at.
  const own = step.curves.filter(({ target }) => ids.has(target.objectId));
  const isGone = replacedBy(copied);
  // These curves are removed keyframe by keyframe. Where a whole point goes but the copy writes
  // only one axis, the other is split off and written again: with frame.position at y 10 and then
  // 20, and a copied frame.x, a curve on frame.y with 10 and 20 remains.
  const gone = own.filter(isGone);
  // One axis of a point that moved as a whole: the others go on by themselves.
  const left = gone
    .filter(({ target }) => presentationPointComponents(target.parameter).length > 0)
    .flatMap((curve) => presentationStepByComponents({ curves: [curve] }).curves.filter((axis) => !isGone(axis)))
    .map(({ target, keyframes, loop }): AnimationCurve => {
      // The old ids are set to null in the same update, so the remaining axis needs new ones or it
      // would collide with its own removal.
      const renamed = new Map(keyframes.map(({ id }) => [id, newId('keyframe')]));
      return {
        target,
        keyframes: keyframes.map(({ path: _path, ...keyframe }) => ({ ...keyframe, id: renamed.get(keyframe.id)! })),
        ...withLoop(loop, renamed),
      };
    });
  const all = [...left, ...curves];
  // Null removes a keyframe, a record adds one. Removals and additions go into one record by id,
  // which is why the ids of the two must differ.
  const keyframes = new Map<string, NonNullable<OperationOf<'updateStep'>['keyframes']>[string]>([
    ...gone.flatMap((curve) => curve.keyframes.map(({ id }) => [id, null] as const)),
    ...all.flatMap(({ target, keyframes: told }) =>
      told.map(({ id, ...keyframe }) => [id, { ...keyframe, target }] as const),
    ),
  ]);
  // If a looping curve is replaced by one without a loop on the same target, the loop has to be
  // cleared by an explicit null, since a target that isn't listed says nothing about its loop.
  const looped = new Set(gone.flatMap(({ target, loop }) => (loop ? [presentationAnimationTargetKey(target)] : [])));
  const loops = all.flatMap(({ target, loop }) =>
    loop || looped.has(presentationAnimationTargetKey(target)) ? [{ target, loop: loop ?? null }] : [],
  );
  const called = new Map<string, NonNullable<OperationOf<'updateStep'>['cues']>[string]>([
    ...(step.cues ?? [])
      .filter((old) => cues.some((cue) => replacesCue(cue, old)))
      .map(({ id }) => [id, null] as const),
    ...cues.map(({ id, ...cue }) => [id, cue] as const),
  ]);
  // Effects are keyed by object, so an object has one entry at most in the update of a step.
  const played = effects.map(({ objectId, ...effect }) => [objectId, effect] as const);
  if (keyframes.size + called.size + played.length === 0) return null;
  return {
    type: 'updateStep',
    slideId,
    stepId: step.id,
    ...(keyframes.size > 0 && { keyframes: Object.fromEntries(keyframes) }),
    ...(called.size > 0 && { cues: Object.fromEntries(called) }),
    ...(played.length > 0 && { effects: Object.fromEntries(played) }),
    ...(loops.length > 0 && { loops }),
  };
}

/** An effect moves its object alone; otherwise what else moves on it stays. */
function replacedBy({ curves, effect }: CopiedStep): (curve: Pick<AnimationCurve, 'target'>) => boolean {
  // Parameters match as a point and its axes in both directions: a copied frame.x replaces a curve
  // on frame.x or frame.position, and a copied frame.position replaces one on frame.x. A curve on
  // opacity stays unless the copy writes opacity or has an effect.
  const written = new Set(curves.map(({ target }) => target.parameter));
  return ({ target: { parameter } }) =>
    effect !== undefined ||
    written.has(parameter) ||
    written.has(joinedPointParameter(parameter) ?? parameter) ||
    presentationPointComponents(parameter).some((axis) => written.has(axis.parameter));
}

/** A sound starts once in a step, and a paragraph comes once. A model plays one Action after the other. */
function replacesCue({ time, cue }: StepCue, { time: oldTime, cue: old }: StepCue): boolean {
  if (cue.type !== old.type || cue.object !== old.object) return false;
  if (cue.type === 'paragraph') return old.type === 'paragraph' && cue.paragraph === old.paragraph;
  // A play cue replaces another for the same object at whatever time, so one at 0.5 takes the
  // place of one at 2. Other kinds only replace a cue at exactly the same time.
  return cue.type === 'play' || time === oldTime;
}

/** Values before the first step that only served what the copied effects replace. */
function unneededValues({ slide, copy }: Giving, ids: ReadonlySet<string>): readonly InitialChange[] {
  // Only steps in which the copy plays an effect matter, as those are the ones where all curves of
  // the targets are replaced.
  const played = new Set(copy.steps.flatMap(({ stepId, effect }) => (effect ? [stepId] : [])));
  if (played.size === 0) return [];
  const { initial, steps } = authoredAnimation(slide);
  const isOwn = ({ target }: Pick<AnimationCurve, 'target'>) => ids.has(target.objectId);
  // The steps are divided as if the curves of the targets were taken out: what goes on one side,
  // what stays on the other. Steps without a copied effect stay whole, so an initial value that
  // they still need can be seen to be in use.
  const removed = steps
    .filter(({ id }) => played.has(id))
    .map((step) => ({ ...step, curves: step.curves.filter(isOwn) }));
  const remaining = steps.map((step) =>
    played.has(step.id) ? { ...step, curves: step.curves.filter((curve) => !isOwn(curve)) } : step,
  );
  return initialValuesTakenWithSteps(slide, initial, removed, remaining).map(({ target }) => ({ target, value: null }));
}
