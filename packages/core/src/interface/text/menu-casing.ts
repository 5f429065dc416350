/**
 * Capitals of menus and titles. macOS writes menu items in title case ("Find and Replace…"), other systems in
 * sentence case ("Find and replace…"). Texts are written once, the macOS way, and cased when a catalogue is built.
 *
 * Casing happens only where a text is made, never in the menu that shows it: a name that the author typed
 * keeps its capitals.
 */

export interface CasingRules {
  /** Words that keep their capitals inside a sentence. */
  readonly names: readonly string[];
  /** Words that stay in lower case inside a title. */
  readonly minorWords: ReadonlySet<string>;
}

/** Names of products, and of panes that English calls by name. Other languages that lower first letters have their own. */
export const PROTECTED_NAMES: readonly string[] = [
  'Finder',
  'File Explorer',
  'Agent',
  'Media',
  'Markdown',
  'Mermaid',
  'Meshy',
  'Vimeo',
  'Obsidian',
  'Lucide',
];

export interface MenuCasing {
  /** As a function it cases a text; as a template tag it cases the words around the values. */
  readonly menuCase: MenuCase;
  readonly titleCase: (text: string) => string;
  readonly windowsCase: <Table extends CommandTable>(commands: Table) => Table;
}

export interface MenuCase {
  (text: string, keepAsWritten?: boolean): string;
  (text: TemplateStringsArray, ...values: readonly (string | number)[]): string;
}

type CommandTable = Readonly<Record<string, { readonly label: string; readonly menu?: string }>>;

export function menuCasing({ names, minorWords }: CasingRules, mac: boolean): MenuCasing {
  const anyName = names.toSorted((a, b) => b.length - a.length).join('|');
  const words = new RegExp(`“[^”]*”|(?:${anyName})(?![\\p{L}\\p{N}])|[\\p{L}\\p{N}’']+`, 'gu');
  const keepsCase = new RegExp(`^(?:“.*|${anyName}|.|.*\\p{N}.*|.+\\p{Lu}.*)$`, 'su');

  /** The first word of a text keeps its case; `follows` says that something stands before this piece. */
  const sentenceCase = (piece: string, follows: boolean): string => {
    let first = !follows;
    return piece.replace(words, (word) => {
      const cased = first || keepsCase.test(word) ? word : lowerFirst(word);
      first = false;
      return cased;
    });
  };

  const menuCase = (text: string | TemplateStringsArray, ...rest: readonly unknown[]): string => {
    if (typeof text === 'string') {
      const keepAsWritten = typeof rest[0] === 'boolean' ? rest[0] : mac;
      return keepAsWritten ? text : sentenceCase(text, false);
    }
    const pieces = mac ? text : text.map((piece, index) => sentenceCase(piece, index > 0));
    return String.raw({ raw: pieces }, ...rest);
  };

  return {
    menuCase,
    titleCase: (text) =>
      text
        .split(' ')
        .map((word, index, all) =>
          index > 0 && index < all.length - 1 && minorWords.has(word)
            ? word
            : word.replace(/(?:^|-)\p{Ll}/gu, (start) => start.toUpperCase()),
        )
        .join(' '),
    windowsCase: (commands) =>
      Object.fromEntries(
        Object.entries(commands).map(([id, command]) => {
          if (command.menu === undefined) return [id, command];
          const same = command.menu.toLowerCase() === command.label.toLowerCase();
          return [id, { ...command, menu: same ? command.label : menuCase(command.menu, false) }];
        }),
      ) as typeof commands,
  };
}

export function lowerFirst(text: string): string {
  return text.replace(/^./u, (letter) => letter.toLowerCase());
}

/** Marks a text whose case is settled, such as one that holds a name the author typed. */
export function asWritten(text: string): string {
  return text;
}
