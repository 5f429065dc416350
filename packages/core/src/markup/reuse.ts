/**
 * Slides that are written again and again: after each edit, and for each frame of a movement. Most objects stay as
 * they were, and many only move.
 *
 * An object is taken over when its node is the very same record and everything else that it was written from gave the
 * same answers: its files, and the slides that its links lead to. One that only moved keeps its content; its part tells
 * which attributes and declarations changed, so that a page can set these and parse nothing.
 */
import { lazily } from '../base/caches/carried.ts';
import { ownEntry, sameData } from '../base/data/plain-data.ts';
import { preparedFrameKey, preparedResourceKey, preparedWebVideoPosterKey } from '../base/names/resource-keys.ts';
import { movieFrameOf } from '../scene/movie-frame.ts';
import type { FlatNode, FramedNode } from '../scene/node-types.ts';
import { nodeResources } from '../scene/scene-resources.ts';
import { placementAttributes, placementDeclarations } from './attributes.ts';
import { objectElement } from './object-element.ts';
import type {
  MarkupIssue,
  MarkupMemo,
  MarkupPart,
  NodeContext,
  ObjectPlace,
  PlacedChange,
  PreparedFile,
  WrittenObject,
} from './types.ts';
import { printMarkup, withDeclarations, type Attributes, type MarkupElement } from './write.ts';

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
    isModeled: context.modeled.has(node.id),
    isCovered: context.covered.has(node.id),
    part: root && {
      key: `object:${node.id}`,
      html: printMarkup(root),
      ...(options.memo && { writing: {} }),
    },
    root,
    whole: node,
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
  const { linkSlideIds, patternEnds, resources } = context.options;
  // Whoever keeps the whole section listens to what is asked, so all are asked again.
  const answers = Array.from(before.asked, ([slideId, answer]) => (linkSlideIds?.has(slideId) ?? false) === answer);
  if (before.isInWipe !== isInWipe || answers.includes(false)) return undefined;
  if (before.isModeled !== context.modeled.has(node.id)) return undefined;
  if (before.isCovered !== context.covered.has(node.id)) return undefined;
  if (before.patternEnds !== patternEnds?.get(node.id)) return undefined;
  if (!before.files.every(([key, file]) => sameData(file, ownEntry(resources.records, key)))) return undefined;
  if (before.node === node) return before;
  return onlyMoved(before.node, node) ? moved(before, node) : undefined;
}

// Files

function filesOf(node: FlatNode, { options }: NodeContext): PreparedFile[] {
  const still = movieFrameOf(node);
  const keys = [
    ...nodeResources(node).map((use) => preparedResourceKey(use.reference, use.kind)),
    ...(still ? [preparedFrameKey(still.target, still.time)] : []),
    ...(node.type === 'web-video' ? [preparedWebVideoPosterKey(node.url)] : []),
  ];
  return keys.map((key) => [key, ownEntry(options.resources.records, key)]);
}

// Moves

const PLACEMENT: ReadonlySet<string> = new Set(['frame', 'rotation', 'scale', 'opacity']);

/** Whether the content stays as it is. Shadows and gradients reckon with where the object stands. */
function onlyMoved(before: FlatNode, node: FlatNode): node is FramedNode & FlatNode {
  if (!('frame' in before) || !('frame' in node)) return false;
  const { width, height } = before.frame;
  if (width !== node.frame.width || height !== node.frame.height || paintsByPlace(node)) return false;
  const isSame = (key: string) => before[key as keyof FlatNode] === node[key as keyof FlatNode] || PLACEMENT.has(key);
  return Object.keys(node).every(isSame) && Object.keys(before).every(isSame);
}

function paintsByPlace(node: FlatNode): boolean {
  const style = node.type === 'text' ? node.style : node.type === 'shape' ? node.text?.style : undefined;
  return Boolean(('dropShadow' in node && node.dropShadow) || node.wipe || style?.fill || style?.dropShadow);
}

function moved(before: WrittenObject, node: FramedNode & FlatNode): WrittenObject | undefined {
  const { root, whole, part } = before;
  if (!root || !part?.writing) return undefined;
  const place = placeOf(node);
  // A page that shows the object only sets what changed, and never reads the text.
  const html = lazily(() => printMarkup(movedElement(root, changesOfPlace(placeOf(whole as typeof node), place))));
  const next: MarkupPart = {
    key: part.key!,
    get html() {
      return html();
    },
    writing: {},
    placed: { from: part.writing, ...changesOfPlace(before.place ?? placeOf(before.node as typeof node), place) },
  };
  return { ...before, node, place, part: next };
}

function placeOf(node: FramedNode & FlatNode): ObjectPlace {
  return { attributes: placementAttributes(node), declarations: placementDeclarations(node) };
}

type ChangesOfPlace = Pick<PlacedChange, 'attributes' | 'declarations'>;

function changesOfPlace(before: ObjectPlace, after: ObjectPlace): ChangesOfPlace {
  return {
    attributes: changes(before.attributes, after.attributes),
    declarations: changes(before.declarations, after.declarations),
  };
}

function movedElement(root: MarkupElement, { attributes, declarations }: ChangesOfPlace): MarkupElement {
  const placed = { ...root, attributes: { ...root.attributes, ...Object.fromEntries(attributes) } };
  return withDeclarations(placed, Object.fromEntries(declarations));
}

/** The entries that are different now, in their order; without a value where there is none any more. */
function changes(before: Attributes, after: Attributes): [string, string | undefined][] {
  const changed: [string, string | undefined][] = [];
  for (const name of Object.keys(after)) {
    const value = after[name];
    if (before[name] !== value) changed.push([name, value === undefined ? undefined : String(value)]);
  }
  return changed;
}
