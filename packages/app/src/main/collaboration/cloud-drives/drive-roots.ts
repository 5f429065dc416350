/**
 * Where the author's cloud drives are on this computer. Each service tells it in files or settings of its own; what can't
 * be read there gives no folder, and the other services still count. Nothing is remembered: a drive may move at any time.
 */
import { readdir, readlink, realpath, stat } from 'node:fs/promises';
import { homedir } from 'node:os';
import { posix, win32 } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { readStableUtf8FileSnapshot } from '@velmora/storage/files/stable-reads';
import { googleDriveFolders, type ReadTable } from './google-drive.ts';
import { readDatabaseTable } from './read-database.ts';
import { type CloudRegistry, windowsCloudRegistry } from './windows-registry.ts';

export interface DropboxRoot {
  readonly kind: 'personal' | 'business';
  readonly root: string;
}

export interface OneDriveRoot {
  readonly kind: 'personal' | 'business';
  readonly root: string;
  /** The account's id, where the drive's settings name it. */
  readonly cid: string | null;
}

export interface CloudDriveRoots {
  readonly home: string;
  readonly platform: NodeJS.Platform;
  /** Every folder that is known to be the top of a drive. */
  readonly named: readonly string[];
  readonly dropbox: readonly DropboxRoot[];
  readonly onedrive: readonly OneDriveRoot[];
}

/** The running system's, unless told otherwise. */
export interface DriveSources {
  readonly environment?: Environment;
  readonly home?: string;
  readonly platform?: NodeJS.Platform;
  /** Asked on Windows only. */
  readonly registry?: () => Promise<CloudRegistry>;
  /** Reads another program's database. */
  readonly readTable?: ReadTable;
}

export async function cloudDriveRoots({
  environment = process.env,
  home = homedir(),
  platform = process.platform,
  registry = windowsCloudRegistry,
  readTable = readDatabaseTable,
}: DriveSources = {}): Promise<CloudDriveRoots> {
  const paths = platform === 'win32' ? win32 : posix;
  const settings = platform === 'win32' ? await registry().catch(() => undefined) : undefined;
  const infoFiles = dropboxInfoFiles(platform, home, environment);
  const entries = (await Promise.all(infoFiles.map((file) => dropboxEntries(file, paths)))).flat();
  const onedrive = settings ? oneDriveOnWindows(settings) : platform === 'darwin' ? await oneDriveOnMac(home) : [];
  const others = {
    darwin: () => otherFoldersOnMac(home, readTable),
    win32: () => otherFoldersOnWindows(environment, settings, readTable),
  };
  const named = [
    ...entries.flatMap(({ folders }) => folders),
    ...onedrive.map(({ root }) => root),
    ...(platform === 'darwin' || platform === 'win32' ? await others[platform]() : []),
  ];
  const dropbox = entries.flatMap(({ name, folders: [root] }): DropboxRoot[] =>
    (name === 'personal' || name === 'business') && root !== undefined ? [{ kind: name, root }] : [],
  );

  // Presentations are known by their real paths.
  const normal = (path: string) => realpath(path).catch(() => withoutEnd(paths.normalize(path), paths));
  const rooted = <Root extends { readonly root: string }>(roots: readonly Root[]) =>
    Promise.all(roots.map(async (each) => ({ ...each, root: await normal(each.root) })));
  return {
    home,
    platform,
    named: await Promise.all(named.map(normal)),
    dropbox: await rooted(dropbox),
    onedrive: await rooted(onedrive),
  };
}

type PathRules = typeof posix;
type Environment = Readonly<Record<string, string | undefined>>;

const withoutEnd = (path: string, { parse, sep }: PathRules) =>
  path.endsWith(sep) && parse(path).root !== path ? path.slice(0, -1) : path;

async function existingFolders(folders: readonly string[]): Promise<string[]> {
  const are = await Promise.all(
    folders.map((folder) =>
      stat(folder).then(
        (stats) => stats.isDirectory(),
        () => false,
      ),
    ),
  );
  return folders.filter((_, index) => are[index]);
}

// Whose folder is it?

/** The names under which macOS keeps the folders of other services; the account's name may follow. */
const MAC_SERVICES =
  /^(?:box|dropbox|egnyte|google ?drive|mega|nextcloud|onedrive|pcloud|proton ?drive|synologydrive)/i;
const MAC_FOLDERS = 'Library/CloudStorage';
const ICLOUD = 'Library/Mobile Documents/com~apple~CloudDocs';

/** The top folder of the drive that holds the path. */
export function cloudSyncRootOf(path: string, { home, platform, named }: CloudDriveRoots): string | null {
  const found = named.find((root) => segmentsBelow(root, path, platform));
  if (found !== undefined || platform !== 'darwin') return found ?? null;
  const folders = posix.join(home, MAC_FOLDERS);
  const [drive] = segmentsBelow(folders, path, platform) ?? [];
  if (drive !== undefined && MAC_SERVICES.test(drive)) return posix.join(folders, drive);
  const iCloud = posix.join(home, ICLOUD);
  return segmentsBelow(iCloud, path, platform) ? iCloud : null;
}

