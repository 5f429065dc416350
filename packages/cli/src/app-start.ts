/** Starts the application for a request. It goes on when the tool has ended, and shows no window by itself. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { basename, posix, win32 } from 'node:path';
import type { Environment } from '@velmora/storage/files/state-folder';

/** Says to the application that the tool started it: nobody waits for a window. */
export const VELC_START = '--velc-start';

/** Names the application to the script that starts it on Windows. */
const APP_PATH_ENV = 'VELMORA_APP_PATH';

export interface StartCommand {
  readonly program: string;
  readonly arguments: readonly string[];
  readonly folder: string;
  readonly environment: Environment;
}

/** @param executable the application, or on Linux the launcher that starts it */
export function appStartCommand(
  platform: NodeJS.Platform,
  executable: string,
  environment: Environment,
  stateFolder: string,
): StartCommand {
  const ownState = `--user-data-dir=${stateFolder}`;
  if (platform === 'darwin') {
    const bundle = posix.resolve(executable, '../../..');
    const words = ['-n', '-g', '-a', bundle, '--args', VELC_START, ownState];
    return { program: '/usr/bin/open', arguments: words, folder: '/', environment };
  }
  if (platform !== 'win32') return { program: executable, arguments: [VELC_START, ownState], folder: '/', environment };
  const system = environment.SystemRoot ?? 'C:\\Windows';
  const others = Object.entries(environment).filter(([name]) => name.toLowerCase() !== 'psmodulepath');
  return {
    program: win32.join(system, 'System32', 'WindowsPowerShell', 'v1.0', 'powershell.exe'),
    arguments: ['-NoProfile', '-NonInteractive', '-Command', WINDOWS_SCRIPT],
    folder: win32.dirname(executable),
    environment: { ...Object.fromEntries(others), [APP_PATH_ENV]: executable, VELMORA_STATE_DIR: stateFolder },
  };
}

/** A process that the shell starts belongs to no console, so it outlives the one in which the tool runs. */
const WINDOWS_SCRIPT = [
  `$app = $env:${APP_PATH_ENV}`,
  `Remove-Item Env:${APP_PATH_ENV}`,
  `$start = New-Object System.Diagnostics.ProcessStartInfo($app, '${VELC_START}')`,
  '$start.UseShellExecute = $true',
  '$start.WorkingDirectory = Split-Path -Parent $app',
  '[void][System.Diagnostics.Process]::Start($start)',
].join('; ');

/** Settles when the command has ended, and with it the start of the application has begun. */
export async function runStartCommand({ program, arguments: words, folder, environment }: StartCommand): Promise<void> {
  const options = { cwd: folder, env: environment as NodeJS.ProcessEnv, windowsHide: true };
  const child = spawn(program, words, { ...options, stdio: ['ignore', 'ignore', 'pipe'] });
  const told: Buffer[] = [];
  child.stderr.on('data', (chunk: Buffer) => told.push(chunk));
  const [status] = (await once(child, 'close')) as [number | null];
  if (status === 0) return;
  throw new Error(Buffer.concat(told).toString('utf8').trim() || `${basename(program)} ended with ${status}`);
}
