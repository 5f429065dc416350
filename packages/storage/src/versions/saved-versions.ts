/**
 * Saved versions: numbered copies of a presentation's two files, each in a folder of its own below `versions`. The
 * folder is named by the time of saving, and a small record beside the files tells the version's number and name.
 *
 * All of it belongs to the author, who may also copy, mend or delete it with other programs. So a version that can't
 * be read is listed as such, and never hides the others.
 */
import { mkdir, readdir, rename, rm } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { compareText } from '@velmora/core/base/data/lists';
import { isRecord, truthyField } from '@velmora/core/base/data/plain-data';
import { writeJsonValue } from '@velmora/core/base/json/write-json';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE, VERSIONS_FOLDER } from '@velmora/core/base/names/member-paths';
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode, isMissingPath } from '@velmora/core/messages/caught-errors';
import { VERSION_RECORD_VALUE, VERSION_TYPE } from '@velmora/core/presentation/file/version-record';
import { readingNewerMinor, type FormatReading } from '@velmora/core/values/format-reading';
import { formatVersionStanding, stateRecord } from '@velmora/core/values/format-version';
import { parseJsonFile } from '@velmora/core/values/read-json';
import { readFormatValue } from '@velmora/core/values/read-value';
import { writeFileExclusive } from '../files/durable-writes.ts';
import { entryAt, pathExists } from '../files/file-identity.ts';
import { makeDurableChildDirectory, syncDirectory } from '../files/flushes.ts';
import { renameDirectoryToNew } from '../files/folder-moves.ts';
import { retryTransientIo } from '../files/retry.ts';
import { readBoundedText, readStableUtf8FileSnapshot } from '../files/stable-reads.ts';
import { stagedFolderName } from '../files/staged-names.ts';

/** "2026-03-01T09.15.00Z-0": the second of saving, and a counter for the versions saved in it. */
const VERSION_ID = /^(\d{4}-\d\d-\d\dT\d\d\.\d\d\.\d\dZ)-(0|[1-9]\d{0,8})$/;
const VERSION_RECORD_FILE = 'version.json';
const VERSION_RECORD_BYTES = 1 << 20;

export interface VersionRecord {
  readonly number: number;
  readonly name?: string;
}

export interface SavedVersion extends VersionRecord {
  readonly id: string;
  /** When it was saved, in the form of ISO 8601. */
  readonly created: string;
  readonly jsonPath: string;
  readonly markdownPath: string;
}

export interface UnreadableVersion {
  readonly id: string;
  /** Missing when the version's record can't be read. */
  readonly number?: number;
  readonly created: string;
}

export interface SavedVersions {
  /** The number of the version that is saved next. */
  readonly next: number;
  /** The newest first, like the unreadable ones. */
  readonly versions: readonly SavedVersion[];
  readonly unreadable: readonly UnreadableVersion[];
}

export function isVersionFolderName(name: string): boolean {
  return VERSION_ID.test(name);
}

/** The folder whose saved version the path is or lies in, by the names on the path alone. */
export function rootOfVersion(path: string): string | undefined {
  for (let each = path; dirname(each) !== each; each = dirname(each)) {
    const versions = dirname(each);
    if (isVersionFolderName(basename(each)) && basename(versions) === VERSIONS_FOLDER) return dirname(versions);
  }
  return undefined;
}

// ——— Reading

export async function readVersions(root: string): Promise<SavedVersions> {
  const folders = await listVersionFolders(root);
  const read = await sideBySide(
    folders.toSorted((a, b) => compareText(b.id, a.id)),
    async ({ id, folder, record }) => {
      const created = id.slice(0, 20).replaceAll('.', ':');
      const [jsonPath, markdownPath] = [join(folder, PRESENTATION_FILE), join(folder, PRESENTATION_MARKDOWN_FILE)];
      if (record && (await isFile(jsonPath)) && (await isFile(markdownPath))) {
        return { version: { id, ...record, created, jsonPath, markdownPath } };
      }
      return { unreadable: { id, ...truthyField('number', record?.number), created } };
    },
  );
  return {
    next: nextVersionNumber(folders),
    versions: read.flatMap(({ version }) => version ?? []),
    unreadable: read.flatMap(({ unreadable }) => unreadable ?? []),
  };
}

export interface VersionFolder {
  readonly id: string;
  readonly folder: string;
  readonly record: VersionRecord | null;
}

/** A link in place of the folder leads to files of something else, so it has no versions. */
async function listVersionFolders(root: string): Promise<VersionFolder[]> {
  const versions = join(root, VERSIONS_FOLDER);
  const entry = await entryAt(versions);
  if (!entry || entry.isSymbolicLink()) return [];
  const entries = await retryTransientIo(() => readdir(versions, { withFileTypes: true })).catch((error: unknown) => {
    if (isMissingPath(error)) return [];
    throw error; // without the versions, their media would seem to be used by nobody
  });
  const ids = entries.filter((each) => each.isDirectory() && isVersionFolderName(each.name)).map(({ name }) => name);
  return sideBySide(ids, async (id) => {
    const folder = join(versions, id);
    return { id, folder, record: await readVersionRecord(folder) };
  });
}

/** Nothing when the record is missing, damaged, or of a newer major format. */
async function readVersionRecord(folder: string): Promise<VersionRecord | null> {
  try {
    const path = join(folder, VERSION_RECORD_FILE);
    const { text } = await readStableUtf8FileSnapshot(path, VERSION_RECORD_BYTES, 'Version record');
    const value = parseJsonFile(text, VERSION_RECORD_FILE);
    const read = (reading?: FormatReading) =>
      readFormatValue(VERSION_RECORD_VALUE, value, [], reading) as VersionRecord;
    const isNewerMinor = isRecord(value) && formatVersionStanding(value.velmora) === 'newer-minor';
    const { number, name } = isNewerMinor ? readingNewerMinor(read).value : read();
    return { number, ...truthyField('name', name) };
  } catch {
    return null;
  }
}

