/**
 * Runs of words with marks as Markdown.
 *
 * Marks become delimiters. What has no delimiter becomes an attributed span around them, so spans are outermost, then
 * links, then delimiters. Delimiters that stand against each other can mean something else than was written: such text
 * is read back, and where it differs, the runs get spans without attributes, which keep them apart.
 */
import { canonicalHexColor, isHexColor } from '../../base/colors/colors.ts';
import { sameData } from '../../base/data/plain-data.ts';
import { BASELINE_TAGS } from '../markdown/inline-stretches.ts';
import { presentationFieldSource } from '../markdown/field-syntax.ts';
import { codeSpan, escapeLeadingBlank, escapeRuns, oneLineCode } from './escapes.ts';
import { linkTarget } from './link-destinations.ts';
import { canonicalMarks, isMarkdownLinkMark } from './marks.ts';
import { mergeMarkdownTextNodes } from './record.ts';
import { inlineDifference } from './same-inline.ts';
import { velMoraSemanticTree } from './semantic-tree.ts';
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
  /** The words begin a block. Only then may they go over several lines. */
  readonly beginsBlock?: boolean;
  /** Markdown that must stand at the end of the last line. */
  readonly ending?: string;
}

export function inlineMarkdown(nodes: readonly RichTextNode[], place: InlinePlace): string {
  return readableInlineRuns(nodes, place).output;
}

export interface ReadableWriting {
  readonly output: string;
  /** The text was read back and gave the same words. */
  readonly readsBack: boolean;
}

/** How often a paragraph is read back before all its runs are kept apart. */
const MAX_PASSES = 6;

export function readableInlineRuns(given: readonly RichTextNode[], place: InlinePlace): ReadableWriting {
  const nodes = writableNodes(given);
  const together = new Uint8Array(nodes.length);
  const output = writeInlineRuns(nodes, place, together);
  if (!nodes.some(hasDelimiters)) return { output, readsBack: false };
  const misread = inlineDifference(nodes, readBackInline(output, place));
  if (misread === undefined) return { output, readsBack: true };

  const apart = runsMisreadAlone(nodes, place);
  keepApart(apart, nodes, ...touchingRuns(nodes, misread));
  for (let pass = 2; ; pass++) {
    const written = writeInlineRuns(nodes, place, apart);
    const read = readBackInline(written, place);
    const difference = inlineDifference(nodes, read);
    if (difference === undefined) {
      // White space may have lost delimiters, and without them fewer runs have to stand apart.
      const isSettled = sameData(nodes, writableNodes(read));
      return isSettled ? { output: written, readsBack: true } : readableInlineRuns(read, place);
    }
    const [start, end] = pass < MAX_PASSES ? touchingRuns(nodes, difference) : [0, nodes.length];
    const hasChanged = keepApart(apart, nodes, start, end) || keepApart(apart, nodes, 0, nodes.length);
    if (!hasChanged) return { output, readsBack: false };
  }
}

/** 1 for the runs that are misread with nothing but their touching neighbours. */
function runsMisreadAlone(nodes: readonly RichTextNode[], { definitions, links }: InlinePlace): Uint8Array {
  const place: InlinePlace = { definitions, words: 'inline', ...(links && { links }) };
  const apart = new Uint8Array(nodes.length);
  for (let start = 0, end; start < nodes.length; start = end) {
    [, end] = touchingRuns(nodes, start);
    const runs = nodes.slice(start, end);
    if (runs.length < 2 || !runs.some(hasDelimiters)) continue;
    const read = readBackInline(writeInlineRuns(runs, place, new Uint8Array(runs.length)), place);
    if (inlineDifference(runs, read) !== undefined) keepApart(apart, nodes, start, end);
  }
  return apart;
}

/**
 * The nodes with the marks that Markdown can give them: in code there is no emphasis. Delimiters don't stand against
 * white space, so that at the edges of marked words has a node of its own.
 */
