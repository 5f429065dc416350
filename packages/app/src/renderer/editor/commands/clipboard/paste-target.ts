/** Where something is pasted: the slide that was shown when its author asked for it, not the one that is shown by then. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { type Destination, landOn } from '../../state/arrivals.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { selectedObjectsOf, slideSizeOf } from '../../state/shown-objects.ts';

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

/** As it is before the edit's turn comes. */
export const slideNow = ({ slideId }: PasteTarget): ResolvedSlide | undefined =>
  runtimeNow().snapshot?.document.presentation.slides.find(({ id }) => id === slideId);

/** The placeholder that was selected alone and still waits for something. */
export function emptyPlace(
  slide: ResolvedSlide,
  { at, asked }: PasteTarget,
  takes: (object: SlideObject) => boolean,
): SlideObject | undefined {
  const [object, ...more] = selectedObjectsOf(slide, asked.objectIds);
  if (at || !object || more.length > 0 || object.text || object.file !== undefined || !takes(object)) return undefined;
  const isPlaceholder = ownEntry(slide.provenance.objects, object.id)?.placeholder === true;
  return isPlaceholder && !slideHierarchy(slide).hasFlag(object.id, 'locked') ? object : undefined;
}
