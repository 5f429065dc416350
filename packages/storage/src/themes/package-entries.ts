/**
 * What may lie in the folder of a theme package, decided by names alone: the manifest, the files that it lists, pictures
 * of the theme, and an example presentation. Whatever else came along was put there by somebody else.
 */
import { isFolderBookkeepingPath } from '@velmora/core/base/names/file-names';
import {
  PRESENTATION_FILE,
  PRESENTATION_FILE_DIRECTORIES,
  PRESENTATION_MARKDOWN_FILE,
  THEME_EXAMPLE_DIRECTORY,
  THEME_MANIFEST_FILE,
  THEME_PREVIEWS_DIRECTORY,
} from '@velmora/core/base/names/member-paths';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { utf8Length } from '@velmora/core/base/text/utf8';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { discoverPresentationFolder } from '@velmora/core/presentation/file/folder-members';

export interface PackageEntry {
  /** Below the package's folder, joined with "/". */
  readonly path: string;
  readonly directory: boolean;
}

export interface PackageIssue {
  readonly code: string;
  readonly entry: string;
  readonly message: AuthorMessage;
}

/**
 * The most bytes of a path with the theme's key before it. A presentation may lie deep in other folders, and Windows
 * takes no more than 260 characters for the whole.
 */
export const MAX_PACKAGE_PATH_BYTES = 200;

const RESERVED = [THEME_MANIFEST_FILE, THEME_PREVIEWS_DIRECTORY, THEME_EXAMPLE_DIRECTORY];

/** The name with a meaning in packages that this one spells, in any letter case. */
function themePackageName(name: string): string | undefined {
  const key = caselessKey(name);
  return RESERVED.find((reserved) => caselessKey(reserved) === key);
}

/** Everything that is wrong with the entries of a package; nothing when they may stay. */
export function themePackageEntryRules(
  themeKey: string,
  entries: readonly PackageEntry[],
  listedFiles: readonly string[],
): PackageIssue[] {
  const own = entries.filter(({ path }) => !isFolderBookkeepingPath(path));
  const room = MAX_PACKAGE_PATH_BYTES - utf8Length(themeKey) - 1;
  const tooLong = own.filter(({ path }) => utf8Length(path) > room);
  const issues = tooLong.map(({ path }) => issue('path-too-long', path, 'theme.path-too-long'));

  const listed = folderTree(listedFiles.map((path) => ({ path, directory: false })));
  for (const [name, { path, folder }] of folderTree(own).entries) {
    const reserved = themePackageName(name);
    if (reserved !== undefined && reserved !== name) {
      const message: AuthorMessage = { code: 'theme.reserved-name', values: { entry: path, name: reserved } };
      issues.push({ code: 'reserved-name', entry: path, message });
    } else if (name === THEME_PREVIEWS_DIRECTORY) {
      issues.push(...(folder ? previewIssues(folder) : [plainFile('invalid-previews', path, 'theme.previews-folder')]));
    } else if (name === THEME_EXAMPLE_DIRECTORY) {
      issues.push(...(folder ? exampleIssues(folder) : [plainFile('invalid-example', path, 'theme.example-folder')]));
    } else if (reserved === undefined && folder) {
      issues.push(...unlistedFolders({ path, folder, listed: listed.entries.get(name)?.folder }));
    }
  }
  return issues;
}

// ——— Folders

/** The entries of a folder by name, in the order in which they were given. */
interface FolderNode {
  readonly entries: Map<string, EntryNode>;
}
interface EntryNode {
  readonly path: string;
  readonly folder?: FolderNode;
}

/** Folders that only stand in the paths of others are there, too. */
function folderTree(entries: readonly PackageEntry[]): FolderNode {
  const root: FolderNode = { entries: new Map() };
  for (const { path, directory } of entries) {
    let node = root;
    for (let start = 0; start < path.length;) {
      const slash = path.indexOf('/', start);
      const end = slash < 0 ? path.length : slash;
      const name = path.slice(start, end);
      const isFile = end === path.length && !directory;
      const known = node.entries.get(name);
      const entry = known ?? { path: path.slice(0, end), ...(!isFile && { folder: { entries: new Map() } }) };
      if (!known) node.entries.set(name, entry);
      if (!entry.folder) break;
      node = entry.folder;
      start = end + 1;
    }
  }
  return root;
}

