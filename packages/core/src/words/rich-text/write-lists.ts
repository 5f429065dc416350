/**
 * Blocks below each other, and the lists that hold such blocks. What stands between two blocks, and the marker of a
 * list, decide whether they are read as two blocks or as one.
 */
import { listItemMarker, markdownBlockSeparator, takesAlternateMarker } from '../markdown/block-separators.ts';
import { escapeLeadingBlank } from './escapes.ts';
import { asBlocks } from './foreign-nodes.ts';
import { missingHtmlCloser } from './kept-html.ts';
import { editorListKind, isList } from './record.ts';
import type { ListKind, PrecedingBlock } from '../markdown/block-separators.ts';
import type { WritingContext } from './escapes.ts';
import type { RichTextNode } from './record.ts';

/** @param alternate a list takes the other marker of its kind */
export type BlockWriter = (block: RichTextNode, context: WritingContext, alternate: boolean) => string;

/** What was written last. */
interface WrittenBlock {
  readonly kind: PrecedingBlock;
  readonly list?: { readonly kind: ListKind; readonly alternate: boolean };
  /** What it lacks so that something can stand behind it. */
  readonly closer?: string | undefined;
}

export function joinBlocks(
  blocks: readonly RichTextNode[],
  context: WritingContext,
  writeBlock: BlockWriter,
  separator: typeof markdownBlockSeparator = () => '\n\n',
  opening?: WrittenBlock,
): string {
  let markdown = '';
  let previous = opening;
  for (const block of asBlocks(blocks)) {
    const kind = isList(block) ? editorListKind(block) : undefined;
    const alternate = kind !== undefined && takesAlternateMarker(kind, previous?.list);
    let written = writeBlock(block, { ...context, opensItem: context.opensItem === true && !previous }, alternate);
    if (!written) continue;
    // Indented, it would belong to the last item of the list.
    if (previous?.list && /^\s/.test(written)) {
      written = block.type === 'paragraph' ? escapeLeadingBlank(written) : written.trimStart();
    }
    if (previous) {
      const isBare = /^(?:[-*]|\d+[.)])(?:\n|$)/.test(written);
      const list = kind && { kind, start: listStart(block), bare: isBare };
      if (previous.closer) markdown += `\n${previous.closer}`;
      markdown += separator(previous.kind, list);
    }
    markdown += written;
    if (kind) previous = { kind: 'list', list: { kind, alternate } };
    else if (block.type === 'paragraph' && !written.startsWith('<br>')) previous = { kind: 'words' };
    else previous = { kind: 'other', closer: block.type === 'opaque' ? missingHtmlCloser(written) : undefined };
  }
  return markdown;
}

export function listMarkdown(
  list: RichTextNode,
  context: WritingContext,
  writeBlock: BlockWriter,
  alternate: boolean,
): string {
  const kind = editorListKind(list);
  const items = (list.content ?? []).map((item, index) => {
    const marker = listItemMarker(kind, Math.min(listStart(list) + index, LAST_NUMBER), alternate);
    const blocks = item.type === 'listItem' ? (item.content ?? []) : [item];
    return listItemMarkdown(blocks, { ...context, listItem: true }, writeBlock, marker);
  });
  return items.join('\n');
}

/** The greatest number that a list marker can have. */
const LAST_NUMBER = 999_999_999;

function listStart(list: RichTextNode): number {
  const start = Number(list.attrs?.start ?? 1);
  return Number.isInteger(start) && start >= 0 && start <= LAST_NUMBER ? start : 1;
}

function listItemMarkdown(
  blocks: readonly RichTextNode[],
  context: WritingContext,
  writeBlock: BlockWriter,
  marker: string,
): string {
  const [first, second] = blocks;
  // An item that begins with a list is read with an empty paragraph before it, so that one isn't written.
  const opensWithList = second !== undefined && isList(second) && first !== undefined && isEmptyParagraph(first);
  let body = opensWithList
    ? joinBlocks(blocks.slice(1), context, writeBlock, markdownBlockSeparator, { kind: 'opening' })
    : joinBlocks(blocks, { ...context, opensItem: true }, writeBlock, markdownBlockSeparator);
  if (!body) body = '<br>';
  if (/^[ \t]/.test(body)) body = `\n${body}`;

  const [opening, ...others] = body.split('\n');
  const indentation = ' '.repeat(marker.length);
  return [opening ? marker + opening : marker.trimEnd(), ...others.map((line) => line && indentation + line)].join(
    '\n',
  );
}

function isEmptyParagraph(node: RichTextNode): boolean {
  return node.type === 'paragraph' && !node.content?.length && node.attrs?.id === undefined;
}
