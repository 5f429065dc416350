/**
 * The state folder: where the application keeps its settings, workspaces and endpoint on this computer. The
 * application and the tool follow the same rules, so both find the same folder.
 */
import { readdirSync } from 'node:fs';
import { homedir } from 'node:os';
import { join, posix, resolve, win32 } from 'node:path';

/** Names the state folder. Empty or blank counts as unset. */
export const PRIVATE_STATE_ENV = 'VELMORA_STATE_DIR';
export const APP_SETTINGS_FILE = 'settings.json';
/** The presentations' workspaces inside the state folder. */
const WORKSPACE_SEGMENT = 'tvq';

export type Environment = Record<string, string | undefined>;

export function defaultStateDirectory(environment: Environment, home: string, platform: NodeJS.Platform): string {
  const { join } = platform === 'win32' ? win32 : posix;
  if (platform === 'darwin') return join(home, 'Library', 'Application Support', 'VelMora');
  if (platform === 'win32') return join(filled(environment.LOCALAPPDATA) ?? join(home, 'AppData', 'Local'), 'VelMora');
  return join(filled(environment.XDG_STATE_HOME) ?? join(home, '.local', 'state'), 'velmora');
}

/** Lets this process use the author's own folder, unless it was given another. */
export function claimDefaultStateDirectory(environment: Environment = process.env): void {
  if (filled(environment[PRIVATE_STATE_ENV])) return;
  environment[PRIVATE_STATE_ENV] = defaultStateDirectory(environment, homedir(), process.platform);
}

export function resolveStateDirectory(environment: Environment = process.env): string {
  const folder = filled(environment[PRIVATE_STATE_ENV]);
  if (folder) return resolve(folder);
  throw new Error(
    "This process names no state folder, and only VelMora itself uses the author's own: " +
      'set VELMORA_STATE_DIR to a folder of its own, or import scripts/use-scratch-state first.',
  );
}

export function runsOnDefaultStateDirectory(
  environment: Environment = process.env,
  home = homedir(),
  platform = process.platform,
): boolean {
  return environment[PRIVATE_STATE_ENV] === defaultStateDirectory(environment, home, platform);
}

/** The folder's entry of this name in whatever case it is written, or the name itself where there is none. */
export function stateFolder(folder: string, name: string): string {
  const wanted = name.toLowerCase();
  return join(folder, entriesOf(folder).find((entry) => entry.toLowerCase() === wanted) ?? name);
}

export function presentationWorkspacesFolder(folder: string): string {
  return join(folder, WORKSPACE_SEGMENT);
}

function entriesOf(folder: string): string[] {
  try {
    return readdirSync(folder);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return [];
    throw error;
  }
}

function filled(value: string | undefined): string | undefined {
  return value?.trim() ? value : undefined;
}
