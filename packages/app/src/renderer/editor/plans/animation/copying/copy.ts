/**
 * All that animates one object, taken out of its slide to be given to others: what it holds before the first step, and
 * what each step does with it. The values are its own; `tell-values` says what they are for another object.
 */
import { loneObject, loneObjectValues } from '@velmora/core/animation/edits/lone-object';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type {
  AnimationCurve,
  AnimationKeyframe,
  InitialValue,
  PresentationStep,
  StepCue,
  StepEffect,
} from '@velmora/core/animation/records';
import type { SamplingContext } from '@velmora/core/animation/sampling/sample-slide';
import { presentationStepJoinsClick } from '@velmora/core/animation/steps/clicks';
import { joinedPointParameter } from '@velmora/core/animation/targets';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { CopySource } from '../../../../../shared/contracts/media.ts';
import { identifyTextParagraphs } from '../../identify-paragraphs.ts';
import type { AnimatedSlide } from '../effects/placement.ts';

/** Where it was copied: on that slide its steps are the slide's own. */
export interface AnimationSource extends CopySource {
  readonly slideId: string;
}

export interface CopiedAnimation {
  readonly source: AnimationSource;
  /** As it is at rest. */
  readonly object: SlideObject;
  /** What decides the values that the object doesn't set itself. */
  readonly context: RestContext;
  readonly initial: readonly CopiedInitial[];
  readonly steps: readonly CopiedStep[];
}

export type RestContext = ReturnType<typeof restContext>;

export type CopiedInitial = InitialValue & Grown;

/** The steps between them, in which the object does nothing, are left out. */
export interface CopiedStep extends Pick<PresentationStep, 'start' | 'minDuration' | 'repeatCount' | 'loopStart'> {
  readonly stepId: string;
  readonly curves: readonly CopiedCurve[];
  readonly cues: readonly CopiedCue[];
  readonly effect?: StepEffect;
}

export interface CopiedCurve extends Omit<AnimationCurve, 'keyframes'> {
  readonly keyframes: readonly CopiedKeyframe[];
}

export type CopiedKeyframe = AnimationKeyframe & Grown;

/** How much larger than at rest the object is when it is at that place. */
interface Grown {
  readonly growth?: Growth;
}

export interface Growth {
  readonly x: number;
  readonly y: number;
}

export interface CopiedCue extends StepCue {
  /** The place of the paragraph that it calls among those of the object. */
  readonly paragraph?: number;
}

export function isAnimated({ initial = [], steps }: Pick<ResolvedSlide, 'initial' | 'steps'>, id: string): boolean {
  return (
    initial.some(({ target }) => target.objectId === id) ||
    steps.some(
      ({ curves, cues = [], effects = [] }) =>
        curves.some(({ target }) => target.objectId === id) ||
        effects.some(({ objectId }) => objectId === id) ||
        cues.some(({ cue }) => cue.object === id),
    )
  );
}

/** Null for an object that nothing animates. */
export function copyAnimation(
  slide: ResolvedSlide,
  objectId: string,
  source: CopySource,
  context: SamplingContext,
): CopiedAnimation | null {
  const object = slide.objects.find(({ id }) => id === objectId);
  if (!object) return null;
  const authored = authoredAnimation(slide);
  const growthAt = growthOf(slide, object, context);
  const initial = authored.initial
    .filter(({ target }) => target.objectId === objectId)
    .map((each) => ({ ...each, ...growthAt(each.target.parameter, null, 0) }));
  const steps = copiedSteps({ ...slide, ...authored }, objectId).map((step) => ({
    ...step,
    curves: step.curves.map((curve) => ({
      ...curve,
      keyframes: curve.keyframes.map((keyframe) => ({
        ...keyframe,
        ...growthAt(curve.target.parameter, step.stepId, keyframe.time),
      })),
    })),
  }));
  if (initial.length + steps.length === 0) return null;
  return {
    source: { ...source, slideId: slide.id },
    object,
    context: restContext(slide, context),
    initial,
    steps,
  };
}

/** With the place of a camera that the slide has set up by itself. */
export function restContext({ objects }: Pick<ResolvedSlide, 'objects'>, context: SamplingContext) {
  const { size, defaultScale, textStyles } = context;
  const camera = objects.find((object) => object.type === 'camera');
  return { size, defaultScale, textStyles, ...(size && { cameraPosition: resolveSlideCamera(size, camera).position }) };
}

function copiedSteps(slide: AnimatedSlide, objectId: string): readonly CopiedStep[] {
  const paragraphs = identifyTextParagraphs(slide, objectId)?.ids ?? [];
  const copied: CopiedStep[] = [];
  let start: PresentationStep['start'];
  for (const [index, step] of slide.steps.entries()) {
    // On the click of the copied step before it, however many others play between them.
    if (!presentationStepJoinsClick(slide.steps, index)) start = undefined;
    else if (start) start = step.start === 'after-previous' ? step.start : start;
    const effect = step.effects?.find((each) => each.objectId === objectId);
    // An effect plays alone.
    const curves = effect ? [] : step.curves.filter(({ target }) => target.objectId === objectId);
    const cues = (step.cues ?? []).flatMap((each): CopiedCue[] => {
      if (each.cue.object !== objectId) return [];
      return [{ ...each, ...(each.cue.type === 'paragraph' && { paragraph: paragraphs.indexOf(each.cue.paragraph) }) }];
    });
    if (curves.length + cues.length === 0 && !effect) continue;
    const { id: stepId, minDuration, repeatCount, loopStart } = step;
    copied.push({
      stepId,
      ...(start && { start }),
      minDuration,
      ...(repeatCount !== undefined && { repeatCount }),
      ...(loopStart !== undefined && { loopStart }),
      curves,
      cues,
      ...(effect && { effect }),
    });
    start = 'with-previous';
  }
  return copied;
}

/** Asked for each place that the object moves to. Nothing as long as its size stays. */
function growthOf(slide: ResolvedSlide, object: SlideObject, context: SamplingContext) {
  const lone = loneObject(slide, object.id, context.actions);
  const isSize = ({ target }: { readonly target: { readonly parameter: string } }) =>
    target.parameter === 'frame.width' || target.parameter === 'frame.height';
  const grows =
    lone && (lone.animation.initial?.some(isSize) || lone.animation.steps.some(({ curves }) => curves.some(isSize)));
  return (parameter: string, stepId: string | null, time: number): Grown => {
    const isPlace = parameter === 'frame.position' || joinedPointParameter(parameter) === 'frame.position';
    if (!grows || !isPlace || !('frame' in object)) return {};
    const values = loneObjectValues(lone, { stepId, time }, context);
    const { width, height } = object.frame as { readonly width: number; readonly height: number };
    return { growth: { x: Number(values('frame.width')) - width, y: Number(values('frame.height')) - height } };
  };
}
