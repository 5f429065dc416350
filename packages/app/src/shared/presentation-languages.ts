import { capitalize } from '@velmora/core/messages/english/words';

/**
 * The languages that authors choose among for the words of a presentation: the fonts of the application have their letters.
 * Files may name any other as well.
 */
const PRESENTATION_LANGUAGES =
  `ar bg ca cs da de-AT de-CH de-DE el en-AU en-CA en-GB en-IN en-US es-419 es-ES es-MX et fa fi fr-CA fr-CH fr-FR he
  hi hr hu id is it-IT ja-JP ko-KR lt lv nb nl-BE nl-NL pl pt-BR pt-PT ro ru sk sl sr sv th tr uk vi zh-Hans-CN
  zh-Hant-HK zh-Hant-TW`.split(/\s+/);

export interface PresentationLanguage {
  readonly tag: string;
  readonly label: string;
}

/**
 * By their short names in the language of the interface, which fit beside a label, and with a capital that many languages
 * leave out in sentences.
 *
 * @param current a tag that is listed in any case
 */
export function presentationLanguages(interfaceTag: string, current?: string | null): readonly PresentationLanguage[] {
  const names = new Intl.DisplayNames(interfaceTag, { type: 'language', style: 'short' });
  const tags = new Set([...PRESENTATION_LANGUAGES, ...(current ? [current] : [])]);
  return [...tags]
    .map((tag) => ({ tag, label: capitalize(names.of(tag) ?? tag) }))
    .sort((a, b) => a.label.localeCompare(b.label, interfaceTag));
}
