/**
 * What the lexer gives: plain records, each with the exact source it covers. The raws of inline tokens lexed from one
 * text join to that text. Types that begin with `vq_` are the dialect's own; the others are CommonMark's and GFM's.
 */
import type { SpanKey, SpanPair, SpanValues } from './span-attributes.ts';

export interface LinkDefinition {
  readonly href: string;
  readonly title: string | undefined;
}

/**
 * Link definitions by normalized label. A label that the text defined before gets a key of its own, with a line feed
 * in it, so no reference finds it.
 */
export type LinkDefinitions = Readonly<Record<string, LinkDefinition>>;

/** The blocks of a text, with the definitions that its references see. */
export type BlockTokens = BlockToken[] & { links: LinkDefinitions };

export type BlockToken =
  | SpaceToken
  | ParagraphToken
  | TightParagraphToken
  | HeadingToken
  | QuoteToken
  | ListToken
  | CodeToken
  | RuleToken
  | HtmlBlockToken
  | DefinitionToken
  | TableToken
  | TaskBoxToken;

export type InlineToken =
  | TextToken
  | EscapeToken
  | StrongToken
  | EmphasisToken
  | CodeSpanToken
  | LinkToken
  | ImageToken
  | InlineHtmlToken
  | HardBreakToken
  | LineBreakTagToken
  | FieldToken
  | HighlightToken
  | SpanToken
  | BaselineToken
  | StrikeToken
  | TaskBoxToken;

interface Token<Type extends string> {
  readonly type: Type;
  raw: string;
}

/** A token that covers words: what stands between its delimiters, as written and lexed. */
interface WordsToken<Type extends string> extends Token<Type> {
  text: string;
  tokens: InlineToken[];
}

/** Blank lines between blocks. */
export type SpaceToken = Token<'space'>;

export type ParagraphToken = WordsToken<'paragraph'>;

/** A paragraph of an item in a tight list. */
export type TightParagraphToken = WordsToken<'text'>;

export interface HeadingToken extends WordsToken<'heading'> {
  readonly depth: number;
}

export interface QuoteToken extends Token<'blockquote'> {
  text: string;
  tokens: BlockToken[];
}

export interface ListToken extends Token<'list'> {
  readonly ordered: boolean;
  /** The number of the first item; empty for bullets. */
  readonly start: number | '';
  readonly loose: boolean;
  items: ListItemToken[];
}

export interface ListItemToken extends Token<'list_item'> {
  /** The item's Markdown without its marker and indentation. */
  text: string;
  task: boolean;
  checked?: boolean;
  loose: boolean;
  tokens: BlockToken[];
}

/** The box of a task: the first block of an item in a tight list, else the first words of its first paragraph. */
export interface TaskBoxToken extends Token<'checkbox'> {
  readonly checked: boolean;
}

export interface CodeToken extends Token<'code'> {
  readonly text: string;
  /** What stands behind the opening fence. */
  readonly lang?: string;
  readonly codeBlockStyle?: 'indented';
}

export type RuleToken = Token<'hr'>;

export interface HtmlBlockToken extends Token<'html'> {
  readonly block: true;
  readonly text: string;
}

/** A link definition; `tag` is its key among the definitions. */
export interface DefinitionToken extends Token<'def'> {
  readonly tag: string;
  readonly href: string;
  readonly title: string | undefined;
}

export type CellAlignment = 'left' | 'center' | 'right';

export interface TableToken extends Token<'table'> {
  readonly align: (CellAlignment | null)[];
  readonly header: TableCellToken[];
  readonly rows: TableCellToken[][];
}

export interface TableCellToken {
  readonly text: string;
  readonly tokens: InlineToken[];
  readonly header: boolean;
  readonly align: CellAlignment | null;
}

/** Plain words. The text holds its character references as written. */
export interface TextToken extends Token<'text'> {
  text: string;
  readonly tokens?: undefined;
}

/** A backslash and the character that it makes plain; `text` is the character. */
export interface EscapeToken extends Token<'escape'> {
  readonly text: string;
}

export type StrongToken = WordsToken<'strong'>;
export type EmphasisToken = WordsToken<'em'>;

export interface CodeSpanToken extends Token<'codespan'> {
  readonly text: string;
}

export interface LinkToken extends WordsToken<'link'> {
  readonly href: string;
  readonly title?: string | null;
  /** The address stands in the text itself, in angle brackets or bare. */
  readonly autolink?: true;
}

export interface ImageToken extends WordsToken<'image'> {
  readonly href: string;
  readonly title: string | null;
}

export interface InlineHtmlToken extends Token<'html'> {
  readonly block: false;
  readonly text: string;
}

/** A line end after two blanks or a backslash. */
export type HardBreakToken = Token<'br'>;

/** The tag `<br>`, with the line end that directly follows it. */
export type LineBreakTagToken = Token<'vq_line_break'>;

/** `{{name}}`; `text` is the name. */
export interface FieldToken extends Token<'vq_field'> {
  readonly text: string;
}

/** `==words==` */
export type HighlightToken = WordsToken<'vq_highlight'>;

/** `~~words~~` */
export type StrikeToken = WordsToken<'vq_strike'>;

export type BaselineMark = 'superscript' | 'subscript';

/** `<sup>words</sup>` and `<sub>words</sub>` */
export interface BaselineToken extends WordsToken<'vq_baseline'> {
  readonly mark: BaselineMark;
}

/** `[words]{color=accent}` */
export interface SpanToken extends WordsToken<'vq_span'>, SpanAttributes {}

export interface SpanAttributes {
  /** Every pair of the braces, in order. */
  readonly pairs: SpanPair[];
  /** What the span applies. */
  readonly values: SpanValues;
  /** The pairs that it doesn't. */
  readonly unread?: UnreadPair[];
}

export interface UnreadPair extends SpanPair {
  /** The key was given before in this span, its value is invalid, or it isn't one of the span's keys. */
  readonly why: 'repeated' | 'value' | 'key';
}

export type { SpanKey };
