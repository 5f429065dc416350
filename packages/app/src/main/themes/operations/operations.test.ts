/*
 * Runs theme operations on a copy of the gallery presentation in a temporary folder, then compares
 * the files on disk, the live session and its undo history. The helpers work on the shared
 * variable `runtime`, so a test that opens another presentation has to assign it before it runs an
 * operation. Many tests take the folder's text before and after an operation and expect undo and
 * redo to give back those very texts. The hooks open and close that runtime, and at the end they
 * also expect that nothing was reported and that no hidden entry is left.
 */
import { cp, mkdir, mkdtemp, readdir, readFile, realpath, rm, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { writeZipArchive } from '@velmora/storage/archives/write-zip';
import { createPresentationFolder } from '@velmora/storage/new-presentations/create';
import { parseThemeMaster } from '@velmora/core/themes/master-file';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ScratchFolders } from '../../run-folders.ts';
import { openQuietly } from '../../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import { ThemeCatalogue } from '../catalogue.ts';
import { runThemeOperation } from '../request-handlers.ts';
import { presentationThemes } from './theme-files.ts';
import type { ThemeOperationRequest } from '../../../shared/contracts/themes.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../../fixtures/gallery');
const SHIPPED = resolve(import.meta.dirname, '../../../../bundled');

let home: string;
/**
 * The helpers below and the closing hook use whatever runtime stands here, so a test that opens a
 * second one has to close the other itself.
 */
let runtime: PresentationRuntime;
/** Where a theme is exported to and imported from. */
let packageFile: string | null;
const report = vi.fn();
const trash = vi.fn(async (paths: readonly string[]) => {
  for (const path of paths) await rm(path, { recursive: true });
});

/**
 * The state directory lies beside the presentation, so folder() doesn't see it. The long delay
 * keeps autosave out of the tests, which save when they need the files. Another state name makes
 * the same folder look as if opened on another computer.
 */
const open = ({ name = 'talk', state = 'state' } = {}) =>
  openQuietly(join(home, name), {
    document: { stateDirectory: join(home, state), autosaveDelay: 60_000, trash },
    report,
  });

