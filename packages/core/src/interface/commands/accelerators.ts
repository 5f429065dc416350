/**
 * Key combinations such as `CmdOrCtrl+Shift+K`: which ones run the commands on this keyboard, whether a key press is
 * one of them, and how they are written.
 *
 * Letters follow what a key types, or its place where the layout has no Latin letters. Digits and punctuation stand
 * elsewhere on many keyboards, or need Shift there; a press that types nothing that any accelerator names counts by the
 * key's place on a US keyboard.
 */
import type { Platform } from '../../messages/interface-platform.ts';
import { text } from '../text/current-text.ts';
import { COMMAND_KEYS, type AppCommandId, type CommandKeys } from './command-keys.ts';

export interface KeyboardLayout {
  /** How "/" is typed; null when that isn't known. */
  readonly slash: SlashKey | null;
  /** What the keyboard calls the key of an accelerator, where that differs. */
  readonly names: Readonly<Record<string, string>>;
}

export interface SlashKey {
  /** What the key types without Shift. */
  readonly key: string;
  readonly shift: boolean;
  /** The system's menus go by what is typed, so theirs can stay `CmdOrCtrl+/`. */
  readonly typed?: boolean;
}

export const US_LAYOUT: KeyboardLayout = { slash: { key: '/', shift: false }, names: {} };

type CommandAccelerators = ReadonlyMap<AppCommandId, string>;

export interface AcceleratorTables {
  /** Those that the application's menu registers. */
  readonly menu: CommandAccelerators;
  /** Those that the editor's page handles itself. */
  readonly renderer: CommandAccelerators;
  /** The one of the command palette. */
  readonly palette: string;
}

const tables = new WeakMap<KeyboardLayout, Map<Platform, AcceleratorTables>>();

export function acceleratorTables(platform: Platform, layout: KeyboardLayout): AcceleratorTables {
  const known = tables.get(layout) ?? new Map<Platform, AcceleratorTables>();
  tables.set(layout, known);
  const built = known.get(platform) ?? builtTables(platform, layout);
  known.set(platform, built);
  return built;
}

function builtTables(platform: Platform, { slash }: KeyboardLayout): AcceleratorTables {
  const menu = tableOf((keys) => menuKey(keys, platform));
  const renderer = tableOf((keys) => pageKey(keys, platform));
  if (!slash || (!slash.shift && slash.key === '/')) {
    return { menu, renderer, palette: menu.get('command-palette') ?? '' };
  }
  const moved = `CmdOrCtrl+${slash.shift ? 'Shift+' : ''}${slash.key}`;
  const palette = `${moved}|CmdOrCtrl+/`; // the first one is shown, and a press is known by the second
  const roomyMenu = new Map(withoutKey(menu, moved));
  if (!slash.typed) roomyMenu.set('command-palette', palette);
  return { menu: roomyMenu, renderer: withoutKey(renderer, moved), palette };
}

const tableOf = (read: (keys: CommandKeys) => string | null | undefined): CommandAccelerators =>
  new Map(
    Object.entries(COMMAND_KEYS).flatMap(([id, keys]) => {
      const accelerator = read(keys);
      return accelerator ? [[id as AppCommandId, accelerator] as const] : [];
    }),
  );

const menuKey = ({ menu, windows }: CommandKeys, platform: Platform) =>
  platform === 'macos' || windows?.menu === undefined ? menu : windows.menu;

const pageKey = ({ page, windows }: CommandKeys, platform: Platform) =>
  platform === 'macos' ? page : (windows?.page ?? page);

/** A command that runs by this key only loses it: the palette must be in reach on every keyboard. */
function withoutKey(table: CommandAccelerators, taken: string): CommandAccelerators {
  return new Map(
    [...table].flatMap(([id, accelerator]) => {
      const left = accelerator.split('|').filter((each) => each !== taken);
      return left.length > 0 ? [[id, left.join('|')] as const] : [];
    }),
  );
}

export interface Shortcut {
  readonly accelerator: string;
  /** The menu runs it; otherwise the page does. */
  readonly inMenu: boolean;
}

const SPACE_TOOLS: readonly AppCommandId[] = ['move-tool', 'rotate-tool', 'scale-tool'];

/**
 * The keys to show for a command.
 *
 * @param inSpace a 3D object is selected: the tools of 3D objects take their keys from other commands
 */
