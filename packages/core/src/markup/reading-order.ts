/**
 * The order in which a slide is read aloud, where that isn't the order in which it is painted. A tagged PDF takes it
 * over. The members of a group are read together.
 */
import { groupedBy } from '../base/data/lists.ts';
import { enclosing, spannedBox } from '../geometry/plane.ts';
import type { Frame } from '../objects/records/property-values.ts';
import type { FlatNode, SceneNode } from '../scene/node-types.ts';
import type { SlideScene } from '../scene/types.ts';
import { readingOrderOf, readsFromRight, type FramedItem } from '../scene/words/reading-order.ts';
import { idSeed } from './object-root.ts';
import { renderedName } from './vocabulary.ts';

/** An id for each object that is read, in their order; nothing when they stand in it already. */
export function readingIds(scene: SlideScene, scope: string): ReadonlyMap<string, string> | undefined {
  const read = scene.nodes.flatMap((node): ReadNode[] => {
    const frame = isRead(node) && frameOf(node);
    return frame ? [{ id: node.id, frame, group: node.groups?.[0]?.id }] : [];
  });
  const parts = groupedBy(read, ({ id, group }) => (group === undefined ? `object:${id}` : `group:${group}`));
  const framed = Array.from(parts, ([id, nodes]) => ({
    id,
    nodes,
    frame: nodes.map(({ frame }) => frame).reduce(enclosing),
  }));
  const directions = scene.nodes.flatMap((node) => (node.type === 'text' ? [node.style.direction] : []));
  const side = { fromRight: readsFromRight(directions) };
  const ordered = readingOrderOf(framed, side).flatMap(({ nodes }) => readingOrderOf(nodes, side));
  if (ordered.every((node, index) => node === read[index])) return undefined;
  return new Map(ordered.map(({ id }) => [id, renderedName('reading', idSeed(scope, id))]));
}

interface ReadNode extends FramedItem {
  readonly group: string | undefined;
}

function isRead(node: SceneNode): node is FlatNode {
  if (node.type === 'model' || node.type === 'shadow-catcher' || node.type === 'floor') return false;
  return node.visible && !node.clipSource && !node.unread;
}

/** Nobody sees the sign of a sound in a show. */
function frameOf(node: FlatNode): Frame | undefined {
  if (node.type === 'audio') return undefined;
  return node.type === 'line' ? spannedBox(node.start, node.end) : node.frame;
}
