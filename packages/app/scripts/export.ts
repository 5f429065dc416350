/**
 * Writes a presentation as a PDF or as a folder of pictures:
 * `node scripts/run-script.mjs packages/app/scripts/export.ts FOLDER FILE.pdf` or, for pictures, `FOLDER NEW-FOLDER`.
 */
import { resolve } from 'node:path';
import { writePdfExport } from '../src/main/exports/pdf.ts';
import { writePngExport } from '../src/main/exports/png-folder.ts';
import { withSlideOutputs } from './slide-outputs.ts';

const [folder, target] = process.argv.slice(2);
if (!folder || !target) throw new Error('Name the folder of a presentation, and a PDF or a new folder for pictures');

await withSlideOutputs(async (outputs) => {
  const begun = performance.now();
  const document = await outputs.documentOf(folder);
  const read = performance.now();
  const path = resolve(target);
  const { outputFiles } = path.endsWith('.pdf')
    ? await writePdfExport(outputs, document, path)
    : await writePngExport(outputs, document, { outputDirectory: path });
  const seconds = (from: number) => ((performance.now() - from) / 1000).toFixed(1);
  process.stdout.write(`${outputFiles.join('\n')}\n`);
  process.stdout.write(
    `${document.slides.length} slides in ${seconds(begun)} s, drawn and written in ${seconds(read)} s\n`,
  );
});
