/**
 * The Markdown of a presentation cut into its parts: the front matter, and then each slide with its blocks, each section
 * and each unread block, in their order. Between them stands white space only. Put together again they are the text.
 *
 * A text is cut anew after each save, and mostly a word or two are different. So an earlier cut is gone on with: only
 * what lies around the edit is read again, and all other parts are the very same objects.
 */
import { groupedBy } from '../../base/data/lists.ts';
import { drained, type Resumable } from '../../base/resumable.ts';
import { changedStretch } from '../../base/text/changed-stretch.ts';
import { locationWithin } from '../../issues/issue-places.ts';
import type { Issue } from '../../issues/issue.ts';
import type { FrontMatterValues } from './front-matter.ts';
import { markdownBodySteps, type MarkdownBody } from './markdown-body.ts';

/** A marker with what it opens. */
export interface MarkdownBlock {
  /** Its marker in short, such as `text:title`. */
  readonly id: string;
  /** The white space in front of it. */
  readonly before: string;
  readonly text: string;
  /** What it says: words, or the name of a section. */
  readonly value: string;
}

/** A slide with its blocks; or a section or an unread block, which have none. */
export interface MarkdownPart extends MarkdownBlock {
  /** The text up to the first block. */
  readonly opener: string;
  readonly blocks: readonly MarkdownBlock[];
}

export interface MarkdownParts {
  readonly text: string;
  readonly frontMatter: string;
  readonly values: FrontMatterValues;
  readonly parts: readonly MarkdownPart[];
  /** The white space at the end. */
  readonly tail: string;
}

/** The parts of a text that reads without errors. The earlier cut may be of any text; it helps if it is a similar one. */
export function markdownPartsOf(text: string, earlier?: MarkdownParts): MarkdownParts | undefined {
  return drained(markdownPartsSteps(text, earlier));
}

/** The same, which can pause after each marker and each slide. */
export function* markdownPartsSteps(text: string, earlier?: MarkdownParts): Resumable<MarkdownParts | undefined> {
  if (earlier?.text === text) return earlier;
  const parts = (earlier && (yield* cutAgain(text, earlier))) ?? (yield* cut(text));
  return parts && isInOrder(parts) ? parts : undefined;
}

/** The page of one slide, cut as it is in front of that other part. Nothing when it isn't just that slide there. */
export function cutPage({ frontMatter }: MarkdownParts, page: string, next: MarkdownPart): MarkdownPart | undefined {
  const parts = drained(cut(frontMatter + page + next.before + next.opener, true))?.parts ?? [];
  const [slide, behind] = parts;
  const isWhole = parts.length === 2 && isSlide(slide!) && behind!.id === next.id && behind!.text === next.opener;
  return isWhole ? slide : undefined;
}

export function isSlide({ id }: MarkdownBlock): boolean {
  return id.startsWith('slide:');
}

export function isSection({ id }: MarkdownBlock): boolean {
  return id.startsWith('section:');
}

// Cutting

/** @param isStretch the text lacks what stands before: its slides may well be in a section */
function* cut(text: string, isStretch = false): Resumable<MarkdownParts | undefined> {
  const issues: Issue[] = [];
  const body = yield* markdownBodySteps(text, issues);
  const isWrong = ({ severity, code, at = [] }: Issue) =>
    severity === 'error' &&
    !locationWithin(at, ['frontmatter', 'footer']) && // a bad footer is left out, and its line stays
    !(isStretch && code === 'slide-outside-section');
  if (issues.some(isWrong)) return undefined;

  const { bodyStart, format, id, saveId, footer } = body;
  let end = bodyStart;
  const parts = placedParts(body).map(({ id: partId, value, start, openerEnd, blocks }): MarkdownPart => {
    const before = text.slice(end, start);
    end = openerEnd;
    const cutBlocks = blocks.map((block): MarkdownBlock => {
      const cutBlock = {
        id: block.id,
        before: text.slice(end, block.start),
        text: text.slice(block.start, block.end),
        value: block.value,
      };
      end = block.end;
      return cutBlock;
    });
    const opener = text.slice(start, openerEnd);
    return { id: partId, before, text: text.slice(start, end), value, opener, blocks: cutBlocks };
  });
  const values = { format, id, saveId, footer } as FrontMatterValues;
  return { text, frontMatter: text.slice(0, bodyStart), values, parts, tail: text.slice(end) };
}

