/**
 * Which sections and groups stand open. What the inspector shows is remembered for good; the rest, such as groups of
 * layers, for as long as the page lives.
 */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { keptSetting, rememberKeptSetting, useKeptSetting } from './stored-settings.ts';

const REMEMBERED = 'inspector:';

const inThisPage = createStore<ReadonlyMap<string, boolean>>(() => new Map());

/** Whether it stands open, and what changes that. */
export function useStoredOpen(key: string, atFirst: boolean): readonly [boolean, (open: boolean) => void] {
  const kept = useKeptSetting(key);
  const local = useStore(inThisPage, (open) => open.get(key));
  const open = key.startsWith(REMEMBERED) ? storedOpen(kept) : local;
  return [open ?? atFirst, (next) => storeOpen(key, next)];
}

/** All that is remembered for as long as the page lives, for lists with many of them. */
export const useOpenInPage = (): ReadonlyMap<string, boolean> => useStore(inThisPage);

export function isStoredOpen(key: string, atFirst: boolean): boolean {
  const open = key.startsWith(REMEMBERED) ? storedOpen(keptSetting(key)) : inThisPage.getState().get(key);
  return open ?? atFirst;
}

export function storeOpen(key: string, open: boolean): void {
  if (key.startsWith(REMEMBERED)) rememberKeptSetting(key, String(open));
  else inThisPage.setState(new Map(inThisPage.getState()).set(key, open), true);
}

const storedOpen = (kept: string | null): boolean | undefined => (kept === null ? undefined : kept === 'true');
