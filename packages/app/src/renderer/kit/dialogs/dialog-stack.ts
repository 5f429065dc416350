/** What stands open over the page, in the order it opened: dialogs, and surfaces such as popovers. */
import { useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

export interface StandingEntry {
  readonly id: symbol;
  readonly kind: 'dialog' | 'surface';
  /** Undo and redo reach the presentation while it is in front. */
  readonly history: boolean;
  readonly lasting: boolean;
  /** When it opened, in milliseconds of the page's clock. */
  readonly opened: number;
}

type Standing = readonly StandingEntry[];

const store = createStore<{ readonly standing: Standing }>(() => ({ standing: [] }));

export const dialogStands = (): boolean => anyDialog(standingNow());
export const somethingStands = (): boolean => standingNow().length > 0;
export const frontDialogTakesHistory = (): boolean => historyInFront(standingNow());

export const useDialogStands = (): boolean => useStanding(anyDialog);
export const useFrontDialogOpened = (): number | null => useStanding((standing) => front(standing)?.opened ?? null);
export const useIsFrontDialog = (id: symbol): boolean => useStanding((standing) => front(standing)?.id === id);

export const subscribeStanding = (listener: () => void): (() => void) => store.subscribe(listener);

/** Registers a component for as long as it is open. What is registered anew stands in front. */
export function useStandingEntry({
  kind,
  open,
  history,
  lasting,
}: Omit<StandingEntry, 'id' | 'opened'> & { readonly open: boolean }): symbol {
  const [id] = useState(() => Symbol(kind));
  useLayoutEffect(() => {
    if (!open) return undefined;
    const entry: StandingEntry = { id, kind, history, lasting, opened: performance.now() };
    store.setState(({ standing }) => ({ standing: [...standing, entry] }));
    return () => store.setState(({ standing }) => ({ standing: standing.filter((each) => each !== entry) }));
  }, [id, kind, open, history, lasting]);
  return id;
}

/** For popovers, menus of the page and other things that float. */
export function useSurface(open = true, lasting = false): void {
  useStandingEntry({ kind: 'surface', open, history: false, lasting });
}

const standingNow = (): Standing => store.getState().standing;
const useStanding = <Answer>(read: (standing: Standing) => Answer): Answer =>
  useStore(store, ({ standing }) => read(standing));

const front = (standing: Standing) => standing.findLast(({ kind }) => kind === 'dialog');
const anyDialog = (standing: Standing) => standing.some(({ kind }) => kind === 'dialog');
const historyInFront = (standing: Standing) =>
  front(standing)?.history === true && standing.every(({ kind }) => kind === 'dialog');
