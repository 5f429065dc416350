/**
 * The blocks that markers open in the Markdown of a presentation, by their places: slides with their texts and notes,
 * sections, and what only a newer format knows. Everything that stands outside of them is reported.
 */
import { appendTo, groupedBy } from '../../base/data/lists.ts';
import type { Resumable } from '../../base/resumable.ts';
import { filledRange, lineEndAfter, type TextRange } from '../../base/text/lines.ts';
import { unpairedSurrogateIn, wellFormedText } from '../../base/text/utf8.ts';
import { pushIssue, type IssueDetails } from '../../issues/issue-list.ts';
import { markdownBlockLocation, slideRecordLocation } from '../../issues/issue-places.ts';
import type { Issue, IssueSeverity } from '../../issues/issue.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { keepsUnknown, type FormatReading } from '../../values/format-reading.ts';
import { unpairedSurrogateRefusal } from '../../values/unpaired-surrogates.ts';
import type { UnreadMarkdownBlock } from '../unread-content/uses.ts';
import { markerTokens, type Locate } from './markers.ts';

/**
 * Shared by the whole reading of one file. Its fields can't be reassigned, but `issues` is
 * appended to in place and `reading` takes note of what was kept unread.
 */
export interface BodyContext {
  readonly text: string;
  readonly issues: Issue[];
  readonly locate: Locate;
  readonly reading: FormatReading;
}

/**
 * Adds an issue with the mark 'md'. `code` names the kind of problem and `message.code` its
 * wording: one 'text-outside-block' has three possible messages.
 */
export function report(
  { issues }: BodyContext,
  severity: IssueSeverity,
  code: string,
  message: AuthorMessage,
  at: KeyPath,
  details: IssueDetails,
): void {
  pushIssue(issues, severity, 'md', code, message, at, details);
}

/** A marker's line and what it opens, which begins at `payloadStart`. */
export interface PlacedPayload extends TextRange {
  readonly payloadStart: number;
}
export interface PlacedText extends PlacedPayload {
  readonly objectId: string;
}
export interface PlacedSection extends PlacedPayload {
  readonly id: string;
}

/** Everything from the marker of a slide to the next slide or section. */
export interface PlacedSlide extends TextRange {
  /**
   * Not unique in a broken file: a repeated slide is reported and still listed.
   */
  readonly slideId: string;
  /** Behind the marker's line. */
  readonly openerEnd: number;
  /**
   * Missing when the slide stands before the first section marker.
   */
  readonly section?: string;
  readonly textBlocks: readonly PlacedText[];
  readonly notesBlocks: readonly PlacedPayload[];
}

/** A block that only a newer format knows, with its marker. */
export interface UnreadBlock extends TextRange, UnreadMarkdownBlock {}

/**
 * Each list is in the order of the file. `unread` also has the blocks that stand within a slide.
 */
export interface MarkdownBlocks {
  readonly blocks: readonly PlacedSlide[];
  readonly sections: readonly PlacedSection[];
  readonly unread: readonly UnreadBlock[];
}

/**
 * A slide while its blocks are still being found. The same object is handed out later as a
 * `PlacedSlide`, which can't be written to.
 */
interface SlideDraft extends PlacedSlide {
  end: number;
  readonly textBlocks: PlacedText[];
  readonly notesBlocks: PlacedPayload[];
}

