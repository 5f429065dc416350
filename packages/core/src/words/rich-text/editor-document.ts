/**
 * Words as the editor has them, and as they stand in the shared document. It is the same tree as the rich-text record
 * but for its lists, which are flat, and for what only a browser's editor asks for: attributes on everything, and text
 * in which each line break is a node.
 */
import { ownEntry, type PlainRecord } from '../../base/data/plain-data.ts';
import { presentationFieldSource } from '../markdown/field-syntax.ts';
import { type EditorNode, flattenListBlocks, nestListBlocks } from './editor-lists.ts';
import { fromEditorMarks, toEditorMarks, type EditorMark } from './editor-marks.ts';
import { canHaveParagraphId } from './paragraph-ids.ts';
import { opaqueInlineNode } from './read-inline.ts';
import { mergeMarkdownTextNodes } from './record.ts';
import { velMoraSemanticTree } from './semantic-tree.ts';
import { serializeVelMoraSemanticTree } from './write-blocks.ts';
import type { RichTextNode, TextMark } from './record.ts';
import type { TextSchema } from './semantic-tree.ts';

/** Throws a `MarkdownTableError` for what isn't a table where one is asked for. */
export function markdownToEditorDocument(markdown: string, schema: TextSchema = 'rich-text'): EditorNode {
  return toEditorDocument(velMoraSemanticTree(markdown, schema));
}

/** Throws a `MarkdownTableError` for a table that Markdown can't hold. */
export function editorDocumentToMarkdown(document: EditorNode, schema: TextSchema = 'rich-text'): string {
  const { content = [] } = document;
  const isEmpty = schema !== 'table' && content.length <= 1 && content.every(isEmptyParagraph);
  return isEmpty ? '' : serializeVelMoraSemanticTree(fromEditorDocument(document), schema);
}

/** The text as it is written once an editor has had it. */
export function canonicalEditorMarkdown(markdown: string, schema: TextSchema = 'rich-text'): string {
  return editorDocumentToMarkdown(markdownToEditorDocument(markdown, schema), schema);
}

/** An editor always has a block to type in. */
function toEditorDocument({ content = [] }: RichTextNode): EditorNode {
  const blocks = flattenListBlocks(content.flatMap(toEditorNodes));
  return { type: 'doc', content: blocks.length > 0 ? blocks : [{ type: 'paragraph' }] };
}

function fromEditorDocument({ content = [] }: EditorNode): RichTextNode {
  return { type: 'doc', content: nestListBlocks(content).flatMap(fromEditorNodes) };
}

/** Words without anything in them. An id or a place in a list doesn't count: there is nothing to see. */
function isEmptyParagraph({ type, attrs, content }: EditorNode): boolean {
  return type === 'paragraph' && !content?.length && !attrs?.list;
}

/** The words of one paragraph. */
export function inlineRecords(words: readonly EditorNode[]): RichTextNode[] {
  return mergeMarkdownTextNodes(words.flatMap(fromEditorNodes));
}

// Nodes

const LINE_FEED = '\n';

/** The node with everything in it. Lists stay as they are. */
function toEditorNodes(node: RichTextNode): EditorNode[] {
  const { type, attrs, content, text = '', raw = '', marks = [] } = node;
  switch (type) {
    case 'text':
      return textWithBreaks(text, editorMarks(marks));
    case 'hardBreak':
      return [{ type, attrs: { raw: '<br>' } }];
    case 'field': {
      const name = String(attrs?.name ?? '');
      presentationFieldSource(name);
      return [{ type, attrs: { name }, ...editorMarks(marks) }];
    }
    case 'opaqueInline': {
      const kept = opaqueInlineNode(raw, marks);
      return [{ type, attrs: { raw: kept.raw }, ...editorMarks(kept.marks ?? []) }];
    }
    case 'opaque':
      return [{ type, attrs: { raw } }];
    case 'codeBlock': {
      const language = attrs?.language || null;
      return [{ type, attrs: { language }, ...(text && { content: [{ type: 'text', text }] }) }];
    }
    default: {
      const inside = content?.flatMap(toEditorNodes) ?? [];
      if (type === 'blockquote' && inside.length === 0) inside.push({ type: 'paragraph' }); // a place to type in
      return [{ type, ...(attrs && { attrs: { ...attrs } }), ...(inside.length > 0 && { content: inside }) }];
    }
  }
}

