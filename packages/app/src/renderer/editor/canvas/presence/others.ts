/**
 * Other people on the slide: where they point and what they have selected. They see the same of this author. Nothing of it
 * runs while a presentation is edited alone.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { Point } from '@velmora/core/objects/records/property-values';
import { otherPeople } from '../../../session/presence.ts';
import { editorBridge } from '../../state/editor-page.ts';
import { viewNow, viewStore } from '../../state/view-store.ts';
import { zoomStore } from '../../state/zoom-store.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { paintTogether } from '../paint-together.ts';
import { showMarks } from '../overlays/marks.ts';
import { isSeen, type SeenPlace, seenPlace } from '../seen-places.ts';
import { presenceEntries, presenceMarks } from './outlines.ts';
import { PointerSampler, samplePointerOnSlide } from './pointer-sampler.ts';
import { pointerLayer } from './pointers.ts';
import { measurePresenceTables, type TableHeights } from './table-heights.ts';

/** @returns what ends it */
export function showOthers(context: CanvasContext): () => void {
  const { elements, session, store, surface, viewport } = context;
  const layer = (name: string): HTMLElement => {
    const element = document.createElement('div');
    element.className = `materialized-layer ${name}`;
    element.ariaHidden = 'true';
    elements.overlays.append(element);
    return element;
  };
  const outlines = layer('materialized-presence-layer');
  const showPointers = pointerLayer(layer('materialized-pointer-layer'));
  /** The others are on slides, and a page of the theme may have the name of one. */
  const sharedSlide = (): string | null => {
    const isSlide = session.runtime.getState().snapshot?.shown.kind === 'presentation';
    return isSlide ? store.getState().slideId : null;
  };

  // Where this author points, in units of the slide; null once the pointer has left.
  let at: Point | null = null;
  // A measured height replaces the one of the seen place; other objects, and tables not measured
  // yet, keep theirs. `tables` is declared further down, so this and `paint` can't run before that
  // line.
  const placeOf = (id: string): SeenPlace | undefined => {
    const seen = seenPlace(context, id);
    const height = tables.heights.get(id);
    return seen && height !== undefined ? { ...seen, place: { ...seen.place, height } } : seen;
  };
  const paint = (): void => {
    const slide = sharedSlide();
    const { peers, pointers } = otherPeople.getState();
    const { objects } = store.getState();
    const people = peers
      .filter((peer) => slide !== null && peer.slide === slide)
      .map(({ user, objects: objectIds }) => ({ ...user, objectIds }));
    const entries = presenceEntries(people, (id) => isSeen(context, id));
    // Several people can have the same table selected; `follow` removes the duplicates.
    tables.follow(entries.flatMap(({ objectId }) => (objects.get(objectId)?.type === 'table' ? objectId : [])));
    showMarks(outlines, presenceMarks(entries, { placeOf, scale: viewport.scale, at }));
    showPointers(viewNow().collaboratorPointersVisible ? pointers.filter((pointer) => pointer.slide === slide) : []);
  };
  const { ask, end } = paintTogether(paint);
  const tables = new MeasuredTables(surface.root, ask);

  let stopSharing: (() => void) | undefined;
  const share = (): void => {
    // Sharing runs only while somebody else is there. `void` makes the assignment undefined after
    // stopping, so that `??=` can start it again when the next person comes; further changes among
    // the others leave the running one alone.
    const isAlone = otherPeople.getState().peers.length === 0;
    if (isAlone) stopSharing = void stopSharing?.();
    else stopSharing ??= sharePointer(context, sharedSlide);
    ask();
  };
  const listening = new AbortController();
  const point = (event: PointerEvent | null): void => {
    // The place matters only to the marks of selections, so without any of them a move asks for no
    // painting.
    if (!outlines.hasChildNodes()) return;
    at = event && viewport.slidePoint(event);
    ask();
  };
  const { signal } = listening;
  elements.viewport.addEventListener('pointermove', point, { signal });
  elements.viewport.addEventListener('pointerleave', () => point(null), { signal });
  const ends = [
    otherPeople.subscribe(share),
    ...[store, session.runtime, zoomStore, viewStore].map((source) => source.subscribe(ask)),
    () => listening.abort(),
    () => tables.follow([]),
    () => stopSharing?.(),
    end,
  ];
  // The subscriptions tell only of changes. This call takes in those who are there already and
  // asks for the first painting.
  share();
  return () => {
    for (const each of ends) each();
  };
}

/** Tells the others where this author points. */
function sharePointer({ elements, session }: CanvasContext, slide: () => string | null): () => void {
  const sampler = new PointerSampler((pointer) => {
    // Looked up for each pointer that is sent, so a session that changes in the meantime gets its
    // own id, and without one nothing is sent.
    const sessionId = session.runtime.getState().snapshot?.sessionId;
    if (sessionId !== undefined) editorBridge().runtimePointer({ sessionId, pointer });
  });
  const stop = samplePointerOnSlide({ ...elements, slide }, (pointer) => sampler.sample(pointer));
  return () => {
    // The source stops first, so that nothing reaches the sampler after it is disposed.
    stop();
    sampler.dispose();
  };
}

/** Those tables that somebody has selected. */
class MeasuredTables {
  readonly #slide: ShadowRoot;
  readonly #changed: () => void;
  #ids: readonly string[] = [];
  #stop: (() => void) | undefined;
  /**
   * Replaced as a whole and never changed in place. Empty from a change of tables until the first
   * measurement.
   */
  heights: TableHeights = new Map();

  constructor(slide: ShadowRoot, changed: () => void) {
    this.#slide = slide;
    this.#changed = changed;
  }

  follow(tables: readonly string[]): void {
    const ids = [...new Set(tables)];
    // Called at every painting, and a measurement asks for a painting itself. Without this return
    // each one would start the measuring over, and the two would keep each other going.
    if (sameData(ids, this.#ids)) return;
    this.#ids = ids;
    // The old measuring ends before the heights are emptied and the new one starts, so two never
    // run side by side. An empty list only stops it, which is how showOthers ends it.
    this.#stop?.();
    this.heights = new Map();
    const show = (heights: TableHeights): void => {
      this.heights = heights;
      this.#changed();
    };
    this.#stop = ids.length > 0 ? measurePresenceTables(this.#slide, ids, show) : undefined;
  }
}
