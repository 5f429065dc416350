/**
 * The animation of a slide as records: what an author writes, what a show plays, and moments in between.
 *
 * An author writes steps. A step without `start` waits for a click, and the steps after it that have a `start` play on
 * the same click. Timing gives two more forms: timed steps, one for each authored step, and played steps, one for each
 * click. Everything that shows a slide reads the played ones.
 *
 * All times are seconds in whole microseconds.
 */
import type { KeyPath } from '../messages/any-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import type { Easing } from '../objects/motion-defaults.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';

// What an author writes

export interface PresentationAnimation {
  /** The first click starts by itself after the slide's incoming transition. */
  readonly autoStart?: true;
  /** In the order of their targets, each target once. */
  readonly initial?: readonly InitialValue[];
  readonly steps: readonly PresentationStep[];
}

/** A property of an object, or a part of one, by its path in memory: `wipe.progress`. */
export interface AnimationTarget {
  readonly objectId: string;
  readonly parameter: string;
}

/** What a target can hold; null clears the property. Which of them a target takes, `animationValueKind` tells. */
export type AnimationValue = boolean | number | string | object | null;

/** What a target holds before the first step. */
export interface InitialValue {
  readonly target: AnimationTarget;
  readonly value: AnimationValue;
}

export interface PresentationStep {
  readonly id: string;
  readonly name?: string;
  /** Absent: the step waits for a click. Otherwise it starts with the step just before it, or when that one ends. */
  readonly start?: 'with-previous' | 'after-previous';
  /** The step lasts at least this long, even when its keyframes end earlier. */
  readonly minDuration: number;
  /** How often the whole step plays. */
  readonly repeatCount?: number;
  /** While a show waits for the next click, the step plays again from this time. */
  readonly loopStart?: number;
  /** In the order of their targets, each target once. */
  readonly curves: readonly AnimationCurve[];
  /** In the order of their times. */
  readonly cues?: readonly StepCue[];
  /** At most one for each object, in the order of the objects' ids. */
  readonly effects?: readonly StepEffect[];
}

/** The keyframes of one target within a step. */
export interface AnimationCurve {
  readonly target: AnimationTarget;
  readonly keyframes: readonly AnimationKeyframe[];
  readonly loop?: CurveLoop;
  /** The parameter of the whole point, on a curve for one axis that was made from the curve of the point. */
  readonly point?: string;
  /** The object whose effect made the curve. */
  readonly effect?: string;
}

/** After the last keyframe the curve goes on for as long as its step does: from a keyframe on, or there and back. */
export interface CurveLoop {
  readonly mode: 'repeat' | 'ping-pong';
  /** The id of the keyframe at which each round starts, or at which its move starts when it has a `start`. */
  readonly loopKeyframe: string;
}

export interface AnimationKeyframe {
  readonly id: string;
  /** When the move to this keyframe begins; until then the value before it holds. Absent: at the keyframe before. */
  readonly start?: number;
  readonly time: number;
  readonly value: AnimationValue;
  /** How the value gets here from the one before. Absent: evenly. */
  readonly interpolation?: Easing;
  readonly interrupted?: InterruptedMove;
  readonly path?: MotionPath;
  /** A scale changes at an even rate of zoom. */
  readonly exponentialScale?: true;
}

/** The move was on its way to another value, due at `end`, and is cut off when it reaches the keyframe. */
export interface InterruptedMove {
  readonly value: AnimationValue;
  readonly end: number;
}

/** The way of a point, drawn in the frame of its move: from 0, 0 where the move starts to 1, 0 where it ends. */
export interface MotionPath {
  readonly geometry: string;
  /** The object turns to face along the path. */
  readonly orient?: true;
}

export interface StepCue {
  /** No keyframe of the step has the same id. */
  readonly id: string;
  readonly time: number;
  readonly cue: Cue;
}

export type Cue = ParagraphCue | PlayCue | ClipCue;

/** A paragraph appears. */
export interface ParagraphCue {
  readonly type: 'paragraph';
  readonly object: string;
  readonly paragraph: string;
}

/** A sound or a video starts. */
export interface PlayCue {
  readonly type: 'play';
  readonly object: string;
}

