/**
 * Names of files and folders.
 *
 * Presentations travel between macOS, Windows and cloud drives, and a name that one of them takes may be refused or
 * changed by another. So names that the application makes follow the strictest of them, and names are compared
 * without regard to letter case.
 */
import { caselessKey } from '../text/caseless-names.ts';
import { segmenter } from '../text/segmenter.ts';
import { utf8Length } from '../text/utf8.ts';

/** What file systems allow a name, in bytes of UTF-8. */
export const NAME_BYTES = 255;

const WINDOWS_REFUSES = '<>:"|?*/\\\\\\x00-\\x1f';
const WINDOWS_REFUSED_CHARACTER = new RegExp(`[${WINDOWS_REFUSES}]`);
const REFUSED_CHARACTERS = new RegExp(`[${WINDOWS_REFUSES}\\x7f-\\x9f]`, 'g');
const WINDOWS_DEVICE_NAME = /^(?:con|prn|aux|nul|(?:com|lpt)[1-9¹²³])(?:\.|$)/i;

/** Whether every system takes the name as it is. */
export function isPortableName(name: string): boolean {
  return name !== '' && name.search(REFUSED_CHARACTERS) < 0 && !/[ .]$/.test(name) && !isWindowsDeviceName(name);
}

/** Windows keeps these names for its devices, also with an extension. */
export function isWindowsDeviceName(name: string): boolean {
  return WINDOWS_DEVICE_NAME.test(name);
}

export function holdsWindowsRefusedCharacter(name: string): boolean {
  return WINDOWS_REFUSED_CHARACTER.test(name);
}

export interface PortableNameOptions {
  readonly extension?: string;
  /** Stands between the text and the extension, and is never cut. */
  readonly suffix?: string;
  /** Further characters that the name must not hold. */
  readonly refusing?: string;
  /** The name when nothing of the text is left. */
  readonly fallback: string;
}

/** A portable file name made from any text, such as the title of a presentation. */
export function portableNameFrom(
  text: string,
  { extension = '', suffix = '', refusing = '', fallback }: PortableNameOptions,
): string {
  const room = NAME_BYTES - utf8Length(extension) - utf8Length(suffix);
  let plain = text.normalize('NFC').replace(REFUSED_CHARACTERS, '-');
  for (const character of refusing) plain = plain.replaceAll(character, '-');

  const stem = cutToBytes(plain.replace(/^[\s.]+/, ''), room) || fallback;
  if (!isWindowsDeviceName(stem + suffix + extension)) return stem + suffix + extension;
  return cutToBytes(stem.replace(/^[^.]*/, '$&-'), room) + suffix + extension;
}

/** As many whole characters, as a reader counts them, as fit; no name ends with blanks or dots. */
function cutToBytes(text: string, room: number): string {
  return cutToRoom(text, room).replace(/[\s.]+$/, '');
}

function cutToRoom(text: string, room: number): string {
  if (utf8Length(text) <= room) return text;
  let bytes = 0;
  for (const { segment, index } of segmenter(undefined, 'grapheme').segment(text.slice(0, room + 1))) {
    bytes += utf8Length(segment);
    if (bytes > room) return text.slice(0, index);
  }
  return text;
}

/** The names in use in a folder, where two that differ only in letter case are the same. */
export class FolderNames {
  readonly #keys: Set<string>;

  constructor(names: Iterable<string> = []) {
    this.#keys = new Set(Array.from(names, caselessKey));
  }

  add(name: string): void {
    this.#keys.add(caselessKey(name));
  }

  clashes(name: string): boolean {
    return this.#keys.has(caselessKey(name));
  }
}

/** The wanted name, or its first variant that nothing in the folder has. */
export function freeFileName(names: Pick<FolderNames, 'clashes'>, wanted: string): string {
  for (let number = 1; ; number++) {
    const name = numberedFileName(wanted, number);
    if (!names.clashes(name)) return name;
  }
}

/** "photo.png", then "photo-2.png", "photo-3.png". */
export function numberedFileName(name: string, number: number): string {
  return number === 1 ? name : endedFileName(name, String(number));
}

/** "photo-new.png": the ending stands before the extension. */
export function endedFileName(name: string, added: string): string {
  const [extension] = /(?<=[^.].*)\.[a-z][a-z0-9]{0,9}$/i.exec(name) ?? [''];
  const ending = `-${added}${extension}`;
  return cutToRoom(name.slice(0, name.length - extension.length), NAME_BYTES - ending.length) + ending;
}

/**
 * Four letters of a digest that tell files of one name apart. A digit and a letter are among them, so that they are never
 * a year or a word.
 */
const MARK = '(?=[a-f]{0,3}[0-9])(?=[0-9]{0,3}[a-f])[0-9a-f]{4}';
const FIRST_MARK = new RegExp(MARK);
const MARKED_STEM = new RegExp(`-${MARK}$`);

export const markOfDigest = (digest: string): string => FIRST_MARK.exec(digest)?.[0] ?? digest.slice(0, 4);

export const withoutMark = (stem: string): string => stem.replace(MARKED_STEM, '');

/** What file managers and cloud drives leave in folders. It is nobody's work, and listings pass over it. */
export function isFolderBookkeepingEntry(name: string): boolean {
  return /^(?:\.ds_store|\._.*|thumbs\.db|desktop\.ini|\.localized|\.dropbox.*|icon\r)$/is.test(name);
}

export function isFolderBookkeepingPath(path: string): boolean {
  return path.split('/').some(isFolderBookkeepingEntry);
}

/** The name under which iCloud Drive keeps the place of a file that isn't downloaded. */
export function iCloudPlaceholderName(name: string): string {
  return `.${name}.icloud`;
}

/** The name of the file that the entry stands in for; nothing for any other entry. */
export function materializedNameForICloudPlaceholder(entry: string): string | undefined {
  return /^\.(.+)\.icloud$/s.exec(entry)?.[1];
}
