/**
 * Words in upper case, lower case or with capitals, as browsers show them, but never longer or shorter than they were:
 * pieces of a text are found by their places in it.
 */
import { segmenter } from '../../base/text/segmenter.ts';
import type { TextObject } from '../../objects/records/object-record.ts';
import type { TextMark } from '../../words/rich-text/record.ts';

export type LetterCase = NonNullable<TextObject['case']>;

/** The cases of a text and of its marked words. */
export interface LetterCases {
  readonly text: LetterCase;
  /** By the name of the mark; later ones count before earlier ones. */
  readonly marks?: Readonly<Record<string, { readonly case?: LetterCase } | undefined>>;
}

export function markedCase(marks: readonly TextMark[], { text, marks: styles = {} }: LetterCases): LetterCase {
  const names = marks.map((mark) => (typeof mark === 'string' ? mark : mark.type));
  return names.reduce((letterCase, name) => styles[name]?.case ?? letterCase, text);
}

// Capitals

const PASSED_OVER = /^\p{M}$/u;
const LETTER = /^\p{L}$/u;
const WORD_CHARACTER = /^[\p{L}\p{N}]$/u;
const APOSTROPHE = /^['’ʼ]$/;
/** Georgian writes whole words in its capitals or none. */
const NEVER_RAISED = /^[\u10d0-\u10ff]$/;

/** With the first letter of every word in upper case. */
export function capitalizedWords(text: string, locale: string): string {
  const isDutch = /^nl\b/i.test(locale);
  let [before, last] = ['', ''];
  let raisesJ = false;
  return Array.from(text, (character) => {
    if (PASSED_OVER.test(character)) return character;
    const isContraction = APOSTROPHE.test(last) && LETTER.test(before);
    const startsWord = LETTER.test(character) && !WORD_CHARACTER.test(last) && !isContraction;
    const isRaised = (startsWord && !NEVER_RAISED.test(character)) || (raisesJ && /^j$/i.test(character));
    raisesJ = isDutch && startsWord && /^i$/i.test(character); // Dutch writes "IJsland"
    [before, last] = [last, character];
    return isRaised ? raised(character, locale) : character;
  }).join('');
}

/** A letter whose capital has another length stays small. */
function raised(character: string, locale: string): string {
  const capital = cased(character, 'upper', locale);
  return capital.length === character.length ? capital : character;
}

/** The whole text as browsers show it, whatever length it gets. */
export function cased(text: string, letterCase: 'upper' | 'lower', locale: string): string {
  try {
    return letterCase === 'upper' ? text.toLocaleUpperCase(locale) : text.toLocaleLowerCase(locale);
  } catch {
    return letterCase === 'upper' ? text.toUpperCase() : text.toLowerCase(); // the platform doesn't know the locale
  }
}

// Cases of whole texts

/** The text in its case. Letters that would change their length stay as they are. */
export function caseTransformedText(text: string, letterCase: LetterCase, locale = 'und'): string {
  if (letterCase === 'none' || text === '') return text;
  if (letterCase === 'capitalize') return capitalizedWords(text, locale);
  const whole = cased(text, letterCase, locale);
  if (whole === text) return text;

  const clusters = clustersOf(text, locale);
  // What a letter becomes can depend on its neighbours, so the forms are those of the whole text.
  const forms = clustersOf(whole, locale);
  let taken = 0;
  const fitted = clusters.map((cluster, index) => {
    const count = clustersOf(cased(cluster, letterCase, locale), locale).length;
    const form = forms.slice(taken, index === clusters.length - 1 ? undefined : taken + count).join('');
    taken += count;
    const candidates = [form, form.normalize('NFC'), form.normalize('NFD')];
    const fits = (each: string) => each.length === cluster.length && clustersOf(each, locale).length === 1;
    return candidates.find(fits) ?? cluster;
  });
  const result = fitted.join('');
  const isSame = cased(result, letterCase, locale).normalize('NFC') === whole.normalize('NFC');
  return isSame ? result : text;
}

function clustersOf(text: string, locale: string): string[] {
  return Array.from(segmenter(locale, 'grapheme').segment(text), ({ segment }) => segment);
}

/** Texts that follow each other, each in its own case. Words go on from one to the next. */
export function spanCases(texts: readonly string[], cases: readonly LetterCase[], locale: string): readonly string[] {
  if (cases.every((each) => each === 'none')) return texts;
  const capitalized = cases.includes('capitalize') ? capitalizedWords(texts.join(''), locale) : '';
  const result: string[] = [];
  let start = 0;
  for (let index = 0; index < texts.length;) {
    const letterCase = cases[index]!;
    let end = index + 1;
    while (end < texts.length && (cases[end] === letterCase || texts[end] === '')) end += 1;
    const run = texts.slice(index, end).join('');
    const changed =
      letterCase === 'capitalize'
        ? capitalized.slice(start, start + run.length)
        : caseTransformedText(run, letterCase, locale);
    let place = 0;
    for (const { length } of texts.slice(index, end)) result.push(changed.slice(place, (place += length)));
    start += run.length;
    index = end;
  }
  return result;
}
