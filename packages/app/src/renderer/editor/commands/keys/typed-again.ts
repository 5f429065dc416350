/**
 * Keys that had to wait, pressed as if their author did it now. Of real ones the browser writes the letters, moves the
 * caret and deletes; for these it is done here.
 */
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { deepActiveElement, FOCUSABLE, isFocusable, isTextEntry } from '../../../kit/focus/elements.ts';
import { editorBridge } from '../../state/editor-page.ts';
import { bufferTypedKey, typedCharacter, type TypedInput } from '../../state/typed-keys.ts';
import { isKeyOf } from './keys-of.ts';
import { keysAwait } from './new-on-its-way.ts';

/**
 * Goes to whatever has focus now, not to where the key was first pressed. Text for an editable
 * element goes straight into the open session, and no keydown is sent for it. Any other key is
 * dispatched as a copy, and editField does the browser's part afterwards.
 */
export function typeAgain(event: KeyboardEvent): void {
  const element = deepActiveElement() ?? document.body;
  const input: TypedInput = { text: '' };
  const isInText = event.type === 'keydown' && element instanceof HTMLElement && element.isContentEditable;
  // Backspace and Delete stay out of the buffer, so that they reach editField, which selects what
  // they remove.
  if (isInText && !(event.key in DELETES)) bufferTypedKey(input, event);
  if (input.text !== '' && editorSessions.session?.insertText) {
    editorSessions.session.insertText(input.text);
    return;
  }
  const modifierAltGraph = event.getModifierState('AltGraph');
  // An event's properties are getters on its prototype, so spreading the event would lose them.
  // They are read one by one.
  const { type, key, code, location, repeat, ctrlKey, shiftKey, altKey, metaKey } = event;
  const pressed = { key, code, location, repeat, ctrlKey, shiftKey, altKey, metaKey, modifierAltGraph };
  const again = new KeyboardEvent(type, { ...pressed, bubbles: true, cancelable: true, composed: true });
  // dispatchEvent answers false when a listener prevented the default, as the router does for keys
  // it takes. Such a key must not edit the field as well.
  if (element.dispatchEvent(again) && type === 'keydown' && isTextEntry(element)) editField(element, again);
}

/**
 * Arguments for Selection.modify, the last one used with Ctrl: Ctrl+Shift+ArrowLeft extends left
 * by a word.
 */
const MOVES: Readonly<Record<string, readonly [way: string, by: string, byMore: string]>> = {
  ArrowLeft: ['left', 'character', 'word'],
  ArrowRight: ['right', 'character', 'word'],
  ArrowUp: ['backward', 'line', 'paragraph'],
  ArrowDown: ['forward', 'line', 'paragraph'],
  Home: ['backward', 'lineboundary', 'documentboundary'],
  End: ['forward', 'lineboundary', 'documentboundary'],
  PageUp: ['backward', 'documentboundary', 'documentboundary'], // the browser's pages are as high as the field
  PageDown: ['forward', 'documentboundary', 'documentboundary'],
};

const DELETES: Readonly<Record<string, readonly [way: string, inputType: string]>> = {
  Backspace: ['backward', 'deleteContentBackward'],
  Delete: ['forward', 'deleteContentForward'],
};

/** What the host has the browser do. */
const COMMANDS = [
  ['select-all', 'selectAll'],
  ['cut', 'cut'],
  ['copy', 'copy'],
  ['paste', 'paste'],
  ['paste-and-match-style', 'pasteAndMatchStyle'],
] as const;

function editField(field: HTMLElement, event: KeyboardEvent): void {
  const { key, ctrlKey, shiftKey } = event;
  const command = COMMANDS.find(([id]) => isKeyOf([id], event));
  const typed = typedCharacter(event) ?? (key === 'Enter' && field instanceof HTMLTextAreaElement ? '\n' : undefined);
  // Keys behind it keep waiting until the host is done, so a letter typed after a paste lands
  // behind the pasted text.
  if (command) void keysAwait(() => editorBridge().performEdit(command[1]));
  else if (typed !== undefined) edit(field, 'insertText', typed === '\n' ? 'insertLineBreak' : 'insertText', typed);
  else if (MOVES[key]) {
    const [way, by, byMore] = MOVES[key];
    select(field, shiftKey ? 'extend' : 'move', way, ctrlKey ? byMore : by);
  } else if (DELETES[key]) {
    const [way, inputType] = DELETES[key];
    const { selectionStart, selectionEnd } = field as HTMLInputElement;
    // With only a caret in the field, the selection first grows over what is to go: a character,
    // or with Ctrl a word. The direction lies in that selection, so one delete command serves both
    // keys.
    if (selectionStart === selectionEnd) select(field, 'extend', way, ctrlKey ? 'word' : 'character');
    if (field.isContentEditable) editorSessions.session?.insertText?.('\b');
    else edit(field, 'delete', inputType);
  } else if (key === 'Tab' && field instanceof HTMLInputElement) {
    const stops = [...document.querySelectorAll(FOCUSABLE)].filter(isFocusable).filter(({ tabIndex }) => tabIndex >= 0);
    // At either end there is no such stop and the focus stays: Shift+Tab on the first looks up
    // index -1.
    stops[stops.indexOf(field) + (shiftKey ? -1 : 1)]?.focus();
  }
}

function select(field: HTMLElement, how: 'extend' | 'move', way: string, by: string): void {
  (field.getRootNode() as Document).getSelection()?.modify(how, way, by);
  document.dispatchEvent(new Event('selectionchange')); // the browser's own comes behind the next key
}

/** The browser tells of its own commands only afterwards. */
function edit(field: HTMLElement, command: string, inputType: string, data?: string): void {
  // This event can't be cancelled: listeners hear of the change before it is made, but the command
  // runs in any case.
  field.dispatchEvent(new InputEvent('beforeinput', { inputType, data: data ?? null, bubbles: true }));
  document.execCommand(command, false, data);
}
