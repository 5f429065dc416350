/**
 * Words changed where they stand. Whoever finds and replaces, mends spelling or lets an agent edit names a block, a
 * stretch of its plain text and what to put there; marks and everything around stay as they are.
 *
 * The plain text is tied to the nodes that it comes from, so a stretch that was found in the Markdown can also be
 * changed in an editor's document, which has the same words in other nodes.
 */
import { appendTo } from '../../base/data/lists.ts';
import { isRecord } from '../../base/data/plain-data.ts';
import type { TextRange } from '../../base/text/lines.ts';
import { authored } from '../../messages/author-message.ts';
import { requireStableId } from '../../values/ids.ts';
import { assertExactKeys } from '../../values/record-keys.ts';
import { velMoraSemanticTree } from './semantic-tree.ts';
import { textBlockWalk } from './text-blocks.ts';
import { serializeVelMoraSemanticTree } from './write-blocks.ts';
import type { TextReplacementTarget } from '../../edits/operations.ts';
import type { RichTextNode } from './record.ts';
import type { TextSchema } from './semantic-tree.ts';

/** A node of the rich-text record or of an editor. */
export interface WordsNode {
  readonly type: string;
  readonly text?: string;
  readonly content?: readonly WordsNode[];
}

/** A stretch of a block's text, and the stretch of a node's own text that it is. */
export interface TextSpan {
  readonly path: readonly number[];
  readonly from: number;
  readonly to: number;
  readonly sourceFrom: number;
  readonly sourceTo: number;
}

export interface TextSearchBlock {
  readonly path: readonly number[];
  readonly text: string;
  readonly spans: readonly TextSpan[];
}

export type TextReplacement = TextReplacementTarget['replacements'][number];

/** Stands for what is no text: a field, or inline Markdown that is kept as written. */
const INLINE_OBJECT = '\ufffc';

export function textSearchBlocks(tree: WordsNode): TextSearchBlock[] {
  return Array.from(textBlockWalk(tree as RichTextNode), ({ node, path }) => {
    const spans: TextSpan[] = [];
    let text = '';
    const add = (words: string, at: readonly number[]) => {
      if (!words) return;
      const from = text.length;
      text += words;
      spans.push({ path: at, from, to: text.length, sourceFrom: 0, sourceTo: words.length });
    };
    const walk = (inline: WordsNode, at: readonly number[]) => {
      if (inline.type === 'hardBreak') add('\n', at);
      else if (isInlineObject(inline)) text += INLINE_OBJECT;
      else if (inline.content) for (const [index, child] of inline.content.entries()) walk(child, [...at, index]);
      else add(inline.text ?? '', at);
    };
    if (node.type !== 'opaque') walk(node, path);
    return { path, text, spans };
  });
}

function isInlineObject({ type }: WordsNode): boolean {
  return type === 'field' || type === 'opaqueInline';
}

/** Where inline objects stand. The same character may also have been typed. */
function objectOffsets({ text, spans }: TextSearchBlock, { start, end }: TextRange = { start: 0, end: text.length }) {
  const offsets: number[] = [];
  let span = 0;
  for (let at = text.indexOf(INLINE_OBJECT, start); at >= 0 && at < end; at = text.indexOf(INLINE_OBJECT, at + 1)) {
    while (span < spans.length && spans[span]!.to <= at) span++;
    if (!spans[span] || spans[span]!.from > at) offsets.push(at);
  }
  return offsets;
}

/** The parts of the nodes that the range covers. A part that has another length in its node is taken as a whole. */
export function textSearchRangeSpans({ spans }: TextSearchBlock, { start, end }: TextRange): TextSpan[] {
  return spans.flatMap((span): TextSpan[] => {
    const [from, to] = [Math.max(start, span.from), Math.min(end, span.to)];
    if (from >= to) return [];
    const isSameLength = span.to - span.from === span.sourceTo - span.sourceFrom;
    if (!isSameLength) return [{ ...span, from, to }];
    const shift = span.sourceFrom - span.from;
    return [{ path: span.path, from, to, sourceFrom: from + shift, sourceTo: to + shift }];
  });
}

// Requests

export function assertTextReplacementTargets(targets: unknown): asserts targets is readonly TextReplacementTarget[] {
  if (!Array.isArray(targets) || targets.length === 0) {
    throw new TypeError('replaceText.targets must contain at least one target.');
  }
  const named = new Set<string>();
  for (const target of targets as readonly unknown[]) {
    const { slideId, objectId, before, replacements } = fieldsOf(target, TARGET_KEYS);
    requireStableId(slideId, ['replaceText', 'slideId']);
    if (objectId !== null) requireStableId(objectId, ['replaceText', 'objectId']);
    if (typeof before !== 'string') throw new TypeError('replaceText.before must be the current Markdown text.');
    const name = `${slideId} ${objectId ?? ''}`;
    if (named.has(name)) throw new TypeError('replaceText cannot address the same text twice.');
    named.add(name);

    if (!Array.isArray(replacements) || replacements.length === 0) {
      throw new TypeError('replaceText needs at least one range per target.');
    }
    for (const replacement of replacements as readonly unknown[]) {
      if (!isReplacement(fieldsOf(replacement, REPLACEMENT_KEYS))) {
        throw new TypeError('replaceText ranges need integer offsets and a string value.');
      }
    }
  }
}

