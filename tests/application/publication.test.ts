/** Presentations play on the web as they do in a show. */
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { type Browser, chromium } from 'playwright';
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest';
import { openSlideOutputs, type OpenSlideOutputs, scenePieces } from '../../packages/app/scripts/slide-outputs.ts';
import { publishScene } from '../../packages/app/src/main/web-publication/publish-scene.ts';
import { PublishedNames } from '../../packages/app/src/main/web-publication/published-names.ts';
import { writeWebPublication } from '../../packages/app/src/main/web-publication/write-folder.ts';
import { PIECE_PAGE_FILE } from '../../packages/app/src/shared/contracts/piece-page.ts';
import { SLIDES_PAGE_FILE } from '../../packages/app/src/shared/contracts/slides-page.ts';
import type { PublicationManifest } from '../../packages/app/src/shared/web-publication/page-record.ts';
import type { AnimationMoment } from '../../packages/core/src/animation/records.ts';
import { drained } from '../../packages/core/src/base/resumable.ts';
import type { AnimationScene } from '../../packages/core/src/render/animation-scene.ts';
import { installInterfaceText, text } from '../../packages/core/src/interface/text/current-text.ts';
import { translation } from '../../packages/core/src/interface/text/de/index.ts';
import { drawMoment, resolveMoment } from '../../packages/core/src/render/moment.ts';
import { findBrowser } from '../../packages/shell/src/find-programs.mjs';
import { sha256 } from '../../packages/storage/src/files/digests.ts';
import { copySlide, copySpaces } from './copy-space.ts';
import { copyShowDeck } from './show-deck.ts';
import { pdfWords } from './pdf-words.ts';
import { startPublishing, type StandInPublishing } from './stand-in-publishing.ts';
import { PLAYER_SITE, playWebVideo } from './stand-in-video-site.ts';
import { pushBack, shownSlide, shownWords, TELEPHONE, watched } from './web-viewer.ts';

const PATIENTLY = { timeout: 20_000 };

/**
 * Shared by the tests below and made once, as starting a browser and the slide outputs takes long.
 * Each test keeps to folders of its own in the common place.
 */
let place: string;
let outputs: OpenSlideOutputs;
let browser: Browser;
let service: StandInPublishing;

beforeAll(async () => {
  place = await mkdtemp(join(tmpdir(), 'velmora-publication-'));
  outputs = await openSlideOutputs([SLIDES_PAGE_FILE, PIECE_PAGE_FILE]);
  browser = await chromium.launch({ executablePath: findBrowser()! });
  service = await startPublishing();
});
afterAll(async () => {
  // The question marks cover a setup that failed halfway, when the later ones are still undefined.
  // The folder goes last, after everything that may use it is closed.
  await browser?.close();
  await outputs?.close();
  await service?.[Symbol.asyncDispose]();
  await rm(place, { recursive: true });
});

/**
 * Takes a presentation folder the whole way to a web folder: the document is read, its moving
 * models are filmed into pieces, and the publication is written with them. The films share one
 * folder, while each publication gets a new target.
 */
async function published(folder: string) {
  const document = await outputs.documentOf(folder, { state: 'authored' });
  const target = join(await mkdtemp(join(place, 'published-')), 'web'); // a new one for each try
  const { signal } = new AbortController();
  const films = scenePieces(outputs, join(place, 'films'), 180);
  const pieces = await films.publish(document, { signal, progress: () => undefined });
  const options = { ...outputs, resourcesFolder: resolve('.build'), pieces, signal };
  // The document's cleanup waits until the writing has settled, whether it succeeded or not,
  // because the writing still reads from the document.
  const manifest = await writeWebPublication(document, target, options).finally(document.cleanup);
  return { manifest, target };
}

/**
 * Bound to a folder and its manifest, this gives the service a function that finds a file by its
 * digest. The digest has to be one from the manifest; for another there is no path to read.
 */
