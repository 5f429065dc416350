/** The formula or the diagram whose code is being written. */
import type { PictureSource } from '@velmora/core/objects/records/property-values';
import { createStore } from 'zustand/vanilla';

export interface CodePictureSheet extends PictureSource {
  readonly sessionId: string;
  readonly slideId: string;
  /** The picture that gets another code; a new one has none. `code` is what it had when the sheet opened. */
  readonly objectId?: string;
}

export const codePictureSheet = createStore<{ readonly sheet: CodePictureSheet | null }>(() => ({ sheet: null }));
