/**
 * `manifest.json`: the list of the files in a theme's package, each with its digest. Whoever unpacks the package can tell
 * by it whether everything arrived as it was sent.
 */
import { compareText } from '../base/data/lists.ts';
import { isRecord } from '../base/data/plain-data.ts';
import { domainHash } from '../base/digests.ts';
import { writeJsonValue } from '../base/json/write-json.ts';
import { AUTHORED_FILE_PATH, isThemeFilePath, THEME_MANIFEST_FILE } from '../base/names/member-paths.ts';
import { PATTERN_END } from '../base/text/character-classes.ts';
import { AuthorError, authorMessageOf, coded, inFileMessage } from '../messages/author-message.ts';
import { type FormatReading, readingNewerMinor } from '../values/format-reading.ts';
import { FORMAT_MAJOR, FORMAT_VERSION, FORMAT_VERSION_FIELD, formatVersionStanding } from '../values/format-version.ts';
import { aboutText, formatNumber, formatRecord, formatWords, type RecordFormat } from '../values/formats.ts';
import { parseJsonFile } from '../values/read-json.ts';
import { readFormatValue } from '../values/read-value.ts';

/**
 * One entry of a package's list. The same shape serves for what a manifest declares and for what
 * was found, so that the two can be compared.
 */
export interface ThemePackageFile {
  /** Below the theme's folder. */
  readonly file: string;
  /**
   * Has 64 hexadecimal digits in lowercase when it comes from a parsed manifest; capitals are
   * refused. So digests can be compared as plain text.
   */
  readonly sha256: string;
  readonly bytes: number;
}

/**
 * Only parsing sorts the files. Whoever builds a manifest in another way has to keep their order,
 * on which the comparison and the fingerprint depend.
 */
export interface ThemeManifest {
  readonly velmora: string;
  /** The name of the folder that holds the manifest: the file doesn't tell it. */
  readonly themeKey: string;
  /** In the order of their paths. */
  readonly files: readonly ThemePackageFile[];
}

const SHA256 = {
  kind: 'text',
  pattern: new RegExp(`^[0-9a-f]{64}${PATTERN_END}`),
  describe: 'describe.sha256',
} as const;

const THEME_MANIFEST_FILE_ENTRY: RecordFormat = {
  ...formatRecord({
    sha256: { value: SHA256, required: true, about: aboutText('The digest of the file.') },
    bytes: {
      value: formatNumber({ minimum: 0, integer: true, unit: 'bytes' }),
      required: true,
      about: aboutText('How long the file is.'),
    },
  }),
  about: { id: 'theme-file', file: 'manifest.json', at: 'files, by path', text: 'One file of the theme.' },
};

/**
 * `type` isn't marked as required, unlike `files`: a manifest may leave it out.
 */
export const THEME_MANIFEST_VALUE: RecordFormat = {
  ...formatRecord({
    velmora: FORMAT_VERSION_FIELD,
    type: { value: formatWords(['theme']), about: aboutText('What the file is.') },
    files: {
      value: {
        kind: 'map',
        key: AUTHORED_FILE_PATH,
        describe: 'describe.theme-file-path',
        value: THEME_MANIFEST_FILE_ENTRY,
      },
      required: true,
      about: aboutText('The files of the theme, by their paths in its folder.'),
    },
  }),
  about: {
    id: 'theme-manifest',
    file: 'manifest.json',
    at: 'the whole file',
    text: 'What a theme’s package holds. VelMora writes it.',
  },
};

/**
 * The JSON is parsed before `readThemeManifest` is entered, so an error in its syntax isn't
 * wrapped there. `parseJsonFile` gets the file's name for that itself.
 */
export function parseThemeManifest(source: string, themeKey: string): ThemeManifest {
  return readThemeManifest(parseJsonFile(source, THEME_MANIFEST_FILE), themeKey);
}

function readThemeManifest(value: unknown, themeKey: string): ThemeManifest {
  try {
    return manifestOf(value, themeKey);
  } catch (error) {
    // An error with a message for authors is thrown anew with the file's name in it. Any other
    // error passes through unchanged.
    const reason = authorMessageOf(error);
    throw reason ? coded(new TypeError(), inFileMessage(THEME_MANIFEST_FILE, reason)) : error;
  }
}

