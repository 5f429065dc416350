/**
 * Keys and presses that had to wait, done as if their author did them now. Of real ones the browser writes the letters,
 * gives fields the keyboard and tells of double clicks; for these it is done here.
 */
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { deepActiveElement, FOCUSABLE, isFocusable, isTextEntry } from '../../../kit/focus/elements.ts';
import { editorBridge } from '../../state/editor-page.ts';
import { bufferTypedKey, typedCharacter, type TypedInput } from '../../state/typed-keys.ts';
import { isKeyOf } from './keys-of.ts';
import { keysAwait } from './new-on-its-way.ts';

export function typeAgain(event: KeyboardEvent): void {
  const element = deepActiveElement() ?? document.body;
  const input: TypedInput = { text: '' };
  const isInText = event.type === 'keydown' && element instanceof HTMLElement && element.isContentEditable;
  if (isInText && !(event.key in DELETES)) bufferTypedKey(input, event);
  if (input.text !== '' && editorSessions.session?.insertText) {
    editorSessions.session.insertText(input.text);
    return;
  }
  const modifierAltGraph = event.getModifierState('AltGraph');
  const { type, key, code, location, repeat, ctrlKey, shiftKey, altKey, metaKey } = event;
  const pressed = { key, code, location, repeat, ctrlKey, shiftKey, altKey, metaKey, modifierAltGraph };
  const again = new KeyboardEvent(type, { ...pressed, bubbles: true, cancelable: true, composed: true });
  if (element.dispatchEvent(again) && type === 'keydown' && isTextEntry(element)) editField(element, again);
}

const MOVES: Readonly<Record<string, readonly [way: string, by: string, byMore: string]>> = {
  ArrowLeft: ['left', 'character', 'word'],
  ArrowRight: ['right', 'character', 'word'],
  ArrowUp: ['backward', 'line', 'paragraph'],
  ArrowDown: ['forward', 'line', 'paragraph'],
  Home: ['backward', 'lineboundary', 'documentboundary'],
  End: ['forward', 'lineboundary', 'documentboundary'],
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
  if (command) void keysAwait(() => editorBridge().performEdit(command[1]));
  else if (typed !== undefined) edit(field, 'insertText', typed === '\n' ? 'insertLineBreak' : 'insertText', typed);
  else if (MOVES[key]) {
    const [way, by, byMore] = MOVES[key];
    select(field, shiftKey ? 'extend' : 'move', way, ctrlKey ? byMore : by);
  } else if (DELETES[key]) {
    const [way, inputType] = DELETES[key];
    const { selectionStart, selectionEnd } = field as HTMLInputElement;
    if (selectionStart === selectionEnd) select(field, 'extend', way, ctrlKey ? 'word' : 'character');
    if (field.isContentEditable) editorSessions.session?.insertText?.('\b');
    else edit(field, 'delete', inputType);
  } else if (key === 'Tab' && field instanceof HTMLInputElement) {
    const stops = [...document.querySelectorAll(FOCUSABLE)].filter(isFocusable).filter(({ tabIndex }) => tabIndex >= 0);
    stops[stops.indexOf(field) + (shiftKey ? -1 : 1)]?.focus();
  }
}

function select(field: HTMLElement, how: 'extend' | 'move', way: string, by: string): void {
  (field.getRootNode() as Document).getSelection()?.modify(how, way, by);
  document.dispatchEvent(new Event('selectionchange')); // the browser's own comes behind the next key
}

/** The browser tells of its own commands only afterwards. */
function edit(field: HTMLElement, command: string, inputType: string, data?: string): void {
  field.dispatchEvent(new InputEvent('beforeinput', { inputType, data: data ?? null, bubbles: true }));
  document.execCommand(command, false, data);
}

/** @param later what waits behind it: the browser may have told of a double click already */
export function pressAgain(event: MouseEvent, later: readonly Event[]): void {
  if (event.type === 'pointerdown') clicks = [...clicks.filter((last) => followsAtOnce(event, last)), event];
  dispatchAgain(event);
  const isUntold = event.type === 'pointerup' && endsDoubleClick(event) && !later.some(isDoubleClick);
  if (isUntold) dispatchAgain(new MouseEvent('dblclick', event));
}

/**
 * For a button that is let go after its press was done again. Where another slide came between them the browser may tell
 * of no double click.
 *
 * @returns settles once a double click has been told of; nothing when it is none
 */
export function letGoAfterwards(release: MouseEvent): Promise<void> | undefined {
  if (!endsDoubleClick(release)) return undefined;
  return new Promise((resolve) => {
    let isTold = false;
    window.addEventListener('dblclick', () => (isTold = true), { capture: true, once: true });
    setTimeout(() => {
      if (!isTold) dispatchAgain(new MouseEvent('dblclick', release));
      resolve();
    });
  });
}

const [DOUBLE_PRESS_MS, DOUBLE_PRESS_REACH] = [500, 5];

/** The last presses that may become a double click. A drag isn't among them. */
let clicks: readonly MouseEvent[] = [];

function endsDoubleClick(release: MouseEvent): boolean {
  clicks = clicks.filter((press) => isClose(release, press));
  const isDouble = clicks.length > 1;
  if (isDouble) clicks = [];
  return isDouble;
}

const followsAtOnce = (press: MouseEvent, last: MouseEvent): boolean =>
  press.timeStamp - last.timeStamp < DOUBLE_PRESS_MS && isClose(press, last);

const isClose = (event: MouseEvent, press: MouseEvent): boolean =>
  Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY) < DOUBLE_PRESS_REACH;

const isDoubleClick = ({ type }: Event): boolean => type === 'dblclick';

function dispatchAgain(event: MouseEvent): void {
  const again = event instanceof PointerEvent ? new PointerEvent(event.type, event) : new MouseEvent(event.type, event);
  const element = deepElementAt(event, document) ?? document.body;
  const isLeftOut = !element.dispatchEvent(again) || event.type !== 'pointerdown' || isOnCanvas(again);
  if (!isLeftOut) element.closest<HTMLElement>(FOCUSABLE)?.focus({ preventScroll: true });
}

function deepElementAt(place: MouseEvent, root: Document | ShadowRoot): Element | null {
  const element = root.elementFromPoint(place.clientX, place.clientY);
  const inside = element?.shadowRoot && element.shadowRoot !== root ? deepElementAt(place, element.shadowRoot) : null;
  return inside ?? element;
}

export const isOnCanvas = ({ target }: Event): boolean =>
  target instanceof Element && target.closest('.materialized-canvas-viewport') !== null;
