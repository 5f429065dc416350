/** How the keys and gestures of a row are shown: as caps, joined as the platform joins them. */
import { COMMAND_KEYS, type AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { text } from '@velmora/core/interface/text/current-text';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import { ownSentence } from '@velmora/core/interface/text/phrases';
import type { KeyName } from '@velmora/core/interface/text/platform-words';

export interface KeyCapPart {
  readonly part: string;
  readonly modifier: Modifier | null;
  /** Shown as a key cap. */
  readonly key: boolean;
  readonly separator: string;
}

export type Modifier = Extract<KeyName, 'shift' | 'option' | 'command' | 'control' | 'meta'>;

const MODIFIERS: readonly string[] = ['shift', 'option', 'command', 'control', 'meta'];

/** The order in which each platform names them. */
const MODIFIER_ORDER = {
  mac: ['control', 'option', 'shift', 'command', 'meta'],
  other: ['command', 'control', 'option', 'shift', 'meta'],
} as const;

/** The keys that change others, as the browser names them. */
export const MODIFIER_KEYS: ReadonlySet<string> = new Set([
  'Shift',
  'Control',
  'Alt',
  'AltGraph',
  'Meta',
  'CapsLock',
  'Fn',
  'FnLock',
  'NumLock',
  'ScrollLock',
  'Symbol',
  'SymbolLock',
]);

export function keyCapParts(input: readonly string[]): readonly KeyCapPart[] {
  const { mac, keyCaps, or } = text.keys;
  const words = inOrder(input);
  return words.map((word, index) => {
    const before = words[index - 1];
    const modifier = isModifier(word) ? word : null;
    const isGlued = before !== undefined && isModifier(before) && isKey(word);
    return {
      part: modifier ? keyCaps[modifier] : word,
      modifier,
      key: modifier !== null || isGlued,
      separator: before === undefined ? '' : word === or || before === or ? ' ' : isGlued ? (mac ? '' : '+') : ' + ',
    };
  });
}

/** What a row shows on its left; nothing for a command that no key runs. */
export function rowInput(row: InfoRow): readonly string[] | undefined {
  return 'input' in row ? row.input : commandInput(row.command);
}

/** The rows as sentences, for assistive technology. */
export function rowsSentence(rows: readonly InfoRow[]): string {
  const sentences = rows.flatMap((row) => {
    const input = rowInput(row);
    if (!input) return [];
    const keys = keyCapParts(input).map(({ separator, part }) => separator + part);
    return [ownSentence(`${keys.join('')}: ${row.effect}`)];
  });
  return text.notices.sentences(sentences);
}

/** The accelerator of each command, as the layout of the author's keyboard has it. */
export type Accelerators = (command: AppCommandId) => string | null | undefined;

const shippedAccelerators: Accelerators = (command) => {
  const { menu, page, windows } = COMMAND_KEYS[command];
  if (text.keys.mac || !windows) return menu ?? page;
  return (windows.menu === undefined ? menu : windows.menu) ?? windows.page ?? page;
};

let accelerators = shippedAccelerators;

/** Told by whoever knows the keyboard. Gives what takes it back. */
export function installAccelerators(next: Accelerators): () => void {
  accelerators = next;
  return () => {
    if (accelerators === next) accelerators = shippedAccelerators;
  };
}

function commandInput(command: AppCommandId): readonly string[] | undefined {
  const accelerator = accelerators(command)?.split('|')[0];
  if (!accelerator) return undefined;
  return accelerator.split(/\+(?=.)/).map((word) => ACCELERATOR_WORDS[word]?.() ?? word);
}

const ACCELERATOR_WORDS: Readonly<Record<string, (() => string) | undefined>> = {
  CmdOrCtrl: () => 'command',
  Cmd: () => (text.keys.mac ? 'command' : 'meta'),
  Ctrl: () => 'control',
  Alt: () => 'option',
  Shift: () => 'shift',
  Up: () => '↑',
  Down: () => '↓',
  Left: () => '←',
  Right: () => '→',
  Enter: () => text.keys.keyCaps.return,
  Return: () => text.keys.keyCaps.return,
  Backspace: () => text.keys.keyCaps.backspace,
  Delete: () => text.keys.keyCaps.delete,
  Escape: () => text.keys.keyCaps.escape,
  Tab: () => text.keys.keyCaps.tab,
  Space: () => text.keys.keyCaps.space,
  PageUp: () => text.keys.keyCaps.pageUp,
  PageDown: () => text.keys.keyCaps.pageDown,
  Home: () => text.keys.keyCaps.home,
  End: () => text.keys.keyCaps.end,
};

/** The leading modifiers in the platform's order; what follows stays where it is. */
function inOrder(input: readonly string[]): readonly string[] {
  const end = input.findIndex((word) => !isModifier(word));
  const modifiers = end < 0 ? input : input.slice(0, end);
  const order: readonly string[] = text.keys.mac ? MODIFIER_ORDER.mac : MODIFIER_ORDER.other;
  return [...modifiers.toSorted((a, b) => order.indexOf(a) - order.indexOf(b)), ...input.slice(modifiers.length)];
}

const isModifier = (word: string): word is Modifier => MODIFIERS.includes(word);

/** Whether a word names a key, in whatever language, and not a gesture. */
function isKey(word: string): boolean {
  const { keyCaps, return: returnKey, delete: deleteKey } = text.keys;
  return (
    isModifier(word) ||
    word === returnKey ||
    word === deleteKey ||
    Object.values(keyCaps).includes(word) ||
    [...word].length === 1 ||
    /^F([1-9]|1[0-2])$/.test(word)
  );
}
