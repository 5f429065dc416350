/** The rows of the media library: folders with what lies in them, or with a filter the files alone. */
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { mediaFileType, PRESENTATION_MEDIA_DIRECTORY } from '@velmora/core/base/names/member-paths';
import type { MediaInventory, MediaRow } from '../../../shared/contracts/media-library.ts';
import type { ListSelection } from '../../session/list-selection.ts';

export const MEDIA_FILTERS = ['all', 'unused', 'missing'] as const;
export type MediaFilter = (typeof MEDIA_FILTERS)[number];

export interface MediaListState {
  readonly filter: MediaFilter;
  /** The folders that are shown closed. */
  readonly closed: ReadonlySet<string>;
  readonly selection: ListSelection;
}

interface RowPlace {
  readonly key: string;
  readonly path: string;
  readonly name: string;
  readonly depth: number;
  /** The row of the folder that it lies in. */
  readonly parent: string | null;
}

export interface MediaFolderRow extends RowPlace {
  readonly kind: 'folder';
  readonly open: boolean;
  readonly empty: boolean;
}

export interface MediaFileRow extends RowPlace {
  readonly kind: 'file';
  readonly file: MediaRow;
}

export type MediaListRow = MediaFolderRow | MediaFileRow;

export interface MediaListView {
  readonly rows: readonly MediaListRow[];
  /** The keys of the rows. */
  readonly order: readonly string[];
  /** Only rows that are there. */
  readonly selection: ListSelection;
  readonly selected: readonly MediaListRow[];
  readonly cursor: MediaListRow | null;
}

/** A folder may have the name of a file that is missing. */
export const folderKey = (path: string): string => `${path}/`;
export const fileKey = (path: string): string => path;
export const pathOfKey = (key: string): string => key.replace(/\/$/, '');

const nameIn = (path: string): string => path.slice(path.lastIndexOf('/') + 1);
const folderOf = (path: string): string => path.slice(0, path.lastIndexOf('/'));

const PASSES: Readonly<Record<MediaFilter, (file: MediaRow) => boolean>> = {
  all: () => true,
  unused: ({ used, missing }) => !used && !missing,
  missing: ({ missing }) => missing,
};

export function mediaLibraryView(library: MediaInventory, state: MediaListState): MediaListView {
  const rows = state.filter === 'all' ? treeRows(library, state.closed) : filteredRows(library, state.filter);
  const order = rows.map(({ key }) => key);
  const selected = rows.filter(({ key }) => state.selection.selected.has(key));
  const cursor = rows.find(({ key }) => key === state.selection.cursor) ?? selected[0] ?? null;
  const selection = { selected: new Set(selected.map(({ key }) => key)), cursor: cursor?.key ?? null };
  return { rows, order, selection, selected, cursor };
}

function filteredRows({ files }: MediaInventory, filter: MediaFilter): readonly MediaListRow[] {
  return files.filter(PASSES[filter]).map((file) => fileRow(file, 0, null));
}

function fileRow(file: MediaRow, depth: number, parent: string | null): MediaFileRow {
  return { kind: 'file', key: fileKey(file.file), path: file.file, name: nameIn(file.file), depth, parent, file };
}

function treeRows({ folders, files }: MediaInventory, closed: ReadonlySet<string>): readonly MediaListRow[] {
  const inside = new Map<string, { readonly folders: string[]; readonly files: MediaRow[] }>();
  const contentOf = (folder: string) => {
    const key = caselessKey(folder);
    let content = inside.get(key);
    if (!content) inside.set(key, (content = { folders: [], files: [] }));
    return content;
  };
  for (const folder of folders) contentOf(folderOf(folder)).folders.push(folder);
  // Pictures that were generated have a folder of their own, which isn't the author's.
  for (const row of files) {
    const isOwn = row.file.startsWith(`${PRESENTATION_MEDIA_DIRECTORY}/`);
    contentOf(isOwn ? folderOf(row.file) : PRESENTATION_MEDIA_DIRECTORY).files.push(row);
  }

  const rows: MediaListRow[] = [];
  const add = (folder: string, depth: number, parent: string | null): void => {
    const content = contentOf(folder);
    for (const path of content.folders) {
      const [key, open] = [folderKey(path), !closed.has(path)];
      const within = contentOf(path);
      const empty = within.folders.length + within.files.length === 0;
      rows.push({ kind: 'folder', key, path, name: nameIn(path), depth, parent, open, empty });
      if (open) add(path, depth + 1, key);
    }
    for (const file of content.files) rows.push(fileRow(file, depth, parent));
  };
  add(PRESENTATION_MEDIA_DIRECTORY, 0, null);
  return rows;
}

// What can be done with them

export const isPlaceable = ({ missing }: MediaRow): boolean => !missing;

/** All files that the rows stand for, also those in folders and theirs. */
export function filesOfRows(
  { files }: MediaInventory,
  rows: readonly Pick<MediaListRow, 'path'>[],
): readonly MediaRow[] {
  const named = new Set(rows.map(({ path }) => caselessKey(path)));
  return files.filter(({ file }) => {
    const segments = caselessKey(file).split('/');
    return segments.some((_, index) => named.has(segments.slice(0, index + 1).join('/')));
  });
}

/** What is missing has no file that could be moved or get another name. */
export const isMovable = (row: MediaListRow): boolean => row.kind === 'folder' || !row.file.missing;

/** The folders that the rows could go into. A folder can't go into itself, and nothing goes to where it is. */
export function foldersForMove({ folders }: MediaInventory, rows: readonly MediaListRow[]): readonly string[] {
  const moved = rows.filter(({ kind }) => kind === 'folder').map(({ path }) => `${path}/`);
  return [PRESENTATION_MEDIA_DIRECTORY, ...folders].filter(
    (folder) =>
      !moved.some((path) => `${folder}/`.startsWith(path)) && rows.some(({ path }) => folderOf(path) !== folder),
  );
}

/** Files of the same kind and name in other folders: a missing one was most likely moved there. */
export function standInsFor({ files }: MediaInventory, missing: MediaRow): readonly string[] {
  const stem = stemOf(missing.file);
  return files.flatMap(({ file, type, missing: isGone }) =>
    !isGone && type === missing.type && stemOf(file) === stem ? [file] : [],
  );
}

/** The name without the ending, which says what kind of file it is. */
export const nameWithoutEnding = (path: string): string => {
  const name = nameIn(path);
  return mediaFileType(name) ? name.slice(0, name.lastIndexOf('.')) : name;
};

const stemOf = (path: string): string => caselessKey(nameWithoutEnding(path));
