/** A deck leaves the house: as a PowerPoint file that others change, as a link, as a PDF and as pictures, all alike. */
import { execFile } from 'node:child_process';
import { cp, mkdtemp, readdir, readFile, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { chromium } from 'playwright';
import { expect, onTestFinished, test } from 'vitest';
import { findBrowser, onPath } from '../../packages/shell/src/find-programs.mjs';
import { extractZipArchive } from '../../packages/storage/src/archives/read-zip.ts';
import { chooseExport } from './export-menu.ts';
import { changeWords, hasLibreOffice } from './libre-office.ts';
import { pdfWords } from './pdf-words.ts';
import { openBesideServices, publishLink } from './publish-link.ts';
import { pictureAtRest, pictureDifference } from './shown-pictures.ts';
import { pushBack, shownSlide, shownWords, TELEPHONE, watched } from './web-viewer.ts';

/**
 * A program that ends with an error rejects here and so fails the test.
 */
const run = promisify(execFile);

// One deck goes through each way out in turn. The PNGs are the measure: the web viewer and the
// printed pages are both compared with them, so they have to be exported before the first call of
// `alike`.
test('a deck is changed in another program, played from its link, printed and drawn, and looks the same', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-handed-on-'));
  const folder = join(place, 'Talk');
  await writeDeck(folder);
  const { editor, site } = await openBesideServices(folder, { place, state: join(place, 'state') });

  // Gives the path of what was exported, which lands beside the deck's folder. `told` is the name
  // in the message and on the disk: a file, or a folder for the PNGs.
  const exported = async (entry: 'PDF…' | 'PNGs…' | 'PowerPoint…', title: string, told: string) => {
    await chooseExport(editor, entry, title);
    await editor.press('Enter');
    await editor.shows(`Exported “${told}”.`, 240_000);
    return join(place, told);
  };
  const powerPoint = await exported('PowerPoint…', 'Export PowerPoint', 'Talk.pptx');
  await editor.shows('PowerPoint exported');
  const report = await editor.text('.scene-export-report');
  const slides = await slidesIn(powerPoint);
  const [cards, moved] = slides;
  expect(cards).toMatchObject({ clicks: 3, notes: expect.stringContaining('One card at a time.') });
  // The way of the card isn't a click effect in PowerPoint. The slide shows its end instead, and
  // the report has to say so.
  expect(moved!.clicks).toBe(0);
  expect(report).toContain('The object shows as it is after the last step.');
  // Whatever is a picture in the file but wasn't one in the deck has been drawn as an image. The
  // report must list just as many objects, or it would hide a loss from the author.
  const drawnAnew = slides.reduce((sum, slide) => sum + slide.pictures, 0) - (await picturesOf(folder));
  expect(drawnAnew).toBeGreaterThan(5);
  const told = `[...document.querySelectorAll('.scene-export-changes > li')]
    .filter((change) => change.textContent.includes(' as an image'))
    .flatMap((change) => [...change.querySelectorAll('button')])
    .filter((object) => !object.textContent.includes('(Window)')).length`; // photos have been pictures before
  expect(await editor.window.page.runScript(told)).toBe(drawnAnew);
  if (hasLibreOffice) {
    const changed = join(place, 'Changed.pptx');
    // The file goes through another program and is read again: the changed word must be there, and
    // the clicks and notes must have outlived the saving.
    await changeWords(powerPoint, changed, 'Build', 'Mend');
    const [first] = await slidesIn(changed);
    expect(first).toMatchObject({
      words: expect.stringContaining('Plan|Mend|Show'),
      clicks: 3,
      notes: expect.stringContaining('One card at a time.'),
    });
  }

  const pdf = await exported('PDF…', 'Export PDF', 'Talk.pdf');
  expect(pdfWords(await readFile(pdf))).toContain('Build');
  const pictures = await exported('PNGs…', 'Export slides as PNGs', 'Talk slides');
  const url = await publishLink(editor, site);
  const browser = await chromium.launch({ executablePath: findBrowser()! });
  onTestFinished(() => browser.close());
  const viewport = { width: 1280, height: 768 };
  const { page, shows, problems } = await watched(browser, url, { viewport });
  const clip = await shownSlide(page);
  const viewer = { picture: () => page.screenshot({ clip }) };
  const alike = async (slide: number) => {
    // The PNGs have two digits in their names, so slide 3 is `slide-03.png`.
    const number = String(slide).padStart(2, '0');
    const drawn = await readFile(join(pictures, `slide-${number}.png`));
    const played = await pictureAtRest(viewer);
    await keep(`web-${number}`, played);
    // A soft expectation lets the test go on, so one run tells of each slide that differs.
    expect.soft(await pictureDifference(played, drawn), `slide ${slide} on the web`).toBeLessThan(1);
    // Without this program the printed pages aren't compared, but the web still is.
    if (!onPath('pdftoppm')) return;
    const printed = join(place, `page-${number}`);
    // `-f` and `-l` name the same page, so just one is drawn. `-singlefile` keeps the page number
    // out of the name, which makes it exactly `printed` with `.png`.
    await run('pdftoppm', ['-r', '72', '-png', '-singlefile', '-f', number, '-l', number, pdf, printed]);
    expect.soft(await pictureDifference(await readFile(`${printed}.png`), drawn), `page ${slide}`).toBeLessThan(2);
  };
  await shows('Three cards');
  for (const word of ['Plan', 'Build', 'Show']) {
    // Each word must be missing before its key and there after it, which proves that a press plays
    // one step and not several.
    expect(await shownWords(page)).not.toContain(word);
    await page.keyboard.press('ArrowRight');
    await shows(word);
  }
  await alike(1);
  // The space bar goes on to the second slide, as all three cards have come. PageDown then plays
  // its only step, so the card is compared at the end of its way, where the export shows it.
  await page.keyboard.press(' ');
  await shows('On a bent way');
  await page.keyboard.press('PageDown');
  await alike(2);
  for (const [slide, heading] of FLAT_SLIDES) {
    await page.keyboard.press('ArrowRight');
    await shows(heading);
    await alike(slide);
  }
  expect(problems).toEqual([]);

  const telephone = await watched(browser, url, TELEPHONE);
  await telephone.shows('Three cards');
  // The slide fills the width of the telephone: 390 × 9 / 16 is 219.375, so its height is 219.
  expect(await shownSlide(telephone.page)).toMatchObject({ x: 0, width: 390, height: 219 });
  // Three taps bring the cards, and the fourth goes on to the next slide.
  for (const word of ['Plan', 'Build', 'Show', 'On a bent way']) {
    await telephone.page.touchscreen.tap(200, 300);
    await telephone.shows(word);
  }
  await keep('telephone', await telephone.page.screenshot());
  await pushBack(telephone.page);
  await telephone.shows('Three cards');
  expect(telephone.problems).toEqual([]);
}, 900_000);

