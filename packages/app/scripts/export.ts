/**
 * Writes a presentation as a PDF, as a PowerPoint file, as a movie or as a folder of pictures:
 * `node scripts/run-script.mjs packages/app/scripts/export.ts FOLDER FILE.pdf`, `FOLDER FILE.pptx`, `FOLDER FILE.mp4`,
 * `FOLDER FILE.mov` (transparent) or, for pictures, `FOLDER NEW-FOLDER`.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { extname, join, resolve } from 'node:path';
import { writeMovieExport } from '../src/main/exports/movie/export-movie.ts';
import { writePdfExport } from '../src/main/exports/pdf.ts';
import { writePngExport } from '../src/main/exports/png-folder.ts';
import { savePowerPoint } from '../src/main/exports/powerpoint/save-powerpoint.ts';
import { MOVIE_PAGE_FILE } from '../src/shared/contracts/movie-page.ts';
import { PIECE_PAGE_FILE } from '../src/shared/contracts/piece-page.ts';
import { SLIDES_PAGE_FILE } from '../src/shared/contracts/slides-page.ts';
import { scenePieces, type SlideOutputs, withSlideOutputs } from './slide-outputs.ts';

const [folder, target] = process.argv.slice(2);
if (!folder || !target) throw new Error('Name the folder of a presentation, and a file or a new folder for pictures');

/**
 * A PowerPoint file takes only the resolution, for its pieces. A movie takes all three.
 */
const MOVIE = { resolution: 720, 'slide-delay': 1, 'click-delay': 0.5 } as const;

await withSlideOutputs(
  async (outputs) => {
    const begun = performance.now();
    const outputFiles = await written(outputs, folder, resolve(target));
    process.stdout.write(`${outputFiles.join('\n')}\n${((performance.now() - begun) / 1000).toFixed(1)} s\n`);
  },
  [SLIDES_PAGE_FILE, MOVIE_PAGE_FILE, PIECE_PAGE_FILE],
);

/**
 * The ending of the path chooses the writer. Whatever isn't one of the four endings becomes a
 * folder of pictures, and that includes `.PDF`, because `extname` keeps capitals as they are.
 */
async function written(outputs: SlideOutputs, from: string, path: string): Promise<readonly string[]> {
  if (extname(path) === '.pptx') {
    const films = await mkdtemp(join(tmpdir(), 'velmora-films-'));
    // `pieces` works in the temporary folder, which goes away as soon as `savePowerPoint` settles,
    // whether it succeeded or failed. Nothing may use `pieces` after that.
    const pieces = scenePieces(outputs, films, MOVIE.resolution);
    const presentation = await outputs.presentationOf(from);
    const { outputFiles, report } = await savePowerPoint(
      { ...outputs, ...outputs.services, pieces },
      presentation,
      path,
    ).finally(() => rm(films, { recursive: true }));
    // A warning may concern no slide or no object; the defaults keep the word "undefined" out of
    // the line.
    for (const { slideId = '', objectId = '', sentence } of report.warnings) {
      process.stdout.write(`${slideId} ${objectId}: ${sentence}\n`);
    }
    return outputFiles;
  }
  if (extname(path) === '.mp4' || extname(path) === '.mov') {
    const transparent = { codec: 'prores4444', transparentBackground: true } as const;
    // For `.mp4` the last part is `false`, and spreading that adds nothing. For `.mov` it adds the
    // codec and the transparent background to the options of `MOVIE`.
    const order = { place: path, options: { ...MOVIE, ...(extname(path) === '.mov' && transparent) } };
    const { outputFiles } = await writeMovieExport(
      { ...outputs, ...outputs.services },
      await outputs.presentationOf(from),
      order,
    );
    return outputFiles;
  }
  const document = await outputs.documentOf(from);
  // Only pictures and PDFs are written from a document. The branches above hand over the
  // presentation itself.
  const { outputFiles } =
    extname(path) === '.pdf'
      ? await writePdfExport(outputs, document, path)
      : await writePngExport(outputs, document, { outputDirectory: path });
  return outputFiles;
}
