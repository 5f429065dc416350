/**
 * Writes the tables of `base/locales`: `node packages/core/scripts/make-locale-tables.mjs FOLDER`, where FOLDER holds
 * the installed packages `cldr-core`, `cldr-dates-full` and `cldr-numbers-full` of one version. Run it again for a
 * newer version of the Common Locale Data Repository.
 *
 * A table is written by value, since few values serve many locales: `VALUE: KEY KEY VALUE: KEY`. Keys name language
 * and script (`en-Latn`), and region or variant where they make a difference. A key that would find its value
 * anyway, by the steps of `lookupLocaleTable`, has no row.
 */

import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

const folder = process.argv[2];
if (!folder)
  throw new Error('Name the folder that holds the packages cldr-core, cldr-dates-full and cldr-numbers-full');

const { version } = packageFile('cldr-core/package.json');
const { likelySubtags } = packageFile('cldr-core/supplemental/likelySubtags.json').supplemental;
const { alias } = packageFile('cldr-core/supplemental/aliases.json').supplemental.metadata;
const { parentLocale } = packageFile('cldr-core/supplemental/parentLocales.json').supplemental.parentLocales;
const locales = readdirSync(join(resolve(folder), 'cldr-dates-full', 'main')).sort();

/** The data packages leave unconfirmed values out; these are as good as what the root locale would write instead. */
const UNCONFIRMED_DATE_PATTERNS = { kab: 'dd/MM/y' };

const parents = new Map(Object.entries(parentLocale).map(([child, parent]) => [lookupKey(child), lookupKey(parent)]));
const dates = localeTable((locale) => UNCONFIRMED_DATE_PATTERNS[locale] ?? datePattern(locale));
const numbers = localeTable((locale) => JSON.stringify(numberRule(locale)));

const file = fileURLToPath(new URL('../src/base/locales/generated/locale-data.ts', import.meta.url));
writeFileSync(
  file,
  `// Made by packages/core/scripts/make-locale-tables.mjs from CLDR ${version}: don't edit.

export const CLDR_VERSION = '${version}';

/** Rules in the order in which they are tried, as OLD=NEW; some regions became several, joined by commas. */
export const WRITTEN_LOCALE_ALIASES = ${written(localeAliases().map(([from, to]) => `${from}=${to.join()}`))};

/** By retired region: which of its successors a language takes, where that isn't the first one. */
export const WRITTEN_TERRITORY_CHOICES: Readonly<Record<string, string>> = {
${territoryChoices()
  .map(([region, choices]) => `  '${region}': '${byValue(choices).join(' ')}',`)
  .join('\n')}
};

export const WRITTEN_LIKELY_SCRIPTS = ${written(byValue(likelyScripts()))};

export const DATE_PATTERNS: readonly string[] = [
${dates.values.map((pattern) => `  ${escaped(JSON.stringify(pattern))},`).join('\n')}
];

export const WRITTEN_DATE_PATTERN_LOCALES = ${written(byValue(dates.rows))};

export const WRITTEN_DATE_PARENT_LOCALES = ${written(byValue(dates.parents))};

/** Decimal symbol, symbol between groups, digits of the last group and of those before it. */
export const NUMBER_SYMBOL_SETS: readonly (readonly [string, string, number, number])[] = [
${numbers.values.map((rule) => `  ${escaped(rule)},`).join('\n')}
];

export const WRITTEN_NUMBER_LOCALES = ${written(byValue(numbers.rows))};

export const WRITTEN_NUMBER_PARENT_LOCALES = ${written(byValue(numbers.parents))};
`,
);
process.stdout.write(`CLDR ${version}: ${file}\n`);

/** The aliases that accepted tags can meet; those that name more come first, then by what they name. */
function localeAliases() {
  const rules = [
    ...Object.entries(alias.languageAlias).map(([from, to]) => [from, to._replacement]),
    ...Object.entries(alias.scriptAlias).map(([from, to]) => [`und-${from}`, `und-${to._replacement}`]),
    ...Object.entries(alias.territoryAlias).map(([from, to]) => [
      `und-${from}`,
      to._replacement.replace(/\S+/g, 'und-$&'),
    ]),
    ...Object.entries(alias.variantAlias).map(([from, to]) => [`und-${from}`, `und-${to._replacement}`]),
  ].map(([from, to]) => [from, to.split(' ')]);
  const accepted =
    /^(?:[a-z]{2,3}|[a-z]{5,8})(?:-[a-z]{4})?(?:-(?:[a-z]{2}|\d{3}))?(?:-(?:[a-z\d]{5,8}|\d[a-z\d]{3}))*$/i;
  return rules.filter(([from, to]) => [from, ...to].every((tag) => accepted.test(tag))).sort(byAliasOrder);
}

function byAliasOrder([a], [b]) {
  const [fieldsOfA, fieldsOfB] = [namedFields(a), namedFields(b)];
  return fieldsOfB.length - fieldsOfA.length || compare(fieldsOfA, fieldsOfB) || compare(a, b);
}

