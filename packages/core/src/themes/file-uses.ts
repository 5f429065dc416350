/**
 * The files that a theme's documents name: pictures, movies, models and posters of their objects, the picture of a
 * background, and the fonts of a master. A picture can have one file for each colour scheme.
 */
import { namedRecord, ownEntry } from '../base/data/plain-data.ts';
import { MASTER_FILE } from '../base/names/member-paths.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { ObjectEntry, ObjectFile } from '../objects/records/object-record.ts';
import { type FileOfScheme, renamedObjectFile, renameObjectEntryFiles } from '../presentation/file/file-uses.ts';
import { RENDER_FONT_ROLES } from '../values/colors.ts';
import { layoutFileName } from './names.ts';
import {
  EMPTY_THEME_SCENE,
  type LayoutRecord,
  type MasterRecord,
  type SchemeAppearance,
  type ThemeMaster,
  type ThemeScene,
} from './records.ts';

export type ThemeDocument = MasterRecord | ThemeMaster | LayoutRecord;

/** Where a document names a file. */
export interface ThemeFileUse {
  /** The document's own file. */
  readonly file: string;
  readonly at: KeyPath;
  readonly objectId?: string;
  readonly key: 'file' | 'poster';
  /** All files of the picture, when it has one for each scheme. */
  readonly perScheme?: Readonly<Record<string, string>>;
}

export type NamedThemeFile = ThemeFileUse & { readonly path: string };

/** The document with every path replaced by what `replace` gives; the same object where nothing changes. */
export function themeFileUses<Document extends ThemeDocument>(
  document: Document,
  replace: (path: string, use: ThemeFileUse) => string,
): Document {
  const file = document.type === 'master' ? MASTER_FILE : layoutFileName(document.key);
  const place = (path: string, use: Omit<ThemeFileUse, 'file'>) => replace(path, { file, ...use });

  const { scene = EMPTY_THEME_SCENE, background } = document;
  const objects = sameEntries(scene.objects, (entry, id) => entryWithFiles(entry, id, place));
  const image = background?.image;
  const picture =
    image?.file &&
    renamedObjectFile(image.file, (path, ofScheme) =>
      place(path, schemeUse({ at: ['background', 'image', 'file'], key: 'file' }, ofScheme)),
    );
  return {
    ...document,
    ...(objects !== scene.objects && { scene: { ...scene, objects } satisfies ThemeScene }),
    ...(picture !== image?.file && { background: { ...background, image: { ...image, file: picture } } }),
  };
}

export function themeDocumentFileUses(document: ThemeDocument): NamedThemeFile[] {
  const uses: NamedThemeFile[] = [];
  themeFileUses(document, (path, use) => {
    uses.push({ ...use, path });
    return path;
  });
  return uses;
}

export function themeDocumentFilePaths(document: ThemeDocument): string[] {
  return [...new Set(themeDocumentFileUses(document).map(({ path }) => path))];
}

/** All files that a master needs, its fonts included. */
export function masterFilePaths(master: ThemeMaster): string[] {
  const fonts = RENDER_FONT_ROLES.flatMap((role) => master.fonts[role].files);
  return [...new Set([...fonts, ...themeDocumentFilePaths(master)])];
}

/** The scheme whose file a picture shows. One without a file for the scheme shows that of the same appearance. */
export function schemeOfFile(
  files: Readonly<Record<string, string>>,
  scheme: string,
  appearance: SchemeAppearance,
): string | undefined {
  return [scheme, appearance, 'light', ...Object.keys(files)].find((name) => Object.hasOwn(files, name));
}

export function fileForScheme(file: ObjectFile, scheme: string, appearance: SchemeAppearance): string | undefined {
  if (typeof file === 'string') return file;
  const shown = schemeOfFile(file, scheme, appearance);
  return shown === undefined ? undefined : ownEntry(file, shown);
}

type PlacedUse = Omit<ThemeFileUse, 'file'>;
type Replace = (path: string, use: PlacedUse) => string;

function entryWithFiles(entry: ObjectEntry, objectId: string, replace: Replace): ObjectEntry {
  const member = entry.type === 'own' ? 'objects' : 'overrides';
  return renameObjectEntryFiles(entry, (path, key, ofScheme) =>
    key === 'file' || key === 'poster'
      ? replace(path, schemeUse({ at: [member, objectId, key], objectId, key }, ofScheme))
      : path,
  );
}

function schemeUse(use: PlacedUse, ofScheme: FileOfScheme | undefined): PlacedUse {
  return ofScheme ? { ...use, at: [...use.at, ofScheme.scheme], perScheme: ofScheme.files } : use;
}

function sameEntries<Value>(
  record: Readonly<Record<string, Value>>,
  change: (value: Value, key: string) => Value,
): Readonly<Record<string, Value>> {
  const entries = Object.entries(record).map(([key, value]) => [key, change(value, key)] as const);
  return entries.every(([key, value]) => value === record[key]) ? record : namedRecord(entries);
}
