/*
 * Makes export documents from a temporary copy of the gallery, so that tests can rewrite, age or
 * delete its files. `openGallery` gives the copy with the services, and its `change` edits the
 * presentation before a document is made. Documents then come from the folder in one call, or from
 * a presentation that was read first, which leaves room for changes in between. The tests compare
 * slide records, markup and the copied files behind the addresses, and clean up the documents they
 * get.
 */
import { cp, mkdtemp, readdir, readFile, rm, stat, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { joinCompositeRender } from '@velmora/core/render/join';
import { RenderMemo } from '@velmora/core/render/render-memo';
import { renderFiles } from '@velmora/storage/resources/render-files';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ScratchFolders } from '../run-folders.ts';
import { HeldFolders } from '../serving/held-folders.ts';
import type { ExportDocument } from './export-document.ts';
import { editorFileAddressing, outputFileAddressing } from './file-addresses.ts';
import { despiteChanges } from './files-changed.ts';
import { SharedOutputs } from './shared-outputs.ts';
import { exportDocumentFromFolder, exportDocumentOf, presentationFromFolder } from './staged-document.ts';

const TINY_GIF = Buffer.from('R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7', 'base64');

/**
 * Just the parts that a test rewrites. Other keys survive, since `change` writes back the whole
 * parsed object.
 */
interface DeckFile {
  readonly slides: Record<string, { objects: { id: string }[]; steps?: object; skipped?: boolean }>;
  soundtrack?: object;
}

/** A copy of the gallery, changed at will. */
async function openGallery() {
  const folder = await mkdtemp(join(tmpdir(), 'export-document-'));
  onTestFinished(() => rm(folder, { recursive: true, force: true }));
  vi.stubEnv('VELMORA_STATE_DIR', join(folder, 'state'));
  onTestFinished(() => void vi.unstubAllEnvs());
  const root = join(folder, 'gallery');
  // Resolved against the working directory, so the tests must start in the folder that holds
  // `fixtures`.
  await cp(resolve('fixtures/gallery'), root, { recursive: true });
  const file = join(root, 'presentation.velc');
  const scratch = new ScratchFolders(join(folder, 'scratch'));
  // No page is opened: measuring answers with one empty result per slide, and serving a folder
  // does nothing.
  const services = {
    heldFolders: new HeldFolders({ serve: () => () => undefined }),
    scratch,
    measuringPage: { measure: async (_style: string, slides: readonly unknown[]) => slides.map(() => ({})) },
    bundledFontsRoot: resolve('.shipped/bundled/fonts'),
  };
  return {
    root,
    scratch,
    services,
    // Reads the file anew each time, so that several changes add up. A document made earlier
    // doesn't see them.
    async change(write: (deck: DeckFile) => void) {
      const deck = JSON.parse(await readFile(file, 'utf8'));
      write(deck);
      await writeFile(file, JSON.stringify(deck));
    },
  };
}

/**
 * Takes the last folder and the name before the question mark, which is how `stagedPath` lays out
 * copies: "…/ab12/film.webm?v=…" gives "ab12/film.webm". A name with a hyphen wouldn't match, and
 * the call would throw.
 */
const copyOf = ({ fileRoot }: ExportDocument, src: string) => join(fileRoot, /(\w+\/[\w.]+)\?/.exec(src)![1]!);

