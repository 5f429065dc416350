/** Opens the palette and the panel of keys, and gives the keyboard back when what floated is closed. */
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { deepActiveElement } from '../../kit/focus/elements.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { commandPanels } from '../state/command-panels.ts';
import type { CommandRequest } from './command-request.ts';
import { menuStateBehind } from './menu-state/menu-state.ts';

/** Where the keyboard was before the palette took it. Dialogs can't remember a place inside of the slide. */
let before: Element | null = null;

export function openPalette({ surface }: CommandRequest): void {
  before = deepActiveElement();
  commandPanels.setState({ palette: { surface } });
}

/** What can be done once the palette is closed. While it is open nothing can. */
export const stateBehindPalette = (): MenuState => menuStateBehind(before);

export function leavePalette(): void {
  const from = before;
  // Open words take the keyboard together with what was selected in them.
  const isWork = from === document.body || (from instanceof HTMLElement && from.isContentEditable);
  if (from instanceof HTMLElement && from.isConnected && !isWork) from.focus({ preventScroll: true });
  else giveKeysToWork();
}

export function openShortcuts(): void {
  commandPanels.setState({ shortcuts: true });
}

/** To the words that are being edited, or to the canvas. */
export function giveKeysToWork(): void {
  const { session } = editorSessions;
  if (session?.focus) session.focus();
  else canvasSlot('viewport')?.takeKeys();
}
