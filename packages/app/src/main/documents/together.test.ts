/** Two hosts of one shared folder, joined by a relay: what people see of each other, and what becomes of the files. */
import { copyFile, cp, mkdir, mkdtemp, readdir, readFile, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { theme } from '@velmora/core/scene/made-slides';
import { readVersions, readVersionTexts } from '@velmora/storage/versions/saved-versions';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { bundleForNode } from '../../../../../scripts/build.mjs';
import { elementRegistry } from '../../shared/document/element-registry.ts';
import { writeSequenceValues } from '../../shared/document/entity-values.ts';
import { DELETED } from '../../shared/document/layout.ts';
import { planNavigation } from '../../shared/document/navigation.ts';
import { newSlideMap, prepareSlideValues, writeSlideElements } from '../../shared/document/write-slide.ts';
import { cloudRoomJoiner } from '../collaboration/cloud-drives/room-joiner.ts';
import type { RoomProvider } from '../collaboration/cloud-drives/room-provider.ts';
import { type MadeRelay, madeRelay } from '../collaboration/made-relay.ts';
import { savesIn } from '../collaboration/save-chain.ts';
import { CollaborationRoom } from '../collaboration/room/collaboration-room.ts';
import type { RoomBounds } from '../collaboration/room/waits.ts';
import { DocumentHost, type OpenOptions } from './document-host.ts';

/**
 * Goes into both files of each folder that `write` makes, so that two folders hold the same
 * presentation.
 */
const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
/**
 * The longest that a `vi.waitFor` tries again. It goes on as soon as its callback no longer
 * throws, so a quick run doesn't take this long.
 */
const SOON = { timeout: 10_000 };

let home: string;
let relay: MadeRelay;
/**
 * What `afterEach` has to close. `open` adds each host, and a test that closes one and goes on may
 * take it out.
 */
const hosts = new Set<DocumentHost>();

const TRIAL = '.build/tests/trial-of-others.mjs';
// The trial runs from a bundled JavaScript file, so this must be built before a host is opened.
// Once is enough for all tests.
beforeAll(() => bundleForNode('packages/app/src/main/workers/update-trial/worker.ts', TRIAL));
beforeEach(async () => {
  // The temporary folder can lie behind a symbolic link, as on macOS. With the real path, paths
  // that are compared later have one spelling.
  home = await realpath(await mkdtemp(join(tmpdir(), 'together-')));
  relay = await madeRelay();
});
afterEach(async () => {
  // Hosts are closed while their relay and folders still exist. The relay and `home` go last.
  for (const host of hosts) await host.close({ discard: true });
  hosts.clear();
  // `told` and `offline` outlive a test: names left in them would spoil the next one's
  // expectations and connections.
  told.length = 0;
  offline.clear();
  await relay.close();
  await rm(home, { recursive: true, force: true });
});

/**
 * Makes the two files of a small presentation. The keys of `slides` are slide ids and the values
 * their titles: `{ a: 'One', b: 'Two' }` gives two records with the layout `plain` and two pages
 * in that order.
 */
async function write(root: string, slides: Readonly<Record<string, string>>): Promise<void> {
  await mkdir(root, { recursive: true });
  const records = Object.fromEntries(Object.keys(slides).map((id) => [id, { layout: 'plain' }]));
  const json = { velmora: '1.0', type: 'presentation', id: ID, theme: 'paper', slides: records };
  const pages = Object.entries(slides).map(
    ([id, words]) => `\n<!-- slide: ${id} -->\n\n<!-- text: title -->\n${words}\n`,
  );
  await writeFile(join(root, 'presentation.velc'), JSON.stringify(json));
  // No save id is written here, so a test can tell by `save-id` that a host has saved since.
  await writeFile(join(root, 'slides.md'), `---\nvelmora: "1.0"\nid: "${ID}"\n---\n${pages.join('')}`);
}

/** To whom the versions of his words were told, and why they were kept. */
const told: string[] = [];

/** Who can't reach the relay now. */
const offline = new Set<string>();

/** Everybody has an account, and the drive knows the file. */
const account = (name: string): RoomProvider => ({
  provider: 'dropbox',
  covers: async () => true,
  // The same answer for any folder: hosts of `ours` and `theirs` meet in one room, which the tests
  // reach as `relay.room('talk')`.
  locate: async () => 'talk',
  // The name itself is the token, so the relay can tell people apart by it. A rejected token looks
  // like a failed `fetch`. This hinders joining only: a connection that stands has to be cut with
  // `breaks` as well.
  accessToken: async () => (offline.has(name) ? Promise.reject(new TypeError('fetch failed')) : name),
  joinFields: async () => ({}),
});

/**
 * Opens a host for one person. `bounds` replaces some waits of the room, and `more` is spread
 * last, so it can override any option set here.
 */
async function open(
  name: string,
  root: string,
  bounds: Partial<RoomBounds> = {},
  more: OpenOptions = {},
): Promise<DocumentHost> {
  const host = await DocumentHost.open(root, {
    stateDirectory: join(home, 'state', name),
    // One ready-made theme for any folder, so `write` can name `paper` without making theme files.
    resolveTheme: async () => ({ theme, revision: '1' }),
    autosaveDelay: 50,
    // Notes such as `Ben apart` are compared as whole lists, so their order and number count, too.
    onWordsKept: (_, reason) => told.push(`${name} ${reason}`),
    onSlidesAwaited: () => told.push(`${name} awaits slides`),
    // Thrown again, so that a failure in the background doesn't pass unseen.
    onBackgroundError: (error) => {
      throw error;
    },
    room: async (folder) => {
      const joiner = cloudRoomJoiner([account(name)], relay.address);
      return new CollaborationRoom({ joiner, folder, bounds });
    },
    updateTrial: resolve(TRIAL),
    ...more,
  });
  hosts.add(host);
  return host;
}

/** Ada came first, and writes the files. */
async function openBoth(ours: string, theirs = ours): Promise<readonly [ada: DocumentHost, ben: DocumentHost]> {
  const ada = await open('Ada', ours);
  // Ben is opened only once Ada is the writer. If both came at the same time, the roles that the
  // tests count on wouldn't be settled.
  await vi.waitFor(() => expect(ada.room.standing).toBe('writer'), SOON);
  const ben = await open('Ben', theirs);
  await vi.waitFor(() => expect(ben.room.standing).toBe('follower'), SOON);
  return [ada, ben];
}

/**
 * Types at the end of a title, with a space before the words: `One` and `apple` give `One apple`.
 * It goes straight into the shared document. The slide must have a title.
 */
function type({ handles }: DocumentHost, words: string, slide = 'a'): void {
  const registry = elementRegistry(handles.doc, slide);
  const text = registry.words(registry.text.get('title')!);
  text.insert(text.length, ` ${words}`);
}

/**
 * Appends a slide in a single transaction, so that its place in the order and its contents belong
 * to one change. The navigation puts the new map into the document first, then the elements are
 * written into it.
 */
function addSlide({ core, handles }: DocumentHost, id: string, title: string): void {
  const slide = { id, layout: 'plain', skipped: false, objects: {}, text: { title } };
  handles.doc.transact(() => {
    const map = newSlideMap(id, handles);
    planNavigation(handles, { slides: [...core.document.slides, { id }] }, new Map([[id, map]])).apply();
    writeSlideElements(
      map,
      prepareSlideValues(slide, () => 'rich-text', theme),
    );
  });
}

/**
 * Takes words out of the title of slide `a` together with the space before them: without `apple`,
 * `One apple berry` is `One berry`. The words must be there, preceded by a space.
 */
function erase({ handles }: DocumentHost, words: string): void {
  const registry = elementRegistry(handles.doc, 'a');
  const text = registry.words(registry.text.get('title')!);
  text.delete(text.toString().indexOf(` ${words}`), words.length + 1);
}

/**
 * Gives undefined for a slide that isn't there yet, so a test can wait for one to come.
 */
const wordsIn = ({ core }: DocumentHost, slide = 0) => core.document.slides[slide]?.text.title;
const onDisk = (root: string, file = 'slides.md') => readFile(join(root, file), 'utf8');

/** As a cloud drive does. */
async function bring(from: string, to: string): Promise<void> {
  // The words come first and the record a moment later, so for about 100 milliseconds the folder
  // holds files of two different saves.
  for (const file of ['slides.md', 'presentation.velc']) {
    await copyFile(join(from, file), join(to, file));
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
}

test('both see what both type, one of them writes the files, and the other goes on when he is gone', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One' });
  const [ada, ben] = await openBoth(root);

  // Both type into the same title at once, so either word may come first. The test asks only that
  // both hosts end with the same text.
  type(ada, 'apple');
  type(ben, 'berry');
  await vi.waitFor(() => {
    expect(wordsIn(ada)).toContain('apple');
    expect(wordsIn(ada)).toContain('berry');
    expect(wordsIn(ben)).toBe(wordsIn(ada));
  }, SOON);
  await vi.waitFor(async () => expect(await onDisk(root)).toContain(wordsIn(ada)), SOON);
  // Ben is a follower here, and his changes count as saved once Ada's save has them.
  await vi.waitFor(() => expect(ben.persistence.localChanges).toBe(false), SOON);

  await ada.close();
  await vi.waitFor(() => expect(ben.room.standing).toBe('writer'), SOON);
  type(ben, 'cherry');
  await vi.waitFor(async () => expect(await onDisk(root)).toContain('cherry'), SOON);
  // The list is exact: neither taking over from Ada nor saving has left another file in the
  // folder.
  expect(await readdir(root)).toEqual(['presentation.velc', 'slides.md']);
});

test('whoever closes waits until his words are in the files', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One' });
  const [, ben] = await openBoth(root);
  type(ben, 'berry');
  // `close` may resolve only after Ada has written Ben's word, as he is no writer. That is why the
  // file is read at once, without `vi.waitFor`.
  expect(await ben.close()).toEqual({ status: 'closed' });
  expect(await onDisk(root)).toContain('One berry');
  expect(await readdir(root)).toEqual(['presentation.velc', 'slides.md']); // and no version
});