/** Those behind the cards, on which nothing waits for a click. */
const FLAT_SLIDES = [
  [3, 'Shapes'],
  [4, 'Texts'],
  [5, 'Growing texts, columns and paths'],
  [6, 'Words on their way'],
  [7, 'Lines, paths and icons'],
] as const;

const GALLERY = resolve(import.meta.dirname, '../../fixtures/gallery');

/** The gallery behind two slides of cards: on one they rise with their clicks, on the other one goes on a bent way. */
async function writeDeck(folder: string): Promise<void> {
  await cp(GALLERY, folder, { recursive: true });
  const file = join(folder, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8'));
  const heading = {
    id: 'heading',
    type: 'text',
    frame: { x: 96, y: 72, width: 1728, height: 96 },
    'text-style': 'heading',
  };
  // These ids tie three things together: the objects, the steps that let them rise and the text
  // blocks in `slides.md`.
  const names = ['plan', 'build', 'show'];
  const objects = [
    heading,
    ...names.map((id, index) => {
      // The cards begin at 196, 770 and 1344. The last ends at 1724, which leaves 196 on the right
      // of a slide 1920 wide, too.
      return { id, type: 'shape', frame: { x: 196 + index * 574, y: 240, width: 380, height: 280 } };
    }),
  ];
  const rise = (id: string) => ({
    id: `${id}-comes`,
    effects: { [id]: { type: 'enter', effect: 'rise', duration: 0.2 } },
  });
  const way = { geometry: 'M0 0 C0.3 -0.34 0.64 -0.34 1 0' };
  // The last card goes from 1344, 240 to 770, 680, which is below the middle one, whose lower edge
  // is at 520.
  const there = { time: 0.3, value: { x: 770, y: 680 }, interpolation: 'ease-in-out', 'motion-path': way };
  deck.slides.cards = {
    layout: 'blank',
    transition: { type: 'carry-over', duration: 0.2 },
    objects,
    steps: names.map(rise),
  };
  deck.slides.moved = {
    layout: 'blank',
    objects,
    steps: [{ id: 'goes', curves: { 'show.frame.position': { keyframes: { there } } } }],
  };
  deck.slides.space = { layout: 'blank', objects: [heading] }; // what stands in space is drawn for minutes here
  await writeFile(file, JSON.stringify(deck));
  const slide = (id: string, title: string) => `<!-- slide: ${id} -->

<!-- text: heading -->
${title}
<!-- text: plan -->
Plan
<!-- text: build -->
Build
<!-- text: show -->
Show
`;
  const cards = `${slide('cards', 'Three cards')}<!-- notes -->\nOne card at a time.\n\n${slide('moved', 'On a bent way')}\n`;
  const words = join(folder, 'slides.md');
  // Both slides go before the first one of the gallery that is compared, which makes them slides 1
  // and 2 and `shapes` slide 3. `$&` puts the marker back behind them.
  await writeFile(words, (await readFile(words, 'utf8')).replace('<!-- slide: shapes -->', `${cards}$&`));
}

/** How many objects are pictures on the slides, too. One has no file yet. */
async function picturesOf(folder: string): Promise<number> {
  const deck = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
  const slides = Object.values(deck.slides) as { readonly objects: readonly Record<'id' | 'type', string>[] }[];
  // The types are matched by a part of their name. Icons, videos and audio count because each is a
  // picture in PowerPoint as well.
  const isPicture = ({ id, type }: Record<'id' | 'type', string>) =>
    /image|icon|video|audio/.test(type) && id !== 'empty';
  return slides.flatMap(({ objects }) => objects.filter(isPicture)).length;
}

/**
 * `words` and `notes` hold the pieces of text joined by `|`, and `notes` is empty for a slide
 * without any.
 */
interface HandedSlide {
  readonly words: string;
  readonly notes: string;
  readonly clicks: number;
  readonly pictures: number;
}

/** What a PowerPoint file holds, whoever wrote it. */
async function slidesIn(file: string): Promise<readonly HandedSlide[]> {
  const parts = `${file}-parts`;
  await extractZipArchive(file, parts);
  const read = (path: string) => readFile(join(parts, 'ppt', path), 'utf8');
  // The folder also holds `_rels`, which doesn't match and falls out through the empty list.
  const numbers = (await readdir(join(parts, 'ppt/slides'))).flatMap(
    (name) => /^slide(\d+)\.xml$/.exec(name)?.[1] ?? [],
  );
  // Sorted as numbers, since as text `slide10` would come before `slide2`.
  const slides = numbers
    .toSorted((a, b) => Number(a) - Number(b))
    .map(async (number): Promise<HandedSlide> => {
      const slide = await read(`slides/slide${number}.xml`);
      // A slide names its notes only in its relations, and their number may differ from its own.
      const notes = /notesSlides\/[^"]*/.exec(await read(`slides/_rels/slide${number}.xml.rels`))?.[0];
      return {
        words: wordsIn(slide),
        notes: notes ? wordsIn(await read(notes)) : '',
        clicks: slide.match(/nodeType="clickEffect"/g)?.length ?? 0,
        pictures: slide.match(/<p:pic>/g)?.length ?? 0,
      };
    });
  return Promise.all(slides);
}

/**
 * XML entities stay as they are written, so an ampersand would be read as `&amp;`.
 */
const wordsIn = (part: string) => Array.from(part.matchAll(/<a:t>([^<]*)/g), ([, words]) => words).join('|');

/**
 * Keeps a picture to look at when `PICTURES` names a folder, which must exist already. Otherwise
 * it does nothing.
 */
const keep = async (name: string, picture: Uint8Array) => {
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/${name}.png`, picture);
};
