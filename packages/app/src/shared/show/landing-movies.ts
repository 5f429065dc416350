/**
 * Which movie of its 3D layer a slide shows first when a show comes to it, and which one a step plays. Where a movie
 * couldn't be made there is always a still.
 */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import {
  type LayerTransition,
  type MotionTiming,
  motionOfStep,
  type MovieManifests,
  stateAtStep,
} from '../scene3d-movies/manifest.ts';
import { type AdvanceDelays, type AdvanceFacts, nextAutomaticAdvance } from './automatic-advance.ts';
import { type Landing, landingOf } from './landings.ts';
import { applyShowCommand } from './running-show.ts';
import type { ShowCommand, ShowState } from './show-state.ts';
import { elapsedSeconds } from './slide-clock.ts';

export interface MovieContext {
  readonly manifests: MovieManifests;
  readonly piece: (key: string) => 'pending' | 'ready' | 'failed';
  readonly reducedMotion?: boolean;
  /** Whether transitions in 3D play. */
  readonly transitions?: boolean;
  /** Somebody has the presenter's view, too. */
  readonly presenter?: boolean;
  readonly loops?: boolean;
}

/** The still of a state, or a movie, which may begin after so many seconds. */
export type LandingChoice = { readonly state: number } | { readonly key: string; readonly at?: number };

/** A movie that shows. */
export interface PlayingMovie {
  readonly key: string;
  readonly step?: number;
  /** When it began on the clock of the slide, in milliseconds. */
  readonly from: number;
  /** Milliseconds until its click begins. */
  readonly skip?: number;
  /** It was started ahead, and stood still for so many milliseconds. */
  readonly primed?: number;
}

/** Nothing for a slide without a 3D layer. */
export function landingVideo(
  context: MovieContext,
  slideLeft: number,
  landing: Pick<Landing, 'slide' | 'step' | 'stepAt' | 'atEnd'>,
  { type }: Pick<ShowCommand, 'type'>,
  playing?: string,
  mayTransition = true,
): LandingChoice | undefined {
  const { manifests, piece, reducedMotion, presenter } = context;
  const { slide, step, stepAt = 0, atEnd } = landing;
  const manifest = manifests[slide];
  if (!manifest) return undefined;
  const still = { state: stateAtStep(manifest, step) };
  const plays = type === 'next' || (step > 0 && type !== 'previous-step');
  if (!plays || atEnd || reducedMotion) return still;

  const motion = motionOfStep(manifest, step);
  const hasMotion = motion !== undefined && motion.seconds > 0 && piece(motion.video.key) !== 'failed';
  const at = Math.max(0, (motion?.click?.at ?? 0) - stepAt);
  const own: LandingChoice = hasMotion ? { key: motion.video.key, ...(at > 0 && { at }) } : still;

  const transition = type === 'next' ? transitionBetween(context, slideLeft, slide) : undefined;
  if (!transition) return own;
  if (!mayTransition) return still;
  const { after, videos } = transition;
  const needed = [videos.arriving.key, videos.leaving.key, ...(presenter && motion ? [motion.video.key] : [])];
  const canPlay = (after === undefined || after === playing) && needed.every((key) => piece(key) !== 'failed');
  return canPlay ? { key: videos.arriving.key } : own;
}

/** The one that leads from a slide to the next. */
function transitionBetween(
  { manifests, transitions, loops }: MovieContext,
  left: number,
  slide: number,
): LayerTransition | undefined {
  const next = loops ? (left + 1) % manifests.length : left + 1;
  if (!transitions || slide !== next) return undefined;
  return manifests[left]?.transitions.find((transition) => transition.slide === manifests[slide]?.slide);
}

// What comes next

export interface LandingAhead extends Pick<ShowState, 'slide' | 'step'> {
  /** Nothing comes before it. */
  readonly now: boolean;
  readonly landing: LandingChoice | undefined;
}

const NEXT = { type: 'next' } as const;

/** Where the presenter comes to from this slide. */
export function nextSlideLanding(
  context: MovieContext,
  state: ShowState,
  slides: ShowSchedule,
  playing: PlayingMovie | undefined,
  time: number,
): LandingAhead | undefined {
  const count = slides[state.slide]!.steps.length;
  const isLast = state.step >= count;
  const landing = landingOf({ ...state, step: count }, NEXT, slides, time, context.reducedMotion)?.landing;
  if (!landing) return undefined;
  const mayTransition = !isLast || hasPlayed(context, state, playing, elapsedSeconds(state, time));
  const choice = landingVideo(context, state.slide, landing, NEXT, playing?.key, mayTransition);
  return { slide: landing.slide, step: landing.step, now: isLast, landing: choice };
}

