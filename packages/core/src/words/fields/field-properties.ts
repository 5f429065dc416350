/** What a presentation says once and its fields show on every slide: footer, date and locale. */
import { canonicalLocale, LOCALE_TAG } from '../../base/locales/locale-tags.ts';
import { LINE_BREAKS_AND_CONTROLS, PATTERN_END } from '../../base/text/character-classes.ts';
import { authored } from '../../messages/author-message.ts';
import type { FormatReading } from '../../values/format-reading.ts';
import type { TextFormat } from '../../values/formats.ts';
import { readFormatValue } from '../../values/read-value.ts';

const PRESENTATION_FIELD_PROPERTIES = ['footer', 'date', 'locale'] as const;

export type PresentationFieldProperty = (typeof PRESENTATION_FIELD_PROPERTIES)[number];

/**
 * Months of 31 days, of 30 days, then February up to the 28th, so 04-31 fits no branch. The 29th
 * of February is left to LEAP_YEAR.
 */
const DAY_OF_ANY_YEAR = [
  '(?:0[13578]|1[02])-(?:0[1-9]|[12][0-9]|3[01])',
  '(?:0[469]|11)-(?:0[1-9]|[12][0-9]|30)',
  '02-(?:0[1-9]|1[0-9]|2[0-8])',
].join('|');
/**
 * The first branch takes years whose last two digits are a multiple of 4 other than 00, the second
 * those ending in 00 whose first two digits are such a multiple: 2024 and 2000 match, 1900
 * doesn't. 0000 would match too, but the lookahead in CALENDAR_DATE rules it out.
 */
const LEAP_YEAR = '(?:[0-9]{2}(?:0[48]|[2468][048]|[13579][26])|(?:[02468][048]|[13579][26])00)';

/** Days that exist, so that published schemas say as much as the reader. */
const CALENDAR_DATE = new RegExp(
  `^(?!0000)(?:[0-9]{4}-(?:${DAY_OF_ANY_YEAR})|${LEAP_YEAR}-02-29)${PATTERN_END}`, //
);

/**
 * The record type demands an entry for each name in the list above, so a new property doesn't
 * compile without its format.
 */
export const PRESENTATION_FIELD_FORMATS: Readonly<Record<PresentationFieldProperty, TextFormat>> = {
  footer: {
    kind: 'text',
    pattern: new RegExp(`^[^${LINE_BREAKS_AND_CONTROLS}]*${PATTERN_END}`, 'u'),
    describe: 'describe.one-line',
    refused: { code: 'field.footer-one-line' },
  },
  date: {
    kind: 'text',
    pattern: CALENDAR_DATE,
    describe: 'describe.calendar-date',
    refused: { code: 'field.invalid-date' },
  },
  locale: {
    kind: 'text',
    pattern: LOCALE_TAG,
    describe: 'describe.locale',
    refused: { code: 'field.invalid-locale' },
    check: acceptedLocale,
  },
};

/**
 * What this returns is the text to keep, which may differ from the one given: iw becomes he.
 */
function acceptedLocale(text: string): string {
  const locale = canonicalLocale(text);
  if (locale === null) throw authored(new TypeError(), { code: 'field.invalid-locale' });
  return locale;
}

/** The value as it is kept; null takes the property away. */
export function canonicalPresentationFieldProperty(
  property: PresentationFieldProperty,
  value: unknown,
  reading?: FormatReading,
): string | null {
  // Null is not text, so it has to be let through before the format is read.
  if (value === null) return null;
  return readFormatValue(PRESENTATION_FIELD_FORMATS[property], value, [property], reading) as string;
}