function writableNodes(nodes: readonly RichTextNode[]): RichTextNode[] {
  const written = nodes.map((node) => {
    if (!node.marks) return node;
    const marks = canonicalMarks(node.marks);
    if (node.type !== 'text') return { ...node, marks: marks.filter((mark) => mark !== 'code') };
    if (!marks.includes('code')) return { ...node, marks };
    const text = oneLineCode(node.text ?? '');
    return { ...node, text, marks: marks.filter((mark) => mark === 'code' || typeof mark !== 'string') };
  });
  return mergeMarkdownTextNodes(written).flatMap((node) => {
    const { text, marks } = node;
    if (!text || !marks?.some((mark) => typeof mark === 'string' && mark !== 'code')) return node;
    const [start, end] = [text.length - text.trimStart().length, text.trimEnd().length];
    const pieces = start < end ? [text.slice(0, start), text.slice(start, end), text.slice(end)] : [text];
    return pieces.filter(Boolean).map((piece) => ({ ...node, text: piece }));
  });
}

/** Whether Markdown other than spans and links stands around the words, or instead of them. */
function hasDelimiters(node: RichTextNode): boolean {
  if (node.type === 'text' && !node.text?.trim()) return false;
  return node.type === 'opaqueInline' || (node.marks?.some((mark) => typeof mark === 'string') ?? false);
}

/** Whether there was a run among them to keep apart. */
function keepApart(apart: Uint8Array, nodes: readonly RichTextNode[], start: number, end: number): boolean {
  let changed = false;
  for (let index = start; index < end; index++) {
    if (apart[index] || !hasDelimiters(nodes[index]!)) continue;
    apart[index] = 1;
    changed = true;
  }
  return changed;
}

/** The nodes around the index that no white space separates: their delimiters stand against each other. */
function touchingRuns(nodes: readonly RichTextNode[], index: number): [start: number, end: number] {
  const touch = (before: RichTextNode | undefined, after: RichTextNode | undefined) =>
    before !== undefined && after !== undefined && !/\s$/.test(before.text ?? '') && !/^\s/.test(after.text ?? '');
  let start = index;
  let end = index + 1;
  while (touch(nodes[start - 1], nodes[start])) start--;
  while (touch(nodes[end - 1], nodes[end])) end++;
  return [start, end];
}

/** What the Markdown gives when it is read where it stands; nothing when it isn't one run of words there. */
function readBackInline(markdown: string, place: InlinePlace): readonly RichTextNode[] {
  const { words, opensItem, listItem, links } = place;
  if (words === 'inline') return velMoraSemanticTree(markdown, 'inline').content?.[0]?.content ?? [];
  const options = links ? { links } : {};
  const before = words === 'heading' ? '# ' : opensItem ? '- ' : listItem ? '- a\n\n  ' : '';
  const text = before + (before.startsWith('-') ? markdown.replaceAll('\n', '\n  ') : markdown);
  const { content = [] } = velMoraSemanticTree(text, 'rich-text', options);
  const blocks = before.startsWith('-') && content.length === 1 ? (content[0]?.content?.[0]?.content ?? []) : content;
  const isAlone = blocks.length === (before.includes('a') ? 2 : 1);
  return isAlone ? (blocks.at(-1)?.content ?? []) : [];
}

/** @param apart 1 for the nodes that get a span of their own */
function writeInlineRuns(nodes: readonly RichTextNode[], place: InlinePlace, apart: Uint8Array): string {
  const { beginsBlock = false, ending } = place;
  const pieces: WrittenPiece[] = [];
  let run: RichTextNode[] = [];
  let attributes = '';
  let isApart = false;
  const finishRun = () => {
    const written = linkRuns(run, place);
    if (attributes || isApart) {
      const text = escapeRuns(written, 'span', place, false, beginsBlock);
      pieces.push({ kind: 'syntax', text: `[${text}]{${attributes}}` });
    } else pieces.push(...written);
    run = [];
  };
  for (const [index, node] of nodes.entries()) {
    const own = node.type === 'hardBreak' && run.length > 0 ? attributes : spanAttributeText(node.marks ?? []);
    if (run.length > 0 && (own !== attributes || isApart || apart[index])) finishRun();
    attributes = own;
    isApart = apart[index] === 1;
    run.push(node);
  }
  if (run.length > 0) finishRun();
  if (ending) pieces.push({ kind: 'ending', text: ending });

  const first = beginsBlock ? pieces.findIndex((piece) => piece.kind !== 'space') : -1;
  if (pieces[first]?.kind === 'syntax' && DEFINITION_START.test(pieces[first].text)) {
    pieces[first] = { kind: 'syntax', text: `[${pieces[first].text}]{}` };
  }
  const text = escapeRuns(beginsBlock ? backslashBreaks(pieces) : pieces, 'text', place, beginsBlock);
  // White space at the beginning may be indentation or a blank line, and HTML behind it a block.
  const isIndented = beginsBlock && (place.opensItem ? /^\s/ : /^(?: {4}| {0,3}\t|\s+(?:<|$))/).test(text);
  return isIndented ? escapeLeadingBlank(text) : text;
}

