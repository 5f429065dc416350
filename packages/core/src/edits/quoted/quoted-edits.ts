/**
 * Edits that quote what they replace. One applies only where its quote stands exactly once, on whole characters; all
 * others are refused with words that tell how to quote.
 */
import { AgentError } from '../../messages/request-errors.ts';
import { CharacterCuts } from './character-cuts.ts';
import { lookalikeQuoteAdvice, partialCharacterAdvice, type SplitOccurrence } from './quote-advice.ts';

export interface QuotedEdit {
  readonly old: string;
  readonly new: string;
}

export interface QuoteOccurrences {
  /** Where those begin that begin and end between characters. */
  readonly whole: readonly number[];
  readonly split: readonly SplitOccurrence[];
}

/**
 * @param index the place of the edit among those of its request
 * @param part what the text is called in a refusal
 */
export function applyQuotedEdit(text: string, { old, new: written }: QuotedEdit, index: number, part: string): string {
  const edit = `"files_edit.edits[${index}].old"`;
  const refused = (words: string, found = 0) => new AgentError('refused', words, { edit: { index, found } });
  if (old === '') {
    if (text === '') return written;
    throw refused(`${edit} is empty, but ${part} isn’t: quote the text to replace.`);
  }
  const { whole, split } = findQuoteOccurrences(text, old);
  const [start] = whole;
  if (whole.length > 1) {
    throw refused(`${edit} occurs ${whole.length} times in ${part}. Quote more of the text around it.`, whole.length);
  }
  if (start !== undefined) return text.slice(0, start) + written + text.slice(start + old.length);
  if (split.length > 0) throw refused(partialCharacterAdvice(edit, part, text, old, split));
  throw refused(`${edit} isn’t in ${part}${lookalikeQuoteAdvice(text, old) ?? '. Quote it as it stands there now.'}`);
}

function findQuoteOccurrences(text: string, quote: string): QuoteOccurrences {
  const cuts = new CharacterCuts(text);
  const whole: number[] = [];
  const split: SplitOccurrence[] = [];
  let start = text.indexOf(quote);
  while (start >= 0) {
    const end = start + quote.length;
    const [from, to] = [cuts.before(start), cuts.after(end)];
    if (from === start && to === end) whole.push(start);
    else split.push({ start, from, to });
    // Two that overlap are two places. Beyond that nobody needs to know how many more there are.
    start = text.indexOf(quote, whole.length + split.length > 1 ? end : start + 1);
  }
  return { whole, split };
}
