/**
 * The folder in which a browser keeps its caches. Nothing of the author's is in it, and Chromium must neither remember
 * nor offer anything from it.
 */
import { mkdir, readFile, readlink, rm, writeFile } from 'node:fs/promises';
import { hostname } from 'node:os';
import { join } from 'node:path';

/** The name by which Chromium looks for the place of a new window. */
const WINDOWS = 'velmora.localhost_/';

/** No words that were typed once, no names and addresses, no question whether to save a password. */
const PREFERENCES = {
  autofill: { profile_enabled: false, credit_card_enabled: false },
  credentials_enable_service: false,
  translate: { enabled: false },
  browser: { app_window_placement: { [WINDOWS]: { left: 80, top: 60, right: 1280, bottom: 860, maximized: false } } },
};

/** @param language whose dictionary marks misspelt words */
export async function prepareProfile(folder: string, language: string): Promise<void> {
  await mkdir(join(folder, 'Default'), { recursive: true, mode: 0o700 });
  // The disk may be full: the browser starts all the same.
  await Promise.allSettled([
    preparePreferences(join(folder, 'Default', 'Preferences'), language),
    dropForeignLock(join(folder, 'SingletonLock')),
  ]);
}

/**
 * Windows open where the last one stood, else they would show in the corner for a moment. Chromium writes the place down
 * under the parts of that name, and then doesn't find it under the whole.
 *
 * It also drops its dictionary for good once the interface speaks another language, and has none at first for some.
 */
async function preparePreferences(file: string, language: string): Promise<void> {
  const found = await readFile(file, 'utf8').catch(() => undefined);
  const preferences = found === undefined ? { ...PREFERENCES } : JSON.parse(found);
  const places = preferences.browser?.app_window_placement;
  const last = places?.velmora?.['localhost_/'];
  if (last) places[WINDOWS] = last;
  preferences.spellcheck = { ...preferences.spellcheck, dictionaries: [language] };
  const next = JSON.stringify(preferences);
  if (next !== found) await writeFile(file, next);
}

/**
 * A browser that lost its power leaves a lock with its computer's name. When the computer has got another name since,
 * the next browser would ask whether the profile is in use elsewhere.
 */
async function dropForeignLock(lock: string): Promise<void> {
  const owner = await readlink(lock).catch(() => undefined); // `NAME-PROCESS`
  if (owner !== undefined && owner.slice(0, owner.lastIndexOf('-')) !== hostname()) await rm(lock, { force: true });
}
