/** How to quote a place that a quote missed: it cut a character in two, or has characters that only look the same. */
import { groupedBy } from '../../base/data/lists.ts';
import { codePointNotation } from '../../base/text/code-points.ts';
import { englishList, englishNumber } from '../../messages/english/words.ts';
import { CharacterCuts, charactersOf } from './character-cuts.ts';

/** An occurrence that begins or ends inside a character, with the whole characters around it. */
export interface SplitOccurrence {
  readonly start: number;
  readonly from: number;
  readonly to: number;
}

export function partialCharacterAdvice(
  edit: string,
  part: string,
  text: string,
  quote: string,
  occurrences: readonly SplitOccurrence[],
): string {
  const spans = Array.from(groupedBy(occurrences, ({ from, to }) => `${from} ${to}`).values(), ([each]) => each!);
  const several = `${edit} starts or ends partway through a character in each of ${englishNumber(spans.length)} places in ${part}.`;
  const around = ({ start, from, to }: SplitOccurrence) =>
    JSON.stringify([text.slice(from, start), text.slice(start + quote.length, to)]);
  const [first] = spans as [SplitOccurrence];
  if (spans.some((span) => around(span) !== around(first))) {
    return `${several} Quote whole characters and more of the text around the place to change.`;
  }
  const { start, from, to } = first;
  const end = start + quote.length;
  const pieces = charactersOf(text.slice(from, to)).map(({ segment, index }) => ({
    segment,
    differs: from + index < start || from + index + segment.length > end,
  }));
  const advice = quoteRewriteAdvice(pieces);
  if (spans.length > 1) return `${several} ${advice} Add more of the text around the place to change.`;
  const isInside = { start: from < start, end: end < to };
  const both = isInside.start && isInside.end;
  const one = `${isInside.start ? 'starts' : 'ends'} partway through a character`;
  return `${edit} ${both ? 'starts and ends partway through characters' : one} in ${part}. ${advice}`;
}

/** For a quote that isn't there: where text looks the same, how it is written. */
export function lookalikeQuoteAdvice(text: string, quote: string): string | undefined {
  const [folded, wanted] = [foldedLookalikes(text), foldedLookalikes(quote)];
  const places: number[] = [];
  for (let at = folded.indexOf(wanted); at >= 0; at = folded.indexOf(wanted, at + wanted.length)) places.push(at);
  const [start] = places;
  if (start === undefined) return undefined;
  if (places.length > 1) {
    const count = englishNumber(places.length);
    return `, but text there looks the same in ${count} places. Quote more of the text around the one to change.`;
  }
  const cuts = new CharacterCuts(text);
  const end = start + quote.length;
  if (!cuts.has(start) || !cuts.has(end)) return undefined;
  const [there, given] = [charactersOf(text.slice(start, end)), charactersOf(quote)];
  if (there.length !== given.length || there.some(({ index }, place) => index !== given[place]!.index)) {
    return undefined;
  }
  const pieces = there.map(({ segment }, place) => ({ segment, differs: segment !== given[place]!.segment }));
  const advice = quoteRewriteAdvice(pieces);
  return advice && `, but text there looks the same. ${advice}`;
}

export interface QuotePiece {
  /** A character. */
  readonly segment: string;
  /** The quote has another one there, or only a part of it. */
  readonly differs: boolean;
}

/** How the lines that differ are to be written. */
function quoteRewriteAdvice(pieces: readonly QuotePiece[]): string | undefined {
  const lines = [{ text: '', isMarked: false }];
  for (const { segment, differs } of pieces) {
    const line = lines.at(-1)!;
    if (differs) {
      line.text += `⟦${codePointNotation(segment)}⟧`;
      line.isMarked = true;
    } else if (/^[\r\n]+$/.test(segment)) lines.push({ text: '', isMarked: false });
    else line.text += segment;
  }
  if (!lines.some(({ isMarked }) => isMarked)) return undefined;
  const marked = lines.flatMap(({ text, isMarked }, index) =>
    isMarked ? [`line ${englishNumber(index + 1)} as "${text}"`] : [],
  );
  const way =
    lines.length === 1 ? `Write the quote as "${lines[0]!.text}".` : `In the quote, write ${englishList(marked)}.`;
  return `${way} Each ⟦ ⟧ is one character written as its code points.`;
}

// What looks the same

/** The first character of each row stands for all of them. */
const LOOKALIKES = [
  "'‘’‚‛ʼʹ′`´ˈ",
  '"“”„‟″',
  '-‐‑‒–—―−',
  ' \u00A0\u2000\u2001\u2002\u2003\u2004\u2005\u2006\u2007\u2008\u2009\u200A\u202F\u205F\u3000\t',
  '.․·•∙',
  '/⁄∕',
  ':∶',
  '~∼˜',
  'x×хχ',
  'aаα',
  'cс',
  'eе',
  'iі',
  'jј',
  'oоο',
  'pрρ',
  'sѕ',
  'yу',
  'AАΑ',
  'BВΒ',
  'CС',
  'EЕΕ',
  'HНΗ',
  'IІΙ',
  'KКΚ',
  'MМΜ',
  'NΝ',
  'OОΟ',
  'PРΡ',
  'TТΤ',
  'XХΧ',
  'YΥ',
  'ZΖ',
];

const FOLDED = new Map(LOOKALIKES.flatMap(([first, ...others]) => others.map((other) => [other, first!] as const)));
const FOLDABLE = new RegExp(`[${[...FOLDED.keys()].join('')}\uFF01-\uFF5E]`, 'g');
/** From a letter as wide as a Chinese one to the ordinary letter. */
const TO_NARROW = 0xfee0;

/** Character for character, so that places stay what they are. */
function foldedLookalikes(text: string): string {
  return text.replace(FOLDABLE, (each) => {
    const code = each.charCodeAt(0);
    return FOLDED.get(each) ?? String.fromCharCode(code - TO_NARROW);
  });
}
