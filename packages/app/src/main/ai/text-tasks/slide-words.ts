/** What a slide says to somebody who writes about it: its words, with their fields filled in. */
import type { LaidOutPair } from '@velmora/core/render/resolved-pair';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { slidePlainText } from '@velmora/core/scene/words/plain-text';
import { presentationFieldValues } from '@velmora/core/words/fields/field-table';

/** What is read of an open presentation by those who write about it. */
export type WritingPair = Pick<LaidOutPair, 'record' | 'presentation'>;

export function slideWords({ record }: WritingPair, slide: ResolvedSlide): string {
  return slidePlainText(slide, record ? presentationFieldValues(record, slide) : {});
}
