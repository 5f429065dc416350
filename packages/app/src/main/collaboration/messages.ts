/**
 * What people who edit together send each other: changes of the shared document, and where each of them is
 * ("awareness"). A message is read whole before anything comes of it, because it may be damaged, or made to harm.
 */
import { isDeeperThan, isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { decodeUtf8 } from '@velmora/core/base/text/utf8';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import {
  decodeStateVector,
  encodeDocument,
  encodeStateVector,
  type SharedDocument,
} from '../../shared/document/crdt.ts';
import { WireReader, wireBytes } from './wire-bytes.ts';

/** Of the name for the document that a copy started from. */
export const LINEAGE_BYTES = 16;

/** A state has records in it, but no trees. */
export const AWARENESS_STATE_DEPTH = 8;

/** In bytes. Somebody who has selected thousands of objects stays well below. */
export const MAX_AWARENESS_SIZE = 1 << 20;

/** In awareness, who looks at what, and what members tell each other about their saves, stand under these numbers. */
export const PRESENCE_CLIENT = 1;
export const ROOM_CLIENT = 2;

export type SyncMessage =
  /** "What do you have that I don't?" */
  | { readonly kind: 'step1'; readonly stateVector: Uint8Array }
  /** The answer. */
  | { readonly kind: 'step2'; readonly update: Uint8Array }
  /** What was just changed. */
  | { readonly kind: 'update'; readonly update: Uint8Array }
  /** Read with `readAwarenessUpdate`. */
  | { readonly kind: 'awareness'; readonly update: Uint8Array };

export interface AwarenessEntry {
  readonly client: number;
  readonly clock: number;
  readonly state: PlainRecord | null;
}

/** A message that can't be read. */
export class SyncMessageError extends Error {
  override readonly name = 'SyncMessageError';
}

const SYNC = 0;
const AWARENESS = 1;

const STEP_1 = 0;
const STEP_2 = 1;
const UPDATE = 2;

// Writing

/** Asks for what this document lacks. */
export function step1Message(doc: SharedDocument): Uint8Array {
  return questionMessage(encodeStateVector(doc));
}

/** Asks for what a state vector lacks. */
export function questionMessage(stateVector: Uint8Array): Uint8Array {
  return wireBytes([SYNC, STEP_1, stateVector]);
}

/** Everything of the document that the state vector lacks. */
export function step2Message(doc: SharedDocument, stateVector: Uint8Array): Uint8Array {
  return wireBytes([SYNC, STEP_2, encodeDocument(doc, stateVector)]);
}

export function updateMessage(update: Uint8Array): Uint8Array {
  return wireBytes([SYNC, UPDATE, update]);
}

export function awarenessMessage(awarenessUpdate: Uint8Array): Uint8Array {
  return wireBytes([AWARENESS, awarenessUpdate]);
}

export function awarenessUpdate(entries: readonly AwarenessEntry[]): Uint8Array {
  const encoder = new TextEncoder();
  const fields = entries.flatMap(({ client, clock, state }) => [client, clock, encoder.encode(JSON.stringify(state))]);
  return wireBytes([entries.length, ...fields]);
}

// Reading

export function readSyncMessage(message: Uint8Array): SyncMessage {
  return reading(() => {
    const reader = new WireReader(message);
    const type = reader.number();
    if (type === AWARENESS) {
      const update = reader.bytes();
      if (!reader.isAtEnd) throw new SyncMessageError('bytes follow the awareness message');
      return { kind: 'awareness', update };
    }
    if (type !== SYNC) throw new SyncMessageError(`message type ${type} is unknown`);

    const kind = reader.number();
    const body = reader.bytes();
    if (!reader.isAtEnd) throw new SyncMessageError('bytes follow the sync message');
    if (kind === STEP_2) return { kind: 'step2', update: body };
    if (kind === UPDATE) return { kind: 'update', update: body };
    if (kind !== STEP_1) throw new SyncMessageError(`sync message ${kind} is unknown`);
    decodeStateVector(body);
    return { kind: 'step1', stateVector: body };
  });
}

export function readAwarenessUpdate(update: Uint8Array): AwarenessEntry[] {
  return reading(() => {
    if (update.length > MAX_AWARENESS_SIZE) throw new SyncMessageError('an awareness update is too large');
    const reader = new WireReader(update);
    const entries: AwarenessEntry[] = [];
    for (let left = reader.number(); left > 0; left--) {
      const client = reader.number();
      const clock = reader.number();
      entries.push({ client, clock, state: readState(reader.bytes()) });
    }
    if (!reader.isAtEnd) throw new SyncMessageError('bytes follow the awareness entries');
    return entries;
  });
}

/** Whether a message asks for what a document lacks. It may still be damaged. */
export function isQuestion(message: Uint8Array): boolean {
  return message[0] === SYNC && message[1] === STEP_1;
}

function readState(bytes: Uint8Array): PlainRecord | null {
  const state: unknown = JSON.parse(decodeUtf8(bytes, 'an awareness state'));
  if (state !== null && !isRecord(state)) throw new SyncMessageError('an awareness state is an object or null');
  if (isDeeperThan(state, AWARENESS_STATE_DEPTH)) throw new SyncMessageError('an awareness state is nested too deeply');
  return state;
}

/** Whoever reads a message has one kind of error to expect. */
function reading<Result>(read: () => Result): Result {
  try {
    return read();
  } catch (error) {
    if (error instanceof SyncMessageError) throw error;
    throw new SyncMessageError(errorMessage(error), { cause: error });
  }
}
