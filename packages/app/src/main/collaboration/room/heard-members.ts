/**
 * What members said while this window couldn't answer: it isn't in the room yet, or they had another document. Only the
 * newest message of each kind is kept, since a changed document is asked for as a whole again.
 */
import { joinedBytes } from '@velmora/core/media/bytes';
import { createHash, randomUUID } from 'node:crypto';
import { decodeStateVector, encodeStateVector, readUpdate, stateClock } from '../../../shared/document/crdt.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { LINEAGE_BYTES, questionMessage, readAwarenessUpdate, readSyncMessage, ROOM_CLIENT } from '../messages.ts';
import type { RebasePlan, RoomLink } from '../room-link.ts';
import { savesIn } from '../save-chain.ts';
import { areSameBytes, copiedBytes } from '../wire-bytes.ts';

interface Heard {
  /** In front of all that the member says: the document that he goes on from. */
  readonly line: Uint8Array;
  /** Of the last question, with the state vector of his document. */
  readonly question?: { readonly frame: Uint8Array; readonly stateVector: Uint8Array };
  readonly document?: { readonly frame: Uint8Array; readonly state: DocumentState };
  /** What he said since of where he is. */
  readonly presence?: Uint8Array;
  readonly answer?: Uint8Array | undefined;
}

const KINDS = ['question', 'document', 'answer'] as const;

export class HeardMembers {
  readonly #heard = new Map<string, Heard>();
  #asked: { readonly peer: string; readonly line: Uint8Array; readonly stateVector: Uint8Array } | undefined;

  /** Takes note of a frame. Answers whether it tells more of the member's document than was known. */
  hear(peer: string, frame: Uint8Array): boolean {
    const line = copiedBytes(frame, 0, LINEAGE_BYTES);
    const known = this.#heard.get(peer);
    const isSameLine = known !== undefined && areSameBytes(known.line, line);
    const before = isSameLine ? known : { line };
    const after = { ...before, ...this.#read(peer, line, frame) };
    this.#heard.set(peer, after);
    return !isSameLine || KINDS.some((kind) => after[kind] !== undefined && before[kind] === undefined);
  }

  #read(peer: string, line: Uint8Array, frame: Uint8Array): Partial<Heard> {
    try {
      const message = readSyncMessage(frame.subarray(LINEAGE_BYTES));
      if (message.kind === 'step1') return { question: { frame, stateVector: message.stateVector } };
      if (message.kind === 'awareness') {
        const state = readDocumentState(message.update);
        return state ? { document: { frame, state } } : { presence: frame };
      }
      const isAnswer = message.kind === 'step2' && this.#hasAsked(peer, line) && this.#isWhole(peer, message.update);
      return isAnswer ? { answer: message.update } : {};
    } catch {
      return {}; // he will be asked, and has to say it again
    }
  }

