/**
 * The Markdown of a presentation, read after an edit within one slide. What was read before is gone on with: only that
 * slide is read anew, and what stands behind it moves.
 */
import type { Resumable } from '../../base/resumable.ts';
import { changedStretch } from '../../base/text/changed-stretch.ts';
import type { Issue } from '../../issues/issue.ts';
import {
  markdownBodySteps,
  type MarkdownBody,
  type SchemaLookup,
  type SectionBlock,
  type SlideBlock,
} from './markdown-body.ts';
import type { PlacedPayload } from './markdown-blocks.ts';

/**
 * Nothing when more than one slide was edited, or anything is wrong.
 *
 * @param earlier a text in which nothing was wrong, and what was read of it with the same schemas
 */
export function* editedMarkdownBody(
  text: string,
  earlier: { readonly text: string; readonly body: MarkdownBody },
  schemaOf?: SchemaLookup,
): Resumable<MarkdownBody | undefined> {
  const { body } = earlier;
  const { bodyStart, blocks, sections } = body;
  if (body.unread.length > 0 || body.keptNewer || text.includes('<<<<<<< ')) return undefined;
  const edit = changedStretch(earlier.text, text);
  const index = blocks.findLastIndex(({ openerEnd }) => openerEnd <= edit.start);
  const slide = blocks[index];
  if (!slide || edit.end > slide.end) return undefined;

  // The next slide's marker must come out as it was: then all behind it does.
  const next = blocks[index + 1];
  const by = text.length - earlier.text.length;
  const stretch = text.slice(0, bodyStart) + text.slice(slide.start, next && next.openerEnd + by);
  const issues: Issue[] = [];
  const read = yield* markdownBodySteps(stretch, issues, schemaOf);
  // The stretch lacks what stands before: its slide may well be in a section.
  if (issues.some(({ code }) => code !== 'slide-outside-section') || read.unread.length > 0) return undefined;
  const between = sections.filter(({ start }) => start >= slide.end && start < (next?.start ?? Infinity));
  const isAsBefore =
    sameNames([slide, next], read.blocks, ({ slideId }) => slideId) &&
    sameNames(between, read.sections, ({ id, name }) => `${id} ${name}`);
  if (!isAsBefore) return undefined;

  const edited = movedSlide(read.blocks[0]!, slide.start - bodyStart);
  const { section } = slide;
  return {
    ...body,
    blocks: [
      ...blocks.slice(0, index),
      { ...edited, ...(section !== undefined && { section }) },
      ...blocks.slice(index + 1).map((block) => movedSlide(block, by)),
    ],
    sections: sections.map((each) => (each.start < slide.end ? each : movedSection(each, by))),
  };
}

function sameNames<Item>(old: readonly (Item | undefined)[], read: readonly Item[], name: (item: Item) => string) {
  const known = old.filter((item) => item !== undefined);
  return known.length === read.length && known.every((item, at) => name(item) === name(read[at]!));
}

function movedSlide(slide: SlideBlock, by: number): SlideBlock {
  if (by === 0) return slide;
  const moved = <Block extends PlacedPayload>(block: Block): Block => ({
    ...block,
    start: block.start + by,
    payloadStart: block.payloadStart + by,
    end: block.end + by,
  });
  return {
    ...slide,
    start: slide.start + by,
    openerEnd: slide.openerEnd + by,
    end: slide.end + by,
    textBlocks: slide.textBlocks.map(moved),
    notesBlocks: slide.notesBlocks.map(moved),
  };
}

function movedSection(section: SectionBlock, by: number): SectionBlock {
  return { ...section, start: section.start + by, end: section.end + by };
}
