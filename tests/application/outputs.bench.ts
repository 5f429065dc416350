/**
 * How long plain slides take from their folder to paper and pictures, with the start of the browser. Beside it stands what
 * that browser alone takes to print the same words as a plain page: less can't be had.
 */
import { cp, mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { chromium } from 'playwright';
import { openSlideOutputs, type OpenSlideOutputs } from '../../packages/app/scripts/slide-outputs.ts';
import { writePdfExport } from '../../packages/app/src/main/exports/pdf.ts';
import { writePngExport } from '../../packages/app/src/main/exports/png-folder.ts';
import { findBrowser } from '../../packages/shell/src/find-programs.mjs';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
const SLIDES = { sizes: [50, 200], unit: 'slides' };
const POINTS = ['A first point that says something', 'A second one with **bold** words', 'And a third one'];

async function writePlainSlides(folder: string, count: number): Promise<void> {
  const names = Array.from({ length: count }, (_, index) => `slide-${index + 1}`);
  const words = names.map(
    (name) =>
      `<!-- slide: ${name} -->\n\n<!-- text: title -->\nThe title of ${name}\n<!-- text: body -->\n- ${POINTS.join('\n- ')}\n`,
  );
  const slides = Object.fromEntries(names.map((name) => [name, { layout: 'body' }]));
  const deck = { velmora: '1.0', type: 'presentation', id: ID, theme: 'basic', slides };
  await mkdir(folder, { recursive: true });
  await cp(resolve('packages/app/bundled/themes/basic'), join(folder, 'themes/basic'), { recursive: true });
  await writeFile(join(folder, 'presentation.velc'), JSON.stringify(deck, null, 2));
  await writeFile(join(folder, 'slides.md'), `---\nvelmora: "1.0"\nid: "${ID}"\n---\n\n${words.join('\n')}`);
}

type Output = (outputs: OpenSlideOutputs, folder: string, target: string) => Promise<unknown>;

/** @param isFresh each run starts its own browsers */
async function output(slides: number, isFresh: boolean, write: Output) {
  const place = await mkdtemp(join(tmpdir(), 'velmora-bench-'));
  const folder = join(place, 'Talk');
  await writePlainSlides(folder, slides);
  let outputs: OpenSlideOutputs | undefined;
  let run = 0;
  const work = () => write(outputs!, folder, join(place, `out-${(run += 1)}`));
  return Object.assign(work, {
    async between() {
      if (isFresh) await outputs?.close();
      if (isFresh || !outputs) outputs = await openSlideOutputs();
    },
    async done() {
      await outputs?.close();
      await rm(place, { recursive: true, force: true, maxRetries: 5 });
    },
  });
}

const toPdf: Output = async (outputs, folder, target) =>
  writePdfExport(outputs, await outputs.documentOf(folder), `${target}.pdf`);

const toPictures: Output = async (outputs, folder, outputDirectory) =>
  writePngExport(outputs, await outputs.documentOf(folder), { outputDirectory });

function printPlainPage(slides: number) {
  const points = POINTS.map((point) => `<li>${point}</li>`).join('');
  const section = (_: unknown, index: number) =>
    `<section><h1>The title of slide-${index + 1}</h1><ul>${points}</ul></section>`;
  const html = `<!doctype html><style>section{height:1080px;break-after:page}</style>${Array.from({ length: slides }, section).join('')}`;
  return async () => {
    const browser = await chromium.launch({ executablePath: findBrowser() ?? 'chromium' });
    const page = await browser.newPage();
    await page.setContent(html);
    await page.pdf({ width: '1920px', height: '1080px' });
    await browser.close();
  };
}

export const benchmarks = [
  {
    name: 'Outputs: from a folder to its PDF',
    ...SLIDES,
    prepare: (slides: number) => output(slides, true, toPdf),
    reference: { name: 'the browser alone', prepare: printPlainPage },
  },
  {
    name: 'Outputs: to the same PDF again',
    ...SLIDES,
    prepare: (slides: number) => output(slides, false, toPdf),
  },
  {
    name: 'Outputs: from a folder to a picture of each slide',
    sizes: [10, 50],
    unit: 'slides',
    prepare: (slides: number) => output(slides, true, toPictures),
  },
];
