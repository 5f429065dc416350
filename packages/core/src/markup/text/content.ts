/**
 * The words of a text: its Markdown as the elements that fill its content box. Editor, show and every export take
 * them from here. The same Markdown with the same options always gives the same markup.
 */
import { motionParagraphsForTree } from '../../words/rich-text/numbered-paragraphs.ts';
import { drawnSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import { textBlockNodes } from '../../words/rich-text/text-blocks.ts';
import type { Markup } from '../write.ts';
import { textBlockMarkup } from './blocks.ts';
import { textListDigits } from './lists.ts';
import { movingWords } from './pieces/moving-words.ts';
import type { RenderOptions, TextContentOptions } from './render-options.ts';

export function textContentMarkup(markdown: string, options: TextContentOptions = {}): Markup[] {
  const tree = drawnSemanticTree(markdown);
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
