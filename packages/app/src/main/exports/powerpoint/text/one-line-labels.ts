/**
 * Labels of charts have no room to spare, nor has a figure as wide as its slide: where their font is missing, a wider one
 * would break them into lines, or in the middle of a word. What takes one line on the slide stays on one.
 */
import { estimatedWidth } from '@velmora/core/objects/paint/text-widths';
import type { TextNode } from '@velmora/core/scene/node-types';
import { drawnSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { semanticPlainText } from '@velmora/core/words/rich-text/text-blocks';

/**
 * Widths are estimated. Names beside bars were measured for their room, and narrow fonts leave them less of it. Those below
 * a chart stand side by side, and would run into each other.
 */
const TOLERANCE = 1.1;
const TOLERANCE_BESIDE_BARS = 1.2;
const TOLERANCE_SIDE_BY_SIDE = 1;

/** Of its room, for a word that may become too wide. A shorter one may get company in PowerPoint, and has to break then. */
const FULL = 0.6;
const UNSPACED = String.raw`\p{Ideographic}\p{Script=Kana}\p{Script=Hira}\p{Script=Thai}\p{Script=Lao}\p{Script=Khmer}\p{Script=Myanmar}`;
const BREAKS_BETWEEN_LETTERS = new RegExp(String.raw`[\s\p{Pd}${UNSPACED}]`, 'u');
/** The minus of a figure is no place for it. */
const LABEL_BREAKS = new RegExp(String.raw`[\s${UNSPACED}\p{Script=Hangul}]|\p{L}\p{Pd}\p{L}`, 'u');

export function standsOnOneLine({ chartFrame, content, frame, runsOn, style }: TextNode): boolean {
  if (!chartFrame) return isWideWord({ content, frame, style });
  const face = { weight: style.fontWeight, tracking: style.tracking };
  const tolerance = style.align === 'right' ? TOLERANCE_BESIDE_BARS : TOLERANCE;
  const room = (frame.width / style.fontSize) * (runsOn ? TOLERANCE_SIDE_BY_SIDE : tolerance);
  return (drawnSemanticTree(content).content ?? []).every((paragraph) => {
    const words = semanticPlainText(paragraph.content ?? []);
    return !LABEL_BREAKS.test(words.trim()) || estimatedWidth(words, face) <= room;
  });
}

function isWideWord({ content, frame, style }: Pick<TextNode, 'content' | 'frame' | 'style'>): boolean {
  const words = semanticPlainText(drawnSemanticTree(content).content ?? []);
  const face = { weight: style.fontWeight, tracking: style.tracking };
  return !BREAKS_BETWEEN_LETTERS.test(words) && estimatedWidth(words, face) * style.fontSize > FULL * frame.width;
}
