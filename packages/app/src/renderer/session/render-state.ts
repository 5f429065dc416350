/**
 * What the window paints of a slide: its part of the last finished drawing, or one that came ahead of the next. Slides
 * come ahead one by one, so each remembers which state of the document it shows.
 */
import type {
  DrawnSurface,
  ProjectionSlide,
  ReadyRender,
  RenderState,
} from '../../shared/contracts/runtime-snapshot.ts';
import type { DrawnSlide, EarlyRender, RuntimeState } from './runtime-state.ts';

/** The early slides after a render: a finished drawing holds all of them, any other adds what it has. */
export function earlyRenderAfter(render: RenderState, previous: EarlyRender | null): EarlyRender | null {
  if (render.status === 'ready') return null;
  if (render.status !== 'pending' || !render.early) return previous;
  const { early, revision, drawing } = render;
  if (previous?.latest.projection === early.projection) return previous;
  const slides = new Map(Array.from(previous?.slides ?? []).filter(([, { inputs }]) => isOfSameTheme(inputs, early)));
  for (const section of early.projection.slides) {
    const known = slides.get(section.slideId);
    if (!known || !isNewer(known.inputs, early)) slides.set(section.slideId, { section, inputs: early });
  }
  return { latest: { ...early, revision, drawing }, slides };
}

function isOfSameTheme(a: DrawnSurface, b: DrawnSurface): boolean {
  return a.themeRevision === b.themeRevision && a.masterRevision === b.masterRevision;
}

function isNewer(a: DrawnSurface, b: DrawnSurface): boolean {
  return (a.ordinal ?? 0) > (b.ordinal ?? 0);
}

export function surfaceAfter(render: RenderState, previous: ReadyRender | null): ReadyRender | null {
  return render.status === 'ready' ? render : previous;
}

export interface RenderEntry extends DrawnSlide {
  /** Shows the document as it stands. */
  readonly current: boolean;
}

type Drawings = Pick<RuntimeState, 'snapshot' | 'surfaceRender' | 'earlyRender'>;

/** The newest that was drawn of the slide. */
export function renderEntryOf(
  { snapshot, surfaceRender, earlyRender }: Drawings,
  slideId: string,
): RenderEntry | undefined {
  const drawn = newestOf(earlyRender?.slides.get(slideId), surfaceRender && sectionIn(surfaceRender, slideId));
  if (!drawn) return undefined;
  const { ordinal } = drawn.inputs;
  return { ...drawn, current: ordinal === null || ordinal === snapshot?.document.ordinal };
}

function newestOf(early: DrawnSlide | undefined, finished: DrawnSlide | null | undefined): DrawnSlide | undefined {
  if (!early || !finished) return early ?? finished ?? undefined;
  return isNewer(finished.inputs, early.inputs) ? finished : early;
}

const sections = new WeakMap<readonly ProjectionSlide[], ReadonlyMap<string, ProjectionSlide>>();

function sectionIn(surface: ReadyRender, slideId: string): DrawnSlide | undefined {
  const { slides } = surface.projection;
  let byId = sections.get(slides);
  if (!byId) sections.set(slides, (byId = new Map(slides.map((slide) => [slide.slideId, slide]))));
  const section = byId.get(slideId);
  return section && { section, inputs: surface };
}
