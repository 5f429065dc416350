/** A model as a service made it, on its way into a presentation. */
import type { ImportRequest } from './import/import-requests.ts';

export interface WantedAction {
  /** In the service's library; absent when that couldn't be read. */
  readonly name?: string;
  /** It is closed on its cycle. */
  readonly loop?: true;
}

export type CleanUpRequest = Pick<ImportRequest, 'source' | 'name'> &
  (
    | { readonly kind: 'built' }
    | {
        readonly kind: 'rigged';
        /** Models with the same nodes. Each brings the Action of this name. */
        readonly actions: readonly { readonly name: string; readonly source: Uint8Array }[];
      }
    | {
        readonly kind: 'animated';
        /** The model of the presentation that gets its Actions. */
        readonly model: Uint8Array;
        /** What was asked for, in that order. */
        readonly actions: readonly WantedAction[];
      }
  );
