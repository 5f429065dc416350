/** The date of a presentation, in the manner of its locale and the same on every computer. */
import { DATE_PATTERNS } from '../../base/locales/generated/locale-data.ts';
import {
  DATE_PARENT_LOCALES,
  DATE_PATTERN_LOCALES,
  LIKELY_SCRIPTS,
  lookupLocaleTable,
} from '../../base/locales/locale-tables.ts';

/** The locale of a presentation that names none, and of dates in a language that has none of its own. */
export const DEFAULT_LOCALE = 'en-US';

/** Whether it is known how the locale's language writes dates. */
export function writesDates(locale: string): boolean {
  return LIKELY_SCRIPTS.has(locale.split('-')[0] ?? '');
}

/** The date, given as YYYY-MM-DD, as the canonical locale writes it in digits. */
export function presentationDateText(date: string, locale: string): string {
  const [year, month = '', day = ''] = date.split('-');
  const tables = { locales: DATE_PATTERN_LOCALES, parents: DATE_PARENT_LOCALES, scripts: LIKELY_SCRIPTS };
  const pattern = DATE_PATTERNS[lookupLocaleTable(writesDates(locale) ? locale : DEFAULT_LOCALE, tables)]!;

  return pattern.replace(/'([^']*)'|y+|MM|dd/g, (part, quoted: string | undefined) => {
    if (quoted !== undefined) return quoted || "'";
    if (part === 'MM') return month;
    if (part === 'dd') return day;
    return String(Number(year)).padStart(part.length, '0');
  });
}