interface InnerFolder {
  readonly path: string;
  readonly folder: FolderNode;
  readonly listed: FolderNode | undefined;
}

/** Files aren't looked at: one that isn't listed is found when their digests are compared. */
function unlistedFolders(outer: InnerFolder): PackageIssue[] {
  const issues: PackageIssue[] = [];
  const open = [outer];
  for (let each = open.pop(); each; each = open.pop()) {
    const { path, folder, listed } = each;
    if (!listed) {
      const message: AuthorMessage = { code: 'theme.unlisted-folder', values: { folder: path } };
      issues.push({ code: 'unlisted-entry', entry: path, message });
      continue;
    }
    const inside = Array.from(folder.entries, ([name, entry]) => ({ name, ...entry }));
    for (const { name, path: inner, folder: node } of inside.reverse()) {
      if (node) open.push({ path: inner, folder: node, listed: listed.entries.get(name)?.folder });
    }
  }
  return issues;
}

// ——— What isn't the theme itself

const SLIDES = 'slides';

function previewIssues({ entries }: FolderNode): PackageIssue[] {
  return Array.from(entries).flatMap(([name, { path, folder }]) => {
    if (name === 'cover.jpg' && !folder) return [];
    const refused = name === SLIDES && folder ? pagesOtherThanPictures(folder) : [path];
    return refused.map((entry) => issue('invalid-preview', entry, 'theme.invalid-preview'));
  });
}

function pagesOtherThanPictures({ entries }: FolderNode): string[] {
  const others = Array.from(entries).filter(([name, { folder }]) => folder || !/^[1-9][0-9]*\.jpg$/.test(name));
  return others.map(([, { path }]) => path);
}

function exampleIssues({ entries }: FolderNode): PackageIssue[] {
  const pathOf = (name: string) => `${THEME_EXAMPLE_DIRECTORY}/${name}`;
  const pair = discoverPresentationFolder(entries.keys(), (name) => entries.get(name)?.folder !== undefined);
  if (pair.kind === 'many') {
    const { names, expected } = pair;
    const entry = pathOf(names.find((name) => name !== expected) ?? names[0]!);
    const message: AuthorMessage = { code: 'file.duplicates', values: { files: names.map(pathOf), name: expected } };
    return [{ code: 'duplicate-presentation', entry, message }];
  }
  if (pair.kind === 'renamed') {
    const [entry, name] = [pathOf(pair.name), pair.expected];
    const message: AuthorMessage = { code: 'file.presentation-renamed', values: { file: entry, name } };
    return [{ code: 'renamed-presentation', entry, message }];
  }

  const expected = new Set(
    pair.kind === 'pair'
      ? [pair.json, pair.markdown ?? PRESENTATION_MARKDOWN_FILE]
      : [PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE],
  );
  const others = Array.from(entries).filter(([name, { folder }]) =>
    folder ? !PRESENTATION_FILE_DIRECTORIES.includes(name) : !expected.delete(name),
  );
  return [
    ...others.map(([, { path }]) => issue('invalid-example', path, 'theme.example-entry')),
    ...Array.from(expected, (file): PackageIssue => {
      const message: AuthorMessage = {
        code: 'file.pair-file-missing',
        values: { folder: THEME_EXAMPLE_DIRECTORY, file },
      };
      return { code: 'missing-file', entry: pathOf(file), message };
    }),
  ];
}

function issue(
  code: string,
  entry: string,
  message: 'theme.path-too-long' | 'theme.invalid-preview' | 'theme.example-entry',
): PackageIssue {
  return { code, entry, message: { code: message, values: { entry } } };
}

function plainFile(
  code: string,
  entry: string,
  message: 'theme.previews-folder' | 'theme.example-folder',
): PackageIssue {
  return { code, entry, message: { code: message } };
}
