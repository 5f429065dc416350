/** Runs one command of `velc` in this process and gives its exit status. */
import { claimDefaultStateDirectory, resolveStateDirectory } from '@velmora/storage/files/state-folder';
import { appStartCommand, runStartCommand } from './app-start.ts';
import type { CommandIo } from './context.ts';
import { dispatchToolCommand } from './dispatch.ts';
import { printableLine } from './printable.ts';

/** How long the tool waits for an answer of the application, in milliseconds. */
const PATIENCE_ENV = 'VELC_TIMEOUT_MS';

export interface ShippedCommandOptions extends Pick<CommandIo, 'bundledRoot' | 'systemFolderOf'> {
  /** What starts the application; absent when it can't be started from here. */
  readonly executable: string | undefined;
  /** Ends the process quietly: the reader of the output is gone. */
  readonly exit: () => void;
}

export async function runShippedCommand(
  words: readonly string[],
  { executable, exit, ...places }: ShippedCommandOptions,
): Promise<number> {
  claimDefaultStateDirectory();
  const stateDirectory = resolveStateDirectory();
  const streams = [process.stdout, process.stderr] as const;
  for (const stream of streams) {
    stream.on('error', (error: NodeJS.ErrnoException) => {
      if (error.code !== 'EPIPE') throw error;
      exit();
    });
  }
  const startApp = async () =>
    runStartCommand(appStartCommand(process.platform, executable!, process.env, stateDirectory));
  const patience = Number(process.env[PATIENCE_ENV]);
  const status = await dispatchToolCommand(words, {
    ...places,
    out: (line) => process.stdout.write(`${printableLine(line)}\n`),
    err: (line) => process.stderr.write(`${printableLine(line)}\n`),
    cwd: process.cwd(),
    input: process.stdin,
    stateDirectory,
    ...(patience > 0 && { patience }),
    ...(executable !== undefined && { startApp }),
  });
  await Promise.all(streams.map(flushed));
  return status;
}

/** Settles when everything written has left the process, which may end right after. */
function flushed(stream: NodeJS.WriteStream): Promise<void> {
  return new Promise((settle) => stream.write('', () => settle()));
}
