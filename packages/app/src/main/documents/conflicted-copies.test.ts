/*
 * Plays a cloud drive that leaves conflicted copies beside the two files of a presentation, and
 * checks what a real host makes of them. A test lays files into a temporary folder, lets the host
 * look at the disk or save, and then compares the document, the files and the list of what went to
 * the trash. Copies whose words are saved elsewhere have to go, words that only a copy has must
 * come in first, and neither may block saving. The helpers share one folder and one host, which
 * are made and cleared around each test.
 */
import { appendFileSync } from 'node:fs';
import { mkdir, mkdtemp, readdir, readFile, realpath, rename, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { theme } from '@velmora/core/scene/made-slides';
import { createPresentationStore, type PresentationStore } from '@velmora/storage/store/store';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { elementRegistry } from '../../shared/document/element-registry.ts';
import { writeSequenceValues } from '../../shared/document/entity-values.ts';
import { DELETED } from '../../shared/document/layout.ts';
import { NO_ROOM } from '../collaboration/no-room.ts';
import type { JoinableRoom } from '../collaboration/room-link.ts';
import { DocumentHost } from './document-host.ts';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';

let home: string;
let root: string;
let host: DocumentHost | undefined;
/**
 * Emptied in place before each test, since the trash function of the host adds to this same array.
 */
const trashed: string[] = [];

beforeEach(async () => {
  home = await realpath(await mkdtemp(join(tmpdir(), 'copies-')));
  root = join(home, 'talk');
  await mkdir(root);
  await write({ a: 'One' });
  trashed.length = 0;
});
afterEach(async () => {
  // Closes the host that was opened last, so a test that opens a second one closes the first
  // itself. Discarding keeps it from saving into a folder that is about to go.
  await host?.close({ discard: true });
  await rm(home, { recursive: true, force: true });
});

/**
 * Writes both halves of a presentation with the same slides: a record in the JSON and a page with
 * a title in the Markdown. With a suffix, the pair lands beside the real one under the same id, as
 * a drive's copies do. Without one it replaces the pair, and slides that aren't named are gone
 * from both files.
 */
async function write(slides: Readonly<Record<string, string>>, copy = ''): Promise<void> {
  const ids = Object.keys(slides);
  const records = Object.fromEntries(ids.map((id) => [id, { layout: 'plain' }]));
  const json = { velmora: '1.0', type: 'presentation', id: ID, theme: 'paper', slides: records };
  const pages = ids.map((id) => `\n<!-- slide: ${id} -->\n\n<!-- text: title -->\n${slides[id]}\n`);
  await writeFile(join(root, `presentation${copy}.velc`), JSON.stringify(json));
  await writeFile(join(root, `slides${copy}.md`), `---\nvelmora: "1.0"\nid: "${ID}"\n---\n${pages.join('')}`);
}

/**
 * The delays of 60 seconds keep autosaves and late arrivals out of a test, unless it passes a
 * shorter arrival.
 */
async function open(room: JoinableRoom = NO_ROOM, arrival = 60_000, disk?: PresentationStore): Promise<DocumentHost> {
  host = await DocumentHost.open(root, {
    stateDirectory: join(home, 'state'),
    resolveTheme: async () => ({ theme, revision: '1' }),
    autosaveDelay: 60_000,
    patience: { half: 300, arrival, lists: 0 },
    ...(disk && { disk }),
    room: async () => room,
    copyingService: async () => 'dropbox',
    // Really deletes the files, so that a later look at the folder no longer finds them. Names are
    // sorted within one call, as the order of the paths doesn't matter.
    trash: async (paths) => {
      trashed.push(...paths.map((path) => basename(path)).sort());
      for (const path of paths) await rm(path);
    },
    // Reports nothing: a test asks for a look at the disk itself, or waits for one that the host
    // has planned.
    watcherFactory: () => ({ prepare: async () => {}, close: async () => {} }),
  });
  return host;
}

/**
 * Types at the end of the title of slide a, so “more” turns “One” into “One more”. It changes the
 * document only; the file has to be saved.
 */
function type({ handles }: DocumentHost, words: string): void {
  const text = elementRegistry(handles.doc, 'a').words(elementRegistry(handles.doc, 'a').text.get('title')!);
  text.insert(text.length, ` ${words}`);
}

const CONFLICT = ' (Ada’s conflicted copy 2026-12-30)';
const onDisk = (file: string) => readFile(join(root, file), 'utf8');

test('a cloud drive’s copies of our own saves go to the trash, and saving goes on', async () => {
  const opened = await open();
  const first = await onDisk('slides.md');
  type(opened, 'more');
  await opened.save();
  // These are the words from before the save, so slides.md has moved on and nothing in the copy is
  // new.
  await writeFile(join(root, `slides${CONFLICT}.md`), first);
  await writeFile(join(root, `presentation${CONFLICT}.velc`), await onDisk('presentation.velc'));
  type(opened, 'still');
  expect(await opened.save()).toEqual({ status: 'saved' });
  expect(trashed).toEqual([`presentation${CONFLICT}.velc`, `slides${CONFLICT}.md`]);
  expect(await onDisk('slides.md')).toContain('One more still');

  // A drive that brings it back isn't argued with.
  await writeFile(join(root, `slides${CONFLICT}.md`), first);
  expect(await opened.refreshExternalFromDisk()).toBe('unchanged');
  expect(trashed).toHaveLength(2);
});

test('a copy that has the words of an earlier one goes to the trash as well, some time later', async () => {
  const opened = await open(NO_ROOM, 200);
  for (const count of [1, 2]) {
    await writeFile(join(home, 'copy'), await onDisk('slides.md'));
    await rename(join(home, 'copy'), join(root, `slides${CONFLICT}.md`));
    await opened.refreshExternalFromDisk();
    expect(trashed).toHaveLength(count);
    // Outlasts the arrival patience of 200 ms. The same words are then trashed a second time,
    // while the test above, with its 60 seconds, leaves a copy that comes back at once.
    await new Promise((resolve) => setTimeout(resolve, 250));
  }
});

test('two who type at once in a folder that a cloud drive brings both have all words, also after a new start', async () => {
  const opened = await open();
  const common = await onDisk('slides.md');
  for (const word of ['mine', 'again']) {
    type(opened, word);
    await opened.save();
  }
  const own = await onDisk('slides.md');
  const theirs = common.replace('One', 'One theirs');
  // The colleague's file takes the place of ours, and ours is moved aside: “One mine again” now
  // stands in the copy only.
  await writeFile(join(root, `slides${CONFLICT}.md`), own);
  await writeFile(join(root, 'slides.md'), theirs);
  await writeFile(join(root, `slides (Bob’s conflicted copy 2026-12-30).md`), theirs.replace('theirs', 'theirs too')); // a copy of theirs
  expect(await opened.refreshExternalFromDisk()).toBe('imported');
  expect(await opened.save()).toEqual({ status: 'saved' });
  // Sorted, because both typed behind “One” and either may come first. Bob's “too” is missing, as
  // his copy isn't taken in yet.
  expect((await onDisk('slides.md')).match(/One.*/)![0].split(' ').toSorted()).toEqual([
    'One',
    'again',
    'mine',
    'theirs',
  ]);
  expect(trashed).toEqual([`slides${CONFLICT}.md`]);
  await opened.close();

  // The same conflict again, laid down while no host is open, so the new one has to settle it
  // without having seen it arise.
  await writeFile(join(root, `slides${CONFLICT}.md`), own);
  await writeFile(join(root, 'slides.md'), theirs);
  await rm(join(root, `slides (Bob’s conflicted copy 2026-12-30).md`));
  const next = await open();
  await next.refreshExternalFromDisk();
  expect(await readdir(root)).toContain(`slides${CONFLICT}.md`); // nothing else has these words until they are saved
  expect((await next.save()).status).toBe('saved');
  expect((await onDisk('slides.md')).match(/One.*/)![0].split(' ').toSorted()).toEqual([
    'One',
    'again',
    'mine',
    'theirs',
  ]);
  expect(trashed).toEqual([`slides${CONFLICT}.md`, `slides${CONFLICT}.md`]);
});

test('what a cloud drive had not sent when the presentation was closed stays beside a colleague’s words', async () => {
  await write({ a: 'One', b: 'Two' });
  const common = await onDisk('slides.md');
  const first = await open();
  type(first, 'unsent');
  const { doc, slides } = first.handles;
  // The deletion is a mark on the slide, and this save takes slide b out of both files.
  doc.transact(() => writeSequenceValues(slides.get('b')!, [[DELETED, true]]));
  await first.save();
  await first.close();
  const next = await open();
  type(next, 'later');
  await next.save();
  await writeFile(join(home, 'arriving'), common.replace('One', 'One theirs'));
  await writeFile(join(home, 'copy'), await onDisk('slides.md'));
  await rename(join(home, 'copy'), join(root, `slides${CONFLICT}.md`)); // whole, as a drive does it
  await rename(join(home, 'arriving'), join(root, 'slides.md'));
  await next.refreshExternalFromDisk();
  // Nobody waits for an autosave: the drive sends the words of whoever saves first.
  const words = async () => (await onDisk('slides.md')).match(/One.*/)![0].split(' ').toSorted();
  // The autosave is 60 seconds away, so words that arrive within 5 seconds were saved for the sake
  // of the merge.
  await vi.waitFor(async () => expect(await words()).toEqual(['One', 'later', 'theirs', 'unsent']), 5000);
  // The colleague's file still had slide b; the deletion from the session before must hold against
  // it.
  expect(await onDisk('slides.md')).not.toContain('Two');
});

test('a text that a colleague deleted while somebody wrote in it stays', async () => {
  const opened = await open();
  const common = await onDisk('slides.md');
  type(opened, 'more');
  await opened.save();
  await writeFile(join(root, `slides${CONFLICT}.md`), await onDisk('slides.md'));
  // Takes out the whole title, while our copy beside it has “One more”. Typed words win over the
  // deletion.
  await writeFile(join(root, 'slides.md'), common.replace('<!-- text: title -->\nOne\n', ''));
  await opened.refreshExternalFromDisk();
  await opened.save();
  expect(await onDisk('slides.md')).toContain('One more');
});

test('a slide that was deleted here while a colleague typed keeps nobody from saving, and stays deleted', async () => {
  await write({ a: 'One', b: 'Two' });
  const opened = await open();
  const common = await onDisk('slides.md');
  const { doc, slides } = opened.handles;
  doc.transact(() => writeSequenceValues(slides.get('b')!, [[DELETED, true]]));
  await opened.save();
  await writeFile(join(root, `slides${CONFLICT}.md`), await onDisk('slides.md'));
  // Slide b is back in slides.md, but presentation.velc has no record of it any more. Such a half
  // must not block the save.
  await writeFile(join(root, 'slides.md'), common.replace('One', 'One theirs'));
  await opened.refreshExternalFromDisk();
  await opened.save();
  const saved = await onDisk('slides.md');
  expect([saved.includes('One theirs'), saved.includes('Two')]).toEqual([true, false]);
});

test('a slide that one deletes and the other one brings back stands again when its other half never comes', async () => {
  await write({ a: 'One', b: 'Two' });
  const both = await onDisk('slides.md');
  const opened = await open(NO_ROOM, 300);
  const shown = () => opened.core.document.slides.map(({ id }) => id).join();
  await write({ a: 'One' });
  await opened.refreshExternalFromDisk();
  await writeFile(join(root, 'slides.md'), both);
  await opened.refreshExternalFromDisk();
  // Slide b has only its Markdown half now, so it is held back while its record may still come.
  // Both patiences are 300 ms here; after that it is shown, and the save writes the record anew.
  expect(shown()).toBe('a');
  await vi.waitFor(() => expect(shown()).toBe('a,b'), 5000);
  await opened.save();
  expect(Object.keys(JSON.parse(await onDisk('presentation.velc')).slides)).toEqual(['a', 'b']);
});

test('a copy that the author made waits for him', async () => {
  const opened = await open();
  type(opened, 'more');
  const copy = ' (before the talk)';
  // The words are the same as in slides.md, so it is the name that sets this copy apart: it is
  // neither trashed nor merged, and saving is put off until it is gone.
  await writeFile(join(root, `slides${copy}.md`), await onDisk('slides.md'));
  expect(await opened.save()).toMatchObject({ status: 'deferred', message: expect.stringContaining(copy) });
  await rm(join(root, `slides${copy}.md`));
  expect(await opened.refreshExternalFromDisk()).not.toBe('stalled');
  expect(trashed).toEqual([]);
  expect((await opened.save()).status).toBe('saved');
});

test('the last words of a colleague who has closed the presentation come in from his copy, if he doesn’t see to it', async () => {
  const opened = await open(NO_ROOM, 300);
  const title = () => opened.core.document.slides[0]!.text.title;
  await writeFile(join(root, `slides${CONFLICT}.md`), (await onDisk('slides.md')).replace('One', 'One last'));
  await opened.refreshExternalFromDisk();
  opened.persistence.lookAgain(10); // a sooner look puts nothing off
  expect(title()).toBe('One');
  // After 300 ms the words are taken in here. The copy is trashed once they are saved.
  await vi.waitFor(() => expect(title()).toBe('One last'), 5000);
  expect((await opened.save()).status).toBe('saved');
  expect(trashed).toEqual([`slides${CONFLICT}.md`]);
});

test('among people who edit together, what only a copy has is added by the one who writes', async () => {
  const copy = { a: 'One of mine', b: 'Two' };
  const opened = await open({ ...NO_ROOM, standing: 'writer', roomed: () => true });
  type(opened, 'of ours');
  await write(copy, CONFLICT);
  const drawn = join(root, `presentation${CONFLICT}.velc`);
  // Takes the JSON half of the copy away, so that slide b is known from its Markdown only.
  await rename(drawn, join(home, 'late'));
  expect((await opened.save()).status).toBe('saved'); // though nobody knows the new slide yet
  await rename(join(home, 'late'), drawn);
  await opened.refreshExternalFromDisk();
  expect((await opened.save()).status).toBe('saved');
  // “One of ours” and “One of mine” share their “of”, which therefore stands there once.
  expect(opened.core.document.slides.map(({ id, text }) => [id, text.title])).toEqual([
    ['a', 'One of mine ours'],
    ['b', 'Two'],
  ]);
  expect(await readdir(root)).toEqual(['presentation.velc', 'slides.md']);
  await opened.close();

  const other = await open({
    ...NO_ROOM,
    standing: 'follower',
    roomed: () => true,
    importsOutsideChanges: () => false,
  });
  await write(copy, CONFLICT);
  expect(await other.refreshExternalFromDisk()).toBe('unchanged');
  expect(other.persistence.stall).toBeUndefined();
  // The pair and both halves of the copy: who doesn't write for the room leaves them all alone.
  expect(await readdir(root)).toHaveLength(4);
});

test('a presentation that people with accounts wrote without a connection opens with the words of both', async () => {
  const common = await onDisk('slides.md');
  await writeFile(join(root, 'slides.md'), common.replace('One', 'One of mine'));
  await writeFile(join(root, `slides${CONFLICT}.md`), common.replace('One', 'One of theirs'));
  const opened = await open({ ...NO_ROOM, standing: 'writer', roomed: () => true, covered: async () => 'dropbox' });
  // No look is asked for, so opening alone has to find the copy. The pattern takes both words in
  // either order.
  await vi.waitFor(() => expect(opened.core.document.slides[0]!.text.title).toMatch(/^(?=.*mine).*theirs/), 5000);
  expect((await opened.save()).status).toBe('saved');
  expect(await onDisk('slides.md')).toMatch(/^One.*(mine.*theirs|theirs.*mine)/m);
  expect(await readdir(root)).toEqual(['presentation.velc', 'slides.md']);
});

test.each(['its owner takes away', 'a cloud drive still writes'])(
  'a copy that %s while it is looked at keeps nobody from saving',
  async (what) => {
    const copy = join(root, `slides${CONFLICT}.md`);
    let isWritten = what.includes('writes');
    const writeOn = () => {
      appendFileSync(copy, 'Uno\n');
      if (isWritten) setImmediate(writeOn);
    };
    const store = createPresentationStore(undefined, { stateDirectory: join(home, 'state') });
    // Lets the first look fail on its own, and then changes the copy before the host learns of the
    // error. Whatever the host does next thus meets a file that is gone or still growing.
    const observe: PresentationStore['observe'] = (...call) =>
      store.observe(...call).catch(async (error: unknown) => {
        if (isWritten) writeOn();
        else await rm(copy);
        throw error;
      });
    const opened = await open(NO_ROOM, undefined, { ...store, observe });
    await writeFile(copy, await onDisk('slides.md'));
    const outcome = await opened.refreshExternalFromDisk();
    // Ends the appending, which would otherwise go on after the test.
    isWritten = false;
    expect([outcome, opened.persistence.stall]).toEqual(['unchanged', undefined]);
  },
);
