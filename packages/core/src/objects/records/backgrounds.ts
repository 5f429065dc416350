/**
 * Backgrounds: the fill of a slide, a layout or a master, and the picture on it.
 *
 * The picture has the look of an image object, so the catalogue says what each of its keys may hold. A theme has
 * finished pictures only, perhaps one for each colour scheme.
 */
import { isPlainRecord, isRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { canonicalThemeImageFiles, isPresentationFilePath, mediaFileType } from '../../base/names/member-paths.ts';
import { camelCaseKeys, kebabCaseKey, sourceKeyIn } from '../../base/text/keys.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { placedRefusal, unknownValue } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { fillFromSource } from '../../values/colors.ts';
import type { FormatReading } from '../../values/format-reading.ts';
import { formatRecord, type RecordField, type RecordFormat, type TextFormat } from '../../values/formats.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { IMAGE_ADJUSTMENTS, IMAGE_MAKING_KEYS } from '../catalogue/key-families.ts';
import { leanValue } from '../catalogue/lean-values.ts';
import { propertyValueFormat } from '../catalogue/property-formats.ts';
import { FILL, objectFileFormat, PICTURE_FILE } from '../catalogue/value-formats.ts';
import type { ImageObject, ObjectFile } from './object-record.ts';
import type { Fill } from './property-values.ts';
import { readObjectKey } from './read-object-key.ts';

/**
 * What a theme's picture may have besides its file. The keys are in the spelling of memory;
 * `imageFormat` turns them into that of files.
 */
const FINISHED_PICTURE = ['crop', 'opacity', ...IMAGE_ADJUSTMENTS, 'grayscale', 'dropShadow'] as const;
/**
 * A slide's picture may also say how it is made. A key added here reaches both the type
 * `BackgroundImage` and the format of slides.
 */
const PICTURE = [
  ...FINISHED_PICTURE,
  'prompt',
  'imageStyle',
  'transparentBackground',
  'restyle',
  'restyledFrom',
] as const;

export interface BackgroundImage extends Pick<ImageObject, (typeof PICTURE)[number]> {
  readonly file?: ObjectFile;
}

export interface Background {
  readonly fill?: Fill;
  readonly image?: BackgroundImage;
}

/**
 * Both forms come from one checked source, so they describe the same background.
 */
export interface BackgroundReading {
  /** As files hold it. */
  readonly value: PlainRecord;
  readonly model: Background;
}

// Formats

const SLIDE_PICTURE_FILE: TextFormat = {
  ...PICTURE_FILE,
  refused: wrongFolder,
  check(file, at) {
    // The path is checked before the type, so `media/../a.jpg` is refused for its place, and
    // `media/a.mp4`, whose path is fine, for its type.
    if (!isPresentationFilePath(file)) throw refused(wrongFolder(at), at);
    if (mediaFileType(file)?.type === 'image') return file;
    throw unknownValue(refused({ code: 'file.background-type', values: { at, file } }, at));
  },
};

function wrongFolder(at: KeyPath): AuthorMessage {
  // Cuts `image` and `file` from the end, so the message names the background: `slides, intro,
  // background, image, file` becomes `slides, intro, background`. The error itself is still placed
  // at the file.
  return { code: 'file.background-image', values: { at: at.slice(0, -2) } };
}

/**
 * These constants are built while the module loads, so the key lists and `SLIDE_PICTURE_FILE` must
 * stand above them. The functions they call may stand below, since function declarations are
 * hoisted.
 */
const SLIDE_IMAGE = imageFormat(PICTURE, { value: SLIDE_PICTURE_FILE });
export const SLIDE_BACKGROUND = backgroundFormat(SLIDE_IMAGE);
export const THEME_BACKGROUND = backgroundFormat(
  imageFormat(FINISHED_PICTURE, { value: objectFileFormat('image', true) }),
);

function backgroundFormat(image: RecordFormat): RecordFormat {
  return formatRecord({ fill: { value: FILL }, image: { value: image } });
}

function imageFormat(properties: readonly (typeof PICTURE)[number][], file: RecordField): RecordFormat {
  // The assertion needs every key of `PICTURE` to have a format for images in the catalogue.
  const fields = properties.map((property): [string, RecordField] => [
    kebabCaseKey(property),
    { value: propertyValueFormat(property, 'image')! },
  ]);
  return formatRecord({ file, ...Object.fromEntries(fields) });
}

// Reading

/** A slide's background as its file holds it. */
export function readSlideBackground(value: unknown, at: KeyPath, reading?: FormatReading): BackgroundReading {
  return readBackground(SLIDE_BACKGROUND, requiredBackground(value, at), at, reading);
}

/** The background of a layout or a master as its file holds it. */
export function canonicalThemeBackground(value: unknown, at: KeyPath, reading?: FormatReading): BackgroundReading {
  const background = requiredBackground(value, at);
  // An `image` that isn't a record is treated as empty only for this search; `readBackground`
  // still gets the value as it was given.
  const image = isRecord(background.image) ? background.image : {};
  // Looked for before the format is read, which has no fields for such keys, so that the author
  // learns that themes take finished pictures only. The first key found is the one named.
  const making = IMAGE_MAKING_KEYS.find((key) => image[key] !== undefined);
  if (making === undefined) return readBackground(THEME_BACKGROUND, background, at, reading);
  const place = [...at, 'image', making];
  throw refused({ code: 'file.background-generation-in-theme', values: { at: place } }, place);
}

/** A slide's background in the spelling of memory, as edits give it and records hold it. */
export function readBackgroundRecord(value: unknown, at: KeyPath): BackgroundReading {
  // Edits are first respelled and then read like a file, so both ways share the same checks and
  // give the same result.
  return readSlideBackground(inFileSpelling(value, at), at);
}

/** The same for a layout or a master. */
export function readThemeBackgroundRecord(value: unknown, at: KeyPath): BackgroundReading {
  return canonicalThemeBackground(inFileSpelling(value, at), at);
}

function inFileSpelling(value: unknown, at: KeyPath): PlainRecord {
  // Themes are respelled with the slide's format too. Its wider set of keys lets `prompt` through
  // to `canonicalThemeBackground`, which has its own message for it; with the theme's format it
  // would be refused as an unknown key.
  return readBackgroundKeys(requiredBackground(value, at), SLIDE_BACKGROUND, at);
}

function requiredBackground(value: unknown, at: KeyPath): PlainRecord {
  if (isPlainRecord(value)) return value;
  throw refused({ code: 'file.background-record', values: { at } }, at);
}

interface SourceBackground {
  readonly fill?: unknown;
  readonly image?: PlainRecord;
}

function readBackground(
  format: RecordFormat,
  source: PlainRecord,
  at: KeyPath,
  reading: FormatReading | undefined,
): BackgroundReading {
  // From here on the source has passed the format, which is what the casts below rely on. A member
  // that is absent stays absent in both forms and isn't written as `undefined`.
  const { fill, image } = readFormatValue(format, source, at, reading) as SourceBackground;
  // Put in order before the two forms part, so both list the schemes alike: `high-contrast, light`
  // becomes `light, high-contrast`.
  const picture = image && withOrderedFiles(image);
  return {
    value: {
      ...(fill !== undefined && { fill: leanValue(FILL, fill) }),
      ...(picture && { image: leanValue(format.fields.image!.value, picture) }),
    },
    model: {
      ...(fill !== undefined && { fill: fillFromSource(fill, [...at, 'fill']) as Fill }),
      ...(picture && { image: backgroundImageModel(picture) }),
    },
  };
}

function withOrderedFiles(image: PlainRecord): PlainRecord {
  return isRecord(image.file)
    ? { ...image, file: canonicalThemeImageFiles(image.file as Record<string, string>) }
    : image;
}

/**
 * The file is taken out before the keys are respelled, since `camelCaseKeys` also reaches into
 * nested records and would make `highContrast` of the scheme `high-contrast`.
 */
function backgroundImageModel(image: PlainRecord): BackgroundImage {
  const { file, ...look } = image; // its keys may be the names of schemes
  return { ...(file !== undefined && { file: file as ObjectFile }), ...(camelCaseKeys(look) as BackgroundImage) };
}

/** The members of a record in the spelling of files, each of them checked by itself. */
function readBackgroundKeys(record: PlainRecord, format: RecordFormat, at: KeyPath): PlainRecord {
  const known = new Set(Object.keys(format.fields));
  const members = Object.entries(record).flatMap(([key, value]): [string, unknown][] => {
    const place = [...at, key];
    // Finds `drop-shadow` for `dropShadow`. An unknown key is refused even if its value is
    // `undefined`, because this comes before the values are looked at.
    const sourceKey = sourceKeyIn(known, key);
    if (sourceKey === undefined) throw refused({ code: 'file.background-key', values: { at: place } }, place);
    // In an edit `undefined` means that the member isn't there, while `null` is refused by name.
    if (value === undefined) return [];
    if (value === null) throw refused({ code: 'file.background-null', values: { at, key } }, place);
    return [[sourceKey, memberSource(sourceKey, value, place)]];
  });
  return Object.fromEntries(members);
}

/**
 * Files pass untouched, and so does an `image` that isn't a record: the format that reads the
 * result judges them. A record under `image` goes back through `readBackgroundKeys` with the
 * picture's own keys, one level deeper.
 */
function memberSource(key: string, value: unknown, at: KeyPath): unknown {
  if (key === 'file') return value;
  if (key === 'image') return isPlainRecord(value) ? readBackgroundKeys(value, SLIDE_IMAGE, at) : value;
  // The catalogue is asked as if the fill belonged to a shape and all other keys to an image.
  const type = key === 'fill' ? 'shape' : 'image';
  return readObjectKey(key, value, type, at, { spelling: 'edit' }).value;
}

function refused(message: AuthorMessage, at: KeyPath): Error {
  // Callers throw what this returns. The error carries both the message for the author and the
  // place it concerns.
  return placedRefusal(new TypeError(), message, at);
}
