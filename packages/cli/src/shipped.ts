/** Runs one command of `velc` in this process and gives its exit status. */
import { claimDefaultStateDirectory } from '@velmora/storage/files/state-folder';
import type { CommandIo } from './context.ts';
import { dispatchToolCommand } from './dispatch.ts';
import { printableLine } from './printable.ts';

export interface ShippedCommandOptions extends Pick<CommandIo, 'bundledRoot' | 'systemFolderOf'> {
  /** Ends the process quietly: the reader of the output is gone. */
  readonly exit: () => void;
}

export async function runShippedCommand(words: readonly string[], options: ShippedCommandOptions): Promise<number> {
  claimDefaultStateDirectory();
  const streams = [process.stdout, process.stderr] as const;
  for (const stream of streams) {
    stream.on('error', (error: NodeJS.ErrnoException) => {
      if (error.code !== 'EPIPE') throw error;
      options.exit();
    });
  }
  const status = await dispatchToolCommand(words, {
    out: (line) => process.stdout.write(`${printableLine(line)}\n`),
    err: (line) => process.stderr.write(`${printableLine(line)}\n`),
    cwd: process.cwd(),
    input: process.stdin,
    bundledRoot: options.bundledRoot,
    systemFolderOf: options.systemFolderOf,
  });
  await Promise.all(streams.map(flushed));
  return status;
}

/** Settles when everything written has left the process, which may end right after. */
function flushed(stream: NodeJS.WriteStream): Promise<void> {
  return new Promise((settle) => stream.write('', () => settle()));
}
