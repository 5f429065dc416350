/** Where a computer keeps its fonts: the author's own come before those of everybody, and these before the system's. */
import { readdir } from 'node:fs/promises';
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
/** Deeper than anybody sorts fonts. Links aren't followed, so a folder is never inside itself. */
const DEEPEST = 8;

/** The font files in a folder and in those inside it. A folder that can't be read has none. */
export async function fontFilesIn(folder: string, depth = 0): Promise<readonly string[]> {
  const entries = await readdir(folder, { withFileTypes: true }).catch(() => []);
  const found = await sideBySide(entries, async (entry): Promise<readonly string[]> => {
    const path = join(folder, entry.name);
    if (entry.isDirectory()) return depth < DEEPEST ? fontFilesIn(path, depth + 1) : [];
    return FONT_FILE.test(entry.name) ? [path] : [];
  });
  return found.flat();
}
