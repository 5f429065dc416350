/** Files that come into a presentation. */
import { mediaFileType } from '../../base/names/member-paths.ts';
import type { GlbReport } from '../../media/models/model-report.ts';
import type { SlideSize } from '../../themes/records.ts';
import type { JsonSchema } from '../../values/json-schema.ts';
import { type AgentMethod, toolHints } from '../agent-method.ts';
import { assertKeys, fieldRefusal, optionalField, readAbsolutePath, readOneOf, readRecord } from '../field-checks.ts';
import { requestSchema, textSchema, unionSchema } from '../schemas.ts';
import { MODEL_REPORT, MODEL_REPORT_DEFINITIONS } from './model-report.ts';

/**
 * Describes the call that brings a media file into a presentation or its theme, either from a path
 * on the computer or from a name with base64 data. `check` picks the form by whether `path` is
 * there and returns a typed request, or throws a refusal that names the field. Two helpers below
 * test the name and the data. Reading, shrinking and packing the file isn't done here; the
 * answer's type and schema tell what comes of it, with `type` saying which kind of media came in.
 */
export type ImportMediaRequest = (
  | { readonly path: string }
  | {
      readonly name: string;
      /** In base64. */
      readonly data: string;
    }
) & {
  /** The theme gets the file, and the presentation otherwise. */
  readonly fileScope?: 'theme';
};

/**
 * `type` decides which other fields may be read. `file` is there for all four kinds, while `size`
 * can be missing even for a picture or a video, so a caller needs a way to go on without it.
 */
export type ImportedMedia =
  | {
      readonly type: 'model';
      readonly file: string;
      /** What was changed for it to fit. */
      readonly changes: readonly string[];
      /**
       * Comes with every model, and its schema is shared with `model-report.ts`. The definitions
       * handed to the result schema below belong to it.
       */
      readonly report: GlbReport;
    }
  | {
      readonly type: 'image';
      readonly file: string;
      readonly size?: SlideSize;
      /** How large it was before. */
      readonly reducedFrom?: SlideSize;
    }
  | {
      readonly type: 'video';
      readonly file: string;
      readonly size?: SlideSize;
      /**
       * Tells why `size` is missing. The import has still succeeded, since a file comes with it.
       */
      readonly warnings?: readonly string[];
    }
  | { readonly type: 'audio'; readonly file: string };

const FILE = textSchema('The file, as objects name it.');
const TEXTS = { type: 'array', items: { type: 'string' } } as const;
/**
 * The description is set after the spread, so each use can say which size it means while the two
 * required numbers stay the same.
 */
const sizeSchema = (description: string): JsonSchema => ({
  ...requestSchema({ width: { type: 'number' }, height: { type: 'number' } }, ['width', 'height']),
  description,
});

/**
 * The input schema marks nothing as required, because neither `path` nor the pair of `name` and
 * `data` is needed in both forms. `check` is what insists on one of them.
 */
export const IMPORT_MEDIA = {
  kind: 'presentation',
  title: 'Import a picture, video, sound or 3D model',
  description:
    'Brings a picture, a video, a sound or a 3D model into the presentation, under a free name, and gives the file that ' +
    'an object names then. A file that the presentation has already isn’t copied again. Large pictures are made ' +
    'smaller, and 3D models are checked and packed into one file.',
  hints: toolHints(true, false, true, false),
  inputSchema: requestSchema({
    path: textSchema('The file’s absolute path on this computer. Without it, give its name and data.'),
    name: textSchema('What the file is called. Its extension says what it holds: "photo.png".'),
    data: textSchema('The file’s bytes in base64, beside its name.'),
    fileScope: {
      enum: ['theme'],
      description: 'Brings the file into the theme instead, for an object of its master or of a layout.',
    },
  }),
  resultSchema: unionSchema(
    'The file that came in.',
    [
      {
        description: 'A 3D model.',
        properties: {
          type: { const: 'model' },
          file: FILE,
          changes: { ...TEXTS, description: 'What was changed for it to fit.' },
          report: MODEL_REPORT,
        },
      },
      {
        description: 'A picture.',
        properties: {
          type: { const: 'image' },
          file: FILE,
          size: sizeSchema('In pixels, as it is seen.'),
          reducedFrom: sizeSchema('How large it was before it was made smaller.'),
        },
        optional: ['size', 'reducedFrom'],
      },
      {
        description: 'A video.',
        properties: {
          type: { const: 'video' },
          file: FILE,
          size: sizeSchema('In pixels, as it is seen.'),
          warnings: { ...TEXTS, description: 'Why its size isn’t known.' },
        },
        optional: ['size', 'warnings'],
      },
      { description: 'A sound.', properties: { type: { const: 'audio' }, file: FILE } },
    ],
    MODEL_REPORT_DEFINITIONS,
  ),
  check(params, { at, isAbsolute }): ImportMediaRequest {
    const request = readRecord(params, at, 'takes { path } or { name, data }.');
    // `theme` is the sole value accepted. The presentation is meant by leaving the field out, so
    // writing `presentation` is refused.
    const scope = optionalField(request, 'fileScope', at, (value, place) => readOneOf(value, place, ['theme']));
    if (Object.hasOwn(request, 'path')) {
      // `name` and `data` aren't among the keys allowed here, so a request that gives a path as
      // well as data is refused and neither is silently dropped.
      assertKeys(request, at, ['path'], ['fileScope']);
      const words = 'must be the absolute path of a media file on this machine.';
      // The test for an absolute path is handed in with the call, so this method holds no rules of
      // its own about how paths look on a system.
      return { path: readAbsolutePath(request.path, `${at}.path`, isAbsolute, words), ...scope };
    }
    // A request with neither form, such as `{}`, also ends up here and is held to `name` and
    // `data`.
    assertKeys(request, at, ['name', 'data'], ['fileScope']);
    const { name, data } = request;
    if (!isMediaName(name)) {
      throw fieldRefusal(`${at}.name`, 'must be a file name whose extension names the media, such as "photo.png".');
    }
    // Wants plain base64 with its padding and no line breaks or `data:` prefix. `TWE=` passes: its
    // length is a multiple of 4, `TW` is within the alphabet, and the last two characters `E=` are
    // an allowed ending. `TWE` fails by its length, `T===` by the `=` before the last two
    // characters, and empty data is refused too.
    if (!isBase64(data)) throw fieldRefusal(`${at}.data`, 'must be the file’s bytes in base64.');
    return { name, data, ...scope };
  },
} satisfies AgentMethod;

/**
 * Slashes, backslashes and null characters are refused so that the name can't point into a folder.
 * A `.gltf` name is accepted even where `mediaFileType` gives no type for it, in upper or lower
 * case, but needs at least one character before the dot: `robot.GLTF` passes by that rule.
 */
const isMediaName = (name: unknown): name is string =>
  typeof name === 'string' && !/[/\\\0]/.test(name) && (mediaFileType(name) !== undefined || /.\.gltf$/i.test(name));

/** Files have millions of letters, so nothing here goes back over them. */
const isBase64 = (data: unknown): data is string =>
  typeof data === 'string' &&
  data.length > 0 &&
  data.length % 4 === 0 &&
  !/[^A-Za-z\d+/]/.test(data.slice(0, -2)) &&
  /^(?:[A-Za-z\d+/]{2}|[A-Za-z\d+/]=|==)$/.test(data.slice(-2));
