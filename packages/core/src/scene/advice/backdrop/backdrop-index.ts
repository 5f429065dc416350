/** What lies where on a slide: asked for each text, which of the nodes below it could show behind its words. */
import { FrameTree } from '../../../geometry/frame-tree.ts';
import { polygonBounds, type Polygon } from '../../../geometry/polygons.ts';
import type { FlatNode, SceneNode } from '../../node-types.ts';
import type { SlideScene } from '../../types.ts';
import type { IsUnsettled } from '../unsettled.ts';
import { nodePaints, standingPolygons } from './node-paints.ts';
import { isFlat, isInTiltedGroup } from './places.ts';
import { shadowMiddle, type ShadowMiddle } from './shadow-middle.ts';

/**
 * Polygons here are in slide coordinates. The stands also count while a node is unsettled, since
 * it may come to paint there; a settled node is judged by its paints and its middle.
 */
export interface NodeRegions {
  readonly node: FlatNode;
  readonly stands: readonly Polygon[];
  readonly paints: readonly Polygon[];
  readonly middle: ShadowMiddle | undefined;
}

export interface BackdropIndex {
  /** The topmost first. Null stands for something in space, which can be seen anywhere. */
  under(paintIndex: number, region: Polygon): readonly (NodeRegions | null)[];
}

/**
 * The position in scene.nodes is both the key and the paint order, so skipped nodes must not shift
 * it. The tree compares bounds only, so callers still have to test the polygons themselves.
 */
export function backdropIndex(scene: SlideScene, isUnsettled: IsUnsettled): BackdropIndex {
  const flat = new Map<number, NodeRegions>();
  const inSpace: number[] = [];
  for (const [index, node] of scene.nodes.entries()) {
    if (!node.visible || drawsNothing(node, isUnsettled)) continue;
    if (!isFlat(node) || isInTiltedGroup(node)) {
      inSpace.push(index);
      continue;
    }
    const stands = standingPolygons(node);
    const paints = nodePaints(scene, node, stands);
    // An unsettled node gets no middle, as its shadow can't be relied on.
    const middle = isUnsettled(node) ? undefined : shadowMiddle(scene, node, paints);
    if (stands.length + paints.length > 0) flat.set(index, { node, stands, paints, middle });
  }
  const tree = new FrameTree(Array.from(flat, ([index, regions]) => [index, reachOf(regions)] as const));
  return {
    under(paintIndex, region) {
      // Strictly below, so the asking node never finds itself: for paint index 5, hits at 2, 7 and
      // 4 come back as 4, 2.
      const met = [...tree.meeting(polygonBounds(region)), ...inSpace].filter((index) => index < paintIndex);
      return met.sort((a, b) => b - a).map((index) => flat.get(index) ?? null);
    },
  };
}

function drawsNothing(node: SceneNode, isUnsettled: IsUnsettled): boolean {
  if (node.type === 'audio') return true;
  if (node.type === 'image' || node.type === 'video') return node.empty;
  return isFlat(node) && node.clipSource === true && !isUnsettled(node);
}

/**
 * The shadow's outline is included because its offset can carry it clear of the node, where the
 * other polygons wouldn't find it.
 */
function reachOf({ stands, paints, middle }: NodeRegions) {
  return polygonBounds([...stands, ...paints, middle?.reach ?? []].flat());
}