test('what somebody changed and changed back is saved, too', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One' });
  const [, ben] = await openBoth(root);
  const registry = elementRegistry(ben.handles.doc, 'a');
  const text = registry.words(registry.text.get('title')!);
  // `One` becomes `Oxne` and then `One` again. The text is as before, but the document has taken
  // two changes, so `localChanges` must be true and must fall again after a save.
  text.insert(1, 'x');
  text.delete(1, 1);
  expect(ben.persistence.localChanges).toBe(true);
  await vi.waitFor(() => expect(ben.persistence.localChanges).toBe(false), SOON);
});

test('files that the drive brings late are no news, and whoever opened older ones gets what the others have', async () => {
  const [ours, theirs] = [join(home, 'ours'), join(home, 'theirs')];
  for (const root of [ours, theirs]) await write(root, { a: 'One' });
  const ada = await open('Ada', ours);
  await vi.waitFor(() => expect(ada.room.standing).toBe('writer'), SOON);
  type(ada, 'apple');
  await vi.waitFor(async () => expect(await onDisk(ours)).toContain('apple'), SOON);
  // Ada leaves and opens again from files that say `One apple`, while Ben's folder still says
  // `One`. So the two start from different saves.
  await ada.close();
  hosts.delete(ada);

  const again = await open('Ada', ours);
  await vi.waitFor(() => expect(again.room.standing).toBe('writer'), SOON);
  const ben = await open('Ben', theirs); // without the apple
  // Typed before Ben is known to have joined: a word added to the older text must survive when he
  // gets the newer one.
  type(ben, 'berry');
  await vi.waitFor(() => expect(ben.room.standing).toBe('follower'), SOON);
  await vi.waitFor(() => expect([wordsIn(again), wordsIn(ben)]).toEqual(['One apple berry', 'One apple berry']), SOON);
  await vi.waitFor(async () => expect(await onDisk(ours)).toContain('One apple berry'), SOON);
  // Ben's own folder is untouched: a follower doesn't write, and nothing has been copied yet. The
  // line breaks make sure that `One` is the whole title.
  expect(await onDisk(theirs)).toContain('\nOne\n');

  // These files say `One apple berry`, which Ben already has through the room. Were they taken for
  // news, a word could appear twice, and the exact text below would fail.
  await bring(ours, theirs);
  type(again, 'cherry');
  await vi.waitFor(() => expect(wordsIn(ben)).toBe('One apple berry cherry'), SOON);
  await again.close();
  hosts.delete(again);
  // Ada's last save is brought before Ben is expected to write, so his folder has caught up with
  // what he knows.
  await bring(ours, theirs);
  await vi.waitFor(() => expect(ben.room.standing).toBe('writer'), SOON);
  type(ben, 'date');
  await vi.waitFor(async () => expect(await onDisk(theirs)).toContain('One apple berry cherry date'), SOON);
});

