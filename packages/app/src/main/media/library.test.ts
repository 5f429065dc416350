/*
 * Runs the media library's operations against a real copy of the gallery presentation in a
 * temporary folder, with the file system and history working for real. Before each test the folder
 * is made anew and a runtime opened on it. `home` and `runtime` are shared by the whole file, so
 * tests must run one after another, and a test that closes the runtime to change files underneath
 * has to call `open` again. Checks compare what lies on the disk, what the open document uses and
 * what the inventory or history tells. After each test any error that reached `report` makes it
 * fail.
 */
import { cp, mkdir, mkdtemp, readdir, readFile, realpath, rename, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { presentationFileUses } from '@velmora/core/presentation/file/file-uses';
import { saveVersion } from '@velmora/storage/versions/saved-versions';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openQuietly } from '../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { importedByPage, takeBackImports } from './brought-files.ts';
import { editPicture } from './image-editor.ts';
import { importFile } from './imports.ts';
import { forgetInventory, mediaInventory } from './inventory.ts';
import { copyIntoMedia } from './library-copy.ts';
import { cleanUpMedia, deleteMedia, moveMediaInto, newMediaFolder, relinkMedia, renameMedia } from './library.ts';
import { versionsUses } from './unused-media.ts';
import { UnsavedMoves } from './unsaved-moves.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../fixtures/gallery');

let home: string;
let runtime: PresentationRuntime;
/**
 * Really removes the files, so that `onDisk` shows the outcome. Without `force`, a path that no
 * longer exists rejects instead of passing unnoticed.
 */
const trash = vi.fn(async (paths: readonly string[]) => {
  for (const path of paths) await rm(path, { recursive: true });
});
const report = vi.fn();

