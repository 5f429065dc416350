/**
 * Where key presses in the editor go. Each step may take a key; the first that does ends its way. Menus register no keys
 * in these windows, so those of the menus are handled here as well.
 *
 * The router listens on the document: the shell prevents the browser's own keys on the window, after it.
 */
import { APP_COMMANDS } from '@velmora/core/interface/commands/command-catalogue';
import { acceleratorTables } from '@velmora/core/interface/commands/accelerators';
import { COMMAND_KEYS, type AppCommandId, type CommandKeys } from '@velmora/core/interface/commands/command-keys';
import { matchesAccelerator } from '@velmora/core/interface/commands/key-presses';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { devToolsKey } from '../../../../shared/dev-tools-key.ts';
import { dialogStands, somethingStands } from '../../../kit/dialogs/dialog-stack.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import type { FocusKind } from '../../../kit/focus/focus-kind.ts';
import { isTaken, takeKey } from '../../../kit/focus/taken-keys.ts';
import { keyboardLayout } from '../../../kit/page/page-host.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { editorBridge } from '../../state/editor-page.ts';
import { editorUi, putDownTool } from '../../state/editor-ui-store.ts';
import { abandonEmptyText, textEditRequests } from '../../state/text-edit-requests.ts';
import { typedCharacter } from '../../state/typed-keys.ts';
import { canRunCommand, dispatchCommand } from '../dispatch.ts';
import { dismissComments } from '../comments.ts';
import { deselect, focusNow } from '../history.ts';
import { leaveTheme } from '../theme-editing.ts';
import { insertToolObject } from '../insert.ts';
import { arrowKey, resetNudgeChain } from './arrow-keys.ts';
import {
  awaitNextLetter,
  beginningOfWord,
  dropWord,
  isOfDroppedWord,
  keepPanKey,
  withBlankBefore,
} from './first-letter.ts';
import { isKeyOf } from './keys-of.ts';
import { keysAwait } from './new-on-its-way.ts';
import { mayMeanWords, missingWords, typeWords } from './missing-words.ts';
import { cyclePanes } from './pane-cycling.ts';
import { selectNeighbour } from './tab-key.ts';

/** Answers whether it took the key. */
type KeyStep = (event: KeyboardEvent, focus: FocusKind) => boolean;