const bytesIn =
  (folder: string, { files }: PublicationManifest) =>
  (sha256: string) =>
    readFile(join(folder, files.find((file) => file.sha256 === sha256)!.path));

test('a published deck plays forwards and back in the language of its author, and asks for nothing else', async () => {
  await copyShowDeck(join(place, 'Talk'));
  const english = text;
  // The words are put into the publication while it is written, so the German ones need to be
  // installed only for that long. They are shared by the whole process, which is why English comes
  // back even after a failure.
  installInterfaceText(translation('other'));
  const publishing = published(join(place, 'Talk'));
  const { manifest, target } = await publishing.finally(() => installInterfaceText(english));
  for (const { path, bytes, sha256: digest } of manifest.files) {
    // Reads each file back, so the manifest is compared with what is really on the disk and not
    // with what was meant to be written.
    const file = await readFile(join(target, path));
    expect([file.length, sha256(file)]).toEqual([bytes, digest]);
    if (path !== 'page.json') expect(path).toContain(digest); // an update keeps the address of what it doesn't change
  }
  const address = await service.show('talk', manifest, bytesIn(target, manifest));
  const { page, shows, problems, requests } = await watched(browser, address, {
    viewport: { width: 1280, height: 768 },
  });
  await shows('Shapes');
  await page.keyboard.press('ArrowRight');
  await shows('Gradient letters');
  expect(await page.locator('.web-spoken').textContent()).toMatch(/^Folie 2 von \d+\nTexts$/);
  await page.keyboard.press('End');
  await shows('In space');
  await page.keyboard.press('ArrowLeft');
  await shows('Here from the start');
  // Going back to this slide shows it before its click, with only what is there from the start.
  expect(await shownWords(page)).not.toContain('Comes with a click');
  await page.keyboard.press(' ');
  await page.getByRole('button', { name: 'Weiter' }).click();
  await shows('Comes with a click');
  await page.getByRole('button', { name: 'Vorherige Folie' }).click();
  await page.getByRole('button', { name: 'Vorherige Folie' }).click();
  await shows('Steps and effects');
  // Half the size at twice the density covers the same 1280 by 768 pixels, as a browser does when
  // it enlarges a page to 200 percent.
  const size = { width: 640, height: 384, deviceScaleFactor: 2, mobile: false }; // as when the page is twice as large
  await (await page.context().newCDPSession(page)).send('Emulation.setDeviceMetricsOverride', size);
  // The slide keeps its shape, 672 × 16 / 9 ≈ 1195, and is now larger than the page of 640 by 384,
  // so only a part of it can be seen at once.
  await expect.poll(() => shownSlide(page)).toMatchObject({ width: 1195, height: 672 });
  const { x, y } = await shownSlide(page);
  // While the slide is larger than the page, the arrows move it by 40 instead of changing slides.
  // One to the right gives -40 across; two down and one up give -80 + 40 = -40 along the height.
  // The same slide must still be there afterwards.
  for (const key of ['ArrowRight', 'ArrowDown', 'ArrowDown', 'ArrowUp']) await page.keyboard.press(key);
  await expect.poll(() => shownSlide(page), PATIENTLY).toMatchObject({ x: x - 40, y: y - 40 });
  await shows('Steps and effects');
  expect(problems).toEqual([]);
  // Addresses that carry their data in themselves ask nobody, so they are left out; whatever else
  // isn't from the service would be a request to somebody else.
  expect(requests.filter((url) => !url.startsWith(service.origin) && !url.startsWith('data:'))).toEqual([]);
});

