/**
 * A process that runs one command of the tool and ends. It draws nothing, starts no browser and takes no lock, so the
 * application may run beside it.
 */
import { writeSync } from 'node:fs';
import { join } from 'node:path';
import { runShippedCommand } from '@velmora/cli/shipped';
import { systemFolderOf } from '@velmora/shell/linux/system-folders';
import { checkoutLauncher } from '../launcher-install/checkout-launcher.ts';
import { resourcesFolder } from './resources.ts';

export type Command = { readonly args: readonly string[] } | { readonly refused: true };

const STATUS = { refused: 2, crashed: 1, interrupted: 130 };

export async function runCommand(command: Command, json: boolean): Promise<void> {
  const fail = (message: string, status: number): never => {
    report(message, json);
    process.exit(status);
  };
  if ('refused' in command) return fail('the app runs a command only as the velc launcher starts it', STATUS.refused);

  const crash = (error: unknown) => fail(error instanceof Error ? error.message : String(error), STATUS.crashed);
  process.on('uncaughtException', crash);
  process.on('unhandledRejection', crash);
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => process.exit(STATUS.interrupted));
  const status = await runShippedCommand(command.args, {
    bundledRoot: join(resourcesFolder(), 'bundled'),
    systemFolderOf,
    executable: process.platform === 'linux' ? checkoutLauncher(resourcesFolder()) : process.execPath,
    exit: () => process.exit(0),
  });
  process.exit(status);
}

/** Written at once, since the process ends right after. The reader may be gone already. */
function report(message: string, json: boolean): void {
  const text = `velc: ${message}`;
  const line = json ? JSON.stringify({ error: { code: 'internal', message: text } }) : text;
  try {
    writeSync(json ? 1 : 2, `${line}\n`);
  } catch {
    // nobody is left to be told
  }
}