/** What a block of words can't begin with, though it would be a span or a link: code may hold such brackets. */
const DEFINITION_START = /^\[(?:\\[^]|[^[\]\\])+\]:/;

/** What stands in the braces of a span for these marks. */
export function spanAttributeText(marks: readonly TextMark[]): string {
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
function linkRuns(nodes: readonly RichTextNode[], place: InlinePlace): WrittenPiece[] {
  const pieces: WrittenPiece[] = [];
  let start = 0;
  while (start < nodes.length) {
    const link = linkOf(nodes[start]);
    let end = start + 1;
    while (end < nodes.length && sameLink(link, linkOf(nodes[end]))) end++;
    const written = markRuns(nodes.slice(start, end), place, link !== undefined);
    if (link) {
      const text = `[${escapeRuns(written, 'label', place)}](${linkTarget(link.href, link.title)})`;
      pieces.push({ kind: 'syntax', text });
    } else pieces.push(...written);
    start = end;
  }
  return pieces;
}

function linkOf(node: RichTextNode | undefined): LinkMark | undefined {
  return node?.marks?.find(isMarkdownLinkMark);
}

function sameLink(a: LinkMark | undefined, b: LinkMark | undefined): boolean {
  return a?.href === b?.href && a?.title === b?.title && Boolean(a) === Boolean(b);
}

/** The nodes' Markdown without links: words between the delimiters of their marks. */
function markRuns(nodes: readonly RichTextNode[], place: InlinePlace, isLinked: boolean): WrittenPiece[] {
  const writer = new DelimitedWriter();
  for (const node of nodes) {
    const { marks = [] } = node;
    const delimited = marks.filter((mark) => typeof mark === 'string' && mark !== 'code');
    switch (node.type) {
      case 'text': {
        const { text = '' } = node;
        if (marks.includes('code')) {
          if (text) writer.write('syntax', isLinked ? codeInLabel(text) : codeSpan(text), []);
          break;
        }
        for (const piece of text.match(/\s+|\S+/g) ?? []) {
          if (piece.trim()) writer.write('words', piece, delimited);
          else writer.space(piece, delimited);
        }
        break;
      }
      case 'hardBreak':
        writer.write('break', '<br>', delimited);
        break;
      case 'field':
        writer.write('syntax', presentationFieldSource(String(node.attrs?.name ?? '')), delimited);
        break;
      case 'opaqueInline':
        if (node.raw) writer.write('kept', node.raw, delimited);
        break;
      default:
        writer.write('syntax', inlineMarkdown(node.content ?? [], place), delimited);
    }
  }
  return writer.finish();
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
    const kept = end < 0 ? this.#open : this.#open.slice(0, end);
    const closed = this.#open.slice(kept.length).toReversed();
    const opened = marks.filter((mark) => !kept.includes(mark));
    if (closed.length > 0) this.#pieces.push({ kind: 'syntax', text: closed.map((mark) => CLOSING[mark]).join('') });
    if (opened.length > 0) this.#pieces.push({ kind: 'syntax', text: opened.map((mark) => OPENING[mark]).join('') });
    this.#open = [...kept, ...opened];
  }
}

/** Hard breaks between words as a backslash at the end of the line. */
function backslashBreaks(pieces: readonly WrittenPiece[]): readonly WrittenPiece[] {
  const written = [...pieces];
  for (let start = 0, end; start < written.length; start = end) {
    end = start + 1;
    if (written[start]?.kind !== 'break') continue;
    while (written[end]?.kind === 'break') end++;
    const before = written[start - 1];
    const after = written[end];
    const isBetweenWords = before && after && !/\s$/.test(before.text) && !/^\s/.test(after.text);
    if (!isBetweenWords || (after.kind === 'kept' && after.text.startsWith('<'))) continue;
    for (let index = start; index < end; index++) written[index] = { kind: 'syntax', text: '\\\n' };
  }
  return written;
}
