/*
 * Two copies of one document diverge, and one is rebuilt from its update, first with a copy that
 * already took the update in, then with one that didn't. Delete sets are intersected separately,
 * on hand-made runs.
 */
import { expect, test } from 'vitest';
import {
  applyCheckedUpdate,
  copySharedDocument,
  type DeleteSet,
  emptyDeleteSet,
  encodeDocument,
  encodeStateVector,
  newSharedDocument,
  type SharedDocument,
} from '../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../shared/document/layout.ts';
import { intersectDeleteSets, rebuildFromUpdate } from './document-copies.ts';

const wordsOf = (doc: SharedDocument) => doc.getText('words').toJSON();

test("a writer's document is made anew from his answer", () => {
  const shared = newSharedDocument(false);
  shared.getText('words').insert(0, 'all know this');
  const [mine, theirs] = [copySharedDocument(shared), copySharedDocument(shared)];
  mine.getText('words').insert(13, ', I know more');
  theirs.getText('words').delete(0, 4);
  theirs.getText('words').insert(9, ' and that');

  const asked = encodeStateVector(shared);
  const update = encodeDocument(theirs, asked);
  applyCheckedUpdate(mine, update, 'room'); // came in meanwhile
  // Mine now holds their insertion and deletion, so common already equals rebuilt, and the words
  // only mine has stay out of both.
  const { common, rebuilt } = rebuildFromUpdate(sharedDocumentHandles(mine), { update, asked });
  expect([wordsOf(rebuilt.doc), wordsOf(common.doc)]).toEqual(['know this and that', 'know this and that']);
  expect(wordsOf(mine)).toContain('I know more');

  // Without the update applied, common stops at the clocks this copy holds, and their deletion
  // isn't shared yet.
  const early = rebuildFromUpdate(sharedDocumentHandles(copySharedDocument(shared)), { update, asked });
  expect([wordsOf(early.rebuilt.doc), wordsOf(early.common.doc)]).toEqual(['know this and that', 'all know this']);
  expect(early.common.doc.store.pendingDs).toBeNull();
});

test('deletions that two sets share', () => {
  const set = (...runs: [clock: number, len: number][]): DeleteSet => {
    const made = emptyDeleteSet();
    made.clients.set(4, runs.map(([clock, len]) => ({ clock, len })) as never);
    return made;
  };
  const shared = (a: DeleteSet, b: DeleteSet) =>
    intersectDeleteSets(a, b)
      .clients.get(4)
      ?.map(({ clock, len }) => [clock, len]);
  expect(shared(set([0, 5]), set([3, 10]))).toEqual([[3, 2]]);
  // The overlaps 2 to 5 and 5 to 8 touch, so they come back as one run of 6.
  expect(shared(set([0, 5], [5, 5], [20, 2]), set([2, 6], [21, 9]))).toEqual([
    [2, 6],
    [21, 1],
  ]);
  // Runs that only touch overlap by 0, and the writer then gets no entry.
  expect(shared(set([0, 5]), set([5, 5]))).toBeUndefined();
});
