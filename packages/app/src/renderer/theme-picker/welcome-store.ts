/** What a window knows about choosing a theme, on the welcome screen and in the dialog over an open presentation. */
import { createStore } from 'zustand/vanilla';
import { ALL_CATEGORIES, type ThemeChoice } from './theme-catalogue.ts';

export interface WelcomeState {
  /** The dialog over an open presentation. */
  readonly chooser: { readonly reveal: string | null } | null;
  /** A presentation is being made. */
  readonly creating: boolean;
  /** All themes are shown on the welcome screen. */
  readonly welcomeCatalog: ThemeChoice | null;
  /** The theme that they are to bring into view. */
  readonly welcomeReveal: string | null;
  /** Grows with each wish to have the keyboard at the themes. */
  readonly focusThemes: number;
  /** Why the themes couldn't be read. */
  readonly themesError: string | null;
  /** Grows when there are other themes than before. */
  readonly changes: number;
}

export const welcomeStore = createStore<WelcomeState>(() => ({
  chooser: null,
  creating: false,
  welcomeCatalog: null,
  welcomeReveal: null,
  focusThemes: 0,
  themesError: null,
  changes: 0,
}));

/**
 * Answers the command "New presentation…".
 *
 * @param isOpen whether the window shows a presentation
 * @param reveal a theme to begin with
 */
export function openThemeChooser(isOpen: boolean, reveal: string | null = null): void {
  welcomeStore.setState(({ welcomeCatalog, focusThemes, changes }) => {
    if (isOpen) return { chooser: { reveal } };
    if (reveal === null) return { focusThemes: focusThemes + 1 };
    const category = welcomeCatalog?.category ?? ALL_CATEGORIES;
    // Another window may just have added it.
    return { welcomeCatalog: { category, selectedId: reveal }, welcomeReveal: reveal, changes: changes + 1 };
  });
}
