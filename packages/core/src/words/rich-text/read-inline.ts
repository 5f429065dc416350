/**
 * From inline tokens to runs of words with marks. Every reader of words goes through here, so the same Markdown gives
 * the same runs in a paragraph, a heading and a table cell.
 */
import { bareAddress } from '../markdown/bare-links.ts';
import { decodeCharacterReferences, startsCharacterReference } from '../markdown/character-references.ts';
import { withoutSpanKeys } from '../markdown/span-attributes.ts';
import { isOnlyComments } from './kept-html.ts';
import { endsWord, isPlainAddress } from './link-destinations.ts';
import { canonicalMarks, isBaselineMark, isMarkdownLinkMark, isMarkdownSpanAttributesMark } from './marks.ts';
import { mergeMarkdownTextNodes } from './record.ts';
import type { InlineToken, LinkDefinitions, LinkToken, SpanKey, SpanToken } from '../markdown/tokens.ts';
import type { LinkMark, RichTextNode, TextMark } from './record.ts';

export interface ReadingOptions {
  /**
   * For whoever shows words: comments vanish, and what the record can't hold is plain text. Without it everything can
   * be written back as it was.
   */
  readonly unsupportedAsText?: boolean;
  /** Addresses that stand bare in the words are links, as where words are shown. */
  readonly bareLinks?: boolean;
  /** Definitions that references find besides those of the text. */
  readonly links?: LinkDefinitions;
}

/** @param marks those of the constructs around the tokens, outermost first */
export function readInlineTokens(
  tokens: readonly InlineToken[],
  marks: readonly TextMark[] = [],
  options: ReadingOptions = {},
): RichTextNode[] {
  const nodes: RichTextNode[] = [];
  for (const index of tokens.keys()) readInlineToken(nodes, tokens, index, marks, options);
  return mergeMarkdownTextNodes(nodes);
}

/** Adds the nodes of the token at the index. Words that look alike may stand in several nodes. */
function readInlineToken(
  nodes: RichTextNode[],
  tokens: readonly InlineToken[],
  index: number,
  marks: readonly TextMark[],
  options: ReadingOptions,
): void {
  const token = tokens[index]!;
  const readWords = (words: readonly InlineToken[], inside: readonly TextMark[]) => {
    for (const each of words.keys()) readInlineToken(nodes, words, each, inside, options);
  };
  switch (token.type) {
    case 'text':
      nodes.push(textNode(decodeCharacterReferences(token.text), marks));
      return;
    case 'escape':
      nodes.push(textNode(token.text, marks));
      return;
    case 'strong':
      return readWords(token.tokens, [...marks, 'bold']);
    case 'em':
      return readWords(token.tokens, [...marks, 'italic']);
    case 'vq_highlight':
      return readWords(token.tokens, [...marks, 'highlight']);
    case 'vq_strike':
      return readWords(token.tokens, [...marks, 'strikethrough']);
    case 'vq_span':
      return readWords(token.tokens, spanMarks(token, marks));
    case 'vq_baseline': {
      const first = nodes.length;
      readWords(token.tokens, [...marks.filter((mark) => !isBaselineMark(mark)), token.mark]);
      unmarkEdgeSpaces(nodes, first, token.mark);
      return;
    }
    case 'vq_field':
      nodes.push({ type: 'field', attrs: { name: token.text }, ...marked(marks) });
      return;
    case 'codespan':
      nodes.push(textNode(token.text, ['code', ...marks.filter((mark) => typeof mark !== 'string')]));
      return;
    case 'br':
    case 'vq_line_break':
      nodes.push({ type: 'hardBreak' });
      return;
    case 'link': {
      const mark = linkMark(token, options, () => staysAddress(tokens, index));
      if (mark === 'kept') nodes.push(opaqueInlineNode(token.raw, marks));
      else if (mark === 'words') nodes.push(textNode(token.raw, marks));
      else readWords(token.tokens, [...marks.filter((each) => !isMarkdownLinkMark(each)), mark]);
      return;
    }
    case 'html':
      if (options.unsupportedAsText && isOnlyComments(token.raw)) return;
      nodes.push(unmodelled(token.raw, marks, options));
      return;
    case 'image':
      nodes.push(unmodelled(token.raw, marks, options));
      return;
    case 'checkbox':
      nodes.push(textNode(token.raw, marks));
  }
}

