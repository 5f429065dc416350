/**
 * A chosen command takes a moment to come here, and open words have the keyboard back by then. What is typed into them
 * meanwhile waits, so that it stands behind the field or the list that was chosen before it.
 */
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { followChosenMenus } from '../../../kit/focus/chosen-menus.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { controlKeyText } from '../../../rich-text-editor/control-keys.ts';
import { bufferTypedKey, typedCharacter, type TypedInput } from '../../state/typed-keys.ts';

/** Milliseconds. Some commands are the host's own, and never come here. */
const PATIENCE = 2000;

let waiting: { readonly input: TypedInput; readonly timer: number } | null = null;

export function awaitChosenCommand(): void {
  if (!editorSessions.session?.insertText) return;
  releaseTypedKeys();
  waiting = { input: { text: '' }, timer: window.setTimeout(releaseTypedKeys, PATIENCE) };
  window.addEventListener('keydown', hold, { capture: true });
}

/** The command has run. */
export function releaseTypedKeys(): void {
  if (!waiting) return;
  const { input, timer } = waiting;
  waiting = null;
  clearTimeout(timer);
  window.removeEventListener('keydown', hold, { capture: true });
  if (input.text !== '') editorSessions.session?.insertText?.(input.text);
}

export const holdKeysBehindMenus = (): (() => void) => followChosenMenus(awaitChosenCommand);

function hold(event: KeyboardEvent): void {
  const types = typedCharacter(event) !== undefined || controlKeyText(event) !== undefined;
  if (!waiting || event.isComposing || !types) return;
  bufferTypedKey(waiting.input, event);
  takeKey(event);
  event.preventDefault();
  event.stopImmediatePropagation();
}
