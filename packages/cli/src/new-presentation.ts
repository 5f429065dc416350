/**
 * Makes a new presentation for whoever asks by `presentations_create`: the tool does so itself, and so does the running
 * application.
 */
import { realpath } from 'node:fs/promises';
import { basename, dirname, resolve } from 'node:path';
import type { CreatedPresentation, CreateRequest } from '@velmora/core/automation/methods/presentations';
import { canonicalLocale } from '@velmora/core/base/locales/locale-tags';
import { listWords } from '@velmora/core/base/locales/list-words';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { AgentError } from '@velmora/core/messages/request-errors';
import { pathExists } from '@velmora/storage/files/file-identity';
import { classifyOpenPath } from '@velmora/storage/files/open-paths';
import { outsideState } from '@velmora/storage/files/output-places';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import {
  createPresentationFolder,
  presentationThemeOf,
  type StartTheme,
} from '@velmora/storage/new-presentations/create';
import type { SystemFolderLookup } from '@velmora/storage/new-presentations/location';
import { DEFAULT_THEME_KEY, listBundledThemes } from '@velmora/storage/new-presentations/shipped-themes';
import { APP_SETTINGS_FILE, stateFolder } from '@velmora/storage/files/state-folder';
import { readStateFile } from '@velmora/storage/files/state-records';
import { readTheme } from '@velmora/storage/themes/folder';
import type { CommandIo } from './context.ts';

/**
 * What the caller supplies besides the request. `createPresentation` looks up shipped themes in
 * `bundledRoot` and hands the other members on to `createPresentationFolder`.
 */
export interface NewPresentationPlaces {
  /** The fonts and themes that ship with the application. */
  readonly bundledRoot: string;
  readonly systemFolderOf: SystemFolderLookup;
  /** The language tag of the new presentation's words. */
  readonly locale: string | undefined;
}

/** The language that the author chose for new presentations in the settings, or that of the system. */
export async function newPresentationLocale({
  stateDirectory,
}: Pick<CommandIo, 'stateDirectory'>): Promise<string | undefined> {
  // Settings whose standing isn't `readable` count as no choice, and so does a value that isn't a
  // string: the system's language is used then.
  const settings = await readStateFile(stateFolder(stateDirectory, APP_SETTINGS_FILE), 'settings');
  const chosen = settings.standing === 'readable' ? settings.fields['new-presentation-locale'] : undefined;
  const { locale } = Intl.DateTimeFormat().resolvedOptions();
  // A chosen string displaces the system's tag even when `canonicalLocale` gives nothing for it;
  // the result is then `undefined`.
  return canonicalLocale(typeof chosen === 'string' ? chosen : locale) ?? undefined;
}

/**
 * The theme is settled first, then the parent folder is looked at, and only then is the new folder
 * made, so a request with an unknown theme or a missing parent leaves nothing behind.
 */
export async function createPresentation(
  { presentation, theme: wanted, from }: CreateRequest,
  { bundledRoot, ...options }: NewPresentationPlaces,
): Promise<CreatedPresentation> {
  const { theme, themeKey, themeName } =
    from === undefined ? await shippedChoice(bundledRoot, wanted) : await choiceFrom(from);
  const target = resolve(presentation);
  if (!(await pathExists(dirname(target)))) {
    throw new AgentError('unknown-target', `There is no folder "${dirname(target)}".`);
  }
  // Both steps sit in one function so that a refusal of the place and a failure while making the
  // folder go through the same translation below. The place is checked before the folder is made.
  const make = async () => {
    await outsideState(target);
    return createPresentationFolder(dirname(target), basename(target), bundledRoot, { theme, ...options });
  };
  // Retryable read errors are sorted out first, so they're reported as `unavailable` even if they
  // would count as author errors too. An error of neither kind is thrown on unchanged.
  const folder = await make().catch((error: Error) => {
    if (isRetryableRead(error)) throw new AgentError('unavailable', error.message);
    throw isAuthorError(error) ? new AgentError('refused', error.message) : error;
  });
  return { presentation: await realpath(folder), theme: themeKey, themeName };
}

interface FoundTheme {
  readonly theme: StartTheme;
  readonly themeKey: string;
  readonly themeName: string;
}

async function shippedChoice(bundledRoot: string, wanted = DEFAULT_THEME_KEY): Promise<FoundTheme> {
  // A list that can't be read is treated like an empty one: either way there is no theme to start
  // from.
  const themes = await listBundledThemes(bundledRoot).catch(() => []);
  if (themes.length === 0) {
    const message =
      'VelMora isn’t running, and this velc has no themes of its own to make a presentation from. Start VelMora and try again.';
    throw new AgentError('unavailable', message);
  }
  // `catalog:stage` becomes `stage`, and a key without the prefix stays as it is. The error below
  // still quotes the spelling that was asked for.
  const key = wanted.replace(/^catalog:/, ''); // as the application's own list of themes spells it
  const theme = themes.find(({ themeKey }) => themeKey === key);
  if (theme) return { theme: { themeKey: key }, themeKey: key, themeName: theme.name };
  const keys = listWords(
    themes.map(({ themeKey }) => `"${themeKey}"`),
    'en',
  );
  throw new AgentError('unknown-target', `VelMora ships no theme "${wanted}". It ships ${keys}.`);
}

/**
 * The path may also name a file of the presentation, such as its `presentation.velc`: what counts
 * is the presentation that `classifyOpenPath` finds for it.
 */
async function choiceFrom(from: string): Promise<FoundTheme> {
  const found = await classifyOpenPath(from);
  if (!found) throw new AgentError('unknown-target', `There is nothing at "${from}".`);
  if ('package' in found) {
    throw new AgentError('refused', `"${from}" is a theme. Name a presentation whose theme the new one takes.`);
  }
  const source = await presentationThemeOf(await realpath(found.presentation));
  if (!source) throw new AgentError('unknown-target', `There is no presentation in "${found.presentation}".`);
  const { themeRoot, themeKey } = source;
  // The source carries the folder of the other presentation's theme, not a shipped key, so the
  // shipped themes aren't looked through here. The name comes from that theme's own files.
  return { theme: { themeSource: { themeRoot } }, themeKey, themeName: (await readTheme(themeRoot)).name };
}
