/**
 * Gets the slides around the shown one ready, once its author stays there for a moment: their pictures are read, and what
 * stands in space is loaded and drawn unseen.
 */
import { sameOrderBy } from '@velmora/core/base/data/lists';
import type { ProjectionSlide } from '../../../shared/contracts/runtime-snapshot.ts';
import { renderEntryOf } from '../../session/render-state.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';
import { PictureCache } from '../../slide-surface/nearby-pictures.ts';
import { inAheadTurns } from './ahead-turns.ts';

/** Most authors go on, and some go back. */
const NEAR = [1, -1, 2, -2];
/** In milliseconds: whoever walks through the slides first gets the one that is shown. */
const STAY = 300;

interface Runtime {
  getState(): RuntimeState;
  subscribe(listener: () => void): () => void;
}

export interface NearbySpace {
  standsInSpace(slide: ProjectionSlide): boolean;
  /** Gets the 3D layers of these slides ready, and lets go of others. Answers whether all of them are. */
  prepareAhead(slides: readonly ProjectionSlide[], signal: AbortSignal): Promise<boolean>;
}

/** @returns what ends it */
export function prepareNearbySlides(runtime: Runtime, space: NearbySpace): () => void {
  const pictures = new PictureCache();
  let near: readonly ProjectionSlide[] = [];
  let reading = new AbortController();
  let wait: ReturnType<typeof setTimeout> | undefined;
  const read = async ({ signal }: AbortController): Promise<void> => {
    pictures.keep(near);
    const slides = near;
    for (const slide of slides) if (!(await pictures.ready(slide, signal))) return;
    const inSpace = slides.filter((slide) => space.standsInSpace(slide));
    const prepare = (turn: AbortSignal) => space.prepareAhead(inSpace, turn);
    if (inSpace.length === 0) await prepare(signal);
    else await inAheadTurns(prepare, signal);
  };
  const stop = (): void => {
    clearTimeout(wait);
    reading.abort();
  };
  const follow = (): void => {
    const next = nearSlides(runtime.getState());
    if (sameOrderBy(next, near, (slide) => slide)) return;
    near = next;
    stop();
    reading = new AbortController();
    wait = setTimeout(() => void read(reading).catch(reportError), STAY);
  };
  const unsubscribe = runtime.subscribe(follow);
  follow();
  return () => {
    unsubscribe();
    stop();
  };
}

function nearSlides(state: RuntimeState): readonly ProjectionSlide[] {
  const { presentation, selection } = state.snapshot?.document ?? {};
  const { slides = [] } = presentation ?? {};
  const shown = slides.findIndex(({ id }) => id === selection?.activeSlideId);
  if (shown < 0) return [];
  return NEAR.flatMap((step) => {
    const slide = slides[shown + step];
    return slide ? (renderEntryOf(state, slide.id)?.section ?? []) : [];
  });
}
