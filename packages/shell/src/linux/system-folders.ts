/** Where the system keeps its user's folders, and which languages the user reads. */
import { readFileSync } from 'node:fs';
import { homedir } from 'node:os';
import { posix, win32 } from 'node:path';
import type { SystemFolder } from '../desktop-shell.ts';

export interface SystemFacts {
  readonly platform: NodeJS.Platform;
  readonly home: string;
  readonly environment: Readonly<Record<string, string | undefined>>;
  /** The text of `user-dirs.dirs`, where the desktop notes its folders; Linux only. */
  readonly userDirs?: string | undefined;
}

type NamedFolder = Exclude<SystemFolder, 'home' | 'temporary'>;

const USER_DIRS_KEYS: Readonly<Record<NamedFolder, string>> = {
  desktop: 'XDG_DESKTOP_DIR',
  documents: 'XDG_DOCUMENTS_DIR',
  downloads: 'XDG_DOWNLOAD_DIR',
  music: 'XDG_MUSIC_DIR',
  pictures: 'XDG_PICTURES_DIR',
  videos: 'XDG_VIDEOS_DIR',
};

const USUAL_NAMES: Readonly<Record<NamedFolder, string>> = {
  desktop: 'Desktop',
  documents: 'Documents',
  downloads: 'Downloads',
  music: 'Music',
  pictures: 'Pictures',
  videos: 'Videos',
};

export function systemFolder(kind: SystemFolder, facts: SystemFacts): string {
  const { platform, home, environment, userDirs } = facts;
  const { join } = platform === 'win32' ? win32 : posix;
  if (kind === 'home') return home;
  if (kind === 'temporary') {
    return (platform === 'win32' ? (environment.TEMP ?? environment.TMP) : environment.TMPDIR) || '/tmp';
  }
  const noted = platform === 'linux' ? notedFolder(USER_DIRS_KEYS[kind], userDirs ?? '', home) : undefined;
  return noted ?? join(home, platform === 'darwin' && kind === 'videos' ? 'Movies' : USUAL_NAMES[kind]);
}

/** The user's languages as tags, the most wanted first. */
export function preferredLanguages(environment: SystemFacts['environment']): string[] {
  const locale = environment.LC_ALL || environment.LC_MESSAGES || environment.LANG || '';
  const wanted = [...(environment.LANGUAGE ?? '').split(':'), locale].map(localeTag).filter((tag) => tag !== undefined);
  return [...new Set(wanted)];
}

function notedFolder(key: string, userDirs: string, home: string): string | undefined {
  const value = new RegExp(`^${key}="(.*)"$`, 'm').exec(userDirs)?.[1];
  // A folder that is only the home folder means that the user has none of that kind.
  return value?.replace(/^\$HOME(?=\/|$)/, home).replace(/\/+$/, '');
}

/** `de_DE.UTF-8@euro` is `de-DE`; `C` and `POSIX` name no language. */
function localeTag(locale: string): string | undefined {
  const [language, region] = locale.split(/[.@]/, 1)[0]!.split('_');
  if (!language || !/^[a-z]{2,3}$/i.test(language)) return undefined;
  return region ? `${language.toLowerCase()}-${region.toUpperCase()}` : language.toLowerCase();
}

/** The folder of this computer's user. */
export function systemFolderOf(kind: SystemFolder): string {
  const { platform, env: environment } = process;
  return systemFolder(kind, { platform, environment, home: homedir(), userDirs: readUserDirs(environment) });
}

function readUserDirs(environment: SystemFacts['environment']): string | undefined {
  try {
    return readFileSync(
      posix.join(environment.XDG_CONFIG_HOME || posix.join(homedir(), '.config'), 'user-dirs.dirs'),
      'utf8',
    );
  } catch {
    return undefined; // a desktop that notes no folders, or no desktop at all
  }
}
