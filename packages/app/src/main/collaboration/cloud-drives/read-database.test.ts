/*
 * Puts `googleDriveFolders` and `readDatabaseTable` together on a real SQLite file, which sql.js
 * builds in a temporary folder. The file is then overwritten with plain text, to see that an
 * unreadable database gives an empty list and no error.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import initialize from 'sql.js';
import { expect, onTestFinished, test } from 'vitest';
import { googleDriveFolders } from './google-drive.ts';
import { readDatabaseTable } from './read-database.ts';

test("finds Google Drive's folders in its database", async () => {
  const folder = await mkdtemp(join(tmpdir(), 'velmora-drive-'));
  onTestFinished(() => rm(folder, { recursive: true }));
  const { Database } = await initialize();
  const database = new Database();
  database.run('CREATE TABLE roots (id INTEGER, last_seen_absolute_path TEXT)');
  // The NULL has to drop out. A `media` table isn't needed, as it is read on Windows alone.
  database.run("INSERT INTO roots VALUES (1, '/Users/ada/My Drive'), (2, NULL)");
  await writeFile(join(folder, 'root_preference_sqlite.db'), database.export());
  database.close();

  const traces = { database: folder, readTable: readDatabaseTable, platform: 'darwin' } as const;
  expect(await googleDriveFolders(traces)).toEqual(['/Users/ada/My Drive']);
  await writeFile(join(folder, 'root_preference_sqlite.db'), 'no database');
  expect(await googleDriveFolders(traces)).toEqual([]);
});
