/**
 * The clock of a slide: how long its entry and each of its clicks take until the slide has settled, and what it does
 * while a show waits then. Everything that must agree with a show about time takes it from here.
 */
import { lazily } from '../../base/caches/carried.ts';
import { namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { upToMicrosecond, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type {
  AnimationMoment,
  PlayedStep,
  SlideTimingPlan,
  TimingClick,
  TimingInput,
  TimingItem,
  Waits,
} from '../records.ts';
import { playedMoment, playedSlide } from '../sampling/played-slide.ts';
import { effectivePresentationStepDuration } from '../steps/clicks.ts';
import type { CopyDelays } from '../steps/step-reach.ts';
import { presentationStepWaitLoopCurves } from '../steps/waiting-loops.ts';
import { cameraTrailSeconds } from './camera-trail.ts';
import { waitTails } from './wait-tails.ts';

const START: AnimationMoment = { stepId: null, time: 0 };
const NO_WAITS: Waits = namedRecord();

export function slideTimingPlan(input: TimingInput): SlideTimingPlan {
  const { animation, transition, handedOver } = input;
  const slide = playedSlide(animation, input.objects, input.actions);
  const clicks = slide.played.steps;
  const { seconds: entry = 0, scroll } = transition ?? {};
  const trailInput = { ...input, ...((handedOver || scroll) && { handedOver: true as const }) };
  const trail = cameraTrailSeconds(clicks, trailInput, slide.copyDelays);
  const tailOf = waitTails(input, slide);

  const waits = namedRecord<number>();
  const settled = (index: number, at = 0, least = 0): Pick<TimingItem, 'seconds' | 'tail' | 'click'> => {
    const step = clicks[index]!;
    const extra = trail.secondsAfter(index, waits);
    const mayLoop = extra === 0 || trail.settles;
    const { seconds: own, tail } = tailOf(index, waits, { extra, mayLoop, followed: trail.followed });
    const seconds = upToMicrosecond(Math.max(at + own, least));
    const wait = wholeMicroseconds(seconds - at - effectivePresentationStepDuration(step));
    if (wait > 0) waits[step.id] = wait;
    return { seconds, tail, click: timingClick(step, slide.copyDelays, at) };
  };

  const startsItself = clicks.length > 0 && (scroll || animation.autoStart);
  const first: TimingItem = {
    id: 'entry',
    start: START,
    ...(startsItself ? settled(0, scroll ? 0 : entry, entry) : { seconds: entry, tail: { kind: 'still' } }),
    ...(entry > 0 && { transition: entry }),
  };
  const waited = Object.entries(waits);
  const others = clicks.slice(startsItself ? 1 : 0).map((step, place): TimingItem => {
    const start = startAfter(step.id, waited, waited.length);
    const item = settled(startsItself ? place + 1 : place);
    const wait = waits[step.id];
    if (wait !== undefined) waited.push([step.id, wait]);
    return { id: step.id, start, ...item };
  });
  return [first, ...others];
}

/** The waits before a click are put together when they are read: on a long slide few are. */
function startAfter(stepId: string, waited: readonly (readonly [string, number])[], count: number): AnimationMoment {
  if (count === 0) return { stepId, time: 0 };
  const waits = lazily(() => namedRecord(waited.slice(0, count)));
  return {
    stepId,
    time: 0,
    get waited() {
      return waits();
    },
  };
}

function withWait(waits: Waits, id: string, seconds: number): Waits {
  return Object.assign(namedRecord<number>(), waits, { [id]: seconds });
}

function waitedFields(waits: Waits): Pick<AnimationMoment, 'waited'> {
  for (const _id in waits) return { waited: waits };
  return {};
}

/** The click on the clock of a show, `at` so many seconds into its item. */
export function timingClick(click: PlayedStep, delays: CopyDelays, at = 0): TimingClick {
  return {
    id: click.id,
    length: effectivePresentationStepDuration(click),
    tailLoops: presentationStepWaitLoopCurves(click, delays).length > 0,
    at,
  };
}

// Moments

/** The running moment so many seconds after the click's start. What goes beyond a still click is its wait. */
export function positionInStep(
  { id, length, tailLoops }: TimingClick,
  seconds: number,
  waited: Waits = NO_WAITS,
): AnimationMoment {
  const time = wholeMicroseconds(Math.max(0, seconds));
  const own = tailLoops ? 0 : wholeMicroseconds(time - length);
  let waits = waited;
  if (own > 0) waits = withWait(waits, id, own);
  else if (Object.hasOwn(waits, id)) waits = namedRecord(Object.entries(waits).filter(([each]) => each !== id));
  return { stepId: id, time: tailLoops ? time : Math.min(time, length), ...waitedFields(waits), running: true };
}

/** The moment so many seconds into an item of the plan. */
export function momentOfItem({ start, click, tail, ...item }: TimingItem, seconds: number): AnimationMoment {
  if (!click) return start;
  const moment = positionInStep(click, seconds - click.at, start.waited);
  const rested = wholeMicroseconds(seconds - item.seconds);
  return tail.kind === 'loop' && rested > 0 ? { ...moment, rest: { seconds: rested, period: tail.period } } : moment;
}

/**
 * The moment as a show reaches it that lets everything settle: with the waits of the clicks before, each of which lasts
 * for its seconds, and its own at the end of a click that doesn't run. What the moment itself says about waits stays.
 */
export function momentWithWaits(
  { animation, objects, actions }: Pick<TimingInput, 'animation' | 'objects' | 'actions'>,
  clickSeconds: Waits,
  moment: AnimationMoment,
): AnimationMoment {
  if (moment.stepId === null) return moment;
  const slide = playedSlide(animation, objects, actions);
  if (!slide.places.has(moment.stepId)) return moment;

  const { click, settled, ahead } = playedMoment(slide, moment);
  const isOver = settled && !ahead?.size;
  const ended = slide.played.steps.slice(0, isOver ? click + 1 : click);
  const waited = namedRecord(Object.entries(moment.waited ?? {}));
  for (const step of ended) {
    const length = effectivePresentationStepDuration(step);
    const wait = wholeMicroseconds((ownEntry(clickSeconds, step.id) ?? length) - length);
    if (wait > 0) waited[step.id] ??= wait;
  }
  return { ...moment, ...waitedFields(waited) };
}
