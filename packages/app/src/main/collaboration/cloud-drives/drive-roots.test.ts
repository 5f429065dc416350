/*
 * Checks how the folders of cloud drives are gathered on each platform, and which of them holds a
 * given path. The platform, environment, registry and database reader are passed in, so the
 * branches for Linux, macOS and Windows run on any computer. Files and links are real ones in a
 * temporary home that each test gets anew. The roots that `cloudDriveRoots` returns then go into
 * `cloudSyncRootOf`, which itself reads nothing from the disk.
 */
import { mkdir, mkdtemp, realpath, rm, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { cloudDriveRoots, cloudSyncRootOf } from './drive-roots.ts';
import type { CloudRegistry } from './windows-registry.ts';
import { registryKeys } from './windows-registry.ts';

let home: string;
beforeEach(async () => {
  // Roots come back as real paths, so the home must be one too; where the temporary folder is
  // reached through a link, the expected paths would differ otherwise.
  home = await realpath(await mkdtemp(join(tmpdir(), 'drives-')));
});
afterEach(() => rm(home, { recursive: true, force: true }));

async function write(path: string, value: unknown): Promise<void> {
  await mkdir(dirname(join(home, path)), { recursive: true });
  await writeFile(join(home, path), JSON.stringify(value));
}

test('Dropbox tells of its folders on Linux, and a folder that is a link counts as what it leads to', async () => {
  await mkdir(join(home, 'disk'));
  await symlink(join(home, 'disk'), join(home, 'Dropbox'));
  const at = (name: string) => join(home, name);
  // The order of a business entry matters: `root_path` comes before `path`, so Firm becomes the
  // root and Firm/Ada is merely named. Family is named but is no Dropbox root, the relative path
  // is dropped, and the version is no record. Firm doesn't exist, so its path is only normalised
  // and loses the slash at its end.
  await write('.dropbox/info.json', {
    personal: { path: at('Dropbox'), host: 7 },
    business: { root_path: at('Firm/'), path: at('Firm/Ada') },
    family: { path: at('Family') },
    other: { path: 'Relative' },
    version: 2,
  });
  const roots = await cloudDriveRoots({ home, platform: 'linux', environment: {} });
  expect(roots).toEqual({
    home,
    platform: 'linux',
    named: ['disk', 'Firm', 'Firm/Ada', 'Family'].map(at),
    dropbox: [
      { kind: 'personal', root: at('disk') },
      { kind: 'business', root: at('Firm') },
    ],
    onedrive: [],
  });
  expect(cloudSyncRootOf(at('disk/Talks/Opening'), roots)).toBe(at('disk'));
  // Whole segments are compared: the way from disk to disks/Talks begins with "..", although the
  // one name starts with the other.
  expect(cloudSyncRootOf(at('disks/Talks'), roots)).toBeNull();

  // JSON that breaks off gives no folders instead of an error.
  await writeFile(at('.dropbox/info.json'), '{"personal": ');
  expect((await cloudDriveRoots({ home, platform: 'linux', environment: {} })).named).toEqual([]);
});

test('macOS keeps the folders of many services in one place, and some of iCloud Drive’s elsewhere', async () => {
  const at = (name: string) => join(home, name);
  const iCloud = 'Library/Mobile Documents/com~apple~CloudDocs';
  await Promise.all(
    ['OneDrive-Personal', 'OneDrive-Contoso', 'OneDrive-SharedLibraries-Contoso'].map((name) =>
      mkdir(at(`Library/CloudStorage/${name}`), { recursive: true }),
    ),
  );
  await Promise.all([mkdir(at('Documents')), mkdir(at('My Drive')), mkdir(at(iCloud), { recursive: true })]);
  await symlink(at('Documents'), at(`${iCloud}/Documents`));
  // The second folder doesn't exist, and is expected to be left out.
  const seen = [{ last_seen_absolute_path: at('My Drive') }, { last_seen_absolute_path: at('gone') }];
  const readTable = async (file: string, query: string) => {
    if (dirname(file) !== at('Library/Application Support/Google/DriveFS')) throw new Error(file);
    if (query === "SELECT name FROM pragma_table_info('roots')") return [{ name: 'last_seen_absolute_path' }];
    return query === 'SELECT last_seen_absolute_path FROM roots' ? seen : [];
  };
  const roots = await cloudDriveRoots({ home, platform: 'darwin', environment: {}, readTable });
  // Sorted, since the order in which a folder lists its entries isn't fixed. The SharedLibraries
  // folder gives no root.
  expect(roots.onedrive.map(({ kind }) => kind).sort()).toEqual(['business', 'personal']);
  // The two OneDrive roots come first. Desktop is missing because iCloud Drive holds no link of
  // that name here.
  expect(roots.named.slice(2)).toEqual([at('Documents'), at('My Drive')]);
  const holding: readonly (readonly [path: string, root: string | null])[] = [
    [
      'Library/CloudStorage/GoogleDrive-ada@example.org/My Drive/Talk',
      'Library/CloudStorage/GoogleDrive-ada@example.org',
    ],
    ['Library/CloudStorage/dropbox/Talk', 'Library/CloudStorage/dropbox'],
    ['Library/CloudStorage/Backups/Talk', null],
    [`${iCloud}/Talk`, iCloud],
    ['Desktop/Talk', null],
  ];
  for (const [path, root] of holding) expect(cloudSyncRootOf(at(path), roots)).toBe(root && at(root));
});

test('Windows tells of drives in its registry, and Google Drive’s letters count when they are there', async () => {
  const printed = [
    'HKEY_CURRENT_USER\\Software\\Microsoft\\OneDrive\\Accounts\\Personal',
    '    UserFolder    REG_SZ    C:\\Users\\Ada Lovelace\\OneDrive',
    '    cid    REG_SZ    0123456789abcdef',
    '    LastSignInTime    REG_QWORD    0x1',
  ];
  // The value with a space stays whole, and the REG_QWORD entry is left out.
  expect(registryKeys(printed.join('\r\n'))).toEqual([
    {
      path: 'HKEY_CURRENT_USER\\Software\\Microsoft\\OneDrive\\Accounts\\Personal',
      values: { UserFolder: 'C:\\Users\\Ada Lovelace\\OneDrive', cid: '0123456789abcdef' },
    },
  ]);

  const registry: CloudRegistry = {
    sid: 'S-1',
    syncRoots: [],
    perAccountPreferences: null,
    defaultMountPoints: [],
    oneDriveAccounts: [
      { key: 'Personal', userFolder: 'C:\\Users\\Ada\\OneDrive\\', cid: '0123456789abcdef' },
      { key: 'Business1', userFolder: null, cid: null },
    ],
  };
  const environment = { OneDrive: 'C:\\Users\\Ada\\OneDrive', APPDATA: undefined };
  const asked = { home: 'C:\\Users\\Ada', platform: 'win32' as const, environment };
  const roots = await cloudDriveRoots({ ...asked, registry: async () => registry });
  // Business1 has no folder and gives no root; the first root loses its closing backslash.
  expect(roots.onedrive).toEqual([{ kind: 'personal', root: 'C:\\Users\\Ada\\OneDrive', cid: '0123456789abcdef' }]);
  // Windows paths are compared without regard to case, and the root is returned as the registry
  // spells it.
  expect(cloudSyncRootOf('c:\\users\\ada\\onedrive\\Talk', roots)).toBe('C:\\Users\\Ada\\OneDrive');
  expect(cloudSyncRootOf('D:\\Talk', roots)).toBeNull();
  // A registry that can't be read leaves the folder from the OneDrive variable, which is named
  // without an account's kind or id.
  const unread = await cloudDriveRoots({ ...asked, registry: () => Promise.reject(new Error('no registry')) });
  expect(unread.named).toEqual(['C:\\Users\\Ada\\OneDrive']);
});
