/**
 * The two files of a presentation cut into parts: one for the deck as a whole, and one for each slide. Agents edit a
 * presentation part by part, and compare slides by them.
 *
 * The deck's Markdown keeps the marker of every slide. So it tells which slides there are, and in which order.
 */
import { compareText } from '../../base/data/lists.ts';
import { objectAt, whitespaceEnd } from '../../base/json/scan-json.ts';
import { drained } from '../../base/resumable.ts';
import { blankMarkdownLine, normalizePresentationSource } from '../../base/text/lines.ts';
import type { Issue } from '../../issues/issue.ts';
import {
  locationWithin,
  markdownBlockLocation,
  markdownLocator,
  slideRecordLocation,
} from '../../issues/issue-places.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { closeOpenMarkdown } from '../../words/markdown/fence-scanner.ts';
import { readFrontMatter } from './front-matter.ts';
import { filePlaces } from './json-places.ts';
import { scanMarkdownBlocks, type MarkdownBlocks, type PlacedSlide } from './markdown-blocks.ts';
import { isSlide, type MarkdownParts } from './markdown-pages.ts';
import { markerLine, markerTokens } from './markers.ts';
import type { PresentationPair } from './write-pair.ts';

/** Markdown, and JSON as it stands in `presentation.velc`. */
export interface PairPart {
  readonly md: string;
  readonly velc: string;
}

export interface PairPages {
  readonly deck: PairPart;
  /** By slide id. What only one file knows has nothing of the other. */
  readonly pages: ReadonlyMap<string, PairPart>;
}

// Cutting

/** @param cut the Markdown in its parts, for who cuts it again and again */
export function splitPairPages({ jsonText, markdownText }: PresentationPair, cut?: MarkdownParts): PairPages {
  const text = cut?.text ?? normalizePresentationSource(markdownText);
  const words = new Map<string, string>();
  let md = '';
  let end = 0;
  for (const { slideId, openerEnd, end: blockEnd } of cut ? slidesOf(cut) : markdownBlocks(text).blocks) {
    md += text.slice(end, openerEnd);
    words.set(slideId, text.slice(openerEnd, blockEnd < text.length ? Math.max(openerEnd, blockEnd - 1) : blockEnd));
    end = blockEnd;
  }
  const members = filePlaces(jsonText)?.members ?? [];
  const slides = members.find(({ id }) => id === 'slides')?.object?.members ?? [];
  const others = members.flatMap(({ id, start, end: last }) => (id === 'slides' ? [] : [jsonText.slice(start, last)]));
  return {
    deck: { md: md + text.slice(end), velc: objectText(others) },
    pages: pagesOf(
      words,
      slides.map(({ id, valueStart, end: last }) => [id, jsonText.slice(valueStart, last)]),
    ),
  };
}

function slidesOf({ text, frontMatter, parts }: MarkdownParts): Pick<PlacedSlide, 'slideId' | 'openerEnd' | 'end'>[] {
  const slides: { slideId: string; openerEnd: number; end: number }[] = [];
  let end = frontMatter.length;
  for (const part of parts) {
    const start = end + part.before.length;
    end = start + part.text.length;
    const last = slides.at(-1);
    if (last?.end === text.length) last.end = start;
    if (isSlide(part)) {
      const slideId = part.id.slice('slide:'.length);
      slides.push({ slideId, openerEnd: start + part.opener.length, end: text.length });
    }
  }
  return slides;
}

function pagesOf(
  words: ReadonlyMap<string, string>,
  slides: readonly (readonly [id: string, value: string])[],
): ReadonlyMap<string, PairPart> {
  const values = new Map(slides);
  const ids = new Set([...words.keys(), ...values.keys()]);
  return new Map(Array.from(ids, (id) => [id, { md: words.get(id) ?? '', velc: values.get(id) ?? '' }]));
}

function objectText(members: readonly string[]): string {
  return members.length === 0 ? '{}' : `{\n  ${members.join(',\n  ')}\n}`;
}

// Joining

/**
 * The two files again. Only slides that the deck marks are written: so this is for parts whose markers were checked.
 * Whether the result can be read is for its reader to tell.
 */
