/** What the list of slides shows of its sections: which are folded up, and whose name is being typed. */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

export interface ListedSections {
  /** Ids of sections say nothing in another presentation. */
  readonly session: string | null;
  readonly closed: ReadonlySet<string>;
  readonly renamed: string | null;
}

const store = createStore<ListedSections>(() => ({ session: null, closed: new Set(), renamed: null }));

export function useListedSections(): ListedSections {
  return useStore(store);
}

export function openSections(sectionIds: readonly string[], open: boolean): void {
  const { closed } = store.getState();
  if (sectionIds.every((id) => closed.has(id) !== open)) return;
  const next = new Set(closed);
  for (const id of sectionIds) {
    if (open) next.delete(id);
    else next.add(id);
  }
  store.setState({ closed: next });
}

/** Opens the field with the section's name, or closes whichever is open. */
export function typeSectionName(sectionId: string | null): void {
  store.setState({ renamed: sectionId });
}

/** Forgets the sections of another presentation. */
export function listSectionsOf(session: string | null): void {
  if (store.getState().session !== session) store.setState({ session, closed: new Set(), renamed: null });
}
