/*
 * Copies slides out of one opened presentation and pastes them into another, or back into the same
 * one, working on real folders on disk. A test prepares its folders, opens a runtime on each,
 * changes the source by mutations, turns slide ids into a clipboard with slidesForCopy and hands
 * that to pasteSlides. The bringsLayouts callback plays the author who is asked about missing
 * layouts. Results are read from the target's session and from its folder. The list of open
 * runtimes is shared: readable offers their folders to the paste, and afterEach closes them.
 */
import { cp, mkdir, mkdtemp, readdir, readFile, realpath, rename, rm, unlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import { presentationFileUses } from '@velmora/core/presentation/file/file-uses';
import { createPresentationFolder } from '@velmora/storage/new-presentations/create';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openQuietly } from '../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { changeSlideSize } from '../themes/operations/slide-size.ts';
import { pasteSlides } from './paste-slides.ts';
import { slidesForCopy } from './slide-clipboard.ts';

/**
 * The gallery is copied before use, because the tests rewrite and delete files in their
 * presentations.
 */
const GALLERY = resolve(import.meta.dirname, '../../../../../fixtures/gallery');
const SHIPPED = resolve(import.meta.dirname, '../../../bundled');
/**
 * Relative to the root of a presentation. The source gets a changed version of this file and the
 * target loses it, so both sides need the same path.
 */
const LAYOUT = 'themes/basic/table.json';

let home: string;
let open: PresentationRuntime[];

beforeEach(async () => {
  // The temporary folder may be reached through a symbolic link, as on macOS, so the path is
  // resolved once and the paths built from it contain no link.
  home = await realpath(await mkdtemp(join(tmpdir(), 'slides-')));
  open = [];
});
afterEach(async () => {
  // Runtimes are closed before their folders are deleted, one after the other, so that none is
  // still open on a folder that disappears.
  for (const runtime of open) await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
});

/**
 * The change runs after the gallery is copied and before the runtime opens it, so the runtime sees
 * the changed files from the start. Names must differ within a test, since each is a folder in the
 * same home.
 */
async function presentation(name: string, change: (root: string) => Promise<unknown>): Promise<PresentationRuntime> {
  const root = join(home, name);
  await cp(GALLERY, root, { recursive: true });
  await change(root);
  const runtime = await openQuietly(root);
  open.push(runtime);
  return runtime;
}

/** The layout of the copied slide shows a picture of its theme, and the other theme lacks it. */
async function sourceAndTarget() {
  const source = await presentation('Source', async (root) => {
    const layout = JSON.parse(await readFile(join(root, LAYOUT), 'utf8')) as { objects: object[] };
    const frame = { x: 0, y: 0, width: 100, height: 100 };
    // The path is relative to the theme's folder, not to the presentation: the file itself is
    // written to themes/basic/pictures below.
    layout.objects.push({ id: 'logo', type: 'image', frame, file: 'pictures/logo.png' });
    // Without the recursive option this throws if the folder exists, so the gallery's basic theme
    // must come without pictures. The target then has none either, which the check of that folder
    // after pasting relies on.
    await mkdir(join(root, 'themes/basic/pictures'));
    await writeFile(join(root, 'themes/basic/pictures/logo.png'), TINY_PICTURES.png);
    await writeFile(join(root, LAYOUT), JSON.stringify(layout));
  });
  const target = await presentation('Target', (root) => unlink(join(root, LAYOUT)));
  // The folders are looked up at each call, so presentations that are opened later count too. No
  // recent ones are offered, which leaves the open ones as the only places to read from.
  const readable = { open: () => open.map(({ session }) => session.host.folder), recent: async () => [] };
  return { source, target, readable };
}

