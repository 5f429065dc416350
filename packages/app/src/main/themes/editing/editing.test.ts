/*
 * Edits a theme through a running presentation and checks what becomes of its slides, its history
 * and its files. Before a test, a copy of the gallery is opened in a new temporary folder, and the
 * tests share the runtime, the folder and the report mock through module variables. Edits go in
 * through the runtime and stay in memory until a save writes them. What another program does is
 * played by writing into the folder and then refreshing the theme, or waiting until the change is
 * noticed. Many tests take a picture of the files first, undo all steps at the end, save, and
 * expect the same bytes again.
 */
import { cp, mkdir, mkdtemp, readdir, readFile, realpath, rename, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, join, resolve } from 'node:path';
import { onlySlide } from '@velmora/core/edits/selection';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import { array, assert, asyncProperty, nat, tuple } from 'fast-check';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ThemeSetting } from '../../../shared/contracts/theme-editing.ts';
import { editPicture } from '../../media/image-editor.ts';
import { createTheme } from '../operations/create.ts';
import { moveLayout } from '../operations/move-layout.ts';
import { renameTheme } from '../operations/rename.ts';
import { changeSlideSize } from '../operations/slide-size.ts';
import { changePresentationTheme } from '../operations/switch.ts';
import { saveSlideAsLayout } from '../save-slide-as-layout.ts';
import { openQuietly } from '../../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';

/**
 * Both folders are found from where this module lies, so the tests don't depend on the directory
 * that they are started in.
 */
const GALLERY = resolve(import.meta.dirname, '../../../../../../fixtures/gallery');
const SHIPPED = resolve(import.meta.dirname, '../../../../bundled/themes');

let home: string;
let runtime: PresentationRuntime;
/**
 * Gets what the runtime reports while a test runs. The check after a test wants no call at all, so
 * a test can pass its own expectations and still fail here.
 */
const report = vi.fn();

