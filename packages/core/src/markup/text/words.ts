/** What fills the box of a text: its words, the wheels of a counter, or the prompt of an empty placeholder. */
import type { ShapeText, TextNode } from '../../scene/node-types.ts';
import { drawnSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import { textSourceBlocks } from '../../words/rich-text/text-blocks.ts';
import { textGhost } from '../ghosts.ts';
import type { NodeContext } from '../types.ts';
import type { Markup } from '../write.ts';
import { textContentMarkup } from './content.ts';
import { counterWheels } from './counter-wheels.ts';
import type { TextMoment } from './pieces/moving-words.ts';

/**
 * Emptiness is asked first, so an empty counter never reaches its wheels. Outside the editor an
 * empty text gives no markup at all.
 */
export function objectWords(node: TextNode, context: NodeContext): Markup[] {
  const { options } = context;
  if (node.empty) {
    const isSeen = node.original === undefined && !context.covered.has(node.id);
    return options.surface === 'editor' && options.placeholders && isSeen
      ? [textGhost(node, options.placeholders)]
      : [];
  }
  if (node.wheels) return [counterWheels(plainWords(node), node.wheels)];
  return textMarkup(node, context);
}

/** The words of a text or of a shape. */
export function textMarkup(text: TextNode | ShapeText, { options, locale }: NodeContext): Markup[] {
  // A shape's text may lack the key altogether, hence the check with "in". Words on a path are
  // handed on without a moment, so no piece of them is moved here.
  const isOnPath = 'textPath' in text && text.textPath !== undefined;
  return textContentMarkup(text.content, {
    linkSlideIds: options.linkSlideIds,
    linkTitles: options.linkTitles,
    sourceBlocks: options.sourceBlocks,
    fields: text.fields,
    motionParagraphs: text.motionParagraphs,
    unknownRoles: text.unknownRoles,
    isRightToLeft: text.style.direction === 'rtl',
    moment: isOnPath ? undefined : momentOf(text, locale),
  });
}

/**
 * A moment is made even for a text without motions. It is movingWords that finds nothing under way
 * and returns undefined.
 */
function momentOf(text: TextNode | ShapeText, locale: string): TextMoment {
  const { style, marks, enter, exit, paragraphEnters, paragraphsAhead, pieceWipe } = text;
  const cases = { text: style.case, marks };
  return { enter, exit, paragraphEnters, paragraphsAhead, pieceWipe, fontSize: style.fontSize, cases, locale };
}

/**
 * The wheels take a bare string, so marks are dropped and fields go in as their texts. Two blocks
 * with 12 and 34 give both numbers with a line break between them.
 */
function plainWords({ content, fields }: TextNode): string {
  const tree = drawnSemanticTree(content);
  return textSourceBlocks(tree, fields)
    .map(({ text }) => text)
    .join('\n');
}
