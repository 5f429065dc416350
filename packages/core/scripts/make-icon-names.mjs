/**
 * Writes the names that icons have: `node packages/core/scripts/make-icon-names.mjs FOLDER`, where FOLDER holds the
 * installed package `lucide-static` in the version that `lucide` has here. Files store these names, so a newer
 * version may add some and must never lose one.
 */

import { readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

const folder = process.argv[2];
if (!folder) throw new Error('Name the folder that holds the package lucide-static');

const icons = join(resolve(folder), 'lucide-static');
const { version } = JSON.parse(readFileSync(join(icons, 'package.json'), 'utf8'));
const names = Object.keys(JSON.parse(readFileSync(join(icons, 'tags.json'), 'utf8'))).sort();

const lines = names.join(' ').replace(/(.{1,118})(?: |$)/g, '$1\n');
const file = fileURLToPath(new URL('../src/base/generated/icon-names.ts', import.meta.url));
writeFileSync(
  file,
  `// Made by packages/core/scripts/make-icon-names.mjs from lucide-static ${version}: don't edit.

export const WRITTEN_ICON_NAMES = \`
${lines}\`;
`,
);
process.stdout.write(`${names.length} names: ${file}\n`);
