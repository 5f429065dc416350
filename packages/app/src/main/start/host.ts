/**
 * Starts the application: settles what must stand before any other code runs (the state folder, the interface
 * language), takes the one instance's lock and opens the first window.
 */
import { existsSync, readFileSync } from 'node:fs';
import { setDefaultAutoSelectFamilyAttemptTimeout } from 'node:net';
import { join, resolve } from 'node:path';
import { inspect } from 'node:util';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { SHIPPED_LANGUAGES, type ShippedLanguage } from '@velmora/core/base/locales/languages';
import { acceleratorText } from '@velmora/core/interface/commands/accelerator-text';
import { text } from '@velmora/core/interface/text/current-text';
import { applyInterfaceLanguage, CHROMIUM_LOCALES, firstShippedLanguage } from '@velmora/core/interface/text/languages';
import { setUnexpectedErrorSink } from '@velmora/core/messages/caught-errors';
import { CLI_VERSION } from '@velmora/cli/version';
import { PAGE_PERMISSIONS } from '../requests/page-security.ts';
import { questionFonts } from '../serving/shipped-assets.ts';
import { createBrowserShell } from '@velmora/shell/create-shell';
import type { Page, Windows } from '@velmora/shell/desktop-shell';
import { ProcessApplication } from '@velmora/shell/linux/application';
import {
  APP_SETTINGS_FILE,
  claimDefaultStateDirectory,
  PRIVATE_STATE_ENV,
  resolveStateDirectory,
  stateFolder,
} from '@velmora/storage/files/state-folder';
import { createHost, reloadOnChange, type ApplicationHost } from './application.ts';
import { hasDisplay, launchRecord } from './display.ts';
import { Launches } from './launches.ts';
import { resourcesFolder } from './resources.ts';

const STATE_SWITCH = '--user-data-dir=';
/** Set by `npm run dev`. */
const RELOADS_PAGES = 'VELMORA_RELOADS_PAGES';

/** Some networks answer one kind of address only after seconds; the other kind is tried sooner. */
const ADDRESS_FAMILY_PATIENCE = 2500;

/** @param words the program's own arguments */
export async function startHost(words: readonly string[]): Promise<void> {
  setDefaultAutoSelectFamilyAttemptTimeout(ADDRESS_FAMILY_PATIENCE);
  const installed = existsSync(join(resourcesFolder(), 'installed')); // a release puts it there
  const folder = settledStateFolder(words, installed);
  const application = new ProcessApplication({
    version: CLI_VERSION,
    installed,
    resourcesFolder: resourcesFolder(),
    stateFolder: folder,
  });
  const launches = new Launches(application, words);
  const running: { host?: ApplicationHost; isAsked?: true } = {};
  application.on('quitAsked', () => {
    const { host, isAsked } = running;
    running.isAsked = true;
    if (!host) void application.exit(0);
    else void (isAsked ? host.endUnasked() : host.quit()); // nobody may be there to answer questions
  });
  try {
    const launch = launchRecord(words, process.env);
    if (!(await application.takeInstanceLock(launch))) {
      process.stdout.write('VelMora is running already and shows its window.\n');
      await application.exit(0);
    }
    await launches.start(launch, async () => {
      running.host = await startWindows(application, folder, launches);
      return running.host;
    });
    void tellFirstPaint(running.host?.firstPage()).catch(() => undefined); // the window has just closed
  } catch (error) {
    // Whoever ends the application while it starts knows why it didn't.
    if (!application.isEnding) {
      const { message, detail } = text.appWindow.startFailed;
      process.stderr.write(`${message} ${(error as Error).message}\n${detail}\n`);
    }
    await application.exit(1);
  }
}

async function startWindows(
  application: ProcessApplication,
  folder: string,
  launches: Launches,
): Promise<ApplicationHost> {
  const language = savedLanguage(folder) ?? firstShippedLanguage(application.preferredLanguages());
  const pagesFolder = join(resourcesFolder(), 'pages');
  const shell = await createBrowserShell({
    stateFolder: folder,
    pagesFolder,
    language: CHROMIUM_LOCALES[language],
    headless: !hasDisplay(process.env),
    permissions: PAGE_PERMISSIONS,
    dialogWords: () => text.fileDialog,
    dialogFonts: questionFonts(language),
    acceleratorText,
  });
  application.beforeExit(() => shell.close());
  setUnexpectedErrorSink((error) => tellFault(error, shell.windows));
  // The browser is starting meanwhile.
  await applyInterfaceLanguage(language).catch((error: unknown) => {
    process.stderr.write(`[language] ${String(error)}\n`);
  });
  const host = createHost({ application, shell }, launches);
  if (process.env[RELOADS_PAGES]) reloadOnChange(pagesFolder, host);
  return host;
}

/** Sentences about faults point to the developer tools of the window, so those have to know of them. */
function tellFault(error: unknown, windows: Windows): void {
  console.error(error);
  const script = `console.error(${JSON.stringify(inspect(error))})`;
  for (const { page } of windows.all()) page.runScript(script).catch(() => undefined);
}

/** Read by whoever measures the start, and by the check that the application starts at all. */
async function tellFirstPaint(page: Page | undefined): Promise<void> {
  if (!page) return;
  await page.runScript(`new Promise((painted) => {
    const look = (list) => list.getEntriesByName('first-contentful-paint').length > 0 && painted();
    new PerformanceObserver(look).observe({ type: 'paint', buffered: true });
  })`);
  process.stderr.write(`[start] The first window painted after ${Math.round(performance.now())} ms.\n`);
}

/** The switch wins over an inherited variable, and that over the author's own folder, which only a release takes. */
function settledStateFolder(words: readonly string[], installed: boolean): string {
  const given = words.find((word) => word.startsWith(STATE_SWITCH))?.slice(STATE_SWITCH.length);
  if (given) process.env[PRIVATE_STATE_ENV] = resolve(given);
  if (installed) claimDefaultStateDirectory();
  try {
    return resolveStateDirectory();
  } catch (error) {
    process.stderr.write(`${(error as Error).message}\n`);
    return process.exit(1);
  }
}

/** The language chosen in the settings. Whatever is wrong with that file, the application starts. */
function savedLanguage(folder: string): ShippedLanguage | undefined {
  try {
    const settings: unknown = JSON.parse(readFileSync(stateFolder(folder, APP_SETTINGS_FILE), 'utf8'));
    const language = isRecord(settings) ? settings['interface-language'] : undefined;
    return SHIPPED_LANGUAGES.find((each) => each === language);
  } catch {
    return undefined;
  }
}
