/** Files of image styles, by which authors share how their pictures are made. */
import { isRecord } from '../../base/data/plain-data.ts';
import { nonblankPattern } from '../../base/text/character-classes.ts';
import { camelCaseKeys, kebabCaseKeys } from '../../base/text/keys.ts';
import { canonicalJson, writeJsonValue } from '../../base/json/write-json.ts';
import { authored, coded, type CodedError } from '../../messages/author-message.ts';
import {
  FORMAT_VERSION,
  FORMAT_MAJOR,
  FORMAT_VERSION_FIELD,
  formatVersionStanding,
} from '../../values/format-version.ts';
import { readingNewerMinor, type FormatReading } from '../../values/format-reading.ts';
import {
  aboutText,
  FORMAT_BOOLEAN,
  formatRecord,
  formatWords,
  NONBLANK_LINE_VALUE,
  withoutDefaults,
  type RecordFormat,
  type TextFormat,
} from '../../values/formats.ts';
import { readFormatValue } from '../../values/read-value.ts';

const PROMPT: TextFormat = { kind: 'text', pattern: nonblankPattern('\\u0000'), describe: 'describe.image-style' };

/**
 * Keys are spelled here as they stand in the file, in kebab case, while the rest of the code sees
 * them in camel case: `definitionsOf` turns them one way and `definitionSource` back. The
 * `default` here also decides what `definitionSource` hands to the writer, so changing it changes
 * what a missing key means in files that exist already.
 */
const IMAGE_STYLE_DEFINITION_VALUE: RecordFormat = {
  ...formatRecord({
    name: { value: NONBLANK_LINE_VALUE, required: true, about: aboutText('The name of the style.') },
    prompt: { value: PROMPT, required: true, about: aboutText('How a picture is drawn in this style.') },
    'preview-prompt': { value: PROMPT, about: aboutText('What the sample picture of the style shows.') },
    'transparent-background': {
      value: FORMAT_BOOLEAN,
      default: false,
      about: aboutText('Whether its pictures have no background.'),
    },
  }),
  about: { id: 'image-style', file: 'a file of image styles', at: 'styles', text: 'How pictures are made.' },
};

/**
 * The shape of a style after its keys were turned to camel case. `definitionsOf` casts to it, so
 * the compiler doesn't notice when a member here and a key of `IMAGE_STYLE_DEFINITION_VALUE` part
 * ways: change both together.
 */
export interface ImageStyleDefinition {
  readonly name: string;
  /** How a picture is drawn anew in this style. */
  readonly prompt: string;
  /** What the sample picture of the style shows. */
  readonly previewPrompt?: string;
  readonly transparentBackground: boolean;
}

export interface ImageStyleEntry {
  readonly definition: ImageStyleDefinition;
  /** What a newer version wrote, so that it isn't lost: the definition as it stood, and as this version writes it. */
  readonly unread?: { readonly version: string; readonly source: string; readonly read: string };
}

/**
 * `type` isn't required, and `writeImageStylesFile` leaves it out, so a file written there can be
 * read without it.
 */
export const IMAGE_STYLES_FILE_VALUE: RecordFormat = {
  ...formatRecord({
    velmora: FORMAT_VERSION_FIELD,
    type: { value: formatWords(['image-styles']), about: aboutText('What the file is.') },
    styles: {
      value: { kind: 'list', item: IMAGE_STYLE_DEFINITION_VALUE, minimum: 1 },
      required: true,
      about: aboutText('The styles.'),
    },
  }),
  about: {
    id: 'image-styles',
    file: 'a file of image styles',
    at: 'the whole file',
    text: 'Styles that authors share, by which pictures are generated.',
  },
};

/**
 * Decides by the version first, since a newer major format is refused before its styles are looked
 * at. A newer minor one is read leniently and compared with its source, and all else is read
 * strictly.
 */
export function readImageStylesFile(text: string): readonly ImageStyleEntry[] {
  const file = parsedFile(text);
  const version = String(file.velmora);
  switch (formatVersionStanding(file.velmora)) {
    case 'newer': {
      const values = { kind: 'styles file', declared: version, readable: String(FORMAT_MAJOR) };
      throw authored(new TypeError(), { code: 'file.newer-format', values });
    }
    case 'newer-minor': {
      const sources = Array.isArray(file.styles) ? (file.styles as readonly unknown[]) : [];
      const { value } = readingNewerMinor((reading) => definitionsOf(file, reading));
      // Source and definition are paired by index, so this counts on the reading to keep every
      // style in its place.
      return value.map((definition, index) => {
        // Both sides go through `canonicalJson`, so that they can be compared as strings. With a
        // key that this version doesn't know, say `"glow": 1`, the source has something that the
        // written definition lacks, and both texts are kept in `unread`.
        const [source, read] = [canonicalJson(sources[index]), canonicalJson(definitionSource(definition))];
        return source === read ? { definition } : { definition, unread: { version, source, read } };
      });
    }
    default:
      return definitionsOf(file).map((definition) => ({ definition }));
  }
}

function parsedFile(text: string): Readonly<Record<string, unknown>> {
  try {
    const file: unknown = JSON.parse(text);
    // JSON that holds something else, such as a list or a number, falls through to the same error
    // as text that can't be parsed.
    if (isRecord(file)) return file;
  } catch {
    // Told below.
  }
  throw authored(new TypeError(), { code: 'image-styles.invalid-file' });
}

function definitionsOf(
  file: Readonly<Record<string, unknown>>,
  reading?: FormatReading,
): readonly ImageStyleDefinition[] {
  try {
    const { styles } = readFormatValue(IMAGE_STYLES_FILE_VALUE, file, [], reading) as {
      readonly styles: readonly unknown[];
    };
    return styles.map((style) => camelCaseKeys(style) as ImageStyleDefinition);
  } catch (error) {
    const { at = [], authorMessage } = error as Partial<CodedError>;
    // A place inside the list, such as `['styles', 0, 'name']`, tells the author which style is
    // wrong, so that error keeps its own message. With `['styles']` alone, or a place elsewhere,
    // the error is replaced by one about the whole file.
    if (at[0] === 'styles' && at.length > 1 && authorMessage) throw authored(error as Error);
    const isEmpty = Array.isArray(file.styles) && file.styles.length === 0;
    throw coded(authored(new TypeError()), { code: isEmpty ? 'image-styles.empty-file' : 'image-styles.invalid-file' });
  }
}

/**
 * Serves both the comparison in `readImageStylesFile` and the writing, so what counts as unread is
 * exactly what a save would not write.
 */
function definitionSource(definition: ImageStyleDefinition): unknown {
  return withoutDefaults(IMAGE_STYLE_DEFINITION_VALUE, kebabCaseKeys(definition));
}

/**
 * Stamps this version's own format on the file, whatever version the styles were read from. Give
 * it at least one style, as an empty list is refused when the file is read.
 */
export function writeImageStylesFile(definitions: readonly ImageStyleDefinition[]): string {
  return `${writeJsonValue({ velmora: FORMAT_VERSION, styles: definitions.map(definitionSource) }, { styles: true })}\n`;
}
