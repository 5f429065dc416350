/**
 * Comments that people pin to slides, with their replies. The last member of `presentation.velc` holds them by id.
 *
 * They come from many hands and programs, so each is read by itself: one that can't be read costs no other.
 */
import { compareText } from '../../base/data/lists.ts';
import { isRecord, namedRecord, truthyField, type PlainRecord } from '../../base/data/plain-data.ts';
import { PATTERN_END, STRAY_CONTROLS, nonblankPattern } from '../../base/text/character-classes.ts';
import { normalizeNewlines } from '../../base/text/lines.ts';
import { STABLE_ID } from '../../base/text/stable-ids.ts';
import { wellFormedText } from '../../base/text/utf8.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import type { Issue } from '../../issues/issue.ts';
import { memberRefusalIssue } from '../../issues/refusal-issues.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { placedRefusal, refusal } from '../../messages/author-message.ts';
import { POINT } from '../../objects/catalogue/spatial-values.ts';
import type { Point } from '../../objects/records/property-values.ts';
import type { FormatReading } from '../../values/format-reading.ts';
import { FORMAT_BOOLEAN, NONBLANK_LINE_VALUE, formatRecord, type TextFormat } from '../../values/formats.ts';
import { requireStableId } from '../../values/ids.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { unpairedSurrogateRefusal } from '../../values/unpaired-surrogates.ts';
import type { CommentAuthor, CommentRecord, CommentReply } from './records.ts';

// Formats

const UUID = '[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}';

/**
 * An id must fit one of three known kinds. The second pattern covers kinds that a newer format may
 * add, and its lookahead keeps a malformed id of a known kind from passing as a new one: cloud:1
 * fits it, dropbox:AAH4 fits neither pattern.
 */
const COMMENT_AUTHOR_ID: TextFormat = {
  kind: 'text',
  pattern: new RegExp(
    `^(?:local:${UUID}|dropbox:dbid:[A-Za-z0-9_-]+|microsoft:(?:${UUID}|[0-9a-f]{16}))${PATTERN_END}`, //
  ),
  describe: 'describe.comment-author-id',
  added: new RegExp(`^(?!(?:local|dropbox|microsoft):)[a-z][a-z0-9-]*:[\\s\\S]*\\S[\\s\\S]*${PATTERN_END}`),
};

const AUTHOR = formatRecord({
  name: { value: { ...NONBLANK_LINE_VALUE, check: writable }, required: true },
  id: { value: COMMENT_AUTHOR_ID },
});

/**
 * The width is fixed, with milliseconds and a final Z, so the order of the texts is the order of
 * the times. The sorting by time rests on that.
 */
const CREATED: TextFormat = {
  kind: 'text',
  pattern: new RegExp(`^[0-9]{4}-[0-9]{2}-[0-9]{2}T[0-9]{2}:[0-9]{2}:[0-9]{2}\\.[0-9]{3}Z${PATTERN_END}`),
  describe: 'describe.utc-time',
  check(text, at) {
    // A date such as 30 February fits the pattern, but either gives no time or rolls over into
    // March. Writing the time out again and comparing finds both. The test for NaN must come
    // first, because toISOString throws on an invalid date.
    const time = new Date(text);
    if (!Number.isNaN(time.getTime()) && time.toISOString() === text) return text;
    throw refusal(TypeError, at, { kind: 'text', describe: 'describe.utc-time' });
  },
};

const TEXT: TextFormat = {
  kind: 'text',
  pattern: nonblankPattern(STRAY_CONTROLS),
  // The last three keys tell a comment from a reply. For comments, c1, text the first of them is
  // comments; for comments, c1, replies, a, text they are replies, a, text, so the message names
  // reply a.
  refused(at) {
    const [member, id] = at.slice(-3);
    return { code: 'comment.invalid-text', values: { id: String(id), reply: member === 'replies' } };
  },
  // What the check returns is the text that is kept, so CRLF and a lone CR both become LF in the
  // record and in what is saved later.
  check: (text, at) => normalizeNewlines(writable(text, at)),
};

/**
 * Half of a surrogate pair has no form in UTF-8, so such a text could not be saved as it is. The
 * text is returned unchanged, which lets this serve as the check of an author's name and as a step
 * in that of a message.
 */
function writable(text: string, at: KeyPath): string {
  if (wellFormedText(text)) return text;
  throw placedRefusal(new TypeError(), unpairedSurrogateRefusal(at), at);
}

