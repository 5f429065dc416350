/** Where a computer keeps its fonts: the author's own come before those of everybody, and these before the system's. */
import { readdir, realpath } from 'node:fs/promises';
import { homedir } from 'node:os';
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';

export interface FontPlaces {
  readonly platform?: NodeJS.Platform;
  readonly home?: string;
  readonly environment?: Readonly<Record<string, string | undefined>>;
}

/** Groups of folders. The first group counts most. */
export function fontFolders({
  platform = process.platform,
  home = homedir(),
  environment = process.env,
}: FontPlaces = {}): readonly (readonly string[])[] {
  if (platform === 'darwin') {
    return [[join(home, 'Library/Fonts')], ['/Library/Fonts', '/Network/Library/Fonts'], ['/System/Library/Fonts']];
  }
  if (platform === 'win32') {
    const { LOCALAPPDATA = join(home, 'AppData/Local'), SystemRoot = 'C:\\Windows' } = environment;
    return [[join(LOCALAPPDATA, 'Microsoft/Windows/Fonts')], [join(SystemRoot, 'Fonts')]];
  }
  const own = environment.XDG_DATA_HOME || join(home, '.local/share');
  const shared = (environment.XDG_DATA_DIRS || '/usr/local/share:/usr/share').split(':').filter(Boolean);
  return [[join(own, 'fonts'), join(home, '.fonts')], shared.map((folder) => join(folder, 'fonts'))];
}

const FONT_FILE = /\.(ttf|otf|ttc|otc)$/i;
/** Deeper than anybody sorts fonts. */
const DEEPEST = 8;

/**
 * The font files in a folder and in those inside it, also where links lead: many authors keep their fonts elsewhere. A
 * folder that can't be read has none.
 *
 * @param seen the folders that were looked into: a link may lead back
 */
export async function fontFilesIn(folder: string, depth = 0, seen = new Set<string>()): Promise<readonly string[]> {
  const real = await realpath(folder).catch(() => undefined);
  if (real === undefined || seen.has(real)) return [];
  seen.add(real);
  const entries = await readdir(folder, { withFileTypes: true }).catch(() => []);
  const found = await sideBySide(entries, async (entry): Promise<readonly string[]> => {
    const path = join(folder, entry.name);
    if (!entry.isDirectory() && FONT_FILE.test(entry.name)) return [path];
    const mayBeFolder = entry.isDirectory() || entry.isSymbolicLink();
    return mayBeFolder && depth < DEEPEST ? fontFilesIn(path, depth + 1, seen) : [];
  });
  return found.flat();
}
