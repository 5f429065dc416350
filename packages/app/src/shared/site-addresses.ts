/**
 * The pages of the maker's site. Nothing here is ever loaded by a page of ours: the host opens it in the author's
 * browser. While the site has no address, nothing leads to it.
 */
import { interfaceLanguage } from '@velmora/core/interface/text/current-text';

export const SITE_ADDRESS: string = '';

/** A page that exists in each language of the interface. */
function siteAddress(path: string, origin = SITE_ADDRESS): string {
  const language = interfaceLanguage().toLowerCase();
  return `${origin}${language === 'en' ? '' : `/${language}`}${path}`;
}

/** Licences bind in one language only, and releases are told in one. */
export const licensePage = (origin = SITE_ADDRESS): string => `${origin}/license/`;
export const releaseNotesPage = (origin = SITE_ADDRESS): string => `${origin}/changelog/releases/`;
export const privacyPage = (origin = SITE_ADDRESS): string => siteAddress('/privacy/', origin);
export const helpPage = (origin = SITE_ADDRESS): string => siteAddress('/help/', origin);
export const localAiModelsPage = (origin = SITE_ADDRESS): string => siteAddress('/help/use-local-ai-models/', origin);
export const feedbackPage = (kind: 'bug' | 'feature', origin = SITE_ADDRESS): string =>
  siteAddress(`/feedback/${kind}/`, origin);
