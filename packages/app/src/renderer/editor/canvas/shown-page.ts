/**
 * What the canvas shows: one record for everything that the canvas asks about it, so that a slide and a page of a theme
 * are edited in the same way.
 */
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import type { SlideSize } from '@velmora/core/themes/records';
import type { ProjectionSlide } from '../../../shared/contracts/runtime-snapshot.ts';
import { renderEntryOf } from '../../session/render-state.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';
import type { SurfaceSlide } from '../../slide-surface/materializer.ts';

export interface ShownPage extends SurfaceSlide {
  readonly slideId: string;
  readonly number: number;
  readonly section: ProjectionSlide | undefined;
  /** The state of the document that the section shows; null for a saved version. */
  readonly ordinal: number | null;
}

const NO_FONTS: readonly PageFontFace[] = [];

/** Null while there is no slide to show. */
export function shownPage(state: RuntimeState): ShownPage | null {
  const { snapshot } = state;
  const slideId = snapshot?.document.selection.activeSlideId;
  if (!snapshot || !slideId) return null;
  const drawn = renderEntryOf(state, slideId);
  const { slides } = snapshot.document.presentation;
  return {
    key: `${snapshot.sessionId} ${snapshot.shown.key} ${slideId}`,
    slideId,
    number: slides.findIndex(({ id }) => id === slideId) + 1,
    section: drawn?.section,
    written: drawn?.section,
    ordinal: drawn?.inputs.ordinal ?? null,
    fonts: drawn?.inputs.projection.fonts ?? NO_FONTS,
    ...slideSize(state),
  };
}

/** Whether nothing that is shown differs. */
export function isSamePage(a: ShownPage, b: ShownPage): boolean {
  return (Object.keys(b) as (keyof ShownPage)[]).every((key) => a[key] === b[key]);
}

function slideSize({ snapshot, surfaceRender }: RuntimeState): SlideSize {
  const { width, height } = (snapshot?.master?.document ?? surfaceRender?.master)?.size ?? FIRST_SIZE;
  return { width, height };
}

const FIRST_SIZE: SlideSize = { width: 1920, height: 1080 };
