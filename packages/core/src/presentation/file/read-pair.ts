/**
 * Reading a presentation: its two files together, as one record with every problem listed.
 *
 * It goes in two stages. The first reads `presentation.velc` alone; the second reads `slides.md` and joins it onto what
 * the first one gave, which stays as it is. So when only words have changed, the first stage is used again.
 */
import { groupedBy } from '../../base/data/lists.ts';
import { isRecord, namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { drained, type Resumable } from '../../base/resumable.ts';
import { lineFeeds, normalizePresentationSource } from '../../base/text/lines.ts';
import { closeReadIssues, continuedReadIssues, pushIssue } from '../../issues/issue-list.ts';
import {
  IN_PRESENTATION_FILE,
  inMarkdownFile,
  markdownLocator,
  slideRecordLocation,
} from '../../issues/issue-places.ts';
import type { Issue } from '../../issues/issue.ts';
import { presentationTextSchema, type ObjectType } from '../../objects/object-types.ts';
import { laterFormatVersion } from '../../values/format-version.ts';
import type { UnreadContent } from '../unread-content/uses.ts';
import { editedMarkdownBody } from './edited-markdown-body.ts';
import { markdownBodySteps, type MarkdownBody, type SchemaLookup, type SlideBlock } from './markdown-body.ts';
import { readPresentationJsonStage, type JsonStageReading } from './read-json-member.ts';
import type { PresentationRecord, SlideRecord } from './records.ts';
import { presentationJsonValue } from './write-json-member.ts';

/**
 * Both texts must be given, though they may be empty; `root` must not be. The paths are optional
 * and are handed on into the result.
 */
export interface CompositeInput {
  /** The folder of the presentation. */
  readonly root: string;
  readonly jsonPath?: string | undefined;
  readonly markdownPath?: string | undefined;
  readonly jsonText: string;
  readonly markdownText: string;
}

/**
 * Carries its own input along, so that a later call of `readPresentationMarkdownStage` can take
 * the whole of it as `earlier`. Its `markdownText` is the normalized text rather than the one
 * given, because places in `markdown`, such as `bodyStart`, count in the normalized one.
 */
export interface CompositeReading extends CompositeInput {
  /** Absent when `presentation.velc` doesn't give one. */
  readonly record?: PresentationRecord;
  readonly markdown: MarkdownBody;
  readonly issues: readonly Issue[];
}

/**
 * Runs both stages one after the other without keeping the first for later use. An argument of the
 * wrong kind throws a `TypeError`, whereas problems in what the files say come back in `issues`.
 */
export function readCompositePresentation(input: CompositeInput): CompositeReading {
  if (!isRecord(input)) throw new TypeError('Composite input must be an object');
  const { root, jsonPath, jsonText, markdownPath, markdownText } = input;
  if (typeof root !== 'string' || root === '') {
    throw new TypeError('Composite presentation root must be a non-empty string');
  }
  if (typeof jsonText !== 'string' || typeof markdownText !== 'string') {
    throw new TypeError('Composite presentation sources must be strings');
  }
  const stage = drained(readPresentationJsonStage({ root, jsonPath, jsonText }));
  return drained(readPresentationMarkdownStage(stage, { markdownPath, markdownText }));
}

/** @param earlier what was read with the very same stage before: an edit within one slide costs no more than that slide */
export function* readPresentationMarkdownStage(
  stage: JsonStageReading,
  { markdownPath, markdownText: given }: Pick<CompositeInput, 'markdownPath' | 'markdownText'>,
  earlier?: CompositeReading,
): Resumable<CompositeReading> {
  const { root, jsonPath, jsonText, newerMinor } = stage;
  // From here on places refer to this normalized text. Only the check for lone carriage returns
  // goes back to `given`.
  const markdownText = normalizePresentationSource(given);
  const issues = continuedReadIssues(stage.issues);
  const schemas = schemasOf(stage.record);
  // Tries the short way first: `editedMarkdownBody` reuses the earlier body, and when it gives
  // nothing the whole text is read. The short way isn't handed `issues`, so it can't repeat
  // problems found earlier; that's why the earlier Markdown must have had none.
  const markdown =
    (earlier && hasSoundMarkdown(earlier)
      ? yield* editedMarkdownBody(markdownText, { text: earlier.markdownText, body: earlier.markdown }, schemas)
      : undefined) ?? (yield* markdownBodySteps(markdownText, issues, schemas));
  // Counts the line feeds before the body: front matter that takes up three lines gives 3, and a
  // body that starts at once gives 0, which turns the check off.
  reportLoneCarriageReturn(given, lineFeeds(markdownText.slice(0, markdown.bodyStart)), issues);
  yield;
  // Without a record from the first stage nothing is joined, and mismatches between the two files
  // aren't reported either.
  const joined = stage.record && joinMarkdown(stage.record, markdown, stage.listed, markdownText, issues);
  yield;
  const unread = joined && unreadContent(joined, markdown, newerMinor);
  // One warning covers both files. When both hold newer content, it names `velc` as the source.
  if (newerMinor?.kept || markdown.keptNewer) {
    const values = { kind: 'presentation' };
    const source = newerMinor?.kept ? 'velc' : 'md';
    pushIssue(issues, 'warning', source, 'newer-minor-content', { code: 'file.newer-minor-content', values });
  }
  if (stage.rounded) pushIssue(issues, 'warning', 'velc', 'rounded-number', { code: 'file.rounded-number' });
  return {
    root,
    jsonPath,
    markdownPath,
    jsonText,
    markdownText,
    ...(joined && { record: unread ? { ...joined, unread } : joined }),
    markdown,
    issues: closeReadIssues(issues),
  };
}

/**
 * The limit on the number of issues counts as unsound too, since a problem of the Markdown may
 * then be missing from the list. Issues with the source `folder` don't matter here: joining runs
 * again on each call and finds them anew.
 */
function hasSoundMarkdown({ issues }: CompositeReading): boolean {
  return issues.every(({ source, code }) => source !== 'md' && code !== 'issue-count-limit');
}

/** The kinds of words that objects have, as far as slides say. */
function schemasOf(record: PresentationRecord | undefined): SchemaLookup {
  // Without a record the map is empty, and each lookup gives `undefined`.
  const slides = new Map(record?.slides.map((slide) => [slide.id, slide]));
  // An own object answers by its own type. An override answers only if it fills a placeholder with
  // another type; otherwise the result is `undefined`, as it is for unknown slides and objects.
  return (slideId, objectId) => {
    const entry = ownEntry(slides.get(slideId)?.objects, objectId);
    if (entry?.type === 'own') return presentationTextSchema(entry.object.type);
    const filling = entry?.type === 'override' ? entry.properties.type : undefined; // a chart or a table
    return filling === undefined ? undefined : presentationTextSchema(filling as ObjectType);
  };
}

/** Other programs take such a line and the next one for a single line, and would read our keys otherwise. */
function reportLoneCarriageReturn(text: string, frontMatterLines: number, issues: Issue[]): void {
  // The first match is enough: if it lies beyond the front matter, so do all later ones.
  const found = frontMatterLines > 0 ? /\r(?!\n)/.exec(text) : null;
  if (!found) return;
  // Counts lines as the normalized text does. In `a\r\nb\rc` the match is at index 4, the text
  // before it holds one line feed, and the line is 2.
  const line = lineFeeds(normalizePresentationSource(text.slice(0, found.index))) + 1;
  if (line > frontMatterLines) return;
  const location = inMarkdownFile(line);
  pushIssue(issues, 'error', 'md', 'invalid-frontmatter', { code: 'file.frontmatter-carriage-returns' }, [], {
    location,
  });
}

/**
 * Gives `undefined` when neither file held anything unread, so that the record goes without the
 * key. Expects the joined record, since `read` is written from it. Blocks lose `start` and `end`,
 * which count only within this one text.
 */
function unreadContent(
  record: PresentationRecord,
  { unread }: MarkdownBody,
  newerMinor: JsonStageReading['newerMinor'],
): UnreadContent | undefined {
  if (!newerMinor?.kept && unread.length === 0) return undefined;
  return {
    ...(newerMinor?.kept && { source: newerMinor.source, read: presentationJsonValue(record) }),
    ...(unread.length > 0 && { markdownBlocks: unread.map(({ start: _start, end: _end, ...block }) => block) }),
  };
}

// Joining

function joinMarkdown(
  record: PresentationRecord,
  body: MarkdownBody,
  listed: ReadonlySet<string>,
  text: string,
  issues: Issue[],
): PresentationRecord {
  // Later spreads win: what the front matter gives replaces the value from the first stage, and
  // what it leaves out stays.
  const { sections } = body;
  return {
    ...record,
    ...joinedFrontMatter(record, body, issues),
    slides: joinSlides(record.slides, body, listed, text, issues),
    ...(sections.length > 0 && { sections: sections.map(({ id, name }) => ({ id, name })) }),
  };
}

function joinedFrontMatter(
  record: PresentationRecord,
  { id, idLine, saveId, format, footer, foreign }: MarkdownBody,
  issues: Issue[],
): Partial<PresentationRecord> {
  // A mismatch is reported, but the record keeps its own id. Markdown without an id passes.
  if (id !== undefined && id !== record.id) {
    const location = idLine === undefined ? undefined : inMarkdownFile(idLine);
    pushIssue(issues, 'error', 'folder', 'id-mismatch', { code: 'file.id-mismatch' }, [], { location });
  }
  return {
    ...(foreign !== undefined && { frontmatter: foreign }),
    ...(saveId !== undefined && saveId !== record.saveId && { mdSaveId: saveId }),
    ...(format !== undefined && { format: laterFormatVersion(record.format, format) }),
    ...(footer !== undefined && { footer }),
  };
}

/** The slides with their words, in the order of the Markdown. Those it doesn't show come last. */
function joinSlides(
  slides: readonly SlideRecord[],
  { isRead, blocks }: MarkdownBody,
  listed: ReadonlySet<string>,
  text: string,
  issues: Issue[],
): SlideRecord[] {
  if (!isRead) return [...slides]; // what is wrong with the file is told already
  const blocksOf = groupedBy(blocks, ({ slideId }) => slideId);
  const joined = new Map(slides.map((slide) => [slide.id, joinedSlide(slide, blocksOf.get(slide.id), issues)]));
  const locate = markdownLocator(text);
  // Goes by id and takes the first block, so a marker that is repeated for a missing slide is
  // reported once.
  for (const [id, [block]] of blocksOf) {
    if (joined.has(id) || listed.has(id)) continue; // what is listed has a problem of its own
    const details = { location: locate(block!.start), subject: id };
    pushIssue(issues, 'error', 'folder', 'missing-slide', { code: 'file.slide-missing', values: { id } }, [], details);
  }
  // A slide with several markers takes the place of its last one, so that it appears once. With
  // blocks a, b, a and the record's slides c, a, b, this gives b, a, and c follows below. Blocks
  // without a slide in the record drop out.
  const shown = blocks.flatMap((block) => {
    const slide = joined.get(block.slideId);
    return slide && blocksOf.get(block.slideId)?.at(-1) === block ? [slide] : [];
  });
  return [...shown, ...slides.flatMap(({ id }) => (blocksOf.has(id) ? [] : [joined.get(id)!]))];
}

/**
 * Reports a slide without a marker and returns it as it came. Otherwise the last block decides, in
 * line with the place that `joinSlides` gives the slide.
 */
function joinedSlide(slide: SlideRecord, blocks: readonly SlideBlock[] | undefined, issues: Issue[]): SlideRecord {
  const { id } = slide;
  const block = blocks?.at(-1);
  if (!blocks || !block) {
    const details = { location: IN_PRESENTATION_FILE, subject: id };
    const message = { code: 'file.slide-marker-missing', values: { id } } as const;
    pushIssue(issues, 'error', 'folder', 'missing-slide-marker', message, slideRecordLocation(id), details);
    return slide;
  }
  const { section, textBlocks, notesBlocks } = block;
  const placed = section === undefined ? slide : { ...slide, section };
  if (blocks.length > 1) return placed; // nobody can say which of the words are meant
  // Notes are taken only from a single block that isn't empty. With two blocks `others` holds one,
  // and neither is used.
  const [notes, ...others] = notesBlocks;
  return {
    ...placed,
    text: namedRecord(textBlocks.map(({ objectId, value }) => [objectId, value])),
    ...(notes?.value && others.length === 0 && { notes: notes.value }),
  };
}
