/**
 * Whether two lists of inline nodes say and show the same. White space may lose its delimiters: they can't stand
 * against it.
 */
import { canonicalColor } from '../../base/colors/colors.ts';
import { sameData } from '../../base/data/plain-data.ts';
import type { RichTextNode, TextMark } from './record.ts';

interface Stretch {
  /** Equal for stretches that look alike. */
  readonly look: string;
  text: string;
}

export function sameInline(nodes: readonly RichTextNode[], others: readonly RichTextNode[]): boolean {
  return sameData(inlineStretches(nodes), inlineStretches(others));
}

/** No two that follow on each other look alike. */
function inlineStretches(nodes: readonly RichTextNode[]): Stretch[] {
  const stretches: Stretch[] = [];
  const add = (look: string, text: string) => {
    const last = stretches.at(-1);
    if (last?.look === look) last.text += text;
    else if (text) stretches.push({ look, text });
  };
  for (const { type, text = '', marks = [], attrs, raw = '' } of nodes) {
    const look = lookOf(marks);
    if (type !== 'text') add(`${type} ${look}`, `${raw}${String(attrs?.name)}\n`);
    else if (marks.some((mark) => typeof mark === 'string' && mark !== 'code')) {
      const spaceLook = lookOf(marks.filter((mark) => typeof mark !== 'string'));
      for (const piece of text.match(/\s+|\S+/g) ?? []) add(piece.trim() ? look : spaceLook, piece);
    } else add(look, text);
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