export function commandShortcut(
  id: AppCommandId,
  platform: Platform,
  layout: KeyboardLayout,
  inSpace: boolean,
): Shortcut | undefined {
  const { menu, renderer } = acceleratorTables(platform, layout);
  const registered = menu.get(id);
  if (registered !== undefined) return { accelerator: registered, inMenu: true };
  const accelerator = renderer.get(id);
  if (accelerator === undefined) return undefined;
  const rivals = [...renderer].filter(([other, keys]) => other !== id && keys === accelerator).map(([other]) => other);
  const isTool = SPACE_TOOLS.includes(id);
  const losesToTool = inSpace && rivals.some((other) => SPACE_TOOLS.includes(other));
  if (isTool ? !inSpace && rivals.length > 0 : losesToTool) return undefined;
  return { accelerator, inMenu: false };
}

// ——— Key presses

export interface KeyPress {
  readonly key: string;
  readonly code: string;
  readonly keyCode?: number;
  readonly metaKey: boolean;
  readonly ctrlKey: boolean;
  readonly altKey: boolean;
  readonly shiftKey: boolean;
  readonly isComposing?: boolean;
  getModifierState?(name: string): boolean;
}

/** The name by which accelerators know the key, in lower case. */
export function acceleratorKey({ key, code, keyCode, altKey }: KeyPress, platform: Platform): string {
  const isLetter = /^\p{L}$/u.test(key);
  const isLatin = /^\p{Script=Latin}$/u.test(key);
  if (platform === 'macos' && !altKey && (isLatin || !isLetter)) return keyName(key);
  if (keyCode) return keyCode >= 65 && keyCode <= 90 ? String.fromCharCode(keyCode).toLowerCase() : keyName(key);
  return isLetter && !isLatin && /^Key[A-Z]$/.test(code) ? code.slice(3).toLowerCase() : keyName(key);
}

const KEY_NAMES: Readonly<Record<string, string>> = {
  ' ': 'space',
  '+': 'plus',
  return: 'enter',
  esc: 'escape',
  arrowup: 'up',
  arrowdown: 'down',
  arrowleft: 'left',
  arrowright: 'right',
};

function keyName(key: string): string {
  const name = key.toLowerCase();
  return Object.hasOwn(KEY_NAMES, name) ? KEY_NAMES[name]! : name;
}

