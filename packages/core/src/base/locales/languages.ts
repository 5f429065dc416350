/**
 * The languages of the interface. These are ids, written as a language tag in lower case: the Brazilian text is
 * `pt-br`, and the tag that formatters and pages are given for it is `pt-BR`.
 */
export const SHIPPED_LANGUAGES = ['en', 'de', 'es', 'es-419', 'fr', 'ja', 'ko', 'pt-br', 'zh-hans'] as const;

export type ShippedLanguage = (typeof SHIPPED_LANGUAGES)[number];
