/** The language of a page's own words. One that can't be loaded leaves English, which everybody prefers to an empty window. */
import { text } from '@velmora/core/interface/text/current-text';
import { applyInterfaceLanguage } from '@velmora/core/interface/text/languages';

export async function speakLanguage(language: string): Promise<void> {
  await applyInterfaceLanguage(language).catch((error: unknown) => console.error(error));
  document.documentElement.lang = text.language;
}
