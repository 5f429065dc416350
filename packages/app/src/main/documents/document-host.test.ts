/*
 * Runs a DocumentHost against real files in a temporary folder and checks what ends up in the
 * document, on disk and in the kept versions. A typical test writes the pair presentation.velc and
 * slides.md, opens a host on it, types through the shared document, and changes the files behind
 * the host's back as another program would. The helpers read the mutable root at the moment they
 * are called, so a test that moves the folder has to reassign root before it reads or writes
 * again. Hosts opened through the helper are collected, so they can be closed before the folder is
 * removed. Stores, watchers and delays are swapped through the open options to force failures and
 * races, and a property test near the end mixes these events in random order.
 */
import { cp, mkdir, mkdtemp, readdir, readFile, realpath, rename, rm, stat, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { theme } from '@velmora/core/scene/made-slides';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { createPresentationStore, type PresentationStore } from '@velmora/storage/store/store';
import { array, assert, asyncProperty, constantFrom, nat, oneof, record } from 'fast-check';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { elementRegistry, TEXT_ORDER } from '../../shared/document/element-registry.ts';
import { planNavigation } from '../../shared/document/navigation.ts';
import { writeProperties } from '../../shared/document/properties.ts';
import { newSlideMap, prepareSlideValues, writeSlideElements } from '../../shared/document/write-slide.ts';
import { takeInFiles } from '../automation/slide-inspection/view.ts';
import { planExternalMerge } from '../outside-changes/merge-document.ts';
import { becomeOwnPresentation } from '../view-links/own-presentation.ts';
import { DocumentHost, type OpenOptions } from './document-host.ts';
import { PresentationFolderClaims } from './folder-claims.ts';
import { giveOwnPresentationId, readPresentationId } from './own-presentation-id.ts';
import { renamePresentationFolder } from './rename-folder.ts';

/**
 * Both files of a pair carry this id, so a test turns them into another presentation simply by
 * replacing it in the text.
 */
const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
const resolveTheme = async () => ({ theme, revision: '1' });

let home: string;
/**
 * Reassigned by tests that rename or move the folder. Everything that builds a path from it later
 * follows along.
 */
let root: string;
const opened = new Set<DocumentHost>();
/**
 * Shared by all tests, so its calls are cleared before each one; otherwise a count such as
 * toHaveBeenCalledOnce would include errors from an earlier test.
 */
const onBackgroundError = vi.fn();

beforeEach(async () => {
  // The temporary directory can itself be a symbolic link. Resolving it first lets tests compare
  // host.folder.root with root as plain strings.
  home = await realpath(await mkdtemp(join(tmpdir(), 'host-')));
  root = join(home, 'talk');
  await mkdir(root);
  onBackgroundError.mockClear();
});
afterEach(async () => {
  // Hosts go first: one that is still open could save or look for files while the folder is being
  // removed.
  await letGo();
  await rm(home, { recursive: true, force: true });
});

/**
 * Tests may leave unsaved words or broken files behind, and a plain close would answer blocked for
 * those. Some tests also call this midway, to end one session before they open the next on the
 * same folder.
 */
async function letGo(): Promise<void> {
  for (const host of opened) await host.close({ discard: true });
  opened.clear();
}

/**
 * The order of the ids becomes the order of the keys and so of the slides. That holds for ids like
 * these; keys that look like whole numbers would be moved to the front by JavaScript.
 */
const jsonOf = (slides: readonly string[]) =>
  JSON.stringify({
    velmora: '1.0',
    type: 'presentation',
    id: ID,
    theme: 'paper',
    slides: Object.fromEntries(slides.map((id) => [id, { layout: 'plain' }])),
  });
/**
 * Spells slides.md just as the host writes it, blank lines and final newline included, because
 * many tests compare the whole file with toBe. For { a: 'One' } it gives the front matter, the
 * marker of slide a, the marker of its title, and the line One.
 */
const wordsOf = (slides: Readonly<Record<string, string>>) =>
  `---\nvelmora: "1.0"\nid: "${ID}"\n---\n${Object.entries(slides)
    .map(([id, words]) => `\n<!-- slide: ${id} -->\n\n<!-- text: title -->\n${words}\n`)
    .join('')}`;

/**
 * Two separate writes, with presentation.velc first. A host that is already open may look between
 * them and meet a new list of slides with old words.
 */
async function write(slides: Readonly<Record<string, string>>): Promise<void> {
  await writeFile(join(root, 'presentation.velc'), jsonOf(Object.keys(slides)));
  await writeFile(join(root, 'slides.md'), wordsOf(slides));
}

/**
 * With a minute's delay no autosave gets in the way of a test unless it passes a shorter one. The
 * given options come last and so win over these defaults. If opening fails, nothing is added to
 * the set and there is nothing to close.
 */
async function open(options: OpenOptions = {}): Promise<DocumentHost> {
  // The state directory lies beside the presentation, not in it, and stays the same for each open
  // within a test. That is how a later session can find what an earlier one put aside.
  const host = await DocumentHost.open(root, {
    stateDirectory: join(home, 'state'),
    resolveTheme,
    onBackgroundError,
    autosaveDelay: 60_000,
    ...options,
  });
  opened.add(host);
  return host;
}

/**
 * Appends to the title with a space in front, so One and 'more' give One more. A slide without a
 * title gets one first, with a0 as its place in the order. This changes the shared document and
 * leaves saving to the host.
 */
function type(host: DocumentHost, slideId: string, words: string): void {
  const registry = elementRegistry(host.handles.doc, slideId);
  const text = registry.words(registry.text.get('title') ?? registry.text.make('title', { [TEXT_ORDER]: 'a0' }));
  text.insert(text.length, ` ${words}`);
}

const onDisk = (file: string) => readFile(join(root, file), 'utf8');

/**
 * Reads the pair afresh from disk without asking a host, so it shows what the next program to open
 * the files would meet. Issues of a lower severity than error are left out.
 */
async function faultsOnDisk() {
  const [jsonText, markdownText] = [await onDisk('presentation.velc'), await onDisk('slides.md')];
  const { issues } = readCompositePresentation({ root, jsonText, markdownText });
  return issues.filter(({ severity }) => severity === 'error');
}

test('a save holds what was typed here and what another program wrote meanwhile', async () => {
  await write({ a: 'One', b: 'Two' });
  const host = await open();
  type(host, 'a', 'more');
  expect(host.persistence.state.status).toBe('dirty');
  // Nothing tells the host to refresh, so the save has to find this change in the file itself and
  // join it with the words typed on slide a.
  await writeFile(join(root, 'slides.md'), (await onDisk('slides.md')).replace('Two', '__Twice__'));
  expect((await host.save()).status).toBe('saved');
  expect(await onDisk('slides.md')).toBe(wordsOf({ a: 'One more', b: '__Twice__' }));
  expect(host.persistence.state.status).toBe('saved');
  const { pair } = await host.saveCopySources();
  const { id } = JSON.parse(pair.jsonText);
  // The sources for a copy get an id of their own, and the words are the same as on disk apart
  // from that id.
  expect(id).not.toBe(ID);
  expect(pair.markdownText).toBe((await onDisk('slides.md')).replace(ID, id));
  // Only words changed, so presentation.velc still has to be identical to the text the test wrote
  // at first.
  expect(await onDisk('presentation.velc')).toBe(jsonOf(['a', 'b']));
});

test('a save that was overtaken writes nothing into a file of which another program has written half', async () => {
  await write({ a: 'One', b: 'Two', c: 'Three' });
  const whole = wordsOf({ a: 'One', b: 'Two more', c: 'Three' });
  // Ends right before the marker of slide c. What remains is well formed, and only the missing
  // slide shows that it isn't the whole file.
  const half = whole.slice(0, whole.indexOf('<!-- slide: c'));
  const written = [whole, half];
  const disk = createPresentationStore(storeFileSystem, { stateDirectory: join(home, 'state') });
  // Wraps the real store and changes slides.md immediately before its save. The first attempt
  // meets the whole new file, the second meets the half, and later attempts find the list empty
  // and go straight through.
  const save: PresentationStore['save'] = async (...given) => {
    const next = written.shift();
    if (next !== undefined) await writeFile(join(root, 'slides.md'), next);
    return disk.save(...given);
  };
  const host = await open({ disk: { ...disk, save } });
  type(host, 'a', 'typed');
  // The first attempt was overtaken by the whole file and the next by the half. Writing then would
  // have cut slide c out of the file for good, so the save is put off.
  expect((await host.save()).status).toBe('deferred');
  expect(await onDisk('slides.md')).toBe(half);
  await writeFile(join(root, 'slides.md'), whole);
  expect((await host.save()).status).toBe('saved');
  // Once the file is whole, the typed word from here and the other program's Two more both come
  // through, and Three is back.
  expect(await onDisk('slides.md')).toBe(wordsOf({ a: 'One typed', b: 'Two more', c: 'Three' }));
});

test('words that end within a line are taken once they stay so, and a save waits for that', async () => {
  await write({ a: 'One two', b: 'Two' });
  const host = await open();
  for (const words of ['first', 'second']) {
    type(host, 'a', words);
    // Dropping the final newline makes the file end in the middle of a line, as it would while a
    // program is still writing. Nothing else tells finished words from the beginning of longer
    // ones.
    await writeFile(join(root, 'slides.md'), `${(await onDisk('slides.md')).trimEnd()} ${words}`);
    // The first look doesn't take the words yet. The save that follows must wait until they have
    // stayed the same, or it would write over them.
    expect(await host.refreshExternalFromDisk()).toBe('unchanged');
    expect((await host.save()).status).toBe('saved');
  }
  // Both sides are trimmed because the other program left out the final newline, and whether the
  // host puts it back isn't the question here.
  expect((await onDisk('slides.md')).trimEnd()).toBe(
    wordsOf({ a: 'One two first second', b: 'Two first second' }).trimEnd(),
  );
});

test('a program that writes one half after another is waited for each time', async () => {
  await write({ a: 'One', b: 'Two' });
  const host = await open();
  const words = wordsOf({ a: 'One', b: 'Two' });
  // Cuts within the marker of slide b, so the file ends in the beginning of a comment.
  await writeFile(join(root, 'slides.md'), words.slice(0, words.indexOf('slide: b')));
  await host.refreshExternalFromDisk();
  await wait(1000);
  // After a second without any progress the same half is no longer waited for quietly, but
  // reported.
  expect(await host.refreshExternalFromDisk()).toBe('stalled');
  // Now the file ends with the T of Two. This is a new half and needs a wait of its own: if the
  // time spent on the first one counted, the title would become T.
  await writeFile(join(root, 'slides.md'), words.slice(0, words.indexOf('wo')));
  await host.refreshExternalFromDisk();
  expect(host.core.document.slides[1]!.text.title).toBe('Two');
});

test('a mistake is told until it is mended here, or until its slide is gone', async () => {
  await write({ a: 'One', b: 'Two', c: 'Three' });
  const { slides, ...whole } = JSON.parse(await onDisk('presentation.velc'));
  // An unknown kind of transition on two slides gives one issue each, so the test can make them go
  // away separately and in different ways.
  for (const id of ['a', 'b']) slides[id].transition = { type: 'vanish' };
  await writeFile(join(root, 'presentation.velc'), JSON.stringify({ ...whole, slides }));
  const host = await open();
  const told = () => host.core.readIssues.map(({ slideId }) => slideId);
  expect(told()).toEqual(['a', 'b']);
  // Deleting slide b has to withdraw its issue at once, before any save.
  const deletion = planNavigation(host.handles, { slides: host.core.document.slides.filter(({ id }) => id !== 'b') });
  deletion.apply();
  expect(told()).toEqual(['a']);
  type(host, 'a', 'more');
  await host.save();
  // Typing and saving elsewhere on the slide doesn't touch the transition, so its issue has to
  // outlive the save.
  expect(told()).toEqual(['a']);
  // A valid transition written from here replaces the mistaken one, and with the next save there
  // is nothing left to tell.
  writeProperties(host.handles.slides.get('a')!, [['transition', { type: 'push', duration: 1 }]]);
  await host.save();
  expect(told()).toEqual([]);
});

test('files are watched, and changes are saved by themselves', async () => {
  await write({ a: 'One' });
  // Neither refresh nor save is called below. The outside change has to come in through watching,
  // and the typed word has to go out through the short autosave delay.
  const host = await open({ autosaveDelay: 10 });
  await writeFile(join(root, 'slides.md'), wordsOf({ a: 'Once' }));
  await vi.waitFor(() => expect(host.core.document.slides[0]!.text.title).toBe('Once'), 5000);
  type(host, 'a', 'more');
  await vi.waitFor(async () => expect(await onDisk('slides.md')).toBe(wordsOf({ a: 'Once more' })), 5000);
});

test('what is tied to an object stays so while a mistake of another program keeps the object away', async () => {
  await write({ a: 'One' });
  const frame = { x: 100, y: 100, width: 200, height: 100 };
  const box = { id: 'box', type: 'shape', 'shape-type': 'rectangle', frame };
  // The end of the line is tied to the box by its id, so it depends on an object that is about to
  // drop out of the document for a while.
  const line = { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { object: 'box', side: 'left' } };
  const withBox = async (shape: object) => {
    const file = JSON.parse(jsonOf(['a']));
    file.slides.a.objects = [shape, line];
    await writeFile(join(root, 'presentation.velc'), JSON.stringify(file));
  };
  await withBox(box);
  const host = await open();
  const { objects } = host.core.document.slides[0]!;
  // The extra colour entry makes the record of the box invalid. The box leaves the document until
  // the entry is gone.
  await withBox({ ...box, colour: 'red' });
  await host.refreshExternalFromDisk();
  // The line has to equal its former self, tie included. If the tie were dropped along with the
  // box, it would still be missing when the box comes back.
  expect(host.core.document.slides[0]!.objects).toEqual({ line: objects.line });
  await withBox(box);
  await host.refreshExternalFromDisk();
  expect(host.core.document.slides[0]!.objects).toEqual(objects);
});

test('what another program writes is also noticed where the system can watch no more folders', async () => {
  await write({ a: 'One' });
  // Stands in for a watcher that fails while it starts and then reports nothing. The host gets the
  // error through onError and no event afterwards.
  const watcherFactory: OpenOptions['watcherFactory'] = ({ onError }) => ({
    prepare: async () => onError(new Error('inotify_add_watch failed')),
    close: async () => undefined,
  });
  const host = await open({ watcherFactory });
  expect(onBackgroundError).toHaveBeenCalledOnce();
  await writeFile(join(root, 'slides.md'), wordsOf({ a: 'Once' }));
  // With no events the change can only be found by looking at the files now and then, hence the
  // longer limit.
  await vi.waitFor(() => expect(host.core.document.slides[0]!.text.title).toBe('Once'), 10_000);
});

test('unsound files block closing while something here is unsaved, and nothing is written over them', async () => {
  await write({ a: 'One' });
  const host = await open();
  type(host, 'a', 'more');
  // The misspelt marker leaves the word One in the file but no longer tied to a title, so the text
  // can't be read as a sound slide.
  const broken = wordsOf({ a: 'One' }).replace('<!-- text: title -->', '<!-- txt: title -->');
  await writeFile(join(root, 'slides.md'), broken);
  expect(await host.close()).toMatchObject({ status: 'blocked', code: 'stalled' });
  expect(await onDisk('slides.md')).toBe(broken);
  // The words can't go into the broken file, so they are put aside as a version. That happens in
  // the background, after close has already answered.
  await vi.waitFor(async () => {
    const [version] = await readdir(join(root, 'versions'));
    expect(await onDisk(`versions/${version}/slides.md`)).toContain('One more');
  }, 5000);

  // In Latin-1 the letters ö and ß are single bytes which aren't valid UTF-8 in this place.
  // Decoding them anyway would damage the word, so both closing and opening refuse and say what to
  // do.
  const asOldEditorsSave = Buffer.from(wordsOf({ a: 'Größe' }), 'latin1');
  await writeFile(join(root, 'slides.md'), asOldEditorsSave);
  expect(await host.close()).toMatchObject({ code: 'stalled', message: expect.stringContaining('Save it as UTF-8.') });
  await expect(open()).rejects.toThrow('Save it as UTF-8.');

  // When the file is readable again, the same host can close. The typed word was held in the
  // document all the while and is written now.
  await writeFile(join(root, 'slides.md'), wordsOf({ a: 'One' }));
  expect(await host.close()).toEqual({ status: 'closed' });
  expect(await onDisk('slides.md')).toBe(wordsOf({ a: 'One more' }));
});

test('a folder that moved is followed, a restored one is taken, and one that is gone blocks closing', async () => {
  await write({ a: 'One' });
  const host = await open();
  await mkdir(join(home, 'Talks'));
  // First the presentation folder itself moves, then the folder around it. In the second round its
  // own name stays renamed while the path above it changes from Talks to Lectures.
  for (const [from, to, folder] of [
    [root, 'Talks/renamed', 'Talks/renamed'],
    [join(home, 'Talks'), 'Lectures', 'Lectures/renamed'],
  ] as const) {
    await rename(from, join(home, to));
    // Has to follow the move before the host's folder is compared with it.
    root = join(home, folder);
    type(host, 'a', 'two');
    expect((await host.save()).status).toBe('saved');
    expect(host.folder.root).toBe(root);
  }

  // A trash folder on a Linux drive is named after the user's number. Asking for that number needs
  // a POSIX system, so this test doesn't run on Windows.
  const trash = join(home, `.Trash-${process.getuid!()}/files`);
  await mkdir(trash, { recursive: true });
  // The trash keeps the folder under another name, renamed.2, but the message has to use the name
  // the user knows.
  await rename(root, join(trash, 'renamed.2'));
  type(host, 'a', 'three');
  const gone = { status: 'blocked', folderMissing: true };
  expect(await host.close()).toMatchObject({ ...gone, message: expect.stringMatching(/“renamed” is in the/) });
  await rm(trash, { recursive: true });
  expect(await host.close()).toMatchObject({ ...gone, message: 'The folder “renamed” can’t be found.' });

  // A folder at the old place isn't enough: this one holds a presentation whose id starts with 5d
  // instead of 4d. Closing stays blocked and names that id, and nothing is saved into the
  // stranger's files.
  await mkdir(root);
  const another = ID.replace('4d', '5d');
  await writeFile(join(root, 'slides.md'), wordsOf({ a: 'One' }).replace(ID, another));
  await writeFile(join(root, 'presentation.velc'), jsonOf(['a']).replace(ID, another));
  expect(await host.close()).toMatchObject({ ...gone, message: expect.stringContaining(another) });
  // Now the folder has the right id again, but its words are one save behind: the last one held
  // One two two. The host takes it as restored and adds the word that was still unsaved.
  await write({ a: 'One two' });
  expect(await host.close()).toEqual({ status: 'closed' });
  expect(await onDisk('slides.md')).toContain('three');

  root = join(home, 'never there');
  await expect(open()).rejects.toThrow('The folder “never there” can’t be found.');
});

test('words that an old copy of the files takes away are kept as a version first', async () => {
  await write({ a: 'One' });
  const onWordsKept = vi.fn();
  const host = await open({ onWordsKept });
  type(host, 'a', 'precious');
  await host.save();
  await writeFile(join(root, 'slides.md'), wordsOf({ a: 'One' }));
  await host.refreshExternalFromDisk();
  // The old file wins in the document. What it took away is found in the version, whose id is also
  // the name of its folder under versions.
  expect(host.core.document.slides[0]!.text.title).toBe('One');
  expect(onWordsKept).toHaveBeenCalledOnce();
  const { id } = onWordsKept.mock.calls[0]![0];
  expect(await onDisk(`versions/${id}/slides.md`)).toContain('precious');
});

test('who types on while his words are kept doesn’t hold up the merge, and they are kept as well', async () => {
  await write({ a: 'One', b: 'Two' });
  const onWordsKept = vi.fn<NonNullable<OpenOptions['onWordsKept']>>();
  const host = await open({ onWordsKept });
  // Types once more from within the callback, at the very moment the first version has been made.
  // That version lacks the new word, so a second one is needed before slide b may go.
  onWordsKept.mockImplementationOnce(() => type(host, 'b', 'more'));
  type(host, 'b', 'precious');
  await host.save();
  await write({ a: 'One' });
  await host.refreshExternalFromDisk();
  expect(host.core.document.slides.map(({ id }) => id)).toEqual(['a']);
  // The second callback types nothing, so the merge can finish after it. Two calls show both that
  // the late word was kept and that the keeping came to an end.
  expect(onWordsKept).toHaveBeenCalledTimes(2);
  const { id } = onWordsKept.mock.lastCall![0];
  expect(await onDisk(`versions/${id}/slides.md`)).toContain('precious more');
});

// Each row changes something other than the words of a title. Putting the old files back then has
// to count as a loss, although comparing titles alone would show none.
test.each<readonly [string, (deck: PresentationRecord) => PresentationRecord]>([
  [
    'a slide without words',
    (deck) => ({ ...deck, slides: [...deck.slides, { ...deck.slides[0]!, id: 'b', text: {} }] }),
  ],
  ['the footer', (deck) => ({ ...deck, footer: 'Kyiv 2026' })],
  [
    'a section',
    (deck) => ({
      ...deck,
      sections: [{ id: 'start', name: 'Start' }],
      slides: deck.slides.map((slide) => ({ ...slide, section: 'start' })),
    }),
  ],
  ['a shape', (deck) => ({ ...deck, slides: deck.slides.map((slide) => ({ ...slide, objects: card })) })],
])('%s that an old copy of the files takes away is kept, too', async (_, edited) => {
  await write({ a: 'One' });
  const old = [await onDisk('presentation.velc'), await onDisk('slides.md')] as const;
  const onWordsKept = vi.fn();
  const host = await open({ onWordsKept });
  const before = host.core.document;
  // Applies the edited deck to the live document in one go, so each row can describe its change as
  // a plain function from one deck to the next.
  planExternalMerge(host.handles, before, edited(before), { theme }).commit();
  await host.save();
  // An addition made here takes nothing away. The callback is due only when the old files arrive.
  expect(onWordsKept).not.toHaveBeenCalled();
  await writeFile(join(root, 'presentation.velc'), old[0]);
  await writeFile(join(root, 'slides.md'), old[1]);
  await host.refreshExternalFromDisk();
  expect(host.core.document).toEqual(before);
  expect(onWordsKept).toHaveBeenCalledOnce();
});

/**
 * Declared after the table that uses it. This works because the row's function reads it when the
 * test runs, long after the module has been evaluated.
 */
const card: SlideRecord['objects'] = {
  card: {
    type: 'own',
    object: { id: 'card', type: 'shape', shapeType: 'rectangle', frame: { x: 0, y: 0, width: 9, height: 9 } },
  },
};

// The file is rewritten every 100 ms while a half is given 300 ms, so it doesn't rest long enough
// to be taken as finished. Slide b must come back all the same.
test('a slide that an older slides.md lacks comes back in its place, and nothing keeps the slides from being drawn', async () => {
  await write({ a: 'One', b: 'Two', c: 'Three' });
  const host = await open({ autosaveDelay: 10, patience: { half: 300 } });
  // Goes on until the text the host knows has Two somewhere after Once, which means slide b is
  // back behind slide a. The pattern [^]* also crosses line ends, and the turn makes each write
  // differ from the one before.
  for (let turn = 1; !/Once[^]*Two/.test(host.pair.disk.markdownText); turn += 1) {
    await writeFile(join(root, 'slides.md'), wordsOf({ a: `Once ${turn}`, c: 'Three' })); // without a rest
    await wait(100);
  }
  expect(host.core.document.slides.map(({ id }) => id)).toEqual(['a', 'b', 'c']);
  expect(host.core.readIssues).toEqual([]);
});

test('who has read slides.md deletes a slide there, puts it in again, and writes a new one that waits for its entry', async () => {
  await write({ a: 'One', b: 'Two', c: 'Three' });
  const advices: (string | undefined)[] = [];
  // Keeps each advice in order, including undefined, which is how the host takes an advice back.
  const onSlidesLacking = (advice: string | undefined) => void advices.push(advice);
  const host = await open({ autosaveDelay: 10, patience: { half: 100 }, onSlidesLacking });
  const drawn = async () => Object.keys(JSON.parse(await onDisk('presentation.velc')).slides).join();
  // Waits for the list of slides and the state together. The list alone could be right for a
  // moment while a save is still running.
  const saved = (slides: string) => {
    const state = async () => [await drawn(), host.persistence.state.status];
    return vi.waitFor(async () => expect(await state()).toEqual([slides, 'saved']), 20_000);
  };
  // The read is part of the test. It shows that the program knew the present text, so a slide that
  // is missing from what it writes was deleted and isn't merely unknown to an older copy.
  const edit = async (slides: Readonly<Record<string, string>>) => {
    await onDisk('slides.md');
    await writeFile(join(root, 'slides.md'), wordsOf(slides));
  };
  await edit({ a: 'One', c: 'Three' });
  await saved('a,c');
  // Slide b returns in slides.md alone, yet no advice is needed: the host has known this slide and
  // can put its entry back into presentation.velc.
  await edit({ a: 'One', b: 'Two', c: 'Three' });
  await saved('a,b,c');

  const news = { a: 'One', b: 'Two', 'why-2': 'New', c: 'Three' };
  await edit(news);
  // The id why-2 is unknown, so the host doesn't invent an entry. The advice spells out the line
  // that presentation.velc lacks.
  await vi.waitFor(() => expect(advices.at(-1)).toContain('"why-2": {"layout": "plain"}'), 20_000);
  type(host, 'a', 'more');
  // A slide that waits for its entry doesn't hold up the rest. The typed word is saved, and the
  // words of the new slide stay in the file where they were.
  await vi.waitFor(async () => expect(await onDisk('slides.md')).toBe(wordsOf({ ...news, a: 'One more' })), 20_000);
  await writeFile(join(root, 'presentation.velc'), jsonOf(Object.keys(news)));
  await vi.waitFor(() => expect(host.core.document.slides.map(({ id }) => id)).toEqual(Object.keys(news)), 20_000);
  // With the entry there the slide is drawn, and the advice is withdrawn.
  expect(advices.at(-1)).toBeUndefined();
});

test('slides whose ids a text editor replaces along with their words keep everything else', async () => {
  // The two titles are nearly alike, so matching old slides with new ones by words alone could
  // easily mix them up. Only set-up is dark, which makes a mix-up visible.
  await write({ a: 'One', 'set-up': 'Set up the server', 'set-down': 'Set down the server', c: 'Three' });
  const slides = {
    a: { layout: 'plain' },
    'set-up': { layout: 'plain', scheme: 'dark' },
    'set-down': { layout: 'plain' },
  };
  const json = JSON.parse(jsonOf(['c']));
  await writeFile(join(root, 'presentation.velc'), JSON.stringify({ ...json, slides: { ...slides, ...json.slides } }));
  const host = await open({ autosaveDelay: 10, patience: { half: 100 } });
  // Changes ids and words in one write: set-up becomes put-up and Set up becomes Put up. Neither
  // the id nor the exact words link a slide to its old entry any more.
  const replaced = (await onDisk('slides.md')).replaceAll('set-', 'put-').replaceAll('Set', 'Put');
  await writeFile(join(root, 'slides.md'), replaced);
  const drawn = async () => JSON.parse(await onDisk('presentation.velc')).slides;
  const { 'set-up': up, 'set-down': down, ...others } = { ...slides, ...json.slides };
  // Each entry has to move to the new id unchanged. Treating this as two deletions and two new
  // slides would lose the dark scheme.
  await vi.waitFor(async () => expect(await drawn()).toEqual({ ...others, 'put-up': up, 'put-down': down }), 20_000);
  expect(host.core.document.slides.map(({ id }) => id)).toEqual(['a', 'put-up', 'put-down', 'c']);
  expect(await onDisk('slides.md')).toBe(replaced);

  // Makes put-down dark as well, which set-down wasn't when it last existed.
  const darker = JSON.stringify({
    ...json,
    slides: { ...others, 'put-up': up, 'put-down': { ...down, scheme: 'dark' } },
  });
  await writeFile(join(root, 'presentation.velc'), darker);
  await vi.waitFor(() => expect(host.core.document.slides[2]).toMatchObject({ scheme: 'dark' }), 20_000);
  // Only the id goes back. The scheme must then be dark, which shows that the slide takes its
  // present entry along and not the one once stored under set-down.
  await writeFile(join(root, 'slides.md'), replaced.replace('put-down', 'set-down'));
  await vi.waitFor(async () => expect(await drawn()).toMatchObject({ 'set-down': { scheme: 'dark' } }), 20_000);
});

test('a cloud drive brings the files one by one, and a window in which nobody changes anything writes nothing', async () => {
  await write({ a: 'One', b: 'Two' });
  // The waits for a half file and for the other file of a pair are cut to 300 ms, so the 500 ms
  // pause below outlasts both.
  const patience = { half: 300, arrival: 300, lists: 0 };
  const host = await open({ autosaveDelay: 10, patience, copyingService: async () => 'dropbox' });
  const slides = () => host.core.document.slides.map(({ id }) => id).join();
  // Only the list has arrived, while slides.md still holds the words of slide b. The slide goes
  // from the document, but its words stay in the file, since the drive will bring that file too.
  await writeFile(join(root, 'presentation.velc'), jsonOf(['a'])); // somebody deleted a slide
  await host.refreshExternalFromDisk();
  expect(slides()).toBe('a');
  // Long enough for an autosave after 10 ms and for the waits to run out. Writing now would answer
  // a colleague's change with a change nobody made, and the drive could end up with two versions.
  await wait(500);
  expect([slides(), host.persistence.state.status]).toEqual(['a', 'saved']);
  expect(await onDisk('slides.md')).toBe(wordsOf({ a: 'One', b: 'Two' }));
  await writeFile(join(root, 'slides.md'), wordsOf({ a: 'One' }));
  await host.refreshExternalFromDisk();
  expect(slides()).toBe('a');

  // The list names slide c before its words are there. The word typed here would be due for saving
  // after 10 ms, but has to wait so that it doesn't collide with the file on its way.
  await writeFile(join(root, 'presentation.velc'), jsonOf(['a', 'c']));
  type(host, 'a', 'more');
  await wait(100); // a save rests for a moment: the words of the new slide are mostly on their way
  expect(await onDisk('slides.md')).toBe(wordsOf({ a: 'One' }));
  await writeFile(join(root, 'slides.md'), wordsOf({ a: 'One', c: 'Three' }));
  await vi.waitFor(async () => expect(await onDisk('slides.md')).toBe(wordsOf({ a: 'One more', c: 'Three' })), 5000);
});

test.each([
  ['slides.md', 'presentation.velc'],
  ['presentation.velc', 'slides.md'],
])(
  'who has only %s of a colleague’s new slide saves everything else, and leaves that half as it came',
  async (first, second) => {
    const files = (slides: Readonly<Record<string, string>>) => ({
      'presentation.velc': jsonOf(Object.keys(slides)),
      'slides.md': wordsOf(slides),
    });
    await write({ a: 'One', b: 'Two' });
    const onSlidesAwaited = vi.fn();
    // No patience for a half file, but a minute for the other file of a pair. The test therefore
    // stays in the state where one file has come and the other is still awaited.
    const patience = { half: 0, arrival: 60_000, lists: 0 };
    const host = await open({ autosaveDelay: 10, patience, copyingService: async () => 'dropbox', onSlidesAwaited });
    const theirs = files({ a: 'One', c: 'Three', b: 'Two' });
    // The cast only satisfies the compiler, as the table gives plain strings. At run time first
    // may be either file name.
    await writeFile(join(root, first), theirs[first as 'slides.md']);
    type(host, 'a', 'more');
    await vi.waitFor(async () => expect(await onDisk('slides.md')).toContain('One more'), 5000);
    await vi.waitFor(() => expect(host.persistence.state.status).toBe('saved'), 5000);
    expect(onSlidesAwaited).toHaveBeenCalledTimes(1);
    // The half that came has to survive a save that writes around it, whether it is the words or
    // the entry of slide c.
    expect(await onDisk(first)).toContain(
      first === 'slides.md' ? '<!-- slide: c -->\n\n<!-- text: title -->\nThree' : '"c"',
    );
    // The other file mustn't get a made-up counterpart. The drive would then have to choose
    // between that and the colleague's real one.
    expect(await onDisk(second)).not.toMatch(/slide: c|"c"/);

    // The colleague's second file already has One more, as it would after the drive has carried
    // over the save from here.
    await writeFile(join(root, second), files({ a: 'One more', c: 'Three', b: 'Two' })[second as 'slides.md']);
    await vi.waitFor(() => expect(host.core.document.slides.map(({ text }) => text.title)).toContain('Three'), 5000);
    await vi.waitFor(() => expect(host.persistence.state.status).toBe('saved'), 5000);
    expect(await faultsOnDisk()).toEqual([]);
  },
);

test('who takes back his own words changes nothing that a colleague wrote, though both wrote one of them', async () => {
  await write({ a: 'One', b: 'Two' });
  const onWordsKept = vi.fn();
  const host = await open({ copyingService: async () => 'dropbox', onWordsKept, patience: { lists: 0 } });
  // The text is written outside the presentation and then renamed into place. The host therefore
  // sees the old or the new file but no half of one, as with a program that replaces files whole.
  const arrives = async (file: string, text: string) => {
    await writeFile(join(home, 'arriving'), text);
    await rename(join(home, 'arriving'), join(root, file));
    await host.refreshExternalFromDisk();
  };
  await arrives('slides.md', wordsOf({ a: 'One the plan', b: 'Two' }));
  type(host, 'a', 'and the end');
  await host.save();
  // The title was One the plan and the end. The colleague removes the plan, his own words, and the
  // word the occurs on both sides. It mustn't be taken for the one typed here, or a loss would be
  // reported.
  await arrives('slides.md', wordsOf({ a: 'One and the end', b: 'Two' }));
  expect(host.core.document.slides[0]!.text.title).toBe('One and the end');
  expect(onWordsKept).not.toHaveBeenCalled();

  // This time and the end goes, which was typed here. It is kept, with others as the reason.
  await arrives('slides.md', wordsOf({ a: 'One', b: 'Two' }));
  expect(onWordsKept.mock.calls.map(([, reason]) => reason)).toEqual(['others']);
});

test('a presentation whose slides.md lacks a slide since long ago is whole as soon as it is opened', async () => {
  await write({ a: 'One', b: 'Two' });
  await writeFile(join(root, 'slides.md'), wordsOf({ b: 'Two' }));
  // A recent file might still be in the middle of being written. With both times set a minute
  // back, there is nothing to wait for when the presentation is opened.
  const longAgo = new Date(Date.now() - 60_000);
  for (const file of ['slides.md', 'presentation.velc']) await utimes(join(root, file), longAgo, longAgo);
  const host = await open();
  // Slide a has an entry but no words. It is kept and comes after b, which does stand in
  // slides.md, although presentation.velc lists a first.
  expect(host.core.document.slides.map(({ id }) => id)).toEqual(['b', 'a']);
  expect([host.core.readIssues, host.persistence.stall]).toEqual([[], undefined]);
});

test('what was saved while another program held the files stays, and what that one changed comes in', async () => {
  await write({ a: 'One', b: 'Two' });
  const host = await open();
  const saves: string[] = [];
  // Inserted without the space that type would add, so the four saves read Oneq, Oneq1, Oneq12 and
  // Oneq12 q3. Each is the beginning of the next, which makes an old one look like a deletion.
  for (const letters of ['q', '1', '2', ' q3']) {
    const registry = elementRegistry(host.handles.doc, 'a');
    const text = registry.words(registry.text.get('title')!);
    text.insert(text.length, letters);
    await host.save();
    saves.push(host.pair.disk.markdownText); // nobody reads the files again
  }
  // The other program starts from the first save. Compared with the last one it seems to have
  // deleted 12 q3; compared with the first it has only added No. and changed Two.
  await writeFile(join(root, 'slides.md'), saves[0]!.replace('Oneq', 'No. Oneq').replace('Two', 'Twice'));
  await host.refreshExternalFromDisk();
  await host.save();
  // Starts from the second save, which has neither No. nor the last letters. Only the change from
  // Two to Two or three counts, and it replaces Twice.
  await writeFile(join(root, 'slides.md'), saves[1]!.replace('Two', 'Two or three'));
  await host.refreshExternalFromDisk();
  expect(host.core.document.slides.map(({ text }) => text.title)).toEqual(['No. Oneq12 q3', 'Two or three']);
});

test('a program that reads the last save writes over what was typed here, and no title is made of two', async () => {
  await write({ a: 'Tables' });
  const host = await open();
  type(host, 'a', 'of all kinds');
  await host.save();
  // Here the program reads the last save before it writes, so it knew of all kinds and replaced it
  // on purpose. Adding those words again would give a title of two halves, such as Figures in rows
  // of all kinds.
  await writeFile(join(root, 'slides.md'), (await onDisk('slides.md')).replace(/Tables.*/, 'Figures in rows'));
  await host.refreshExternalFromDisk();
  expect(host.core.document.slides[0]!.text.title).toBe('Figures in rows');
});

test('a chart with a typo in its record is mended by another program, and spoiled again', async () => {
  // The chart has the same id as the title text. Its record stands in presentation.velc and its
  // table in slides.md, so one chart is spread over both files.
  const chart = { id: 'title', type: 'chart', frame: { x: 0, y: 0, width: 900, height: 500 }, 'chart-type': 'pie' };
  const deck = JSON.stringify({ ...JSON.parse(jsonOf([])), slides: { a: { layout: 'blank', objects: [chart] } } });
  const rows = (sales: number) => wordsOf({ a: `| City | Sales |\n| --- | --- |\n| Rome | ${sales} |` });
  await writeFile(join(root, 'presentation.velc'), deck.replace('pie', 'cake'));
  await writeFile(join(root, 'slides.md'), rows(1));
  const host = await open();
  for (const [kind, sales] of [
    ['pie', 2],
    ['cake', 3],
    ['pie', 4],
  ] as const) {
    // The two files change one after the other with a look after each, so the host also passes
    // through a state in which the record is new and the numbers are still the old ones.
    await writeFile(join(root, 'presentation.velc'), deck.replace('pie', kind));
    await host.refreshExternalFromDisk();
    await writeFile(join(root, 'slides.md'), rows(sales));
    await host.refreshExternalFromDisk();
    // With cake the chart can't be drawn and is left out, and with pie it is back.
    expect(Object.keys(host.core.document.slides[0]!.objects)).toEqual(kind === 'pie' ? ['title'] : []);
    // Nothing was edited here, so a save has nothing to write. The mistaken record and its rows
    // have to stay in the files exactly as the other program wrote them.
    expect((await host.save()).status).toBe('unchanged');
    expect([await onDisk('presentation.velc'), await onDisk('slides.md')]).toEqual([
      deck.replace('pie', kind),
      rows(sales),
    ]);
  }
});

test('words that a full drive didn’t take are offered when the presentation is opened again', async () => {
  await write({ a: 'One' });
  const full = Object.assign(new Error('no space'), { code: 'ENOSPC' });
  const store = createPresentationStore(storeFileSystem, { stateDirectory: join(home, 'state') });
  // A plain file under the name versions means no folder can be made there. The words then have to
  // go to the state directory.
  await writeFile(join(root, 'versions'), ''); // nothing can be made there, either
  const dying = await open({ autosaveDelay: 100, disk: { ...store, save: () => Promise.reject(full) } });
  type(dying, 'a', 'precious');
  await dying.save({ autosave: true });
  type(dying, 'a', 'words'); // long before the next try
  // The state directory is shared with the next session. Until kept-words exists, reading it fails
  // and the wait below simply tries again.
  const state = join(home, 'state', 'kept-words');
  const kept = async () => {
    const files = (await readdir(state, { recursive: true })).filter((file) => file.endsWith('slides.md'));
    return Promise.all(files.map((file) => readFile(join(state, file), 'utf8')));
  };
  // Expects a single copy that holds both words. The second word was typed after the failed save,
  // so the copy has to be renewed without waiting for the next attempt to save.
  await vi.waitFor(async () => expect(await kept()).toEqual([expect.stringContaining('precious words')]), 1500);
  await letGo();

  const onWordsFound = vi.fn();
  const host = await open({ onWordsFound }); // still full
  expect(onWordsFound.mock.calls).toMatchObject([[{ number: 1 }]]);
  expect(await host.versionsElsewhere()).toMatchObject([{ number: 1 }]);
  // With the file out of the way the versions folder can be made, and the next save moves the kept
  // words from the state directory into it.
  await rm(join(root, 'versions'));
  await host.save();
  expect(await host.versionsElsewhere()).toEqual([]);
  const [id] = await readdir(join(root, 'versions'));
  expect(await onDisk(`versions/${id}/slides.md`)).toContain('One precious words');
  // The words are offered, not merged: the title stays as it is in the files.
  expect(host.core.document.slides[0]!.text.title).toBe('One');
  await letGo();
  await open({ onWordsFound });
  // The mock has been given to both sessions, so one call in all means that the words aren't
  // offered a second time.
  expect(onWordsFound).toHaveBeenCalledOnce();
});

/**
 * What a version control tool leaves in a file it couldn't merge. As a title this would be plain
 * text, so the host has to recognise the markers to keep from taking it in.
 */
const CONFLICT = '<<<<<<< a\nOnce\n=======\nTwice\n>>>>>>> b';

// In the first row the word is unsaved when the conflict comes; in the second it had already
// reached slides.md and the conflict wrote over it. Either way it must be found later.
test.each([
  ['typed during', async () => undefined],
  ['saved before', (host: DocumentHost) => host.save()],
])('words %s a merge conflict that has them on neither side are offered after it, once', async (_, before) => {
  await write({ a: 'One' });
  const dying = await open();
  type(dying, 'a', 'precious');
  await before(dying);
  await writeFile(join(root, 'slides.md'), wordsOf({ a: CONFLICT }));
  await dying.save({ autosave: true });
  await dying.close();
  await letGo();

  // Somebody has settled the conflict in favour of one side. The word typed here is in neither,
  // and only the kept version still has it.
  await write({ a: 'Twice' });
  const onWordsFound = vi.fn<NonNullable<OpenOptions['onWordsFound']>>();
  // Two sessions, one after the other: the first offers the words, the second has to know that
  // this was done.
  for (let time = 0; time < 2; time += 1) {
    await open({ onWordsFound });
    await letGo();
  }
  expect(onWordsFound).toHaveBeenCalledOnce();
  const { id } = onWordsFound.mock.calls[0]![0];
  expect(await onDisk(`versions/${id}/slides.md`)).toContain('One precious');
});

test('words typed during a merge conflict and saved after it aren’t offered, whatever was typed since', async () => {
  await write({ a: 'One' });
  const host = await open();
  type(host, 'a', 'precious');
  await writeFile(join(root, 'slides.md'), wordsOf({ a: CONFLICT }));
  await host.save({ autosave: true });
  // The save during the conflict can't write slides.md and makes one version instead. This is the
  // version that could be offered later without need.
  expect(await readdir(join(root, 'versions'))).toHaveLength(1);
  await write({ a: 'One' });
  type(host, 'a', 'words');
  expect(await host.close()).toEqual({ status: 'closed' });
  expect(await onDisk('slides.md')).toContain('One precious words');
  const onWordsFound = vi.fn();
  await open({ onWordsFound });
  // The text finally saved contains the kept words with more after them, so the version holds
  // nothing that is missing from the presentation.
  expect(onWordsFound).not.toHaveBeenCalled();
});

test('who opens a copy and then the original keeps nobody from saving the original', async () => {
  await write({ a: 'One' });
  const host = await open();
  type(host, 'a', 'more');
  const copy = join(home, 'copy');
  await cp(root, copy, { recursive: true });
  const stateDirectory = join(home, 'colleague');
  // The colleague has a state directory of his own, and so a memory of folders separate from that
  // of the host, which is still open on the same files.
  const store = createPresentationStore(storeFileSystem, { stateDirectory });
  const claims = new PresentationFolderClaims({
    stateDirectory,
    own: (folder) => giveOwnPresentationId(folder, store),
  });
  // The order matters. The copy is claimed first and holds the id, so the folder claimed second,
  // here the original, is the one that gets a new id.
  await claims.claim(copy);
  await claims.claim(root);
  const own = await readPresentationId(root);
  expect(own).not.toBe(ID);
  expect((await host.save()).status).toBe('saved');
  // The host was opened under the old id. It has to accept the new one it finds in its files and
  // write with that, or its save would bring the old id back.
  expect(await onDisk('slides.md')).toBe(wordsOf({ a: 'One more' }).replace(ID, own!));
  await writeFile(join(root, 'slides.md'), (await onDisk('slides.md')).replace('One', 'Once'));
  await host.refreshExternalFromDisk();
  expect(host.core.document).toMatchObject({ id: own, slides: [{ text: { title: 'Once more' } }] });
  // From now on the old id belongs to another presentation. Files that carry it are refused,
  // although this host once had that id itself.
  await writeFile(join(root, 'slides.md'), wordsOf({ a: 'Another talk' }));
  await writeFile(join(root, 'presentation.velc'), jsonOf(['a']));
  expect(await host.refreshExternalFromDisk()).toBe('stalled');
});

test('a copy becomes a presentation of its own while somebody types in it', async () => {
  await write({ a: 'One' });
  const host = await open();
  type(host, 'a', 'more');
  const store = createPresentationStore(storeFileSystem, { stateDirectory: join(home, 'state') });
  // The word typed before is still unsaved here. Neither that one nor the one typed afterwards may
  // be lost while the id changes.
  const id = await becomeOwnPresentation(host, store);
  expect([id === ID, host.core.document.id]).toEqual([false, id]);
  type(host, 'a', 'and more');
  expect((await host.save()).status).toBe('saved');
  expect(await onDisk('slides.md')).toBe(wordsOf({ a: 'One more and more' }).replace(ID, id));
});

test('the folder of a saved version isn’t opened, nor what lies inside another presentation', async () => {
  await write({ a: 'One' });
  const presentation = root;
  for (const [place, reason] of [
    ['versions/2026-03-01T09.15.00Z-0', 'saved version'],
    ['media/inner', 'inside'],
  ] as const) {
    // Moves root inside the presentation, so that write and open work on the inner folder. The
    // outer path stays in its own constant for the next round.
    root = join(presentation, place);
    await mkdir(root, { recursive: true });
    await write({ a: 'One' });
    const files = await onDisk('slides.md');
    await expect(open()).rejects.toThrow(reason);
    // A refusal mustn't leave traces: no further file or folder appears, and slides.md reads as
    // before.
    expect([await readdir(root), await onDisk('slides.md')]).toEqual([['presentation.velc', 'slides.md'], files]);
  }
});

test("the window holds still while another program's changes are merged", async () => {
  await write({ a: 'One' });
  const host = await open();
  const told: string[] = [];
  host.window.join({
    pause: async () => {
      // Types a last word while the window is being paused. The await can only end if the content
      // lane still runs jobs at this point, so the merge mustn't hold the lane yet.
      await host.lane.enqueue('content', () => type(host, 'a', 'last'));
      told.push('paused');
      // The returned function lets the window go on. It notes the title at that moment, which has
      // to show both the merged change and the last word.
      return () => void told.push(host.core.document.slides[0]!.text.title!);
    },
  });
  await writeFile(join(root, 'slides.md'), wordsOf({ a: 'No. One' }));
  await host.refreshExternalFromDisk();
  expect(told).toEqual(['paused', 'No. One last']);
});

test('a drive that takes nothing blocks closing with its reason, and the words are saved once it does', async () => {
  await write({ a: 'One' });
  const store = createPresentationStore(storeFileSystem, { stateDirectory: join(home, 'state') });
  // Read at each save, so the test can change the drive's condition without opening the host
  // again.
  let failure: string | undefined = 'EROFS';
  const save: PresentationStore['save'] = async (...call) => {
    // The error has the shape that Node gives file errors. Its dest is what allows a message to
    // name slides.md.
    if (failure) throw Object.assign(new Error(failure), { code: failure, dest: join(root, 'slides.md') });
    return store.save(...call);
  };
  const host = await open({ disk: { ...store, save } });
  type(host, 'a', 'more');
  expect(await host.close()).toMatchObject({
    status: 'blocked',
    code: 'dirty',
    message: expect.stringContaining('read-only'),
  });
  failure = 'ENOSPC';
  expect(await host.save()).toMatchObject({ status: 'error', message: expect.stringContaining('drive is full') });
  failure = 'EBUSY';
  const inUse = expect.stringMatching(/slides\.md.? is open in another app/);
  expect(await host.save()).toMatchObject({ status: 'error', message: inUse });
  // A failed save keeps the words as local changes; otherwise closing would take the document for
  // saved and drop them.
  expect(host.persistence.state).toMatchObject({ status: 'failed', localChanges: true });
  failure = undefined;
  expect(await host.close()).toEqual({ status: 'closed' });
  expect(await onDisk('slides.md')).toBe(wordsOf({ a: 'One more' }));
});

test('nothing is made for a program while another one holds the files: what stood there before may be old', async () => {
  await write({ a: 'One' });
  const store = createPresentationStore(storeFileSystem, { stateDirectory: join(home, 'state') });
  let isHeld = false;
  const observe: PresentationStore['observe'] = (...call) =>
    isHeld ? Promise.reject(Object.assign(new Error('held'), { code: 'EBUSY' })) : store.observe(...call);
  const host = await open({ disk: { ...store, observe } });
  // Set only after opening, so the host knows the files with One. That is the state it might
  // wrongly answer from while it can't read them.
  isHeld = true;
  await write({ a: 'Two' });
  // An error is better than old contents here: the files already say Two, and whatever was made
  // from One would rest on a text that is gone.
  await expect(takeInFiles(host)).rejects.toThrow('Another program is using the presentation’s files');
  isHeld = false;
  await takeInFiles(host);
  expect(host.core.document.slides[0]!.text).toEqual({ title: 'Two' });
});

test('closing waits for one attempt of the autosaves that another program overtakes again and again', async () => {
  await write({ a: 'One', b: 'Two' });
  const store = createPresentationStore(storeFileSystem, { stateDirectory: join(home, 'state') });
  let [attempts, isOvertaken] = [0, true];
  const save: PresentationStore['save'] = async (...call) => {
    attempts += 1;
    // Writes a different text each time, so the file has changed again whenever the real save
    // compares it with what the host last saw.
    if (isOvertaken) await writeFile(join(root, 'slides.md'), wordsOf({ a: 'One', b: `Two ${attempts}` }));
    return store.save(...call);
  };
  const host = await open({ disk: { ...store, save }, autosaveDelay: 10 });
  type(host, 'a', 'more');
  // More than four attempts without a call to save show that the autosave goes on trying after
  // being overtaken.
  await vi.waitFor(() => expect(attempts).toBeGreaterThan(4), 5000);
  const before = attempts;
  expect(await host.close()).toMatchObject({ status: 'blocked', code: 'stalled' });
  expect(attempts - before).toBeLessThan(9); // its own six, and what ran until then
  isOvertaken = false;
  expect(await host.close()).toEqual({ status: 'closed' });
  // The typed word is there together with the other program's last text, whose number depends on
  // how many attempts there were.
  expect(await onDisk('slides.md')).toMatch(/One more\n[^]*Two \d+\n/);
});

test('closing waits for a program that has read the files before the last words, or has written half of them', async () => {
  // Bound before the spy is put in place, so the replacement below calls the real clock and not
  // itself.
  const now = performance.now.bind(performance);
  // Waits measured with this clock last four times as long, while timers run at their usual speed.
  // That leaves a slow machine enough time for the steps in between.
  const slowly = vi.spyOn(performance, 'now').mockImplementation(() => now() / 4); // it gives up after a second
  // Restores the clock even if an expectation fails; other tests in this process would otherwise
  // run on slowed time.
  onTestFinished(() => slowly.mockRestore());
  await write({ a: 'One', b: 'Two' });
  const host = await open();
  await writeFile(join(root, 'slides.md'), wordsOf({ a: 'One', b: 'Two 1' }));
  await host.refreshExternalFromDisk();
  type(host, 'a', 'last');
  // Not awaited yet: the other program has to write while closing is under way.
  const closing = host.close();
  // A count of characters, compared below with a size in bytes. The two agree because the text is
  // plain ASCII.
  const saved = wordsOf({ a: 'One last', b: 'Two 1' }).length;
  const size = async () => (await stat(join(root, 'slides.md'))).size; // reading the file would say that the program knows it
  await vi.waitFor(async () => expect(await size()).toBe(saved), { timeout: 5000, interval: 5 });
  const next = wordsOf({ a: 'One', b: 'Two 2' });
  // Based on the text before last was typed, and cut off before slide b. Closing has just saved
  // and mustn't end now, or this half and then the old title would be what remains.
  await writeFile(join(root, 'slides.md'), next.slice(0, next.indexOf('<!-- slide: b')));
  await wait(100);
  await writeFile(join(root, 'slides.md'), next);
  expect(await closing).toEqual({ status: 'closed' });
  expect(await onDisk('slides.md')).toBe(wordsOf({ a: 'One last', b: 'Two 2' }));
});

// Any order

type Action =
  | 'type'
  | 'add'
  | 'delete'
  | 'save'
  | 'look'
  | 'reopen'
  | 'other-types'
  | 'old-words'
  | 'old-slides'
  | 'break'
  | 'settle';
/**
 * Half of the steps come from each group, so typing makes up about a fifth of all steps and each
 * rarer action about one in fourteen. One step in three waits for what is running; the others
 * overlap with it.
 */
const actions = array(
  record({
    action: oneof(
      constantFrom<Action>('type', 'type', 'save', 'look', 'other-types'),
      constantFrom<Action>('add', 'delete', 'reopen', 'old-words', 'old-slides', 'break', 'settle'),
    ),
    at: nat(20),
    waits: constantFrom(false, false, true),
  }),
  { minLength: 4, maxLength: 24 },
);

test('in any order of typing, saving, closing and other programs no word of the author is lost', async () => {
  // HOST_SEED replays an order that failed, and HOST_RUNS sets how many orders are tried. The time
  // limit of 100 seconds lies below the test's own 120, so a slow machine ends the search instead
  // of failing the test.
  await assert(
    asyncProperty(actions, async (steps) => {
      // The hooks around a test run once for all orders, so each order has to close the hosts of
      // the one before and start with a fresh folder.
      await letGo();
      await rm(root, { recursive: true, force: true });
      await mkdir(root);
      await write({ a: 'One', b: 'Two' });
      // Short enough for autosaves and waits to fall between the steps. The 30 ms of settle
      // outlast both.
      const options = { autosaveDelay: 5, patience: { half: 20 } };
      let host = await open(options);
      let next = 0;
      const typed = new Map<string, string>(); // word by slide
      const older = { words: [await onDisk('slides.md')], slides: [await onDisk('presentation.velc')] };
      // Saves and looks are started without waiting, so that later steps can run into them.
      const pending: Promise<unknown>[] = [];
      // Old copies that were never looked at here can't be told from what somebody has changed.
      const remember = () => {
        older.words.push(host.pair.disk.markdownText);
        older.slides.push(host.pair.disk.jsonText);
      };
      let oldCopy: string | undefined;
      // Whoever goes on from it before it was looked at here seems to have taken the words away himself.
      const isUnseen = async () => host.pair.disk.markdownText !== oldCopy && (await onDisk('slides.md')) === oldCopy;
      for (const { action, at, waits } of steps) {
        const { slides } = host.core.document;
        // Maps any number to a slide: with three slides, 20 gives index 2. The lower bound of 1
        // avoids a remainder by zero, which would be NaN.
        const slide = slides[at % Math.max(1, slides.length)]?.id;
        if (action === 'type' && slide) {
          // The letters on both sides keep words apart: w1x isn't found within w12x, so a lost
          // word can't hide behind a longer one.
          const word = `w${next++}x`;
          type(host, slide, word);
          typed.set(word, slide);
        } else if (action === 'add') addSlide(host, `new-${next++}`);
        else if (action === 'delete' && slide && slides.length > 1) {
          planNavigation(host.handles, { slides: slides.filter(({ id }) => id !== slide) }).apply();
          // The author has deleted these words along with their slide, so they are no longer owed
          // to him.
          for (const [word, where] of typed) if (where === slide) typed.delete(word);
        } else if (action === 'save') pending.push(host.save());
        else if (action === 'look') pending.push(host.refreshExternalFromDisk());
        else if (action === 'other-types') {
          if (await isUnseen()) continue;
          const text = await onDisk('slides.md');
          // Added to the end of the last line, if the file still ends with a newline. These words
          // aren't tracked, since only the author's own are promised to survive.
          await writeFile(join(root, 'slides.md'), text.replace(/\n$/, ` o${next++}o\n`));
        } else if (action === 'old-words') {
          // The list isn't empty here: it starts with one text, and a reopen that empties it is
          // followed by remember within the same step.
          oldCopy = older.words[at % older.words.length]!;
          await writeFile(join(root, 'slides.md'), oldCopy);
        } else if (action === 'old-slides') {
          await writeFile(join(root, 'presentation.velc'), older.slides[at % older.slides.length]!);
        } else if (action === 'break') {
          if (await isUnseen()) continue;
          // Spoils the first marker that is still whole. Later steps may spoil further ones, which
          // is why the repair at the end replaces them all.
          await writeFile(join(root, 'slides.md'), (await onDisk('slides.md')).replace('<!-- slide', '<!-- slid'));
        } else if (action === 'reopen') {
          // Who never saw a slide whole waits for its other half, perhaps for ever.
          if ((await faultsOnDisk()).length > 0) continue;
          const { status } = await host.close();
          // A blocked close leaves the host in use. The words it holds are still owed, so nothing
          // is cleared.
          if (status !== 'closed') continue;
          host = await open(options);
          // Another program may change what was saved before.
          typed.clear();
          Object.assign(older, { words: [], slides: [] });
        } else await new Promise((resolve) => setTimeout(resolve, 30));
        // Taking everything out of the list leaves it empty for the next steps, and each promise
        // is awaited once.
        if (waits) await Promise.all(pending.splice(0));
        remember();
      }
      await Promise.all(pending);
      // Somebody mends what was broken; then everything settles.
      const text = await onDisk('slides.md');
      if (text.includes('<!-- slid:'))
        await writeFile(join(root, 'slides.md'), text.replaceAll('<!-- slid:', '<!-- slide:'));
      // Just after the repair the host may still be waiting for the file to rest, so blocked is
      // accepted for up to 20 more tries, 25 ms apart.
      let answer = await host.close();
      for (let tries = 0; answer.status === 'blocked' && tries < 20; tries++) {
        await new Promise((resolve) => setTimeout(resolve, 25));
        answer = await host.close();
      }
      expect(answer).toEqual({ status: 'closed' });

      expect(await faultsOnDisk()).toEqual([]);
      // The folder exists only if something was kept in this order, so a missing one counts as
      // empty.
      const versions = await readdir(join(root, 'versions')).catch(() => []);
      const kept = await Promise.all(versions.map((id) => onDisk(join('versions', id, 'slides.md'))));
      // A word counts as preserved whether it is in the presentation or in one of its versions.
      // Which of the two depends on who wrote last.
      const everywhere = [await onDisk('slides.md'), ...kept].join('\n');
      for (const word of typed.keys()) expect(everywhere).toContain(word);
      expect(onBackgroundError.mock.calls).toEqual([]);
    }),
    {
      timeout: 30_000,
      interruptAfterTimeLimit: 100_000,
      numRuns: Number(process.env.HOST_RUNS ?? 25),
      ...(process.env.HOST_SEED && { seed: Number(process.env.HOST_SEED) }),
    },
  );
}, 120_000);

/**
 * One transaction around both steps, so observers of the document don't meet the new slide before
 * its title is there. The slide goes to the end of the list.
 */
function addSlide(host: DocumentHost, id: string): void {
  const { handles } = host;
  handles.doc.transact(() => {
    const map = newSlideMap(id, handles);
    const { slides } = host.core.document;
    // The map has to be handed over with the plan, which otherwise knows only an id for which the
    // document has no slide. Its elements are written once it has its place.
    planNavigation(handles, { slides: [...slides, { id }] }, new Map([[id, map]])).apply();
    const slide = { id, layout: 'plain', skipped: false, objects: {}, text: { title: 'New' } };
    writeSlideElements(
      map,
      prepareSlideValues(slide, () => 'rich-text', theme),
    );
  });
}

test('a presentation gets another name with its folder, unless something else is called so', async () => {
  await write({ a: 'One' });
  const host = await open();
  // Claims that a folder named Open is in use, though none exists on disk. That refusal can
  // therefore only come from this question and not from a name already taken.
  const isOpen = async (folder: string) => folder === join(home, 'Open');
  const rename = (name: string) => renamePresentationFolder(host, name, isOpen);
  await mkdir(join(home, 'Taken'));
  for (const [name, reason] of [
    ['Taken', /already exists/],
    ['Open', /open in another window/],
    ['a/b', /can’t contain/],
  ] as const) {
    expect(await rename(name)).toMatchObject({ status: 'refused', message: expect.stringMatching(reason) });
  }
  // Nothing is left of the name once its spaces are trimmed, which counts as no change and not as
  // a mistake.
  expect(await rename(' ')).toEqual({ status: 'unchanged' });

  // Still unsaved when the folder is renamed. The save afterwards has to write it at the new
  // place.
  type(host, 'a', 'two');
  expect(await rename(' Next talk ')).toEqual({ status: 'renamed' });
  root = join(home, 'Next talk');
  expect([host.folder.root, host.folder.name]).toEqual([root, 'Next talk']);
  expect((await host.save()).status).toBe('saved');
  expect(await onDisk('slides.md')).toContain('One two');
});

test('what a colleague saves while the folder gets another name is seen, though nothing tells of it', async () => {
  await write({ a: 'One' });
  let saved = async (_folder: string) => {};
  // This watcher reports nothing at all. Its prepare merely runs whatever saved holds at that
  // moment, with the folder it was asked to watch.
  const watcherFactory = (watched: { readonly root: string }) => ({
    prepare: () => saved(watched.root),
    close: async () => undefined,
  });
  const host = await open({ watcherFactory });
  // Set after opening, so it runs when the renamed folder is prepared for watching. The
  // colleague's save falls just before watching begins, and the host has to look at the files once
  // more by itself to see it.
  saved = (folder) => writeFile(join(folder, 'slides.md'), wordsOf({ a: 'One more' }));
  await renamePresentationFolder(host, 'Next talk', async () => false);
  await vi.waitFor(() => expect(host.core.document.slides[0]!.text.title).toBe('One more'));
});
