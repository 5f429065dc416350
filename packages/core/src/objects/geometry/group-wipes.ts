/**
 * How far the wipe of a group has to travel: over all that its members paint, not over the box of their frames alone.
 * A shadow, or a group that is tilted in it, can reach further.
 */
import { enclosing, frameCorners, turnedPoint, frameCenter } from '../../geometry/plane.ts';
import { polygonBounds } from '../../geometry/polygons.ts';
import type { FlatNode, GroupLayer } from '../../scene/node-types.ts';
import type { Frame, Point } from '../records/property-values.ts';
import { sameFrame } from './canvas-objects.ts';
import { resolveSceneLineGeometry } from './line-paint.ts';
import { drawnPoint } from './scaled-records.ts';
import { tiltedPlane } from './tilted-planes.ts';

export interface WipeContext {
  /** How far the viewer is from the slide. */
  readonly distance: number;
  /** What a node with a frame paints, from the corner of its frame; nothing where that is the frame. */
  readonly paintedBox: (node: FlatNode) => Frame | undefined;
}

/** The box that each wiped group's wipe has to cover, by group id, from the corner of the wipe's own box. */
export function groupWipeTravels(nodes: readonly FlatNode[], context: WipeContext): ReadonlyMap<string, Frame> {
  const travels = new Map<string, Frame>();
  for (const node of nodes) {
    const groups = node.groups ?? [];
    for (const { id, wipe } of groups) {
      if (wipe && !travels.has(id)) travels.set(id, { x: 0, y: 0, width: wipe.box.width, height: wipe.box.height });
    }
    if (!node.visible || node.clipSource || !groups.some(({ wipe }) => wipe)) continue;

    const painted = 'frame' in node ? context.paintedBox(node) : undefined;
    const isPlain = 'frame' in node && (!painted || sameFrame(painted, { ...node.frame, x: 0, y: 0 }));
    for (const [index, group] of groups.entries()) {
      const inner = groups.slice(index + 1).filter(({ tilt }) => tilt);
      if (!group.wipe || (isPlain && inner.length === 0)) continue;
      const corners = seenCorners(paintedCorners(node, painted), inner, context.distance);
      if (corners.length === 0) continue;
      const reach = polygonBounds(corners.map((corner) => inWipeBox(corner, group.wipe!.box, group.rotation)));
      travels.set(group.id, enclosing(travels.get(group.id)!, reach));
    }
  }
  return travels;
}

/** On the slide, before groups tilt it. */
function paintedCorners(node: FlatNode, painted: Frame | undefined): readonly Point[] {
  if (node.type === 'line') return frameCorners(resolveSceneLineGeometry(node).paintBounds);
  if (!('frame' in node)) return [];
  const { width, height } = node.frame;
  const box = painted ?? { x: 0, y: 0, width, height };
  return frameCorners(box).map(({ x, y }) => drawnPoint(node, { x: x / width, y: y / height }));
}

/** Through the tilts from the inside out; none when one of them falls behind the viewer. */
function seenCorners(corners: readonly Point[], inner: readonly GroupLayer[], distance: number): readonly Point[] {
  let seen = corners;
  for (const { tilt } of inner.toReversed()) {
    const plane = tiltedPlane(tilt!, distance);
    const pictures = seen.map((corner) => plane.picture(corner));
    if (!pictures.every((picture) => picture !== undefined)) return [];
    seen = pictures;
  }
  return seen;
}

function inWipeBox(point: Point, box: Frame, rotation = 0): Point {
  const { x, y } = turnedPoint(point, -rotation, frameCenter(box));
  return { x: x - box.x, y: y - box.y };
}
