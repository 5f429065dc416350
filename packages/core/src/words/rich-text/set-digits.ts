/** Words without formatting, in which raised and lowered digits stay what they are: 10<sup>6</sup> is no 106. */
import { withSetDigits } from '../../base/text/raised-digits.ts';
import type { RichTextNode } from './record.ts';

export function withDigitsSet(node: RichTextNode): RichTextNode {
  const { content, marks, text } = node;
  if (content) return { ...node, content: content.map(withDigitsSet) };
  const mark = marks?.find((each) => each === 'superscript' || each === 'subscript');
  return mark && text !== undefined ? { ...node, text: withSetDigits(text, mark) } : node;
}