/** Keys that accelerators name by what they type. */
const NAMED_CHARACTERS = /^[a-z0-9;'\\[\]/,=.-]$/;
const PUNCTUATION = /^(?:[;'\\[\]/,=.-]|plus)$/;

const KEYS_BY_PLACE: Readonly<Record<string, string>> = {
  Semicolon: ';',
  Quote: "'",
  Backslash: '\\',
  BracketLeft: '[',
  BracketRight: ']',
  Slash: '/',
  Comma: ',',
  Period: '.',
  Minus: '-',
  Equal: '=',
};

/** The key at this place of a US keyboard, when it is a digit or punctuation. */
function keyByPlace(code: string): string | undefined {
  return /^Digit(\d)$/.exec(code)?.[1] ?? (Object.hasOwn(KEYS_BY_PLACE, code) ? KEYS_BY_PLACE[code] : undefined);
}

export interface MatchOptions {
  /** On macOS, Control moves and deletes inside a field, so only Command stands for `CmdOrCtrl` there. */
  readonly inField?: boolean;
  /** The key counts by its place only. */
  readonly byCode?: boolean;
}

const MODIFIERS: readonly string[] = ['CmdOrCtrl', 'Cmd', 'Ctrl', 'Alt', 'Shift'];

export function matchesAccelerator(
  press: KeyPress,
  accelerator: string,
  platform: Platform,
  options: MatchOptions = {},
): boolean {
  if (typesText(press, platform)) return false;
  return accelerator.split('|').some((each) => matchesOne(press, each, platform, options));
}

/** An input method, a dead key, or AltGr, which some systems report as Control and Alt. */
function typesText(press: KeyPress, platform: Platform): boolean {
  const { key, isComposing, ctrlKey, altKey } = press;
  if (isComposing || ['Process', 'Dead', 'Unidentified'].includes(key)) return true;
  const isAltGraph = () => press.getModifierState?.('AltGraph') === true;
  return platform !== 'macos' && ctrlKey && altKey && key.length === 1 && isAltGraph();
}

function matchesOne(press: KeyPress, accelerator: string, platform: Platform, options: MatchOptions): boolean {
  const parts = accelerator.split('+').map((part) => part.trim());
  const named = parts.filter(Boolean);
  if (named.some((part) => /then/i.test(part))) return false; // several keys, one after the other
  const wanted = new Set(named.filter((part) => MODIFIERS.includes(part)));
  const key = named.find((part) => !MODIFIERS.includes(part));
  if (key === undefined || !hasCommandKeys(press, wanted, platform, options)) return false;
  if (press.altKey !== wanted.has('Alt')) return false;

  const name = keyName(key);
  const typed = acceleratorKey(press, platform);
  const byPlace = keyByPlace(press.code);
  const isShifted = press.shiftKey === wanted.has('Shift');
  if (options.byCode) return isShifted && (byPlace ?? typed) === name;
  // Whether punctuation needs Shift is a matter of the keyboard.
  if (typed === name) return isShifted || (press.shiftKey && PUNCTUATION.test(name));
  const isNamed = NAMED_CHARACTERS.test(typed) || [...typed].length > 1;
  return isShifted && byPlace === name && (!isNamed || typed === 'plus');
}

function hasCommandKeys(
  { metaKey, ctrlKey }: KeyPress,
  wanted: ReadonlySet<string>,
  platform: Platform,
  { inField = false }: MatchOptions,
): boolean {
  if (!wanted.has('CmdOrCtrl')) return metaKey === wanted.has('Cmd') && ctrlKey === wanted.has('Ctrl');
  if (platform !== 'macos') return ctrlKey && !metaKey;
  return metaKey !== ctrlKey && (metaKey || !inField);
}

// ——— Names of keys

export interface InstalledMenuItem {
  readonly path: string;
  readonly accelerator?: string;
}

/** The system's own account of an item of its menu. */
export interface SystemMenuItem {
  readonly path: string;
  readonly modifiers: readonly string[];
  readonly key: string;
}

/**
 * What the system calls the keys of the installed menu. A key is named only when all items agree on it and the name
 * differs from ours.
 */
export function menuKeyNames(
  installed: readonly InstalledMenuItem[],
  reported: readonly SystemMenuItem[],
  platform: Platform,
): Readonly<Record<string, string>> {
  const byPath = new Map(reported.map((item) => [item.path, item]));
  const notes = new Map<string, Set<string | null>>();
  for (const { path, accelerator } of installed) {
    const item = byPath.get(path);
    const parts = accelerator?.split('|')[0]?.split(/\+(?=.)/) ?? [];
    const key = parts.find((part) => !MODIFIERS.includes(part));
    if (!item || key === undefined) continue;
    const modifiers = parts
      .filter((part) => part !== key)
      .map((part) => (part === 'CmdOrCtrl' ? (platform === 'macos' ? 'Cmd' : 'Ctrl') : part));
    const agrees = modifiers.toSorted().join() === item.modifiers.toSorted().join();
    notes.set(key, (notes.get(key) ?? new Set()).add(agrees ? item.key.toLowerCase() : null));
  }
  return Object.fromEntries(
    [...notes].flatMap(([key, names]) => {
      const [name] = names;
      return names.size === 1 && name && name !== key.toLowerCase() ? [[key, name]] : [];
    }),
  );
}

/** The modifiers as each platform orders them. */
const MODIFIER_ORDER = {
  macos: ['Ctrl', 'Alt', 'Shift', 'Cmd'],
  other: ['Cmd', 'Ctrl', 'Alt', 'Shift'],
} as const;

/** An accelerator as menus show it, such as `Ctrl+Shift+K`. */
export function acceleratorText(accelerator: string, names: KeyboardLayout['names'] = {}): string {
  const { mac, keyCaps } = text.keys;
  const parts = accelerator
    .split('|')[0]!
    .replace('CmdOrCtrl', mac ? 'Cmd' : 'Ctrl')
    .split(/\+(?=.)/);
  const key = parts.find((part) => !MODIFIERS.includes(part)) ?? '';
  const caps = {
    Cmd: mac ? keyCaps.command : keyCaps.meta,
    Ctrl: keyCaps.control,
    Alt: keyCaps.option,
    Shift: keyCaps.shift,
  };
  const modifiers = MODIFIER_ORDER[mac ? 'macos' : 'other'].filter((each) => parts.includes(each));
  const name = Object.hasOwn(names, key) ? names[key]!.toUpperCase() : writtenKey(key);
  return [...modifiers.map((each) => caps[each]), name].join(mac ? '' : '+');
}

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
