/**
 * Lists as the editor has them. It doesn't nest them: each block of a list item says of itself in which kind of list it
 * stands and how deep, so that an edit of one item touches nothing around it. Where lists begin and end follows from
 * going through the blocks in order.
 */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import type { ListKind } from '../markdown/block-separators.ts';
import type { EditorMark } from './editor-marks.ts';

export interface EditorNode {
  type: string;
  attrs?: Record<string, unknown>;
  content?: EditorNode[];
  text?: string;
  marks?: EditorMark[];
}

/** What a block says of its list; a block outside of lists says nothing. */
export interface ListAttributes {
  readonly list: ListKind;
  /** Need not be consecutive: 0 when missing. */
  readonly listLevel?: number;
  /** False on a block that goes on with the item above it. */
  readonly listItem?: boolean;
  /** On the first block of a list that doesn't go on with the one before it: its first number. */
  readonly listStart?: number;
}

export function listAttributes({ attrs }: EditorNode): ListAttributes | undefined {
  const list = attrs?.list;
  if (list !== 'bullet' && list !== 'ordered') return undefined;
  const { listLevel, listItem, listStart } = attrs!;
  return {
    list,
    ...(isCount(listLevel) && listLevel > 0 && { listLevel }),
    ...(listItem === false && { listItem }),
    ...(isCount(listStart) && { listStart }),
  };
}

function isCount(value: unknown): value is number {
  return Number.isSafeInteger(value) && (value as number) >= 0;
}

/** Where a block stands among the lists around it. */
export interface ListPosition {
  readonly kind: ListKind;
  /** 0 for the outermost list. */
  readonly depth: number;
  /** It begins an item. */
  readonly item: boolean;
  /** It begins a list. */
  readonly opens: boolean;
  /** The first number of the ordered list that it begins. */
  readonly start?: number;
  /** The number of the item that it begins in an ordered list. */
  readonly number?: number;
}

interface OpenList {
  readonly kind: ListKind;
  /** The number of its last item. */
  count: number;
  items: number;
  level: number;
}

/** Goes through the blocks of a document, or of a quote, and says where each one stands. */
export class ListTracker {
  readonly #open: OpenList[] = [];

  place(block: ListAttributes | undefined): ListPosition | undefined {
    const open = this.#open;
    if (!block) {
      open.length = 0;
      return undefined;
    }
    const { list: kind, listLevel: level = 0, listItem = true, listStart: start } = block;
    const found = open.findIndex((each) => each.level >= level);
    const depth = found < 0 ? open.length : found;
    open.length = Math.min(open.length, depth + 1);
    if (listItem && open[depth] && !continuesList(open[depth].kind, kind, start)) open.length = depth;

    const opens = open.length === depth;
    if (opens) open.push({ kind, count: (start ?? 1) - 1, items: 0, level });
    const list = open[depth]!;
    list.level = Math.min(list.level, level);
    const item = listItem || list.items === 0;
    if (item) {
      list.items += 1;
      list.count += 1;
    }
    const isOrdered = list.kind === 'ordered';
    return {
      kind: list.kind,
      depth,
      item,
      opens,
      ...(opens && isOrdered && { start: start ?? 1 }),
      ...(item && isOrdered && { number: list.count }),
    };
  }
}

export function listPositions(blocks: readonly (ListAttributes | undefined)[]): (ListPosition | undefined)[] {
  const tracker = new ListTracker();
  return blocks.map((block) => tracker.place(block));
}

/** Whether an item belongs to the list before it. */
function continuesList(open: ListKind, kind: ListKind, start?: number): boolean {
  return open === kind && start === undefined;
}

// From nested lists to flat blocks and back

export function flattenListBlocks(blocks: readonly EditorNode[], level = 0): EditorNode[] {
  const flat: EditorNode[] = [];
  for (const [index, block] of blocks.entries()) {
    const kind = kindOfList(block);
    if (!kind) {
      flat.push(block.type === 'blockquote' ? withContent(block, flattenListBlocks(block.content ?? [])) : block);
      continue;
    }
    const start = kind === 'ordered' ? listStart(block) : 1;
    const restarts = start !== 1 || blocks[index - 1]?.type === block.type;
    for (const [number, item] of (block.content ?? []).entries()) {
      const own = { list: kind, ...(level > 0 && { listLevel: level }) };
      const opening = { ...own, ...(restarts && number === 0 && { listStart: start }) };
      for (const each of flatItem(item, level, opening, own)) flat.push(each);
    }
  }
  return flat;
}

/** An item begins with words of its own, be they empty: only a block can say that there is an item. */
function flatItem(item: EditorNode, level: number, opening: PlainRecord, own: PlainRecord): EditorNode[] {
  const flat: EditorNode[] = [];
  const blocks = item.type === 'listItem' ? (item.content ?? []) : [item];
  if (!blocks[0] || kindOfList(blocks[0])) flat.push({ type: 'paragraph', attrs: opening });
  let lists: EditorNode[] = [];
  const closeLists = () => {
    for (const each of flattenListBlocks(lists, level + 1)) flat.push(each);
    lists = [];
  };
  for (const block of blocks) {
    if (kindOfList(block)) {
      lists.push(block);
      continue;
    }
    closeLists();
    const place = flat.length === 0 ? opening : { ...own, listItem: false };
    for (const each of flattenListBlocks([block])) flat.push({ ...each, attrs: { ...each.attrs, ...place } });
  }
  closeLists();
  return flat;
}

export function nestListBlocks(blocks: readonly EditorNode[]): EditorNode[] {
  const nested: EditorNode[] = [];
  const tracker = new ListTracker();
  /** The content of the open lists, outermost first. An open list has an item. */
  const open: EditorNode[][] = [];
  for (const block of blocks) {
    const position = tracker.place(listAttributes(block));
    const plain = withoutListAttributes(block);
    const inside = plain.type === 'blockquote' ? withContent(plain, nestListBlocks(plain.content ?? [])) : plain;
    if (!position) {
      open.length = 0;
      nested.push(inside);
      continue;
    }
    const { kind, depth, opens, item, start } = position;
    open.length = Math.min(open.length, opens ? depth : depth + 1);
    if (opens) {
      const items: EditorNode[] = [];
      const around = depth > 0 ? open[depth - 1]!.at(-1)!.content! : nested;
      const type = kind === 'ordered' ? 'orderedList' : 'bulletList';
      around.push({ type, ...(kind === 'ordered' && { attrs: { start } }), content: items });
      open.push(items);
    }
    if (item) open[depth]!.push({ type: 'listItem', content: [] });
    open[depth]!.at(-1)!.content!.push(inside);
  }
  return nested;
}

const LIST_ATTRIBUTES: ReadonlySet<string> = new Set(['list', 'listLevel', 'listItem', 'listStart']);

function withoutListAttributes(block: EditorNode): EditorNode {
  const { attrs, ...plain } = block;
  if (!attrs || !Object.keys(attrs).some((key) => LIST_ATTRIBUTES.has(key))) return block;
  const others = Object.entries(attrs).filter(([key]) => !LIST_ATTRIBUTES.has(key));
  return others.length > 0 ? { ...plain, attrs: Object.fromEntries(others) } : plain;
}

function withContent(block: EditorNode, content: EditorNode[]): EditorNode {
  return { ...block, content };
}

function kindOfList({ type }: EditorNode): ListKind | undefined {
  if (type === 'bulletList') return 'bullet';
  return type === 'orderedList' ? 'ordered' : undefined;
}

function listStart({ attrs }: EditorNode): number {
  const start = Number(attrs?.start ?? 1);
  return isCount(start) ? start : 1;
}
