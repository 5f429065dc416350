/** Copies of slides and objects. What is copied of objects the window knows itself; slides travel with their theme. */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { invoke } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

export interface CopySlidesRequest extends SessionRequest {
  readonly slideIds: readonly string[];
  /** The slides are those of a section, which is copied as a whole. */
  readonly withSections?: boolean;
}

export interface ObjectCopiesRequest extends SessionRequest {
  readonly slideId: string;
  readonly objectIds: readonly string[];
}

export interface PasteSlidesRequest extends SessionRequest {
  /** What lies on the clipboard, as it was found there. */
  readonly clipboard: unknown;
  readonly afterSlideId?: string;
}

export type PasteSlidesAnswer =
  | { readonly status: 'applied'; readonly slideIds: readonly string[]; readonly sequence: number }
  | { readonly status: 'stale' | 'canceled'; readonly sequence: number };

export const copiesContract = {
  /** The record to put on the clipboard. */
  copySlides: invoke<(request: CopySlidesRequest) => PlainRecord>('copy-slides'),
  /** Fails with a sentence when a newer version wrote something into the objects: a copy would lose it. */
  objectCopies: invoke<(request: ObjectCopiesRequest) => void>('object-copies'),
  pasteSlides: invoke<(request: PasteSlidesRequest) => PasteSlidesAnswer>('paste-slides'),
};