test('slides come with their layout and its pictures, or get the closest one, as their author decides', async () => {
  const { source, target, readable } = await sourceAndTarget();
  await source.mutate({ operation: { type: 'insertSlide', slideId: 'numbers', layout: 'table' } });
  const clipboard = await slidesForCopy(source.session.host, ['numbers']);
  // The answer has three meanings: undefined cancels the paste, false pastes with a layout that
  // the target has, and true brings the layout along. The names that were asked about are returned
  // beside the status, so a paste without a question shows as an empty list.
  const paste = async (answer: boolean | undefined) => {
    const asked: string[] = [];
    const bringsLayouts = async (names: readonly string[]) => {
      asked.push(...names);
      return answer;
    };
    const { status } = await pasteSlides(target, { clipboard, afterSlideId: 'shapes', readable, bringsLayouts });
    return { status, asked };
  };
  // The index is taken once, before anything is pasted. Each paste goes directly after the same
  // slide, so the newest copy is at this index and earlier ones move back: with shapes at index 2,
  // the newest is at 3 and the one before it at 4.
  const place = target.session.presentation.slides.findIndex(({ id }) => id === 'shapes') + 1;
  const pasted = () => target.session.presentation.slides[place]!;
  // The question shows the layout's name, Table, not its key, table.
  expect(await paste(undefined)).toEqual({ status: 'canceled', asked: ['Table'] });
  expect(await paste(false)).toMatchObject({ status: 'applied' });
  expect(pasted().layout).not.toBe('table');

  expect(await paste(true)).toMatchObject({ status: 'applied' });
  expect(pasted()).toMatchObject({ layout: 'table' });
  // The picture still belongs to the theme after the paste, so its file is expected in the
  // target's theme folder and its path stays relative to that.
  expect(pasted().objects.find(({ id }) => id === 'logo')).toMatchObject({ file: 'pictures/logo.png', scope: 'theme' });
  expect(await readdir(join(home, 'Target/themes/basic/pictures'))).toEqual(['logo.png']);
  expect(target.snapshot.document.selection.selectedSlideIds).toEqual([pasted().id]);
  // The theme has the layout since the paste before, so there is nothing left to ask.
  expect(await paste(true)).toEqual({ status: 'applied', asked: [] });
});

test.each([
  { id: 'text-aaaaaa', type: 'text', placeholder: true },
  { id: 'shape-aaaaaa', type: 'shape', 'shape-type': 'ellipse' },
])('slides with $id bring their layout where another author’s has its key, once', async (object) => {
  // Called in two steps: the first call fixes the name and the object, the second gets the root
  // from presentation(). Both presentations thus have a layout with the key new-layout, but with
  // different contents.
  const withLayout = (name: string, shown: object) => (root: string) => {
    const objects = [{ ...shown, frame: { x: 0, y: 0, width: 900, height: 200 } }];
    const layout = JSON.stringify({ velmora: '1.0', type: 'layout', name, objects });
    return writeFile(join(root, 'themes/basic/new-layout.json'), layout);
  };
  const source = await presentation('Source', withLayout('Key message', object));
  const agenda = { id: 'text-bbbbbb', type: 'text', placeholder: true };
  const target = await presentation('Target', withLayout('Agenda', agenda));
  const readable = { open: () => open.map(({ session }) => session.host.folder), recent: async () => [] };
  await source.mutate({ operation: { type: 'insertSlide', slideId: 'message', layout: 'new-layout' } });
  const clipboard = await slidesForCopy(source.session.host, ['message']);
  const asked: string[] = [];
  // push returns the new length of the list, so one expression records the names and answers true
  // once there is a name.
  const bringsLayouts = async (names: readonly string[]) => asked.push(...names) > 0;
  // The second round pastes the same clipboard again and must find the layout that the first one
  // brought, without another question and without falling back to Agenda.
  for (let count = 1; count <= 2; count++) {
    await pasteSlides(target, { clipboard, readable, bringsLayouts });
    const { layout, objects } = target.session.presentation.slides.at(-1)!;
    // The layout is identified by its name, because its key in the target can't be new-layout:
    // Agenda has that one.
    expect(target.session.host.theme.resolved.layouts.get(layout!)?.name).toBe('Key message');
    expect(objects.map(({ id }) => id)).toContain(object.id);
  }
  expect(asked).toEqual(['Key message']);
});

