/** What a folder holds, as a file dialog shows it. Hidden files are left out, and so is what is neither file nor folder. */
import { readdir, stat } from 'node:fs/promises';
import { basename, join, parse, relative, sep } from 'node:path';
import type { FolderEntry } from './drawn-questions.ts';
import type { FileDialogWords } from './words.ts';

/** @throws the system's own error when the folder can't be read */
export async function readFolder(folder: string): Promise<FolderEntry[]> {
  const names = (await readdir(folder)).filter((name) => !name.startsWith('.'));
  const entries = await Promise.all(
    names.map(async (name): Promise<FolderEntry | undefined> => {
      const status = await stat(join(folder, name)).catch(() => undefined); // a link that leads nowhere
      if (!status?.isFile() && !status?.isDirectory()) return undefined;
      const isFolder = status.isDirectory();
      return { name, folder: isFolder, size: isFolder ? 0 : status.size, modified: Math.round(status.mtimeMs) };
    }),
  );
  return entries.filter((entry) => entry !== undefined);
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
