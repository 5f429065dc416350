/*
 * Checks who may write a shared presentation, and that words survive lost connections, closing
 * windows and members who misbehave. Each test opens hosts one after another, and the first who
 * may edit becomes the writer, so the opening order decides the roles. Changes travel through the
 * room, saves through a drive where each host has a folder of its own, and a test can cut either
 * path. The first test talks to a relay over real sockets; the longer scenarios run on simulated
 * time, which passes only when they advance it.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { copySharedDocument } from '../../../shared/document/crdt.ts';
import type { RoomProvider } from '../cloud-drives/room-provider.ts';
import { cloudRoomJoiner } from '../cloud-drives/room-joiner.ts';
import { madeRelay } from '../made-relay.ts';
import type { JoinResult, RoomJoiner } from '../relay-room.ts';
import { CollaborationRoom } from './collaboration-room.ts';
import { MadeDrive } from './made-drive.ts';
import { MadeHost, wordsOf } from './made-host.ts';
import { MadeNetwork } from './made-joiner.ts';

// Also runs after a failed test, so simulated time can't leak into the next one.
afterEach(() => vi.useRealTimers());

const madeDrive = () => new MadeDrive({ save: 'first', words: ['a'] }, () => 20);

/**
 * Hosts share files only when they are given the same drive; without one, a host gets its own and
 * can learn of others only through the room. The room may still be joining when this resolves, so
 * callers wait for a standing or let time pass.
 */
async function opened(joiner: RoomJoiner, drive = madeDrive()): Promise<MadeHost> {
  const host = new MadeHost(new CollaborationRoom({ joiner, folder: () => '/deck' }), drive.folder());
  await host.open();
  return host;
}

test('two people edit together through a relay, and one closes once his words are saved', async () => {
  const relay = await madeRelay();
  const drive = madeDrive();
  // The token doubles as the person's name: the `ownName` expected below comes from nowhere else.
  // Both providers locate the same file id, which brings the two hosts into one room.
  const open = (token: string) => {
    const provider: RoomProvider = {
      provider: 'dropbox',
      covers: async () => true,
      locate: async () => 'id:deck',
      accessToken: async () => token,
      joinFields: async () => ({}),
    };
    return opened(cloudRoomJoiner([provider], relay.address), drive);
  };
  const ada = await open('Ada');
  await vi.waitFor(() => expect(ada.room.standing).toBe('writer'));
  ada.edit((words) => words.push(['Ada']));
  ada.save();
  const ben = await open('Ben'); // with the older file
  await vi.waitFor(() => expect([ben.room.standing, ben.words]).toEqual(['follower', ['a', 'Ada']]));
  expect([ada.room.editing, ben.room.editing, ben.room.ownName]).toEqual([
    { mode: 'room-together' },
    { mode: 'room-together' },
    'Ben',
  ]);

  ben.edit((words) => words.delete(0)); // a deletion alone must be saved, too
  expect(ben.room.closeWaits()).toBe(true);
  let isClosed = false;
  // Not awaited here, since closing settles only after Ada's save further down; awaiting it at
  // this point would hang the test.
  const closed = ben.close().then(() => (isClosed = true));
  await vi.waitFor(() => expect(ada.room.awaitsSave()).toBe(true));
  expect([isClosed, ada.words]).toEqual([false, ['Ada']]);
  ada.save();
  await closed;
  // Folder 0 is Ada's, as she opened first. Her save holds Ben's deletion, so nothing of his had
  // to be kept as a version.
  expect([drive.folders[0]!.file.words, [...ben.kept]]).toEqual([['Ada'], []]);
  await vi.waitFor(() => expect(ada.room.others()).toBe(false));
  ada.quit();
  await relay.close();
});

// Three of the answers leave the window editing alone. Only a differing protocol makes it view,
// because there the relay was reached but this window can't take part.
test.each<[JoinResult, standing: string, mode: string]>([
  [{ kind: 'none' }, 'none', 'local'],
  [{ kind: 'failed' }, 'none', 'local'],
  [{ kind: 'refused' }, 'none', 'local'],
  [{ kind: 'protocol' }, 'viewing', 'room-viewing'],
])('without a way into the room: %o', async (result, standing, mode) => {
  const host = await opened({ covers: async () => 'dropbox', join: async () => result });
  await vi.waitFor(() => expect([host.room.standing, host.room.editing.mode]).toEqual([standing, mode]));
  host.quit();
});