test('words that an earlier layout left stay in their place where the theme lacks that layout', async () => {
  const { source, target, readable } = await sourceAndTarget();
  const text = { title: 'Numbers' };
  await source.mutate({ operation: { type: 'insertSlide', slideId: 'numbers', layout: 'table', text } });
  // The title was written for the table layout, and blank takes over afterwards. The slide now
  // holds words whose place is known only from a layout that it no longer uses, and the target's
  // theme lacks that layout.
  await source.mutate({ operation: { type: 'setSlideLayout', slideIds: ['numbers'], layout: 'blank' } });
  const clipboard = await slidesForCopy(source.session.host, ['numbers']);
  await pasteSlides(target, { clipboard, readable, bringsLayouts: async () => false });
  // Gives the frames of the text objects that read exactly Numbers. The same lookup serves both
  // presentations, so the pasted slide has to keep the id numbers.
  const shown = ({ session }: PresentationRuntime) => {
    const { objects } = session.presentation.slides.find(({ id }) => id === 'numbers')!;
    return objects.flatMap((object) => (object.type === 'text' && object.text === 'Numbers' ? [object.frame] : []));
  };
  expect(shown(target)).toEqual(shown(source));
});

test('undoing a paste takes the layouts that it brought out of the theme, and redoing it brings them back', async () => {
  const { source, target, readable } = await sourceAndTarget();
  await source.mutate({ operation: { type: 'insertSlide', slideId: 'numbers', layout: 'table' } });
  const clipboard = await slidesForCopy(source.session.host, ['numbers']);
  const theme = join(home, 'Target/themes/basic');
  // Takes the file names in the theme together with the number of slides, so one comparison covers
  // both halves of a paste. The names are sorted because readdir promises no order.
  const standing = async () => [(await readdir(theme)).toSorted(), target.session.presentation.slides.length];
  const before = await standing();
  await pasteSlides(target, { clipboard, readable, bringsLayouts: async () => true });
  const after = await standing();
  // Kept from before the undo, to show that redoing restores the contents of the layout file and
  // not just its name.
  const layout = await readFile(join(theme, 'table.json'), 'utf8');
  await target.turnHistory('undo');
  expect(await standing()).toEqual(before);
  await target.turnHistory('redo');
  expect(await standing()).toEqual(after);
  expect(await readFile(join(theme, 'table.json'), 'utf8')).toBe(layout);
  expect(target.session.presentation.slides.at(-1)!.objects.find(({ id }) => id === 'logo')).toBeDefined();
});

test('a copy of a picture of the layout has a file of its own', async () => {
  const { source } = await sourceAndTarget();
  await source.mutate({ operation: { type: 'insertSlide', slideId: 'numbers', layout: 'table' } });
  // The duplicate stays on the same slide, so no clipboard is involved: the theme's picture has to
  // become a file of the presentation within one mutation.
  const copy = { type: 'duplicateObjects', slideId: 'numbers', objectIds: ['logo'], offset: { x: 20, y: 20 } } as const;
  await source.mutate({ operation: copy });
  const { objects } = source.session.presentation.slides.find(({ id }) => id === 'numbers')!;
  // An array in toMatchObject must match in length too, so this also shows that there are exactly
  // two pictures: the layout's own, still in the theme, and the copy in media.
  expect(objects.filter(({ type }) => type === 'image')).toMatchObject([
    { id: 'logo', file: 'pictures/logo.png', scope: 'theme' },
    { file: 'media/logo.png' },
  ]);
  expect(await readdir(join(home, 'Source/media'))).toContain('logo.png');
});

test('a whole section is one again, also in a presentation without any', async () => {
  const { source, target, readable } = await sourceAndTarget();
  const { slides } = source.session.presentation;
  const copied = slides.filter(({ section }) => section === 'together').map(({ id }) => id);
  // The last argument is what tells a whole section from single slides that happen to share one;
  // the other tests leave it out.
  const clipboard = await slidesForCopy(source.session.host, copied, true);
  const paste = () =>
    pasteSlides(target, { clipboard, afterSlideId: 'texts', readable, bringsLayouts: async () => false });
  // Lists each section as its name and its number of slides. The default covers a presentation
  // that has no sections at all, where the property is missing.
  const sections = () => {
    const { sections: all = [], slides: shown } = target.session.presentation;
    return all.map(({ id, name }) => [name, shown.filter(({ section }) => section === id).length]);
  };
  await paste();
  const more = copied.length;
  // Counted in the source, which still equals what the target was before the paste. The sections
  // around the new one must keep exactly these slides.
  const [own, last] = ['objects', 'motion'].map((id) => slides.filter(({ section }) => section === id).length);
  // The pasted section stands beside the one of the same name and isn't merged with it, and no
  // section beside it is split.
  expect(sections()).toEqual([
    ['Objects', own],
    ['Together', more],
    ['Together', more],
    ['In motion', last],
  ]);
  await target.mutate({ operation: { type: 'deleteAllSections' } });
  await paste();
  // The slides that were there have no section any more, so they are gathered in an untitled one.
  // They number the gallery's slides plus those of the first paste: 20 slides and 4 copied ones
  // would make 24, followed by the new section of 4.
  expect(sections()).toEqual([
    ['Untitled section', slides.length + more],
    ['Together', more],
  ]);
});

