/** What `velc` can do. A command that needs the running application comes with what talks to it. */
import { check } from './check.ts';
import type { CommandContext } from './context.ts';
import { createPresentation } from './create-without-app.ts';
import type { FlagKey } from './flags.ts';
import { format } from './format.ts';

export interface Command {
  /** One sentence without its full stop. */
  readonly summary: string;
  readonly detail?: string;
  /** Its own flags. `--json` goes with every command. */
  readonly flags: readonly FlagKey[];
  /** The operands that it can't do without, by name. */
  readonly needs: readonly string[];
  /** How its operands are written in its usage line. */
  readonly usage: string;
  /** The most operands that it takes. */
  readonly takes: number;
  readonly act: (context: CommandContext) => Promise<number>;
}

const COMMAND_TABLE = {
  format: {
    summary: 'Write the two files of a presentation in their standard form',
    detail: 'Words keep the spelling that their author gave them, wherever it reads the same.',
    flags: ['check'],
    needs: ['FOLDER'],
    usage: 'FOLDER',
    takes: 1,
    act: format,
  },
  check: {
    summary: 'Tell what is wrong with a presentation',
    detail: 'It reads only, and ends with status 1 when there are errors.',
    flags: [],
    needs: ['FOLDER'],
    usage: 'FOLDER',
    takes: 1,
    act: check,
  },
  presentations_create: {
    summary: 'Make a new presentation from a theme',
    detail: `REQUEST is a JSON object, the path of a file that holds one, or - for standard input. Its fields:
  presentation  the absolute path of the new folder, required
  theme         the key of a theme that VelMora ships, such as "basic"
  from          the absolute path of another presentation, whose theme the new one takes`,
    flags: [],
    needs: ['REQUEST'],
    usage: 'REQUEST',
    takes: 1,
    act: createPresentation,
  },
} satisfies Record<string, Command>;

export type CommandName = keyof typeof COMMAND_TABLE;

export const COMMANDS: Readonly<Record<CommandName, Command>> = COMMAND_TABLE;

export function commandNamed(word: string): CommandName | undefined {
  return Object.hasOwn(COMMANDS, word) ? (word as CommandName) : undefined;
}