test('whoever loses the room keeps his words, and the others wait for the last file', async () => {
  vi.useFakeTimers();
  const network = new MadeNetwork(() => 5);
  const drive = madeDrive();
  const [ada, ben] = [
    await opened(network.joiner({ name: 'Ada' }), drive),
    await opened(network.joiner({ name: 'Ben' }), drive),
  ];
  await vi.advanceTimersByTimeAsync(1000);
  const rights = ({ room }: MadeHost) => [room.standing, room.writes(), room.keepsWords()];
  expect([rights(ada), rights(ben)]).toEqual([
    ['writer', true, false],
    ['follower', false, false],
  ]);

  // The network goes down before the connection breaks; otherwise Ben could rejoin at once and his
  // edit would not be made offline.
  network.isUp = false;
  network.breaks('Ben');
  ben.edit((words) => words.push(['Ben']));
  await vi.advanceTimersByTimeAsync(1000);
  // He is still a follower, but no save of Ada's will hold his words soon, so they must be kept
  // here.
  expect(rights(ben)).toEqual(['follower', false, true]);
  network.isUp = true;
  await vi.advanceTimersByTimeAsync(60_000);
  expect([rights(ben)[0], ada.words]).toEqual(['follower', ['a', 'Ben']]);

  // Folder 1 is Ben's. While it is offline, Ada's last save can't arrive there, so he stays
  // successor and may not write yet.
  drive.folders[1]!.isOnline = false;
  ada.save();
  await vi.advanceTimersByTimeAsync(1000);
  await ada.close();
  await vi.advanceTimersByTimeAsync(1000);
  expect(rights(ben)).toEqual(['successor', false, false]);
  drive.folders[1]!.isOnline = true;
  drive.tells();
  await vi.advanceTimersByTimeAsync(1000);
  expect(rights(ben)).toEqual(['writer', true, false]);
  ben.quit();
});

// The last column is how long, in milliseconds, the connection has been gone before Ben edits and
// closes. With 0 he hasn't noticed the loss yet; 300,000 is five minutes. Where the network stays
// down, only the drive can carry his words.
test.each([
  ['once more over the connection', true, 300_000],
  ['also when he notices only while he waits that it was lost', true, 0],
  ['in the files when there is none', false, 300_000],
])('whoever closes without a connection leaves his words to the others: %s', async (_, isUp, lostFor) => {
  vi.useFakeTimers();
  const network = new MadeNetwork(() => 5);
  const drive = madeDrive();
  const ada = await opened(network.joiner({ name: 'Ada' }), drive);
  const ben = await opened(network.joiner({ name: 'Ben' }), drive);
  await vi.advanceTimersByTimeAsync(1000);
  network.isUp = false;
  network.breaks('Ben');
  await vi.advanceTimersByTimeAsync(lostFor);
  ben.edit((words) => words.push(['Ben']));
  network.isUp = isUp;
  const closed = vi.fn();
  void ben.close().then(closed);
  // Gives the closing five simulated seconds. Ada has to autosave in between, because Ben may be
  // waiting for a save that holds his words.
  for (let second = 0; second < 5; second++) {
    await vi.advanceTimersByTimeAsync(1000);
    ada.autosave();
  }
  expect(closed).toHaveBeenCalled();
  expect([ada.words.includes('Ben'), ben.kept.has('Ben')]).toEqual([true, false]);
  ada.quit();
});

// Cutting off the last byte makes the first change unreadable. Sending only the second leaves the
// receivers with a change whose predecessor never comes, and this case gets 61 seconds instead of
// one before Ben edits.
test.each<[string, (first: Uint8Array, second: Uint8Array) => Uint8Array[], seconds: number]>([
  ['a damaged change', (first, second) => [first.subarray(0, -1), second], 1],
  ['a change that builds on what nobody has', (_first, second) => [second], 61],
])('%s from one member doesn’t keep the others from saving', async (_, sent, seconds) => {
  vi.useFakeTimers();
  const network = new MadeNetwork(() => 5);
  const drive = madeDrive();
  const hosts: MadeHost[] = [];
  for (const name of ['Ada', 'Ben', 'Eve']) hosts.push(await opened(network.joiner({ name }), drive));
  await vi.advanceTimersByTimeAsync(1000);
  const [ada, ben, eve] = hosts as [MadeHost, MadeHost, MadeHost];
  const updates: Uint8Array[] = [];
  // The words are pushed on a copy, so Eve's own document never holds them and can't supply what
  // is left out. Each push is a transaction of its own and yields one update.
  const copy = copySharedDocument(eve.handles.doc);
  copy.on('update', (update: Uint8Array) => updates.push(update));
  for (const word of ['one', 'two']) wordsOf(copy).push([word]);
  // Emitting the event by hand makes Eve's room send these bytes as if she had just edited.
  for (const update of sent(updates[0]!, updates[1]!)) eve.handles.doc.emit('update', [update, 'session', copy, null!]);
  await vi.advanceTimersByTimeAsync(1000 * seconds);

  ben.edit((words) => words.push(['Ben']));
  await vi.advanceTimersByTimeAsync(1000);
  ada.save();
  await vi.advanceTimersByTimeAsync(1000);
  expect([ada.words, ben.room.closeWaits()]).toEqual([['a', 'Ben'], false]);
  for (const host of hosts) host.quit();
});

