/**
 * The nodes of one slide, again and again: while an author drags an object, or an animation plays.
 *
 * Whatever didn't change is the very object it was, so that its markup isn't written again. When only a few objects
 * changed, and in nothing that others depend on, their nodes are put into the last result and nothing else is built.
 */
import type { SpringPlaces } from '../../animation/space/space-solver.ts';
import { sameData } from '../../base/data/plain-data.ts';
import type { Resumable } from '../../base/resumable.ts';
import { drawnObject } from '../../objects/geometry/scaled-records.ts';
import { isAxisScaledObjectType } from '../../objects/object-types.ts';
import type { FramedObject } from '../../objects/records/object-record.ts';
import type { GroupLayer, SceneNode } from '../node-types.ts';
import type { PlacedObject, ShownObject } from '../nodes/node-input.ts';
import type { SlideObject } from '../resolution-types.ts';
import type { SceneContext } from '../types.ts';
import type { DrawnNode, SceneBuildFrame, SceneNodeMemo, SceneNodes } from './build-frame.ts';
import { buildSceneNodes, entryOf } from './build-nodes.ts';
import { contextChange } from './context-changes.ts';
import { bindNodeFields } from './field-binding.ts';
import { finalNode } from './final-nodes.ts';
import { objectNode } from './object-nodes.ts';

export type ResolvedSceneNodes = Omit<SceneNodes, 'frame' | 'bindings'>;

export interface SlideNodeMemo extends SceneNodeMemo {
  context?: SceneContext | undefined;
  last?: LastResult | undefined;
  /** Nodes with their fields filled in, by id. */
  bound: ReadonlyMap<string, { readonly unbound: SceneNode; readonly node: SceneNode }>;
}

interface LastResult {
  readonly objects: readonly SlideObject[];
  readonly springs: SpringPlaces | undefined;
  readonly resolved: ResolvedSceneNodes;
  /** Where each node stands in its list. */
  readonly at: ReadonlyMap<string, number>;
  readonly ghostAt: ReadonlyMap<string, number>;
  readonly frame: SceneBuildFrame;
  /** Objects that lines hold on to. */
  readonly attached: ReadonlySet<string>;
}

export function newNodeMemo(): SlideNodeMemo {
  return {
    context: undefined,
    last: undefined,
    bound: new Map(),
    local: new Map(),
    bases: new Map(),
    layers: new Map(),
    finals: new Map(),
    unsupported: new Map(),
    canvas: {},
    shape: undefined,
  };
}

/** For objects that come as new records each time, though most say the same. */
export interface KeptNodes {
  objects: readonly SlideObject[];
  readonly resolution: SlideNodeMemo;
}

export function newKeptNodes(): KeptNodes {
  return { objects: [], resolution: newNodeMemo() };
}

/** The objects of the build before where they say the same. */
export function sameObjects(objects: readonly SlideObject[], memo: KeptNodes): readonly SlideObject[] {
  const last = new Map(memo.objects.map((object) => [object.id, object]));
  memo.objects = objects.map((object) => {
    const before = last.get(object.id);
    return before && before !== object && sameData(before, object) ? before : object;
  });
  return memo.objects;
}

/** Pauses once. No other call for the same memo may run in between. */
export function* resolvedSceneNodes(
  objects: readonly SlideObject[],
  context: SceneContext,
  { memo, springs }: { readonly memo?: SlideNodeMemo; readonly springs?: SpringPlaces } = {},
): Resumable<ResolvedSceneNodes> {
  if (memo) takeContext(memo, context);
  const patched = memo?.last && patchSceneNodes(objects, memo.last, memo, springs);
  if (patched) {
    yield;
    return patched;
  }
  const built = yield* buildSceneNodes(objects, context, { memo, springs });
  const { frame, bindings: _, ...rest } = built;
  const resolved: ResolvedSceneNodes = { ...rest, ...bindNodeFields(built, context.fields, context.slideId) };
  return memo ? keptResult(memo, built, resolved, frame) : resolved;
}

/** Forgets what is no longer true in the context. */
export function takeContext(memo: SlideNodeMemo, context: SceneContext): void {
  if (memo.context === context) return;
  const change = memo.context && contextChange(memo.context, context);
  if (!change) {
    Object.assign(memo, newNodeMemo());
  } else {
    if (change.stale.size > 0) memo.local = new Map([...memo.local].filter(([id]) => !change.stale.has(id)));
    if (change.fields) memo.bound = new Map();
    if (change.stale.size > 0 || change.fields) memo.last = undefined;
  }
  memo.context = context;
}

function keptResult(
  memo: SlideNodeMemo,
  unbound: SceneNodes,
  resolved: ResolvedSceneNodes,
  frame: SceneBuildFrame,
): ResolvedSceneNodes {
  const bound = new Map<string, { unbound: SceneNode; node: SceneNode }>();
  const nodes = resolved.nodes.map((node, place) => {
    const from = unbound.nodes[place]!;
    if (node === from) return node;
    const last = memo.bound.get(node.id);
    const kept = last?.unbound === from ? last.node : node;
    bound.set(node.id, { unbound: from, node: kept });
    return kept;
  });
  memo.bound = bound;

  const result = withEqualParts({ ...resolved, nodes }, memo.last?.resolved);
  memo.last = {
    objects: frame.objects,
    springs: frame.springs,
    resolved: result,
    at: new Map(nodes.map(({ id }, place) => [id, place])),
    ghostAt: new Map((result.ghosts ?? []).map(({ node }, place) => [node.id, place])),
    frame,
    attached: new Set(frame.canvas.flatMap(heldOnTo)),
  };
  return result;
}

