/**
 * A chosen command takes a moment to come here, and open words have the keyboard back by then. What is typed into them
 * meanwhile waits, so that it stands behind the field or the list that was chosen before it.
 */
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { followChosenMenus } from '../../../kit/focus/chosen-menus.ts';
import { deepActiveElement, isTextEntry } from '../../../kit/focus/elements.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { controlKeyText } from '../../../rich-text-editor/control-keys.ts';
import { textEditRequests } from '../../state/text-edit-requests.ts';
import { bufferTypedKey, typedCharacter, type TypedInput } from '../../state/typed-keys.ts';

/** Milliseconds. Some commands are the host's own, and never come here. */
const PATIENCE = 2000;

interface Waiting {
  readonly input: TypedInput;
  readonly timer: number;
  /** What had the keyboard when the command was chosen, such as the palette's field. */
  readonly chosenIn: Element | null;
}

let waiting: Waiting | null = null;

export function awaitChosenCommand(): void {
  if (!editorSessions.session?.insertText) return;
  releaseTypedKeys();
  const timer = window.setTimeout(releaseTypedKeys, PATIENCE);
  waiting = { input: { text: '' }, timer, chosenIn: deepActiveElement() };
  window.addEventListener('keydown', hold, { capture: true });
}

/** The command has run. */
export function releaseTypedKeys(): void {
  if (!waiting) return;
  const { input, timer } = waiting;
  waiting = null;
  clearTimeout(timer);
  window.removeEventListener('keydown', hold, { capture: true });
  const { current, preparing } = textEditRequests.gate; // the command may go on with other words than the open ones
  const next = current ?? preparing;
  if (next) next.input.text += input.text;
  else if (input.text !== '') editorSessions.session?.insertText?.(input.text);
}

export const holdKeysBehindMenus = (): (() => void) => followChosenMenus(awaitChosenCommand, releaseTypedKeys);

function hold(event: KeyboardEvent): void {
  const types = typedCharacter(event) !== undefined || controlKeyText(event) !== undefined;
  if (!waiting || event.isComposing || !types || isForField(event, waiting)) return;
  bufferTypedKey(waiting.input, event);
  takeKey(event);
  event.preventDefault();
  event.stopImmediatePropagation();
}

/** Some menus belong to a field beside the open words, as that of the search does: it has the keyboard back then. */
function isForField(event: KeyboardEvent, { chosenIn }: Waiting): boolean {
  const [target] = event.composedPath();
  return isTextEntry(target) && !target.isContentEditable && target !== chosenIn;
}
