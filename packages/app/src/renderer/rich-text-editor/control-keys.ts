/**
 * Keys that type nothing, as letters: what is pressed before an editor stands there is kept as text, and comes to it in
 * one piece.
 */
interface ControlKey {
  readonly text: string;
  readonly key: string;
  readonly shiftKey: boolean;
}

const CONTROL_KEYS: readonly ControlKey[] = [
  { text: '\r', key: 'Enter', shiftKey: false },
  { text: '\n', key: 'Enter', shiftKey: true },
  { text: '\t', key: 'Tab', shiftKey: false },
  { text: '\v', key: 'Tab', shiftKey: true },
  { text: '\b', key: 'Backspace', shiftKey: false },
  { text: '\u007f', key: 'Delete', shiftKey: false },
];

const byText = new Map(CONTROL_KEYS.map((each) => [each.text, each]));

export function controlKeyPress(text: string): KeyboardEvent | undefined {
  const control = byText.get(text);
  if (!control) return undefined;
  const { key, shiftKey } = control;
  return new KeyboardEvent('keydown', { key, code: key, shiftKey, bubbles: true, cancelable: true });
}

export function controlKeyText({ key, shiftKey, ctrlKey, altKey, metaKey }: KeyboardEvent): string | undefined {
  if (ctrlKey || altKey || metaKey) return undefined;
  return CONTROL_KEYS.find((each) => each.key === key && each.shiftKey === shiftKey)?.text;
}