/** A model plays one of the Actions in its file. */
export interface ClipCue {
  readonly type: 'clip';
  readonly object: string;
  readonly action: string;
  readonly loop?: 'repeat';
  /** The part of the Action that plays, in its own seconds. */
  readonly clipTrim?: { readonly start: number; readonly end?: number };
  /** How far the model travels in one cycle, in its own sizes. The Action then follows the travel, not the clock. */
  readonly stride?: number;
  readonly blendIn?: number;
  /** How many times as long the Action takes. */
  readonly clipScale?: number;
  readonly clipOffset?: { readonly y: number };
}

export type EffectKind = 'enter' | 'exit' | 'emphasis';

/** A ready-made motion of one whole object. */
export interface StepEffect {
  readonly objectId: string;
  readonly kind: EffectKind;
  readonly effect: string;
  readonly duration: number;
  /** Seconds after the start of the step; never 0. */
  readonly delay?: number;
}

// What is kept back

/** A slide as its author animates it. */
export interface AuthoredSlide {
  readonly objects: readonly ObjectRecord[];
  readonly initial?: readonly InitialValue[];
  readonly steps: readonly PresentationStep[];
}

/** A slide whose effects are curves, and what had to go so that they play. Editors give back the author's own. */
export interface PlayableSlide extends AuthoredSlide {
  readonly heldAnimation?: HeldAnimation;
}

export interface HeldAnimation {
  /** In the order of the steps; only those that lost something. */
  readonly steps: readonly HeldStep[];
  /** The author's initial values, present when effects brought further ones. */
  readonly initial?: readonly InitialValue[];
}

export interface HeldStep {
  readonly stepId: string;
  readonly curves?: readonly AnimationCurve[];
  readonly effects?: readonly StepEffect[];
  readonly loopStart?: number;
}

/** A problem of an animation. Whoever reports it knows the slide and how grave it is. */
export interface AnimationIssue {
  readonly code: string;
  readonly stepId?: string;
  readonly objectId?: string;
  /** The place in the record of the slide. */
  readonly at: KeyPath;
  readonly message: AuthorMessage;
  readonly curve?: AnimationCurve;
}

// What a show plays

/** An authored step with the length of one play. It repeats no more often than the longest animation allows. */
export interface TimedStep extends PresentationStep {
  readonly pass: number;
}

export interface TimedAnimation extends PresentationAnimation {
  readonly steps: readonly TimedStep[];
}

/** A step on the clock of its click. */
export interface ClickMember {
  readonly step: TimedStep;
  readonly start: number;
  readonly end: number;
}

export interface AnimationClick {
  readonly lead: TimedStep;
  /** The lead first, then the steps that join it. */
  readonly members: readonly ClickMember[];
  /** When the member ends that ends last. */
  readonly end: number;
}

/** One click: all its steps merged into one, which has the id of the first. */
export interface PlayedStep extends Omit<TimedStep, 'start' | 'curves' | 'cues'> {
  readonly curves: readonly PlayedCurve[];
  readonly cues?: readonly PlayedCue[];
  /** The step whose loop is that of the whole click. */
  readonly loopMember?: string;
}

export interface PlayedAnimation extends Omit<PresentationAnimation, 'steps'> {
  readonly steps: readonly PlayedStep[];
}

/** A curve on the clock of its click. A click of one step has its curves as they are. */
export interface PlayedCurve extends AnimationCurve {
  /** The id of the step that the curve is from. */
  readonly member?: string;
  /** When that step starts, unless it does so with the click. */
  readonly from?: number;
  /** When that step ends, if something in the click goes on after it. */
  readonly until?: number;
  /** What the step repeats while the show waits, where the steps of the click loop each for itself. */
  readonly playedLoop?: TimeSpan;
}

export interface PlayedCue extends StepCue {
  /** Where the cue is from; its own id says at which place of the click, too. */
  readonly ids?: CueIds;
}

export interface CueIds {
  readonly stepId: string;
  readonly cueId: string;
}

export interface TimeSpan {
  readonly start: number;
  readonly end: number;
}

