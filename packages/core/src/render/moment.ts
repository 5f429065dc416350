/**
 * A slide drawn at a moment, again and again: while an author scrubs, drags or tries values out, and for each frame that
 * plays. The host and the pages run the same code and get the same markup.
 *
 * It goes in two steps that can both pause: what there is to draw, and its markup. With a memo, everything that is as it
 * was a frame ago is taken over.
 */
import type { AnimationMoment } from '../animation/records.ts';
import { sampleSlide, type SlideSample } from '../animation/sampling/sample-slide.ts';
import { finiteNumber } from '../base/numbers/rounding.ts';
import { drained, type Resumable } from '../base/resumable.ts';
import { sceneMarkup } from '../markup/slide.ts';
import type { MarkupMemo, SceneMarkupOptions, SceneMarkupOutput, ShutterScene } from '../markup/types.ts';
import { IMAGE_ADJUSTMENTS } from '../objects/catalogue/key-families.ts';
import { fillCss } from '../objects/paint/fills.ts';
import type { Fill } from '../objects/records/property-values.ts';
import {
  type KeptNodes,
  newKeptNodes,
  resolvedSceneNodes,
  sameObjects,
  type ResolvedSceneNodes,
} from '../scene/build/node-memo.ts';
import { samplingContext, withChartParts } from '../scene/build/slide-objects.ts';
import type { SceneBackground, SceneIssue, SlideScene } from '../scene/types.ts';
import type { FontRoleName } from '../themes/records.ts';
import { schemeColorRoles, selectedScheme } from '../themes/schemes.ts';
import type { AnimationScene } from './animation-scene.ts';
import { withAwayMarked } from './away-objects.ts';
import { cameraSpringsAt } from './camera-springs.ts';
import { scenePatternEnds } from './pattern-ends.ts';
import { shutterMoments, type ShutterTiming } from './shutter.ts';

/** A value that an author tries out and hasn't taken yet. */
export type MomentDraft =
  | { readonly property: 'scheme'; readonly value: string }
  | { readonly property: 'textStyle'; readonly value: TextStyleDraft }
  | { readonly property: 'schemeColor'; readonly value: SchemeColorDraft }
  | { readonly property: 'themeFont'; readonly value: ThemeFontDraft }
  | { readonly property: 'fill'; readonly value: Fill }
  | { readonly property: 'grayscale' | 'opacity' | (typeof IMAGE_ADJUSTMENTS)[number]; readonly value: unknown };

export interface SchemeColorDraft {
  /** Only slides in this scheme show it. */
  readonly scheme: string;
  readonly role: string;
  readonly color: string;
}

export interface ThemeFontDraft {
  readonly role: FontRoleName;
  readonly family: string;
}

export interface TextStyleDraft {
  readonly name: string;
  readonly property: string;
  /** Null takes the property out of the style. */
  readonly value: unknown;
}

/** Kept between the frames of one slide by whoever draws them. No two moments are drawn with it at once. */
export interface MomentMemo extends KeptNodes {
  readonly html: MarkupMemo;
}

export function newMomentMemo(): MomentMemo {
  return { ...newKeptNodes(), html: {} };
}

export interface ResolvedMoment {
  readonly plan: AnimationScene;
  readonly moment: AnimationMoment;
  readonly drafts: readonly MomentDraft[];
  readonly memo?: MomentMemo | undefined;
  /** The plan with what is tried out. */
  readonly designed: AnimationScene;
  readonly resolvedAt: (moment: AnimationMoment) => ResolvedSceneNodes;
  /** Nothing of the drawing is there for a motion. */
  readonly still: boolean;
  readonly sample: SlideSample;
  readonly resolved: ResolvedSceneNodes;
}

export interface ResolvingOptions {
  /** A sample of this very moment, where the caller has one. */
  readonly sampled?: SlideSample | undefined;
  readonly still?: boolean;
}

/** Pauses with "canvas" once the objects are known, and with "prepare" while their nodes are made. */
export function* resolveMoment(
  plan: AnimationScene,
  moment: AnimationMoment,
  drafts: readonly MomentDraft[] = [],
  memo?: MomentMemo,
  { sampled, still = false }: ResolvingOptions = {},
): Generator<'canvas' | 'prepare', ResolvedMoment> {
  const designed = applyDesignDrafts(plan, drafts);
  const sampling = { context: samplingContext(designed.context, designed.actions) };
  const sampleAt = (at: AnimationMoment) => sampleSlide(designed, designed.animation, at, sampling);
  const nodesOf = ({ painted }: SlideSample, at: AnimationMoment, kept?: MomentMemo) => {
    const objects = withChartParts(painted, designed, designed.context, 'painted');
    const springs = cameraSpringsAt(designed, at);
    return resolvedSceneNodes(kept ? sameObjects(objects, kept) : objects, designed.context, {
      ...(kept && { memo: kept.resolution }),
      ...(springs && { springs }),
    });
  };

  const sample = sampled ?? sampleAt(moment);
  yield 'canvas';
  const work = nodesOf(sample, moment, memo);
  let step = work.next();
  for (; !step.done; step = work.next()) yield 'prepare';
  return {
    plan,
    moment,
    drafts,
    memo,
    designed,
    resolvedAt: (at) => drained(nodesOf(sampleAt(at), at)),
    still,
    sample,
    resolved: step.value,
  };
}

// Markup

/** Where the moment is shown. */
export type MomentSurface = Pick<
  SceneMarkupOptions,
  'surface' | 'placeholders' | 'paintScope' | 'scene3dMount' | 'paintsScene3d' | 'backdrop' | 'print'
>;

export interface DrawnMoment extends SceneMarkupOutput {
  readonly scene: SlideScene;
  readonly sample: SlideSample;
  readonly resolutionIssues: readonly SceneIssue[];
}