test('whoever waits for the last writer’s files hears nothing of it, and saves everything in the end', async () => {
  const [ours, theirs] = [join(home, 'ours'), join(home, 'theirs')];
  for (const root of [ours, theirs]) await write(root, { a: 'One' });
  const ada = await open('Ada', ours);
  await vi.waitFor(() => expect(ada.room.standing).toBe('writer'), SOON);
  // `words` is far shorter than `sync`, so the version of Ben's words is there while he still
  // waits for the files.
  const ben = await open('Ben', theirs, { words: 200, sync: 3000 });
  await vi.waitFor(() => expect(ben.room.standing).toBe('follower'), SOON);
  type(ada, 'apple');
  await vi.waitFor(() => expect(wordsIn(ben)).toBe('One apple'), SOON);
  await ada.close();
  hosts.delete(ada);
  // `bring` is not called in this test: Ada's last save never reaches Ben's folder, and he has to
  // write without it in the end.
  type(ben, 'berry');
  await vi.waitFor(async () => {
    const { versions } = await readVersions(theirs);
    expect(versions.map(({ name }) => name)).toEqual([undefined]); // he was never disconnected
  }, SOON);
  // Still `successor`, so he hasn't begun to write. The version was made without a notice, since
  // nothing has been lost so far.
  expect([ben.room.standing, told]).toEqual(['successor', []]);
  await vi.waitFor(async () => expect(await onDisk(theirs)).toContain('One apple berry'), SOON);
  expect(told).toEqual([]);
});

