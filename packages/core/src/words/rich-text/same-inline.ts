/**
 * Whether two lists of inline nodes say and show the same. White space may lose its delimiters: they can't stand
 * against it.
 */
import { canonicalColor } from '../../base/colors/colors.ts';
import type { RichTextNode, TextMark } from './record.ts';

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
  const stretches: Stretch[] = [];
  for (const [node, { type, text = '', marks = [], attrs, raw = '' }] of nodes.entries()) {
    const look = lookOf(marks);
    if (type !== 'text') stretches.push({ node, look: `${type} ${look}`, text: `${raw}${String(attrs?.name)}` });
    else if (marks.some((mark) => typeof mark === 'string' && mark !== 'code')) {
      const spaceLook = lookOf(marks.filter((mark) => typeof mark !== 'string'));
      for (const piece of text.match(/\s+|\S+/g) ?? []) {
        stretches.push({ node, look: piece.trim() ? look : spaceLook, text: piece });
      }
    } else if (text) stretches.push({ node, look, text });
  }
  return stretches;
}

/** Equal for marks that say the same. How their author spelled a value doesn't matter. */
function lookOf(marks: readonly TextMark[]): string {
  const looks = marks.map((mark) => {
    if (typeof mark === 'string') return mark;
    switch (mark.type) {
      case 'link':
        return JSON.stringify([mark.href, mark.title || undefined]);
      case 'color':
        return `color ${mark.color === undefined ? mark.written : canonicalColor(mark.color)}`;
      case 'weight':
        return `weight ${mark.weight ?? mark.written}`;
      case 'slant':
        return `slant ${mark.slant ?? mark.written}`;
      case 'attributes':
        return mark.attributes;
    }
  });
  return looks.join('\n');
}
