/**
 * Labels of charts have no room to spare: where their font is missing, a wider one would break them into lines, or in the
 * middle of a word. What takes one line on the slide stays on one.
 */
import { estimatedWidth } from '@velmora/core/objects/paint/text-widths';
import type { TextNode } from '@velmora/core/scene/node-types';
import { drawnSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { semanticPlainText } from '@velmora/core/words/rich-text/text-blocks';

/** Widths are estimated. Names beside bars were measured for their room, and narrow fonts leave them less of it. */
const TOLERANCE = 1.1;
const TOLERANCE_BESIDE_BARS = 1.2;

export function standsOnOneLine({ chartFrame, content, frame, style }: TextNode): boolean {
  if (!chartFrame) return false;
  const face = { weight: style.fontWeight, tracking: style.tracking };
  const room = (frame.width / style.fontSize) * (style.align === 'right' ? TOLERANCE_BESIDE_BARS : TOLERANCE);
  return (drawnSemanticTree(content).content ?? []).every((paragraph) => {
    const words = semanticPlainText(paragraph.content ?? []);
    return !/\s/.test(words.trim()) || estimatedWidth(words, face) <= room;
  });
}
