/**
 * The slides of a presentation as sections with one style for all of them. Exports, measuring pages and the editor's
 * canvas begin here.
 */
import { lazily } from '../base/caches/carried.ts';
import { renderSceneMarkup } from '../markup/slide.ts';
import { staticOutputCss } from '../markup/styles/slide.ts';
import { MATERIALIZED_SCENE_CSS } from '../markup/styles/stylesheet.ts';
import type { MarkupIssue, SceneMarkupOptions, SceneMarkupOutput } from '../markup/types.ts';
import { paintedScene } from '../scene/built-scene.ts';
import type { SlideScene } from '../scene/types.ts';
import type { SlideSize } from '../themes/records.ts';
import { arrivedStills, preparedSceneResources, type RenderResources } from './prepared-resources.ts';
import type { RenderMemo, SlideSet } from './render-memo.ts';

/** What the join of a presentation gives: its scenes, and the files they need. */
export interface DrawnDeck {
  readonly slides: readonly DrawnSlide[];
  readonly resources: RenderResources;
  readonly size: SlideSize;
  readonly pairRevision: string;
  readonly dependencyRevision: string;
  readonly fontRevision: string;
  /** Rejects when the files are no longer what they were. */
  readonly verify: () => Promise<void>;
}

export interface DrawnSlide {
  readonly slideId: string;
  readonly scene: SlideScene;
  /** As the last click leaves it. Made when it is first read. */
  readonly finalScene: SlideScene;
  readonly sceneRevision: string;
  /** Changes with any of its files. */
  readonly resources: string;
  /** Some of its files are still arriving, or being looked at. */
  readonly arriving?: true;
  readonly checking?: true;
}

export interface SlideChoice {
  readonly surface: 'static' | 'editor';
  readonly slideIds?: ReadonlySet<string>;
  /** Static output leaves skipped slides out unless it must hold them. */
  readonly includeSkipped?: boolean;
}

export interface SlideSectionOptions extends SlideChoice {
  /** How the author left the slides, or how the last click leaves them: for paper. */
  readonly state: 'authored' | 'final';
  /** Only text is measured: whether files are still the same doesn't matter. */
  readonly measureOnly?: boolean;
  /** Also where only text is measured, 3D texts leave their letters to the 3D layer, which tells where these are seen. */
  readonly placesLetters?: boolean;
  readonly placeholders?: SceneMarkupOptions['placeholders'];
  readonly includeFontFaces?: boolean;
  /** Sections are taken over from earlier drawings. */
  readonly memo?: RenderMemo;
  /** Tells how files are addressed in a static output; without it nothing is taken over there. */
  readonly addressing?: string;
  readonly signal?: AbortSignal;
}

export interface SlideSection {
  readonly slideId: string;
  readonly sceneRevision: string;
  readonly html: string;
  readonly issues: readonly MarkupIssue[];
  readonly arriving?: true;
  readonly checking?: true;
}

export interface SlideSections {
  /** All sections; put together when it is first read. */
  readonly html: string;
  readonly css: string;
  readonly sections: readonly SlideSection[];
  readonly issues: readonly (MarkupIssue & { readonly slideId: string })[];
  readonly pairRevision: string;
  readonly dependencyRevision: string;
  readonly fontRevision: string;
}

export async function renderSlideSections(deck: DrawnDeck, options: SlideSectionOptions): Promise<SlideSections> {
  const reachable = reachableSlideIds(deck, options);
  const sections: SlideSection[] = [];
  let css = MATERIALIZED_SCENE_CSS;
  for (const slide of deck.slides.filter(({ slideId }) => reachable.has(slideId))) {
    const isFirst = sections.length === 0;
    const output = await sectionOf(slide, deck, reachable, {
      ...options,
      includeFontFaces: isFirst && options.includeFontFaces !== false,
    });
    if (isFirst) css = output.css;
    const { slideId, sceneRevision, arriving, checking } = slide;
    const { html, issues } = output;
    const state = { ...(arriving && { arriving }), ...(checking && { checking }) };
    sections.push({ slideId, sceneRevision, html, issues, ...state });
  }
  const isStatic = options.surface === 'static';
  if (isStatic && !options.measureOnly) await deck.verify();

  const html = lazily(() => sections.map((section) => section.html).join('\n'));
  const { pairRevision, dependencyRevision, fontRevision, size } = deck;
  return {
    get html() {
      return html();
    },
    css: isStatic ? `${css}\n${staticOutputCss(size.width, size.height)}` : css,
    sections,
    issues: sections.flatMap(({ slideId, issues }) => issues.map((issue) => ({ ...issue, slideId }))),
    pairRevision,
    dependencyRevision,
    fontRevision,
  };
}

/** The slides of an output: those that are drawn, and those that links can lead to. */
export function reachableSlideIds(
  { slides }: Pick<DrawnDeck, 'slides'>,
  { surface, slideIds, includeSkipped = surface === 'editor' }: SlideChoice,
): ReadonlySet<string> {
  const chosen = slides.filter(({ slideId, scene }) => {
    return (slideIds?.has(slideId) ?? true) && (includeSkipped || !scene.skipped);
  });
  return new Set(chosen.map(({ slideId }) => slideId));
}

/** One slide as its parts, for windows that change single parts of it. */
export async function sectionOf(
  slide: DrawnSlide,
  deck: Pick<DrawnDeck, 'resources'>,
  reachable: SlideSet,
  options: SlideSectionOptions,
): Promise<SceneMarkupOutput> {
  const { surface, state, placeholders, includeFontFaces = true, memo, addressing } = options;
  const scene = state === 'final' ? slide.finalScene : slide.scene;
  const make = (linkSlideIds: SlideSet) => markupOf(slide.slideId, scene, deck.resources, linkSlideIds, options);
  if (!memo || (surface === 'static' && addressing === undefined)) return make(reachable);

  const shared = [slide.resources, arrivedStills(scene, deck.resources), String(includeFontFaces)];
  const [kind, context] =
    surface === 'editor'
      ? ['editor-section', [...shared, memo.token(deck.resources.urlStrategy), memo.token(placeholders)]]
      : [`static-section\0${state}\0${addressing}`, shared];
  return memo.rememberAsking(scene, kind, context.join('\0'), reachable, make);
}

async function markupOf(
  slideId: string,
  built: SlideScene,
  resources: RenderResources,
  linkSlideIds: SlideSet,
  {
    surface,
    state,
    placeholders,
    includeFontFaces = true,
    measureOnly,
    placesLetters,
    memo,
    signal,
  }: SlideSectionOptions,
): Promise<SceneMarkupOutput> {
  const scene = paintedScene(built);
  const options: SceneMarkupOptions = {
    resources: await preparedSceneResources(scene, resources, includeFontFaces),
    slideId,
    linkSlideIds,
    surface,
    ...(surface === 'editor' && placeholders && { placeholders }),
    includeFontFaces,
    print: state === 'final',
    paintsScene3d: surface === 'static' && (!measureOnly || placesLetters === true),
  };
  if (surface === 'static' || !memo) return renderSceneMarkup(scene, options, signal);
  const { markup } = memo.recent.of(slideId);
  const { open, parts, css, issues } = await renderSceneMarkup(scene, { ...options, memo: markup }, signal);
  const html = lazily(() => [open, ...parts.map((part) => part.html), '</section>'].join('\n'));
  return {
    open,
    // How a part came out of the one before is of use only to who holds that one.
    parts: parts.map(({ key, html }) => (key === undefined ? { html } : { key, html })),
    get html() {
      return html();
    },
    css,
    issues,
  };
}
