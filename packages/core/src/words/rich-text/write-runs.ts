/**
 * Runs of words with marks as Markdown. Marks become delimiters. What has no delimiter becomes an attributed span around
 * them: so spans are outermost, then links, then delimiters.
 */
import { canonicalHexColor, isHexColor } from '../../base/colors/colors.ts';
import { mayHoldAddress } from '../markdown/bare-links.ts';
import { presentationFieldSource } from '../markdown/field-syntax.ts';
import { BASELINE_TAGS } from '../markdown/inline-stretches.ts';
import { codeSpan, escapeLeadingBlank, escapeRuns } from './escapes.ts';
import { linkTarget } from './link-destinations.ts';
import { isMarkdownLinkMark } from './marks.ts';
import type { WritingContext, WrittenPiece } from './escapes.ts';
import type { FlagMark, LinkMark, RichTextNode, TextMark } from './record.ts';

type DelimitedMark = Exclude<FlagMark, 'code'>;

const OPENING: Readonly<Record<DelimitedMark, string>> = {
  superscript: `<${BASELINE_TAGS.superscript}>`,
  subscript: `<${BASELINE_TAGS.subscript}>`,
  bold: '**',
  italic: '*',
  highlight: '==',
  strikethrough: '~~',
};
const CLOSING: Readonly<Record<DelimitedMark, string>> = {
  ...OPENING,
  superscript: `</${BASELINE_TAGS.superscript}>`,
  subscript: `</${BASELINE_TAGS.subscript}>`,
};

/** Words as they stand in a paragraph, a heading or a table cell. */
export interface InlinePlace extends WritingContext {
  /** Markdown that must stand at the end of the last line. */
  readonly ending?: string;
}

/**
 * @param nodes with canonical marks
 * @param apart those that get a span of their own
 */
export function writeInlineRuns(
  nodes: readonly RichTextNode[],
  place: InlinePlace,
  apart: ReadonlySet<RichTextNode> = NONE,
): string {
  const { beginsBlock = false, ending } = place;
  const pieces: WrittenPiece[] = [];
  for (const run of spanRuns(nodes, place, apart)) {
    const written = linkRuns(run.nodes, place);
    if (run.attributes || run.isApart) {
      const text = escapeRuns([...written], 'span', place);
      pieces.push({ kind: 'syntax', text: `[${text}]{${run.attributes}}` });
    } else for (const piece of written) pieces.push(piece);
  }
  if (ending) pieces.push({ kind: 'ending', text: ending });

  const first = beginsBlock ? pieces.findIndex((piece) => piece.kind !== 'space') : -1;
  if (pieces[first]?.kind === 'syntax' && DEFINITION_START.test(pieces[first].text)) {
    pieces[first] = { kind: 'syntax', text: `[${pieces[first].text}]{}` };
  }
  const text = escapeRuns(beginsBlock ? backslashBreaks(pieces) : pieces, 'text', place);
  // White space at the beginning may be indentation or a blank line, and HTML behind it a block.
  const isIndented = beginsBlock && (place.opensItem ? /^\s/ : /^(?: {4}| {0,3}\t|\s+(?:<|$))/).test(text);
  return isIndented ? escapeLeadingBlank(text) : text;
}

const NONE: ReadonlySet<RichTextNode> = new Set();

/** What a block of words can't begin with, though it would be a span or a link: code may hold such brackets. */
const DEFINITION_START = /^\[(?:\\[^]|[^[\]\\])+\]:/;

/** Nodes that stand in one span, or beside each other in none. */
interface SpanRun {
  readonly nodes: RichTextNode[];
  readonly attributes: string;
  readonly isApart: boolean;
}

function spanRuns(
  nodes: readonly RichTextNode[],
  { cell = false }: InlinePlace,
  apart: ReadonlySet<RichTextNode>,
): SpanRun[] {
  const runs: SpanRun[] = [];
  for (const node of nodes) {
    const pieces = cell ? cutBeforePipes(node) : [node];
    const isApart = apart.has(node) || pieces.length > 1;
    for (const piece of pieces) {
      const last = runs.at(-1);
      // A break stands with the words before it.
      const attributes = piece.type === 'hardBreak' && last ? last.attributes : spanAttributeText(piece.marks ?? []);
      if (last?.attributes === attributes && !last.isApart && !isApart) last.nodes.push(piece);
      else runs.push({ nodes: [piece], attributes, isApart });
    }
  }
  return runs;
}

