/**
 * Copies of the shared document, held against each other: whether two of them started from the same files, what both
 * hold, and a document made anew from what somebody else has.
 */
import { createHash } from 'node:crypto';
import { encodeDocument, type SharedDocument } from '../../shared/document/crdt.ts';
import type { SharedDocumentHandles } from '../../shared/document/layout.ts';
import { LINEAGE_BYTES } from './messages.ts';

/** Names a document that was just built. The same files give the same name everywhere. */
export function lineageOf(doc: SharedDocument): Uint8Array {
  return new Uint8Array(createHash('sha256').update(encodeDocument(doc)).digest().subarray(0, LINEAGE_BYTES));
}

export interface RebuiltDocument {
  /** What this document and the other one's both hold. */
  readonly common: SharedDocumentHandles;
  /** The other one's document. */
  readonly rebuilt: SharedDocumentHandles;
}
