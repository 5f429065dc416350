/*
 * Draws text on canvases inside the application's page and compares the pixels, so that fonts are
 * judged by their glyphs and not by their names. One test loads each shipped face and tells real
 * glyphs from the boxes of a last-resort font. The other puts a font from a package folder into a
 * copied theme, reads it back through the storage code, and compares its drawings with those of
 * the source files. In both, faces are loaded before anything is drawn, since a canvas doesn't
 * wait for a font.
 */
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { newFontScanner, SystemFonts } from '../../packages/app/src/main/fonts/computer-fonts.ts';
import { embedComputerFont } from '../../packages/app/src/main/fonts/theme-font-files.ts';
import { shippedFontAddress } from '../../packages/app/src/main/serving/shipped-assets.ts';
import { SERVED_FONT_FACES } from '../../packages/core/src/media/fonts/served-font-faces.ts';
import { admitFontRecords } from '../../packages/storage/src/resources/font-dependencies.ts';
import { discoverSelectedMaster } from '../../packages/storage/src/themes/select-master.ts';
import { startApplication } from './start-application.ts';

/** The last one is a code point that no version of Unicode has given a character yet. */
const SAMPLES = ['Zażółć', 'Ελλάδα', '日本語', '한국어', 'مرحبا', 'שלום', 'สวัสดี', 'हिन्दी', '👨‍👩‍👧', '\u{3FFF0}'];

test('the shipped fonts draw the scripts of the world without any font of the system', async () => {
  await using application = await startApplication();
  const { page } = application.windows()[0]!.window;
  const faces = SERVED_FONT_FACES.map((face) => ({ ...face, address: shippedFontAddress(face) }));
  // Each sample is drawn twice: with all families and the box font behind them, and with the box
  // font alone. Equal pixels mean that no family had a glyph. The box font must end the list, or
  // the browser would turn to fonts of the system and a missing script would pass as drawn.
  const drawn = await page.runScript(`(async () => {
    const faces = ${JSON.stringify(faces)};
    await Promise.all(faces.map(async ({ family, weight, style, unicodeRange, address }) => {
      const font = new FontFace(family, 'url(' + address + ')', { weight, style, unicodeRange });
      document.fonts.add(await font.load());
    }));
    const families = [...new Set(faces.map(({ family }) => family))].filter((family) => family !== 'Adobe NotDef');
    const context = new OffscreenCanvas(400, 60).getContext('2d', { willReadFrequently: true });
    const draw = (text, fonts) => {
      context.reset();
      context.font = '40px ' + fonts.map((family) => JSON.stringify(family)).join(', ');
      context.fillText(text, 10, 45);
      return context.getImageData(0, 0, 400, 60).data.join();
    };
    return ${JSON.stringify(SAMPLES)}.map((text) =>
      draw(text, [...families, 'Adobe NotDef']) === draw(text, ['Adobe NotDef']) ? 'boxes' : 'drawn');
  })()`);
  // The unassigned code point has to come out as boxes, which shows that the comparison can notice
  // a missing glyph at all.
  expect(drawn).toEqual(SAMPLES.map((_, index) => (index < SAMPLES.length - 1 ? 'drawn' : 'boxes')));
});

test('a font of the computer that a theme carries draws the same glyphs', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-fonts-'));
  onTestFinished(() => rm(place, { recursive: true }));
  const root = resolve(import.meta.dirname, '../..');
  await cp(join(root, 'packages/app/bundled/themes/basic'), join(place, 'themes/basic'), { recursive: true });
  const folder = join(root, 'node_modules/source-code-pro/VF');
  // Scans just this one folder, so the first family is the package's own, whatever the computer
  // has installed.
  const fonts = new SystemFonts({ scanFaces: newFontScanner([[folder]]), rested: async () => undefined });
  const [family] = await fonts.families();

  const { files } = await embedComputerFont(join(place, 'themes/basic'), family!, fonts);
  const path = join(place, 'themes/basic/master.json');
  const master = JSON.parse(await readFile(path, 'utf8')) as object;
  // Spread after the master's own members, these replace its fonts as a whole. One family serves
  // all three roles, so no other font is named there.
  const named = { fonts: { display: family, body: family, mono: family }, 'font-files': { [family!]: files } };
  await writeFile(path, JSON.stringify({ ...master, ...named }));
  // Reads the theme from disk again, so master.json must be written by now.
  const records = await admitFontRecords({ selectedMaster: await discoverSelectedMaster(place, 'basic') });
  const carried = records.flatMap(({ dataUrl }) => dataUrl ?? []);
  // Records without a data address were dropped above; equal lengths mean that each embedded file
  // came back.
  expect(carried).toHaveLength(files.length);

  const originals = await Promise.all((await fonts.faces()).map(({ file }) => readFile(file, 'base64')));
  await using application = await startApplication();
  // The carried fonts are drawn first, then the originals, all under the one name Probe. Each is
  // deleted after its turn, or the next drawing could use the font before it.
  const drawn = (await application.windows()[0]!.window.page.runScript(`(async () => {
    const context = new OffscreenCanvas(500, 60).getContext('2d', { willReadFrequently: true });
    const draw = async (address) => {
      const font = new FontFace('Probe', 'url(' + address + ')', { weight: '200 900' });
      document.fonts.add(await font.load());
      context.reset();
      context.font = '700 40px Probe';
      context.fillText('Größe & Ångström 0Oil', 5, 45);
      document.fonts.delete(font);
      return context.getImageData(0, 0, 500, 60).data.join();
    };
    const all = [];
    for (const address of ${JSON.stringify([...carried, ...originals.map((each) => `data:font/ttf;base64,${each}`)])}) {
      all.push(await draw(address));
    }
    return all;
  })()`)) as string[];
  // Splits the drawings where the carried ones end: with 2 carried and 2 originals, the first two
  // are after and the last two before.
  const [before, after] = [drawn.slice(carried.length), drawn.slice(0, carried.length)];
  // The carried files must differ from each other in what they draw. If they all fell back to one
  // font, the set would shrink to a single drawing.
  expect(new Set(after).size).toBe(carried.length);
  // Asks only that each carried drawing is found among the originals, in any order; an original
  // that has no counterpart doesn't matter.
  expect(after.every((glyphs) => before.includes(glyphs))).toBe(true);
});
