/**
 * Makes the pictures of the places whose light falls on 3D objects, and the table by which pages ask for them:
 * `node scripts/run-script.mjs packages/app/scripts/make-shipped-environments.ts`.
 *
 * Like the fonts they stay out of the repository, in `.shipped/bundled/environments`; the table is part of it. With
 * `--check` the table isn't written: the script fails when the committed one doesn't fit the pictures.
 */
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import apartment from '@pmndrs/assets/hdri/apartment.exr';
import sky from '@pmndrs/assets/hdri/sky.exr';
import studio from '@pmndrs/assets/hdri/studio.exr';
import sunset from '@pmndrs/assets/hdri/sunset.exr';
import { FloatType } from 'three';
import { EXRLoader } from 'three/addons/loaders/EXRLoader.js';
import { radianceFile, type LightPicture } from './radiance-file.ts';

const root = join(dirname(process.argv[1] ?? ''), '../../..');
const folder = join(root, '.shipped/bundled/environments');
const table = join(root, 'packages/core/src/media/models/environment-pictures.ts');

const SOURCES = { 'photo-studio': studio, loft: apartment, sky, sunset };

const rows = Object.entries(SOURCES).map(([name, source]) => {
  const file = `${name}.hdr`;
  const picture = radianceFile(pixelsOf(source));
  writeWhole(join(folder, file), picture);
  const key = /^\w+$/.test(name) ? name : `'${name}'`;
  const sha256 = createHash('sha256').update(picture).digest('hex');
  return `  ${key}: {\n    file: '${file}',\n    sha256: '${sha256}',\n  },`;
});

const text = `// Written by packages/app/scripts/make-shipped-environments.ts.

/** The pictures of the places that a World can stand in. The studio isn't one of them: pages build it themselves. */
export const ENVIRONMENT_PICTURES = {
${rows.join('\n')}
} as const;
`;
if (!existsSync(table) || readFileSync(table, 'utf8') !== text) {
  if (process.argv.includes('--check')) {
    process.exitCode = 1;
    process.stderr.write(`${table} doesn't fit the pictures. Run this script without --check and commit the table.\n`);
  } else {
    writeFileSync(table, text);
    process.stdout.write(`Wrote ${table}\n`);
  }
}

/** @param source the picture as the address that the package gives */
function pixelsOf(source: string): LightPicture {
  const bytes = Buffer.from(source.slice(source.indexOf(',') + 1), 'base64');
  const { width, height, data } = new EXRLoader()
    .setDataType(FloatType)
    .parse(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.length) as ArrayBuffer);
  return { width: width!, height: height!, data: data as Float32Array };
}

/** A running application may be reading the file. */
function writeWhole(path: string, bytes: Uint8Array): void {
  mkdirSync(dirname(path), { recursive: true });
  const staged = `${path}-${process.pid}`;
  try {
    writeFileSync(staged, bytes);
    renameSync(staged, path);
  } finally {
    rmSync(staged, { force: true });
  }
}
