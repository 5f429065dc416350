/** The video of the web whose address is asked for. */
import { createStore } from 'zustand/vanilla';
import type { Destination } from './arrivals.ts';

export interface WebVideoRequest extends Destination {
  /** The video that gets another address. */
  readonly objectId?: string | undefined;
  readonly address: string;
}

export const webVideoRequest = createStore<{ readonly request: WebVideoRequest | null }>(() => ({ request: null }));
