/**
 * The front matter of `slides.md`: lines between two fences, in which four keys are ours. Every other line belongs to the
 * author and to other programs, and goes back as it stands. So our keys are read line by line: a YAML parser would have
 * to write the others anew.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import { blankMarkdownLine, withoutTrailingBlanks } from '../../base/text/lines.ts';
import { wellFormedText } from '../../base/text/utf8.ts';
import { firstMergeConflict } from '../../base/json/json-faults.ts';
import { inMarkdownFile } from '../../issues/issue-places.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import type { Issue } from '../../issues/issue.ts';
import { pushConflict, readableFormatVersion, reportMissingKey, uuidOrIssue } from '../../issues/refusal-issues.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { authorReason } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { FormatReading } from '../../values/format-reading.ts';
import { savedFormatVersion } from '../../values/format-version.ts';
import { unpairedSurrogateRefusal } from '../../values/unpaired-surrogates.ts';
import { canonicalPresentationFieldProperty } from '../../words/fields/field-properties.ts';
import { MAX_MARKDOWN_BLOCK_LENGTH, type Locate } from './markers.ts';
import type { PresentationRecord } from './records.ts';

const OWN_KEYS = ['velmora', 'id', 'save-id', 'footer'] as const;
export type OwnKey = (typeof OWN_KEYS)[number];

/** What the front matter says of the presentation. */
export interface FrontMatterValues {
  readonly format?: string;
  readonly id?: string;
  readonly saveId?: string;
  readonly footer?: string;
  /** The lines that aren't ours. */
  readonly foreign?: string;
  /** The line of the file, from 1, in which the id stands. */
  readonly idLine?: number;
}

export interface FrontMatterReading {
  readonly bodyStart: number;
  /** Nothing when the front matter isn't there or can't be told from the body: then the body isn't read either. */
  readonly own?: FrontMatterValues;
}

// Reading

export function readFrontMatter(
  text: string,
  issues: Issue[],
  locate: Locate,
  reading?: FormatReading,
): FrontMatterReading {
  const opener = /^---([ \t]*)(?:\n|$)/.exec(text);
  const start = opener?.[0].length ?? 0;
  const closer = opener ? closingFence(text, start) : undefined;
  const conflict = firstMergeConflict(closer ? text.slice(0, closer.end) : text, closer?.start);
  if (conflict !== undefined) pushConflict(conflict, issues, locate);

  const report = (code: string, message: AuthorMessage, offset = 0, at: KeyPath = []) =>
    pushIssue(issues, 'error', 'md', code, message, at, { location: locate(offset) });
  const spaced = opener?.[1] ? 0 : closer?.hasBlanks ? closer.start : undefined;
  if (spaced !== undefined) {
    report('invalid-frontmatter', { code: 'file.frontmatter-fence-spaces' }, spaced);
    return { bodyStart: 0 };
  }
  if (!opener) {
    report('missing-frontmatter', { code: 'file.frontmatter-missing' });
    return { bodyStart: 0 };
  }
  if (!closer) {
    report('unclosed-frontmatter', { code: 'file.frontmatter-unclosed' });
    return { bodyStart: text.length };
  }
  const bodyStart = closer.end;
  if (closer.start - start > MAX_MARKDOWN_BLOCK_LENGTH) {
    const values = { limit: MAX_MARKDOWN_BLOCK_LENGTH };
    report('block-length-limit', { code: 'file.frontmatter-too-long', values }, 0, ['frontmatter']);
    return { bodyStart };
  }
  const content = text.slice(start, Math.max(start, closer.start - 1));
  return { bodyStart, own: readFrontMatterKeys(content, issues, reading) };
}

interface Fence {
  readonly start: number;
  /** Where the body begins. */
  readonly end: number;
  readonly hasBlanks: boolean;
}

function closingFence(text: string, from: number): Fence | undefined {
  const fence = /(?<![^\n])---([ \t]*)(?:\n|(?![^]))/g;
  fence.lastIndex = from;
  const found = fence.exec(text);
  return found ? { start: found.index, end: fence.lastIndex, hasBlanks: found[1] !== '' } : undefined;
}

function readFrontMatterKeys(content: string, issues: Issue[], reading?: FormatReading): FrontMatterValues {
  const { own, foreign } = splitFrontMatterLines(content, issues);
  const version = own.get('velmora');
  const declared = version && (version.isQuoted ? version.value : Number(version.value));
  const format = readableFormatVersion(declared, 'md', issues);

  const uuid = (key: 'id' | 'save-id') => {
    const written = own.get(key);
    return written && uuidOrIssue(written.value, ['frontmatter', key], issues, 'md');
  };
  if (!own.has('id')) reportMissingKey('id', ['frontmatter'], issues, 'md');
  const id = uuid('id');
  const saveId = uuid('save-id');
  const footer = readFooter(own.get('footer'), issues, reading);
  const idLine = own.get('id')?.line;
  return {
    ...(format !== undefined && { format }),
    ...(id !== undefined && { id }),
    ...(saveId !== undefined && { saveId }),
    ...(footer && { footer }),
    ...(foreign !== undefined && { foreign }),
    ...(idLine !== undefined && { idLine }),
  };
}

