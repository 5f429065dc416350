/** The places beside the list of a file dialog: the author's folders, this computer, and drives that are plugged in. */
import { readdir, stat } from 'node:fs/promises';
import { homedir, userInfo } from 'node:os';
import { join, parse } from 'node:path';
import { systemFolderOf } from '../linux/system-folders.ts';
import type { Place } from './drawn-questions.ts';
import type { FileDialogWords } from './words.ts';

/**
 * The path stays with the shell; `#drawFiles` hands the page just the kind and the name.
 */
export interface KnownPlace extends Place {
  readonly path: string;
}

const OWN_FOLDERS = ['home', 'desktop', 'documents', 'downloads', 'pictures', 'videos', 'music'] as const;

export async function knownPlaces({ placeNames }: FileDialogWords): Promise<KnownPlace[]> {
  const own = OWN_FOLDERS.map((kind) => ({ kind, name: placeNames[kind], path: systemFolderOf(kind) }));
  const computer: KnownPlace = { kind: 'drive', name: placeNames.computer, path: parse(homedir()).root };
  // `Promise.all` keeps the order, so own folders come first, then the computer, then the drives,
  // whichever is checked sooner.
  const found = await Promise.all([...own, computer, ...(await pluggedInDrives())].map(asFolder));
  // A desktop may keep several kinds of files in one folder.
  const paths = new Set<string>();
  // The first place with a path wins: if documents and downloads are the same folder, it is listed
  // as documents. `add` returns the set, which counts as true and keeps the place.
  return found.filter(
    (place) => place !== undefined && !paths.has(place.path) && paths.add(place.path),
  ) as KnownPlace[];
}

async function pluggedInDrives(): Promise<KnownPlace[]> {
  const { username } = userInfo();
  const folders = ['/media', '/run/media'].map((folder) => join(folder, username));
  const drives = await Promise.all(
    [...folders, '/Volumes'].map(async (folder) => {
      // A folder that doesn't exist on this system simply holds no drives.
      const names = await readdir(folder).catch(() => []);
      return names.map((name) => ({ kind: 'drive' as const, name, path: join(folder, name) }));
    }),
  );
  return drives.flat();
}

async function asFolder(place: KnownPlace): Promise<KnownPlace | undefined> {
  // A place that is missing or can't be read is left out instead of failing the whole list.
  const status = await stat(place.path).catch(() => undefined);
  return status?.isDirectory() ? place : undefined;
}
