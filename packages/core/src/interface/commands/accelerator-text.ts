/** How accelerators are written in menus. */
import { text } from '../text/current-text.ts';
import type { KeyboardLayout } from './accelerators.ts';
import { MODIFIERS } from './key-presses.ts';

/** The modifiers as each platform orders them. */
const MODIFIER_ORDER = {
  macos: ['Ctrl', 'Alt', 'Shift', 'Cmd'],
  other: ['Cmd', 'Ctrl', 'Alt', 'Shift'],
} as const;

/** An accelerator as menus show it, such as `Ctrl+Shift+K`. */
export function acceleratorText(accelerator: string, names: KeyboardLayout['names'] = {}): string {
  const { mac, keyCaps } = text.keys;
  // Of several alternatives the first is shown. A plus sign separates only when something follows
  // it, so a key written as `+` at the end survives.
  const parts = accelerator
    .split('|')[0]!
    .replace('CmdOrCtrl', mac ? 'Cmd' : 'Ctrl')
    .split(/\+(?=.)/);
  // An accelerator of modifiers alone has an empty key.
  const key = parts.find((part) => !MODIFIERS.includes(part)) ?? '';
  const caps = {
    Cmd: mac ? keyCaps.command : keyCaps.meta,
    Ctrl: keyCaps.control,
    Alt: keyCaps.option,
    Shift: keyCaps.shift,
  };
  // The order comes from the table, not from the accelerator: on macOS `CmdOrCtrl+Shift+K` puts
  // Shift before Cmd.
  const modifiers = MODIFIER_ORDER[mac ? 'macos' : 'other'].filter((each) => parts.includes(each));
  // The keyboard's own name for a key goes before the general one. `Object.hasOwn` keeps inherited
  // properties such as `constructor` from passing as names.
  const name = Object.hasOwn(names, key) ? names[key]!.toUpperCase() : writtenKey(key);
  return [...modifiers.map((each) => caps[each]), name].join(mac ? '' : '+');
}

/**
 * Keys without an entry, such as letters and digits, are shown in upper case.
 */
function writtenKey(key: string): string {
  const { keyCaps } = text.keys;
  const written: Readonly<Record<string, string>> = {
    Plus: '+',
    Up: '↑',
    Down: '↓',
    Left: '←',
    Right: '→',
    Enter: keyCaps.return,
    Backspace: keyCaps.backspace,
    Delete: keyCaps.delete,
    Escape: keyCaps.escape,
    Tab: keyCaps.tab,
    Space: keyCaps.space,
    PageUp: keyCaps.pageUp,
    PageDown: keyCaps.pageDown,
    Home: keyCaps.home,
    End: keyCaps.end,
  };
  return Object.hasOwn(written, key) ? written[key]! : key.toUpperCase();
}
