/** The dialogs about themes that the editor can show. */
import { createStore } from 'zustand/vanilla';

export type ThemeNaming =
  | { readonly kind: 'new' }
  | { readonly kind: 'rename'; readonly themeKey: string; readonly name: string };

export interface ThemeDialogs {
  /** The author chooses another theme for the presentation. */
  readonly changes: boolean;
  readonly naming: ThemeNaming | null;
  /** Grows with every change of the presentation's themes that was made here. */
  readonly made: number;
}

export const themeDialogs = createStore<ThemeDialogs>(() => ({ changes: false, naming: null, made: 0 }));
