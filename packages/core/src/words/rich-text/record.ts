/**
 * Rich text: the words of a text block as a tree of nodes whose leaves are runs with marks. Everything that draws,
 * measures, searches, animates or edits words works on this record; Markdown is how it stands in the file.
 */
import { sameData } from '../../base/data/plain-data.ts';

export type RichTextNodeType =
  | 'doc'
  | 'paragraph'
  | 'heading'
  | 'blockquote'
  | 'bulletList'
  | 'orderedList'
  | 'listItem'
  | 'codeBlock'
  | 'horizontalRule'
  | 'opaque'
  | 'table'
  | 'tableRow'
  | 'tableHeader'
  | 'tableCell'
  | 'text'
  | 'hardBreak'
  | 'field'
  | 'opaqueInline';

export interface RichTextNode {
  type: RichTextNodeType;
  attrs?: Record<string, unknown>;
  content?: RichTextNode[];
  text?: string;
  marks?: TextMark[];
  /** The Markdown as the author wrote it. */
  raw?: string;
}

export type FlagMark = 'bold' | 'italic' | 'highlight' | 'strikethrough' | 'code' | 'superscript' | 'subscript';

export interface LinkMark {
  type: 'link';
  href: string;
  title?: string;
}
export interface ColorMark {
  type: 'color';
  color?: string;
  /** The author's spelling, where it is more than the value says. */
  written?: string;
}
export interface WeightMark {
  type: 'weight';
  weight?: number;
  written?: string;
}
export interface SlantMark {
  type: 'slant';
  slant?: 'normal';
  written?: string;
}
/** Attributes of a span that are kept and not applied. */
export interface SpanAttributesMark {
  type: 'attributes';
  attributes: string;
}

export type TextMark = FlagMark | LinkMark | ColorMark | WeightMark | SlantMark | SpanAttributesMark;

/** Whether both are words that look alike, so that they could be one node. */
function sameRun(a: RichTextNode, b: RichTextNode): boolean {
  return a.type === 'text' && b.type === 'text' && (a.marks === b.marks || sameData(a.marks ?? [], b.marks ?? []));
}

/** Inline nodes without empty words, and with neighbouring words that look alike in one node. */
export function mergeMarkdownTextNodes(nodes: readonly RichTextNode[]): RichTextNode[] {
  const merged: RichTextNode[] = [];
  for (const node of nodes) {
    if (node.type === 'text' && !node.text) continue;
    const last = merged.at(-1);
    if (last && sameRun(last, node)) merged[merged.length - 1] = { ...last, text: `${last.text}${node.text}` };
    else merged.push(node);
  }
  return merged;
}

export function headingLevel(heading: RichTextNode): number {
  return Math.min(6, Math.max(1, Number(heading.attrs?.level) || 1));
}

export function isList(node: RichTextNode): boolean {
  return node.type === 'bulletList' || node.type === 'orderedList';
}

export function editorListKind(list: RichTextNode): 'bullet' | 'ordered' {
  return list.type === 'bulletList' ? 'bullet' : 'ordered';
}
