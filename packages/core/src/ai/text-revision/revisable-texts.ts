/**
 * What a writing tool may revise on a slide: the words that belong to the slide, cut into the same blocks that
 * replacements count by, with everything named that a model must leave alone.
 */
import type { TextRange } from '../../base/text/lines.ts';
import { authored } from '../../messages/author-message.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import { presentationTextSchema } from '../../objects/object-types.ts';
import type { ResolvedSlide, SlideObject } from '../../scene/resolution-types.ts';
import { objectsInReadingOrder, ownWords } from '../../scene/words/plain-text.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { sharedSemanticTree, type TextSchema } from '../../words/rich-text/semantic-tree.ts';
import { MarkdownTableError } from '../../words/rich-text/table-issue.ts';
import { textSearchBlocks } from '../../words/rich-text/text-ranges.ts';
import { wordRange } from './word-range.ts';

/** The words that an author has selected, by offsets in the plain text of blocks. */
export interface SelectedWords {
  readonly markdown: string;
  readonly ranges: readonly (TextRange & { readonly block: number })[];
}

export interface RevisionTarget {
  /** Null for the presenter's notes. */
  readonly objectId: string | null;
  readonly words?: SelectedWords | undefined;
}

/** What stands for itself among the words, and takes one place there. */
export type InlineObject = { readonly at: number } & ({ readonly field: string } | { readonly kept: string });

export interface RevisableBlock extends TextRange {
  readonly index: number;
  readonly text: string;
  /** Code is shown with the others and never changed. */
  readonly code: boolean;
  readonly objects: readonly InlineObject[];
  readonly inlineCode: readonly TextRange[];
}

export interface RevisableText {
  readonly slideId: string;
  readonly objectId: string | null;
  /** The Markdown as it is now. */
  readonly before: string;
  readonly direction?: 'ltr' | 'rtl';
  readonly blocks: readonly RevisableBlock[];
}

type WordedSlide = Pick<ResolvedSlide, 'id' | 'objects' | 'notes' | 'provenance'>;

/**
 * In reading order, the notes last. Texts without a letter to revise aren't among them.
 *
 * @throws an error for the author when the selected words are others by now
 */
export function revisableTexts(slide: WordedSlide, target?: RevisionTarget): RevisableText[] {
  const hierarchy = new ObjectHierarchy(slide.objects);
  const texts = objectsInReadingOrder(slide).flatMap((object): RevisableText[] => {
    const before = target && target.objectId !== object.id ? null : ownWords(object, slide);
    if (before === null || hierarchy.hasFlag(object.id, 'locked')) return [];
    const blocks = revisableBlocks(before, presentationTextSchema(object.type), target?.words);
    return [{ slideId: slide.id, objectId: object.id, before, ...directionOf(object), blocks }];
  });
  if (slide.notes && (!target || target.objectId === null)) {
    const blocks = revisableBlocks(slide.notes, 'rich-text', target?.words);
    texts.push({ slideId: slide.id, objectId: null, before: slide.notes, blocks });
  }
  return texts.filter(({ blocks }) => blocks.some((block) => !block.code && /\p{L}/u.test(revisedPart(block))));
}

export const revisedPart = ({ text, start, end }: RevisableBlock): string => text.slice(start, end);

function directionOf(object: SlideObject): Pick<RevisableText, 'direction'> {
  return object.type === 'text' || object.type === 'shape' ? { direction: object.textDirection ?? 'ltr' } : {};
}

function revisableBlocks(
  markdown: string,
  schema: TextSchema,
  words: SelectedWords | undefined,
): readonly RevisableBlock[] {
  const blocks = blocksOf(markdown, schema);
  if (words && words.markdown !== markdown && !saySame(blocks, blocksOf(words.markdown, schema))) {
    throw authored(new RangeError(), { code: 'edit.words-changed' });
  }
  return blocks.flatMap((block): RevisableBlock[] => {
    if (block.text === '') return [];
    if (!words) return [block];
    const selected = words.ranges.find((range) => range.block === block.index);
    const range = selected && wordRange(block.text, selected);
    return range ? [{ ...block, ...range }] : [];
  });
}

const saySame = (a: readonly RevisableBlock[], b: readonly RevisableBlock[]): boolean =>
  a.length === b.length && a.every(({ text }, index) => text === b[index]!.text);

/** A table that can't be read has no words. */
function blocksOf(markdown: string, schema: TextSchema): RevisableBlock[] {
  try {
    const tree = sharedSemanticTree(markdown, schema);
    return textSearchBlocks(tree).map(({ path, text }, index) => {
      const node = path.reduce<RichTextNode>((parent, at) => parent.content![at]!, tree);
      const isCode = node.type === 'codeBlock';
      return { index, text, start: 0, end: text.length, code: isCode, ...(isCode ? NOTHING_INLINE : inlineOf(node)) };
    });
  } catch (error) {
    if (error instanceof MarkdownTableError) return [];
    throw error;
  }
}

type Inline = Pick<RevisableBlock, 'objects' | 'inlineCode'>;

const NOTHING_INLINE: Inline = { objects: [], inlineCode: [] };

function inlineOf(block: RichTextNode): Inline {
  const objects: InlineObject[] = [];
  const inlineCode: { start: number; end: number }[] = [];
  let at = 0;
  const walk = (node: RichTextNode): void => {
    const { type, content, text = '', marks = [] } = node;
    if (type === 'field') objects.push({ at, field: String(node.attrs?.name) });
    else if (type === 'opaqueInline') objects.push({ at, kept: node.raw ?? text });
    else if (type !== 'hardBreak') {
      if (content) return content.forEach(walk);
      const last = inlineCode.at(-1);
      if (marks.includes('code') && last?.end === at) last.end += text.length;
      else if (marks.includes('code')) inlineCode.push({ start: at, end: at + text.length });
      at += text.length;
      return;
    }
    at += 1;
  };
  walk(block);
  return { objects, inlineCode };
}
