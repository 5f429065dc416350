/** The video of the web whose address is asked for. */
import { createStore } from 'zustand/vanilla';

export interface WebVideoRequest {
  readonly sessionId: string;
  readonly slideId: string;
  /** The video that gets another address. */
  readonly objectId?: string | undefined;
  readonly address: string;
}

export const webVideoRequest = createStore<{ readonly request: WebVideoRequest | null }>(() => ({ request: null }));
