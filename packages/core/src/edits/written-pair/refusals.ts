/** Why files that another program wrote aren't taken in, as that program is told. */

import { type AgentIssue, agentIssue } from '../../issues/agent-issue.ts';
import type { Issue } from '../../issues/issue.ts';
import { englishAuthorMessage } from '../../messages/author-message.ts';
import { capitalize, englishChoice, englishList } from '../../messages/english/words.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { AgentError } from '../../messages/request-errors.ts';
import type { CommentRefusal } from './comment-changes.ts';

/**
 * The status decides which words and which error code the other program gets; the other fields are
 * what those words name.
 */
export type WrittenPairRefusal =
  /** They can't be read, or have new errors. */
  | { readonly status: 'refused'; readonly issues: readonly Issue[] }
  | { readonly status: 'fixed-field'; readonly field: string }
  | { readonly status: 'comment'; readonly refusals: readonly CommentRefusal[] }
  | { readonly status: 'locked'; readonly slideId: string; readonly objectId: string }
  | { readonly status: 'animation'; readonly slideId: string; readonly message: AuthorMessage }
  | ({ readonly status: 'overlaps' } & PairOverlaps);

/** What somebody else changed, too, while the files were taken in. */
export interface PairOverlaps {
  /**
   * Left out, it means the same as an empty list.
   */
  readonly slides?: readonly string[];
  readonly sections?: boolean;
  readonly comments?: boolean;
  readonly settings?: boolean;
  readonly frontmatter?: boolean;
}

/**
 * Overlaps become a `conflict` and unreadable files a `validation-failed`; the other statuses
 * share the code `refused`. Each status has to return here, as nothing follows the switch.
 */
export function writtenPairRefusal(refusal: WrittenPairRefusal): AgentError {
  switch (refusal.status) {
    case 'refused':
      return unreadRefusal(refusal.issues.map(agentIssue));
    case 'fixed-field':
      return refused(`The presentation’s "${refusal.field}" stays as it is: no edit changes it.`);
    case 'comment':
      return refused(commentSentences(refusal.refusals));
    case 'locked': {
      const { objectId, slideId } = refusal;
      return refused(`Object "${objectId}" on slide "${slideId}" is locked. Only the author can unlock it.`);
    }
    case 'animation':
      return refused(`On slide "${refusal.slideId}": ${englishAuthorMessage(refusal.message)}`);
    case 'overlaps':
      return overlapRefusal(refusal);
  }
}

const refused = (words: string) => new AgentError('refused', words);

function unreadRefusal(issues: readonly AgentIssue[]): AgentError {
  // The first error, not the first issue: a milder one may stand before it. If there is no error,
  // the sentence points to the "issues" that go along in the details.
  const first = issues.find(({ severity }) => severity === 'error');
  const why = first ? first.message : 'see "issues".';
  return new AgentError('validation-failed', `The files the edits make are refused: ${why}`, { issues });
}

function overlapRefusal({ slides = [], ...parts }: PairOverlaps): AgentError {
  const names = {
    sections: 'the sections',
    comments: 'the comments',
    settings: 'the presentation settings',
    frontmatter: 'the frontmatter',
  };
  // Slides come first, then the parts in the order of `names`. With slides ["a"] and comments set,
  // the places are: slide "a", the comments.
  const places = [
    ...slides.map((id) => `slide "${id}"`),
    ...Object.entries(names).flatMap(([part, name]) => (parts[part as keyof typeof names] ? [name] : [])),
  ];
  // A slide may be gone by now, so the program is sent to the deck's part first and then only to
  // slides that are still listed there.
  const then = slides.length > 0 ? ', then the parts of the slides it still lists' : '';
  return new AgentError(
    'conflict',
    `The author or a collaborator changed what the edits change meanwhile, in ${englishList(places)}: ` +
      `read the deck’s part again${then}.`,
    slides.length > 0 ? { slideIds: slides } : {},
  );
}

/**
 * Tells all refusals at once, grouped by reason in a fixed order: stamps, authors, slides.
 * `commentFileEdits` keeps one refusal for each message, so none is named in two groups.
 */
function commentSentences(refusals: readonly CommentRefusal[]): string {
  const [stamps, authors, slides] = (['stamp', 'author', 'slide'] as const).map((reason) =>
    refusals.filter((each) => each.reason === reason),
  ) as [CommentRefusal[], CommentRefusal[], CommentRefusal[]];
  const list = (members: readonly CommentRefusal[]) => englishList(members.map(nameOf));
  const sentences: string[] = [];
  if (stamps.length > 0) {
    sentences.push(`A comment’s "author" and "created" can’t change. Write them back as they were in ${list(stamps)}.`);
  }
  // The names begin in lower case, since they also stand inside the sentence on stamps; here they
  // open the sentence and need the capital.
  if (authors.length > 0) {
    const whose =
      authors.length === 1
        ? 'is another author’s. It stays as written.'
        : 'each belong to another author. They stay as written.';
    sentences.push(`${capitalize(list(authors))} ${whose} Anyone can resolve a comment and answer it.`);
  }
  // Slides are named once each, threads all. Two comments pinned to "gone" give one missing slide,
  // two threads and the plural. The thread's id is enough, because only a thread is refused for
  // its slide, never a reply.
  if (slides.length > 0) {
    const missing = englishChoice([...new Set(slides.map(({ slide }) => `"${slide}"`))]);
    const threads = englishList(slides.map(({ threadId }) => `"${threadId}"`));
    const [comments, place] = slides.length === 1 ? ['comment', 'a slide'] : ['comments', 'slides'];
    sentences.push(
      `After the edits, the deck’s md part lists no slide ${missing}. ` +
        `Pin ${comments} ${threads} to ${place} the deck’s md part lists.`,
    );
  }
  return sentences.join(' ');
}

/**
 * A reply is named with its thread, because replies are compared only within their own thread.
 */
function nameOf({ threadId, replyId }: CommentRefusal): string {
  return replyId === null ? `comment "${threadId}"` : `reply "${replyId}" of comment "${threadId}"`;
}
