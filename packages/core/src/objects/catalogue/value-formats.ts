/**
 * What properties hold besides numbers and words: paints, path data, texts, names, files and fingerprints, as the
 * files of a presentation spell them.
 */
import { isIconName } from '../../base/icon-names.ts';
import {
  isPresentationFilePath,
  isModelFilePath,
  isThemeFilePath,
  mediaFileType,
  PRESENTATION_FILE_DIRECTORIES,
  type MediaKind,
} from '../../base/names/member-paths.ts';
import { LEAST_POSITIVE } from '../../base/numbers/rounding.ts';
import { nonblankPattern, PATTERN_END } from '../../base/text/character-classes.ts';
import { STABLE_ID } from '../../base/text/stable-ids.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { placedRefusal, refusal, unknownValue } from '../../messages/author-message.ts';
import type { DescribeCode } from '../../messages/expected-value.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { COLOR_VALUE } from '../../values/colors.ts';
import {
  formatNumber,
  formatRecord,
  formatWords,
  type AnyOfFormat,
  type ListFormat,
  type MapFormat,
  type OneOfFormat,
  type TextFormat,
  type ValueFormat,
} from '../../values/formats.ts';
import { readPathGeometry } from '../../values/path-data.ts';
import { boxFraction, degrees, fraction } from './number-domains.ts';
import { numbers } from './number-records.ts';

const IN_PRESENTATION_FOLDERS = new RegExp(`^(?:${PRESENTATION_FILE_DIRECTORIES.join('|')})/`, 'u');

// Paints

const STOPS: ListFormat = {
  kind: 'list',
  item: formatRecord({
    color: { value: COLOR_VALUE, required: true },
    position: { value: formatNumber(fraction) },
  }),
  minimum: 2,
  maximum: 64,
};

const GRADIENT: OneOfFormat = {
  kind: 'one-of',
  key: 'type',
  records: {
    linear: formatRecord({
      type: { value: formatWords(['linear']), required: true },
      angle: { value: formatNumber(degrees), required: true },
      line: {
        value: numbers({
          x: [boxFraction],
          y: [boxFraction],
          length: [{ minimum: LEAST_POSITIVE, maximum: 100, unit: 'box diagonals' }],
        }).value,
      },
      stops: { value: STOPS, required: true },
    }),
    radial: formatRecord({
      type: { value: formatWords(['radial']), required: true },
      center: { value: numbers({ x: [boxFraction], y: [boxFraction] }).value, default: { x: 0.5, y: 0.5 } },
      shape: { value: formatWords(['ellipse', 'circle']), default: 'ellipse' },
      stops: { value: STOPS, required: true },
    }),
  },
};

/** The colour of words and outlines. */
export const PAINT: AnyOfFormat = { kind: 'any-of', of: [COLOR_VALUE, GRADIENT] };

/** What fills an area. Files write a solid fill as its colour. */
export const FILL: AnyOfFormat = { kind: 'any-of', of: [formatWords(['none']), COLOR_VALUE, GRADIENT] };

/** SVG path data, 0 to 1 across the object's frame. */
export const PATH_DATA: TextFormat = {
  kind: 'text',
  describe: 'describe.path-data',
  check: (text, at, reading) => readPathGeometry(text, at, reading),
};

// Texts and names

export const BLOCK_TEXT: TextFormat = {
  kind: 'text',
  pattern: nonblankPattern('\\u0000'),
  describe: 'describe.nonblank-text',
};
/** The empty text is one too: a picture without words yet. */
export const PROMPT_TEXT: TextFormat = {
  kind: 'text',
  pattern: new RegExp(`^[^\\u0000]*${PATTERN_END}`, 'u'),
  describe: 'describe.prompt',
};
/** The word "none" keeps the presentation's own style away from a picture. */
export const IMAGE_STYLE: TextFormat = {
  kind: 'text',
  pattern: nonblankPattern('\\u0000'),
  describe: 'describe.image-style-or-none',
};
export const STYLE_NAME: TextFormat = { kind: 'text', pattern: STABLE_ID, describe: 'describe.text-style-name' };
export const OBJECT_ID: TextFormat = { kind: 'text', pattern: STABLE_ID, describe: 'describe.object-id' };
export const NODE_NAME: TextFormat = {
  kind: 'text',
  pattern: new RegExp(`^[^\\u0000]+${PATTERN_END}`, 'u'),
  describe: 'describe.model-node-name',
};
export const ICON_NAME = knownText('describe.icon-name', isIconName, () => true);

