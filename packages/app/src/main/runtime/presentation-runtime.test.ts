/*
 * Runs a whole runtime on a throwaway copy of the gallery and checks its snapshot, its history and
 * the files on disk after edits, outside changes and lost folders. A test starts with the runtime
 * that beforeEach opened; one that needs other files or options closes it, changes the folder and
 * assigns a new one, which afterEach then closes. Edits go in through mutate or, when typed, as
 * updates from windowCopy. Drawing comes later than the edit, so projections are read from what
 * drawn() returns.
 */
import { existsSync, rmSync } from 'node:fs';
import {
  appendFile,
  cp,
  mkdir,
  mkdtemp,
  open as openFile,
  readdir,
  readFile,
  realpath,
  rename,
  rm,
  utimes,
  writeFile,
  type FileHandle,
} from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { applyCheckedUpdate, newSharedDocument, type SharedDocument } from '../../shared/document/crdt.ts';
import type { RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import { elementRegistry } from '../../shared/document/element-registry.ts';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { onlySlide } from '@velmora/core/edits/selection';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import type { OpenOptions } from '../documents/document-host.ts';
import { changePresentationTheme } from '../themes/operations/switch.ts';
import { openingSnapshot } from './opening-snapshot.ts';
import { openQuietly } from './open-quietly.ts';
import type { PresentationRuntime, RuntimeOptions } from './presentation-runtime.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../fixtures/gallery');

let home: string;
let runtime: PresentationRuntime;
/**
 * Shared by all tests and checked by afterEach, which expects no calls. A test that provokes a
 * report on purpose has to clear this mock before it ends.
 */
const report = vi.fn();
const replaced = vi.fn();
const updates: Uint8Array[] = [];

/**
 * Opens the same folder each time, so what a test wrote between close and open is what the new
 * runtime finds. The callbacks stay the same mocks, and calls from before and after a reopening
 * add up within a test.
 */
const open = (options: OpenOptions = {}, measuring?: RuntimeOptions['measuring']) =>
  openQuietly(join(home, 'talk'), {
    document: options,
    measuring,
    report,
    updated: (_, update) => updates.push(update),
    replaced,
  });

