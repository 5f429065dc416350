/**
 * An animation fitted to the objects that its slide really has.
 *
 * Files are read before anybody knows what the slide inherits. So only here does it show that an object is gone or can't
 * do what is asked of it. What can play stays; the rest is told and left out, and the file keeps it.
 */
import type { KeyPath } from '../../messages/any-message.ts';
import { authorReason } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { holdsWords } from '../../objects/object-words.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import { motionTextParagraphs } from '../../words/rich-text/numbered-paragraphs.ts';
import type {
  AnimationCurve,
  AnimationIssue,
  AnimationKeyframe,
  AnimationTarget,
  Cue,
  InitialValue,
  PresentationAnimation,
  PresentationStep,
  StepCue,
  StepEffect,
} from '../records.ts';
import { canonicalPresentationAnimationTarget, canonicalPresentationAnimationValueSyntax } from '../target-values.ts';
import { animationCurveName, cuePlace, initialValuePlace, stepCurvePlace, stepPlace } from '../targets.ts';

/** An object with the words that it shows. */
export type WordedRecord = ObjectRecord & { readonly text?: string };

export interface FittedAnimation {
  readonly animation: PresentationAnimation;
  readonly issues: readonly AnimationIssue[];
  /** Steps that the author left empty, which still are clicks. */
  readonly authoredEmptyStepIds: readonly string[];
}

/**
 * Initial values are fitted before the steps, and both add to one list, so the issues come in that
 * order. Each step stays even when nothing in it can play, which keeps the number and order of
 * steps.
 */
export function validatePresentationAnimation(
  { autoStart, initial = [], steps }: PresentationAnimation,
  objects: readonly WordedRecord[],
): FittedAnimation {
  const fitting = new Fitting(objects);
  const kept = initial.flatMap((value) => fitting.initialValue(value));
  const fitted = steps.map((step) => fitting.step(step));
  return {
    animation: { ...(autoStart && { autoStart }), ...(kept.length > 0 && { initial: kept }), steps: fitted },
    issues: fitting.issues,
    authoredEmptyStepIds: steps.flatMap((step) => (isEmptyStep(step) ? [step.id] : [])),
  };
}

type StepContent = Pick<PresentationStep, 'curves' | 'cues' | 'effects'>;

/**
 * A missing list counts as an empty one. The fitting asks this of the authored steps, not the
 * fitted ones, so a step that lost everything on the way isn't taken for one left empty on
 * purpose.
 */
export function isEmptyStep({ curves, cues = [], effects = [] }: StepContent): boolean {
  return curves.length + cues.length + effects.length === 0;
}

/** Where something stands, for the issue about it. */
type Place = Pick<AnimationIssue, 'at' | 'objectId' | 'stepId'>;

/**
 * Serves one run: it looks objects up by id and gathers issues while the parts are fitted. Its
 * methods drop what fails and report it, rather than throw to their caller.
 */
class Fitting {
  readonly issues: AnimationIssue[] = [];
  readonly #objects: ReadonlyMap<string, WordedRecord>;

  constructor(objects: readonly WordedRecord[]) {
    // Of two objects with the same id, the later one counts.
    this.#objects = new Map(objects.map((object) => [object.id, object]));
  }

  initialValue(item: InitialValue): InitialValue[] {
    const { objectId } = item.target;
    const place: Place = { objectId, at: initialValuePlace(animationCurveName(item.target)) };
    const target = this.#target(item.target, place);
    // The value is looked at only once the target is known to be good, so a bad target gives one
    // issue and not a second one about its value.
    const checked = target && this.#checked(() => this.#withValue(item, target, place.at), place);
    return checked ? [{ ...checked, target }] : [];
  }

