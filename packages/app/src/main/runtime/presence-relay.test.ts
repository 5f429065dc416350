/*
 * Checks what a window hears about the others in its presentation, and which pointer samples are
 * accepted. A real PresenceBook feeds the relay, and both relay calls and snapshots are noted in
 * one list, so their order can be compared as well as their content.
 */
import { expect, test } from 'vitest';
import { awarenessUpdate, PRESENCE_CLIENT } from '../collaboration/messages.ts';
import { PresenceBook } from '../collaboration/presence-book.ts';
import { pointerSample } from '../requests/runtime.ts';
import { PresenceRelay } from './presence-relay.ts';

test('nobody is on the slides of a saved version, from before it is shown until after it is left', () => {
  const book = new PresenceBook();
  const told: string[] = [];
  const relay = new PresenceRelay('session', book, {
    peers: (_, peers) => told.push(`peers ${peers.map(({ slide }) => slide).join()}`),
    pointers: (_, pointers) => told.push(`pointers ${pointers.length}`),
  });
  book.members([{ peer: 'a', name: 'Ada', readOnly: false }]);
  const state = { slide: 'one', objects: [], pointer: { x: 0, y: 1 } };
  book.heard('a', awarenessUpdate([{ client: PRESENCE_CLIENT, clock: 1, state }]));
  expect(told.splice(0)).toEqual(['peers ', 'pointers 0', 'peers one', 'pointers 1']);

  // False first is no change, so only the snapshot is noted. True sends everyone away before its
  // snapshot, the second true notes a snapshot alone, and the last false publishes the snapshot
  // before Ada is back on slide one.
  for (const showsVersion of [false, true, true, false]) relay.around(showsVersion, () => told.push('snapshot'));
  const [away, back] = [
    ['peers ', 'pointers 0'],
    ['peers one', 'pointers 1'],
  ];
  expect(told).toEqual(['snapshot', ...away!, 'snapshot', 'snapshot', 'snapshot', ...back!]);
});

test('a pointer is on a slide or nowhere', () => {
  const sample = (pointer: unknown) => ({ sessionId: 'session', pointer });
  for (const fine of [null, { slide: 'one', x: 1, y: 0 }]) expect(pointerSample(sample(fine))).toEqual(sample(fine));
  const wrong = [
    { slide: 'one', x: 1.01, y: 0 },
    { slide: 'one', x: Number.NaN, y: 0 },
    { slide: '', x: 0, y: 0 },
    'one',
  ];
  for (const pointer of wrong) expect(() => pointerSample(sample(pointer))).toThrow(TypeError);
});