export function joinPairPages({ deck, pages }: PairPages): PresentationPair {
  const blocks = markdownBlocks(deck.md).blocks;
  let markdownText = '';
  let end = 0;
  for (const { slideId, openerEnd } of blocks) {
    const page = pages.get(slideId)?.md ?? '';
    const isLast = openerEnd === deck.md.length;
    markdownText += deck.md.slice(end, openerEnd) + (isLast ? page : `${withClosedCode(page)}\n`);
    end = openerEnd;
  }
  markdownText += deck.md.slice(end);

  const start = whitespaceEnd(deck.velc, 0);
  const scan = objectAt(deck.velc, start);
  if (!scan || whitespaceEnd(deck.velc, scan.end) < deck.velc.length) return { jsonText: deck.velc, markdownText };
  const slides = blocks
    .flatMap(({ slideId }) => {
      const value = pages.get(slideId)?.velc;
      return value ? [[slideId, value] as const] : [];
    })
    .sort(([a], [b]) => compareText(a, b))
    .map(([id, value]) => `${JSON.stringify(id)}: ${value}`);
  const slidesMember = `"slides": ${slides.length === 0 ? '{}' : `{\n    ${slides.join(',\n    ')}\n  }`}`;
  const members = scan.members.map((member) => deck.velc.slice(member.start, member.end));
  const comments = scan.members.findIndex(({ id }) => id === 'comments');
  const joined = members.toSpliced(comments < 0 ? members.length : comments, 0, slidesMember);
  return { jsonText: `${objectText(joined)}\n`, markdownText };
}

/** The last block of a file may leave its code open. Where something follows, it would swallow the next marker. */
function withClosedCode(page: string): string {
  const last = pageMarkers(page).at(-1)?.end ?? 0;
  return page.slice(0, last) + closeOpenMarkdown(page.slice(last));
}

/** The blocks by their markers alone: a front matter that can't be read mustn't cost any words. */
function markdownBlocks(text: string, issues: Issue[] = [], bodyStart?: number): MarkdownBlocks {
  const locate = markdownLocator(text);
  const start = bodyStart ?? readFrontMatter(text, issues, locate).bodyStart;
  const context = { text, issues, locate, reading: { newerMinor: { kept: false } } };
  return drained(scanMarkdownBlocks(context, start)) ?? { blocks: [], sections: [], unread: [] };
}

function pageMarkers(page: string) {
  return drained(markerTokens(page, 0, [], () => ({ file: '' }), true)) ?? [];
}

// What parts hold

export interface DeckMarkers {
  /** The ids of slides and of sections, in their order. */
  readonly pages: readonly string[];
  readonly sections: readonly string[];
  /** What is wrong with the markers. */
  readonly errors: readonly Issue[];
}

export function readDeckMarkers(markdown: string): DeckMarkers {
  const issues: Issue[] = [];
  const { blocks, sections } = markdownBlocks(normalizePresentationSource(markdown), issues);
  const isWrongMarker = ({ severity, at = [] }: Issue) => severity === 'error' && !locationWithin(at, ['frontmatter']);
  return {
    pages: blocks.map(({ slideId }) => slideId),
    sections: sections.map(({ id }) => id),
    errors: issues.filter(isWrongMarker),
  };
}

export interface PageMarker {
  /** As it is written. */
  readonly marker: string;
  readonly id: string;
  readonly section: boolean;
}

/** The first marker in the part of a slide that only the deck's part may have. */
export function firstPageMarker(page: string): PageMarker | undefined {
  const text = `${normalizePresentationSource(page)}\n`; // it may end with a marker
  const found = pageMarkers(text).find(({ type }) => type === 'slide' || type === 'section');
  if (!found) return undefined;
  return { marker: text.slice(found.start, found.end).trim(), id: found.id ?? '', section: found.type === 'section' };
}

export interface SlidePartBlock {
  /** As they stand in the part. */
  readonly words: string;
  readonly at: KeyPath;
  /** Absent for notes. */
  readonly objectId?: string;
}

/** The blocks of a slide's part, by `text:` and the object's name, and `notes`. */
export function slidePartBlocks(slideId: string, page: string): ReadonlyMap<string, SlidePartBlock> {
  const text = markerLine('slide', slideId) + page;
  const [slide] = markdownBlocks(text, [], 0).blocks;
  const at = slideRecordLocation(slideId);
  const words = (block: { readonly payloadStart: number; readonly end: number }) =>
    text.slice(block.payloadStart, block.end);
  return new Map<string, SlidePartBlock>([
    ...(slide?.textBlocks ?? []).map((block): [string, SlidePartBlock] => {
      const { objectId } = block;
      return [`text:${objectId}`, { words: words(block), at: markdownBlockLocation(at, objectId), objectId }];
    }),
    ...(slide?.notesBlocks ?? []).map((block): [string, SlidePartBlock] => ['notes', { words: words(block), at }]),
  ]);
}

export interface SlideLine {
  readonly slideId: string;
  readonly marker: string;
  readonly line: string;
}

/** Words behind the marker of a slide in the deck's part. They belong in the part of that slide. */
export function firstSlideLine(markdown: string): SlideLine | undefined {
  const text = normalizePresentationSource(markdown);
  for (const { slideId, start, openerEnd, end } of markdownBlocks(text).blocks) {
    const line = text
      .slice(openerEnd, end)
      .split('\n')
      .find((each) => !blankMarkdownLine(each));
    if (line !== undefined) return { slideId, marker: text.slice(start, openerEnd).trim(), line: line.trim() };
  }
  return undefined;
}
