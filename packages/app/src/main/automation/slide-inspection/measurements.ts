/** What programs measure on slides: how words read, and the values that motion gives. */
import type { AnimationMoment, TimingInput } from '@velmora/core/animation/records';
import { sampleSlide } from '@velmora/core/animation/sampling/sample-slide';
import { slideWaits, type SlideWait } from '@velmora/core/animation/schedule/slide-waits';
import { animationOfSlide, slideClicks, slideShowAnimation } from '@velmora/core/animation/show-animation';
import { animatesPresentationParameter, animationValueToSource } from '@velmora/core/animation/target-values';
import { animationCurveName } from '@velmora/core/animation/targets';
import type {
  AgentCopies,
  AgentMoment,
  AgentSlideContrastWaitsResult,
  AgentSlideMeasureContrastResult,
  MomentContrast,
} from '@velmora/core/automation/measure-results';
import type { ContrastRequest, SampledSlideValues, SampleRequest } from '@velmora/core/automation/methods/measures';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { AgentError } from '@velmora/core/messages/request-errors';
import { presentationAnimationParameters } from '@velmora/core/objects/catalogue/animation-parameters';
import type { RenderableJoin } from '@velmora/core/render/join';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { slideTimingInput } from '@velmora/core/render/slide-timing';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import { deckContext, slideContext } from '@velmora/core/scene/build/slide-context';
import { measureSlideContrast } from '../../capture/inspection/slide-measures.ts';
import type { HiddenWork } from '../../capture/hidden-page.ts';
import type { DocumentServices } from '../../output/staged-document.ts';
import type { WindowContext } from '../window-context.ts';
import { drawableJoin, joinedSlideOf, withSlideDocument } from './slide-document.ts';
import { takeInFiles, unknownSlide } from './view.ts';

// Contrast

export function measuredContrast(
  services: HiddenWork & DocumentServices,
  request: ContrastRequest,
  context: WindowContext,
): Promise<AgentSlideMeasureContrastResult | AgentSlideContrastWaitsResult> {
  // Whatever is asked, the work is one list of moments passed to measureSlideContrast; the answers
  // are paired with the moments by position.
  const { slideId } = request;
  return withSlideDocument(services, context, { slideId, state: 'authored' }, async ({ document, joined, signal }) => {
    const slide = joinedSlideOf(joined, slideId);
    const measure = (moments: readonly AnimationMoment[]) =>
      measureSlideContrast(services, document, moments, { name: text.export.names.png, signal });

    if ('waits' in request) {
      const waits = waitsOf(joined, slide);
      // Each wait is measured at its very beginning, offset 0, so there is one result for each
      // wait.
      const measured = await measure(waits.map(({ momentAt }) => momentAt(0)));
      // The momentAt function is taken out of each wait, so the answer holds only the wait's own
      // data and its measurements.
      return {
        slideId,
        waits: waits.map(({ momentAt: _momentAt, ...wait }, index) => ({ ...wait, ...measured[index]! })),
        ...copiesIn(slide, measured.flatMap(textIdsOf)),
      };
    }
    // A named step is looked up and the time held within it before anything is drawn, so a wrong
    // step id fails here.
    const moment = request.moment && knownMoment(slide, request.moment);
    // Without a moment, the end of the last click is measured and the answer says null for the
    // moment. With one, the answer keeps the step that was asked for, while the drawing gets the
    // click's time.
    const measured = await measure([moment ? momentOfClick(slide, moment) : lastMoment(slide)]);
    return { slideId, moment: moment ?? null, ...measured[0]!, ...copiesIn(slide, measured.flatMap(textIdsOf)) };
  });
}

/**
 * Lists the places where a show of this slide pauses. The timing of the slide alone isn't enough,
 * since the transition that brings it in counts too.
 */
export function waitsOf(joined: RenderableJoin, { slideId, slide, scene, actions }: JoinedSlide): readonly SlideWait[] {
  return slideWaits({ ...slideTimingInput(slide, scene, actions), ...entryOf(joined, slideId) });
}

/** How the slide comes in: by the transition of the one that is shown before it. */
function entryOf({ slides }: RenderableJoin, slideId: string): Pick<TimingInput, 'transition'> {
  const place = slides.findIndex((each) => each.slideId === slideId);
  // Skipped slides are passed over: with A, a skipped B, and C, the slide C comes in by A's
  // transition. The first slide has none before it and gets no transition.
  const before = slides.slice(0, place).findLast(({ slide }) => !slide.skipped);
  const { transition } = before ? slideShowAnimation(before.slide, before.actions) : {};
  // A transition without a duration, or with a duration of zero, takes no time and is left out.
  if (!transition || !('duration' in transition) || !transition.duration) return {};
  return { transition: { seconds: transition.duration, ...(transition.type === 'scroll' && { scroll: true }) } };
}