test('whoever takes over closes soon, also when the last writer’s files don’t come', async () => {
  vi.useFakeTimers();
  const network = new MadeNetwork(() => 5);
  const drive = madeDrive();
  const ada = await opened(network.joiner({ name: 'Ada' }), drive);
  const ben = await opened(network.joiner({ name: 'Ben' }), drive);
  await vi.advanceTimersByTimeAsync(1000);
  drive.folders[1]!.isOnline = false;
  ada.edit((words) => words.push(['Ada']));
  ada.save();
  await vi.advanceTimersByTimeAsync(1000);
  await ada.close();
  await vi.advanceTimersByTimeAsync(1000);
  const closed = vi.fn();
  void ben.close().then(closed);
  await vi.advanceTimersByTimeAsync(15_000);
  // Fifteen seconds after he asked to close, Ben still waits for Ada's files; by 21 seconds he
  // must have given up on them.
  expect([ben.room.standing, closed.mock.calls.length]).toEqual(['successor', 0]);
  await vi.advanceTimersByTimeAsync(6000);
  expect(closed).toHaveBeenCalled();
  // His folder is still offline, so Ada's word can't have come from her file: Ben got it through
  // the room and saved it himself.
  expect(drive.folders[1]!.file.words).toEqual(['a', 'Ada']);
});

test('a writer who ends while he saves is not waited for long', async () => {
  vi.useFakeTimers();
  const network = new MadeNetwork(() => 5);
  const drive = madeDrive();
  const ada = await opened(network.joiner({ name: 'Ada' }), drive);
  const ben = await opened(network.joiner({ name: 'Ben' }), drive);
  await vi.advanceTimersByTimeAsync(1000);
  // Announces a save in the shared document without writing its files. The 100 ms let the entry
  // reach Ben before the connection breaks, so he waits for files that never come, but for at most
  // eleven seconds.
  ada.handles.saves.set(ada.room.newStamp(), { n: 1, json: 'j', markdown: 'm', covers: {} });
  await vi.advanceTimersByTimeAsync(100);
  network.breaks('Ada');
  ada.quit();
  await vi.advanceTimersByTimeAsync(1000);
  expect(ben.room.standing).toBe('successor');
  await vi.advanceTimersByTimeAsync(10_000);
  expect(ben.room.standing).toBe('writer');
  ben.quit();
});

test('a writer who says nothing is not waited for without end', async () => {
  vi.useFakeTimers();
  const network = new MadeNetwork(() => 5);
  // Enters a member with no host behind him. Being first he is the writer, but his socket counts
  // as closed (`readyState` 3), so Ben's questions stay unanswered.
  network.room.enter({ peer: 'silent', name: 'Silent', readOnly: false }, { readyState: 3 } as never);
  const ben = await opened(network.joiner({ name: 'Ben' }));
  await vi.advanceTimersByTimeAsync(20_000);
  expect(ben.room.editing).toEqual({ mode: 'room-waiting' });
  // After 80 seconds in all, Ben stops waiting and only views, rather than editing beside a writer
  // he never caught up with.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(ben.room.editing).toEqual({ mode: 'room-viewing', reason: 'writer', provider: 'dropbox' });
  ben.quit();
});

test('an account that may only view', async () => {
  vi.useFakeTimers();
  const network = new MadeNetwork(() => 5);
  const ben = await opened(network.joiner({ name: 'Ben', readOnly: true }));
  await vi.advanceTimersByTimeAsync(1000);
  expect(ben.room.editing).toEqual({ mode: 'room-viewing', reason: 'account', provider: 'dropbox' });
  // Ada gets a drive of her own, so whatever Ben sees of her edits came through the room. His own
  // edit must not reach her.
  const ada = await opened(network.joiner({ name: 'Ada' }));
  await vi.advanceTimersByTimeAsync(1000);
  ada.edit((words) => words.push(['Ada']));
  ben.edit((words) => words.push(['Ben']));
  await vi.advanceTimersByTimeAsync(1000);
  expect([ben.words.includes('Ada'), ada.words, ben.room.writes()]).toEqual([true, ['a', 'Ada'], false]);
  for (const host of [ada, ben]) host.quit();
});
