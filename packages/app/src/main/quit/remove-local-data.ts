/**
 * Removing what the application keeps on a Mac: its settings, sign-ins and caches. Presentations stay where they are.
 * What is removed is named entry by entry, since the folders belong to the system and hold the data of others too.
 */
import { readdir, rm } from 'node:fs/promises';
import { homedir, tmpdir } from 'node:os';
import { join } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Page } from '@velmora/shell/desktop-shell';
import { isWithinFolder } from '@velmora/storage/files/folder-paths';
import { runsOnDefaultStateDirectory } from '@velmora/storage/files/state-folder';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import type { QuitState } from './quit-state.ts';

/** False when nothing is removed. The removal itself is done as the application quits. */
export async function askRemoveLocalData(
  { state, questions, quit }: RemovalHost,
  page: Page,
  { platform = process.platform, home = homedir() } = {},
): Promise<boolean> {
  if (platform !== 'darwin' || !state.idle) return false;
  const words = text.settings.macos.localData;
  if (!runsOnDefaultStateDirectory(process.env, home, platform)) throw new AuthorError(words.customLocation);
  const { response } = await questions.ask(page, {
    type: 'warning',
    message: words.question,
    detail: words.detail,
    buttons: [words.confirm, words.cancel],
    defaultId: 1,
    cancelId: 1,
    losesId: 0,
  });
  if (response !== 0 || !state.askRemoval(await localDataPaths(home))) return false;
  quit();
  return true;
}

export interface RemovalHost {
  readonly state: QuitState;
  readonly questions: AuthorQuestions;
  readonly quit: () => void;
}

const NAMES = ['VelMora', 'velmora', 'com.velmora.*'];

/** The entries to remove below each folder of the system. A name that ends in `*` is the beginning of others. */
const LOCAL_DATA: readonly (readonly [folder: readonly string[], entries: readonly string[]])[] = [
  [['Library', 'Application Support'], ['VelMora']],
  [['Library', 'Application Support', 'CrashReporter'], ['VelMora_*']],
  [['Library', 'Caches'], NAMES],
  [['Library', 'HTTPStorages'], NAMES],
  [['Library', 'Logs'], NAMES],
  [['Library', 'Preferences'], ['com.velmora.*']],
  [['Library', 'Preferences', 'ByHost'], ['com.velmora.*']],
  [['Library', 'Saved Application State'], ['com.velmora.*']],
];

async function localDataPaths(home: string, temporary = tmpdir()): Promise<string[]> {
  const folders = LOCAL_DATA.map(([folder, entries]) => [join(home, ...folder), entries] as const);
  const found = await Promise.all(
    [...folders, [temporary, ['velmora-*']] as const].map(async ([folder, entries]) => {
      const names = await readdir(folder).catch(() => []); // what isn't there needs no removal
      return names.filter((name) => entries.some((entry) => isNamed(name, entry))).map((name) => join(folder, name));
    }),
  );
  const paths = [...new Set(found.flat())];
  return paths.filter((path) => !paths.some((other) => other !== path && isWithinFolder(other, path)));
}

function isNamed(name: string, entry: string): boolean {
  return entry.endsWith('*') ? name.startsWith(entry.slice(0, -1)) : name === entry;
}

/** @returns what couldn't be deleted */
export async function deletePaths(paths: readonly string[]): Promise<readonly string[]> {
  const remaining: string[] = [];
  for (const path of paths) {
    await rm(path, { recursive: true, force: true, maxRetries: 3 }).catch(() => remaining.push(path));
  }
  return remaining;
}
