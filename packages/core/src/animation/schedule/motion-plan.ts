/**
 * The motions of a slide's 3D layer. A show doesn't render it live: it plays videos that were rendered ahead, one for the
 * slide's entry and one for each click that does something in the layer, each with the loop or the still picture of the
 * wait after it.
 */
import { compareText } from '../../base/data/lists.ts';
import { isRecord, namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { largest, upToMicrosecond, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type {
  AnimationCurve,
  Cue,
  InitialValue,
  PlayedCurve,
  PlayedStep,
  PresentationAnimation,
  TimeSpan,
  TimingInput,
  TimingItem,
  Waits,
} from '../records.ts';
import { startedClips, uncovered, type ClipOccurrence } from '../sampling/action-clips.ts';
import { playedSlide, type PlayedSlide } from '../sampling/played-slide.ts';
import { effectivePresentationStepDuration } from '../steps/clicks.ts';
import {
  LOOP_TOLERANCE,
  loopMisfit,
  presentationClickStillSeconds,
  presentationStepWaitLoopCurves,
} from '../steps/waiting-loops.ts';
import { presentationTargetOrder } from '../targets.ts';
import { effectivePresentationAnimationKeyframes, presentationAnimationCurveLoop } from '../values/curve-keyframes.ts';
import { followedMovers, trailingConstraints } from './camera-trail.ts';
import { clicksOfScene3d, scene3dPart, type Scene3dClicks } from './scene3d-clicks.ts';
import { slideTimingPlan } from './timing-plan.ts';
import { waitClipFacts, type ClipWaitFacts } from './wait-tails.ts';

/** A click's part in the 3D layer. */
export interface Scene3dStep extends PlayedStep {
  /** It is over before its clips: the loop of the wait shows them from the start. */
  readonly holdsNoClip?: true;
}

/**
 * Has a step for each click of the slide, those included that do nothing in the layer, so that an
 * index means the same click in both.
 */
export interface Scene3dAnimation extends Omit<PresentationAnimation, 'steps'> {
  readonly steps: readonly Scene3dStep[];
}

export interface Scene3dMotionPlan {
  readonly animation: Scene3dAnimation;
  /** The entry, then the clicks that do something in the layer. */
  readonly motions: readonly TimingItem[];
  /** What the names of the rendered videos are made of. */
  readonly keyed: {
    /**
     * Like the other optional fields of the keys it is left out rather than false, so that equal
     * motions give equal text.
     */
    readonly autoStart?: true;
    readonly initial: readonly InitialValue[];
    readonly clicks: readonly MotionClickKey[];
  };
  /** By the index of the click: equal for clicks between which nothing happens in the layer. */
  readonly keyNames: readonly string[];
  /** The index of the motion that starts at the slide's Start and at each click; null where the last one goes on. */
  readonly stepMotions: readonly (number | null)[];
}

/**
 * A click reduced to what tells its motion from others. Defaults are left out, and the curves have
 * a fixed order.
 */
export interface MotionClickKey {
  readonly name: string;
  readonly length: number;
  readonly repeats?: number;
  readonly loop?: number;
  readonly curves: readonly MotionCurveKey[];
  readonly cues: readonly { readonly step: string; readonly cue: string; readonly time: number; readonly does: Cue }[];
}

export interface MotionCurveKey extends Pick<AnimationCurve, 'target' | 'point' | 'keyframes' | 'loop'> {
  readonly step: string;
  readonly from?: number;
  readonly playedLoop?: TimeSpan;
  /** When it moves on after its last keyframe: until then. */
  readonly stops?: number;
}

/**
 * Plans the motions twice at most. The first plan takes the clicks at their whole length and shows
 * what each wait looks like; from that shortenedSteps finds the clicks that can end sooner, and
 * the second plan is made with those. The keys describe the steps of the final plan.
 */
export function scene3dMotionPlan(input: TimingInput): Scene3dMotionPlan {
  const { animation, objects, actions, scene3d = new Set<string>() } = input;
  const slide = playedSlide(animation, objects, actions);
  const clicks = clicksOfScene3d(input);
  // Still clicks are emptied, not dropped, as the sets in clicks and the later lookups go by the
  // index in the whole slide.
  const whole = slide.played.steps.map((step, index) =>
    clicks.moving.has(index) ? scene3dPart(step, scene3d) : stillStep(step),
  );
  const first = plannedMotions(input, whole, clicks);
  const shortened = shortenedSteps(first, whole, clicks);
  // Compared by identity: shortenedSteps hands back the list it was given when it changes nothing,
  // and the first plan then stands.
  const { layer, motions } = shortened === whole ? first : plannedMotions(input, shortened, clicks);

  const initial = (animation.initial ?? []).filter(({ target }) => scene3d.has(target.objectId));
  // The set was filled in the order of the clicks, so the place counts the moving ones: with
  // clicks 1 and 3 moving, they are named "1" and "2".
  const keys = new Map(
    [...clicks.moving].map((index, place) => [index, motionClickKey(shortened[index]!, place, slide)]),
  );
  let moved = 0;
  // With clicks 1 and 3 of indices 0 to 4 moving, the names are ~0, 1, ~1, 2, ~2. The tilde keeps
  // a still click apart from the moving one before it.
  const keyNames = shortened.map((_, index) => {
    const key = keys.get(index);
    if (key) moved += 1;
    return key?.name ?? `~${moved}`;
  });
  return {
    animation: layer,
    motions,
    keyed: { ...(animation.autoStart && { autoStart: true }), initial, clicks: [...keys.values()] },
    keyNames,
    stepMotions: placesOfMotions(shortened, motions),
  };
}

/**
 * The id stays, because motions are matched to clicks by it.
 */
function stillStep({ id }: PlayedStep): Scene3dStep {
  return { id, minDuration: 0, pass: 0, curves: [] };
}

interface PlannedMotions {
  readonly input: TimingInput;
  readonly layer: Scene3dAnimation;
  readonly slide: PlayedSlide;
  readonly motions: readonly TimingItem[];
}

function plannedMotions(input: TimingInput, steps: readonly Scene3dStep[], clicks: Scene3dClicks): PlannedMotions {
  const { autoStart, initial } = input.animation;
  const layer: Scene3dAnimation = { ...(autoStart && { autoStart }), ...(initial && { initial }), steps };
  const layerInput = { ...input, animation: layer, layer3d: true as const };
  const plan = slideTimingPlan(layerInput);
  // With three steps, a plan of four items has the entry by itself, and item 1 is click 0. A plan
  // of three has click 0 in the entry, and item 1 is click 1.
  const ahead = steps.length + 1 - plan.length; // 1 when the entry plays the first click
  const motions = plan.filter((_, place) => {
    const index = place - 1 + ahead;
    // The entry stays even if nothing moves in it. A click that ends a loop needs a motion too,
    // though it may move nothing itself.
    return place === 0 || clicks.moving.has(index) || clicks.ending.has(index);
  });
  return { input: layerInput, layer, slide: playedSlide(layer, input.objects, input.actions), motions };
}

/**
 * The result has one place more than there are steps: the first is for the slide's Start.
 */
function placesOfMotions(steps: readonly PlayedStep[], motions: readonly TimingItem[]): (number | null)[] {
  // An entry that plays the first click is found under that click, so Start gets null and the
  // click gets 0.
  const startsItself = motions[0]!.click !== undefined;
  const byClick = new Map(motions.flatMap(({ click }, index) => (click ? [[click.id, index] as const] : [])));
  return [startsItself ? null : 0, ...steps.map(({ id }) => byClick.get(id) ?? null)];
}

// Clicks that come to rest before they end

/** The very same list when no click can be shorter. */
function shortenedSteps(
  { input, slide, motions }: PlannedMotions,
  steps: readonly Scene3dStep[],
  { moving }: Scene3dClicks,
): readonly Scene3dStep[] {
  // Places in this map are indices of steps, while the place in the loop below counts motions;
  // still clicks make the two differ.
  const places = new Map(steps.map(({ id }, index) => [id, index]));
  const factsOf = waitClipFacts(input, slide);
  const carriesOn = carryingLoops(input, slide, places);
  const lengths = new Map<number, Scene3dStep>();
  for (const [place, motion] of motions.entries()) {
    const { click, tail, start } = motion;
    const index = click && places.get(click.id);
    // Compared with undefined because index 0 is a click like the others. The entry by itself and
    // clicks that only end a loop are passed over.
    if (index === undefined || !moving.has(index)) continue;
    const step = steps[index]!;
    const facts = factsOf(index, start.waited ?? {});
    const goesOn = carriesOn(motion, motions[place + 1]);
    // A looping wait lets the click end early if its clips keep their speed and none runs on into
    // the next motion, where a cut would show. Any other wait does so unless its tail has a hold.
    const isFree = tail.kind === 'loop' ? keepsItsSpeed(facts, tail.period) && !goesOn : !tail.hold;
    const isLoop = presentationStepWaitLoopCurves(step, slide.copyDelays).length > 0;
    // A loop of the step's own curves and a click that repeats both depend on the full length.
    if (!isFree || isLoop || (step.repeatCount ?? 1) > 1) continue;

    // A clip has to be blended in completely: one at 1 second with a blend of 0.5 keeps the click
    // going until 1.5. Other cues count with their time alone.
    const blends = (step.cues ?? []).map(({ cue, time }) => {
      return cue.type === 'clip' ? wholeMicroseconds(time + (cue.blendIn ?? 0)) : time;
    });
    // Before a loop the motion keeps at least one frame.
    const least = tail.kind === 'loop' ? upToMicrosecond(1 / input.restLoop.frameRate) : 0;
    const still = presentationClickStillSeconds(step, slide.copyDelays);
    // The click ends when its curves are still and its clips are blended in. With 3 seconds
    // planned, curves still at 1 and a blend done at 1.5, it takes 1.5. The minimum keeps it from
    // growing longer than planned.
    const length = Math.min(step.minDuration, upToMicrosecond(largest([least, still, ...blends])));
    if (length >= step.minDuration) continue;
    const loops = tail.kind === 'loop' && { holdsNoClip: true as const };
    // The pass shrinks along with the length, which is right only because repeated clicks were
    // left out above.
    lengths.set(index, { ...step, minDuration: length, pass: length, ...loops });
  }
  return lengths.size === 0 ? steps : steps.map((step, index) => lengths.get(index) ?? step);
}

/** The Actions fit the period as they are, and don't have to be played a little faster. */
function keepsItsSpeed({ periods }: ClipWaitFacts, period: number): boolean {
  // Without periods this holds, too.
  return periods.every(({ length }) => loopMisfit(period, length) < LOOP_TOLERANCE);
}

/** Tells whether an Action that repeats while the show waits goes on into the next motion. */
function carryingLoops(
  { animation, objects, actions, action }: TimingInput,
  { played, copyDelays }: PlayedSlide,
  places: ReadonlyMap<string, number>,
): (motion: TimingItem, next: TimingItem | undefined) => boolean {
  const { posed } = followedMovers(objects, trailingConstraints(objects, animation));
  return ({ tail, click }, next) => {
    // Index 0 is turned away together with undefined, as there is no click before it whose end
    // could be looked at.
    const index = next?.click && places.get(next.click.id);
    const own = click && places.get(click.id);
    if (tail.kind !== 'loop' || own === undefined || !index) return false;
    if (presentationStepWaitLoopCurves(played.steps[own]!, copyDelays).length > 0) return false;

    const opening = clipsThatOpen(played.steps[index]!, index);
    // The end of the click just before the next motion, which needn't be the motion's own click:
    // still clicks may lie between them.
    const end = { index: index - 1, time: effectivePresentationStepDuration(played.steps[index - 1]!) };
    return Array.from(startedClips(played, end, next!.start.waited ?? {}, actions)).some(([object, clips]) => {
      const repeats = ({ cue }: ClipOccurrence) =>
        cue.loop === 'repeat' && cue.stride === undefined && action(object, cue.action) !== undefined;
      const channels = ownEntry(actions.channels, object);
      const lasting = uncovered(clips, channels, () => true).filter(repeats);
      // For an object that the camera follows, one lasting clip is enough. For others the clip
      // must also show once the clips that the next click starts at time 0 are added.
      if (posed.has(object)) return lasting.length > 0;
      const now = [...clips, ...opening.filter(({ cue }) => cue.object === object)];
      const shown = new Set(uncovered(now, channels));
      return lasting.some((clip) => shown.has(clip));
    });
  };
}

/** The clips that the click starts at once. */
function clipsThatOpen({ id, cues = [] }: PlayedStep, step: number): ClipOccurrence[] {
  // Later clips are left out, since only those at time 0 can cover anything in the first moment of
  // the motion.
  return cues.flatMap(({ id: cueId, cue, time, ids = { stepId: id, cueId } }) => {
    if (cue.type !== 'clip' || time > 0) return [];
    return [{ cue, ids, step, time, elapsed: 0, blendIn: cue.blendIn ?? 0 }];
  });
}

// Keys

function motionClickKey(step: Scene3dStep, place: number, { copyDelays }: PlayedSlide): MotionClickKey {
  const { id, minDuration, repeatCount = 1, loopStart, curves, cues = [] } = step;
  // Members get numbers in the order in which their curves first appear: curves of b, a, b give b
  // 0 and a 1.
  const members = new Map(
    [...new Set(curves.map(({ member = id }) => member))].map((member, index) => [member, index]),
  );
  // Members keep their order, and within one the targets decide, so the key doesn't depend on how
  // the curves of a member were listed. The sorted list is a copy; the step keeps its own.
  const ordered = curves.toSorted((a, b) => {
    return members.get(a.member ?? id)! - members.get(b.member ?? id)! || presentationTargetOrder(a, b);
  });
  // A loop may start at 0, hence the test against undefined. Without curves that loop in the wait,
  // the start is left out of the key.
  const loops = loopStart !== undefined && presentationStepWaitLoopCurves(step, copyDelays).length > 0;
  return {
    name: String(place + 1),
    length: minDuration,
    ...(repeatCount > 1 && { repeats: repeatCount }),
    ...(loops && { loop: loopStart }),
    curves: ordered.map((curve) => motionCurveKey(curve, id, minDuration)),
    cues: cues.map(({ id: cueId, ids = { stepId: id, cueId }, time, cue }) => {
      return { step: ids.stepId, cue: ids.cueId, time, does: cue };
    }),
  };
}

function motionCurveKey(curve: PlayedCurve, clickId: string, length: number): MotionCurveKey {
  const { member: step = clickId, target, point, from, keyframes, loop, playedLoop, until = length } = curve;
  const last = effectivePresentationAnimationKeyframes(curve).at(-1)?.time ?? 0;
  // A looping curve moves until its own end or that of the click, whichever is first: with
  // keyframes up to 1, until 4 and a length of 3, it stops at 3. Others stop at their last
  // keyframe, and the field is left out.
  const stops = presentationAnimationCurveLoop(curve) ? Math.min(until, length) : last;
  return {
    step,
    target,
    ...(point !== undefined && { point }),
    ...(from && { from }),
    keyframes,
    ...(loop && { loop }),
    ...(playedLoop && { playedLoop }),
    ...(stops > last && { stops }),
  };
}

/** The value as text that stays the same when steps get other ids. */
export function motionKeyJson(
  { animation, keyNames }: Pick<Scene3dMotionPlan, 'animation' | 'keyNames'>,
  value: unknown,
): string {
  const names = new Map(animation.steps.map(({ id }, index) => [id, keyNames[index]!]));
  // Ids that aren't those of clicks, such as those of keyframes, stay as they are.
  const nameOf = (id: string) => names.get(id) ?? id;
  return JSON.stringify(value, (key, part: unknown) => {
    if ((key === 'stepId' || key === 'id') && typeof part === 'string') return nameOf(part);
    // Waits have the step ids as their keys, which a replacer can't rename one by one, so the
    // whole record is replaced.
    return key === 'waited' && isRecord(part) ? namedWaits(part as Waits, nameOf) : part;
  });
}

/**
 * Waits at clicks with the same name are added up: 2 seconds and 3 seconds at two clicks called ~1
 * become 5 at ~1. How a wait is shared among clicks between which the layer rests thus makes no
 * difference.
 */
function namedWaits(waits: Waits, nameOf: (id: string) => string): Waits {
  const sums = new Map<string, number>();
  for (const [id, seconds] of Object.entries(waits)) sums.set(nameOf(id), (sums.get(nameOf(id)) ?? 0) + seconds);
  // Sorted so that the order in which the waits were recorded doesn't get into the text.
  const sorted = [...sums].sort(([a], [b]) => compareText(a, b));
  // Rounded after the addition, so that 0.1 + 0.2 gives the same text as 0.3.
  return namedRecord(sorted.map(([name, seconds]) => [name, wholeMicroseconds(seconds)] as const));
}
