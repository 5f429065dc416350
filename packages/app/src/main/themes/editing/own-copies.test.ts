/*
 * Plays a cloud drive and a colleague against a running presentation, by writing theme files into
 * a temporary copy of the gallery behind its back. Edits go through the runtime and reach the disk
 * with a save; then a file is swapped, a refresh takes in what the folder holds, and the next save
 * writes the merged text. What is checked is the theme in memory, the exact file text and which
 * copies went to the trash.
 */
import { cp, mkdtemp, readdir, readFile, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, join, resolve } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openQuietly } from '../../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../../fixtures/gallery');
const MARK = ' (Ada’s conflicted copy 2027-01-03)';

let home: string;
let runtime: PresentationRuntime;
const trashed: string[] = [];
const report = vi.fn();

beforeEach(async () => {
  // On macOS the temporary directory lies behind a symbolic link, so the path is resolved before
  // anything is opened by it.
  home = await realpath(await mkdtemp(join(tmpdir(), 'theme-copies-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  trashed.length = 0;
  vi.clearAllMocks();
  runtime = await open();
});

function open(): Promise<PresentationRuntime> {
  // Really deletes the files as well as noting their names, so a copy that was taken in is gone
  // from the folder afterwards.
  const trash = async (paths: readonly string[]) => {
    trashed.push(...paths.map((path) => basename(path)).sort());
    for (const path of paths) await rm(path);
  };
  // Reports no change on disk, so the tests decide with refresh when one is noticed.
  const watcherFactory = () => ({ prepare: async () => {}, close: async () => {} });
  const copyingService = async () => 'dropbox' as const;
  return openQuietly(join(home, 'talk'), { report, document: { trash, watcherFactory, copyingService } });
}

afterEach(async () => {
  await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
  // Comes last, so that the runtime is closed and the folder removed even when this fails.
  expect(report.mock.calls).toEqual([]);
});

/**
 * Asked anew at each call, as a refresh may change the theme and the last test replaces the
 * runtime.
 */
const theme = () => runtime.session.host.theme.resolved;
const refresh = () => runtime.session.host.theme.refresh();
const path = (file: string) => join(runtime.session.host.theme.root!, file);
const read = (file: string) => readFile(path(file), 'utf8');
const setColor = (role: string, color: string) =>
  runtime.changeTheme({
    target: { kind: 'master' },
    settings: [{ type: 'setSchemeColor', scheme: 'light', role, color }],
  });
/**
 * Takes the layout's key as slide id, so the theme's pages have to be shown first.
 */
const name = (id: string, words: string) =>
  runtime.mutate({ operation: { type: 'setObjectName', slideId: 'title', objectId: id, name: words } });

/** What a cloud drive does where somebody else's file came first. */
async function displace(file: string, theirs: string, isLate = false): Promise<void> {
  const ours = await read(file);
  // The late case lets a refresh see the colleague's file while no copy of ours exists yet.
  if (isLate) {
    await writeFile(path(file), theirs);
    await refresh();
  }
  await writeFile(path(file.replace('.json', `${MARK}.json`)), ours);
  await writeFile(path(file), theirs);
}

test.each([false, true])(
  'colours that two people changed at once both stand (the copy comes late: %s)',
  async (isLate) => {
    const common = await read('master.json');
    await setColor('accent', '#880000');
    await setColor('muted', '#123456');
    await runtime.save();
    // Begins with the text from before both edits. Accent was changed on both sides and the
    // colleague's #008800 wins; muted changed only here, text only there, so both stay.
    const theirs = common
      .replace('"accent":"#1F4BFF"', '"accent":"#008800"')
      .replace(/"text":"#\w+"/, '"text":"#000088"');
    await displace('master.json', theirs, isLate);
    await refresh();
    expect(theme().master.light).toMatchObject({ accent: '#008800', muted: '#123456', text: '#000088' });
    // The copy is kept until a save has put the merged text on disk.
    expect(trashed).toEqual([]);
    expect(await runtime.save()).toEqual({ status: 'saved' });
    expect(await read('master.json')).toBe(theirs.replace(/"muted":"#\w+"/, '"muted":"#123456"'));
    expect(trashed).toEqual([`master${MARK}.json`]);
  },
);

test('a colleague who knew the first of two edits keeps his own and gets the second', async () => {
  await runtime.showTheme({ target: { kind: 'layout', key: 'title' } });
  await name('title', 'First');
  await runtime.save();
  const known = await read('title.json');
  await name('title', 'Second');
  await runtime.save();
  // Differs from the known text only in x, but from the first one in the name too. The nearer one
  // becomes the base, so First to Second counts as a change from here alone.
  const theirs = known.replace('"frame":{"x":112', '"frame":{"x":500');
  // A replacement that found nothing would leave the test without a colleague's change.
  expect(theirs).not.toBe(known);
  await displace('title.json', theirs);
  await refresh();
  await runtime.save();
  expect(await read('title.json')).toBe(theirs.replace('First', 'Second'));
  expect(trashed).toEqual([`title${MARK}.json`]);
});

test('an edit that isn’t saved yet stands beside what a colleague wrote, and his copies are left to him', async () => {
  const common = await read('master.json');
  await setColor('muted', '#123456');
  await writeFile(path('master.json'), common.replaceAll('#1F4BFF', '#008800'));
  // This text was never saved from here, so it isn't taken for a displaced file and stays in the
  // folder.
  await writeFile(path(`master${MARK}.json`), common.replaceAll('#1F4BFF', '#880088'));
  await refresh();
  await runtime.save();
  expect(theme().master.light).toMatchObject({ accent: '#008800', muted: '#123456' });
  expect(await read('master.json')).toContain('#123456');
  expect(trashed).toEqual([]);
  expect(await readdir(path('.'))).toContain(`master${MARK}.json`);
});

test('a copy stays while its file can’t be read, and is taken in once that can', async () => {
  const common = await read('master.json');
  await runtime.showTheme({ target: { kind: 'layout', key: 'title' } });
  const layout = await read('title.json');
  await name('title', 'Mine');
  await runtime.save();
  await displace('title.json', '{ broken');
  await writeFile(path('master.json'), common.replaceAll('#1F4BFF', '#008800'));
  await refresh();
  await runtime.save();
  expect(theme().master.light.accent).toBe('#008800');
  expect(trashed).toEqual([]);
  await setColor('muted', '#123456');
  await runtime.save();
  // Refreshes, undo and redo go by while the copy waits, and none of them may lose it.
  await refresh();
  expect(await runtime.turnHistory('undo')).toMatchObject({ status: 'applied' });
  await refresh();
  expect(await runtime.turnHistory('redo')).toMatchObject({ status: 'applied' });
  // Readable again and without the new name, so Mine can only come from the copy.
  await writeFile(path('title.json'), layout);
  await refresh();
  await runtime.save();
  expect(theme().layouts.get('title')!.scene.objects.title).toMatchObject({ object: { name: 'Mine' } });
  expect(trashed).toEqual([`title${MARK}.json`]);
});

test('what a drive puts aside while the application isn’t running is taken in by the next run', async () => {
  const common = await read('master.json');
  await setColor('muted', '#123456');
  await setColor('separator', '#654321');
  await runtime.save();
  // Kept before closing, as the last steps on disk happen while no runtime is open.
  const folder = runtime.session.host.theme.root!;
  await runtime.close();
  const ours = await readFile(join(folder, 'master.json'), 'utf8');
  await writeFile(join(folder, `master${MARK}.json`), ours);
  await writeFile(join(folder, 'master.json'), common.replaceAll('#1F4BFF', '#008800'));
  runtime = await open();
  // No refresh is called here: opening alone has to find the copy, and that may end after open
  // returns.
  await expect.poll(() => theme().master.light).toMatchObject({ accent: '#008800', muted: '#123456' });
  expect(await runtime.save()).toEqual({ status: 'saved' });
  expect(await read('master.json')).toBe(ours.replaceAll('#1F4BFF', '#008800'));
  expect(trashed).toEqual([`master${MARK}.json`]);
});
