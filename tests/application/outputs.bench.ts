/**
 * How long plain slides take from their folder to each kind of file, with the start of the browser. Beside it stands what
 * another program takes for the same: pandoc where it is installed, or the browser that prints a plain page.
 */
import { execFile } from 'node:child_process';
import { existsSync } from 'node:fs';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { delimiter, join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { chromium } from 'playwright';
import { openSlideOutputs, type OpenSlideOutputs, scenePieces } from '../../packages/app/scripts/slide-outputs.ts';
import { writeMovieExport } from '../../packages/app/src/main/exports/movie/export-movie.ts';
import { writePdfExport } from '../../packages/app/src/main/exports/pdf.ts';
import { writePngExport } from '../../packages/app/src/main/exports/png-folder.ts';
import { savePowerPoint } from '../../packages/app/src/main/exports/powerpoint/save-powerpoint.ts';
import { writeWebPublication } from '../../packages/app/src/main/web-publication/write-folder.ts';
import { MOVIE_PAGE_FILE } from '../../packages/app/src/shared/contracts/movie-page.ts';
import { PIECE_PAGE_FILE } from '../../packages/app/src/shared/contracts/piece-page.ts';
import { SLIDES_PAGE_FILE } from '../../packages/app/src/shared/contracts/slides-page.ts';
import { findBrowser } from '../../packages/shell/src/find-programs.mjs';
import { copySpace } from './copy-space.ts';
import { POINTS, writePlainSlides } from './plain-slides.ts';

const SLIDES = { sizes: [50, 200], unit: 'slides' };

/**
 * The target is a path without an ending. An output adds its own, or uses the path as a folder.
 */
type Output = (outputs: OpenSlideOutputs, folder: string, target: string) => Promise<unknown>;

interface OutputOptions {
  /** Each run starts its own browsers. */
  readonly isFresh?: boolean;
  /**
   * The size is whatever the benchmark counts in, slides or seconds, and the writer has to know
   * which.
   */
  readonly write?: (folder: string, size: number) => Promise<void>;
  /**
   * The pages that the outputs are opened with. An output that needs more than the page of the
   * slides must name them all, since the list replaces the default.
   */
  readonly pages?: readonly string[];
}

/**
 * Writes the source folder once and gives back a function that makes one output, with two more
 * attached to it. between has to be called before the first run, because it is what opens the
 * outputs, and done after the last.
 */
async function output(
  size: number,
  toOutput: Output,
  { isFresh = true, write = writePlainSlides, pages = [SLIDES_PAGE_FILE] }: OutputOptions = {},
) {
  const place = await mkdtemp(join(tmpdir(), 'velmora-bench-'));
  const folder = join(place, 'Talk');
  await write(folder, size);
  let outputs: OpenSlideOutputs | undefined;
  let run = 0;
  // Each run writes to a new target, out-1, then out-2, so none finds or overwrites the files of
  // the one before.
  const work = () => toOutput(outputs!, folder, join(place, `out-${(run += 1)}`));
  return Object.assign(work, {
    async between() {
      // A fresh benchmark closes what the last run used and opens it anew. Otherwise the first
      // opening serves for the rest, and the second condition is true just once.
      if (isFresh) await outputs?.close();
      if (isFresh || !outputs) outputs = await openSlideOutputs(pages);
    },
    // The outputs are closed before the folder that they read and wrote is removed.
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

const toPowerPoint: Output = async (outputs, folder, target) => {
  // Later entries win: the services replace entries of the same name in the outputs, and the
  // pieces made for this target replace both.
  const services = { ...outputs, ...outputs.services, pieces: scenePieces(outputs, target, 720) };
  return savePowerPoint(services, await outputs.presentationOf(folder), `${target}.pptx`);
};

const toWebPage: Output = async (outputs, folder, target) => {
  // This document brings its own cleanup, which runs whether the web page is written or fails.
  const document = await outputs.documentOf(folder, { state: 'authored' });
  // The resources are looked for in .build below the working directory, so the benchmark depends
  // on where it is started. Nobody keeps the controller, so this signal is not aborted.
  const options = { ...outputs, resourcesFolder: resolve('.build'), signal: new AbortController().signal };
  return writeWebPublication(document, target, options).finally(document.cleanup);
};

const toMovie: Output = async (outputs, folder, target) =>
  writeMovieExport({ ...outputs, ...outputs.services }, await outputs.presentationOf(folder), {
    place: `${target}.mp4`,
    options: { resolution: 1080, 'slide-delay': 0, 'click-delay': 0 },
  });

/**
 * The promise is rejected when the program cannot be started or ends with an error, so a failed
 * run does not pass for a fast one.
 */
const run = promisify(execFile);
/**
 * It looks through the folders of PATH without starting anything. Where pandoc is not found, the
 * helper below gives false, and spreading false into a benchmark adds nothing, so that one simply
 * has no reference.
 */
const isInstalled = (program: string) =>
  (process.env.PATH ?? '').split(delimiter).some((folder) => existsSync(join(folder, program)));

/**
 * One slide more than seconds gives as many steps between slides as seconds: a size of 10 writes
 * 11 slides with 10 steps.
 */
const writeMovingSlides = (folder: string, seconds: number) => writePlainSlides(folder, seconds + 1, true);

/** The same words, written by another tool that makes slides of Markdown. */
const pandoc = (format: 'revealjs' | 'pptx') =>
  isInstalled('pandoc') && {
    reference: {
      name: 'pandoc',
      // The Markdown is written here, outside the function that is returned, so a run consists of
      // pandoc alone. Repeated runs overwrite the same file in this folder.
      async prepare(slides: number) {
        const place = await mkdtemp(join(tmpdir(), 'velmora-bench-'));
        const words = Array.from(
          { length: slides },
          (_, index) => `## The title of slide-${index + 1}\n\n- ${POINTS.join('\n- ')}\n`,
        );
        // The line with the percent sign is pandoc's way to give the document its title. The
        // slides follow as headings of the second level.
        await writeFile(join(place, 'talk.md'), `% Talk\n\n${words.join('\n')}`);
        const work = () => run('pandoc', ['-s', '-t', format, 'talk.md', '-o', `talk.${format}`], { cwd: place });
        return Object.assign(work, { done: () => rm(place, { recursive: true }) });
      },
    },
  };

/** Frames of the same size, in which something moves all the time. */
function encodeFrames(seconds: number) {
  // ffmpeg makes the frames itself, 30 a second, so 10 seconds are 300 frames. The null format
  // throws the encoded result away, which leaves out the writing of a file.
  const frames = ['-f', 'lavfi', '-i', `testsrc2=size=1920x1080:rate=30:duration=${seconds}`];
  return () => run('ffmpeg', ['-v', 'error', ...frames, '-c:v', 'libx264', '-f', 'null', '-']);
}

function printPlainPage(slides: number) {
  const points = POINTS.map((point) => `<li>${point}</li>`).join('');
  const section = (_: unknown, index: number) =>
    `<section><h1>The title of slide-${index + 1}</h1><ul>${points}</ul></section>`;
  // A section is as high as the page that is printed below and ends with a page break, which gives
  // each slide a page of its own.
  const html = `<!doctype html><style>section{height:1080px;break-after:page}</style>${Array.from({ length: slides }, section).join('')}`;
  return async () => {
    // The browser is started and closed within the run, as it is for the fresh outputs. The PDF is
    // given back in memory, since no path is named.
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
    prepare: (slides: number) => output(slides, toPdf),
    reference: { name: 'the browser alone', prepare: printPlainPage },
  },
  {
    name: 'Outputs: to the same PDF again',
    ...SLIDES,
    // There is no reference here: the one above starts a browser in each run, while this keeps its
    // outputs open.
    prepare: (slides: number) => output(slides, toPdf, { isFresh: false }),
  },
  {
    name: 'Outputs: from a folder to a picture of each slide',
    sizes: [10, 50],
    unit: 'slides',
    prepare: (slides: number) => output(slides, toPictures),
  },
  {
    name: 'Outputs: from a folder to a PowerPoint file',
    ...SLIDES,
    prepare: (slides: number) => output(slides, toPowerPoint, { pages: [SLIDES_PAGE_FILE, PIECE_PAGE_FILE] }),
    ...pandoc('pptx'),
  },
  {
    name: 'Outputs: the film of a 3D model that turns on its floor, in a PowerPoint file',
    sizes: [0.25, 0.5],
    unit: 'seconds',
    // The size goes to copySpace in place of the plain slides, so here it means seconds of film,
    // and fractions are allowed.
    prepare: (seconds: number) =>
      output(seconds, toPowerPoint, { write: copySpace, pages: [SLIDES_PAGE_FILE, PIECE_PAGE_FILE] }),
  },
  {
    name: 'Outputs: from a folder to a web page',
    ...SLIDES,
    prepare: (slides: number) => output(slides, toWebPage),
    ...pandoc('revealjs'),
  },
  {
    name: 'Outputs: from a folder to a movie in 1080p',
    sizes: [1, 10],
    unit: 'seconds',
    prepare: (seconds: number) =>
      output(seconds, toMovie, { write: writeMovingSlides, pages: [SLIDES_PAGE_FILE, MOVIE_PAGE_FILE] }),
    reference: { name: 'ffmpeg alone', prepare: encodeFrames },
  },
];
