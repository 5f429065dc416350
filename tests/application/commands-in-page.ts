/** The editor's page as it is, with its commands at hand for a test that runs them all. */
import { APP_COMMANDS, COMMAND_IDS } from '../../packages/core/src/interface/commands/command-catalogue.ts';
import type { AppCommandId } from '../../packages/core/src/interface/commands/command-keys.ts';
import '../../packages/app/src/renderer/start.tsx';
import {
  canRunCommand,
  dispatchCommand,
  offersCommand,
} from '../../packages/app/src/renderer/editor/commands/dispatch.ts';
import { closeFinder } from '../../packages/app/src/renderer/editor/commands/find.ts';
import { menuStateNow } from '../../packages/app/src/renderer/editor/commands/menu-state/menu-state.ts';
import { saveVersion, selectVersions } from '../../packages/app/src/renderer/editor/commands/versions.ts';
import { canvasSlot } from '../../packages/app/src/renderer/editor/state/canvas-slots.ts';
import { windowSession, runtimeNow } from '../../packages/app/src/renderer/editor/state/editor-page.ts';
import { editorUi, editorUiStore } from '../../packages/app/src/renderer/editor/state/editor-ui-store.ts';
import { applySelection } from '../../packages/app/src/renderer/editor/state/selection.ts';
import { isThemeShown, showTheme } from '../../packages/app/src/renderer/editor/state/theme-editing.ts';
import { viewNow, viewStore } from '../../packages/app/src/renderer/editor/state/view-store.ts';
import { zoomStore } from '../../packages/app/src/renderer/editor/state/zoom-store.ts';
import { editorSessions } from '../../packages/app/src/renderer/kit/editor-sessions.ts';
import { messageSentence } from '../../packages/app/src/renderer/session/failure-sentences.ts';
import { noticeState } from '../../packages/app/src/renderer/session/notices.ts';

/**
 * Shared by the listeners and tryCommand, which empties it before each command. Faults that arrive
 * between two commands are therefore dropped.
 */
const faults: string[] = [];
const note = (fault: unknown): void => {
  faults.push(fault instanceof Error ? (fault.stack ?? fault.message) : String(fault));
};
addEventListener('unhandledrejection', ({ reason }) => note(reason));
// Some error events carry no error object, such as the browser's notice about a ResizeObserver
// loop. Those are left out.
addEventListener('error', ({ error }) => error && note(error));

/** Whatever a command can change, as far as the page knows. */
function standing(): string {
  const { document: shown, shown: kind } = runtimeNow().snapshot ?? {};
  const notices = noticeState.getState();
  // The focused element counts as well, so a command that does no more than move the focus has
  // still acted.
  const { localName, className } = document.activeElement!;
  const stores = [menuStateNow(), editorUi(), viewNow(), zoomStore.getState()];
  // As text, two moments can be compared by value with a plain !==, even if a store has put equal
  // objects in place of the old ones.
  return JSON.stringify([kind, shown?.ordinal, shown?.selection, ...stores, notices, localName, className]);
}

export interface Outcome {
  /** Something is another way than before, or the author was told why not. */
  readonly acted: boolean;
  readonly faults: readonly string[];
}

/**
 * Ends with the command, or when that waits for its author.
 *
 * @param mustAct waits until something is to be seen of it
 */
async function tryCommand(id: AppCommandId, mustAct: boolean): Promise<Outcome> {
  // The old faults and notices go and the canvas takes the focus before the state is read. If that
  // came later, a vanishing notice or a moving focus would look like the command's own doing.
  faults.length = 0;
  noticeState.setState({ notice: null, refusal: null });
  canvasSlot('viewport')?.takeKeys();
  const before = standing();
  let isOver = false;
  // Isn't awaited, because a command may stay pending until its author answers a dialog. If it
  // rejects, the promise of finally rejects too, and the listener above notes it.
  void dispatchCommand(id, { surface: 'objects' }).finally(() => (isOver = true));
  // A busy machine takes its time, and what acts ends this.
  for (let waits = 0; waits < (mustAct ? 500 : 100); waits++) {
    // Each round waits 20 ms, so a command that must act gets about ten seconds and another one
    // about two.
    await new Promise((settle) => setTimeout(settle, 20));
    // After a change it ends with the command, or at the seventh round, about 140 ms in, if the
    // command is still pending. Without a change, a finished command ends the wait only if it
    // needn't act.
    if (standing() !== before ? isOver || waits > 5 : isOver && !mustAct) break;
  }
  // A failure that was caught and told to the author never reaches the listeners. Its general
  // sentence gives it away.
  if (noticeState.getState().notice?.message === messageSentence({ code: 'internal.unexpected' })) note('unexpected');
  // Hands out a copy, since the next command empties the shared list.
  return { acted: standing() !== before, faults: [...faults] };
}

const standingNow = () => ({
  ui: editorUi(),
  view: viewNow(),
  theme: isThemeShown(runtimeNow()),
  version: runtimeNow().snapshot?.document.version,
});
/**
 * What restore goes back to. It is read once when the page loads, and keep overwrites its fields
 * in place.
 */
const kept = standingNow();

/** As it was, once Escape has closed what stood open. */
async function restore(): Promise<void> {
  // An open edit is discarded first, before the stores beneath it are replaced. The true in the
  // next calls replaces a whole state instead of merging, so fields that a command added vanish,
  // too.
  editorSessions.session?.discard?.();
  editorUiStore.setState(kept.ui, true);
  viewStore.setState(kept.view, true);
  if (isThemeShown(runtimeNow()) !== kept.theme) await showTheme({ shown: kept.theme });
  if (kept.version !== undefined) selectVersions({ type: 'select', id: kept.version });
  closeFinder();
  const { runtime } = windowSession();
  // Reads the history anew at each step and ends when nothing is left to undo, or after nine
  // steps.
  for (let steps = 0; steps < 9 && runtimeNow().snapshot?.history.canUndo; steps++) await runtime.undo();
}

/**
 * The last of the objects becomes the primary one, and without objects there is none.
 */
const select = (slideId: string, objectIds: readonly string[] = []): Promise<void> =>
  applySelection({
    activeSlideId: slideId,
    selectedSlideIds: [slideId],
    objectIds,
    primaryObjectId: objectIds.at(-1) ?? null,
  });

/**
 * A version must exist before it can be selected, so one is saved first. Selecting returns before
 * the page shows it, hence the loop.
 */
async function showSavedVersion(): Promise<void> {
  await saveVersion('First');
  editorUiStore.setState({ versionHistoryOpen: true });
  const isShown = () => runtimeNow().snapshot!.shown.kind === 'version';
  selectVersions({ type: 'select', id: runtimeNow().snapshot!.document.versions![0]!.id });
  while (!isShown()) await new Promise((settle) => setTimeout(settle, 20));
}

// Scripts that a test runs in the page can't import its modules, so everything they need hangs on
// one global.
Object.assign(globalThis, {
  commands: {
    ids: COMMAND_IDS.filter((id) => offersCommand(id) && !APP_COMMANDS[id].main),
    /** Those of the host, too. */
    all: COMMAND_IDS.filter(offersCommand),
    isEdit: (id: AppCommandId) => APP_COMMANDS[id].edits,
    isInPalette: (id: AppCommandId) => APP_COMMANDS[id].palette,
    can: canRunCommand,
    tryCommand,
    keep: () => void Object.assign(kept, standingNow()),
    restore,
    state: menuStateNow,
    /** A dialog of the page, or a question of the system. */
    asks: () => menuStateNow().frozen || document.activeElement?.localName === 'velmora-questions',
    select,
    showTheme,
    showSavedVersion,
  },
});
