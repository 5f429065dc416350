/** How the keys and gestures of a row are shown: as caps, joined as the platform joins them. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { acceleratorText } from '@velmora/core/interface/commands/accelerator-text';
import { commandShortcut } from '@velmora/core/interface/commands/accelerators';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { text } from '@velmora/core/interface/text/current-text';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import type { KeyName } from '@velmora/core/interface/text/platform-words';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { keyboardLayout } from '../page/page-host.ts';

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
    return [text.infoView.rowSentence(keys.join(''), row.effect)];
  });
  return text.notices.sentences(sentences);
}

/** The keys that run the command on the author's keyboard. Tools of 3D objects have theirs while one is selected. */
function commandInput(command: AppCommandId): readonly string[] | undefined {
  const layout = keyboardLayout();
  const shortcut = (inSpace: boolean) => commandShortcut(command, interfacePlatform(), layout, inSpace);
  const accelerator = (shortcut(false) ?? shortcut(true))?.accelerator.split('|')[0];
  return accelerator
    ?.split(/\+(?=.)/)
    .map((part) => ownEntry(ACCELERATOR_MODIFIERS, part) ?? acceleratorText(part, layout.names));
}

const ACCELERATOR_MODIFIERS: Readonly<Record<string, Modifier>> = {
  CmdOrCtrl: 'command',
  Cmd: 'meta',
  Ctrl: 'control',
  Alt: 'option',
  Shift: 'shift',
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
