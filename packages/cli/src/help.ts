/** What the tool says of itself. */
import { COMMANDS, type CommandName } from './command-table.ts';
import { FLAGS, type FlagKey } from './flags.ts';
import { CLI_VERSION } from './version.ts';

export function usageLine(command: CommandName): string {
  const { flags, usage } = COMMANDS[command];
  return ['Usage: velc', command, ...flags.map((key) => `[${FLAGS[key].flag}]`), '[--json]', usage].join(' ');
}

export function generalHelp(): string[] {
  const names = Object.keys(COMMANDS) as CommandName[];
  const width = Math.max(...names.map((name) => name.length));
  return [
    `velc ${CLI_VERSION}`,
    '',
    'Usage: velc COMMAND [FLAGS] OPERANDS',
    '',
    'Commands:',
    ...names.map((name) => `  ${name.padEnd(width)}  ${COMMANDS[name].summary}`),
    '',
    'Flags:',
    ...(Object.keys(FLAGS) as FlagKey[]).map(flagLine),
    '  --version  Print the version.',
    '  --help     Print this help, or that of a command.',
  ];
}

export function commandHelp(name: CommandName): string[] {
  const { summary, detail, flags } = COMMANDS[name];
  return [
    usageLine(name),
    '',
    `${summary}.`,
    ...(detail?.split('\n') ?? []),
    'It runs without the app.',
    ...(flags.length > 0 ? ['', 'Flags:', ...flags.map(flagLine)] : []),
    '',
    'It also takes --json. velc --help describes it.',
  ];
}

function flagLine(key: FlagKey): string {
  return `  ${FLAGS[key].flag.padEnd(9)}  ${FLAGS[key].help}`;
}
