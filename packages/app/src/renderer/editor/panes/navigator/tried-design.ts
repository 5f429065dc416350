/** The pages of a theme in the colors, fonts and text styles that their author is trying out on the master. */
import { drained } from '@velmora/core/base/resumable';
import { text } from '@velmora/core/interface/text/current-text';
import { drawMoment, type MomentDraft, resolveMoment } from '@velmora/core/render/moment';
import { useDeferredValue, useMemo, useSyncExternalStore } from 'react';
import type { ProjectionSlide } from '../../../../shared/contracts/runtime-snapshot.ts';
import { stillScene } from '../../canvas/painting/still-scene.ts';
import { windowSession } from '../../state/editor-page.ts';
import { propertyDraftsOf, slideDrafts } from '../../state/property-drafts.ts';

type Drawn = readonly (ProjectionSlide | undefined)[];

const STANDING = { stepId: null, time: 0 };
const ON_ALL_PAGES: ReadonlySet<MomentDraft['property']> = new Set(['schemeColor', 'themeFont', 'textStyle']);

/** The very same pages while nothing is tried out. The canvas comes first: these follow when there is time. */
export function useTriedDesign(drawn: Drawn): Drawn {
  const drafts = propertyDraftsOf(windowSession().pendingWrites);
  const all = useDeferredValue(useSyncExternalStore((listener) => drafts.subscribe(listener), drafts.getState));
  return useMemo(() => {
    const tried = slideDrafts(all).filter(({ property }) => ON_ALL_PAGES.has(property));
    return tried.length === 0 ? drawn : drawn.map((page) => page && drawnWith(page, tried));
  }, [drawn, all]);
}

function drawnWith(page: ProjectionSlide, drafts: readonly MomentDraft[]): ProjectionSlide {
  if (!page.animationScene) return page;
  const resolved = drained(
    resolveMoment(stillScene(page.animationScene), STANDING, drafts, undefined, { still: true }),
  );
  const { open, parts } = drained(drawMoment(resolved, { surface: 'editor', placeholders: text.placeholders }));
  return { ...page, open, parts };
}
