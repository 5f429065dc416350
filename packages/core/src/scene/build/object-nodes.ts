/** The node of one object, made anew only when something about the object changed that shows in it. */
import type { TextNode } from '../node-types.ts';
import type { PlacedObject } from '../nodes/node-input.ts';
import { placement } from '../nodes/node-base.ts';
import { sceneNodeOf } from '../nodes/scene-node.ts';
import type { DrawnNode, LocalRecord, SceneBuildFrame } from './build-frame.ts';

export function objectNode(object: PlacedObject, frame: SceneBuildFrame): DrawnNode | undefined {
  const { issues, bindings, local, memo } = frame;
  const before = issues.length;
  const reused = keptRecord(memo?.local.get(object.id), object);
  if (reused) {
    for (const issue of reused.issues) issues.push(issue);
    const { binding } = reused;
    if (binding) bindings.set(object.id, { ...binding, issueAt: binding.issueAt + before });
    local.set(object.id, reused);
    return reused.node;
  }

  const node = sceneNodeOf(object, frame, frame.measuresOf(object.id));
  if (memo) {
    const binding = bindings.get(object.id);
    const own = binding && { ...binding, issueAt: binding.issueAt - before };
    local.set(object.id, { object, node, issues: issues.slice(before), binding: own });
  }
  return node;
}

function keptRecord(last: LocalRecord | undefined, object: PlacedObject): LocalRecord | undefined {
  if (!last || last.object === object) return last;
  const { node } = last;
  if (!node || !('frame' in node) || !onlyMoved(last.object, object)) return undefined;
  if ((node as TextNode).tilt) return undefined; // the point that it tilts about has moved with it
  return { ...last, object, node: movedNode(node, object) };
}

/** The fields that place an object. `anchor` tells where the drawn frame came from. */
const PLACEMENT: ReadonlySet<string> = new Set(['frame', 'rotation', 'scale', 'anchorPoint', 'anchor']);

/** Strokes and fills are worked out from the size: only an object that keeps it has merely moved. */
function onlyMoved(before: PlacedObject, after: PlacedObject): boolean {
  if (!('frame' in before && 'frame' in after)) return false;
  if (before.frame.width !== after.frame.width || before.frame.height !== after.frame.height) return false;
  const look = (object: PlacedObject) => Object.entries(object).filter(([field]) => !PLACEMENT.has(field));
  const [was, is] = [look(before), look(after)];
  const fields = new Map<string, unknown>(was);
  return was.length === is.length && is.every(([field, value]) => fields.has(field) && fields.get(field) === value);
}

/** The three fields of its place stand together in a node. */
function movedNode(node: DrawnNode, object: PlacedObject): DrawnNode {
  const place = Object.entries(placement(object as Parameters<typeof placement>[0]));
  const fields = Object.entries(node).flatMap(([field, value]) => {
    if (field === 'frame') return place;
    return field === 'rotation' || field === 'scale' ? [] : [[field, value] as const];
  });
  return Object.fromEntries(fields) as unknown as DrawnNode;
}
