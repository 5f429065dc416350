/** Every slide of a join as windows show it. A slide that is drawn the same is the very same record as before. */
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { Carried, Memo } from '@velmora/core/base/caches/carried';
import { inSlices } from '@velmora/core/base/resumable';
import { text } from '@velmora/core/interface/text/current-text';
import type { SceneMarkupOutput } from '@velmora/core/markup/types';
import { type AnimationScene, animationSceneOf } from '@velmora/core/render/animation-scene';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import type { RenderableJoin } from '@velmora/core/render/join';
import { arrivedStills } from '@velmora/core/render/prepared-resources';
import type { RenderMemo } from '@velmora/core/render/render-memo';
import { drawnDeck, type FileAddressing } from '@velmora/core/render/render-resources';
import {
  type DrawnDeck,
  reachableSlideIds,
  sectionOf,
  type SlideSectionOptions,
} from '@velmora/core/render/slide-sections';
import { pageRigs } from '@velmora/core/render/slide-rigs';
import { deckContext } from '@velmora/core/scene/build/slide-context';
import type { SlideTextSizes } from '@velmora/core/scene/measure/measured-slide';
import { renderFiles } from '@velmora/storage/resources/render-files';
import { slideTextSizes, unmeasuredTexts } from '../text-sizes/applied-sizes.ts';
import type { Projection, ProjectionSlide } from '../../../shared/contracts/runtime-snapshot.ts';
import { rememberEnding } from './ended-slides.ts';

export interface ProjectionOptions {
  readonly addressing: FileAddressing;
  readonly memo: RenderMemo;
  readonly signal?: AbortSignal | undefined;
  /** Shown until a finished drawing comes, whose issues are the ones that are told: this one looks for none. */
  readonly isEarly?: boolean;
}

/** How long the slides are drawn before others have their turn, in milliseconds. */
const SLICE = 8;

/**
 * Draws one slide after the other, in the order of the join. A slide whose parts are the same as
 * last time comes from `knownSlides`; another goes through `drawnSlide`, which puts its entry
 * there, so a drawing that is aborted halfway leaves its finished slides to the next one.
 */
export async function drawProjection(join: RenderableJoin, options: ProjectionOptions): Promise<Projection> {
  const { addressing, memo, signal, isEarly = false } = options;
  const deck = drawnDeck(join, addressing, renderFiles);
  const { record } = join.pair;
  // The list comes from the memo because it is itself the key in `reachableSlides`: an array made
  // afresh here would find nothing there.
  const ids = memo.list<JoinedSlide, string>('ids').of(join.slides, ({ slideId }) => slideId);
  const drawing = {
    ...options,
    join,
    deck,
    context: deckContext(record!),
    placeholders: text.placeholders,
    reachable: reachableSlides.get(ids, () => theSameSet(reachableSlideIds(deck, { surface: 'editor' }))),
  };
  const slides: ProjectionSlide[] = [];
  let end = performance.now() + SLICE;
  for (const slide of join.slides) {
    const known = knownSlide(slide, drawing);
    slides.push(known ?? (await drawnSlide(slide, drawing)));
    // Known slides cost next to nothing and don't give way. With slides that take 3 ms each, the
    // clock is past the 8 ms after the third one.
    if (known || performance.now() < end) continue;
    // Awaiting a settled promise wouldn't let timers and I/O run; `setImmediate` does. An abort
    // can come in that time, hence the check right after it.
    await new Promise((resolve) => setImmediate(resolve));
    signal?.throwIfAborted();
    end = performance.now() + SLICE;
  }
  // An early drawing leaves out the advice and the issues of readiness alike, so its empty list
  // doesn't mean that there are none.
  const advice = isEarly
    ? []
    : await inSlices(memo.list<JoinedSlide, Advice>('advice').steps(join.slides, adviceOf), signal);
  return {
    slides,
    issues: isEarly ? [] : [...join.readiness.issues, ...advice.flatMap((each) => each ?? [])],
    staticExportAllowed: join.readiness.staticExportAllowed,
    fonts: await deck.resources.pageFonts(),
    fontRevision: join.dependencies.fontRevision,
  };
}

type Advice = JoinedSlide['layoutIssues'] | undefined;

const adviceOf = ({ layoutIssues }: JoinedSlide): Advice => (layoutIssues.length > 0 ? layoutIssues : undefined);

interface Drawing extends ProjectionOptions {
  readonly join: RenderableJoin;
  readonly deck: DrawnDeck;
  readonly context: ReturnType<typeof deckContext>;
  readonly placeholders: typeof text.placeholders;
  readonly reachable: ReadonlySet<string>;
}

const reachableSlides = new Memo<readonly string[], ReadonlySet<string>>();
/**
 * The key holds the ids in their order: the same ids in another order are another set, which costs
 * a new drawing but shows nothing wrong.
 */
const sets = new BoundedCache<string, ReadonlySet<string>>(8);

