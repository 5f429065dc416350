/*
 * Compares each translation table in the bundled folder with the English words that the shipped
 * themes really use. The words are gathered once, then each table is checked in both directions,
 * for words it lacks and for words no longer used. Last, each translation must be filled in, keep
 * the marks of its source in the same order, and not begin like a list.
 */
import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import { shippedWords } from './shipped-words.ts';

const bundled = fileURLToPath(new URL('../../bundled', import.meta.url));
/** What a show reads, and how a table is divided: both stay as they are. */
const marks = (words: string) => words.match(/\{\{[^}]*\}\}|\*\*|(?<!\\)\|/g) ?? [];
/** "14. Mai" would be an entry of a list. */
const beginsList = (words: string) => /^(?:\d+[.)]|[-*+]) /.test(words);

test('every language has all words of the shipped themes, with their fields, cells and bold letters', async () => {
  const english = await shippedWords(bundled);
  const tables = await readdir(join(bundled, 'translations'));
  // Without a table the loop below would check nothing, and the test would pass.
  expect(tables).not.toEqual([]);
  for (const name of tables) {
    const table = JSON.parse(await readFile(join(bundled, 'translations', name), 'utf8')) as Record<string, string>;
    const sources = Object.keys(table).map((key) => key.replace(/^(?:theme|layout|slide) [^:]*: /, ''));
    // The file name stands on both sides so that a failure tells which language it is about.
    expect([name, [...english].filter((words) => !sources.includes(words))]).toEqual([name, []]);
    expect([name, sources.filter((words) => !english.has(words))]).toEqual([name, []]);
    const broken = Object.entries(table).filter(
      ([source, words]) => !words || beginsList(words) || `${marks(source)}` !== `${marks(words)}`,
    );
    expect([name, broken]).toEqual([name, []]);
  }
});
