/**
 * What the Common Locale Data Repository says about locales, as small tables that read the same in every process;
 * the platform's own data differ from one version to the next. A table holds only what a locale doesn't take from
 * its parent, so it is asked through `lookupLocaleTable`.
 */
import {
  WRITTEN_DATE_PARENT_LOCALES,
  WRITTEN_DATE_PATTERN_LOCALES,
  WRITTEN_LIKELY_SCRIPTS,
  WRITTEN_NUMBER_LOCALES,
  WRITTEN_NUMBER_PARENT_LOCALES,
} from './generated/locale-data.ts';

export interface LocaleTables<Value> {
  /** Keys name language and script, and the region where it matters: `en-Latn-CA`. There is always a `root`. */
  readonly locales: ReadonlyMap<string, Value>;
  readonly parents: ReadonlyMap<string, string>;
  /** The script that people write a language in, or a language in a region: `sr` and `sr-ME`. */
  readonly scripts: ReadonlyMap<string, string>;
}

export const LIKELY_SCRIPTS = writtenTable(WRITTEN_LIKELY_SCRIPTS);

/** Positions in `DATE_PATTERNS`. */
export const DATE_PATTERN_LOCALES = positions(WRITTEN_DATE_PATTERN_LOCALES);
export const DATE_PARENT_LOCALES = writtenTable(WRITTEN_DATE_PARENT_LOCALES);

/** Positions in `NUMBER_SYMBOL_SETS`. */
export const NUMBER_LOCALES = positions(WRITTEN_NUMBER_LOCALES);
export const NUMBER_PARENT_LOCALES = writtenTable(WRITTEN_NUMBER_PARENT_LOCALES);

/** What the table says for a canonical tag, or for the nearest locale that it has a row for. */
export function lookupLocaleTable<Value>(tag: string, { locales, parents, scripts }: LocaleTables<Value>): Value {
  const { language, script, rest } = localeParts(tag, scripts);
  let key = [language, script, ...rest].filter(Boolean).join('-');
  while (!locales.has(key)) key = parents.get(key) ?? shorterKey(key);
  return locales.get(key)!;
}

/** A language in its script has nothing in common with the same language in another, so `root` comes next. */
function shorterKey(key: string): string {
  const subtags = key.split('-');
  return subtags.length > 2 ? subtags.slice(0, -1).join('-') : 'root';
}

export interface LocaleParts {
  readonly language: string;
  /** As the tag writes it, or the likely one. */
  readonly script: string | undefined;
  /** Region and variants; extensions are left out. */
  readonly rest: readonly string[];
}

export function localeParts(tag: string, scripts: ReadonlyMap<string, string>): LocaleParts {
  const subtags = tag.split('-');
  const extension = subtags.findIndex((subtag) => subtag.length === 1);
  const [language = '', ...rest] = extension < 0 ? subtags : subtags.slice(0, extension);

  if (/^[A-Z][a-z]{3}$/.test(rest[0] ?? '')) return { language, script: rest[0], rest: rest.slice(1) };
  const inRegion = /^(?:[A-Z]{2}|\d{3})$/.test(rest[0] ?? '') ? scripts.get(`${language}-${rest[0]}`) : undefined;
  return { language, script: inRegion ?? scripts.get(language), rest };
}

/** Reads a table written by value: `Latn: en fr Cyrl: ru`. */
export function writtenTable(text: string): ReadonlyMap<string, string> {
  const table = new Map<string, string>();
  let value = '';
  for (const word of text.match(/\S+/g) ?? []) {
    if (word.endsWith(':')) value = word.slice(0, -1);
    else table.set(word, value);
  }
  return table;
}

function positions(text: string): ReadonlyMap<string, number> {
  return new Map(Array.from(writtenTable(text), ([key, position]) => [key, Number(position)]));
}
