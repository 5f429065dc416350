/**
 * Lists the words of the shipped themes and their examples that a language lacks, as a table to fill in:
 *
 * `node scripts/run-script.mjs packages/app/scripts/theme-words.ts LANGUAGE`
 */
import { readFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { shippedWords } from './themes/shipped-words.ts';

const [language = ''] = process.argv.slice(2);
const bundled = resolve('packages/app/bundled');
const file = join(bundled, 'translations', `${language}.json`);
const known = JSON.parse(await readFile(file, 'utf8').catch(() => '{}')) as Readonly<Record<string, string>>;
const missing = [...(await shippedWords(bundled))].filter((words) => !Object.hasOwn(known, words));
process.stdout.write(`${JSON.stringify(Object.fromEntries(missing.map((words) => [words, ''])), null, 2)}\n`);