/** In a table cell the author's backslash before a pipe in code would be taken for the pipe's own. */
function cutBeforePipes(node: RichTextNode): readonly RichTextNode[] {
  if (!node.marks?.includes('code') || !node.text?.includes('\\|')) return [node];
  return node.text.split(/(?<=\\)(?=\|)/).map((text) => ({ ...node, text }));
}

/** What stands in the braces of a span for these marks. */
function spanAttributeText(marks: readonly TextMark[]): string {
  if (marks.every((mark) => typeof mark === 'string')) return '';
  const written = marks.map((mark) => {
    if (typeof mark === 'string' || mark.type === 'link') return undefined;
    switch (mark.type) {
      case 'color':
        return mark.written ?? (mark.color && `color=${quotedColor(mark.color)}`);
      case 'weight':
        return mark.written ?? `font-weight=${mark.weight}`;
      case 'slant':
        return mark.written ?? `font-style=${mark.slant}`;
      case 'attributes':
        return mark.attributes;
    }
  });
  return written.filter(Boolean).join(' ');
}

function quotedColor(color: string): string {
  return isHexColor(color) ? `"${canonicalHexColor(color)}"` : color;
}

/** The nodes' Markdown, with the links among them written. */
function* linkRuns(nodes: readonly RichTextNode[], place: InlinePlace): Generator<WrittenPiece> {
  for (let start = 0, end; start < nodes.length; start = end) {
    const link = linkOf(nodes[start]);
    end = start + 1;
    while (end < nodes.length && sameLink(link, linkOf(nodes[end]))) end++;
    const written = markRuns(nodes.slice(start, end), link !== undefined);
    if (link) {
      const words = escapeRuns(written, 'label', place);
      yield { kind: 'syntax', text: `[${words}](${linkTarget(link.href, link.title)})` };
    } else yield* written;
  }
}

function linkOf(node: RichTextNode | undefined): LinkMark | undefined {
  return node?.marks?.find(isMarkdownLinkMark);
}

function sameLink(a: LinkMark | undefined, b: LinkMark | undefined): boolean {
  return a?.href === b?.href && a?.title === b?.title && Boolean(a) === Boolean(b);
}

/** The nodes' Markdown without links: words between the delimiters of their marks. */
function markRuns(nodes: readonly RichTextNode[], isLinked: boolean): WrittenPiece[] {
  const writer = new DelimitedWriter();
  const delimitedMarks = marksByReach(nodes);
  for (const [index, node] of nodes.entries()) {
    const delimited = delimitedMarks[index]!;
    switch (node.type) {
      case 'text':
        writeText(writer, node, delimited, isLinked);
        break;
      case 'hardBreak':
        writer.write('break', '<br>', delimited);
        break;
      case 'field':
        writer.write('syntax', presentationFieldSource(String(node.attrs?.name ?? '')), delimited);
        break;
      case 'opaqueInline':
        if (node.raw) writer.write('kept', node.raw, delimited);
        break;
    }
  }
  return writer.finish();
}

function writeText(
  writer: DelimitedWriter,
  { text = '', marks = [] }: RichTextNode,
  delimited: readonly DelimitedMark[],
  isLinked: boolean,
): void {
  if (marks.includes('code')) {
    if (text) writer.write('syntax', isLinked ? codeInLabel(text) : codeSpan(text), []);
    return;
  }
  for (const piece of text.match(/\s+|\S+/g) ?? []) {
    if (piece.trim()) writer.write('words', piece, delimited);
    else writer.space(piece, delimited);
  }
}

/**
 * The marks of each node that have delimiters. Those that reach over more nodes come first: they enclose the others, and
 * needn't close with them.
 */
