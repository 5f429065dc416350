/**
 * The Markdown of a presentation, read: its front matter, and then the blocks that markers open. A slide has a block of
 * its own in which those of its texts and its notes stand; a section has its heading.
 *
 * Every problem is an issue, and reading goes on behind it. What a block holds is told with its offsets, so that texts
 * can be changed in the file where they stand.
 */
import { drained, type Resumable } from '../../base/resumable.ts';
import type { TextRange } from '../../base/text/lines.ts';
import { wellFormedText } from '../../base/text/utf8.ts';
import {
  inMarkdownFile,
  markdownBlockLocation,
  markdownLocator,
  slideRecordLocation,
} from '../../issues/issue-places.ts';
import type { Issue } from '../../issues/issue.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { keepsUnknown, type FormatReading } from '../../values/format-reading.ts';
import { formatVersionStanding } from '../../values/format-version.ts';
import type { UnreadSpan } from '../../words/markdown/unread-spans.ts';
import { textSlips, type ParagraphIdSlip } from '../../words/rich-text/paragraph-id-places.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { velMoraSemanticTree, type TextSchema } from '../../words/rich-text/semantic-tree.ts';
import { withSettledParagraphIds } from '../../words/rich-text/settled-ids.ts';
import { tableSpans } from '../../words/rich-text/table-slips.ts';
import { isMarkdownCommentNode } from '../../words/rich-text/text-blocks.ts';
import { sectionNameOf } from '../sections.ts';
import { readFrontMatter, type FrontMatterValues } from './front-matter.ts';
import {
  report,
  scanMarkdownBlocks,
  type BodyContext,
  type PlacedPayload,
  type PlacedSection,
  type PlacedSlide,
  type PlacedText,
  type UnreadBlock,
} from './markdown-blocks.ts';
import { payloadWords } from './markers.ts';

/** A text or the notes of a slide, with their Markdown. */
export interface WordsBlock extends PlacedPayload {
  readonly value: string;
}

export interface TextBlock extends WordsBlock, PlacedText {}

export interface SlideBlock extends PlacedSlide {
  readonly textBlocks: readonly TextBlock[];
  readonly notesBlocks: readonly WordsBlock[];
}

/** A section's marker and its heading. */
export interface SectionBlock extends TextRange {
  readonly id: string;
  /** Empty when the heading can't be read. */
  readonly name: string;
}

export interface MarkdownBody extends FrontMatterValues {
  /** False when the file is so broken that nobody can say which slides it has. */
  readonly isRead: boolean;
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
  return drained(markdownBodySteps(text, issues, schemaOf));
}

/** The same, which can pause after each marker and each slide. */
export function* markdownBodySteps(text: string, issues: Issue[], schemaOf?: SchemaLookup): Resumable<MarkdownBody> {
  const locate = markdownLocator(text);
  const { bodyStart, own } = readFrontMatter(text, issues, locate);
  const nothing = { isRead: false, bodyStart, blocks: [], sections: [], unread: [], keptNewer: false };
  if (!own) return nothing;

  const reading: FormatReading =
    formatVersionStanding(own.format) === 'newer-minor' ? { newerMinor: { kept: false } } : {};
  const context: WordsContext = { text, issues, locate, reading, schemaOf };
  const scan = yield* scanMarkdownBlocks(context, bodyStart);
  if (!scan) {
    const { id, saveId } = own;
    return { ...nothing, ...(id !== undefined && { id }), ...(saveId !== undefined && { saveId }) };
  }
  const sections = scan.sections.map((section) => readSection(section, context));
  const blocks: SlideBlock[] = [];
  for (const block of scan.blocks) {
    blocks.push(readSlideBlock(block, context));
    yield;
  }
  return {
    ...own,
    isRead: true,
    bodyStart,
    blocks,
    sections,
    unread: scan.unread,
    keptNewer: reading.newerMinor?.kept ?? false,
  };
}

interface WordsContext extends BodyContext {
  readonly schemaOf: SchemaLookup | undefined;
}

// Headings

function readSection({ id, start, payloadStart, end }: PlacedSection, context: BodyContext): SectionBlock {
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
  if (!words.every((node) => node.type === 'text' || isTag(node))) return undefined;
  try {
    return { name: sectionNameOf(words.map(({ text = '' }) => text).join('')) };
  } catch {
    return undefined; // a heading without words
  }
}

/** Tags say how words look, and a name has no look. */
function isTag({ type, raw = '' }: RichTextNode): boolean {
  return type === 'opaqueInline' && /^<\/?[a-z][^<>]*>$/i.test(raw);
}

// Words

function readSlideBlock(block: PlacedSlide, context: WordsContext): SlideBlock {
  const { slideId } = block;
  const textBlocks = block.textBlocks.map((text) => ({ ...text, value: readText(slideId, text, context) }));
  const notesBlocks = block.notesBlocks.map((notes) => ({ ...notes, value: readNotes(slideId, notes, context) }));
  return { ...block, textBlocks, notesBlocks };
}

function readText(slideId: string, block: PlacedText, context: WordsContext): string {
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

function readNotes(slideId: string, { payloadStart, end }: PlacedPayload, context: WordsContext): string {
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
