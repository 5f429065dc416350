/**
 * The one road of commands in the editor's page. Menus, keys, buttons and agents name a command; here it is decided
 * whether it may run, what has to end before it, and how its author hears of a failure.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { APP_COMMANDS, commandEnabled } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { text } from '@velmora/core/interface/text/current-text';
import { SITE_ADDRESS } from '../../../shared/site-addresses.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { isTurning } from '../../kit/history-turn.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import { stopTransport } from '../../session/step-transport.ts';
import type { TableCell } from '../plans/table-tracks.ts';
import { arrivalsUnderway } from '../state/arrivals.ts';
import { leaveCommentMode } from '../state/comment-mode.ts';
import { editorBridge, windowSession, runtimeNow } from '../state/editor-page.ts';
import { selectionKey } from '../state/selection.ts';
import type { CommandRequest } from './command-request.ts';
import { HANDLERS, runsWithinEdits, selectsNew } from './handlers.ts';
import { resetNudgeChain } from './keys/arrow-keys.ts';
import { releaseTypedKeys } from './keys/keys-behind-command.ts';
import { keysAwait } from './keys/new-on-its-way.ts';
import { menuStateAt } from './menu-state/menu-state.ts';

export type GivenCommand = Partial<Omit<CommandRequest, 'command'>>;

/** They open pages of the maker's site. */
const SITE_COMMANDS: ReadonlySet<AppCommandId> = new Set(['help', 'report-bug', 'request-feature']);

/** Whether the command can run at all. What can't isn't shown anywhere. */
export const offersCommand = (id: AppCommandId): boolean =>
  HANDLERS[id] !== 'agents' && (SITE_ADDRESS !== '' || !SITE_COMMANDS.has(id));

/** @param cell of the selected table that the command is for */
export function canRunCommand(id: AppCommandId, cell?: TableCell): boolean {
  if (!offersCommand(id)) return false;
  const state = menuStateAt(cell);
  return commandEnabled(id, state.readOnly ? state : { ...state, ...waitingHistory(id) });
}

/** What its author just did can be undone, and what he just undid be redone, though the window hasn't heard of it yet. */
function waitingHistory(id: AppCommandId): { readonly canUndo?: true; readonly canRedo?: true } {
  if (id === 'redo') return isTurning() ? { canRedo: true } : {};
  return id === 'undo' && (windowSession().runtime.commandsWaiting || arrivalsUnderway()) ? { canUndo: true } : {};
}

/** @returns whether the command ran. The author has been told of a failure. */
export async function dispatchCommand(command: AppCommandId, given: GivenCommand = {}): Promise<boolean> {
  const run = runCommand(command, given);
  releaseTypedKeys(); // what changes open words has done so by now
  return run;
}

async function runCommand(command: AppCommandId, given: GivenCommand): Promise<boolean> {
  const handler = HANDLERS[command];
  if (handler === 'agents' || !canRunCommand(command, given.cell)) return false;
  const holds = given.holds ?? (APP_COMMANDS[command].selection ? selectionHolds() : () => true);
  try {
    if (handler === 'host') {
      await editorBridge().runMainCommand(command);
      return true;
    }
    if (!runsWithinEdits(command) && !editorSessions.prepareForChange()) {
      const isField = !editorSessions.session?.holdsNoWords;
      const { theme, presentationRuntime } = text;
      const reason = isField ? theme.workspace.uncommittedField : presentationRuntime.activeEditRefused;
      showNotice(reason, 'transient', { failure: true });
      return false;
    }
    if (!keepsTransport(command)) stopTransport();
    if (!holds()) return false;
    resetNudgeChain();
    if (placesObjects(command)) leaveCommentMode();
    const run = () => handler({ ...given, command, holds });
    await (selectsNew(command) ? keysAwait(run) : run());
    return true;
  } catch (error) {
    showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
    return false;
  }
}

/** Nothing on the slide can be changed while it shows its comments. */
const placesObjects = (command: AppCommandId): boolean =>
  APP_COMMANDS[command].menus?.some(({ menu, group }) => menu.startsWith('insert') && group !== 'fields') ?? false;

/** The command is meant for what is selected now. */
function selectionHolds(): () => boolean {
  const key = selectionKey();
  return () => sameData(selectionKey(), key);
}

function keepsTransport(command: AppCommandId): boolean {
  const { keepsTransport: keeps } = APP_COMMANDS[command];
  return keeps === true || (keeps === 'words' && Boolean(editorSessions.session?.words));
}
