/**
 * Words as Markdown that reads back as the same words. Delimiters that stand against each other can mean something else
 * than was written. So the text is read back, and where it differs, its runs get spans without attributes, which keep
 * them apart.
 */
import { sameData } from '../../base/data/plain-data.ts';
import { oneLineCode } from './escapes.ts';
import { canonicalMarks } from './marks.ts';
import { mergeMarkdownTextNodes } from './record.ts';
import { inlineDifference } from './same-inline.ts';
import { velMoraSemanticTree } from './semantic-tree.ts';
import { writeInlineRuns } from './write-runs.ts';
import type { RichTextNode } from './record.ts';
import type { InlinePlace } from './write-runs.ts';

/** How often a paragraph is read back before all its runs are kept apart. */
const MAX_PASSES = 6;

/** How often words that came back a little different are written anew as they came back. */
const MAX_REWRITES = 3;

export function inlineMarkdown(given: readonly RichTextNode[], place: InlinePlace, rewrites = MAX_REWRITES): string {
  const nodes = writableNodes(given);
  const markdown = writeInlineRuns(nodes, place, new Uint8Array(nodes.length));
  if (!nodes.some(hasDelimiters)) return markdown;
  const misread = inlineDifference(nodes, readBackInline(markdown, place));
  if (misread === undefined) return markdown;

  const apart = runsMisreadAlone(nodes, place);
  keepApart(apart, nodes, ...touchingRuns(nodes, misread));
  for (let pass = 2; ; pass++) {
    const written = writeInlineRuns(nodes, place, apart);
    const read = readBackInline(written, place);
    const difference = inlineDifference(nodes, read);
    // White space may have lost delimiters, and without them fewer runs have to stand apart.
    if (difference === undefined) {
      const isSettled = rewrites === 0 || sameData(nodes, writableNodes(read));
      return isSettled ? written : inlineMarkdown(read, place, rewrites - 1);
    }
    const [start, end] = pass < MAX_PASSES ? touchingRuns(nodes, difference) : [0, nodes.length];
    const hasChanged = keepApart(apart, nodes, start, end) || keepApart(apart, nodes, 0, nodes.length);
    if (!hasChanged) return markdown;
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
  const pieces: RichTextNode[] = [];
  for (const node of mergeMarkdownTextNodes(written)) {
    const { text = '', marks } = node;
    const isDelimited = marks?.some((mark) => typeof mark === 'string' && mark !== 'code');
    const start = isDelimited ? text.length - text.trimStart().length : 0;
    const end = isDelimited ? Math.max(start, text.trimEnd().length) : text.length;
    if (start === 0 && end === text.length) pieces.push(node);
    else {
      for (const piece of [text.slice(0, start), text.slice(start, end), text.slice(end)]) {
        if (piece) pieces.push({ ...node, text: piece });
      }
    }
  }
  return pieces;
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
  if (words === 'inline') return wordsOf(velMoraSemanticTree(markdown, 'inline').content);
  const read = (text: string) => velMoraSemanticTree(text, 'rich-text', links ? { links } : {}).content;
  if (words === 'heading') return wordsOf(read(`# ${markdown}`));
  if (!listItem) return wordsOf(read(markdown));
  // In an item more lines begin a block, such as one with nothing but a tag.
  const above = opensItem ? '' : '___\n';
  const [list, ...others] = read(`- ${above}${markdown}`.replaceAll('\n', '\n  ')) ?? [];
  return others.length === 0 ? wordsOf(list?.content?.[0]?.content?.slice(above ? 1 : 0)) : [];
}

function wordsOf(blocks: readonly RichTextNode[] = []): readonly RichTextNode[] {
  return blocks.length === 1 ? (blocks[0]?.content ?? []) : [];
}
