/**
 * The Markdown of a presentation, read: its front matter, and then the blocks that markers open. A slide has a block of
 * its own in which those of its texts and its notes stand; a section has its heading.
 *
 * Every problem is an issue, and reading goes on behind it. What a block holds is told with its offsets, so that texts
 * can be changed in the file where they stand.
 */
import { groupedBy } from '../../base/data/lists.ts';
import { lineEndAfter } from '../../base/text/lines.ts';
import { unpairedSurrogateIn, wellFormedText } from '../../base/text/utf8.ts';
import { pushIssue, type IssueDetails } from '../../issues/issue-list.ts';
import {
  inMarkdownFile,
  markdownBlockLocation,
  markdownLocator,
  slideRecordLocation,
} from '../../issues/issue-places.ts';
import type { Issue, IssueSeverity } from '../../issues/issue.ts';
import type { AuthorMessage, KeyPath } from '../../messages/author-message.ts';
import { keepsUnknown, type FormatReading } from '../../values/format-reading.ts';
import { formatVersionStanding } from '../../values/format-version.ts';
import { unpairedSurrogateRefusal } from '../../values/unpaired-surrogates.ts';
import type { UnreadSpan } from '../../words/markdown/unread-spans.ts';
import { textSlips, type ParagraphIdSlip } from '../../words/rich-text/paragraph-id-places.ts';
import { velMoraSemanticTree, type TextSchema } from '../../words/rich-text/semantic-tree.ts';
import { withSettledParagraphIds } from '../../words/rich-text/settled-ids.ts';
import { tableSpans } from '../../words/rich-text/table-slips.ts';
import { isMarkdownCommentNode } from '../../words/rich-text/text-blocks.ts';
import { sectionNameOf } from '../sections.ts';
import type { UnreadMarkdownBlock } from '../unread-content/uses.ts';
import { readFrontMatter, type FrontMatterValues } from './front-matter.ts';
import { markerTokens, payloadRange, payloadWords, type Locate, type TextRange } from './markers.ts';

/** A text or the notes of a slide. It begins with its marker's line and ends with its words. */
export interface WordsBlock extends TextRange {
  readonly payloadStart: number;
  /** Its Markdown. */
  readonly value: string;
}

export interface TextBlock extends WordsBlock {
  readonly objectId: string;
}

/** Everything from the marker of a slide to the next slide or section. */
export interface SlideBlock extends TextRange {
  readonly slideId: string;
  /** Behind the marker's line. */
  readonly openerEnd: number;
  readonly section?: string;
  readonly textBlocks: readonly TextBlock[];
  readonly notesBlocks: readonly WordsBlock[];
}

/** A section's marker and its heading. */
export interface SectionBlock extends TextRange {
  readonly id: string;
  /** Empty when the heading can't be read. */
  readonly name: string;
}

/** A block that only a newer format knows, with its marker. */
export interface UnreadBlock extends TextRange, UnreadMarkdownBlock {}

export interface MarkdownBody extends FrontMatterValues {
  readonly bodyStart: number;
  readonly blocks: readonly SlideBlock[];
  readonly sections: readonly SectionBlock[];
  readonly unread: readonly UnreadBlock[];
  /** The file is of a newer minor format and holds more than was read. */
  readonly keptNewer: boolean;
}

/** What kind of words an object has, as far as the slide's record tells. */
export type SchemaLookup = (slideId: string, objectId: string) => TextSchema | undefined;

export function readMarkdownBody(text: string, issues: Issue[], schemaOf?: SchemaLookup): MarkdownBody {
  const locate = markdownLocator(text);
  const { bodyStart, own } = readFrontMatter(text, issues, locate);
  const nothing = { bodyStart, blocks: [], sections: [], unread: [], keptNewer: false };
  if (!own) return nothing;

  const reading: FormatReading =
    formatVersionStanding(own.format) === 'newer-minor' ? { newerMinor: { kept: false } } : {};
  const context: BodyContext = { text, issues, locate, reading, schemaOf };
  const scan = scanMarkdownBlocks(context, bodyStart);
  if (!scan) {
    const { id, saveId } = own;
    return { ...nothing, ...(id !== undefined && { id }), ...(saveId !== undefined && { saveId }) };
  }
  const sections = scan.sections.map((section) => readSection(section, context));
  const blocks = scan.blocks.map((block) => readSlideBlock(block, context));
  return { ...own, bodyStart, blocks, sections, unread: scan.unread, keptNewer: reading.newerMinor?.kept ?? false };
}

interface BodyContext {
  readonly text: string;
  readonly issues: Issue[];
  readonly locate: Locate;
  readonly reading: FormatReading;
  readonly schemaOf: SchemaLookup | undefined;
}

