/**
 * Draws the picture by which authors choose each theme that ships: the first slide of its example. Run it after a change
 * of a theme or of how slides are drawn, and commit the pictures:
 * `node scripts/run-script.mjs packages/app/scripts/make-theme-previews.ts [KEY...]`.
 */
import { mkdir, readdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { captureSlidePictures } from '../src/main/capture/capture-slides.ts';
import { withSlideOutputs } from './slide-outputs.ts';

const bundled = join(dirname(process.argv[1] ?? ''), '../bundled');
const previews = join(bundled, 'previews');

const wanted = process.argv.slice(2);
const keys = wanted.length > 0 ? wanted : await readdir(join(bundled, 'examples'));

const WIDTH = 960;

await mkdir(previews, { recursive: true });
await withSlideOutputs(async (outputs) => {
  for (const key of keys) {
    const document = await outputs.documentOf(join(bundled, 'examples', key), { slides: { first: 1, last: 1 } });
    try {
      await captureSlidePictures(outputs, document, {
        factor: WIDTH / document.width,
        onPicture: (png) => writeFile(join(previews, `${key}.png`), png),
      });
    } finally {
      await document.cleanup();
    }
  }
});
