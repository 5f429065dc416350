/**
 * Which command a key runs. Several may share one: a command that has it to itself where the keyboard is, on the objects
 * of the slide or in a list of slides, comes before one that has it anywhere.
 */
import { acceleratorTables } from '@velmora/core/interface/commands/accelerators';
import { APP_COMMANDS } from '@velmora/core/interface/commands/command-catalogue';
import { COMMAND_KEYS, type AppCommandId, type CommandKeys } from '@velmora/core/interface/commands/command-keys';
import { matchesAccelerator } from '@velmora/core/interface/commands/key-presses';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import type { FocusKind } from '../../../kit/focus/focus-kind.ts';
import { keyboardLayout } from '../../../kit/page/page-host.ts';
import { canRunCommand } from '../dispatch.ts';
import { isKeyOf } from './keys-of.ts';

/** R scales what is selected in space, and makes a rectangle where nothing is. */
const KEYED_COMMANDS = [
  ['scale-tool', COMMAND_KEYS['scale-tool']],
  ...Object.entries(COMMAND_KEYS),
] as readonly (readonly [AppCommandId, CommandKeys])[];

export function commandOfKey(event: KeyboardEvent, focus: FocusKind): AppCommandId | undefined {
  if (isKeptByFocus(event, focus)) return undefined;
  const { menu, renderer } = acceleratorTables(interfacePlatform(), keyboardLayout());
  const isPressed = (keys: string | undefined, byCode = false): boolean =>
    keys !== undefined &&
    matchesAccelerator(event, keys, interfacePlatform(), { inField: focus.text !== null, byCode });
  const zooms = isPressed(renderer.get('zoom-in'));

  const pressed = KEYED_COMMANDS.flatMap(([id, { scope, pageByCode }]) => {
    const countsHere = zooms && BASELINES.has(id) ? isInWords(event) : isFor(id, scope, event, focus);
    const isPageKey = countsHere && isPressed(renderer.get(id), pageByCode);
    return isPageKey || isPressed(menu.get(id)) ? [{ id, isOwn: isPageKey && scope !== undefined }] : [];
  });
  const able = pressed.filter(({ id }) => !isFieldsOwn(id, focus) && canRunCommand(id));
  return (able.find(({ isOwn }) => isOwn) ?? able[0])?.id;
}

/** Words, and controls with keys of their own, keep everything that isn't a shortcut. No control pages by itself. */
function isKeptByFocus({ key, ctrlKey, metaKey, altKey }: KeyboardEvent, focus: FocusKind): boolean {
  if (ctrlKey || metaKey || altKey || /^F\d/.test(key)) return false;
  return focus.text !== null || (focus.keepsKeys && focus.scope === null && !key.startsWith('Page'));
}

/** They have the keys that zoom in: on opened words. A selection as a whole would change by surprise. */
const BASELINES: ReadonlySet<AppCommandId> = new Set(['format-superscript', 'format-subscript']);

function isInWords(event: KeyboardEvent): boolean {
  const [target] = event.composedPath();
  return target instanceof HTMLElement && target.isContentEditable;
}

/** Whether the key that a command has in the page is meant for it here. */
function isFor(id: AppCommandId, scope: CommandKeys['scope'], event: KeyboardEvent, focus: FocusKind): boolean {
  if (scope === undefined) return true;
  if (scope === 'slides') return focus.scope === 'slides' && focus.text === null;
  const isOnLayer = focus.scope === 'layers' && focus.text === null && event.key !== 'Enter'; // that belongs to the row
  return isOnObjects(focus) || (isOnLayer && APP_COMMANDS[id].selection === true);
}

/** The objects have the keyboard, or nothing has it: then keys are meant for them, too. */
export const isOnObjects = ({ scope, text }: FocusKind): boolean =>
  text === null && (scope === 'objects' || document.activeElement === document.body);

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
export function undoesElsewhere(event: KeyboardEvent, { text, leavesHistory }: FocusKind): boolean {
  return (text === null || leavesHistory) && isKeyOf([...HISTORY], event);
}