/** Equal sets are one, so that comparing them takes no time. */
const theSameSet = (ids: ReadonlySet<string>) => sets.get([...ids].join('\0'), () => ids);

interface KnownSlide {
  readonly madeOf: readonly unknown[];
  readonly drawn: ProjectionSlide;
}

const knownSlides = new Carried<JoinedSlide, KnownSlide>();

/** Beside the joined slide itself. */
function madeOf({ scene, slideId }: JoinedSlide, drawing: Drawing): readonly unknown[] {
  const { join, deck, memo, reachable, placeholders } = drawing;
  const { resources } = deck;
  const { applied, unmeasured } = join.textSizes;
  // `knownSlide` compares these by place and identity, so order and length stay the same, and what
  // is missing stands as `undefined`. Something new that changes how a slide is drawn, and isn't
  // part of the joined slide, has to be added here, or the old drawing would go on being shown.
  return [
    memo,
    reachable,
    resources.urlStrategy,
    arrivedStills(scene, resources),
    placeholders,
    applied.get(slideId),
    unmeasured.get(slideId),
  ];
}

/** A slide of which nothing is another than when it was drawn last: most are such after an edit. */
function knownSlide(slide: JoinedSlide, drawing: Drawing): ProjectionSlide | undefined {
  const known = knownSlides.get(slide);
  if (!known) return undefined;
  const parts = madeOf(slide, drawing);
  return parts.every((part, index) => part === known.madeOf[index]) ? known.drawn : undefined;
}

async function drawnSlide(slide: JoinedSlide, drawing: Drawing): Promise<ProjectionSlide> {
  const { deck, memo, reachable, placeholders, signal } = drawing;
  const parts = madeOf(slide, drawing); // what arrives meanwhile comes with the next drawing
  // Collects the slides that this one asks for and that can be reached. Only these go into the key
  // of the animation scene, so a change among other slides doesn't make it anew.
  const linked = new Set<string>();
  const linkable = {
    has(slideId: string) {
      const isThere = reachable.has(slideId);
      if (isThere) linked.add(slideId);
      return isThere;
    },
  };
  const options: SlideSectionOptions = {
    surface: 'editor',
    state: 'authored',
    placeholders,
    includeFontFaces: false,
    memo,
    ...(signal && { signal }),
  };
  const output = await sectionOf(slide, deck, linkable, options);
  // `linked` is filled while the section is written, so this comes second: before it, the scene
  // would get no links.
  const scene = await animationScene(slide, [...linked], drawing);
  const sizes = slideTextSizes(drawing.join, slide.slideId);
  const drawn = entryOf(slide, output, scene, sizes, unmeasuredTexts(drawing.join, slide.slideId));
  if (slide.slide.steps.length > 0 || slide.slide.initial) rememberEnding(drawn, slide, deck, options);
  // Reached only when nothing above has thrown, so no half-drawn slide is kept. `parts` are from
  // before the awaits: a still that arrived meanwhile differs from them next time, and the slide
  // is drawn again.
  knownSlides.set(slide, { madeOf: parts, drawn });
  return drawn;
}

function animationScene(slide: JoinedSlide, slideIds: readonly string[], drawing: Drawing) {
  const { join, deck, context, memo } = drawing;
  const { master } = join.selectedMaster;
  const stills = arrivedStills(slide.scene, deck.resources);
  // Objects can't be told apart in a joined string, so tokens from the memo stand for them in the
  // key.
  const tokens = [memo.token(deck.resources.urlStrategy), memo.token(master)];
  const key = [slide.resources, stills, ...tokens, ...slideIds].join('\0');
  return memo.remember(slide.scene, 'animation-scene', key, () =>
    animationSceneOf({ deck: context, master }, slide.slide, slide.scene, deck.resources, {
      links: { slideIds },
      actions: slide.actions,
      ...(slide.models && { rigs: pageRigs(slide.models, slide.slide) }),
    }),
  );
}

const entries = new Memo<SceneMarkupOutput, ProjectionSlide>();

function entryOf(
  { slideId, sceneRevision, arriving, checking }: JoinedSlide,
  output: SceneMarkupOutput,
  scene: AnimationScene | undefined,
  textSizes: SlideTextSizes | undefined,
  unmeasured: ProjectionSlide['unmeasured'],
): ProjectionSlide {
  const make = (): ProjectionSlide => ({
    slideId,
    sceneRevision,
    open: output.open,
    parts: output.parts,
    issues: output.issues,
    ...(scene && { animationScene: scene }),
    ...(textSizes && { textSizes }),
    ...(unmeasured && { unmeasured }),
    ...(arriving && { arriving }),
    ...(checking && { checking }),
  });
  // The markup is the key here, not the slide: one that had to be drawn again, but came out as the
  // same output with the same five values beside it, gets its earlier record back.
  return entries.get<unknown[]>(output, make, scene, textSizes, unmeasured, arriving, checking);
}
