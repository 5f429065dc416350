/**
 * What is typed right after something new was asked for is meant for that: a new slide, a copy, a shape and its words.
 * Such keys wait until it is there and selected, and come then in their order, as if they had just been pressed. When
 * another slide takes the place of the one on the canvas, presses there wait among them; and once words wait, any press
 * comes behind them.
 */
import { acceleratorTables } from '@velmora/core/interface/commands/accelerators';
import { COMMAND_KEYS } from '@velmora/core/interface/commands/command-keys';
import { matchesAccelerator } from '@velmora/core/interface/commands/key-presses';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { dialogStands, somethingStands } from '../../../kit/dialogs/dialog-stack.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { deepActiveElement, FOCUSABLE } from '../../../kit/focus/elements.ts';
import { focusKind } from '../../../kit/focus/focus-kind.ts';
import { keyboardLayout } from '../../../kit/page/page-host.ts';
import { type PlacementTool, setEditorUi } from '../../state/editor-ui-store.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { selectionNow } from '../../state/selection.ts';
import { textEditRequests } from '../../state/text-edit-requests.ts';
import { isThemeShown } from '../../state/theme-editing.ts';
import { bufferTypedKey, typedCharacter, type TypedInput } from '../../state/typed-keys.ts';

const awaited = new Set<symbol>();
let held: (KeyboardEvent | MouseEvent)[] = [];
let followers: (() => void)[] = [];
/** How many pages are about to be shown. */
let pages = 0;

/**
 * Runs what makes something new and selects it.
 *
 * @param work may let the keys go before it ends, when it turns out to take long
 */
export async function keysAwait<Result>(work: (letKeysGo: () => void) => Result): Promise<Awaited<Result>> {
  const id = Symbol('new');
  awaited.add(id);
  const letKeysGo = (): void => {
    awaited.delete(id);
    setTimeout(release); // whoever asked for it goes on first
  };
  try {
    return await work(letKeysGo);
  } finally {
    letKeysGo();
  }
}

/** What stands on the canvas goes: keys and presses are meant for the page that comes. */
export function inputAwaitsPage<Result>(shown: Promise<Result>): Promise<Result> {
  void keysAwait(() => pageShown(shown));
  return shown;
}

/** The same for presses alone: a Delete key that is held down would go on deleting after its author has let it go. */
export function pressesAwaitPage<Result>(shown: Promise<Result>): Promise<Result> {
  void pageShown(shown).then(release);
  return shown;
}

async function pageShown(shown: Promise<unknown>): Promise<void> {
  pages += 1;
  await shown.catch(() => undefined); // told by who asked for it
  await pageDrawn();
  pages -= 1;
}

/** A busy computer may need seconds for a slide. */
const PATIENCE_MS = 10_000;

function isDrawn(): boolean {
  const slideId = selectionNow()?.activeSlideId;
  return !slideId || canvasSlot('drawn')?.(slideId) !== null;
}

async function pageDrawn(): Promise<void> {
  if (isDrawn()) return;
  await new Promise<void>((resolve) => {
    const end = (): void => {
      clearTimeout(timer);
      stop?.();
      resolve();
    };
    const timer = setTimeout(end, PATIENCE_MS);
    const stop = canvasSlot('painted')?.subscribe(() => isDrawn() && end());
  });
}

/**
 * For who has keys wait for a field of his own.
 *
 * @param isThere called once nothing is awaited any more
 * @returns false when nothing new is awaited
 */
export function followNew(isThere: () => void): boolean {
  if (awaited.size > 0) followers.push(isThere);
  return awaited.size > 0;
}

export function holdKeysBehindNew(): () => void {
  const keys = ['keydown', 'keyup'] as const;
  const presses = ['pointerdown', 'pointermove', 'pointerup', 'mousedown', 'click', 'dblclick'] as const;
  for (const name of keys) window.addEventListener(name, holdKey, { capture: true });
  for (const name of presses) window.addEventListener(name, holdPress, { capture: true });
  return () => {
    for (const name of keys) window.removeEventListener(name, holdKey, { capture: true });
    for (const name of presses) window.removeEventListener(name, holdPress, { capture: true });
  };
}

