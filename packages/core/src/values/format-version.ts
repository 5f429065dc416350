/**
 * The format version that every file of ours declares under the key `velmora`.
 *
 * A newer minor version only adds: such a file opens, and what isn't understood is kept. A newer major version may
 * mean anything and is refused.
 */
import { isPlainRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { PATTERN_END } from '../base/text/character-classes.ts';
import { aboutText, type RecordField } from './formats.ts';

export const FORMAT_MAJOR = 1;
const FORMAT_MINOR = 0;
/** The version that we write. */
export const FORMAT_VERSION = `${FORMAT_MAJOR}.${FORMAT_MINOR}`;

const VERSION_NUMBER = '(0|[1-9][0-9]{0,8})';
const VERSION = new RegExp(`^${VERSION_NUMBER}\\.${VERSION_NUMBER}${PATTERN_END}`);

export const FORMAT_VERSION_FIELD: RecordField = {
  value: {
    kind: 'text',
    pattern: new RegExp(`^${FORMAT_MAJOR}\\.${VERSION_NUMBER}${PATTERN_END}`),
    describe: 'describe.format-version',
  },
  required: true,
  about: aboutText(
    "The file's format version. Its major and minor numbers each have at most nine digits and no leading zero.",
  ),
};

export type FormatVersionStanding = 'invalid' | 'newer' | 'newer-minor' | 'readable';

export function formatVersionStanding(version: unknown): FormatVersionStanding {
  const parsed = parsedVersion(version);
  if (!parsed || parsed.major < FORMAT_MAJOR) return 'invalid';
  if (parsed.major > FORMAT_MAJOR) return 'newer';
  return parsed.minor > FORMAT_MINOR ? 'newer-minor' : 'readable';
}

export function opensFormatVersion(version: unknown): version is string {
  return ['readable', 'newer-minor'].includes(formatVersionStanding(version));
}

/** The later of two versions; a text that is no version is earlier than all. */
export function laterFormatVersion(a: string, b: string): string {
  const [first, second] = [parsedVersion(a), parsedVersion(b)];
  if (!second) return a;
  if (!first) return b;
  const isLater = second.major > first.major || (second.major === first.major && second.minor > first.minor);
  return isLater ? b : a;
}

/** The version that a save declares: a newer minor one stays, since the file keeps its content. */
export function savedFormatVersion(declared: string | undefined): string {
  return declared === undefined ? FORMAT_VERSION : laterFormatVersion(declared, FORMAT_VERSION);
}

function parsedVersion(version: unknown): { major: number; minor: number } | undefined {
  const match = typeof version === 'string' ? VERSION.exec(version) : null;
  return match ? { major: Number(match[1]), minor: Number(match[2]) } : undefined;
}

/** What a small state file of the application holds: journals, saved versions and the like. */
export function stateRecord<Fields extends PlainRecord>(
  type: string,
  fields: Fields,
): { velmora: string; type: string } & Fields {
  return { velmora: FORMAT_VERSION, type, ...fields };
}

export type StateReading =
  | { readonly standing: 'readable'; readonly fields: PlainRecord }
  | { readonly standing: 'newer' | 'invalid' };

/** Reads a state record. One of a newer minor version isn't read: nothing would keep what it holds beside. */
export function readStateRecord(value: unknown, type: string): StateReading {
  if (!isPlainRecord(value)) return { standing: 'invalid' };
  const { velmora, type: declaredType, ...fields } = value;
  const standing = formatVersionStanding(velmora);
  if (standing === 'newer' || standing === 'newer-minor') return { standing: 'newer' };
  return standing === 'readable' && declaredType === type ? { standing, fields } : { standing: 'invalid' };
}
