// Runs a script that is written in TypeScript and uses the packages: `node scripts/run-script.mjs FILE WORDS`.

import { join, relative, resolve } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { bundleForNode } from './build.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));
const script = relative(root, resolve(process.argv[2] ?? ''));
const bundle = join('.build/scripts', script.replace(/\.ts$/, '.mjs'));

await bundleForNode(script, bundle);
process.argv.splice(1, 2, join(root, script));
await import(pathToFileURL(join(root, bundle)).href);