function holdKey(event: KeyboardEvent): void {
  const isAwaited = held.length > 0 || (event.type === 'keydown' && (awaited.size > 0 || awaitsWords(event)));
  if (isAwaited && event.isTrusted && !event.isComposing && !belongsElsewhere(event)) hold(event);
}

/** Who opens words and selects all of them at once doesn't mean the objects of the slide. What follows waits, too. */
function awaitsWords(event: Event): boolean {
  const { gate, isLeft } = textEditRequests;
  if (gate.current === null || isLeft || !selectsAll(event)) return false;
  void keysAwait(() => textEditRequests.afterwards(() => undefined));
  return true;
}

function selectsAll(event: Event | undefined): boolean {
  const { menu } = acceleratorTables(interfacePlatform(), keyboardLayout());
  const isKey = event instanceof KeyboardEvent;
  return isKey && matchesAccelerator(event, menu.get('select-all')!, interfacePlatform());
}

function holdPress(event: MouseEvent): void {
  if (!event.isTrusted) return;
  if (event.type !== 'pointerdown') {
    if (held.some(isPress)) hold(event);
  } else if (isMousePress(event) && !isOnCanvas(event) && !somethingStands() && held.some(isTyped)) {
    hold(event);
    setTimeout(() => {
      if (held.includes(event)) held = held.filter((each) => !isPress(each));
    }, PATIENCE_MS);
  } else if (!isMousePress(event) || !isOnCanvas(event)) {
    forget();
  } else {
    if (pages === 0 && !isDrawn()) void inputAwaitsPage(Promise.resolve()); // another slide was chosen a moment ago
    const placementTool = pages === 0 ? heldTool() : undefined;
    if (pages === 0 && (placementTool || held.length === 0)) forget();
    else holdForNow(event);
    if (placementTool) setEditorUi({ placementTool, pathDrawing: false });
  }
}

/** What was pressed long ago would come as a surprise. */
function holdForNow(press: MouseEvent): void {
  hold(press);
  setTimeout(() => held.includes(press) && forget(), PATIENCE_MS);
}

function hold(event: KeyboardEvent | MouseEvent): void {
  held.push(event);
  event.preventDefault();
  event.stopImmediatePropagation();
}

const isTyped = (event: Event): boolean => event instanceof KeyboardEvent && typedCharacter(event) !== undefined;

const isPress = (event: Event): event is MouseEvent => event instanceof MouseEvent;

/** Fingers and pens are gone by the time at which their gesture would begin. */
const isMousePress = (event: MouseEvent): boolean =>
  event.button === 0 && event instanceof PointerEvent && event.pointerType === 'mouse';

const isOnCanvas = ({ target }: Event): boolean =>
  target instanceof Element && target.closest('.materialized-canvas-viewport') !== null;

/** What a control does with a key by itself: the browser does it only for real ones. */
const OF_CONTROLS = /^(Enter| |Tab|Escape|Home|End|Arrow.+|Page.+)$/;

function belongsElsewhere(event: KeyboardEvent): boolean {
  const { key, ctrlKey, metaKey } = event;
  const element = deepActiveElement();
  const { text, scope, keepsKeys } = focusKind(element);
  // The words stand there, and are about to be selected.
  if (selectsAll(held[0]) && !dialogStands()) return false;
  // Words of the slide that is about to go may even open now: what was typed for them is on its way there.
  const isGoing = pages > 0 && element?.getRootNode() instanceof ShadowRoot;
  // The outline has keys wait for its next field.
  if ((text !== null && !isGoing) || keepsKeys || dialogStands()) return true;
  if (ctrlKey || metaKey) return held.length === 0 && opensField(event);
  const { gate, isLeft } = textEditRequests;
  const isForWords = pages === 0 && (gate.current !== null || gate.preparing !== null) && !isLeft;
  const isOnControl = scope === null && element !== null && element !== document.body && !isGoing;
  return isForWords || (isOnControl && OF_CONTROLS.test(key));
}

/** Words of an input method can't wait for their field. What is chosen there does: see `followNew`. */
function opensField(event: KeyboardEvent): boolean {
  const { menu } = acceleratorTables(interfacePlatform(), keyboardLayout());
  return matchesAccelerator(event, menu.get('command-palette')!, interfacePlatform());
}

