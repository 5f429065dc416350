/** What every page may ask of the host, also one that shows no presentation. */
import { join } from 'node:path';
import { firstShippedLanguage } from '@velmora/core/interface/text/languages';
import type { Page } from '@velmora/shell/desktop-shell';
import { outside } from '@velmora/shell/linux/outside';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { pageHostContract } from '../../shared/contracts/page-host.ts';
import { askRemoveLocalData } from '../quit/remove-local-data.ts';
import { settingsHandlers } from '../requests/settings.ts';
import { storedSettingsHandlers } from '../requests/stored-settings.ts';
import { syncAccountHandlers } from '../requests/sync-accounts.ts';
import { windowHandlers } from '../requests/window.ts';
import type { ApplicationParts } from './parts.ts';

/**
 * Merges groups of handlers with a few of its own into one object. Where editors and other pages
 * differ, `editors.has(page.id)` decides: an editor's page goes through `editors`, another through
 * `secondary` or its own window.
 */
export function pageHostHandlers(parts: ApplicationParts): HandlersOf<typeof pageHostContract, Page> {
  const {
    application,
    appSettings,
    storedSettings,
    credentials,
    policy,
    models,
    drives,
    account,
    questions,
    restGate,
    ahead,
    quitState,
    keyboard,
    editors,
    secondary,
    presentations,
    menus,
    dispatch,
    quit,
  } = parts;
  const { windows, questions: shellQuestions } = parts.shell;
  // Undefined when no open window shows this page, so each caller has to allow for that.
  const windowOf = (page: Page) => windows.all().find((window) => window.page === page);
  return {
    ...storedSettingsHandlers(storedSettings, windows),
    ...settingsHandlers({
      settings: appSettings,
      credentials,
      policy,
      models,
      // Worked out at the call, whereas `appLocale` below is fixed when the handlers are made,
      // with `en-US` if the system names no language.
      systemLanguage: () => firstShippedLanguage(application.preferredLanguages()),
      appLocale: application.preferredLanguages()[0] ?? 'en-US',
      openSettings: (pane) => secondary.show('settings', { pane }),
      removeLocalData: (page) => askRemoveLocalData({ state: quitState, questions, quit }, page),
      // Without the consent of `askRestart` nothing is quit.
      restart: () => {
        if (quitState.askRestart()) quit();
      },
    }),
    ...syncAccountHandlers(drives.accounts),
    offersMakerAccount: { handle: () => account.isOffered },
    ...windowHandlers({
      questions,
      restGate,
      ahead,
      menus: menus.states,
      menusChanged: () => menus.changed(),
      dispatch,
      keyboardLayout: () => keyboard.now(),
      reload: (page) => (editors.has(page.id) ? editors.reload(page.id) : secondary.reload(page)),
      openApplicationMenu: (page) => {
        const window = windowOf(page);
        if (window) shellQuestions.openApplicationMenu(window);
      },
      // Without a window this does nothing and raises no error.
      toggleDevTools: async (page) => windowOf(page)?.toggleDevTools(),
      openOutside: outside.openOutside,
      openNotices: () => outside.openFile(join(application.resourcesFolder, 'third-party-notices.txt')),
    }),
    expectedPresentation: {
      // The presentation open in the page comes first, then the folder its editor has claimed;
      // null means neither.
      handle: ({ id }) => presentations.rootIn(id) ?? editors.records.get(id)?.claim?.root ?? null,
    },
    windowListening: { handle: (page) => editors.listening(page) },
    closeWindow: {
      // An editor is asked first, while another window closes straight away.
      handle: (page) => (editors.has(page.id) ? editors.askToClose(page.id) : windowOf(page)?.close()),
    },
    quit: { handle: quit },
    giveUpQuit: {
      // Once `ending` is set the quit can't be taken back, and the request changes nothing.
      handle: () => {
        if (!quitState.ending) quitState.forget();
      },
    },
  };
}
