/** Where something is pasted: the slide that was shown when its author asked for it, not the one that is shown by then. */
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { showNotice } from '../../../session/notices.ts';
import { windowSession, runtimeNow } from '../../state/editor-page.ts';
import { slideSizeOf } from '../../state/shown-objects.ts';

export interface PasteTarget {
  readonly sessionId: string;
  readonly slideId: string;
  /** Where the upper left corner lands. */
  readonly at?: Point | undefined;
}

/** @param plan from the slide as it is when the edit's turn comes */
export async function editTarget(
  { sessionId, slideId }: PasteTarget,
  plan: (slide: ResolvedSlide, size: SlideSize, locale: string | undefined) => OperationRecord,
) {
  let isGone = false;
  const result = await windowSession().submitEdit((snapshot) => {
    const { slides, locale } = snapshot.document.presentation;
    const slide = snapshot.sessionId === sessionId ? slides.find(({ id }) => id === slideId) : undefined;
    isGone = slide === undefined;
    return slide ? plan(slide, slideSizeOf(runtimeNow()), locale) : null;
  });
  if (isGone) showNotice(text.notices.slideOrThemeChanged);
  return result;
}
