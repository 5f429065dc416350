/** Where something is pasted: the slide that was shown when its author asked for it, not the one that is shown by then. */
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { type Destination, landOn } from '../../state/arrivals.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { slideSizeOf } from '../../state/shown-objects.ts';

export interface PasteTarget extends Destination {
  /** Where the upper left corner lands. */
  readonly at?: Point | undefined;
}

/** @param plan from the slide as it is when the edit's turn comes */
export function editTarget(
  target: PasteTarget,
  plan: (slide: ResolvedSlide, size: SlideSize, locale: string | undefined) => OperationRecord,
) {
  return landOn(
    target,
    (slide, { document }) => plan(slide, slideSizeOf(runtimeNow()), document.presentation.locale),
    text.notices.slideOrThemeChanged,
  );
}
