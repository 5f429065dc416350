/**
 * Where a presentation may stand: not inside another one, not over anything of the author's, and on a drive on which
 * it can be edited.
 */
import type { BigIntStats } from 'node:fs';
import { readdir, realpath, stat } from 'node:fs/promises';
import { basename, dirname, join, relative } from 'node:path';
import { compareText } from '@velmora/core/base/data/lists';
import { materializedNameForICloudPlaceholder, NAME_BYTES } from '@velmora/core/base/names/file-names';
import { shortName } from '@velmora/core/base/text/one-line-names';
import {
  PRESENTATION_FILE,
  PRESENTATION_FILE_DIRECTORIES,
  PRESENTATION_TRANSACTION_DIRECTORY,
  THEMES_FOLDER,
  VERSIONS_FOLDER,
} from '@velmora/core/base/names/member-paths';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { isPresentationFileName, isPresentationMarkdownFileName } from '@velmora/core/presentation/file/folder-members';
import { entryAt } from '../files/file-identity.ts';
import { isWithinFolder, realPathToBe } from '../files/folder-paths.ts';
import { retryTransientIo } from '../files/retry.ts';
import { uneditedFormat, type VolumeLookup } from '../files/volumes.ts';
import { containingPresentation, isPresentation, isPresentationFolder } from '../store/presentation-folders.ts';
import { rootOfVersion } from '../versions/saved-versions.ts';

// ——— New presentations

const SYSTEM_FOLDERS = ['home', 'desktop', 'documents', 'downloads'] as const;
/** The system's folders of the author, as the desktop shell tells them. */
export type SystemFolderLookup = (kind: (typeof SYSTEM_FOLDERS)[number]) => string | undefined;

/** So much of a name that is too long is told. */
const SHOWN_NAME = 40;

export interface LocationHooks {
  readonly volumeOf?: VolumeLookup;
  readonly systemFolderOf: SystemFolderLookup;
}

export interface LocationCheck {
  readonly refusal?: AuthorMessage;
  /** A folder stands there that can become the presentation. */
  readonly standing: boolean;
}

/** Whether a new presentation of this name may be made in the location. */
export async function checkPresentationLocation(
  location: string,
  name: string,
  { volumeOf, systemFolderOf }: LocationHooks,
): Promise<LocationCheck> {
  const refused = (refusal: AuthorMessage): LocationCheck => ({ refusal, standing: false });
  if (!(await retryTransientIo(() => stat(location))).isDirectory()) {
    return refused({ code: 'file.location-not-folder', values: { location } });
  }
  const around = await containingPresentation(await realpath(location));
  if (around !== undefined) {
    return refused({ code: 'file.inside-presentation', values: { presentation: shownName(around) } });
  }
  if (Buffer.byteLength(name) > NAME_BYTES) {
    return refused({ code: 'file.name-too-long', values: { name: shortName(name, SHOWN_NAME) } });
  }
  const target = join(location, name);
  const entry = await entryAt(target);
  const taken = entry && (await existingEntryRefusal(target, entry, systemFolderOf));
  if (taken) return refused(taken);
  const format = await uneditedFormat(entry ? target : location, volumeOf);
  if (format !== null) return refused({ code: 'file.unsupported-drive', values: { format } });
  return { standing: entry !== undefined };
}

/** Why what stands at the path can't become the presentation's folder. */
async function existingEntryRefusal(
  target: string,
  entry: BigIntStats,
  systemFolderOf: SystemFolderLookup,
): Promise<AuthorMessage | undefined> {
  const parent = dirname(target);
  const existsIn = (name: string, folder: string): AuthorMessage => {
    return { code: 'file.exists-in', values: { name, folder } };
  };
  const taken = existsIn(basename(target), parent);
  if (!entry.isDirectory() || parent === target) return taken;
  if (await holdsSystemFolder(await realpath(target), systemFolderOf)) return taken;
  if (entry.dev !== (await stat(parent, { bigint: true })).dev) return taken; // a drive is mounted there

  const entries = await retryTransientIo(() => readdir(target, { withFileTypes: true })).catch(() => undefined);
  if (!entries) return taken;
  const marker = presentationMarkerName(entries);
  if (marker !== undefined) return existsIn(marker, target);
  const inner = await presentationBelow(target);
  return inner === undefined ? undefined : existsIn(relative(target, join(inner, PRESENTATION_FILE)), target);
}

async function holdsSystemFolder(folder: string, systemFolderOf: SystemFolderLookup): Promise<boolean> {
  for (const kind of SYSTEM_FOLDERS) {
    const path = systemFolderOf(kind);
    if (path !== undefined && isWithinFolder(folder, await realPathToBe(path))) return true;
  }
  return false;
}

/** Names that a presentation gives to its own folders. */
const RESERVED_NAMES = new Set([
  ...PRESENTATION_FILE_DIRECTORIES,
  THEMES_FOLDER,
  VERSIONS_FOLDER,
  PRESENTATION_TRANSACTION_DIRECTORY,
]);

/** The entry by which a folder already is a presentation, or would mix its files with those of a new one. */
function presentationMarkerName(
  entries: readonly { readonly name: string; isDirectory(): boolean }[],
): string | undefined {
  const found = entries
    .map((entry) => {
      const name = materializedNameForICloudPlaceholder(entry.name) ?? entry.name;
      return { name, isFile: !entry.isDirectory() };
    })
    .sort((a, b) => compareText(a.name, b.name));
  const member = found.find(
    ({ name, isFile }) => isFile && (isPresentationFileName(name) || isPresentationMarkdownFileName(name)),
  );
  return (member ?? found.find(({ name }) => RESERVED_NAMES.has(name.toLowerCase())))?.name;
}

/** So many folders are looked into: an author may choose one that holds half the drive. */
const FOLDERS_SEARCHED = 10_000;

/** A presentation that would come to lie inside the new one, the nearest first. It couldn't be opened any more. */
async function presentationBelow(root: string): Promise<string | undefined> {
  const folders = [root];
  for (const folder of folders) {
    const entries = await readdir(folder, { withFileTypes: true }).catch(() => []);
    if (isPresentation(entries)) return folder;
    const inner = entries.filter((entry) => entry.isDirectory() && !entry.name.startsWith('.'));
    folders.push(...inner.slice(0, FOLDERS_SEARCHED - folders.length).map(({ name }) => join(folder, name)));
  }
  return undefined;
}

// ——— Presentations to open

/** Refuses a folder that belongs to a presentation around it: a saved version, or a presentation put into another. */
export async function refuseMisplacedPresentation(folder: string): Promise<void> {
  const real = await realpath(folder).catch(() => folder);
  const owner = rootOfVersion(real);
  if (owner !== undefined && (await isPresentationFolder(owner))) {
    throw new AuthorError({ code: 'file.saved-version', values: { presentation: shownName(owner) } });
  }
  if (dirname(real) === real || !(await isPresentationFolder(real))) return;
  const outer = await containingPresentation(dirname(real));
  if (outer !== undefined) {
    const values = { presentation: basename(real), outer: shownName(outer) };
    throw new AuthorError({ code: 'file.nested-presentation', values });
  }
}

export function isMisplaced(folder: string): Promise<boolean> {
  return refuseMisplacedPresentation(folder).then(
    () => false,
    () => true,
  );
}

/** The folder's name; a drive has only its path. */
function shownName(folder: string): string {
  return basename(folder) || folder;
}