// The first value completes the test's name, the second decides whether Ben closes and opens again
// before the room is back.
test.each([
  ['', false],
  [', and he has opened the presentation again', true],
])('a new slide of which only half had reached a colleague stays when the room comes back%s', async (_, isReopened) => {
  const [ours, theirs] = [join(home, 'ours'), join(home, 'theirs')];
  for (const root of [ours, theirs]) await write(root, { a: 'One' });
  // Makes the hosts treat their folders as filled by a cloud drive, with waits short enough for a
  // test.
  const delivered: OpenOptions = { copyingService: async () => 'dropbox', patience: { half: 0, arrival: 300 } };
  const ada = await open('Ada', ours, {}, delivered);
  await vi.waitFor(() => expect(ada.room.standing).toBe('writer'), SOON);
  let ben = await open('Ben', theirs, { words: 200, sync: 200 }, delivered);
  await vi.waitFor(() => expect(ben.room.standing).toBe('follower'), SOON);
  // The name goes in before the connection is cut, so that an attempt to join again is refused
  // already.
  offline.add('Ada');
  relay.room('talk').breaks(relay.room('talk').peerOf('Ada')!);
  // From here on each writes into a folder of their own, and only copied files carry anything
  // across.
  await vi.waitFor(() => expect([ada.room.standing, ben.room.standing]).toEqual(['none', 'writer']), SOON);

  addSlide(ada, 'b', 'Two apple');
  await vi.waitFor(async () => expect(await onDisk(ours)).toContain('Two apple'), SOON);
  // Only the words are copied. Ben's folder then has the page of slide `b`, but no record that
  // names this slide.
  await copyFile(join(ours, 'slides.md'), join(theirs, 'slides.md'));
  type(ben, 'berry');
  // Ben's save must keep the page of a slide that his record doesn't know. If he dropped it as a
  // leftover, Ada's slide would be lost as soon as his files reached her.
  await vi.waitFor(async () => expect(await onDisk(theirs)).toMatch(/One berry[^]*Two apple/), SOON);
  await bring(theirs, ours);
  // Ada takes Ben's word from the files. Her slide is looked for only after the room is back.
  await vi.waitFor(() => expect(wordsIn(ada)).toBe('One berry'), SOON);
  if (isReopened) {
    // Opened again, Ben has only his files and his state folder to go by, and no longer the
    // document he had in memory.
    await ben.close();
    hosts.delete(ben);
    ben = await open('Ben', theirs, {}, delivered);
    await vi.waitFor(() => expect(ben.room.standing).toBe('writer'), SOON);
  }
  offline.delete('Ada');
  await vi.waitFor(() => expect([ada.room.others(), ben.room.others()]).toEqual([true, true]), SOON);
  for (const host of [ada, ben]) {
    await vi.waitFor(() => expect([wordsIn(host), wordsIn(host, 1)]).toEqual(['One berry', 'Two apple']), SOON);
  }
});

test('nobody waits for a slide that came through the room when a cloud drive brings only half of it', async () => {
  const [ours, theirs] = [join(home, 'ours'), join(home, 'theirs')];
  for (const root of [ours, theirs]) await write(root, { a: 'One' });
  const delivered: OpenOptions = { copyingService: async () => 'dropbox', patience: { half: 0, arrival: 300 } };
  const ada = await open('Ada', ours, {}, delivered);
  await vi.waitFor(() => expect(ada.room.standing).toBe('writer'), SOON);
  const ben = await open('Ben', theirs, { words: 200, sync: 200 }, delivered);
  await vi.waitFor(() => expect(ben.room.standing).toBe('follower'), SOON);
  addSlide(ada, 'b', 'Two apple');
  // Ben must have the whole slide through the room before the files come, or this would be the
  // case of a slide that is still on its way.
  await vi.waitFor(() => expect(wordsIn(ben, 1)).toBe('Two apple'), SOON);
  relay.room('talk').holds(); // he hears no more of her saves
  type(ada, 'berry');
  await vi.waitFor(async () => expect(await onDisk(ours)).toContain('berry'), SOON);
  // The other half this time: the record names slide `b`, while Ben's `slides.md` has no page for
  // it yet.
  await copyFile(join(ours, 'presentation.velc'), join(theirs, 'presentation.velc'));
  offline.add('Ada');
  relay.room('talk').breaks(relay.room('talk').peerOf('Ada')!);
  type(ben, 'cherry');
  // Ben's document has the words, so he can write the page himself. Ada's `berry` was held back
  // and isn't expected in his title.
  await vi.waitFor(async () => expect(await onDisk(theirs)).toMatch(/One cherry[^]*Two apple/), SOON);
  // Above all, `Ben awaits slides` must not be there.
  expect(told).toEqual([]);
});

