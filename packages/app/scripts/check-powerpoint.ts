/**
 * Holds the parts of a PowerPoint file against the schemas of the format: PowerPoint offers to repair files that other
 * programs simply open. Needs `xmllint` and a folder with the schemas:
 * `node scripts/run-script.mjs packages/app/scripts/check-powerpoint.ts FILE.pptx SCHEMAS`.
 */
import { spawnSync } from 'node:child_process';
import { mkdtemp, readdir, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { extractZipArchive } from '@velmora/storage/archives/read-zip';

const [file, schemas] = process.argv.slice(2);
if (!file || !schemas) throw new Error('Name a PowerPoint file and the folder with the schemas');

/** The first that fits. Others of `docProps` have schemas that aren't among them. */
const SCHEMAS: readonly (readonly [RegExp, string])[] = [
  [/^\[Content_Types\]/, 'opc-contentTypes.xsd'],
  [/\.rels$/, 'opc-relationships.xsd'],
  [/^ppt\/theme\//, 'dml-main.xsd'],
  [/^ppt\/.*\.xml$/, 'pml.xsd'],
];

const folder = await mkdtemp(join(tmpdir(), 'powerpoint-parts-'));
try {
  await extractZipArchive(resolve(file), join(folder, 'parts'));
  for (const part of await readdir(join(folder, 'parts'), { recursive: true })) {
    const schema = SCHEMAS.find(([pattern]) => pattern.test(part))?.[1];
    if (!schema) continue;
    const words = ['--noout', '--schema', join(schemas, schema), join(folder, 'parts', part)];
    const { status, stderr, error } = spawnSync('xmllint', words, { encoding: 'utf8' });
    if (error) throw error;
    if (status === 0) continue;
    process.exitCode = 1;
    process.stdout.write(stderr.replaceAll(join(folder, 'parts/'), ''));
  }
} finally {
  await rm(folder, { recursive: true });
}
