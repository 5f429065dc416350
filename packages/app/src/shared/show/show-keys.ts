/**
 * The keys of a show, which clickers send, too. What a key means can depend on what is open, and only the host knows that
 * for sure: pages send it signals, and it makes commands of them.
 */
import { type KeyPress, keyOfAnyLayout } from '@velmora/core/interface/commands/key-presses';
import type { PlatformWords } from '@velmora/core/interface/text/platform-words';
import { text } from '@velmora/core/interface/text/current-text';
import type { BlankScreen, ShowCommand, ShowState } from './show-state.ts';

export interface ShowSignal {
  readonly signal: SignalName;
  readonly value?: string;
}

type SignalName =
  | 'next'
  | 'next-instant'
  | 'next-slide'
  | 'previous'
  | 'previous-step'
  | 'slide'
  | 'key'
  | 'go-to'
  | 'go-to-digit'
  | 'go-to-step'
  | 'go-to-back'
  | 'go-to-close'
  | 'keys'
  | BlankScreen
  | 'notes'
  | 'notes-size'
  | 'reset-timer'
  | 'laser-toggle'
  // These three change nothing that a state holds.
  | 'notes-scroll'
  | 'swap-displays'
  | 'quit';

export type KeyRow = keyof typeof text.show.keys;

export interface ShowKey extends ShowSignal {
  /** Its row on the sheet of shortcuts. */
  readonly row: KeyRow;
  /** The sheet tells another key that does the same. */
  readonly named?: false;
}

export type ShowKeyMap = ReadonlyMap<string, ShowKey>;

const named = false;
const digits = Array.from({ length: 10 }, (_, digit): readonly [string, ShowKey] => {
  return [String(digit), { signal: 'go-to-digit', value: String(digit), row: 'goToSlide' }];
});

/** By the value that a keyboard event names the key with: alone, with Shift, and with Command or Control. */
export const SHOW_KEYS: Readonly<Record<'plain' | 'shift' | 'primary', ShowKeyMap>> = {
  plain: new Map<string, ShowKey>([
    ['ArrowRight', { signal: 'next', row: 'nextStep' }],
    ['ArrowDown', { signal: 'next', row: 'nextStep' }],
    [' ', { signal: 'next', row: 'nextStep' }],
    ['PageDown', { signal: 'next', row: 'nextStep' }],
    ['ArrowLeft', { signal: 'previous', row: 'previousSlide' }],
    ['ArrowUp', { signal: 'previous', row: 'previousSlide' }],
    ['PageUp', { signal: 'previous', row: 'previousSlide' }],
    ['Home', { signal: 'slide', value: '0', row: 'firstOrLast' }],
    ['End', { signal: 'slide', value: 'last', row: 'firstOrLast' }],
    ['Enter', { signal: 'key', value: 'return', row: 'nextStep' }],
    ['Backspace', { signal: 'key', value: 'delete', row: 'previousSlide' }],
    ['Delete', { signal: 'key', value: 'delete', row: 'previousSlide' }],
    ['Escape', { signal: 'key', value: 'escape', row: 'end' }],
    ['+', { signal: 'key', value: 'plus', row: 'switcherStep' }],
    ['=', { signal: 'key', value: 'plus', row: 'switcherStep', named }],
    ['-', { signal: 'key', value: 'minus', row: 'switcherStep' }],
    ...digits,
    ['?', { signal: 'keys', row: 'shortcuts' }],
    ['/', { signal: 'keys', row: 'shortcuts' }],
    ['b', { signal: 'black', row: 'black' }],
    ['.', { signal: 'black', row: 'black' }],
    ['w', { signal: 'white', row: 'white' }],
    ['n', { signal: 'notes', row: 'notes' }],
    ['u', { signal: 'notes-scroll', value: 'up', row: 'scrollNotes' }],
    ['d', { signal: 'notes-scroll', value: 'down', row: 'scrollNotes' }],
    ['r', { signal: 'reset-timer', row: 'resetTimer' }],
    ['l', { signal: 'laser-toggle', row: 'laser' }],
    ['x', { signal: 'swap-displays', row: 'switchDisplays' }],
    ['q', { signal: 'quit', row: 'end' }],
  ]),
  shift: new Map<string, ShowKey>([
    ['ArrowRight', { signal: 'next-instant', row: 'nextStepWithoutAnimation' }],
    ['ArrowDown', { signal: 'next-slide', row: 'nextSlideSkippingSteps' }],
    ['ArrowLeft', { signal: 'previous-step', row: 'previousStep' }],
    ['ArrowUp', { signal: 'previous-step', row: 'previousStep' }],
  ]),
  primary: new Map<string, ShowKey>([
    ['=', { signal: 'notes-size', value: '1', row: 'notesSize', named }],
    ['+', { signal: 'notes-size', value: '1', row: 'notesSize' }],
    ['-', { signal: 'notes-size', value: '-1', row: 'notesSize' }],
  ]),
};

/** @returns nothing for what only a browser would answer */
export function showKeyOf(press: KeyPress, { mac }: Pick<PlatformWords, 'mac'> = text.keys): ShowKey | undefined {
  const { key, altKey, ctrlKey, metaKey, shiftKey } = press;
  const [primary, other] = mac ? [metaKey, ctrlKey] : [ctrlKey, metaKey];
  if (altKey || other) return undefined;
  const typed = key.length === 1 ? key.toLowerCase() : key;
  const keyIn = (keys: ShowKeyMap) => keys.get(typed) ?? keys.get(keyOfAnyLayout(press, mac ? 'macos' : 'other'));
  if (primary) return keyIn(SHOW_KEYS.primary);
  return (shiftKey ? keyIn(SHOW_KEYS.shift) : undefined) ?? keyIn(SHOW_KEYS.plain);
}

// What a signal means

/** The signal that a key stands for while the show stands like this. */
export function keyCommandInContext(
  value: string | undefined,
  { goTo, keysVisible, laser }: ShowState,
): ShowSignal | undefined {
  const isSwitching = goTo !== undefined;
  switch (value) {
    case 'return':
      return { signal: isSwitching ? 'go-to' : 'next' };
    case 'delete':
      return { signal: isSwitching ? 'go-to-back' : 'previous' };
    case 'plus':
      return isSwitching ? { signal: 'go-to-step', value: '1' } : undefined;
    case 'minus':
      return isSwitching ? { signal: 'go-to-step', value: '-1' } : undefined;
    case 'escape':
      if (keysVisible) return { signal: 'keys' };
      if (isSwitching) return { signal: 'go-to-close' };
      return { signal: laser ? 'laser-toggle' : 'quit' };
    default:
      return undefined;
  }
}

/** Nothing for signals that change no state: their host answers them itself. */
export function commandOfSignal({ signal, value = '' }: ShowSignal, slideCount: number): ShowCommand | undefined {
  const delta = value === '-1' ? -1 : 1;
  switch (signal) {
    case 'slide':
      return { type: 'slide', slide: value === 'last' ? slideCount - 1 : 0 };
    case 'go-to-digit':
      return { type: 'go-to-digit', digit: value };
    case 'go-to-step':
    case 'notes-size':
      return { type: signal, delta };
    case 'black':
    case 'white':
      return { type: 'toggle-blank-screen', screen: signal };
    case 'notes':
      return { type: 'toggle-notes' };
    case 'keys':
      return { type: 'toggle-keys' };
    case 'laser-toggle':
      return { type: 'toggle-laser' };
    case 'key':
    case 'notes-scroll':
    case 'swap-displays':
    case 'quit':
      return undefined;
    default:
      return { type: signal };
  }
}
