/**
 * Runs of words with marks as Markdown.
 *
 * Marks become delimiters. What has no delimiter becomes an attributed span around them, so spans are outermost, then
 * links, then delimiters. Delimiters that stand against each other can mean something else than was written: such text
 * is read back, and where it differs, the runs get spans without attributes, which keep them apart.
 */
import { canonicalHexColor, isHexColor } from '../../base/colors/colors.ts';
import { BASELINE_TAGS } from '../markdown/inline-stretches.ts';
import { presentationFieldSource } from '../markdown/field-syntax.ts';
import { codeSpan, escapeLeadingBlank, escapeRuns } from './escapes.ts';
import { linkTarget } from './link-destinations.ts';
import { canonicalMarks, isMarkdownLinkMark } from './marks.ts';
import { sameRun } from './record.ts';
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

export function readableInlineRuns(nodes: readonly RichTextNode[], place: InlinePlace): ReadableWriting {
  const apart = new Uint8Array(nodes.length);
  const mayStandApart = nodes.map(hasDelimiters);
  if (!mayStandApart.includes(true)) return { output: writeInlineRuns(nodes, place, apart), readsBack: false };

  for (let pass = 1; ; pass++) {
    const output = writeInlineRuns(nodes, place, apart);
    const misread = inlineDifference(nodes, readBackInline(output, place));
    if (misread === undefined) return { output, readsBack: true };
    const [start, end] = pass < MAX_PASSES ? touchingRuns(nodes, misread) : [0, nodes.length];
    const changed = keepApart(apart, mayStandApart, start, end) || keepApart(apart, mayStandApart, 0, nodes.length);
    if (!changed) return { output: writeInlineRuns(nodes, place, new Uint8Array(nodes.length)), readsBack: false };
  }
}

/** Whether Markdown other than spans and links stands around the words, or instead of them. */
function hasDelimiters(node: RichTextNode): boolean {
  return node.type === 'opaqueInline' || (node.marks?.some((mark) => typeof mark === 'string') ?? false);
}

function keepApart(apart: Uint8Array, may: readonly boolean[], start: number, end: number): boolean {
  let changed = false;
  for (let index = start; index < end; index++) {
    if (!may[index] || apart[index]) continue;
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
  const { words, opensItem, links } = place;
  if (words === 'inline') return velMoraSemanticTree(markdown, 'inline').content?.[0]?.content ?? [];
  const options = links ? { links } : {};
  const text = words === 'heading' ? `# ${markdown}` : opensItem ? `- ${markdown.replaceAll('\n', '\n  ')}` : markdown;
  const { content = [] } = velMoraSemanticTree(text, 'rich-text', options);
  const blocks = opensItem && content.length === 1 ? (content[0]?.content?.[0]?.content ?? []) : content;
  return blocks.length === 1 ? (blocks[0]?.content ?? []) : [];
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
    const joins = apart[index] ? isApart && sameRun(nodes[index - 1]!, node) : !isApart;
    if (run.length > 0 && (own !== attributes || !joins)) finishRun();
    attributes = own;
    isApart = apart[index] === 1;
    run.push(node);
  }
  if (run.length > 0) finishRun();
  if (ending) pieces.push({ kind: 'ending', text: ending });

  const text = escapeRuns(beginsBlock ? backslashBreaks(pieces) : pieces, 'text', place, beginsBlock);
  return beginsBlock && /^(?: {4}| {0,3}\t|[ \t]*$)/.test(text) && text ? escapeLeadingBlank(text) : text;
}

/** What stands in the braces of a span for these marks. */
export function spanAttributeText(marks: readonly TextMark[]): string {
  if (marks.every((mark) => typeof mark === 'string')) return '';
  const written = canonicalMarks(marks).map((mark) => {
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
    const written = markRuns(nodes.slice(start, end), place);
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
function markRuns(nodes: readonly RichTextNode[], place: InlinePlace): WrittenPiece[] {
  const writer = new DelimitedWriter();
  for (const node of nodes) {
    const marks = (node.marks ? canonicalMarks(node.marks) : []).filter((mark) => typeof mark === 'string');
    const delimited = marks.filter((mark) => mark !== 'code');
    switch (node.type) {
      case 'text': {
        const { text = '' } = node;
        if (marks.includes('code')) {
          if (text) writer.write('syntax', codeSpan(text), []);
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
  return pieces.map((piece, index) => {
    if (piece.kind !== 'break') return piece;
    const before = pieces.findLast((each, at) => at < index && each.kind !== 'break')?.text ?? '';
    const after = pieces.find((each, at) => at > index && each.kind !== 'break');
    const staysTag = /^$|\s$/.test(before) || !after || /^\s/.test(after.text);
    return staysTag || (after.kind === 'kept' && after.text.startsWith('<')) ? piece : { kind: 'syntax', text: '\\\n' };
  });
}