  step(step: PresentationStep): PresentationStep {
    // Cues and effects are taken out of `rest`, so a list of which nothing is left disappears from
    // the step. Were they still in `rest`, the authored list would come back through the spread.
    const { cues: authoredCues, effects: authoredEffects, ...rest } = step;
    const curves = step.curves.flatMap((curve) => this.#curve(step.id, curve));
    const cues = authoredCues?.filter((cue) => this.#plays(step.id, cue));
    const effects = authoredEffects?.filter((effect) => this.#hasObject(step.id, effect));
    return {
      ...rest,
      curves,
      ...(cues && cues.length > 0 && { cues }),
      ...(effects && effects.length > 0 && { effects }),
    };
  }

  #curve(stepId: string, curve: AnimationCurve): AnimationCurve[] {
    const name = animationCurveName(curve.target);
    const { objectId } = curve.target;
    // The target is settled before the keyframes. When it fails, the curve gives a single issue at
    // its own place, however many keyframes it has.
    const target = this.#target(curve.target, { stepId, objectId, at: stepCurvePlace(stepId, name) });
    if (!target) return [];
    const keyframes = curve.keyframes.flatMap((keyframe) => {
      const at = stepCurvePlace(stepId, name, keyframe.id);
      // A keyframe stands or falls as a whole: a bad interrupted value drops it just as a bad main
      // value does. The `undefined` of a failed check becomes an empty list, which `flatMap`
      // leaves out.
      return this.#checked(() => this.#keyframe(keyframe, target, at), { stepId, objectId, at }) ?? [];
    });
    // A curve needs at least one keyframe to stay. With two keyframes of which one has the value
    // `much`, it stays with the other.
    return keyframes.length > 0 ? [{ ...curve, target, keyframes }] : [];
  }

  #keyframe(keyframe: AnimationKeyframe, target: AnimationTarget, at: KeyPath): AnimationKeyframe {
    const { interrupted } = keyframe;
    // The longer paths go to the value check, while the issue itself is placed at the keyframe by
    // the caller.
    return {
      ...this.#withValue(keyframe, target, [...at, 'value']),
      ...(interrupted && { interrupted: this.#withValue(interrupted, target, [...at, 'interrupted', 'value']) }),
    };
  }

  /** Throws for a value that the target can't hold. */
  #withValue<Item extends Pick<InitialValue, 'value'>>(item: Item, target: AnimationTarget, at: KeyPath): Item {
    // Relies on `#target` having accepted the target first; both ways here go through it.
    const { type } = this.#objects.get(target.objectId)!;
    const value = canonicalPresentationAnimationValueSyntax(item.value, target, at, { type });
    return { ...item, value };
  }

  /** The target as its object has it. */
  #target(target: AnimationTarget, place: Place): AnimationTarget | undefined {
    const object = this.#objects.get(target.objectId);
    try {
      return canonicalPresentationAnimationTarget(target, object);
    } catch (error) {
      // The same failure has two codes: `picture.crop` is ignored animation because the picture
      // exists, while `gone.opacity` names an unknown object.
      this.#report(object ? 'ignored-animation' : 'unknown-object', authorReason(error), place);
      return undefined;
    }
  }

  /**
   * Takes a function and not a finished value, because the check has to throw inside this `try`
   * for its reason to become an issue.
   */
  #checked<Item>(check: () => Item, place: Place): Item | undefined {
    try {
      return check();
    } catch (error) {
      this.#report('ignored-animation-value', authorReason(error), place);
      return undefined;
    }
  }

  /**
   * Used as a filter, but it also reports, so it must run once for each cue or the issue would be
   * told twice.
   */
  #plays(stepId: string, { id, cue }: StepCue): boolean {
    const place: Place = { stepId, objectId: cue.object, at: cuePlace(stepPlace(stepId), id) };
    const object = this.#objects.get(cue.object);
    const problem = cueProblem(cue, object);
    if (!problem) return true;
    const isAboutParagraph = problem.code === 'cue.paragraph' || problem.code === 'cue.no-text';
    const code = isAboutParagraph ? 'unknown-paragraph' : 'ignored-animation';
    // A missing object decides the code before the kind of problem does, even for a paragraph cue.
    this.#report(object ? code : 'unknown-object', problem, place);
    return false;
  }

  /**
   * Asks just whether the object is there; its type plays no part. The issue's place ends in the
   * object's id.
   */
  #hasObject(stepId: string, { objectId }: StepEffect): boolean {
    if (this.#objects.has(objectId)) return true;
    const message: AuthorMessage = { code: 'animation.object-unknown', values: { id: objectId } };
    this.#report('unknown-object', message, { stepId, objectId, at: stepPlace(stepId, 'effects', objectId) });
    return false;
  }

  #report(code: string, message: AuthorMessage, place: Place): void {
    this.issues.push({ code, ...place, message });
  }
}

/** Why a cue can't play on its object; nothing when it can. */
export function cueProblem(cue: Cue, object: WordedRecord | undefined): AuthorMessage | undefined {
  const { object: id } = cue;
  if (!object) return { code: 'scene.not-on-slide', values: { id } };
  const { type, text } = object;
  switch (cue.type) {
    case 'paragraph': {
      // The order decides which reason is told. A picture without words is told to be no text, not
      // to have none, and the paragraph is looked for only where there are words.
      if (type !== 'text' && type !== 'shape') return { code: 'cue.not-text', values: { id } };
      if (!holdsWords(text)) return { code: 'cue.no-text', values: { id } };
      const { paragraph } = cue;
      const isThere = motionTextParagraphs(text).some((each) => each.id === paragraph);
      return isThere ? undefined : { code: 'cue.paragraph', values: { id, paragraph } };
    }
    case 'play':
      return type === 'audio' || type === 'video' || type === 'web-video'
        ? undefined
        : { code: 'cue.media-type', values: { id } };
    case 'clip':
      // Text with a model can play a clip but takes no stride, and any given stride counts, even
      // 0. Text without a model goes on to the last line and is told to be no model.
      if (type === 'text' && object.model) {
        return cue.stride === undefined ? undefined : { code: 'cue.text-stride', values: { id } };
      }
      return type === 'model' ? undefined : { code: 'cue.not-model', values: { id } };
  }
}
