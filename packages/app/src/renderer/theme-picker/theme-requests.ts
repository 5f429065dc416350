/** The host's half of choosing a theme: reading the themes, and making a presentation with one. */
import { useCallback } from 'react';
import type { BridgeOf } from '../../shared/contracts/contract.ts';
import type {
  NewPresentationRequest,
  newPresentationsContract,
  NewPresentationTheme,
} from '../../shared/contracts/new-presentations.ts';
import type { themeHubContract } from '../../shared/contracts/theme-hub.ts';
import type { FailureWords } from '../kit/control-props.ts';
import { useAsyncAnswer } from '../kit/dialogs/async-answer.ts';
import type { ThemeTileGroupProps } from './theme-tile-group.tsx';
import { welcomeStore } from './welcome-store.ts';

export type ThemeHost = BridgeOf<typeof newPresentationsContract> &
  Partial<Pick<BridgeOf<typeof themeHubContract>, 'themesDelete'>>;

/** Null until they have been read. They are read again when the author comes back to the window. */
export function useNewPresentationThemes(
  host: ThemeHost,
  active: boolean,
  words: FailureWords,
): readonly NewPresentationTheme[] | null {
  const load = useCallback(() => readThemes(host), [host]);
  const failed = (error: unknown) => {
    welcomeStore.setState({ themesError: words(error) });
    return null;
  };
  return useAsyncAnswer(active ? load : null, { failed, heard: themesChanged }).answer;
}

const themesChanged = (changed: () => void) =>
  welcomeStore.subscribe(({ changes }, before) => {
    if (changes !== before.changes) changed();
  });

/** What deletes a theme that came from the hub. Presentations that were made with it keep it. */
export function themeDeletion(host: ThemeHost, words: FailureWords): Pick<ThemeTileGroupProps, 'onDelete'> {
  const { themesDelete } = host;
  if (!themesDelete) return {};
  const onDelete = async ({ id }: NewPresentationTheme): Promise<void> => {
    try {
      await themesDelete(id);
      welcomeStore.setState(({ changes }) => ({ changes: changes + 1 }));
    } catch (error) {
      welcomeStore.setState({ themesError: words(error) });
    }
  };
  return { onDelete: (theme) => void onDelete(theme) };
}

async function readThemes(host: ThemeHost): Promise<readonly NewPresentationTheme[]> {
  const themes = await host.newPresentationThemes();
  welcomeStore.setState({ themesError: null });
  return themes;
}

/** One at a time. Null when the author gave up. */
export async function createPresentation(host: ThemeHost, request: NewPresentationRequest): Promise<string | null> {
  if (welcomeStore.getState().creating) return null;
  welcomeStore.setState({ creating: true });
  try {
    return await host.newPresentation(request);
  } finally {
    welcomeStore.setState({ creating: false });
  }
}
