/*
 * Drives a `PresenceBook` without a room: the tests hand it members and encoded awareness, and
 * look at what it would send and whom it notifies. Own places go in through `stands` and `point`
 * and come out through the bound sender; those of others go in through `heard`, which counts only
 * for peers that `members` has named. Peers and pointers have separate listeners, and much of what
 * is checked is that neither is called without a change.
 */
import { expect, test } from 'vitest';
import { awarenessUpdate, PRESENCE_CLIENT, ROOM_CLIENT } from './messages.ts';
import { PresenceBook } from './presence-book.ts';

const ada = { peer: 'a', name: 'Ada', readOnly: false };
/**
 * The spaces around the alias are trimmed, and it goes before the account name, so the others see
 * "Ben".
 */
const ben = { peer: 'b', name: 'b@example.org', alias: ' Ben ', readOnly: true };

const said = (state: Readonly<Record<string, unknown>> | null, client = PRESENCE_CLIENT) =>
  awarenessUpdate([{ client, clock: 1, state }]);

/**
 * `news` empties the list as it returns it, so each expectation covers just what happened since
 * the last call.
 */
function openBook() {
  const book = new PresenceBook();
  const [sent, told]: [unknown[], string[]] = [[], []];
  book.bind((state) => sent.push(state));
  book.subscribe(() => told.push('peers'));
  book.subscribePointers(() => told.push('pointers'));
  return { book, sent, told, news: () => told.splice(0) };
}

test('tells the room where this window is, and where its author points while somebody is there', () => {
  const { book, sent } = openBook();
  expect(book.own).toBeNull();
  // Dropped, because the window stands nowhere yet. The same call after `stands` is dropped
  // because nobody else is there.
  book.point({ slide: 'one', x: 0, y: 0 });
  book.stands({ slide: 'one', objects: ['title'] });
  book.point({ slide: 'one', x: 0, y: 0 });
  expect(sent).toEqual([{ slide: 'one', objects: ['title'], pointer: null }]);

  book.members([ada]);
  // The window still stands on slide one, so a pointer on slide two is not sent. Of the next four
  // calls the repeated one sends nothing, which leaves three states.
  book.point({ slide: 'two', x: 1, y: 1 });
  book.point({ slide: 'one', x: 0.5, y: 1 });
  book.point({ slide: 'one', x: 0.5, y: 1 });
  book.stands({ slide: 'one', objects: [] });
  book.stands({ slide: 'two', objects: [] });
  expect(sent.slice(1)).toEqual([
    { slide: 'one', objects: ['title'], pointer: { x: 0.5, y: 1 } },
    { slide: 'one', objects: [], pointer: { x: 0.5, y: 1 } },
    { slide: 'two', objects: [], pointer: null },
  ]);

  book.point({ slide: 'two', x: 0, y: 0 });
  // When the last member goes, the pointer is cleared without sending: 1 + 3 + 1 states make the
  // five below.
  book.members([]);
  expect(book.own).toEqual({ slide: 'two', objects: [], pointer: null });
  expect(sent).toHaveLength(5);
});

test('knows where the others are, and tells only what changed', () => {
  const { book, news } = openBook();
  book.members([ada, ben]);
  expect(news()).toEqual(['peers', 'pointers']);
  // Equal copies are no change, and "c" is not a member, so neither call tells anybody.
  book.members([{ ...ada }, { ...ben }]);
  book.heard('c', said({ slide: 'one' }));
  expect(news()).toEqual([]);

  // The first word from a peer counts as a move from no slide to one, so the pointer listeners are
  // told too, although there is no pointer.
  book.heard('b', said({ slide: 'one', objects: ['title'], pointer: null }));
  expect(news()).toEqual(['peers', 'pointers']);
  book.heard('b', said({ slide: 'one', objects: ['title'], pointer: { x: 0.25, y: 1 } }));
  expect(news()).toEqual(['pointers']);
  const [first, second] = book.peers;
  expect(first).toMatchObject({ peer: 'a', user: { name: 'Ada' }, slide: null, objects: [] });
  expect(second).toMatchObject({ peer: 'b', user: { id: 'b', name: 'Ben' }, slide: 'one', objects: ['title'] });
  expect(book.pointers).toEqual([{ peer: 'b', user: second!.user, slide: 'one', x: 0.25, y: 1 }]);

  // An iterator can be walked only once, so `forget` has to do with a single pass.
  book.forget(['a', 'b'].values());
  expect(news()).toEqual(['peers', 'pointers']);
  expect(book.pointers).toEqual([]);
  book.heard('b', said({ slide: 'one', pointer: { x: 0, y: 0 } }));
  book.members([ada]);
  expect(book.pointers).toEqual([]);
});

test('everybody has a colour of his own and keeps it', () => {
  const { book } = openBook();
  const colorOf = (peer: string) => book.peers.find((one) => one.peer === peer)!.user.color;
  const crowd = Array.from('cdefg', (peer) => ({ ...ada, peer, name: `${peer} Smith` }));
  book.members([ada, ben, ...crowd.slice(0, 4)]);
  expect(new Set(book.peers.map(({ user }) => user.color)).size).toBe(6);
  const before = colorOf('b');
  // Newcomer "g" stands before Ben in the list. The colours of those who stay are collected before
  // any new one is given out, and they go by name, so Ben's second window shares his.
  book.members([crowd[4]!, ben, { ...ben, peer: 'second window' }]);
  expect([colorOf('b'), colorOf('second window')]).toEqual([before, before]);
});

test.each([
  ['nothing that can be read', Uint8Array.of(1, 2, 3)],
  ['no presence', said(null)],
  ['only what is for the room', said({ slide: 'one' }, ROOM_CLIENT)],
])('%s changes nothing', (_, update) => {
  const { book, news } = openBook();
  book.members([ada]);
  book.heard('a', said({ slide: 'one' }));
  // Throws away the news of the setup, so that only the update under test can show up.
  news();
  book.heard('a', update);
  expect(news()).toEqual([]);
  expect(book.peers).toMatchObject([{ slide: 'one' }]);
});

test('fields that can’t be what they say are left out', () => {
  const { book } = openBook();
  book.members([ada]);
  // The list is cut to 100 before it is filtered. The number and the markup are among those 100,
  // so at most 98 ids remain.
  const objects = ['title', 7, '"><script>', ...Array.from({ length: 5000 }, (_, index) => `box-${index}`)];
  book.heard('a', said({ slide: 'one', objects, pointer: { x: 1.5, y: 0 } }));
  expect(book.pointers).toEqual([]);
  expect(book.peers[0]!.objects.slice(0, 2)).toEqual(['title', 'box-0']);
  expect(book.peers[0]!.objects.length).toBeLessThan(200);
  // The pointer itself is valid here, but without a slide it has no place to be shown.
  book.heard('a', said({ slide: { id: 'one' }, pointer: { x: 0, y: 0 } }));
  expect([book.peers[0]!.slide, book.pointers]).toEqual([null, []]);
});

test('a closed book stays empty', () => {
  const { book, sent } = openBook();
  book.members([ada]);
  // Members, places and the sender are gone after this, and later calls return early instead of
  // filling the book again.
  book.dispose();
  book.members([ada]);
  book.stands({ slide: 'one', objects: [] });
  book.point({ slide: 'one', x: 0, y: 0 });
  expect([book.own, book.peers, sent]).toEqual([null, [], []]);
});
