/**
 * Copies of presentations, to be held for long. All that was worked out for showing a slide hangs on its record, and would
 * stay with each one that was ever saved. The same slide has the same copy.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';

const [copiedRecords, copiedSlides] = [
  new Memo<PresentationRecord, PresentationRecord>(),
  new Memo<SlideRecord, SlideRecord>(),
];

export const heldRecord = (record: PresentationRecord): PresentationRecord =>
  copiedRecords.get(record, ({ slides, ...whole }) => ({
    ...whole,
    slides: slides.map((slide) => copiedSlides.get(slide, (each) => ({ ...each }))),
  }));

/** The record with the slides themselves in place of their copies: whoever compares them is done at once. */
export function withSlidesOf(held: PresentationRecord, newest: PresentationRecord): PresentationRecord {
  const standing = new Map(heldRecord(newest).slides.map((slide, index) => [slide, newest.slides[index]!]));
  return { ...held, slides: held.slides.map((slide) => standing.get(slide) ?? slide) };
}
