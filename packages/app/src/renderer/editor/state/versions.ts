/** The selected versions of the history, and the one that is about to be saved. */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { VersionRow } from '../../../shared/contracts/runtime-snapshot.ts';
import { type ListSelection, NO_ROWS } from '../../session/list-selection.ts';

export interface VersionsState {
  readonly selection: ListSelection;
  /** The number of the version that is being named. */
  readonly saving: number | null;
}

export const NO_VERSIONS: VersionsState = { selection: NO_ROWS, saving: null };

export const versionsStore = createStore<VersionsState>(() => NO_VERSIONS);

export const versionsNow = (): VersionsState => versionsStore.getState();

export const useVersions = <Answer>(read: (state: VersionsState) => Answer): Answer => useStore(versionsStore, read);

/** 0 while none is saved. */
export const newestVersion = (versions: readonly VersionRow[] = []): number =>
  versions.reduce((newest, { number = 0 }) => Math.max(newest, number), 0);