function withEqualParts(result: ResolvedSceneNodes, last: ResolvedSceneNodes | undefined): ResolvedSceneNodes {
  if (!last) return result;
  const same = <Part>(before: Part, now: Part) => (sameData(before, now) ? before : now);
  return {
    ...result,
    camera: same(last.camera, result.camera),
    lights: same(last.lights, result.lights),
    world: same(last.world, result.world),
    ...(result.poses && { poses: same(last.poses ?? result.poses, result.poses) }),
  };
}

function heldOnTo(object: PlacedObject): string[] {
  if (object.type !== 'line') return [];
  return [object.startAnchor, object.endAnchor].flatMap((anchor) => (anchor ? [anchor.object] : []));
}

// A few changed objects

/** Nothing when everything has to be built. The problems of the last result then still are all there are. */
function patchSceneNodes(
  objects: readonly SlideObject[],
  last: LastResult,
  memo: SlideNodeMemo,
  springs?: SpringPlaces,
): ResolvedSceneNodes | undefined {
  if (objects.length !== last.objects.length || !sameData(springs, last.springs)) return undefined;
  const changed = objects.flatMap((object, place) => (object === last.objects[place] ? [] : [place]));
  if (changed.length === 0) return last.resolved;

  const frame: SceneBuildFrame = { ...last.frame, issues: [], bindings: new Map() };
  const nodes = new Map<number, DrawnNode>();
  const ghosts = new Map<number, DrawnNode>();
  for (const place of changed) {
    const object = objects[place]! as ShownObject;
    if (!isPatchable(last.objects[place]!, object, last)) return undefined;
    const before = memo.local.get(object.id);
    if (!before || before.issues.length > 0 || before.binding) return undefined;

    const placed = placedObject(object);
    const node = objectNode(placed, frame);
    if (frame.issues.length > 0 || frame.bindings.size > 0) return undefined;
    const [nodeAt, ghostAt] = [last.at.get(object.id), last.ghostAt.get(object.id)];
    const isGhost = node?.type === 'placeholder';
    if (isGhost !== (ghostAt !== undefined) || (!isGhost && Boolean(node) !== (nodeAt !== undefined))) return undefined;
    if (!node) continue;
    const drawn = finalNode(entryOf(placed, node, frame), memo.layers, frame);
    if (isGhost) ghosts.set(ghostAt!, drawn);
    else nodes.set(nodeAt!, drawn);
  }
  const { resolved } = last;
  const result = {
    ...resolved,
    ...(nodes.size > 0 && { nodes: resolved.nodes.map((node, at) => (nodes.get(at) as SceneNode) ?? node) }),
    ...(ghosts.size > 0 && {
      ghosts: resolved.ghosts!.map((ghost, at) =>
        ghosts.has(at) ? { ...ghost, node: ghosts.get(at) as typeof ghost.node } : ghost,
      ),
    }),
  };
  memo.last = { ...last, objects, resolved: result };
  return result;
}

/** The object as the canvas holds it. */
function placedObject(object: ShownObject): PlacedObject {
  return (isAxisScaledObjectType(object.type) ? drawnObject(object as FramedObject) : object) as PlacedObject;
}

/** Fields that decide about other objects, or about which of them are drawn. */
const REACHING = ['parent', 'parentInverse', 'visible', 'useAsMask', 'repeater', 'fitScale', 'model'];
const PLACING = ['frame', 'rotation', 'scale', 'anchorPoint'];

/** Whether the change stays within the object's own node. */
function isPatchable(before: SlideObject, after: SlideObject, { attached, frame }: LastResult): boolean {
  const [was, is] = [before, after] as unknown as Readonly<Record<string, unknown>>[];
  const differsIn = (names: readonly string[]) => names.some((name) => was![name] !== is![name]);
  if (before.id !== after.id || before.type !== after.type || !isAxisScaledObjectType(after.type)) return false;
  if (after.type === 'chart' || attached.has(after.id) || differsIn(REACHING)) return false;
  if (is!.useAsMask || is!.repeater || is!.model) return false;
  // The boxes of the groups around it follow an object that moves, and some layers are made for them.
  const chain = frame.hierarchy.ancestorChain(after.id);
  // Where it stands decides whether half transparent groups hand their opacity down.
  if (chain.some(({ id }) => isHalfTransparent(frame.layers.get(id)))) return false;
  const isBoxed = chain.some((group) => group.type === 'group' && (group.wipe ?? group.tilt ?? group.carried));
  return !isBoxed || !differsIn(PLACING);
}

function isHalfTransparent(layer: GroupLayer | undefined): boolean {
  return layer !== undefined && (layer.opacity < 1 || layer.fade !== undefined);
}