const STEPS: readonly KeyStep[] = [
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
    if (isTaken(event)) return;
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
  return () => {
    page.removeEventListener('keydown', route);
    page.removeEventListener('keyup', released);
  };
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
  if ((!placementTool && !pathDrawing) || !isObjectScope(focus)) return false;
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

/** What the browser does in a field by itself, and at once: a command would come behind what is typed next. */
const FIELD_EDITS: ReadonlySet<AppCommandId> = new Set(['cut', 'copy', 'paste', 'paste-and-match-style', 'delete']);

const SELECTING: ReadonlySet<AppCommandId> = new Set(['select-all', 'select-all-slides']);

/** A field that is empty can leave them to the presentation. */
const HISTORY: ReadonlySet<AppCommandId> = new Set(['undo', 'redo']);

function isFieldsOwn(id: AppCommandId, { text, sessionHistory, leavesHistory }: FocusKind): boolean {
  if (text === null || (leavesHistory && HISTORY.has(id))) return false;
  if (FIELD_EDITS.has(id)) return true;
  // Fields of an open editor session undo through that, and opened words know what all of them are.
  if (SELECTING.has(id)) return !sessionHistory || !editorSessions.session?.selectAll;
  return HISTORY.has(id) && !sessionHistory;
}

/**
 * With nothing left to undo the browser would go on with what was typed in some field, and take the keyboard there.
 */
function undoesElsewhere(event: KeyboardEvent, { text, leavesHistory }: FocusKind): boolean {
  return (text === null || leavesHistory) && isKeyOf([...HISTORY], event);
}

/** They have the keys that zoom in: on opened words. A selection as a whole would change by surprise. */
const BASELINES: ReadonlySet<AppCommandId> = new Set(['format-superscript', 'format-subscript']);

function commandKeys(event: KeyboardEvent, focus: FocusKind): boolean {
  const command = commandOf(event, focus);
  if (command === undefined) return undoesElsewhere(event, focus);
  const run = () => void dispatchCommand(command, isObjectScope(focus) ? { surface: 'objects' } : {});
  const mayBeWord = typesWords(event) && isObjectScope(focus) && mayMeanWords();
  if (mayBeWord || beginsWords(event, focus)) awaitNextLetter(withBlankBefore(event), run);
  else run();
  return true;
}

/** Typing opens the words of the selected object; with none selected, those that a new slide waits for. */
function beginsWords(event: KeyboardEvent, focus: FocusKind): boolean {
  if (!typesWords(event)) return false;
  const isOnObject = isObjectScope(focus) || (focus.scope === 'layers' && focus.text === null);
  if (isOnObject && canRunCommand('edit-text')) return true;
  const isOnSlide = isOnObject || isInScope('slides', focus);
  return isOnSlide && canRunCommand('insert-text') && missingWords() !== null;
}

function beginWords(typed: string): void {
  const missing = missingWords();
  if (missing) typeWords(missing, typed.trimStart());
  else void dispatchCommand('edit-text', { words: { typed } });
}

function secondLetter(event: KeyboardEvent): boolean {
  if (isOfDroppedWord(event)) return true;
  const typed = beginningOfWord(event);
  if (typed === undefined) return false;
  if (missingWords() || canRunCommand('edit-text')) beginWords(typed);
  else dropWord();
  return true;
}

/** R scales what is selected in space, and makes a rectangle where nothing is. */
const KEYED_COMMANDS = [
  ['scale-tool', COMMAND_KEYS['scale-tool']],
  ...Object.entries(COMMAND_KEYS),
] as readonly (readonly [AppCommandId, CommandKeys])[];

/** The command that a key runs now. One that has the key to itself in this place comes before one that has it anywhere. */
function commandOf(event: KeyboardEvent, focus: FocusKind): AppCommandId | undefined {
  const { menu, renderer } = acceleratorTables(interfacePlatform(), keyboardLayout());
  const inField = focus.text !== null;
  const isPlain = !event.ctrlKey && !event.metaKey && !event.altKey;
  // Words, and controls with keys of their own, keep everything that isn't a shortcut. No control pages by itself.
  const isKept = inField || (focus.keepsKeys && focus.scope === null && !event.key.startsWith('Page'));
  if (isPlain && !/^F\d/.test(event.key) && isKept) return undefined;
  const matches = (keys: string | undefined, byCode = false): boolean =>
    keys !== undefined && matchesAccelerator(event, keys, interfacePlatform(), { inField, byCode });
  const zooms = matches(renderer.get('zoom-in'));
  const [target] = event.composedPath();
  const isInWords = target instanceof HTMLElement && target.isContentEditable;
  // There Enter belongs to the row.
  const isOnLayer = focus.scope === 'layers' && !inField && event.key !== 'Enter';
  let anywhere: AppCommandId | undefined;
  for (const [id, { scope, pageByCode }] of KEYED_COMMANDS) {
    const isForLayer = isOnLayer && scope === 'objects' && APP_COMMANDS[id].selection === true;
    const isHere = zooms && BASELINES.has(id) ? isInWords : isForLayer || isInScope(scope, focus);
    const isPageKey = isHere && matches(renderer.get(id), pageByCode);
    if (!isPageKey && !matches(menu.get(id))) continue;
    if (isFieldsOwn(id, focus) || !canRunCommand(id)) continue;
    if (isPageKey && scope !== undefined) return id;
    anywhere ??= id;
  }
  return anywhere;
}

/** The objects have the keyboard, or nothing has it: then keys are meant for them, too. */
const isObjectScope = ({ scope, text }: FocusKind): boolean =>
  text === null && (scope === 'objects' || document.activeElement === document.body);

/** Where the key of a command counts that has one of its own in the page. */
function isInScope(scope: CommandKeys['scope'], focus: FocusKind): boolean {
  if (scope === undefined) return true;
  return scope === 'objects' ? isObjectScope(focus) : focus.scope === 'slides' && focus.text === null;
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