// Fingerprints: what a file was made from, by the rule it was made by

export const PICTURE_MARK = fingerprint('[a-z][a-z0-9-]*', 'describe.picture-fingerprint');
export const TEXT_MODEL_MARK = fingerprint('text-model', 'describe.text-model-fingerprint');

function fingerprint(type: string, describe: DescribeCode): TextFormat {
  const pattern = new RegExp(`^velmora/${type}/[a-z0-9][a-z0-9.-]*:sha256:[0-9a-f]{64}${PATTERN_END}`, 'u');
  return { kind: 'text', pattern, describe };
}

// Files

export const PICTURE_FILE: TextFormat = {
  ...knownText('describe.supported-image', isPresentationPicture, isPresentationFilePath),
  pattern: IN_PRESENTATION_FOLDERS,
};
export const THEME_PICTURE_FILE = knownText('describe.theme-supported-image', isThemePicture, isThemeFilePath);
export const GLB_FILE: TextFormat = {
  ...knownText('describe.glb', (path) => isPresentationFilePath(path) && isModelFilePath(path), isPresentationFilePath),
  pattern: IN_PRESENTATION_FOLDERS,
};

/** The file that an image, a video, a sound or a model shows. */
export function objectFileFormat(type: MediaKind, theme: boolean): ValueFormat {
  if (!theme) {
    return {
      kind: 'text',
      pattern: IN_PRESENTATION_FOLDERS,
      refused: (_, file) => ({ code: 'file.file-location', values: { file: String(file) } }),
      check(file, at) {
        if (isPresentationFilePath(file)) return fileOfType(type, file, at);
        throw placedRefusal(new TypeError(), { code: 'file.file-location', values: { file } }, at);
      },
    };
  }
  const format: TextFormat = {
    kind: 'text',
    check(file, at) {
      if (isThemeFilePath(file)) return fileOfType(type, file, at);
      throw placedRefusal(new TypeError(), { code: 'file.theme-path', values: { at } }, at);
    },
  };
  return type === 'image' ? { kind: 'any-of', of: [format, filesByScheme(format)] } : format;
}

function fileOfType(type: MediaKind, file: string, at: KeyPath): string {
  if (mediaFileType(file)?.type === type) return file;
  const message: AuthorMessage =
    type === 'model'
      ? { code: 'file.model-file-type', values: { file } }
      : { code: 'file.media-type', values: { at, type, file } };
  throw unknownValue(placedRefusal(new TypeError(), message, at)); // a newer version may show more kinds of file
}

/** A theme's picture can have a file for each colour scheme. */
function filesByScheme(value: TextFormat): MapFormat {
  return {
    kind: 'map',
    key: STABLE_ID,
    describe: 'describe.scheme-name',
    value,
    minimum: { count: 1, refused: () => ({ code: 'file.media-required', values: { type: 'image' } }) },
  };
}

function isPresentationPicture(path: string): boolean {
  return isPresentationFilePath(path) && mediaFileType(path)?.type === 'image';
}

function isThemePicture(path: string): boolean {
  return isThemeFilePath(path) && mediaFileType(path)?.type === 'image';
}

/** A text that this version has to know. One that a newer version may know can be left out of a newer file. */
function knownText(
  describe: DescribeCode,
  isKnown: (text: string) => boolean,
  mayBeNewer: (text: string) => boolean,
): TextFormat {
  return {
    kind: 'text',
    describe,
    check(text, at) {
      if (isKnown(text)) return text;
      const refused = refusal(TypeError, at, { kind: 'text', describe });
      throw mayBeNewer(text) ? unknownValue(refused) : refused;
    },
  };
}
