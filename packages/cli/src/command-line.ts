/** Reads the words of one command: its flags, the command and what it is given. */
import { listWords } from '@velmora/core/base/locales/list-words';
import { COMMANDS, commandNamed, type CommandName } from './command-table.ts';
import { FLAGS, type FlagKey, type Flags } from './flags.ts';

export type ParsedCommandLine =
  | { readonly kind: 'problem'; readonly message: string; readonly command?: CommandName; readonly flags: Flags }
  | { readonly kind: 'version'; readonly flags: Flags }
  | { readonly kind: 'help'; readonly command?: CommandName }
  | {
      readonly kind: 'command';
      readonly command: CommandName;
      readonly operands: readonly string[];
      readonly flags: Flags;
    };

const NO_FLAGS: Flags = { json: false, check: false };

export function parseCommandLine(given: readonly string[]): ParsedCommandLine {
  const { words, flags, help, version, unknown } = parseFlags(given);
  const problem = (message: string, command?: CommandName): ParsedCommandLine => ({
    kind: 'problem',
    message,
    flags,
    ...(command && { command }),
  });
  if (unknown !== undefined) {
    return problem(`Unknown flag “${unknown}”. velc --help lists the commands and their flags.`);
  }
  if (version) return { kind: 'version', flags };

  const wantsHelp = help || words[0] === 'help';
  const [word, ...operands] = words[0] === 'help' ? words.slice(1) : words;
  if (word === undefined) return { kind: 'help' };
  const command = commandNamed(word);
  if (!command) return problem(`Unknown command “${word}”. velc --help lists the commands.`);
  if (wantsHelp) return { kind: 'help', command };

  const { flags: own, needs, takes } = COMMANDS[command];
  const misplaced = flagKeys().find((key) => flags[key] && key !== 'json' && !own.includes(key));
  if (misplaced) return problem(misplacedFlag(misplaced, command), command);
  if (operands.length < needs.length) {
    return problem(`velc ${command} needs ${needs.slice(operands.length).join(' ')}`, command);
  }
  if (operands.length > takes) {
    const surplus = operands.slice(takes).join(' ');
    return problem(`Unexpected “${surplus}”: velc ${command} takes at most ${takes}`, command);
  }
  return { kind: 'command', command, operands, flags };
}

function parseFlags(given: readonly string[]) {
  const words: string[] = [];
  const marks = new Set<string>();
  let unknown: string | undefined;
  for (const word of given) {
    if (!/^-./.test(word)) words.push(word);
    else if (OTHER_FLAGS.has(word) || flagKeys().some((key) => FLAGS[key].flag === word)) marks.add(word);
    else unknown ??= word;
  }
  const set = flagKeys().filter((key) => marks.has(FLAGS[key].flag));
  return {
    words,
    flags: { ...NO_FLAGS, ...Object.fromEntries(set.map((key) => [key, true])) } as Flags,
    help: marks.has('--help') || marks.has('-h'),
    version: marks.has('--version'),
    unknown,
  };
}

const OTHER_FLAGS = new Set(['--help', '-h', '--version']);

function flagKeys(): readonly FlagKey[] {
  return Object.keys(FLAGS) as FlagKey[];
}

function misplacedFlag(key: FlagKey, command: CommandName): string {
  const takers = (Object.keys(COMMANDS) as CommandName[]).filter((each) => COMMANDS[each].flags.includes(key));
  const commands = takers.map((each) => `velc ${each}`);
  const hint = takers.length > 0 && takers.length <= 3 ? `; it applies to ${listWords(commands, 'en')}` : '';
  return `${FLAGS[key].flag} doesn’t apply to velc ${command}${hint}`;
}