beforeEach(async () => {
  // The temporary directory can be a symbolic link, as on macOS, and then paths in resolved form
  // wouldn't match those built from home.
  home = await realpath(await mkdtemp(join(tmpdir(), 'themes-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  packageFile = join(home, 'theme.vlqtheme');
  // Clears the recorded calls but keeps what trash does. It comes before open, so that calls made
  // while opening count for this test.
  vi.clearAllMocks();
  runtime = await open();
});
afterEach(async () => {
  await runtime.close({ discard: true });
  // Hidden entries are listed after closing, because a deleted theme may lie in one until then,
  // and before the folder is removed. The expectations come last, so a failing one leaves no
  // temporary folder behind.
  const left = (await readdir(join(home, 'talk'))).filter((name) => name.startsWith('.'));
  await rm(home, { recursive: true, force: true });
  expect(report.mock.calls).toEqual([]);
  expect(left).toEqual([]);
});

/**
 * Omit on a union keeps just the keys that its members share. The conditional type is applied to
 * each member by itself, so every operation keeps its own fields and loses only sessionId.
 */
type Operation<Request = ThemeOperationRequest> = Request extends unknown ? Omit<Request, 'sessionId'> : never;
/**
 * Reads runtime and packageFile at the time of the call, so a test redirects the next operation by
 * assigning them. The catalogue and the scratch folders are new for each call, so nothing carries
 * over in those objects.
 */
const run = (request: Operation) =>
  runThemeOperation(runtime.session, { sessionId: '', ...request } as ThemeOperationRequest, {
    catalogue: new ThemeCatalogue(SHIPPED),
    scratch: new ScratchFolders(join(home, 'scratch')),
    files: { destination: async () => packageFile, archive: async () => packageFile },
  });

/** Every file of the presentation that isn't hidden, with its text. */
async function folder(): Promise<Readonly<Record<string, string>>> {
  const root = join(home, 'talk');
  const entries = await readdir(root, { recursive: true, withFileTypes: true });
  const files = entries.filter((entry) => entry.isFile()).map((entry) => join(entry.parentPath, entry.name));
  // The check is on the start of the relative path, so everything below a hidden folder at the top
  // goes too, while a hidden file further down, such as media/.x, would be kept.
  const shown = files.map((file) => file.slice(root.length + 1)).filter((file) => !file.startsWith('.'));
  // Latin-1 gives one character for each byte, so images compare byte for byte and a text written
  // back in the same encoding is unchanged. The sorted paths matter where tests compare lists of
  // keys.
  return Object.fromEntries(
    await Promise.all(shown.sort().map(async (file) => [file, await readFile(join(root, file), 'latin1')] as const)),
  );
}
const saved = async () => {
  expect(['saved', 'unchanged']).toContain((await runtime.save()).status);
  return folder();
};
const slides = () => runtime.session.host.core.document.slides;
const master = () => runtime.session.host.theme.resolved.master;

/**
 * Puts a new presentation with example slides in the place of the gallery copy, under the same
 * name, so that open() and the closing hook find it. The old runtime has to close first, since its
 * folder is removed.
 */
async function openFresh(themeKey = 'stage'): Promise<PresentationRuntime> {
  await runtime.close({ discard: true });
  await rm(join(home, 'talk'), { recursive: true });
  const made = { theme: { themeKey }, createExampleSlides: true, systemFolderOf: () => undefined };
  await createPresentationFolder(home, 'talk', SHIPPED, made);
  runtime = await open();
  return runtime;
}

test('a theme turns with a language that is read from the other side, and what its author placed stays', async () => {
  const { session } = await openFresh();
  const slideId = slides()[0]!.id;
  const frame = { x: 0, y: 0, width: 900, height: 200 };
  await session.mutate({ operation: { type: 'insertObject', slideId, object: { type: 'shape', frame } } });
  await session.mutate({
    operation: { type: 'transformObjects', slideId, transforms: [{ objectId: 'title', frame }] },
  });
  const english = await saved();
  const placed = slides()[0]!.objects;
  // A function, since the theme is resolved anew for another language. The eyebrow is read from
  // the theme's layout, so it shows the turn: x is 96 in English and 1264 in Arabic.
  const eyebrow = () => session.host.theme.resolved.layouts.get('title')!.scene.objects['eyebrow'];
  const [onTheLeft, onTheRight] = [96, 1264].map((x) => ({ object: { frame: { x } } }));

  expect(await run({ operation: 'language', locale: 'ar' })).toEqual({ status: 'applied' });
  expect([session.host.core.document.locale, eyebrow()]).toMatchObject(['ar', onTheRight]);
  expect(slides()[0]!.objects).toEqual(placed);
  const arabic = await saved();
  await session.undo();
  expect(eyebrow()).toMatchObject(onTheLeft!);
  expect(await saved()).toEqual(english);
  await session.redo();
  expect(await saved()).toEqual(arabic);
  expect(await run({ operation: 'language', locale: 'en-US' })).toEqual({ status: 'applied' });
  expect(await saved()).toEqual(english);

  // Renaming makes the shipped theme one of the presentation's own, and such a theme isn't turned:
  // the request is answered as stale, and neither the locale nor the eyebrow changes.
  await run({ operation: 'rename', themeKey: 'stage', name: 'Ours' });
  expect(await run({ operation: 'language', locale: 'ar' })).toEqual({ status: 'stale' });
  expect([session.host.core.document.locale, eyebrow()]).toMatchObject(['en-US', onTheLeft]);
});

test('texts that an author placed himself are read in the new language where they are written in it', async () => {
  const { session } = await openFresh('lesson');
  await run({ operation: 'change', theme: { catalogKey: 'basic' }, rescale: 'fit' }); // brings layouts of its own
  const slideId = slides()[0]!.id;
  const frame = { x: 0, y: 0, width: 900, height: 200 };
  // The first text begins with a Latin word but is mostly Arabic, so its first letter can't be
  // what decides. The locked one is Arabic throughout and has to be left alone even so.
  const words = { arabic: 'Python لغة سهلة!', english: 'Hello!', locked: 'مرحبا!' };
  for (const [id, text] of Object.entries(words)) {
    await session.mutate({ operation: { type: 'insertObject', slideId, object: { id, type: 'text', frame, text } } });
  }
  await session.mutate({ operation: { type: 'setObjectFlags', slideId, objectIds: ['locked'], locked: true } });
  expect(await run({ operation: 'language', locale: 'ar' })).toEqual({ status: 'applied' });
  // Null stands for a text that can't be found, so it can't pass for undefined, which means that
  // the text has no direction of its own.
  const directions = Object.keys(words).map((id) => {
    const entry = slides()[0]!.objects[id];
    return entry?.type === 'own' && entry.object.type === 'text' ? entry.object.textDirection : null;
  });
  expect(directions).toEqual(['rtl', undefined, undefined]);
});

test('a theme that was changed alone stays while others are there, and can be changed back once they are gone', async () => {
  const { session } = runtime;
  const before = master().themeKey;
  await run({ operation: 'change', theme: { catalogKey: 'editorial' }, rescale: 'fit' });
  expect(session.snapshot.history).toMatchObject({ canUndo: true, undoesTheme: true });
  const others = vi.spyOn(session.host.access, 'themeHeld').mockReturnValue(true);
  await expect(session.undo()).rejects.toThrow(text.folderEditing.themeHeld);
  expect(master().themeKey).toBe('editorial');

  // A slide step on top can be undone while the theme is held. After that the theme step is next
  // again, which shows that the refused undo didn't drop it.
  await session.mutate({ operation: { type: 'deleteSlides', slideIds: [slides()[0]!.id] } });
  expect(await session.undo()).toMatchObject({ status: 'applied' });
  others.mockReturnValue(false);
  expect(await session.undo()).toMatchObject({ status: 'applied' });
  expect(master().themeKey).toBe(before);
});

test('a theme of the application comes with the layouts that it lacks, and goes without a trace', async () => {
  const before = await saved();
  const current = master().themeKey;
  const words = slides().map(({ text }) => text);
  const answer = await run({ operation: 'change', theme: { catalogKey: 'editorial' }, rescale: 'fit' });
  expect(answer).toEqual({ status: 'applied', themeKey: 'editorial' });
  expect(master()).toMatchObject({ themeKey: 'editorial', name: 'Editorial' });
  expect(slides().map(({ text }) => text)).toEqual(words);
  const { layouts } = runtime.session.host.theme.resolved;
  // A slide whose layout the new theme lacks would be listed here, so an empty list means that
  // each layout in use came along or was there already.
  expect(slides().filter(({ layout }) => !layouts.has(layout))).toEqual([]);
  const switched = await saved();
  expect(runtime.snapshot.history).toMatchObject({ undoName: 'Change Theme' });

  expect(await runtime.session.undo()).toMatchObject({ status: 'applied' });
  expect(master().themeKey).toBe(current);
  expect(await saved()).toEqual(before);
  expect(await runtime.session.redo()).toMatchObject({ status: 'applied' });
  expect(await saved()).toEqual(switched);
});

test('a layout that came along and was edited since stays when the theme is changed back', async () => {
  const { themeKey: before } = master();
  for (const [index, layout] of ['title', 'body'].entries()) {
    await runtime.session.mutate({ operation: { type: 'setSlideLayout', slideIds: [slides()[index]!.id], layout } });
  }
  await run({ operation: 'create', name: 'Ours' });
  await run({ operation: 'change', theme: { themeKey: 'ours' } });
  const made = await saved();
  const order = master().layoutOrder!;
  expect(order.slice(0, 2)).toEqual(['title', 'body']); // as in the old theme
  const path = `themes/ours/${order[0]}.json`;
  // An edit from outside the application: a first name of “Title” would become “My Title”. Reading
  // and writing both use Latin-1, so the other bytes stay as they are.
  const edited = made[path]!.replace('"name": "', '"name": "My ');
  await writeFile(join(home, 'talk', path), edited, 'latin1');

  expect(await runtime.session.undo()).toMatchObject({ status: 'applied' });
  expect(master().themeKey).toBe(before);
  // Of the layouts that came along, only the edited one may stay beside the master; the untouched
  // body layout goes with the undo.
  const ours = Object.keys(await folder()).filter((file) => file.startsWith('themes/ours/') && file.endsWith('.json'));
  expect(ours).toEqual([path, 'themes/ours/master.json'].sort());
  expect(await runtime.session.redo()).toMatchObject({ status: 'applied' });
  expect(await saved()).toEqual({ ...made, [path]: edited });
});

test('a layout of one’s own comes along where the new theme has another one of that key, and finds back', async () => {
  const { themeKey: before } = master();
  const { id } = slides()[0]!;
  await run({ operation: 'create', name: 'Ours' });
  const layout = (name: string, text: string) => {
    const objects = [{ id: text, type: 'text', placeholder: true, frame: { x: 0, y: 0, width: 900, height: 200 } }];
    return JSON.stringify({ velmora: '1.0', type: 'layout', name, objects });
  };
  await writeFile(join(home, 'talk/themes', before, 'new-layout.json'), layout('Prices', 'text-aaaaaa'));
  await writeFile(join(home, 'talk/themes/ours/new-layout.json'), layout('Team', 'text-bbbbbb'));
  await runtime.session.host.theme.refresh();
  const operation = { type: 'setSlideLayout', slideIds: [id], layout: 'new-layout' } as const;
  await runtime.session.mutate({ operation });
  const shown = () => runtime.session.host.theme.resolved.layouts.get(slides()[0]!.layout)?.name;

  await run({ operation: 'change', theme: { themeKey: 'ours' } });
  // The key new-layout belongs to Team in the new theme, so Prices is brought in as new-layout-2
  // and the slide follows it. On the way back it has to find the Prices that is still there under
  // its old key.
  expect([shown(), slides()[0]!.layout]).toEqual(['Prices', 'new-layout-2']);
  await run({ operation: 'change', theme: { themeKey: before } });
  expect([shown(), slides()[0]!.layout]).toEqual(['Prices', 'new-layout']);
});

test('slides and theme get another size in one step, and the very same files back', async () => {
  const before = await saved();
  const { themeKey, size: from } = master();
  const to = { width: 1440, height: 1080 };
  // The request names the size it starts from. After the first run that is no longer the current
  // one, which is why the very same request is refused the second time.
  const change = { operation: 'slideSize', themeKey, from, to, policy: 'fit' } as const;
  await run(change);
  expect(master().size).toEqual(to);
  const resized = await folder();
  expect(resized['presentation.velc']).not.toBe(before['presentation.velc']);
  expect(parseThemeMaster(resized[`themes/${themeKey}/master.json`]!, { themeKey }).master.size).toEqual(to);
  await expect(run(change)).rejects.toThrow(/The presentation changed while the size/);

  await runtime.session.undo();
  expect(master().size).toEqual(from);
  expect(await folder()).toEqual(before);
  await runtime.session.redo();
  expect(await folder()).toEqual(resized);

  const file = join(home, 'talk/themes', themeKey, 'master.json');
  // One added line break is enough: the master is no longer what the step left, so undo refuses to
  // write over it, the size stays, and the step is given up.
  await writeFile(file, `${await readFile(file, 'utf8')}\n`);
  await expect(runtime.session.undo()).rejects.toThrow(/can no longer be undone/);
  expect(master().size).toEqual(to);
  expect(runtime.snapshot.history.canUndo).toBe(false);
});

test('a theme of another slide size waits until somebody says how the slides are to fit', async () => {
  const { themeKey, size: from } = master();
  await run({ operation: 'slideSize', themeKey, from, to: { width: 1440, height: 1080 }, policy: 'fit' });
  const before = await folder();
  // The shipped theme has the size that the gallery began with, while the slides are now 1440 by
  // 1080. Without a rescale policy the request is answered as stale and must not change a file.
  const theme = { catalogKey: 'stage' };
  expect(await run({ operation: 'change', theme })).toEqual({ status: 'stale' });
  expect(await saved()).toEqual(before);
  await run({ operation: 'change', theme, rescale: 'fill' });
  expect(master()).toMatchObject({ themeKey: 'stage', size: from });
  await runtime.session.undo();
  expect(await saved()).toEqual(before);
});

test.each(['basic', 'stage'])(
  'a presentation whose theme is gone, and a layout of its own with it, gets “%s”',
  async (catalogKey) => {
    await runtime.close();
    await rm(join(home, 'talk/themes'), { recursive: true });
    const velc = join(home, 'talk/presentation.velc');
    // The pattern has no global flag, so just the first layout reference in the file is pointed at
    // a key that no theme here has.
    await writeFile(velc, (await readFile(velc, 'utf8')).replace(/"layout": "[^"]+"/, '"layout": "ours"'));
    runtime = await open();
    const before = await saved();
    expect(runtime.session.host.theme.resolved.refusal).toBeDefined();
    const words = slides().map(({ text }) => text);
    await run({ operation: 'change', theme: { catalogKey } });
    expect(master().themeKey).toBe(catalogKey);
    expect(slides().map(({ text }) => text)).toEqual(words);
    const { layouts } = runtime.session.host.theme.resolved;
    expect(slides().filter(({ layout }) => !layouts.has(layout))).toEqual([]);
    await runtime.session.undo();
    expect(await saved()).toEqual(before);
  },
);

test('a theme that somebody breaks while it is shown says what is wrong, and is drawn again once it is mended', async () => {
  // Changes on disk are noticed some time later, so the state is polled for up to ten seconds.
  // Waiting for ready at the start makes sure that the refusal comes from the broken file.
  const isDrawn = () => vi.waitFor(() => expect(runtime.snapshot.render.status).toBe('ready'), 10_000);
  await isDrawn();
  const file = join(home, 'talk/themes', master().themeKey, 'master.json');
  const text = await readFile(file, 'utf8');
  await writeFile(file, '{ broken');
  const message = expect.stringContaining('isn’t valid JSON at line 1') as string;
  const issues = [expect.objectContaining({ message })];
  await vi.waitFor(() => expect(runtime.snapshot.render).toMatchObject({ status: 'refused', issues }), 10_000);
  await writeFile(file, text);
  await isDrawn();
});

test('a theme isn’t deleted while the files on disk still use it', async () => {
  const { themeKey } = master();
  const velc = join(home, 'talk/presentation.velc');
  const written = await saved();
  await run({ operation: 'change', theme: { catalogKey: 'stage' } });
  // Unreadable content can't tell whether the old theme is still in use, so the deletion has to
  // fail and leave the theme's files alone.
  await writeFile(velc, '{ somebody else is writing');
  await expect(run({ operation: 'delete', themeKey })).rejects.toThrow();
  expect(await folder()).toHaveProperty([`themes/${themeKey}/master.json`]);
  await writeFile(velc, written['presentation.velc']!, 'latin1');
  // Tried again until it goes through, as the restored file may not be noticed at once. Afterwards
  // the presentation on disk names the new theme, although the text just put back named the old
  // one.
  await vi.waitFor(() => run({ operation: 'delete', themeKey }), { timeout: 10_000, interval: 500 });
  expect(await readFile(velc, 'utf8')).toContain('"stage"');
  expect(await folder()).not.toHaveProperty([`themes/${themeKey}/master.json`]);
});

test('a new theme is named, used, left and deleted, and each of it undone', async () => {
  const before = await saved();
  const used = master();
  const { themeKey: current } = used;
  const { themeKey } = await run({ operation: 'create', name: 'Été 2' });
  expect(themeKey).toBe('ete-2');
  expect(master()).toBe(used); // what is drawn with it isn't drawn anew
  await run({ operation: 'rename', themeKey: themeKey!, name: 'Summer' });
  const made = parseThemeMaster((await folder())['themes/ete-2/master.json']!, { themeKey: themeKey! }).master;
  expect(made).toMatchObject({ name: 'Summer', light: master().light });
  expect(made.id).not.toBe(master().id);

  await run({ operation: 'change', theme: { themeKey: themeKey! } });
  expect(master().name).toBe('Summer');
  await expect(run({ operation: 'delete', themeKey: themeKey! })).rejects.toThrow(/The presentation uses it/);
  await run({ operation: 'delete', themeKey: current });
  expect(Object.keys(await folder()).filter((file) => file.startsWith(`themes/${current}/`))).toEqual([]);
  // Four operations succeeded and come off last first. The refused deletion left no step, or the
  // second name wouldn't match.
  for (const name of ['Delete Theme', 'Change Theme', 'Rename Theme', 'New Theme']) {
    expect(runtime.snapshot.history.undoName).toBe(name);
    await runtime.session.undo();
  }
  expect(await saved()).toEqual(before);
});

test('a layout is copied and moved between themes with what it shows', async () => {
  const image = join(home, 'talk/themes', master().themeKey, 'image.json');
  const frame = { x: 0, y: 0, width: 9, height: 9 };
  const picture = { id: 'logo', type: 'image', file: 'media/LOGO.jpg', frame }; // spelled otherwise than on disk
  const layout = JSON.parse(await readFile(image, 'utf8')) as { objects: object[] };
  await writeFile(image, JSON.stringify({ ...layout, objects: [picture, ...layout.objects] }));
  await mkdir(join(image, '../media'), { recursive: true });
  await cp(join(home, 'talk/media/window.jpg'), join(image, '../media/logo.jpg'));
  const { themeKey } = await run({ operation: 'create', name: 'Other' });
  const before = await saved();
  const current = master().themeKey;
  const used = slides()[0]!.layout;
  const layoutId = `${current}/${used}`;
  await expect(run({ operation: 'move', layoutId, targetThemeKey: themeKey! })).rejects.toThrow(/used by/);
  await run({ operation: 'duplicate', layoutId: `${current}/image`, targetThemeKey: themeKey! });
  // The picture comes along under the spelling that the layout uses, so the copied layout finds it
  // even where case matters.
  expect(await folder()).toHaveProperty(['themes/other/media/LOGO.jpg']);
  await runtime.session.undo();
  for (const _ of [1, 2]) await run({ operation: 'duplicate', layoutId, targetThemeKey: themeKey! });
  const copies = Object.keys(await folder()).filter((file) => file.startsWith('themes/other/') && !before[file]);
  expect(copies).toHaveLength(2);
  // The current theme already has the layout that was copied, so the copy with another key is the
  // one to move. From themes/other/x-2.json the key x-2 would be cut out.
  const [copy] = copies.filter((file) => !file.endsWith(`/${used}.json`));
  const copyKey = copy!.slice('themes/other/'.length, -'.json'.length);
  await run({ operation: 'move', layoutId: `other/${copyKey}`, targetThemeKey: current });
  expect(await folder()).toHaveProperty([`themes/${current}/${copyKey}.json`]);
  expect(runtime.session.host.theme.resolved.layouts.has(copyKey)).toBe(true);
  for (const _ of [1, 2, 3]) await runtime.session.undo();
  expect(await saved()).toEqual(before);
});

test('a layout that is moved keeps what it changes of its old master, and a copy leaves it', async () => {
  const { themeKey } = await run({ operation: 'create', name: 'Lit' });
  const other = join(home, 'talk/themes', themeKey!);
  // The overrides change the lamp of the theme's master, which tells a move from a copy: the move
  // carries them along, the copy drops them.
  const layout = { velmora: '1.0', type: 'layout', overrides: { lamp: { opacity: 0.5 } } };
  await writeFile(join(other, 'dim.json'), JSON.stringify(layout));
  const current = master().themeKey;
  const inTheme = (key: string) => readFile(join(home, 'talk/themes', current, `${key}.json`), 'utf8');
  await run({ operation: 'duplicate', layoutId: `${themeKey}/dim`, targetThemeKey: current });
  expect(await inTheme('dim')).not.toContain('lamp');
  // Frees the key dim again, so that the move is checked on a file of its own.
  await runtime.session.undo();
  await run({ operation: 'move', layoutId: `${themeKey}/dim`, targetThemeKey: current });
  expect(await inTheme('dim')).toContain('lamp');
});

test('a deleted theme lies in the trash when the presentation closes', async () => {
  const { themeKey } = await run({ operation: 'create', name: 'Gone' });
  await run({ operation: 'delete', themeKey: themeKey! });
  // The trash is called at closing and not at the deletion, since until then undo can bring the
  // folder back.
  await runtime.close();
  expect(trash).toHaveBeenCalledWith([expect.stringMatching(/\/gone$/)]);
});

test('a deleted theme stays while another computer opens the folder, and lies in the trash after a crash', async () => {
  const { themeKey } = await run({ operation: 'create', name: 'Gone' });
  await run({ operation: 'delete', themeKey: themeKey! });
  // Five days back, so that age alone can't be a reason to throw the hidden entries away.
  const longAgo = new Date(Date.now() - 5 * 86_400_000);
  for (const name of await readdir(join(home, 'talk'))) {
    if (name.startsWith('.')) await utimes(join(home, 'talk', name), longAgo, longAgo);
  }
  // Opening and closing with another state directory must not trash what the first session may
  // still restore, as the undo below does.
  await (await open({ state: 'elsewhere' })).close();
  expect(trash).not.toHaveBeenCalled();
  await runtime.session.undo();
  expect(await folder()).toHaveProperty(['themes/gone/master.json']);
  await runtime.session.redo();

  // What a killed program leaves.
  await cp(join(home, 'talk'), join(home, 'crashed'), { recursive: true });
  // The copy is opened with the usual state directory, and no session ever closed it, so the theme
  // left in it goes to the trash on opening.
  const again = await open({ name: 'crashed' });
  expect(trash.mock.calls).toEqual([[[expect.stringMatching(/\/crashed\/.*\/gone$/)]]]);
  await again.close();
});

test('a theme travels as one file, and its import is undone without a trace', async () => {
  const before = await saved();
  const { themeKey, name, size } = master();
  await run({ operation: 'export', themeKey });
  // Refused because the theme is still in the presentation; once it is deleted, the same file goes
  // in under its old key.
  await expect(run({ operation: 'install' })).rejects.toThrow(`This presentation already has the theme “${name}”.`);

  await run({ operation: 'change', theme: { catalogKey: 'stage' } });
  await run({ operation: 'delete', themeKey });
  const without = await saved();
  expect(await run({ operation: 'install' })).toEqual({
    status: 'applied',
    themeKey,
    notice: `Imported the theme “${name}”.`,
  });
  expect(
    Object.keys(await folder())
      .filter((file) => !(file in without))
      .sort(),
  ).toEqual(Object.keys(before).filter((file) => file.startsWith(`themes/${themeKey}/`)));
  await run({ operation: 'change', theme: { themeKey }, rescale: 'fit' });
  expect(master()).toMatchObject({ name, size });
  await runtime.session.undo();
  expect(runtime.snapshot.history.undoName).toBe('Import Theme');
  await runtime.session.undo();
  expect(await saved()).toEqual(without);
  await runtime.session.redo();
  expect(await folder()).toHaveProperty([`themes/${themeKey}/master.json`]);
  for (const _ of [1, 2, 3, 4]) await runtime.session.undo();
  expect(await saved()).toEqual(before);
});

test('what somebody makes of a shipped theme goes to presentations that have the shipped one', async () => {
  const make = (name: string) => createPresentationFolder(home, name, SHIPPED, { systemFolderOf: () => undefined });
  // Reads the id from the files and not from a session, so it works for both presentations, and
  // gives undefined when no theme has the key.
  const idIn = async (name: string, themeKey = 'basic') => {
    const { themes } = await presentationThemes(join(home, name));
    return themes.find((theme) => theme.themeKey === themeKey)?.id;
  };
  await runtime.close({ discard: true });
  await make('own');
  await make('other');
  const shipped = await idIn('own');
  const own = await open({ name: 'own' });
  const other = await open({ name: 'other' });

  runtime = own;
  await run({ operation: 'export', themeKey: 'basic' });
  expect(await idIn('own')).toBe(shipped);
  runtime = other;
  await expect(run({ operation: 'install' })).rejects.toThrow('already has the theme “Basic”');

  runtime = own;
  const settings = [{ type: 'setSchemeColor', scheme: 'light', role: 'accent', color: '#CC0066' }] as const;
  // The changed colour makes it another theme: the import is accepted now, although name and key
  // are taken, and arrives as Basic 2 with the key basic-2.
  await own.changeTheme({ target: { kind: 'master' }, settings });
  await run({ operation: 'export', themeKey: 'basic' });
  runtime = other;
  const notice = 'Imported the theme “Basic 2”.';
  expect(await run({ operation: 'install' })).toEqual({ status: 'applied', themeKey: 'basic-2', notice });
  // The id came along unchanged while key and name did not, so a second import of the same file is
  // still recognised.
  expect(await idIn('other', 'basic-2')).toBe(await idIn('own'));
  await expect(run({ operation: 'install' })).rejects.toThrow('already has the theme “Basic 2”');

  // Renaming gives the theme an id of its own as well, and undo has to bring the shipped id back
  // with the name.
  await run({ operation: 'rename', themeKey: 'basic', name: 'Harbour' });
  expect(await idIn('other')).not.toBe(shipped);
  await other.session.undo();
  expect(await idIn('other')).toBe(shipped);
  // The closing hook reaches just the runtime that is assigned, which is other by now.
  await own.close();
});

test('a file that is no theme package is refused, and so is a package that would be none', async () => {
  const { themeKey } = master();
  const themes = join(home, 'talk/themes');
  const importing = () => run({ operation: 'install' });
  await writeFile(packageFile!, 'hello');
  await expect(importing()).rejects.toThrow('This file can’t be read as a theme package.');
  // With the prefix the archive holds one folder with a theme in it, and still a plain archive of
  // a theme folder isn't accepted as a package.
  await writeZipArchive(join(themes, themeKey), packageFile!, { prefix: themeKey });
  await expect(importing()).rejects.toThrow(/it contains a theme folder from a presentation/);
  await writeZipArchive(join(themes, themeKey), packageFile!);
  await expect(importing()).rejects.toThrow('A theme package must contain exactly one theme folder.');

  const exporting = () => run({ operation: 'export', themeKey });
  packageFile = join(home, 'talk/media/theme.vlqtheme');
  await expect(exporting()).rejects.toThrow('Export a theme outside the presentation folder.');
  packageFile = join(home, 'theme.zip');
  await expect(exporting()).rejects.toThrow('Theme packages must use the .vlqtheme extension.');
  // The destination is valid again, which leaves the missing picture as the reason to refuse.
  packageFile = join(home, 'theme.vlqtheme');
  const picture = { id: 'a', type: 'image', file: 'media/gone.png', frame: { x: 0, y: 0, width: 9, height: 9 } };
  const layout = { velmora: '1.0', type: 'layout', name: 'Odd', objects: [picture] };
  await writeFile(join(themes, themeKey, 'odd.json'), JSON.stringify(layout));
  await expect(exporting()).rejects.toThrow(/“media\/gone.png” is missing from the theme’s folder.* the layout “Odd”/);
});