/** No more slides than these are made ready for a show that plays itself. */
const MOST_AHEAD = 3;

/** The slides that a show comes to by itself. */
export function landingsAhead(
  context: MovieContext,
  beginning: ShowState,
  slides: ShowSchedule,
  playing: PlayingMovie | undefined,
  delays: AdvanceDelays | undefined,
  facts?: AdvanceFacts,
): readonly LandingAhead[] {
  const { reducedMotion = false } = context;
  const landings: LandingAhead[] = [];
  const reached = new Set([beginning.slide]);
  let [state, movie] = [beginning, playing?.key];
  while (landings.length < MOST_AHEAD) {
    const advance = nextAutomaticAdvance(state, slides, delays, facts);
    if (!advance?.action) break;
    const { action, at } = advance;
    const landing = landingOf(state, action, slides, at, reducedMotion)?.landing;
    const { state: after } = applyShowCommand(state, action, { slides, reducedMotion }, at);
    if (landing) {
      if (reached.has(landing.slide)) break;
      reached.add(landing.slide);
      const choice = landingVideo(context, state.slide, landing, action, movie);
      landings.push({ slide: landing.slide, step: landing.step, now: true, landing: choice });
      movie = choice && 'key' in choice ? choice.key : undefined;
    } else if (after.step === state.step) break;
    else movie = stepMotionVideo(context, state, after, action, undefined)?.key ?? movie;
    state = after;
  }
  return landings;
}

// Steps on the same slide

/** What plays after the command. Nothing: the still of the state. */
export function stepMotionVideo(
  { manifests, piece, reducedMotion }: MovieContext,
  before: ShowState,
  state: ShowState,
  { type }: Pick<ShowCommand, 'type'>,
  playing: PlayingMovie | undefined,
): PlayingMovie | undefined {
  const manifest = manifests[state.slide];
  const isOneStepOn = type === 'next' && state.slide === before.slide && state.step === before.step + 1;
  if (!manifest || !isOneStepOn || state.shownAtEnd || reducedMotion) return undefined;
  const motion = motionOfStep(manifest, state.step);
  if (!motion) {
    const arrival = manifests.at(state.slide - 1)?.transitions[0]?.videos.arriving.key;
    const isCutShort = playing?.key === arrival && (state.shownAt ?? 0) < (before.shownAt ?? 0);
    return isCutShort ? undefined : playing;
  }
  const { seconds, video, click } = motion;
  if (seconds === 0 || piece(video.key) === 'failed') return undefined;
  const skip = Math.round((click?.at ?? 0) * 1000);
  const from = Math.round(Math.max(0, state.stepAt ?? 0) * 1000) - skip;
  return { key: video.key, step: state.step, from, ...(skip !== 0 && { skip }) };
}

/** Whether the movie is still what the slide shows. One that was started ahead gives way at its end. */
export function videoStillPlaying(
  playing: PlayingMovie | undefined,
  manifests: MovieManifests,
  slide: number,
  seconds: number,
): boolean {
  const record = playing && timingOf(playing, manifests, slide);
  if (!record || record.seconds === 0) return false;
  const start = playing.from + (playing.primed ?? 0);
  const time = seconds * 1000;
  if (time < start + (record.click?.at ?? 0) * 1000) return false;
  return playing.primed === undefined || time < start + record.seconds * 1000;
}

type Timing = Pick<MotionTiming, 'seconds' | 'click'>;

/** Of a motion of the slide, or of the transition with which it came. */
function timingOf({ key }: PlayingMovie, manifests: MovieManifests, slide: number): Timing | undefined {
  const motion = manifests[slide]?.motions.find(({ video }) => video.key === key);
  if (motion) return motion;
  const arrival = manifests.at(slide - 1)?.transitions.find(({ videos }) => videos.arriving.key === key);
  return arrival && (manifests[slide]?.entered ?? arrival);
}

/** The movie of a transition begins with a slide at rest, unless it was filmed to set out from a moving one. */
function hasPlayed(
  { manifests }: MovieContext,
  { slide }: ShowState,
  playing: PlayingMovie | undefined,
  seconds: number,
): boolean {
  const record = playing && timingOf(playing, manifests, slide);
  if (!record || manifests[slide]?.transitions[0]?.setsOutMoving) return true;
  return seconds * 1000 >= playing.from + (playing.primed ?? 0) + record.seconds * 1000;
}
