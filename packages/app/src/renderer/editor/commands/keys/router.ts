/**
 * Where key presses in the editor go. Each step may take a key; the first that does ends its way. Menus register no keys
 * in these windows, so those of the menus are handled here as well.
 *
 * The router listens on the document: the shell prevents the browser's own keys on the window, after it.
 */
import { matchesAccelerator } from '@velmora/core/interface/commands/key-presses';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { devToolsKey } from '../../../../shared/dev-tools-key.ts';
import { dialogStands, somethingStands } from '../../../kit/dialogs/dialog-stack.ts';
import type { FocusKind } from '../../../kit/focus/focus-kind.ts';
import { isTaken, takeKey } from '../../../kit/focus/taken-keys.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { editorBridge } from '../../state/editor-page.ts';
import { editorUi, putDownTool } from '../../state/editor-ui-store.ts';
import { areWordsLost, forgetLostWords } from '../../state/lost-words.ts';
import { abandonEmptyText, textEditRequests } from '../../state/text-edit-requests.ts';
import { typedCharacter } from '../../state/typed-keys.ts';
import { canRunCommand, dispatchCommand } from '../dispatch.ts';
import { dismissComments } from '../comments.ts';
import { deselect, focusNow } from '../history.ts';
import { leaveTheme } from '../theme-editing.ts';
import { insertToolObject } from '../insert.ts';
import { arrowKey, resetNudgeChain } from './arrow-keys.ts';
import { beginWords, takesWords } from './begin-words.ts';
import { commandOfKey, isOnObjects, undoesElsewhere } from './command-of-key.ts';
import { composingKey } from './composed-words.ts';
import {
  awaitNextLetter,
  beginningOfWord,
  dropWord,
  isOfDroppedWord,
  isOfWords,
  keepPanKey,
  withBlankBefore,
} from './first-letter.ts';
import { endRow, runLetter, wordBefore } from './letters-in-a-row.ts';
import { keysAwait } from './new-on-its-way.ts';
import { missingWords } from './missing-words.ts';
import { cyclePanes } from './pane-cycling.ts';
import { selectNeighbour } from './tab-key.ts';

/** Answers whether it took the key. */
type KeyStep = (event: KeyboardEvent, focus: FocusKind) => boolean;

const STEPS: readonly KeyStep[] = [
  lostKey,
  typedAhead,
  secondLetter,
  (event) => canvasSlot('optionKey')?.(event) ?? false,
  panKey,
  (event) => canvasSlot('modeKeys')?.(event) ?? false,
  armedTool,
  windowKeys,
  commandKeys,
  typingKey,
  tabKey,
  arrowKey,
  escapeKey,
];

export function installKeyRouter(page: Document = document): () => void {
  const route = (event: KeyboardEvent): void => {
    if (isTaken(event) || composingKey(event)) return;
    const focus = focusNow();
    if (!STEPS.some((step) => step(event, focus))) return;
    if (event.key === 'Tab' || event.key === 'Escape') resetNudgeChain();
    takeKey(event);
    event.preventDefault();
  };
  const released = (event: KeyboardEvent): void => {
    if (!canvasSlot('optionKey')?.(event)) canvasSlot('panKey')?.(event);
  };
  page.addEventListener('keydown', route);
  page.addEventListener('keyup', released);
  page.addEventListener('pointerdown', endRow, { capture: true });
  return () => {
    page.removeEventListener('keydown', route);
    page.removeEventListener('keyup', released);
    page.removeEventListener('pointerdown', endRow, { capture: true });
  };
}

/**
 * Somebody has deleted the words in which their author is typing. His keys run no commands and write nothing elsewhere;
 * Escape tells that he knows.
 */
function lostKey(event: KeyboardEvent, focus: FocusKind): boolean {
  if (!areWordsLost() || focus.text !== null) return false;
  if (event.key === 'Escape') forgetLostWords();
  return event.key === 'Escape' || isOfWords(event);
}

/** For words that aren't open yet. What is pressed once they are left comes behind them. */
function typedAhead(event: KeyboardEvent): boolean {
  const isTaken = textEditRequests.takesKey(event, abandonEmptyText);
  const leaves = isTaken && event.key === 'Escape' && textEditRequests.isLeft;
  if (leaves) void keysAwait(() => textEditRequests.afterwards(() => undefined));
  return isTaken;
}

