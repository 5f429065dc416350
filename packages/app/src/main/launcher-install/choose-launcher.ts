/** The way in which commands are found on this system. */
import { homedir } from 'node:os';
import { join } from 'node:path';
import type { Application } from '@velmora/shell/desktop-shell';
import { checkoutLauncher } from './checkout-launcher.ts';
import type { Launcher } from './launcher.ts';
import { LauncherLink, loginShellPath } from './launcher-link.ts';
import { LauncherPath } from './launcher-path.ts';
import { windowsUserPath } from './windows-user-path.ts';

/**
 * Windows finds commands by a folder in the user's Path, every other system by a link under the
 * home folder. Either way the record is the same file in the state folder.
 */
export function launcherOf(
  { installed, resourcesFolder }: Pick<Application, 'installed' | 'resourcesFolder'>,
  stateFolder: string,
): Launcher {
  const record = join(stateFolder, 'velc-launcher.json');
  if (process.platform === 'win32') {
    return new LauncherPath({ launcher: undefined, installed, record, userPath: windowsUserPath });
  }
  // Only macOS names a profile, so elsewhere installing and removing leave the shell's start files
  // alone.
  return new LauncherLink({
    home: homedir(),
    launcher: installed ? undefined : checkoutLauncher(resourcesFolder),
    record,
    shellPath: loginShellPath,
    profile: process.platform === 'darwin' ? join(homedir(), '.zprofile') : undefined,
  });
}