const TARGET_KEYS = ['slideId', 'objectId', 'before', 'replacements'] as const;
const REPLACEMENT_KEYS = ['block', 'start', 'end', 'value'] as const;

function fieldsOf<Key extends string>(value: unknown, keys: readonly Key[]): { readonly [K in Key]: unknown } {
  const record = isRecord(value) ? value : {};
  assertExactKeys(record, keys, ['replaceText']);
  return record as { readonly [K in Key]: unknown };
}

function isReplacement({ block, start, end, value }: { readonly [K in keyof TextReplacement]: unknown }): boolean {
  return [block, start, end].every(Number.isSafeInteger) && typeof value === 'string';
}

/** The replacements from the last to the first, so that each leaves the places of the others as they are. */
export function orderedTextReplacements(
  blocks: readonly TextSearchBlock[],
  replacements: readonly TextReplacement[] | undefined,
): TextReplacement[] {
  if (!replacements?.length) throw new TypeError('Text replacement needs at least one range.');
  const ordered = replacements.toSorted((a, b) => b.block - a.block || b.start - a.start);
  for (const [index, replacement] of ordered.entries()) {
    const { block: number, start, end } = replacement;
    const block = blocks[number];
    if (!isReplacement(replacement) || !block || start < 0 || start >= end || end > block.text.length) {
      throw new RangeError('Text replacement range is outside its text block.');
    }
    const next = ordered[index - 1];
    if (next?.block === number && end > next.start) throw new RangeError('Text replacement ranges overlap.');
    if (objectOffsets(block, replacement).length > 0) throw authored(new RangeError(), { code: 'edit.replace-field' });
    if ([start, end].some((at) => /^[\ud800-\udbff][\udc00-\udfff]$/.test(block.text.slice(at - 1, at + 1)))) {
      throw new RangeError('Text replacement splits a Unicode character.');
    }
  }
  return ordered;
}

// In Markdown

interface NodeEdit {
  readonly from: number;
  readonly to: number;
  readonly value: string;
}

export function replaceMarkdownText(
  markdown: string,
  schema: TextSchema,
  replacements: readonly TextReplacement[],
): string {
  const tree = velMoraSemanticTree(markdown, schema);
  const blocks = textSearchBlocks(tree);
  /** By the path of the node, from the last to the first. */
  const edits = new Map<string, NodeEdit[]>();
  for (const replacement of orderedTextReplacements(blocks, replacements)) {
    const pieces = textSearchRangeSpans(blocks[replacement.block]!, replacement);
    for (const [index, { path, sourceFrom, sourceTo }] of [...pieces.entries()].reverse()) {
      const edit = { from: sourceFrom, to: sourceTo, value: index === 0 ? replacement.value : '' };
      appendTo(edits, path.join(), edit);
    }
  }
  return serializeVelMoraSemanticTree(withEdits(tree, '', edits)[0]!, schema);
}

function withEdits(node: RichTextNode, path: string, edits: ReadonlyMap<string, readonly NodeEdit[]>): RichTextNode[] {
  const own = edits.get(path);
  if (own) return editedNode(node, own);
  if (!node.content) return [node];
  const content = node.content.flatMap((child, index) =>
    withEdits(child, path ? `${path},${index}` : `${index}`, edits),
  );
  return [{ ...node, content }];
}

/** A backslash before a line feed is a line break, where there can be one. */
function editedNode(node: RichTextNode, edits: readonly NodeEdit[]): RichTextNode[] {
  const isBreak = node.type === 'hardBreak';
  const written = isBreak ? '\n' : (node.text ?? '');
  const marks = node.marks ?? [];
  const takesBreaks =
    node.type !== 'codeBlock' &&
    !marks.some((mark) => mark === 'code' || (typeof mark !== 'string' && mark.type === 'link'));
  const pieces: string[] = [];
  let start = 0;
  for (const { from, to, value } of edits.toReversed()) {
    pieces.push(written.slice(start, from), value);
    start = to;
  }
  pieces.push(written.slice(start));
  if (!takesBreaks) return [{ ...node, text: pieces.join('') }];

  // A backslash that already stood in the text is one.
  const nodes: RichTextNode[] = [];
  let text = '';
  const close = () => {
    if (text) nodes.push({ type: 'text', text, ...(marks.length > 0 && { marks }) });
    text = '';
  };
  for (const [index, piece] of pieces.entries()) {
    const [first = '', ...others] = index % 2 === 1 ? piece.split('\\\n') : [piece];
    text += first;
    for (const part of others) {
      close();
      nodes.push({ type: 'hardBreak' });
      text = part;
    }
  }
  close();
  return nodes;
}

