/**
 * The objects of a slide as they stand at a moment of its animation, or at rest.
 *
 * At rest nothing plays and everything is shown, as its author left it. Only models already stand the way in which
 * their first Action begins.
 */
import type {
  ActionLengths,
  AnimationMoment,
  PresentationAnimation,
  PresentationStep,
} from '../../animation/records.ts';
import { sampleSlide, type SamplingContext, type SlideSample } from '../../animation/sampling/sample-slide.ts';
import { animationOfSlide } from '../../animation/show-animation.ts';
import type { SpringPlaces } from '../../animation/space/space-solver.ts';
import { NO_ACTIONS } from '../../animation/steps/action-lengths.ts';
import { stepCuesClip } from '../../animation/steps/cue-crossings.ts';
import { Carried, Memo } from '../../base/caches/carried.ts';
import { createChartMemo, expandCharts, type ChartMemo } from '../../objects/charts/draw.ts';
import { restingObjects } from '../../objects/geometry/resting-objects.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { ResolvedSlide, SlideObject } from '../resolution-types.ts';
import type { SceneContext } from '../types.ts';

export interface SlideObjects {
  readonly objects: readonly SlideObject[];
  /** What is painted, where that is something else: groups that change their size are painted once and then scaled. */
  readonly painted: readonly SlideObject[];
  readonly springs?: SpringPlaces;
}

type AnimatedSlide = Pick<ResolvedSlide, 'objects' | 'steps' | 'initial'>;

export function slideAtMoment(
  slide: AnimatedSlide,
  moment: AnimationMoment,
  context: SceneContext,
  actions?: ActionLengths,
): SlideObjects {
  const animation = animations.get(slide.steps, animationOfSteps, slide.initial);
  const sample = sampleSlide(slide, animation, moment, { context: samplingContext(context, actions) });
  return drawnObjects(sample, slide, context);
}

export function slideAtRest(slide: AnimatedSlide, context: SceneContext): SlideObjects {
  const { objects, steps } = slide;
  const standing = standingAnimations.get(steps, clipsAlone);
  if (!standing) {
    const placed = restingObjects(objects);
    return drawnObjects({ objects: placed, painted: placed }, slide, context);
  }
  const start = { stepId: null, time: 0 };
  const sample = sampleSlide({ objects }, standing, start, { context: samplingContext(context) });
  return drawnObjects(sample, slide, context);
}

function drawnObjects(
  { objects, painted }: Pick<SlideSample, 'objects' | 'painted'>,
  slide: AnimatedSlide,
  context: SceneContext,
): SlideObjects {
  const shown = withChartParts(objects, slide, context);
  return { objects: shown, painted: painted === objects ? shown : withChartParts(painted, slide, context, 'painted') };
}

/** The sampled objects of a slide with those that its charts are drawn with. */
export function withChartParts(
  objects: readonly ObjectRecord[],
  slide: Pick<AnimatedSlide, 'objects'>,
  { locale, colorRoles: colors, textNeeds: needs }: SceneContext,
  list: 'objects' | 'painted' = 'objects',
): readonly SlideObject[] {
  let memos = chartMemos.get(slide.objects);
  if (!memos) chartMemos.set(slide.objects, (memos = { objects: createChartMemo(), painted: createChartMemo() }));
  // Sampling knows nothing of the words and files beside the records, and leaves them where they are.
  return expandCharts(objects as readonly SlideObject[], locale, { colors, needs, memo: memos[list] });
}

const chartMemos = new Carried<readonly SlideObject[], Readonly<Record<'objects' | 'painted', ChartMemo>>>();

const animations = new Memo<readonly PresentationStep[], PresentationAnimation>();
function animationOfSteps(
  steps: readonly PresentationStep[],
  initial: AnimatedSlide['initial'],
): PresentationAnimation {
  return animationOfSlide({ steps, ...(initial && { initial }) });
}

const standingAnimations = new Memo<readonly PresentationStep[], PresentationAnimation | undefined>();

function clipsAlone(steps: readonly PresentationStep[]): PresentationAnimation | undefined {
  if (!steps.some((step) => stepCuesClip({ ...step, pass: 0 }))) return undefined;
  return {
    steps: steps.map(({ id, cues = [] }) => {
      return { id, minDuration: 0, curves: [], cues: cues.filter(({ cue }) => cue.type === 'clip') };
    }),
  };
}

const samplings = new Memo<SceneContext, SamplingContext>();

/** What sampling takes of a scene's context: the same record for the same context. */
export function samplingContext(context: SceneContext, actions: ActionLengths = NO_ACTIONS): SamplingContext {
  return samplings.get(context, newSamplingContext, actions);
}

function newSamplingContext(
  { colorRoles, textStyles, size, defaultScale, unitScale }: SceneContext,
  actions: ActionLengths,
): SamplingContext {
  return { colorRoles, textStyles, size, defaultScale, unitScale, actions };
}
