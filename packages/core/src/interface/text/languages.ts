/**
 * The languages of the interface: their names, how one is installed, and which one a new user gets. English is
 * built in. Any other language is a chunk of its own, loaded only where it is installed.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import { SHIPPED_LANGUAGES, type ShippedLanguage } from '../../base/locales/languages.ts';
import { interfacePlatform, type Platform } from '../../messages/interface-platform.ts';
import { installInterfaceText } from './current-text.ts';
import { englishText, type InterfaceText } from './english.ts';

export interface LanguageModule {
  readonly translation: (platform: Platform) => InterfaceText;
}

export type LanguageLoaders = Readonly<Record<string, () => Promise<LanguageModule>>>;

/** A language is offered once its catalogue stands here. */
const CATALOGUES: LanguageLoaders = {
  de: () => import('./de/index.ts'),
  es: () => import('./es/index.ts'),
  'es-419': () => import('./es-419/index.ts'),
  fr: () => import('./fr/index.ts'),
  ja: () => import('./ja/index.ts'),
  ko: () => import('./ko/index.ts'),
  'pt-br': () => import('./pt-br/index.ts'),
  'zh-hans': () => import('./zh-hans/index.ts'),
};

export const INTERFACE_LANGUAGES: readonly ShippedLanguage[] = SHIPPED_LANGUAGES.filter(
  (language) => language === 'en' || Object.hasOwn(CATALOGUES, language),
);

/** The locale that the browser engine starts with. */
export const CHROMIUM_LOCALES: Readonly<Record<ShippedLanguage, string>> = {
  en: 'en-US',
  de: 'de',
  es: 'es',
  'es-419': 'es-419',
  fr: 'fr',
  ja: 'ja',
  ko: 'ko',
  'pt-br': 'pt-BR',
  'zh-hans': 'zh-CN',
};

/** Each language in its own words, whatever the interface speaks. */
const LANGUAGE_NAMES: Readonly<Record<ShippedLanguage, { readonly language: string; readonly region?: string }>> = {
  de: { language: 'Deutsch' },
  en: { language: 'English' },
  es: { language: 'Español', region: 'España' },
  'es-419': { language: 'Español', region: 'Latinoamérica' },
  fr: { language: 'Français' },
  'pt-br': { language: 'Português', region: 'Brasil' },
  ja: { language: '日本語' },
  ko: { language: '한국어' },
  'zh-hans': { language: '简体中文' },
};

export function languageLabel(key: ShippedLanguage): string {
  const { language, region } = LANGUAGE_NAMES[key];
  return region ? `${language} (${region})` : language;
}

/** Installs a language. When it can't be loaded, this fails and the text stays as it is. */
export async function applyInterfaceLanguage(language: string, catalogues = CATALOGUES): Promise<void> {
  if (language === 'en') {
    installInterfaceText(englishText(interfacePlatform()));
    return;
  }
  const load = ownEntry(catalogues, language);
  if (!load) throw new Error(`The interface has no language "${language}"`);
  const { translation } = await load();
  installInterfaceText(translation(interfacePlatform()));
}

/** The first language of the system's list that the interface speaks; English when it speaks none of them. */
export function firstShippedLanguage(
  preferred: readonly string[],
  shipped: readonly ShippedLanguage[] = INTERFACE_LANGUAGES,
): ShippedLanguage {
  for (const tag of preferred) {
    const [language = '', ...rest] = tag.toLowerCase().split('-');
    const closest = [tag.toLowerCase(), regionalLanguage(language, rest), language];
    const found = closest.map((key) => shipped.find((each) => each === key)).find(Boolean);
    if (found) return found;
  }
  return 'en';
}

/** The one of several forms of a language that people of a region read. */
function regionalLanguage(language: string, subtags: readonly string[]): string | undefined {
  if (language === 'es') return subtags.length === 0 || subtags.includes('es') ? 'es' : 'es-419';
  if (language === 'pt') return 'pt-br';
  if (language !== 'zh' || subtags.includes('hant')) return undefined;
  const isTraditional = !subtags.includes('hans') && subtags.some((subtag) => ['tw', 'hk', 'mo'].includes(subtag));
  return isTraditional ? undefined : 'zh-hans';
}
