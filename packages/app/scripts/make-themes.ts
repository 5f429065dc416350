/**
 * Makes the themes that ship with the application, and an example presentation of each, from their drawings:
 * `node scripts/run-script.mjs packages/app/scripts/make-themes.ts DRAWINGS [KEY...]`.
 *
 * DRAWINGS is a folder with a `design.json` in a folder for each theme. The drawings aren't part of the repository, what
 * this script makes of them is: after a change of a drawing, run it and commit the result.
 */
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import type { ThemeDesign } from './themes/design.ts';
import { exampleFiles } from './themes/example-files.ts';
import { PicturePainter } from './themes/example-pictures.ts';
import { finishedDesign } from './themes/finished-design.ts';
import { themeFiles } from './themes/theme-files.ts';

const bundled = join(dirname(process.argv[1] ?? ''), '../bundled');
const fonts = join(bundled, '../../../.shipped/bundled/fonts');

/** In the order in which authors are offered them. */
const THEMES = ['basic', 'editorial', 'stage', 'briefing', 'lesson', 'gathering', 'album'];

const [drawings, ...wanted] = process.argv.slice(2);
if (!drawings || !existsSync(drawings)) throw new Error('Name the folder of the drawings');

const painter = await PicturePainter.start(resolve(drawings));
try {
  for (const key of wanted.length > 0 ? wanted : THEMES) {
    const drawn: ThemeDesign = JSON.parse(readFileSync(join(resolve(drawings), key, 'design.json'), 'utf8'));
    const design = await finishedDesign(key, drawn, fonts);
    writeFolder(join(bundled, 'themes', key), themeFiles(key, design));
    const { texts, pictures } = exampleFiles(key, design);
    const files = new Map<string, string | Uint8Array>(texts);
    for (const [path, picture] of pictures) files.set(path, await painter.picture(picture, design, fonts));
    writeFolder(join(bundled, 'examples', key), files);
  }
} finally {
  await painter.close();
}

/** Puts the files into a folder that holds nothing else afterwards. */
function writeFolder(folder: string, files: ReadonlyMap<string, string | Uint8Array>): void {
  rmSync(folder, { recursive: true, force: true });
  for (const [name, content] of files) {
    const path = join(folder, name);
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, content);
  }
}