test('words are read from the side from which they were written, in every language that the theme was copied for', async () => {
  // The folder name joins locale and theme, so en basic and en editorial can stand side by side in
  // one home.
  const written = async (locale: string, title: string, themeKey = 'basic') => {
    const name = `${locale} ${themeKey}`;
    await createPresentationFolder(home, name, SHIPPED, {
      theme: { themeKey },
      locale,
      systemFolderOf: () => undefined,
    });
    const runtime = await openQuietly(join(home, name));
    open.push(runtime);
    const operation = { type: 'insertSlide', slideId: 'words', layout: 'body', text: { title } } as const;
    await runtime.mutate({ operation });
    return runtime;
  };
  // The title mixes Hebrew with a Latin word, so it reads differently depending on the side from
  // which the line starts.
  const hebrew = await written('he', 'שלום VelMora!');
  const english = await written('en', 'Hello!');
  const persian = await written('fa', 'سلام!');
  const readable = { open: () => open.map(({ session }) => session.host.folder), recent: async () => [] };
  const pasted = async (from: PresentationRuntime, to: PresentationRuntime) => {
    const clipboard = await slidesForCopy(from.session.host, ['words']);
    await pasteSlides(to, { clipboard, readable, bringsLayouts: async () => true });
    // Reads the slide as it is written in the document, where objects are overrides by id, and not
    // the resolved list that session.presentation gives.
    return to.session.host.core.document.slides.at(-1)!.objects;
  };
  // The direction is noted on the slide itself, since the target's theme would otherwise apply its
  // own.
  const said = (direction: string) => ({ title: { type: 'override', properties: { 'text-direction': direction } } });
  expect(await pasted(hebrew, english)).toMatchObject(said('rtl'));
  expect(await pasted(english, hebrew)).toMatchObject(said('ltr'));
  const places = ({ session }: PresentationRuntime, slide: number) =>
    session.presentation.slides.at(slide)!.objects.map((object) => [object.id, 'frame' in object && object.frame]);
  // The Hebrew presentation has received the English slide at its end by now, so its own slide is
  // the last but one.
  expect(places(english, -1)).toEqual(places(hebrew, -2)); // what is read first stays first

  const editorial = await written('en', 'Hello!', 'editorial');
  await pasted(hebrew, editorial);
  // The expected places come from a Hebrew presentation made with the editorial theme, so the
  // paste has to use the places that this theme has for right-to-left writing, not those of the
  // basic theme.
  expect(places(editorial, -1)).toEqual(places(await written('he', 'שלום!', 'editorial'), -1));
  // Persian and Hebrew are both written from right to left, so the slide needs no override at all.
  expect(await pasted(persian, hebrew)).toEqual({});
});

test('slides have their size again when they come back from a presentation of another one', async () => {
  const [source, target] = [await presentation('Source', async () => {}), await presentation('Target', async () => {})];
  const to = { width: 1440, height: 1080 };
  // Both presentations are copies of the same gallery, so the source's size is also the target's
  // size before the change.
  const from = source.session.host.theme.resolved.master.size;
  await changeSlideSize(target.session, { themeKey: 'basic', from, to, policy: 'fit' });
  const readable = { open: () => open.map(({ session }) => session.host.folder), recent: async () => [] };
  const goesOver = async (id: string, there: PresentationRuntime, here: PresentationRuntime) => {
    const clipboard = await slidesForCopy(there.session.host, [id]);
    const pasted = await pasteSlides(here, { clipboard, readable, bringsLayouts: async () => false });
    // The result is a union, and the cast picks the form that a completed paste has. The new id is
    // needed because the copy may not keep the old one.
    return (pasted as { slideIds: readonly string[] }).slideIds[0]!;
  };
  // Flattens the frames to whole numbers, since scaling to another size and back leaves fractions:
  // 99.9998 and 100 count as the same place.
  const places = ({ session }: PresentationRuntime, id: string) =>
    session.presentation.slides
      .find((slide) => slide.id === id)!
      .objects.flatMap((object) => ('frame' in object ? Object.values(object.frame).map(Math.round) : []));
  // The inner call runs first and takes the slide to the target; the outer one brings it back,
  // where it stands beside the untouched original for comparison.
  const back = await goesOver(await goesOver('shapes', source, target), target, source);
  expect(places(source, back)).toEqual(places(source, 'shapes'));
});

