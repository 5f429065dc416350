/** The words of an object as they are stored: the same that the files give back once they were saved. */
import { filledRange, normalizeNewlines } from '../../base/text/lines.ts';
import { withSettledParagraphIds } from './settled-ids.ts';

/** For words that an author, a script or another file brings. Nothing is left of blank lines alone. */
export function normalizePresentationTextValue(words: string): string {
  const text = normalizeNewlines(words);
  const { start, end } = filledRange(text);
  return withSettledParagraphIds(text.slice(start, end));
}
