/**
 * What the author did, written into the shared text. Only what changed is read and written: everything else stays the
 * same letters, so others' carets and changes find their places.
 */
import type { Node } from '@tiptap/pm/model';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import type { SharedText } from '../../../shared/document/crdt.ts';
import { deltaOf, editorDocToDelta, type TextUnit, unitsOf } from '../../../shared/document/words/delta.ts';
import { rewriteUnits } from '../../../shared/document/words/rewrite.ts';
import type { Hunk } from '../../../shared/document/words/sequence-diff.ts';
import { type ChangedRange, differenceOf, hull } from './document-changes.ts';
import { unitsIn } from './word-units.ts';

/** Runs inside a transaction. The ranges say where something was put in or taken out. */
export function writeBack(text: SharedText, before: Node, after: Node, ranges: readonly ChangedRange[]): void {
  if (text.length === 0) {
    text.applyDelta(editorDocToDelta(jsonOf(after)));
    return;
  }
  const difference = differenceOf(before, after);
  if (!difference) return;
  const span = ranges.reduce(hull, difference);
  if (text.length !== unitsIn(before)) {
    // Somebody else left words that no editor would write: their units can't be counted.
    rewriteUnits(text, 0, unitsOf(deltaOf(text)), blockUnits(after, 0, after.childCount));
    return;
  }
  const { start, old, next, changed } =
    insideBlock(before, after, span, ranges) ?? wholeBlocks(before, after, span, ranges);
  rewriteUnits(text, start, old, next, changed);
}

interface Rewrite {
  /** The first of the units in the shared text. */
  readonly start: number;
  readonly old: readonly TextUnit[];
  readonly next: readonly TextUnit[];
  readonly changed: readonly Hunk[];
}

/** A change among the words of one block. Blocks can be long, so no more of it is read than what changed. */
function insideBlock(
  before: Node,
  after: Node,
  span: ChangedRange,
  ranges: readonly ChangedRange[],
): Rewrite | undefined {
  const [$old, $next] = [before.resolve(span.oldStart), after.resolve(span.newStart)];
  const [block, changed] = [$old.parent, $next.parent];
  const isInside =
    block.isTextblock &&
    changed.isTextblock &&
    $old.start() === $next.start() &&
    span.oldEnd <= $old.end() &&
    span.newEnd <= $next.end() &&
    block.sameMarkup(changed);
  if (!isInside) return undefined;
  // With the whole characters on each side: the change may be one half of one, and the library breaks what it splits.
  const start = $old.start();
  const ahead = wholeStart(block, span.oldStart - start);
  const behind = wholeEnd(block, span.oldEnd - start);
  const [oldStart, newStart] = [span.oldStart - ahead, span.newStart - ahead];
  const [oldEnd, newEnd] = [span.oldEnd + behind, span.newEnd + behind];
  const wordsOf = (node: Node, from: number, to: number) => {
    const content = node.content.cut(from, to).toJSON() as EditorNode[] | null;
    return unitsOf(
      editorDocToDelta({ type: 'doc', content: [{ type: node.type.name, content: content ?? [] }] }),
    ).slice(1);
  };
  return {
    start: unitsBefore(before, oldStart),
    old: wordsOf(block, oldStart - start, oldEnd - start),
    next: wordsOf(changed, newStart - start, newEnd - start),
    changed: ranges.map((range) => ({
      oldStart: range.oldStart - oldStart,
      oldEnd: range.oldEnd - oldStart,
      newStart: range.newStart - newStart,
      newEnd: range.newEnd - newStart,
    })),
  };
}

/** How far the character before the offset reaches back, and the one behind it forward. */
function wholeStart(block: Node, offset: number): number {
  const reach = Math.min(2, offset);
  return reach === 2 && /^[\udc00-\udfff]/.test(block.textBetween(offset - 2, offset, null, ' ')) ? 1 : reach;
}

function wholeEnd(block: Node, offset: number): number {
  const reach = Math.min(2, block.content.size - offset);
  return reach === 2 && /[\ud800-\udbff]$/.test(block.textBetween(offset, offset + 2, null, ' ')) ? 1 : reach;
}

function wholeBlocks(before: Node, after: Node, span: ChangedRange, ranges: readonly ChangedRange[]): Rewrite {
  // The place behind a block is the place before the next one: both have part in what happens there.
  const first = Math.max(
    0,
    Math.min(before.resolve(span.oldStart).index(0), after.resolve(span.newStart).index(0)) - 1,
  );
  const behind = (node: Node, end: number) => Math.min(node.childCount, node.resolve(end).index(0) + 1);
  const kept = Math.min(before.childCount - behind(before, span.oldEnd), after.childCount - behind(after, span.newEnd));
  const start = unitsBefore(before, placeBefore(before, first));
  const unit = (node: Node, place: number) => unitsBefore(node, place) - start;
  return {
    start,
    old: blockUnits(before, first, before.childCount - kept),
    next: blockUnits(after, first, after.childCount - kept),
    changed: ranges.map((range) => ({
      oldStart: unit(before, range.oldStart),
      oldEnd: unit(before, range.oldEnd),
      newStart: unit(after, range.newStart),
      newEnd: unit(after, range.newEnd),
    })),
  };
}

function placeBefore(document: Node, index: number): number {
  let place = 0;
  for (let child = 0; child < index; child++) place += document.child(child).nodeSize;
  return place;
}

/** How many units of the shared text stand before the place. */
function unitsBefore(document: Node, place: number): number {
  const $place = document.resolve(place);
  let units = 0;
  for (let depth = 0; depth <= $place.depth; depth++) {
    const node = $place.node(depth);
    if (node.isTextblock) return units + 1 + $place.parentOffset;
    for (let index = 0; index < $place.index(depth); index++) units += unitsIn(node.child(index));
  }
  return units;
}

function blockUnits(document: Node, from: number, to: number): TextUnit[] {
  const content: EditorNode[] = [];
  for (let index = from; index < to; index++) content.push(jsonOf(document.child(index)));
  return unitsOf(editorDocToDelta({ type: 'doc', content }));
}

function jsonOf(node: Node): EditorNode {
  return node.toJSON() as EditorNode;
}
