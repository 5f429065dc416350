/** Where Google Drive stands: its settings name drive letters, its database the folders that it saw last. */
import { posix, win32 } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import type { CloudRegistry } from './windows-registry.ts';

/** Answers a query of a database file, which nothing may change. */
export type ReadTable = (file: string, query: string) => Promise<readonly Readonly<Record<string, unknown>>[]>;

const DATABASE = 'root_preference_sqlite.db';
/** Of a drive that is mounted for the author. */
const MOUNTED = 10;

interface GoogleDriveTraces {
  /** The folder of its database. */
  readonly database: string | undefined;
  /**
   * Without this or `database` the tables count as empty, and the registry alone can name a place.
   */
  readonly readTable: ReadTable | undefined;
  readonly platform: NodeJS.Platform;
  readonly registry?: CloudRegistry | undefined;
}

/** Absolute paths, each once. They may lead nowhere. */
export async function googleDriveFolders(traces: GoogleDriveTraces): Promise<string[]> {
  const { database, readTable, platform, registry } = traces;
  const paths = platform === 'win32' ? win32 : posix;
  const query = database && readTable && ((sql: string) => readTable(paths.join(database, DATABASE), sql));
  // Gives no rows when the read fails or a wanted column is absent, so that one unreadable table
  // doesn't cost the other sources. Both arguments go into the SQL as they are and must be plain
  // names fixed in the code.
  const column = async (table: string, wanted: readonly string[]) => {
    if (!query) return [];
    try {
      const columns = await query(`SELECT name FROM pragma_table_info('${table}')`);
      const names = new Set(columns.map(({ name }) => name));
      return wanted.every((name) => names.has(name)) ? await query(`SELECT ${wanted.join(', ')} FROM ${table}`) : [];
    } catch {
      return [];
    }
  };
  const seen = (await column('roots', ['last_seen_absolute_path'])).map((row) => row.last_seen_absolute_path);
  // Elsewhere the paths are taken as they were saved; neither the registry nor the `media` table
  // is looked at.
  if (platform !== 'win32') {
    return [...new Set(seen.filter((path): path is string => typeof path === 'string' && posix.isAbsolute(path)))];
  }
  const media = await column('media', ['last_mount_point', 'fs_type']);
  const candidates = [
    ...accountMountPoints(registry?.perAccountPreferences ?? null),
    registry?.defaultMountPoints.find((point) => point !== null && point.trim() !== ''),
    ...media.filter((row) => Number(row.fs_type) === MOUNTED).map((row) => row.last_mount_point),
    ...seen,
  ];
  // Equal places are found after their spelling is settled, and the Set keeps the first of them,
  // so the order of the candidates is that of the result.
  return [...new Set(candidates.flatMap((path) => (typeof path === 'string' ? windowsMountPoint(path) : [])))];
}

/**
 * Entries may be undefined or of another type; the caller picks out the strings. Null and broken
 * JSON give an empty list.
 */
function accountMountPoints(preferences: string | null): unknown[] {
  try {
    const value: unknown = JSON.parse(preferences ?? 'null');
    const accounts = isRecord(value) ? value.per_account_preferences : undefined;
    if (!Array.isArray(accounts)) return [];
    return accounts.map((account: unknown) => {
      const { mount_point_path: direct, value: settings } = isRecord(account) ? account : {};
      return direct ?? (isRecord(settings) ? settings.mount_point_path : undefined);
    });
  } catch {
    return [];
  }
}

/** `g`, `G:` and `\\?\G:\` are one place. */
function windowsMountPoint(candidate: string): [string] | [] {
  // The UNC prefix has to go first: `\\?\UNC\server\share` becomes `\\server\share`, while the
  // second pattern alone would leave the relative `UNC\server\share`.
  const path = candidate
    .trim()
    .replace(/^\\\\\?\\UNC\\/i, '\\\\')
    .replace(/^\\\\\?\\/, '');
  // `H:` without a backslash isn't absolute to `win32.isAbsolute`, so bare drive letters are
  // completed before that test.
  if (/^[a-z]:?$/i.test(path)) return [`${path[0]!.toUpperCase()}:\\`];
  return win32.isAbsolute(path) ? [path] : [];
}
