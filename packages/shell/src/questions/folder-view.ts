/** What a folder holds, as a file dialog shows it. Hidden files are left out, and so is what is neither file nor folder. */
import type { Dirent } from 'node:fs';
import { readdir, stat } from 'node:fs/promises';
import { basename, join, parse, relative, sep } from 'node:path';
import type { FileFilter } from '../desktop-shell.ts';
import type { FolderEntry } from './drawn-questions.ts';
import { isOfType } from './file-types.ts';
import type { FileDialogWords } from './words.ts';

/** So many files are asked for their size and date, so many of them at once. Larger folders show names alone. */
const MOST_DETAILS = 10_000;
const AT_ONCE = 200;

/**
 * @param filters what no type fits isn't shown, so nothing is asked about it. One of it stays: a page then says that there
 * is nothing of these types, not that the folder is empty.
 * @throws the system's own error when the folder can't be read
 */
export async function readFolder(
  folder: string,
  filters: readonly FileFilter[] = [],
  documentFile?: string,
): Promise<FolderEntry[]> {
  const found = (await readdir(folder, { withFileTypes: true })).filter(({ name }) => !name.startsWith('.'));
  const isShown = (entry: Dirent) =>
    !entry.isFile() || filters.length === 0 || filters.some((filter) => isOfType(entry.name, filter));
  const shown = found.filter(isShown);
  const other = shown.length < found.length ? found.find((entry) => !isShown(entry)) : undefined;
  const hasDetails = shown.length <= MOST_DETAILS;
  const entries: FolderEntry[] = other ? [nameAlone(other)] : [];
  for (let start = 0; start < shown.length; start += AT_ONCE) {
    const slice = shown.slice(start, start + AT_ONCE);
    const read = slice.map((entry) =>
      hasDetails || !(entry.isFile() || entry.isDirectory())
        ? entryAt(folder, entry.name, documentFile)
        : nameAlone(entry),
    );
    for (const entry of await Promise.all(read)) if (entry) entries.push(entry);
  }
  return entries;
}

function nameAlone(entry: Dirent): FolderEntry {
  return { name: entry.name, folder: entry.isDirectory(), size: 0, modified: 0 };
}

async function entryAt(folder: string, name: string, documentFile?: string): Promise<FolderEntry | undefined> {
  const path = join(folder, name);
  const status = await stat(path).catch(() => undefined); // a link that leads nowhere
  if (!status?.isFile() && !status?.isDirectory()) return undefined;
  const modified = Math.round(status.mtimeMs);
  if (status.isFile()) return { name, folder: false, size: status.size, modified };
  const isDocument = documentFile !== undefined && (await isFile(join(path, documentFile)));
  return { name, folder: true, ...(isDocument && { isDocument }), size: 0, modified };
}

function isFile(path: string): Promise<boolean> {
  return stat(path).then(
    (status) => status.isFile(),
    () => false,
  );
}

export interface Step {
  readonly name: string;
  readonly path: string;
}

/** The folders that lead to this one. The way to what is in the author's own folder begins there. */
export function trailTo(folder: string, home: string, { placeNames }: FileDialogWords): Step[] {
  const inHome = folder === home || folder.startsWith(home.endsWith(sep) ? home : home + sep);
  const start = inHome ? home : parse(folder).root;
  const steps = [{ name: inHome ? placeNames.home : placeNames.computer, path: start }];
  for (const name of relative(start, folder).split(sep).filter(Boolean)) {
    steps.push({ name, path: join(steps.at(-1)!.path, name) });
  }
  return steps;
}

/** Why a folder or file can't be opened, in a sentence for the author. */
export function openingProblem(error: unknown, path: string, words: FileDialogWords): string {
  const name = basename(path) || path;
  const { code } = error as NodeJS.ErrnoException;
  if (code === 'ENOENT' || code === 'ENOTDIR') return words.missing(name);
  if (code === 'EACCES' || code === 'EPERM') return words.forbidden(name);
  return words.unreadable(name, systemReason(error));
}

/** `EIO: i/o error, scandir '/x'` says what happened between the code and the call. */
export function systemReason(error: unknown): string {
  const { message } = error as Error;
  return /^\w+: ([^,]+)/.exec(message)?.[1] ?? message;
}