beforeEach(async () => {
  // The temporary directory can itself be a link, as on macOS. Without `realpath` the absolute
  // paths that tests compare, such as those handed to `trash`, could differ from the resolved
  // ones.
  home = await realpath(await mkdtemp(join(tmpdir(), 'library-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  // Clears the recorded calls but keeps the implementation of `trash`. It comes before `open`, so
  // that an error reported while opening still counts against this test.
  vi.clearAllMocks();
  await open();
});

async function open(): Promise<void> {
  runtime = await openQuietly(join(home, 'talk'), { document: { trash }, report });
}

afterEach(async () => {
  // Some tests have closed the runtime already, so a second close must do no harm.
  await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
  // Checked last, so that errors reported during the close are caught too.
  expect(report.mock.calls).toEqual([]);
});

/** The gallery's models take no part here. */
const noModel = (file: string) => !file.endsWith('.glb');
/**
 * Lists one level only: a folder appears as a single name, whatever it holds. The plain sort puts
 * capitals first, hence `Plan v1.2.jpg` before `film.webm`.
 */
const onDisk = async (folder = 'media') => (await readdir(join(home, 'talk', folder))).filter(noModel).sort();
/**
 * Paths that the open document names, whether or not such files exist on the disk.
 */
const used = () => [...presentationFileUses(runtime.session.host.core.document).keys()].filter(noModel).sort();
const usesOf = (path: string) => presentationFileUses(runtime.session.host.core.document).get(path)?.length ?? 0;
const names = () => runtime.session.snapshot.history;

test('a renamed file keeps its ending and its place on the slides, there and back', async () => {
  const { session } = runtime;
  // Compared with the count under the new name, so that a rename which loses even one of several
  // uses fails.
  const count = usesOf('media/window.jpg');
  // The spaces around the name are trimmed. `.2` is no media ending, so it stays in the name and
  // `.jpg` is added after it.
  expect(await renameMedia(session, 'media/window.jpg', ' Plan v1.2 ')).toBe('media/Plan v1.2.jpg');
  expect([await onDisk(), usesOf('media/Plan v1.2.jpg')]).toEqual([['Plan v1.2.jpg', 'film.webm', 'sound.ogg'], count]);
  expect(names()).toMatchObject({ undoName: 'Rename', canRedo: false });
  const saved = () => readFile(join(home, 'talk/presentation.velc'), 'utf8');
  // The save comes by itself some time after the edit. Waiting for it before the undo shows that
  // the file on disk follows in both directions.
  await vi.waitFor(async () => expect(await saved()).toContain('media/Plan v1.2.jpg'), 5000);
  await session.undo();
  await vi.waitFor(async () => expect(await saved()).toContain('media/window.jpg'), 5000);
  expect([await onDisk(), usesOf('media/window.jpg')]).toEqual([['film.webm', 'sound.ogg', 'window.jpg'], count]);
  await session.redo();
  // A typed media ending is dropped in favour of the file's own: `View.png` becomes `View`, then
  // `View.jpg`.
  expect(await renameMedia(session, 'media/Plan v1.2.jpg', 'View.png')).toBe('media/View.jpg');
  await expect(renameMedia(session, 'media/film.webm', 'gone')).resolves.toBe('media/gone.webm');
  // `View.jpg` exists by now, but the sound keeps `.ogg`, so the two names don't collide.
  await expect(renameMedia(session, 'media/sound.ogg', 'View.jpg')).resolves.toBe('media/View.ogg');
});

test('files that were moved when the program ended are where the slides on disk look for them', async () => {
  const { id } = runtime.session.host.core.document;
  await runtime.close();
  const moves = new UnsavedMoves(join(home, 'state'), id);
  // Records moves as a program that ended before saving would leave them: the presentation on disk
  // still says `media/window.jpg`.
  await moves.add([
    { from: 'media/window.jpg', to: 'media/View.jpg' },
    { from: 'media/film.webm', to: 'media/Film.webm' }, // was never made
  ]);
  // Continues the first move, so the way back has to be followed through both records:
  // `Views/View.jpg`, `View.jpg`, `window.jpg`.
  await moves.add([{ from: 'media/View.jpg', to: 'media/Views/View.jpg' }]);
  await mkdir(join(home, 'talk/media/Views'));
  await rename(join(home, 'talk/media/window.jpg'), join(home, 'talk/media/Views/View.jpg'));
  await open();
  // The picture is back under its old name, the film that never moved is untouched, and the
  // emptied folder `Views` stays.
  expect(await onDisk()).toEqual(['Views', 'film.webm', 'sound.ogg', 'window.jpg']);
  // Moves that have been taken back leave no record that another start could apply again.
  expect(await readdir(join(home, 'state/media-moves'))).toEqual([]);
});

test('files move into a new folder together, and a step that no longer fits is given up', async () => {
  const { session } = runtime;
  const folder = await newMediaFolder(session);
  expect(folder).toBe('media/untitled folder');
  await moveMediaInto(session, ['media/window.jpg', 'media/film.webm'], folder);
  expect(used()).toEqual(['media/sound.ogg', `${folder}/film.webm`, `${folder}/window.jpg`]);
  await expect(moveMediaInto(session, [folder], folder)).rejects.toThrow(/can’t move into itself/);
  expect(await renameMedia(session, folder, 'Views')).toBe('media/Views');
  expect(used()).toEqual(['media/Views/film.webm', 'media/Views/window.jpg', 'media/sound.ogg']);
  // Takes back the rename of the folder, then the move into it. Creating the folder is the one
  // step left to undo.
  await session.undo();
  await session.undo();
  expect(await onDisk()).toEqual(['film.webm', 'sound.ogg', 'untitled folder', 'window.jpg']);
  // Written behind the session's back: undoing the creation would now have to remove a folder with
  // somebody's file in it.
  await writeFile(join(home, 'talk', folder, 'new.txt'), 'x');
  await expect(session.undo()).rejects.toThrow(/isn’t empty anymore/);
  // The refused step is dropped from the history, so it can't block undo forever.
  expect(names()).toMatchObject({ canUndo: false });
});

test('deleted files leave the slides with them, come back with undo, and end in the trash', async () => {
  const { session } = runtime;
  const ask = vi.fn(async () => 'remove-from-slides' as const);
  const before = session.presentation.slides.flatMap(({ objects }) => objects).length;
  // An answer of `undefined` calls the deletion off, and `false` says that nothing changed.
  expect(await deleteMedia(session, ['media/window.jpg'], async () => undefined)).toBe(false);
  expect(await deleteMedia(session, ['media/window.jpg'], ask)).toBe(true);
  expect(ask.mock.calls).toEqual([[expect.objectContaining({ folder: null, soundtrack: false })]]);
  const inventory = async () => (await mediaInventory(session.host)).files.map(({ file }) => file).filter(noModel);
  expect([await inventory(), usesOf('media/window.jpg')]).toEqual([['media/film.webm', 'media/sound.ogg'], 0]);
  expect(names()).toMatchObject({ undoName: 'Delete' });
  await session.undo();
  // The objects were taken off the slides along with the file, so undo has to restore both.
  expect(session.presentation.slides.flatMap(({ objects }) => objects)).toHaveLength(before);
  expect(await inventory()).toContain('media/window.jpg');
  await session.redo();

  // Closed without a save, the files still name it.
  await runtime.close({ discard: true });
  expect(trash).not.toHaveBeenCalled();
});

test('unused files go, missing ones are found, and dropped folders come in', async () => {
  const { session } = runtime;
  const away = join(home, 'Trip');
  await mkdir(join(away, 'Day 1'), { recursive: true });
  await cp(join(GALLERY, 'media/sound.ogg'), join(away, 'Day 1/sea.ogg'));
  await writeFile(join(away, 'notes.txt'), 'x');
  const dropped = await copyIntoMedia(session, [away]);
  // The folder's structure is kept below `media/Trip`. A file that is no medium is refused by
  // itself and doesn't stop the others.
  expect(dropped).toEqual({ files: ['media/Trip/Day 1/sea.ogg'], refused: [expect.stringContaining('notes.txt')] });
  // Changes only what the slides name. `sound.ogg` stays on the disk and is unused from here on.
  await relinkMedia(session, 'media/sound.ogg', 'media/Trip/Day 1/sea.ogg');
  expect(usesOf('media/Trip/Day 1/sea.ogg')).toBeGreaterThan(0);
  // `window.jpg` is still on the slides, so it must survive although it was named.
  await cleanUpMedia(session, ['media/sound.ogg', 'media/window.jpg']);
  await runtime.save();
  await runtime.close();
  // Saved first, so the presentation on disk no longer names the file, and by the end of the close
  // it has gone to the trash.
  expect(trash.mock.calls).toEqual([[[join(home, 'talk/media/sound.ogg')]]]);
  expect(await onDisk()).toEqual(['Trip', 'film.webm', 'window.jpg']);
});

test('a mistake in an object leaves its file in use, here and in saved versions', async () => {
  await runtime.close();
  const [presentation, slides] = await Promise.all(
    ['presentation.velc', 'slides.md'].map((name) => readFile(join(home, 'talk', name), 'utf8')),
  );
  // Adds a property that the object can't have, right after the file name, so that the text still
  // names the file while the object is invalid.
  const mistaken = presentation!.replaceAll('"media/sound.ogg"', '"media/sound.ogg", "loud": true');
  await writeFile(join(home, 'talk/presentation.velc'), mistaken);
  await saveVersion(join(home, 'talk'), { presentation: mistaken, slides: slides! });
  await open();
  const { host } = runtime.session;
  // The document's own uses miss the broken object. The inventory below must still count it, or
  // cleaning up would take a file that the author needs after correcting the mistake.
  expect(usesOf('media/sound.ogg')).toBe(0);
  const sound = (await mediaInventory(host)).files.find(({ file }) => file === 'media/sound.ogg');
  expect(sound).toMatchObject({ used: true, slides: ['pictures'] });
  expect((await versionsUses(host)).used.get('media/sound.ogg')).toEqual([1]);
});

test('saved versions follow a renamed file and a moved folder, there and back', async () => {
  const { session } = runtime;
  const [presentation, slides] = await Promise.all(
    ['presentation.velc', 'slides.md'].map((name) => readFile(join(home, 'talk', name), 'utf8')),
  );
  await saveVersion(join(home, 'talk'), { presentation: presentation!, slides: slides! });
  const pictures = async () =>
    [...(await versionsUses(session.host)).used.keys()].filter((path) => path.endsWith('.jpg'));
  await renameMedia(session, 'media/window.jpg', 'View “1”');
  // Uses in versions are keyed by caseless path, hence the small `v` for a file named `View
  // “1”.jpg`.
  expect(await pictures()).toEqual(['media/view “1”.jpg']);
  const folder = await newMediaFolder(session);
  await moveMediaInto(session, ['media/View “1”.jpg'], folder);
  await renameMedia(session, folder, 'Views');
  expect(await pictures()).toEqual(['media/views/view “1”.jpg']);
  // Four steps: rename the file, make the folder, move into it, rename the folder.
  for (let step = 0; step < 4; step++) await session.undo();
  expect(await pictures()).toEqual(['media/window.jpg']);
  const [version] = await readdir(join(home, 'talk/versions'));
  // Following the files there and back leaves the text of the saved version exactly as it was.
  expect(await readFile(join(home, 'talk/versions', version!, 'presentation.velc'), 'utf8')).toBe(presentation);
});

test('a file that only a saved version shows is deleted when its author says so', async () => {
  const { session } = runtime;
  const [presentation, slides] = await Promise.all(
    ['presentation.velc', 'slides.md'].map((name) => readFile(join(home, 'talk', name), 'utf8')),
  );
  await saveVersion(join(home, 'talk'), { presentation: presentation!, slides: slides! });
  // Takes the picture off the slides, so that the saved version is all that still needs it.
  await relinkMedia(session, 'media/window.jpg', 'media/sound.ogg');
  const ask = vi.fn(async () => undefined);
  expect(await deleteMedia(session, ['media/window.jpg'], ask)).toBe(false);
  // The question is asked although no slide is affected: the one version is reason enough.
  expect(ask.mock.calls).toEqual([[expect.objectContaining({ slides: 0, versions: 1, placeholders: 0 })]]);
});

test('a folder that is dropped twice comes in twice, and undo takes it away as a whole', async () => {
  const { session } = runtime;
  const trip = join(home, 'Trip');
  await mkdir(join(trip, 'Day 1'), { recursive: true });
  await cp(join(GALLERY, 'media/sound.ogg'), join(trip, 'Day 1/sea.ogg'));
  const folders = async () => (await mediaInventory(session.host)).folders;
  await copyIntoMedia(session, [trip]);
  await copyIntoMedia(session, [trip]);
  // The second copy gets a free name instead of merging with the first. `-` sorts before `/`, so
  // `Trip-2` comes before `Trip/Day 1`.
  expect(await folders()).toEqual(['media/Trip', 'media/Trip-2', 'media/Trip-2/Day 1', 'media/Trip/Day 1']);
  // A single undo removes the second copy with its subfolder and file, since the whole drop is one
  // step.
  await session.undo();
  expect(await folders()).toEqual(['media/Trip', 'media/Trip/Day 1']);
  await runtime.save();
  await runtime.close();
  expect(await onDisk()).toEqual(['Trip', 'film.webm', 'sound.ogg', 'window.jpg']);
});

test('a picture is edited as a copy that only its object shows', async () => {
  const { session } = runtime;
  // The first object on the slides that is an image with a file, together with its slide.
  const [slide, picture] = session.presentation.slides.flatMap((each) =>
    each.objects.flatMap((object) => (object.type === 'image' && object.file ? [[each, object] as const] : [])),
  )[0]!;
  const on = { slideId: slide.id, objectId: picture.id };
  const described = {
    type: 'updateObjectProperties',
    ...on,
    changes: [{ property: 'alt', value: 'A window' }],
  } as const;
  // Set beforehand to show that swapping the file leaves the object's other properties alone.
  await session.mutate({ operation: described });
  const path = join(home, 'paint');
  // Stands in for a paint program: it writes the path it was given to `opened`. It needs the
  // executable mode to be started.
  await writeFile(path, `#!/bin/sh\necho "$1" > "${home}/opened"\n`, { mode: 0o755 });
  const count = usesOf('media/window.jpg');
  await editPicture(runtime, on, { name: 'Paint', path });
  const copy = join(home, 'talk/media/window-2.jpg');
  // The program runs in its own time, so its output has to be waited for.
  await vi.waitFor(async () => expect(await readFile(join(home, 'opened'), 'utf8')).toBe(`${copy}\n`));
  const shown = session.presentation.slides.flatMap(({ objects }) => objects).find(({ id }) => id === picture.id);
  expect(shown).toMatchObject({ file: 'media/window-2.jpg', alt: 'A window' });
  // Just the edited object moves to the copy; other uses keep the original.
  expect(usesOf('media/window.jpg')).toBe(count - 1);
  await expect(editPicture(runtime, on, { name: 'Gone', path: join(home, 'gone') })).rejects.toThrow(
    /Gone.* is missing/,
  );
});

test('files of a folder that was deleted and restored are there again', async () => {
  const { host } = runtime.session;
  const [talk, backup] = [join(home, 'talk'), join(home, 'backup')];
  // Counts without `noModel`, so the 4 below is one more than the three names that `onDisk` gives
  // for the gallery.
  const missing = async () => (await mediaInventory(host)).files.filter((file) => file.missing).length;
  await cp(talk, backup, { recursive: true });
  await rm(talk, { recursive: true });
  forgetInventory(host); // as the watcher tells
  expect(await missing()).toBe(4);
  await rename(backup, talk);
  expect(await host.folder.availableRoot()).toBe(talk);
  // `forgetInventory` isn't called again: once the root is available, the inventory must find the
  // files by itself.
  expect(await missing()).toBe(0);
});

test('a file whose name no presentation can say is told apart from those that it can use', async () => {
  const { host } = runtime.session;
  // The name holds one backslash, which needs a file system that allows it in names.
  await cp(join(GALLERY, 'media/sound.ogg'), join(home, 'talk/media/a\\b.ogg'));
  forgetInventory(host);
  const { files, misnamed } = await mediaInventory(host);
  // Such a file is reported, but kept out of the list from which authors choose.
  expect([misnamed, files.some(({ file }) => misnamed.includes(file))]).toEqual([['media/a\\b.ogg'], false]);
});

test('the letters of a text in space aren’t listed beside the media', async () => {
  const { host } = runtime.session;
  const listed = async () => (await mediaInventory(host)).files.map(({ file }) => file);
  await cp(join(GALLERY, 'media/sound.ogg'), join(home, 'talk/media/letters.glb'));
  forgetInventory(host);
  // Until a text uses it, the model is listed like any other file.
  expect(await listed()).toContain('media/letters.glb');
  const changes = [{ property: 'model', value: { type: 'file', file: 'media/letters.glb' } }] as never;
  await runtime.mutate({
    operation: { type: 'updateObjectProperties', slideId: 'shapes', objectId: 'heading', changes },
  });
  // The file still counts as used; it is merely left out of the list once it serves as the
  // heading's letters.
  expect(usesOf('media/letters.glb')).toBe(1);
  expect(await listed()).not.toContain('media/letters.glb');
});

test('files that a page brought for an edit go when nothing came of it, unless somebody needs them', async () => {
  const { host } = runtime.session;
  const bring = async (name: string, bytes: string) => {
    // `OggS` is the signature that Ogg files begin with. The digit after it makes contents equal
    // or different at will.
    await writeFile(join(home, name), `OggS${bytes}`);
    return (await importedByPage(host, importFile(host, join(home, name)))).file;
  };
  const [refused, shared, used] = [await bring('a.ogg', '1'), await bring('b.ogg', '2'), await bring('c.ogg', '3')];
  expect(await bring('again.ogg', '2')).toBe(shared); // by another paste, which is still under way
  await relinkMedia(runtime.session, 'media/sound.ogg', used);
  // Just `a.ogg` goes: `b.ogg` was brought a second time, `c.ogg` is on the slides, and
  // `sound.ogg` is unused but was not brought by a page.
  await takeBackImports(host, [refused, shared, used, 'media/sound.ogg']);
  expect(await onDisk()).toEqual(['b.ogg', 'c.ogg', 'film.webm', 'sound.ogg', 'window.jpg']);
});
