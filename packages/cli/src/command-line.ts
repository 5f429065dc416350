/** Reads the words of one command: its flags, the command and what it is given. */

export interface Flags {
  readonly json: boolean;
}

export type ParsedCommandLine =
  | { readonly kind: 'problem'; readonly message: string }
  | { readonly kind: 'version'; readonly flags: Flags }
  | { readonly kind: 'help' };

export function parseCommandLine(words: readonly string[]): ParsedCommandLine {
  const unknown = words.find((word) => /^-./.test(word) && !FLAGS.has(word));
  if (unknown !== undefined) {
    return problem(`Unknown flag “${unknown}”. velc --help lists the commands and their flags.`);
  }
  if (words.includes('--version')) return { kind: 'version', flags: { json: words.includes('--json') } };
  const [command] = words.filter((word) => !FLAGS.has(word) && word !== 'help');
  if (command === undefined) return { kind: 'help' };
  return problem(`Unknown command “${command}”. velc --help lists the commands.`);
}

const FLAGS = new Set(['--json', '--help', '-h', '--version']);

function problem(message: string): ParsedCommandLine {
  return { kind: 'problem', message };
}
