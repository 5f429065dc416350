/**
 * Words of an input method that begin where no text is open yet. Browsers let one work only in an element that takes
 * text, so the element with the keyboard does for as long as letters would begin words. What is put together shows on the
 * slide at once, and comes to the editor of its text as a whole: an editor that opened before would cut it in two.
 */
import { withCellWords } from '@velmora/core/objects/tables/table-words';
import { somethingStands } from '../../../kit/dialogs/dialog-stack.ts';
import { deepActiveElement } from '../../../kit/focus/elements.ts';
import { type FocusKind, focusKind } from '../../../kit/focus/focus-kind.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { cellInMind } from '../../state/cell-in-mind.ts';
import { type EditTarget, editKindForSelection } from '../../state/edit-kind.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { editorUi, editorUiStore } from '../../state/editor-ui-store.ts';
import { followSelection } from '../../state/selection.ts';
import { activeSlide } from '../../state/shown-objects.ts';
import { textEditRequests } from '../../state/text-edit-requests.ts';
import { canRunCommand, dispatchCommand } from '../dispatch.ts';
import { insertToolObject } from '../insert.ts';
import { beginWords, takesWords } from './begin-words.ts';
import { commandOfKey, isOnObjects } from './command-of-key.ts';
import { awaitNextLetter, forgetLetter } from './first-letter.ts';
import { missingWords } from './missing-words.ts';
import { followNew, isNewAwaited } from './new-on-its-way.ts';

interface Composition {
  readonly element: HTMLElement;
  readonly context: EditContext;
  isUnderway: boolean;
}

let open: Composition | undefined;

export function followInputMethods(page: Document = document): () => void {
  if (typeof EditContext === 'undefined') return () => undefined; // an older browser of the author's own
  page.addEventListener('focusin', look);
  const stops = [
    followSelection(() => {
      look();
      setTimeout(keepKeys);
    }),
    editorUiStore.subscribe((ui, before) => ui.placementTool !== before.placementTool && look()),
  ];
  return () => {
    page.removeEventListener('focusin', look);
    for (const stop of stops) stop();
    close();
  };
}

/** After whatever moves the keyboard or selects. What is being put together ends once the keyboard has left it. */
function look(): void {
  const element = deepActiveElement();
  if (open?.isUnderway) {
    if (element !== open.element) end(open); // an element that is gone tells of no end
    return;
  }
  const isHost = element instanceof HTMLElement && HOSTS.has(element.localName) && mayTakeWords(focusKind(element));
  if (isHost && element === open?.element) return;
  close();
  if (isHost) open = opened(element);
}

/** A control of the inspector may have gone with what was selected, and the keyboard with it. */
function keepKeys(): void {
  const isNowhere = document.activeElement === document.body && !somethingStands();
  if (isNowhere && mayTakeWords(focusKind(document.body))) canvasSlot('viewport')?.takeKeys();
}

/** In the list of slides they may be for a new one that is about to come, and with the tool for it for a new text. */
function mayTakeWords(focus: FocusKind): boolean {
  if (takesWords(focus)) return true;
  const isForNew = focus.scope === 'slides' ? focus.text === null : isOnObjects(focus) && hasTextTool();
  return isForNew && canRunCommand('insert-text');
}

const hasTextTool = (): boolean => editorUi().placementTool === 'text';

/** Browsers allow it for no others of those that have the keyboard here. */
const HOSTS: ReadonlySet<string> = new Set(['div', 'section']);

function close(): void {
  const closed = open;
  open = undefined; // its end is told right away
  if (!closed) return;
  closed.element.editContext = null;
  closed.element.style.removeProperty('caret-color');
}

function opened(element: HTMLElement): Composition {
  const context = new EditContext!();
  const composition = { element, context, isUnderway: false };
  const isOpen = () => open === composition;
  context.addEventListener('compositionstart', () => isOpen() && begin(composition));
  context.addEventListener('textupdate', () => {
    if (!isOpen()) return;
    if (composition.isUnderway) show(context);
    else end(composition); // an emoji, or what was dictated
  });
  context.addEventListener('characterboundsupdate', () => placeCandidates(context));
  context.addEventListener('compositionend', () => isOpen() && end(composition));
  element.editContext = context;
  element.style.caretColor = 'transparent'; // the browser draws one as in a field, though nothing is written there
  return composition;
}

function begin(composition: Composition): void {
  composition.isUnderway = true;
  textEditRequests.composing(true);
  if (hasTextTool()) void insertToolObject('text');
}

function end(composition: Composition): void {
  const { text } = composition.context;
  composition.context.updateText(0, text.length, '');
  composition.isUnderway = false;
  forgetLetter(); // it was the first of these words
  const arrive = (): void => {
    const isDone = text.trim() === '' || textEditRequests.takesWords(text);
    textEditRequests.composing(false);
    if (!isDone && takesWords(focusKind(composition.element))) beginWords(text);
    void textEditRequests.afterwards(() => open?.isUnderway || canvasSlot('tryWords')?.(null));
    look();
  };
  if (!followNew(arrive)) arrive();
}

// What shows meanwhile

function show(context: EditContext): void {
  if (isNewAwaited()) return; // they aren't meant for what stands there now
  const { snapshot } = runtimeNow();
  const target = missingWords() ?? (snapshot && editKindForSelection(snapshot.document, 'text'));
  const object = target && activeSlide()?.objects.find(({ id }) => id === target.objectId);
  if (!object) return;
  const place = { slideId: target!.slideId, objectId: object.id };
  const words = textEditRequests.waitingText + context.text;
  const value = object.type === 'table' ? tableWith(words, place, object.text) : `${object.text ?? ''}${words}`;
  if (value !== undefined) canvasSlot('tryWords')?.({ type: 'setText', ...place, value });
  placeCandidates(context);
}

/** They replace those of the cell that was pressed. */
function tableWith(words: string, place: EditTarget, table = ''): string | undefined {
  const focus = cellInMind.focusIn(place);
  return focus?.kind === 'cell' ? withCellWords(table, focus, words) : undefined;
}

/** The list of an input method opens below the object. */
function placeCandidates(context: EditContext): void {
  const box = canvasSlot('viewport')?.selection() ?? canvasSlot('viewport')?.bounds()?.slide;
  if (!box) return;
  context.updateControlBounds(box);
  context.updateSelectionBounds(box);
  context.updateCharacterBounds(
    0,
    Array.from(context.text, () => box),
  );
}

// Letters that run commands

/**
 * A letter that runs a command is one with an input method as well, when no other follows soon.
 *
 * @returns whether the key belongs to what is put together
 */
export function composingKey(event: KeyboardEvent): boolean {
  if (!open || event.target !== open.element || !(event.isComposing || event.key === 'Process')) return false;
  forgetLetter();
  if (open.isUnderway || !event.isTrusted) return true;
  const letter = /^Key([A-Z])$/.exec(event.code)?.[1];
  if (letter === undefined) return true;
  const { code, ctrlKey, shiftKey, altKey, metaKey } = event;
  const key = shiftKey ? letter : letter.toLowerCase();
  const focus = focusKind(open.element);
  const command = commandOfKey(new KeyboardEvent('keydown', { key, code, ctrlKey, shiftKey, altKey, metaKey }), focus);
  if (command !== undefined) {
    awaitNextLetter('', () => {
      drop();
      void dispatchCommand(command, { surface: 'objects' });
    });
  }
  return true;
}

function drop(): void {
  close();
  textEditRequests.composing(false);
  canvasSlot('tryWords')?.(null);
  setTimeout(look); // the keyboard may stay where it is
}
