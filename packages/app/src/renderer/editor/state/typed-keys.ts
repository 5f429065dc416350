/**
 * Keys that are pressed before an editor stands there to take them. They are kept as text, keys such as Return too, and
 * the editor gets them in one piece, as if they had been pressed in it.
 */
import { segmenter } from '@velmora/core/base/text/segmenter';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { controlKeyText } from '../../rich-text-editor/control-keys.ts';

export interface TypedInput {
  text: string;
  /** Editing ends once the text is there; later keys aren't for it any more. */
  exitAfterDelivery?: boolean;
}

/** What the key types; nothing for keys that only move or command. */
export function typedCharacter(event: KeyboardEvent): string | undefined {
  const { key, altKey, ctrlKey, metaKey } = event;
  if (event.isComposing || metaKey || Array.from(key).length !== 1) return undefined;
  if (event.getModifierState('AltGraph')) return key;
  const isCommand = ctrlKey || (altKey && interfacePlatform() !== 'macos');
  return isCommand ? undefined : key;
}

/** What the editor is given for the key, keys such as Return too; nothing for keys that only move or command. */
export const keyText = (event: KeyboardEvent): string | undefined => typedCharacter(event) ?? controlKeyText(event);

/** Keys that did something to the words that are there already: Backspace doesn't take that back. */
const REACHES_ELSEWHERE = /^[\b\t\v\u007f]$/;

export function bufferTypedKey(input: TypedInput, event: KeyboardEvent): void {
  if (input.exitAfterDelivery || event.isComposing) return;
  const typed = keyText(event) ?? '';
  const last = Array.from(segmenter(undefined, 'grapheme').segment(input.text)).at(-1);
  const takesBack = typed === '\b' && last && !REACHES_ELSEWHERE.test(last.segment);
  input.text = takesBack ? input.text.slice(0, last.index) : input.text + typed;
}
