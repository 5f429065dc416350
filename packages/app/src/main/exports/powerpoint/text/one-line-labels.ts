/**
 * Labels of charts have no room to spare: where their font is missing, a wider one would break them into lines, or in the
 * middle of a word. What takes one line on the slide stays on one.
 */
import { estimatedWidth } from '@velmora/core/objects/charts/text-widths';
import type { TextNode } from '@velmora/core/scene/node-types';
import { drawnSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { semanticPlainText } from '@velmora/core/words/rich-text/text-blocks';

/** Widths are estimated, and the names beside bars were measured for their room. */
const TOLERANCE = 1.1;

export function standsOnOneLine({ chartFrame, content, frame, style }: TextNode): boolean {
  if (!chartFrame) return false;
  const face = { weight: style.fontWeight, tracking: style.tracking };
  const room = (frame.width / style.fontSize) * TOLERANCE;
  return (drawnSemanticTree(content).content ?? []).every((paragraph) => {
    const words = semanticPlainText(paragraph.content ?? []);
    return !/\s/.test(words.trim()) || estimatedWidth(words, face) <= room;
  });
}
