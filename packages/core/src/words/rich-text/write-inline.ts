/**
 * Words as Markdown that reads back as the same words, with the same links. Delimiters that stand against each other can
 * mean something else than was written, so the text is read back. Where it differs, three safer ways are tried, one after
 * the other. Each is worked out from the words alone: so what was read back is written in the same way again.
 */
import { BoundedCache } from '../../base/caches/bounded-cache.ts';
import { mayHoldAddress } from '../markdown/bare-links.ts';
import { oneLineCode } from './escapes.ts';
import { asWords } from './foreign-nodes.ts';
import { canonicalMarks, isMarkdownLinkMark } from './marks.ts';
import { mergeMarkdownTextNodes } from './record.ts';
import { sameInline } from './same-inline.ts';
import { velMoraSemanticTree } from './semantic-tree.ts';
import { writeInlineRuns } from './write-runs.ts';
import type { RichTextNode } from './record.ts';
import type { InlinePlace } from './write-runs.ts';

/** By the words and where they stand: who types changes one paragraph, and all of its text is written. */
const knownWords = new BoundedCache<string, string>(2_000_000, ({ length }) => length);

export function inlineMarkdown(given: readonly RichTextNode[], place: InlinePlace): string {
  if (place.links) return inlineWritten(given, place);
  return knownWords.get(JSON.stringify([given, place]), () => inlineWritten(given, place));
}

function inlineWritten(given: readonly RichTextNode[], place: InlinePlace): string {
  const nodes = writableNodes(asWords(given));
  const markdown = writeInlineRuns(nodes, place);
  if (!nodes.some(mayMislead) || readsBack(nodes, markdown, place)) return markdown;

  const words = mergeMarkdownTextNodes(nodes.map(withoutSpaceMarks)).flatMap(wordByWord).map(withoutSpaceMarks);
  for (const write of [asTheyAre, withMisreadApart, allApart]) {
    const way = write(words, place);
    const written = writeInlineRuns(way.nodes, place, way.apart);
    if (readsBack(way.nodes, written, place)) return written;
  }
  return markdown;
}

/** Words with those runs among them that get a span of their own. */
interface Way {
  readonly nodes: readonly RichTextNode[];
  readonly apart?: ReadonlySet<RichTextNode>;
}

const asTheyAre = (nodes: readonly RichTextNode[]): Way => ({ nodes });

/** Spans without attributes keep runs apart, and kept Markdown on one line begins no block. */
function allApart(nodes: readonly RichTextNode[]): Way {
  const written = nodes.map(onOneLine);
  return { nodes: written, apart: new Set(written.filter(mayMislead)) };
}

/** Delimiters meet only where no white space stands between them, so each such stretch is tried by itself. */
function withMisreadApart(nodes: readonly RichTextNode[], place: InlinePlace): Way {
  const written: RichTextNode[] = [];
  const apart = new Set<RichTextNode>();
  for (let start = 0, end; start < nodes.length; start = end) {
    end = stretchEnd(nodes, start);
    const way = safeStretch(nodes.slice(start, end), spaceAtEnd(nodes[start - 1]), place);
    for (const node of way.nodes) written.push(node);
    for (const node of way.apart ?? []) apart.add(node);
  }
  return { nodes: written, apart };
}

/** @param space what stands between the stretch and the words before it */
function safeStretch(nodes: readonly RichTextNode[], space: string | undefined, place: InlinePlace): Way {
  if (!nodes.some(mayMislead)) return { nodes };
  const { ending: _, ...here } = place;
  const before: RichTextNode[] = space === undefined ? [] : [{ type: 'text', text: `a${space}` }];
  const isSafe = ({ nodes: runs, apart }: Way) => {
    const words = [...before, ...runs];
    return readsBack(words, writeInlineRuns(words, here, apart), here);
  };
  if (isSafe({ nodes })) return { nodes };
  const flat = { nodes: nodes.map(onOneLine) };
  return nodes.some(({ raw }) => raw?.includes('\n')) && isSafe(flat) ? flat : allApart(nodes);
}

