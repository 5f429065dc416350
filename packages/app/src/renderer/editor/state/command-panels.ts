/** The two panels that list commands: the palette, which runs them, and the one that shows their keys. */
import { createStore } from 'zustand/vanilla';

export interface OpenPalette {
  /** It was opened from the canvas. */
  readonly surface: 'objects' | undefined;
}

export interface CommandPanels {
  readonly palette: OpenPalette | null;
  readonly shortcuts: boolean;
}

export const commandPanels = createStore<CommandPanels>(() => ({ palette: null, shortcuts: false }));