/**
 * Texts that couldn't be measured are named in the answer too, so their ids must also reach
 * copiesIn.
 */
function textIdsOf({ texts, unmeasured }: MomentContrast): readonly string[] {
  return [...texts.map((each) => each.objectId), ...unmeasured];
}

/** Which objects draw the copies among those that an answer names. */
export function copiesIn({ scene }: JoinedSlide, named: Iterable<string>): { readonly copies?: AgentCopies } {
  // The same id may come from several moments; the set lets it count once.
  const ids = new Set(named);
  const copies = scene.nodes.flatMap(({ id, original }) =>
    original !== undefined && ids.has(id) ? [[id, { original }] as const] : [],
  );
  // The copies key is absent, not empty, when no named object is a copy.
  return copies.length > 0 ? { copies: namedRecord(copies) } : {};
}

// Moments

/** The moment within its step. */
function knownMoment(slide: JoinedSlide, moment: AgentMoment): AgentMoment {
  if (moment.stepId === null) return moment;
  const { member } = stepInClick(slide, moment.stepId);
  // A running moment keeps its time as given. Otherwise the time stops at the step's end: in a
  // step from 1 s to 3 s of its click, a time of 5 s becomes 2 s.
  return moment.running ? moment : { ...moment, time: Math.min(moment.time, member.end - member.start) };
}

/**
 * Finds a step together with the click that plays it. The member's start and end count from the
 * start of the click, which is what lets callers turn step times into click times. An unknown id
 * throws, so callers needn't check for a missing result.
 */
export function stepInClick({ slide, slideId, actions }: JoinedSlide, stepId: string) {
  for (const click of slideClicks(slide, actions)) {
    const member = click.members.find(({ step }) => step.id === stepId);
    if (member) return { click, member };
  }
  throw new AgentError('unknown-target', `Slide "${slideId}" has no step "${stepId}".`);
}

/** A show knows the clicks alone, which begin with their first steps. */
export function momentOfClick(slide: JoinedSlide, moment: AgentMoment): AnimationMoment {
  if (moment.stepId === null) return moment;
  const { click, member } = stepInClick(slide, moment.stepId);
  // The time moves from the step's count to the click's: 0.5 s into a step that starts at 1.5 s
  // becomes 2 s after the click's first step.
  return { ...moment, stepId: click.lead.id, time: member.start + moment.time };
}

function lastMoment({ slide, actions }: JoinedSlide): AnimationMoment {
  const last = slideClicks(slide, actions).at(-1);
  // A slide without clicks has just its opening state, which a null step at time 0 stands for.
  return last ? { stepId: last.lead.id, time: last.end } : { stepId: null, time: 0 };
}

// Values

export async function sampledValues(
  { slideId, moment: asked, objectIds }: SampleRequest,
  { runtime, signal = new AbortController().signal }: WindowContext,
): Promise<SampledSlideValues> {
  // The files must be taken in before the slide is looked up, since they may add or remove slides.
  await takeInFiles(runtime.session.host);
  if (!runtime.session.presentation.slides.some(({ id }) => id === slideId)) throw unknownSlide(slideId);
  const joined = drawableJoin(await runtime.joinNow(signal));
  const known = joinedSlideOf(joined, slideId);
  const { slide, actions } = known;
  // Unlike the contrast measurement, sampling takes the moment by its own step, so it isn't turned
  // into a click's time. The answer repeats this moment, with its time already held within the
  // step.
  const moment = knownMoment(known, asked);
  // Values follow the order of the requested ids, and one unknown id refuses the whole request. An
  // empty list asks for no objects; only a missing list means all objects of the slide.
  const objects = objectIds
    ? objectIds.map((id) => {
        const object = slide.objects.find((each) => each.id === id);
        if (!object) throw new AgentError('unknown-target', `Slide "${slideId}" has no object "${id}".`);
        return object;
      })
    : slide.objects;

  const deck = deckContext(joined.pair.record!);
  const { context } = slideContext(deck, slide, joined.selectedMaster.master)!;
  const sample = sampleSlide(slide, animationOfSlide(slide), moment, { context: samplingContext(context, actions) });
  const values = objects.flatMap((object) =>
    presentationAnimationParameters(object).flatMap((parameter) => {
      const target = { objectId: object.id, parameter };
      // Parameters that can't be animated on this object are not sampled, and those without a
      // value are left out of the answer.
      const value = animatesPresentationParameter(object, parameter) ? sample.value(target) : undefined;
      // Values are named as their curves are and converted to the form used in the source.
      return value === undefined ? [] : [[animationCurveName(target), animationValueToSource(target, value)] as const];
    }),
  );
  return { slideId, moment, values: namedRecord(values) };
}