test('slides that were cut are the same ones where they are pasted first', async () => {
  const { source, readable } = await sourceAndTarget();
  const slides = () => source.session.presentation.slides;
  const before = slides();
  const ids = before.slice(1).map(({ id }) => id);
  // The slides have to be copied while they still exist; deleting them afterwards completes the
  // cut.
  const clipboard = await slidesForCopy(source.session.host, ids);
  await source.mutate({ operation: { type: 'deleteSlides', slideIds: ids } });
  const left = slides();
  const paste = () =>
    pasteSlides(source, { clipboard, afterSlideId: left.at(-1)!.id, readable, bringsLayouts: async () => false });
  expect(await paste()).toMatchObject({ slideIds: ids });
  // The section is left out of the comparison, because a pasted slide takes its section from where
  // it lands.
  const withoutPlace = ({ section: _section, ...slide }: (typeof before)[number]) => slide;
  expect(slides().slice(1).map(withoutPlace)).toEqual(before.slice(1).map(withoutPlace));
  // The first paste took the old ids again, so the second one must give new ones.
  expect(await paste()).not.toMatchObject({ slideIds: ids });
  // With 5 slides the counts run 5, 1 after the cut, 5 after the first paste and 9 after the
  // second. Two undos therefore lead to 5 and then 1, and the third one takes back the cut itself.
  for (const expected of [before.length, left.length]) {
    await source.turnHistory('undo');
    expect(slides()).toHaveLength(expected);
  }
  await source.turnHistory('undo');
  expect(slides()).toEqual(before);
});

test.each([
  { named: 'by hand', ids: ['closing', 'agenda', 'intro'] },
  { named: 'by hand, as others are here', ids: ['closing', 'agenda', 'intro'], areTaken: true },
  { named: 'by chance', ids: ['slide-k7m2qx', 'slide-b2c3d4', 'slide-zxwvts'] },
])('links find slides that come one after the other, and go back; named $named', async ({ ids, areTaken }) => {
  const source = await presentation('Source', async () => undefined);
  const target = await presentation('Target', async (root) => {
    const path = join(root, 'presentation.velc');
    const written = JSON.parse(await readFile(path, 'utf8')) as object;
    // Both folders are copies of one gallery and would share its id, so the target gets another
    // one to count as a different presentation.
    await writeFile(path, JSON.stringify({ ...written, id: '0f8fad5b-d9cb-469f-a165-70867728950e' }));
  });
  const readable = { open: () => open.map(({ session }) => session.host.folder), recent: async () => [] };
  const [first, second, third] = ids as [string, string, string];
  // The links form a ring: the first slide leads to the second, the second to the third, and the
  // third back to the first.
  const words = { [first]: second, [second]: third, [third]: first };
  for (const [slideId, next] of Object.entries(words)) {
    const slide = { type: 'insertSlide', slideId, layout: 'body' } as const;
    await source.mutate({ operation: { ...slide, text: { title: `[To ${next}](slide:${next})` } } });
    // The target gets slides with the same ids but other words, so a link that kept its old id
    // would lead to the wrong slide.
    if (areTaken) await target.mutate({ operation: { ...slide, text: { title: 'Another one' } } });
  }
  const goesOver = async (id: string, from: PresentationRuntime, to: PresentationRuntime): Promise<string> => {
    const clipboard = await slidesForCopy(from.session.host, [id]);
    // Deleted between copying and pasting, so each slide is moved. When the next one is copied,
    // the earlier ones are gone from where they came from.
    await from.mutate({ operation: { type: 'deleteSlides', slideIds: [id] } });
    const pasted = await pasteSlides(to, { clipboard, readable, bringsLayouts: async () => false });
    return (pasted as { slideIds: readonly string[] }).slideIds[0]!;
  };
  const leadsTo = ({ session }: PresentationRuntime, id: string) =>
    session.presentation.slides.find((slide) => slide.id === id)!.slideLinks.map(({ slideId }) => slideId);

  const there: string[] = [];
  for (const id of ids) there.push(await goesOver(id, source, target));
  // Links are compared with the ids that the slides got here, which may be new. The first slide
  // arrived before the one it leads to, so its link must be right once that one has followed.
  expect(there.map((id) => leadsTo(target, id))).toEqual([[there[1]], [there[2]], [there[0]]]);
  const back: string[] = [];
  // They return in the opposite order, so links are also tried with the last slide arriving first.
  // unshift puts the ids back into the original order for the check below.
  for (const id of there.toReversed()) back.unshift(await goesOver(id, target, source));
  expect(back.map((id) => leadsTo(source, id))).toEqual([[back[1]], [back[2]], [back[0]]]);
});