/** Nothing when there are too many words between two markers. */
export function* scanMarkdownBlocks(context: BodyContext, bodyStart: number): Resumable<MarkdownBlocks | undefined> {
  const { text, issues, locate, reading } = context;
  const tokens = yield* markerTokens(text, bodyStart, issues, locate, reading.newerMinor !== undefined);
  if (!tokens) return undefined;

  const blocks: SlideDraft[] = [];
  const sections: PlacedSection[] = [];
  const unread: UnreadBlock[] = [];
  // What is accounted for in each slide, unread blocks included. The key is the slide object and
  // not its id, so two slides with one id don't mix their ranges.
  const held = new Map<PlacedSlide, TextRange[]>();
  const sectionIds = new Set<string>();
  let slide: SlideDraft | undefined;
  // Stays set until the next section marker, also across an invalid slide.
  let section: string | undefined;
  /** What an unread block follows. */
  let place: Omit<UnreadMarkdownBlock, 'text'> = {};

  for (const [index, token] of tokens.entries()) {
    const { type, start, end: payload, id = '' } = token;
    // A payload reaches at most to the next marker of whatever type, or to the end of the text.
    const limit = tokens[index + 1]?.start ?? text.length;
    yield;
    // An invalid slide marker closes the open slide too. Otherwise the blocks behind it would be
    // added to the slide before.
    if (type === 'slide' || type === 'section' || type === 'invalid-slide') {
      if (slide) slide.end = start;
      slide = undefined;
      place = {};
    }
    switch (type) {
      case 'slide':
        // The end is a guess that holds for the last slide only. The next slide, section or
        // invalid slide marker moves it back to its own start.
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
        place = { page: id };
        break;
      case 'section': {
        // A repeated section is reported but still listed, and the slides behind it belong to it.
        if (sectionIds.has(id)) {
          const message: AuthorMessage = { code: 'file.section-repeated', values: { id } };
          const details = { location: locate(start), subject: id };
          report(context, 'error', 'duplicate-section-marker', message, ['sections', id], details);
        }
        sectionIds.add(id);
        section = id;
        place = { section: id };
        const heading = headingRange(text, payload, limit);
        checkSurrogates(heading, ['sections', id], context);
        sections.push({ id, start, payloadStart: heading.start, end: heading.end });
        break;
      }
      case 'text':
      case 'notes': {
        // The block is dropped and `place` stays as it was. Its words are in no range, so the
        // search for stray words can come upon them as well.
        if (!slide) {
          const message: AuthorMessage = { code: 'file.marker-outside-slide' };
          report(context, 'error', 'marker-outside-slide', message, [], { location: locate(start) });
          break;
        }
        const words = filledRange(text, payload, limit);
        // Starts at the marker and not at the words, so that the marker itself doesn't count as
        // stray text.
        const block = { start, payloadStart: words.start, end: words.end };
        const at = slideRecordLocation(slide.slideId);
        checkSurrogates(words, type === 'text' ? markdownBlockLocation(at, id) : at, context);
        appendTo(held, slide, block);
        if (type === 'text') slide.textBlocks.push({ objectId: id, ...block });
        else slide.notesBlocks.push(block);
        // Only known blocks move the place. Several unread blocks in a row therefore share one,
        // and their order in `unread` tells them apart.
        place = { page: slide.slideId, after: type === 'text' ? `text:${id}` : 'notes' };
        break;
      }
      case 'unread': {
        // Called for what it notes in `reading`, from which `keptNewer` of the body is taken.
        keepsUnknown(reading);
        const { end } = filledRange(text, payload, limit);
        // The text is cut out unchanged, from its marker on.
        unread.push({ start, end, text: text.slice(start, end), ...place });
        if (slide) appendTo(held, slide, { start, end });
      }
    }
  }
  const scan = { blocks, sections, unread };
  // Waits for the end of the loop, as a slide can come before the first section. A file without
  // sections has nothing to report here.
  if (sections.length > 0) reportSlideOutsideSections(blocks, context);
  reportStrayMarkdown(scan, held, bodyStart, context);
  reportRepeatedBlocks(blocks, context);
  return scan;
}

/** The heading of a section is one line. */
function headingRange(text: string, from: number, limit: number): TextRange {
  const { start, end: wordsEnd } = filledRange(text, from, limit);
  const end = Math.min(wordsEnd, lineEndAfter(text, start));
  // Leaves out the line feed: if the line of `# One` ends at 6, the range ends at 5. Without a
  // heading, the character before `end` can belong to the marker's line, and `end > from` keeps
  // the range from reaching back into it.
  return { start, end: text[end - 1] === '\n' && end > from ? end - 1 : end };
}

