/** The command-line tool as a command of the author's own shell. */
import type { LauncherStatus } from '../../shared/contracts/launcher.ts';

/** Each answers how things stand afterwards. */
export interface Launcher {
  status(): Promise<LauncherStatus>;
  install(): Promise<LauncherStatus>;
  remove(): Promise<LauncherStatus>;
}

/** What the record of an installed command is called in its file. */
export const LAUNCHER_RECORD = 'velc-launcher';
