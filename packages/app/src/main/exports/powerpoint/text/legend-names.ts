/** PowerPoint ends no words in dots where their room ends, so the names of a full legend are written as the slide shows them. */
import { estimatedWidth } from '@velmora/core/objects/paint/text-widths';
import { plainMarkdown } from '@velmora/core/objects/charts/values';
import type { TextNode } from '@velmora/core/scene/node-types';
import { drawnSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { semanticPlainText } from '@velmora/core/words/rich-text/text-blocks';

/** Widths are estimated: a name that seems a little too long was measured for its room. */
const TOLERANCE = 1.25;

export const isLegendName = ({ chartName }: TextNode): boolean => chartName?.startsWith('legend') === true;

export function shownLegendName({ content, frame, style }: TextNode): string {
  const words = semanticPlainText(drawnSemanticTree(content).content ?? []);
  const face = { weight: style.fontWeight, tracking: style.tracking };
  const room = frame.width / style.fontSize;
  if (estimatedWidth(words, face) <= room * TOLERANCE) return content;
  const letters = Array.from(words);
  while (letters.length > 1 && estimatedWidth(`${letters.join('')}…`, face) > room) letters.pop();
  return plainMarkdown(`${letters.join('').trimEnd()}…`);
}
