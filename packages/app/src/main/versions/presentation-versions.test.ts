/*
 * Runs the versions of a presentation against real files: saving, showing, restoring, undoing and
 * deleting them. Each test opens its own copy of the gallery in a temporary folder and looks at
 * the outcome through the runtime's snapshot. Some tests also rewrite files of a saved version on
 * disk, to see how the runtime takes them. No test may leave a reported error behind.
 */
import { cp, mkdtemp, readFile, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { openQuietly } from '../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../fixtures/gallery');

let home: string;
let runtime: PresentationRuntime;
const report = vi.fn();

beforeEach(async () => {
  // The temporary folder can lie behind a symbolic link on some systems, so its real path is used
  // throughout.
  home = await realpath(await mkdtemp(join(tmpdir(), 'versions-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  vi.clearAllMocks();
  runtime = await openQuietly(join(home, 'talk'), { report });
  // Loads the list of versions, which `rows` takes for granted.
  await runtime.versions.read();
});
// The runtime is closed before its folder goes. The check of the reports comes last, so that a
// failure there doesn't leave the folder behind.
afterEach(async () => {
  await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
  expect(report.mock.calls).toEqual([]);
});

/**
 * These are functions because the snapshot is replaced by changes: each call reads the current
 * one.
 */
const document = () => runtime.snapshot.document;
const rows = () => document().versions!;
const slideIds = () => document().presentation.slides.map(({ id }) => id);
const deleteSlide = (slideId: string): Promise<unknown> =>
  runtime.mutate({ operation: { type: 'deleteSlides', slideIds: [slideId] } as unknown as OperationRecord });

test('an earlier version is shown, taken back as one step, and undone', async () => {
  expect(rows()).toEqual([]);
  const all = slideIds();
  await runtime.versions.save('First');
  expect(rows()).toEqual([expect.objectContaining({ number: 1, name: 'First' })]);
  // Makes the presentation differ from the version, so that there is something to restore.
  await deleteSlide(all[1]!);
  const { id } = rows()[0]!;

  await runtime.showVersion(id);
  expect(runtime.snapshot.shown).toEqual({ kind: 'version', key: `version ${id}`, number: 1 });
  expect([document().version, slideIds()]).toEqual([id, all]);
  await vi.waitFor(() => expect(runtime.snapshot.render).toMatchObject({ status: 'ready', ordinal: null }), 20_000);
  // While a version is shown, both edits and the history are refused.
  await expect(deleteSlide(all[0]!)).rejects.toThrow('Version 1 is read-only');
  await expect(runtime.turnHistory('undo')).rejects.toThrow('Version 1 is read-only');

  expect(await runtime.versions.restore(id)).toBe(true);
  expect(runtime.snapshot.shown.kind).toBe('presentation');
  expect(slideIds()).toEqual(all);
  // Restoring has kept the state before it as version 2. The newest version comes first.
  expect(rows().map(({ number }) => number)).toEqual([2, 1]);
  expect(document().history.undoName).toBe('Restore Version');

  expect(await runtime.turnHistory('undo')).toMatchObject({ status: 'applied' });
  // Undo leads back to the state just before the restoring, in which the second slide was already
  // deleted.
  expect(slideIds()).toEqual(all.filter((each) => each !== all[1]));
  expect(await runtime.turnHistory('redo')).toMatchObject({ status: 'applied' });
  expect(slideIds()).toEqual(all);

  // It says that already, so there is nothing to restore and nothing to keep.
  expect(await runtime.versions.restore(id)).toBe(false);
  expect(rows()).toHaveLength(2);
});

test('a version gives back what lay in front, where nothing else has changed', async () => {
  const painted = () => document().presentation.slides[0]!.objects.map(({ id }) => id);
  const before = painted();
  await runtime.versions.save();
  // Swaps the last two objects: a, b, c, d becomes a, b, d, c. Only the order differs from the
  // version, which must be enough for `restore` to find a change.
  const order = [...before.slice(0, -2), before.at(-1)!, before.at(-2)!];
  await runtime.mutate({ operation: { type: 'reorderObjects', slideId: slideIds()[0]!, order } });
  expect(painted()).toEqual(order);
  expect(await runtime.versions.restore(rows()[0]!.id)).toBe(true);
  expect(painted()).toEqual(before);
});

test('a version of a copied presentation gives its slides and not its identity', async () => {
  const all = slideIds();
  const own = document().presentation.id;
  await runtime.versions.save();
  const { id } = rows()[0]!;
  // Gives the saved files another presentation id of the same length, as if the version came from
  // a copy.
  for (const name of ['presentation.velc', 'slides.md']) {
    const file = join(home, 'talk/versions', id, name);
    await writeFile(file, (await readFile(file, 'utf8')).replaceAll(own, `0${own.slice(1)}`));
  }
  await deleteSlide(all[0]!);
  expect(await runtime.versions.restore(id)).toBe(true);
  // The slides come from the version, but the id stays that of the open presentation.
  expect([document().presentation.id, slideIds()]).toEqual([own, all]);
});

test('a version is shown and restored with the theme that it had', async () => {
  const editorial = resolve(GALLERY, '../../packages/app/bundled/themes/editorial');
  // The second theme is added before the version is saved, but chosen only afterwards. The version
  // therefore still has "basic".
  await cp(editorial, join(home, 'talk/themes/editorial'), { recursive: true });
  await runtime.versions.save();
  const { id } = rows()[0]!;
  await runtime.mutate({ operation: { type: 'setTheme', theme: 'editorial' } });
  const theme = () => runtime.snapshot.master?.themeKey;
  expect(theme()).toBe('editorial');
  await runtime.showVersion(id);
  expect(theme()).toBe('basic');
  await runtime.showVersion(null);
  expect(theme()).toBe('editorial');

  // Here the version is on show while it is restored, and undo must bring back the theme as well.
  await runtime.showVersion(id);
  expect(await runtime.versions.restore(id)).toBe(true);
  expect(theme()).toBe('basic');
  await vi.waitFor(() => expect(runtime.snapshot.render.status).toBe('ready'), 20_000);
  await runtime.turnHistory('undo');
  expect(theme()).toBe('editorial');
});

test('versions that can’t be read are told, and change nothing', async () => {
  await runtime.versions.save('Whole');
  await runtime.versions.save('Damaged');
  // The newest comes first, so the damaged one is row 0 although its number is 2.
  const [damaged, whole] = [rows()[0]!, rows()[1]!];
  await writeFile(join(home, 'talk/versions', damaged.id, 'presentation.velc'), '{');
  await runtime.showVersion(whole.id);
  await runtime.showVersion(damaged.id);
  // The whole version was on show just before. Failing to show the damaged one leads back to the
  // presentation, not to that version.
  expect(runtime.snapshot.shown.kind).toBe('presentation');
  expect(rows().map(({ unreadable }) => unreadable)).toEqual([true, undefined]);
  await expect(runtime.versions.restore(damaged.id)).rejects.toThrow('Version 2 can’t be read');

  await runtime.showVersion(whole.id);
  // One of the deleted versions is on show, so deleting it must also return to the presentation.
  // The callback decides how a folder is removed.
  await runtime.versions.delete([whole.id, damaged.id], (folder) => rm(folder, { recursive: true }));
  expect([runtime.snapshot.shown.kind, rows()]).toEqual(['presentation', []]);
});
