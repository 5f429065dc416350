/**
 * The start that all windows share: the look, the author's language and what the application remembers, then the first
 * rendering. A page calls `setUpPage` once and does nothing before it.
 */
import '../style/tokens.css';
import '../style/controls.css';
import { applyInterfaceLanguage } from '@velmora/core/interface/text/languages';
import { text } from '@velmora/core/interface/text/current-text';
import { installOrganizationPolicy } from '../stored/organization-policy.ts';
import { installStoredSettingStore } from '../stored/stored-settings.ts';
import { installPageHost, type PageHost } from './page-host.ts';
import { addInterfaceFonts } from './interface-fonts.ts';

/**
 * @param render shows the page. Texts are in the author's language from here on.
 * @returns what undoes everything, for tests
 */
export async function setUpPage(host: PageHost, render: () => void): Promise<() => void> {
  // Changes that nobody listens to are lost, so this stands before the only wait.
  const removals = [installPageHost(host), installStoredSettingStore(host)];
  installOrganizationPolicy(host);
  addInterfaceFonts();
  // A language that can't be loaded leaves English, which everybody prefers to an empty window.
  await Promise.resolve(host.interfaceLanguage())
    .then((language) => applyInterfaceLanguage(language))
    .catch((error: unknown) => console.error(error));
  document.documentElement.lang = text.language;
  render();
  host.windowListening();
  return () => {
    for (const remove of removals.splice(0).reverse()) remove();
  };
}
