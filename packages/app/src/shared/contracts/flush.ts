/**
 * Seals: the host asks a window to commit what its author is still typing, to send every update and to take no input
 * until it is told to go on.
 */
import { event, invoke } from './contract.ts';

/** The reason of a seal during which the presentation moves onto another document: what is typed must wait. */
export const MOVES_DOCUMENT = 'moves-document';

/** The reason of one during which the presentation takes in what another program wrote. */
export const OUTSIDE_CHANGE = 'outside-change';

/** A table or a chart. */
export interface CellsPlace {
  readonly slideId: string;
  readonly objectId: string;
}

export type FlushRequest =
  | {
      readonly kind: 'seal';
      readonly requestId: string;
      /** Shown while the window takes no input. */
      readonly reason: string;
      /** The window is about to close. */
      readonly closes?: boolean;
    }
  | { readonly kind: 'resume'; readonly requestId: string };

export interface FlushResponse {
  readonly requestId: string;
  /** False when the edit can't be finished. */
  readonly committed: boolean;
  /** Only because files that the author asked for are still on their way. */
  readonly arriving?: boolean;
  /** The number of the window's copy of the document, and the last update that it sent before this answer. */
  readonly document: number;
  readonly throughSequence: number;
  /** Where its author types in a cell: a figure may not be whole yet. */
  readonly openCell?: CellsPlace;
}

export const flushContract = {
  onFlush: event<FlushRequest>('flush'),
  runtimeFlushed: invoke<(response: FlushResponse) => void>('runtime-flushed'),
};
