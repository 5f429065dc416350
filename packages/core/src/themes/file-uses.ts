/**
 * The files that a theme's documents name: pictures, movies, models and posters of their objects, the picture of a
 * background, and the fonts of a master. A picture can have one file for each colour scheme.
 */
import { isRecord, namedRecord, ownEntry } from '../base/data/plain-data.ts';
import { MASTER_FILE } from '../base/names/member-paths.ts';
import type { KeyPath } from '../messages/author-message.ts';
import type { ObjectEntry, ObjectFile, ObjectRecord } from '../objects/records/object-record.ts';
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
  const picture = image?.file && objectFile(image.file, { at: ['background', 'image', 'file'], key: 'file' }, place);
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
  if (entry.type === 'removal') return entry;
  const place = (member: 'objects' | 'overrides', key: 'file' | 'poster'): PlacedUse => ({
    at: [member, objectId, key],
    objectId,
    key,
  });
  if (entry.type === 'override') {
    const properties = sameEntries(entry.properties, (value, key) => {
      if (key === 'poster' && typeof value === 'string') return replace(value, place('overrides', 'poster'));
      if (key !== 'file' || !isObjectFile(value)) return value;
      return objectFile(value, place('overrides', 'file'), replace);
    });
    return properties === entry.properties ? entry : { ...entry, properties };
  }

  const { object, file, webVideo } = entry;
  const newFile = file && objectFile(file, place('objects', 'file'), replace);
  const posterOf = (poster: string | undefined) => poster && replace(poster, place('objects', 'poster'));
  const poster = object.type === 'video' ? object.poster : undefined;
  const newPoster = posterOf(poster);
  const videoPoster = posterOf(webVideo?.poster);
  if (newFile === file && newPoster === poster && videoPoster === webVideo?.poster) return entry;
  return {
    ...entry,
    ...(newPoster !== poster && { object: { ...object, poster: newPoster } as ObjectRecord }),
    ...(newFile && { file: newFile }),
    ...(webVideo && videoPoster && { webVideo: { ...webVideo, poster: videoPoster } }),
  };
}

function objectFile(file: ObjectFile, use: PlacedUse, replace: Replace): ObjectFile {
  if (typeof file === 'string') return replace(file, use);
  return sameEntries(file, (path, scheme) => replace(path, { ...use, at: [...use.at, scheme], perScheme: file }));
}

function isObjectFile(value: unknown): value is ObjectFile {
  return (
    typeof value === 'string' || (isRecord(value) && Object.values(value).every((path) => typeof path === 'string'))
  );
}

function sameEntries<Value>(
  record: Readonly<Record<string, Value>>,
  change: (value: Value, key: string) => Value,
): Readonly<Record<string, Value>> {
  const entries = Object.entries(record).map(([key, value]) => [key, change(value, key)] as const);
  return entries.every(([key, value]) => value === record[key]) ? record : namedRecord(entries);
}
