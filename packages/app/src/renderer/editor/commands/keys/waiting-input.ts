/**
 * The one place where keys and presses wait, all in one row. What is typed right after something was asked for is meant for
 * that: something new, such as a slide, a copy, a shape and its words, or what an undo brings back (`new-on-its-way`); a
 * command that was chosen in a menu (`keys-behind-command`); or the words that are about to open. Once it is there and
 * selected, everything comes in its order, as if it had just been pressed.
 *
 * When another slide takes the place of the one on the canvas, presses there wait among the keys; and once words wait, any
 * press comes behind them. What is typed doesn't have to wait for words that open, until something comes that does: they
 * take it along as text (`text-edit-requests`).
 */
import { dialogStands, somethingStands } from '../../../kit/dialogs/dialog-stack.ts';
import { deepActiveElement, isTextEntry } from '../../../kit/focus/elements.ts';
import { focusKind, SESSION_HISTORY } from '../../../kit/focus/focus-kind.ts';
import { isTurning } from '../../../kit/history-turn.ts';
import { runtimeNow, windowSession } from '../../state/editor-page.ts';
import { setEditorUi } from '../../state/editor-ui-store.ts';
import { textEditRequests } from '../../state/text-edit-requests.ts';
import { keyText, typedCharacter } from '../../state/typed-keys.ts';
import { isBesideCommand, isCommandAwaited } from './keys-behind-command.ts';
import { isKeyOf } from './keys-of.ts';
import {
  awaitNothing,
  inputAwaitsPage,
  isNewAwaited,
  isPageAwaited,
  isPageDrawn,
  keysAwait,
  PATIENCE_MS,
  whenNewComes,
} from './new-on-its-way.ts';
import { isOnCanvas, letGoAfterwards, pressAgain } from './pressed-again.ts';
import { toolAskedFor } from './tool-asked-for.ts';
import { typeAgain } from './typed-again.ts';

let held: (KeyboardEvent | MouseEvent)[] = [];

export function holdWaitingInput(): () => void {
  whenNewComes(release);
  const keys = ['keydown', 'keyup'] as const;
  const presses = ['pointerdown', 'pointermove', 'pointerup', 'mousedown', 'click', 'dblclick'] as const;
  for (const name of keys) window.addEventListener(name, holdKey, { capture: true });
  for (const name of presses) window.addEventListener(name, holdPress, { capture: true });
  return () => {
    for (const name of keys) window.removeEventListener(name, holdKey, { capture: true });
    for (const name of presses) window.removeEventListener(name, holdPress, { capture: true });
  };
}

const isAwaited = (): boolean => isNewAwaited() || isCommandAwaited();

function holdKey(event: KeyboardEvent): void {
  if (!event.isTrusted || event.isComposing || belongsElsewhere(event)) return;
  if (held.length > 0 || (isKeyDown(event) && (isAwaited() || awaitsWords(event) || awaitsWhole(event)))) hold(event);
}

/** A presentation is seen before the whole of it is there, for which commands and words are. */
function awaitsWhole(event: KeyboardEvent): boolean {
  const { snapshot, opening } = runtimeNow();
  const isForWhole = event.ctrlKey || event.metaKey || event.altKey || KEYS_FOR_WHOLE.test(event.key);
  if (!opening || !snapshot || !isForWhole) return false;
  void keysAwait(() => {
    return new Promise<void>((settle) => {
      const stop = windowSession().runtime.subscribe((state) => {
        if (state.opening) return;
        stop();
        settle();
      });
    });
  });
  return true;
}

/** They run commands or begin words. Arrow keys move what is seen, and the space bar pans, from the beginning. */
const KEYS_FOR_WHOLE = /^(\S|Home|End|Page.+|Enter|Backspace|Delete)$/u;

/**
 * Who opens words and selects all of them at once doesn't mean the objects of the slide, who undoes what he typed doesn't
 * mean the step before it, and who moves the caret doesn't mean the word on which he clicked. What follows waits, too.
 */
function awaitsWords(event: KeyboardEvent): boolean {
  const { isAwaited: areAwaited, isLeft } = textEditRequests;
  if (!areAwaited || !(turnsHistory(event) || (!isLeft && actsInWords(event)))) return false;
  void keysAwait(() => textEditRequests.afterwards(() => undefined));
  return true;
}

const turnsHistory = (event: Event): boolean => isKey(event) && isKeyOf(['undo', 'redo'], event);

const SLIDE_KEYS = ['next-slide', 'previous-slide', 'first-slide', 'last-slide'] as const;

const goesToSlide = (event: Event): boolean => isKey(event) && isKeyOf(SLIDE_KEYS, event);

/** It moves the caret, selects, deletes a whole word or runs a command: words that are about to open can't take it as text. */
const actsInWords = (event: KeyboardEvent): boolean => ACTING.test(event.key) && keyText(event) === undefined;

const ACTING = /^(.|Home|End|Arrow.+|Page.+|Enter|Tab|Backspace|Delete)$/u;

function holdPress(event: MouseEvent): void {
  if (!event.isTrusted) return;
  if (event.type !== 'pointerdown') goOnWithPress(event);
  else if (!isMousePress(event)) forget();
  else if (isOnCanvas(event)) pressOnCanvas(event);
  else if (held.some(isMeant) && !somethingStands()) holdForNow(event, () => (held = held.filter(isKey)));
  else forget();
}

