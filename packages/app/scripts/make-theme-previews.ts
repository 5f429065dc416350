/**
 * Draws the pictures by which authors choose each theme that ships: the first slide of its example, in each language. Run
 * it after a change of a theme, of its words or of how slides are drawn, and commit the pictures:
 * `node scripts/run-script.mjs packages/app/scripts/make-theme-previews.ts [KEY...]`.
 */
import { mkdir, mkdtemp, readdir, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { SHIPPED_LANGUAGES } from '@velmora/core/base/locales/languages';
import { CHROMIUM_LOCALES } from '@velmora/core/interface/text/languages';
import { createPresentationFolder } from '@velmora/storage/new-presentations/create';
import { captureSlidePictures } from '../src/main/capture/capture-slides.ts';
import { themePreviewFile } from '../src/main/themes/previews.ts';
import { withSlideOutputs } from './slide-outputs.ts';

const bundled = join(dirname(process.argv[1] ?? ''), '../bundled');

const wanted = process.argv.slice(2);
const keys = wanted.length > 0 ? wanted : await readdir(join(bundled, 'examples'));

const WIDTH = 960;

const made = await mkdtemp(join(tmpdir(), 'velmora-previews-'));
try {
  await withSlideOutputs(async (outputs) => {
    for (const language of SHIPPED_LANGUAGES) {
      for (const themeKey of keys) {
        const folder = await createPresentationFolder(made, `${themeKey} ${language}`, bundled, {
          theme: { themeKey },
          createExampleSlides: true,
          locale: CHROMIUM_LOCALES[language],
          systemFolderOf: () => undefined,
        });
        const document = await outputs.documentOf(folder, { slides: { first: 1, last: 1 } });
        const file = join(bundled, 'previews', themePreviewFile(themeKey, language));
        await mkdir(dirname(file), { recursive: true });
        try {
          await captureSlidePictures(outputs, document, {
            factor: WIDTH / document.width,
            onPicture: (png) => writeFile(file, png),
          });
        } finally {
          await document.cleanup();
        }
      }
    }
  });
} finally {
  await rm(made, { recursive: true });
}