test('slides that can’t be pasted leave no files behind', async () => {
  const source = await presentation('Source', async (root) => {
    // Other contents under a name that the target has too, so this picture can't share the
    // target's file and needs one of its own.
    await writeFile(join(root, 'media/window.jpg'), TINY_PICTURES.jpeg);
    await unlink(join(root, 'media/film.webm'));
    // A folder in place of the film can't be copied as a file, which makes the paste fail although
    // the other files are fine.
    await mkdir(join(root, 'media/film.webm'));
  });
  const target = await presentation('Target', async () => undefined);
  const readable = { open: () => open.map(({ session }) => session.host.folder), recent: async () => [] };
  const ids = source.session.presentation.slides.map(({ id }) => id);
  const clipboard = await slidesForCopy(source.session.host, ids);
  const media = () => readdir(join(home, 'Target/media'));
  const before = await media();
  const paste = () => pasteSlides(target, { clipboard, readable, bringsLayouts: async () => false });
  await expect(paste()).rejects.toThrow();
  expect(await media()).toEqual(before);
  // The clipboard is the same as before and yet the next paste succeeds, so the files are looked
  // up when pasting and not when copying. A missing file, unlike an unreadable one, doesn't stop
  // it.
  await rm(join(home, 'Source/media/film.webm'), { recursive: true });
  expect(await paste()).toMatchObject({ status: 'applied' });
  expect(await media()).toContain('window-2.jpg');
});

test('a file that slides miss doesn’t hold them back, and no other one stands in for it', async () => {
  const name = 'media/Größe.jpg';
  const source = await presentation('Source', async (root) => {
    await unlink(join(root, 'media/film.webm')); // the other presentation has one, which these slides never showed
    const written = await readFile(join(root, 'presentation.velc'), 'utf8');
    // The document writes ö as one character, while the file's name on disk has o followed by a
    // combining mark. Compared as plain strings they differ, so the picture is found only if both
    // forms count as the same name.
    await writeFile(join(root, 'presentation.velc'), written.replaceAll('media/window.jpg', name.normalize('NFC')));
    await rename(join(root, 'media/window.jpg'), join(root, name.normalize('NFD'))); // as archives may bring it back
  });
  const target = await presentation('Target', async () => undefined);
  const readable = { open: () => open.map(({ session }) => session.host.folder), recent: async () => [] };
  const ids = source.session.presentation.slides.map(({ id }) => id);
  const clipboard = await slidesForCopy(source.session.host, ids);
  await pasteSlides(target, { clipboard, readable, bringsLayouts: async () => false });
  // Without a slide to paste after, the copies are at the end, so the last ones are exactly those
  // that were pasted.
  const slides = target.session.host.core.document.slides.slice(-ids.length);
  const used = [...presentationFileUses({ slides }).keys()];
  // The missing film gets a free name instead of its old one, under which the slides would
  // suddenly show the target's film.
  expect(used).toContain('media/film-2.webm');
  expect(used).not.toContain('media/film.webm');
  expect(used).toContain('media/window.jpg'); // the same picture is here under this name
});