function stretchEnd(nodes: readonly RichTextNode[], start: number): number {
  let end = start + 1;
  while (end < nodes.length && !/\s$/.test(nodes[end - 1]!.text ?? '') && !/^\s/.test(nodes[end]!.text ?? '')) end++;
  return end;
}

function spaceAtEnd(node: RichTextNode | undefined): string | undefined {
  return node && (node.text ?? '').slice((node.text ?? '').trimEnd().length);
}

// ——— Words as Markdown can write them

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
    const { text = '' } = node;
    const start = isDelimited(node) ? text.length - text.trimStart().length : 0;
    const end = isDelimited(node) ? Math.max(start, text.trimEnd().length) : text.length;
    if (start === 0 && end === text.length) pieces.push(node);
    else {
      for (const piece of [text.slice(0, start), text.slice(start, end), text.slice(end)]) {
        if (piece) pieces.push({ ...node, text: piece });
      }
    }
  }
  return pieces;
}

function isDelimited({ marks = [] }: RichTextNode): boolean {
  return marks.some((mark) => typeof mark === 'string' && mark !== 'code');
}

function withoutSpaceMarks(node: RichTextNode): RichTextNode {
  if (node.type !== 'text' || node.text?.trim() || !isDelimited(node)) return node;
  const { marks, ...plain } = node;
  const others = marks!.filter((mark) => typeof mark !== 'string');
  return others.length > 0 ? { ...plain, marks: others } : plain;
}

/** Plain words and addresses each by itself, so that no more of them are kept apart than need be. */
function wordByWord(node: RichTextNode): readonly RichTextNode[] {
  const isMarked = node.marks?.some((mark) => typeof mark === 'string');
  if (node.type !== 'text' || (isMarked && !holdsLinks(node))) return [node];
  return (node.text?.match(/\s+|\S+/g) ?? []).map((text) => ({ ...node, text }));
}

function onOneLine(node: RichTextNode): RichTextNode {
  return node.raw?.includes('\n') ? { ...node, raw: node.raw.replace(/\s*\n\s*/g, ' ') } : node;
}

/** Whether Markdown other than spans and links stands around the words, or instead of them. */
function mayMislead(node: RichTextNode): boolean {
  if (node.type === 'opaqueInline') return true;
  return Boolean(node.text?.trim()) && (node.marks?.some((mark) => typeof mark === 'string') || holdsLinks(node));
}

// ——— Reading back

function readsBack(nodes: readonly RichTextNode[], markdown: string, place: InlinePlace): boolean {
  return sameInline(nodes.flatMap(withLinks), readBackInline(markdown, place));
}

/** Whether addresses may stand bare in the words, where a reader makes links of them. */
function holdsLinks({ type, text = '', marks = [] }: RichTextNode): boolean {
  return type === 'text' && !marks.some((mark) => mark === 'code' || isMarkdownLinkMark(mark)) && mayHoldAddress(text);
}

/** The words with the links that they show wherever they stand. */
function withLinks(node: RichTextNode): readonly RichTextNode[] {
  if (!holdsLinks(node)) return [node];
  return wordByWord({ type: 'text', text: node.text ?? '' }).flatMap((word) => {
    const shown = mayHoldAddress(word.text ?? '') ? readBackInline(writeInlineRuns([word], ALONE), ALONE) : [word];
    return shown.map((piece) => ({ ...piece, marks: canonicalMarks([...(node.marks ?? []), ...(piece.marks ?? [])]) }));
  });
}

const ALONE: InlinePlace = { definitions: '', words: 'inline' };

/** What the Markdown gives when it is read where it stands; nothing when it isn't one run of words there. */
function readBackInline(markdown: string, place: InlinePlace): readonly RichTextNode[] {
  const { words, opensItem, listItem, links } = place;
  const options = { bareLinks: true, ...(links && { links }) };
  if (words === 'inline') return wordsOf(velMoraSemanticTree(markdown, 'inline', { bareLinks: true }).content);
  const read = (text: string) => velMoraSemanticTree(text, 'rich-text', options).content;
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
