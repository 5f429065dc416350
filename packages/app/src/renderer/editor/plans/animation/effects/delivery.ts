/**
 * Words that come in paragraph by paragraph: each paragraph is called by a cue in a step, usually one for each click. Or
 * all of them come in one step, one after the other.
 */
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { InitialValue, PresentationStep, StepCue, StepEffect } from '@velmora/core/animation/records';
import { presentationStepJoinsClick } from '@velmora/core/animation/steps/clicks';
import { deliveryOnPath, startsOnPath } from '@velmora/core/animation/steps/step-reach';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { batchMembers, joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import type { EnterMotion } from '@velmora/core/objects/records/property-values';
import { readTextMotion } from '@velmora/core/objects/records/text-motion';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { motionTextParagraphs } from '@velmora/core/words/rich-text/numbered-paragraphs';
import { identifyTextParagraphs } from '../../identify-paragraphs.ts';
import type { StepChange } from '../step-removal.ts';
import { callsParagraphs, deliveredMotion, effectLikeDelivery } from './delivery-look.ts';
import { entranceOf, lossOperations, motionLoss } from './entrances.ts';
import type { AnimatedSlide } from './placement.ts';

export interface DeliveryOptions {
  /** The first paragraph comes with its text box, without a click of its own. */
  readonly firstShown: boolean;
  /** Where new steps go when no step brings the text in. */
  readonly at: number;
}

/** Gives each paragraph a click. Null for words without paragraphs that could be called. */
export function deliverByParagraph(
  slide: AnimatedSlide,
  objectId: string,
  { firstShown, at }: DeliveryOptions,
): OperationRecord | null {
  const object = slide.objects.find(({ id }) => id === objectId);
  const text = object && calledParagraphs(slide, object);
  if (!text || (object as { readonly enter?: EnterMotion }).enter?.delivery) return null;
  const motion = calledMotion(slide, object);
  // Whoever wrote the steps has decided already when each paragraph comes.
  if (slide.steps.some((step) => callsParagraphs(step, objectId))) return giveMotion(slide, objectId, motion);
  const entrance = entranceOf(slide, objectId);
  const loss = motionLoss(slide, objectId, 'enter', ({ effect }) => effect === 'pieces');
  const [first, ...others] = text.ids;
  const enters = entrance && changeOf(loss.changes, entrance.step.id);
  // Its pieces brought the text in until now: something has to go on doing that.
  const isLost = enters && (enters.effects || enters.keyframes);
  let called: readonly string[] = others;
  if (!firstShown && entrance) {
    loss.changes.set(entrance.step.id, withCue(enters!, cueOf(objectId, first!, entrance.time)));
  } else if (!firstShown) {
    called = text.ids;
  } else if (entrance && isLost) {
    const effect = entranceLike(motion, entrance.time);
    loss.changes.set(entrance.step.id, { ...enters, effects: { ...enters.effects, [objectId]: effect } });
  }
  const { steps } = authoredAnimation(slide);
  const place = entrance ? endOfClick(steps, slide.steps.indexOf(entrance.step)) : at;
  const made = called.map((id) => ({ minDuration: 0, curves: [], cues: [cueOf(objectId, id, 0)] }));
  return joinOperations([
    ...(text.identify ? [text.identify] : []),
    giveMotion(slide, objectId, motion),
    ...(made.length > 0
      ? [{ type: 'insertSteps', slideId: slide.id, steps: made, afterStepId: steps[place - 1]?.id ?? null } as const]
      : []),
    ...lossOperations(slide, withoutUnchanged(loss)),
  ]);
}

/**
 * Brings the paragraphs of texts in with a click each, in place of an effect that one step would play. Null where that
 * can't be: on a path, in words that a step can't name, and for a text that comes back.
 *
 * @param exchanged the step whose effects they replace
 */
export function enterByParagraph(
  slide: AnimatedSlide,
  objects: readonly SlideObject[],
  { exchanged, ...options }: DeliveryOptions & { readonly exchanged?: string | undefined },
): OperationRecord | null {
  const entering: OperationRecord[] = [];
  // What is inserted last at a place stands first there.
  for (const object of objects.toReversed()) {
    const isOther = entranceOf(slide, object.id)?.step.id !== exchanged;
    const operation =
      isOther || startsOnPath(object, slide.initial ?? []) ? null : deliverByParagraph(slide, object.id, options);
    if (!operation) return null;
    entering.push(operation);
    const isReplaced = !options.firstShown && drawsOnlyWords(object); // else the effect brings the box
    if (exchanged === undefined || !isReplaced) continue;
    entering.push({ type: 'updateStep', slideId: slide.id, stepId: exchanged, effects: { [object.id]: null } });
  }
  return joinOperations(entering);
}

/** All paragraphs come in one step. Null when no steps call them. */
export function deliverTogether(slide: AnimatedSlide, objectId: string): OperationRecord | null {
  const object = slide.objects.find(({ id }) => id === objectId);
  const motion = object && deliveredMotion(slide, object);
  if (!motion) return null;
  const { steps } = authoredAnimation(slide);
  const isCue = ({ cue }: StepCue) => cue.type === 'paragraph' && cue.object === objectId;
  const calling = steps.filter(({ cues = [] }) => cues.some(isCue));
  const [paragraph] = calledParagraphs(slide, object)?.ids ?? [];
  const callsFirst = calling.some(({ cues = [] }) =>
    cues.some(({ cue }) => cue.type === 'paragraph' && cue.object === objectId && cue.paragraph === paragraph),
  );
  const entrance = callsFirst ? undefined : entranceOf(slide, objectId)?.step.id;
  const receiving = steps.find(({ id }) => id === entrance) ?? calling[0];
  const isPlayed = receiving?.effects?.some((effect) => effect.objectId === objectId && effect.kind === 'enter');

  const loss = motionLoss(slide, objectId, 'enter', () => false);
  const target = { objectId, parameter: 'enter.progress' };
  const { delivery: _delivery, duration = slide.stepDuration, ...together } = motion;
  if (!receiving || isPlayed) {
    return joinOperations([giveMotion(slide, objectId, together), ...lossOperations(slide, loss)]);
  }
  const start = Math.min(...(receiving.cues?.filter(isCue).map(({ time }) => time) ?? []), Infinity);
  const from = Number.isFinite(start) ? start : 0;
  const count = Math.max(1, motionTextParagraphs(wordsOf(object)).filter(({ depth }) => depth === 0).length);
  // So long that each paragraph takes as long as it did alone.
  const end = wholeMicroseconds(from + duration + (duration / motion.spread) * (count - 1));
  const taken = new Set<string>();
  const newId = () => {
    const id = mintId('keyframe', taken);
    taken.add(id);
    return id;
  };
  const received = changeOf(loss.changes, receiving.id);
  loss.changes.set(receiving.id, {
    ...received,
    keyframes: {
      ...received.keyframes,
      [newId()]: { target, time: from, value: 0 },
      [newId()]: { target, time: end, value: 1 },
    },
  });
  return joinOperations([
    giveMotion(slide, objectId, together),
    ...lossOperations(slide, loss, [{ target, value: 0 }]),
  ]);
}

/** Whether the first paragraph comes without a click of its own; nothing for words that aren't called. */
export function isFirstParagraphShown(slide: AnimatedSlide, object: SlideObject): boolean | undefined {
  if (!deliveredMotion(slide, object)) return undefined;
  const [first] = motionTextParagraphs(wordsOf(object));
  return !slide.steps.some(({ cues = [] }) =>
    cues.some(({ cue }) => cue.type === 'paragraph' && cue.object === object.id && cue.paragraph === first?.id),
  );
}

export function setFirstParagraphShown(
  slide: AnimatedSlide,
  objectId: string,
  { firstShown, at }: DeliveryOptions,
): OperationRecord | null {
  const object = slide.objects.find(({ id }) => id === objectId);
  const motion = object && deliveredMotion(slide, object);
  const text = motion && calledParagraphs(slide, object);
  if (!text || isFirstParagraphShown(slide, object) === firstShown) return null;
  const [first] = text.ids;
  const { steps } = authoredAnimation(slide);
  const isFirst = ({ cue }: StepCue) => cue.type === 'paragraph' && cue.object === objectId && cue.paragraph === first;
  const changes = new Map<string, StepChange>();
  if (firstShown) {
    for (const { id: stepId, cues = [] } of steps) {
      const gone = cues.filter(isFirst);
      if (gone.length === 0) continue;
      const effect = entranceInPlaceOf(slide, object, stepId, gone[0]!.time);
      changes.set(stepId, {
        stepId,
        cues: Object.fromEntries(gone.map(({ id }) => [id, null])),
        ...(effect && changes.size === 0 && { effects: { [objectId]: effect } }),
      });
    }
    return joinOperations(lossOperations(slide, { changes, initial: [] }));
  }
  const calling = steps.findIndex(({ cues = [] }) =>
    cues.some(({ cue }) => cue.type === 'paragraph' && cue.object === objectId),
  );
  const place = calling < 0 ? Math.min(at, steps.length) : calling;
  const entrance = entranceOf(slide, objectId, slide.steps.slice(0, place));
  const identify = text.identify ? [text.identify] : [];
  if (!entrance) {
    const step = { minDuration: 0, curves: [], cues: [cueOf(objectId, first!, 0)] };
    const afterStepId = steps[place - 1]?.id ?? null;
    return joinOperations([...identify, { type: 'insertSteps', slideId: slide.id, steps: [step], afterStepId }]);
  }
  const { id: stepId, effects = [] } = entrance.step;
  const standing = effects.find((effect) => effect.objectId === objectId)?.effect;
  // The effect stood for the paragraph alone, and the paragraph has its own look.
  const stands = drawsOnlyWords(object) && standing === entranceLike(motion, 0).effect;
  const called = withCue({ stepId }, cueOf(objectId, first!, entrance.time));
  changes.set(stepId, stands ? { ...called, effects: { [objectId]: null } } : called);
  return joinOperations([...identify, ...lossOperations(slide, { changes, initial: [] })]);
}

/** Text on a path is one line: paragraphs that steps call come together when their text is put on one. */
export function withDeliveryForTextPath(slide: AnimatedSlide, operation: OperationRecord): OperationRecord {
  const paths = new Map<string, unknown>();
  const starts: InitialValue[] = [];
  for (const member of batchMembers(operation)) {
    if (member.type === 'updateObjectProperties') {
      for (const { property, value } of member.changes) if (property === 'textPath') paths.set(member.objectId, value);
    } else if (member.type === 'updateInitial') {
      starts.push(...member.values.filter(({ target }) => target.parameter === 'textPath'));
    }
  }
  const touched = new Set([...paths.keys(), ...starts.map(({ target }) => target.objectId)]);
  const together = Array.from(touched).flatMap((objectId) => {
    const object = slide.objects.find(({ id }) => id === objectId);
    const enter = object && deliveredMotion(slide, object);
    if (!enter) return [];
    const changed = { ...object, enter, ...(paths.has(objectId) && { textPath: paths.get(objectId) }) } as SlideObject;
    const initial = [...starts, ...authoredAnimation(slide).initial]; // the first one counts
    return deliveryOnPath(changed, initial) ? (deliverTogether(slide, objectId) ?? []) : [];
  });
  return together.length > 0 ? joinOperations([...together, operation])! : operation;
}

// Parts

interface CalledParagraphs {
  readonly ids: readonly string[];
  readonly identify?: OperationRecord;
}

/** Those that can be called, each with what is nested in it. */
function calledParagraphs(slide: AnimatedSlide, object: SlideObject): CalledParagraphs | undefined {
  const identify = identifyTextParagraphs(slide, object.id)?.identify;
  const ids = motionTextParagraphs(identify?.value ?? wordsOf(object)).flatMap(({ depth, id }) =>
    depth === 0 && id !== undefined ? [id] : [],
  );
  return ids.length > 0 ? { ids, ...(identify && { identify }) } : undefined;
}

const wordsOf = (object: SlideObject): string =>
  (object.type === 'text' || object.type === 'shape' ? object.text : undefined) ?? '';

function cueOf(object: string, paragraph: string, time: number): StepCue {
  return { id: mintId('cue', new Set()), time, cue: { type: 'paragraph', object, paragraph } };
}

function withCue(change: StepChange, { id, ...cue }: StepCue): StepChange {
  return { ...change, cues: { ...change.cues, [id]: cue } };
}

const changeOf = (changes: ReadonlyMap<string, StepChange>, stepId: string): StepChange =>
  changes.get(stepId) ?? { stepId };

function withoutUnchanged({ changes, initial }: ReturnType<typeof motionLoss>): ReturnType<typeof motionLoss> {
  return { changes: new Map(Array.from(changes).filter(([, change]) => Object.keys(change).length > 1)), initial };
}

/** Called paragraphs take no turns: of the motion their look stays. */
function calledMotion({ stepDuration }: AnimatedSlide, object: SlideObject): EnterMotion {
  const plain = readTextMotion('enter', { 'based-on': 'paragraph' }, []);
  const { enter = plain } = object as { readonly enter?: EnterMotion };
  const { from, interpolation, fade, duration = stepDuration } = enter;
  return {
    ...plain,
    from,
    ...(interpolation !== undefined && { interpolation }),
    ...(fade !== undefined && { fade }),
    delivery: 'by-paragraph',
    duration,
  };
}

function giveMotion({ id: slideId }: AnimatedSlide, objectId: string, value: EnterMotion): OperationRecord {
  return { type: 'updateObjectProperties', slideId, objectId, changes: [{ property: 'enter', value }] };
}

function endOfClick(steps: readonly PresentationStep[], index: number): number {
  let place = index + 1;
  while (presentationStepJoinsClick(steps, place)) place += 1;
  return place;
}

// Effects that stand for the first paragraph

type EffectRecord = Omit<StepEffect, 'objectId'>;

function entranceLike(motion: EnterMotion, delay: number): EffectRecord {
  const effect = effectLikeDelivery(motion) ?? 'fade';
  return { kind: 'enter', effect, duration: motion.duration ?? 0, ...(delay > 0 && { delay }) };
}

/** Of anything else the effect would take more away than the words, until it plays. */
function drawsOnlyWords(object: SlideObject): boolean {
  const { fill, strokeWeight, shadow } = object as Partial<Record<'fill' | 'strokeWeight' | 'shadow', unknown>>;
  return object.type === 'text' && !fill && !strokeWeight && !shadow;
}

/** The effect that plays as the cue did. Without one the paragraph is there from the start. */
function entranceInPlaceOf(
  slide: AnimatedSlide,
  object: SlideObject,
  stepId: string,
  time: number,
): EffectRecord | undefined {
  const motion = deliveredMotion(slide, object)!;
  const isLikeEffect = effectLikeDelivery(motion) !== undefined;
  const place = slide.steps.findIndex(({ id }) => id === stepId);
  const isMoved = slide.steps
    .slice(0, place + 1)
    .some(({ curves }) => curves.some(({ target }) => target.objectId === object.id));
  return isLikeEffect && !isMoved && drawsOnlyWords(object) ? entranceLike(motion, time) : undefined;
}