/** What was typed or undone before a press is done all the same, and the press is for the slide that was gone to. */
const isMeant = (event: Event): boolean => isTyped(event) || turnsHistory(event) || goesToSlide(event);

function goOnWithPress(event: MouseEvent): void {
  if (held.some(isPress)) hold(event);
  else if (event.type === 'pointerup') {
    const isTold = letGoAfterwards(event);
    if (isTold) void keysAwait(() => isTold);
  }
}

function pressOnCanvas(event: MouseEvent): void {
  if (!isPageAwaited() && !isPageDrawn()) void inputAwaitsPage(Promise.resolve()); // it was chosen a moment ago
  const placementTool = isPageAwaited() || held.some(isPress) ? undefined : toolAskedFor(held.filter(isKeyDown));
  if (!isPageAwaited() && (placementTool || held.length === 0)) forget();
  else holdForNow(event, forget);
  if (placementTool) setEditorUi({ placementTool, pathDrawing: false });
}

/** What was pressed long ago would come as a surprise. */
function holdForNow(press: MouseEvent, dropped: () => void): void {
  hold(press);
  setTimeout(() => held.includes(press) && dropped(), PATIENCE_MS);
}

function hold(event: KeyboardEvent | MouseEvent): void {
  if (!isKeptDown(event)) held.push(event);
  event.preventDefault();
  event.stopImmediatePropagation();
}

/** It waits once, so that nothing goes on when its author lets it go. */
const isKeptDown = (event: Event): boolean =>
  isKey(event) && event.repeat && held.some((key) => isKeyDown(key) && key.code === event.code);

const isTyped = (event: Event): boolean => isKey(event) && typedCharacter(event) !== undefined;

const isKey = (event: Event): event is KeyboardEvent => event instanceof KeyboardEvent;

const isKeyDown = (event: Event): event is KeyboardEvent => event.type === 'keydown';

const isPress = (event: Event): event is MouseEvent => event instanceof MouseEvent;

/** Fingers and pens are gone by the time at which their gesture would begin. */
const isMousePress = (event: MouseEvent): boolean =>
  event.button === 0 && event instanceof PointerEvent && event.pointerType === 'mouse';

/** What a control does with a key by itself: the browser does it only for real ones. */
const OF_CONTROLS = /^(Enter| |Tab|Escape|Home|End|Arrow.+|Page.+)$/;

function belongsElsewhere(event: KeyboardEvent): boolean {
  const element = deepActiveElement();
  if (isCommandAwaited()) return OF_INPUT_METHODS.test(event.key) || isBesideCommand(element);
  if (dialogStands() || event.key === 'Process') return true;
  // Who undoes or redoes writes on where that leads, and nothing overtakes what waits already.
  if (held.length > 0 ? isTextEntry(element) : isTurning() && isWords(element))
    return OF_INPUT_METHODS.test(event.key) || opensField(event);
  const { text, scope, keepsKeys } = focusKind(element);
  // Words of the slide that is about to go may even open now: what was typed for them is on its way there.
  const isGoing = isPageAwaited() && element?.getRootNode() instanceof ShadowRoot;
  // The outline has keys wait for its next field.
  if ((text !== null && !isGoing) || keepsKeys) return true;
  if (event.ctrlKey || event.metaKey) return opensField(event);
  const isOnControl = scope === null && element !== null && element !== document.body && !isGoing;
  return comesAlong(event) || (isOnControl && OF_CONTROLS.test(event.key));
}

/** Words that are about to open take what is typed for them by themselves, unless something else comes first. */
function comesAlong(event: KeyboardEvent): boolean {
  const { isAwaited: areAwaited, isLeft } = textEditRequests;
  return held.length === 0 && !isPageAwaited() && areAwaited && !isLeft && !actsInWords(event);
}

/** Those of input methods can't wait, nor those without a name, with which the host has the browser edit. */
const OF_INPUT_METHODS = /^(Process|Dead|Unidentified|)$/;

/** Fields whose undo is that of the presentation are among them. */
const isWords = (element: Element | null): boolean =>
  isTextEntry(element) && (element.isContentEditable || element.hasAttribute(SESSION_HISTORY));

const FIELD_OPENERS = ['command-palette', 'find', 'find-replace'] as const;

/** Words of an input method can't wait for their field. What is asked for there does: see `followNew`. */
const opensField = (event: KeyboardEvent): boolean => held.length === 0 && isKeyOf(FIELD_OPENERS, event);

function release(): void {
  while (!isAwaited() && held.length > 0) {
    const next = held[0]!;
    if (next.type === 'pointerdown' && isPageAwaited()) return;
    if (next.type === 'pointerdown' && !isPageDrawn()) {
      void inputAwaitsPage(Promise.resolve()); // a key before it has chosen another slide
      return;
    }
    if (isKeyDown(next) && awaitsWords(next)) return;
    held.shift();
    const isWritten = isTyped(next) && isTextEntry(deepActiveElement());
    if (isPress(next)) pressAgain(next, held);
    else typeAgain(next);
    // What a command changes, and the field that it opens, can take the next key only when this turn has ended.
    if (isKeyDown(next) && !isWritten) void keysAwait(() => undefined);
  }
}

/** Its author goes on with what he sees: nothing that was typed before may reach that. */
function forget(): void {
  awaitNothing();
  held = [];
}
