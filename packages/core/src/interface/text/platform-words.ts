/**
 * Words that differ by platform: keys, the system's own names for the computer and its bin, and the standard menus.
 * Every language has its own record; each catalogue is built for one platform.
 */

export type KeyName =
  | 'escape'
  | 'tab'
  | 'space'
  | 'pageUp'
  | 'pageDown'
  | 'home'
  | 'end'
  | 'shift'
  | 'option'
  | 'command'
  | 'control'
  | 'meta'
  | 'return'
  | 'backspace'
  | 'delete';

/** What stands on each key. */
export type KeyCaps = Readonly<Record<KeyName, string>>;

export interface PlatformWords {
  readonly mac: boolean;
  readonly keyCaps: KeyCaps;
  /** The Return key as sentences name it. */
  readonly return: string;
  /** The Delete key as sentences name it. */
  readonly delete: string;
  /** The secondary click as a row of the info view begins with it. */
  readonly secondaryClickStart: string;
  /** The secondary click inside a sentence, before what is clicked. */
  readonly secondaryClick: string;
  readonly thisComputer: string;
  readonly fileManager: string;
  readonly trash: string;
  /** The word between two keys that do the same. */
  readonly or: string;
  readonly ellipsis: string;
  readonly standard: StandardMenuWords;
}

export interface StandardMenuWords {
  readonly file: string;
  readonly edit: string;
  readonly insert: string;
  readonly format: string;
  readonly view: string;
  readonly window: string;
  readonly help: string;
  readonly settings: string;
  readonly quit: string;
  readonly close: string;
  readonly save: string;
  readonly find: string;
  readonly undo: string;
  readonly redo: string;
  readonly undoNamed: (step: string) => string;
  readonly redoNamed: (step: string) => string;
  readonly cut: string;
  readonly copy: string;
  readonly paste: string;
  readonly pasteAndMatchStyle: string;
  readonly delete: string;
  readonly selectAll: string;
  readonly minimize: string;
}

/** The glyphs on a Mac's keys, which no language translates. Each language names the other keys in words. */
export const MAC_KEY_GLYPHS = {
  shift: '⇧',
  option: '⌥',
  command: '⌘',
  control: '⌃',
  meta: '⌘',
  return: '↩',
  backspace: '⌫',
  delete: '⌦',
} as const satisfies Partial<KeyCaps>;