function readFooter(written: OwnLine | undefined, issues: Issue[], reading?: FormatReading): string | null | undefined {
  if (!written) return undefined;
  try {
    return canonicalPresentationFieldProperty('footer', written.value, reading);
  } catch (refused) {
    const details = { location: inMarkdownFile(written.line), subject: 'footer' };
    pushIssue(issues, 'error', 'md', 'invalid-value', authorReason(refused), ['frontmatter', 'footer'], details);
    return undefined;
  }
}

// Lines

interface OwnLine {
  readonly value: string;
  readonly isQuoted: boolean;
  readonly line: number;
}

interface FrontMatterLines {
  readonly own: ReadonlyMap<OwnKey, OwnLine>;
  readonly foreign?: string;
}

function splitFrontMatterLines(content: string, issues: Issue[]): FrontMatterLines {
  const own = new Map<OwnKey, OwnLine>();
  const foreign: string[] = [];
  let current: OwnKey | undefined;
  for (const [index, text] of content.split('\n').entries()) {
    const line = index + 2; // the fence is the first
    const location = inMarkdownFile(line);
    const key = ownKeyOf(text);
    if (!wellFormedText(text)) {
      const at = key ? ['frontmatter', key] : ['frontmatter'];
      pushIssue(issues, 'error', 'md', 'invalid-value', unpairedSurrogateRefusal(at), at, { location });
    }
    const report = (subject: OwnKey, message: AuthorMessage) =>
      pushIssue(issues, 'error', 'md', 'invalid-frontmatter', message, ['frontmatter', subject], { location, subject });

    if (key) {
      const written = writtenValue(text);
      current = written === undefined ? undefined : key;
      if (written === undefined) {
        report(key, { code: 'file.frontmatter-form', values: { key } });
        continue;
      }
      if (own.has(key)) report(key, { code: 'file.frontmatter-twice', values: { key } });
      const { value, isQuoted, problem } = readOwnValue(key, written);
      if (problem) report(key, problem);
      // A footer that can't be read is left out: slides would show half of it. The other keys have checks of their own.
      if (!problem || key !== 'footer') own.set(key, { value, isQuoted, line });
    } else if (current && /^[ \t]+[^ \t#]/.test(text)) {
      report(current, { code: 'file.frontmatter-one-line', values: { key: current } });
    } else {
      foreign.push(text);
      if (!blankMarkdownLine(text)) current = undefined;
    }
  }
  const first = foreign.findIndex((line) => line.trim() !== '');
  const last = foreign.findLastIndex((line) => line.trim() !== '');
  return { own, ...(first >= 0 && { foreign: foreign.slice(first, last + 1).join('\n') }) };
}

function readOwnValue(
  key: OwnKey,
  written: string,
): { readonly value: string; readonly isQuoted: boolean; readonly problem?: AuthorMessage } {
  const plain = written.trim();
  const scalar = frontMatterScalar(written);
  const isQuoted = /^["']/.test(plain);
  const value = scalar ?? plain;
  const problem = (): AuthorMessage | undefined => {
    if (/^[|>]/.test(plain) || scalar === null) return { code: 'file.frontmatter-one-line', values: { key } };
    if (scalar === undefined) return { code: 'file.frontmatter-escape', values: { key } };
    if (isQuoted || !(MEANS_MORE.test(scalar) || (key === 'footer' && IS_NO_TEXT.test(scalar)))) return undefined;
    return { code: 'file.frontmatter-plain', values: { key, quoted: ownKeyLine(key, scalar) } };
  };
  const found = problem();
  return { value, isQuoted, ...(found && { problem: found }) };
}

/** Plain values that YAML takes for something else than their text: lists, anchors, a key and its value. */
const MEANS_MORE = /^[[\]{},&*!%@`]|^[-?:](?:[ \t]|$)|:(?:[ \t]|$)/;
/** Plain values that are null, yes or no, or a number. */
const IS_NO_TEXT =
  /^(?:~|null|true|false|[-+]?(?:\.[0-9]+|[0-9]+(?:\.[0-9]*)?)(?:e[-+]?[0-9]+)?|0o[0-7]+|0x[0-9a-f]+|[-+]?\.inf|\.nan)$/i;

// Keys

const DOUBLE_QUOTED = '"((?:[^"\\\\]|\\\\.)*)"';
const SINGLE_QUOTED = "'((?:[^']|'')*)'";
const QUOTED_KEY = new RegExp(`^(?:${DOUBLE_QUOTED}|${SINGLE_QUOTED})[ \\t]*(:?)`);

interface NamedKey {
  readonly key: string;
  /** What stands behind the colon; nothing for a key that YAML's `? ` announces. */
  readonly rest?: string;
}

/** The key that the line of a front matter names, if it does. */
function frontMatterKeyOf(line: string): string | undefined {
  return namedKey(line)?.key;
}

/** The key of ours that the line names. */
export function ownKeyOf(line: string): OwnKey | undefined {
  const key = frontMatterKeyOf(line);
  return OWN_KEYS.find((own) => own === key);
}

function namedKey(line: string): NamedKey | undefined {
  const explicit = /^\?[ \t]+/.exec(line)?.[0];
  const text = line.slice(explicit?.length ?? 0);
  const quoted = QUOTED_KEY.exec(text);
  if (quoted) {
    const key = frontMatterScalar(quoted[0].replace(/[ \t]*:?$/, ''));
    const rest = text.slice(quoted[0].length);
    if (typeof key !== 'string') return undefined;
    if (explicit !== undefined) return quoted[3] === '' && /^(?:#|$)/.test(rest) ? { key } : undefined;
    return quoted[3] === ':' ? { key, rest } : undefined;
  }
  if (!/^[^ \t#*]/.test(text)) return undefined;
  const end = text.search(explicit === undefined ? /[:#]/ : /[ \t]#|$/);
  const key = withoutTrailingBlanks(text.slice(0, end));
  if (explicit !== undefined) return { key };
  return end > 0 && text[end] === ':' ? { key, rest: text.slice(end + 1) } : undefined;
}

/** What a line of the form `key: value` gives its key. */
function writtenValue(line: string): string | undefined {
  const rest = namedKey(line)?.rest;
  return rest !== undefined && /^(?:[ \t]|$)/.test(rest) ? rest : undefined;
}

// Scalars

const COMMENT = '(?:[ \\t]+#.*)?$';
const DOUBLE_QUOTED_VALUE = new RegExp(`^${DOUBLE_QUOTED}${COMMENT}`);
const SINGLE_QUOTED_VALUE = new RegExp(`^${SINGLE_QUOTED}${COMMENT}`);

const ESCAPES: Readonly<Record<string, string>> = {
  '0': '\0',
  a: '\x07',
  b: '\b',
  t: '\t',
  '\t': '\t',
  n: '\n',
  v: '\v',
  f: '\f',
  r: '\r',
  e: '\x1b',
  ' ': ' ',
  '"': '"',
  '/': '/',
  '\\': '\\',
  N: '\x85',
  _: '\xa0',
  L: '\u2028',
  P: '\u2029',
};

/** The text that a value stands for: null when its quote isn't closed, nothing when an escape in it means nothing. */
export function frontMatterScalar(written: string): string | null | undefined {
  const text = written.trim();
  const [, double] = DOUBLE_QUOTED_VALUE.exec(text) ?? [];
  if (double !== undefined) return unescaped(double);
  const [, single] = SINGLE_QUOTED_VALUE.exec(text) ?? [];
  if (single !== undefined) return single.replaceAll("''", "'");
  if (/^["']/.test(text)) return null;
  const comment = text.search(/(?:^|[ \t])#/);
  return comment < 0 ? text : text.slice(0, comment).trim();
}

function unescaped(text: string): string | undefined {
  let isRight = true;
  const escapes = /\\(?:x([0-9a-fA-F]{2})|u([0-9a-fA-F]{4})|U([0-9a-fA-F]{8})|([^]))/g;
  const value = text.replace(escapes, (_, x?: string, u?: string, U?: string, character = '') => {
    const digits = x ?? u ?? U;
    const code = Number.parseInt(digits ?? '', 16);
    const meant = digits === undefined ? ownEntry(ESCAPES, character) : code <= 0x10ffff && String.fromCodePoint(code);
    if (typeof meant === 'string') return meant;
    isRight = false;
    return '';
  });
  return isRight && wellFormedText(value) ? value : undefined;
}

// Writing

/** The front matter with both its fences. */
export function writeFrontMatter({
  format,
  id,
  saveId,
  mdSaveId = saveId,
  footer,
  frontmatter,
}: Pick<PresentationRecord, 'format' | 'id' | 'saveId' | 'mdSaveId' | 'footer' | 'frontmatter'>): string {
  const own = [
    ownKeyLine('velmora', savedFormatVersion(format)),
    ownKeyLine('id', id),
    ...(mdSaveId === undefined ? [] : [ownKeyLine('save-id', mdSaveId)]),
    ...(footer ? [ownKeyLine('footer', footer)] : []),
  ];
  const foreign = frontmatter ? [frontmatter] : [];
  // Behind our keys, an indented line would go on with the last one's value.
  const lines = /^[ \t]/.test(frontmatter ?? '') ? [...foreign, ...own] : [...own, ...foreign];
  return `---\n${lines.join('\n')}\n---\n`;
}

/** Quoted, since YAML would read a version as a number. */
function ownKeyLine(key: OwnKey, value: string): string {
  return `${key}: ${JSON.stringify(value)}`;
}
