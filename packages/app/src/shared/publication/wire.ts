/**
 * A snapshot on its way to a window: only what differs from the one that the window holds. Host and window keep the
 * same baseline, each by `publicationBaseline`; when they lose each other the window asks for a whole snapshot.
 *
 * A slide is drawn some time after it was changed, so drawings have a baseline of their own: the last one that was
 * finished, with what came ahead of the next.
 */
import type {
  DrawnSurface,
  PendingRender,
  ProjectionSlide,
  ReadyRender,
  RefusedRender,
  RenderState,
  RuntimeSnapshot,
} from '../contracts/runtime-snapshot.ts';
import { changed, changeOf, keptWhereEqual, type Change } from './changes.ts';
import { withObjectsOfSlides, withoutObjectsOfSlides } from './section-objects.ts';

export interface SnapshotWire {
  readonly sessionId: string;
  readonly sequence: number;
  /** The snapshot that the changes begin with. Absent when they begin with nothing. */
  readonly baseSequence?: number;
  readonly content?: Change;
  readonly render: RenderWire;
}

export type RenderWire =
  /** The same as in the snapshot before. */
  | { readonly status: 'retained' }
  | { readonly status: 'ready'; readonly surface?: Change }
  | (Omit<PendingRender, 'early'> & { readonly early?: Change })
  | RefusedRender;

type SnapshotContent = Omit<RuntimeSnapshot, 'sessionId' | 'sequence' | 'render'>;

export interface PublicationBaseline {
  readonly snapshot: RuntimeSnapshot;
  /** What was drawn last: whole drawings, under the slides that came ahead since. */
  readonly surface: Partial<ReadyRender> | undefined;
}

export function publicationBaseline(
  snapshot: RuntimeSnapshot,
  previous?: PublicationBaseline | undefined,
): PublicationBaseline {
  const { render } = snapshot;
  if (render.status === 'ready') return { snapshot, surface: render };
  const surface = previous?.snapshot.sessionId === snapshot.sessionId ? previous.surface : undefined;
  const isNew = render.status === 'pending' && render.early && render !== previous?.snapshot.render;
  return { snapshot, surface: isNew ? overlaid(surface, render.early!) : surface };
}

function overlaid(surface: Partial<ReadyRender> | undefined, early: DrawnSurface): Partial<ReadyRender> {
  if (!surface?.projection) return early;
  const slides = new Map<string, ProjectionSlide>(
    [...surface.projection.slides, ...early.projection.slides].map((slide) => [slide.slideId, slide]),
  );
  const { issues } = surface.projection; // those of the last finished drawing, which the next one differs little from
  return {
    ...surface,
    ...early,
    projection: { ...surface.projection, ...early.projection, issues, slides: [...slides.values()] },
  };
}

// The host's end

export interface EncodedSnapshot {
  readonly wire: SnapshotWire;
  readonly baseline: PublicationBaseline;
}

/** @param baseline what the window holds; without it the snapshot goes whole */
export function encodeSnapshotWire(
  snapshot: RuntimeSnapshot,
  baseline?: PublicationBaseline | undefined,
): EncodedSnapshot {
  const { sessionId, sequence, render } = snapshot;
  const base = baseline?.snapshot.sessionId === sessionId ? baseline : undefined;
  const content = changeOf(base && contentOf(base.snapshot), contentOf(snapshot));
  return {
    wire: {
      sessionId,
      sequence,
      ...(base && { baseSequence: base.snapshot.sequence }),
      ...(content && { content }),
      render: render === base?.snapshot.render ? { status: 'retained' } : renderWire(snapshot, base?.surface),
    },
    baseline: publicationBaseline(snapshot, base),
  };
}

function contentOf({ sessionId: _id, sequence: _sequence, render: _render, ...content }: RuntimeSnapshot) {
  return content satisfies SnapshotContent;
}

function renderWire({ render, document }: RuntimeSnapshot, surface: Partial<ReadyRender> | undefined): RenderWire {
  const drawn = <Surface extends DrawnSurface>(given: Surface): Change | undefined =>
    changeOf(surface, surface ? given : withoutObjectsOfSlides(given, document.presentation.slides));
  if (render.status === 'refused') return render;
  if (render.status === 'ready') {
    const change = drawn(render);
    return { status: 'ready', ...(change && { surface: change }) };
  }
  const { early, ...pending } = render;
  const change = early && drawn(early);
  return { ...pending, ...(change && { early: change }) };
}

// The window's end

export type DecodedPublication =
  | { readonly status: 'decoded'; readonly snapshot: RuntimeSnapshot; readonly baseline: PublicationBaseline }
  /** `stale`: the window holds a later one. `unknown`: it holds none. `mismatch`: it holds another one. */
  | { readonly status: 'stale' | 'unknown' | 'mismatch' };

/** What the window holds already stays the very same object wherever the snapshot says the same. */
export function decodePublication(wire: SnapshotWire, baseline?: PublicationBaseline | undefined): DecodedPublication {
  const { sessionId, sequence, baseSequence } = wire;
  const held = baseline?.snapshot.sessionId === sessionId ? baseline : undefined;
  if (held && sequence <= held.snapshot.sequence) return { status: 'stale' };
  if (baseSequence !== undefined && !held) return { status: 'unknown' };
  if (baseSequence !== undefined && baseSequence !== held!.snapshot.sequence) return { status: 'mismatch' };
  try {
    const isWhole = baseSequence === undefined;
    const before = held && contentOf(held.snapshot);
    const sent = changed(isWhole ? undefined : before, wire.content) as SnapshotContent;
    const content = isWhole ? keptWhereEqual(before, sent) : sent;
    const snapshot = { sessionId, sequence, ...content, render: decodedRender(wire, content, held) };
    return { status: 'decoded', snapshot, baseline: publicationBaseline(snapshot, isWhole ? undefined : held) };
  } catch (error) {
    if (error instanceof RangeError) return { status: 'mismatch' };
    throw error;
  }
}

function decodedRender(
  { render, baseSequence }: SnapshotWire,
  { document }: SnapshotContent,
  held: PublicationBaseline | undefined,
): RenderState {
  const isWhole = baseSequence === undefined;
  const surface = isWhole ? undefined : held?.surface;
  const drawn = (change: Change | undefined): unknown => {
    const sent = changed(surface, change);
    if (surface) return sent;
    return keptWhereEqual(held?.surface, withObjectsOfSlides(sent as DrawnSurface, document.presentation.slides));
  };
  switch (render.status) {
    case 'retained':
      if (!held) throw new RangeError('There is no drawing to keep');
      return held.snapshot.render;
    case 'ready':
      return drawn(render.surface) as ReadyRender;
    case 'pending': {
      const { early, ...pending } = render;
      return { ...pending, ...(early && { early: drawn(early) as DrawnSurface }) };
    }
    case 'refused':
      return render;
  }
}
