/**
 * The words of a text: its Markdown as the elements that fill its content box. Editor, show and every export take
 * them from here. The same Markdown with the same options always gives the same markup.
 */
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { motionParagraphsForTree } from '../../words/rich-text/numbered-paragraphs.ts';
import { sharedSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import { textBlockNodes, type FieldTexts } from '../../words/rich-text/text-blocks.ts';
import type { LinkOptions } from '../types.ts';
import type { Markup } from '../write.ts';
import { textBlockMarkup } from './blocks.ts';
import { textListDigits } from './lists.ts';
import { movingWords, type MovingWords, type TextMoment } from './pieces/moving-words.ts';

export interface TextContentOptions extends LinkOptions {
  readonly fields?: FieldTexts | undefined;
  /** Paragraphs tell their number among those that animations count. */
  readonly motionParagraphs?: boolean | undefined;
  /** Blocks tell their place among the text's blocks, and breaks that they are breaks. */
  readonly sourceBlocks?: boolean | undefined;
  /** Colour roles that the scheme lacks. */
  readonly unknownRoles?: readonly string[] | undefined;
  /** Where the motions of the text have come to. */
  readonly moment?: TextMoment | undefined;
}

/** What the writers of blocks hand down to each other. */
export interface RenderOptions extends TextContentOptions {
  readonly paragraphByNode?: ReadonlyMap<RichTextNode, number> | undefined;
  readonly sourceByNode?: ReadonlyMap<RichTextNode, number> | undefined;
  /** The digits of the largest number among the text's lists. */
  readonly listDigits?: number | undefined;
  /** How many lists are around what is written. */
  readonly listDepth?: number | undefined;
  /** Absent while all words stand in place. */
  readonly moving?: MovingWords | undefined;
}

export function textContentMarkup(markdown: string, options: TextContentOptions = {}): Markup[] {
  const tree = sharedSemanticTree(markdown, 'rich-text', true);
  const isNumbered = options.motionParagraphs || options.sourceBlocks;
  const render: RenderOptions = {
    ...options,
    listDigits: textListDigits(tree),
    paragraphByNode: isNumbered
      ? new Map(motionParagraphsForTree(tree).map((each) => [each.node, each.index]))
      : undefined,
    moving: options.moment && movingWords(tree, options.moment, options.fields),
    sourceByNode: options.sourceBlocks ? new Map(textBlockNodes(tree).map((node, index) => [node, index])) : undefined,
  };
  return (tree.content ?? []).flatMap((block) => textBlockMarkup(block, render));
}