function panKey(event: KeyboardEvent): boolean {
  const pans = canvasSlot('panKey')?.(event) ?? false;
  if (pans && !event.repeat) keepPanKey(event);
  return pans;
}

function armedTool(event: KeyboardEvent, focus: FocusKind): boolean {
  const { placementTool, pathDrawing } = editorUi();
  if ((!placementTool && !pathDrawing) || !isOnObjects(focus)) return false;
  if (event.key === 'Escape') putDownTool();
  else if (event.key === 'Enter' && placementTool && !event.ctrlKey && !event.metaKey)
    void insertToolObject(placementTool);
  else if (placementTool === 'text' && typesWords(event)) {
    void insertToolObject('text');
    textEditRequests.takesKey(event, abandonEmptyText);
  } else return false;
  return true;
}

/** The space bar pans. */
const typesWords = (event: KeyboardEvent): boolean => (typedCharacter(event) ?? ' ') !== ' ';

function typingKey(event: KeyboardEvent, focus: FocusKind): boolean {
  if (!beginsWords(event, focus)) return false;
  beginWords(withBlankBefore(event));
  return true;
}

/** Closing and quitting are no commands: they ask like the window's own button does. */
function windowKeys(event: KeyboardEvent): boolean {
  const platform = interfacePlatform();
  if (matchesAccelerator(event, 'CmdOrCtrl+W', platform)) editorBridge().closeWindow();
  else if (matchesAccelerator(event, 'CmdOrCtrl+Q', platform)) editorBridge().quit();
  else if (matchesAccelerator(event, devToolsKey(platform), platform)) void editorBridge().toggleDevTools();
  else if (event.key === 'F6') return cyclePanes(document.body, event.shiftKey);
  else return false;
  return true;
}

function commandKeys(event: KeyboardEvent, focus: FocusKind): boolean {
  const command = commandOfKey(event, focus);
  if (command === undefined) return undoesElsewhere(event, focus);
  const isLetter = typesWords(event);
  const surface = isOnObjects(focus) ? 'objects' : undefined;
  const run = () => dispatchCommand(command, { surface, ...(isLetter && { byLetter: true }) });
  if (beginsWords(event, focus)) {
    const letter = withBlankBefore(event);
    awaitNextLetter(letter, () => runLetter(run, letter));
  } else if (isLetter) runLetter(run);
  else void run();
  return true;
}

function beginsWords(event: KeyboardEvent, focus: FocusKind): boolean {
  return typesWords(event) && takesWords(focus);
}

function secondLetter(event: KeyboardEvent, focus: FocusKind): boolean {
  const typed = beginningOfWord(event);
  if (typed === undefined) return laterLetter(event, focus);
  if (missingWords() || canRunCommand('edit-text')) beginWords(typed);
  else dropWord();
  return true;
}

/** The letter before it has run its command. */
function laterLetter(event: KeyboardEvent, focus: FocusKind): boolean {
  if (focus.text !== null || (focus.keepsKeys && focus.scope === null)) return false;
  if (isOfDroppedWord(event) && !beginsWords(event, focus)) return true;
  const word = wordBefore(event, focus);
  if (!word) return false;
  const { begins, isTakenBack } = word;
  // An edit behind them could no longer be told from what they did.
  void keysAwait(() => isTakenBack.then(() => (begins === undefined ? dropWord() : beginWords(begins + event.key))));
  return true;
}

function tabKey(event: KeyboardEvent, focus: FocusKind): boolean {
  const isPlain = event.key === 'Tab' && !event.ctrlKey && !event.altKey && !event.metaKey;
  return (
    isPlain && focus.scope === 'objects' && focus.text === null && !dialogStands() && selectNeighbour(event.shiftKey)
  );
}

function escapeKey(event: KeyboardEvent, focus: FocusKind): boolean {
  return (
    event.key === 'Escape' &&
    focus.text === null &&
    !somethingStands() && // it closes that first, also when the keyboard is on the canvas again
    (dismissComments() || deselect() || leaveTheme())
  );
}
