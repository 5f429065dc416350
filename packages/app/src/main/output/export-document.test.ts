import { cp, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ScratchFolders } from '../run-folders.ts';
import { HeldFolders } from '../serving/held-folders.ts';
import { exportDocumentFromFolder } from './export-document.ts';

const TINY_GIF = Buffer.from('R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7', 'base64');

test('an authored document brings what plays on its slides, with copies of the files', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'export-document-'));
  onTestFinished(() => rm(folder, { recursive: true, force: true }));
  vi.stubEnv('VELMORA_STATE_DIR', join(folder, 'state'));
  onTestFinished(() => void vi.unstubAllEnvs());
  const root = join(folder, 'gallery');
  await cp(resolve('fixtures/gallery'), root, { recursive: true });
  const file = join(root, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8'));
  const { pictures } = deck.slides;
  const change = (id: string, keys: object) =>
    Object.assign(
      pictures.objects.find((object: { id: string }) => object.id === id),
      keys,
    );
  change('heading', { 'text-style': 'title' });
  change('plain', { file: 'media/moves.gif' });
  change('sound', { 'start-on': 'slide', 'fade-in': 2 });
  change('video', { 'start-on': 'slide', loop: 'repeat' });
  pictures.steps = [{ id: 'film', effects: { video: { type: 'enter', effect: 'appear' } } }];
  deck.soundtrack = { files: ['media/gone.ogg', 'media/sound.ogg'] };
  await writeFile(join(root, 'media/moves.gif'), TINY_GIF);
  await writeFile(file, JSON.stringify(deck));

  const scratch = new ScratchFolders(join(folder, 'scratch'));
  const services = {
    heldFolders: new HeldFolders({ serve: () => () => undefined }),
    scratch,
    measuringPage: { measure: async (_style: string, slides: readonly unknown[]) => slides.map(() => ({})) },
    bundledFontsRoot: resolve('.shipped/bundled/fonts'),
  };
  const slideIds = new Set(['pictures']);
  const document = await exportDocumentFromFolder(root, services, { state: 'authored', slideIds });
  const [slide] = document.slides;
  expect(slide).toMatchObject({
    slideId: 'pictures',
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
  expect(document.soundtrack).toEqual({ sources: [slide!.media![1]!.src], loop: false, volume: 1 });

  const copyOf = (src: string) => join(document.fileRoot, /(\w+\/[\w.]+)\?/.exec(src)![1]!);
  const film = await readFile(copyOf(slide!.media![2]!.src));
  expect(film.equals(await readFile(join(root, 'media/film.webm')))).toBe(true);
  await document.cleanup();

  const paper = await exportDocumentFromFolder(root, services, { slideIds });
  expect(paper.slides).toEqual([{ slideId: 'pictures', index: slide!.index }]);
  await paper.cleanup();
  expect(await readdir(scratch.folder)).toEqual([]);
});
