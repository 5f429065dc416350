/**
 * Rich text: the words of a text block as a tree of nodes whose leaves are runs with marks. Everything that draws,
 * measures, searches, animates or edits words works on this record; Markdown is how it stands in the file.
 */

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