/** What there is to draw, before anything is written. */
export function momentScene(
  { designed, drafts, resolved }: ResolvedMoment,
  { issues: _issues, poses = {}, ...drawing }: ResolvedSceneNodes = resolved,
): SlideScene {
  return { ...designed.scene, background: draftedBackground(designed.scene, drafts), ...drawing, poses };
}

/** The slide while the shutter of its camera is open, for the motion blur of a movie. Fewer than two blur nothing. */
export function exposedScenes(resolved: ResolvedMoment, movie: ShutterTiming): readonly ShutterScene[] {
  const { designed, moment, resolvedAt } = resolved;
  const { motionBlur } = momentScene(resolved).camera;
  const moments = motionBlur ? shutterMoments(designed, moment, movie, motionBlur) : [];
  return moments.map((each) => ({ scene: momentScene(resolved, resolvedAt(each.moment)), at: each.at }));
}

/** With the clock of a movie, what moves in 3D is blurred as its camera says. */
export function* drawMoment(
  resolved: ResolvedMoment,
  surface: MomentSurface = {},
  movie?: ShutterTiming,
): Resumable<DrawnMoment> {
  const { designed, moment, memo, still, sample, resolvedAt } = resolved;
  const { issues: resolutionIssues } = resolved.resolved;
  const scene = momentScene(resolved);
  const shutter = movie ? exposedScenes(resolved, movie) : [];
  const patternEnds = still
    ? undefined
    : scenePatternEnds(designed, moment, scene.nodes, surface.surface === 'editor', (at) => resolvedAt(at).nodes);
  const { slideIds, ...links } = designed.links;
  const isWatched = surface.surface !== 'editor';
  const drawing = isWatched ? { ...scene, nodes: withAwayMarked(scene.nodes, designed.animation) } : scene;
  const output = yield* sceneMarkup(drawing, {
    ...surface,
    ...links,
    slideId: designed.context.slideId,
    resources: designed.resources,
    includeFontFaces: false,
    ...(slideIds && { linkSlideIds: new Set(slideIds) }),
    ...(memo && { memo: memo.html }),
    ...(patternEnds && { patternEnds }),
    ...(shutter.length > 0 && { shutter }),
  });
  const { open, parts, css, issues } = output;
  return {
    open,
    parts,
    css,
    issues,
    // Pages take the parts: the whole text is put together only for those who read it.
    get html() {
      return output.html;
    },
    scene,
    sample,
    resolutionIssues,
  };
}

// What is tried out

/** The scene in the scheme, and with the colors, fonts and text styles, that are tried out. */
function applyDesignDrafts(scene: AnimationScene, drafts: readonly MomentDraft[]): AnimationScene {
  return drafts.reduce((drafted, draft) => {
    if (draft.property === 'scheme') return inScheme(drafted, draft.value);
    if (draft.property === 'schemeColor') return withColor(drafted, draft.value);
    if (draft.property === 'themeFont') return withFont(drafted, draft.value);
    return draft.property === 'textStyle' ? withTextStyle(drafted, draft.value) : drafted;
  }, scene);
}

function inScheme(drafted: AnimationScene, schemeName: string): AnimationScene {
  const scheme = selectedScheme(drafted.schemes, schemeName);
  if (!scheme) return drafted;
  const colorRoles = schemeColorRoles(scheme);
  return {
    ...drafted,
    scene: { ...drafted.scene, schemeName, scheme, colorRoles },
    context: { ...drafted.context, colorRoles },
  };
}

function withColor(drafted: AnimationScene, { scheme, role, color }: SchemeColorDraft): AnimationScene {
  if (drafted.scene.schemeName !== scheme) return drafted;
  const colorRoles = { ...drafted.scene.colorRoles, [role]: color };
  return { ...drafted, scene: { ...drafted.scene, colorRoles }, context: { ...drafted.context, colorRoles } };
}

function withFont(drafted: AnimationScene, { role, family }: ThemeFontDraft): AnimationScene {
  const fonts = { ...drafted.scene.fonts, [role]: { family, files: [] } };
  return { ...drafted, scene: { ...drafted.scene, fonts } };
}

function withTextStyle(drafted: AnimationScene, { name, property, value }: TextStyleDraft): AnimationScene {
  const { textStyles } = drafted.context;
  const style = textStyles && Object.hasOwn(textStyles, name) ? textStyles[name] : undefined;
  if (!style) return drafted;
  const { [property as 'color']: _before, ...rest } = style.properties;
  const properties = value === null ? rest : { ...rest, [property]: value };
  return {
    ...drafted,
    context: { ...drafted.context, textStyles: { ...textStyles, [name]: { ...style, properties } } },
  };
}

const DESIGN: ReadonlySet<MomentDraft['property']> = new Set(['scheme', 'schemeColor', 'themeFont', 'textStyle']);
const NO_ADJUSTMENTS = { exposure: 0, contrast: 0, saturation: 0, temperature: 0 };

function draftedBackground(
  { background, width, height }: Pick<SlideScene, 'background' | 'width' | 'height'>,
  drafts: readonly MomentDraft[],
): SceneBackground {
  return drafts.reduce((drafted, draft): SceneBackground => {
    const { property, value } = draft;
    if (property === 'fill') return { ...drafted, fill: fillCss(value, { box: { width, height } }) };
    const { image } = drafted;
    if (!image || DESIGN.has(property) || !finiteNumber(value)) return drafted;
    if (property === 'grayscale' || property === 'opacity')
      return { ...drafted, image: { ...image, [property]: value } };
    const adjustments = { ...NO_ADJUSTMENTS, ...image.adjustments, [property]: value };
    return { ...drafted, image: { ...image, adjustments } };
  }, background);
}
