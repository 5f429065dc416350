/** `version.json`: what a saved version tells of itself beside its copies of the two files. */
import { FORMAT_VERSION_FIELD } from '../../values/format-version.ts';
import {
  aboutText,
  formatNumber,
  formatRecord,
  formatWords,
  NONBLANK_LINE_VALUE,
  type RecordFormat,
} from '../../values/formats.ts';

/**
 * Also the only word that the record's `type` accepts, so changing it makes records already saved
 * unreadable.
 */
export const VERSION_TYPE = 'saved-version';

/**
 * `about` stands behind the spread, so it wins over one from `formatRecord`. The number must be
 * whole and at least 1: 0 and 1.5 fail. Above the upper bound, neighbouring integers can't be told
 * apart. The name may be missing.
 */
export const VERSION_RECORD_VALUE: RecordFormat = {
  ...formatRecord({
    velmora: FORMAT_VERSION_FIELD,
    type: { value: formatWords([VERSION_TYPE]), required: true, about: aboutText('What the file is.') },
    number: {
      value: formatNumber({ integer: true, exact: true, minimum: 1, maximum: Number.MAX_SAFE_INTEGER }),
      required: true,
      about: aboutText('The number of the version. The first one is 1.'),
    },
    name: { value: NONBLANK_LINE_VALUE, about: aboutText('The name that its author gave it.') },
  }),
  about: {
    id: 'saved-version',
    file: 'version.json',
    at: 'the whole file',
    text: 'A version that was saved. Copies of both files of the presentation stand beside it.',
  },
};