beforeEach(async () => {
  // The temporary folder can be a symbolic link, as on macOS. Its real path is taken because a
  // test below looks for a file among reported dependencies by comparing whole path strings.
  home = await realpath(await mkdtemp(join(tmpdir(), 'runtime-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  updates.length = 0;
  // Calls are forgotten before the runtime opens, not after, so that a report made while opening
  // still fails the test.
  vi.clearAllMocks();
  runtime = await open();
});
afterEach(async () => {
  await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
  // Comes last so that the runtime is closed and the folder removed even when this expectation
  // fails. It also covers whatever is reported during closing.
  expect(report.mock.calls).toEqual([]);
});

/**
 * Waits for a render that is ready and belongs to the document's present revision; a finished
 * render of an earlier revision doesn't count. Throwing makes waitFor try again, and after 20
 * seconds the last error shows the start of the render that was there instead.
 */
const drawn = () =>
  vi.waitFor(() => {
    const { render, document } = runtime.snapshot;
    if (render.status !== 'ready' || render.revision !== document.revision)
      throw new Error(JSON.stringify(render).slice(0, 500));
    return render;
  }, 20_000);

const onDisk = (file: string) => readFile(join(home, 'talk', file), 'utf8');
/**
 * Reads the published snapshot, not the host's document. An object that is missing or has no frame
 * gives undefined, but the slide itself has to exist.
 */
const frameOf = (id: string, slideId = 'shapes') => {
  const slide = runtime.snapshot.document.presentation.slides.find((each) => each.id === slideId)!;
  return (slide.objects.find((object) => object.id === id) as { readonly frame?: object } | undefined)?.frame;
};

/**
 * Only builds the operation. The other three values of the frame come from the snapshot at the
 * time of the call, so an operation built before another edit of the same object would carry its
 * old place and size.
 */
function moved(objectId: string, x: number): OperationRecord {
  const frame = { ...(frameOf(objectId) as { x: number; y: number; width: number; height: number }), x };
  return { type: 'transformObjects', slideId: 'shapes', transforms: [{ objectId, frame }] };
}

/** What the window has: its copy follows, and sends what is typed into it. */
function windowCopy() {
  const doc = newSharedDocument();
  applyCheckedUpdate(doc, runtime.session.documentState.state, 'host');
  let sequence = 0;
  const sent: Promise<number>[] = [];
  doc.on('update', (update: Uint8Array, origin: unknown) => {
    // What came from the host isn't sent back to it. Only changes made in this copy become
    // updates.
    if (origin === 'host') return;
    const { document } = runtime.session.documentState;
    // Each update is numbered from 1 and names the document that the session has at that moment.
    // The promise settles with the same number once the update is answered. All share one
    // coalesceKey, which lets successive ones become a single undo step.
    sent.push(runtime.session.applyDocumentUpdate({ document, sequence: ++sequence, update, coalesceKey: 'run' }));
  });
  return { doc, sent };
}

/**
 * Inserts at the very start, so later words stand before earlier ones: 'b', then 'a', then 'x'
 * read 'xab'. With a copy from windowCopy the update is already in its list of sent ones when this
 * returns.
 */
function type(doc: SharedDocument, slideId: string, objectId: string, words: string): void {
  const registry = elementRegistry(doc, slideId);
  registry.words(registry.text.get(objectId)!).insert(0, words);
}

test('the first slide of a large presentation is drawn ahead just as it is drawn with the others', async () => {
  const { sessionId, fileKey } = runtime;
  const ahead = () => openingSnapshot(join(home, 'talk'), { sessionId, fileKey }, join(home, 'fonts'));
  expect(await ahead()).toBeUndefined(); // the others would be there as soon
  const { projection } = await drawn();
  // Spaces at the end leave the JSON as it was and only make the file longer. With that, the same
  // call that gave undefined above gives a snapshot.
  await appendFile(join(home, 'talk/presentation.velc'), ' '.repeat(250_000));
  const { document, render, ...rest } = (await ahead())!;
  // The revision of the scene is left out of the comparison; everything else about the slide has
  // to match. Since toMatchObject also compares the length of arrays, the early projection must
  // hold this slide alone.
  const { sceneRevision: _, ...first } = projection.slides[0]!;
  expect(render).toMatchObject({ early: { projection: { slides: [first], fonts: projection.fonts } } });
  const slides = document.presentation.slides.map(({ id, section }) => [id, section]);
  expect(slides).toEqual(runtime.snapshot.document.presentation.slides.map(({ id, section }) => [id, section]));
  expect(rest.master).toEqual(runtime.snapshot.master);
});

test('a moved object is published, drawn, undone, redone and saved, at the cost of its own slide', async () => {
  const first = await drawn();
  const before = frameOf('rectangle');
  const applied = await runtime.mutate({ operation: moved('rectangle', 321) });
  expect(applied).toMatchObject({ status: 'applied', historyChange: 'pushed' });
  expect(frameOf('rectangle')).toMatchObject({ x: 321 });
  const { document, render } = runtime.snapshot;
  // mutate settles once the document has changed, before anything is drawn, so the snapshot
  // already has the new frame while its render is pending.
  expect(render.status).toBe('pending');
  expect(document.history).toMatchObject({ canUndo: true, undoName: 'Change Position X' });
  expect(document.persistence.status).toBe('dirty');

  const second = await drawn();
  // Compares by identity: a slide that wasn't drawn again has to be the very same object as in the
  // first projection. An equal copy would count as drawn anew and fail the test.
  const drawnAnew = second.projection.slides.filter((slide, index) => slide !== first.projection.slides[index]);
  expect(drawnAnew.map(({ slideId }) => slideId)).toEqual(['shapes']);

  expect(await runtime.session.undo()).toMatchObject({ status: 'applied' });
  expect(frameOf('rectangle')).toEqual(before);
  expect(await runtime.session.redo()).toMatchObject({ status: 'applied' });
  expect(await runtime.save()).toEqual({ status: 'saved' });
  expect(await onDisk('presentation.velc')).toContain('321');
  expect(runtime.snapshot.document.persistence.status).toBe('saved');
});

test('what is typed is one step, which an edit in between doesn’t join', async () => {
  const words = () => runtime.session.host.core.document.slides[0]!.text.heading!;
  const first = words();
  const { doc, sent } = windowCopy();
  type(doc, 'shapes', 'heading', 'b');
  type(doc, 'shapes', 'heading', 'a');
  expect(await Promise.all(sent)).toEqual([1, 2]);
  await runtime.mutate({ operation: moved('rectangle', 321) });
  type(doc, 'shapes', 'heading', 'x');
  await Promise.all(sent);
  const typed = words();
  expect(typed.startsWith('xab')).toBe(true);
  // Three steps lie on the history: 'ab', the move, and 'x'. The first undo takes 'x' alone
  // although it has the same coalesceKey as 'ab', because the move came between. The second puts
  // the rectangle back and leaves the words, the third takes both letters at once, and a fourth
  // finds nothing.
  await runtime.session.undo();
  expect(words()).toBe(typed.slice(1));
  await runtime.session.undo();
  expect([words(), frameOf('rectangle')]).toEqual([typed.slice(1), expect.not.objectContaining({ x: 321 })]);
  await runtime.session.undo();
  expect(words()).toBe(first);
  expect(await runtime.session.undo()).toEqual({ status: 'empty' });
});

test('a damaged update is answered, and the window gets another copy', async () => {
  const update = new Uint8Array([1, 2, 3]);
  // An update that can't be applied is still answered with its own number, so the sender isn't
  // left waiting. The window's document becomes number 2 and is handed over whole.
  expect(await runtime.session.applyDocumentUpdate({ document: 1, sequence: 7, update })).toBe(7);
  expect(replaced).toHaveBeenCalledWith({ document: 2, state: expect.any(Uint8Array) });
  // This one still names document 1, which has been replaced by now. It is answered too, but
  // causes neither a second replacement nor a second report.
  expect(await runtime.session.applyDocumentUpdate({ document: 1, sequence: 8, update })).toBe(8);
  expect(replaced).toHaveBeenCalledOnce();
  expect(report).toHaveBeenCalledOnce();
  report.mockClear();
});

test('an edit that is cancelled leaves what could be redone', async () => {
  await runtime.mutate({ operation: moved('rectangle', 321) });
  await runtime.session.undo();
  const before = frameOf('ellipse');
  // Both moves belong to the edit 'drag', so cancelling it leads back to the frame before 11, not
  // to the one between them.
  for (const x of [11, 12]) await runtime.mutate({ operation: moved('ellipse', x), edit: 'drag', coalesceKey: 'drag' });
  expect(runtime.snapshot.history.canRedo).toBe(false);
  // Cancelling under a name that no edit has changes nothing and leaves the drag to be cancelled
  // by the next line. Only that brings back the redo which the drag had taken away.
  expect(await runtime.session.cancelEdit('other')).toEqual({ status: 'empty' });
  expect(await runtime.session.cancelEdit('drag')).toMatchObject({ status: 'applied' });
  expect(frameOf('ellipse')).toEqual(before);
  expect(runtime.snapshot.history).toMatchObject({ canUndo: false, canRedo: true, redoName: 'Change Position X' });
  await runtime.session.redo();
  expect(frameOf('rectangle')).toMatchObject({ x: 321 });
});

test('an edit that was planned on something else changes nothing', async () => {
  // Taken before the move to 321, so this revision is out of date for the slide 'shapes' but not
  // for the others.
  const { revision, theme } = runtime.snapshot.document;
  await runtime.mutate({ operation: moved('rectangle', 321) });
  const operation = moved('rectangle', 5);
  const stale = { status: 'stale' };
  expect(await runtime.mutate({ operation, expectTheme: `${theme}?` })).toEqual(stale);
  expect(await runtime.mutate({ operation, expectSlides: { shapes: 0 } })).toEqual(stale);
  expect(await runtime.mutate({ operation, unchangedSince: { revision, slides: ['shapes'] } })).toEqual(stale);
  expect(frameOf('rectangle')).toMatchObject({ x: 321 });
  // The old revision passes here because this slide hasn't changed since. Only the slides that are
  // named are compared, not the document as a whole, so the operation applies even though 'shapes'
  // was edited in between.
  const other = runtime.snapshot.document.presentation.slides[1]!.id;
  const since = { revision, slides: [other] };
  expect(await runtime.mutate({ operation, expectTheme: theme, unchangedSince: since })).toMatchObject({
    status: 'applied',
  });
});

test('outside changes are a step of their own, and slides follow', async () => {
  await runtime.mutate({ operation: moved('rectangle', 321) });
  await runtime.save();
  const words = await onDisk('slides.md');
  // Puts 'New ' right behind the first heading marker and the one or two line breaks after it. The
  // expression isn't global, so other slides keep their words.
  await writeFile(join(home, 'talk', 'slides.md'), words.replace(/(text: heading -->\n\n?)/, '$1New '));
  await runtime.session.host.refreshExternalFromDisk();
  const heading = () => runtime.session.host.core.document.slides[0]!.text.heading;
  expect(heading()).toMatch(/^New /);
  expect(runtime.snapshot.history.undoName).toBe('Outside Changes');
  // Takes back the outside change alone. The author's move lies beneath it as a step of its own
  // and is what the next undo would take.
  await runtime.session.undo();
  expect(heading()).not.toMatch(/^New /);
  expect(runtime.snapshot.history.undoName).toBe('Change Position X');
});

test('slides that were opened from files without a marker are drawn once the files are mended', async () => {
  await runtime.close();
  const words = await onDisk('slides.md');
  // Cuts the slide 'texts' out of the words, from its marker up to the next one, which the
  // lookahead leaves in place. The other file isn't touched and still has the slide.
  await writeFile(join(home, 'talk', 'slides.md'), words.replace(/<!-- slide: texts -->[^]*?(?=<!-- slide: )/, ''));
  // A time one minute ahead makes the file look newer than anything written up to now.
  const isBeingWritten = new Date(Date.now() + 60_000);
  await utimes(join(home, 'talk', 'slides.md'), isBeingWritten, isBeingWritten);
  runtime = await open({ patience: { half: 0 } });
  await vi.waitFor(() => expect(runtime.snapshot.render.status).toBe('refused'), 20_000);
  // The test writes nothing more to the files. This refresh alone has to lead from the refused
  // render to one with every slide of the presentation.
  await runtime.session.host.refreshExternalFromDisk();
  expect((await drawn()).projection.slides).toHaveLength(runtime.snapshot.document.presentation.slides.length);
});

test('a picture that changed while the theme was shown is drawn anew with the slides', async () => {
  // The address of the picture carries a value after 'v=' that has to differ once the file does.
  // If the picture is missing from the projection, reading the match throws.
  const address = async () => /window\.jpg\?v=\w+/.exec(JSON.stringify((await drawn()).projection.slides))![0];
  const before = await address();
  await runtime.showTheme();
  const file = join(home, 'talk/media/window.jpg');
  // Listens before the file is written, so the event can't be missed. Waiting for it below makes
  // sure that the change is known while the theme is still shown, which is the case under test.
  const told = new Promise<void>((tell) => {
    runtime.session.host.onFilesChanged(({ dependencies }) => dependencies.includes(file) && tell());
  });
  await writeFile(file, TINY_PICTURES.jpeg);
  await told;
  runtime.showSlides();
  // Asks repeatedly, because right after showSlides a render from before the change may still be
  // there, and its revision can fit the document.
  await vi.waitFor(async () => expect(await address()).not.toBe(before), 20_000);
});

test('an author gets back by undo what another program has set to something else', async () => {
  await runtime.mutate({ operation: moved('rectangle', 321) });
  const json = JSON.parse(await onDisk('presentation.velc'));
  json.slides.shapes.objects.find(({ id }: { id: string }) => id === 'rectangle').frame.x = 55;
  await writeFile(join(home, 'talk', 'presentation.velc'), JSON.stringify(json));
  await runtime.session.host.refreshExternalFromDisk();
  const place = () => runtime.session.host.core.document.slides[0]!.objects.rectangle;
  expect(place()).toMatchObject({ object: { frame: { x: 55 } } });
  // Undo takes back the outside step, from 55 to the 321 that the author had set, and not to the
  // place the rectangle had before either change.
  await runtime.session.undo();
  expect(place()).toMatchObject({ object: { frame: { x: 321 } } });
});

test('an author hears which version has the words that another program took away', async () => {
  const before = await onDisk('slides.md');
  const { doc, sent } = windowCopy();
  type(doc, 'shapes', 'heading', 'Precious ');
  await Promise.all(sent);
  // Saved first, so that the words have been in the file before the other program writes the old
  // text over them.
  await runtime.save();
  await writeFile(join(home, 'talk/slides.md'), before);
  await runtime.session.host.refreshExternalFromDisk();
  const told = vi.fn();
  // Subscribes only after the words are gone and expects the notice at once, so one that was given
  // before there was a listener must be kept for it.
  runtime.notices.subscribe(told);
  expect(told.mock.calls).toEqual([
    [{ message: expect.stringContaining('Version 1 has it'), version: expect.any(String) }],
  ]);
});

/** Twenty more slides, each with a box alone. */
async function writeManySlides(): Promise<void> {
  const more = Array.from({ length: 20 }, (_, index) => `more-${index}`);
  const [deck, words] = await Promise.all(['presentation.velc', 'slides.md'].map(onDisk));
  const { slides, ...rest } = JSON.parse(deck!);
  const objects = [{ id: 'box', type: 'shape', frame: { x: 0, y: 0, width: 90, height: 90 } }];
  const added = Object.fromEntries(more.map((id) => [id, { layout: 'blank', objects }]));
  await writeFile(
    join(home, 'talk', 'presentation.velc'),
    JSON.stringify({ ...rest, slides: { ...slides, ...added } }),
  );
  // Both files get the same twenty ids. The caller closes the runtime first, so that it doesn't
  // meet the two files half changed.
  await writeFile(join(home, 'talk', 'slides.md'), words + more.map((id) => `\n<!-- slide: ${id} -->\n`).join(''));
}

test('an edit is shown while the rest of a large presentation is still being drawn', async () => {
  await runtime.close();
  await writeManySlides();
  // Settles only by failing when its signal is aborted. As long as measuring hangs like this the
  // render can't become ready, so whatever the test sees has to come from the early part of a
  // pending one.
  const measure = vi.fn(
    (_style: string, _slides: unknown, signal?: AbortSignal) =>
      new Promise<never>((_, reject) => signal!.addEventListener('abort', () => reject(signal!.reason))),
  );
  runtime = await open({}, { measure, wordClashes: measure });
  await vi.waitFor(() => expect(measure).toHaveBeenCalled(), 20_000);

  await runtime.mutate({ operation: moved('rectangle', 321) });
  const { ordinal } = runtime.snapshot.document;
  await vi.waitFor(() => expect(runtime.snapshot.render).toMatchObject({ early: { ordinal } }), 20_000);

  const drawnFirst = vi.fn();
  runtime.subscribe(({ render }) => {
    if (render.status === 'pending') drawnFirst(render.early?.projection.slides.map(({ slideId }) => slideId));
  });
  // Selecting another slide while the rest still hangs has to bring that slide early, and alone.
  runtime.edited.select(onlySlide('texts'));
  await vi.waitFor(() => expect(drawnFirst).toHaveBeenCalledWith(['texts']), 20_000);
});

test('the slide that is seen is drawn first of many, then those around it, and then all', async () => {
  await runtime.close();
  await writeManySlides();
  runtime = await open();
  // A set keeps the order in which sizes first appear and drops repeats, so the expectation below
  // covers the sequence as well: one slide, then 16, then all of them.
  const counts = new Set<number | undefined>();
  runtime.subscribe(({ render }) => {
    const surface = render.status === 'pending' ? render.early : render.status === 'ready' ? render : undefined;
    if (surface) counts.add(surface.projection.slides.length);
  });
  const { projection } = await drawn();
  expect([...counts]).toEqual([1, 16, projection.slides.length]);
});

test('a slide is shown while one of its files is still being read', async () => {
  await runtime.close();
  const deck = JSON.parse(await onDisk('presentation.velc'));
  deck.slides.shapes.background = { image: { file: 'media/window.jpg' } };
  await writeFile(join(home, 'talk/presentation.velc'), JSON.stringify(deck));
  // Opened only to learn two things: the inode, by which the file is known whatever path it is
  // opened with, and the prototype that file handles share, since node:fs/promises exports their
  // class as a type only.
  const picture = await openFile(join(home, 'talk/media/window.jpg'));
  const { ino } = await picture.stat();
  await picture.close();
  const files: FileHandle = Object.getPrototypeOf(picture);
  const { read } = files;
  let arrive = () => {};
  const arrived = new Promise<void>((settle) => (arrive = settle));
  // Every file handle's read goes through here, but only that of the picture waits for arrive().
  // It has to be a function with its own this, which is the handle, and it calls the read that was
  // kept before the spy took its place.
  const slowly = vi.spyOn(files, 'read').mockImplementation(async function (this: FileHandle, ...given: unknown[]) {
    if ((await this.stat()).ino === ino) await arrived;
    return read.apply(this, given as never);
  } as never);
  // Restored even if an expectation fails, as later tests read files through the same prototype.
  onTestFinished(() => void slowly.mockRestore());

  runtime = await open();
  const unfinished = { early: { projection: { slides: [{ slideId: 'shapes', arriving: true }] } } };
  await vi.waitFor(() => expect(runtime.snapshot.render).toMatchObject(unfinished), 20_000);
  arrive();
  expect((await drawn()).projection.slides[0]).not.toHaveProperty('arriving');
});

test('an edited slide of many is shown once, with all others', async () => {
  await runtime.close();
  await writeManySlides();
  runtime = await open();
  runtime.edited.select(onlySlide('more-0'));
  await drawn();
  // Holds renders by identity, so one that is published twice counts once. Early ones are noted
  // too: had the edited slide been shown ahead of the others, there would be two entries. The
  // drawing after opening is over by now and isn't counted.
  const shown = new Set<RuntimeSnapshot['render']>();
  runtime.subscribe(({ render }) => {
    if (render.status === 'ready' || (render.status === 'pending' && render.early)) shown.add(render);
  });
  const transforms = [{ objectId: 'box', frame: { x: 9, y: 0, width: 90, height: 90 } }];
  await runtime.mutate({ operation: { type: 'transformObjects', slideId: 'more-0', transforms } });
  const whole = await drawn();
  expect([...shown]).toEqual([whole]);
});

test('edits are drawn while the folder is gone, and with its files when it is back', async () => {
  // Lists the file addresses in the parts of each slide, or null for a slide without any. Equal
  // lists mean that the slides still refer to the same files.
  const pictures = ({ projection }: Awaited<ReturnType<typeof drawn>>) =>
    projection.slides.map(({ parts }) => JSON.stringify(parts).match(/vq-file:[^"\\ )]+/g));
  const before = pictures(await drawn());
  await mkdir(join(home, 'elsewhere'));
  await rename(join(home, 'talk'), join(home, 'elsewhere/talk'));
  await new Promise((settle) => setTimeout(settle, 1500)); // by then it is known that the files are gone
  for (const x of [321, 322]) {
    await runtime.mutate({ operation: moved('rectangle', x) });
    const { projection } = await drawn();
    expect(JSON.stringify(projection.slides[0])).toContain(`${x}`);
  }
  expect(pictures(await drawn())).toEqual(before);

  await rename(join(home, 'elsewhere/talk'), join(home, 'talk'));
  // The edit gives the document a new revision, so drawn() has to wait for a drawing made after
  // the folder came back.
  await runtime.mutate({ operation: moved('rectangle', 323) });
  expect(pictures(await drawn())).toEqual(before);
});

test('edits are drawn also when the folder went before all slides were', async () => {
  await runtime.close();
  await writeManySlides();
  runtime = await open();
  const stop = runtime.subscribe(({ render }) => {
    if (render.status !== 'pending' || !render.early) return;
    stop();
    // Removed synchronously inside the callback, at the first early render, so the folder goes
    // while other slides are still to be drawn. The subscription ends first, so this happens once.
    rmSync(join(home, 'talk'), { recursive: true });
  });
  await vi.waitFor(() => expect(existsSync(join(home, 'talk'))).toBe(false), 20_000);
  await runtime.mutate({ operation: moved('rectangle', 321) });
  expect(JSON.stringify((await drawn()).projection.slides[0])).toContain('321');
});

test('a slide that changes the background of its layout keeps the picture on it as a copy', async () => {
  await runtime.close();
  const theme = join(home, 'talk/themes/basic');
  // The same bytes as media/window.jpg under another name. That is why the slide ends up with the
  // existing file instead of a second copy.
  await cp(join(home, 'talk/media/window.jpg'), join(theme, 'sea.jpg'));
  runtime = await open();
  const image = { file: 'sea.jpg', scope: 'theme', opacity: 0.5 };
  const value = { fill: { type: 'solid', color: 'accent' }, image } as never;
  await runtime.mutate({
    operation: { type: 'updateSlideProperties', slideId: 'shapes', changes: [{ property: 'background', value }] },
  });
  const { background } = runtime.snapshot.document.presentation.slides[0]!;
  expect(background).toMatchObject({ image: { file: 'media/window.jpg', opacity: 0.5 } }); // the same was there already
  expect(background!.image).not.toHaveProperty('scope');

  await writeFile(join(theme, 'lake.jpg'), TINY_PICTURES.jpeg);
  const lake = { property: 'background', value: { image: { file: 'lake.jpg', scope: 'theme' } } } as never;
  const operation: OperationRecord = { type: 'updateSlideProperties', slideId: 'shapes', changes: [lake] };
  const before = await readdir(join(home, 'talk/media'));
  // A stale operation must be turned away before its picture is copied: the media folder has the
  // same files as before. The same operation without the wrong theme then adds lake.jpg, whose
  // bytes differ from those of sea.jpg.
  expect(await runtime.mutate({ operation, expectTheme: 'another' })).toEqual({ status: 'stale' });
  expect(await readdir(join(home, 'talk/media'))).toEqual(before);
  expect(await runtime.mutate({ operation })).toMatchObject({ status: 'applied' });
  expect(await readdir(join(home, 'talk/media'))).toContain('lake.jpg');
});

test('an output is made of what stood when it was begun, up to the last letter', async () => {
  const before = frameOf('rectangle');
  const { doc, sent } = windowCopy();
  type(doc, 'shapes', 'heading', '512 ');
  await Promise.all(sent);
  // Begun but not awaited, so that the move is made while the output is under way. The output has
  // to keep the old frame, yet contain '512 ', which was answered before it began.
  const joined = runtime.joinForOutput(new AbortController().signal);
  await runtime.mutate({ operation: moved('rectangle', 321) });
  const { objects } = (await joined).pair.presentation!.slides[0]!;
  expect(objects.find(({ id }) => id === 'rectangle')).toMatchObject({ frame: before });
  expect(objects.find(({ id }) => id === 'heading')).toMatchObject({ text: expect.stringMatching(/^512 /) });
});

test('slides move to another theme and back, and follow its files', async () => {
  const themes = join(home, 'talk', 'themes');
  await cp(resolve(GALLERY, '../../packages/app/bundled/themes/editorial'), join(themes, 'editorial'), {
    recursive: true,
  });
  const theme = () => runtime.snapshot.master?.themeKey;
  const operation = { type: 'setTheme', theme: 'editorial' } as const;
  expect(await runtime.mutate({ operation })).toMatchObject({ status: 'applied' });
  expect([theme(), runtime.snapshot.document.history.undoName]).toEqual(['editorial', 'Change Theme']);
  await drawn();
  await runtime.session.undo();
  expect(theme()).toBe('basic');
  await expect(runtime.mutate({ operation: { type: 'setTheme', theme: 'nowhere' } })).rejects.toThrow('nowhere');

  const master = join(themes, 'basic', 'master.json');
  const { revision } = runtime.snapshot.master!;
  // One more space changes the bytes of the file but not what the JSON says. No refresh is asked
  // for here, so the new revision has to come from the runtime noticing the file by itself.
  await writeFile(master, (await readFile(master, 'utf8')).replace('"name"', ' "name"'));
  await vi.waitFor(() => expect(runtime.snapshot.master!.revision).not.toBe(revision), 10_000);
  await drawn();
});

test('undo keeps the slides on the theme that is there when the files of the other one are gone', async () => {
  const folder = join(home, 'talk');
  const state = () => {
    const { theme, slides } = runtime.session.host.core.document;
    const lost = runtime.snapshot.document.presentation.standIns.size;
    return { theme, words: slides[0]!.text['heading'], lost };
  };
  const bring = (key: string) =>
    cp(resolve(GALLERY, '../../packages/app/bundled/themes', key), join(folder, 'themes', key), { recursive: true });
  const checkOut = async (key: string, words: string) => {
    const { theme, words: before } = state();
    await bring(key);
    await rm(join(folder, 'themes', theme), { recursive: true });
    const [json, markdown] = [await onDisk('presentation.velc'), await onDisk('slides.md')];
    await writeFile(join(folder, 'presentation.velc'), json.replace(`"theme": "${theme}"`, `"theme": "${key}"`));
    await writeFile(join(folder, 'slides.md'), markdown.replace(before!, words));
    await runtime.session.host.refreshExternalFromDisk();
    await vi.waitFor(() => expect(state()).toEqual({ theme: key, words, lost: 0 }));
  };
  const heading = state().words!;
  await runtime.showTheme();
  runtime.showSlides();
  await checkOut('editorial', 'Other branch');
  // The step holds both a theme and words, but the files of 'basic' are gone. Undo therefore turns
  // only the words and stays on 'editorial'. The second round shows that redo and undo still lead
  // to the same two states.
  for (const _ of [1, 2]) {
    expect(await runtime.turnHistory('undo')).toMatchObject({ status: 'applied' });
    expect(state()).toEqual({ theme: 'editorial', words: heading, lost: 0 });
    expect(await runtime.turnHistory('redo')).toMatchObject({ status: 'applied' });
    expect(state()).toEqual({ theme: 'editorial', words: 'Other branch', lost: 0 });
  }

  // Where nothing else would be undone, its author hears why.
  await bring('stage');
  await changePresentationTheme(runtime.session, { themeKey: 'stage' });
  await runtime.save();
  await rm(join(folder, 'themes/editorial'), { recursive: true });
  // This step changed nothing but the theme, and the one it would return to is gone. So undo is
  // refused with the name of that theme, and the state stays as it was.
  await expect(runtime.turnHistory('undo')).rejects.toThrow(/Editorial.* is gone/);
  expect(state()).toEqual({ theme: 'stage', words: 'Other branch', lost: 0 });
  await checkOut('basic', 'Other branch');
  await expect(runtime.turnHistory('undo')).rejects.toThrow(/Stage.* is gone/);
  expect(state()).toEqual({ theme: 'basic', words: 'Other branch', lost: 0 });
  // The refused call changed nothing, yet this next one gets past the steps that were only about
  // themes, to the words of the first switch. The heading returns while the theme stays 'basic'.
  expect(await runtime.turnHistory('undo')).toMatchObject({ status: 'applied' });
  expect(state()).toEqual({ theme: 'basic', words: heading, lost: 0 });
});

test('slides show again when the folder of all themes comes back', async () => {
  await runtime.close();
  const themes = join(home, 'talk', 'themes');
  await rename(themes, join(home, 'themes'));
  runtime = await open();
  const lost = () => runtime.snapshot.document.presentation.standIns.size;
  expect(lost()).toBeGreaterThan(0);
  await rename(join(home, 'themes'), themes);
  await vi.waitFor(() => expect(lost()).toBe(0), 10_000);
});

test('on a drive that can’t be edited nothing changes, and words that were typed are taken back', async () => {
  await runtime.close();
  runtime = await open({ folderEditing: { mode: 'unsupported-volume', format: 'exFAT' } });
  const { doc, sent } = windowCopy();
  type(doc, 'shapes', 'heading', 'a');
  // The update is answered although it isn't kept. The window then gets a whole copy of the
  // document, which takes the typed letter back, whereas an operation through mutate is rejected
  // with the format of the drive. The ordinal stays 0 through both.
  expect(await Promise.all(sent)).toEqual([1]);
  expect(replaced).toHaveBeenCalledOnce();
  await expect(runtime.mutate({ operation: moved('rectangle', 321) })).rejects.toThrow('exFAT');
  expect(runtime.snapshot.document.ordinal).toBe(0);
});