/** The names that lead from the folder to the path; nothing for a path outside of it. */
export function segmentsBelow(folder: string, path: string, platform: NodeJS.Platform): string[] | undefined {
  const paths = platform === 'win32' ? win32 : posix;
  const way = paths.relative(folder, path);
  const segments = way === '' ? [] : way.split(paths.sep);
  return paths.isAbsolute(way) || segments[0] === '..' ? undefined : segments;
}

// What each service tells

const MAX_INFO_BYTES = 1 << 20;

function dropboxInfoFiles(platform: NodeJS.Platform, home: string, { APPDATA, LOCALAPPDATA }: Environment): string[] {
  if (platform !== 'win32') return [posix.join(home, '.dropbox', 'info.json')];
  return [APPDATA, LOCALAPPDATA].flatMap((folder) => (folder ? [win32.join(folder, 'Dropbox', 'info.json')] : []));
}

interface DropboxEntry {
  readonly name: string;
  readonly folders: readonly string[];
}

async function dropboxEntries(file: string, { isAbsolute }: PathRules): Promise<DropboxEntry[]> {
  try {
    const { text } = await readStableUtf8FileSnapshot(file, MAX_INFO_BYTES, 'Cloud drive settings');
    const info: unknown = JSON.parse(text);
    if (!isRecord(info)) return [];
    return Object.entries(info).flatMap(([name, entry]) => {
      if (!isRecord(entry)) return [];
      const isFolder = (path: unknown): path is string => typeof path === 'string' && isAbsolute(path);
      return [{ name, folders: [entry.root_path, entry.path].filter(isFolder) }];
    });
  } catch {
    return [];
  }
}

function oneDriveOnWindows({ oneDriveAccounts }: CloudRegistry): OneDriveRoot[] {
  return oneDriveAccounts.flatMap(({ key, userFolder, cid }) => {
    if (userFolder === null || !win32.isAbsolute(userFolder)) return [];
    return [{ kind: /^personal$/i.test(key) ? 'personal' : 'business', root: userFolder, cid }];
  });
}

/** macOS names the folders after the account: "OneDrive-Personal", "OneDrive-Contoso". Others' libraries lie beside them. */
async function oneDriveOnMac(home: string): Promise<OneDriveRoot[]> {
  const folders = posix.join(home, MAC_FOLDERS);
  const names = await readdir(folders).catch(() => []);
  return names
    .filter((name) => /^onedrive(?!-sharedlibraries)/i.test(name))
    .map((name) => ({
      kind: /^onedrive(?:-personal)?$/i.test(name) ? 'personal' : 'business',
      root: posix.join(folders, name),
      cid: null,
    }));
}

async function otherFoldersOnMac(home: string, readTable: ReadTable | undefined): Promise<string[]> {
  const database = posix.join(home, 'Library/Application Support/Google/DriveFS');
  const google = await googleDriveFolders({ database, readTable, platform: 'darwin' });
  return [...(await foldersInICloud(home)), ...(await existingFolders(google))];
}

/** With "Desktop & Documents Folders" turned on, the two lie elsewhere than their names in iCloud Drive say. */
async function foldersInICloud(home: string): Promise<string[]> {
  const links = ['Desktop', 'Documents'].map((name) => posix.join(home, ICLOUD, name));
  const targets = await Promise.all(links.map((link) => realpath(link).catch(() => link)));
  const isLink = await Promise.all(links.map((link) => readlink(link).then(Boolean, () => false)));
  return targets.filter((_, index) => isLink[index]);
}

async function otherFoldersOnWindows(
  { OneDrive, OneDriveConsumer, OneDriveCommercial, LOCALAPPDATA }: Environment,
  registry: CloudRegistry | undefined,
  readTable: ReadTable | undefined,
): Promise<string[]> {
  const database = LOCALAPPDATA && win32.join(LOCALAPPDATA, 'Google\\DriveFS');
  const google = await googleDriveFolders({ database, readTable, platform: 'win32', registry });
  return [
    ...[OneDrive, OneDriveConsumer, OneDriveCommercial].flatMap((folder) => (folder ? [folder] : [])),
    ...(await existingFolders([...syncRootFolders(registry), ...google])),
  ];
}

/** Folders that services told the system of. */
function syncRootFolders({ sid, syncRoots }: Pick<CloudRegistry, 'sid' | 'syncRoots'> = { sid: '', syncRoots: [] }) {
  return syncRoots.flatMap(({ folders }) =>
    Object.entries(folders).flatMap(([user, folder]) =>
      folder !== null && (sid === '' || user === sid) && win32.isAbsolute(folder) ? [folder] : [],
    ),
  );
}
