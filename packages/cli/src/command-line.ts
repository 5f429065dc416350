/** Reads the words of one command: its flags, the command and what it is given. */
import { listWords } from '@velmora/core/base/locales/list-words';
import { COMMANDS } from './command-table.ts';
import { FLAG_KEYS, FLAGS, type Flag, type FlagKey, type Flags } from './flags.ts';

/**
 * Turns the words of a command line into one of four outcomes that the caller tells apart by kind.
 * A first pass splits flags from plain words, and the command table then decides whether the
 * command exists and takes those flags and that many operands. Nothing is thrown for bad input:
 * the first problem found comes back as a message, with the flags read so far, so that it can be
 * told in the form that was asked for.
 */
export type ParsedCommandLine =
  | { readonly kind: 'problem'; readonly message: string; readonly command?: string; readonly flags: Flags }
  | { readonly kind: 'version'; readonly flags: Flags }
  | { readonly kind: 'help'; readonly command?: string }
  | {
      readonly kind: 'command';
      readonly command: string;
      readonly operands: readonly string[];
      readonly flags: Flags;
    };

export function parseCommandLine(given: readonly string[]): ParsedCommandLine {
  const { words, flags, help, version, error } = parseFlags(given);
  const problem = (message: string, command?: string): ParsedCommandLine => ({
    kind: 'problem',
    message,
    flags,
    ...(command !== undefined && { command }),
  });
  // A flag error wins over --version and --help, and --version wins over help.
  if (error !== undefined) return problem(`${error}. velc --help lists the commands and their flags.`);
  if (version) return { kind: 'version', flags };

  const wantsHelp = help || words[0] === 'help';
  // In "velc help format" the name is "format"; in "velc format --help" it is the first word. Help
  // returns before operands are counted, so neither needs a FOLDER.
  const [name, ...operands] = words[0] === 'help' ? words.slice(1) : words;
  if (name === undefined) return { kind: 'help' };
  const command = COMMANDS.get(name);
  if (!command) return problem(`Unknown command “${name}”. velc --help lists the commands.`);
  if (wantsHelp) return { kind: 'help', command: name };

  const { needs, takes } = command;
  const misplaced = FLAG_KEYS.find((key) => flags[key] !== undefined && !takesFlag(name, key));
  if (misplaced) return problem(misplacedFlag(misplaced, name), name);
  // Names just the operands still lacking: "velc check" without words says that it needs FOLDER.
  if (operands.length < needs.length) {
    return problem(`velc ${name} needs ${needs.slice(operands.length).join(' ')}`, name);
  }
  if (operands.length > takes) {
    const surplus = operands.slice(takes).join(' ');
    const most = takes === 0 ? 'no operands' : `at most ${takes}`;
    return problem(`Unexpected “${surplus}”: velc ${name} takes ${most}`, name);
  }
  return { kind: 'command', command: name, operands, flags };
}

interface ParsedFlags {
  readonly words: readonly string[];
  readonly flags: Flags;
  readonly help: boolean;
  readonly version: boolean;
  readonly error?: string;
}

function parseFlags(given: readonly string[]): ParsedFlags {
  const words: string[] = [];
  const flags: Partial<Record<FlagKey, string | true>> = {};
  const asked = { help: false, version: false };
  let error: string | undefined;
  for (let place = 0; place < given.length; place += 1) {
    const word = given[place]!;
    const key = FLAG_KEYS.find((each) => FLAGS[each].flag === word);
    if (key) {
      const { value }: Flag = FLAGS[key];
      // Moves the loop past the value, which is taken even when it looks like a flag. At the end
      // of the line there is none, and that is an error.
      const follows = value === undefined ? true : given[(place += 1)];
      // The first error is kept, while a repeated flag keeps its last value.
      if (follows === undefined) error ??= `${word} needs a value`;
      else flags[key] = follows;
    } else if (word === '--help' || word === '-h') asked.help = true;
    else if (word === '--version') asked.version = true;
    else if (/^-./.test(word)) error ??= `Unknown flag “${word}”`;
    else words.push(word);
  }
  return { words, flags: flags as Flags, ...asked, ...(error !== undefined && { error }) };
}

function takesFlag(name: string, key: FlagKey): boolean {
  const command = COMMANDS.get(name);
  return command !== undefined && (command.flags.includes(key) || command.sharedFlags.includes(key));
}

function misplacedFlag(key: FlagKey, name: string): string {
  const takers = [...COMMANDS.keys()].filter((each) => takesFlag(each, key)).map((each) => `velc ${each}`);
  // The hint is left out when no command takes the flag or more than three do.
  const hint = takers.length > 0 && takers.length <= 3 ? `; it applies to ${listWords(takers, 'en')}` : '';
  return `${FLAGS[key].flag} doesn’t apply to velc ${name}${hint}`;
}
