/**
 * The names inside a presentation's folder, and which paths may be written in its files.
 *
 * A path in a file is the author's or a stranger's text that will be opened one day. The tests here stand between
 * the two: what they let through names a file below the folder it is said to be in, on every system.
 */
import { namedRecord } from '../data/plain-data.ts';
import { validStableId } from '../text/stable-ids.ts';
import { isHiddenPath, isNormalizedFilePath } from './file-paths.ts';

export const PRESENTATION_FILE = 'presentation.velc';
export const PRESENTATION_MARKDOWN_FILE = 'slides.md';
export const PRESENTATION_MEDIA_DIRECTORY = 'media';
export const PRESENTATION_GENERATED_DIRECTORY = 'generated';
export const PRESENTATION_FILE_DIRECTORIES: readonly string[] = [
  PRESENTATION_MEDIA_DIRECTORY,
  PRESENTATION_GENERATED_DIRECTORY,
];
export const THEMES_FOLDER = 'themes';
export const VERSIONS_FOLDER = 'versions';
/** Holds what a save or a move of theme files has staged, so that a crash loses nothing. */
export const PRESENTATION_TRANSACTION_DIRECTORY = '.vq-transactions';

export const MASTER_FILE = 'master.json';
export const THEME_MANIFEST_FILE = 'manifest.json';
export const THEME_PREVIEWS_DIRECTORY = 'previews';
export const THEME_EXAMPLE_DIRECTORY = 'example';
export const THEME_PACKAGE_EXTENSION = '.vlqtheme';

/** What only a theme's package holds: no file of a theme stands under these names, in any letter case. */
const PACKAGE_ENTRIES = new Set([THEME_MANIFEST_FILE, THEME_PREVIEWS_DIRECTORY, THEME_EXAMPLE_DIRECTORY]);

/** The form of every path of the author's own work: no segment is empty or hidden. */
export const AUTHORED_FILE_PATH = /^(?!\.)[^/\\\0]+(?:\/(?!\.)[^/\\\0]+)*$/;

/** The name of a theme's folder. */
export function isThemeKey(value: unknown): value is string {
  return validStableId(value);
}

/** The name of a layout's file, without its ending. */
export function isLayoutKey(value: unknown): value is string {
  return validStableId(value);
}

/** A file in the presentation's media or generated folder: the only files that a slide may name. */
export function isPresentationFilePath(value: unknown): value is string {
  return typeof value === 'string' && isNormalizedFilePath(value) && PRESENTATION_FILE_DIRECTORIES.includes(top(value));
}

/** A file that a theme may name: in the theme's own folder, and not among what only its package holds. */
export function isThemeFilePath(path: string): boolean {
  return (
    isNormalizedFilePath(path) && !isHiddenPath(path) && !PACKAGE_ENTRIES.has(path.split('/', 1)[0]!.toLowerCase())
  );
}

export function isGeneratedPicturePath(path: string): boolean {
  return (
    isPresentationFilePath(path) &&
    top(path) === PRESENTATION_GENERATED_DIRECTORY &&
    mediaFileType(path)?.type === 'image'
  );
}

/** What the media library lists. */
export function isMediaListPath(path: string): boolean {
  return isPresentationFilePath(path) && !isHiddenPath(path) && mediaFileType(path) !== undefined;
}

/** A theme's picture can have a file for each colour scheme: light and dark come first, then the others by name. */
export function canonicalThemeImageFiles(files: Readonly<Record<string, string>>): Record<string, string> {
  const first = ['light', 'dark'].filter((scheme) => Object.hasOwn(files, scheme));
  const others = Object.keys(files).filter((scheme) => !first.includes(scheme));
  return namedRecord([...first, ...others.sort()].map((scheme) => [scheme, files[scheme]!]));
}

export type MediaKind = 'image' | 'video' | 'audio' | 'model';

export interface MediaFileType {
  readonly type: MediaKind;
  readonly mime: string;
}

/** The files that a presentation can show: what Chromium plays and draws, and binary glTF. */
const MEDIA_FILE_TYPES = new Map<string, MediaFileType>([
  ['png', { type: 'image', mime: 'image/png' }],
  ['jpg', { type: 'image', mime: 'image/jpeg' }],
  ['jpeg', { type: 'image', mime: 'image/jpeg' }],
  ['gif', { type: 'image', mime: 'image/gif' }],
  ['webp', { type: 'image', mime: 'image/webp' }],
  ['avif', { type: 'image', mime: 'image/avif' }],
  ['svg', { type: 'image', mime: 'image/svg+xml' }],
  ['mp4', { type: 'video', mime: 'video/mp4' }],
  ['m4v', { type: 'video', mime: 'video/mp4' }],
  ['mov', { type: 'video', mime: 'video/quicktime' }],
  ['webm', { type: 'video', mime: 'video/webm' }],
  ['mp3', { type: 'audio', mime: 'audio/mpeg' }],
  ['m4a', { type: 'audio', mime: 'audio/mp4' }],
  ['aac', { type: 'audio', mime: 'audio/aac' }],
  ['wav', { type: 'audio', mime: 'audio/wav' }],
  ['ogg', { type: 'audio', mime: 'audio/ogg' }],
  ['oga', { type: 'audio', mime: 'audio/ogg' }],
  ['opus', { type: 'audio', mime: 'audio/ogg' }],
  ['flac', { type: 'audio', mime: 'audio/flac' }],
  ['glb', { type: 'model', mime: 'model/gltf-binary' }],
]);

/**
 * Pictures that no slide shows as they are, and that authors look for all the same. A bitmap comes in as another file;
 * whoever chooses a photo of a camera or scanner hears how to save it.
 */
const OTHER_PICTURES = ['bmp', 'heic', 'heif', 'tif', 'tiff'];

/** The endings of the files of these kinds, for dialogs in which one is chosen. */
export function mediaFileExtensions(kinds: readonly MediaKind[]): string[] {
  const shown = Array.from(MEDIA_FILE_TYPES).filter(([, { type }]) => kinds.includes(type));
  return [...shown.map(([extension]) => extension), ...(kinds.includes('image') ? OTHER_PICTURES : [])];
}

/** What the file's name says it holds; nothing for a file that no presentation shows. */
export function mediaFileType(path: string): MediaFileType | undefined {
  const name = path.slice(path.lastIndexOf('/') + 1);
  const dot = name.lastIndexOf('.');
  return dot > 0 ? MEDIA_FILE_TYPES.get(name.slice(dot + 1).toLowerCase()) : undefined;
}

export function presentationMediaTypeForPath(path: string): 'image' | 'video' | 'audio' | undefined {
  const type = mediaFileType(path)?.type;
  return type === 'model' ? undefined : type;
}

export function visualMediaTypeForPath(path: string): 'image' | 'video' | undefined {
  const type = mediaFileType(path)?.type;
  return type === 'image' || type === 'video' ? type : undefined;
}

export function isModelFilePath(path: string): boolean {
  return mediaFileType(path)?.type === 'model';
}

/** The folder at the top of a path; nothing for a path without one. */
function top(path: string): string {
  return path.slice(0, Math.max(0, path.indexOf('/')));
}