function report(
  { issues }: BodyContext,
  severity: IssueSeverity,
  code: string,
  message: AuthorMessage,
  at: KeyPath,
  details: IssueDetails,
): void {
  pushIssue(issues, severity, 'md', code, message, at, details);
}

// Blocks

type Unworded<Block> = Omit<Block, 'value'>;
interface SlideDraft extends Omit<SlideBlock, 'textBlocks' | 'notesBlocks'> {
  end: number;
  readonly textBlocks: Unworded<TextBlock>[];
  readonly notesBlocks: Unworded<WordsBlock>[];
}
interface SectionDraft extends TextRange {
  readonly id: string;
  readonly payloadStart: number;
}
interface BlockScan {
  readonly blocks: readonly SlideDraft[];
  readonly sections: readonly SectionDraft[];
  readonly unread: readonly UnreadBlock[];
}

function scanMarkdownBlocks(context: BodyContext, bodyStart: number): BlockScan | undefined {
  const { text, issues, locate, reading } = context;
  const tokens = markerTokens(text, bodyStart, issues, locate, reading.newerMinor !== undefined);
  if (!tokens) return undefined;

  const blocks: SlideDraft[] = [];
  const sections: SectionDraft[] = [];
  const unread: UnreadBlock[] = [];
  const sectionIds = new Set<string>();
  let slide: SlideDraft | undefined;
  let section: string | undefined;
  /** What unread blocks follow. */
  let after: string | undefined;
  let afterSection: string | undefined;

  for (const [index, token] of tokens.entries()) {
    const { type, start, end: payload, id = '' } = token;
    const limit = tokens[index + 1]?.start ?? text.length;
    if (type === 'slide' || type === 'section' || type === 'invalid-slide') {
      if (slide) slide.end = start;
      slide = undefined;
      after = undefined;
      afterSection = type === 'section' ? id : undefined;
    }
    switch (type) {
      case 'slide':
        slide = {
          slideId: id,
          ...(section !== undefined && { section }),
          start,
          openerEnd: payload,
          end: text.length,
          textBlocks: [],
          notesBlocks: [],
        };
        blocks.push(slide);
        break;
      case 'section': {
        if (sectionIds.has(id)) {
          const message: AuthorMessage = { code: 'file.section-repeated', values: { id } };
          const details = { location: locate(start), subject: id };
          report(context, 'error', 'duplicate-section-marker', message, ['sections', id], details);
        }
        sectionIds.add(id);
        section = id;
        const words = payloadRange(text, payload, limit);
        const end = Math.min(words.end, lineEndAfter(text, words.start)); // the heading is one line
        const heading = { start: words.start, end: text[end - 1] === '\n' && end > payload ? end - 1 : end };
        checkSurrogates(heading, ['sections', id], context);
        sections.push({ id, start, payloadStart: heading.start, end: heading.end });
        break;
      }
      case 'text':
      case 'notes': {
        if (!slide) {
          const message: AuthorMessage = { code: 'file.marker-outside-slide' };
          report(context, 'error', 'marker-outside-slide', message, [], { location: locate(start) });
          break;
        }
        const words = payloadRange(text, payload, limit);
        const block = { start, payloadStart: words.start, end: words.end };
        const at = slideRecordLocation(slide.slideId);
        checkSurrogates(words, type === 'text' ? markdownBlockLocation(at, id) : at, context);
        if (type === 'text') slide.textBlocks.push({ objectId: id, ...block });
        else slide.notesBlocks.push(block);
        after = type === 'text' ? `text:${id}` : 'notes';
        break;
      }
      case 'unread': {
        keepsUnknown(reading);
        const { end } = payloadRange(text, payload, limit);
        const place = slide
          ? { page: slide.slideId, ...(after !== undefined && { after }) }
          : { ...(afterSection !== undefined && { section: afterSection }) };
        unread.push({ start, end, text: text.slice(start, end), ...place });
      }
    }
  }
  const scan = { blocks, sections, unread };
  if (sections.length > 0) reportSlideOutsideSections(blocks, context);
  reportStrayMarkdown(scan, bodyStart, context);
  reportRepeatedBlocks(blocks, context);
  return scan;
}

function checkSurrogates({ start, end }: TextRange, at: KeyPath, context: BodyContext): void {
  const payload = context.text.slice(start, end);
  if (wellFormedText(payload)) return;
  const location = context.locate(start + unpairedSurrogateIn(payload));
  report(context, 'error', 'invalid-value', unpairedSurrogateRefusal(at), at, { location });
}