test('a model that turns with a click is filmed: it plays, goes back, and goes over to the next slide', async () => {
  await copySpaces(join(place, 'Space'), [{ type: 'carry-over', duration: 0.2 }]);
  const { manifest, target } = await published(join(place, 'Space'));
  const record = await readFile(join(target, 'page.json'), 'utf8');
  const films = manifest.files.filter(({ mime }) => mime === 'video/mp4').length;
  expect([7, 8]).toContain(films); // the transition has two, and two of all may come out alike
  // The record may hold neither a path into the media folder nor a model's tree, since the page
  // plays films in their place.
  expect(record.match(/media\/[\w.]+|"tree"/)).toBeNull();
  const address = await service.show('space', manifest, bytesIn(target, manifest));
  const { page, problems, requests } = await watched(browser, address, { viewport: { width: 1280, height: 768 } });
  const layer = () =>
    page.evaluate(() => {
      const canvas = document.querySelector('.show-stage')!.shadowRoot!.querySelector('canvas')!;
      const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height);
      // Boils the canvas down to one number, or 0 while nothing is painted. From 7 on, each value
      // is added to 31 times the sum so far, so order counts too: a first value of 1 gives 218.
      // The remainder keeps the sum small enough to stay exact.
      return data.some((value) => value > 0) ? data.reduce((sum, value) => (sum * 31 + value) % 1e9, 7) : 0;
    });
  await expect.poll(layer, PATIENTLY).toBeGreaterThan(0);
  const before = await layer();
  await page.keyboard.press('ArrowRight');
  await expect.poll(layer, PATIENTLY).not.toBe(before);
  await page.keyboard.press('ArrowLeft');
  // Going back has to bring the very same pixels, not merely similar ones, since the numbers are
  // compared for equality.
  await expect.poll(layer, PATIENTLY).toBe(before);
  // The first press turns the model again and the second leaves the slide, so the transition with
  // its own films is played as well.
  for (const key of ['ArrowRight', 'ArrowRight']) await page.keyboard.press(key);
  const slide = () =>
    page.evaluate(() => {
      const root = document.querySelector('.show-stage')!.shadowRoot!;
      return root.querySelector('.layer:not([inert]) section')?.id;
    });
  await expect.poll(slide, PATIENTLY).toBe('slide-s2');

  const old = await watched(
    browser,
    address,
    { viewport: { width: 1280, height: 768 } },
    'delete globalThis.VideoDecoder',
  );
  await old.shows('In space');
  await old.page.keyboard.press('ArrowRight');
  // Without the decoder the films can't be painted on a canvas, so the layer has one picture
  // instead, and the page must not report a problem.
  expect(await old.page.locator('.layer:not([inert]) img').count()).toBe(1);
  expect([await old.page.locator('canvas').count(), old.problems]).toEqual([0, []]);
  expect([problems, requests.filter((url) => !url.startsWith(service.origin))]).toEqual([[], []]);
});

