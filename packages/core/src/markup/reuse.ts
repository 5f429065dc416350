/**
 * Slides that are written again and again: after each edit, and for each frame of a movement. Most objects stay as
 * they were, and many only move.
 *
 * An object is taken over when its node is the very same record and everything else that it was written from gave the
 * same answers: its files, and the slides that its links lead to. One that only moved keeps its content; its part tells
 * which attributes and declarations changed, so that a page can set these and parse nothing.
 */
import { ownEntry, sameData } from '../base/data/plain-data.ts';
import { preparedFrameKey, preparedResourceKey, preparedWebVideoPosterKey } from '../base/names/resource-keys.ts';
import type { PreparedResource } from '../render/prepared-resources.ts';
import { movieFrameOf } from '../scene/movie-frame.ts';
import type { FlatNode, FramedNode } from '../scene/node-types.ts';
import { nodeResources } from '../scene/scene-resources.ts';
import { frameDeclarations, placementAttributes } from './attributes.ts';
import { objectElement } from './object-element.ts';
import type { MarkupIssue, MarkupPart, NodeContext, PlacedChange } from './types.ts';
import { declarationsOf, printMarkup, type Attributes, type MarkupElement } from './write.ts';

/** Kept by whoever writes the same slide again. */
export interface MarkupMemo {
  last?: LastMarkup;
}

export interface LastMarkup {
  /** What all objects depend on: when it changes, they are written anew. */
  readonly facts: readonly unknown[];
  readonly objects: ReadonlyMap<string, WrittenObject>;
}

interface WrittenObject {
  readonly node: FlatNode;
  readonly isInWipe: boolean;
  readonly part: MarkupPart | undefined;
  /** The element without its content, and the content as text. */
  readonly root: MarkupElement | undefined;
  readonly content: string;
  readonly issues: readonly MarkupIssue[];
  /** The slides that its links asked for, with the answers. */
  readonly asked: ReadonlyMap<string, boolean>;
  readonly files: readonly (PreparedResource | undefined)[];
  readonly patternEnds: unknown;
}

export interface ObjectWriter {
  /** The object's part; nothing when it doesn't show. */
  readonly write: (node: FlatNode, isInWipe: boolean) => MarkupPart | undefined;
  /** Keeps what was written for the next time. Only for slides that are finished. */
  readonly keep: () => void;
}

/** Writes the objects of one slide, once each. Without a memo nothing is taken over. */
export function objectWriter(context: NodeContext, memo: MarkupMemo = {}): ObjectWriter {
  const facts = sharedFacts(context);
  const last = memo.last && sameData(memo.last.facts, facts) ? memo.last.objects : undefined;
  const objects = new Map<string, WrittenObject>();

  const write = (node: FlatNode, isInWipe: boolean) => {
    const before = last?.get(node.id);
    const written = (before && takenOver(before, node, isInWipe, context)) ?? writtenAnew(node, isInWipe, context);
    objects.set(node.id, written);
    context.issues.push(...written.issues);
    return written.part;
  };
  const keep = () => {
    memo.last = { facts, objects };
  };
  return { write, keep };
}

function sharedFacts({ options, slide, locale }: NodeContext): unknown[] {
  const { surface, print, paintScope, slideId, linkTitles, linkLabels, placeholders, sourceBlocks } = options;
  return [surface, print, paintScope, slideId, linkTitles, linkLabels, placeholders, sourceBlocks, slide, locale];
}

function writtenAnew(node: FlatNode, isInWipe: boolean, context: NodeContext): WrittenObject {
  const { options } = context;
  const asked = new Map<string, boolean>();
  const linkSlideIds = {
    has(slideId: string): boolean {
      const answer = options.linkSlideIds?.has(slideId) ?? false;
      asked.set(slideId, answer);
      return answer;
    },
  };
  const issues: MarkupIssue[] = [];
  const own: NodeContext = { ...context, issues, options: { ...options, linkSlideIds } };
  const { element } = objectElement(node, own, isInWipe);
  const content = element ? printMarkup(element.children) : '';
  const id = context.reading?.get(node.id);
  const root = element && {
    ...element,
    attributes: id === undefined ? element.attributes : { id, ...element.attributes },
    children: [{ html: content }],
  };
  return {
    node,
    isInWipe,
    part: root && { key: `object:${node.id}`, html: printMarkup(root) },
    root,
    content,
    issues,
    asked,
    files: filesOf(node, context),
    patternEnds: options.patternEnds?.get(node.id),
  };
}