function textWithBreaks(text: string, marks: Pick<EditorNode, 'marks'>): EditorNode[] {
  const lines = text.split(LINE_FEED);
  return lines.flatMap((line, index): EditorNode[] => [
    ...(index > 0 ? [{ type: 'hardBreak', attrs: { raw: LINE_FEED }, ...marks }] : []),
    ...(line ? [{ type: 'text', text: line, ...marks }] : []),
  ]);
}

function editorMarks(marks: readonly TextMark[]): Pick<EditorNode, 'marks'> {
  const converted = toEditorMarks(marks);
  return converted.length > 0 ? { marks: converted } : {};
}

function fromEditorNodes(node: EditorNode): RichTextNode[] {
  const { type, content = [], text = '', marks = [] } = node;
  const attrs = presentAttributes(node.attrs);
  const raw = String(attrs?.raw ?? '');
  switch (type) {
    case 'text':
      return text ? [{ type, text, ...recordMarks(marks) }] : [];
    case 'hardBreak':
      return [raw === LINE_FEED ? { type: 'text', text: LINE_FEED, ...recordMarks(marks) } : { type }];
    case 'field': {
      const name = String(attrs?.name ?? '');
      presentationFieldSource(name);
      return [{ type, attrs: { name }, ...recordMarks(marks.filter((mark) => mark.type !== 'code')) }];
    }
    case 'opaqueInline':
      return [opaqueInlineNode(raw, fromEditorMarks(marks))];
    case 'opaque':
      return [{ type, raw }];
    case 'codeBlock': {
      const language = String(attrs?.language ?? '');
      return [{ type, attrs: { language }, text: content.map((each) => each.text ?? '').join('') }];
    }
    case 'horizontalRule':
      return [{ type }];
    default: {
      const inside = mergeMarkdownTextNodes(content.flatMap(fromEditorNodes));
      return [{ type: type as RichTextNode['type'], ...(attrs && { attrs }), content: inside }];
    }
  }
}

function recordMarks(marks: readonly EditorMark[]): Pick<RichTextNode, 'marks'> {
  const converted = fromEditorMarks(marks);
  return converted.length > 0 ? { marks: converted } : {};
}

/** An editor gives every attribute that a node can have, and null for those that it hasn't. */
function presentAttributes(attrs: PlainRecord = {}): Record<string, unknown> | undefined {
  const present = Object.entries(attrs).filter(([, value]) => value !== null && value !== undefined);
  return present.length > 0 ? Object.fromEntries(present) : undefined;
}

// Blocks and their ids

/** The blocks in order, those of a quote in its place. A quote without any has an empty paragraph. */
export function editorLeafBlocks({ content = [] }: EditorNode): EditorNode[] {
  return content.flatMap((block) => {
    if (block.type !== 'blockquote') return [block];
    return block.content?.length ? editorLeafBlocks(block) : [{ type: 'paragraph' }];
  });
}

export function editorBlockHoldsId({ type, content }: EditorNode): boolean {
  return canHaveParagraphId({ type: type as RichTextNode['type'], content: (content ?? []) as RichTextNode[] });
}

/** Whether the block can be told by what it says. */
export function editorBlockHasWords({ content = [] }: EditorNode): boolean {
  return content.some(({ type, text = '' }) => (type === 'text' ? text.trim() !== '' : type !== 'hardBreak'));
}

export interface BlockIdentity {
  /** The id that the block says it has. */
  readonly stated?: string | undefined;
  /** The id that its words had before. */
  readonly held?: string | undefined;
  readonly holds: boolean;
}

/**
 * The id of each block, and no id twice. What a block says comes before what it had; where several say the same, the
 * one that had it keeps it, and else the first one.
 */
export function paragraphIdentities(blocks: readonly BlockIdentity[]): (string | undefined)[] {
  const ids: (string | undefined)[] = Array.from(blocks, () => undefined);
  const taken = new Set<string>();
  const give = (idOf: (block: BlockIdentity) => string | undefined) => {
    for (const [index, block] of blocks.entries()) {
      const id = block.holds && ids[index] === undefined ? idOf(block) : undefined;
      if (id === undefined || taken.has(id)) continue;
      ids[index] = id;
      taken.add(id);
    }
  };
  give(({ stated, held }) => (stated === held ? stated : undefined));
  give(({ stated }) => stated);
  give(({ held }) => held);
  return ids;
}

export function statedId({ attrs }: EditorNode): string | undefined {
  const id = ownEntry(attrs, 'id');
  return typeof id === 'string' ? id : undefined;
}