test('what was typed without a connection comes along', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One', b: 'Two' });
  const [ada, ben] = await openBoth(root);
  const [adas, bens] = ['Ada', 'Ben'].map((name) => relay.room('talk').peerOf(name)!);
  // Nobody is put into `offline`, so whoever is cut off can join again at once. First the follower
  // loses the connection, further down the writer.
  relay.room('talk').breaks(bens!);
  // Each types on a slide of their own, which leaves one possible text for each title.
  type(ben, 'berry');
  type(ada, 'apple', 'b');
  await vi.waitFor(() => expect(wordsIn(ada)).toBe('One berry'), SOON);
  await vi.waitFor(() => expect(wordsIn(ben, 1)).toBe('Two apple'), SOON);

  relay.room('talk').breaks(adas!);
  type(ben, 'cherry');
  type(ada, 'date', 'b');
  // Both slides of both hosts are compared in one go, so the wait ends only when all four titles
  // are right at the same time.
  await vi.waitFor(() => {
    expect([ada, ben].map((host) => [wordsIn(host), wordsIn(host, 1)])).toEqual([
      ['One berry cherry', 'Two apple date'],
      ['One berry cherry', 'Two apple date'],
    ]);
  }, SOON);
  await vi.waitFor(async () => expect(await onDisk(root)).toMatch(/One berry cherry[^]*Two apple date/), SOON);
});

test.each([
  ['without a connection', true],
  ['while nobody has noticed yet that it is dead', false],
])('whoever closes %s finds his words when he opens the presentation again', async (_, isNoticed) => {
  const [ours, theirs] = [join(home, 'ours'), join(home, 'theirs')];
  for (const root of [ours, theirs]) await write(root, { a: 'One', b: 'Two' });
  const ada = await open('Ada', ours);
  await vi.waitFor(() => expect(ada.room.standing).toBe('writer'), SOON);
  const ben = await open('Ben', theirs, { cover: 100 });
  await vi.waitFor(() => expect(ben.room.standing).toBe('follower'), SOON);
  // The relay keeps messages back from here on, and `offline` bars Ben from a new connection.
  // Whether he knows of it depends on the break below.
  relay.room('talk').holds();
  offline.add('Ben');
  if (isNoticed) relay.room('talk').breaks(relay.room('talk').peerOf('Ben')!);
  // In the second case Ben must still believe that Ada is there. Otherwise both cases would test
  // the same thing.
  await vi.waitFor(() => expect(ben.room.others()).toBe(!isNoticed), SOON);
  type(ben, 'berry');
  type(ada, 'apple', 'b');
  // Closing succeeds although Ada can't have received `berry`. So the word has to be kept on Ben's
  // side.
  expect(await ben.close()).toEqual({ status: 'closed' });
  hosts.delete(ben);

  const again = await open('Ben', theirs);
  // Asked without waiting, and while the relay is still out of Ben's reach: the word can't have
  // come from Ada.
  expect(wordsIn(again)).toBe('One berry');
  relay.room('talk').releases();
  offline.delete('Ben');
  // Ada gets what Ben typed before he closed, and he gets what she typed meanwhile.
  for (const host of [ada, again]) {
    await vi.waitFor(() => expect([wordsIn(host), wordsIn(host, 1)]).toEqual(['One berry', 'Two apple']), SOON);
  }
});

test('words written without a connection stay in a version when somebody has deleted their slide', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One', b: 'Two' });
  const [ada, ben] = await openBoth(root);
  offline.add('Ben');
  relay.room('talk').breaks(relay.room('talk').peerOf('Ben')!);
  await vi.waitFor(() => expect(ben.room.others()).toBe(false), SOON);
  type(ben, 'berry', 'b');
  // The first notice comes from being cut off. It has to be there before Ada deletes the slide, as
  // the list below relies on this order.
  await vi.waitFor(() => expect(told).toEqual(['Ben apart']), SOON);
  const { slides } = ada.handles;
  // The slide is marked as deleted and not removed from `slides`. Ben, who is cut off, goes on
  // without knowing of it.
  ada.handles.doc.transact(() => writeSequenceValues(slides.get('b')!, [[DELETED, true]]));
  offline.delete('Ben');
  // Back in the room, Ben finds the slide with his word gone, which is the second notice.
  await vi.waitFor(() => expect(told).toEqual(['Ben apart', 'Ben others']), SOON);
  // Goes to slide `a`, which is still there, and shows that Ben's typing reaches the files again.
  type(ben, 'cherry');
  await vi.waitFor(async () => expect(await onDisk(root)).toContain('One cherry'), SOON);
  const { versions } = await readVersions(root);
  // Two notices, but one version: the list has a single entry, and it holds the word from the
  // deleted slide.
  expect(await Promise.all(versions.map((version) => readVersionTexts(version)))).toEqual([
    expect.objectContaining({ markdownText: expect.stringContaining('Two berry') }),
  ]);
});

test('words that a newcomer deletes are kept, and nobody seems to have been disconnected', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One' });
  const [ada, ben] = await openBoth(root);
  type(ben, 'apple');
  await vi.waitFor(() => expect(wordsIn(ada)).toBe('One apple'), SOON);
  type(ada, 'berry');
  await vi.waitFor(() => expect(wordsIn(ben)).toBe('One apple berry'), SOON);
  // Ben deletes the word that Ada has typed, so she is told and he is not.
  erase(ben, 'berry');
  await vi.waitFor(() => expect(told).toEqual(['Ada others']), SOON);
  const { versions } = await readVersions(root);
  // Exactly one version, and it has no name.
  expect(versions.map(({ name }) => name)).toEqual([undefined]);
});

