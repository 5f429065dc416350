/**
 * Parts that a program wrote, and that read otherwise now: JSON is laid out anew, and Markdown has one spelling. The next
 * edit quotes what stands there, so whoever wrote them gets them back.
 */
import type { EditedParts } from '@velmora/core/edits/quoted/part-checks';
import type { Issue } from '@velmora/core/issues/issue';
import { type PairPages, type PairPart, slidePartBlocks } from '@velmora/core/presentation/file/pair-pages';
import { reportRespelledMarkdown } from '@velmora/core/presentation/file/respelled-markdown';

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

/** Warnings for words that are spelled otherwise now: whoever wrote them may have meant something else. */
export function respelledWords(
  { pages, touched }: EditedParts,
  now: PairPages,
  isChart: (slideId: string, objectId: string) => boolean,
): readonly Issue[] {
  const issues: Issue[] = [];
  for (const id of touched.pages) {
    const [written, blocks] = [pages, now.pages].map((each) => slidePartBlocks(id, each.get(id)?.md ?? ''));
    for (const [name, { words, at, objectId }] of written!) {
      const there = blocks!.get(name)?.words;
      if (there === undefined || !hasLost(words, there)) continue;
      reportRespelledMarkdown(words.trim(), there.trim(), at, issues, objectId !== undefined && isChart(id, objectId));
    }
  }
  return issues;
}

function hasLost(written: string, now: string): boolean {
  const lines = new Set(now.split('\n'));
  return written.split('\n').some((line) => line.trim() !== '' && !lines.has(line));
}

function changedTexts(written: PairPart, now: PairPart): Partial<PairPart> | undefined {
  const changed = (['md', 'velc'] as const).filter((file) => hasLost(written[file], now[file]));
  return changed.length > 0 ? Object.fromEntries(changed.map((file) => [file, now[file]])) : undefined;
}
