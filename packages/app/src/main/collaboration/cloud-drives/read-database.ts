/** Reading another program's SQLite file. Nothing is written, and the other program is never in our way, nor we in its. */
import { readFile, stat } from 'node:fs/promises';
import type { ReadTable } from './google-drive.ts';

/** The file is read as a whole; a drive's database is far smaller. */
const MOST_BYTES = 64 * 1024 * 1024;

export const readDatabaseTable: ReadTable = async (file, query) => {
  const { size } = await stat(file);
  if (size > MOST_BYTES) throw new Error('The database is too large to be read.');
  const { default: initialize } = await import('sql.js');
  const { Database } = await initialize();
  const database = new Database(await readFile(file));
  try {
    const [result] = database.exec(query);
    if (!result) return [];
    return result.values.map((row) => Object.fromEntries(result.columns.map((name, index) => [name, row[index]])));
  } finally {
    database.close();
  }
};