test('what another program writes is merged by one of them', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One', b: 'Two' });
  const [ada, ben] = await openBoth(root);
  type(ben, 'berry');
  // The other program must start from a file that has `berry`. With an older text its write would
  // also seem to take that word away.
  await vi.waitFor(async () => expect(await onDisk(root)).toContain('One berry'), SOON);
  await writeFile(join(root, 'slides.md'), (await onDisk(root)).replace('Two', 'Zwei'));
  // Both hosts watch this folder. If each of them merged the change for itself, the word could end
  // up in the title twice.
  await vi.waitFor(() => expect([wordsIn(ada, 1), wordsIn(ben, 1)]).toEqual(['Zwei', 'Zwei']), SOON);
  type(ada, 'apple');
  await vi.waitFor(async () => expect(await onDisk(root)).toMatch(/One berry apple[^]*Zwei/), SOON);
});

test('whoever may only view sees what other programs write while he is alone, and then what the others have', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One', b: 'Two' });
  // Set before anybody joins, so that Ben is a viewer from the start.
  for (const name of ['Ada', 'Ben']) relay.people.set(name, { name, readOnly: name === 'Ben' });
  const ben = await open('Ben', root);
  await vi.waitFor(() => expect(ben.room.standing).toBe('viewer'), SOON);
  // Two rounds, `Two` to `Zwei` and `Zwei` to `Drei`: a viewer must go on following the files
  // after the first change.
  for (const words of ['Zwei', 'Drei']) {
    await writeFile(join(root, 'slides.md'), (await onDisk(root)).replace(/Two|Zwei/, words));
    await vi.waitFor(() => expect(wordsIn(ben, 1)).toBe(words), SOON);
  }

  const ada = await open('Ada', root);
  await vi.waitFor(() => expect(ada.room.standing).toBe('writer'), SOON);
  type(ada, 'apple');
  // `Drei` came from another program before Ada opened the files, and `apple` comes from her. Ben
  // needs both.
  await vi.waitFor(() => expect([wordsIn(ben), wordsIn(ben, 1)]).toEqual(['One apple', 'Drei']), SOON);
  await vi.waitFor(async () => expect(await onDisk(root)).toContain('One apple'), SOON);
  await ada.close();
  hosts.delete(ada);
  // With Ada gone Ben is alone again, and changes in the files must reach him as they did before
  // she came.
  await writeFile(join(root, 'slides.md'), (await onDisk(root)).replace('apple', 'pear'));
  await vi.waitFor(() => expect(wordsIn(ben)).toBe('One pear'), SOON);
  expect(await readdir(root)).toEqual(['presentation.velc', 'slides.md']); // and no version
});

test.each([
  ['at once', false],
  ['after the first one was saved', true],
])('programs that change the same save in two folders both have their way, %s', async (_, isSaved) => {
  const [ours, theirs] = [join(home, 'ours'), join(home, 'theirs')];
  // Only `ours` is opened by a host. `theirs` will be a plain copy in which another program
  // writes.
  await write(ours, { a: 'One', b: 'Two' });
  const ada = await open('Ada', ours);
  await vi.waitFor(() => expect(ada.room.standing).toBe('writer'), SOON);
  type(ada, 'apple');
  await vi.waitFor(async () => expect(await onDisk(ours)).toContain('One apple'), SOON);
  // Copied after Ada's save, so that both programs start from the same one.
  await cp(ours, theirs, { recursive: true });

  const changed = async (root: string, from: string, to: string) =>
    writeFile(join(root, 'slides.md'), (await onDisk(root)).replace(from, to));
  await changed(theirs, 'One apple', 'One apple and a pear');
  await changed(ours, 'Two', 'Zwei');
  await vi.waitFor(() => expect(wordsIn(ada, 1)).toBe('Zwei'), SOON);
  // In the second case Ada's folder already has a newer save with `Zwei` when the other file
  // arrives.
  if (isSaved) await ada.save();
  // This file still says `Two`, as did the save that it was made from. So it has changed only the
  // first title, and `Zwei` must not be undone.
  await copyFile(join(theirs, 'slides.md'), join(ours, 'slides.md'));
  await vi.waitFor(() => expect(wordsIn(ada)).toBe('One apple and a pear'), SOON);
  expect(wordsIn(ada, 1)).toBe('Zwei');
  // Waits until both changes are saved together, since the next change is made to that file.
  await vi.waitFor(async () => expect(await onDisk(ours)).toMatch(/a pear[^]*Zwei/), SOON);

  await changed(ours, 'Zwei', 'Drei'); // what a program takes back later is gone
  await vi.waitFor(() => expect(wordsIn(ada, 1)).toBe('Drei'), SOON);
});

