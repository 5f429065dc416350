/*
 * Runs the client side of a relay room against a `MadeRelay` on the loopback interface, over real
 * WebSockets. A `Visitor` joins with a token and records the rosters, frames and closes that reach
 * it, while the test steers the relay's room directly. Since both ends work asynchronously,
 * expectations about what arrives are wrapped in `vi.waitFor`. Besides the room itself, the tests
 * cover refusals, the renewal of tokens and which relay addresses are accepted.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { RoomProvider } from './cloud-drives/room-provider.ts';
import { madeRelay, type MadeRelay } from './made-relay.ts';
import {
  connectRelayRoom,
  relayAt,
  joinRelayRoom,
  type RelayRoomConnection,
  type RelayRoomRequest,
  type RelayRoster,
  ROOM_PROTOCOL,
} from './relay-room.ts';

const relays: MadeRelay[] = [];

afterEach(async () => {
  // `splice(0)` empties the list for the next test. A relay that its test has closed already can
  // be closed again: the server then passes an error to the callback, which merely resolves the
  // promise.
  await Promise.all(relays.splice(0).map((relay) => relay.close()));
});

async function opened(...options: Parameters<typeof madeRelay>): Promise<MadeRelay> {
  const relay = await madeRelay(...options);
  relays.push(relay);
  return relay;
}

interface Visitor {
  readonly connection: RelayRoomConnection;
  readonly rosters: RelayRoster[];
  readonly frames: { readonly sender: string; readonly payload: number[] }[];
  readonly closes: { readonly code: number; readonly reason: string }[];
}

/**
 * `change` is spread last, so a test can replace any field, handlers included. The fresh token
 * differs from the one used to join, which shows later which of them served as proof.
 */
async function visitor(relay: MadeRelay, token: string, change: Partial<RelayRoomRequest> = {}): Promise<Visitor> {
  const [rosters, frames, closes]: [Visitor['rosters'], Visitor['frames'], Visitor['closes']] = [[], [], []];
  const connection = await connectRelayRoom({
    relay: relay.address,
    provider: 'dropbox',
    file: 'id:deck',
    protocol: ROOM_PROTOCOL,
    token,
    fresh: async () => `${token} again`,
    onRoster: (roster) => rosters.push(roster),
    onFrame: (sender, payload) => frames.push({ sender, payload: [...payload] }),
    onClose: (code, reason) => closes.push({ code, reason }),
    ...change,
  });
  return { connection, rosters, frames, closes };
}

test('members see each other and exchange frames', async () => {
  const relay = await opened({ people: { a: { name: 'Ada' }, b: { name: 'Ben', alias: 'Benny', readOnly: true } } });
  const ada = await visitor(relay, 'a', { root: '12' });
  const ben = await visitor(relay, 'b');
  expect(relay.asked[0]!.search).toBe(`?provider=dropbox&file=id%3Adeck&protocol=${ROOM_PROTOCOL}&root=12`);
  // Ben's arrival makes the relay send Ada another roster, and the comparison below needs that
  // one.
  await vi.waitFor(() => expect(ada.rosters).toHaveLength(1));
  const { you, writer, members } = ben.connection.roster;
  // Ada is the writer because she has been here longest of those who may write; Ben is read-only.
  expect(ada.connection.roster).toEqual({ you: writer, writer, members, proving: [] });
  expect(members).toEqual([
    { peer: writer, name: 'Ada', readOnly: false },
    { peer: you, name: 'Ben', alias: 'Benny', readOnly: true },
  ]);

  ben.connection.send(writer!, Uint8Array.of(1, 2, 255));
  // The relay finds no receiver and drops this frame. Frames keep their order, so once the empty
  // one after it has arrived, this one can't still be on its way.
  ben.connection.send('nobody', Uint8Array.of(3));
  ben.connection.send(writer!, new Uint8Array());
  await vi.waitFor(() => expect(ada.frames).toHaveLength(2));
  expect(ada.frames).toEqual([
    { sender: you, payload: [1, 2, 255] },
    { sender: you, payload: [] },
  ]);
  ben.connection.close();
  await vi.waitFor(() => expect(ada.connection.roster.members).toHaveLength(1));
  expect(ben.closes).toEqual([{ code: 1000, reason: '' }]);
});

