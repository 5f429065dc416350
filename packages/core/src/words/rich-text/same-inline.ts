/**
 * Whether two lists of inline nodes say and show the same. White space at the edge of marked words may have lost their
 * flags: delimiters can't enclose it.
 */
import { dataKey } from '../../base/data/plain-data.ts';
import { canonicalMarks } from './marks.ts';
import type { RichTextNode, TextMark } from './record.ts';

interface Stretch {
  readonly node: number;
  /** Equal for stretches of words that look alike; other nodes have a key of their own. */
  readonly look: string;
  readonly text: string;
}

/** The index of the first node that the other list doesn't have; nothing when both are the same. */
export function inlineDifference(nodes: readonly RichTextNode[], others: readonly RichTextNode[]): number | undefined {
  const stretches = [...inlineStretches(nodes)];
  const otherStretches = [...inlineStretches(others)];
  let index = 0;
  let at = 0;
  for (const { look, text } of otherStretches) {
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

function* inlineStretches(nodes: readonly RichTextNode[]): Generator<Stretch> {
  for (const [node, { type, text = '', marks = [], attrs, raw = '' }] of nodes.entries()) {
    const canonical = canonicalMarks(marks);
    if (type === 'text') {
      const isCode = canonical.includes('code');
      const look = dataKey(isCode ? ['code', ...withoutFlags(canonical)] : canonical);
      const spaceLook = isCode ? look : dataKey(withoutFlags(canonical));
      const words = isCode ? text.replace(/\r\n?|\n/g, ' ') : text;
      for (const piece of words.match(/\s+|\S+/g) ?? [])
        yield { node, look: piece.trim() ? look : spaceLook, text: piece };
    } else if (type === 'hardBreak') yield { node, look: 'break', text: '\n' };
    else {
      const look = dataKey(canonical.filter((mark) => mark !== 'code'));
      yield { node, look: `${type} ${look}`, text: type === 'field' ? String(attrs?.name) : raw };
    }
  }
}

function withoutFlags(marks: readonly TextMark[]): TextMark[] {
  return marks.filter((mark) => typeof mark !== 'string');
}
