/**
 * Language tags such as `en-US`: the ones accepted, and the one spelling in which each is kept. Old and longer
 * names become today's by the rules of the Common Locale Data Repository, so `iw` and `heb` are both `he`.
 */
import { lazily } from '../caches/carried.ts';
import { appendTo } from '../data/lists.ts';
import { PATTERN_END } from '../text/character-classes.ts';
import { WRITTEN_LOCALE_ALIASES, WRITTEN_TERRITORY_CHOICES } from './generated/locale-data.ts';
import { writtenTable } from './locale-tables.ts';

const LANGUAGE = '(?:[A-Za-z]{2,3}|[A-Za-z]{5,8})';
const SCRIPT = '[A-Za-z]{4}';
const REGION = '(?:[A-Za-z]{2}|[0-9]{3})';
const VARIANT = '(?![Pp][Oo][Ss][Ii][Xx](?![A-Za-z0-9]))(?:[A-Za-z0-9]{5,8}|[0-9][A-Za-z0-9]{3})';

/** Language, script, region and variants. Extensions, private use and names of the old registry are refused. */
export const LOCALE_TAG = new RegExp(`^${LANGUAGE}(?:-${SCRIPT})?(?:-${REGION})?(?:-${VARIANT})*${PATTERN_END}`);

const RIGHT_TO_LEFT_LANGUAGES: ReadonlySet<string> = new Set(
  ['ar', 'ckb', 'dv', 'fa', 'he', 'ps', 'sd', 'syr', 'ug', 'ur', 'yi'], //
);

/** Each field in the spelling of canonical tags, and empty where the tag doesn't name it; `und` names no language. */
export interface LocaleTag {
  readonly language: string;
  readonly script: string;
  readonly region: string;
  readonly variants: readonly string[];
}

/** The fields of an accepted tag, or null when it names a variant twice. */
function parseLocaleTag(text: string): LocaleTag | null {
  const [language = '', ...rest] = text.toLowerCase().split('-');
  const script = /^[a-z]{4}$/.test(rest[0] ?? '') ? rest.shift()! : '';
  const region = /^(?:[a-z]{2}|\d{3})$/.test(rest[0] ?? '') ? rest.shift()! : '';
  if (new Set(rest).size < rest.length) return null;
  return {
    language: language === 'und' ? '' : language,
    script: script.slice(0, 1).toUpperCase() + script.slice(1),
    region: region.toUpperCase(),
    variants: rest.sort(),
  };
}

/** The tag as it is kept, or null for a text that isn't an accepted tag. */
export function canonicalLocale(text: string): string | null {
  let tag = LOCALE_TAG.test(text) ? parseLocaleTag(text) : null;
  if (!tag) return null;

  for (let replaced = 0; ; replaced++) {
    const alias = findLocaleAlias(tag);
    if (!alias) return [tag.language || 'und', tag.script, tag.region, ...tag.variants].filter(Boolean).join('-');
    if (replaced === MOST_REPLACEMENTS) throw new Error(`The locale table replaces ${text} in a cycle`);
    tag = withAliasReplaced(tag, alias);
  }
}

const MOST_REPLACEMENTS = 64;

export function localeLanguage(text: string): string | null {
  return canonicalLocale(text)?.split('-')[0] ?? null;
}

/** Whether the language is written from right to left; the tag's script plays no part. */
export function isRightToLeftLocale(text: string | null | undefined): boolean {
  return text != null && RIGHT_TO_LEFT_LANGUAGES.has(localeLanguage(text) ?? '');
}

interface LocaleAlias {
  readonly from: LocaleTag;
  /** Several where a region fell apart. */
  readonly to: readonly LocaleTag[];
  readonly order: number;
  /** Which region speakers of a language take, where that isn't the first one. */
  readonly choices: ReadonlyMap<string, string> | undefined;
}

/** Aliases under the first field that they name, so that a tag meets only those that may concern it. */
const aliasIndex = lazily(() => {
  const index = new Map<string, LocaleAlias[]>();
  for (const [order, rule] of WRITTEN_LOCALE_ALIASES.trim().split(/\s+/).entries()) {
    const [from, ...to] = rule.split(/[=,]/).map((tag) => parseLocaleTag(tag)!);
    const choices = WRITTEN_TERRITORY_CHOICES[from!.region];
    appendTo(index, indexKeys(from!)[0]!, {
      from: from!,
      to,
      order,
      choices: choices ? writtenTable(choices) : undefined,
    });
  }
  return index;
});

function indexKeys({ language, script, region, variants }: LocaleTag): string[] {
  return [
    ...(language ? [`language ${language}`] : []),
    ...(script ? [`script ${script}`] : []),
    ...(region ? [`region ${region}`] : []),
    ...variants.map((variant) => `variant ${variant}`),
  ];
}

function findLocaleAlias(tag: LocaleTag): LocaleAlias | undefined {
  const found = indexKeys(tag).flatMap(
    (key) =>
      aliasIndex()
        .get(key)
        ?.find(({ from }) => names(tag, from)) ?? [],
  );
  return found.sort((a, b) => a.order - b.order)[0];
}

/** Whether the tag holds all that the other one names. */
function names(tag: LocaleTag, other: LocaleTag): boolean {
  return (
    (!other.language || other.language === tag.language) &&
    (!other.script || other.script === tag.script) &&
    (!other.region || other.region === tag.region) &&
    other.variants.every((variant) => tag.variants.includes(variant))
  );
}

/** What the alias names is replaced; of its replacement the tag also takes what it doesn't say itself. */
function withAliasReplaced(tag: LocaleTag, alias: LocaleAlias): LocaleTag {
  const { from } = alias;
  const to = aliasReplacement(tag, alias);
  const kept = tag.variants.filter((variant) => !from.variants.includes(variant));
  const takesVariants = from.variants.length > 0 || tag.variants.length === 0;
  return {
    language: from.language || !tag.language ? to.language : tag.language,
    script: from.script || !tag.script ? to.script : tag.script,
    region: from.region || !tag.region ? to.region : tag.region,
    variants: takesVariants ? [...new Set([...kept, ...to.variants])].sort() : tag.variants,
  };
}

function aliasReplacement(tag: LocaleTag, { to, choices }: LocaleAlias): LocaleTag {
  const language = tag.language || 'und';
  const script = tag.script === 'Zzzz' ? '' : tag.script;
  const region = (script && choices?.get(`${language}-${script}`)) || choices?.get(language);
  return to.find((replacement) => replacement.region === region) ?? to[0]!;
}
