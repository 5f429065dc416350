/** The host's half of choosing a theme: reading the themes, and making a presentation with one. */
import { useCallback } from 'react';
import type { BridgeOf } from '../../shared/contracts/contract.ts';
import type {
  NewPresentationRequest,
  newPresentationsContract,
  NewPresentationTheme,
} from '../../shared/contracts/new-presentations.ts';
import { useAsyncAnswer } from '../kit/dialogs/async-answer.ts';
import { welcomeStore } from './welcome-store.ts';

export type ThemeHost = BridgeOf<typeof newPresentationsContract>;

/** Says why something failed. */
export type FailureWords = (error: unknown) => string;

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
  return useAsyncAnswer(active ? load : null, { failed }).answer;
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
