/*
 * Exercises how the interface language is installed and how a new user's language is picked. The
 * installing tests hand applyInterfaceLanguage their own loader table and read the shared state
 * through interfaceLanguage and text, so English is put back after each test. The picking tests
 * work on plain lists and install nothing.
 */
import { afterEach, expect, test } from 'vitest';
import { SHIPPED_LANGUAGES } from '../../base/locales/languages.ts';
import { interfaceLanguage, text } from './current-text.ts';
import { englishText } from './english.ts';
import { applyInterfaceLanguage, firstShippedLanguage, languageLabel, type LanguageModule } from './languages.ts';

afterEach(() => applyInterfaceLanguage('en'));

function catalogue(language: string): LanguageModule {
  return { translation: (platform) => ({ ...englishText(platform), language, heldBySurface: `${language}!` }) };
}

test('a language is loaded, installed, and gives way to English again', async () => {
  await applyInterfaceLanguage('pt-br', { 'pt-br': async () => catalogue('pt-BR') });
  expect([interfaceLanguage(), text.heldBySurface]).toEqual(['pt-br', 'pt-BR!']);

  const applied = applyInterfaceLanguage('en');
  // English is installed before the function's first await, so it shows even before the promise is
  // awaited.
  expect(interfaceLanguage()).toBe('en');
  await applied;
});

test('what can’t be loaded leaves the text as it is', async () => {
  await applyInterfaceLanguage('fr', { fr: async () => catalogue('fr') });
  await expect(applyInterfaceLanguage('de', { de: () => Promise.reject(new Error('gone')) })).rejects.toThrow('gone');
  // Every plain object inherits a "constructor", so this name fails only while the lookup is
  // limited to own keys.
  await expect(applyInterfaceLanguage('constructor')).rejects.toThrow('constructor');
  expect(interfaceLanguage()).toBe('fr');
});

test.each([
  [['es-MX'], 'es-419'],
  [['es-ES'], 'es'],
  [['pt-PT'], 'pt-br'],
  [['zh-TW', 'ja-JP'], 'ja'],
  [['zh-Hant-CN', 'zh-CN'], 'zh-hans'],
  [['it', 'fr-CA', 'de'], 'fr'],
  [['it'], 'en'],
])('a system that prefers %j starts in %s', (preferred, language) => {
  expect(firstShippedLanguage(preferred, SHIPPED_LANGUAGES)).toBe(language);
});

test('of forms that aren’t offered, another one of the same language is better than none', () => {
  // "es-MX" tries "es-mx", "es-419" and "es" before "de" gets its turn.
  expect(firstShippedLanguage(['es-MX', 'de'], ['en', 'de', 'es'])).toBe('es');
});

test('a language is named in its own words', () => {
  expect([languageLabel('es-419'), languageLabel('ja')]).toEqual(['Español (Latinoamérica)', '日本語']);
});