function reportSlideOutsideSections(blocks: readonly SlideDraft[], context: BodyContext): void {
  const outside = blocks.find(({ section }) => section === undefined);
  if (!outside) return;
  const { slideId: id, start } = outside;
  const message: AuthorMessage = { code: 'file.slide-outside-section', values: { id } };
  const details = { location: context.locate(start), subject: id };
  report(context, 'error', 'slide-outside-section', message, slideRecordLocation(id), details);
}

/** Reports words that no block holds: the first outside of slides, and the first in each slide. */
function reportStrayMarkdown({ blocks, sections, unread }: BlockScan, bodyStart: number, context: BodyContext): void {
  const { text, locate } = context;
  const inOrder = (a: TextRange, b: TextRange) => a.start - b.start;
  const outside = firstStray(text, [...blocks, ...sections, ...unread].sort(inOrder), bodyStart, text.length);
  if (outside !== undefined) {
    const isBefore = blocks[0] !== undefined && outside < blocks[0].start;
    const isSectioned = sections[0] !== undefined && sections[0].start < outside;
    const code = isBefore && !isSectioned ? 'file.words-before-slide' : 'file.words-outside-slide';
    report(context, 'error', 'text-outside-block', { code }, [], { location: locate(outside) });
  }
  const unreadOfPages = groupedBy(unread, ({ page }) => page);
  for (const { slideId: id, start, openerEnd, end, textBlocks, notesBlocks } of blocks) {
    const ownUnread = (unreadOfPages.get(id) ?? []).filter((block) => block.start >= start && block.start < end);
    const covered = [...textBlocks, ...notesBlocks, ...ownUnread].sort(inOrder);
    const stray = firstStray(text, covered, openerEnd, end);
    if (stray === undefined) continue;
    const message: AuthorMessage = { code: 'file.text-outside-blocks', values: { id } };
    report(context, 'error', 'text-outside-block', message, slideRecordLocation(id), { location: locate(stray) });
  }
}

/** The first character between the ranges, which stand in their order, that isn't white space. */
function firstStray(text: string, ranges: readonly TextRange[], from: number, to: number): number | undefined {
  let at = from;
  for (const { start, end } of [...ranges, { start: to, end: to }]) {
    const stray = start > at ? text.slice(at, start).search(/\S/) : -1;
    if (stray >= 0) return at + stray;
    at = Math.max(at, end);
  }
  return undefined;
}

/** Reports the second of blocks that there may be only one of. */
function reportRepeatedBlocks(blocks: readonly SlideDraft[], context: BodyContext): void {
  const repeat = (start: number, code: string, message: AuthorMessage, at: KeyPath, subject?: string) =>
    report(context, 'error', code, message, at, { location: context.locate(start), subject });

  for (const [id, [, second]] of groupedBy(blocks, ({ slideId }) => slideId)) {
    if (!second) continue;
    const message: AuthorMessage = { code: 'file.slide-marker-repeated', values: { id } };
    repeat(second.start, 'duplicate-slide-marker', message, slideRecordLocation(id), id);
  }
  for (const { slideId: id, textBlocks, notesBlocks } of blocks) {
    const at = slideRecordLocation(id);
    const notes = notesBlocks[1];
    if (notes) {
      repeat(notes.start, 'duplicate-notes-block', { code: 'file.notes-repeated', values: { id } }, at);
    }
    for (const [object, [, second]] of groupedBy(textBlocks, ({ objectId }) => objectId)) {
      if (!second) continue;
      const message: AuthorMessage = { code: 'file.text-block-repeated', values: { object, slide: id } };
      repeat(second.start, 'duplicate-text-block', message, markdownBlockLocation(at, object), object);
    }
  }
}

// Headings

function readSection({ id, start, payloadStart, end }: SectionDraft, context: BodyContext): SectionBlock {
  const payload = context.text.slice(payloadStart, end);
  const words = payloadWords(payload);
  const heading = sectionHeading(words);
  const name = typeof heading === 'object' ? heading.name : '';
  if (typeof heading !== 'object' && wellFormedText(payload)) {
    const message: AuthorMessage =
      heading === 'commented'
        ? { code: 'file.section-heading-comment', values: { id, line: words.trim() } }
        : { code: 'file.section-heading', values: { id } };
    const details = { location: context.locate(start), subject: id };
    report(context, 'error', 'invalid-section-heading', message, ['sections', id], details);
  }
  return { id, start, end, name };
}