/**
 * Shared by comments and replies. A reply has nothing beyond these, so replies don't nest.
 */
const MESSAGE = {
  author: { value: AUTHOR, required: true },
  created: { value: CREATED, required: true },
  text: { value: TEXT, required: true },
};

/**
 * The slide needs only a well-formed id: whether such a slide exists is not asked here, so a
 * comment outlives its slide.
 */
export const COMMENT_VALUE = formatRecord({
  slide: {
    value: { kind: 'text', pattern: STABLE_ID, refused: (at) => ({ code: 'file.stable-id', values: { at } }) },
    required: true,
  },
  ...MESSAGE,
  position: { value: POINT, required: true },
  resolved: { value: FORMAT_BOOLEAN, default: false },
  replies: {
    value: {
      kind: 'map',
      key: STABLE_ID,
      describe: 'describe.stable-id',
      value: formatRecord(MESSAGE),
      independent: true,
    },
  },
});

/** A text that somebody types, without the characters that no comment holds. */
export function commentTextAsTyped(text: string): string {
  // This only removes characters. A text that is empty afterwards is returned as it is, and TEXT
  // would still refuse it.
  return normalizeNewlines(text).replace(STRAY, '');
}

const STRAY = new RegExp(`[${STRAY_CONTROLS}]`, 'g');

// Reading

interface ReadComment {
  readonly slide: string;
  readonly author: CommentAuthor;
  readonly created: string;
  readonly text: string;
  readonly position: Point;
  readonly resolved: boolean;
  /**
   * Keyed by the id of the reply, which the values themselves lack.
   */
  readonly replies?: Readonly<Record<string, Omit<CommentReply, 'id'>>>;
}

/**
 * Throws at a refusal instead of collecting issues; readComments turns that into an issue for the
 * one comment.
 */
export function readComment(id: string, value: unknown, reading?: FormatReading): CommentRecord {
  const at = ['comments', id];
  // The id is a key of the surrounding object, so COMMENT_VALUE never sees it.
  requireStableId(id, at);
  const comment = readFormatValue(COMMENT_VALUE, value, at, reading) as ReadComment;
  const { author, created, text, slide, position, resolved, replies = {} } = comment;
  const answers = Object.entries(replies).map(([replyId, reply]): CommentReply => ({ id: replyId, ...reply }));
  // Sorting in place is harmless, as the map above has just made this array.
  return { id, author, created, text, slide, position, resolved, replies: answers.sort(byTime) };
}

/** All comments that can be read, the oldest first. */
export function readComments(value: unknown, issues: Issue[], reading?: FormatReading): readonly CommentRecord[] {
  if (!isRecord(value)) {
    pushIssue(issues, 'error', 'velc', 'invalid-value', { code: 'file.comments-object' }, ['comments']);
    return [];
  }
  const comments = Object.entries(value).flatMap(([id, comment]) => {
    try {
      return [readComment(id, comment, reading)];
    } catch (error) {
      memberRefusalIssue(error, ['comments', id], issues, 'invalid-value', reading);
      // An empty list makes flatMap leave the comment out, while the others go on.
      return [];
    }
  });
  return comments.sort(byTime);
}

/**
 * Equal times are settled by id, so the result doesn't depend on the order in the file. Comments
 * and replies are both sorted with this.
 */
function byTime(a: CommentReply, b: CommentReply): number {
  return compareText(a.created, b.created) || compareText(a.id, b.id);
}

// Writing

export function commentSource({
  author,
  created,
  text,
  slide,
  position,
  resolved,
  replies,
}: CommentRecord): PlainRecord {
  // The reverse of reading: the id leaves the reply and becomes its key.
  const answers = replies.map(({ id, ...reply }) => [id, messageSource(reply)] as const);
  return {
    slide,
    ...messageSource({ author, created, text }),
    position,
    ...truthyField('resolved', resolved),
    ...(answers.length > 0 && { replies: namedRecord(answers) }),
  };
}

/**
 * Picks the members one by one, so nothing else that a record may carry gets into the file. An
 * author without an account is written with the name alone.
 */
function messageSource({ author, created, text }: Omit<CommentReply, 'id'>): PlainRecord {
  const { name, id } = author;
  return { author: { name, ...truthyField('id', id) }, created, text };
}

export function commentsSource(comments: readonly CommentRecord[]): PlainRecord {
  return namedRecord(comments.map((comment) => [comment.id, commentSource(comment)]));
}
