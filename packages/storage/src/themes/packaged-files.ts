/**
 * What a theme's package holds: its documents, and of the other files those that the documents name.
 */
import { join } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { isThemeJsonPath } from '@velmora/core/themes/names';
import { parseJsonFile } from '@velmora/core/values/read-json';
import { requestICloudDownloads } from '../files/cloud-placeholders.ts';
import { findListedFile, type FolderListings } from '../files/folder-walks.ts';
import { ICloudFileUnavailableError } from '../files/read-errors.ts';
import { listThemeFolderFiles, readTheme } from './folder.ts';

export interface PackagedFile {
  /** As the disk spells it. */
  readonly file: string;
  /** As the package does. */
  readonly packaged: string;
}

/**
 * The files that the theme's documents name, and the documents. Whoever unpacks them may have a disk that tells
 * capitals apart, so a file is packed in the spelling in which it is named.
 */
export async function listThemePackageFiles(folder: string): Promise<PackagedFile[]> {
  const { master, layouts } = await readTheme(folder);
  const named = namedThemeFiles([master, ...layouts].map(({ source }) => parseJsonFile(source, folder)));
  const { files, away } = await listThemeFolderFiles(folder);

  const wanted = new Set(named.map(caselessKey));
  const needed = away.filter((path) => isThemeJsonPath(path) || wanted.has(caselessKey(path)));
  if (needed[0] !== undefined) {
    await requestICloudDownloads(needed.map((path) => join(folder, path)));
    throw new ICloudFileUnavailableError(join(folder, needed[0]));
  }

  const present = new Set(files.map(caselessKey));
  const listings: FolderListings = new Map();
  const spellings = new Map<string, Spelling>();
  for (const [order, spelled] of named.entries()) {
    if (!present.has(caselessKey(spelled))) continue;
    const found = await findListedFile(folder, spelled, listings);
    if (found.kind !== 'file' || isThemeJsonPath(found.file)) continue;
    addSpellings(spellings, found.file, spelled, order);
  }
  return files
    .filter((file) => isThemeJsonPath(file) || spellings.has(file))
    .map((file) => ({ file, packaged: isThemeJsonPath(file) ? file : packagedPath(file, spellings) }));
}

interface Spelling {
  readonly name: string;
  readonly order: number;
}

/** Notes how each segment is spelled. The disk's own spelling comes before all others, then the one named first. */
function addSpellings(spellings: Map<string, Spelling>, file: string, spelled: string, order: number): void {
  const segments = file.split('/');
  const names = spelled.split('/');
  for (const [index, segment] of segments.entries()) {
    const prefix = segments.slice(0, index + 1).join('/');
    const isOwn = names[index] === segment.normalize('NFC');
    const spelling = isOwn ? { name: segment, order: -1 } : { name: names[index] ?? segment, order };
    const known = spellings.get(prefix);
    if (!known || spelling.order < known.order) spellings.set(prefix, spelling);
  }
}

function packagedPath(file: string, spellings: ReadonlyMap<string, Spelling>): string {
  const segments = file.split('/');
  return segments
    .map((segment, index) => spellings.get(segments.slice(0, index + 1).join('/'))?.name ?? segment)
    .join('/');
}

const FILE_KEYS: ReadonlySet<string> = new Set(['file', 'poster', 'font-files']);

/** Every text of the documents that could name a file: first those that stand where files are named. */
function namedThemeFiles(documents: readonly unknown[]): string[] {
  const named = new Set<string>();
  const others = new Set<string>();
  const collect = (value: unknown, names: boolean): void => {
    if (typeof value === 'string') (names ? named : others).add(value.normalize('NFC'));
    else if (Array.isArray(value)) for (const item of value) collect(item, names);
    else if (isRecord(value))
      for (const [key, member] of Object.entries(value)) collect(member, names || FILE_KEYS.has(key));
  };
  for (const document of documents) collect(document, false);
  return [...named, ...[...others].filter((text) => !named.has(text))];
}
