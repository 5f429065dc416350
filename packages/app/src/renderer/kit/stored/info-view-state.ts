/**
 * Whether the info view is open. In the editor its command comes from menus and palette, so the editor's dispatcher runs
 * `toggleInfoView` and the page follows the state only; other windows have nobody but `installInfoViewCommands`.
 */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { PageHost } from '../page/page-host.ts';
import { storedViewFlag, storeViewFlag } from './view-flags.ts';

export const infoViewStore = createStore<{ readonly open: boolean }>(() => ({ open: true }));

function setInfoViewOpen(open: boolean): void {
  if (infoViewStore.getState().open !== open) infoViewStore.setState({ open });
}

export function toggleInfoView(): void {
  setInfoViewOpen(!infoViewStore.getState().open);
}

/** Takes the remembered state, remembers each change, and reports both. */
export function followInfoViewOpen(report: (open: boolean) => void = () => undefined): () => void {
  setInfoViewOpen(storedViewFlag('infoView', true));
  report(infoViewStore.getState().open);
  return infoViewStore.subscribe(({ open }) => {
    storeViewFlag('infoView', open);
    report(open);
  });
}

const INFO_VIEW_COMMANDS: ReadonlyMap<string, () => void> = new Map([['toggle-info-view', toggleInfoView]]);

export function installInfoViewCommands(bridge: Pick<PageHost, 'updateInfoViewOpen' | 'onCommand'>): () => void {
  const removals = [
    followInfoViewOpen((open) => bridge.updateInfoViewOpen(open)),
    bridge.onCommand(({ command }) => {
      if (command !== undefined) INFO_VIEW_COMMANDS.get(command)?.();
    }),
  ];
  return () => {
    for (const remove of removals) remove();
  };
}

export function useInfoView(): { readonly open: boolean; readonly toggle: () => void } {
  return { open: useStore(infoViewStore, (state) => state.open), toggle: toggleInfoView };
}