/** The marks inside a span: what it says holds in place of what the spans around it say. */
function spanMarks({ pairs, values }: SpanToken, marks: readonly TextMark[]): TextMark[] {
  const written = (key: SpanKey) => pairs.filter((pair) => pair.key === key);
  const [colors, weights, slants] = [written('color'), written('font-weight'), written('font-style')];
  const others = pairs.filter((pair) => !colors.includes(pair) && !weights.includes(pair) && !slants.includes(pair));
  const kept = marks.filter((mark) => {
    if (typeof mark === 'string') return true;
    if (mark.type === 'color') return colors.length === 0;
    if (mark.type === 'weight') return weights.length === 0;
    if (mark.type === 'slant') return slants.length === 0;
    return mark.type === 'link' || others.length === 0;
  });

  // The spelling is kept where the value doesn't tell all of it.
  const spelling = (found: readonly { readonly raw: string }[], value: unknown) =>
    found.length > 1 || value === undefined ? { written: found.map((pair) => pair.raw).join(' ') } : {};
  const { color, 'font-weight': weight, 'font-style': slant } = values;
  if (colors.length > 0) kept.push({ type: 'color', ...(color && { color }), ...spelling(colors, color) });
  if (weights.length > 0) kept.push({ type: 'weight', ...(weight && { weight }), ...spelling(weights, weight) });
  if (slants.length > 0) kept.push({ type: 'slant', ...(slant && { slant }), ...spelling(slants, slant) });
  if (others.length > 0) {
    const outer = marks.find(isMarkdownSpanAttributesMark)?.attributes ?? '';
    const inherited = withoutSpanKeys(outer, new Set(others.map((pair) => pair.key)));
    const attributes = [...(inherited ? [inherited] : []), ...others.map((pair) => pair.raw)].join(' ');
    kept.push({ type: 'attributes', attributes });
  }
  return kept;
}

/**
 * References, addresses in angle brackets and links without words are kept as written; where words are shown they are
 * links like others. An address that stands bare in the words is a link only there: else it is words, as long as it can
 * be written as such.
 */
function linkMark(
  { raw, text, href, title }: LinkToken,
  { unsupportedAsText = false, bareLinks = unsupportedAsText }: ReadingOptions,
  standsAlone: () => boolean,
): LinkMark | 'words' | 'kept' {
  const isBare = !/^[[<]/.test(raw);
  const hasAddress = text !== '' && raw.startsWith('[') && raw[text.length + 2] === '(';
  if (isBare && !bareLinks && isPlainAddress(raw) && standsAlone()) return 'words';
  if (!isBare && !hasAddress && !unsupportedAsText) return 'kept';
  const titled = title ? { title: decodeCharacterReferences(title) } : {};
  return { type: 'link', href: decodeCharacterReferences(href), ...titled };
}

/** Whether the bare address at the index is read as the same when all words around it are written anew. */
function staysAddress(tokens: readonly InlineToken[], index: number): boolean {
  const address = tokens[index]!.raw;
  const after = tokens[index + 1]?.raw ?? '';
  if (bareAddress(address) === undefined) {
    // A mail address takes in what stands against it as soon as that has no backslash, and an underscore has none or one.
    const before = tokens[index - 1]?.raw ?? '';
    return !/\\[-+._]$/.test(before) && !/^(?:\\[_-]|[\w.-]*_)/.test(after);
  }
  // With a semicolon behind it a number at its end is a character reference.
  const endsReference = after.startsWith(';') && startsCharacterReference(`${address};`, address.lastIndexOf('&'));
  return !endsReference && endsWord(after + (tokens[index + 2]?.raw ?? ''));
}

/** White space at the edges of raised or lowered words isn't raised or lowered. */
function unmarkEdgeSpaces(nodes: RichTextNode[], first: number, mark: TextMark): void {
  const split = (index: number, at: number, unmark: 'before' | 'after') => {
    const { text = '', marks = [] } = nodes[index]!;
    const plain = marks.filter((each) => each !== mark);
    const before = textNode(text.slice(0, at), unmark === 'before' ? plain : marks);
    const after = textNode(text.slice(at), unmark === 'after' ? plain : marks);
    nodes.splice(index, 1, ...[before, after].filter((node) => node.text));
  };
  const last = nodes.length - 1;
  if (last < first) return;
  if (nodes[last]?.type === 'text') split(last, (nodes[last].text ?? '').trimEnd().length, 'after');
  if (nodes[first]?.type === 'text') {
    const text = nodes[first].text ?? '';
    split(first, text.length - text.trimStart().length, 'before');
  }
}

/**
 * Inline Markdown that the record has no form for, as written. It has those of the marks that can stand around it: code
 * can't, and a link can't stand around another one.
 */
export function opaqueInlineNode(raw: string, marks: readonly TextMark[]): RichTextNode {
  const isReference = raw.startsWith('[');
  const around = marks.filter((mark) => mark !== 'code' && !(isReference && isMarkdownLinkMark(mark)));
  return { type: 'opaqueInline', raw, ...marked(around) };
}

function unmodelled(raw: string, marks: readonly TextMark[], options: ReadingOptions): RichTextNode {
  return options.unsupportedAsText ? textNode(raw, marks) : opaqueInlineNode(raw, marks);
}

function textNode(text: string, marks: readonly TextMark[]): RichTextNode {
  return { type: 'text', text, ...marked(marks) };
}

/** Nodes without marks have no list of them. */
function marked(marks: readonly TextMark[]): { marks?: TextMark[] } {
  const canonical = canonicalMarks(marks);
  return canonical.length > 0 ? { marks: canonical } : {};
}
