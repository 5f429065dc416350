/** Runs one command of `velc` in this process and gives its exit status. */
import { claimDefaultStateDirectory } from '@velmora/storage/files/state-folder';
import { parseCommandLine } from './command-line.ts';
import { CLI_VERSION } from './version.ts';

export interface ShippedCommandOptions {
  /** The fonts and themes that ship with the application. */
  readonly bundledRoot: string;
  readonly systemFolderOf: (kind: 'home' | 'desktop' | 'documents' | 'downloads') => string;
  /** Ends the process quietly: the reader of the output is gone. */
  readonly exit: () => void;
}

const HELP = `velc ${CLI_VERSION}

Usage: velc [--version] [--help] [--json]
`;

export async function runShippedCommand(words: readonly string[], options: ShippedCommandOptions): Promise<number> {
  claimDefaultStateDirectory();
  for (const stream of [process.stdout, process.stderr]) {
    stream.on('error', (error: NodeJS.ErrnoException) => {
      if (error.code !== 'EPIPE') throw error;
      options.exit();
    });
  }
  const command = parseCommandLine(words);
  switch (command.kind) {
    case 'version':
      await write(
        process.stdout,
        command.flags.json ? `${JSON.stringify({ version: CLI_VERSION })}\n` : `${CLI_VERSION}\n`,
      );
      return 0;
    case 'help':
      await write(process.stdout, HELP);
      return 0;
    case 'problem':
      if (words.includes('--json')) {
        const error = { code: 'usage', message: command.message };
        await write(process.stdout, `${JSON.stringify({ error })}\n`);
      } else {
        await write(process.stderr, `${command.message}\n`);
      }
      return 2;
  }
}

/** Settles when the text has left the process, which may end right after. */
function write(stream: NodeJS.WriteStream, text: string): Promise<void> {
  return new Promise((settle) => stream.write(text, () => settle()));
}