  /** Whether it has all that was asked for. The answer to a question from before may still have been on its way. */
  #isWhole(peer: string, update: Uint8Array): boolean {
    const asked = decodeStateVector(this.#asked!.stateVector);
    const theirs = decodeStateVector(this.#heard.get(peer)!.question!.stateVector);
    const { starts, ends } = readUpdate(update);
    return Array.from(theirs).every(([writer, clock]) => {
      const known = asked.get(writer) ?? 0;
      return clock <= known || ((starts.get(writer) ?? Infinity) <= known && clock <= ends.get(writer)!);
    });
  }

  forget(peer: string): void {
    this.#heard.delete(peer);
    if (this.#asked?.peer === peer) this.#asked = undefined;
  }

  lineOf(peer: string): Uint8Array | undefined {
    return this.#heard.get(peer)?.line;
  }

  documentOf(peer: string): DocumentState | undefined {
    return this.#heard.get(peer)?.document?.state;
  }

  /** Whether he had less than this document when he last asked. */
  lacksSomething(peer: string, { handles: { doc } }: RoomLink): boolean {
    const question = this.#heard.get(peer)?.question;
    const theirs = question && decodeStateVector(question.stateVector);
    return Array.from(doc.store.clients.keys()).some((writer) => stateClock(doc, writer) > (theirs?.get(writer) ?? 0));
  }

  /** What a member still waits for an answer to, if he has the same document. */
  framesOf(peer: string, line: Uint8Array): Uint8Array[] {
    const heard = this.#heard.get(peer);
    if (!heard || !areSameBytes(heard.line, line)) return [];
    return [heard.question?.frame, heard.document?.frame, heard.presence].filter((frame) => frame !== undefined);
  }

  get hasAsked(): boolean {
    return this.#asked !== undefined;
  }

  /** Whether a member has the document for which somebody was asked. */
  hasAskedFor(peer: string): boolean {
    return this.#asked !== undefined && this.isOn(this.#asked.line, peer);
  }

  isOn(line: Uint8Array, peer: string): boolean {
    const theirs = this.lineOf(peer);
    return theirs !== undefined && areSameBytes(theirs, line);
  }

  /** Before the document here changes, or the answer is used up. */
  asksAnew(): void {
    const peer = this.#asked?.peer;
    const heard = peer === undefined ? undefined : this.#heard.get(peer);
    if (heard) this.#heard.set(peer!, { ...heard, answer: undefined });
    this.#asked = undefined;
  }

  /** Asks a member for his document. Gives it once he has answered. */
  documentFrom(peer: string, link: RoomLink, send: (frame: Uint8Array) => void): Omit<RebasePlan, 'isViewed'> | null {
    const { line, question, document, answer } = this.#heard.get(peer) ?? {};
    if (!line || !question || !document) return null; // both come by themselves
    const { lineage } = document.state;
    const hasSameFiles = areSameBytes(lineage, link.lineage);
    if (!this.#hasAsked(peer, line)) {
      const stateVector = hasSameFiles ? sharedStateVector(link, question.stateVector) : NOTHING;
      this.#asked = { peer, line, stateVector };
      send(joinedBytes([line, questionMessage(stateVector)]));
    }
    if (!answer) return null;
    const plan = { asked: this.#asked!.stateVector, update: answer };
    return hasSameFiles ? plan : { ...plan, onto: lineage };
  }

  #hasAsked(peer: string, line: Uint8Array): boolean {
    return this.#asked?.peer === peer && areSameBytes(this.#asked.line, line);
  }
}

const NOTHING = encodeStateVector(new Map());

/** How much of each writer's changes both documents have. */
function sharedStateVector({ handles }: RoomLink, theirs: Uint8Array): Uint8Array {
  const clocks = Array.from(decodeStateVector(theirs), ([writer, clock]): [number, number] => [
    writer,
    Math.min(clock, stateClock(handles.doc, writer)),
  ]);
  return encodeStateVector(new Map(clocks.filter(([, clock]) => clock > 0)));
}

// What members say of their documents

export interface DocumentState {
  /** The files from which the document was first built. */
  readonly lineage: Uint8Array;
  /**
   * Tells what it has taken in otherwise than change by change: from files, or from somebody who came with another
   * document. Whoever was away may have the same words from their author.
   */
  readonly merges: string;
}

/** In the `pause` map, in front of a name of its own for each document that was moved onto this one. */
const MOVED = 'moved/';

export function documentState({ lineage, handles }: Pick<RoomLink, 'lineage' | 'handles'>): DocumentState {
  const files = savesIn(handles).flatMap(([id, { covers }]) => (covers ? [] : [id]));
  const documents = Array.from(handles.pause.keys()).filter((key) => key.startsWith(MOVED));
  const merges = createHash('sha256')
    .update([...files, ...documents].sort().join(' '))
    .digest('hex');
  return { lineage, merges };
}

export function notesMove({ doc, pause }: Pick<RoomLink['handles'], 'doc' | 'pause'>): void {
  doc.transact(() => pause.set(MOVED + randomUUID(), true), ORIGINS.roomMark);
}

/**
 * For awareness.
 *
 * @param key of this window's saves: the others may find these in the folder when they can't reach it any more
 */
export function writtenDocumentState(
  { lineage, merges }: DocumentState,
  key: string,
): Readonly<Record<string, unknown>> {
  return { lineage: Buffer.from(lineage).toString('hex'), merges, key };
}

/** Of the member's saves. Older versions of the application don't tell it. */
export function readSaveKey(awarenessUpdate: Uint8Array): string | undefined {
  const { key } = readAwarenessUpdate(awarenessUpdate).find(({ client }) => client === ROOM_CLIENT)?.state ?? {};
  return typeof key === 'string' ? key : undefined;
}

function readDocumentState(awarenessUpdate: Uint8Array): DocumentState | undefined {
  const { lineage, merges } =
    readAwarenessUpdate(awarenessUpdate).find(({ client }) => client === ROOM_CLIENT)?.state ?? {};
  if (typeof lineage !== 'string' || typeof merges !== 'string') return undefined;
  const bytes = new Uint8Array(Buffer.from(lineage, 'hex'));
  return bytes.length === LINEAGE_BYTES ? { lineage: bytes, merges } : undefined;
}