function checkSurrogates({ start, end }: TextRange, at: KeyPath, context: BodyContext): void {
  const payload = context.text.slice(start, end);
  if (wellFormedText(payload)) return;
  // The offset counts from the start of the payload, while `locate` needs one in the whole text.
  const location = context.locate(start + unpairedSurrogateIn(payload));
  report(context, 'error', 'invalid-value', unpairedSurrogateRefusal(at), at, { location });
}

function reportSlideOutsideSections(blocks: readonly PlacedSlide[], context: BodyContext): void {
  // Once a section has begun there is always a current one, so such slides can only stand before
  // the first section. One report stands for them all.
  const outside = blocks.find(({ section }) => section === undefined);
  if (!outside) return;
  const { slideId: id, start } = outside;
  const message: AuthorMessage = { code: 'file.slide-outside-section', values: { id } };
  const details = { location: context.locate(start), subject: id };
  report(context, 'error', 'slide-outside-section', message, slideRecordLocation(id), details);
}

/** Reports words that no block holds: the first outside of slides, and the first in each slide. */
function reportStrayMarkdown(
  { blocks, sections, unread }: MarkdownBlocks,
  held: ReadonlyMap<PlacedSlide, readonly TextRange[]>,
  bodyStart: number,
  context: BodyContext,
): void {
  const { text, locate } = context;
  const inOrder = (a: TextRange, b: TextRange) => a.start - b.start;
  // A slide counts as one range here, whatever is in it; the loop below looks inside. The lists
  // have to be merged and sorted because `firstStray` goes through the text once.
  const outside = firstStray(text, [...blocks, ...sections, ...unread].sort(inOrder), bodyStart, text.length);
  if (outside !== undefined) {
    const isBefore = blocks[0] !== undefined && outside < blocks[0].start;
    // With a section at 20, words at 50 and the first slide at 80, the words are before the slide
    // but already within the section, so the message is the one for words outside of a slide.
    const isSectioned = sections[0] !== undefined && sections[0].start < outside;
    const code = isBefore && !isSectioned ? 'file.words-before-slide' : 'file.words-outside-slide';
    report(context, 'error', 'text-outside-block', { code }, [], { location: locate(outside) });
  }
  for (const slide of blocks) {
    const { slideId: id, openerEnd, end } = slide;
    // Begins behind the marker's line. A slide without blocks has no entry in `held`, and then its
    // whole body is searched.
    const stray = firstStray(text, held.get(slide) ?? [], openerEnd, end);
    if (stray === undefined) continue;
    const message: AuthorMessage = { code: 'file.text-outside-blocks', values: { id } };
    report(context, 'error', 'text-outside-block', message, slideRecordLocation(id), { location: locate(stray) });
  }
}

/** The first character between the ranges, which stand in their order, that isn't white space. */
function firstStray(text: string, ranges: readonly TextRange[], from: number, to: number): number | undefined {
  let at = from;
  // The empty range at `to` makes the loop search the last gap as well.
  for (const { start, end } of [...ranges, { start: to, end: to }]) {
    const stray = start > at ? text.slice(at, start).search(/\S/) : -1;
    if (stray >= 0) return at + stray;
    // Ranges can lie within others. After a slide from 0 to 100, an unread block from 40 to 60
    // must not move `at` back to 60.
    at = Math.max(at, end);
  }
  return undefined;
}

/** Reports the second of blocks that there may be only one of. */
function reportRepeatedBlocks(blocks: readonly PlacedSlide[], context: BodyContext): void {
  const repeat = (start: number, code: string, message: AuthorMessage, at: KeyPath, subject?: string) =>
    report(context, 'error', code, message, at, { location: context.locate(start), subject });

  // Of three slides with one id only the second is reported, and the third goes without an issue
  // of its own.
  for (const [id, [, second]] of groupedBy(blocks, ({ slideId }) => slideId)) {
    if (!second) continue;
    const message: AuthorMessage = { code: 'file.slide-marker-repeated', values: { id } };
    repeat(second.start, 'duplicate-slide-marker', message, slideRecordLocation(id), id);
  }
  // Goes by slide, since the same object id in two slides is no repetition.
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
