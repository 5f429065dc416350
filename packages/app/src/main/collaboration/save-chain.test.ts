/*
 * Plays short histories through shared documents and asks the save chain about them. One writer
 * saves twice with a deletion in between, and a copy taken between the saves shows what another
 * document holds. Then two entries of different chains, with made-up digests, are compared with
 * pairs of files that match them or carry save ids.
 */
import { expect, test } from 'vitest';
import {
  applyCheckedUpdate,
  copySharedDocument,
  encodeDocument,
  encodeStateVector,
  decodeStateVector,
  newSharedDocument,
} from '../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../shared/document/layout.ts';
import {
  commonSaveGround,
  DeleteSetLog,
  identifyPairOnDisk,
  newChainKey,
  newSaveId,
  nextSaveNumber,
  saveChainHolds,
  saveChainIndex,
  type SaveEntry,
} from './save-chain.ts';

const KEY = newChainKey();

test('a document holds a save once it has all that the save held, deletions too', () => {
  const writer = sharedDocumentHandles(newSharedDocument(false));
  const log = new DeleteSetLog(writer.doc);
  const words = writer.doc.getText('words');
  const save = () => {
    // Read before the entry is set, so no save covers its own entry. The log hears of the number
    // last: the first save has n 0 and after -1, the second n 1 and after 0.
    const covers = Object.fromEntries(decodeStateVector(encodeStateVector(writer.doc)));
    const entry: SaveEntry = { n: nextSaveNumber(writer), json: 'j', markdown: 'm', covers, ...log.take() };
    const id = newSaveId(KEY);
    writer.saves.set(id, entry);
    log.given(entry.n);
    return [id, entry] as const;
  };
  words.insert(0, 'abc');
  const first = save();
  const other = sharedDocumentHandles(copySharedDocument(writer.doc));
  words.delete(1, 1);
  const second = save();
  expect(second[1].after).toBe(first[1].n);
  const holds = ([id, entry]: typeof first) => saveChainHolds(saveChainIndex(other), id, entry);
  // The copy lists only the first save, so its chain ends at 0 where the second needs 1.
  expect([holds(first), holds(second)]).toEqual([true, false]);
  applyCheckedUpdate(other.doc, encodeDocument(writer.doc), 'room');
  expect(holds(second)).toBe(true);
  expect(saveChainHolds(saveChainIndex(other), second[0], { ...second[1], covers: { 7: 1 } })).toBe(false);

  words.insert(0, 'never saved ');
  const saidBy = (...shared: string[]) =>
    commonSaveGround(writer, (id) => shared.includes(id))
      ?.doc.getText('words')
      .toJSON();
  expect([saidBy(first[0]), saidBy(second[0]), saidBy()]).toEqual(['abc', 'ac', undefined]);
  const damaged = newSaveId(newChainKey());
  // Its own key keeps it out of the writer's chain, where another save with number 0 would break
  // the order. So it gives no ground alone, and is passed over beside the first save.
  writer.saves.set(damaged, { ...first[1], deletes: new Uint8Array([9]) });
  expect([saidBy(damaged), saidBy(damaged, first[0])]).toEqual([undefined, 'abc']);
});

test('files are told apart by what wrote them', () => {
  const handles = sharedDocumentHandles(newSharedDocument());
  const [mine, theirs] = [newSaveId(KEY), newSaveId(newChainKey())];
  handles.saves.set(mine, { n: 4, json: 'j4', markdown: 'm4' });
  handles.saves.set(theirs, { n: 5, json: 'j5', markdown: 'm5' });
  const identify = (json: string, markdown: string, stamps: readonly (string | undefined)[] = []) => {
    const [own, partner, words] = stamps;
    const member = (sha256: string, text: string) => ({ sha256, text });
    const front = words ? `save-id: ${words}\n` : '';
    return identifyPairOnDisk(
      handles,
      {
        json: member(json, JSON.stringify({ 'save-id': own, 'md-save-id': partner })),
        markdown: member(markdown, `---\n${front}---\n`),
      },
      KEY,
    );
  };
  const unseen = newSaveId(newChainKey());
  expect(identify('j4', 'm4')).toEqual({ kind: 'save', id: mine, n: 4 });
  // The later save, 5, is of the other chain. Were it of KEY, the answer would be 'outside'.
  expect(identify('j5', 'm4')).toEqual({ kind: 'arriving' });
  expect(identify('j4', 'm5', [mine])).toEqual({ kind: 'arriving' });
  expect(identify('j4', 'other')).toEqual({ kind: 'outside' });
  expect(identify('other', 'other', [unseen, undefined, unseen])).toEqual({ kind: 'unknown', id: unseen });
  // The JSON names the Markdown's save as its partner, so the pair belongs together although the
  // ids differ.
  expect(identify('other', 'm4', [unseen, mine, mine])).toEqual({ kind: 'unknown', id: unseen });
});
