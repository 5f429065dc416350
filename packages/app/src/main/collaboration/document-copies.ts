/**
 * Copies of the shared document, held against each other: whether two of them started from the same files, what both
 * hold, and where a change from elsewhere would arrive.
 */
import { createHash } from 'node:crypto';
import {
  applyCheckedUpdate,
  copySharedDocument,
  decodeStateVector,
  deletedIn,
  type DeleteSet,
  earlierDocument,
  emptyDeleteSet,
  encodeDocument,
  readUpdate,
  type SharedDocument,
  stateClock,
} from '../../shared/document/crdt.ts';
import { type SharedDocumentHandles, sharedDocumentHandles } from '../../shared/document/layout.ts';
import { LINEAGE_BYTES } from './messages.ts';

/** Names a document that was just built. The same files give the same name everywhere. */
export function lineageOf(doc: SharedDocument): Uint8Array {
  return new Uint8Array(createHash('sha256').update(encodeDocument(doc)).digest().subarray(0, LINEAGE_BYTES));
}

export interface RebuiltDocument {
  /** What both have, less what both have deleted: from here on each went his own way. */
  readonly common: SharedDocumentHandles;
  /** That, with all that the other one has beyond it. */
  readonly rebuilt: SharedDocumentHandles;
}

/**
 * Makes somebody else's document from his answer to "what do you have that I don't?". This document has to be one that
 * forgets nothing.
 *
 * @param asked the state vector that the question came with
 */
export function rebuildFromUpdate(
  { doc }: Pick<SharedDocumentHandles, 'doc'>,
  { update, asked }: { readonly update: Uint8Array; readonly asked: Uint8Array },
): RebuiltDocument {
  const { ends, deletes } = readUpdate(update);
  const vector = new Map(decodeStateVector(asked));
  for (const [writer, end] of ends) vector.set(writer, Math.max(end, vector.get(writer) ?? 0));
  // What this document doesn't hold comes with the update.
  for (const [writer, clock] of vector) vector.set(writer, Math.min(clock, stateClock(doc, writer)));

  const common = earlierDocument(doc, vector, intersectDeleteSets(deletedIn(doc), deletesUpTo(vector, deletes)));
  const rebuilt = copySharedDocument(common, false);
  applyCheckedUpdate(rebuilt, update, 'room');
  return { common: sharedDocumentHandles(common), rebuilt: sharedDocumentHandles(rebuilt) };
}

function deletesUpTo(vector: ReadonlyMap<number, number>, deletes: DeleteSet): DeleteSet {
  const held = emptyDeleteSet();
  for (const [writer, clock] of vector) if (clock > 0) held.clients.set(writer, [{ clock: 0, len: clock }]);
  return intersectDeleteSets(held, deletes);
}

/** What both sets delete. In each, a writer's runs stand in the order of their clocks. */
export function intersectDeleteSets(a: DeleteSet, b: DeleteSet): DeleteSet {
  const both = emptyDeleteSet();
  for (const [writer, runs] of a.clients) {
    const shared = overlaps(runs, b.clients.get(writer) ?? []);
    if (shared.length > 0) both.clients.set(writer, shared);
  }
  return both;
}

type Runs = DeleteSet['clients'] extends Map<number, infer Found> ? Found : never;

function overlaps(a: Runs, b: Runs): Runs {
  const found: Runs = [];
  for (let [i, j] = [0, 0]; i < a.length && j < b.length;) {
    const [one, other] = [a[i]!, b[j]!];
    const [oneEnd, otherEnd] = [one.clock + one.len, other.clock + other.len];
    const clock = Math.max(one.clock, other.clock);
    const len = Math.min(oneEnd, otherEnd) - clock;
    const last = found.at(-1);
    if (len > 0 && last && last.clock + last.len === clock)
      found[found.length - 1] = { clock: last.clock, len: last.len + len };
    else if (len > 0) found.push({ clock, len });
    if (oneEnd <= otherEnd) i++;
    else j++;
  }
  return found;
}