test('a member proves access once each time it is asked', async () => {
  const relay = await opened();
  const { connection, rosters } = await visitor(relay, 'ada');
  const room = relay.room('id:deck');
  // The relay would take the member off the list as soon as a proof came. With `proved` silenced
  // she stays on it, and `asks` and `tell` send two rosters that both ask for the same proof.
  const proved = vi.spyOn(room, 'proved').mockImplementation(() => {});
  room.asks(connection.roster.you);
  room.tell();
  await vi.waitFor(() => expect(rosters).toHaveLength(2));
  proved.mockRestore();
  room.proved(connection.roster.you);
  room.asks(connection.roster.you);
  await vi.waitFor(() => expect(rosters.at(-1)!.proving).toEqual([]));
  // Three rosters or more have asked, but there were two separate requests, so two proofs are
  // right.
  await vi.waitFor(() => expect(relay.proofs).toHaveLength(2));
  expect(relay.proofs[0]!.token).toBe('ada again');
});

test('whoever has company notices when the relay falls silent', async () => {
  const relay = await opened();
  // In milliseconds. `pong` is long beside the others, so that a slow test run isn't taken for a
  // silent relay.
  const timing = { ping: 20, pong: 1000, proof: 40 };
  const ada = await visitor(relay, 'ada', { timing });
  await new Promise((resolve) => setTimeout(resolve, 150));
  expect(relay.proofs).toEqual([]); // alone, she says nothing and waits for nothing
  const ben = await visitor(relay, 'ben', { timing });
  // Nobody has called `asks`: in company, proofs are also sent unasked, as time passes.
  await vi.waitFor(() => expect(relay.proofs.length).toBeGreaterThan(3));
  // Longer than the 1000 that a pong may take, so the connections last only if the answers are
  // noticed.
  await new Promise((resolve) => setTimeout(resolve, 1200));
  expect([ada.closes, ben.closes]).toEqual([[], []]);
  relay.pongs = false;
  // Whoever notices first leaves, and the other one may then be alone, who waits for nothing.
  const closes = () => [...ada.closes, ...ben.closes];
  // `vi.waitFor` gives up after a second by default, which is no longer than the wait for a pong.
  await vi.waitFor(() => expect(closes()).not.toEqual([]), 5000);
  expect(closes()[0]!.code).toBe(1006);
});

test('what the relay sends is read before it counts', async () => {
  const relay = await opened();
  const ada = await visitor(relay, 'ada');
  const room = relay.room('id:deck');
  room.enter({ peer: 'x', name: 1 as never, readOnly: false }, { readyState: 3 } as never);
  await vi.waitFor(() => expect(ada.closes).toEqual([{ code: 1003, reason: 'unreadable frame' }]));
  // The last roster that could be read stays in force.
  expect(ada.connection.roster.members).toHaveLength(1);
});

test('a refusal says why, if this version knows the reason', async () => {
  const relay = await opened({ people: { ada: { name: 'Ada' } } });
  await expect(visitor(relay, 'ben')).rejects.toMatchObject({ name: 'RelayRefusal', refusal: 'token', status: 401 });
  // This token would be admitted, so the protocol alone is the reason.
  await expect(visitor(relay, 'ada', { protocol: 99 })).rejects.toMatchObject({ refusal: 'protocol', status: 409 });
  await relay.close();
  // With the server gone there is no answer to take a reason from, so any error will do.
  await expect(visitor(relay, 'ada')).rejects.toThrow();
});

test('an old token is renewed once', async () => {
  const relay = await opened({ people: { new: { name: 'Ada' } } });
  const asked: boolean[] = [];
  const provider = (renewed: string | null): RoomProvider => ({
    provider: 'dropbox',
    covers: async () => true,
    locate: async () => 'id:deck',
    // "old" is unknown to the relay, so each join is refused at first and has to ask for a fresh
    // token.
    accessToken: async ({ fresh = false } = {}) => {
      asked.push(fresh);
      return fresh ? renewed : 'old';
    },
    joinFields: async () => ({}),
  });
  const handlers = { onRoster() {}, onFrame() {}, onClose() {} };
  const join = (renewed: string | null) => joinRelayRoom(provider(renewed), relay.address, 'id:deck', handlers);
  expect((await join('new'))!.roster.members).toHaveLength(1);
  await expect(join('older')).rejects.toMatchObject({ refusal: 'token' });
  await expect(join(null)).rejects.toMatchObject({ refusal: 'token' });
  // Three joins, each asking once for the token at hand and once for a fresh one. A second
  // refusal, or no fresh token at all, ends the attempt.
  expect(asked).toEqual([false, true, false, true, false, true]);
});

// Plain `ws:` passes for the loopback address but not for other hosts, even one whose name merely
// begins with "localhost".
test.each([
  ['wss://rooms.example', 'wss://rooms.example/'],
  ['ws://127.0.0.1:8080', 'ws://127.0.0.1:8080/'],
  ['ws://rooms.example', undefined],
  ['ws://localhost.rooms.example', undefined],
  ['', undefined],
])('access tokens go to %s only where nobody reads along', (address, relay) => {
  expect(relayAt(address)).toBe(relay);
});