/** The name that a heading of the first level gives a section. A comment in it would be lost with the next name. */
export function sectionHeading(markdown: string): { readonly name: string } | 'commented' | undefined {
  const { content: [heading, ...others] = [] } = velMoraSemanticTree(markdown);
  if (heading?.type !== 'heading' || heading.attrs?.level !== 1 || others.length > 0) return undefined;
  const words = heading.content ?? [];
  if (heading.attrs.id !== undefined || words.some(isMarkdownCommentNode)) return 'commented';
  if (words.some(({ type }) => type !== 'text')) return undefined;
  try {
    return { name: sectionNameOf(words.map(({ text = '' }) => text).join('')) };
  } catch {
    return undefined; // a heading without words
  }
}

// Words

function readSlideBlock(block: SlideDraft, context: BodyContext): SlideBlock {
  const { slideId } = block;
  const textBlocks = block.textBlocks.map((text) => ({ ...text, value: readText(slideId, text, context) }));
  const notesBlocks = block.notesBlocks.map((notes) => ({ ...notes, value: readNotes(slideId, notes, context) }));
  return { ...block, textBlocks, notesBlocks };
}

function readText(slideId: string, block: Unworded<TextBlock>, context: BodyContext): string {
  const { objectId, payloadStart, end } = block;
  const words = payloadWords(context.text.slice(payloadStart, end));
  // What the record doesn't tell is a placeholder of the theme, and those nearly always hold rich text.
  const schema = context.schemaOf?.(slideId, objectId) ?? 'rich-text';
  const { ids, spans } = textSlips(words, schema === 'rich-text');
  const at = markdownBlockLocation(slideRecordLocation(slideId), objectId);
  reportParagraphIds(ids, { block: 'text', name: objectId, at, payloadStart }, context);
  const unreadSpans = schema === 'table' ? tableSpans(words) : spans;
  reportSpans(unreadSpans, { block: 'text', name: objectId, at, payloadStart }, context);
  return ids.length > 0 ? withSettledParagraphIds(words) : words;
}

function readNotes(slideId: string, { payloadStart, end }: Unworded<WordsBlock>, context: BodyContext): string {
  const words = payloadWords(context.text.slice(payloadStart, end));
  const at = [...slideRecordLocation(slideId), 'notes'];
  if (context.schemaOf) {
    reportSpans(textSlips(words, false).spans, { block: 'notes', name: slideId, at, payloadStart }, context);
  }
  return words;
}

/** How issues name the words in which something is wrong. */
interface WordsPlace {
  readonly block: 'text' | 'notes';
  readonly name: string;
  readonly at: KeyPath;
  readonly payloadStart: number;
}

function warnInWords(
  line: number,
  code: string,
  message: AuthorMessage,
  { name, at, payloadStart }: WordsPlace,
  context: BodyContext,
): void {
  const first = context.locate(payloadStart).line ?? 1;
  report(context, 'warning', code, message, at, { location: inMarkdownFile(first + line - 1), subject: name });
}

function reportParagraphIds(slips: readonly ParagraphIdSlip[], place: WordsPlace, context: BodyContext): void {
  const { name } = place;
  for (const slip of slips) {
    switch (slip.kind) {
      case 'repeated': {
        const message: AuthorMessage = { code: 'file.paragraph-id-repeated', values: { name, id: slip.id } };
        warnInWords(slip.line, 'duplicate-paragraph-id', message, place, context);
        break;
      }
      case 'later': {
        const message: AuthorMessage = { code: 'file.paragraph-id-later', values: { name, id: slip.id } };
        warnInWords(slip.line, 'invalid-paragraph-id', message, place, context);
        break;
      }
      case 'misspelled': {
        const { comment } = slip;
        const message: AuthorMessage = { code: 'file.paragraph-id-misspelled', values: { name, comment } };
        warnInWords(slip.line, 'invalid-paragraph-id', message, place, context);
      }
    }
  }
}

function reportSpans(spans: readonly UnreadSpan[], place: WordsPlace, context: BodyContext): void {
  const { block, name } = place;
  for (const { line, unread } of spans) {
    const repeated = new Set<string>();
    for (const { key, value, why } of unread) {
      if (why !== 'repeated' && keepsUnknown(context.reading)) continue;
      if (why === 'repeated' && repeated.has(key)) continue;
      if (why === 'key') {
        const message: AuthorMessage = { code: 'file.span-key-unknown', values: { block, name, key } };
        warnInWords(line, 'unknown-key', message, place, context);
      } else if (why === 'value') {
        const message: AuthorMessage = { code: 'file.span-value-invalid', values: { block, name, key, value } };
        warnInWords(line, 'invalid-value', message, place, context);
      } else {
        repeated.add(key);
        const message: AuthorMessage = { code: 'file.span-key-repeated', values: { block, name, key } };
        warnInWords(line, 'invalid-value', message, place, context);
      }
    }
  }
}
