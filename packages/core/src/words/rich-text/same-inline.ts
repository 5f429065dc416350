/**
 * Whether two lists of inline nodes say and show the same. White space may lose its delimiters: they can't stand
 * against it.
 */
import { dataKey } from '../../base/data/plain-data.ts';
import type { RichTextNode } from './record.ts';

interface Stretch {
  readonly node: number;
  /** Equal for stretches that look alike. */
  readonly look: string;
  readonly text: string;
}

/** The index of the first node that the other list doesn't have; nothing when both are the same. */
export function inlineDifference(nodes: readonly RichTextNode[], others: readonly RichTextNode[]): number | undefined {
  const stretches = inlineStretches(nodes);
  let index = 0;
  let at = 0;
  for (const { look, text } of inlineStretches(others)) {
    let rest = text;
    while (rest) {
      const stretch = stretches[index];
      if (!stretch) return Math.max(0, nodes.length - 1);
      const length = Math.min(rest.length, stretch.text.length - at);
      if (look !== stretch.look || !stretch.text.startsWith(rest.slice(0, length), at)) return stretch.node;
      rest = rest.slice(length);
      at += length;
      if (at < stretch.text.length) continue;
      index++;
      at = 0;
    }
  }
  return stretches[index]?.node;
}

function inlineStretches(nodes: readonly RichTextNode[]): Stretch[] {
  return nodes.flatMap(({ type, text = '', marks = [], attrs, raw = '' }, node) => {
    const look = marks.length > 0 ? dataKey(marks) : '';
    if (type !== 'text') return { node, look: `${type}${look}`, text: `${raw}${String(attrs?.name)}` };
    const isMarked = marks.some((mark) => typeof mark === 'string' && mark !== 'code');
    if (!isMarked) return text ? { node, look, text } : [];
    const spaceMarks = marks.filter((mark) => typeof mark !== 'string');
    const spaceLook = spaceMarks.length > 0 ? dataKey(spaceMarks) : '';
    return (text.match(/\s+|\S+/g) ?? []).map((piece) => ({
      node,
      look: piece.trim() ? look : spaceLook,
      text: piece,
    }));
  });
}