/** How long the Actions of a slide's models last. */
export interface ActionLengths {
  /** Equal for equal records. */
  readonly key: string;
  /** By the id of the object and the name of the Action. */
  readonly lengths: Readonly<Record<string, Readonly<Record<string, number>>>>;
  /** By the id of the object; absent when no Action drives anything. */
  readonly channels?: Readonly<Record<string, ActionChannels>>;
  readonly carriedOn?: true;
}

/** What the Actions of a model move: each Action lists the places of its channels among the names. */
export interface ActionChannels {
  readonly names: readonly string[];
  readonly keyed: Readonly<Record<string, readonly number[]>>;
}

// Moments

/** A moment of a slide. */
export interface AnimationMoment {
  /** Null for Start: the slide as it first shows, before its first click. */
  readonly stepId: string | null;
  /** Seconds within the step. They end with the click, unless the moment is `running`. */
  readonly time: number;
  /** By the id of the click: how much longer than its length it ran before the next one began. Never empty. */
  readonly waited?: Waits;
  /** The time goes on past the end of the click, and with it loops, Actions and a camera that follows. */
  readonly running?: true;
  /** The moment belongs to the step, also at its end: what comes after it at this very time hasn't begun. */
  readonly ended?: true;
  /** How long the loop of a wait has run, and its period. */
  readonly rest?: { readonly seconds: number; readonly period: number };
}

/** Seconds by the id of a click; any step id can be a key. */
export type Waits = Readonly<Record<string, number>>;

// The clock of a slide

/** What the timing of a slide is worked out from. */
export interface TimingInput {
  readonly animation: PresentationAnimation;
  readonly objects: readonly ObjectRecord[];
  readonly actions: ActionLengths;
  /** Nothing for an Action that the model's file lacks, or whose file isn't read. */
  readonly action: (objectId: string, action: string) => ActionFacts | undefined;
  readonly transition?: { readonly seconds: number; readonly scroll?: true };
  /** The camera still follows something from the slide before. */
  readonly handedOver?: true;
  /** Without the slide's size no camera follows anything. */
  readonly size?: { readonly width: number; readonly height: number };
  /** The ids of the objects in the slide's 3D layer. */
  readonly scene3d?: ReadonlySet<string>;
  /** The 3D layer's own time is being worked out. */
  readonly layer3d?: true;
  readonly restLoop: RestLoop;
}

export interface ActionFacts {
  readonly duration: number;
  /** The model's file says that the Action repeats. */
  readonly loop?: 'repeat';
}

/** How loops of the 3D layer are rendered. */
export interface RestLoop {
  readonly frameRate: number;
  /** The longest period looked for, in seconds. */
  readonly longest: number;
}

/** A slide's clock, as a show runs it when each click comes as soon as the wait before it has settled. */
export type SlideTimingPlan = readonly TimingItem[];

/** The slide's entry, which comes first, or a click. */
export interface TimingItem {
  /** `entry`, or the id of the click, which may be called so too: the place in the plan tells them apart. */
  readonly id: string;
  readonly start: AnimationMoment;
  /** Until the wait has settled. */
  readonly seconds: number;
  readonly tail: WaitTail;
  /** Absent on an entry that plays no click. */
  readonly click?: TimingClick;
  /** The seconds of the incoming transition. */
  readonly transition?: number;
}

export interface TimingClick {
  readonly id: string;
  readonly length: number;
  /** Whether the click goes on while the show waits. */
  readonly tailLoops: boolean;
  /** When the click starts within its item. */
  readonly at: number;
}

/** What a slide does while the show waits for the next click. */
export type WaitTail =
  | { readonly kind: 'still'; readonly hold?: PresentationWaitHold }
  | { readonly kind: 'loop'; readonly period: number };

/** Why a slide stays still at a wait although something on it would move on. */
export type PresentationWaitHold =
  | { readonly cause: 'action'; readonly objectId: string; readonly action: string }
  | { readonly cause: 'camera'; readonly objectId: string }
  | {
      readonly cause: 'loops';
      readonly clips: readonly CueIds[];
      readonly followed: readonly string[];
      readonly looped: readonly string[];
      readonly steps: readonly string[];
    }
  | { readonly cause: 'stride'; readonly walking: readonly string[]; readonly steps: readonly string[] };
