/** What a slide says to somebody who writes about it: its words, with their fields filled in. */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { slidePlainText } from '@velmora/core/scene/words/plain-text';
import { presentationFieldValues } from '@velmora/core/words/fields/field-table';

/** An open presentation, as an editing session has it. */
export interface WrittenPair {
  readonly record?: PresentationRecord;
  readonly presentation: ResolvedPresentation;
}

export function slideWords({ record }: WrittenPair, slide: ResolvedSlide): string {
  return slidePlainText(slide, record ? presentationFieldValues(record, slide) : {});
}