interface PlacedBlock {
  readonly id: string;
  readonly start: number;
  readonly end: number;
  readonly value: string;
}
interface PlacedPart extends PlacedBlock {
  readonly openerEnd: number;
  readonly blocks: readonly PlacedBlock[];
}

function placedParts({ blocks, sections, unread }: MarkdownBody): PlacedPart[] {
  const inOrder = (a: PlacedBlock, b: PlacedBlock) => a.start - b.start;
  // The same block may stand twice, so its id tells after what, and the how manieth it is there.
  const places = groupedBy(unread, ({ page, section, text }) => JSON.stringify([page ?? null, section ?? null, text]));
  const unreadBlocks = [...places].flatMap(([place, same]) =>
    same.map(({ start, end, text, page }, index) => ({
      id: `unread:${index}:${place}`,
      start,
      end,
      value: text,
      page,
    })),
  );
  const unreadOfPages = groupedBy(unreadBlocks, ({ page }) => page);
  const alone = (block: PlacedBlock): PlacedPart => ({ ...block, openerEnd: block.end, blocks: [] });
  return [
    ...sections.map(({ id, start, end, name }) => alone({ id: `section:${id}`, start, end, value: name })),
    ...(unreadOfPages.get(undefined) ?? []).map(alone),
    ...blocks.map(({ slideId, start, openerEnd, textBlocks, notesBlocks }): PlacedPart => {
      const words = [
        ...textBlocks.map((block) => ({ ...block, id: `text:${block.objectId}` })),
        ...notesBlocks.map((block) => ({ ...block, id: 'notes' })),
        ...(unreadOfPages.get(slideId) ?? []),
      ];
      return { id: `slide:${slideId}`, value: '', start, openerEnd, end: openerEnd, blocks: words.sort(inOrder) };
    }),
  ].sort(inOrder);
}

/** What a stretch can't tell: no slide and no section stands twice, and each slide has its section. */
function isInOrder({ parts }: MarkdownParts): boolean {
  const first = parts.find((part) => isSlide(part) || isSection(part));
  const isOutside = first !== undefined && isSlide(first) && parts.some(isSection);
  return !isOutside && new Set(parts.map(({ id }) => id)).size === parts.length;
}

// Going on with an earlier cut

function* cutAgain(text: string, earlier: MarkdownParts): Resumable<MarkdownParts | undefined> {
  const { parts, frontMatter } = earlier;
  if (parts.length === 0 || text.includes('<<<<<<< ')) return undefined;
  const edit = changedStretch(earlier.text, text);
  if (edit.start < frontMatter.length) return undefined;

  const ends: number[] = [];
  for (const part of parts) ends.push((ends.at(-1) ?? frontMatter.length) + part.before.length + part.text.length);
  const indexOr = (index: number) => (index < 0 ? parts.length - 1 : index);
  const edited = indexOr(ends.findIndex((end) => end >= edit.start));
  // An unread block is told from its like by the section that it follows.
  const first = Math.max(
    0,
    parts.findLastIndex((part, index) => index < edited && (isSlide(part) || isSection(part))),
  );
  const last = indexOr(ends.findIndex((end, index) => index >= first && end > edit.end)) + 1;
  // The next slide's marker must come out as it was: then all behind it does.
  const anchor = parts.findIndex((part, index) => index > last && isSlide(part));
  const next = parts[anchor];

  const from = ends[first - 1] ?? frontMatter.length;
  const to = next && ends[anchor - 1]! + next.before.length + next.opener.length + text.length - earlier.text.length;
  const stretch = yield* cut(frontMatter + text.slice(from, to), true);
  if (!stretch) return undefined;
  const { values } = earlier;
  const kept = parts.slice(0, first);
  if (!next) return { text, frontMatter, values, parts: [...kept, ...stretch.parts], tail: stretch.tail };

  const found = stretch.parts.at(-1);
  if (found?.id !== next.id || found.before !== next.before || found.text !== next.opener) return undefined;
  const renewed = [...kept, ...stretch.parts.slice(0, -1), ...parts.slice(anchor)];
  return { text, frontMatter, values, parts: renewed, tail: earlier.tail };
}
