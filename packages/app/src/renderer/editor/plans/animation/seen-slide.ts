/**
 * The slide as its author looks at it: in Base as it is at rest, in a step with its objects as they stand at the
 * playhead. Whoever makes an edit plans it on this slide; what the edit means for the records and keyframes is worked
 * out afterwards, from the slide at rest.
 */
import { heldSample, heldTiming } from '@velmora/core/animation/edits/held-samples';
import type { AnimationMoment } from '@velmora/core/animation/records';
import type { SlideSample } from '@velmora/core/animation/sampling/sample-slide';
import { effectivePresentationStepDuration } from '@velmora/core/animation/steps/clicks';
import { Memo } from '@velmora/core/base/caches/carried';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { AnimationScope } from '../../../session/edit-scope.ts';
import type { DrawnScene, EditAim } from '../../../session/submit-edit.ts';
import { drawGroupsAs, drawnObjects } from '../../../../shared/plans/drawn-objects.ts';

type PlayedSlide = Pick<ResolvedSlide, 'objects' | 'initial' | 'steps'>;

/** Nothing in Base, and for a step that the slide hasn't got any more. */
export function scopeMoment(
  slide: PlayedSlide,
  scope: AnimationScope,
  actions?: AnimationScene['actions'],
): AnimationMoment | undefined {
  if (scope.kind === 'base') return undefined;
  if (scope.kind === 'start') return { stepId: null, time: 0 };
  const { stepId, time = Infinity } = scope;
  const step = heldTiming(slide, actions).timed.steps.find(({ id }) => id === stepId);
  if (!step) return undefined;
  const end = effectivePresentationStepDuration(step);
  return time < end ? { stepId, time } : { stepId, time: end, ended: true };
}

/** The slide at the playhead; nothing where `scopeMoment` gives none. */
export function scopeSample(
  slide: PlayedSlide,
  scope: AnimationScope,
  { context, actions }: DrawnScene,
): SlideSample | undefined {
  const moment = scopeMoment(slide, scope, actions);
  return moment && heldSample(slide, moment, samplingContext(context, actions));
}

/** The very same slide in Base. */
export function seenSlide(
  slide: ResolvedSlide,
  { scope, geometrySpace }: Pick<EditAim, 'scope' | 'geometrySpace'>,
  scene: DrawnScene | undefined,
): ResolvedSlide {
  const sample = scene && scopeSample(slide, scope, scene);
  if (!sample) return slide;
  const objects = geometrySpace === 'canvas' ? (sample.objects as readonly SlideObject[]) : objectsInOwnForm(sample);
  return { ...slide, objects };
}

const ownForms = new Memo<SlideSample, SlideSample['objects']>();

/** As the objects' records would hold them at the moment. Groups hold nothing, and are as they are drawn. */
export const objectsInOwnForm = (sample: SlideSample): readonly SlideObject[] =>
  ownForms.get(sample, inOwnForm) as readonly SlideObject[];

function inOwnForm({ objects, parameterObjects }: SlideSample): SlideSample['objects'] {
  if (parameterObjects.every(({ type }) => type !== 'group')) return parameterObjects;
  const drawn = drawnObjects(objects);
  const own = parameterObjects.map((object) => {
    const shown = object.type === 'group' ? drawn.get(object.id) : undefined;
    return shown?.type === 'group' ? { ...object, rotation: shown.rotation ?? 0 } : object;
  }) as SlideSample['objects'];
  drawGroupsAs(own, drawn);
  return own;
}

/** The slide with what its plan knows of edits on their way. */
export function slideOfPlan(slide: ResolvedSlide, { objects, animation }: AnimationScene): ResolvedSlide {
  const { initial: _initial, steps: _steps, heldAnimation: _held, ...rest } = slide;
  const { initial, steps, heldAnimation } = animation;
  return { ...rest, objects, steps, ...(initial && { initial }), ...(heldAnimation && { heldAnimation }) };
}