// In an editor

/** All blocks as one text, with a line feed between them. */
interface JoinedText {
  readonly text: string;
  readonly starts: readonly number[];
  readonly spans: readonly TextSpan[];
}

function joinedText(blocks: readonly TextSearchBlock[]): JoinedText {
  const starts: number[] = [];
  const spans: TextSpan[] = [];
  let start = 0;
  for (const block of blocks) {
    starts.push(start);
    for (const span of block.spans) spans.push({ ...span, from: span.from + start, to: span.to + start });
    start += block.text.length + 1;
  }
  return { text: blocks.map(({ text }) => text).join('\n'), starts, spans };
}

/** Stretches of both texts that stand for each other. */
interface Match {
  readonly from: number;
  readonly to: number;
  readonly editorFrom: number;
  readonly editorTo: number;
}

/**
 * The blocks of the Markdown with spans that lead into the editor's tree. Both have the same words; what stands between
 * them may be spelled otherwise.
 */
export function mapMarkdownTextSearchBlocks(
  markdown: string,
  schema: TextSchema,
  editorTree: WordsNode,
): TextSearchBlock[] {
  const blocks = textSearchBlocks(velMoraSemanticTree(markdown, schema));
  const written = joinedText(blocks);
  const editor = joinedText(textSearchBlocks(editorTree));
  const mapped = blocks.map((): TextSpan[] => []);
  let [block, first] = [0, 0];
  for (const match of matchesOf(written.text, editor.text)) {
    while (first < editor.spans.length && editor.spans[first]!.to <= match.editorFrom) first++;
    for (let index = first; index < editor.spans.length && editor.spans[index]!.from < match.editorTo; index++) {
      const piece = mappedSpan(editor.spans[index]!, match);
      while (block + 1 < blocks.length && written.starts[block + 1]! <= piece.from) block++;
      const start = written.starts[block]!;
      const [from, to] = [piece.from - start, Math.min(piece.to - start, blocks[block]!.text.length)];
      if (from >= to) continue; // the line feed between two blocks
      mapped[block]!.push({ ...piece, from, to });
    }
  }
  return blocks.map(({ path, text }, index) => ({ path, text, spans: mapped[index]! }));
}

function mappedSpan(span: TextSpan, { from, to, editorFrom, editorTo }: Match): TextSpan {
  const [start, end] = [Math.max(span.from, editorFrom), Math.min(span.to, editorTo)];
  const source = {
    path: span.path,
    sourceFrom: span.sourceFrom + start - span.from,
    sourceTo: span.sourceFrom + end - span.from,
  };
  if (to - from !== editorTo - editorFrom) return { ...source, from, to };
  return { ...source, from: from + start - editorFrom, to: from + end - editorFrom };
}

/** A backslash before a line feed belongs to the break. */
const WORD = /(?:(?!\\\n)\S)+/g;

function* matchesOf(written: string, editor: string): Generator<Match> {
  const [words, editorWords] = [[...written.matchAll(WORD)], [...editor.matchAll(WORD)]];
  if (words.length !== editorWords.length || words.some(([word], index) => word !== editorWords[index]![0])) {
    throw new RangeError('The Markdown match cannot be mapped to the current editor text.');
  }
  let [from, editorFrom] = [0, 0];
  for (const [index, word] of words.entries()) {
    const [to, editorTo] = [word.index, editorWords[index]!.index];
    yield* gapMatches(written.slice(from, to), editor.slice(editorFrom, editorTo), from, editorFrom);
    [from, editorFrom] = [to + word[0].length, editorTo + word[0].length];
    yield { from: to, to: from, editorFrom: editorTo, editorTo: editorFrom };
  }
  yield* gapMatches(written.slice(from), editor.slice(editorFrom), from, editorFrom);
}

/** An editor may have a break with the blanks or the backslash that spell it in Markdown. */
function* gapMatches(gap: string, editorGap: string, start: number, editorStart: number): Generator<Match> {
  if (gap === editorGap) {
    if (gap) yield { from: start, to: start + gap.length, editorFrom: editorStart, editorTo: editorStart + gap.length };
    return;
  }
  const pieces = editorGap.match(/ +\n|\\\n|[^]/g) ?? [];
  if (pieces.map((piece) => (piece.length > 1 ? '\n' : piece)).join('') !== gap) return;
  let editorFrom = editorStart;
  for (const [index, { length }] of pieces.entries()) {
    yield { from: start + index, to: start + index + 1, editorFrom, editorTo: editorFrom + length };
    editorFrom += length;
  }
}
