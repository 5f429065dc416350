/** What is wrong with a presentation's two files, in sentences for the author who can mend it. */
import { basename } from 'node:path';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { InvalidUtf8Error } from '@velmora/core/base/text/utf8';
import { text } from '@velmora/core/interface/text/current-text';
import type { Issue } from '@velmora/core/issues/issue';
import { AuthorError, authorMessageOf, readFailedMessage } from '@velmora/core/messages/author-message';
import { isFileSystemFailure, isMissingPath } from '@velmora/core/messages/caught-errors';
import { formatAuthorMessage } from '@velmora/core/messages/format-message';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';

/** How many problems a message names. */
export const TOLD_PROBLEMS = 3;

/** A problem that leaves no presentation to show. */
export const isBlocking = ({ disposition }: Issue): boolean => disposition === 'refuse-presentation';

export function blockingIssues({ issues }: Pick<CompositeReading, 'issues'>): Issue[] {
  return issues.filter(isBlocking);
}

type Sentence = (issue: Issue) => string | undefined;

/** By the kind of problem. Those without a sentence of their own are told as their message words them. */
const SENTENCES: Readonly<Record<string, Sentence>> = {
  'invalid-marker': ({ subject = '' }) => problems().notMarker(subject),
  'invalid-marker-id': ({ subject = '' }) => problems().notId(subject),
  'missing-marker-line-break': () => problems().markerLineBreak,
  'text-outside-block': () => problems().strayWords,
  'merge-conflict': () => problems().mergeConflict,
  'marker-outside-slide': () => problems().markerBeforeSlide,
  'duplicate-section-marker': ({ subject = '' }) => problems().sectionTwice(subject),
  'duplicate-slide-marker': ({ subject = '' }) => problems().slideTwice(subject),
  'duplicate-text-block': ({ subject = '' }) => problems().textTwice(subject),
  'duplicate-notes-block': () => problems().notesTwice,
  'missing-slide': ({ subject = '' }) => problems().slideNotInJson(subject),
  'missing-slide-marker': ({ subject = '' }) => problems().slideNotInMarkdown(subject),
  'slide-outside-section': ({ subject = '' }) => problems().slideOutsideSection(subject),
  'invalid-section-heading': ({ authorMessage }) =>
    authorMessage?.code === 'file.section-heading-comment' ? undefined : problems().sectionName,
  'id-mismatch': () => problems().idsDiffer,
  'missing-frontmatter': () => problems().frontMatterMissing,
  'unclosed-frontmatter': () => problems().frontMatterOpen,
  'invalid-frontmatter': ({ subject, authorMessage }) =>
    subject === undefined || authorMessage?.code === 'file.frontmatter-plain'
      ? undefined
      : problems().frontMatterKey(subject),
  'invalid-json': ({ subject, authorMessage }) => {
    if (authorMessage?.code === 'json.too-deep') return problems().tooDeep(Number(authorMessage.values.levels));
    return subject === undefined ? problems().notJson : problems().keyTwice(subject);
  },
  'invalid-json-root': () => problems().notJson,
  'invalid-table': () => problems().notTable,
  'newer-major-version': () => problems().newerFormat,
};

/** Read when it is needed: the language may be another one by then. */
function problems() {
  return text.presentationFolder.problem;
}

/** The problem with its place in the files. */
export function pairProblemMessage(issue: Issue): string {
  const { code, message, authorMessage, location, slideId, objectId } = issue;
  const sentence =
    (Object.hasOwn(SENTENCES, code) ? SENTENCES[code]!(issue) : undefined) ??
    (authorMessage ? formatAuthorMessage(text.authorMessages, authorMessage) : message);
  if (!location) return sentence;
  const { file, line, column } = location;
  if (line !== undefined) return problems().located(problems().line(file, line, column), sentence);
  return slideId === undefined ? sentence : problems().located(problems().slide(file, slideId, objectId), sentence);
}

/** Why the two texts give no presentation; nothing when they do. The first problem is told. */
export function pairFileProblem(
  reading: Pick<CompositeReading, 'issues' | 'record' | 'jsonText' | 'markdownText'>,
): string | undefined {
  if (reading.markdownText.trim() === '') return problems().fileEmpty(PRESENTATION_MARKDOWN_FILE);
  if (reading.jsonText.trim() === '') return problems().fileEmpty(PRESENTATION_FILE);
  const [first] = blockingIssues(reading);
  if (first) return pairProblemMessage(first);
  if (reading.record) return undefined;
  const error = reading.issues.find(({ severity }) => severity === 'error');
  return error ? pairProblemMessage(error) : problems().otherFiles;
}

/** What would show these slides, of which only one file knows: words for its author to write into the other one. */
export function missingHalves(
  { record, markdown: { blocks } }: CompositeReading,
  slides: readonly string[],
): string | undefined {
  const layouts = new Map(record?.slides.map(({ id, layout }) => [id, layout]));
  const sentences = slides.slice(0, TOLD_PROBLEMS).map((id) => {
    if (layouts.has(id)) return problems().slideNeedsMarker(id, `<!-- slide: ${id} -->`);
    const before = blocks.slice(
      0,
      blocks.findIndex(({ slideId }) => slideId === id),
    );
    const neighbour = before.findLast(({ slideId }) => layouts.has(slideId))?.slideId ?? layouts.keys().next().value;
    const layout = layouts.get(neighbour ?? '') ?? 'body';
    return problems().slideNeedsEntry(id, `"${id}": {"layout": "${layout}"}`);
  });
  return sentences.length > 0 ? text.notices.sentences(sentences) : undefined;
}

/** Why a file can't be read that its author can mend: many editors save texts in other encodings. */
export function encodingProblem(error: unknown): string | undefined {
  const message = error instanceof InvalidUtf8Error ? authorMessageOf(error) : undefined;
  return message?.code === 'file.read-failed' ? problems().fileNotText(message.values.file) : undefined;
}

export function openRefusal(root: string, reason: string, cause?: unknown): AuthorError {
  return new AuthorError(text.presentationFolder.cantOpen(basename(root) || root, reason), { cause });
}

/** Why a folder can't be opened, when the file system is to blame; any other failure as it is. */
export function unreadFolder(root: string, cause: unknown): unknown {
  const name = basename(root) || root;
  if (isMissingPath(cause)) return new AuthorError(text.presentationFolder.folderMissing(name), { cause });
  return isFileSystemFailure(cause) ? new AuthorError(readFailedMessage(name), { cause }) : cause;
}
