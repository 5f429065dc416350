/**
 * What measuring a slide answers: how its words read against what lies behind them, and where its 3D models are, what
 * they cover and how their feet slide. Each is measured at moments of a step, or at the waits: wherever a show holds the
 * slide until the next click.
 *
 * Places and sizes are in the slide's own units, with y running down. Shares run from 0 to 1, times are seconds.
 */
import type { AnimationMoment, PresentationWaitHold, TimeSpan } from '../animation/records.ts';
import type { Frame } from '../objects/records/property-values.ts';

/** A moment that a request names; Start when no step is named. */
export type AgentMoment = Pick<AnimationMoment, 'stepId' | 'time' | 'running'>;

/** The objects that draw the copies an answer names, by the ids of the copies: `bar~2` is drawn by `bar`. */
export type AgentCopies = Readonly<Record<string, { readonly original: string }>>;

interface SlideAnswer {
  readonly slideId: string;
  /** Absent when the answer names no copy. */
  readonly copies?: AgentCopies;
}

/** A point at which a show holds the slide until the next click. */
export interface WaitPlace {
  /** The first step of the click before the wait, or null. */
  readonly afterClickStepId: string | null;
  /** The first step of the click that ends it, or null. */
  readonly beforeClickStepId: string | null;
  /** On the slide's clock, when everything has settled. */
  readonly slideTime: number;
  readonly motion: 'still' | 'loop';
  /** Of a loop. */
  readonly period?: number;
  /** Why the 3D stays still although something in it would move on. */
  readonly hold?: PresentationWaitHold;
}

// ——— Contrast

export interface TextContrast {
  readonly objectId: string;
  /** Of the run that reads worst: from 1 to 21, rounded down to hundredths. */
  readonly ratio: number;
  /** 3 for large words, 4.5 for all others. */
  readonly requiredRatio: 3 | 4.5;
}

export interface MomentContrast {
  /** The text that falls shortest of its need comes first. */
  readonly texts: readonly TextContrast[];
  /** Texts that are drawn and can't be measured. */
  readonly unmeasured: readonly string[];
}

export interface AgentSlideMeasureContrastResult extends SlideAnswer, MomentContrast {
  /** Null for the slide as its steps leave it. */
  readonly moment: AgentMoment | null;
}

export interface AgentSlideContrastWaitsResult extends SlideAnswer {
  readonly waits: readonly (WaitPlace & MomentContrast)[];
}

// ——— Models

export interface AgentTextCover {
  readonly textId: string;
  /** How far the boxes of model and text overlap, as a share of the text's. */
  readonly boundsOverlap: number;
  readonly covered: number;
  readonly shadowed: number;
}

/** One model, or one text made 3D, at one moment. */
export interface AgentModelMeasure {
  readonly modelId: string;
  readonly bounds: Frame | null;
  readonly shadowBounds: Frame | null;
  /** What it stands over, and how far above it. */
  readonly surface: { readonly objectId: string; readonly gap: number } | null;
  readonly texts: readonly AgentTextCover[];
}

export interface ModelSample {
  readonly time: number;
  readonly models: readonly AgentModelMeasure[];
}

/** How much of a text is covered at most. Time and model are null when nothing ever covers it. */
export interface AgentTextSummary {
  readonly textId: string;
  readonly covered: number;
  readonly modelId: string | null;
  readonly time: number | null;
  readonly spans: readonly TimeSpan[];
  readonly shadow: {
    readonly shadowed: number;
    readonly modelId: string | null;
    readonly time: number | null;
    readonly spans: readonly TimeSpan[];
  };
}

export interface ModelFoot {
  readonly name: string;
  readonly nodeIndex: number;
}

/** How a foot slides while it stands on the ground. */
export interface AgentFootSlip {
  readonly modelId: string;
  readonly foot: ModelFoot;
  readonly modelHeight: number;
  readonly bodySpeed: number;
  readonly plantedSpeed: number | null;
  readonly plantedSamples: number;
  readonly contacts: readonly (TimeSpan & { readonly distance: number })[];
}

/** How fast a model would have to travel for the feet of an Action to stand still. */
export interface AgentWalkSpeed {
  readonly modelId: string;
  readonly action: string;
  readonly speed: number;
  readonly certain: boolean;
}

export interface AgentSlideMeasure3DResult extends SlideAnswer {
  readonly stepId: string;
  readonly samples: readonly ModelSample[];
  readonly slips: readonly AgentFootSlip[];
  readonly summaries: readonly AgentTextSummary[];
  readonly walks: readonly AgentWalkSpeed[];
}

export interface AgentSlideWait extends WaitPlace {
  readonly samples: readonly (ModelSample & {
    /** By object id. */
    readonly drawnOpacity: Readonly<Record<string, number>>;
  })[];
}

/** As `AgentTextSummary`, over all waits; `waitIndex` counts them from 0. */
export interface AgentWaitTextSummary {
  readonly textId: string;
  readonly covered: number;
  readonly modelId: string | null;
  readonly time: number | null;
  readonly waitIndex: number | null;
  readonly shadow: {
    readonly shadowed: number;
    readonly modelId: string | null;
    readonly time: number | null;
    readonly waitIndex: number | null;
  };
}

export interface AgentSlideWaitsResult extends SlideAnswer {
  readonly waits: readonly AgentSlideWait[];
  readonly summaries: readonly AgentWaitTextSummary[];
}
