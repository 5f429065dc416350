/**
 * What is wrong between the documents of a theme and its folder: files that are missing or spelled otherwise, files
 * for schemes that the master doesn't have, and layouts that aren't there.
 */
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { MASTER_FILE } from '@velmora/core/base/names/member-paths';
import { inFileMessage } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import type { ThemeDiscoveryIssue } from '@velmora/core/themes/discovered';
import { themeDocumentFileUses, type NamedThemeFile } from '@velmora/core/themes/file-uses';
import { masterSchemeNames } from '@velmora/core/themes/names';
import type { ThemeMaster, ThemeScene } from '@velmora/core/themes/records';
import { findListedFile, type FolderListings, type ListedFile } from '../files/folder-walks.ts';
import type { DiscoveredLayout, DiscoveredTheme } from './discovered-records.ts';

export async function themeFileUseIssues(
  theme: DiscoveredTheme,
  discovered: readonly DiscoveredLayout[],
): Promise<ThemeDiscoveryIssue[]> {
  const reading = theme.readMaster();
  // Without the master there are no schemes, no layout order and no shared scene to compare with,
  // so nothing is reported here.
  if ('error' in reading) return [];
  const { master, warnings = [] } = reading;
  const path = theme.master.path;
  // Includes layouts that couldn't be read: a broken file has an issue already and shouldn't be
  // called unknown on top.
  const keys = new Set(discovered.map(({ key }) => key));
  const unknownLayouts = (master.layoutOrder ?? []).filter((key) => !keys.has(key));
  const layouts = discovered.flatMap(({ layout }) => layout ?? []);
  const uses = [master, ...layouts].flatMap(themeDocumentFileUses);
  // Keyed like `use.file`, so "title" is found as "title.json". The master has no entry; for its
  // own uses useKind gets undefined and goes by the master's scene alone.
  const scenes = new Map(layouts.map((layout) => [`${layout.key}.json`, layout.scene]));
  return [
    ...unknownLayouts.map((name): ThemeDiscoveryIssue => {
      const at = ['layout-order'];
      const message: AuthorMessage = { code: 'theme-file.order-unknown', values: { at, name } };
      return { code: 'unknown-layout', message: inFileMessage(MASTER_FILE, message), path, at };
    }),
    ...warnings.map((warning) => ({ ...warning, path })),
    ...schemeIssues(uses, master, theme.root),
    ...(await fileIssues(uses, theme.root, (use) => useKind(use, scenes.get(use.file), master))),
  ];
}

/** A picture has a file for a scheme that the master lacks. */
function schemeIssues(uses: readonly NamedThemeFile[], master: ThemeMaster, root: string): ThemeDiscoveryIssue[] {
  const schemes = new Set(masterSchemeNames(master));
  return uses.flatMap(({ file, at, perScheme }): ThemeDiscoveryIssue[] => {
    // For a file per scheme the last part of `at` is the scheme's name. The message gets the place
    // without it and the scheme apart, while the issue keeps the full place.
    const scheme = String(at.at(-1));
    if (!perScheme || schemes.has(scheme)) return [];
    const message: AuthorMessage = {
      code: 'theme-file.file-scheme-undefined',
      values: { at: at.slice(0, -1), scheme },
    };
    return [{ code: 'unknown-scheme', message: inFileMessage(file, message), path: join(root, file), at }];
  });
}

type FileKind = Extract<AuthorMessage, { readonly code: 'file.spelled-otherwise' }>['values']['kind'];

async function fileIssues(
  uses: readonly NamedThemeFile[],
  root: string,
  kindOf: (use: NamedThemeFile) => FileKind,
): Promise<ThemeDiscoveryIssue[]> {
  const listings: FolderListings = new Map();
  // Several objects may use one file. It is looked up once, but each use still gets its own issue,
  // at its own place.
  const paths = [...new Set(uses.map(({ path }) => path))];
  const found = new Map(
    await sideBySide(paths, async (path) => [path, await findListedFile(root, path, listings)] as const),
  );
  // Shared by all uses of this call, so the first spelling met decides which one is told for a
  // folder.
  const folders = new Map<string, string>();
  return uses.flatMap((use): ThemeDiscoveryIssue[] => {
    const { file, at, path } = use;
    const place = { path: join(root, file), at };
    // Always there, as the map was built from the paths of these same uses.
    const listed = found.get(path)!;
    const missing: AuthorMessage = { code: 'theme-file.file-missing', values: { files: [file], missing: path } };
    if (listed.kind === 'missing') return [{ code: 'missing-media', message: missing, ...place }];
    if (listed.kind === 'other') return [{ code: 'invalid-media', message: missing, ...place }];
    if (!isNewMisspelling(path, listed, folders)) return [];
    const message: AuthorMessage = {
      code: 'file.spelled-otherwise',
      values: { kind: kindOf(use), path, listed: listed.listed },
    };
    return [{ code: 'file-spelling-mismatch', message, ...place }];
  });
}

/** A folder that is spelled otherwise concerns all files in it, so only one spelling of it is told. */
function isNewMisspelling(
  path: string,
  found: ListedFile,
  folders: Map<string, string>,
): found is ListedFile & { readonly kind: 'file'; readonly listed: string } {
  if (found.kind !== 'file' || found.listed === undefined) return false;
  const [folder, name] = split(path);
  const [listedFolder, listedName] = split(found.listed);
  // A file name that is wrong in itself is told each time. Only when the name agrees is the folder
  // the culprit, and the rule below applies.
  if (name.normalize('NFC') !== listedName) return true;
  // With a folder listed as "media", "Media/a.png" is told and makes "Media" the spelling that
  // counts. "Media/b.png" is then told as well, but "MEDIA/c.png" isn't.
  const told = folders.get(listedFolder) ?? folder;
  folders.set(listedFolder, told);
  return told === folder;
}

function split(path: string): [folder: string, name: string] {
  const slash = path.lastIndexOf('/');
  // Without a slash the index is -1: Math.max keeps the folder empty, and slicing from 0 gives the
  // whole path as the name.
  return [path.slice(0, Math.max(0, slash)), path.slice(slash + 1)];
}

function useKind({ key, objectId }: NamedThemeFile, scene: ThemeScene | undefined, master: ThemeMaster): FileKind {
  if (key === 'poster') return 'poster';
  // The layout's own scene goes first, then the master's. An entry that isn't of type "own" is
  // passed over, so a layout that only refers to an object gets its kind from the master.
  const entries = [scene, master.scene].map((each) => objectId && ownEntry(each?.objects, objectId));
  const entry = entries.find((each) => each && each.type === 'own');
  const type = entry && entry.type === 'own' ? entry.object.type : undefined;
  // Also the answer when there is no object id or no own object was found.
  return type === 'video' || type === 'audio' || type === 'model' ? type : 'image';
}