function takenOver(
  before: WrittenObject,
  node: FlatNode,
  isInWipe: boolean,
  context: NodeContext,
): WrittenObject | undefined {
  const { linkSlideIds, patternEnds } = context.options;
  // Whoever keeps the whole section listens to what is asked, so all are asked again.
  const answers = Array.from(before.asked, ([slideId, answer]) => (linkSlideIds?.has(slideId) ?? false) === answer);
  if (before.isInWipe !== isInWipe || answers.includes(false)) return undefined;
  if (before.patternEnds !== patternEnds?.get(node.id)) return undefined;
  if (!sameData(before.files, filesOf(node, context))) return undefined;
  if (before.node === node) return withoutChange(before);
  return onlyMoved(before.node, node) ? moved(before, node) : undefined;
}

/** A part that moved once hasn't moved again. */
function withoutChange(written: WrittenObject): WrittenObject {
  if (!written.part?.placed) return written;
  const { placed: _, ...part } = written.part;
  return { ...written, part };
}

// Files

function filesOf(node: FlatNode, { options }: NodeContext): (PreparedResource | undefined)[] {
  const still = movieFrameOf(node);
  const keys = [
    ...nodeResources(node).map((use) => preparedResourceKey(use.reference, use.kind)),
    ...(still ? [preparedFrameKey(still.target, still.time)] : []),
    ...(node.type === 'web-video' ? [preparedWebVideoPosterKey(node.url)] : []),
  ];
  return keys.map((key) => ownEntry(options.resources.records, key));
}

// Moves

const PLACEMENT: ReadonlySet<string> = new Set(['frame', 'rotation', 'scale']);

/** Whether the content stays as it is. Shadows and gradients reckon with where the object stands. */
function onlyMoved(before: FlatNode, node: FlatNode): node is FramedNode & FlatNode {
  if (!('frame' in before) || !('frame' in node)) return false;
  const { width, height } = before.frame;
  if (width !== node.frame.width || height !== node.frame.height || paintsByPlace(node)) return false;
  const keys = new Set([...Object.keys(before), ...Object.keys(node)]);
  return [...keys].every((key) => PLACEMENT.has(key) || before[key as keyof FlatNode] === node[key as keyof FlatNode]);
}

function paintsByPlace(node: FlatNode): boolean {
  const style = node.type === 'text' ? node.style : node.type === 'shape' ? node.text?.style : undefined;
  return Boolean(('dropShadow' in node && node.dropShadow) || node.wipe || style?.fill || style?.dropShadow);
}

function moved(before: WrittenObject, node: FramedNode & FlatNode): WrittenObject | undefined {
  const { root, part } = before;
  if (!root || !part) return undefined;
  const from = before.node as FramedNode & FlatNode;
  const attributes = changes(placementAttributes(from), placementAttributes(node));
  const declarations = changes(frameDeclarations(from), frameDeclarations(node));
  const placedRoot: MarkupElement = {
    ...root,
    attributes: {
      ...root.attributes,
      ...Object.fromEntries(attributes),
      style: { ...declarationsOf(root), ...Object.fromEntries(declarations) },
    },
  };
  const placed: PlacedChange = { from: part.html, attributes, declarations };
  return { ...before, node, root: placedRoot, part: { ...part, html: printMarkup(placedRoot), placed } };
}

/** The entries that are different now, in their order; without a value where there is none any more. */
function changes(before: Attributes, after: Attributes): [string, string | undefined][] {
  const names = new Set([...Object.keys(before), ...Object.keys(after)]);
  return [...names].flatMap((name) => {
    const value = after[name];
    return before[name] === value ? [] : [[name, value === undefined ? undefined : String(value)]];
  });
}
