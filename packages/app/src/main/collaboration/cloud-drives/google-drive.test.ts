/*
 * Runs `googleDriveFolders` on made-up traces of a Windows computer, with a `readTable` that
 * answers from memory, and compares the whole list that comes back. A second call has every table
 * read fail and the account settings cut short, which leaves the default mount point as the one
 * source.
 */
import { expect, test } from 'vitest';
import { googleDriveFolders } from './google-drive.ts';
import type { CloudRegistry } from './windows-registry.ts';

test('places of Google Drive are read in one spelling and in their order', async () => {
  const tables: Readonly<Record<string, readonly Readonly<Record<string, unknown>>[]>> = {
    media: [
      { last_mount_point: '\\\\?\\UNC\\server\\share', fs_type: 10 },
      { last_mount_point: 'X:\\', fs_type: 5 },
    ],
    roots: [{ last_seen_absolute_path: '\\\\?\\D:\\Drive' }, { last_seen_absolute_path: 'Drive' }],
  };
  const readTable = async (_file: string, query: string) => {
    // The column names are asked for before the rows; here they are the keys of the table's first
    // row.
    const [, ofColumns] = /pragma_table_info\('(\w+)'\)$/.exec(query) ?? [];
    if (ofColumns) return Object.keys(tables[ofColumns]![0]!).map((name) => ({ name }));
    return tables[/FROM (\w+)$/.exec(query)![1]!]!;
  };
  const accounts = [{ mount_point_path: 'g' }, { key: '7', value: { mount_point_path: 'H:' } }, 'nothing'];
  const registry: CloudRegistry = {
    sid: '',
    syncRoots: [],
    oneDriveAccounts: [],
    perAccountPreferences: JSON.stringify({ per_account_preferences: accounts }),
    defaultMountPoints: [null, ' ', ' G:\\ ', 'Z:'],
  };
  const traces = { database: 'C:\\DriveFS', platform: 'win32', registry } as const;
  // `g` and ` G:\ ` become one entry, `X:\` has another `fs_type`, `Drive` is relative, and `Z:`
  // comes after the first default that isn't blank.
  expect(await googleDriveFolders({ ...traces, readTable })).toEqual([
    'G:\\',
    'H:\\',
    '\\\\server\\share',
    'D:\\Drive',
  ]);
  const locked = () => Promise.reject(new Error('database is locked'));
  const unread = { ...traces, registry: { ...registry, perAccountPreferences: '{' }, readTable: locked };
  expect(await googleDriveFolders(unread)).toEqual(['G:\\']);
});
