/**
 * Every slide of a presentation on one picture, to look at before somebody says that something is done:
 * `node scripts/run-script.mjs packages/app/scripts/contact-sheet.ts FOLDER... [--to FOLDER]`.
 */
import { mkdir, writeFile } from 'node:fs/promises';
import { basename, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { captureSlidePictures } from '../src/main/capture/capture-slides.ts';
import { withSlideOutputs, type SlideOutputs } from './slide-outputs.ts';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { to: { type: 'string', default: '.state/sheets' } },
});
if (positionals.length === 0) throw new Error('Name the folders of presentations');

const SLIDE_WIDTH = 960;
const COLUMNS = 3;
const GAP = 16;

await withSlideOutputs(async (outputs) => {
  await mkdir(values.to, { recursive: true });
  for (const folder of positionals) {
    // The folder is resolved before its last name is taken, so that `.` gives a name too. Folders
    // that share their last name share one picture, and the later one stays.
    const path = resolve(values.to, `${basename(resolve(folder))}.png`);
    await writeFile(path, await contactSheet(outputs, folder));
    process.stdout.write(`${path}\n`);
  }
});

async function contactSheet(outputs: SlideOutputs, folder: string): Promise<Uint8Array> {
  const document = await outputs.documentOf(folder, { includeSkipped: true });
  const pictures: string[] = [];
  try {
    // The sheet shows pictures at their own size, so they have to come out as wide as a column: a
    // document 1920 wide gets the factor 0.5.
    await captureSlidePictures(outputs, document, {
      factor: SLIDE_WIDTH / document.width,
      onPicture: (png) => pictures.push(`<img src="data:image/png;base64,${Buffer.from(png).toString('base64')}">`),
    });
  } finally {
    await document.cleanup();
  }
  const rows = Math.ceil(pictures.length / COLUMNS);
  const slideHeight = Math.round((SLIDE_WIDTH * document.height) / document.width);
  // Seven slides of 1920 by 1080 make 3 rows of pictures 540 high. With a gap around each, the
  // sheet is 3 * 976 + 16 = 2944 wide and 3 * 556 + 16 = 1684 high.
  const size = { width: COLUMNS * (SLIDE_WIDTH + GAP) + GAP, height: rows * (slideHeight + GAP) + GAP };
  const style = `body{margin:0;padding:${GAP}px;display:grid;grid-template-columns:repeat(${COLUMNS},${SLIDE_WIDTH}px);gap:${GAP}px;background:#888}img{display:block}`;
  const html = `<!doctype html><style>${style}</style>${pictures.join('')}`;
  const sheet = await outputs.hiddenPages.open({ size, source: { html } });
  try {
    // Without `await` the page would be closed while the frame is still being taken.
    return await sheet.frame();
  } finally {
    await sheet.close();
  }
}
