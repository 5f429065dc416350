/**
 * A shared text brought to other words with the smallest change. Letters that stay are the same letters as before: what
 * somebody else types among them at the same time lands where it was meant to, and everybody's caret stays in its place.
 * So do the ids of paragraphs, which animations name.
 */
import { appendTo } from '@velmora/core/base/data/lists';
import { dataKey, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { withoutTrailingBlanks } from '@velmora/core/base/text/lines';
import {
  editorBlockHasWords,
  editorBlockHoldsId,
  editorLeafBlocks,
  paragraphIdentities,
  statedId,
} from '@velmora/core/words/rich-text/editor-document';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import { idOfComment } from '@velmora/core/words/rich-text/paragraph-ids';
import { type SharedText, type SharedXmlText, writeAmongOthers } from '../crdt.ts';
import { deltaOf, deltaToEditorDoc, editorDocToDelta, type TextDelta, type TextUnit, unitsOf } from './delta.ts';
import { type DiffStep, type Hunk, textSteps } from './sequence-diff.ts';

/** Runs inside a transaction. An empty paragraph alone leaves nothing in the text. */
export function rewriteSharedText(text: SharedText, given: EditorNode): void {
  const document = text.length === 0 ? given : withOwnMarks(given, text);
  const written = editorDocToDelta(document);
  const isEmpty = written.length <= 1 && sameData(written, written.length > 0 ? [EMPTY_PARAGRAPH] : []);
  if (isEmpty) {
    if (text.length > 0) text.delete(0, text.length);
    return;
  }
  if (text.length === 0) {
    text.applyDelta(written);
    return;
  }
  const current = deltaOf(text);
  if (sameData(current, written)) return;

  const old = { units: unitsOf(current), blocks: editorLeafBlocks(deltaToEditorDoc(current)) };
  const units = unitsOf(written);
  const blocks = editorLeafBlocks(document);
  const known = identitiesByWords(old.blocks, blocks);
  const stated = withIdentities(units, known);
  const steps = textSteps(old.units, stated, idOfOpener);
  const identities = carriedIdentities(old, { blocks, known }, stated, steps);
  const changes = changesOf(old.units, withIdentities(stated, identities), steps);
  if (changes.length > 0) text.applyDelta(changes);
}

/** The same for words that stand in a cell, without blocks. */
export function rewriteInlineText(text: SharedText | SharedXmlText, words: TextDelta): void {
  const current = deltaOf(text);
  if (sameData(current, words)) return;
  const [old, next] = [unitsOf(current), unitsOf(words)];
  text.applyDelta(changesOf(old, next, textSteps(old, next, idOfOpener)));
}

/**
 * Brings some of a text's units to others, by somebody who knows the ids of all blocks. Runs inside a transaction.
 *
 * @param start where the units stand in the text
 * @param changed where they were changed, when that is known
 */
export function rewriteUnits(
  text: SharedText | SharedXmlText,
  start: number,
  old: readonly TextUnit[],
  next: readonly TextUnit[],
  changed?: readonly Hunk[],
): void {
  const changes = changesOf(old, next, textSteps(old, next, idOfOpener, changed));
  if (changes.length === 0) return;
  const kept = changes[0]!.retain ?? 0;
  writeAmongOthers(text, start + kept, () => text.applyDelta(start > 0 ? [{ retain: start }, ...changes] : changes));
}

const EMPTY_PARAGRAPH = { insert: '\n', attributes: { block: 'paragraph' } };

// Identities

const ID = 'id';

/**
 * Whoever writes on behind the mark of a paragraph leaves it among the words. Where the text knows the id, and nothing
 * else says that it has it, the mark is still that of its paragraph.
 */
function withOwnMarks(document: EditorNode, text: SharedText): EditorNode {
  const blocks = editorLeafBlocks(document);
  if (!blocks.some(({ content }) => content?.some((node) => markedId(node) !== undefined))) return document;
  const free = new Set(editorLeafBlocks(deltaToEditorDoc(deltaOf(text))).map(statedId));
  for (const id of [undefined, ...blocks.map(statedId)]) free.delete(id);
  const unmarked = (block: EditorNode): EditorNode => {
    const { type, attrs, content = [] } = block;
    if (type === 'blockquote' || type === 'doc') return { ...block, content: content.map(unmarked) };
    const at = content.findIndex((node) => free.has(markedId(node)));
    if (at < 0 || statedId(block) !== undefined) return block;
    const id = markedId(content[at]!);
    free.delete(id);
    const before = content.slice(0, at).map((node, index) => (index === at - 1 ? withoutEndBlanks(node) : node));
    return { ...block, attrs: { ...attrs, [ID]: id }, content: [...before, ...content.slice(at + 1)] };
  };
  return unmarked(document);
}

function markedId({ type, attrs }: EditorNode): string | undefined {
  return type === 'opaqueInline' ? idOfComment(String(attrs?.raw)) : undefined;
}

const withoutEndBlanks = (node: EditorNode): EditorNode =>
  node.type === 'text' ? { ...node, text: withoutTrailingBlanks(node.text ?? '') } : node;

export function idOfOpener({ attributes: { [ID]: id } }: TextUnit): string | undefined {
  return typeof id === 'string' ? id : undefined;
}

/** The units with these ids on the blocks that they open, in order. */
function withIdentities(units: readonly TextUnit[], identities: readonly (string | undefined)[]): TextUnit[] {
  let block = 0;
  return units.map((unit) => {
    if (!unit.opens) return unit;
    const id = identities[block++];
    if (id === idOfOpener(unit)) return unit;
    const { [ID]: _, ...others } = unit.attributes;
    return { ...unit, attributes: id === undefined ? others : { ...others, [ID]: id } };
  });
}

/** The id that each new block states, or else that of an old one which says the very same and lost its id. */
function identitiesByWords(old: readonly EditorNode[], next: readonly EditorNode[]): (string | undefined)[] {
  const stated = next.map((block) => (editorBlockHoldsId(block) ? statedId(block) : undefined));
  const taken = new Set(stated);
  const free = new Map<string, string[]>();
  for (const block of old) {
    const id = statedId(block);
    if (id === undefined || taken.has(id) || !editorBlockHasWords(block)) continue;
    taken.add(id);
    appendTo(free, dataKey(block.content), id);
  }
  return next.map((block, index) => {
    if (stated[index] !== undefined || free.size === 0 || !editorBlockHoldsId(block)) return stated[index];
    return editorBlockHasWords(block) ? free.get(dataKey(block.content))?.shift() : undefined;
  });
}

interface OldText {
  readonly units: readonly TextUnit[];
  readonly blocks: readonly EditorNode[];
}

interface NewBlocks {
  readonly blocks: readonly EditorNode[];
  /** The ids that are known before the texts are compared. */
  readonly known: readonly (string | undefined)[];
}

/** The ids of the new blocks: those that are known, and those of old blocks whose beginnings stayed. */
function carriedIdentities(
  old: OldText,
  { blocks, known }: NewBlocks,
  units: readonly TextUnit[],
  steps: readonly DiffStep[],
): (string | undefined)[] {
  const carried = new Map<number, string>();
  const taken = new Set(known);
  // Words before the first opener are a block, too.
  let oldBlock = old.units[0]?.opens ? 0 : 1;
  let [newBlock, oldAt, newAt] = [0, 0, 0];
  for (const { kind, count } of steps) {
    for (let index = 0; index < count; index++) {
      const oldUnit = kind === 'add' ? undefined : old.units[oldAt++];
      const newUnit = kind === 'remove' ? undefined : units[newAt++];
      const id = oldUnit?.opens ? idOfOpener(oldUnit) : undefined;
      if (newUnit?.opens && id !== undefined && !taken.has(id) && editorBlockHoldsId(old.blocks[oldBlock]!)) {
        carried.set(newBlock, id);
      }
      if (oldUnit?.opens) oldBlock++;
      if (newUnit?.opens) newBlock++;
    }
  }
  return paragraphIdentities(
    blocks.map((block, index) => ({
      stated: statedId(block),
      held: known[index] ?? carried.get(index),
      holds: editorBlockHoldsId(block),
    })),
  );
}

// Changes

interface Change {
  insert?: string | PlainRecord;
  delete?: number;
  retain?: number;
  attributes?: PlainRecord;
}

/**
 * New words are written before the last letter of those whose place they take: what somebody else types before or behind
 * these at the same time then stays before or behind the new ones, and never lands inside.
 */
function changesOf(old: readonly TextUnit[], next: readonly TextUnit[], steps: readonly DiffStep[]): Change[] {
  const changes: Change[] = [];
  const attributesTo = attributeComparer();
  let [oldAt, newAt] = [0, 0];
  let left = 0;
  for (const [index, { kind, count }] of steps.entries()) {
    if (kind === 'remove') {
      oldAt += count;
      left = steps[index + 1]?.kind === 'add' ? sizeOfLast(old[oldAt - 1]!) : 0;
      if (count > left) changes.push({ delete: count - left });
      continue;
    }
    for (const unit of next.slice(newAt, newAt + count)) {
      if (kind === 'add') addInsertion(changes, unit);
      else addRetained(changes, attributesTo(old[oldAt++]!.attributes, unit.attributes));
    }
    newAt += count;
    if (left > 0) changes.push({ delete: left });
    left = 0;
  }
  // What stays at the end needs no telling.
  const last = changes.at(-1);
  if (last?.retain !== undefined && !last.attributes) changes.pop();
  return changes;
}

/** A character of two units that was cut apart couldn't be brought back by undo. */
function sizeOfLast({ insert }: TextUnit): number {
  return typeof insert === 'string' && /^[\udc00-\udfff]$/.test(insert) ? 2 : 1;
}

function addInsertion(changes: Change[], { insert, attributes }: TextUnit): void {
  const last = changes.at(-1);
  const isJoined = typeof last?.insert === 'string' && typeof insert === 'string';
  if (isJoined && sameLook(last.attributes, attributes)) last.insert = `${last.insert as string}${insert}`;
  else changes.push({ insert, attributes });
}

function addRetained(changes: Change[], attributes: PlainRecord | undefined): void {
  const last = changes.at(-1);
  if (last?.retain !== undefined && sameLook(last.attributes, attributes)) last.retain += 1;
  else changes.push({ retain: 1, ...(attributes && { attributes }) });
}

function sameLook(a: PlainRecord | undefined, b: PlainRecord | undefined): boolean {
  return a === b || (a !== undefined && b !== undefined && sameData(a, b));
}

/** Neighbouring units mostly have the very same attributes. */
function attributeComparer(): typeof attributeChanges {
  let [old, next, changes]: [PlainRecord?, PlainRecord?, PlainRecord?] = [];
  return (a, b) => {
    if (a !== old || b !== next) [old, next, changes] = [a, b, attributeChanges(a, b)];
    return changes;
  };
}

/** Every attribute that is new or another one, and null for each that is gone. */
function attributeChanges(old: PlainRecord, next: PlainRecord): PlainRecord | undefined {
  if (old === next) return undefined;
  const changed = Object.entries(next).filter(([key, value]) => !sameData(old[key], value));
  const gone = Object.keys(old).filter((key) => !Object.hasOwn(next, key));
  if (changed.length === 0 && gone.length === 0) return undefined;
  return Object.fromEntries([...changed, ...gone.map((key) => [key, null] as const)]);
}
