/**
 * Parts that a program wrote, and that read otherwise now: JSON is laid out anew, and Markdown has one spelling. The next
 * edit quotes what stands there, so whoever wrote them gets them back.
 */
import type { EditedParts } from '@velmora/core/edits/quoted/part-checks';
import type { PairPages, PairPart } from '@velmora/core/presentation/file/pair-pages';

export interface WrittenAnew {
  readonly deck?: Partial<PairPart>;
  readonly slides?: Readonly<Record<string, Partial<PairPart>>>;
}

/** Each text of which a line that was written no longer stands, whole. */
export function lostLines(written: EditedParts, now: PairPages): WrittenAnew | undefined {
  const { deck: hasDeck, pages } = written.touched;
  const deck = hasDeck ? changedTexts(written.deck, now.deck) : undefined;
  const slides = pages.flatMap((id) => {
    const texts = changedTexts(written.pages.get(id)!, now.pages.get(id) ?? { md: '', velc: '' });
    return texts ? [[id, texts] as const] : [];
  });
  if (!deck && slides.length === 0) return undefined;
  return { ...(deck && { deck }), ...(slides.length > 0 && { slides: Object.fromEntries(slides) }) };
}

function changedTexts(written: PairPart, now: PairPart): Partial<PairPart> | undefined {
  const changed = (['md', 'velc'] as const).filter((file) => {
    const lines = new Set(now[file].split('\n'));
    return written[file].split('\n').some((line) => line.trim() !== '' && !lines.has(line));
  });
  return changed.length > 0 ? Object.fromEntries(changed.map((file) => [file, now[file]])) : undefined;
}
