/** What the tool says of itself. */
import { METHODS } from '@velmora/core/automation/method-table';
import { toolRequestSchema } from '@velmora/core/automation/tool-requests';
import { listWords } from '@velmora/core/base/locales/list-words';
import { type Command, COMMANDS } from './command-table.ts';
import { fieldLines, schemaFields } from './field-lines.ts';
import { FLAG_KEYS, FLAGS, type Flag, type FlagKey } from './flags.ts';
import { CLI_VERSION } from './version.ts';

/**
 * The name must be one of COMMANDS. The command's own flags come before the shared ones, each in
 * brackets, as in [--output FILE], and its operands come last.
 */
export function usageLine(name: string): string {
  const { flags, sharedFlags, usage } = COMMANDS.get(name)!;
  return ['Usage: velc', name, ...[...flags, ...sharedFlags].map((key) => `[${flagWords(key)}]`), usage].join(' ');
}

export function generalHelp(): string[] {
  const commands = [...COMMANDS];
  // The longest name sets the column, so that all summaries start below each other in the three
  // lists of commands.
  const width = Math.max(...commands.map(([name]) => name.length));
  const linesOf = (isWanted: (command: Command) => boolean) =>
    commands
      .filter(([, command]) => isWanted(command))
      .map(([name, { summary }]) => `  ${name.padEnd(width)}  ${summary}`);
  // A flag that no command takes is left out of the list, even though FLAGS has it.
  const isTaken = (key: FlagKey) => commands.some(([, each]) => [...each.flags, ...each.sharedFlags].includes(key));
  return [
    `velc ${CLI_VERSION}`,
    '',
    'Usage: velc COMMAND [FLAGS] OPERANDS',
    '',
    'Makes and changes presentations of VelMora. How slides are written, and with which commands, is told by:',
    `  velc reference '{"heading": "Write slides"}'`,
    '',
    'Commands that work without VelMora:',
    ...linesOf(({ method, asksApp }) => method === undefined && !asksApp),
    '',
    'Commands that VelMora answers. Their REQUEST is a JSON object, a file that holds one, or - for standard input:',
    ...linesOf(({ method }) => method !== undefined),
    '',
    'For coding agents:',
    ...linesOf(({ asksApp }) => asksApp === true),
    '',
    'Flags:',
    ...FLAG_KEYS.filter(isTaken).map(flagLine),
    `  ${'--version'.padEnd(FLAG_WIDTH)}  Print the version.`,
    `  ${'--help'.padEnd(FLAG_WIDTH)}  Print this help, or that of a command.`,
    '',
    'Exit statuses: 0 done, 1 refused or failed, 2 a command line or a request that makes no sense, 130 interrupted.',
  ];
}

/** @param startsApp whether the tool can start the application */
export function commandHelp(name: string, startsApp: boolean): string[] {
  // A command with a method gets no summary here and is described by its request instead; one
  // without a method gets the sentence in alone.
  const { summary, detail, method, asksApp, flags, sharedFlags } = COMMANDS.get(name)!;
  const alone = asksApp
    ? startsApp
      ? ['velc starts the app when it isn’t running.']
      : []
    : ['It runs without the app.'];
  // Shared flags are only named, since the general help describes them. The closing sentence is
  // worded for one or for several.
  const others = sharedFlags.map((key) => FLAGS[key].flag);
  return [
    usageLine(name),
    '',
    ...(method === undefined ? [`${summary}.`] : []),
    ...(detail === undefined ? [] : [detail]),
    ...(method === undefined ? alone : requestHelp(method, startsApp)),
    ...(flags.length > 0 ? ['', 'Flags:', ...flags.map(flagLine)] : []),
    '',
    `It also takes ${listWords(others, 'en')}. velc --help describes ${others.length > 1 ? 'them' : 'it'}.`,
  ];
}

/**
 * Without fields the heading goes too. A method's own appNote takes the place of the sentence
 * about needing the app.
 */
function requestHelp(method: NonNullable<Command['method']>, startsApp: boolean): string[] {
  const fields = fieldLines(schemaFields(toolRequestSchema(method)), 2);
  const needsApp = startsApp
    ? 'It needs the app. velc starts the app when it isn’t running.'
    : 'It needs the app running.';
  return [...(fields.length > 0 ? ['', 'Fields:', ...fields] : []), '', METHODS[method].appNote ?? needsApp];
}

/**
 * The type Flag widens the entry, because a mere switch in FLAGS has no value to read. So json
 * gives --json, and endpoint gives --endpoint ADDRESS.
 */
function flagWords(key: FlagKey): string {
  const { flag, value }: Flag = FLAGS[key];
  return value === undefined ? flag : `${flag} ${value}`;
}

/**
 * Measured with the value included: --endpoint ADDRESS is the longest with 18 characters.
 * generalHelp stands above but reads it only when called, after the module has loaded.
 */
const FLAG_WIDTH = Math.max(...FLAG_KEYS.map((key) => flagWords(key).length));

/**
 * Two spaces, the padded flag and two more put the help text after 22 characters, in line with
 * --version and --help.
 */
function flagLine(key: FlagKey): string {
  return `  ${flagWords(key).padEnd(FLAG_WIDTH)}  ${FLAGS[key].help}`;
}
