/**
 * What a rule can tell of a translation: `npx vitest run --project core translations -t "^de "` for one language.
 * Each language that has a folder is checked, as far as it is written. Exceptions stand beside their rule.
 */
import { existsSync } from 'node:fs';
import { describe, expect, test } from 'vitest';
import { isRecord } from '../../base/data/plain-data.ts';
import { SHIPPED_LANGUAGES, type ShippedLanguage } from '../../base/locales/languages.ts';
import type { Platform } from '../../messages/interface-platform.ts';
import { englishText, type InterfaceText } from './english.ts';
import { INTERFACE_LANGUAGES, type LanguageModule } from './languages.ts';
import { type SampledCatalogue, type SampleText, sampleTexts } from './sample-texts.ts';

const PLATFORMS: readonly Platform[] = ['macos', 'other'];
const languages = SHIPPED_LANGUAGES.filter((tag) => existsSync(new URL(`./${tag}/index.ts`, import.meta.url)));

interface Checked extends SampledCatalogue {
  readonly language: ShippedLanguage;
  readonly platform: Platform;
  readonly english: InterfaceText;
  readonly translated: InterfaceText;
}

describe.each(languages)('%s', async (language) => {
  const { translation } = (await import(`./${language}/index.ts`)) as LanguageModule;
  const catalogues = PLATFORMS.map((platform): Checked => {
    const [english, translated] = [englishText(platform), translation(platform)];
    return { language, platform, english, translated, ...sampleTexts(english, translated) };
  });

  /** Names each fault once, though both platforms and many values may show it. */
  function faultsOf(rule: (text: SampleText, checked: Checked) => boolean | string): readonly string[] {
    const faults = new Map<string, string>();
    for (const checked of catalogues) {
      for (const text of checked.texts) {
        if (faults.has(text.path)) continue;
        const fault = rule(text, checked);
        const hint = typeof fault === 'string' ? ` (${fault})` : '';
        if (fault) faults.set(text.path, `${text.path}${hint}: ${text.english} → ${text.translated}`);
      }
    }
    return [...faults.values()];
  }

  test('has the keys of English', () => {
    expect([...new Set(catalogues.flatMap(({ faults }) => faults))]).toEqual([]);
  });

  test.runIf(INTERFACE_LANGUAGES.includes(language))('is finished before it is offered', () => {
    const [{ english, translated }] = catalogues as [Checked];
    const left = (ours: object, theirs: object) =>
      Object.entries(theirs).flatMap(([key, entry]) =>
        isRecord(entry) && Object.values(ours).includes(entry) ? key : [],
      );
    expect([...left(english, translated), ...left(english.inspector, translated.inspector)]).toEqual([]);
  });

  test('shows every value, and no remains of code', () => {
    expect(faultsOf(lostValue)).toEqual([]);
  });

  test('keeps the words of files, which stand in straight quotes', () => {
    expect(faultsOf(lostFileWord)).toEqual([]);
  });

  test('ends the same texts with an ellipsis', () => {
    expect(faultsOf(otherEllipsis)).toEqual([]);
  });

  test('keeps a space between sentences', () => {
    expect(faultsOf(({ english, translated }) => !RUN_TOGETHER.test(english) && RUN_TOGETHER.test(translated))).toEqual(
      [],
    );
  });

  test('counts as the language does', () => {
    expect([...new Set(catalogues.flatMap(miscounted))]).toEqual([]);
  });

  test('leaves nothing English', () => {
    expect(faultsOf(leftEnglish)).toEqual([]);
  });

  test('speaks as the system it runs on', () => {
    expect(faultsOf(wordOfOtherSystem)).toEqual([]);
  });

  test('names controls by their labels', () => {
    const labels = new Map(catalogues.map((checked) => [checked, controlLabels(checked)]));
    expect(faultsOf((text, checked) => lostControl(text, labels.get(checked)!))).toEqual([]);
  });

  test('makes names that files may have', () => {
    expect(faultsOf(({ path, translated }) => FILE_NAMES.has(path) && /[/\\:*?"<>|]|\.$/.test(translated))).toEqual([]);
  });

  test('names no two icons alike', () => {
    const { english, translated } = catalogues[0]!;
    if (english.iconLibrary === translated.iconLibrary) return;
    const icons = Object.entries(translated.iconLibrary.names).filter(
      ([icon]) => !ICONS_ALIKE[language]?.includes(icon),
    );
    expect(icons.filter(([, name], index) => icons.findIndex((other) => other[1] === name) !== index)).toEqual([]);
  });
});

const FILE_NAMES = new Set([
  'copyName',
  'numberedName',
  'agent.view.pastedPicture',
  'newPresentation.defaultName',
  'mediaFiles.untitledFolder',
]);

/** Forwarding and reposting are one word in Chinese. */
const ICONS_ALIKE: Partial<Record<ShippedLanguage, readonly string[]>> = { 'zh-hans': ['forward', 'repeat-2'] };

/** English inserts the value itself there, which is one of its own words. Other languages choose theirs by it. */
const CHOSEN_BY_VALUE = new Set([
  'authorMessages.edit.newer-objects',
  'authorMessages.edit.table-last-track',
  'authorMessages.file.media-type',
  'layers.masterObject.label',
  'layers.masterObject.lockLabel',
  'timeline.stretch.handle',
]);

function lostValue({ path, english, translated }: SampleText): boolean | string {
  if (/undefined|NaN|\[object|\$\{/.test(translated)) return true;
  if (CHOSEN_BY_VALUE.has(path)) return false;
  const lost = [...new Set(english.match(/[‹<][\p{L}\d ]+[›>]/gu))].find((value) => !translated.includes(value));
  return lost ?? [...numbers(english)].find((number) => !numbers(translated).has(number)) ?? false;
}

/** Large numbers, without what separates their groups. */
function numbers(text: string): ReadonlySet<string> {
  return new Set(text.match(/\d{1,3}(?:[.,\s’]\d{3})+(?!\d)|\d{4,}/g)?.map((number) => number.replace(/\D/g, '')));
}

function lostFileWord({ english, translated }: SampleText): string | false {
  return english.match(/"[^"]+"/g)?.find((word) => !translated.includes(word)) ?? false;
}

function otherEllipsis({ english, translated }: SampleText, { translated: { keys } }: Checked): boolean {
  if (english === '…') return !translated.endsWith('…'); // a key, or the platform’s word itself
  return english.endsWith('…') ? !translated.endsWith(keys.ellipsis) : translated.endsWith('…');
}

/** A comma before a letter, a sentence right behind another, or a name that touches the word before it. */
const RUN_TOGETHER = /[,;](?=\p{L})|[.!?](?=\p{Lu}\p{Ll}|[«‹])|\d{4}\.\d|\p{Ll}[«‹]/u;

const WITHOUT_PLURAL: readonly ShippedLanguage[] = ['ja', 'ko', 'zh-hans'];

/** Nouns that are the same for one and for several. */
const ONE_FORM: Partial<Record<ShippedLanguage, RegExp>> = {
  de: /Zeichen|Fehler|Fenster|Platzhalter|Treffer/,
};

/** Sentences that count otherwise than their English ones, and why. */
const COUNTED_OTHERWISE: Partial<Record<ShippedLanguage, readonly string[]>> = {
  // "Une fois" is said once only, the first rows shown are one at least, and slides 1 to 0 are no range.
  fr: [
    'authorMessages.animation.repeat-count-limit',
    'authorMessages.scene.table-cell-limit',
    'export.allSkipped',
    'export.noSlide',
  ],
};

/**
 * Compares what a sentence says of one with what it says of two, names and digits left out. Where English tells them
 * apart, so do languages that have a plural; the others say the same of both.
 */
function miscounted({ language, texts }: Checked): readonly string[] {
  const faults = new Map<string, string>();
  const told = new Map<string, SampleText>();
  for (const text of texts) if (text.values) told.set(`${text.path} ${JSON.stringify(text.values)}`, text);
  const hasPlural = !WITHOUT_PLURAL.includes(language);

  for (const two of told.values()) {
    if (faults.has(two.path) || COUNTED_OTHERWISE[language]?.includes(two.path)) continue;
    for (const { one, none } of fewer(two.values!)) {
      const [single, empty] = [one, none].map((values) => told.get(`${two.path} ${JSON.stringify(values)}`));
      if (!single) continue;
      const differs = masked(single.translated) !== masked(two.translated);
      const differsInEnglish = masked(single.english) !== masked(two.english);
      const isMiscounted = hasPlural
        ? differsInEnglish && !differs && !ONE_FORM[language]?.test(single.translated) && !changesPronoun(single, two)
        : differs && !differsInEnglish;
      if (isMiscounted) faults.set(two.path, `${two.path}: ${single.translated} | ${two.translated}`);

      if (!hasPlural || !empty || masked(empty.english) !== masked(two.english)) continue;
      if (masked(empty.translated) === masked((language === 'fr' ? single : two).translated)) continue;
      faults.set(two.path, `${two.path}: ${empty.translated} | ${two.translated}`);
    }
  }
  return [...faults.values()];
}

interface Fewer {
  readonly one: unknown;
  readonly none?: unknown;
}

/** The same values with one in place of two, and with nothing, for each count and each list among them. */
function fewer(values: readonly unknown[]): readonly Fewer[] {
  return values.flatMap((value, index): Fewer | readonly Fewer[] => {
    const withValue = (other: unknown) => values.with(index, other);
    if (value === 2) return { one: withValue(1), none: withValue(0) };
    if (Array.isArray(value) && value.length === 2) return { one: withValue(value.slice(0, 1)) };
    if (!isRecord(value)) return [];
    const entries = Object.entries(value);
    return fewer(entries.map(([, inner]) => inner)).map(({ one, none }) => {
      const record = (inner: unknown) =>
        inner && withValue(Object.fromEntries(entries.map(([key], at) => [key, (inner as readonly unknown[])[at]])));
      return { one: record(one), none: record(none) };
    });
  });
}

/** A list of two reads like its first name, and any number like another. */
function masked(text: string): string {
  return text
    .replace(/([‹<])([^›>]*?)( 1)?([›>])[^‹<]*\1\2 2\4/g, '$1$2$3$4')
    .replace(/\b3\b\D{1,8}\b4\b/g, '3')
    .replace(/\d[\d.,\u202F]*/g, '#')
    .replace(/,/g, '');
}

/** "Show it" and "Show them" are often one text elsewhere. */
function changesPronoun(one: SampleText, two: SampleText): boolean {
  const without = ({ english }: SampleText) => masked(english).replace(/\b(it|them|its|their|it’s|they’re)\b/gi, '');
  return without(one) === without(two);
}

const OWN_SCRIPT: Partial<Record<ShippedLanguage, RegExp>> = {
  ja: /[\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Han}]/u,
  ko: /\p{Script=Hangul}/u,
  'zh-hans': /\p{Script=Han}/u,
};

const FUNCTION_WORDS = /(?<![\p{L}-])(the|of|and|with|your|this|from|is|are|to|it|you)(?![\p{L}-])/iu;

/** Keys on a keyboard, and what people search by. */
const FREE_WORDS = /^(keys|keyCaps|language)\b|\.keywords$|\.input\.\d+$/;

/** Texts that are right as English has them: names that are written with ordinary words. */
const SAME_AS_ENGLISH = new Set([
  'iconLibrary.names.rectangle-horizontal',
  'iconLibrary.names.rectangle-vertical', // French
]);

function leftEnglish({ path, english, translated }: SampleText, { language }: Checked): boolean {
  if (FREE_WORDS.test(path) || SAME_AS_ENGLISH.has(path)) return false;
  const ordinary = wordsOf(english).filter((word) => ordinaryWords().has(word.toLowerCase()));
  if (translated === english && ordinary.length >= 2) return true;
  if (OWN_SCRIPT[language]) return ordinary.length >= 2 && !OWN_SCRIPT[language].test(translated);
  return wordsOf(translated).length >= 5 && FUNCTION_WORDS.test(withoutNames(translated));
}

function wordsOf(text: string): readonly string[] {
  return withoutNames(text).match(/\p{L}{2,}/gu) ?? [];
}

/** Without values, words of files, and addresses. */
function withoutNames(text: string): string {
  return text.replace(/[‹<][^›>]*[›>]|"[^"]*"|\S+[./:]\S+/g, ' ');
}

let ordinary: ReadonlySet<string> | undefined;

/** All words that English sentences write small somewhere: names of products aren’t among them. */
function ordinaryWords(): ReadonlySet<string> {
  if (ordinary) return ordinary;
  const words = new Set<string>();
  const read = (entry: unknown): void => {
    if (typeof entry === 'string') for (const word of entry.match(/(?<=\p{L}[\s-])\p{Ll}{2,}/gu) ?? []) words.add(word);
    else if (entry && typeof entry === 'object') Object.values(entry).forEach(read);
  };
  const { commands, inspector, iconLibrary: _icons, ...others } = englishText('other');
  read([Object.values(commands).map(({ label }) => label), inspector, others]);
  return (ordinary = words);
}

/** What a language says on the other system only: `macos` holds what Macs don’t say. */
const OTHER_SYSTEM: Partial<Record<ShippedLanguage, Readonly<Record<Platform, RegExp>>>> = {
  de: {
    macos: /\b(ge|abge)?speicher(n|t|e|te|ten)\b|rückgängig/i,
    other: /\b(ge|zu )?sicher(n|t|te|ten)\b|widerruf|\beinsetzen\b|\beingesetzt\b/i,
  },
  es: { macos: /\bcambiar nombre\b|papelera de reciclaje/i, other: /\brenombrar\b|\bfinder\b/i },
  'es-419': { macos: /\bcambiar nombre\b|papelera de reciclaje/i, other: /\brenombrar\b|basurero|\bfinder\b/i },
  fr: { macos: /paramètres? de la présentation/i, other: /\bréglages?\b|\bfinder\b/i },
  ja: { macos: /ウィンドウ|貼り付け|切り取り|ごみ箱/, other: /ウインドウ|ペースト|ゴミ箱|取り消(?!し線)/ },
  ko: { macos: /끌어서|끌기|두 번 클릭|잘라내기/, other: /드래그|이중 클릭|오려두기|윈도우|실행 복귀/ },
  'pt-br': { macos: /\blocalizar\b|\blixeira\b/i, other: /\bapag(ar|ue|ad[oa]s?)\b|\bajustes\b|\bfinder\b/i },
  'zh-hans': { macos: /撤消|单击|双击|拖动|重命名|回收站/, other: /撤销|点按|连按|拖移|重新命名|废纸篓|拷贝|访达/ },
};

function wordOfOtherSystem({ path, translated }: SampleText, { language, platform }: Checked): boolean {
  // Icons are called the same on all systems, and a search may know the words of both. Key caps are listed for both.
  if (/^(iconLibrary|keyCaps)\b|\.keywords$/.test(path)) return false;
  if (path.includes('.macos.') && platform === 'other') return false; // never shown there
  return !!OTHER_SYSTEM[language]?.[platform].test(translated);
}

/** The labels of both catalogues, by what English calls a control. */
type ControlLabels = ReadonlyMap<string, ReadonlySet<string>>;

const LONGEST_LABEL = 45;

function controlLabels({ texts }: Checked): ControlLabels {
  const labels = new Map<string, Set<string>>();
  const add = (label: string, own: string) => {
    const key = withoutEllipsis(label);
    labels.set(key, (labels.get(key) ?? new Set()).add(withoutEllipsis(own)));
  };
  for (const { path, values, english, translated } of texts) {
    if (!values && english.length <= LONGEST_LABEL && !path.startsWith('authorMessages')) add(english, translated);
  }
  return labels;
}

function lostControl({ english, translated }: SampleText, labels: ControlLabels): string | false {
  const controls = [...english.matchAll(/“([^‹<”]+)”/g)].flatMap(([, path]) => path!.split(' › '));
  if (english.includes('In LM Studio, click')) return false; // its controls keep their English names
  const lost = controls.find((control) => {
    const own = labels.get(withoutEllipsis(control));
    return own && ![...own].some((label) => translated.includes(label));
  });
  return lost ? `“${lost}”: ${[...labels.get(withoutEllipsis(lost))!].join(' | ')}` : false;
}

function withoutEllipsis(label: string): string {
  return label.replace(/\s*…$/, '');
}
