/** The command-line tool as the author's own shell finds it. */
import { invoke } from './contract.ts';

export interface LauncherStatus {
  /** Whether this build has the tool. */
  readonly available: boolean;
  /** Why it has none. */
  readonly unavailableReason?: string;
  readonly installed: boolean;
  /** How the shell finds it: by a link in a folder of its path, or by the tool's own folder in the path. */
  readonly via: 'link' | 'path';
  readonly linkPath: string;
  /** Something else stands where the link would be. */
  readonly conflict: boolean;
  readonly onPath: boolean;
}

export const launcherContract = {
  launcherStatus: invoke<() => LauncherStatus>('launcher-status'),
  installLauncher: invoke<() => LauncherStatus>('install-launcher'),
  removeLauncher: invoke<() => LauncherStatus>('remove-launcher'),
};
