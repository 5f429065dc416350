/**
 * What `velc` can do: what it does by itself, and the methods of the application. Each command is loaded when it runs, so
 * that help and refusals come at once.
 */
import { toolNameOf } from '@velmora/core/automation/agent-method';
import { METHOD_NAMES, METHODS, type MethodName } from '@velmora/core/automation/method-table';
import type { CommandContext } from './context.ts';
import type { FlagKey } from './flags.ts';

export interface Command {
  /** One sentence without its full stop. */
  readonly summary: string;
  readonly detail?: string;
  /** The method that answers it, for a command that asks the application. */
  readonly method?: MethodName;
  /** It asks the application all the same, and starts it when it has to. */
  readonly asksApp?: true;
  /** Its own flags. */
  readonly flags: readonly FlagKey[];
  /** Flags that it shares with many others. */
  readonly sharedFlags: readonly FlagKey[];
  /** The operands that it can't do without, by name. */
  readonly needs: readonly string[];
  /** How its operands are written in its usage line. */
  readonly usage: string;
  /** The most operands that it takes. */
  readonly takes: number;
  readonly act: (context: CommandContext) => Promise<number>;
}

const ON_A_FOLDER = { sharedFlags: ['json'], needs: ['FOLDER'], usage: 'FOLDER', takes: 1 } as const;

export const COMMANDS: ReadonlyMap<string, Command> = new Map<string, Command>([
  [
    'format',
    {
      ...ON_A_FOLDER,
      summary: 'Write the two files of a presentation in their standard form',
      detail: 'Words keep the spelling that their author gave them, wherever it reads the same.',
      flags: ['check'],
      act: async (context) => (await import('./format.ts')).format(context),
    },
  ],
  [
    'check',
    {
      ...ON_A_FOLDER,
      summary: 'Tell what is wrong with a presentation',
      detail: 'It reads only, and ends with status 1 when there are errors, or when exports would lack something.',
      flags: [],
      act: async (context) => (await import('./check.ts')).check(context),
    },
  ],
  [
    'schema',
    {
      summary: 'Print the JSON Schema of a kind of file',
      detail:
        'The types are presentation (presentation.velc), master and layout (the files of a theme), theme (the list in its package), ' +
        'saved-version and image-styles.',
      flags: [],
      sharedFlags: ['json'],
      needs: ['TYPE'],
      usage: 'TYPE',
      takes: 1,
      act: async (context) => (await import('./schema.ts')).schema(context),
    },
  ],
  [
    'mcp',
    {
      summary: 'Serve coding agents over the Model Context Protocol',
      detail: 'It speaks over standard input and output. Enter "velc mcp" as a server in the settings of the agent.',
      asksApp: true,
      flags: [],
      sharedFlags: ['endpoint'],
      needs: [],
      usage: '',
      takes: 0,
      act: async (context) => (await import('./mcp.ts')).serveMcp(context),
    },
  ],
  ...METHOD_NAMES.map((method) => [toolNameOf(method), toolCommand(method)] as const),
]);

function toolCommand(method: MethodName): Command {
  const { title, description, pictureField } = METHODS[method];
  return {
    summary: title,
    detail: description,
    method,
    flags: pictureField === undefined ? [] : ['output'],
    sharedFlags: ['json', 'endpoint'],
    needs: [],
    usage: '[REQUEST]',
    takes: 1,
    act: async (context) => (await import('./tool-command.ts')).runToolCommand(context, method),
  };
}