test('a video of another site plays over its picture, and leaves the keys to the viewer', async () => {
  const folder = join(place, 'Film');
  await copySlide(folder, 'pictures');
  await playWebVideo(folder);
  const { manifest, target } = await published(folder);
  const address = await service.show('film', manifest, bytesIn(target, manifest));
  const { page, problems } = await watched(browser, address, { viewport: { width: 640, height: 400 } });
  const marks = page.locator('.web-play-marks > button');
  await expect.poll(() => marks.count()).toBe(2);
  await page.setViewportSize({ width: 1280, height: 768 }); // before, there is no room for its player
  const player = () => page.frames().find((frame) => frame.url().startsWith(PLAYER_SITE));
  await expect.poll(() => player()?.url(), PATIENTLY).toMatch(/#Playing$/);
  await expect.poll(() => marks.count()).toBe(1); // on the film that waits
  await page.getByRole('button', { name: 'Play video' }).press('Enter');
  await expect.poll(() => marks.getAttribute('aria-label')).toBe('Pause video');
  // The click puts the focus into the frame of the other site, where key presses would normally
  // stay. The arrow must reach the viewer all the same, or the end is never shown.
  await page.getByTitle('Web video').click();
  const end = page.locator('.vq-end.is-shown');
  // The number of steps left isn't fixed here: each try presses once more until the end appears,
  // and by then the video has to be paused.
  await expect.poll(() => page.keyboard.press('ArrowRight').then(() => end.count()), PATIENTLY).toBe(1);
  await expect.poll(() => player()?.url()).toMatch(/#Paused$/);
  expect(problems).toEqual([]);
});

test('on a telephone, taps and pushes move it, and it prints whole', async () => {
  const { manifest, target } = await published(resolve('packages/app/bundled/examples/lesson'));
  const address = await service.show('lesson', manifest, bytesIn(target, manifest));
  const { page, shows, problems } = await watched(browser, address, TELEPHONE);
  await shows('Why do we have seasons?');
  // The slide takes the whole width of 390, and 390 × 9 / 16 = 219.375 is cut to 219.
  expect(await shownSlide(page)).toMatchObject({ width: 390, height: 219 });
  const printed = await page.pdf({ preferCSSPageSize: true });
  expect(pdfWords(printed)).toContain('seasons');
  expect(pdfWords(printed)).not.toMatch(/closer to the Sun|Slide 1 of/); // of the next slide, and for reading aloud
  // Latin-1 turns each byte into one character, so the plain parts of the binary file can be
  // searched without spoiling anything.
  const print = printed.toString('latin1');
  // One page of 720 points in width, for which the slide's shape gives a height of 405. The
  // pattern stops after "40", so a small difference from rounding doesn't matter.
  expect(print.match(/\/MediaBox \[0 0 720 40|\/Count \d+/g)).toEqual(['/MediaBox [0 0 720 40', '/Count 1']);
  await page.touchscreen.tap(200, 300);
  await shows('closer to the Sun?');
  await pushBack(page);
  await shows('Why do we have seasons?');
  expect(problems).toEqual([]);
});

// Draws every slide of the gallery twice, from its own scene and from the published one, and
// compares the markup. It needs no browser page of its own, and shows that publishing renames
// things without changing how they look.
test('published slides look as they did before, at all of their steps', async () => {
  const document = await outputs.documentOf('fixtures/gallery', { state: 'authored' });
  onTestFinished(document.cleanup);
  // Gets the ids of all slides before any is published, so a slide can also refer to one that
  // comes after it.
  const names = new PublishedNames(document.slides.map(({ slideId }) => slideId));
  for (const [index, { animationScene: scene }] of document.slides.entries()) {
    // The last argument answers with the same address whatever it is asked for; that is enough,
    // because lookAt removes addresses anyway.
    const made = await publishScene(scene!, `s${index + 1}`, names, async () => 'vq-file/p/1.jpg');
    const looks = [scene!, made].map((each) => {
      // Each step is looked at twice, shortly after its begin and at its shortest full length, and
      // the slide once before any step. Three steps make 1 + 3 × 2 = 7 looks.
      const steps = each.animation.steps.flatMap(({ id, minDuration }) =>
        [0.2, minDuration].map((time) => ({ stepId: id, time })),
      );
      return [{ stepId: null, time: 0 }, ...steps].map((moment) => lookAt(each, moment));
    });
    expect(looks[1]).toEqual(looks[0]);
    // The equal looks say nothing about names, which lookAt drops. So the scene itself is searched
    // for a file name, a name field and comments other than those with an id.
    expect(JSON.stringify(made)).not.toMatch(/window\.jpg|"name":|<!-- (?!id)/);
  }
});

/** The markup without the names in it. */
function lookAt(scene: AnimationScene, moment: AnimationMoment): string {
  const { html } = drained(drawMoment(drained(resolveMoment(scene, moment)), { surface: 'static' }));
  // Attributes that hold names or addresses go entirely, and numbered references keep only their
  // kind: "vq-clip-a1-2" becomes "vq-clip". Whatever else differs, such as a style, a word or the
  // order of elements, still makes the comparison fail.
  return html
    .replace(/ (?:id|aria-owns|src|href|title|aria-label|data-vq-[a-z\d-]+)(?:="[^"]*")?/g, '')
    .replace(/(vq-(?:filter|gradient|clip|text-path))-[\da-z-]+/g, '$1');
}
