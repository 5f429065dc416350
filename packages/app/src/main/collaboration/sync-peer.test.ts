/*
 * Joins two SyncPeers without a network: each side queues its frames in an array, and carry hands
 * them over until both queues are empty. Local edits go out through the document's update event,
 * and received ones come in through apply. The tests follow the synced and answered flags and the
 * text through a normal exchange, a foreign lineage and updates that fail or finish late.
 */
import { joinedBytes } from '@velmora/core/media/bytes';
import { expect, test, vi } from 'vitest';
import { applyCheckedUpdate, newSharedDocument, type SharedDocument } from '../../shared/document/crdt.ts';
import { awarenessUpdate, LINEAGE_BYTES, updateMessage } from './messages.ts';
import { SyncPeer, type SyncPeerRecord } from './sync-peer.ts';

const LINEAGE = new Uint8Array(LINEAGE_BYTES).fill(1);
const OTHER_LINEAGE = new Uint8Array(LINEAGE_BYTES).fill(2);

interface Side {
  readonly doc: SharedDocument;
  readonly peer: SyncPeer;
  readonly sent: Uint8Array[];
  readonly calls: Record<'synced' | 'awareness', ReturnType<typeof vi.fn>>;
}

function side(words: string, change: Partial<SyncPeerRecord> = {}): Side {
  const doc = newSharedDocument(false);
  doc.getText('words').insert(0, words);
  const sent: Uint8Array[] = [];
  const calls = { synced: vi.fn(), awareness: vi.fn() };
  const peer = new SyncPeer({
    doc,
    lineage: LINEAGE,
    send: (frame) => sent.push(frame),
    apply: (update) => applyCheckedUpdate(doc, update, 'room'),
    ...calls,
    ...change,
  });
  // Updates from the other side have the origin 'room' and must not be sent back. The first words
  // were inserted before this listener was there, so only the exchange itself can bring them over.
  doc.on('update', (update: Uint8Array, origin: unknown) => origin === 'room' || peer.sendUpdate(update));
  return { doc, peer, sent, calls };
}

/** Carries frames to and fro until nobody has anything to say. */
function carry(a: Side, b: Side): void {
  // A queue is emptied before its frames are delivered, so what a says in answer to b waits for
  // the next round.
  while (a.sent.length + b.sent.length > 0) {
    for (const frame of a.sent.splice(0)) b.peer.receive(frame);
    for (const frame of b.sent.splice(0)) a.peer.receive(frame);
  }
}

const wordsOf = ({ doc }: Side) => doc.getText('words').toJSON();

test('two documents become alike, and stay so', () => {
  const [a, b] = [side('one '), side('two ')];
  a.doc.getText('words').insert(0, 'not sent by itself '); // nobody has asked yet
  expect(a.sent).toEqual([]);
  a.peer.start();
  b.peer.start();
  carry(a, b);
  expect([a.peer.synced, b.peer.synced, a.peer.answered, b.peer.answered]).toEqual([true, true, true, true]);
  expect(a.calls.synced).toHaveBeenCalledTimes(1);
  b.doc.getText('words').insert(0, 'three ');
  carry(a, b);
  expect(wordsOf(a)).toBe(wordsOf(b));
  // Both sides inserted their first words on their own, so the place of 'two ' is left open; only
  // 'three ' must be in front.
  expect(wordsOf(a)).toMatch(/^three .*not sent by itself one /);
});

test('nothing of another lineage is applied, and the exchange begins anew when it changes', () => {
  const [a, b] = [side('one'), side('two', { lineage: OTHER_LINEAGE })];
  a.peer.start();
  b.peer.start();
  // Awareness is sent as well, to see that a foreign lineage keeps it from the callback too.
  b.peer.sendAwareness(awarenessUpdate([]));
  carry(a, b);
  expect([wordsOf(a), a.peer.synced, a.peer.answered]).toEqual(['one', false, false]);
  expect(a.calls.awareness).not.toHaveBeenCalled();

  const rejoined = side('two');
  rejoined.peer.start();
  carry(a, rejoined); // a asks again by itself
  expect([a.peer.synced, rejoined.peer.answered]).toEqual([true, true]);
});

test('what is refused, or applied after the other one left for another document, is no sync', async () => {
  const refusing = side('one', { apply: () => Promise.reject(new Error('closing')) });
  let finish = () => {};
  const slow = side('one', { apply: () => new Promise<void>((applied) => (finish = applied)) });
  for (const a of [refusing, slow]) {
    const b = side('two');
    a.peer.start();
    carry(a, b);
  }
  // A frame is the lineage followed by the message. This one arrives while the first update is
  // still being applied, and only then does finish let that one end.
  slow.peer.receive(joinedBytes([OTHER_LINEAGE, updateMessage(new Uint8Array())]));
  finish();
  // Lets the callbacks of the settled promises run first; without this the flags would be read too
  // early to prove anything.
  await new Promise((resolve) => setTimeout(resolve));
  expect([refusing.peer.synced, slow.peer.synced]).toEqual([false, false]);
});

test('a lineage has one length', () => {
  expect(() => side('', { lineage: LINEAGE.subarray(1) })).toThrow(`A lineage is ${LINEAGE_BYTES} bytes long`);
});
