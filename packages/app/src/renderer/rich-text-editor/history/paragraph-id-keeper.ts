/**
 * Paragraphs keep their ids while the author edits: animations name them. An id stays with what its author would call
 * the same paragraph. Split at its start, it goes along with the words; joined to the one before, it is dropped; cut and
 * pasted elsewhere, the paragraph brings it.
 */
import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { type EditorState, Plugin, type Transaction } from '@tiptap/pm/state';
import type { Mapping } from '@tiptap/pm/transform';
import { type BlockIdentity, paragraphIdentities } from '@velmora/core/words/rich-text/editor-document';
import { type ChangedRange, changedRanges, differenceOf, hull, mappingOf } from '../binding/document-changes.ts';
import { isFromShared } from '../binding/shared-binding.ts';

export const paragraphIdKeeper = Extension.create({
  name: 'paragraphIdKeeper',
  // Behind everything that changes blocks, and before the shared text is written.
  priority: 10,
  addProseMirrorPlugins: () => [
    new Plugin({
      appendTransaction: (transactions, before, after) => {
        const isTheirs = transactions.every((each) => !each.docChanged || isFromShared(each));
        const isUndone = transactions.some((each) => each.getMeta('history$'));
        return isTheirs || isUndone ? null : keptIds(transactions, before, after);
      },
    }),
  ],
});

function keptIds(transactions: readonly Transaction[], before: EditorState, after: EditorState): Transaction | null {
  const difference = differenceOf(before.doc, after.doc);
  if (!difference) return null;
  const mapping = mappingOf(transactions);
  const span = changedRanges(mapping).reduce(hull, difference);
  const claims = claimedIds(before.doc, after.doc, span, mapping);
  const blocks = textblocksIn(after.doc, span.newStart, span.newEnd);
  if (blocks.every(({ node, at }) => idOf(node) === claims.get(at))) return null;

  const all = textblocksIn(after.doc, 0, after.doc.content.size);
  const changed = new Set(blocks.map(({ at }) => at));
  const identities = paragraphIdentities(
    all.map(({ node, at }): BlockIdentity => {
      const stated = idOf(node);
      return { stated, held: changed.has(at) ? claims.get(at) : stated, holds: canHaveId(node) };
    }),
  );
  const transaction = after.tr;
  for (const [index, { node, at }] of all.entries()) {
    const id = identities[index];
    if ('id' in node.attrs && id !== idOf(node)) transaction.setNodeAttribute(at, 'id', id ?? null);
  }
  return transaction.docChanged ? transaction.setStoredMarks(after.storedMarks) : null;
}

interface Textblock {
  readonly node: Node;
  readonly at: number;
}

function textblocksIn(document: Node, from: number, to: number): Textblock[] {
  const blocks: Textblock[] = [];
  document.nodesBetween(Math.max(0, from - 1), Math.min(document.content.size, to + 1), (node, at) => {
    if (node.isTextblock) blocks.push({ node, at });
    return !node.isTextblock;
  });
  return blocks;
}

function idOf({ attrs }: Node): string | undefined {
  return typeof attrs.id === 'string' ? attrs.id : undefined;
}

function canHaveId({ type, childCount }: Node): boolean {
  return type.name === 'paragraph' || (type.name === 'heading' && childCount > 0);
}

/** The ids that the changed blocks had, by the places of the blocks that have their words now. */
function claimedIds(
  before: Node,
  after: Node,
  { oldStart, oldEnd }: ChangedRange,
  mapping: Mapping,
): ReadonlyMap<number, string> {
  const claims = new Map<number, string>();
  const spare: [at: number, id: string][] = [];
  const claim = (at: number, id: string) => void (claims.has(at) || claims.set(at, id));
  for (const { node, at } of textblocksIn(before, oldStart, oldEnd)) {
    const id = idOf(node);
    if (id === undefined) continue;
    const start = at + 1;
    const [left, right] = [blockAround(after, mapping.map(start, -1)), blockAround(after, mapping.map(start, 1))];
    if (!mapping.mapResult(start, -1).deletedBefore) {
      const wentAlong = left && right && left.at !== right.at && !left.node.childCount && right.node.childCount > 0;
      const holder = wentAlong ? right : left;
      if (holder) claim(holder.at, id);
    } else if (left && (mapping.map(start, -1) === left.at + 1 || isTailOf(left, node, start, mapping))) {
      spare.push([left.at, id]);
    }
  }
  for (const [at, id] of spare) claim(at, id);
  return claims;
}

/** The words of the old block stand whole at the end of this one. */
function isTailOf({ node, at }: Textblock, old: Node, start: number, mapping: Mapping): boolean {
  const [first, last] = [mapping.map(start, 1), mapping.map(start + old.content.size, -1)];
  return old.content.size > 0 && last - first === old.content.size && last === at + 1 + node.content.size;
}

function blockAround(document: Node, place: number): Textblock | undefined {
  const $place = document.resolve(place);
  return $place.parent.isTextblock ? { node: $place.parent, at: $place.before() } : undefined;
}