export interface VersionTexts {
  readonly jsonPath: string;
  readonly markdownPath: string;
  readonly jsonText: string;
  readonly markdownText: string;
}

/** What the two files of a version say. Nothing outside the version's folder is read. */
export async function readVersionTexts({
  jsonPath,
  markdownPath,
}: Pick<SavedVersion, 'jsonPath' | 'markdownPath'>): Promise<VersionTexts> {
  const inside = { containmentRoot: dirname(jsonPath) };
  const json = await readBoundedText(jsonPath, 'Saved version', inside);
  const markdown = await readBoundedText(markdownPath, 'Saved version', inside);
  return { jsonPath, markdownPath, jsonText: json.text, markdownText: markdown.text };
}

async function isFile(path: string): Promise<boolean> {
  return (await entryAt(path))?.isFile() === true;
}

function nextVersionNumber(folders: readonly VersionFolder[]): number {
  return folders.reduce((highest, { record }) => Math.max(highest, record?.number ?? 0), 0) + 1;
}

// ——— Saving

export interface SaveVersionOptions {
  /** The id of a version whose number the new one takes over, and which is gone afterwards. */
  readonly replaces?: string;
  readonly now?: Date;
  readonly name?: string;
  /** Counts the versions of one second. Computers whose folders a cloud drive joins begin with different ones. */
  readonly counter?: number;
}

/** Saves the texts of the two files as a new version. It appears with all its files or not at all. */
export async function saveVersion(
  root: string,
  pair: { readonly presentation: string; readonly slides: string },
  { replaces, now = new Date(), name = '', counter = 0 }: SaveVersionOptions = {},
): Promise<{ readonly id: string; readonly number: number }> {
  if (replaces !== undefined) requireVersionId(replaces);
  const versions = await ownVersionsFolder(root, 'saved');
  await makeDurableChildDirectory(versions);
  const staged = join(versions, stagedFolderName());
  try {
    await mkdir(staged);
    const folders = await listVersionFolders(root);
    const number = folders.find(({ id }) => id === replaces)?.record?.number ?? nextVersionNumber(folders);
    if (number > Number.MAX_SAFE_INTEGER) throw new AuthorError('No version number is left to give');

    const record = stateRecord(VERSION_TYPE, { number, ...truthyField('name', oneLineName(name)) });
    await writeFileExclusive(join(staged, PRESENTATION_FILE), pair.presentation);
    await writeFileExclusive(join(staged, PRESENTATION_MARKDOWN_FILE), pair.slides);
    await writeFileExclusive(join(staged, VERSION_RECORD_FILE), `${writeJsonValue(record, true)}\n`);
    await syncDirectory(staged);

    const id = await publishVersion(staged, versions, { now, counter }, folders);
    if (replaces !== undefined) await removeReplaced(versions, replaces);
    await syncDirectory(versions);
    return { id, number };
  } finally {
    await rm(staged, { recursive: true, force: true }).catch(() => {});
  }
}

/** Gives the finished folder its id. Another process may save in the same second. */
async function publishVersion(
  staged: string,
  versions: string,
  { now, counter: least }: Required<Pick<SaveVersionOptions, 'now' | 'counter'>>,
  folders: readonly VersionFolder[],
): Promise<string> {
  const second = `${now.toISOString().slice(0, 19).replaceAll(':', '.')}Z`;
  const counters = folders.map(({ id }) => VERSION_ID.exec(id)!).filter(([, each]) => each === second);
  for (let counter = Math.max(least, ...counters.map(([, , each]) => Number(each) + 1)); ; counter++) {
    const id = `${second}-${counter}`;
    try {
      await renameDirectoryToNew(staged, join(versions, id));
      return id;
    } catch (error) {
      if (!['EEXIST', 'ENOTEMPTY'].includes(errnoCode(error) ?? '')) throw error;
    }
  }
}

/** The new version stands. What is left of the old one under a staged name is listed nowhere. */
async function removeReplaced(versions: string, id: string): Promise<void> {
  const aside = join(versions, stagedFolderName());
  try {
    await rename(join(versions, id), aside);
    await rm(aside, { recursive: true });
  } catch {
    // It stays beside the new one, or is gone already.
  }
}

// ——— Deleting

/**
 * Removes versions, one after the other, and gives their ids.
 * @param inTurn runs the work when the presentation's earlier work is done
 * @param remove gets the folder of each version that exists; the editor moves it to the system's trash
 */
export async function deleteVersions(
  inTurn: <Result>(work: () => Promise<Result>) => Promise<Result>,
  root: string,
  ids: readonly string[],
  remove: (folder: string) => Promise<unknown>,
): Promise<string[]> {
  return inTurn(async () => {
    const versions = await ownVersionsFolder(root, 'deleted');
    ids.forEach(requireVersionId);
    const distinct = [...new Set(ids)];
    for (const id of distinct) {
      const folder = join(versions, id);
      if (await pathExists(folder)) await remove(folder);
    }
    return distinct;
  });
}

/** The versions folder for changes: nothing is changed through a link. */
async function ownVersionsFolder(root: string, done: 'saved' | 'deleted'): Promise<string> {
  const folder = join(root, VERSIONS_FOLDER);
  if ((await entryAt(folder))?.isSymbolicLink()) {
    throw new AuthorError(`${VERSIONS_FOLDER} is a link to a folder elsewhere, so no version is ${done} through it`);
  }
  return folder;
}

/** An id becomes a part of a path. */
function requireVersionId(id: string): void {
  if (!isVersionFolderName(id)) throw new AuthorError(`“${id}” names no saved version`);
}