test('an authored document brings what plays on its slides, with copies of the files', async () => {
  const { root, scratch, services, change } = await openGallery();
  await writeFile(join(root, 'media/moves.gif'), TINY_GIF);
  await change((deck) => {
    const pictures = deck.slides.pictures!;
    // An id that the gallery lacks makes `Object.assign` throw here, before a document is made.
    const give = (id: string, keys: object) =>
      Object.assign(
        pictures.objects.find((each) => each.id === id)!,
        keys,
      );
    give('heading', { 'text-style': 'title' });
    give('plain', { file: 'media/moves.gif' });
    give('sound', { 'start-on': 'slide', 'fade-in': 2 });
    give('video', { 'start-on': 'slide', loop: 'repeat' });
    give('web', { 'start-on': 'slide' });
    // The cover spans 1428 to 1748 across and the free video 0 to 320, so these two can't overlap:
    // `web` is expected to be covered, `free` isn't.
    const [cover, free] = [1428, 0].map((x) => ({ x, y: 700, width: 320, height: 180 }));
    const others = [
      { id: 'cover', type: 'shape', frame: cover },
      { id: 'free', type: 'web-video', url: 'https://vimeo.com/76979871', frame: free },
    ];
    pictures.objects.push(...others);
    const enter = { type: 'enter', effect: 'appear' };
    // One step lets both videos enter, so they start hidden. The sound has no effect and mustn't
    // carry the key at all.
    pictures.steps = [{ id: 'film', effects: { video: enter, web: enter } }];
    // The first file doesn't exist and has to drop out of the sources. The second is also the
    // slide's sound, so both get the same address.
    deck.soundtrack = { files: ['media/gone.ogg', 'media/sound.ogg'] };
  });

  const slideIds = new Set(['pictures']);
  const document = await exportDocumentFromFolder(root, services, { state: 'authored', slideIds });
  const [slide] = document.slides;
  // With a single slide chosen, its section is the whole body of the page.
  expect(slide).toMatchObject({
    slideId: 'pictures',
    html: document.page.body,
    heading: 'Pictures, videos and sound',
    notes: ['What to look for: pictures, videos and sound.'],
    animationScene: { links: { slideIds: [] } },
  });
  expect(slide!.animationScene!.animation.steps).toHaveLength(1);
  expect(slide!.media).toEqual([
    { kind: 'gif', target: { objectId: 'plain' }, src: expect.stringContaining('/moves.gif') },
    expect.objectContaining({ kind: 'audio', objectId: 'sound', autoplay: true, loop: false, fadeIn: 2 }),
    expect.objectContaining({ kind: 'video', objectId: 'video', loop: true, startsHidden: true }),
  ]);
  expect(slide!.media![1]).not.toHaveProperty('startsHidden');
  expect(slide!.webVideos).toMatchObject([
    { objectId: 'web', autoplay: true, covered: true, startsHidden: true },
    { objectId: 'free', autoplay: false, url: 'https://vimeo.com/76979871', frame: { x: 0, y: 700 } },
  ]);
  // Exactly `objectId`, `autoplay`, `url` and `frame`: `covered` and `startsHidden` are left out
  // rather than set to false.
  expect(Object.keys(slide!.webVideos![1]!)).toHaveLength(4);
  expect(document.soundtrack).toEqual({ sources: [slide!.media![1]!.src], loop: false, volume: 1 });

  const film = await readFile(copyOf(document, slide!.media![2]!.src));
  expect(film.equals(await readFile(join(root, 'media/film.webm')))).toBe(true);
  await document.cleanup();

  // Without a state the slides are final. Number, heading and notes must agree with the authored
  // document, while media, web videos and animation must be absent. The markup may differ, so it
  // is taken from the new page.
  const paper = await exportDocumentFromFolder(root, services, { slideIds });
  const { heading, titleId, notes, index, html } = { ...slide!, html: paper.page.body };
  expect(paper.slides).toEqual([{ slideId: 'pictures', index, html, heading, titleId, notes }]);
  await paper.cleanup();
  expect(await readdir(scratch.folder)).toEqual([]);
});

test('an output can name films where they lie: they aren’t copied then', async () => {
  const { root, services } = await openGallery();
  const presentation = await presentationFromFolder(root, services.bundledFontsRoot);
  const document = await exportDocumentOf(
    presentation,
    services,
    { state: 'authored', slideIds: new Set(['pictures']) },
    {
      addressing: {
        name: 'films in place',
        auxiliaryFileRoots: [{ key: 'author', root }],
        // Stills, posters and the rest go by the output's own addresses. Just `fileAddress` is
        // replaced: a video is named under the key `author`, which the auxiliary root makes
        // reachable, and other files under their copies.
        under(fileKey, known) {
          const [copies, own] = [outputFileAddressing(fileKey, known), editorFileAddressing('author', known)];
          const fileAddress: typeof own.fileAddress = (record) =>
            (record.kind === 'video' ? own : copies).fileAddress(record);
          return { ...copies, fileAddress };
        },
      },
    },
  );
  onTestFinished(document.cleanup);
  expect(document.auxiliaryFileRoots).toEqual([{ key: 'author', root }]);
  const media = document.slides[0]!.media!;
  expect(media.find(({ kind }) => kind === 'video')!.src).toContain('vq-file/author/media/film.webm');
  const copies = await readdir(document.fileRoot, { recursive: true });
  expect(copies.some((name) => name.endsWith('sound.ogg'))).toBe(true);
  expect(copies.some((name) => name.endsWith('film.webm'))).toBe(false);
});

