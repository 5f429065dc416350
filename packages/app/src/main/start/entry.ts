/**
 * Decides from the command line alone what this process is: the application, or one command of the tool `velc`.
 *
 * The browsers that the application starts take a fixed list of switches, so none given here can reach them.
 */
import type { Command } from './command-process.ts';

/** The launcher's mark. It counts only as the first argument and with `--` behind it. */
const COMMAND = '--velc-command';

/** @param words the program's arguments, the executable first; null means: start the application */
export function commandArguments(words: readonly string[]): Command | null {
  const place = words.indexOf(COMMAND);
  if (place < 0) return null;
  return place === 1 && words[2] === '--' ? { args: words.slice(3) } : { refused: true };
}

export async function start(): Promise<void> {
  // Node.js puts the script between the executable and the program's own arguments.
  const words = [process.execPath, ...process.argv.slice(2)];
  const command = commandArguments(words);
  if (command) {
    const { runCommand } = await import('./command-process.ts');
    await runCommand(command, words.includes('--json'));
  } else {
    const { startHost } = await import('./host.ts');
    await startHost(words.slice(1));
  }
}
