/** Opens the palette and the panel of keys. */
import { commandPanels } from '../state/command-panels.ts';
import type { CommandRequest } from './command-request.ts';
import { menuStateNow } from './menu-state/menu-state.ts';

export function openPalette({ surface }: CommandRequest): void {
  commandPanels.setState({ palette: { state: menuStateNow(), surface } });
}

export function openShortcuts(): void {
  commandPanels.setState({ shortcuts: true });
}
