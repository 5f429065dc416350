/**
 * Words as a shared text holds them: a run of characters with attributes. A block begins with a line feed whose
 * attributes say what kind of block it is; marks are attributes of letters. So two people can change the words, the
 * look and the kind of the same paragraph, and all of it stands.
 *
 * What is no letter is an embed with the type and the attributes of the editor's node. Attributes hold no lists and no
 * records in records, since the library compares them one level deep: the quotes around a block are JSON text.
 */
import { dataKey, isRecord, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { matchPresentationField } from '@velmora/core/words/markdown/field-syntax';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import { type EditorMark, editorMarkYields, isEditorMarkType } from '@velmora/core/words/rich-text/editor-marks';
import type { SharedText, SharedXmlText } from '../crdt.ts';

export interface DeltaInsert {
  readonly insert: string | PlainRecord;
  readonly attributes?: PlainRecord;
}

export type TextDelta = readonly DeltaInsert[];

/** A line break among the words of a block, as code has them. A line feed would begin another block. */
export const LINE_BREAK: PlainRecord = Object.freeze({ text: '\n' });

/** The attributes of a line feed that aren't the block's own. */
const BLOCK = 'block';
const QUOTES = 'quotes';
/** On a quote in the chain of a block: another one begins here. */
const START = 'start';

export function deltaOf(text: SharedText | SharedXmlText): TextDelta {
  return text.toDelta() as TextDelta;
}

// From the editor to the shared text

interface OpenQuote {
  readonly attrs: PlainRecord;
  isStarted: boolean;
}

export function editorDocToDelta(document: EditorNode): DeltaInsert[] {
  const delta: DeltaInsert[] = [];
  const quotes: OpenQuote[] = [];
  const walk = (blocks: readonly EditorNode[]) => {
    for (const block of blocks) {
      if (block.type === 'blockquote') {
        quotes.push({ attrs: present(block.attrs), isStarted: false });
        walk(block.content?.length ? block.content : [{ type: 'paragraph' }]);
        quotes.pop();
      } else {
        addBlock(delta, block, quotes);
        for (const quote of quotes) quote.isStarted = true;
      }
    }
  };
  walk(document.content ?? []);
  return delta;
}

function addBlock(delta: DeltaInsert[], block: EditorNode, quotes: readonly OpenQuote[]): void {
  const { raw, ...attrs } = present(block.attrs);
  const chain = quotes.map((quote) => (quote.isStarted ? quote.attrs : { ...quote.attrs, [START]: true }));
  const around = chain.length > 0 ? { [QUOTES]: JSON.stringify(chain) } : {};
  addInsert(delta, { insert: '\n', attributes: { [BLOCK]: block.type, ...attrs, ...around } });
  if (block.type === 'opaque') addInsert(delta, { insert: { type: 'opaque', attrs: { raw: raw ?? '' } } });
  for (const node of block.content ?? []) addInline(delta, node);
}

function addInline(delta: DeltaInsert[], { type, attrs, text = '', marks = [] }: EditorNode): void {
  if (type !== 'text') {
    const given = present(attrs);
    const insert = { type, ...(Object.keys(given).length > 0 && { attrs: given }) };
    addInsert(delta, { insert, ...markAttributes(marks.filter((mark) => mark.type !== 'code')) });
    return;
  }
  const look = markAttributes(marks);
  for (const [index, line] of text.split('\n').entries()) {
    if (index > 0) addInsert(delta, { insert: LINE_BREAK, ...look });
    if (line) addInsert(delta, { insert: line, ...look });
  }
}

function markAttributes(marks: readonly EditorMark[]): Pick<DeltaInsert, 'attributes'> {
  if (marks.length === 0) return {};
  return { attributes: Object.fromEntries(marks.map(({ type, attrs }) => [type, present(attrs)])) };
}

function addInsert(delta: DeltaInsert[], next: DeltaInsert): void {
  const last = delta.at(-1);
  const isJoined =
    typeof last?.insert === 'string' &&
    typeof next.insert === 'string' &&
    sameData(last.attributes ?? {}, next.attributes ?? {});
  if (isJoined) delta[delta.length - 1] = { ...last, insert: `${last.insert as string}${next.insert}` };
  else delta.push(next);
}

/** An editor gives null for every attribute that a node hasn't. */
function present(attrs: PlainRecord = {}): PlainRecord {
  const entries = Object.entries(attrs).filter(([, value]) => value !== null && value !== undefined);
  return Object.fromEntries(entries);
}

// From the shared text to the editor

interface OpenBlockquote {
  readonly key: string;
  readonly content: EditorNode[];
}

/**
 * The document that the words are, whoever wrote them: what no editor knows is left out, and a block that two people
 * made into different things at once is a paragraph.
 */
export function deltaToEditorDoc(delta: TextDelta): EditorNode {
  const content: EditorNode[] = [];
  let quotes: OpenBlockquote[] = [];
  let block: { readonly attributes: PlainRecord; readonly inlines: EditorNode[] } | undefined;

  const close = () => {
    if (!block) return;
    const chain = quotesOf(block.attributes);
    const kept = quotes.findIndex(({ key }, depth) => {
      const quote = chain[depth];
      return quote === undefined || quote[START] === true || dataKey(quote) !== key;
    });
    quotes = kept < 0 ? quotes : quotes.slice(0, kept);
    for (const { [START]: _, ...attrs } of chain.slice(quotes.length)) {
      const inside: EditorNode[] = [];
      const quote = { type: 'blockquote', ...(Object.keys(attrs).length > 0 && { attrs }), content: inside };
      (quotes.at(-1)?.content ?? content).push(quote);
      quotes.push({ key: dataKey(attrs), content: inside });
    }
    (quotes.at(-1)?.content ?? content).push(blockWithInlines(block.attributes, block.inlines));
  };

  for (const { insert, attributes = {} } of delta) {
    if (typeof insert !== 'string') {
      block ??= { attributes: {}, inlines: [] };
      const inline = inlineOfEmbed(insert, attributes);
      if (inline) addNode(block.inlines, inline);
      continue;
    }
    for (const [index, text] of insert.split('\n').entries()) {
      if (index > 0) {
        close();
        block = { attributes, inlines: [] };
      }
      if (!text) continue;
      block ??= { attributes: {}, inlines: [] };
      addNode(block.inlines, { type: 'text', text, ...marksOf(attributes, true) });
    }
  }
  close();
  return { type: 'doc', content: content.length > 0 ? content : [{ type: 'paragraph' }] };
}

/** Around one block. Nobody writes that many, and many more couldn't be read. */
const MOST_QUOTES = 200;

function quotesOf({ [QUOTES]: chain }: PlainRecord): PlainRecord[] {
  if (typeof chain !== 'string') return [];
  try {
    const quotes: unknown = JSON.parse(chain);
    return Array.isArray(quotes) ? quotes.filter(isRecord).slice(0, MOST_QUOTES) : [];
  } catch {
    return []; // not written by us: the block stands outside of quotes
  }
}

/** The block that a line feed's attributes and the words behind it make. */
function blockWithInlines(attributes: PlainRecord, inlines: readonly EditorNode[]): EditorNode {
  const { [BLOCK]: kind, [QUOTES]: _, ...others } = attributes;
  const attrs = Object.fromEntries(Object.entries(others).filter(([key]) => !isEditorMarkType(key)));
  const node = (type: string, own: PlainRecord, content: readonly EditorNode[] = []): EditorNode => ({
    type,
    ...(Object.keys(own).length > 0 && { attrs: { ...own } }),
    ...(content.length > 0 && { content: [...content] }),
  });
  switch (kind) {
    case 'codeBlock': {
      const { language = null, ...shared } = attrs;
      if (inlines.some(({ type }) => type !== 'text')) return node('paragraph', shared, inlines.map(asInline));
      const text = inlines.map((each) => each.text).join('');
      return node(kind, { ...shared, language }, text ? [{ type: 'text', text }] : []);
    }
    case 'horizontalRule':
      return inlines.length === 0 ? node(kind, attrs) : node('paragraph', attrs, inlines.map(asInline));
    case 'opaque': {
      const [only, ...more] = inlines;
      if (only?.type !== 'opaque' || more.length > 0) return node('paragraph', attrs, inlines.map(asInline));
      return node(kind, { ...attrs, raw: only.attrs?.raw ?? '' });
    }
    default:
      return node(kind === 'heading' ? kind : 'paragraph', attrs, inlines.map(asInline));
  }
}

/** What was a block of kept Markdown stands among words as kept Markdown. */
function asInline(node: EditorNode): EditorNode {
  return node.type === 'opaque' ? { ...node, type: 'opaqueInline' } : node;
}

const INLINE_TYPES: ReadonlySet<unknown> = new Set(['opaqueInline', 'hardBreak', 'opaque']);

function inlineOfEmbed(embed: unknown, attributes: PlainRecord): EditorNode | undefined {
  if (!isRecord(embed)) return undefined;
  const { type, attrs, text } = embed;
  if (typeof text === 'string') return { type: 'text', text, ...marksOf(attributes, true) };
  if (type === 'field') return fieldNode(isRecord(attrs) ? attrs.name : undefined, marksOf(attributes, false));
  if (!INLINE_TYPES.has(type)) return undefined;
  return { type: type as string, ...(isRecord(attrs) && { attrs: { ...attrs } }), ...marksOf(attributes, false) };
}

/** Nobody could write a text that has a field without a proper name. Such a field is the words that it would be. */
export function fieldNode(name: unknown, look: Pick<EditorNode, 'marks'>): EditorNode {
  const source = `{{${String(name)}}}`;
  const isField = typeof name === 'string' && matchPresentationField(source)?.raw === source;
  return isField ? { type: 'field', attrs: { name }, ...look } : { type: 'text', text: source, ...look };
}

/** Marks in the order of their names; only letters can be code. */
export function marksOf(attributes: PlainRecord, isText: boolean): Pick<EditorNode, 'marks'> {
  const isSet = (type: string) => (isText || type !== 'code') && attributes[type] != null && isEditorMarkType(type);
  const types = Object.keys(attributes).filter((type) => isSet(type) && !editorMarkYields(type, isSet));
  if (types.length === 0) return {};
  const marks = types.sort().map((type): EditorMark => {
    const attrs = attributes[type];
    return { type, ...(isRecord(attrs) && Object.keys(attrs).length > 0 && { attrs: { ...attrs } }) };
  });
  return { marks };
}

/** Adds the node, or its words to those before it when they look alike. */
export function addNode(nodes: EditorNode[], next: EditorNode): void {
  const last = nodes.at(-1);
  const isJoined = last?.type === 'text' && next.type === 'text' && sameData(last.marks ?? [], next.marks ?? []);
  if (isJoined) nodes[nodes.length - 1] = { ...last, text: `${last.text}${next.text}` };
  else nodes.push(next);
}

// Units

/** One place of a shared text: a UTF-16 code unit or an embed. */
export interface TextUnit {
  readonly insert: string | PlainRecord;
  readonly attributes: PlainRecord;
  /** A line feed that begins a block. */
  readonly opens: boolean;
}

export function unitsOf(delta: TextDelta): TextUnit[] {
  const units: TextUnit[] = [];
  for (const { insert, attributes = {} } of delta) {
    if (typeof insert !== 'string') units.push({ insert, attributes, opens: false });
    else for (const unit of insert.split('')) units.push({ insert: unit, attributes, opens: unit === '\n' });
  }
  return units;
}
