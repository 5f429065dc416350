/**
 * The drive that a path lies on, by the name of its format. A presentation is edited only on drives that know a file
 * again after it was written: a save relies on that to change nobody else's file.
 */
import { execFile } from 'node:child_process';
import { realpath, stat, statfs } from 'node:fs/promises';
import { homedir } from 'node:os';
import { resolve } from 'node:path';
import { promisify } from 'node:util';
import { isRecord } from '@velmora/core/base/data/plain-data';

export interface Volume {
  /** As the system names it, such as "apfs". */
  readonly format: string;
  readonly remote: boolean;
}

/** Asks Windows. Its answer is checked here. */
export type VolumeLookup = (path: string) => unknown;

/** Formats that give files no lasting identity, and discs that are written only once. */
const UNEDITED_FORMATS = new Set([
  'msdos',
  'fat',
  'fat12',
  'fat16',
  'fat32',
  'vfat',
  'exfat',
  'webdav',
  'ftp',
  'cd9660',
  'cdfs',
  'udf',
]);

/** The format of the path's drive when no presentation can be edited there. A drive that nobody knows is tried. */
export async function uneditedFormat(
  path: string,
  volumeOf?: VolumeLookup,
  platform: NodeJS.Platform = process.platform,
): Promise<string | null> {
  const volume = await volumeOfPath(path, volumeOf, platform);
  return volume && UNEDITED_FORMATS.has(volume.format.toLowerCase()) ? volume.format : null;
}

async function volumeOfPath(
  path: string,
  volumeOf: VolumeLookup | undefined,
  platform: NodeJS.Platform = process.platform,
): Promise<Volume | undefined> {
  try {
    const real = await realpath(path).catch(() => resolve(path));
    if (platform === 'darwin') {
      const { stdout } = await promisify(execFile)('/sbin/mount', [], { encoding: 'utf8' });
      return volumeFromMountTable(stdout, real);
    }
    return platform === 'win32' ? checkedVolume(await volumeOf?.(real)) : undefined;
  } catch {
    return undefined;
  }
}

/** How Linux tells the formats of shared files: NFS, SMB in its three ages, and those that programs such as sshfs give. */
const NETWORK_FORMATS = new Set([0x6969, 0x517b, 0xff534d42, 0xfe534d42, 0x65735546]);

/** Whether other computers may write there, which no system reports. */
export async function isNetworkDrive(path: string, platform: NodeJS.Platform = process.platform): Promise<boolean> {
  if (platform !== 'linux') return (await volumeOfPath(path, undefined, platform))?.remote ?? false;
  return statfs(path).then(
    ({ type }) => NETWORK_FORMATS.has(type >>> 0),
    () => false,
  );
}

/** Whether the drive may be taken away while it is in use, which no system reports: not the one with the home folder. */
export async function isOtherDrive(path: string, home = homedir()): Promise<boolean> {
  const [one, other] = await Promise.all([path, home].map((each) => stat(each).catch(() => undefined)));
  return one?.dev !== other?.dev;
}

function checkedVolume(answer: unknown): Volume | undefined {
  if (!isRecord(answer) || typeof answer.format !== 'string' || answer.format === '') return undefined;
  return { format: answer.format, remote: answer.remote === true };
}

/** A line of the table: "/dev/disk3s1 on /Volumes/Talks (1) (apfs, local, journaled)". */
const MOUNT_LINE = /^.*? on (\/.*) \(([^()]*)\)$/s;

export function volumeFromMountTable(table: string, path: string): Volume | undefined {
  let found: { readonly point: string; readonly options: readonly string[] } | undefined;
  for (const line of table.split('\n')) {
    const [, point, options] = MOUNT_LINE.exec(line) ?? [];
    if (point === undefined || options === undefined) continue;
    const holdsPath = point === '/' || path === point || path.startsWith(`${point}/`);
    if (holdsPath && point.length > (found?.point.length ?? 0)) found = { point, options: options.split(', ') };
  }
  if (!found) return undefined;
  const [format = '', ...others] = found.options;
  return { format, remote: !others.includes('local') };
}