/** One letter for each part of the tag: language, script, region, variant, in alphabetical order. */
function namedFields(tag) {
  const [language, ...rest] = tag.split('-');
  const parts = rest.map((part) => (part.length === 4 ? 'S' : part.length < 4 ? 'T' : 'V'));
  return (language === 'und' ? '' : 'L') + parts.join('');
}

function territoryChoices() {
  const retired = Object.entries(alias.territoryAlias).filter(
    ([region, to]) => region.length < 4 && !/^[A-Z]{3}$/.test(region) && to._replacement.includes(' '),
  );
  return retired.map(([region, to]) => [region, choicesOf(to._replacement.split(' '))]);
}

function choicesOf(successors) {
  const likely = Object.entries(likelySubtags)
    .filter(([tag]) => /^[a-z]+(?:-[A-Z][a-z]{3})?$/.test(tag))
    .map(([tag, full]) => [tag, full.split('-').at(-1)])
    .sort(byKeyLength);
  const choices = new Map();
  for (const [tag, region] of likely) {
    const choice = successors.includes(region) ? region : successors[0];
    const found = choices.get(tag.split('-')[0]) ?? successors[0];
    if (choice !== found) choices.set(tag, choice);
  }
  return choices;
}

/** The scripts of the languages that have locale data, and of their regions where people write another one. */
function likelyScripts() {
  const languages = new Set(locales.map((locale) => locale.split('-')[0]));
  const scripts = new Map();
  for (const [tag, full] of Object.entries(likelySubtags).sort(byKeyLength)) {
    const [language, region] = tag.split('-');
    const script = full.split('-')[1];
    if (!languages.has(language) || !/^[a-z]+(?:-(?:[A-Z]{2}|\d{3}))?$/.test(tag)) continue;
    if (region === undefined || scripts.get(language) !== script) scripts.set(tag, script);
  }
  return scripts;
}

/** The numeric date of the locale, with the year in full and two digits for month and day. */
function datePattern(locale) {
  const { gregorian } = packageFile(`cldr-dates-full/main/${locale}/ca-gregorian.json`).main[locale].dates.calendars;
  const fields = { y: 'y', M: 'MM', d: 'dd' };
  return gregorian.dateTimeFormats.availableFormats.yMd.replace(/'[^']*'|y+|M+|d+/g, (part) => fields[part[0]] ?? part);
}

/** The rule for European digits, which are the ones that files and charts hold. */
function numberRule(locale) {
  const { numbers } = packageFile(`cldr-numbers-full/main/${locale}/numbers.json`).main[locale];
  const { decimal, group } = numbers['symbols-numberSystem-latn'];
  const [whole] = numbers['decimalFormats-numberSystem-latn'].standard.split('.');
  const [primary, secondary = primary] = whole.split(',').slice(1).reverse();
  return [decimal, group, primary.length, secondary.length];
}

/** The distinct values in order, a row for each key that would find another value without it, and needed parents. */
function localeTable(valueOf) {
  const known = new Map(locales.map((locale) => [lookupKey(locale), valueOf(locale)]));
  const rows = new Map([['root', known.get('root')]]);
  const used = new Map();
  for (const [key] of [...known, ...parents].sort(byKeyLength)) {
    const value = found(known, parents, key);
    if (found(rows, used, key) === value) continue;
    if (parents.has(key)) {
      used.set(key, parents.get(key));
      if (found(rows, used, key) === value) continue;
      used.delete(key);
    }
    rows.set(key, value);
  }
  const values = [...new Set(rows.values())];
  return { values, rows: new Map([...rows].map(([key, value]) => [key, values.indexOf(value)])), parents: used };
}

function found(rows, parentOf, start) {
  let key = start;
  while (!rows.has(key)) key = parentOf.get(key) ?? (key.split('-').length > 2 ? key.replace(/-[^-]*$/, '') : 'root');
  return rows.get(key);
}

/** `sr-ME` is looked up as `sr-Latn-ME`. */
function lookupKey(locale) {
  if (locale === 'und') return 'root';
  const [language, ...rest] = locale.split('-');
  if (/^[A-Z][a-z]{3}$/.test(rest[0])) return locale;
  const likely = likelySubtags[`${language}-${rest[0]}`] ?? likelySubtags[language];
  return [language, likely.split('-')[1], ...rest].join('-');
}

function byValue(table) {
  const keys = new Map();
  for (const [key, value] of table) keys.set(value, [...(keys.get(value) ?? []), key]);
  return [...keys].flatMap(([value, list]) => [`${value}:`, ...list]);
}

function byKeyLength([a], [b]) {
  return a.split('-').length - b.split('-').length || compare(a, b);
}

function compare(a, b) {
  return a < b ? -1 : Number(a > b);
}

function written(words) {
  return `\`\n${words.join(' ').replace(/(.{1,118})(?: |$)/g, '$1\n')}\``;
}

function escaped(text) {
  return text.replace(/[^ -~年月日г]/g, (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`);
}

function packageFile(path) {
  return JSON.parse(readFileSync(join(resolve(folder), path), 'utf8'));
}
