/** The node of one object, made anew only when something about the object changed that shows in it. */
import type { TextNode } from '../node-types.ts';
import type { PlacedObject } from '../nodes/node-input.ts';
import { nodeOpacity, placement } from '../nodes/node-base.ts';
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

/** The fields that place an object or let it fade. `anchor` tells where the drawn frame came from. */
const PLACEMENT: ReadonlySet<string> = new Set(['frame', 'rotation', 'scale', 'anchorPoint', 'anchor', 'opacity']);

/** Strokes and fills are worked out from the size: only an object that keeps it has merely moved. */
function onlyMoved(before: PlacedObject, after: PlacedObject): boolean {
  if (!('frame' in before && 'frame' in after)) return false;
  if (before.frame.width !== after.frame.width || before.frame.height !== after.frame.height) return false;
  const isSame = (field: string) =>
    before[field as keyof PlacedObject] === after[field as keyof PlacedObject] || PLACEMENT.has(field);
  return Object.keys(after).every(isSame) && Object.keys(before).every(isSame);
}

function movedNode(node: DrawnNode, object: PlacedObject): DrawnNode {
  const place = placement(object as Parameters<typeof placement>[0]);
  const opacity = nodeOpacity(object as Parameters<typeof nodeOpacity>[0]);
  if (!('scale' in node) || place.scale) return { ...node, ...place, opacity } as DrawnNode;
  const { scale: _, ...unscaled } = node;
  return { ...unscaled, ...place, opacity } as DrawnNode;
}
