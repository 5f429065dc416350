/**
 * The ids of paragraphs in a text that stays as its author wrote it. They are put into the author's lines and taken out
 * of them; the lines are read back, and where they don't give what was asked for the text isn't touched at all.
 */
import { normalizeNewlines, withoutTrailingBlanks } from '../../base/text/lines.ts';
import { canonicalEditorMarkdown, paragraphIdentities } from './editor-document.ts';
import { paragraphIdSlots } from './paragraph-id-places.ts';
import { canHaveParagraphId, paragraphIdComment } from './paragraph-ids.ts';
import { velMoraSemanticTree } from './semantic-tree.ts';
import { semanticPlainText } from './text-blocks.ts';
import { serializeVelMoraSemanticTree } from './write-blocks.ts';
import type { ParagraphIdSlot } from './paragraph-id-places.ts';
import type { RichTextNode } from './record.ts';

export interface RichText {
  readonly tree: RichTextNode;
  /** What has a place for an id, in the order of `paragraphIdSlots`. */
  readonly blocks: readonly ParagraphIdBlock[];
}

export interface ParagraphIdBlock {
  readonly node: RichTextNode;
  readonly id?: string;
  /** It can be given one. */
  readonly holds: boolean;
}

export function readRichText(markdown: string): RichText {
  const tree = velMoraSemanticTree(markdown);
  return { tree, blocks: paragraphIdBlocks(tree) };
}

function paragraphIdBlocks(tree: RichTextNode): ParagraphIdBlock[] {
  const blocks: ParagraphIdBlock[] = [];
  const walk = (node: RichTextNode, opensItem: boolean) => {
    if (node.type !== 'paragraph' && node.type !== 'heading') {
      for (const [index, child] of (node.content ?? []).entries()) walk(child, node.type === 'listItem' && index === 0);
      return;
    }
    const id = node.attrs?.id;
    const hasPlace =
      typeof id === 'string' ||
      (opensItem && node.type === 'paragraph') ||
      semanticPlainText(node.content ?? []).trim() !== '';
    if (hasPlace) blocks.push({ node, ...(typeof id === 'string' && { id }), holds: canHaveParagraphId(node) });
  };
  walk(tree, false);
  return blocks;
}

/** The text in our own spelling, with these ids and no others. */
export function withParagraphIds({ tree, blocks }: RichText, ids: readonly (string | undefined)[]): string {
  const given = paragraphIdentities(blocks.map(({ holds }, index) => ({ held: ids[index], holds })));
  const idOf = new Map(blocks.map(({ node }, index) => [node, given[index]]));
  const withIds = (node: RichTextNode): RichTextNode => {
    if (!idOf.has(node)) return node.content ? { ...node, content: node.content.map(withIds) } : node;
    const { attrs: { id: _, ...others } = {}, ...plain } = node;
    const id = idOf.get(node);
    const attrs = { ...others, ...(id !== undefined && { id }) };
    return { ...plain, ...(Object.keys(attrs).length > 0 && { attrs }) };
  };
  return serializeVelMoraSemanticTree(withIds(tree));
}

/** The spelling with the ids of the words, when it says the same as they do. */
export function spellingWithParagraphIds(spelling: string, words: string): string | undefined {
  const ids = readRichText(words).blocks.map(({ id }) => id);
  return respellings(spelling, ids).find((respelled) => canonicalEditorMarkdown(respelled) === words);
}

/** The spelling without ids, unless it can't be written without them. */
export function spellingWithoutParagraphIds(spelling: string): string | undefined {
  const words = canonicalEditorMarkdown(withParagraphIds(readRichText(spelling), []));
  return respellings(spelling, []).find((respelled) => canonicalEditorMarkdown(respelled) === words);
}

/**
 * The lines without an id may belong together: then the one that held it has to stay as a blank one. Only reading them
 * tells.
 */
function respellings(spelling: string, ids: readonly (string | undefined)[]): string[] {
  const respelled = respellParagraphIds(spelling, ids);
  const apart = respelled === undefined ? undefined : respellParagraphIds(spelling, ids, true);
  return [respelled, apart].filter((text) => text !== undefined);
}

/**
 * Writes the ids into the author's lines, one for each place; none at all take every id away. An id that stays where it
 * is keeps its blanks.
 *
 * @param keepsLines a line that held nothing but an id stays as a blank one when words follow
 */
export function respellParagraphIds(
  markdown: string,
  ids: readonly (string | undefined)[],
  keepsLines = false,
): string | undefined {
  const text = normalizeNewlines(markdown);
  const slots = paragraphIdSlots(text);
  const { blocks } = readRichText(text);
  if (slots?.length !== blocks.length || (ids.length > 0 && ids.length !== slots.length)) return undefined;

  const lines = text.split('\n');
  const edits: LineEdit[] = [];
  const emptied: number[] = [];
  for (const [index, slot] of slots.entries()) {
    const id = ids[index];
    if (id === blocks[index]!.id) continue;
    for (const place of slot.identity) {
      if ('whole' in place) emptied.push(place.line);
      else edits.push({ ...place, text: '' });
    }
    if (id !== undefined) edits.push(insertionOf(id, slot, lines[slot.line]!, blocks[index]!.node));
  }

  // From the end, so that earlier places stay where they are. What is put in stands before what is taken out.
  for (const { line, from, to, text: inserted } of edits.toSorted((a, b) => b.from - a.from || b.to - a.to)) {
    const written = lines[line]!;
    lines[line] = written.slice(0, from) + inserted + written.slice(to);
  }
  for (const line of emptied.toSorted((a, b) => b - a)) {
    const next = lines[line + 1];
    const isFollowed = next !== undefined && /[^ \t>]/.test(next);
    if (keepsLines && isFollowed)
      lines[line] = withoutTrailingBlanks(lines[line]!.slice(0, lines[line]!.indexOf('<!--')));
    else lines.splice(line, 1);
  }
  return lines.join('\n');
}

interface LineEdit {
  readonly line: number;
  readonly from: number;
  readonly to: number;
  readonly text: string;
}

/** Blanks at the end that are words need a spelling of their own once an id stands behind them. */
function insertionOf(
  id: string,
  { line, column, breakless }: ParagraphIdSlot,
  written: string,
  { content = [] }: RichTextNode,
): LineEdit {
  const before = written.slice(0, column);
  const comment = ` ${paragraphIdComment(id)}`;
  if (breakless) {
    return { line, from: column, to: column, text: `${/[ \t]$/.test(before) ? '' : ' '}<br>${comment}` };
  }
  const end = withoutTrailingBlanks(before).length;
  const endsInBlank = end < column && /[ \t]$/.test(content.at(-1)?.text ?? '');
  if (!endsInBlank) return { line, from: end, to: end, text: comment };
  return { line, from: column - 1, to: column, text: `&#${before.charCodeAt(column - 1)};${comment}` };
}
