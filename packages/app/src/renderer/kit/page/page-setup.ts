/**
 * The start that all windows share: the look, the author's language, what the application remembers, help and the
 * habits of fields, then the first rendering. A page calls `setUpPage` once and does nothing before it.
 */
import '../style/tokens.css';
import '../style/page.css';
import '../style/buttons.css';
import '../style/fields.css';
import '../style/choices.css';
import '../style/controls.css';
import '../style/panes.css';
import '../style/dialogs.css';
import '../style/colors.css';
import '../style/line-breaking.css';
import { followDescribed } from '../help/described.ts';
import { installInfoViewCommands, followInfoViewOpen } from '../stored/info-view-state.ts';
import { installOrganizationPolicy } from '../stored/organization-policy.ts';
import { loadPaneWidths } from '../stored/pane-widths.ts';
import { installStoredSettingStore } from '../stored/stored-settings.ts';
import { installBrandStyle } from '../style/brand.ts';
import { followActivity } from './author-activity.ts';
import { installCaretQuiet } from './caret-quiet.ts';
import { installControlHelp } from './control-help.ts';
import { installCopyCleaning } from './copy-cleaning.ts';
import { installFocusVisibility } from './focus-visibility.ts';
import { addInterfaceFonts } from './interface-fonts.ts';
import { installPageHost, type PageHost } from './page-host.ts';
import { installReturnKeyText } from './return-key-text.ts';
import { speakLanguage } from './spoken-language.ts';

export interface PageSetUpOptions {
  /** The page runs the commands of menus and palette itself, as the editor does: `toggle-info-view` too. */
  readonly runsCommands?: boolean;
}

/**
 * @param render shows the page. Texts are in the author's language from here on.
 * @returns what undoes everything, for tests
 */
export async function setUpPage(
  host: PageHost,
  render: () => void,
  { runsCommands = false }: PageSetUpOptions = {},
): Promise<() => void> {
  // Changes that nobody listens to are lost, so this stands before the only wait.
  const removals = [installPageHost(host), installStoredSettingStore(host)];
  installOrganizationPolicy(host);
  const language = host.interfaceLanguage();
  addInterfaceFonts(language);
  await speakLanguage(language);

  loadPaneWidths();
  removals.push(
    installBrandStyle(),
    runsCommands ? followInfoViewOpen((open) => host.updateInfoViewOpen(open)) : installInfoViewCommands(host),
    installFocusVisibility(window),
    installCaretQuiet(window),
    installReturnKeyText(window),
    installCopyCleaning(window),
    installControlHelp(document.documentElement),
    followDescribed(window),
    followActivity(window, host.authorActivity),
  );
  render();
  host.windowListening();
  return () => {
    for (const remove of removals.splice(0).reverse()) remove();
  };
}
