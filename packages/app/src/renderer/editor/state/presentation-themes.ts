/** The themes in the presentation's folder, as commands and menus know them. */
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import { createStore } from 'zustand/vanilla';
import { runtimeNow, themesBridge } from './editor-page.ts';

export type KnownThemes = MenuState['themes'];

export const presentationThemes = createStore<{ readonly themes: KnownThemes }>(() => ({ themes: [] }));

/** Other programs may have put some there, so menus that list them ask first. */
export async function readThemes(): Promise<KnownThemes> {
  const { snapshot } = runtimeNow();
  const found = snapshot ? await themesBridge().presentationThemes({ sessionId: snapshot.sessionId }) : [];
  const themes = found.map(({ themeKey, name, layouts, refusal }) => ({
    themeKey,
    name,
    masterReadable: refusal === undefined,
    layoutCount: layouts.length,
  }));
  presentationThemes.setState({ themes });
  return themes;
}