test('an older file of words that another program has changed takes away nothing that came since', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One', b: 'Two' });
  // The text before any host has saved it, kept to be written back later.
  const first = await onDisk(root);
  const ada = await open('Ada', root);
  await vi.waitFor(() => expect(ada.room.standing).toBe('writer'), SOON);
  await writeFile(join(root, 'slides.md'), first.replace('Two', 'Two pears'));
  // `save-id` shows that a host has written the file, and not just the other program.
  await vi.waitFor(async () => expect(await onDisk(root)).toMatch(/save-id[^]*Two pears/), SOON);
  await vi.waitFor(() => expect(ada.persistence.localChanges).toBe(false), SOON);
  // Made from the first text, so `pears` is missing in it. Compared with that text only `apple` is
  // new, and the second title must stay as it is.
  await writeFile(join(root, 'slides.md'), first.replace('One', 'One apple'));
  await vi.waitFor(() => expect(wordsIn(ada)).toBe('One apple'), SOON);
  expect(wordsIn(ada, 1)).toBe('Two pears');
});

test('what somebody deleted without a connection stays so, though the files of the last save never reached him', async () => {
  const [ours, theirs] = [join(home, 'ours'), join(home, 'theirs')];
  for (const root of [ours, theirs]) await write(root, { a: 'One' });
  const [ada, ben] = await openBoth(ours, theirs);
  type(ada, 'apple');
  await vi.waitFor(async () => expect(await onDisk(ours)).toContain('One apple'), SOON);
  await vi.waitFor(() => expect(ben.persistence.localChanges).toBe(false), SOON);
  // Ben must have heard through the room of a save that has `deletes` before he is cut off. His
  // folder doesn't get that save, as nothing is copied here.
  await vi.waitFor(() => expect(savesIn(ben.handles).some(([, save]) => save.deletes)).toBe(true), SOON);

  offline.add('Ben');
  relay.room('talk').breaks(relay.room('talk').peerOf('Ben')!);
  await ada.close();
  hosts.delete(ada);
  const registry = elementRegistry(ben.handles.doc, 'a');
  // Takes the four characters `One ` from `One apple`. With the next word Ben has `apple berry`.
  registry.words(registry.text.get('title')!).delete(0, 4);
  type(ben, 'berry');
  // Ada starts again from files that still say `One apple`.
  const again = await open('Ada', ours);
  await vi.waitFor(() => expect(again.room.standing).toBe('writer'), SOON);
  type(again, 'cherry');
  offline.delete('Ben');
  await vi.waitFor(() => expect(wordsIn(again)).toContain('berry'), SOON);
  // Ada's files have `One` and Ben's document doesn't. It has to count as deleted by him, not as
  // something he has yet to get.
  expect(wordsIn(again)).not.toContain('One');
  await vi.waitFor(() => expect(wordsIn(ben)).toBe(wordsIn(again)), SOON);
});

test('what one of two deletes stays so while neither reaches the relay', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One', b: 'Two' });
  // Both are cut off before they open, so neither ever joins the room. Each writes, and they hear
  // of each other through the files of one folder.
  for (const name of ['Ada', 'Ben']) offline.add(name);
  const [ada, ben] = [await open('Ada', root), await open('Ben', root)];
  await vi.waitFor(() => expect([ada.room.writes(), ben.room.writes()]).toEqual([true, true]), SOON);
  type(ada, 'apple');
  await vi.waitFor(() => expect(wordsIn(ben)).toBe('One apple'), SOON);
  type(ben, 'berry', 'b');
  await vi.waitFor(() => expect(wordsIn(ada, 1)).toBe('Two berry'), SOON);

  // What one deletes is saved a moment after the other one's words.
  type(ben, 'cherry', 'b');
  // Ben's save with `cherry` may still contain `apple`. When Ada merges it, the word that she
  // deletes here must not come back.
  const registry = elementRegistry(ada.handles.doc, 'a');
  registry.words(registry.text.get('title')!).delete(4, 6);
  const all = ['One', 'Two berry cherry'];
  for (const host of [ada, ben]) await vi.waitFor(() => expect([wordsIn(host), wordsIn(host, 1)]).toEqual(all), SOON);
  // `afterEach` clears this only after closing the hosts. Done here, they can reach the relay
  // while they close.
  offline.clear();
});

