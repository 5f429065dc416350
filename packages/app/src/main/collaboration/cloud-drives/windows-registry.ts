/** What the Windows registry says of cloud drives, asked with the system's own tool. */
import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import { namedRecord } from '@velmora/core/base/data/plain-data';

export interface CloudRegistry {
  /** The author's user; empty when it isn't known. */
  readonly sid: string;
  /** Folders that services told the system of, by the user. */
  readonly syncRoots: readonly {
    readonly id: string;
    readonly folders: Readonly<Record<string, string | null>>;
  }[];
  /** Of Google Drive. */
  readonly perAccountPreferences: string | null;
  readonly defaultMountPoints: readonly (string | null)[];
  readonly oneDriveAccounts: readonly {
    readonly key: string;
    readonly userFolder: string | null;
    readonly cid: string | null;
  }[];
}

const SYNC_ROOTS = 'HKLM\\SOFTWARE\\Microsoft\\Windows\\CurrentVersion\\Explorer\\SyncRootManager';
const ONE_DRIVE = 'HKCU\\Software\\Microsoft\\OneDrive\\Accounts';
const GOOGLE_DRIVE = ['HKCU\\Software', 'HKLM\\SOFTWARE', 'HKLM\\SOFTWARE\\Policies'].map(
  (hive) => `${hive}\\Google\\DriveFS`,
);

export async function windowsCloudRegistry(): Promise<CloudRegistry> {
  const [sid, roots, accounts, ...google] = await Promise.all([
    answer('whoami /user /fo csv /nh').then((line) => /S-1-[\d-]+/.exec(line)?.[0] ?? ''),
    ...[SYNC_ROOTS, ONE_DRIVE, ...GOOGLE_DRIVE].map((key) => answer(`reg query "${key}" /s`).then(registryKeys)),
  ]);
  return {
    sid,
    syncRoots: below(roots!, 'UserSyncRoots').map(({ parent, values }) => ({ id: parent, folders: values })),
    perAccountPreferences: google.map((keys) => keys[0]?.values.PerAccountPreferences).find((text) => !!text) ?? null,
    defaultMountPoints: google.map((keys) => keys[0]?.values.DefaultMountPoint ?? null),
    oneDriveAccounts: accounts!.flatMap(({ path, values }) =>
      /\\Accounts\\[^\\]+$/i.test(path)
        ? [{ key: lastName(path), userFolder: values.UserFolder ?? null, cid: values.cid ?? null }]
        : [],
    ),
  };
}

const PATIENCE = 5000;

/** Names may have any letters, which the tool writes as UTF-8 only when it is told to. A missing key is no answer. */
async function answer(command: string): Promise<string> {
  const options = { windowsHide: true, windowsVerbatimArguments: true, timeout: PATIENCE, maxBuffer: 4 << 20 };
  return promisify(execFile)('cmd.exe', ['/d', '/s', '/c', `"chcp 65001 >nul & ${command}"`], options).then(
    ({ stdout }) => stdout,
    () => '',
  );
}

export interface RegistryKey {
  readonly path: string;
  readonly values: Readonly<Record<string, string>>;
}

/** Reads what `reg query` prints: a key in a line of its own, then its values, indented. */
export function registryKeys(printed: string): RegistryKey[] {
  const keys: { path: string; values: Record<string, string> }[] = [];
  for (const line of printed.split(/\r?\n/)) {
    if (line.startsWith('HKEY_')) keys.push({ path: line.trim(), values: namedRecord() });
    const [, name, value] = /^ {4}(.+?) {4}REG_(?:EXPAND_)?SZ {4}(.*)$/.exec(line) ?? [];
    const key = keys.at(-1);
    if (key && name !== undefined && value !== undefined) key.values[name] = value;
  }
  return keys;
}

const lastName = (path: string) => path.slice(path.lastIndexOf('\\') + 1);

function below(keys: readonly RegistryKey[], name: string) {
  return keys.flatMap(({ path, values }) =>
    lastName(path) === name ? [{ parent: lastName(path.slice(0, -name.length - 1)), values }] : [],
  );
}