test('a window’s next output takes over what hasn’t changed, and nothing that has', async () => {
  const { root, services } = await openGallery();
  const shared = new SharedOutputs(services);
  const window = { memo: new RenderMemo(), theme: await renderFiles.discoverTheme(root, 'basic') };
  const textOf = (name: string) => readFile(join(root, name), 'utf8');
  // Reads both texts from disk at each call, so edits between calls count, while `window` and
  // `shared` carry over what was made before.
  const output = async () => {
    const texts = { jsonText: await textOf('presentation.velc'), markdownText: await textOf('slides.md') };
    const pair = readCompositePresentation({ root, ...texts });
    const joined = await joinCompositeRender(pair, '1', renderFiles, window);
    const presentation = { joined, root, presentationName: 'Gallery', shared };
    const document = await exportDocumentOf(presentation, services, { state: 'authored' });
    onTestFinished(document.cleanup);
    const slideOf = (id: string) => document.slides.find(({ slideId }) => slideId === id)!;
    const film = slideOf('pictures').media!.find(({ kind }) => kind === 'video')!;
    return { presentation, document, slideOf, film: await stat(copyOf(document, film.src)) };
  };
  const first = await output();
  await first.document.cleanup();
  const words = await textOf('slides.md');
  await writeFile(join(root, 'slides.md'), words.replace('What to look for: pictures', 'Look at the pictures'));

  const second = await output();
  // The same inode means that the film wasn't copied again, although the first document had been
  // cleaned up.
  expect(second.film.ino).toBe(first.film.ino);
  expect(second.slideOf('pictures').notes[0]).toMatch(/^Look at the pictures/);
  // Identity, not equality: the scene of an untouched slide is the very object made before.
  const shapes = [first, second].map(({ slideOf }) => slideOf('shapes').animationScene);
  expect(shapes[1]).toBe(shapes[0]);

  await second.document.cleanup();
  // The bytes stay as they are; a new modification time is enough to ask for a new copy.
  await utimes(join(root, 'media/film.webm'), 1, 1);
  const third = await output();
  expect(third.film.ino).not.toBe(first.film.ino);
  await third.document.cleanup();

  // The author's folder is gone now, so the last output has to live on what was read and shared
  // earlier. That is why `shared` closes after it.
  await rm(root, { recursive: true });
  const left = { ...third.presentation, isLeft: true };
  const last = await exportDocumentOf(left, services, { state: 'authored' });
  expect(last.slides.map(({ html }) => html)).toEqual(third.document.slides.map(({ html }) => html));
  await last.cleanup();
  await shared.close();
});

test('what is made of a presentation whose theme changes meanwhile is made once more', async () => {
  const { root, services } = await openGallery();
  const master = join(root, 'themes/basic/master.json');
  let tries = 0;
  const document = await despiteChanges(async () => {
    const presentation = await presentationFromFolder(root, services.bundledFontsRoot);
    tries += 1;
    // Falls between reading and making, in the first try only. A line break changes nothing in the
    // JSON, yet the try must fail; the second reads the theme afresh and succeeds, within the
    // three allowed.
    if (tries === 1) await writeFile(master, `${await readFile(master, 'utf8')}\n`);
    return exportDocumentOf(presentation, services, { slideIds: new Set(['pictures']) });
  });
  expect(tries).toBe(2);
  await document.cleanup();
});