function marksByReach(nodes: readonly RichTextNode[]): DelimitedMark[][] {
  const marksOf = ({ marks = [] }: RichTextNode) => marks.filter((mark) => typeof mark === 'string' && mark !== 'code');
  const byReach = nodes.map(marksOf);
  let lastWords = new Map<DelimitedMark, number>();
  for (let index = nodes.length - 1; index >= 0; index--) {
    const marks = byReach[index]!;
    // White space at the end of marked words has no part in them.
    const own = nodes[index]?.text?.trim() === '' ? -1 : index;
    lastWords = new Map(marks.map((mark) => [mark, Math.max(own, lastWords.get(mark) ?? -1)]));
    marks.sort((a, b) => lastWords.get(b)! - lastWords.get(a)!);
  }
  return byReach;
}

/** Backticks of code get brackets of their own in a link's words: the lexer may take them for its end otherwise. */
function codeInLabel(code: string): string {
  if (!code.includes('`')) return codeSpan(code);
  const pieces = code.match(/`+|[^`]+/g) ?? [];
  return pieces.map((piece) => (piece.startsWith('`') ? `[${codeSpan(piece)}]{}` : codeSpan(piece))).join('');
}

/** Opens and closes delimiters around words. They never stand against white space inside. */
class DelimitedWriter {
  readonly #pieces: WrittenPiece[] = [];
  /** Open marks, outermost first. */
  #open: readonly DelimitedMark[] = [];
  #space = '';
  #spaceMarks: readonly DelimitedMark[] = [];

  write(kind: WrittenPiece['kind'], text: string, marks: readonly DelimitedMark[]): void {
    this.#writeSpace(marks);
    this.#change(marks);
    this.#pieces.push({ kind, text });
  }

  /** White space waits for the next words: it stays inside the marks that it has in common with them. */
  space(text: string, marks: readonly DelimitedMark[]): void {
    this.#spaceMarks = this.#space ? this.#spaceMarks.filter((mark) => marks.includes(mark)) : marks;
    this.#space += text;
  }

  finish(): WrittenPiece[] {
    this.#writeSpace([]);
    this.#change([]);
    return this.#pieces;
  }

  #writeSpace(next: readonly DelimitedMark[]): void {
    if (!this.#space) return;
    const end = this.#open.findIndex((mark) => !next.includes(mark) || !this.#spaceMarks.includes(mark));
    this.#change(end < 0 ? this.#open : this.#open.slice(0, end));
    this.#pieces.push({ kind: 'space', text: this.#space });
    this.#space = '';
  }

  #change(marks: readonly DelimitedMark[]): void {
    const end = this.#open.findIndex((mark) => !marks.includes(mark));
    if (end < 0 && marks.length === this.#open.length) return;
    const kept = end < 0 ? this.#open : this.#open.slice(0, end);
    const closed = this.#open.slice(kept.length).toReversed();
    const opened = marks.filter((mark) => !kept.includes(mark));
    if (closed.length > 0) this.#pieces.push({ kind: 'closer', text: closed.map((mark) => CLOSING[mark]).join('') });
    if (opened.length > 0) this.#pieces.push({ kind: 'syntax', text: opened.map((mark) => OPENING[mark]).join('') });
    this.#open = [...kept, ...opened];
  }
}

/**
 * Hard breaks between words as a backslash at the end of the line. Behind a bare address they stay tags, for it would
 * take the backslash along.
 */
function backslashBreaks(pieces: readonly WrittenPiece[]): readonly WrittenPiece[] {
  const written = [...pieces];
  let isAddress = false;
  for (let start = 0, end; start < written.length; start = end) {
    end = start + 1;
    const { kind, text } = written[start]!;
    if (kind === 'words') isAddress ||= mayHoldAddress(text);
    else if (kind === 'space') isAddress = false;
    if (kind !== 'break') continue;
    while (written[end]?.kind === 'break') end++;
    const before = written[start - 1];
    const after = written[end];
    const isBetweenWords = before && after && !/\s$/.test(before.text) && !/^\s/.test(after.text);
    const staysTag = isAddress || (after?.kind === 'kept' && after.text.startsWith('<'));
    isAddress = false;
    if (!isBetweenWords || staysTag) continue;
    for (let index = start; index < end; index++) written[index] = { kind: 'syntax', text: '\\\n' };
  }
  return written;
}
