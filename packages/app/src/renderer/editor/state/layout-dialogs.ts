/** The dialogs about layouts that the editor can show. */
import { createStore } from 'zustand/vanilla';

/** What the chosen layout is for: a new slide, or slides that there are. */
export type LayoutPurpose =
  | { readonly kind: 'insert' }
  | { readonly kind: 'apply'; readonly slideIds: readonly string[] };

export interface LayoutDialogs {
  readonly chooser: LayoutPurpose | null;
  /** The slide that becomes a layout, as soon as that has a name. */
  readonly saving: { readonly slideId: string } | null;
}

export const layoutDialogs = createStore<LayoutDialogs>(() => ({ chooser: null, saving: null }));