function manifestOf(value: unknown, themeKey: string): ThemeManifest {
  // A value that isn't a record has no version here; the grammar below gets it as it is.
  const declared = isRecord(value) ? value.velmora : undefined;
  const standing = formatVersionStanding(declared);
  // The version is judged before the grammar. Otherwise a package of a newer major version would
  // be refused for some member that this one doesn't know, not for its version.
  if (standing === 'newer') {
    const values = { kind: 'theme package', declared: String(declared), readable: String(FORMAT_MAJOR) };
    throw new AuthorError({ code: 'file.newer-format', values });
  }
  const read = (reading: FormatReading) => readFormatValue(THEME_MANIFEST_VALUE, value, [], reading);
  const { velmora, files } = (standing === 'newer-minor' ? readingNewerMinor(read).value : read({})) as ManifestSource;
  const listed = Object.entries(files).map(([file, { sha256, bytes }]) => ({ file, sha256, bytes }));
  // The grammar has matched the paths against `AUTHORED_FILE_PATH` only. Each must also be one
  // that a theme can hold; the first that isn't is named, with the same description as in the
  // grammar.
  const other = listed.find(({ file }) => !isThemeFilePath(file));
  if (other) {
    const values = { at: ['files'], key: other.file, describe: 'describe.theme-file-path' } as const;
    throw coded(new TypeError(), { code: 'format.map-key', values });
  }
  // An object's keys needn't come in the order of their paths: those that look like whole numbers
  // come first in JavaScript. The array was made above, so sorting it in place touches nothing
  // else.
  return { velmora, themeKey, files: listed.sort((a, b) => compareText(a.file, b.file)) };
}

interface ManifestSource {
  readonly velmora: string;
  readonly files: Readonly<Record<string, Omit<ThemePackageFile, 'file'>>>;
}

/** The same manifest always gives the same text. */
export function writeThemeManifest({ velmora, files }: ThemeManifest): string {
  // The list becomes a map by path, so of two entries with the same path only the later one would
  // be written. The theme's key is left out, as the folder tells it.
  const listed = Object.fromEntries(files.map(({ file, sha256, bytes }) => [file, { sha256, bytes }]));
  return `${writeJsonValue({ velmora, type: 'theme', files: listed }, { files: true })}\n`;
}

/**
 * Takes the files as they come, neither sorted nor checked: they should already be in the order of
 * their paths.
 */
export function newThemeManifest(themeKey: string, files: readonly ThemePackageFile[]): ThemeManifest {
  return { velmora: FORMAT_VERSION, themeKey, files };
}

/** The first file by path that only one of the lists has, or that isn't the same in both. */
export function firstManifestMismatch(
  a: readonly ThemePackageFile[],
  b: readonly ThemePackageFile[],
): string | undefined {
  // Both lists must be sorted by path, since entries are compared by position. With a.json and
  // c.json against a.json, b.json and c.json, the second position has c.json and b.json, and the
  // lesser path, b.json, is the one that is missing.
  for (let index = 0; index < Math.max(a.length, b.length); index++) {
    const [one, other] = [a[index], b[index]];
    // At least one side exists at each index, so equal paths mean that both do, and the assertions
    // hold. Past the end of the shorter list the paths differ.
    if (one?.file === other?.file && one!.sha256 === other!.sha256 && one!.bytes === other!.bytes) continue;
    return [one?.file, other?.file].filter((file) => file !== undefined).sort(compareText)[0];
  }
  return undefined;
}

/** Two packages of the same key, manifest and files have the same one. */
export function themePackageFingerprint(manifest: ThemeManifest, files: readonly ThemePackageFile[]): string {
  // Each file adds three texts, in the order of the list, so the same files in another order give
  // another fingerprint.
  const found = files.flatMap(({ file, sha256, bytes }) => [file, sha256, `${bytes}`]);
  return domainHash('velmora-theme-package-v1', [manifest.themeKey, writeThemeManifest(manifest), ...found]);
}
