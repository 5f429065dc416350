/**
 * Writes the words that people search icons by: `node packages/core/scripts/make-icon-words.mjs FOLDER`, where FOLDER
 * holds the installed package `lucide-static` in the version that `lucide` has here.
 */

import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

const folder = process.argv[2];
if (!folder) throw new Error('Name the folder that holds the package lucide-static');

const icons = join(resolve(folder), 'lucide-static');
const { version } = JSON.parse(readFileSync(join(icons, 'package.json'), 'utf8'));
/** @type {Record<string, string[]>} */
const tags = JSON.parse(readFileSync(join(icons, 'tags.json'), 'utf8'));

/** Words of the name are left out, since the search knows them anyway. */
const lines = Object.entries(tags).map(([name, phrases]) => {
  const known = new Set(name.split('-'));
  const words = phrases.flatMap((phrase) => phrase.toLowerCase().split(/[^\p{L}\p{N}\p{S}]+/u));
  return [name, ...new Set(words.filter((word) => word && !known.has(word)))].join(' ');
});

const file = fileURLToPath(new URL('../src/interface/icons/generated/icon-words.ts', import.meta.url));
mkdirSync(dirname(file), { recursive: true });
writeFileSync(
  file,
  `// Made by packages/core/scripts/make-icon-words.mjs from lucide-static ${version}: don't edit.

/** A line for each icon: its name, then what it is searched by. */
export const WRITTEN_ICON_WORDS = String.raw\`
${lines.join('\n').replaceAll('`', '')}
\`;
`,
);
process.stdout.write(`${lines.length} icons: ${file}\n`);