function release(): void {
  if (awaited.size === 0) {
    const told = followers;
    followers = [];
    for (const isThere of told) isThere();
  }
  while (awaited.size === 0 && held.length > 0) {
    if (held[0]!.type === 'pointerdown') {
      if (pages > 0) return;
      if (!isDrawn()) {
        void inputAwaitsPage(Promise.resolve()); // a key before it has chosen another slide
        return;
      }
    }
    if (held[0]!.type === 'keydown' && awaitsWords(held[0]!)) return;
    const event = held.shift()!;
    if (isPress(event)) pressAgain(event);
    else typeAgain(event);
  }
}

function typeAgain(event: KeyboardEvent): void {
  const element = deepActiveElement() ?? document.body;
  const input: TypedInput = { text: '' };
  if (event.type === 'keydown' && element instanceof HTMLElement && element.isContentEditable) {
    bufferTypedKey(input, event); // the browser writes nothing that nobody types
  }
  if (input.text !== '' && editorSessions.session?.insertText) {
    editorSessions.session.insertText(input.text);
    return;
  }
  const modifierAltGraph = event.getModifierState('AltGraph');
  const { type, key, code, location, repeat, ctrlKey, shiftKey, altKey, metaKey } = event;
  const pressed = { key, code, location, repeat, ctrlKey, shiftKey, altKey, metaKey, modifierAltGraph };
  const again = new KeyboardEvent(type, { ...pressed, bubbles: true, cancelable: true, composed: true });
  element.dispatchEvent(again);
}

const [DOUBLE_PRESS_MS, DOUBLE_PRESS_REACH] = [500, 5];

/** The last presses that may become a double click. A drag isn't among them. */
let clicks: readonly MouseEvent[] = [];

function pressAgain(event: MouseEvent): void {
  if (event.type === 'pointerdown') clicks = [...clicks.filter((last) => isClose(event, last)), event];
  if (event.type === 'pointerup') clicks = clicks.filter((press) => isClose(event, press));
  dispatchAgain(event);
  if (event.type !== 'pointerup' || clicks.length < 2) return;
  clicks = [];
  // The browser tells of no double click where another slide came between its presses.
  if (!held.some(({ type }) => type === 'dblclick')) dispatchAgain(new MouseEvent('dblclick', event));
}

const isClose = (event: MouseEvent, press: MouseEvent): boolean =>
  event.timeStamp - press.timeStamp < DOUBLE_PRESS_MS &&
  Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY) < DOUBLE_PRESS_REACH;

function dispatchAgain(event: MouseEvent): void {
  const again = event instanceof PointerEvent ? new PointerEvent(event.type, event) : new MouseEvent(event.type, event);
  const element = deepElementAt(event, document) ?? document.body;
  const isLeftOut = !element.dispatchEvent(again) || event.type !== 'pointerdown' || isOnCanvas(again);
  // The browser does it only for real presses.
  if (!isLeftOut) element.closest<HTMLElement>(FOCUSABLE)?.focus({ preventScroll: true });
}

function deepElementAt(place: MouseEvent, root: Document | ShadowRoot): Element | null {
  const element = root.elementFromPoint(place.clientX, place.clientY);
  const inside = element?.shadowRoot && element.shadowRoot !== root ? deepElementAt(place, element.shadowRoot) : null;
  return inside ?? element;
}

/** Its author goes on with what he sees: nothing that was typed before may reach that. */
function forget(): void {
  awaited.clear();
  held = [];
}

const TOOLS = [
  ['insert-text', 'text'],
  ['insert-rectangle', 'rectangle'],
  ['insert-ellipse', 'ellipse'],
] as const;

/** The one that was taken up for the next press: its author sees at once what he draws, also beside what isn't there yet. */
function heldTool(): PlacementTool | undefined {
  const keys = held.filter((event): event is KeyboardEvent => event.type === 'keydown');
  const last = keys.pop();
  if (!last || held.some(isPress) || keys.some(({ key }) => key !== 'Escape')) return undefined;
  if (keys.length > 0 && isThemeShown(runtimeNow())) return undefined; // he leaves it, and draws on the slide
  return TOOLS.find(([id]) => matchesAccelerator(last, COMMAND_KEYS[id].page!, interfacePlatform()))?.[1];
}