// The temporary folder may be reached through a symbolic link, as on macOS. Its real path is
// needed because the test with the picture editor compares whole paths. The mocks are cleared
// before the presentation is opened, so that reports from opening it count as well.
beforeEach(async () => {
  home = await realpath(await mkdtemp(join(tmpdir(), 'theme-editing-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  vi.clearAllMocks();
  runtime = await openQuietly(join(home, 'talk'), { report });
});
// Closing discards unsaved edits and comes before the folder is removed. The reports are checked
// last: so they include those of closing, and the folder is gone even when the check fails. One
// test has closed its runtime by then, so closing a second time has to work.
afterEach(async () => {
  await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
  expect(report.mock.calls).toEqual([]);
});

/**
 * A function, since the runtime is replaced before each test and the resolved theme changes with
 * edits. A theme kept in a constant would show an earlier state.
 */
const theme = () => runtime.session.host.theme.resolved;
/**
 * Finds the first slide with this layout as the slides show it, with the objects it gets from the
 * theme. What only the slide itself says is in the document of the host's core.
 */
const slide = (layout: string) => runtime.session.presentation.slides.find((each) => each.layout === layout)!;
const onMaster = (...settings: ThemeSetting[]) => runtime.changeTheme({ target: { kind: 'master' }, settings });

/**
 * Reads the files as Latin-1, where one byte becomes one character, so equal strings mean equal
 * bytes, for pictures too. UTF-8 would turn different invalid bytes into the same replacement
 * character. Entries that start with a dot at the top of the presentation are left out; deeper
 * ones aren't. The paths are sorted, which matters where a test compares them as a list.
 */
async function files(): Promise<Readonly<Record<string, string>>> {
  const root = join(home, 'talk');
  const entries = await readdir(root, { recursive: true, withFileTypes: true });
  const paths = entries.filter((entry) => entry.isFile()).map((entry) => join(entry.parentPath, entry.name));
  const shown = paths.map((path) => path.slice(root.length + 1)).filter((path) => !path.startsWith('.'));
  return Object.fromEntries(
    await Promise.all(shown.sort().map(async (path) => [path, await readFile(join(root, path), 'latin1')] as const)),
  );
}

/**
 * Works for slides and for pages of the theme alike: there the id is "master" or the key of a
 * layout. The new shape is selected afterwards, and that is where the tests get its id from.
 */
const drawShape = (slideId: string) =>
  runtime.mutate({
    operation: {
      type: 'insertObject',
      slideId,
      object: { type: 'shape', frame: { x: 40, y: 40, width: 90, height: 60 } } as never,
    },
  });

test('slides follow the master and the layouts, and everything is undone to the last byte', async () => {
  const before = await files();
  await runtime.showTheme({ target: { kind: 'master' } });
  const { shown, document } = runtime.snapshot;
  expect(shown.kind).toBe('theme');
  // In the view of the theme, its pages take the place of slides in the document, so the selection
  // names the master like a slide.
  expect(document.selection.activeSlideId).toBe('master');

  expect(
    await onMaster({ type: 'setTextStyleProperty', name: 'title', property: 'font-size', value: 91 }),
  ).toMatchObject({
    status: 'applied',
  });
  expect(theme().master.textStyles!.title!.properties.fontSize).toBe(91);
  expect(runtime.snapshot.history.undoName).toBe('Change Title Font Size');
  const { layout } = runtime.session.presentation.slides[0]!;
  // The shape goes to the layout of the first slide while the master is the page in view. The
  // slide then shows it under the same id, without having been edited itself.
  expect(await drawShape(layout!)).toMatchObject({ status: 'applied', historyChange: 'pushed' });
  const [made] = runtime.snapshot.document.selection.objectIds;
  expect(slide(layout!).objects.map(({ id }) => id)).toContain(made);

  // Slides and theme share one history: the last step made in the theme is still the one to be
  // undone after going back to the slides.
  runtime.showSlides();
  expect(runtime.snapshot).toMatchObject({
    shown: { kind: 'presentation' },
    document: { history: { undoName: 'Insert Shape' } },
  });
  expect(await runtime.save()).toEqual({ status: 'saved' });
  const saved = await files();
  const changed = Object.keys(saved).filter((path) => saved[path] !== before[path]);
  // Exactly two files may differ. A third one would mean that saving also rewrote a layout that
  // nobody had touched, or the slides, which only follow the theme.
  expect(changed.map((path) => path.slice(path.lastIndexOf('/') + 1))).toEqual(
    [`${layout}.json`, 'master.json'].sort(),
  );

  // Undoing goes on past the save, so a save must not end the history. The status is checked at
  // each turn, which also keeps the loop from running on forever if a step is refused and stays
  // where it is.
  while (runtime.snapshot.history.canUndo) expect((await runtime.turnHistory('undo')).status).toBe('applied');
  expect(slide(layout!).objects.map(({ id }) => id)).not.toContain(made);
  await runtime.save();
  expect(await files()).toEqual(before);
  while (runtime.snapshot.history.canRedo) expect((await runtime.turnHistory('redo')).status).toBe('applied');
  await runtime.save();
  expect(await files()).toEqual(saved);
});

test('whatever is edited in themes is undone to the very first byte, whoever has formatted their files', async () => {
  const { host } = runtime.session;
  // Wraps any number into the list, so that a random number fits however many items there are at
  // that moment. With the three sizes, 50 gives 50 % 3 = 2, the square one. The list must not be
  // empty.
  const anyOf = <Item>(items: readonly Item[], number: number) => items[number % items.length]!;
  const layout = (number: number) => anyOf([...theme().layouts.keys()], number);
  // The height stays at 1080 while the width becomes about 1440, 1920 or 1080, so that changing
  // between them changes the shape of the slides and not just their scale.
  const sizes = [4 / 3, 16 / 9, 1].map((shape) => ({ width: 1080 * shape, height: 1080 }));
  // The edits that a random run is put together from. Each takes a number and makes its choice
  // from the theme as it is when its turn comes, because earlier steps may have added or deleted
  // layouts, or changed to another theme.
  const edits: readonly ((number: number) => Promise<unknown>)[] = [
    (value) => onMaster({ type: 'setTextStyleProperty', name: 'title', property: 'font-size', value: value + 9 }),
    (number) => onMaster({ type: 'createLayout', name: 'Copy', from: layout(number) }),
    (number) => {
      // A layout that slides use is refused for deletion, so one without slides is chosen. Where
      // there is none, the step saves instead, and the run stays valid whatever came before.
      const used = new Set(host.core.document.slides.map((each) => each.layout));
      const unused = [...theme().layouts.keys()].filter((key) => !used.has(key));
      return unused.length > 0 ? onMaster({ type: 'deleteLayouts', keys: [anyOf(unused, number)] }) : runtime.save();
    },
    async (number) => {
      // Goes back to the slides after drawing, so that the next step starts from the same view,
      // whichever edit it is.
      await runtime.showTheme({ target: { kind: 'layout', key: layout(number) } });
      await drawShape(runtime.snapshot.document.selection.activeSlideId!);
      runtime.showSlides();
    },
    (number) => {
      const { themeKey, size: from } = theme().master;
      return changeSlideSize(runtime.session, { themeKey, from, to: anyOf(sizes, number), policy: 'fit' });
    },
    (number) =>
      changePresentationTheme(runtime.session, { themeRoot: join(SHIPPED, anyOf(['basic', 'stage'], number)) }, 'fill'),
    () => runtime.save(),
  ];
  // Three files are written anew with an indent of three spaces, as another program might have
  // formatted them. Undo has to give back this very layout of the text, which it couldn't do by
  // just writing the same values in a format of its own.
  const { root } = host.theme;
  for (const file of ['master.json', 'title.json', 'blank.json']) {
    const path = join(root!, file);
    await writeFile(path, JSON.stringify(JSON.parse(await readFile(path, 'utf8')), null, 3));
  }
  // The new texts must be taken in before the steps begin, since they are what undoing has to lead
  // back to. The files to compare with are read after that.
  await host.theme.refresh();
  const before = await files();
  // The upper bound of nat is included, hence the length minus one: with seven edits the first
  // number runs from 0 to 6. The second one, from 0 to 99, is what the edit makes its choice with.
  const step = tuple(nat(edits.length - 1), nat(99));
  const steps = array(step, { minLength: 20, maxLength: 20 });
  const isUndone = asyncProperty(steps, async (chosen) => {
    // The steps run one after the other, since each builds on the state that the one before it has
    // left.
    for (const [edit, number] of chosen) await edits[edit]!(number);
    while (runtime.snapshot.history.canUndo) expect((await runtime.turnHistory('undo')).status).toBe('applied');
    await runtime.save();
    expect(await files()).toEqual(before);
  });
  // A single run with twenty random steps. After a failure it ends at once, without trying shorter
  // sequences: these would start from the presentation that the failed run has left behind, not
  // from a fresh one, and so prove nothing.
  await assert(isUndone, { numRuns: 1, endOnFailure: true });
});

test('slides are saved while the folder of their edited theme is away, and the theme once it is back', async () => {
  const { host } = runtime.session;
  const [themes, away] = [join(home, 'talk/themes'), join(home, 'themes')];
  await onMaster({ type: 'setTextStyleProperty', name: 'title', property: 'font-size', value: 91 });
  // The edit of the theme has nowhere to go now. The first save still has to write the slides and
  // report success, and it must keep the theme's edit as unsaved. Were it dropped there, the
  // second save would have nothing to write, and the font size would be missing at the end.
  await rename(themes, away);
  await runtime.mutate({ operation: { type: 'deleteSlides', slideIds: [host.core.document.slides[0]!.id] } });
  expect(await runtime.save()).toEqual({ status: 'saved' });
  await rename(away, themes);
  await host.theme.refresh();
  expect(await runtime.save()).toEqual({ status: 'saved' });
  const { themeKey } = theme().master;
  expect((await files())[`themes/${themeKey}/master.json`]).toContain('"font-size":91');
});

test('an edit of the theme is still to be saved after another program has written the slides', async () => {
  const file = join(home, 'talk/slides.md');
  await onMaster({ type: 'setTextStyleProperty', name: 'title', property: 'font-size', value: 91 });
  await writeFile(file, (await readFile(file, 'utf8')).replace('Texts', 'Words'));
  // Taking in the slides from disk makes them equal to their file again, but the theme's edit
  // isn't in any file yet. If the slides alone decided about local changes, this would be false,
  // and the edit could be lost on closing.
  await runtime.session.host.refreshExternalFromDisk();
  expect(JSON.stringify(runtime.session.presentation.slides)).toContain('Words');
  expect(runtime.session.host.persistence.localChanges).toBe(true);
});

test('what slides can’t move is unlocked on the master, and its colours tell what they follow', async () => {
  await runtime.showTheme({ target: { kind: 'master' } });
  await drawShape('master');
  const [id] = runtime.snapshot.document.selection.objectIds;
  const lock = (locked: boolean) =>
    runtime.mutate({ operation: { type: 'setObjectFlags', slideId: 'master', objectIds: [id!], locked } });
  // The lock is set on the master, but what counts is how it looks from the slides, which is kept
  // with the provenance of the object. A missing entry means that slides may move it. The master
  // is expected to be the first page.
  const isLocked = () => {
    const [page] = runtime.snapshot.document.presentation.slides;
    return page!.provenance.objects[id!]?.lockedOnSlides ?? false;
  };
  for (const locked of [true, false]) {
    expect(await lock(locked)).toMatchObject({ status: 'applied' });
    expect(isLocked()).toBe(locked);
  }
  runtime.showSlides();
  expect(runtime.snapshot.master!.written.schemes.map(({ name }) => name)).toEqual(['light', 'dark']);
});

test('a refusal calls a layout as its author does', async () => {
  await runtime.showTheme({ target: { kind: 'layout', key: 'image-text' } });
  // The key of this layout is "image-text", but its author knows it as "Picture and text". The
  // error has to carry the name, although the operation was given the key.
  const words = { type: 'setText', slideId: 'image-text', objectId: 'base-slide-number', value: '1' } as const;
  await expect(runtime.mutate({ operation: words })).rejects.toThrow('on slide "Picture and text"');
});

test('a new layout may be called like one that was deleted', async () => {
  const layout = (key: string) => theme().layouts.get(key)?.scene;
  await onMaster({ type: 'createLayout', name: 'Mine' });
  const blank = layout('mine');
  await onMaster({ type: 'deleteLayouts', keys: ['mine'] });
  // The second layout gets the key "mine" again, but with another content. The history now has two
  // layouts under one key, and has to keep them apart.
  await onMaster({ type: 'createLayout', name: 'Mine', from: 'title' });
  expect(layout('mine')).toEqual(layout('title'));
  // The first undo takes away the copy of "title", so there is no such layout. The second one
  // takes back the deletion, and the blank layout must return, not the copy that had the same key
  // later.
  for (const scene of [undefined, blank]) {
    expect((await runtime.turnHistory('undo')).status).toBe('applied');
    expect(layout('mine')).toEqual(scene);
  }
});

test('a theme gets its name back also when undoing a later edit of the master isn’t saved yet', async () => {
  const { name, themeKey } = theme().master;
  await renameTheme(runtime.session, themeKey, 'Mine');
  await onMaster({ type: 'setSchemeColor', scheme: 'light', role: 'accent', color: '#008800' });
  await runtime.save();
  // Undoing the colour isn't saved before the name is undone, so master.json still has the new
  // colour while the theme in memory has the old one again. The step of the name has to cope with
  // that difference.
  for (const _step of ['color', 'name']) expect((await runtime.turnHistory('undo')).status).toBe('applied');
  expect(theme().master.name).toBe(name);
});

test('the master is shown for a layout that has no page', async () => {
  await runtime.showTheme({ target: { kind: 'layout', key: 'gone' } });
  expect(runtime.shownTheme!.snapshot.selection).toMatchObject({ activeSlideId: 'master' });
});

test('a layout that another program breaks stays in view and says why, can be deleted, and comes back as it was', async () => {
  const { host } = runtime.session;
  const path = join(host.theme.root!, 'quote.json');
  const whole = await readFile(path, 'utf8');
  await runtime.showTheme({ target: { kind: 'layout', key: 'quote' } });
  // Tells which page is in view, whether it merely stands in for a layout that can't be read, and
  // the issues of that page alone. Issues of other pages would blur the comparison.
  const shown = () => {
    const { selection, presentation, issues } = runtime.snapshot.document;
    const { activeSlideId: id } = selection;
    const messages = issues.filter(({ slideId }) => slideId === id).map(({ message }) => message);
    return { id, isUnread: presentation.standIns.has(id!), messages };
  };
  await writeFile(path, '{ broken');
  await host.theme.refresh();
  // The page must stay in view under its own id, rather than make way for the master as for a
  // layout without a page. Drawing on it and giving it to a slide are both refused, since there is
  // no content to work with.
  await vi.waitFor(() => expect(shown()).toMatchObject({ id: 'quote', isUnread: true }));
  expect(shown().messages).toEqual([expect.stringContaining('isn’t valid JSON')]);
  await expect(drawShape('quote')).rejects.toThrow('The layout file “quote.json” can’t be read');
  const { slides } = host.core.document;
  const choose = { type: 'setSlideLayout', slideIds: [slides[0]!.id], layout: 'quote' } as const;
  await expect(runtime.session.mutate({ operation: choose })).rejects.toThrow('can’t read layout "quote"');

  // Deleting needs no readable content, so it is the one edit that works here. Both the file and
  // the entry among the errors must go: an entry left over would still show a broken layout that
  // no longer exists.
  expect(await onMaster({ type: 'deleteLayouts', keys: ['quote'] })).toMatchObject({ status: 'applied' });
  await runtime.save();
  expect(Object.keys(await files())).not.toContain(`themes/${theme().master.themeKey}/quote.json`);
  expect(theme().layoutErrors?.has('quote') ?? false).toBe(false);
  expect((await runtime.turnHistory('undo')).status).toBe('applied');
  await runtime.save();
  // Undo gives back the broken text exactly, not the last one that could be read. That works
  // because a layout file is kept with its source text beside whatever was read from it.
  expect(await readFile(path, 'utf8')).toBe('{ broken');

  await runtime.showTheme({ target: { kind: 'layout', key: 'quote' } });
  await writeFile(path, whole);
  await host.theme.refresh();
  await vi.waitFor(() => expect(shown()).toMatchObject({ id: 'quote', isUnread: false, messages: [] }));
  expect(theme().layouts.has('quote')).toBe(true);
});

test('files that no page can show keep nobody from editing the theme, or from what others change in it', async () => {
  await runtime.showTheme({ target: { kind: 'master' } });
  const { host } = runtime.session;
  const file = (name: string) => join(host.theme.root!, name);
  // Two kinds of files without a page: "My Layout" is no valid key, and the byte 0xFF can't occur
  // in UTF-8. Reading the theme's files leaves both out instead of failing, so the new colour of
  // the master, written at the same time, still arrives.
  await writeFile(file('My Layout.json'), await readFile(file('title.json')));
  await writeFile(file('quote.json'), Buffer.of(0xff));
  await writeFile(file('master.json'), (await readFile(file('master.json'), 'utf8')).replaceAll('#1F4BFF', '#008800'));
  await host.theme.refresh();
  expect(theme().master.light.accent).toBe('#008800');
  expect([...theme().layoutErrors!.keys()].sort()).toEqual(['My Layout', 'quote']);
  // The name "Quote" would lead to the key of the unreadable file. That file has no page but is
  // still there, so its error must remain: the new layout may neither replace it nor hide it.
  await onMaster({ type: 'createLayout', name: 'Quote' });
  expect([...theme().layoutErrors!.keys()].sort()).toEqual(['My Layout', 'quote']);
  expect(await runtime.save()).toEqual({ status: 'saved' });
});

test('the master is shown in the colours of the slide that its author comes from', async () => {
  const { slides } = runtime.session.presentation;
  // Both schemes are tried, as one alone would also pass if the master had a fixed scheme. The
  // slide has to be selected before the theme is shown, since the scheme is taken from where the
  // author comes from.
  for (const scheme of ['dark', 'light']) {
    runtime.session.select(onlySlide(slides.find((each) => each.scheme === scheme)!.id));
    await runtime.showTheme({ target: { kind: 'master' } });
    expect(runtime.snapshot.document.presentation.slides.find(({ id }) => id === 'master')?.scheme).toBe(scheme);
    runtime.showSlides();
  }
});

test('what slides have of their own and what other programs write stays apart from the theme', async () => {
  const [first] = runtime.session.presentation.slides;
  const page = first!.layout!;
  expect(await drawShape(first!.id)).toMatchObject({ status: 'applied' });
  const [own] = runtime.snapshot.document.selection.objectIds;
  await runtime.showTheme({ target: { kind: 'layout', key: page } });
  expect(await drawShape(page)).toMatchObject({ status: 'applied' });
  // The slide shows the objects of its layout beside its own. If the shape on the layout got the
  // id that the slide has already given away, the two would be taken for one object.
  expect(runtime.snapshot.document.selection.objectIds).not.toContain(own);
  await expect(onMaster({ type: 'deleteLayouts', keys: [page] })).rejects.toThrow('This layout is used by');
  expect(await onMaster({ type: 'createLayout', name: 'Mine', from: page })).toMatchObject({ status: 'applied' });
  expect(runtime.snapshot.document.selection.activeSlideId).toBe('mine');

  expect(await runtime.save()).toEqual({ status: 'saved' });
  // Reading back what was just saved must not count as a change by somebody else. Otherwise a step
  // for outside changes could lie on top of the history.
  await runtime.session.host.theme.refresh();
  expect(runtime.snapshot.history.undoName).toBe('Duplicate Layout'); // its own files are no news

  const file = join(home, 'talk/themes/basic/master.json');
  const master = await readFile(file, 'utf8');
  await writeFile(file, master.replace('"accent":"#1F4BFF"', '"accent":"#008800"'));
  // There is no refresh here, unlike in most tests: the change has to be noticed by itself, which
  // may take a while, so up to ten seconds are allowed. The save after it must not write the old
  // colour back.
  await vi.waitFor(() => expect(theme().master.light.accent).toBe('#008800'), 10_000);
  expect(theme().layouts.has('mine')).toBe(true);
  await runtime.save();
  expect(await readFile(file, 'utf8')).toContain('#008800');
});

test('slides hand objects and backgrounds over to the theme, in steps that leave nothing behind when undone', async () => {
  const before = await files();
  const [first] = runtime.session.presentation.slides;
  const { id: slideId, layout: key } = first!;
  const onSlide = () => runtime.session.host.core.document.slides.find(({ id }) => id === slideId)!;
  const shownOn = (id: string) => runtime.session.presentation.slides.find((each) => each.id === id)!.objects;
  // Picks a shape and a text that the slide itself owns. The slide also shows objects that it gets
  // from its layout and the master, and those couldn't be handed over.
  const [shape, words] = ['shape', 'text'].map((type) =>
    first!.objects.find((object) => object.type === type && onSlide().objects[object.id]?.type === 'own')!,
  );

  expect(await runtime.promote({ action: 'addToLayoutAsArtwork', slideId, objectId: shape!.id })).toBeDefined();
  expect(onSlide().objects[shape!.id]).toBeUndefined();
  // Another slide with the same layout proves that the shape now belongs to the layout. The slide
  // it came from must show the same ids in the same order as before, so the shape is neither
  // doubled nor moved in front of or behind others.
  const other = runtime.session.presentation.slides.find((each) => each.layout === key && each.id !== slideId)!;
  expect(shownOn(other.id).map(({ id }) => id)).toContain(shape!.id);
  expect(shownOn(slideId).map(({ id }) => id)).toEqual(first!.objects.map(({ id }) => id));
  await expect(runtime.promote({ action: 'addToLayoutAsPlaceholder', slideId, objectId: shape!.id })).rejects.toThrow(
    'Only a slide’s own object',
  );

  // As a placeholder, the object moves to the layout but its words stay with the slide, filed
  // under the id of the placeholder. That id may differ from the old one, so it is looked up by
  // the text.
  expect(await runtime.promote({ action: 'addToLayoutAsPlaceholder', slideId, objectId: words!.id })).toBeDefined();
  const placeholder = shownOn(slideId).find(({ text }) => text === words!.text)!.id; // other slides have a "heading", too
  expect(theme().layouts.get(key!)!.scene.objects[placeholder]).toMatchObject({ type: 'own', placeholder: true });
  expect(onSlide().text[placeholder]).toBe(words!.text);

  const background = { fill: { type: 'solid', color: 'accent' } } as const;
  const changes = [{ property: 'background', value: background }] as const;
  await runtime.mutate({ operation: { type: 'updateSlideProperties', slideId, changes } });
  await runtime.changeTheme({
    target: { kind: 'layout', key: key! },
    settings: [{ type: 'setBackground', background }],
  });
  // Slide and layout both have a background of their own here. They have to lose it, since either
  // would cover the one that the master gets, and the slide would no longer follow it.
  expect(await runtime.promote({ action: 'applyBackgroundToAll', slideId })).toBeDefined();
  expect(theme().master.background).toEqual(background);
  expect(theme().layouts.get(key!)!.background).toBeUndefined();
  expect(onSlide().background).toBeUndefined();

  while (runtime.snapshot.history.canUndo) expect((await runtime.turnHistory('undo')).status).toBe('applied');
  await runtime.save();
  expect(await files()).toEqual(before);
});

test('the theme keeps a picture that was brought to it for redo, and loses it when the presentation closes', async () => {
  const media = join(home, 'talk/media');
  // One more byte makes a picture that differs from window.jpg in name and content, so the theme
  // has to take in both.
  await writeFile(join(media, 'door.jpg'), Buffer.concat([await readFile(join(media, 'window.jpg')), Buffer.of(0)]));
  const names = async () => Object.keys(await files());
  const before = await names();
  await runtime.showTheme({ target: { kind: 'master' } });
  for (const file of ['media/door.jpg', 'media/window.jpg']) {
    const object = { type: 'image', file, frame: { x: 0, y: 0, width: 90, height: 60 } } as never;
    const operation = { type: 'insertObject', slideId: 'master', object } as const;
    expect(await runtime.mutate({ operation })).toMatchObject({ status: 'applied' });
  }
  // The pictures are copied into the theme as soon as they are inserted, before any save. The
  // paths are sorted, so door.jpg comes first and is the one that stays in use, while window.jpg
  // is undone below.
  const [kept, undone, ...others] = (await names()).filter((path) => !before.includes(path));
  expect([basename(kept!), basename(undone!), others]).toEqual(['door.jpg', 'window.jpg', []]);
  await runtime.turnHistory('undo');
  await runtime.save();
  // Saving must not clear away the undone picture, because redo would then point to a missing
  // file. Closing ends the history, so window.jpg goes, and door.jpg stays because the saved
  // master uses it.
  expect(await names()).toContain(undone);
  await runtime.close();
  expect(await names()).toEqual([...before, kept].sort());
});

test('pictures of one name that come to the theme at the same time get a file each', async () => {
  const picture = await readFile(join(home, 'talk/media/window.jpg'));
  await runtime.showTheme({ target: { kind: 'master' } });
  // The three insertions are started without waiting for one another, so they compete for the name
  // door.jpg. The pictures are 1, 2 and 3 bytes longer than the original, so the sizes at the end
  // show whether one has overwritten another.
  const outcomes = [1, 2, 3].map(async (number) => {
    const file = `media/${number}/door.jpg`;
    await mkdir(join(home, 'talk/media', `${number}`));
    await writeFile(join(home, 'talk', file), Buffer.concat([picture, Buffer.alloc(number)]));
    const object = { type: 'image', file, frame: { x: 0, y: 0, width: 90, height: 60 } } as never;
    return (await runtime.mutate({ operation: { type: 'insertObject', slideId: 'master', object } })).status;
  });
  expect(await Promise.all(outcomes)).toEqual(['applied', 'applied', 'applied']);
  const named = Object.values(theme().master.scene!.objects).flatMap((entry) =>
    entry.type === 'own' && typeof entry.file === 'string' ? [entry.file] : [],
  );
  const sizes = named.map(async (file) => (await readFile(join(home, 'talk/themes/basic', file))).length);
  expect((await Promise.all(sizes)).sort()).toEqual([1, 2, 3].map((number) => picture.length + number));
});

test('what slides lose with their layout comes back with it, and what was undone before can still be redone', async () => {
  const slideId = 'new';
  await runtime.mutate({ operation: { type: 'insertSlide', layout: 'body', slideId } });
  await runtime.mutate({ operation: { type: 'setText', slideId, objectId: 'title', value: 'Kept' } });
  await runtime.save();
  const before = await files();
  await runtime.showTheme({ target: { kind: 'layout', key: 'body' } });
  // Without its placeholder, the slide has no place for the title "Kept" any more. Undoing the
  // deletion has to bring back the words on the slide along with the object on the layout.
  await runtime.mutate({ operation: { type: 'deleteObjects', slideId: 'body', objectIds: ['title'] } });
  runtime.showSlides();
  await drawShape(slideId);
  await runtime.save();
  const after = await files();
  expect(slide('body').provenance.placeholders).not.toContain('title');

  // Two steps lie after the picture of the files: the deletion on the layout and the shape on the
  // slide. The second round shows that undoing and redoing leaves the history whole, rather than
  // working just once.
  for (const _round of [1, 2]) {
    for (const _step of [1, 2]) expect((await runtime.turnHistory('undo')).status).toBe('applied');
    await runtime.save();
    expect(await files()).toEqual(before);
    for (const _step of [1, 2]) expect((await runtime.turnHistory('redo')).status).toBe('applied');
    await runtime.save();
    expect(await files()).toEqual(after);
  }
});

test('objects that replace others on the master stand, on layouts and slides, where these had put the old ones', async () => {
  const before = await files();
  const slideId = slide('blank').id;
  const frame = { x: 40, y: 40, width: 90, height: 60 };
  const on = (page: string, operation: object) =>
    runtime.mutate({ operation: { slideId: page, ...operation } as never });
  const shownOn = (id: string) =>
    runtime.session.presentation.slides.find((each) => each.id === slideId)!.objects.find((each) => each.id === id);
  await runtime.showTheme({ target: { kind: 'master' } });
  for (const id of ['one', 'other', 'two']) {
    await on('master', { type: 'insertObject', object: { id, type: 'shape', frame } });
  }
  await on('master', { type: 'groupObjects', objectIds: ['one', 'other'], groupId: 'logo' });
  await on('blank', { type: 'setObjectFlags', objectIds: ['logo'], visible: false });
  runtime.showSlides();
  await on(slideId, { type: 'transformObjects', transforms: [{ objectId: 'two', frame: { ...frame, x: 400 } }] });

  await runtime.showTheme({ target: { kind: 'master' } });
  // The layout had hidden the group "logo". Once the group is gone, its two members must each be
  // hidden there, or they would appear on the layout. The exact comparison also proves that
  // nothing about "logo" is left over.
  expect(await on('master', { type: 'ungroupObjects', objectIds: ['logo'] })).toMatchObject({ status: 'applied' });
  const hidden = { type: 'override', properties: { visible: false } };
  expect(theme().layouts.get('blank')!.scene.objects).toEqual({ one: hidden, other: hidden });
  const objects = [{ id: 'new', type: 'shape', frame }];
  const paste = { type: 'pasteObjects', slideId: 'master', objects, offset: { x: 0, y: 0 }, beforeObjectId: 'two' };
  const deletion = { type: 'deleteObjects', slideId: 'master', objectIds: ['two'] };
  // Pasting in front of "two" and deleting "two" in one batch counts as replacing it. The slide
  // had moved the old object to x = 400, so the new one must stand there too, although it was
  // pasted at x = 40.
  const replace = { type: 'batch', operations: [paste, deletion] } as never;
  expect(await runtime.mutate({ operation: replace })).toMatchObject({ status: 'applied' });
  await runtime.save();
  const [made] = runtime.snapshot.document.selection.objectIds;
  expect(shownOn('two')).toBeUndefined();
  expect(shownOn(made!)).toMatchObject({ frame: { x: 400, y: 40 } });

  runtime.showSlides();
  await on(slideId, { type: 'updateObjectProperties', objectId: made, changes: [{ property: 'opacity', value: 0.5 }] });
  await runtime.showTheme({ target: { kind: 'master' } });
  // The slide has now also changed the opacity of the object. A replacement takes over its
  // position but can't take over this, so the whole batch is refused instead of dropping the
  // slide's change silently.
  const again = { ...paste, beforeObjectId: made };
  const refused = { type: 'batch', operations: [again, { ...deletion, objectIds: [made] }] } as never;
  await expect(runtime.mutate({ operation: refused })).rejects.toThrow('without losing changes made to them on slide');

  while (runtime.snapshot.history.canUndo) expect((await runtime.turnHistory('undo')).status).toBe('applied');
  await runtime.save();
  expect(await files()).toEqual(before);
});

test('a text that a layout has moved stays there when the master lets it grow another way', async () => {
  const slideId = 'master';
  const frame = { x: 100, y: 100, width: 300, height: 40 };
  // The text measures 60 high although its frame says 40, and the sizes are given for both pages,
  // as the master's change has to be worked out on the layout as well.
  const size = { tag: { box: '', width: 300, height: 60 } };
  const textSizes = { master: size, body: size } as never;
  const run = (operation: object) => runtime.mutate({ operation: operation as never, textSizes });
  await runtime.showTheme({ target: { kind: 'master' } });
  const object = { id: 'tag', type: 'text', text: 'A tag', frame, autoSize: 'height' };
  await run({ type: 'insertObject', slideId, object });
  await run({
    type: 'transformObjects',
    slideId: 'body',
    transforms: [{ objectId: 'tag', frame: { ...frame, y: 500 } }],
  });
  const placed = () => theme().layouts.get('body')!.scene.objects.tag;
  expect(placed()).toEqual({ type: 'override', properties: { frame: { y: 500 } } });
  const changes = [{ property: 'verticalAlign', value: 'bottom' }];
  await run({ type: 'updateObjectProperties', slideId, objectId: 'tag', changes });
  // The layout had placed the top at 500. With its words aligned to the bottom, the text is held
  // at its lower edge, so y must become 500 + 60 = 560 for it to stay where it was. The frame's
  // own height of 40 would give 540.
  expect(placed()).toEqual({ type: 'override', properties: { frame: { y: 560 } } }); // its lower end
});

test('a layout goes to another theme while its own is edited, and Undo brings it back with all that was done to it', async () => {
  const before = await files();
  await runtime.showTheme({ target: { kind: 'master' } });
  await onMaster({ type: 'createLayout', name: 'Mine' });
  await drawShape('mine');
  const targetThemeKey = await createTheme(runtime.session, 'Other');
  const made = await files();
  await moveLayout(runtime.session, { layoutId: 'basic/mine', targetThemeKey, isCopy: false });
  expect(theme().layouts.has('mine')).toBe(false);
  expect(runtime.snapshot.document.presentation.slides.map(({ id }) => id)).not.toContain('mine');
  const moved = await files();
  expect(moved).toHaveProperty([`themes/${targetThemeKey}/mine.json`]);

  expect((await runtime.turnHistory('undo')).status).toBe('applied');
  expect(runtime.snapshot.shown.kind).toBe('theme');
  // Nothing is saved between the move and this comparison: moving a layout to another theme,
  // undoing it and redoing it reach the files of both themes by themselves.
  expect(await files()).toEqual(made);
  expect((await runtime.turnHistory('redo')).status).toBe('applied');
  expect(await files()).toEqual(moved);
  while (runtime.snapshot.history.canUndo) expect((await runtime.turnHistory('undo')).status).toBe('applied');
  await runtime.save();
  expect(await files()).toEqual(before);
});

test('a picture of the theme is edited as a copy in the theme, in the scheme that is shown', async () => {
  const opened = join(home, 'opened');
  const editor = { name: 'Paint', path: join(home, 'paint') };
  // Stands in for a picture editor: a script that writes the path it was started with into a file.
  // It runs as a process of its own, so the test has to wait for that file.
  await writeFile(editor.path, `#!/bin/sh\necho "$1" > "${opened}"\n`, { mode: 0o755 });
  const frame = { x: 0, y: 0, width: 90, height: 60 };
  const insertPicture = async (slideId: string) => {
    const object = { type: 'image', frame, file: 'media/window.jpg', alt: 'A window' } as never;
    await runtime.mutate({ operation: { type: 'insertObject', slideId, object } });
    return { slideId, objectId: runtime.snapshot.document.selection.objectIds[0]! };
  };
  const page = runtime.session.presentation.slides[0]!.layout!;
  const pictureOf = ({ slideId, objectId }: { readonly slideId: string; readonly objectId: string }) => {
    const { slides } = runtime.snapshot.document.presentation;
    return slides.find(({ id }) => id === slideId)!.objects.find(({ id }) => id === objectId);
  };
  await runtime.showTheme({ target: { kind: 'master' } });
  const logo = await insertPicture('master');
  const own = await insertPicture(page);
  // The logo and this picture use the same file of the theme. Editing one must not change the
  // other, so the editor gets a copy, window-2.jpg, and only the object being edited points to it.
  await editPicture(runtime, own, editor);
  const folder = join(home, 'talk/themes/basic');
  await vi.waitFor(async () => expect(await readFile(opened, 'utf8')).toBe(`${folder}/media/window-2.jpg\n`));
  expect(pictureOf(own)).toMatchObject({ file: 'media/window-2.jpg', alt: 'A window' });
  expect(pictureOf(logo)).toMatchObject({ file: 'media/window.jpg' });
  await expect(editPicture(runtime, { ...logo, slideId: page }, editor)).rejects.toThrow('comes from the master');

  await writeFile(join(home, 'talk/media/night.png'), TINY_PICTURES.png);
  await onMaster({ type: 'setSchemeFile', objectId: logo.objectId, scheme: 'dark', file: 'media/night.png' });
  // The logo now has a file for each scheme. The master is shown in light, so just that file is
  // copied, as window-3.jpg since window-2.jpg is taken, and night.png stays as it is.
  await editPicture(runtime, logo, editor);
  expect(pictureOf(logo)).toMatchObject({ fileMap: { light: 'media/window-3.jpg', dark: 'media/night.png' } });
});

test('what was done to the theme after a slide became a layout is redone after it', async () => {
  await saveSlideAsLayout(runtime.session, { slideId: runtime.session.presentation.slides[0]!.id, name: 'Mine' });
  // These keys include the layout that was just made from the slide. Redoing the order before the
  // layout is back would name a layout that doesn't exist, so the two steps must be redone in the
  // order they were made.
  const keys = [...theme().layouts.keys()].reverse();
  await onMaster({ type: 'setLayoutOrder', keys });
  for (const direction of ['undo', 'undo', 'redo', 'redo'] as const) {
    expect(await runtime.turnHistory(direction)).toMatchObject({ status: 'applied' });
  }
  expect(theme().master.layoutOrder).toEqual(keys);
});

test('undo gives back what another program took from unsaved edits of a layout, and leaves the rest of its work', async () => {
  const { host } = runtime.session;
  const path = join(host.theme.root!, 'quote.json');
  await runtime.showTheme({ target: { kind: 'layout', key: 'quote' } });
  const who = { x: 112, y: 804, width: 832, height: 48 };
  const state = () => {
    const { name, scene } = theme().layouts.get('quote')!;
    const { undoName } = runtime.snapshot.history;
    return { name, who: scene.objects['who'], undoName };
  };
  const at = (x: number, name: string, undoName?: string) => {
    const object = expect.objectContaining({ frame: { ...who, x } }) as unknown;
    return { name, who: expect.objectContaining({ object }) as unknown, undoName };
  };
  const write = async (from: string, to: string) => {
    await writeFile(path, (await readFile(path, 'utf8')).replace(from, to));
    await host.theme.refresh();
  };
  const transforms = [{ objectId: 'who', frame: { ...who, x: 300 } }];
  await runtime.mutate({ operation: { type: 'transformObjects', slideId: 'quote', transforms } });
  // The file still has x = 112, since the move to 300 isn't saved. The other program changes just
  // the name, which doesn't touch the move, so both are kept and no step is added to the history.
  await write('"name": "Quote"', '"name": "Saying"');
  expect(state()).toEqual(at(300, 'Saying', 'Change Position X'));
  // Now both sides have changed the same x. The file wins with 500, but as this takes away the
  // author's 300, it becomes a step that can be undone. The join of the edited files brings in
  // what doesn't collide first, and what overwrites something afterwards as a step of its own.
  await write('"x":112,"y":804', '"x":500,"y":804');
  expect(state()).toEqual(at(500, 'Saying', 'Outside Changes'));
  await runtime.turnHistory('undo');
  expect(state()).toEqual(at(300, 'Saying', 'Change Position X'));
  expect(await runtime.save()).toEqual({ status: 'saved' });
  expect(await readFile(path, 'utf8')).toContain('"x":300,"y":804');
  // Undoing the author's own move leads to 112, where it began, and not to the 500 of the other
  // program. The name "Saying" remains, as it was never part of a step.
  await runtime.turnHistory('undo');
  expect(state()).toEqual(at(112, 'Saying'));
  for (const _ of [1, 2]) await runtime.turnHistory('redo');
  expect(state()).toEqual(at(500, 'Saying', 'Outside Changes'));
});

test('a step of a theme stays where undoing it would no longer go with what another program wrote', async () => {
  const { host } = runtime.session;
  const path = join(host.theme.root!, 'master.json');
  const circle = '{"id":"circle","type":"shape","frame":{"x":9,"y":9,"width":48,"height":48},"shape-type":"ellipse"}';
  await runtime.showTheme({ target: { kind: 'layout', key: 'quote' } });
  await runtime.mutate({ operation: { type: 'deleteObjects', slideId: 'quote', objectIds: ['circle'] } });
  // The layout's "circle" has been deleted in an edit that isn't saved, and another program now
  // puts an object with the same id on the master. Undoing the deletion would bring a second
  // "circle" to a layout that already gets one from the master.
  await writeFile(path, (await readFile(path, 'utf8')).replace('"objects": [', `"objects": [${circle},`));
  await host.theme.refresh();
  const circles = () => [theme().master, theme().layouts.get('quote')].map((page) => 'circle' in page!.scene!.objects);
  // The second attempt shows that a refused undo changes nothing: the step is still the next to be
  // undone, the circle is still on the master, and the layout is still without its own.
  for (const _ of [1, 2]) {
    expect([runtime.snapshot.history.undoName, ...circles()]).toEqual(['Delete', true, false]);
    await expect(runtime.turnHistory('undo')).rejects.toThrow('circle');
  }
});
