/**
 * Whether a key press is an accelerator such as `CmdOrCtrl+Shift+K`. Every window reads this before its first script
 * runs, so it needs no texts.
 *
 * Letters follow what a key types, or its place where the layout has no Latin letters. Digits and punctuation stand
 * elsewhere on many keyboards, or need Shift there; a press that types nothing that any accelerator names counts by the
 * key's place on a US keyboard.
 */
import type { Platform } from '../../messages/interface-platform.ts';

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
function acceleratorKey({ key, code, keyCode, altKey }: KeyPress, platform: Platform): string {
  const isLetter = /^\p{L}+$/u.test(key); // an Arabic key types two
  const isLatin = /^\p{Script=Latin}+$/u.test(key);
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

const isNamed = (typed: string): boolean => NAMED_CHARACTERS.test(typed) || [...typed].length > 1;

/** The key by its name. What types nothing that keys are named by is known by its place. */
export function keyOfAnyLayout(press: KeyPress, platform: Platform): string {
  const typed = acceleratorKey(press, platform);
  return isNamed(typed) ? typed : (keyByPlace(press.code) ?? typed);
}

export interface MatchOptions {
  /** On macOS, Control moves and deletes inside a field, so only Command stands for `CmdOrCtrl` there. */
  readonly inField?: boolean;
  /** The key counts by its place only. */
  readonly byCode?: boolean;
}

export const MODIFIERS: readonly string[] = ['CmdOrCtrl', 'Cmd', 'Ctrl', 'Alt', 'Shift'];

export function matchesAccelerator(
  press: KeyPress,
  accelerator: string,
  platform: Platform,
  options: MatchOptions = {},
): boolean {
  if (typesText(press, platform)) return false;
  return acceleratorsIn(accelerator).some((each) => matchesOne(press, each, platform, options));
}

/** An input method, a dead key, or AltGr, which some systems report as Control and Alt. */
function typesText(press: KeyPress, platform: Platform): boolean {
  const { key, isComposing, ctrlKey, altKey } = press;
  if (isComposing || ['Process', 'Dead', 'Unidentified'].includes(key)) return true;
  const isAltGraph = () => press.getModifierState?.('AltGraph') === true;
  return platform !== 'macos' && ctrlKey && altKey && key.length === 1 && isAltGraph();
}

/** One key with its modifiers. */
interface Accelerator {
  readonly wanted: ReadonlySet<string>;
  readonly name: string;
}

/** Each key that is pressed is held against all of them. */
const accelerators = new Map<string, readonly Accelerator[]>();

function acceleratorsIn(written: string): readonly Accelerator[] {
  let known = accelerators.get(written);
  if (!known) accelerators.set(written, (known = written.split('|').flatMap((each) => readAccelerator(each) ?? [])));
  return known;
}

function readAccelerator(written: string): Accelerator | undefined {
  const parts = written.split('+').map((part) => part.trim());
  const named = parts.filter(Boolean);
  if (named.some((part) => /then/i.test(part))) return undefined; // several keys, one after the other
  const key = named.find((part) => !MODIFIERS.includes(part));
  return key === undefined
    ? undefined
    : { wanted: new Set(named.filter((part) => MODIFIERS.includes(part))), name: keyName(key) };
}

function matchesOne(press: KeyPress, accelerator: Accelerator, platform: Platform, options: MatchOptions): boolean {
  const { wanted, name } = accelerator;
  if (!hasCommandKeys(press, wanted, platform, options)) return false;
  if (press.altKey !== wanted.has('Alt')) return false;

  const typed = acceleratorKey(press, platform);
  const byPlace = keyByPlace(press.code);
  const isShifted = press.shiftKey === wanted.has('Shift');
  if (options.byCode) return isShifted && (byPlace ?? typed) === name;
  // Whether punctuation needs Shift is a matter of the keyboard.
  if (typed === name) return isShifted || (press.shiftKey && PUNCTUATION.test(name));
  return isShifted && byPlace === name && (!isNamed(typed) || typed === 'plus');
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
