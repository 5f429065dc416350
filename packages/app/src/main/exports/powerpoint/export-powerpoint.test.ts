import { cp, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { extractZipArchive } from '@velmora/storage/archives/read-zip';
import { expect, onTestFinished, test, vi } from 'vitest';
import { presentationFromFolder } from '../../output/staged-document.ts';
import { ScratchFolders } from '../../run-folders.ts';
import { HeldFolders } from '../../serving/held-folders.ts';
import { type PowerPointExportOptions, savePowerPoint } from './save-powerpoint.ts';

const SLIDES = `---
velmora: "1.0"
id: "4d36292f-bf99-491a-aabe-defa1f9112dc"
---

<!-- section: first -->
# Part
<!-- slide: one -->

<!-- text: words -->
Two lines &\\
of words

<!-- notes -->
Say *hello*.
<!-- section: second -->
# Part
<!-- slide: hidden -->
<!-- slide: two -->
`;
const words = { id: 'words', type: 'text', frame: { x: 144, y: 0, width: 720, height: 300 }, opacity: 0.5 };
const DECK = {
  velmora: '1.0',
  type: 'presentation',
  id: '4d36292f-bf99-491a-aabe-defa1f9112dc',
  theme: 'basic',
  slides: {
    one: { layout: 'blank', objects: [words] },
    hidden: { layout: 'blank', skipped: true },
    two: { layout: 'blank' },
  },
};

async function openDeck() {
  const folder = await mkdtemp(join(tmpdir(), 'powerpoint-'));
  onTestFinished(() => rm(folder, { recursive: true, force: true }));
  vi.stubEnv('VELMORA_STATE_DIR', join(folder, 'state'));
  onTestFinished(() => void vi.unstubAllEnvs());
  const root = join(folder, 'deck');
  await cp(resolve('packages/app/bundled/themes/basic'), join(root, 'themes/basic'), { recursive: true });
  await writeFile(join(root, 'presentation.velc'), JSON.stringify(DECK));
  await writeFile(join(root, 'slides.md'), SLIDES);
  const scratch = new ScratchFolders(join(folder, 'scratch'));
  const services = {
    heldFolders: new HeldFolders({ serve: () => () => undefined }),
    scratch,
    measuringPage: { measure: async (_style: string, slides: readonly unknown[]) => slides.map(() => ({})) },
  };
  const presentation = await presentationFromFolder(root, resolve('.shipped/bundled/fonts'));
  const file = join(folder, 'deck.pptx');
  const save = (options?: PowerPointExportOptions) => savePowerPoint(services, presentation, file, options);
  return { folder, file, scratch, save };
}

test('words, notes, sections and skipped slides are in the file', async () => {
  const { folder, file, scratch, save } = await openDeck();
  const { report } = await save();
  expect(report).toMatchObject({
    slideCount: 3,
    warnings: [{ slideId: 'one', sentence: expect.stringContaining('notes') }],
  });
  await extractZipArchive(file, join(folder, 'parts'));
  const part = (path: string) => readFile(join(folder, 'parts/ppt', path), 'utf8');

  const slide = await part('slides/slide1.xml');
  expect(slide).toMatch(/<a:off x="914400" y="0"\/><a:ext cx="4572000" cy="1905000"\/>/);
  expect(slide).toMatch(/<a:t>Two lines &amp;<\/a:t><\/a:r><a:br>.*<a:t>of words<\/a:t>/);
  expect(slide).toContain('<a:alpha val="50000"/>');
  expect(await part('notesSlides/notesSlide1.xml')).toContain('<a:t>Say hello.</a:t>');
  expect(
    await Promise.all([2, 3].map(async (number) => (await part(`slides/slide${number}.xml`)).includes('show="0"'))),
  ).toEqual([true, false]);
  const sections = (await part('presentation.xml')).match(/<p14:section .*?<\/p14:section>/g);
  expect(sections).toEqual([
    expect.stringMatching(/name="Part".*<p14:sldId id="256"\/><\/p14:sldIdLst>/),
    expect.stringMatching(/name="Part".*<p14:sldId id="257"\/><p14:sldId id="258"\/>/),
  ]);
  expect(await readdir(scratch.folder)).toEqual([]);
});

test('an export that is stopped leaves the file that was there', async () => {
  const { folder, file, scratch, save } = await openDeck();
  await writeFile(file, 'the last one');
  const stopping = new AbortController();
  const work = save({ signal: stopping.signal, onSlide: () => stopping.abort(new Error('Enough')) });
  await expect(work).rejects.toThrow('Enough');
  expect(await readFile(file, 'utf8')).toBe('the last one');
  expect((await readdir(folder)).filter((name) => name.startsWith('.'))).toEqual([]);
  expect(await readdir(scratch.folder)).toEqual([]);
});
