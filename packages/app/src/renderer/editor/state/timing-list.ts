/** What the timeline does with its selected keyframes. Commands ask for it here: they can't import the timeline. */
import { createStore } from 'zustand/vanilla';

export interface TimingList {
  /** Whether any keyframes are selected that can be copied, and be deleted. */
  readonly canCopy: boolean;
  readonly canDelete: boolean;
  copy(): Promise<boolean>;
  delete(): Promise<unknown>;
  /** @param record as it lay on the clipboard, from whoever wrote it */
  paste(record: string): Promise<unknown>;
}

/** Null while no timeline is shown. */
export const timingList = createStore<{ readonly list: TimingList | null }>(() => ({ list: null }));