test('what one deletes after a break stays so, and what neither heard of the other just before it, too', async () => {
  const [ours, theirs] = [join(home, 'ours'), join(home, 'theirs')];
  for (const root of [ours, theirs]) await write(root, { a: 'One' });
  const [ada, ben] = await openBoth(ours, theirs);
  type(ben, 'apple');
  await vi.waitFor(() => expect(wordsIn(ada)).toBe('One apple'), SOON);
  // Sets `apple` apart from what follows: both have had it for a while when the connection fails,
  // but `berry` and `cherry` come shortly before.
  await new Promise((resolve) => setTimeout(resolve, 1000));
  type(ada, 'berry');
  type(ben, 'cherry');
  // The two words are typed at the same time, so both orders are right.
  const both = [expect.stringMatching(/berry.*cherry|cherry.*berry/)];
  await vi.waitFor(() => expect([wordsIn(ada), wordsIn(ben)]).toEqual([...both, ...both]), SOON);

  relay.room('talk').holds(); // the connection is dead, and nobody has noticed
  // `date` is known to Ada alone and `elder` to Ben alone, as the relay passes nothing on.
  type(ada, 'date');
  type(ben, 'elder');
  offline.add('Ada');
  relay.room('talk').breaks(relay.room('talk').peerOf('Ada')!);
  // Ben isn't in `offline`, but with Ada gone nobody else is in the room.
  await vi.waitFor(() => expect([ada.room.others(), ben.room.others()]).toEqual([false, false]), SOON);
  // A word of his own that Ada has, too. She can learn only from the files that it is gone.
  erase(ben, 'apple');
  await vi.waitFor(async () => expect(await onDisk(ours)).toContain('date'), SOON);
  await vi.waitFor(() => expect(ada.persistence.localChanges).toBe(false), SOON);
  // Ada's files have `apple`, which Ben has deleted, and `date`, which he has never seen, and they
  // lack `elder`. He must leave the first out, take in the second and keep the third.
  await bring(ours, theirs);
  await vi.waitFor(async () => expect(await onDisk(theirs)).toMatch(/date.*elder|elder.*date/), SOON);
  // Now the other way round: for Ada the missing `apple` is a deletion, and `elder` is new.
  await bring(theirs, ours);
  await vi.waitFor(() => expect(wordsIn(ada)).toBe(wordsIn(ben)), SOON);
  // Sorted, because the order of words typed at the same time is open. `One` comes first as
  // capitals sort before small letters. `apple` is gone, and no word is lost or doubled.
  expect(wordsIn(ada)!.split(' ').toSorted()).toEqual(['One', 'berry', 'cherry', 'date', 'elder']);
  offline.clear();
});

test('whoever is away is told of his words that a colleague deletes, and not of the colleague’s own', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One' });
  const [ada, ben] = await openBoth(root);
  type(ben, 'berry');
  await vi.waitFor(async () => expect(await onDisk(root)).toContain('berry'), SOON);
  await new Promise((resolve) => setTimeout(resolve, 1000));
  type(ben, 'cherry'); // he is heard again, and surely had all
  await vi.waitFor(() => expect(wordsIn(ada)).toBe('One berry cherry'), SOON);
  offline.add('Ada');
  relay.room('talk').breaks(relay.room('talk').peerOf('Ada')!);
  await vi.waitFor(() => expect([ada.room.others(), ben.room.others()]).toEqual([false, false]), SOON);

  // Ben deletes a word of his own. Ada learns it from the shared folder, but it is no loss of
  // hers, so `told` stays empty.
  erase(ben, 'berry');
  await vi.waitFor(() => expect(wordsIn(ada)).toBe('One cherry'), SOON);
  expect(told).toEqual([]);
  type(ada, 'apple');
  await vi.waitFor(() => expect(wordsIn(ben)).toBe('One cherry apple'), SOON);
  // This text has Ada's `apple` beside Ben's new word, which shows that he had hers before he
  // deletes it.
  type(ben, 'date');
  await vi.waitFor(() => expect(wordsIn(ada)).toBe('One cherry apple date'), SOON);
  erase(ben, 'apple');
  await vi.waitFor(() => expect(wordsIn(ada)).toBe('One cherry date'), SOON);
  // One notice for both deletions: `apple` was Ada's, `berry` was not.
  expect(told).toEqual(['Ada others']);
  offline.clear();
});

test('two who both can’t reach the relay merge what the other one saves, and then the files are at rest', async () => {
  const root = join(home, 'talk');
  await write(root, { a: 'One', b: 'Two' });
  for (const name of ['Ada', 'Ben']) offline.add(name);
  const [ada, ben] = [await open('Ada', root), await open('Ben', root)];
  // Both write, as neither has a room in which one could leave the files to the other.
  await vi.waitFor(() => expect([ada.room.writes(), ben.room.writes()]).toEqual([true, true]), SOON);
  type(ada, 'apple');
  // On different slides again, so that one result is right for both hosts.
  type(ben, 'berry', 'b');
  const all = ['One apple', 'Two berry'];
  for (const host of [ada, ben]) await vi.waitFor(() => expect([wordsIn(host), wordsIn(host, 1)]).toEqual(all), SOON);
  const files = async () => [await onDisk(root), await onDisk(root, 'presentation.velc')];
  // Each host could take the other's save for news and save again without end. Autosave waits 50
  // milliseconds, so a second without a change shows that this has stopped. If the files still
  // change, the check throws and is tried again until the time is up.
  await vi.waitFor(async () => {
    const before = await files();
    await new Promise((resolve) => setTimeout(resolve, 1000));
    expect(await files()).toEqual(before);
  }, SOON);
  offline.clear();
});
